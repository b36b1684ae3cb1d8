namespace Halden;

/// <summary>Lights what lies on its layers. The first sun that casts shadows is the low sun of the picture.</summary>
public sealed class Light : ScenePart
{
    [Stored] private LightKind kind = LightKind.Sun;
    [Stored] private Color color = Color.White;
    [Stored] private float intensity = 1;
    [Stored] private float range = 10;
    [Stored] private float angle = 30;
    [Stored] private Layers mask = Layers.All;
    [Stored] private bool castsShadows = true;

    public LightKind Kind { get => kind; set => kind = value; }
    public Color Color { get => color; set => color = value; }
    public float Intensity { get => intensity; set => intensity = value; }

    /// <summary>How far a point or spot light reaches.</summary>
    public float Range { get => range; set => range = value; }

    /// <summary>The whole opening of a spot light in degrees.</summary>
    public float Angle { get => angle; set => angle = value; }
    public Layers Mask { get => mask; set => mask = value; }
    public bool CastsShadows { get => castsShadows; set => castsShadows = value; }

    internal LightDraw Told => new(kind, Transform.Position, Transform.Forward, color * intensity, range, angle, mask, castsShadows);
}
