using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class AtkAttrHUD : BaseData
{
    public bool enableTooltip;
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int id;
    public bool groupInfo;
    public HUDStatusOrigin origin;
    public bool usePreviewBlink = true;
    public TextFormat previewPositiveFormat = new();
    public TextFormat previewNegativeFormat = new();
    public bool list;
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);
    public bool keepListPosition;
    public bool checkAttributeValue;
    public VariableValueCheck listCheck;
    public float listValue;
    public float listValue2;
    public int id2;
    public bool previewUseNoChangeValueText = true;
    public bool previewUseNoChangeChangeText = true;
    public string valueFormat = "0";
    public string changeFormat = "0";
    public StatusTextHUD text = new();

    public List<object> CreateLabels(GUIBox box, out List<BaseLabel> label, Combatant combatant, bool isBestiary, Rect bounds) => throw new NotImplementedException();

    public bool CreateAttribute(GUIBox box, ref List<BaseLabel> label, AttackAttribute attackAttribute, BestiaryEntry bestiary, int index, Rect bounds, bool previewAvailable) => throw new NotImplementedException();

    public string GetCurrentValueText(AttackAttribute attackAttribute, int index, float value, bool isPreview) => throw new NotImplementedException();
}

public class DefAttrHUD : BaseData
{
    public bool enableTooltip;
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int id;
    public bool groupInfo;
    public HUDStatusOrigin origin;
    public bool usePreviewBlink = true;
    public TextFormat previewPositiveFormat = new();
    public TextFormat previewNegativeFormat = new();
    public bool list;
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);
    public bool keepListPosition;
    public bool checkAttributeValue;
    public VariableValueCheck listCheck;
    public float listValue;
    public float listValue2;
    public int id2;
    public bool previewUseNoChangeValueText = true;
    public bool previewUseNoChangeChangeText = true;
    public string valueFormat = "0";
    public string changeFormat = "0";
    public StatusTextHUD text = new();
}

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

    public List<object> CreateLabels(GUIBox box, out List<BaseLabel> label, Combatant combatant, bool isBestiary, Rect bounds) => throw new NotImplementedException();
}
