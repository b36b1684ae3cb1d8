using System;
using System.Numerics;
using Halden;

namespace TarvFramework.UI;

public class CombatantHUDSetting : BaseHUDSetting
{
    public bool emptyElements;
    public bool hideEmptyHUD;
    public bool noFlash;
    public bool enableDrop;
    public CombatantScope comScope;
    public bool invertGroup;
    public bool onlyLeader;
    public int groupStartOffset;
    public bool groupLimitDisplay;
    public int groupMaximumLength = 3;
    public Vector2 comOff = new(0, 50);
    public bool isRelativeComOff;
    public TextAnchor comOffRelativeTo;
    public bool curOver;
    public bool cursorOverReverse;
    public string childName = "";
    public Vector2 comPosOff;
    public bool useIndividualRangeLimit;
    public Range? individualRangeLimit;
    public bool player;
    public bool ally;
    public bool enemy;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public GameState gameState = new() { inControl = Consider.No, inShop = Consider.No, inEvent = Consider.No, inSceneChange = Consider.No, inPause = Consider.No, inBattle = Consider.No, inMenu = Consider.No };
    public Needed needed;
    public StatusRequirement[] statusRequirement = [];
    public VariableCondition variableCondition = new();
    public HUDImageSettings image = new();
    public HUDStatus[] element = [];

    public override bool IsType(HUDType type) => throw new NotImplementedException();

    public override string GetTitle(IContentSimple content) => throw new NotImplementedException();

    public override bool IsVisible(HUD instance) => throw new NotImplementedException();

    public override GUIBoxContent Create(HUDSetting template) => throw new NotImplementedException();
}

public class TurnOrderHUDSetting : BaseHUDSetting
{
    public bool emptyElements;
    public bool hideEmptyHUD;
    public bool noFlash;
    public bool enableDrop;
    public bool invertGroup;
    public bool isRelativeComOff;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool ownPortraitPosition;
    public bool useTitle;
    public bool limitTurnOrder;
    public int turnOrderLimit = 10;

    public override bool IsType(HUDType type) => throw new NotImplementedException();

    public override string GetTitle(IContentSimple content) => throw new NotImplementedException();

    public override bool IsVisible(HUD instance) => throw new NotImplementedException();

    public override GUIBoxContent Create(HUDSetting template) => throw new NotImplementedException();
}
