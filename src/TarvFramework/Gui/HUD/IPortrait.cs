using Halden;

namespace TarvFramework;

/// <summary>A picture beside a text, for example a speaker's face, an item, or a live view of a combatant.</summary>
public interface IPortrait
{
    Texture? Image { get; }

    /// <summary>Whether to draw the picture with <see cref="GetMaterial"/>.</summary>
    bool UseAlphaMask { get; }

    /// <summary>Whether the portrait has its own position.</summary>
    bool OwnPortraitPosition { get; }

    PortraitPosition? PortraitPosition { get; }

    Material? GetMaterial();

    /// <summary>
    /// Called by everything that begins to show the portrait. Whatever has called this must call <see cref="Clear"/> when it stops.
    /// </summary>
    void Init();

    void Clear();
}
