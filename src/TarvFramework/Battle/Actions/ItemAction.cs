using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>An action that uses an item. It can't be performed any more if somebody else has used the last one meanwhile.</summary>
public class ItemAction : TargetedAction
{
    /// <summary>Whether the action's user had the item when the action was created. AIs can use items that they never had.</summary>
    private readonly bool wasOwned;
    private bool isGone;

    public ItemAction(Combatant? user, ItemShortcut item) : base(user)
    {
        Item = item;
        TargetDead = (GetUsedAbility() ?? Targets).isDead;
        targetRaycast = Targets.targetRaycast;
        if (user == null)
            return;
        ActionCost = item.GetActionCost(user);
        wasOwned = IsOwnedBy(user);
    }

    private bool IsOwnedBy(Combatant user) => user.Inventory.Items.Has(Item.ID, 1);

    /// <summary>
    /// Returns whether the user has lost the item since the action was chosen, for example because somebody else used the last
    /// one. False if this action itself has used up the item.
    /// </summary>
    private bool IsGone(Combatant user) => isGone |= wasOwned && !ConsumeDone && !IsOwnedBy(user);

    /// <summary>
    /// Returns the target settings of the ability that the item uses, or null if it uses none. They decide whether the dead can be targets.
    /// </summary>
    private TargetSettings? GetUsedAbility() => Item.Setting is { itemAbility: ItemAbilityType.Use } setting
        ? new AbilityShortcut(setting.useAbilityID, setting.abilityLevel, AbilityActionType.Ability).GetActiveLevel()?.targetSettings : null;

    public ItemShortcut Item { get; }

    public override IShortcut? Shortcut => Item;

    protected override TargetSettings Targets => Item.Setting.targetSettings;

    public override bool IsType(ActionType type) => type == ActionType.Item;

    public override bool CanUse() =>
        User is { Dead: false } && !IsGone(User) && Item.CanUse(User, checkTime: false, checkUseCosts: false) && (TargetNone() || target is { Count: > 0 });

    public override void ConsumeCosts()
    {
        if (User != null && !IsGone(User))
            Item.Setting.Consume(User, Item);
        base.ConsumeCosts();
    }

    public override void ActionAdded()
    {
        var setting = Item.Setting;
        Print(setting.ownConsoleAddAction, setting.consoleAddAction, Tarv.ConsoleSettings.actionAddItem);
    }

    protected override void ActionStartSetup()
    {
        if (Tarv.BattleTexts.showInfo)
            Tarv.BattleTexts.itemInfo.Show(User!, GetName());
        var setting = Item.Setting;
        Print(setting.ownConsoleAction, setting.consoleAction, Tarv.ConsoleSettings.actionItem);
        target = Widen(target ?? [], AffectRangeType.Execution);
        if (!setting.animate)
            return;
        foreach (var entry in setting.animation)
            entry.GetEvent(events!, User!);
    }

    protected override void Use(Combatant user, List<Combatant> targets, float damageFactor, bool animate)
    {
        if (!IsGone(user))
            Item.Setting.Use(Item, user, targets, animate, !ConsumeDone, this, damageFactor, damageMultiplier, Variables, SelectedData);
    }

    protected override void ActionEndSetup()
    {
        User!.Abilities.LastAbilityID = -1;
        // No turns pass outside battles, so an item that is blocked for some turns would stay blocked.
        if (User.Battle.InBattle || Item.Setting.reuseType != EndAfter.Turn)
            Item.Setting.SetReuseAfter(User, SelectedData);
    }

    public override bool CheckDamageDealer(DamageDealer damageDealer) => Array.IndexOf(damageDealer.itemID, Item.ID) >= 0;

    public override string[] GetActivationTags() => Item.Setting.activationTags;

    public override DamageDealerActivation? GetDamageDealerActivation() => Item.Setting.ddActivation;
}
