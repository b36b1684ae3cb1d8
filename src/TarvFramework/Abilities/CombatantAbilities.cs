using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Everything that a combatant can do or has: base attacks, learned abilities, those of its equipment and class.</summary>
public partial class CombatantAbilities : ISaveData
{
    private readonly Combatant owner;

    // Its own, whatever its weapon brings.
    private AbilityShortcut[] attack;
    private AbilityShortcut counter;

    /// <summary>By class: a class held before keeps its ability with its level.</summary>
    private readonly Dictionary<int, AbilityShortcut> classAbility = [];

    private readonly LearnedAbilities learned;
    private readonly List<EquipAbilityShortcut> equip = [];
    private readonly List<AbilityShortcut> temporary = [];

    // Gathered from the above and from the group's. They are replaced, never changed: others may be walking them.
    private List<AbilityShortcut> passive = [];
    private List<AbilityShortcut> both = [];
    private List<AbilityShortcut> field = [];
    private List<AbilityShortcut> battle = [];

    private readonly List<int> newAbilityTypes = [];

    public CombatantAbilities(Combatant owner)
    {
        this.owner = owner;
        learned = new(Watch, () => [owner]);
        attack = Array.ConvertAll(owner.Setting.baseAttack, setting => Registered(setting.GetAbility(AbilityActionType.BaseAttack)));
        counter = Registered(owner.Setting.counterAttack.GetAbility(AbilityActionType.CounterAttack));
    }

    private void Watch(AbilityShortcut ability, bool on)
    {
        if (on)
            ability.RegisterStatusChanges(owner);
        else
            ability.UnregisterStatusChanges(owner);
    }

    private AbilityShortcut Registered(AbilityShortcut ability)
    {
        Watch(ability, true);
        return ability;
    }

    public event CombatantChanged? AbilitiesChanged;

    /// <summary>What the last ability action used; −1 after any other action.</summary>
    public int LastAbilityID { get; set; } = -1;

    /// <summary>The lists have changed since menus last looked.</summary>
    public bool DataChanged { get; set; }

    public void FireChanged() => AbilitiesChanged.Tell(owner, static (changed, combatant) => changed(combatant));

    public void CreateAbilities()
    {
        both = Gather(UseableIn.Both);
        field = Gather(UseableIn.Field);
        battle = Gather(UseableIn.Battle);
        var before = passive;
        passive = Gather(UseableIn.None);
        if (owner.Status.IsInitialized && !owner.IsLoading)
        {
            // First, since an effect that can't stack may pass from what has gone to what came.
            foreach (var gone in before)
                if (!passive.Contains(gone))
                    gone.RemoveStartEffects(owner);
            SetStartEffects();
        }
        DataChanged = true;
        FireChanged();
        owner.FireChanged();
    }

    /// <summary>What was learned comes first; the same from elsewhere takes its place only at a higher level.</summary>
    private List<AbilityShortcut> Gather(UseableIn useIn)
    {
        List<AbilityShortcut> list = [];
        foreach (var ability in learned.All)
            if (ability.IsUseable(useIn))
                list.Add(ability);
        var own = list.Count;
        foreach (var ability in equip)
            Merge(ability);
        foreach (var ability in temporary)
            Merge(ability);
        foreach (var ability in owner.Group.Abilities.GetAbilities())
            Merge(ability);
        return list;

        void Merge(AbilityShortcut ability)
        {
            if (!ability.IsUseable(useIn))
                return;
            // Only what was learned gives way. What two other places give stands there twice.
            var place = list.FindIndex(0, own, known => known.ID == ability.ID);
            if (place < 0)
                list.Add(ability);
            else if (list[place].Level < ability.Level)
                list[place] = ability;
        }
    }

    /// <summary>Brings the types with new content up to date.</summary>
    public void UpdateLists()
    {
        newAbilityTypes.Clear();
        CheckNewAbilityType(both);
        CheckNewAbilityType(passive);
        DataChanged = false;
    }

    private void CheckNewAbilityType(List<AbilityShortcut> list)
    {
        foreach (var ability in list)
            if (ability.IsNewContent && !newAbilityTypes.Contains(ability.TypeID))
                newAbilityTypes.Add(ability.TypeID);
    }

    private void AutoAddShortcut(AbilityShortcut ability)
    {
        // The saved slots are as the player wants them.
        if (owner.IsLoading)
            return;
        owner.Shortcuts.AutoAdd(owner, ability);
        owner.Group.Shortcuts.AutoAdd(owner, ability);
    }

    /// <summary>Hears of its group's abilities, and of the group itself: none when it has just left it.</summary>
    public void GroupAbilitiesChanged(Group? group)
    {
        // Asking a combatant without group for it would give it one.
        if (group == null)
            return;
        if (group == owner.Group)
        {
            CreateAbilities();
            // Before its first values there is nothing to strengthen.
            if (owner.Status.IsInitialized)
                owner.MarkResetStatus();
        }
        else
            group.Abilities.Changed -= GroupAbilitiesChanged;
    }

    /// <summary>False when nothing has changed.</summary>
    public bool Learn(int id, int level, bool showNotification = false, bool showConsole = false) =>
        TakeIn(learned.Learn(new(id, level, AbilityActionType.Ability), copies: false), showNotification, showConsole);

    public bool Learn(AbilityShortcut ability, bool showNotification = false, bool showConsole = false) =>
        TakeIn(learned.Learn(ability, copies: true), showNotification, showConsole);

    private bool TakeIn(AbilityShortcut? added, bool showNotification, bool showConsole)
    {
        if (added == null)
            return false;
        TellLearned(added, showNotification, showConsole);
        CreateAbilities();
        owner.MarkResetStatus();
        AutoAddShortcut(added);
        owner.Research.AbilityLearned(added.ID);
        return true;
    }

    private void TellLearned(AbilityShortcut ability, bool showNotification, bool showConsole)
    {
        var setting = ability.Setting;
        if (showNotification)
            OwnOrDefault.Of(setting.ownNotifications, setting.abilityLearned, Tarv.InventorySettings.notifications.abilityLearned).Show(owner, ability);
        if (showConsole && Tarv.ConsoleSettings.displayLearning)
            OwnOrDefault.Of(setting.ownConsoleLearning, setting.consoleLearning, Tarv.ConsoleSettings.learnAbility).PrintLearnRange(owner, ability);
    }

    public bool Forget(int id, bool showNotification = false, bool showConsole = false)
    {
        if (learned.Forget(id) is not { } ability)
            return false;
        CreateAbilities();
        owner.MarkResetStatus();
        var setting = ability.Setting;
        if (showNotification)
            OwnOrDefault.Of(setting.ownNotifications, setting.abilityForgotten, Tarv.InventorySettings.notifications.abilityForgotten).Show(owner, ability);
        if (showConsole && Tarv.ConsoleSettings.displayForgetting)
            OwnOrDefault.Of(setting.ownConsoleForgetting, setting.consoleForgetting, Tarv.ConsoleSettings.forgetAbility).PrintForgetRange(owner, ability);
        return true;
    }

    public bool HasLearned(int id, int level) => GetLearned(id)?.Level >= level;

    public AbilityShortcut? GetLearned(int id) => learned.Get(id);

    public void UpdateClassAbility()
    {
        if (HasClassAbility() || Tarv.Classes.Get(owner.ClassID) is not { useClassAbility: true, classAbility: { } setting })
            return;
        classAbility[owner.ClassID] = setting.GetAbility(AbilityActionType.Ability);
        learned.CheckAddNew(classAbility[owner.ClassID]);
    }

    public AbilityShortcut? GetClassAbility() => classAbility.GetValueOrDefault(owner.ClassID);

    public bool HasClassAbility() => classAbility.ContainsKey(owner.ClassID);
}
