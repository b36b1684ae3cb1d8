namespace Halden;

/// <summary>
/// Lights the objects on the layers in <see cref="Mask"/>. If there are several lights of the kind <see cref="LightKind.Sun"/>,
/// a camera uses only the first one. Lights of other kinds cast no shadows. They light each mesh only at its corners, so
/// large floors should consist of several pieces. A mesh gets the light of the nearest eight.
/// </summary>
public sealed class Light : ScenePart
{
    [field: Stored] public LightKind Kind { get; set; } = LightKind.Sun;
    [field: Stored] public Color Color { get; set; } = Color.White;
    [field: Stored] public float Intensity { get; set; } = 1;

    /// <summary>How far a point or spot light reaches, in world units.</summary>
    [field: Stored] public float Range { get; set; } = 10;

    /// <summary>The full opening angle of a spot light, in degrees.</summary>
    [field: Stored] public float Angle { get; set; } = 30;
    [field: Stored] public Layers Mask { get; set; } = Layers.All;
    [field: Stored] public bool CastsShadows { get; set; } = true;

    internal LightDraw Told => new(Kind, Transform.Position, Transform.Forward, Color * Intensity, Range, Angle, Mask, CastsShadows);
}
