using Halden;

namespace TarvFramework;

/// <summary>A picture beside a text, for example a speaker's face, an item, or a live view of a combatant.</summary>
public interface IPortrait
{
    /// <summary>The picture; null while there is nothing to show, such as a live view that hasn't begun.</summary>
    Texture? Image { get; }

    /// <summary>
    /// Whether a mask hides parts of the picture. The picture is then drawn with the material from <see cref="GetMaterial"/>.
    /// </summary>
    bool UseAlphaMask { get; }

    /// <summary>Whether to place the portrait at <see cref="PortraitPosition"/>, instead of where the box places its portraits.</summary>
    bool OwnPortraitPosition { get; }

    PortraitPosition? PortraitPosition { get; }

    /// <summary>Returns the material that masks the picture, or null if the settings define none.</summary>
    Material? GetMaterial();

    /// <summary>
    /// Prepares the portrait. Call this before showing the portrait, and call <see cref="Clear"/> when the portrait is no longer shown.
    /// </summary>
    void Init();

    void Clear();
}
