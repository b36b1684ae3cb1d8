using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class TextFormat : BaseData, IBaseData
{
    [TarvEditorInfo(TarvDataType.Color)] public int colorID;
    public bool showShadow;
    [TarvEditorInfo(TarvDataType.Color)] public int shadowColorID;
    public Vector2 shadowOffset;
    public bool showOutline;
    [TarvEditorInfo(TarvDataType.Color)] public int outlineColorID;
    public Vector2 outlineOffset;
    public Font? font;
    public int fontSize;
    public FontStyle fontStyle;

    public Color GetTextColor() => throw new NotImplementedException();

    public Color GetShadowColor() => throw new NotImplementedException();

    public Color GetOutlineColor() => throw new NotImplementedException();

    public string GetTextFormatString(TextFormat format) => throw new NotImplementedException();

    public TextAlignment GetAlignmentString(string alignment) => throw new NotImplementedException();

    public VerticalTextAlignment GetVAlignmentString(VerticalTextAlignment vAlignment) => throw new NotImplementedException();
}
