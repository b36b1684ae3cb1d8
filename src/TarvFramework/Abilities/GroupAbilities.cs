using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Abilities that a group has learned. All its members can use them.</summary>
public class GroupAbilities : ISaveData
{
    private readonly Group owner;
    private readonly LearnedAbilities learned;

    /// <summary>
    /// The leader of the battle group, whose experience raises the levels of the group's abilities; null if there is none. Remembered
    /// here because the group doesn't report every change of its leader.
    /// </summary>
    private Combatant? watched;

    public GroupAbilities(Group owner)
    {
        this.owner = owner;
        learned = new(Watch, owner.GetEverybody);
    }

    public event GroupChanged? Changed;

    public void FireChanged() => Changed.Tell(owner, static (changed, group) => changed(group));

    public void LeaderChanged(Combatant? oldLeader, Combatant? newLeader) => Follow(newLeader);

    internal void FollowLeader() => Follow(owner.BattleLeader);

    /// <summary>
    /// Makes the levels of the group's abilities rise with this leader's experience, instead of with the previous leader's.
    /// </summary>
    private void Follow(Combatant? leader)
    {
        if (leader == watched)
            return;
        foreach (var ability in learned.All)
        {
            ability.UnregisterStatusChanges(watched);
            ability.RegisterStatusChanges(leader);
        }
        watched = leader;
    }

    private void Watch(AbilityShortcut ability, bool on)
    {
        if (on)
            ability.RegisterStatusChanges(watched);
        else
            ability.UnregisterStatusChanges(watched);
    }

    /// <summary>
    /// Returns a new list of the group's abilities. The list can be changed, but the abilities in it are the group's own, not copies.
    /// </summary>
    public List<AbilityShortcut> GetAbilities() => [.. learned.All];

    public bool HasLearned(int id, int lvl) => GetLearned(id)?.Level >= lvl;

    public AbilityShortcut? GetLearned(int id) => learned.Get(id);

    /// <summary>Learns an ability. Returns false if the group already knows it at this level or a higher one.</summary>
    public bool Learn(int id, int lvl, bool showNotification = false, bool showConsole = false) =>
        Learn(new(id, lvl, AbilityActionType.Ability), copies: false, showNotification, showConsole);

    public bool Learn(AbilityShortcut ability, bool showNotification = false, bool showConsole = false) =>
        Learn(ability, copies: true, showNotification, showConsole);

    private bool Learn(AbilityShortcut ability, bool copies, bool showNotification, bool showConsole)
    {
        FollowLeader();
        if (learned.Learn(ability, copies) is not { } added)
            return false;
        TellLearned(added, showNotification, showConsole);
        FireChanged();
        foreach (var member in owner.GetGroup().ToArray())
        {
            member.Shortcuts.AutoAdd(member, added);
            member.Group.Shortcuts.AutoAdd(member, added);
            member.Research.AbilityLearned(added.ID);
        }
        return true;
    }

    private void TellLearned(AbilityShortcut ability, bool showNotification, bool showConsole)
    {
        var setting = ability.Setting;
        if (showNotification)
            OwnOrDefault.Of(setting.ownNotifications, setting.groupAbilityLearned, Tarv.InventorySettings.notifications.groupAbilityLearned)
                .Show(owner.Leader, ability);
        if (showConsole && Tarv.ConsoleSettings.displayLearning)
            OwnOrDefault.Of(setting.ownConsoleGroupLearning, setting.consoleGroupLearning, Tarv.ConsoleSettings.learnGroupAbility)
                .PrintLearnRange(owner.GetBattle(), ability);
    }

    public bool Forget(int id, bool showNotification = false, bool showConsole = false)
    {
        if (learned.Forget(id) is not { } ability)
            return false;
        var setting = ability.Setting;
        if (showNotification)
            OwnOrDefault.Of(setting.ownNotifications, setting.groupAbilityForgotten, Tarv.InventorySettings.notifications.groupAbilityForgotten)
                .Show(owner.Leader, ability);
        if (showConsole && Tarv.ConsoleSettings.displayForgetting)
            OwnOrDefault.Of(setting.ownConsoleGroupForgetting, setting.consoleGroupForgetting, Tarv.ConsoleSettings.forgetGroupAbility)
                .PrintForgetRange(owner.GetBattle(), ability);
        FireChanged();
        return true;
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        learned.Save(data);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        learned.Load(data);
        FollowLeader();
    }
}
