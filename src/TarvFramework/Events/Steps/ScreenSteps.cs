using System;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add Console Line"), TarvNodeInfo("UI/Dialogue")]
public class AddConsoleLineStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
    public bool useCombatantConsole;
    public EventObjectSetting? usedObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Clear Console"), TarvNodeInfo("UI/Dialogue")]
public class ClearConsoleStep : BaseEventStep
{
    public bool all;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    public bool useCombatantConsole;
    public EventObjectSetting? usedObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Show Image"), TarvNodeInfo("UI/Image")]
public class ShowImageStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.GUILayer)] public int layerID;

    /// <summary>Each image of a layer has its own.</summary>
    public int id;

    public Rect bounds = new(0, 0, 100, 100);
    public Color color = Color.White;
    public BaseImage image = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Image"), TarvNodeInfo("UI/Image")]
public class RemoveImageStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.GUILayer)] public int layerID;
    public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Image Position"), TarvNodeInfo("UI/Image")]
public class ChangeImagePositionStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.GUILayer)] public int layerID;
    public int id;
    public Rect bounds = new(0, 0, 100, 100);
    public bool fadePosition;
    public EventFloat? time;
    public bool wait;
    public EaseType interpolation;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Image Color"), TarvNodeInfo("UI/Image")]
public class ChangeImageColorStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.GUILayer)] public int layerID;
    public int id;
    public bool fadeColor;
    public FadeColorSettings? fadeSettings;
    public bool wait;
    public Color color = Color.White;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block HUD"), TarvNodeInfo("UI/HUD")]
public class BlockHUDStep : BaseEventStep
{
    public bool block;
    public bool all;
    [TarvEditorInfo(TarvDataType.HUD)] public int id;

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Navigation Marker"), TarvNodeInfo("UI/HUD", "Game/Scene")]
public class NavigationMarkerStep : BaseEventStep
{
    public bool removeAll;
    public string name = "";
    public bool remove;
    public NavigationMarker? marker;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Call Menu Screen"), TarvNodeInfo("UI/Menu", "Game/Menu")]
public class CallMenuScreenStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int screenID;
    public bool wait = true;
    public bool setUser;
    public bool selectCombatant;
    public bool canCancelSelection = true;
    public bool ownSelection;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    public EventObjectSetting? userObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Close Menu Screen"), TarvNodeInfo("UI/Menu", "Game/Menu")]
public class CloseMenuScreenStep : BaseEventStep
{
    public bool all;
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int screenID;
    public bool clear = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Fade Screen"), TarvNodeInfo("Animation + Audio/Fade", "UI")]
public class FadeScreenStep : BaseEventStep
{
    public bool wait;
    public bool flash;
    public FadeColorSettings color = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
