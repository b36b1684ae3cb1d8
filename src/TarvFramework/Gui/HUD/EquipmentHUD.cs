using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What a combatant wears.</summary>
public class EquipmentHUD : BaseData
{
    public bool enableTooltip;

    /// <summary>It explains the part, not what is worn there.</summary>
    public bool usePartTooltip;
    public bool onlyAvailable = true;

    /// <summary>All parts, not only <see cref="id"/>.</summary>
    public bool list = true;

    /// <summary>From one part to the next.</summary>
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int id;
    public bool useBar;
    public HUDShortcutValueType barType;
    public ValueBar? bar;
    [TarvEditorArray(TarvDataType.Language)] public string[] emptyPart = PerLanguage.Text("Empty");

    /// <summary>Codes of variables mean the piece's own.</summary>
    public bool useEquipVariables;
    public StatusTextHUD text = new();

    public List<BaseLabel> CreateLabels(
        GUIBox box, Combatant combatant, bool isBestiary, Rect bounds) => throw new NotImplementedException();
}
