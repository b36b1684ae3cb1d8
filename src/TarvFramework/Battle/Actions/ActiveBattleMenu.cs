using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class ActiveBattleMenu : IChoice
{
    public bool IsOpen { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public BattleMenu Settings => throw new NotImplementedException();

    public TargetHighlight TargetHighlight => throw new NotImplementedException();

    public GUIBox Box => throw new NotImplementedException();

    public int MenuID => throw new NotImplementedException();

    public BattleMenuMode Mode => throw new NotImplementedException();

    public Combatant CommandedBy { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public int CurrentParentType { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public BaseAction RayAction => throw new NotImplementedException();

    public bool IsSpecialTick => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void Show(bool reset) => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public void CloseSilent() => throw new NotImplementedException();

    public void Reset(bool call) => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void Back() => throw new NotImplementedException();

    public bool ExternalStoreCurrent(BattleMenuMode nextMode) => throw new NotImplementedException();

    public void ChangeAbilityLevel(int change) => throw new NotImplementedException();

    public string GetTitle() => throw new NotImplementedException();

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public void SetRayPoint(Vector3 point) => throw new NotImplementedException();

    public bool CombatantClicked(Combatant combatant) => throw new NotImplementedException();

    public bool CombatantCursorOver(Combatant combatant, bool changed) => throw new NotImplementedException();

    public bool StartTargetSelection(IShortcut shortcut, bool blockBattleCamera) => throw new NotImplementedException();

    public void StopTargetSelection() => throw new NotImplementedException();

    public void AddAction(BaseAction action) => throw new NotImplementedException();

    public bool DroppedOnCombatant(Combatant c, DragInfo drag) => throw new NotImplementedException();

    public void StartGridMoveSelection(GridMoveShortcut gridMoveShortcut, bool backToMenu) => throw new NotImplementedException();

    public void StartGridOrientationSelection(GridOrientationShortcut gridOrientationShortcut, bool backToMenu) => throw new NotImplementedException();

    public void StartGridExamine(BattleGridCellComponent selectedCell, bool backToMenu) => throw new NotImplementedException();

    public void StartGridTargetCellSelection(IShortcut shortcut, bool blockBattleCamera) => throw new NotImplementedException();

    public void EndGridMoveSelection(bool accepted) => throw new NotImplementedException();

    public void EndGridMoveSelectionClose(bool accepted) => throw new NotImplementedException();

    public void EndGridOrientationSelection(bool accepted) => throw new NotImplementedException();

    public void EndGridOrientationSelectionClose(bool accepted) => throw new NotImplementedException();

    public void EndGridExamineClose() => throw new NotImplementedException();

    public void EndGridTargetCellSelection(bool accepted) => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}

public enum BattleMenuMode
{
    None = 0, List = 1, AbilityType = 2, Ability = 3, ItemType = 4, Item = 5, Target = 6, EquipmentPart = 7, Equipment = 8,
    Command = 9, ChangeMember = 10, AIType = 11, AIBehaviourSlot = 12, AIBehaviour = 13, AIRulesetSlot = 14, AIRuleset = 15,
    GridMove = 16, GridOrientation = 17, GridExamine = 18,
}
