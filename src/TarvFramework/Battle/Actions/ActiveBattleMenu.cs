using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

/// <summary>What the battle menu shows. Stored by number.</summary>
public enum BattleMenuMode
{
    None = 0, List = 1, AbilityType = 2, Ability = 3, ItemType = 4, Item = 5, Target = 6, EquipmentPart = 7, Equipment = 8,
    Command = 9, ChangeMember = 10, AIType = 11, AIBehaviourSlot = 12, AIBehaviour = 13, AIRulesetSlot = 14, AIRuleset = 15,
    GridMove = 16, GridOrientation = 17, GridExamine = 18,
}

/// <summary>The battle menu of a combatant that the player controls: its lists of commands, and the choice of their targets.</summary>
public class ActiveBattleMenu(Combatant owner, int menuID) : IChoice, IDragOrigin
{
    public int MenuID => menuID;

    public BattleMenu Settings { get; } = Tarv.BattleMenus.Get(menuID);

    public TargetHighlight TargetHighlight { get; } = new(owner);

    public GUIBox? Box => throw new NotImplementedException();

    /// <summary>The box from which a click began the choice of a target.</summary>
    public GUIBox? TargetOriginBox { get; set; }

    public BattleMenuMode Mode => throw new NotImplementedException();

    /// <summary>Setting it opens or closes the menu.</summary>
    public bool IsOpen { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool Controlable => throw new NotImplementedException();

    /// <summary>The member who gives this one a command; its menu comes back when this one closes.</summary>
    public Combatant? CommandedBy { get; set; }

    /// <summary>The type whose sub types are listed; −1 for none.</summary>
    public int CurrentParentType { get; set; } = -1;

    public bool RememberSelection => Settings.rememberSelection;

    /// <summary>Opens the first list.</summary>
    public void Show() => Show(reset: false);

    public void Show(bool reset) => throw new NotImplementedException();

    public void Show(List<BMItem> list, int selection, BattleMenuMode mode) => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    /// <summary>Closes the boxes only; the menu stays open.</summary>
    public void CloseSilent() => throw new NotImplementedException();

    public void Reset(bool call) => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void Back() => throw new NotImplementedException();

    /// <summary>Keeps the present list for the way back from somebody else's mode.</summary>
    public bool ExternalStoreCurrent(BattleMenuMode nextMode) => throw new NotImplementedException();

    public void ChangeAbilityLevel(int change) => throw new NotImplementedException();

    public ChoiceContent GetCombatantChoice(Combatant combatant) => throw new NotImplementedException();

    public string GetTitle() => throw new NotImplementedException();

    #region Targets and actions

    /// <summary>The action whose target point is being aimed at; setting it begins the aiming.</summary>
    public BaseAction? RayAction { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>No box ticks the menu now, so that the combatant has to.</summary>
    public bool IsSpecialTick => throw new NotImplementedException();

    public void SetRayPoint(Vector3 point) => throw new NotImplementedException();

    public bool CombatantClicked(Combatant combatant) => throw new NotImplementedException();

    public bool CombatantCursorOver(Combatant? combatant, bool changed) => throw new NotImplementedException();

    /// <summary>Begins the choice of a target for an ability or item from outside the menu.</summary>
    public bool StartTargetSelection(IShortcut shortcut, bool blockBattleCamera) => throw new NotImplementedException();

    public void StopTargetSelection() => throw new NotImplementedException();

    /// <summary>Hands a chosen action on, once the player has confirmed it where that is asked for.</summary>
    public void AddAction(BaseAction action) => throw new NotImplementedException();

    #endregion

    #region Battle grid

    public void StartGridMoveSelection(GridMoveShortcut? gridMoveShortcut, bool backToMenu) => throw new NotImplementedException();

    public void StartGridOrientationSelection(GridOrientationShortcut gridOrientationShortcut, bool backToMenu) => throw new NotImplementedException();

    public void StartGridExamine(BattleGridCellComponent? selectedCell, bool backToMenu) => throw new NotImplementedException();

    public void StartGridTargetCellSelection(IShortcut shortcut, bool blockBattleCamera) => throw new NotImplementedException();

    public void EndGridMoveSelection(bool accepted) => throw new NotImplementedException();

    public void EndGridMoveSelectionClose(bool accepted) => throw new NotImplementedException();

    public void EndGridOrientationSelection(bool accepted) => throw new NotImplementedException();

    public void EndGridOrientationSelectionClose(bool accepted) => throw new NotImplementedException();

    public void EndGridExamineClose() => throw new NotImplementedException();

    public void EndGridTargetCellSelection(bool accepted) => throw new NotImplementedException();

    #endregion

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public bool Tick(GUIBox? origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();

    public void Dropped(DragInfo drag) { }

    public bool DroppedOnCombatant(Combatant c, DragInfo drag) => throw new NotImplementedException();

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => false;
}
