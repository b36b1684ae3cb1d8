using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>A stack of items.</summary>
public class ItemShortcut : BaseShortcut, IInventoryShortcut
{
    private int id;

    public ItemShortcut() { }

    public ItemShortcut(int id, int quantity) => (this.id, Quantity) = (id, quantity);

    public Item Setting => Tarv.Items.Get(id);

    /// <summary>Gives a new stack the variables that its item starts with.</summary>
    public void InitVariables() => throw new NotImplementedException();

    public IInventoryShortcut Split(int newQuantity) => throw new NotImplementedException();

    public InventoryAddType InventoryAddType =>
        Setting.overrideInventoryAddType ? Setting.inventoryAddType : Tarv.InventorySettings.itemAddType;

    public float InventorySpace => Setting.inventorySpace;

    public bool Stealable => Setting.stealable;

    public bool Sellable => Setting.price.sellable;

    public bool MarkFirstAdd() => throw new NotImplementedException();

    public bool MarkEachAdd() => throw new NotImplementedException();

    public bool MarkEachChange() => throw new NotImplementedException();

    public bool UnmarkView(Combatant owner, int unmarkID) => throw new NotImplementedException();

    public bool UnmarkSelection(Combatant owner, int unmarkID) => throw new NotImplementedException();

    public bool HasVariables => throw new NotImplementedException();

    public VariableHandler? Variables => throw new NotImplementedException();

    protected override IContentSimple? Shown => Setting;

    public override int ID => id;

    public override int Quantity { get; set; }

    public override IShortcut GetCopy(int quantity) => throw new NotImplementedException();

    public override bool IsEqual(IShortcut? shortcut) => throw new NotImplementedException();

    public override int BuyPrice => Setting.price.buyPrice;

    public override int SellPrice => Setting.price.GetSellPrice();

    public override bool IsUseable(UseableIn useIn) => Setting.IsUseable(useIn);

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => throw new NotImplementedException();

    public float GetActionCost(Combatant user) => throw new NotImplementedException();

    public override bool IsDropable() => throw new NotImplementedException();

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public override string GetReuseTimeText(Combatant user, int decimals) => throw new NotImplementedException();

    public override bool TargetEnemy() => throw new NotImplementedException();

    public override bool GroupTarget() => throw new NotImplementedException();

    public override List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available) => throw new NotImplementedException();

    public override bool CanTarget(Combatant? user, Combatant? target) => throw new NotImplementedException();

    public override IPortrait? GetPortrait(int typeID) => Setting.GetPortrait(typeID);

    public override string GetInfo(Combatant? c) => throw new NotImplementedException();

    public override DataObject SaveGame() => throw new NotImplementedException();

    public override void LoadGame(DataObject? data) => throw new NotImplementedException();

    public void UnmarkID(int id) { }

    public bool IsNewContent { get; set; }
}
