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
    private SelectedTargets? selectedTargets;

    // Who ticks now; kept, so that a frame needs no new list.
    private readonly List<Combatant> ticked = [];

    public Group() { }

    public Group(int factionID) => FactionID = factionID;

    /// <summary>Without its members, which <see cref="LoadMembers"/> makes once all groups stand.</summary>
    public Group(DataObject? data) => LoadGame(data);

    public event GroupChanged? Changed;

    public int FactionID
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            foreach (var member in GetEverybody())
                member.ChangedSides();
        }
    }

    /// <summary>The battle system under which it fights.</summary>
    public BattleSystemType BattleType { get; set; }

    /// <summary>What its defeat yields beside its members' own loot.</summary>
    public List<IShortcut> Loot { get; } = [];

    // Made when first asked for, so that they may ask for their group while they are made.
    public GroupAbilities Abilities => field ??= new(this);

    public GroupShortcuts Shortcuts { get => field ??= new(this); private set; }

    /// <summary>What the player selected for the whole group.</summary>
    public SelectedTargets SelectedTargets => selectedTargets ??= new(this);

    /// <summary>Its own, or its leader's where each combatant has one.</summary>
    public Inventory Inventory =>
        Tarv.InventorySettings.type == CombatantScope.Individual && Leader is { } leader ? leader.Inventory : OwnInventory;

    private Inventory OwnInventory => field ??= new(this);

    public void FireChanged()
    {
        Abilities.FollowLeader();
        // Each member carries a part of what they share.
        if (Tarv.InventorySettings is { type: CombatantScope.Group, limit: true })
            OwnInventory.CheckSpace(0, false);
        Changed.Tell(this, static (changed, group) => changed(group));
        foreach (var member in GetEverybody())
            member.FireGroupChanged();
    }

    /// <summary>For members that neither an object nor a battle has registered; the registry ticks the others.</summary>
    public void Tick(float time, float battleTime)
    {
        ticked.Clear();
        ticked.AddRange(members);
        foreach (var member in ticked)
            if (!member.SpawnedObject.IsAlive() && !Tarv.Game.Combatants.IsRegistered(member))
                member.Tick(time, battleTime);
    }

    public void Join(Combatant? combatant, bool showNotification = false, bool showConsole = false)
    {
        if (combatant == null || members.Contains(combatant))
            return;
        Tell(combatant, joins: true, showNotification, showConsole);
        AddMember(combatant);
        JoinBattle(combatant);
        if (members.Count == 1 && IsPlayerControlled())
            Tarv.Game.PlayerHandler.Tell(combatant, null);
        if (!IsPlayerControlled() && Tarv.Game.PlayerHandler.GetGroupID(this) >= 0)
            LetRest(combatant);
        else if (combatant.Battle.InBattle && !battleMembers.Contains(combatant))
            combatant.IsGuest = true;
        FireChanged();
    }

    /// <summary>Nobody of a group that isn't active fights, or stands in the scene.</summary>
    private static void LetRest(Combatant combatant)
    {
        combatant.DestroyPrefab();
        EndFight(combatant, destroyObject: true);
    }

    private void AddMember(Combatant combatant)
    {
        inactiveMembers.Remove(combatant);
        members.Add(combatant);
        DiedOut = false;
        combatant.SetGroup(this);
    }

    /// <summary>The texts for the player about somebody who joins or leaves his group.</summary>
    private void Tell(Combatant combatant, bool joins, bool showNotification, bool showConsole)
    {
        if (!(showNotification || showConsole) || !IsPlayerControlled())
            return;
        var (setting, console) = (combatant.Setting, Tarv.ConsoleSettings);
        if (showNotification)
        {
            var notices = OwnOrDefault.Of(setting.ownPlayerGroupNotifications, setting.playerGroupNotifications, Tarv.GameSettings.playerGroupNotifications);
            (joins ? notices.joinGroup : notices.leaveGroup).Show(combatant);
        }
        if (showConsole && console.displayPlayerGroup)
            (joins
                ? OwnOrDefault.Of(setting.ownConsoleJoinGroup, setting.consoleJoinGroup, console.joinGroup)
                : OwnOrDefault.Of(setting.ownConsoleLeaveGroup, setting.consoleLeaveGroup, console.leaveGroup)).Print(combatant);
    }

    public void Leave(int id, bool destroyObject = false, bool showNotification = false, bool showConsole = false) =>
        Leave(Get(id), destroyObject, showNotification, showConsole);

    /// <summary>It becomes inactive and can come back.</summary>
    public void Leave(Combatant? combatant, bool destroyObject = false, bool showNotification = false, bool showConsole = false)
    {
        if (combatant == null || !members.Contains(combatant))
            return;
        Tell(combatant, joins: false, showNotification, showConsole);
        var wasInScene = battleMembers.Contains(combatant) || FieldLeader == combatant;
        UnlockBattleMember(combatant);
        LeaveBattle(combatant, destroyObject);
        var wasFirst = FieldLeader == combatant;
        members.Remove(combatant);
        hiddenMembers.Remove(combatant);
        inactiveMembers.Add(combatant);
        if (wasInScene)
            LetReserveFollow(combatant, wasFirst);
        FireChanged();
    }

    public void Remove(int id, bool setGroup, bool destroyObject, bool showNotification = false, bool showConsole = false) =>
        Remove(Get(id), setGroup, destroyObject, showNotification, showConsole);

    /// <param name="setGroup">Also tell the combatant that it has no group any more.</param>
    public void Remove(Combatant? combatant, bool setGroup, bool destroyObject, bool showNotification = false, bool showConsole = false)
    {
        if (combatant == null)
            return;
        Tell(combatant, joins: false, showNotification, showConsole);
        var wasInScene = battleMembers.Contains(combatant) || FieldLeader == combatant;
        if (setGroup)
            combatant.ClearGroup();
        UnlockBattleMember(combatant);
        DoLeaveBattle(combatant, destroyObject);
        // Who only changes sides fights on.
        if (setGroup)
            EndFight(combatant, destroyObject);
        var wasFirst = FieldLeader == combatant;
        members.Remove(combatant);
        hiddenMembers.Remove(combatant);
        inactiveMembers.Remove(combatant);
        if (wasInScene)
        {
            LetReserveFollow(combatant, wasFirst);
            // A spawner waits for none who won't come back.
            CheckSpawner(force: false);
        }
        FireChanged();
    }

    private void LetReserveFollow(Combatant left, bool wasFirst)
    {
        if (!IsPlayerControlled())
            return;
        // Nobody was set in his place, so the next member has it.
        if (wasFirst)
            Tarv.Game.PlayerHandler.Tell(FieldLeader, left);
        Tarv.Game.PlayerHandler.LetReserveFollow(left);
    }

    /// <param name="moveOldBack">The old leader becomes the last member.</param>
    public void SetLeader(Combatant newLeader, bool moveOldBack)
    {
        if (FieldLeader == newLeader)
        {
            FireChanged();
            return;
        }
        var oldLeader = BattleLeader;
        if (moveOldBack && FieldLeader is { } first)
        {
            members.RemoveAt(0);
            members.Add(first);
        }
        members.Remove(newLeader);
        members.Insert(0, newLeader);
        if (battleMembers.IndexOf(newLeader) is >= 0 and var index)
            battleLeaderIndex = index;
        Abilities.LeaderChanged(oldLeader, BattleLeader);
        foreach (var member in members)
            member.MoveAI.Alive()?.LeaderChanged(oldLeader, BattleLeader);
        FireChanged();
    }
}
