using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>What a button of a menu does. Stored by number.</summary>
public enum MenuItemType { MenuScreen = 0, Save = 1, Load = 2, ExitGame = 3, GlobalEvent = 4, Close = 5 }

/// <summary>A button that calls something from a menu screen.</summary>
public class MenuScreenItem : BaseData
{
    public MenuItemType type;
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int screenID;

    /// <summary>The player first chooses for whom the called screen opens.</summary>
    public bool selectCom;

    /// <summary>He chooses among the combatants whom the current screen shows, if it shows any; only with <see cref="selectCom"/>.</summary>
    public bool useCombatantPart;

    /// <summary>How he chooses is said here, not by the menu settings; only with <see cref="selectCom"/>.</summary>
    public bool ownSelection;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int eventID;

    /// <summary>The current screen closes before the dialogue for saving or loading opens.</summary>
    public bool closeScreen;

    /// <summary>When the game has been saved, no menu returns.</summary>
    public bool closeAfterSave;
    public bool useReq;

    /// <summary>What must hold for the button to work; only with <see cref="useReq"/>.</summary>
    [TarvEditorInfo(TarvDataType.Requirement)] public int reqID;

    /// <summary>While that doesn't hold, the button is missing; otherwise it is inactive.</summary>
    public bool reqHide;
    public LanguageInfoButton button = new();

    /// <summary>None for a number without a screen.</summary>
    private MenuScreen? Called => type == MenuItemType.MenuScreen && screenID >= 0 && screenID < Tarv.MenuScreens.Count ? Tarv.MenuScreens.Get(screenID) : null;

    /// <summary>The caller's music comes back when its screen closes for this item.</summary>
    public bool ResumeMusic => Called is not { ownMusic: true };

    public bool IsCallSingleScreen() => Called is { singleScreen: true };

    /// <summary>The caller's screen closes first, and keeps its way back meanwhile.</summary>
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
                // Nothing comes back from there to a screen that has closed for it.
                if (origin.Status == MenuStatus.Closed)
                    origin.Clear();
                break;
            case MenuItemType.Close:
                origin.Close();
                break;
        }
    }

    /// <summary>The closed screen doesn't come again, so whoever has called it must not wait any longer.</summary>
    private sealed class Release(MenuScreen screen) : IEventStarter
    {
        public void EventEnded() => screen.Clear();

        public WorldObject? StarterObject => null;
    }

    /// <summary>There is nothing behind the button that could lead back.</summary>
    internal bool OnlyCloses => type == MenuItemType.Close || type == MenuItemType.MenuScreen && Called == null;

    /// <summary>For whom the screen is called.</summary>
    internal void SetUser(Combatant user)
    {
        if (DefinitionList.Has(Tarv.MenuScreens.data, screenID))
            Tarv.MenuScreens.Get(screenID).Combatant = user;
    }

    /// <summary>Lets the player choose the called screen's user.</summary>
    public void CallCombatantSelection(BaseMenuPart parent)
    {
        if (!useCombatantPart || parent.Screen?.CombatantPartSelection(this, parent) != true)
            Tarv.CombatantSelections.Get(ownSelection ? selectionID : Tarv.MenuSettings.comUserID).ShowMenu(this, parent);
    }
}
