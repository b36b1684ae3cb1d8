/*
 * Carries out one use of an ability on its user and targets. ActiveAbility.Use creates the value
 * after any reflection-independent setup, has the costs paid if asked to, and calls ChangeUser
 * once. It then calls On for each target, with the user already put in place of a target that
 * reflects, and finally OfferCounters if counters are wanted. The constructor arguments are shared
 * by all these steps, so every formula sees the same variables and selected data.
 */
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>
/// A single use of an ability. Decides for each target whether the ability hits and whether the hit is
/// critical, and then changes the target's status.
/// </summary>
internal readonly struct AbilityUse(
    ActiveAbility active, Combatant user, Ability ability, bool animate, BaseAction? action, AbilityActionType actionType, float damageFactor,
    float damageMultiplier, VariableHandler? localVariables, SelectedDataHandler? selectedData)
{
    /// <summary>
    /// Null if the use isn't animated, so Miss then plays no evade animation and the status changes
    /// get no damage type.
    /// </summary>
    private readonly DamageType? damageType = !animate ? null : Tarv.DamageTypes.Get(
        ability.ownDamageType ? ability.damageTypeID : Tarv.AbilityTypes.Get(ability.abilityType).damageTypeID);

    private ActionResults? Results => action?.results;

    /// <summary>Changes the user's own status. Called once per use, whether or not the targets are hit.</summary>
    public void ChangeUser()
    {
        // This roll is separate from the rolls for the targets. A critical use without a critical
        // change of its own falls back to the normal one.
        var change = active.hasCritical && IsCritical(user) ? active.userCriticalChange ?? active.userChange : active.userChange;
        change.Use(user, user, damageFactor, damageMultiplier, damageType: damageType, localVariables: localVariables, selectedData: selectedData);
    }

    /// <summary>
    /// The order matters: the scan comes first, so it also reaches targets that block or are
    /// missed. A blocked target gets no hit roll, and a dead one that can't be revived is left
    /// unchanged even if the roll succeeds.
    /// </summary>
    public void On(Combatant target)
    {
        if (active.scanTarget && user.IsPlayerControlled() && user.IsEnemy(target))
            Tarv.Game.Bestiary.SetComplete(target, [Tarv.Game.AreaID], active.scanIgnoreNotScanable, active.scanIgnoreNoEntry);
        if (IsBlocked(target))
            UseEffects.Block(target, Results);
        else if (active.useHitChance && !Roll(active.hitChance, target, user.Status.GetHitBonus()))
            Miss(target);
        else if (!target.Dead || Revives(target))
            Hit(target);
    }

    private bool IsBlocked(Combatant target) => actionType == AbilityActionType.Ability
        ? target.Status.IsAbilityChangesBlocked(ability.ID, ability.abilityType) : target.Status.IsAttackChangesBlocked();

    private void Miss(Combatant target)
    {
        if (Results is { } results)
            results.miss++;
        if (Tarv.BattleTexts.useMissNotification && !target.Setting.blockNotificationsMiss)
            UseEffects.ShowText(Tarv.BattleTexts.missTextSettings, target);
        if (damageType is { useEvade: true })
            target.Animations.Play(damageType.evadeAnimationTypeID);
    }

    /// <summary>
    /// A missing chance counts as 0 before the bonus is added: a chance of 80 with a bonus of 15 is
    /// checked as 95, no chance with the same bonus as 15.
    /// </summary>
    private bool Roll(FloatValue? chance, Combatant target, float bonus) => Tarv.GameSettings.CheckRandom(
        (chance?.GetValue(user, target, localVariables, selectedData) ?? 0) + bonus);

    private bool IsCritical(Combatant target) => Roll(active.criticalChance, target, user.Status.GetCriticalBonus());

    private bool Revives(Combatant target) => active.revive && !target.Setting.noRevive;

    private void Hit(Combatant target)
    {
        // On lets a dead target get here only if Revives is true.
        if (target.Dead)
            UseEffects.Revive(target, animate);
        if (actionType == AbilityActionType.Ability)
            target.Status.CheckEffectEndAbility(ability.ID, ability.abilityType);
        else
            target.Status.CheckEffectEndAttack();
        // Without a critical change the normal one is used, but isCritical is still passed on as
        // true.
        var isCritical = active.hasCritical && IsCritical(target);
        (isCritical ? active.targetCriticalChange ?? active.targetChange : active.targetChange).Use(
            user, target, damageFactor, damageMultiplier, Results, isCritical, damageType, localVariables, selectedData);
        ChangeTurn(target);
        if (active.changeClass)
            active.classChange?.Change(target);
        active.stealChance.Steal(user, target, localVariables, selectedData);
    }

    private void ChangeTurn(Combatant target)
    {
        UseEffects.ChangeOrder(target, active.removeTurnOrder, active.orderChange);
        if (active.changeTimebar)
            UseEffects.ChangeTimebar(target, Value(active.timebarChange, target), active.timebarChangeOperator, active.timebarChangeRounding);
        if (active.changeActionsPerTurn)
            UseEffects.ChangeActionsPerTurn(target, active.changeUsedActionsPerTurn, Value(active.actionsPerTurnChange, target),
                active.actionsPerTurnChangeOperator, active.actionsPerTurnChangeRounding);
    }

    private float? Value(FloatValue? change, Combatant target) => change?.GetValue(user, target, localVariables, selectedData);

    /// <summary>
    /// Gives all targets the chance of a counter attack, even if the ability has missed them. In real-time battles the counter
    /// attack follows immediately, otherwise after the action.
    /// </summary>
    public void OfferCounters(List<Combatant> targets)
    {
        foreach (var target in targets)
        {
            // The user can be in the list as a chosen target or after a reflection, and doesn't
            // counter their own ability.
            if (target == user)
                continue;
            // Outside real time, a use without an action offers no counters. The list is checked
            // before UseCounter, so a target already in it isn't asked again.
            if (Tarv.Battle.IsRealTime)
                target.Abilities.UseCounter(user);
            else if (action != null && !action.counter.Contains(target) && target.Abilities.UseCounter(user))
                action.counter.Add(target);
        }
    }
}
