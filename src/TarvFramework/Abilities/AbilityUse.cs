using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>One use of an ability: rolls for each target whether it is hit, and how badly, and changes its status.</summary>
internal readonly struct AbilityUse(
    ActiveAbility active, Combatant user, Ability ability, bool animate, BaseAction? action, AbilityActionType actionType, float damageFactor,
    float damageMultiplier, VariableHandler? localVariables, SelectedDataHandler? selectedData)
{
    private readonly DamageType? damageType = !animate ? null : Tarv.DamageTypes.Get(
        ability.ownDamageType ? ability.damageTypeID : Tarv.AbilityTypes.Get(ability.abilityType).damageTypeID);

    private ActionResults? Results => action?.results;

    /// <summary>Once for the whole use, whatever becomes of the targets.</summary>
    public void ChangeUser()
    {
        var change = active.hasCritical && IsCritical(user) ? active.userCriticalChange ?? active.userChange : active.userChange;
        change.Use(user, user, damageFactor, damageMultiplier, null, false, damageType, localVariables, selectedData);
    }

    public void On(Combatant target)
    {
        if (active.scanTarget && user.IsPlayerControlled() && user.IsEnemy(target))
            Tarv.Game.Bestiary.SetComplete(target, [Tarv.Game.AreaID], active.scanIgnoreNotScanable, active.scanIgnoreNoEntry);
        if (IsBlocked(target))
            Block(target);
        else if (active.useHitChance && !Roll(active.hitChance, target, user.Status.GetHitBonus()))
            Miss(target);
        else if (!target.Dead || Revives(target))
            Hit(target);
    }

    private bool IsBlocked(Combatant target) => actionType == AbilityActionType.Ability
        ? target.Status.IsAbilityChangesBlocked(ability.ID, ability.abilityType) : target.Status.IsAttackChangesBlocked();

    private void Block(Combatant target)
    {
        if (Results is { } results)
            results.block++;
        if (Tarv.BattleTexts.useBlockNotification && !target.Setting.blockNotificationsBlocking)
            ShowText(Tarv.BattleTexts.blockTextSettings, target);
    }

    private void Miss(Combatant target)
    {
        if (Results is { } results)
            results.miss++;
        if (Tarv.BattleTexts.useMissNotification && !target.Setting.blockNotificationsMiss)
            ShowText(Tarv.BattleTexts.missTextSettings, target);
        if (damageType is { useEvade: true })
            target.Animations.Play(damageType.evadeAnimationTypeID);
    }

    private static void ShowText(DisplayTextSettings? text, Combatant target)
    {
        if (text != null && target.SpawnedObject.IsAlive())
            text.ShowText("", target.SpawnedObject);
    }

    private bool Roll(FloatValue? chance, Combatant target, float bonus) => Tarv.GameSettings.CheckRandom(
        (chance?.GetValue(user, target, localVariables, selectedData) ?? 0) + bonus);

    private bool IsCritical(Combatant target) => Roll(active.criticalChance, target, user.Status.GetCriticalBonus());

    private bool Revives(Combatant target) => active.revive && !target.Setting.noRevive;

    private void Hit(Combatant target)
    {
        if (target.Dead)
        {
            target.Dead = false;
            if (animate)
                target.Animations.Play(Tarv.AnimationTypes.reviveID);
        }
        if (actionType == AbilityActionType.Ability)
            target.Status.CheckEffectEndAbility(ability.ID, ability.abilityType);
        else
            target.Status.CheckEffectEndAttack();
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
        var battle = Tarv.Battle;
        if (active.removeTurnOrder)
            battle.RemoveFromOrder(target);
        else if (active.orderChange != 0)
            battle.OrderChange(target, active.orderChange);
        if (active.changeTimebar && battle.IsActiveTime)
            target.Battle.ActionBar = Changed(
                target.Battle.ActionBar, active.timebarChange, target, active.timebarChangeOperator, active.timebarChangeRounding);
        if (!active.changeActionsPerTurn || !battle.IsTurnBased && !battle.IsPhase)
            return;
        var (change, op, rounding) = (active.actionsPerTurnChange, active.actionsPerTurnChangeOperator, active.actionsPerTurnChangeRounding);
        if (active.changeUsedActionsPerTurn)
            target.Battle.UsedActionBar = Changed(target.Battle.UsedActionBar, change, target, op, rounding);
        else
            target.Battle.ActionBar = Changed(target.Battle.ActionBar, change, target, op, rounding);
    }

    private float Changed(float bar, FloatValue? change, Combatant target, FormulaOperator op, Rounding rounding)
    {
        if (change != null)
            ValueHelper.UseOperator(ref bar, change.GetValue(user, target, localVariables, selectedData), op);
        return ValueHelper.GetRounded(bar, rounding);
    }

    /// <summary>Also to those who were missed. In real time they strike back at once, else after the action.</summary>
    public void OfferCounters(List<Combatant> targets)
    {
        foreach (var target in targets)
        {
            if (target == user)
                continue;
            if (Tarv.Battle.IsRealTime)
                target.Abilities.UseCounter(user);
            else if (action != null && !action.counter.Contains(target) && target.Abilities.UseCounter(user))
                action.counter.Add(target);
        }
    }
}
