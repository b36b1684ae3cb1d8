using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>What a button in a menu does. Stored data contains this enum's numeric values, so they must not change.</summary>
public enum MenuItemType { MenuScreen = 0, Save = 1, Load = 2, ExitGame = 3, GlobalEvent = 4, Close = 5 }

/// <summary>A button in a menu screen that opens or starts something else.</summary>
public class MenuScreenItem : BaseData
{
    public MenuItemType type;
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int screenID;

    /// <summary>Whether the player first chooses the combatant for whom the button's screen opens.</summary>
    public bool selectCom;

    /// <summary>
    /// Whether the player chooses the combatant in the list of combatants that the current screen already shows. If there is no such list,
    /// a dialogue opens instead. Used only if <see cref="selectCom"/> is true.
    /// </summary>
    public bool useCombatantPart;

    /// <summary>
    /// Whether the button has its own dialogue for choosing the combatant, instead of the one in the menu
    /// settings; used only if <see cref="selectCom"/> is true.
    /// </summary>
    public bool ownSelection;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int eventID;

    /// <summary>
    /// Whether the current screen closes before the dialogue for saving or loading opens. The game then goes on, even if the screen has
    /// paused it.
    /// </summary>
    public bool closeScreen;

    /// <summary>
    /// Whether the current screen stays closed after the game has been saved; used only if <see cref="closeScreen"/> is true.
    /// </summary>
    public bool closeAfterSave;
    public bool useReq;

    /// <summary>The requirement for using the button; used only if <see cref="useReq"/> is true.</summary>
    [TarvEditorInfo(TarvDataType.Requirement)] public int reqID;

    /// <summary>Whether a button whose requirement isn't met is hidden, instead of shown as inactive.</summary>
    public bool reqHide;
    public LanguageInfoButton button = new();

    /// <summary>The screen that the button opens; null if it does something else, or if the screen doesn't exist.</summary>
    private MenuScreen? Called => type == MenuItemType.MenuScreen && screenID >= 0 && screenID < Tarv.MenuScreens.Count ? Tarv.MenuScreens.Get(screenID) : null;

    /// <summary>
    /// Whether the music from before the current screen continues when this button closes the screen. False
    /// if the button opens a screen with its own music.
    /// </summary>
    public bool ResumeMusic => Called is not { ownMusic: true };

    public bool IsCallSingleScreen() => Called is { singleScreen: true };

    /// <summary>
    /// Whether the current screen closes first, before the button opens something else. The closed
    /// screen still remembers what has opened it.
    /// </summary>
    internal bool ClosesCaller => IsCallSingleScreen() || closeScreen && type is MenuItemType.Save or MenuItemType.Load;

    internal bool CheckRequirements() => !useReq || Tarv.Requirements.Get(reqID).Check();

    public void Selected(MenuScreen origin)
    {
        switch (type)
        {
            case MenuItemType.MenuScreen:
                Called?.Show(origin);
                break;
            case MenuItemType.Save:
                var leaves = closeScreen && closeAfterSave;
                Tarv.SaveGameMenu.saveMenu.Show(origin, leaves ? null : origin, origin.InPause, leaves ? new Release(origin) : null);
                break;
            case MenuItemType.Load:
                Tarv.SaveGameMenu.loadMenu.Show(origin, null);
                break;
            case MenuItemType.ExitGame:
                Tarv.MainMenu.exitChoice.Show(origin);
                break;
            case MenuItemType.GlobalEvent:
                Tarv.GlobalEvents.CallGlobalEvent(eventID, origin.Combatant);
                // If this screen is closed now, it won't open again. Whatever has opened it, such as
                // another menu, must stop waiting for it.
                if (origin.Status == MenuStatus.Closed)
                    origin.Clear();
                break;
            case MenuItemType.Close:
                origin.Close();
                break;
        }
    }

    /// <summary>
    /// Notified when the game has been saved from a screen that stays closed afterwards. Whatever has opened the screen can then continue.
    /// </summary>
    private sealed class Release(MenuScreen screen) : IEventStarter
    {
        public void EventEnded() => screen.Clear();

        public WorldObject? StarterObject => null;
    }

    /// <summary>
    /// Whether the button only closes the screen. Also true if the button is meant to open another screen, but that screen doesn't exist.
    /// </summary>
    internal bool OnlyCloses => type == MenuItemType.Close || type == MenuItemType.MenuScreen && Called == null;

    /// <summary>Sets the combatant for whom the button's screen opens.</summary>
    internal void SetUser(Combatant user)
    {
        if (DefinitionList.Has(Tarv.MenuScreens.data, screenID))
            Tarv.MenuScreens.Get(screenID).Combatant = user;
    }

    /// <summary>Lets the player choose the combatant for whom the button's screen opens.</summary>
    public void CallCombatantSelection(BaseMenuPart parent)
    {
        if (!useCombatantPart || parent.Screen?.CombatantPartSelection(this, parent) != true)
            Tarv.CombatantSelections.Get(ownSelection ? selectionID : Tarv.MenuSettings.comUserID).ShowMenu(this, parent);
    }
}
