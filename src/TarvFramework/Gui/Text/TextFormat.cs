using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The font, size and colours of a text. Colours are indexes into the project's list of colours.</summary>
public class TextFormat : BaseData
{
    [TarvEditorInfo(TarvDataType.Color)] public int colorID;
    public bool showShadow = true;
    [TarvEditorInfo(TarvDataType.Color)] public int shadowColorID = 1;

    /// <summary>How far the shadow is moved to the right and down, in pixels.</summary>
    public Vector2 shadowOffset = Vector2.One;
    public bool showOutline = true;
    [TarvEditorInfo(TarvDataType.Color)] public int outlineColorID = 1;

    /// <summary>The thickness of the outline, horizontally and vertically, in pixels.</summary>
    public Vector2 outlineOffset = Vector2.One;

    /// <summary>The font of the text; null for the default font.</summary>
    public Font? font;

    /// <summary>The font size, in pixels of the GUI's layout, which is scaled to the screen.</summary>
    public int fontSize = 20;
    public FontStyle fontStyle;

    public TextFormat() { }

    /// <param name="shadowColorID">The colour of the shadow and the outline; below 0 for neither.</param>
    public TextFormat(int colorID, int shadowColorID)
    {
        this.colorID = colorID;
        this.shadowColorID = outlineColorID = shadowColorID;
        showShadow = showOutline = shadowColorID >= 0;
    }

    public Color GetTextColor() => Tarv.Colors.Get(colorID).color;

    public Color GetShadowColor() => Tarv.Colors.Get(shadowColorID).color;

    public Color GetOutlineColor() => Tarv.Colors.Get(outlineColorID).color;

    /// <summary>Returns a copy of the format. Codes inside a text can change the copy without changing the original.</summary>
    public TextFormat Copy() => (TextFormat)MemberwiseClone();
}
