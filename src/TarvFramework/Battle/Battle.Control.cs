using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// Decides who can move and choose during a battle, and whose menu is open.
public partial class Battle
{
    private readonly List<Combatant> choosingCombatants = [];

    /// <summary>
    /// The combatants who are choosing with a battle menu. Only one of them has the menu at a time, and the others wait for it.
    /// </summary>
    private readonly List<Combatant> menuUser = [];
    private Combatant? menuHolder;
    private int targetSelections;

    // These objects block the player's controls, the camera and the move AIs during a battle. Each object remembers whether it is blocking
    // something, since a different battle system may be in use when the block has to end.
    private readonly Held playerBattleBlock = new(BlockPlayer);
    private readonly Held cameraBattleBlock = new(BlockCamera);
    private readonly Held moveAIBlock = new(static on => Tarv.Control.SetBlockMoveAI(on ? 1 : -1));
    private readonly Held[] allActionsBlock = [new(BlockPlayer), new(BlockCamera)];
    private readonly Held[] playerActionsBlock = [new(BlockPlayer), new(BlockCamera)];
    private readonly Held[] menuBlock = [new(BlockPlayer), new(BlockCamera)];

    public bool HasChoosingCombatants => choosingCombatants.Count > 0;
    public bool MenuActive => menuUser.Count > 0;
    public int MenuCount => menuUser.Count;

    /// <summary>The combatant under the cursor; null if there is none.</summary>
    public Combatant? CursorOverCombatant { get; private set; }

    /// <summary>
    /// Whether targets are being selected. Set this to true when a selection begins, and to false when it ends. Nested selections are
    /// counted, so the value stays true until the last one has ended.
    /// </summary>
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

    #region Blocking the player and the camera: +1 blocks, −1 releases

    private static void BlockPlayer(bool on) => Tarv.Control.SetBlockPlayer(on ? 1 : -1);

    private static void BlockCamera(bool on) => Tarv.Control.SetBlockCamera(on ? 1 : -1);

    /// <summary>Blocks the player's movement, the camera or both for a whole battle, as the battle system's settings define.</summary>
    /// <param name="add">1 when the battle begins. −1 when it has ended, to lift the blocks.</param>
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

    /// <summary>Unblocks the controls of the player and the camera for a part of a combatant's turn, or blocks them again afterwards.</summary>
    /// <param name="add">−1 to unblock the controls, 1 to block them again.</param>
    /// <param name="state">The part of the turn that begins or ends. Nothing happens if the battle system's settings name another part.</param>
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

    /// <summary>
    /// Called when a combatant leaves the battle. Blocks the player and the camera again if that combatant's turn had unblocked them.
    /// </summary>
    public void TakeTurnControl(Combatant combatant)
    {
        var turn = combatant.Battle;
        if (turn.TurnControlAllowed != AllowTurnControl.None)
            playerBattleBlock.Set(System?.playerControl == BattleControlBlock.Battle);
        if (turn.TurnCameraControlAllowed != AllowTurnControl.None)
            cameraBattleBlock.Set(System?.cameraControl == BattleControlBlock.Battle);
        turn.TurnControlAllowed = turn.TurnCameraControlAllowed = AllowTurnControl.None;
    }

    /// <summary>
    /// Unblocks the controls of the player or the camera when a part of a combatant's turn begins, but only if the player
    /// controls this combatant. Blocks them again when that part ends.
    /// </summary>
    /// <param name="block">The block on the controls of the player or of the camera.</param>
    /// <param name="add">−1 if the part of the turn begins, 1 if it ends.</param>
    /// <param name="state">The part of the turn that begins or ends.</param>
    /// <param name="allowed">The part of the turn for which the control was unblocked before; None if it was blocked.</param>
    /// <returns>The part of the turn for which the control is unblocked now; None if it is blocked.</returns>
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

    /// <summary>
    /// Lets the player steer this combatant, if it is the combatant's turn. If <paramref name="reset"/> is true, the player steers the
    /// leader again instead. Works only if the battle system's settings allow it.
    /// </summary>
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

    /// <summary>Returns the combatant whose battle menu is in use, or null if there is none.</summary>
    public Combatant? GetMenuUser() => menuHolder;

    /// <summary>Whether the player is leaving the choice of a cell or of a point with the cancel key in this frame.</summary>
    internal bool IsCancelling => menuHolder?.BattleMenu is { IsCancellingAim: true }
        || Grid.IsAlive() && !Tarv.Game.Paused && Tarv.BattleSystem.gridSettings.IsCancelling;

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

    /// <summary>Opens the battle menu of a combatant who is waiting for it. If another combatant's menu is open, that one closes and waits.</summary>
    public void TakeMenu(Combatant combatant)
    {
        if (menuHolder == combatant || !menuUser.Contains(combatant))
            return;
        menuHolder?.BattleMenu?.Reset(call: false);
        menuHolder = combatant;
        LookAtMenuHolder();
    }

    /// <summary>
    /// Opens the battle menu of a member who receives a command during the commander's turn. The commander's menu opens again afterwards.
    /// </summary>
    public void LendMenu(Combatant commander, Combatant member)
    {
        menuUser.Remove(member);
        // Puts the member directly before the commander in the list, so that the commander's menu
        // opens again when the member's menu closes.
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
        // The combatant may have opened another member's menu to give a command. That menu closes too.
        menuUser.Find(user => user.BattleMenu?.CommandedBy == combatant)?.EndBattleMenu(cancel: true);
        // Only the combatant whose menu is open can pass it on. Otherwise two menus could be open at once.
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
        // If the next combatant has just died, their menu is already closing. The menu that follows it then opens automatically.
        if (!next.Actions.IsChoosing)
            return;
        // The next combatant was only examining the grid or aiming between two turns. The menu must not open for that.
        if (next is { IsCommanded: false, Actions.IsAsked: false })
        {
            next.BattleMenu?.IsOpen = false;
            RemoveMenuUser(next);
            return;
        }
        next.BattleMenu?.Reset(call: true);
        // If another member has opened the menu to give this combatant a command, it isn't the combatant's own turn.
        if (System != null && next.BattleMenu is { CommandedBy: null })
        {
            TakeOverTurnControl(next.Battle, old.Battle);
            System.SelectingCombatant = next;
            TransferPlayerControl(next, reset: false);
            // Unblocks the player's controls, which are blocked if the old combatant has already chosen an action.
            AllowPlayerTurnControl(-1, next, AllowTurnControl.WhileChoosing);
        }
        LookAtMenuHolder();
    }

    /// <summary>
    /// Passes the player's permission to walk or to move the camera from the old combatant's turn to the next one's.
    /// Called when the battle menu passes to the next combatant.
    /// </summary>
    private static void TakeOverTurnControl(CombatantBattle next, CombatantBattle old)
    {
        if (old.TurnControlAllowed != AllowTurnControl.None)
        {
            next.TurnControlAllowed = old.TurnControlAllowed;
            old.TurnControlAllowed = AllowTurnControl.None;
        }
        if (old.TurnCameraControlAllowed != AllowTurnControl.None)
        {
            next.TurnCameraControlAllowed = old.TurnCameraControlAllowed;
            old.TurnCameraControlAllowed = AllowTurnControl.None;
        }
    }

    public void ClearMenuUsers()
    {
        // A copy, since EndBattleMenu changes the list.
        var users = menuUser.ToArray();
        menuUser.Clear();
        menuHolder = null;
        foreach (var user in users)
        {
            // Closes the menu immediately, without its animation. Otherwise the menu could still be closing when the next
            // battle begins, and would then end the first choice there.
            user.BattleMenu?.IsOpen = false;
            user.EndBattleMenu(cancel: true);
        }
        LookAtMenuHolder();
    }

    public void ChangeMenuAbilityLevel(int change) => GetMenuUser()?.BattleMenu?.ChangeAbilityLevel(change);

    /// <returns>Whether a battle menu or the battle system has used the click. While a menu screen is open, none of them does.</returns>
    public bool CombatantClicked(Combatant combatant) => !Tarv.Control.InMenu
        && (GetMenuUser()?.BattleMenu?.CombatantClicked(combatant) ?? System?.CombatantClicked(combatant) ?? false);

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

    /// <summary>Called when one member of the battle group has replaced another. The new member takes over the old one's turn.</summary>
    public void CombatantChanged(Combatant? old, Combatant? combatant)
    {
        if (old != null)
        {
            Actions.RemoveFromUser(old);
            Actions.RemoveTarget(old);
        }
        // The battle asks only registered combatants for an action. A combatant who had no object in the scene isn't registered yet.
        if (combatant != null)
            Tarv.Game.Combatants.Add(combatant, isJoiningBattle: true);
        System?.CombatantChanged(old, combatant);
        var first = Tarv.Game.ActiveGroup.FieldLeader;
        if (combatant != null && first != null && (first == old || first == combatant))
            Tarv.Control.ControlledPlayer = combatant.SpawnedObject;
    }
}
