using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class StatusTextHUD : BaseData
{
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
    public float lineSpacing = 10;
    public TextAlignment alignment;
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextFormat textFormat = new();
    public bool invertTime;
    public bool useBar;
    public ValueBar? bar;
    public string format = "0.0";
    public string percentFormat = "0.0";
}

public class ActionsPerTurnHUD : BaseData
{
    public bool invertUsedActions;
    public string useBar = "0";
    public string bar = "0";
    public string text = "0";
    public string format = "0";

    public List<object> CreateLabels(GUIBox box, out List<BaseLabel> label, Combatant combatant, bool isBestiary, Rect bounds) => throw new NotImplementedException();
}

public class GridMoveRangeHUD : BaseData
{
    public string useBar = "0";
    public string bar = "0";
    public string text = "0";
    public string format = "0";
    public string percentFormat = "0.0";

    public List<object> CreateLabels(GUIBox box, out List<BaseLabel> label, Combatant combatant, bool isBestiary, Rect bounds) => throw new NotImplementedException();
}

public class FactionTextHUD : BaseData
{
    public bool enableTooltip;
    public bool factBen;
    public StatusTextHUD text = new(); // TODO starts as: made with its defaults by the constructor

    public List<object> CreateLabels(GUIBox box, out List<BaseLabel> label, Combatant combatant, bool isBestiary, Rect bounds) => throw new NotImplementedException();
}

public class PortraitHUD : BaseData
{
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public Vector2 position;
    public TextAnchor anchor;
    public TextAnchor relativeTo;
    public PortraitScaleType scaleType;
    public bool setSize;
    public Vector2 imageSize = new(100, 100);
}

public class StatusEffectChangeDisplay : BaseData
{
    public bool showNoChange;
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");
    public bool lineSeparation = true;
    public string separation = " ";
    [TarvEditorArray(TarvDataType.Language)] public string[] effectText = PerLanguage.Text("%n");

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: verticalScale
    }

    public string GetValueText(StatusEffectCast statusEffect) => throw new NotImplementedException();
}
