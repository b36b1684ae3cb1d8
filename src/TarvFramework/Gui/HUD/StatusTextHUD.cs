using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Text with its format, alignment and line spacing. It can contain codes, such as "%n" for a name.</summary>
public class StatusTextHUD : BaseData
{
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
    public float lineSpacing = 10;
    public TextAlignment alignment;

    /// <summary>How texts and icons of different heights are aligned in a line: at their tops, middles or bottoms.</summary>
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextFormat textFormat = new();

    /// <param name="filled">The text, in which the HUD element has already replaced its own codes. This method
    /// replaces the codes that every text can contain.</param>
    /// <param name="format">The text's format; null for <see cref="textFormat"/>.</param>
    internal List<BaseLabel> Lay(string filled, GUIBox box, Rect bounds, TextFormat? format = null) =>
        Lay(filled, box, bounds, lineSpacing, alignment, vAlignment, format ?? textFormat);

    internal static List<BaseLabel> Lay(
        string filled, GUIBox box, Rect bounds, float lineSpacing, TextAlignment alignment, VerticalTextAlignment vAlignment, TextFormat format) =>
        LayOut(filled, box, bounds, lineSpacing, alignment, vAlignment, format).label;

    /// <summary>Lays out text. The result contains the labels and the size of the text.</summary>
    internal MultiContent LayOut(string filled, GUIBox box, Rect bounds, BoxHeightAdjustment height = BoxHeightAdjustment.Auto) =>
        LayOut(filled, box, bounds, lineSpacing, alignment, vAlignment, textFormat, height);

    private static MultiContent LayOut(string filled, GUIBox box, Rect bounds, float lineSpacing, TextAlignment alignment,
        VerticalTextAlignment vAlignment, TextFormat format, BoxHeightAdjustment height = BoxHeightAdjustment.Auto) =>
        new(TextHelper.ReplaceSpecials(filled), bounds, lineSpacing, alignment, vAlignment, height, oneline: false, format, box.IconSize);
}

/// <summary>Shows a combatant's faction, or the benefit that the player gets from the faction's sympathy.</summary>
public class FactionTextHUD : BaseData
{
    /// <summary>Whether the text has a tooltip that explains the faction or the benefit.</summary>
    public bool enableTooltip;

    /// <summary>Whether to show what the player gains from the faction's current sympathy, instead of the faction itself.</summary>
    public bool factBen;

    /// <summary>
    /// The text, in each language. "%" is the faction's sympathy for the player. "%n", "%d" and "%i" are the name, description and icon of
    /// the faction. If <see cref="factBen"/> is true, they are those of the benefit.
    /// </summary>
    public StatusTextHUD text = new();

    /// <summary>Returns the labels, or null if <see cref="factBen"/> is set but the player has no benefit at the moment.</summary>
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

public class PortraitHUD : BasePortraitPosition
{
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;

    /// <summary>The point of the HUD element from which the position is measured: a corner, the middle of an edge, or the centre.</summary>
    public TextAnchor relativeTo;

    public List<BaseLabel> CreateLabels(IPortrait portrait, Rect bounds)
    {
        if (!portrait.Image.IsAlive())
            return [];
        var area = GetBounds(portrait.Image, GUIHelper.GetRectAnchor(bounds, relativeTo) - bounds.Position);
        return [new ImageLabel(portrait.Image, area) { Material = portrait.UseAlphaMask ? portrait.GetMaterial() : null }];
    }
}
