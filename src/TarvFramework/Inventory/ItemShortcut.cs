using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A stack of items.</summary>
public class ItemShortcut : BaseShortcut, IInventoryShortcut
{
    private int id;
    private int quantity;

    public ItemShortcut() { }

    public ItemShortcut(int id, int quantity) => (this.id, this.quantity) = (id, quantity);

    public Item Setting => throw new NotImplementedException();

    public void InitVariables() => throw new NotImplementedException();

    public IInventoryShortcut Split(int newQuantity) => throw new NotImplementedException();

    public InventoryAddType InventoryAddType => throw new NotImplementedException();

    public float InventorySpace => throw new NotImplementedException();

    public bool Stealable => throw new NotImplementedException();

    public bool Sellable => throw new NotImplementedException();

    public bool MarkFirstAdd() => throw new NotImplementedException();

    public bool MarkEachAdd() => throw new NotImplementedException();

    public bool MarkEachChange() => throw new NotImplementedException();

    public bool UnmarkView(Combatant owner, int unmarkID) => throw new NotImplementedException();

    public bool UnmarkSelection(Combatant owner, int unmarkID) => throw new NotImplementedException();

    public bool HasVariables => throw new NotImplementedException();

    public VariableHandler? Variables => throw new NotImplementedException();

    protected override IContentSimple? Shown => Setting;

    public override int ID => id;

    public override int Quantity { get => quantity; set => quantity = value; }

    public override IShortcut GetCopy(int quantity) => throw new NotImplementedException();

    public override bool IsEqual(IShortcut? shortcut) => throw new NotImplementedException();

    public override int BuyPrice => throw new NotImplementedException();

    public override int SellPrice => throw new NotImplementedException();

    public override bool IsUseable(UseableIn useIn) => throw new NotImplementedException();

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => throw new NotImplementedException();

    public override bool IsDropable() => throw new NotImplementedException();

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public override string GetReuseTimeText(Combatant user, int decimals) => throw new NotImplementedException();

    public override bool TargetEnemy() => throw new NotImplementedException();

    public override bool GroupTarget() => throw new NotImplementedException();

    public override List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available) => throw new NotImplementedException();

    public override bool CanTarget(Combatant? user, Combatant? target) => throw new NotImplementedException();

    public override IPortrait? GetPortrait(int typeID) => throw new NotImplementedException();

    public override string GetInfo(Combatant? c) => throw new NotImplementedException();

    public override DataObject SaveGame() => throw new NotImplementedException();

    public override void LoadGame(DataObject? data) => throw new NotImplementedException();

    public void UnmarkID(int id) { }

    public bool IsNewContent { get; set; }
}

/// <summary>A stack that an inventory keeps.</summary>
public interface IInventoryShortcut : IShortcut, IMarkNewContent
{
    /// <summary>Takes so many off this stack into a new one.</summary>
    IInventoryShortcut Split(int newQuantity);

    InventoryAddType InventoryAddType { get; }

    /// <summary>What one of them occupies.</summary>
    float InventorySpace { get; }

    bool Stealable { get; }

    bool Sellable { get; }

    // These mark it as new, or clear the mark, if the rules say so, and answer whether they did.

    bool MarkFirstAdd();

    bool MarkEachAdd();

    bool MarkEachChange();

    /// <summary>−1 clears any mark.</summary>
    bool UnmarkView(Combatant owner, int unmarkID);

    bool UnmarkSelection(Combatant owner, int unmarkID);

    bool HasVariables { get; }

    VariableHandler? Variables { get; }
}
