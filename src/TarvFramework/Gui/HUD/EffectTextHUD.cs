using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The status effects on a combatant, in a grid.</summary>
public class EffectTextHUD : BaseData
{
    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;

    /// <summary>Shows one status effect after the other; otherwise all at once.</summary>
    public bool one;

    /// <summary>A status effect that the combatant has several times is shown once.</summary>
    public bool combineStacked;

    /// <summary>Shows only status effects of the types in <see cref="limitEffectType"/>.</summary>
    public bool limitDisplay;
    [TarvEditorInfo(TarvDataType.StatusEffectType, noAutoAdd = true)] public int[] limitEffectType = [];
    public int rows = 1;
    public int columns = 5;

    /// <summary>
    /// Whether the cells fill one row after the other ("Vertical") or one column after the other ("Horizontal"): the other way
    /// round than in GUI boxes.
    /// </summary>
    public ColumnFill columnFill;
    public Vector2 spacing = new(5, 5);
    public bool setCellSize;

    /// <summary>The size of each effect's cell; only with <see cref="setCellSize"/>, otherwise the cells share the element's room.</summary>
    public Vector2 cellSize = new(100, 20);

    /// <summary>What is written in the cell of each status effect.</summary>
    public EffectText[] content = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.GetFile("text") is not { } only)
            return;
        var read = new EffectText();
        read.text.SetData(only);
        content = [.. content, read];
    }

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds)
    {
        List<BaseLabel> labels = [];
        var effects = combatant.Status.GetHUDEffects(combineStacked, limitDisplay ? [.. limitEffectType] : null);
        if (effects.Count == 0)
            return labels;
        var current = combatant.HUDEffectIndex < effects.Count ? combatant.HUDEffectIndex : 0;
        if (one)
        {
            Add(labels, box, effects[current], combatant, bounds);
            return labels;
        }
        // Only more effects than there is room for take turns.
        var (cells, first) = (columns * rows, effects.Count > columns * rows ? current : 0);
        var gap = spacing * (new Vector2(columns, rows) - Vector2.One);
        var size = setCellSize ? cellSize : (bounds.Size - gap) / new Vector2(columns, rows);
        for (var i = 0; i < cells && first + i < effects.Count; i++)
            Add(labels, box, effects[first + i], combatant, new(GUIHelper.GetCell(i, rows, columns, columnFill) * (size + spacing), size));
        return labels;
    }

    private void Add(List<BaseLabel> labels, GUIBox box, StatusEffect effect, Combatant combatant, Rect cell)
    {
        foreach (var shown in content)
            if (shown.text.text.Spoken() != "")
                shown.Create(box, labels, effect, combatant, cell, enableTooltip);
    }
}
