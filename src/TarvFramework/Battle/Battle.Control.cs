using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Who may move and choose during a battle, and whose menu is open.</summary>
public partial class Battle
{
    private readonly List<Combatant> choosingCombatants = [];

    /// <summary>Who chooses by battle menu. One has it, the others wait for it or have put theirs aside.</summary>
    private readonly List<Combatant> menuUser = [];
    private Combatant? menuHolder;
    private int targetSelections;

    // What the battle has raised. The system that wanted a block may be gone when it is given back.
    private readonly Held playerBattleBlock = new(BlockPlayer);
    private readonly Held cameraBattleBlock = new(BlockCamera);
    private readonly Held moveAIBlock = new(static on => Tarv.Control.SetBlockMoveAI(on ? 1 : -1));
    private readonly Held[] allActionsBlock = [new(BlockPlayer), new(BlockCamera)];
    private readonly Held[] playerActionsBlock = [new(BlockPlayer), new(BlockCamera)];
    private readonly Held[] menuBlock = [new(BlockPlayer), new(BlockCamera)];

    public bool HasChoosingCombatants => choosingCombatants.Count > 0;
    public bool MenuActive => menuUser.Count > 0;
    public int MenuCount => menuUser.Count;

    /// <summary>The combatant under the cursor.</summary>
    public Combatant? CursorOverCombatant { get; private set; }

    /// <summary>Counted: nested selections keep it on until the last one has ended.</summary>
    public bool IsTargetSelectionActive
    {
        get => targetSelections > 0;
        set => targetSelections = Math.Max(0, targetSelections + (value ? 1 : -1));
    }

    private static BattleCamera Camera => Tarv.BattleSettings.camera;

    public bool CanUseMoveAI(Combatant combatant)
    {
        if (!combatant.MoveAI.IsAlive())
            return false;
        if (System == null)
            return !Tarv.BattleSettings.useMoveAIRange || IsNearLeader(combatant, Tarv.BattleSettings.moveAIRange);
        if (!System.allowMoveAI)
            return false;
        if (combatant.Battle.InBattle && (Grid.IsAlive() || System.blockInBattleMoveAI && !IsInAllowedTurn(combatant, System)))
            return false;
        return !System.useMoveAIRange || IsNearLeader(combatant, System.moveAIRange);
    }

    private static bool IsInAllowedTurn(Combatant combatant, BaseBattle system) =>
        system.allowInTurnMoveAI && combatant.Battle.TurnState == CombatantTurnState.InTurn;

    private static bool IsNearLeader(Combatant combatant, Range range) => range.InRange(combatant, Tarv.Game.ActiveGroup.Foremost);

    #region Blocks of the player's and the camera's control. Each call raises (+1) or lowers (−1) them

    private static void BlockPlayer(bool on) => Tarv.Control.SetBlockPlayer(on ? 1 : -1);

    private static void BlockCamera(bool on) => Tarv.Control.SetBlockCamera(on ? 1 : -1);

    /// <summary>From before the start event until after the end event.</summary>
    public void DoBattleBlock(int add)
    {
        playerBattleBlock.Set(add > 0 && System?.playerControl == BattleControlBlock.Battle);
        cameraBattleBlock.Set(add > 0 && System?.cameraControl == BattleControlBlock.Battle);
    }

    public void DoMoveAIBlock(int add) => moveAIBlock.Set(add > 0 && System is { allowMoveAI: false });

    public void DoAllActionsBlock(int add) => Change(allActionsBlock, add,
        System?.playerControl == BattleControlBlock.AllActions, System?.cameraControl == BattleControlBlock.AllActions);

    public void DoPlayerActionsBlock(int add)
    {
        var field = Tarv.BattleSystem.fieldMode;
        Change(playerActionsBlock, add,
            System == null ? field.blockPlayerControl : System.playerControl == BattleControlBlock.PlayerActions,
            System == null ? field.blockCameraControl : System.cameraControl == BattleControlBlock.PlayerActions);
    }

    public void DoBattleMenuBlock(int add)
    {
        var field = Tarv.BattleSystem.fieldMode;
        Change(menuBlock, add, System?.playerBattleMenu ?? field.playerBattleMenu, System?.cameraBattleMenu ?? field.cameraBattleMenu);
    }

    private static void Change(Held[] blocks, int add, bool player, bool camera)
    {
        Change(blocks[0], add, player);
        Change(blocks[1], add, camera);
    }

    private static void Change(Held block, int add, bool isWanted)
    {
        if (add < 0)
            block.Lower();
        else if (isWanted)
            block.Raise();
    }

    /// <summary>Releases (−1) or restores (+1) the battle-long block during a turn.</summary>
    public void AllowPlayerTurnControl(int add, Combatant? combatant, AllowTurnControl state)
    {
        if (combatant == null || System == null || !combatant.SpawnedObject.IsAlive())
            return;
        var turn = combatant.Battle;
        if (System.playerControl == BattleControlBlock.Battle && System.playerControlAllowTurn == state)
            turn.TurnControlAllowed = Allow(playerBattleBlock, add, combatant, state, turn.TurnControlAllowed);
        if (System.cameraControl == BattleControlBlock.Battle && System.cameraControlAllowTurn == state)
            turn.TurnCameraControlAllowed = Allow(cameraBattleBlock, add, combatant, state, turn.TurnCameraControlAllowed);
    }

    /// <summary>Whoever leaves the battle in its turn gives back the control that it was given.</summary>
    public void TakeTurnControl(Combatant combatant)
    {
        var turn = combatant.Battle;
        if (turn.TurnControlAllowed != AllowTurnControl.None)
            playerBattleBlock.Set(System?.playerControl == BattleControlBlock.Battle);
        if (turn.TurnCameraControlAllowed != AllowTurnControl.None)
            cameraBattleBlock.Set(System?.cameraControl == BattleControlBlock.Battle);
        turn.TurnControlAllowed = turn.TurnCameraControlAllowed = AllowTurnControl.None;
    }

    /// <summary>Only the controlled combatant lifts the block, and only who lifted it restores it.</summary>
    private static AllowTurnControl Allow(Held block, int add, Combatant combatant, AllowTurnControl state, AllowTurnControl allowed)
    {
        var lifts = add < 0 && Tarv.Control.ControlledPlayer == combatant.SpawnedObject;
        var restores = add > 0 && allowed == state;
        if (!lifts && !restores)
            return allowed;
        block.Set(restores);
        return lifts ? state : AllowTurnControl.None;
    }

    #endregion

    /// <summary>Hands the player's control to a member of the group, and back with <paramref name="reset"/>.</summary>
    public void TransferPlayerControl(Combatant combatant, bool reset)
    {
        if (System is not { transferPlayerControl: true } || !combatant.SpawnedObject.IsAlive()
            || !combatant.IsPlayerControlled() || combatant.IsAIControlled())
            return;
        if (!reset && System.SelectingCombatant == combatant)
            Tarv.Control.ControlledPlayer = combatant.SpawnedObject;
        else if (reset && Tarv.Control.ControlledPlayer == combatant.SpawnedObject)
            Tarv.Control.ResetControlledPlayer();
    }

    public void AddChoosingCombatant(Combatant combatant)
    {
        if (IsBattleRunning && !choosingCombatants.Contains(combatant))
            choosingCombatants.Add(combatant);
    }

    public void RemoveChoosingCombatant(Combatant combatant)
    {
        if (IsBattleRunning)
            choosingCombatants.Remove(combatant);
    }

    public void ClearChoosingCombatants() => choosingCombatants.Clear();

    #region Battle menus

    public bool IsMenuUser(Combatant combatant) => menuUser.Contains(combatant);

    /// <summary>Who has the menu.</summary>
    public Combatant? GetMenuUser() => menuHolder;

    public void AddMenuUser(Combatant combatant)
    {
        if (menuUser.Contains(combatant))
            return;
        menuUser.Add(combatant);
        if (menuHolder != null)
            return;
        menuHolder = combatant;
        LookAtMenuHolder();
    }

    private void LookAtMenuHolder()
    {
        if (Camera.IsNone)
            return;
        if (menuHolder == null)
            Camera.SetMenuUser(null, null);
        else if (menuHolder.SpawnedObject.IsAlive())
            Camera.SetMenuUser(menuHolder.SpawnedObject, menuHolder.SpawnedObject);
    }

    /// <summary>Whoever has it puts it aside for another one, who was chosen for outside the menu.</summary>
    public void TakeMenu(Combatant combatant)
    {
        if (menuHolder == combatant || !menuUser.Contains(combatant))
            return;
        menuHolder?.BattleMenu?.Reset(call: false);
        menuHolder = combatant;
        LookAtMenuHolder();
    }

    /// <summary>
    /// The menu of a member lies over that of its commander for a while. It stands right before him, and so the menu returns
    /// to him. The battle's system hears nothing of it, since it is still his turn.
    /// </summary>
    public void LendMenu(Combatant commander, Combatant member)
    {
        menuUser.Remove(member);
        menuUser.Insert(Math.Max(0, menuUser.IndexOf(commander)), member);
        menuHolder = member;
        LookAtMenuHolder();
    }

    public void RemoveMenuUser(Combatant combatant)
    {
        var index = menuUser.IndexOf(combatant);
        if (index < 0)
            return;
        menuUser.RemoveAt(index);
        // Without its commander a member has nothing to be told.
        menuUser.Find(user => user.BattleMenu?.CommandedBy == combatant)?.EndBattleMenu(cancel: true);
        // Who only waited takes nothing with him. If the menu were handed on all the same, a second one would open beside the
        // one in use, and nobody would give back the control with which its user chooses.
        if (menuHolder != combatant)
            return;
        menuHolder = menuUser.Count == 0 ? null : menuUser[index < menuUser.Count ? index : 0];
        if (menuHolder == null)
            LookAtMenuHolder();
        else
            HandMenuOn(combatant, menuHolder);
    }

    public void ChangeMenuUserIndex(int change)
    {
        if (menuUser.Count < 2 || menuHolder is not { BattleMenu: { Controlable: true } menu } old)
            return;
        menu.Box?.Audio.PlayUserChange();
        menu.Reset(call: false);
        var index = menuUser.IndexOf(old) + change;
        menuHolder = menuUser[index < 0 ? menuUser.Count - 1 : index < menuUser.Count ? index : 0];
        HandMenuOn(old, menuHolder);
    }

    private void HandMenuOn(Combatant old, Combatant next)
    {
        // One blow can fell several, and their boxes take a moment to close. Such a one hands the menu on when his has closed.
        if (!next.Actions.IsChoosing)
            return;
        next.BattleMenu?.Reset(call: true);
        // Who only hears a command has no turn.
        if (System != null && next.BattleMenu is { CommandedBy: null })
        {
            TakeOverTurnControl(next.Battle, old.Battle);
            System.SelectingCombatant = next;
            TransferPlayerControl(next, reset: false);
            // The old one may have ended his choice, and the control with it, before his box had closed.
            AllowPlayerTurnControl(-1, next, AllowTurnControl.WhileChoosing);
        }
        LookAtMenuHolder();
    }

    /// <summary>The next one chooses with the control that the old one was given, and gives it back in his place.</summary>
    private static void TakeOverTurnControl(CombatantBattle next, CombatantBattle old)
    {
        if (old.TurnControlAllowed != AllowTurnControl.None)
            (next.TurnControlAllowed, old.TurnControlAllowed) = (old.TurnControlAllowed, AllowTurnControl.None);
        if (old.TurnCameraControlAllowed != AllowTurnControl.None)
            (next.TurnCameraControlAllowed, old.TurnCameraControlAllowed) = (old.TurnCameraControlAllowed, AllowTurnControl.None);
    }

    public void ClearMenuUsers()
    {
        // Whoever ends its menu leaves the list by itself.
        var users = menuUser.ToArray();
        menuUser.Clear();
        menuHolder = null;
        foreach (var user in users)
        {
            // At once: a box that is still closing would end the first choice of the next battle.
            user.BattleMenu?.IsOpen = false;
            user.EndBattleMenu(cancel: true);
        }
        LookAtMenuHolder();
    }

    public void ChangeMenuAbilityLevel(int change) => GetMenuUser()?.BattleMenu?.ChangeAbilityLevel(change);

    /// <returns>Somebody used the click.</returns>
    public bool CombatantClicked(Combatant combatant) =>
        GetMenuUser()?.BattleMenu?.CombatantClicked(combatant) ?? System?.CombatantClicked(combatant) ?? false;

    public bool CombatantCursorOver(Combatant? combatant)
    {
        var changed = CursorOverCombatant != combatant;
        CursorOverCombatant = combatant;
        if (IsTargetSelectionActive)
            Tarv.BattleSettings.CursorOverTargetInformation(combatant, changed);
        if (GetMenuUser() is { } user)
            return user.BattleMenu?.CombatantCursorOver(combatant, changed) ?? false;
        return SelectingCombatant is { Actions.IsChoosing: true, BattleMenu: { } menu } && menu.CombatantCursorOver(combatant, changed);
    }

    public void ResetCursorOverCombatant()
    {
        CursorOverCombatant = null;
        Tarv.Game.Drag.CheckBattleCursorOver();
    }

    #endregion

    /// <summary>A battle member was exchanged for another.</summary>
    public void CombatantChanged(Combatant? old, Combatant? combatant)
    {
        if (old != null)
        {
            Actions.RemoveFromUser(old);
            Actions.RemoveTarget(old);
        }
        // Else nobody would ever ask whoever has no body in the scene.
        if (combatant != null)
            Tarv.Game.Combatants.Add(combatant, isJoiningBattle: true);
        System?.CombatantChanged(old, combatant);
        var first = Tarv.Game.ActiveGroup.FieldLeader;
        if (combatant != null && first != null && (first == old || first == combatant))
            Tarv.Control.ControlledPlayer = combatant.SpawnedObject;
    }
}
