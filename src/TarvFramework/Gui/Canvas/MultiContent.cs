using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// A text with codes for formats, icons, places and pauses, laid out into labels. What doesn't fit is left for another page.
/// </summary>
public class MultiContent
{
    /// <summary>In reading order.</summary>
    public readonly List<BaseLabel> label = [];

    /// <summary>Where the text area was, and how far the labels reach, counted from 0.</summary>
    public Rect bounds;

    /// <param name="startIcon">Stands before the text.</param>
    /// <param name="contentIcon">Stands where the text asks for the icon of what it describes.</param>
    /// <param name="oneline">The text ends after its first line.</param>
    /// <param name="iconSize">None takes the menus' default.</param>
    public MultiContent(string text, MultiContentIcon? startIcon, Texture? contentIcon, Rect textBounds, float lineSpacing,
        TextAlignment alignment, VerticalTextAlignment vAlignment, BoxHeightAdjustment heightAdjustment, bool oneline,
        TextFormat textFormat, IconSizeSetting? iconSize, int columns = 1, float columnSpacing = 10) => throw new NotImplementedException();

    /// <summary>The text of the next page, which begins in the same format; empty when all is shown.</summary>
    public string RemainingText => throw new NotImplementedException();

    public void ChangePosition(float xAdd, float yAdd) => throw new NotImplementedException();
}

/// <summary>An icon on its way into a text.</summary>
public class MultiContentIcon
{
    /// <param name="width">Pixels; −1 follows the height, and the other way round.</param>
    public MultiContentIcon(Texture? icon, int width = -1, int height = -1)
    {
        Icon = icon;
        Size = icon.IsAlive() ? new(icon.Width, icon.Height) : Vector2.Zero;
        if (width >= 0 || height >= 0)
            SetSize(width, height);
    }

    public Texture? Icon { get; }

    public Vector2 Size { get; private set; }

    public void SetSize(int width, int height) => throw new NotImplementedException();
}

public enum IconSizeType { OriginalSize = 0, WidthScale = 1, HeightScale = 2, WidthAndHeight = 3 }

/// <summary>How large icons are; what isn't set follows the picture's shape.</summary>
public class IconSizeSetting : BaseData
{
    public IconSizeType type;
    public int width = 100;
    public int height = 100;

    /// <summary>−1 when it isn't set.</summary>
    public int Width => type is IconSizeType.WidthScale or IconSizeType.WidthAndHeight ? width : -1;

    public int Height => type is IconSizeType.HeightScale or IconSizeType.WidthAndHeight ? height : -1;

    public MultiContentIcon GetIcon(Texture? texture) => new(texture, Width, Height);
}
