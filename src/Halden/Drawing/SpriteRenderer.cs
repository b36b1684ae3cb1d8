using System.Numerics;

namespace Halden;

/// <summary>A flat picture in the world, upright in the XY plane of its object.</summary>
public sealed class SpriteRenderer : Renderer
{
    [Stored] private Texture? picture;
    [Stored] private Color color = Color.White;
    [Stored] private float pixelsPerUnit = 100;
    [Stored] private Rect part = new(0, 0, 1, 1);
    [Stored] private bool mirrored;

    public Texture? Picture { get => picture; set => picture = value; }
    public Color Color { get => color; set => color = value; }
    public float PixelsPerUnit { get => pixelsPerUnit; set => pixelsPerUnit = value; }

    /// <summary>The shown part of the picture, 0 to 1 from its upper left.</summary>
    public Rect Part { get => part; set => part = value; }
    public bool Mirrored { get => mirrored; set => mirrored = value; }

    public override Box Bounds => new Box(new(-Half, 0), new(Half, 0)).Moved(Transform.LocalToWorld);

    internal override bool IsFlat => true;

    private Vector2 Half => picture.IsAlive()
        ? new Vector2(picture.Width * part.Width, picture.Height * part.Height) / pixelsPerUnit / 2 : new(0.5f);

    internal override void Draw(CameraView view, bool seen)
    {
        var (half, place, rgba) = (Half, Transform.LocalToWorld, color.ToRgba());
        var (left, right) = mirrored ? (part.XMax, part.X) : (part.X, part.XMax);
        SceneVertex Corner(float x, float y, float u, float v) =>
            new() { Position = Vector3.Transform(new Vector3(x, y, 0), place), Uv = new(u, v), Color = rgba };
        view.Quads.Add(
            Corner(-half.X, half.Y, left, part.Y), Corner(half.X, half.Y, right, part.Y),
            Corner(half.X, -half.Y, right, part.YMax), Corner(-half.X, -half.Y, left, part.YMax),
            MaterialFor(0), picture.IsAlive() ? picture : null);
    }
}
