using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A text with codes, and how it is set.</summary>
public class StatusTextHUD : BaseData
{
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
    public float lineSpacing = 10;
    public TextAlignment alignment;

    /// <summary>Of texts and icons in one line.</summary>
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextFormat textFormat = new();

    /// <param name="filled">The text with its own codes filled; those that all texts know come here.</param>
    /// <param name="format">None for <see cref="textFormat"/>.</param>
    internal List<BaseLabel> Lay(string filled, GUIBox box, Rect bounds, TextFormat? format = null) =>
        Lay(filled, box, bounds, lineSpacing, alignment, vAlignment, format ?? textFormat);

    internal static List<BaseLabel> Lay(
        string filled, GUIBox box, Rect bounds, float lineSpacing, TextAlignment alignment, VerticalTextAlignment vAlignment, TextFormat format) =>
        LayOut(filled, box, bounds, lineSpacing, alignment, vAlignment, format).label;

    /// <summary>With the room that the text takes.</summary>
    internal MultiContent LayOut(string filled, GUIBox box, Rect bounds, BoxHeightAdjustment height = BoxHeightAdjustment.Auto) =>
        LayOut(filled, box, bounds, lineSpacing, alignment, vAlignment, textFormat, height);

    private static MultiContent LayOut(string filled, GUIBox box, Rect bounds, float lineSpacing, TextAlignment alignment,
        VerticalTextAlignment vAlignment, TextFormat format, BoxHeightAdjustment height = BoxHeightAdjustment.Auto) =>
        new(TextHelper.ReplaceSpecials(filled), bounds, lineSpacing, alignment, vAlignment, height, oneline: false, format, box.IconSize);
}

/// <summary>A combatant's faction, or what the faction gives for its sympathy.</summary>
public class FactionTextHUD : BaseData
{
    public bool enableTooltip;

    /// <summary>The current benefit, not the faction.</summary>
    public bool factBen;

    /// <summary>Codes: "%n", "%d", "%i" the faction or benefit, "%" what it thinks of the player.</summary>
    public StatusTextHUD text = new();

    /// <summary>Nothing without a benefit.</summary>
    public List<BaseLabel>? CreateLabels(GUIBox box, Combatant combatant, Rect bounds)
    {
        var (own, player) = (combatant.Group.FactionID, Tarv.Game.ActiveGroup.FactionID);
        var benefit = factBen ? Tarv.Game.Faction.GetCurrentBenefit(own, player) : -1;
        if (factBen && benefit < 0)
            return null;
        IContentSimple content = factBen ? Tarv.FactionBenefits.Get(benefit) : combatant.Faction;
        var labels = text.Lay(text.text.Spoken().FillContent(content).Fill(("%", Culture.Text(Tarv.Game.Faction.GetSympathy(own, player)))), box, bounds);
        return enableTooltip ? [new TooltipLabel(content, labels)] : labels;
    }
}

public class PortraitHUD : BaseData
{
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public Vector2 position;

    /// <summary>The point of the portrait that lies at the position.</summary>
    public TextAnchor anchor;

    /// <summary>The point of the element that the position counts from.</summary>
    public TextAnchor relativeTo;

    /// <summary>Keeps the portrait's shape where the GUI is stretched.</summary>
    public PortraitScaleType scaleType;

    /// <summary>Else the picture has its own size.</summary>
    public bool setSize;
    public Vector2 imageSize = new(100, 100);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("verticalScale", out bool vertical))
            scaleType = vertical ? PortraitScaleType.Vertical : PortraitScaleType.Horizontal;
    }

    public List<BaseLabel> CreateLabels(IPortrait portrait, Rect bounds)
    {
        if (!portrait.Image.IsAlive())
            return [];
        var place = new PortraitPosition
        {
            position = position, anchor = anchor, relativeTo = relativeTo, boxPosition = PortraitBoxPosition.Within,
            scaleType = scaleType, setSize = setSize, imageSize = imageSize,
        };
        return [new ImageLabel(portrait.Image, place.GetBounds(portrait.Image, bounds)) { Material = portrait.UseAlphaMask ? portrait.GetMaterial() : null }];
    }
}
