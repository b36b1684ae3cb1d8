namespace Halden;

/// <summary>A canvas group: decides whether its object and all descendants take input, and how opaque they are.</summary>
public sealed class CanvasBranch : Component
{
    /// <summary>Whether the controls in the group react to pointers and keys.</summary>
    [field: Stored] public bool Interactable { get; set; } = true;

    /// <summary>Whether elements in the group receive pointer events. Otherwise pointers pass through them.</summary>
    [field: Stored] public bool BlocksRays { get; set; } = true;

    /// <summary>Opacity of the group, from 0 (invisible) to 1.</summary>
    [field: Stored] public float Opacity { get; set; } = 1;
}

/// <summary>
/// Attached to an object on the canvas: hides everything that the object and its descendants draw outside the object's
/// rectangle, or where <see cref="Texture"/> is transparent.
/// </summary>
public sealed class CanvasMask : Component
{
    [Living][field: Stored] public Texture? Texture { get => field.Alive(); set; }
}
