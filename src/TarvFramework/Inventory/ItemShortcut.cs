/*
 * Holds an item's index, quantity and variables, and looks up everything else about the item in
 * its Setting, found by that index. CanUse decides whether a combatant may use the item now, with
 * GetActionCost supplying the price in action time or turn actions. Use and AutoUse both start
 * from CanUse, then queue an ItemAction on the user; Use can instead apply the item at once.
 * SaveGame and LoadGame write and read the stack's own values, while the Setting decides how its
 * variables are handled.
 */
using System.Collections.Generic;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>A stack of items.</summary>
public class ItemShortcut : InventoryStack
{
    private int id;

    public ItemShortcut() { }

    public ItemShortcut(int id, int quantity)
    {
        (this.id, Quantity) = (id, quantity);
        // Needs the index assigned above, because InitVariables reads the Setting that belongs to
        // it.
        InitVariables();
    }

    /// <summary>
    /// Looked up on each access instead of being stored, so it follows the index when LoadGame
    /// replaces it.
    /// </summary>
    public Item Setting => Tarv.Items.Get(id);

    /// <summary>Gives this stack the variables that <see cref="Item.variableChanges"/> defines.</summary>
    public override void InitVariables()
    {
        if (Setting.variableChanges.HasChanges)
            Setting.variableChanges.SetVariables(Variables);
    }

    public override InventoryAddType InventoryAddType =>
        Setting.overrideInventoryAddType ? Setting.inventoryAddType : Tarv.InventorySettings.itemAddType;

    public override bool Sellable => Setting.price.sellable;

    public override MarkNewContent MarkRule => MarkNewContent.Item;

    public override BaseItem Definition => Setting;

    public override int ID => id;

    protected override InventoryStack MakeEmpty() => new ItemShortcut();

    /// <summary>
    /// Quantity is left out of the comparison: 3 and 10 of item 5 are equal as long as their
    /// variables match.
    /// </summary>
    public override bool IsEqual(IShortcut? shortcut) => shortcut is ItemShortcut other && other.id == id && HasSameVariables(other);

    public override int BuyPrice => Setting.price.buyPrice;

    public override int SellPrice => Setting.price.GetSellPrice();

    public override bool IsUseable(UseableIn useIn) => Setting.IsUseable(useIn);

    /// <summary>
    /// Without checkTime, the action cost is not compared with what the user has left, but the
    /// other conditions still apply.
    /// </summary>
    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts)
    {
        if (user == null || user.Actions.BlockActionUse || user.Battle.DelayTime > 0)
            return false;
        var setting = Setting;
        // An item for Both passes anywhere; otherwise the value must be Battle during a battle and
        // Field outside one. A missing requirement counts as fulfilled, since null is not false.
        return (setting.useableIn == UseableIn.Both || setting.useableIn == (user.Battle.InBattle ? UseableIn.Battle : UseableIn.Field))
            && !user.Status.IsItemUseBlocked(id, setting.itemType)
            && (!checkTime || user.Battle.CanUse(GetActionCost(user)))
            && (!setting.useRequirements || setting.requirement?.Check(user) != false)
            && !user.Battle.IsReuseBlocked(UseBlockType.Item, id);
    }

    /// <summary>
    /// The cost depends on the running battle system, tested in the order active time, turn based,
    /// phase. With none of them it is 0. In active time, an item that ends the turn costs the whole
    /// actionBorder.
    /// </summary>
    public float GetActionCost(Combatant user)
    {
        var (battle, systems, setting) = (Tarv.Battle, Tarv.BattleSystem, Setting);
        if (battle.IsActiveTime)
            return systems.activeTime.itemEndTurn ? systems.activeTime.actionBorder : systems.activeTime.itemTimebarUse;
        if (battle.IsTurnBased)
            return GetCost(setting.ownTurnActionCost ? setting.turnActionCostSetting : null, systems.turnBased.actionsPerTurn);
        return battle.IsPhase ? GetCost(setting.ownPhaseActionCost ? setting.phaseActionCostSetting : null, systems.phase.actionsPerTurn) : 0;

        // The item's own cost comes first; the general settings are consulted only when it is
        // null.
        float GetCost(ActionCost? own, ActionsPerTurnSettings general) =>
            (own ?? OwnOrDefault.Of(general.ownItemCost, general.defaultItemCostSetting, general.defaultActionCostSetting))
                .GetCost(user, null, SelectedData);
    }

    /// <summary>Lets formulas and status changes find this item, under the key "action".</summary>
    private SelectedDataHandler SelectedData => new(SelectedDataHelper.Action, this);

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction)
    {
        // The last item may have been used up while the player was choosing a target.
        if (user == null || !CanUse(user, checkTime: true, checkUseCosts: false) || !user.Inventory.Has(this, 1))
            return false;
        var setting = Setting;
        // Must come before the count is tested, so that a list left empty by this check also ends
        // the use.
        setting.targetSettings.CheckTargets(user, targets);
        if (targets.Count == 0)
            return false;
        // A queued action has not taken effect when this method returns, so true means only that
        // the use was accepted. The other branch applies and consumes the item immediately.
        if (useAction)
        {
            var action = new ItemAction(user, this);
            setting.targetSettings.SetTargets(action, user, targets);
            user.Actions.Add(action);
        }
        else
            setting.Use(this, user, targets, animate: true, doConsume: true, null, SelectedData);
        return true;
    }

    /// <summary>
    /// Uses the item on automatically chosen targets, or without a target. Returns false if the combatant can't use it now.
    /// </summary>
    public bool AutoUse(Combatant user)
    {
        if (!CanUse(user, checkTime: true, checkUseCosts: false))
            return false;
        var action = new ItemAction(user, this);
        // The target is set before the action is queued, so the queue receives it complete.
        action.SetRandomTarget();
        user.Actions.Add(action);
        return true;
    }

    /// <summary>Whether the item is used on the combatant for whom the menu is open, without asking for a target.</summary>
    public bool OnScreenCombatant => Setting.ownSelection && Setting.useScreenCombatant;

    public void CallCombatantSelection(BaseMenuPart parent, bool useAction) =>
        Tarv.CombatantSelections.Get(Setting.ownSelection ? Setting.selectionID : Tarv.MenuSettings.comItemID).ShowUse(this, parent, useAction);

    public override string GetReuseTimeText(Combatant user, int decimals) => user.Battle.GetReuseTimeText(UseBlockType.Item, id, decimals);

    public override bool TargetEnemy() => Setting.targetSettings.TargetEnemy;

    public override bool GroupTarget() => Setting.targetSettings.GroupTarget;

    public override List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available) =>
        Setting.targetSettings.GetPossibleTargets(user, available);

    public bool HasPossibleTargets(Combatant user, List<Combatant>? available) => Setting.targetSettings.HasPossibleTargets(user, available);

    public override bool CanTarget(Combatant? user, Combatant? target) => user != null && Setting.targetSettings.CanTarget(user, target);

    public override IPortrait? GetPortrait(int typeID) => Setting.GetPortrait(typeID);

    public override string GetInfo(Combatant? c) => Tarv.InventorySettings.quantityText.GetItemText(this);

    public override DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("id", id);
        data.Set("quantity", Quantity);
        data.Set("isNewContent", IsNewContent);
        // The stored type follows the class name, so renaming the class changes what is written to
        // saved games.
        data.Set(DataSerializer.TYPE, nameof(ItemShortcut));
        SaveVariables(data, Setting.variableSave);
        return data;
    }

    public override void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        // The index has to be read first, because the Setting used for loading the variables
        // depends on it. Values missing from the data keep what the stack already has.
        data.Get("id", ref id);
        Quantity = data.Get("quantity", Quantity);
        IsNewContent = data.Get("isNewContent", IsNewContent);
        LoadVariables(data, Setting.variableSave, Setting.variableUseWhenLoading);
    }
}
