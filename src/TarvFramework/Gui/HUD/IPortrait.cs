using Halden;

namespace TarvFramework;

public interface IPortrait
{
    Texture Image { get; }

    bool UseAlphaMask { get; }

    bool OwnPortraitPosition { get; }

    PortraitPosition PortraitPosition { get; }

    // TODO which type has the result?
    object? GetMaterial();

    void Init();

    void Clear();

    void SetPrefab(WorldObject prefab);

    void SetEquipmentViewers();
}
