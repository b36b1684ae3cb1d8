using System;

namespace TarvFramework.Menu.Parts;

/// <summary>Pages about the screen's user, which can also serve to choose another one.</summary>
public class CombatantMenuPart : BoxMenuPart
{
    /// <summary>Turns the page, where the page keys say so.</summary>
    public bool showOkButton;

    /// <summary>Closes the screen.</summary>
    public bool showCancelButton;
    public CombatantInformationDisplay infoDisplay = new();

    /// <summary>Lets the player choose the user for a screen's item.</summary>
    /// <returns>False when there is nobody to choose from.</returns>
    public bool CombatantSelection(MenuScreenItem item, BaseMenuPart origin) => throw new NotImplementedException();
}

/// <summary>Pages about the member that is selected in the screen's group part.</summary>
public class GroupCombatantMenuPart : BoxMenuPart
{
    /// <summary>Turns the page, where the page keys say so.</summary>
    public bool showOkButton;

    /// <summary>Closes the screen.</summary>
    public bool showCancelButton;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public GroupMenuCombatantScope scope = GroupMenuCombatantScope.Both;
    public BaseCombatantInformationDisplay infoDisplay = new();

    /// <param name="origin">The list of the group part whose selection has moved.</param>
    public void SetCombatant(Combatant? combatant, GroupMenuCombatantScope origin) => throw new NotImplementedException();
}

/// <summary>Pages about the game: its time, its place and the like.</summary>
public class InformationMenuPart : BoxMenuPart
{
    public InformationDisplay infoDisplay = new();
}
