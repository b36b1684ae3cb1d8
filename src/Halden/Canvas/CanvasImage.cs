using System.Numerics;

namespace Halden;

/// <summary>An image or a plain colour on a canvas, or a box that looks drawn with a brush.</summary>
public sealed class CanvasImage : CanvasElement
{
    /// <summary>
    /// The image to show. If this is null, the image of the material is shown. If the material has none either, a plain rectangle is shown.
    /// </summary>
    [Living][field: Stored] public Texture? Texture { get => field.Alive(); set; }

    [Living][field: Stored] public Material? Material { get => field.Alive(); set; }

    /// <summary>The part of the image to show, as shares of its size from 0 to 1, measured from its lower left corner.</summary>
    [field: Stored] public Rect TextureArea { get; set; } = new(0, 0, 1, 1);

    /// <summary>Whether to draw a box with a border that looks painted with a brush, instead of an image.</summary>
    [field: Stored] public bool Brush { get; set; }

    /// <summary>Colour of the border; used only if <see cref="Brush"/> is true.</summary>
    [field: Stored] public Color Ink { get; set; } = new(0.09f, 0.1f, 0.12f);

    /// <summary>Radius of the corners, in canvas units; used only if <see cref="Brush"/> is true.</summary>
    [field: Stored] public float Radius { get; set; } = 12;

    /// <summary>Width of the border, in canvas units; used only if <see cref="Brush"/> is true.</summary>
    [field: Stored] public float Border { get; set; } = 4;

    internal override Rect Reach(Rect area) => Brush ? area.Grown(new(DrawList.BrushRoom(Border))) : area;

    internal override void Draw(DrawList into, Rect area, Color color, in Matrix3x2 place)
    {
        if (color.A <= 0 || area.Width <= 0 || area.Height <= 0)
            return;
        if (Brush)
        {
            into.BrushedBox(area, color.ToRgba(), (Ink * Renderer.Color).WithAlpha(Ink.A * color.A).ToRgba(), Radius, Border, place);
            return;
        }
        var shown = TextureArea;
        into.Picture(area, new(shown.X, 1 - shown.YMax, shown.Width, shown.Height), color.ToRgba(), place,
            Texture ?? Material?.MainTexture, Material);
    }
}
