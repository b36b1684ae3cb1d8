using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// Its battle group: the members that fight.
public partial class Group
{
    /// <summary>Makes a stranger a member first. The player's battle group takes nobody beyond its largest size.</summary>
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
        if (Leader?.HasBody == true && (!IsPlayerControlled() || Tarv.GameSettings.spawnGroup))
            SpawnGroup(onlyBattle: true, onlyNonCreated: true);
    }

    /// <summary>Does nothing for a locked member.</summary>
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

    /// <summary>A running battle would wait for his choice for ever, and one that begins or ends would forget him in it.</summary>
    internal static void EndFight(Combatant combatant, bool destroyObject)
    {
        if (combatant.Battle.InBattle)
            Tarv.Battle.TakeOut(combatant, destroyObject);
    }

    /// <summary>The battle leader stays the same, wherever he stands then.</summary>
    private void TakeOutOfBattle(Combatant combatant)
    {
        var leader = BattleLeader;
        battleMembers.Remove(combatant);
        if (leader != null && battleMembers.IndexOf(leader) is >= 0 and var index)
            battleLeaderIndex = index;
        // Else whoever joins next would lead.
        else if (battleLeaderIndex >= battleMembers.Count)
            battleLeaderIndex = 0;
    }

    /// <summary>Before the player leaves the battle group: somebody else in it becomes the player.</summary>
    public void PlayerChangeCheck(Combatant combatant)
    {
        if (IsPlayerControlled() && FieldLeader == combatant && battleMembers.Find(member => member != combatant) is { } next)
            Tarv.Game.PlayerHandler.SetPlayer(next, moveOldBack: false);
    }

    /// <summary>Another one takes the place of a battle member.</summary>
    /// <param name="isEntering">He is in the battle only for this, and has no place of his own in it.</param>
    public void ChangeBattle(Combatant? oldCombatant, Combatant? newCombatant, bool isEntering = false)
    {
        if (oldCombatant == null || newCombatant == null || battleMembers.IndexOf(oldCombatant) is not (>= 0 and var index)
            || lockedBattleMembers.Contains(oldCombatant) || battleMembers.Contains(newCombatant))
            return;
        battleMembers[index] = newCombatant;
        Shortcuts.RemoveCombatant(oldCombatant);
        if (IsGuestInFight(newCombatant) && !isEntering)
        {
            // He fights where he stands, as a guest until now.
            PlayerChangeCheck(oldCombatant);
            oldCombatant.DestroyPrefab();
            EndFight(oldCombatant, destroyObject: true);
            FireChanged();
            return;
        }
        var isFighting = oldCombatant.Battle.InBattle;
        if (isFighting)
            Tarv.Battle.HandPlaceOn(oldCombatant, newCombatant);
        // A new player can take the old one's place in the scene, and then nobody else does.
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
            // Battles can do without bodies, but in an area only who stands there fights, which can be the player alone.
            if (Tarv.Battle.IsRealTimeArea && !newCombatant.HasBody)
                EndFight(newCombatant, destroyObject: false);
        }
        if (isFighting)
        {
            // First, so that the turn that ends with the old one's menu is the new one's already.
            Tarv.Battle.CombatantChanged(oldCombatant, newCombatant);
            oldCombatant.Battle.EndBattle();
        }
        FireChanged();
    }

    /// <summary>He fights already. Who is only on his way in, to be exchanged, has no place there yet.</summary>
    private static bool IsGuestInFight(Combatant member) => member.Battle.InBattle && Tarv.Game.Combatants.IsRegistered(member);

    /// <summary>Some of it fight now.</summary>
    internal bool IsFighting => !Tarv.Battle.BattleEnd && members.Exists(static member => member.Battle.InBattle);

    /// <summary>Sends a battle member into the fight in which his group is.</summary>
    internal void LetFight(Combatant member)
    {
        if (IsFighting && battleMembers.Contains(member) && !member.Battle.InBattle && (member.HasBody || Tarv.Battle.BattleArena.IsAlive()))
            Tarv.Battle.Join(member);
    }

    /// <summary>Replaces the whole battle group, whatever its size and whoever is locked.</summary>
    public void SetBattleGroup(List<Combatant> list)
    {
        var (leader, old) = (BattleLeader, battleMembers.ToArray());
        var wasRegistered = Array.Exists(old, Tarv.Game.Combatants.IsLocked);
        var wasInBattle = Array.Exists(old, static member => member.Battle.InBattle);
        foreach (var member in list)
            if (!members.Contains(member))
                AddMember(member);
        // The whole group stands before anybody comes or goes: whoever leads it by then is the player.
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
        // A running fight without anybody of the group would be lost. Before it those who leave make room at the spots.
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

    /// <summary>Trims the player's battle group to its largest size.</summary>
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

    /// <summary>It does not fight again by itself.</summary>
    public void UnhideMember(Combatant member)
    {
        if (!members.Contains(member))
            return;
        hiddenMembers.Remove(member);
        FireChanged();
    }
}
