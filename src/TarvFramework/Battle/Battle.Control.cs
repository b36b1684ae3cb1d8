using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Who may move and choose during a battle, whose menu is open, and who looks where.</summary>
public partial class Battle
{
    private readonly List<Combatant> choosingCombatants = [];

    /// <summary>Whose battle menu is open, in the order in which they opened it.</summary>
    private readonly List<Combatant> menuUser = [];
    private int targetSelections;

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

    public bool CanUseMoveAI(Combatant combatant) => throw new NotImplementedException();

    // Each raises (+1) or lowers (−1) the blocks of the player's and the camera's control.

    public void DoBattleBlock(int add) => throw new NotImplementedException();

    public void DoAllActionsBlock(int add) => throw new NotImplementedException();

    public void DoPlayerActionsBlock(int add) => throw new NotImplementedException();

    public void DoBattleMenuBlock(int add) => throw new NotImplementedException();

    public void DoMoveAIBlock(int add) => throw new NotImplementedException();

    /// <summary>Releases (−1) or restores (+1) the battle-long block during a turn.</summary>
    public void AllowPlayerTurnControl(int add, Combatant? combatant, AllowTurnControl state) => throw new NotImplementedException();

    /// <summary>Hands the player's control to a member of the group, and back with <paramref name="reset"/>.</summary>
    public void TransferPlayerControl(Combatant combatant, bool reset) => throw new NotImplementedException();

    public void AddChoosingCombatant(Combatant combatant) => throw new NotImplementedException();

    public void RemoveChoosingCombatant(Combatant combatant) => throw new NotImplementedException();

    public void ClearChoosingCombatants() => choosingCombatants.Clear();

    public void AddMenuUser(Combatant combatant) => throw new NotImplementedException();

    public void RemoveMenuUser(Combatant combatant) => throw new NotImplementedException();

    public void ClearMenuUsers() => throw new NotImplementedException();

    public Combatant? GetMenuUser() => throw new NotImplementedException();

    public void ChangeMenuUserIndex(int change) => throw new NotImplementedException();

    public void ChangeMenuAbilityLevel(int change) => throw new NotImplementedException();

    /// <returns>Somebody used the click.</returns>
    public bool CombatantClicked(Combatant combatant) => throw new NotImplementedException();

    public bool CombatantCursorOver(Combatant? combatant) => throw new NotImplementedException();

    public void ResetCursorOverCombatant() => throw new NotImplementedException();

    /// <summary>A battle member was exchanged for another.</summary>
    public void CombatantChanged(Combatant? old, Combatant? combatant) => throw new NotImplementedException();

    /// <summary>Turns both sides toward each other.</summary>
    /// <param name="user">Whose side is meant; none for the player's.</param>
    public void SetLooks(Combatant? user) => throw new NotImplementedException();

    public void DoLookAt(Combatant? user, List<Combatant> targets) => throw new NotImplementedException();

    public void DoLookAt(Combatant? user, List<Combatant> group, List<Combatant> enemies) => throw new NotImplementedException();

    public void GroupLookAt(Combatant? user, List<Combatant> group, Vector3 position) => throw new NotImplementedException();

    public void UserLookAt(Combatant? user, Vector3 position) => throw new NotImplementedException();

    public Vector3 GetGroupCenterPosition(List<Combatant> group) => throw new NotImplementedException();

    /// <summary>One object for all groups, placed anew by each call.</summary>
    public WorldObject? GetGroupCenter(List<Combatant> group) => throw new NotImplementedException();

    /// <summary>The same between the members' battle spots.</summary>
    public WorldObject? GetGroupBaseCenter(List<Combatant> group) => throw new NotImplementedException();

    /// <summary>Between all who live and fight.</summary>
    public WorldObject GetCombatantCenter() => throw new NotImplementedException();

    public WorldObject GetArenaCenter() => BattleArena.IsAlive() ? BattleArena.WorldObject : GetCombatantCenter();
}
