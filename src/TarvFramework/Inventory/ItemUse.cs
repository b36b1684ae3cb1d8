/*
 * Applies the effects of one item use, split over methods that the item's settings switch on or
 * off. They share the constructor's values, such as the damage factors and local variables, and
 * reassign none of them. On handles a single target and passes it to Change unless the item is
 * blocked or the target stays dead, while UseAbility and Teach take the whole target list.
 * ChangeUser and Give affect the user.
 */
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A single use of an item. Its methods apply the item's effects to the user and the targets.</summary>
internal readonly struct ItemUse(
    Item item, Combatant user, bool animate, BaseAction? action, float damageFactor, float damageMultiplier, VariableHandler? localVariables,
    SelectedDataHandler? selectedData)
{
    /// <summary>
    /// Null without animation. Otherwise the item's own damage type comes before that of its item
    /// type: with ownDamageType on, a damageTypeID of 3 is used even if the item type has 5.
    /// </summary>
    private readonly DamageType? damageType = !animate ? null : Tarv.DamageTypes.Get(
        item.ownDamageType ? item.damageTypeID : Tarv.ItemTypes.Get(item.itemType).damageTypeID);

    public void ChangeUser() =>
        item.userChange.Use(user, user, damageFactor, damageMultiplier, damageType: damageType, localVariables: localVariables, selectedData: selectedData);

    public void On(Combatant target)
    {
        // Scanning comes before the checks below, so it also happens for an enemy that is dead or
        // blocks the item.
        if (item.scanTarget && user.IsPlayerControlled() && user.IsEnemy(target))
            Tarv.Game.Bestiary.SetComplete(target, [Tarv.Game.AreaID], item.scanIgnoreNotScanable, item.scanIgnoreNoEntry);
        // Also true for living targets. Below, it only matters for dead ones, which get no changes
        // without it.
        var revives = item.revive && !target.Setting.noRevive;
        if (target.Status.IsItemChangesBlocked(item.ID, item.itemType))
            UseEffects.Block(target, action?.results);
        else if (!target.Dead || revives)
            Change(target, revives);
    }

    private void Change(Combatant target, bool revives)
    {
        item.targetChange.Use(
            user, target, damageFactor, damageMultiplier, action?.results, damageType: damageType, localVariables: localVariables, selectedData: selectedData);
        target.Status.CheckEffectEndItem(item.ID, item.itemType);
        // Dead is read again after the changes, because revives says nothing about the target's
        // current state. A living target that targetChange has just killed is therefore revived
        // too.
        if (revives && target.Dead)
            UseEffects.Revive(target, animate);
        UseEffects.ChangeOrder(target, item.removeTurnOrder, item.orderChange);
        if (item.changeTimebar)
            UseEffects.ChangeTimebar(target, Value(item.timebarChange, target), item.timebarChangeOperator, item.timebarChangeRounding);
        if (item.changeActionsPerTurn)
            UseEffects.ChangeActionsPerTurn(target, item.changeUsedActionsPerTurn, Value(item.actionsPerTurnChange, target),
                item.actionsPerTurnChangeOperator, item.actionsPerTurnChangeRounding);
        if (item.changeClass)
            item.classChange.Change(target);
        foreach (var change in item.equipmentPartChange)
            change.Use(target);
    }

    private float? Value(FloatValue? change, Combatant target) => change?.GetValue(user, target, localVariables, selectedData);

    /// <summary>
    /// Depending on the item's settings, uses its ability on the targets, or teaches the ability to them or
    /// their groups. Even dead targets learn it.
    /// </summary>
    public void UseAbility(List<Combatant> targets)
    {
        // Use gets the level counted from 0 and Learn gets it as set, so an abilityLevel of 1 is
        // passed as 0 here and as 1 below.
        if (item.itemAbility == ItemAbilityType.Use)
            Tarv.Abilities.Get(item.useAbilityID).Use(
                user, targets, animate, action, item.actionType, doCounter: true, doUseCosts: false, item.abilityLevel - 1, damageFactor, damageMultiplier,
                localVariables, selectedData);
        else if (item.itemAbility == ItemAbilityType.Learn)
            foreach (var target in targets)
                if (item.isGroupAbility)
                    target.Group.Abilities.Learn(item.learnAbilityID, item.abilityLevel, item.abilityShowNotification, item.abilityShowConsole);
                else
                    target.Abilities.Learn(item.learnAbilityID, item.abilityLevel, item.abilityShowNotification, item.abilityShowConsole);
    }

    public void Teach(List<Combatant> targets)
    {
        // Each target's own inventory gets the recipe, but the log belongs to the game, so it is
        // learned once, however many targets there are.
        if (item.learnRecipe)
            foreach (var target in targets)
                target.Inventory.Crafting.AddRecipe(item.recipeID, item.recipeQuantity, item.recipeShowNotification, item.recipeShowConsole);
        if (!item.learnLog)
            return;
        if (item.completeLog)
            Tarv.Game.Logs.Learn(item.logID, item.logShowConsole);
        else
            Tarv.Game.Logs.LearnText(item.logTextID, item.logShowConsole);
    }

    public void Give()
    {
        // The length check also protects the random pick, which would otherwise index an empty
        // array.
        if (!item.addItems || item.items.Length == 0)
            return;
        // The used item may already be gone, so the user gets what it contained even without space in the inventory.
        foreach (var gain in item.addRandomItem ? [item.items[Chance.Int(0, item.items.Length)]] : item.items)
            gain.Give(user.Inventory, item.itemsShowNotification, item.itemsShowConsole);
    }
}
