using System;
using System.Collections.Generic;
using Halden;
using TarvFramework.UI;

namespace TarvFramework;

public class ConsoleHUDContent : GUIBoxContent
{
    public ConsoleHUDSetting? setting;
    public List<int> consoleTypes = [];
    public MultiContent? content;
    public bool markUpdate;
    public ChoiceContent[] tabs = [];
    public int tabsSelection;
    public Rect tabsContentBounds;
    public Rect tabsBounds;
    public bool tabsScrollButtons;
    public int tabsScrollOffset;
    public ChoiceContent? tabsLeftArrow;
    public ChoiceContent? tabsRightArrow;
    public int typingIndex;
    public bool isTyping;
    public float typingInterval;
    public float typingAudioInterval;
    public WorldObject[] bgObject = [];
    public WorldObject[] fgObject = [];

    public override void SetTabs(ChoiceContent[] tabs, int selection) => throw new NotImplementedException();

    public void Recalculate() => throw new NotImplementedException();

    public override void Tick() => throw new NotImplementedException();
}

public class CombatantConsoletHUD : BaseData
{
    public bool consoleInvert;
    public bool allConsoleTypes = true;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int[] consoleTypeID = [];
    public float lineSpacing = 10;
    public TextAlignment alignment;
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextFormat textFormat = new();
}
