using System.Numerics;

namespace Halden;

/// <summary>Text in the world.</summary>
public sealed class SceneText : Renderer
{
    /// <summary>Size at which letters are drawn, in pixels, before they are scaled to <see cref="Size"/>.</summary>
    private const float Pixels = 64;

    private readonly DrawList letters = new();

    /// <summary>The text to show. Setting null makes it empty.</summary>
    [field: Stored] public string Text { get; set => field = value ?? ""; } = "";
    [Living][field: Stored] public Font? Font { get => field.Alive(); set; }

    /// <summary>Height of the letters, in world units.</summary>
    [field: Stored] public float Size { get; set; } = 0.25f;
    [field: Stored] public FontStyle Style { get; set; }

    /// <summary>Which point of the text is at the object's position.</summary>
    [field: Stored] public TextAnchor Anchor { get; set; } = TextAnchor.MiddleCenter;
    [field: Stored] public Color Color { get; set; } = Color.White;
    [field: Stored] public bool FacesCamera { get; set; } = true;

    public override Box Bounds
    {
        get
        {
            var extent = Lettering.Measure(Text, Look) * (Size / Pixels);
            return Box.Around(Transform.Position, new Vector3(extent.Length() * 2 * Transform.WorldScale.Length()));
        }
    }

    internal override bool IsFlat => true;

    private TextLook Look => new(Font, Pixels, Style);

    internal override void Draw(CameraView view, bool seen)
    {
        letters.Clear();
        Lettering.Draw(letters, Lettering.Lay(Text, Look), default, Anchor, Color, Matrix3x2.Identity);
        letters.Finish();
        var unit = Size / Pixels;
        var scale = Transform.WorldScale * unit;
        var (right, up) = FacesCamera ? (view.Right * scale.X, view.Up * scale.Y) : (Transform.Right * scale.X, Transform.Up * scale.Y);
        var origin = Transform.Position;
        foreach (var command in letters.Commands)
            // Each letter has six indexes for its four corners.
            for (var i = command.FirstIndex; i < command.FirstIndex + command.Indices; i += 6)
                view.Quads.Add(Corner(i), Corner(i + 1), Corner(i + 2), Corner(i + 5), MaterialFor(0), command.Texture);

        SceneVertex Corner(int index)
        {
            var letter = letters.Vertices[letters.Indices[index]];
            return new() { Position = origin + right * letter.Position.X - up * letter.Position.Y, Uv = letter.Uv, Color = letter.Color };
        }
    }
}
