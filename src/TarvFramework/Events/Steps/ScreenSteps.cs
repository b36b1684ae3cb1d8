using System.Linq;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add Console Line"), TarvNodeInfo("UI/Dialogue")]
public class AddConsoleLineStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;

    /// <summary>The origin of the variables that the text can show: the game, the event, a scene object or selected data.</summary>
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");

    /// <summary>
    /// Whether the line appears in the consoles of the combatants in <see cref="usedObject"/>, instead of the game's console. If the
    /// project gives combatants no consoles of their own, the line always appears in the game's console.
    /// </summary>
    public bool useCombatantConsole;
    public EventObjectSetting? usedObject;

    public override string GetNodeDetails() => $"{Tarv.ConsoleTypes.GetName(typeID)}: {text.FirstOrDefault()}";

    protected override void Run(BaseEvent baseEvent)
    {
        var store = baseEvent.GetStore(origin, selectedKey, useObject, fromObject, objectID);
        var line = TextHelper.ReplaceSpecials(text.Spoken(), store ?? Tarv.Game.Variables);
        if (useCombatantConsole && Tarv.ConsoleSettings.useCombatantConsoles)
            foreach (var combatant in usedObject?.GetCombatant(baseEvent) ?? [])
                combatant.Console?.AddLine(line, typeID);
        else if (Tarv.Game.Console.Enabled)
            Tarv.Game.Console.AddLine(line, typeID);
    }
}

[TarvEditorHelp("Clear Console"), TarvNodeInfo("UI/Dialogue")]
public class ClearConsoleStep : BaseEventStep
{
    /// <summary>Whether to remove all lines from the console, instead of only those of the type <see cref="typeID"/>.</summary>
    public bool all;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;

    /// <summary>
    /// Whether to clear the consoles of the combatants in <see cref="usedObject"/>, instead of the game's console. Nothing is cleared
    /// if the project gives combatants no consoles of their own.
    /// </summary>
    public bool useCombatantConsole;
    public EventObjectSetting? usedObject;

    public override string GetNodeDetails() => all ? "All Types" : Tarv.ConsoleTypes.GetName(typeID);

    protected override void Run(BaseEvent baseEvent)
    {
        if (!useCombatantConsole)
            Clear(Tarv.Game.Console);
        else if (Tarv.ConsoleSettings.useCombatantConsoles)
            foreach (var combatant in usedObject?.GetCombatant(baseEvent) ?? [])
                Clear(combatant.Console);
    }

    private void Clear(ConsoleHandler? console)
    {
        if (all)
            console?.Clear();
        else
            console?.Clear(typeID);
    }
}

[TarvEditorHelp("Show Image"), TarvNodeInfo("UI/Image")]
public class ShowImageStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.GUILayer)] public int layerID;

    /// <summary>The image's number in its layer. A new image with the same number replaces the old one.</summary>
    public int id;

    /// <summary>The image's position and size, in GUI pixels.</summary>
    public Rect bounds = new(0, 0, 100, 100);
    public Color color = Color.White;
    public BaseImage image = new();

    public override string GetNodeDetails() => $"{Tarv.GUILayers.GetName(layerID)}: {id}";

    protected override void Run(BaseEvent baseEvent) => new ImageFader(layerID, id, image, bounds, color);
}

[TarvEditorHelp("Remove Image"), TarvNodeInfo("UI/Image")]
public class RemoveImageStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.GUILayer)] public int layerID;
    public int id;

    public override string GetNodeDetails() => $"{Tarv.GUILayers.GetName(layerID)}: {id}";

    protected override void Run(BaseEvent baseEvent) => Tarv.GUI.RemoveImage(layerID, id);
}

[TarvEditorHelp("Change Image Position"), TarvNodeInfo("UI/Image")]
public class ChangeImagePositionStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.GUILayer)] public int layerID;
    public int id;
    public Rect bounds = new(0, 0, 100, 100);
    public bool fadePosition;
    public EventFloat? time;

    /// <summary>
    /// Whether the event waits until the image has reached its new position; used only if <see cref="fadePosition"/> is true.
    /// </summary>
    public bool wait;
    public EaseType interpolation;

    public override string GetNodeDetails() => $"{Tarv.GUILayers.GetName(layerID)}: {id}{If(fadePosition, $", {Seconds(time, wait)}")}";

    public override void Execute(BaseEvent baseEvent)
    {
        var image = Tarv.GUI.GetImage(layerID, id);
        var seconds = time?.GetValue(baseEvent) ?? 0;
        if (fadePosition)
            image?.FadeToPosition(bounds, interpolation, seconds);
        else
            image?.SetPosition(bounds);
        baseEvent.Pause(fadePosition && wait, seconds, next);
    }
}

[TarvEditorHelp("Change Image Color"), TarvNodeInfo("UI/Image")]
public class ChangeImageColorStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.GUILayer)] public int layerID;
    public int id;
    public bool fadeColor;
    public FadeColorSettings? fadeSettings;

    /// <summary>Whether the event waits until the image has its new colour; used only if <see cref="fadeColor"/> is true.</summary>
    public bool wait;
    public Color color = Color.White;

    public override string GetNodeDetails() =>
        $"{Tarv.GUILayers.GetName(layerID)}: {id}{If(fadeColor, $", {Seconds(fadeSettings?.time, wait)}")}";

    public override void Execute(BaseEvent baseEvent)
    {
        var image = Tarv.GUI.GetImage(layerID, id);
        var fade = fadeColor ? fadeSettings ?? new() : null;
        if (fade != null)
            image?.FadeToColor(fade);
        else
            image?.SetColor(color);
        baseEvent.Pause(wait, fade?.time ?? 0, next);
    }
}

[TarvEditorHelp("Block HUD"), TarvNodeInfo("UI/HUD")]
public class BlockHUDStep : BaseEventStep
{
    /// <summary>Whether to hide the HUDs; false to show them again.</summary>
    public bool block;
    public bool all;
    [TarvEditorInfo(TarvDataType.HUD)] public int id;

    public override string GetNodeDetails() => $"{(block ? "Block" : "Unblock")} {(all ? "All HUDs" : Tarv.HUDs.GetName(id))}";

    public override bool ExecuteOnStop => true;

    protected override void Run(BaseEvent baseEvent)
    {
        for (var hud = 0; hud < Tarv.HUDs.Count; hud++)
            if (all || hud == id)
                BlockHUD(baseEvent, Tarv.HUDs.Get(hud));
    }

    private void BlockHUD(BaseEvent baseEvent, HUDSetting hud) =>
        baseEvent.DoBlock(hud, hud.Blocked, block, static (hud, block) => hud.Blocked = block);
}

[TarvEditorHelp("Navigation Marker"), TarvNodeInfo("UI/HUD", "Game/Scene")]
public class NavigationMarkerStep : BaseEventStep
{
    public bool removeAll;

    /// <summary>
    /// The name of the navigation marker, which shows a place on compass bars. A new marker replaces an old one with the same name.
    /// </summary>
    public string name = "";

    /// <summary>Whether to remove the marker with this name, instead of adding one.</summary>
    public bool remove;
    public NavigationMarker? marker;

    public override string GetNodeDetails() =>
        removeAll ? "Remove All Markers" : name == "" ? "" : $"{If(remove, "Remove ")}{name}{If(!remove && marker?.sceneName is { Length: > 0 }, $" ({marker?.sceneName})")}";

    protected override void Run(BaseEvent baseEvent)
    {
        var scene = Tarv.Game.Scene;
        if (removeAll)
            scene.ClearNavigationMarkers();
        else if (remove)
            scene.RemoveNavigationMarker(name);
        else
            scene.SetNavigationMarker(name, marker ?? new());
    }
}

[TarvEditorHelp("Call Menu Screen"), TarvNodeInfo("UI/Menu", "Game/Menu")]
public class CallMenuScreenStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int screenID;

    /// <summary>Whether the event waits until the menu screen is closed.</summary>
    public bool wait = true;

    /// <summary>Whether the screen shows the first combatant of <see cref="userObject"/>, instead of the one that it showed last.</summary>
    public bool setUser;

    /// <summary>
    /// Whether the player first chooses which member of the combatant's group the screen shows; used only if <see cref="setUser"/> is true.
    /// </summary>
    public bool selectCombatant;
    public bool canCancelSelection = true;

    /// <summary>
    /// Whether <see cref="selectionID"/> defines the list from which the player chooses the combatant. Otherwise the menu settings define
    /// this list. Used only if <see cref="selectCombatant"/> is true.
    /// </summary>
    public bool ownSelection;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    public EventObjectSetting? userObject;

    public override string GetNodeDetails() => $"{Tarv.MenuScreens.GetName(screenID)}{If(wait, " (wait)")}";

    public override void Execute(BaseEvent baseEvent)
    {
        var users = setUser ? userObject?.GetCombatant(baseEvent) ?? [] : [];
        if (!setUser || !selectCombatant)
            Open(baseEvent, users.Find(user => !Screen.aliveUser || !user.Dead));
        else if (users is [var first, ..])
        {
            (ownSelection ? Tarv.CombatantSelections.Get(selectionID) : Tarv.CombatantSelections.Get(Tarv.MenuSettings.comUserID))
                .ShowSelect(first, chosen => Selected(baseEvent, chosen), canCancelSelection, wait ? baseEvent : null);
            if (!wait)
                baseEvent.StepFinished(next);
        }
        else
            baseEvent.StepFinished(next);
    }

    private MenuScreen Screen => Tarv.MenuScreens.Get(screenID);

    /// <param name="chosen">The chosen combatant; null if the player has cancelled.</param>
    private void Selected(BaseEvent baseEvent, Combatant? chosen)
    {
        if (wait && chosen != null)
            Open(baseEvent, chosen);
        else if (wait)
            baseEvent.StepFinished(next);
        else if (chosen != null)
            Show(chosen, null);
    }

    private void Open(BaseEvent baseEvent, Combatant? user)
    {
        // While the focus is blocked, the screen can't open. If the event waited for the screen to close, it would wait forever.
        if (wait && !Tarv.GUI.FocusBlocked)
        {
            baseEvent.SetNextStep(next);
            Show(user, baseEvent);
            return;
        }
        Show(user, null);
        baseEvent.StepFinished(next);
    }

    private void Show(Combatant? user, IEventStarter? starter)
    {
        if (user != null)
            Screen.Combatant = user;
        Screen.Show(starter);
    }
}

[TarvEditorHelp("Close Menu Screen"), TarvNodeInfo("UI/Menu", "Game/Menu")]
public class CloseMenuScreenStep : BaseEventStep
{
    public bool all;
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int screenID;

    /// <summary>
    /// Whether the player returns to the game after the screen has closed. Otherwise the player returns to whatever
    /// has opened the screen, for example another screen.
    /// </summary>
    public bool clear = true;

    public override string GetNodeDetails() => all ? "All" : Tarv.MenuScreens.GetName(screenID);

    protected override void Run(BaseEvent baseEvent)
    {
        var screen = Tarv.MenuScreens.Get(screenID);
        if (all)
            Tarv.Menu.CloseAll(clear);
        else
        {
            if (clear)
                screen.Clear();
            screen.Close();
        }
    }
}

[TarvEditorHelp("Fade Screen"), TarvNodeInfo("Animation + Audio/Fade", "UI")]
public class FadeScreenStep : BaseEventStep
{
    /// <summary>Whether the event waits until the screen has changed its colour.</summary>
    public bool wait;

    /// <summary>Whether the screen changes to the new colour and back to its old one. Both changes together take the given time.</summary>
    public bool flash;
    public FadeColorSettings color = new();

    public override string GetNodeDetails() => Seconds(color.time, wait);

    public override void Execute(BaseEvent baseEvent)
    {
        if (flash)
            Tarv.ScreenFader.FlashScreen(color);
        else
            Tarv.ScreenFader.FadeScreen(color);
        baseEvent.Pause(wait, color.time, next);
    }
}
