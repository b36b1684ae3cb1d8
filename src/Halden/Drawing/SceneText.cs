using System.Numerics;

namespace Halden;

/// <summary>A text that stands in the world.</summary>
public sealed class SceneText : Renderer
{
    /// <summary>Letters are drawn at this size and then scaled to that of the world.</summary>
    private const float Pixels = 64;

    private readonly DrawList letters = new();
    [Stored] private string text = "";
    [Stored] private Font? font;
    [Stored] private float size = 0.25f;
    [Stored] private FontStyle style;
    [Stored] private TextAnchor anchor = TextAnchor.MiddleCenter;
    [Stored] private Color color = Color.White;
    [Stored] private bool facesCamera = true;

    public string Text { get => text; set => text = value; }
    public Font? Font { get => font; set => font = value; }

    /// <summary>Height of a line's letters in world units.</summary>
    public float Size { get => size; set => size = value; }
    public FontStyle Style { get => style; set => style = value; }

    /// <summary>The point of the text that lies at the object's place.</summary>
    public TextAnchor Anchor { get => anchor; set => anchor = value; }
    public Color Color { get => color; set => color = value; }
    public bool FacesCamera { get => facesCamera; set => facesCamera = value; }

    public override Box Bounds
    {
        get
        {
            var extent = Lettering.Measure(text, Look) * (size / Pixels);
            return Box.Around(Transform.Position, new Vector3(extent.Length() * 2 * Transform.WorldScale.Length()));
        }
    }

    internal override bool IsFlat => true;

    private TextLook Look => new(font, Pixels, style);

    internal override void Draw(CameraView view, bool seen)
    {
        letters.Clear();
        Lettering.Draw(letters, Lettering.Lay(text, Look), default, anchor, color, Matrix3x2.Identity);
        letters.Finish();
        var unit = size / Pixels;
        var scale = Transform.WorldScale * unit;
        var (right, up) = facesCamera ? (view.Right * scale.X, view.Up * scale.Y) : (Transform.Right * scale.X, Transform.Up * scale.Y);
        var origin = Transform.Position;
        foreach (var command in letters.Commands)
            // Six numbers for each letter's four corners.
            for (var i = command.FirstIndex; i < command.FirstIndex + command.Indices; i += 6)
                view.Quads.Add(Corner(i), Corner(i + 1), Corner(i + 2), Corner(i + 5), MaterialFor(0), command.Texture);

        SceneVertex Corner(int index)
        {
            var letter = letters.Vertices[letters.Indices[index]];
            return new() { Position = origin + right * letter.Position.X - up * letter.Position.Y, Uv = letter.Uv, Color = letter.Color };
        }
    }
}
