using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum StatusValueListType { No = 0, All = 1, StatusType = 2, StatusValueType = 3 }

/// <summary>Status values, as texts or bars.</summary>
public class StatusValueHUD : BaseData
{
    public bool enableTooltip;
    public HUDStatusOrigin origin;

    /// <summary>Blinks between preview and current value.</summary>
    public bool usePreviewBlink = true;
    public TextFormat previewPositiveFormat = new();
    public TextFormat previewNegativeFormat = new();
    public StatusValueListType listValues = StatusValueListType.StatusValueType;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    [TarvEditorInfo(TarvDataType.StatusType)] public int listTypeID;
    public StatusValueType listType = StatusValueType.Consumable;

    /// <summary>From one value to the next.</summary>
    public Vector2 off = new(0, 30);
    public bool useBar;

    // The bar shows only a part of the range, in values or percent.

    public bool limitBarDisplay;
    public float barLimitMin;
    public float barLimitMax = 100;
    public ValueSetter limitIn;

    /// <summary>Overrules the status value's own bar.</summary>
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

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("list", out bool list))
            listValues = !list ? StatusValueListType.No
                : data.Get("listAll", false) ? StatusValueListType.All
                : StatusValueListType.StatusValueType;
    }

    public List<BaseLabel> CreateLabels(
        GUIBox box, Combatant combatant, bool isBestiary, Rect bounds) => throw new NotImplementedException();
}
