using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Text about a status effect, such as its remaining time. A HUD shows it in the effect's cell.</summary>
public class EffectText : BaseData
{
    /// <summary>The position of the text in the status effect's cell, measured from the point <see cref="relativeTo"/>.</summary>
    public Vector2 position;

    /// <summary>The point of the text that lies at <see cref="position"/>: a corner, the middle of an edge, or the centre.</summary>
    public TextAnchor anchor;

    /// <summary>
    /// The point of the status effect's cell from which <see cref="position"/> is measured: a corner, the middle of an edge, or the centre.
    /// </summary>
    public TextAnchor relativeTo;

    /// <summary>The text that is shown instead of the remaining time if a status effect doesn't end automatically.</summary>
    public string noTimeText = "";
    public StatusTextHUD text = new();

    /// <summary>Creates the labels that show the text for a status effect, and adds them to <paramref name="labels"/>.</summary>
    /// <param name="bounds">The status effect's cell.</param>
    public void Create(GUIBox box, List<BaseLabel> labels, StatusEffect? effect, Combatant? combatant, Rect bounds, bool enableTooltip)
    {
        var laid = text.LayOut(GetText(effect, text.text.Spoken()), box, bounds);
        laid.Place(position, anchor, bounds, relativeTo);
        if (enableTooltip)
            labels.Add(new TooltipLabel(effect, laid.label));
        else
            labels.AddRange(laid.label);
    }

    /// <summary>Replaces codes such as "%" with the effect's values, or removes them if there is no effect.</summary>
    private string GetText(StatusEffect? effect, string shown)
    {
        var stacked = effect?.GetStackedCount() ?? 0;
        return shown.FillContent(effect).Fill(
            ("%sc2", stacked > 1 ? $"{stacked}" : ""), ("%sc", effect == null ? "" : $"{stacked}"),
            ("%2", effect?.RemainingTimeHUD(2, noTimeText) ?? ""), ("%1", effect?.RemainingTimeHUD(1, noTimeText) ?? ""),
            ("%", effect?.RemainingTimeHUD(0, noTimeText) ?? ""));
    }
}
