using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>How strong a combatant's attacks are, for the kinds of an attribute.</summary>
public class AtkAttrHUD : BaseData
{
    public bool enableTooltip;
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int id;

    /// <summary>Shows the attribute itself, without values.</summary>
    public bool groupInfo;
    public HUDStatusOrigin origin;

    /// <summary>Blinks between preview and current value.</summary>
    public bool usePreviewBlink = true;
    public TextFormat previewPositiveFormat = new();
    public TextFormat previewNegativeFormat = new();

    /// <summary>All kinds of the attribute, not only <see cref="id2"/>.</summary>
    public bool list;

    /// <summary>From one kind to the next.</summary>
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);

    /// <summary>Kinds that show nothing keep their place.</summary>
    public bool keepListPosition;

    // Only kinds with such values are shown.

    public bool checkAttributeValue;
    public VariableValueCheck listCheck;
    public float listValue;
    public float listValue2;

    /// <summary>The kind's place in the attribute.</summary>
    [TarvEditorInfo(TarvDataType.AttackAttributes, idFieldName = nameof(id))] public int id2;
    public bool previewUseNoChangeValueText = true;
    public bool previewUseNoChangeChangeText = true;
    public string valueFormat = "0";
    public string changeFormat = "0";
    public StatusTextHUD text = new();

    public List<BaseLabel> CreateLabels(
        GUIBox box, Combatant combatant, bool isBestiary, Rect bounds) => throw new NotImplementedException();
}

/// <summary>How much of each kind of attack reaches a combatant.</summary>
public class DefAttrHUD : BaseData
{
    public bool enableTooltip;
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int id;

    /// <summary>Shows the attribute itself, without values.</summary>
    public bool groupInfo;
    public HUDStatusOrigin origin;

    /// <summary>Blinks between preview and current value.</summary>
    public bool usePreviewBlink = true;
    public TextFormat previewPositiveFormat = new();
    public TextFormat previewNegativeFormat = new();

    /// <summary>All kinds of the attribute, not only <see cref="id2"/>.</summary>
    public bool list;

    /// <summary>From one kind to the next.</summary>
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);

    /// <summary>Kinds that show nothing keep their place.</summary>
    public bool keepListPosition;

    // Only kinds with such values are shown.

    public bool checkAttributeValue;
    public VariableValueCheck listCheck;
    public float listValue;
    public float listValue2;

    /// <summary>The kind's place in the attribute.</summary>
    [TarvEditorInfo(TarvDataType.DefenceAttributes, idFieldName = nameof(id))] public int id2;
    public bool previewUseNoChangeValueText = true;
    public bool previewUseNoChangeChangeText = true;
    public string valueFormat = "0";
    public string changeFormat = "0";
    public StatusTextHUD text = new();

    public List<BaseLabel> CreateLabels(
        GUIBox box, Combatant combatant, bool isBestiary, Rect bounds) => throw new NotImplementedException();
}

/// <summary>Of which kind of a defence attribute a combatant is.</summary>
public class DefIDHUD : BaseData
{
    public bool enableTooltip;
    public bool useBaseTooltip;
    public bool list = true;
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int id;
    public HUDStatusOrigin origin;
    public bool usePreviewBlink = true;
    public TextFormat previewFormat = new();
    public StatusTextHUD text = new();

    public List<BaseLabel> CreateLabels(
        GUIBox box, Combatant combatant, bool isBestiary, Rect bounds) => throw new NotImplementedException();
}
