using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The status effects on a combatant, in a grid.</summary>
public class EffectTextHUD : BaseData
{
    public bool enableTooltip;

    /// <summary>One at a time, in turn.</summary>
    public bool one;

    /// <summary>Equal effects are shown once.</summary>
    public bool combineStacked;
    public bool limitDisplay;
    [TarvEditorInfo(TarvDataType.StatusEffectType, noAutoAdd = true)] public int[] limitEffectType = [];
    public int rows = 1;
    public int columns = 5;
    public ColumnFill columnFill;
    public Vector2 spacing = new(5, 5);
    public bool setCellSize;
    public Vector2 cellSize = new(100, 20);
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

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds) => throw new NotImplementedException();
}
