using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class StatusValueHUD : BaseData
{
    public bool enableTooltip;
    public HUDStatusOrigin origin;
    public bool usePreviewBlink = true;
    public TextFormat previewPositiveFormat = new();
    public TextFormat previewNegativeFormat = new();
    public StatusValueListType listValues = StatusValueListType.StatusValueType;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    [TarvEditorInfo(TarvDataType.StatusType)] public int listTypeID;
    public StatusValueType listType = StatusValueType.Consumable;
    public Vector2 off = new(0, 30);
    public bool useBar;
    public bool limitBarDisplay;
    public float barLimitMin;
    public float barLimitMax = 100;
    public ValueSetter limitIn;
    public bool overrideBar;
    public ValueBar? bar;
    public bool previewUseNoChangeValueText = true;
    public bool previewUseNoChangeChangeText = true;
    public bool previewOwnMinMaxCurrentText;
    [TarvEditorArray(TarvDataType.Language)] public string[] previewMinMaxCurrentText = [];
    public bool previewOwnMinMaxChangeText;
    [TarvEditorArray(TarvDataType.Language)] public string[] previewMinMaxChangeText = [];
    public StatusTextHUD? text;
    public string percentFormat = "0.0";

    public List<object> CreateLabels(GUIBox box, out List<BaseLabel> label, Combatant combatant, bool isBestiary, Rect bounds) => throw new NotImplementedException();

    public string GetCurrentValueText(StatusValue sv, int min, int max, bool isPreview) => throw new NotImplementedException();

    public string GetChangeText(StatusValue sv, int min, int max, bool isPreview) => throw new NotImplementedException();
}

public enum StatusValueListType { No = 0, All = 1, StatusType = 2, StatusValueType = 3 }

public enum All { All = 0, ResearchType = 1, ResearchTree = 2, ResearchItem = 3 }
