/*
 * Holds the data of laid-out content, icons and icon sizes in public fields, which other code
 * reads and sets directly.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class MultiContent
{
    /// <summary>
    /// Entries are typed as object, so a reader has to test or cast each one before use.
    /// </summary>
    public List<object> label = [];
    public string remainingText = "";
    public Rect bounds;
    public int iconWidth;
    public int iconHeight;
    public GuiStyle? labelStyle;
}

public class MultiContentFormat
{
    public void AddLabel(List<BaseLabel> label) => throw new NotImplementedException();
}

public class MultiContentIcon : BaseData
{
    public Texture? icon;
    public Vector2 size; // TODO starts as: width and height in pixels
}

public class IconSizeSetting : BaseData
{
    /// <summary>
    /// Without an initializer this begins as OriginalSize, the enum's zero value.
    /// </summary>
    public IconSizeType type;
    public int width = 100;
    public int height = 100;
}

public enum IconSizeType { OriginalSize = 0, WidthScale = 1, HeightScale = 2, WidthAndHeight = 3 }
