/*
 * Holds the settings of event steps for console lines, images, HUDs, navigation markers, menu
 * screens and screen fades. Each class derives directly from BaseEventStep and keeps its settings
 * in public fields, whose initial values are what a new step starts with. Execute throws
 * NotImplementedException in each class, so no method here reads the fields. The classes share no
 * state, and the image steps are related only by having the same layerID and id fields.
 */
using System;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add Console Line")]
public class AddConsoleLineStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    public VariableOrigin origin = VariableOrigin.Global;
    /// <summary>
    /// Starts as null, as fromObject and usedObject do, so code that reads one of them must check
    /// for null first.
    /// </summary>
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
    public bool useCombatantConsole;
    public EventObjectSetting? usedObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Clear Console")]
public class ClearConsoleStep : BaseEventStep
{
    public bool all;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    public bool useCombatantConsole;
    public EventObjectSetting? usedObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Show Image")]
public class ShowImageStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.GUILayer)] public int layerID;
    /// <summary>
    /// A plain number without a data type, unlike layerID. Both start at 0, here and in the other
    /// image steps, so steps left at their initial values all hold the same pair, 0 and 0.
    /// </summary>
    public int id;
    public Rect bounds = new(0, 0, 100, 100);
    public Color color = new(1, 1, 1, 1);
    public BaseImage image = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Image")]
public class RemoveImageStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.GUILayer)] public int layerID;
    public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Image Position")]
public class ChangeImagePositionStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.GUILayer)] public int layerID;
    public int id;
    /// <summary>
    /// Starts with the same rectangle as ShowImageStep.bounds, so changing one initial value alone
    /// makes new steps of the two kinds differ.
    /// </summary>
    public Rect bounds = new(0, 0, 100, 100);
    public bool fadePosition;

    /// <summary>Seconds.</summary>
    public EventFloat? time;
    public bool wait;
    public EaseType interpolation;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Image Color")]
public class ChangeImageColorStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.GUILayer)] public int layerID;
    public int id;
    public bool fadeColor;
    /// <summary>
    /// Null until it is assigned, even if fadeColor is set. FadeScreenStep.color, of the same type,
    /// starts with an instance instead.
    /// </summary>
    public FadeColorSettings? fadeSettings;
    public bool wait;
    public Color color = new(1, 1, 1, 1);

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block HUD")]
public class BlockHUDStep : BaseEventStep
{
    public bool block;
    public bool all;
    [TarvEditorInfo(TarvDataType.HUD)] public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Navigation Marker")]
public class NavigationMarkerStep : BaseEventStep
{
    public bool removeAll;
    public string name = "";
    public bool remove;
    public NavigationMarker? marker;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Call Menu Screen")]
public class CallMenuScreenStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int screenID;
    /// <summary>
    /// Starts as true, whereas wait is false at first in the image and fade steps.
    /// </summary>
    public bool wait = true;
    public bool setUser;
    public bool selectCombatant;
    public bool canCancelSelection = true;
    public bool ownSelection;
    /// <summary>
    /// An int can't be null, so 0 alone doesn't show whether a selection was chosen.
    /// </summary>
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    public EventObjectSetting? userObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Close Menu Screen")]
public class CloseMenuScreenStep : BaseEventStep
{
    public bool all;
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int screenID;
    public bool clear = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Fade Screen")]
public class FadeScreenStep : BaseEventStep
{
    public bool wait;
    public bool flash;
    public FadeColorSettings color = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
