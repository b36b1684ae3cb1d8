using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Abilities that a group has learned, and that all its members can use.</summary>
public class GroupAbilities(Group owner) : ISaveData
{
    private readonly List<AbilityShortcut> learned = [];

    /// <summary>All that it ever had, for marks on new content.</summary>
    private readonly List<int> addedAbilities = [];

    /// <summary>With whose experience the abilities grow.</summary>
    private Combatant? watched;

    public event GroupChanged? Changed;

    public void FireChanged() => Changed.Tell(owner, static (changed, group) => changed(group));

    public void LeaderChanged(Combatant? oldLeader, Combatant? newLeader) => Watch(newLeader);

    /// <summary>The battle leader changes in more ways than the group tells, so the one watched is remembered.</summary>
    private void Watch(Combatant? leader)
    {
        if (leader == watched)
            return;
        foreach (var ability in learned)
        {
            ability.UnregisterStatusChanges(watched);
            ability.RegisterStatusChanges(leader);
        }
        watched = leader;
    }

    private void Add(AbilityShortcut ability)
    {
        Watch(owner.BattleLeader);
        learned.Add(ability);
        ability.RegisterStatusChanges(watched);
    }

    /// <summary>A new list of the learned objects themselves.</summary>
    public List<AbilityShortcut> GetAbilities() => [.. learned];

    public bool HasLearned(int id, int lvl) => GetLearned(id)?.Level >= lvl;

    public AbilityShortcut? GetLearned(int id) => learned.Find(ability => ability.ID == id);

    /// <summary>False when nothing has changed.</summary>
    public bool Learn(int id, int lvl, bool showNotification, bool showConsole) =>
        !HasLearned(id, lvl) && Learn(new(id, lvl, AbilityActionType.Ability), false, showNotification, showConsole);

    public bool Learn(AbilityShortcut ability, bool showNotification, bool showConsole) =>
        !HasLearned(ability.ID, ability.Level) && Learn(ability, true, showNotification, showConsole);

    private bool Learn(AbilityShortcut ability, bool copies, bool showNotification, bool showConsole)
    {
        if (GetLearned(ability.ID) is { } known)
            Raise(known, ability.Level);
        else
        {
            if (copies)
                ability = (AbilityShortcut)ability.GetCopy(-1);
            Add(ability);
            CheckAddNew(ability);
        }
        TellLearned(ability, showNotification, showConsole);
        FireChanged();
        foreach (var member in owner.GetGroup().ToArray())
        {
            member.Shortcuts.AutoAdd(member, ability);
            member.Group.Shortcuts.AutoAdd(member, ability);
        }
        return true;
    }

    private void Raise(AbilityShortcut known, int level)
    {
        var before = known.GetPassiveLevel();
        known.Level = level;
        known.SetUseLevel(level);
        MarkNewContent.Ability.MarkEachChange(known);
        if (before != null)
            foreach (var member in owner.GetGroup().ToArray())
                before.autoEffects.RemoveEffects(member, known);
    }

    private void CheckAddNew(AbilityShortcut ability)
    {
        if (addedAbilities.Contains(ability.ID))
            MarkNewContent.Ability.MarkEachAdd(ability);
        else
        {
            addedAbilities.Add(ability.ID);
            MarkNewContent.Ability.MarkFirstAdd(ability);
        }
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

    public bool Forget(int id, bool showNotification, bool showConsole)
    {
        if (GetLearned(id) is not { } ability)
            return false;
        learned.Remove(ability);
        ability.UnregisterStatusChanges(watched);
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
        data.Set("learned", learned.ConvertAll(static ability => ability.SaveGame()));
        if (addedAbilities.Count > 0)
            data.Set("addedAbilities", addedAbilities);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        learned.ForEach(ability => ability.UnregisterStatusChanges(watched));
        learned.Clear();
        addedAbilities.AddRange(data?.Get("addedAbilities", Array.Empty<int>()) ?? []);
        foreach (var saved in data?.GetFileArray("learned") ?? [])
        {
            var ability = new AbilityShortcut();
            ability.LoadGame(saved);
            if (DefinitionList.Has(Tarv.Abilities.data, ability.ID))
                Add(ability);
        }
    }
}
