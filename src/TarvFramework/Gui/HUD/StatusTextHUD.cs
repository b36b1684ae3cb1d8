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

    /// <summary>How texts and icons of different heights are aligned in a line: at their tops, middles or bottoms.</summary>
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
    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;

    /// <summary>Shows what the faction's favour brings now, not the faction itself.</summary>
    public bool factBen;

    /// <summary>
    /// What is written, in each language: "%n", "%d", "%i" are name, description and icon of the faction or benefit, "%" is
    /// what the faction thinks of the player.
    /// </summary>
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

    /// <summary>Which point of the portrait lies at its position: a corner, the middle of an edge, the centre.</summary>
    public TextAnchor anchor;

    /// <summary>From which point of the HUD element the position counts: a corner, the middle of an edge, the centre.</summary>
    public TextAnchor relativeTo;

    /// <summary>Whether the portrait keeps its shape on a screen on which the GUI is stretched.</summary>
    public PortraitScaleType scaleType;

    /// <summary>The picture is as large as is said here; otherwise it has its own size.</summary>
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
