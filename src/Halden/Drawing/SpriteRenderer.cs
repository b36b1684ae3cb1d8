using System.Numerics;

namespace Halden;

/// <summary>A sprite: a flat image in the world, upright in the XY plane of its object.</summary>
public sealed class SpriteRenderer : Renderer
{
    [Living][field: Stored] public Texture? Picture { get => field.Alive(); set; }
    [field: Stored] public Color Color { get; set; } = Color.White;
    [field: Stored] public float PixelsPerUnit { get; set; } = 100;

    /// <summary>The part of the image to show, from (0, 0) at its upper left to (1, 1) at its lower right.</summary>
    [field: Stored] public Rect Part { get; set; } = new(0, 0, 1, 1);
    [field: Stored] public bool Mirrored { get; set; }

    public override Box Bounds => new Box(new(-Half, 0), new(Half, 0)).Moved(Transform.LocalToWorld);

    internal override bool IsFlat => true;

    private Vector2 Half => Picture != null
        ? new Vector2(Picture.Width * Part.Width, Picture.Height * Part.Height) / PixelsPerUnit / 2 : new(0.5f);

    /// <summary>
    /// How much is left out at the edges of <see cref="Part"/>, so that no line of a neighbouring tile shows. Sides as long as the whole
    /// image have no neighbours.
    /// </summary>
    private Vector2 Margin
    {
        get
        {
            if (Picture is not { } picture)
                return default;
            var pixels = picture.Smooth ? 0.5f : 0.01f;
            return new(Part.Width < 1 ? pixels / picture.Width : 0, Part.Height < 1 ? pixels / picture.Height : 0);
        }
    }

    internal override void Draw(CameraView view, bool seen)
    {
        var (half, place, rgba) = (Half, Transform.LocalToWorld, Color.ToRgba());
        var part = Part.Grown(-Margin);
        var (left, right) = Mirrored ? (part.XMax, part.X) : (part.X, part.XMax);
        SceneVertex Corner(float x, float y, float u, float v) =>
            new() { Position = Vector3.Transform(new Vector3(x, y, 0), place), Uv = new(u, v), Color = rgba };
        view.Quads.Add(
            Corner(-half.X, half.Y, left, part.Y), Corner(half.X, half.Y, right, part.Y),
            Corner(half.X, -half.Y, right, part.YMax), Corner(-half.X, -half.Y, left, part.YMax),
            MaterialFor(0), Picture);
    }
}
