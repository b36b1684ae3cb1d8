using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A text in the cell of a status effect.</summary>
public class EffectText : BaseData
{
    /// <summary>Inside the effect's cell.</summary>
    public Vector2 position;

    /// <summary>The point of the text that lies at the position.</summary>
    public TextAnchor anchor;

    /// <summary>The point of the cell that the position counts from.</summary>
    public TextAnchor relativeTo;

    /// <summary>Stands for the time that an effect without end has left.</summary>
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
