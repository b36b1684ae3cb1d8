using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A text in the cell of a status effect.</summary>
public class EffectText : BaseData
{
    /// <summary>The text's place within the cell of its status effect.</summary>
    public Vector2 position;

    /// <summary>Which point of the text lies at its position: a corner, the middle of an edge, the centre.</summary>
    public TextAnchor anchor;

    /// <summary>From which point of the cell the position counts: a corner, the middle of an edge, the centre.</summary>
    public TextAnchor relativeTo;

    /// <summary>Shown in place of the time that is left, for status effects that don't end by themselves.</summary>
    public string noTimeText = "";
    public StatusTextHUD text = new();

    /// <summary>Adds the labels of the text.</summary>
    public void Create(GUIBox box, List<BaseLabel> labels, StatusEffect? effect, Combatant? combatant, Rect bounds, bool enableTooltip)
    {
        var laid = text.LayOut(GetText(effect, text.text.Spoken()), box, bounds);
        laid.Place(position, anchor, bounds, relativeTo);
        if (enableTooltip)
            labels.Add(new TooltipLabel(effect, laid.label));
        else
            labels.AddRange(laid.label);
    }

    /// <summary>Without an effect all codes become empty.</summary>
    private string GetText(StatusEffect? effect, string shown)
    {
        var stacked = effect?.GetStackedCount() ?? 0;
        return shown.FillContent(effect).Fill(
            ("%sc2", stacked > 1 ? $"{stacked}" : ""), ("%sc", effect == null ? "" : $"{stacked}"),
            ("%2", effect?.RemainingTimeHUD(2, noTimeText) ?? ""), ("%1", effect?.RemainingTimeHUD(1, noTimeText) ?? ""),
            ("%", effect?.RemainingTimeHUD(0, noTimeText) ?? ""));
    }
}
