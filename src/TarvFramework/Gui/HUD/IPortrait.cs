using Halden;

namespace TarvFramework;

/// <summary>A picture beside a text: a speaker's face, an item, a live view of a combatant.</summary>
public interface IPortrait
{
    Texture? Image { get; }

    /// <summary>Draw it with <see cref="GetMaterial"/>.</summary>
    bool UseAlphaMask { get; }

    /// <summary>It brings its own position.</summary>
    bool OwnPortraitPosition { get; }

    PortraitPosition? PortraitPosition { get; }

    Material? GetMaterial();

    /// <summary>Called by everybody who begins to show it, and <see cref="Clear"/> by everybody who ends.</summary>
    void Init();

    void Clear();
}
