using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

// The group's battle group: the members who fight.
public partial class Group
{
    /// <summary>
    /// Adds a combatant to the battle group. If necessary, adds them to the group itself first. Does nothing if this
    /// is the player's group and its battle group is full.
    /// </summary>
    public void JoinBattle(Combatant? combatant)
    {
        if (combatant == null || battleMembers.Contains(combatant)
            || IsPlayerControlled() && battleMembers.Count >= Tarv.Battle.PlayerMaxBattleGroupSize)
            return;
        if (!members.Contains(combatant))
        {
            Join(combatant);
            return;
        }
        battleMembers.Add(combatant);
        SpawnBesideLeader();
        FireChanged();
    }

    private void SpawnBesideLeader()
    {
        if (Leader?.HasBody != true || IsPlayerControlled() && !Tarv.GameSettings.spawnGroup)
            return;
        List<Combatant?> list = [.. battleMembers];
        // Enemies and allies who have fled from the running battle stay away, even if somebody new joins their group.
        if (!IsPlayerControlled())
            list.RemoveAll(static member => !member!.HasBody && Tarv.Battle.HasLeft(member));
        SpawnGroup(leader: null, list, onlyNonCreated: true);
    }

    /// <summary>
    /// Takes a combatant out of the battle group and out of the current battle. Does nothing if the combatant is locked in the battle
    /// group.
    /// </summary>
    public void LeaveBattle(Combatant? combatant, bool destroyObject)
    {
        if (combatant == null || lockedBattleMembers.Contains(combatant))
            return;
        DoLeaveBattle(combatant, destroyObject);
        EndFight(combatant, destroyObject);
        FireChanged();
    }

    private void DoLeaveBattle(Combatant combatant, bool destroyObject)
    {
        PlayerChangeCheck(combatant);
        TakeOutOfBattle(combatant);
        if (destroyObject)
            combatant.DestroyPrefab();
        Shortcuts.RemoveCombatant(combatant);
    }

    /// <summary>Takes a combatant out of the current battle, which would otherwise wait forever for their action.</summary>
    internal static void EndFight(Combatant combatant, bool destroyObject)
    {
        if (combatant.Battle.InBattle)
            Tarv.Battle.TakeOut(combatant, destroyObject);
    }

    /// <summary>
    /// Removes a combatant from the list of the battle group. If the combatant leads the battle group,
    /// the next member in the list becomes the leader.
    /// </summary>
    private void TakeOutOfBattle(Combatant combatant)
    {
        var leader = BattleLeader;
        battleMembers.Remove(combatant);
        if (leader != null && battleMembers.IndexOf(leader) is >= 0 and var index)
            battleLeaderIndex = index;
        // The leader has left. If the index stayed beyond the end of the list, the next combatant who joins would become the leader.
        else if (battleLeaderIndex >= battleMembers.Count)
            battleLeaderIndex = 0;
    }

    /// <summary>
    /// Called before a combatant leaves the battle group. If this combatant is the player, another
    /// member of the battle group becomes the player, if possible a living one.
    /// </summary>
    public void PlayerChangeCheck(Combatant combatant)
    {
        var others = battleMembers.FindAll(member => member != combatant);
        if (IsPlayerControlled() && FieldLeader == combatant && (others.Find(IsAlive) ?? others.FirstOrDefault()) is { } next)
            Tarv.Game.PlayerHandler.SetPlayer(next, moveOldBack: false);
    }

    /// <summary>
    /// Replaces a member of the battle group with another combatant. Does nothing if the old member is locked in the battle group.
    /// </summary>
    /// <param name="isEntering">Whether <paramref name="newCombatant"/> has entered the battle only for this change, and takes over the old
    /// combatant's place. If false, a new combatant who was already fighting as a guest stays in their own place.</param>
    public void ChangeBattle(Combatant? oldCombatant, Combatant? newCombatant, bool isEntering = false)
    {
        if (oldCombatant == null || newCombatant == null || battleMembers.IndexOf(oldCombatant) is not (>= 0 and var index)
            || lockedBattleMembers.Contains(oldCombatant) || battleMembers.Contains(newCombatant))
            return;
        battleMembers[index] = newCombatant;
        Shortcuts.RemoveCombatant(oldCombatant);
        if (IsGuestInFight(newCombatant) && !isEntering)
        {
            // The new combatant is already fighting as a guest, so the old one only has to leave.
            PlayerChangeCheck(oldCombatant);
            oldCombatant.DestroyPrefab();
            EndFight(oldCombatant, destroyObject: true);
            FireChanged();
            return;
        }
        var isFighting = oldCombatant.Battle.InBattle;
        if (isFighting)
            Tarv.Battle.HandPlaceOn(oldCombatant, newCombatant);
        // If the old combatant is the player, this call may already spawn the new combatant in the old one's place.
        PlayerChangeCheck(oldCombatant);
        if (oldCombatant.HasBody && !newCombatant.HasBody)
        {
            var place = oldCombatant.SpawnedObject.Transform;
            var (position, rotation) = (place.Position, Heading.Of(place));
            oldCombatant.DestroyPrefab();
            newCombatant.SpawnInPlaceOf(position, rotation);
        }
        else
        {
            oldCombatant.DestroyPrefab();
            SpawnBesideLeader();
            // Only combatants with an object in the scene can fight in a real-time area. In some games, only the leader has one.
            if (Tarv.Battle.IsRealTimeArea && !newCombatant.HasBody)
                EndFight(newCombatant, destroyObject: false);
        }
        if (isFighting)
        {
            // First lets the new combatant take over the old one's turn. Otherwise EndBattle, which closes the old one's menu,
            // would end that turn.
            Tarv.Battle.CombatantChanged(oldCombatant, newCombatant);
            oldCombatant.Battle.EndBattle();
        }
        FireChanged();
    }

    /// <summary>
    /// Returns whether a new member of the battle group was already fighting before, as a guest outside the group. False
    /// for a combatant who has only just entered the battle.
    /// </summary>
    private static bool IsGuestInFight(Combatant member) => member.Battle.InBattle && Tarv.Game.Combatants.IsRegistered(member);

    /// <summary>Whether any member of the group is in a battle.</summary>
    internal bool IsFighting => !Tarv.Battle.BattleEnd && members.Exists(static member => member.Battle.InBattle);

    /// <summary>
    /// If the group is fighting, makes a member of the battle group join the battle. In a battle without an arena,
    /// only members with an object in the scene can join.
    /// </summary>
    internal void LetFight(Combatant member)
    {
        if (IsFighting && battleMembers.Contains(member) && !member.Battle.InBattle && (member.HasBody || Tarv.Battle.BattleArena.IsAlive()))
            Tarv.Battle.Join(member);
    }

    /// <summary>Replaces the whole battle group, even if some of its members are locked or there are too many new members.</summary>
    public void SetBattleGroup(List<Combatant> list)
    {
        var (leader, old) = (BattleLeader, battleMembers.ToArray());
        var wasRegistered = Array.Exists(old, Tarv.Game.Combatants.IsLocked);
        var wasInBattle = Array.Exists(old, static member => member.Battle.InBattle);
        foreach (var member in list)
            if (!members.Contains(member))
                AddMember(member);
        // Fills the new list before anybody leaves: if the player's combatant leaves, somebody from this list becomes the player.
        battleMembers.Clear();
        battleMembers.AddRange(list);
        battleLeaderIndex = leader == null ? 0 : Math.Max(0, battleMembers.IndexOf(leader));
        var left = Array.FindAll(old, member => !list.Contains(member));
        foreach (var member in left)
        {
            PlayerChangeCheck(member);
            lockedBattleMembers.Remove(member);
            Shortcuts.RemoveCombatant(member);
            Tarv.Game.Combatants.Unlock(member);
        }
        // In a running battle, the new members join first, since a battle without members would be lost. Before a battle, the old ones
        // leave first to free their battle spots.
        var isRunning = Tarv.Battle.IsBattleRunning;
        if (!isRunning)
            LeaveFight(left);
        foreach (var member in list)
        {
            if (Array.IndexOf(old, member) >= 0)
                continue;
            if (wasRegistered)
                Tarv.Game.Combatants.Lock(member);
            if (wasInBattle && !IsGuestInFight(member))
                Tarv.Battle.Join(member);
        }
        if (isRunning)
            LeaveFight(left);
        FireChanged();
    }

    private static void LeaveFight(Combatant[] left)
    {
        foreach (var member in left)
            if (member.Battle.InBattle)
                Tarv.Battle.RemoveCombatant(member, died: false);
    }

    /// <summary>
    /// If the player's battle group is larger than allowed, removes its last members, even locked ones. Does nothing for other groups.
    /// </summary>
    public void CheckMaxBattleGroup()
    {
        var size = Tarv.Battle.PlayerMaxBattleGroupSize;
        if (!IsPlayerControlled() || battleMembers.Count < size)
            return;
        for (var i = battleMembers.Count - 1; i >= size; i--)
        {
            var member = battleMembers[i];
            UnlockBattleMember(member);
            DoLeaveBattle(member, destroyObject: true);
            EndFight(member, destroyObject: true);
        }
        if (battleLeaderIndex >= battleMembers.Count)
            battleLeaderIndex = 0;
        FireChanged();
    }

    public void LockBattleMember(Combatant member)
    {
        if (!battleMembers.Contains(member) || lockedBattleMembers.Contains(member))
            return;
        lockedBattleMembers.Add(member);
        FireChanged();
    }

    public void UnlockBattleMember(Combatant member)
    {
        if (battleMembers.Contains(member) && lockedBattleMembers.Remove(member))
            FireChanged();
    }

    /// <summary>
    /// Takes a member out of the battle group, even if they are locked there. They can't join it again until <see cref="UnhideMember"/>
    /// is called.
    /// </summary>
    public void HideMember(Combatant member)
    {
        if (!members.Contains(member))
            return;
        lockedBattleMembers.Remove(member);
        TakeOutOfBattle(member);
        if (!hiddenMembers.Contains(member))
            hiddenMembers.Add(member);
        Shortcuts.RemoveCombatant(member);
        EndFight(member, destroyObject: false);
        FireChanged();
    }

    /// <summary>Makes a hidden member available again, but doesn't add them to the battle group.</summary>
    public void UnhideMember(Combatant member)
    {
        if (!members.Contains(member))
            return;
        hiddenMembers.Remove(member);
        FireChanged();
    }
}
