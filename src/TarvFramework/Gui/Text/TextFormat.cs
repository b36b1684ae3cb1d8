using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>How a text is drawn. Colours are indexes of the project's colours.</summary>
public class TextFormat : BaseData
{
    [TarvEditorInfo(TarvDataType.Color)] public int colorID;
    public bool showShadow = true;
    [TarvEditorInfo(TarvDataType.Color)] public int shadowColorID = 1;

    /// <summary>How far the shadow lies to the right of the text and below it, in pixels.</summary>
    public Vector2 shadowOffset = Vector2.One;
    public bool showOutline = true;
    [TarvEditorInfo(TarvDataType.Color)] public int outlineColorID = 1;

    /// <summary>How thick the outline is to the sides, and above and below, in pixels.</summary>
    public Vector2 outlineOffset = Vector2.One;

    /// <summary>The text's font; none means the default one.</summary>
    public Font? font;

    /// <summary>How large letters are, in pixels of the GUI's layout, whatever the screen has.</summary>
    public int fontSize = 20;
    public FontStyle fontStyle;

    public TextFormat() { }

    /// <param name="shadowColorID">Also of the outline; below 0 for neither.</param>
    public TextFormat(int colorID, int shadowColorID)
    {
        this.colorID = colorID;
        this.shadowColorID = outlineColorID = shadowColorID;
        showShadow = showOutline = shadowColorID >= 0;
    }

    public Color GetTextColor() => Tarv.Colors.Get(colorID).color;

    public Color GetShadowColor() => Tarv.Colors.Get(shadowColorID).color;

    public Color GetOutlineColor() => Tarv.Colors.Get(outlineColorID).color;

    /// <summary>Codes inside a text change a copy of the format that it began with.</summary>
    public TextFormat Copy() => (TextFormat)MemberwiseClone();
}
