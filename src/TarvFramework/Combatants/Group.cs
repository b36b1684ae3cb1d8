using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public delegate void GroupChanged(Group group);

public enum BattleSystemType { TurnBased = 0, ActiveTime = 1, RealTime = 2, Phase = 3 }

/// <summary>
/// A party of combatants. Some of them form the battle group, which fights. Inactive members have left the party, but can come back.
/// </summary>
public partial class Group : ISaveData
{
    private readonly List<Combatant> members = [];

    // The members who fight, in the order of the battle group. All of them are also in the list of members.
    private readonly List<Combatant> battleMembers = [];

    // Members who can't leave the battle group.
    private readonly List<Combatant> lockedBattleMembers = [];
    private readonly List<Combatant> inactiveMembers = [];

    // Members who don't fight and can't be chosen for the battle group.
    private readonly List<Combatant> hiddenMembers = [];
    private int battleLeaderIndex;
    private SelectedTargets? selectedTargets;

    // A copy of the members for the loop in Tick, during which members can leave. The list is reused, so that no frame needs a new one.
    private readonly List<Combatant> ticked = [];

    public Group() { }

    public Group(int factionID) => FactionID = factionID;

    /// <summary>Loads the group without its members. <see cref="LoadMembers"/> adds them when all groups exist.</summary>
    public Group(DataObject? data) => LoadGame(data);

    public event GroupChanged? Changed;

    /// <summary>Raised whenever the HUDs of a member update.</summary>
    internal event Notify? MemberHUDUpdated;

    internal void FireMemberHUDUpdated() => MemberHUDUpdated.Tell(static update => update());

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

    /// <summary>The battle system for fights against this group.</summary>
    public BattleSystemType BattleType { get; set; }

    /// <summary>The loot for defeating the whole group, in addition to the loot of its members.</summary>
    public List<IShortcut> Loot { get; } = [];

    // These parts are created only when they are needed, since their constructors use the finished group.
    public GroupAbilities Abilities => field ??= new(this);

    public GroupShortcuts Shortcuts { get => field ??= new(this); private set; }

    /// <summary>The targets that the player has selected for the whole group.</summary>
    public SelectedTargets SelectedTargets => selectedTargets ??= new(this);

    /// <summary>The group's shared inventory. If each combatant has their own inventory, this is the leader's.</summary>
    public Inventory Inventory =>
        Tarv.InventorySettings.type == CombatantScope.Individual && Leader is { } leader ? leader.Inventory : OwnInventory;

    private Inventory OwnInventory => field ??= new(this);

    public void FireChanged()
    {
        Abilities.FollowLeader();
        // Each member adds to the size of the shared inventory, so that size has to be calculated again.
        if (Tarv.InventorySettings is { type: CombatantScope.Group, limit: true })
            OwnInventory.CheckSpace(0, false);
        Changed.Tell(this, static (changed, group) => changed(group));
        foreach (var member in GetEverybody())
            member.FireGroupChanged();
    }

    /// <summary>
    /// Ticks the members who have no body in the scene and aren't registered with the
    /// <see cref="CombatantHandler"/>, since nobody else ticks them.
    /// </summary>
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

    /// <summary>
    /// Takes a combatant out of the scene and out of the battle. Called when the combatant has joined one of the player's groups that
    /// isn't active.
    /// </summary>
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

    /// <summary>Notifies the player that a combatant joins or leaves the player's group. Does nothing for other groups.</summary>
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

    /// <summary>Makes a member inactive. Inactive members can come back.</summary>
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

    /// <summary>Removes a combatant from the group completely. <c>Leave</c> only makes a member inactive.</summary>
    /// <param name="setGroup">Whether the combatant stops fighting and has no group afterwards. False if
    /// another group takes the combatant over.</param>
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
        // If setGroup is false, the combatant only changes to another group, and keeps fighting.
        if (setGroup)
            EndFight(combatant, destroyObject);
        var wasFirst = FieldLeader == combatant;
        members.Remove(combatant);
        hiddenMembers.Remove(combatant);
        inactiveMembers.Remove(combatant);
        if (wasInScene)
        {
            LetReserveFollow(combatant, wasFirst);
            // The combatant no longer counts as a fighter of this group. If nobody else is left, the group is now defeated.
            CheckSpawner(force: false);
        }
        FireChanged();
    }

    private void LetReserveFollow(Combatant left, bool wasFirst)
    {
        if (!IsPlayerControlled())
            return;
        // The player's combatant has left without a chosen successor, so the next member in the list has become the player.
        if (wasFirst)
            Tarv.Game.PlayerHandler.Tell(FieldLeader, left);
        Tarv.Game.PlayerHandler.LetReserveFollow(left, wasFirst);
    }

    /// <summary>
    /// Makes a member the first of the group. For the player's group, call <see cref="PlayerHandler.SetPlayer"/> instead, which also
    /// changes whom the player controls and whose items quests count.
    /// </summary>
    /// <param name="moveOldBack">Whether the old leader becomes the last member of the group. Otherwise, they become the second.</param>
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
