using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The layout of the row above a list of choices.</summary>
public class HeaderSettings : BaseData
{
    /// <summary>Free space inside the row's border: left, top, right, bottom.</summary>
    public Vector4 padding = new(10, 10, 10, 10);
    public bool oneline;
    public float lineSpacing = 10;
    public TextFormat textFormat = new();
}

/// <summary>The row above a list of choices, with headings for their titles, main texts and additional texts, such as prices.</summary>
public class HeaderContent(string title, string content, string info)
{
    public HeaderContent(string content, string info = "") : this("", content, info) { }

    // The codes in these texts are replaced only once, when the header is created.
    public string Title { get; } = TextHelper.ReplaceSpecials(title);
    public string Content { get; } = TextHelper.ReplaceSpecials(content);
    public string Info { get; } = TextHelper.ReplaceSpecials(info);

    /// <summary>The size of icons in the row; null for the box's own setting.</summary>
    public IconSizeSetting? IconSize { get; set; }

    private MultiContent? titleLabel, contentLabel, infoLabel;

    /// <summary>The height of the row's tallest text; 0 before the texts are laid out.</summary>
    public float Height => MathF.Max(titleLabel?.bounds.Height ?? 0, MathF.Max(contentLabel?.bounds.Height ?? 0, infoLabel?.bounds.Height ?? 0));

    public void InitTitle(Rect textBounds, HeaderSettings settings, TextAlignment alignment, VerticalTextAlignment vAlignment) =>
        titleLabel = Lay(Title, textBounds, settings, alignment, vAlignment);

    public void InitContent(Rect textBounds, HeaderSettings settings, TextAlignment alignment, VerticalTextAlignment vAlignment) =>
        contentLabel = Lay(Content, textBounds, settings, alignment, vAlignment);

    public void InitInfo(Rect textBounds, HeaderSettings settings, TextAlignment alignment, VerticalTextAlignment vAlignment) =>
        infoLabel = Lay(Info, textBounds, settings, alignment, vAlignment);

    private MultiContent? Lay(string text, Rect bounds, HeaderSettings settings, TextAlignment alignment, VerticalTextAlignment vAlignment)
    {
        var padding = settings.padding;
        var area = new Rect(bounds.X + padding.X, bounds.Y + padding.Y, bounds.Width - padding.X - padding.Z, bounds.Height - padding.Y - padding.W);
        return text == "" ? null
            : new(text, area, settings.lineSpacing, alignment, vAlignment, BoxHeightAdjustment.Auto, settings.oneline, settings.textFormat, IconSize);
    }

    /// <summary>Creates the row's objects on the canvas.</summary>
    public void CreateObjects(GUIBox box, WorldObject parent)
    {
        titleLabel?.CreateObjects(box, parent);
        contentLabel?.CreateObjects(box, parent);
        infoLabel?.CreateObjects(box, parent);
    }

    /// <summary>Draws the row of headings in the immediate-mode GUI.</summary>
    public void Show()
    {
        titleLabel?.Show();
        contentLabel?.Show();
        infoLabel?.Show();
    }
}
