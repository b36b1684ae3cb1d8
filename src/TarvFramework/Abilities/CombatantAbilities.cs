using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// All abilities of a combatant: base attacks, learned and temporary abilities, and those from equipment, class and group.
/// </summary>
public partial class CombatantAbilities : ISaveData
{
    private readonly Combatant owner;

    // The combatant's own attacks. They are kept while a weapon's attacks replace them.
    private AbilityShortcut[] attack;
    private AbilityShortcut counter;

    /// <summary>
    /// The abilities that the combatant's present and former classes give, by the ids of the
    /// classes. Those of former classes keep their levels.
    /// </summary>
    private readonly Dictionary<int, AbilityShortcut> classAbility = [];

    private readonly LearnedAbilities learned;
    private readonly List<EquipAbilityShortcut> equip = [];
    private readonly List<AbilityShortcut> temporary = [];

    // The abilities from all sources, by where they can be used. These lists are replaced, not
    // changed, since other code may be looping over them.
    private List<AbilityShortcut> passive = [];
    private List<AbilityShortcut> both = [];
    private List<AbilityShortcut> field = [];
    private List<AbilityShortcut> battle = [];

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

    /// <summary>The id of the ability that the combatant's last action used; −1 if the action used none.</summary>
    public int LastAbilityID { get; set; } = -1;

    public void FireChanged() => AbilitiesChanged.Tell(owner, static (changed, combatant) => changed(combatant));

    /// <summary>Collects the abilities from all sources again. Has to be called after each change to one of the sources.</summary>
    public void CreateAbilities()
    {
        both = Gather(UseableIn.Both);
        field = Gather(UseableIn.Field);
        battle = Gather(UseableIn.Battle);
        var before = passive;
        passive = Gather(UseableIn.None);
        if (owner.Status.IsInitialized && !owner.IsLoading)
        {
            // Removes the old effects before the new ones are added. An old status effect could otherwise
            // prevent a new ability from adding the same effect.
            foreach (var gone in before)
                if (!passive.Contains(gone))
                    gone.RemoveStartEffects(owner);
            SetStartEffects();
        }
        FireChanged();
        owner.FireChanged();
    }

    /// <summary>
    /// Returns the abilities for a kind of use, the learned ones first. If a learned ability also comes from
    /// another source, it is listed once, with the higher level.
    /// </summary>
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
            // If another source gives a learned ability at a higher level, that level replaces the learned one. Only learned abilities are
            // compared, so an ability that both equipment and the group give is listed twice.
            var place = list.FindIndex(0, own, known => known.ID == ability.ID);
            if (place < 0)
                list.Add(ability);
            else if (list[place].Level < ability.Level)
                list[place] = ability;
        }
    }

    private void AutoAddShortcut(AbilityShortcut ability)
    {
        // A game that is being loaded already contains the slots as the player has arranged them.
        if (owner.IsLoading)
            return;
        owner.Shortcuts.AutoAdd(owner, ability);
        owner.Group.Shortcuts.AutoAdd(owner, ability);
    }

    /// <summary>
    /// Updates the combatant's abilities. Called when a group's abilities have changed, or when the combatant has changed groups.
    /// <paramref name="group"/> is null if the combatant has no group now.
    /// </summary>
    public void GroupAbilitiesChanged(Group? group)
    {
        // Returns before owner.Group is read, since reading it would create a new group.
        if (group == null)
            return;
        if (group == owner.Group)
        {
            CreateAbilities();
            // A combatant who is still being created has no bonuses to recalculate yet.
            if (owner.Status.IsInitialized)
                owner.MarkResetStatus();
        }
        else
            group.Abilities.Changed -= GroupAbilitiesChanged;
    }

    /// <summary>Learns an ability. Returns false if the combatant already knows it at this level or a higher one.</summary>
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

    /// <summary>Gives the combatant the ability of the current class, if the class has one and the combatant doesn't have it yet.</summary>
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
