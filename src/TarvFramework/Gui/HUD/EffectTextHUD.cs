using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Shows the status effects on a combatant, in a grid.</summary>
public class EffectTextHUD : BaseData
{
    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;

    /// <summary>Whether to show only one status effect at a time, each in turn. Otherwise the grid shows several at once.</summary>
    public bool one;

    /// <summary>Whether to show a status effect only once if the combatant has it several times.</summary>
    public bool combineStacked;

    /// <summary>Whether to show only status effects of the types in <see cref="limitEffectType"/>.</summary>
    public bool limitDisplay;
    [TarvEditorInfo(TarvDataType.StatusEffectType, noAutoAdd = true)] public int[] limitEffectType = [];
    public int rows = 1;
    public int columns = 5;

    /// <summary>
    /// The order in which the cells are filled: "Vertical" fills row by row, "Horizontal" column by column. For the choices in a GUI
    /// box, the two values have the opposite meaning.
    /// </summary>
    public ColumnFill columnFill;
    public Vector2 spacing = new(5, 5);
    public bool setCellSize;

    /// <summary>
    /// The size of each status effect's cell; used only if <see cref="setCellSize"/> is true. Otherwise the cells share the element's area.
    /// </summary>
    public Vector2 cellSize = new(100, 20);

    /// <summary>The texts in the cell of each status effect.</summary>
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
        // If there are more effects than cells, the list starts at a different effect every few seconds, so that each one appears.
        var cells = columns * rows;
        var first = effects.Count > columns * rows ? current : 0;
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
