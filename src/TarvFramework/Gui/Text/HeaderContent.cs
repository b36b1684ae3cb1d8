using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class HeaderSettings : BaseData
{
    public Vector4 padding = new(10, 10, 10, 10);
    public bool oneline;
    public float lineSpacing = 10;
    public TextFormat textFormat = new();
}

public class HeaderContent : BaseData
{
    public string title = "";
    public string content = "";
    public string info = "";
    public IconSizeSetting? iconSize;

    public string ReplaceSpecials() => throw new NotImplementedException();

    public void InitTitle(Rect textBounds, HeaderSettings settings, string alignment, string alignment2) => throw new NotImplementedException();
}
