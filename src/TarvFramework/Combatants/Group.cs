using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public delegate void GroupChanged(Group group);

public enum BattleSystemType { TurnBased = 0, ActiveTime = 1, RealTime = 2, Phase = 3 }

/// <summary>
/// A party of combatants. Some of its members fight, the battle group; the first member leads it in the field. Former
/// members that may come back are inactive.
/// </summary>
public partial class Group : ISaveData
{
    private readonly List<Combatant> members = [];

    // In the order of battle; every one is a member too.
    private readonly List<Combatant> battleMembers = [];

    // May not leave the battle group.
    private readonly List<Combatant> lockedBattleMembers = [];
    private readonly List<Combatant> inactiveMembers = [];

    // Members that neither fight nor can be chosen to.
    private readonly List<Combatant> hiddenMembers = [];
    private int battleLeaderIndex;

    public Group() { }

    public Group(int fid) => FactionID = fid;

    /// <summary>Without its members, which <see cref="LoadMembers"/> makes once all groups stand.</summary>
    public Group(DataObject? data) => LoadGame(data);

    public event GroupChanged? Changed;

    public int FactionID { get; set; }

    /// <summary>The battle system under which it fights.</summary>
    public BattleSystemType BattleType { get; set; }

    /// <summary>What its defeat yields beside its members' own loot.</summary>
    public List<IShortcut> Loot { get; } = [];

    // Made when first asked for, so that they may ask for their group while they are made.
    public GroupAbilities Abilities => field ??= new(this);

    public GroupShortcuts Shortcuts => field ??= new(this);

    /// <summary>What the player selected for the whole group.</summary>
    public SelectedTargets SelectedTargets => field ??= new(this);

    /// <summary>Its own, or its leader's where each combatant has one.</summary>
    public Inventory Inventory => throw new NotImplementedException();

    public void FireChanged()
    {
        Changed.Tell(this, static (changed, group) => changed(group));
        foreach (var member in members.ToArray())
            member.FireGroupChanged();
    }

    /// <summary>For members without an object; the others tick by themselves.</summary>
    public void Tick(float time, float battleTime) => throw new NotImplementedException();

    public void Join(Combatant? c, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void JoinBattle(Combatant? combatant) => throw new NotImplementedException();

    public void Leave(int id, bool destroyObject, bool showNotification, bool showConsole) => throw new NotImplementedException();

    /// <summary>It becomes inactive and can come back.</summary>
    public void Leave(Combatant? c, bool destroyObject, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void Remove(int id, bool setGroup, bool destroyObject, bool showNotification, bool showConsole) => throw new NotImplementedException();

    /// <param name="setGroup">Also tell the combatant that it has no group any more.</param>
    public void Remove(Combatant? c, bool setGroup, bool destroyObject, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void LeaveBattle(Combatant? combatant, bool destroyObject) => throw new NotImplementedException();

    /// <summary>Another one takes the place of a battle member.</summary>
    public void ChangeBattle(Combatant? oldCombatant, Combatant? newCombatant) => throw new NotImplementedException();

    /// <summary>Replaces the whole battle group.</summary>
    public void SetBattleGroup(List<Combatant> list) => throw new NotImplementedException();

    /// <summary>Trims the player's battle group to its largest size.</summary>
    public void CheckMaxBattleGroup() => throw new NotImplementedException();

    public void LockBattleMember(Combatant c) => throw new NotImplementedException();

    public void UnlockBattleMember(Combatant c) => throw new NotImplementedException();

    public void HideMember(Combatant c) => throw new NotImplementedException();

    public void UnhideMember(Combatant c) => throw new NotImplementedException();

    /// <param name="moveOldBack">The old leader becomes the last member.</param>
    public void SetLeader(Combatant newLeader, bool moveOldBack) => throw new NotImplementedException();

    /// <summary>Before the player leaves the battle group: somebody else in it becomes the player.</summary>
    public void PlayerChangeCheck(Combatant combatant) => throw new NotImplementedException();
}
