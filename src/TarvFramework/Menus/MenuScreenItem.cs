using System;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>What a button of a menu does. Stored by number.</summary>
public enum MenuItemType { MenuScreen = 0, Save = 1, Load = 2, ExitGame = 3, GlobalEvent = 4, Close = 5 }

/// <summary>A button that calls something from a menu screen.</summary>
public class MenuScreenItem : BaseData
{
    public MenuItemType type;
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int screenID;

    /// <summary>The called screen's user is chosen first.</summary>
    public bool selectCom;

    /// <summary>In a combatant part of the current screen, where one can.</summary>
    public bool useCombatantPart;

    /// <summary>Overrules the default dialogue for choosing a user.</summary>
    public bool ownSelection;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int eventID;

    /// <summary>Before the dialogue for saving or loading opens.</summary>
    public bool closeScreen;

    /// <summary>Saving returns to nothing.</summary>
    public bool closeAfterSave;
    public bool useReq;
    [TarvEditorInfo(TarvDataType.Requirement)] public int reqID;

    /// <summary>Where the requirement fails, the button is hidden; else inactive.</summary>
    public bool reqHide;
    public LanguageInfoButton button = new();

    /// <summary>The caller's music comes back when its screen closes for this item.</summary>
    public bool ResumeMusic => throw new NotImplementedException();

    public void Selected(MenuScreen origin) => throw new NotImplementedException();

    public bool IsCallSingleScreen() => throw new NotImplementedException();

    public void CallCombatantSelection(BaseMenuPart parent) => throw new NotImplementedException();
}
