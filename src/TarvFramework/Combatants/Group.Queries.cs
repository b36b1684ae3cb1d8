using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

// Finds members of the group. An id is the index of a combatant's definition. If several members
// have the same definition, the first of them is used.
public partial class Group
{
    /// <summary>The group's leader: the leader of the battle group during battles, otherwise the first member.</summary>
    public Combatant? Leader => Tarv.Control.InBattle && BattleLeaderOrNone is { } leader ? leader : FieldLeader;

    public Combatant? BattleLeader => BattleLeaderOrNone ?? Leader;

    public Combatant? FieldLeader => members.FirstOrDefault();

    private Combatant? BattleLeaderOrNone => battleMembers.ElementAtOrDefault(battleLeaderIndex);

    /// <summary>Whether the group is empty and no longer needed. The player's groups are kept for future members.</summary>
    internal bool IsDeserted => members.Count == 0 && inactiveMembers.Count == 0 && Tarv.Game.PlayerHandler.GetGroupID(this) < 0;

    public int Size => members.Count;

    /// <summary>Whether the group is empty because its last member has died, not because an event has removed that member.</summary>
    internal bool DiedOut { get; set; }

    public int BattleSize => battleMembers.Count;

    public int NonBattleSize => members.Count - battleMembers.Count;

    public bool IsPlayerControlled() => Tarv.Game.ActiveGroup == this;

    public bool IsEnemy(Combatant? combatant) => combatant != null && IsEnemy(combatant.Group.FactionID);

    public bool IsEnemy(int id) => Tarv.Game.Faction.IsEnemy(FactionID, id);

    public bool IsMember(int id) => Get(id) != null;
    public bool IsMember(Combatant combatant) => members.Contains(combatant);
    public bool IsBattleMember(int id) => GetBattle(id) != null;
    public bool IsBattleMember(Combatant combatant) => battleMembers.Contains(combatant);
    public bool IsInactive(int id) => GetInactive(id) != null;
    public bool IsInactive(Combatant combatant) => inactiveMembers.Contains(combatant);
    public bool IsLockedBattleMember(Combatant combatant) => lockedBattleMembers.Contains(combatant);
    public bool IsHiddenMember(Combatant combatant) => hiddenMembers.Contains(combatant);
    public bool HasLockedBattleMembers() => lockedBattleMembers.Count > 0;

    // The following methods return the group's own lists. Copy them before a loop that can change the group.
    public List<Combatant> GetGroup() => members;
    public List<Combatant> GetBattle() => battleMembers;
    public List<Combatant> GetLockedBattle() => lockedBattleMembers;
    public List<Combatant> GetInactiveGroup() => inactiveMembers;
    public List<Combatant> GetHiddenGroup() => hiddenMembers;

    /// <summary>Returns a new array of all members, including hidden and inactive ones.</summary>
    internal Combatant[] GetEverybody() => [.. members, .. inactiveMembers];

    /// <summary>Returns a new list of the members who aren't in the battle group. Hidden members are left out.</summary>
    public List<Combatant> GetNonBattle()
    {
        List<Combatant> list = [];
        GetNonBattle(list);
        return list;
    }

    /// <summary>Returns the members who could still join the battle group: those who are neither in it nor already fighting.</summary>
    internal List<Combatant> GetReserve() => GetNonBattle().FindAll(static member => !member.Battle.InBattle);

    // The following methods add members to the caller's list, except those whom it already contains.
    public void GetGroup(List<Combatant> list) => AddMissing(members, list);
    public void GetBattle(List<Combatant> list) => AddMissing(battleMembers, list);
    public void GetLockedBattle(List<Combatant> list) => AddMissing(lockedBattleMembers, list);
    public void GetInactiveGroup(List<Combatant> list) => AddMissing(inactiveMembers, list);
    public void GetHiddenGroup(List<Combatant> list) => AddMissing(hiddenMembers, list);

    public void GetNonBattle(List<Combatant> list)
    {
        foreach (var member in members)
            if (!battleMembers.Contains(member) && !hiddenMembers.Contains(member) && !list.Contains(member))
                list.Add(member);
    }

    public void GetMembers(MenuCombatantScope scope, List<Combatant> list)
    {
        if (scope == MenuCombatantScope.Battle)
            GetBattle(list);
        else if (scope == MenuCombatantScope.Group)
            GetGroup(list);
    }

    private static void AddMissing(List<Combatant> from, List<Combatant> list)
    {
        foreach (var member in from)
            if (!list.Contains(member))
                list.Add(member);
    }

    public Combatant? Get(int id) => Find(members, id);
    public Combatant? GetBattle(int id) => Find(battleMembers, id);
    public Combatant? GetInactive(int id) => Find(inactiveMembers, id);

    /// <summary>Returns the member with this id, even if they are inactive.</summary>
    public Combatant? GetMember(int id) => Get(id) ?? GetInactive(id);

    private static Combatant? Find(List<Combatant> list, int id)
    {
        foreach (var member in list)
            if (member.RealID == id)
                return member;
        return null;
    }

    /// <summary>Returns a member's index in the group; −1 for inactive members and for combatants of other groups.</summary>
    public int GetMemberIndex(Combatant combatant) => members.IndexOf(combatant);

    // For an index outside the list, the following methods return the first member. They return null only for an empty list.
    public Combatant? MemberAt(int index) => At(members, index);
    public Combatant? BattleMemberAt(int index) => At(battleMembers, index);
    public Combatant? NonBattleMemberAt(int index) => At(GetReserve(), index);

    private static Combatant? At(List<Combatant> list, int index) => list.ElementAtOrDefault(index) ?? list.FirstOrDefault();

    public Combatant? GetFirstAlive() => battleMembers.Find(IsAlive) ?? members.Find(IsAlive) ?? Leader;

    public bool AllDead() => members.Count > 0 && !members.Exists(IsAlive);

    public bool AllDeadBattle() => battleMembers.Count > 0 && !battleMembers.Exists(IsAlive);

    /// <summary>
    /// Returns whether everybody who can fight for the group is dead. These are the members of the battle group, or all members if the battle
    /// group is empty. Also true if all members have died and left the group.
    /// </summary>
    /// <param name="countDying">Whether members who are about to die count as dead.</param>
    internal bool HasFallen(bool countDying)
    {
        var fighters = battleMembers.Count > 0 ? battleMembers : members;
        return DiedOut || fighters.Count > 0 && fighters.TrueForAll(member => member.Dead || countDying && member.MustFall);
    }

    private static readonly Predicate<Combatant> IsAlive = static member => !member.Dead;

    /// <summary>
    /// Returns the member at an offset from another one, for example 1 for the next member. Past the end of the list, returns the first
    /// member; before its beginning, the last one.
    /// </summary>
    public Combatant? GetOffset(Combatant from, int offset, bool battleGroup)
    {
        var wraps = 0;
        return Step(battleGroup ? battleMembers : members, from, offset, ref wraps);
    }

    /// <summary>
    /// Returns the member at an offset from another one, for example 1 for the next member. Skips members whom the player can't control. If
    /// <paramref name="notDead"/> is true, also skips dead ones. Returns <paramref name="from"/> if nobody else is left.
    /// </summary>
    public Combatant? GetOffsetControllable(Combatant from, int offset, bool battleGroup, bool notDead)
    {
        var list = battleGroup ? battleMembers : members;
        var wraps = 0;
        for (var next = Step(list, from, offset, ref wraps); next != null; next = Step(list, next, offset, ref wraps))
        {
            if (!(notDead && next.Dead) && !(next.Setting.notControllable && next.IsAIControlled()))
                return next;
            // Stops after the whole list was searched. An offset of 0 would lead to the same member again and again.
            if (wraps >= 2 || offset == 0)
                return from;
        }
        return null;
    }

    /// <summary>
    /// Returns the member who is <paramref name="offset"/> places after <paramref name="from"/> in the list; a negative number counts
    /// backwards. If the list ends before that, returns the member at its other end and adds 1 to <paramref name="wraps"/>.
    /// </summary>
    private static Combatant? Step(List<Combatant> list, Combatant from, int offset, ref int wraps)
    {
        if (list.Count == 0)
            return null;
        var next = list.IndexOf(from) + offset;
        if (next >= 0 && next < list.Count)
            return list[next];
        wraps++;
        return next < 0 ? list[^1] : list[0];
    }

    public int GetAbilityCount(AbilityShortcut shortcut) => GetAbilityOwners(shortcut).Count;

    public List<Combatant> GetAbilityOwners(AbilityShortcut shortcut) => members.FindAll(member => member.Abilities.Has(shortcut));

    public int AverageLevel => Average(members, static member => member.Level, 1);
    public int AverageBattleLevel => Average(battleMembers, static member => member.Level, 1);
    public int AverageMaxLevel => Average(members, static member => member.MaxLevel, 1);
    public int AverageBattleMaxLevel => Average(battleMembers, static member => member.MaxLevel, 1);
    public int AverageClassLevel => Average(members, static member => member.ClassLevel, 1);
    public int AverageBattleClassLevel => Average(battleMembers, static member => member.ClassLevel, 1);
    public int AverageMaxClassLevel => Average(members, static member => member.MaxClassLevel, 1);
    public int AverageBattleMaxClassLevel => Average(battleMembers, static member => member.MaxClassLevel, 1);
    public int AverageTurn => Average(members, static member => member.Battle.Turn, 0);
    public int AverageBattleTurn => Average(battleMembers, static member => member.Battle.Turn, 0);
    public float AverageTurnValue => Average(members, static member => member.Battle.TurnValue);
    public float AverageBattleTurnValue => Average(battleMembers, static member => member.Battle.TurnValue);
    public float AverageActionBar => Average(members, static member => member.Battle.ActionBar);
    public float AverageBattleActionBar => Average(battleMembers, static member => member.Battle.ActionBar);
    public float AverageUsedActionBar => Average(members, static member => member.Battle.UsedActionBar);
    public float AverageBattleUsedActionBar => Average(battleMembers, static member => member.Battle.UsedActionBar);
    public float AverageActionTime => Average(members, static member => member.Battle.ActionTime);
    public float AverageBattleActionTime => Average(battleMembers, static member => member.Battle.ActionTime);
    public float AverageActionTimeMax => Average(members, static member => member.Battle.ActionTimeMax);
    public float AverageBattleActionTimeMax => Average(battleMembers, static member => member.Battle.ActionTimeMax);

    /// <summary>Returns the average of a value over all combatants in the list, without its decimals.</summary>
    private static int Average(List<Combatant> list, Func<Combatant, int> value, int whenEmpty)
    {
        var sum = 0;
        foreach (var member in list)
            sum += value(member);
        return list.Count > 0 ? sum / list.Count : whenEmpty;
    }

    private static float Average(List<Combatant> list, Func<Combatant, float> value)
    {
        var sum = 0f;
        foreach (var member in list)
            sum += value(member);
        return list.Count > 0 ? sum / list.Count : 0;
    }
}
