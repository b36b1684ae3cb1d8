using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class HUDText : HUDElement
{
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
    public float lineSpacing = 10;
    public TextAlignment alignment;
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextFormat textFormat = new();
    public bool useRequirements;
    public VariableCondition? variableCondition;
    public HUDInfoClickType clickType;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int globalEventID;
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int callScreenID;
    public bool closeScreen;
    public bool screenUseReq;
    [TarvEditorInfo(TarvDataType.Requirement)] public int screenReqID;
    public SoundClip? clickClip;
    public float clickVolume = 1;

    public List<object> CreateLabels(GUIBox box, out List<BaseLabel> label, Combatant combatant, bool isBestiary, Rect bounds) => throw new NotImplementedException();
}

public enum HUDInfoClickType { None = 0, GlobalEvent = 1, MenuScreen = 2 }

public class HUDLevelPoints : HUDElement
{
    public HUDShortcutValueType type;
    public StatusTextHUD? informationText;
    public bool useBar;
    public ValueBar? bar;
    public StatusTextHUD? text;
}
