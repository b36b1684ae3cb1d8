using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>An action that uses an ability, which can also be a base attack or a counter attack.</summary>
public class AbilityAction : TargetedAction
{
    /// <summary>Whether the action's user can move while casting.</summary>
    public bool castMove = true;

    /// <summary>How long the action's user has been casting, in seconds; −2 before casting begins.</summary>
    public float castTime = -2;

    /// <summary>How long casting takes in all, in seconds; −1 before casting begins.</summary>
    public float castTimeMax = -1;

    /// <summary>Whether casting is complete.</summary>
    public bool casted;

    /// <summary>
    /// Whether the ability has gained experience from this action. Each action gives experience only once, however often it hits.
    /// </summary>
    private bool experienceGained;

    public AbilityAction(Combatant? user, AbilityShortcut ability) : base(user)
    {
        Ability = ability;
        if (Level is not { } level)
            return;
        TargetDead = level.targetSettings.isDead;
        targetRaycast = level.targetSettings.targetRaycast;
        if (IsType(ActionType.CounterAttack))
            StrikesBack = true;
        else if (user != null)
            ActionCost = level.GetActionCost(user, Variables, SelectedData);
    }

    /// <summary>
    /// Called when the combatant chooses this action. If the action is a counter attack, gives it the usual cost. Counter
    /// attacks are free only if an attack has triggered them.
    /// </summary>
    internal void ChooseCounter()
    {
        if (!StrikesBack)
            return;
        StrikesBack = false;
        ActionCost = Level?.GetActionCost(User!, Variables, SelectedData) ?? 0;
    }

    public AbilityShortcut Ability { get; }

    public override IShortcut? Shortcut => Ability;

    private ActiveAbility? Level => Ability.GetActiveLevel();

    protected override TargetSettings? Targets => Level?.targetSettings;

    public override bool IsType(ActionType type) => type == Ability.Type switch
    {
        AbilityActionType.BaseAttack => ActionType.Attack,
        AbilityActionType.CounterAttack => ActionType.CounterAttack,
        _ => ActionType.Ability,
    };

    /// <summary>
    /// Returns whether the action's user can perform the action now. The costs don't matter until they have been paid, since they were
    /// checked when the action was chosen. After that, the user must be able to pay them once more.
    /// </summary>
    public override bool CanUse() =>
        User is { Dead: false } && Ability.CanUse(User, checkTime: false, checkUseCosts: ConsumeDone) && (TargetNone() || target is { Count: > 0 });

    public override void ConsumeCosts()
    {
        if (User != null)
            Level?.UseCosts(User, Variables, SelectedData);
        base.ConsumeCosts();
    }

    #region Casting

    public override bool IsCastingAbility()
    {
        if (casted || User == null || Level is not { } level || Ability.GetCastTime(User) is not (> 0 and var seconds))
            return false;
        (castTime, castTimeMax, castMove) = (0, seconds, level.castMove);
        Tarv.Battle.Actions.AddCasting(this);
        User.Actions.CastAbility(this);
        var setting = Ability.Setting;
        Print(setting.ownConsoleCast, setting.consoleCast, Tarv.ConsoleSettings.actionCast);
        return true;
    }

    /// <summary>Cancels casting if the ability allows it. Returns false if it doesn't, or if casting has only just begun or is complete.</summary>
    public override bool CancelAbilityCast()
    {
        if (casted || castTime <= 0 || Level is not { cancelable: true })
            return false;
        Tarv.Battle.Actions.RemoveCasting(this);
        var setting = Ability.Setting;
        Print(setting.ownConsoleCastCancel, setting.consoleCastCancel, Tarv.ConsoleSettings.actionCastCancel);
        return true;
    }

    #endregion

    public override void ActionAdded()
    {
        var setting = Ability.Setting;
        Print(setting.ownConsoleAddAction, setting.consoleAddAction, Tarv.ConsoleSettings.actionAddAbility);
    }

    protected override void ActionStartSetup()
    {
        if (Tarv.BattleTexts is { showInfo: true } texts)
            (Ability.Type switch
            {
                AbilityActionType.BaseAttack => texts.attackInfo,
                AbilityActionType.CounterAttack => texts.counterInfo,
                _ => texts.abilityInfo,
            }).Show(User!, GetName());
        var setting = Ability.Setting;
        Print(setting.ownConsoleAction, setting.consoleAction, Tarv.ConsoleSettings.actionAbility);
        if (Level is not { } level)
            return;
        target = Widen(target ?? [], AffectRangeType.Execution);
        // Costs that aren't paid here are paid when the ability's effect is calculated. Without targets, that never happens.
        if (level.autoConsumeType == UseCostAutoConsumeType.Always
            || level.autoConsumeType == UseCostAutoConsumeType.WithoutTargets && target.Count == 0)
            ConsumeCosts();
        level.GetAnimations(events!, User!);
    }

    protected override void Use(Combatant user, List<Combatant> targets, float damageFactor, bool animate)
    {
        Ability.Setting.Use(
            user, targets, animate, this, Ability.Type, doCounter: !IsType(ActionType.CounterAttack), doUseCosts: !ConsumeDone,
            Ability.GetLevel(), damageFactor, damageMultiplier, Variables, SelectedData);
        if (!experienceGained)
            GainExperience(user);
        experienceGained = true;
    }

    private void GainExperience(Combatant user)
    {
        if (user.Abilities.CanGetUseExperience(Ability))
            Ability.UsesExperience(user, 1);
        // Base attacks and counter attacks also give experience to the user's weapons. Other abilities don't.
        if (IsType(ActionType.Ability))
            return;
        for (var part = 0; part < Tarv.EquipmentParts.Count; part++)
            user.Equipment[part].Equipment?.UsesExperience(user, 1);
    }

    protected override void ActionEndSetup()
    {
        var user = User!;
        user.Abilities.LastAbilityID = Ability.ID;
        if (IsType(ActionType.Attack))
            user.Abilities.NextBaseAttack();
        // No turns pass outside battles, so an ability that is blocked for a number of turns would stay blocked.
        if (user.Battle.InBattle || Level?.reuseType != EndAfter.Turn)
            Level?.SetReuseAfter(user, Ability.ID, SelectedData);
    }

    public override bool CheckDamageDealer(DamageDealer damageDealer) => Ability.Type switch
    {
        AbilityActionType.BaseAttack => damageDealer.baseAttack,
        AbilityActionType.CounterAttack => damageDealer.counterAttack,
        _ => Array.IndexOf(damageDealer.abilityID, Ability.ID) >= 0,
    };

    public override string[] GetActivationTags() => Level?.activationTags ?? [];

    public override DamageDealerActivation? GetDamageDealerActivation() => Level?.ddActivation;
}
