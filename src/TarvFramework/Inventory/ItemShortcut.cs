using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>A stack of items.</summary>
public class ItemShortcut : BaseShortcut, IInventoryShortcut
{
    private int id;
    private VariableHandler? variableHandler;

    public ItemShortcut() { }

    public ItemShortcut(int id, int quantity)
    {
        (this.id, Quantity) = (id, quantity);
        InitVariables();
    }

    public Item Setting => Tarv.Items.Get(id);

    /// <summary>Gives a new stack the variables that its item starts with.</summary>
    public void InitVariables()
    {
        if (Setting.variableChanges.HasChanges)
            Setting.variableChanges.SetVariables(Variables);
    }

    public IInventoryShortcut Split(int newQuantity)
    {
        Quantity -= newQuantity;
        return (IInventoryShortcut)GetCopy(newQuantity);
    }

    public InventoryAddType InventoryAddType =>
        Setting.overrideInventoryAddType ? Setting.inventoryAddType : Tarv.InventorySettings.itemAddType;

    public float InventorySpace => Setting.inventorySpace;

    public bool Stealable => Setting.stealable;

    public bool Sellable => Setting.price.sellable;

    public bool MarkFirstAdd() => MarkNewContent.Item.MarkFirstAdd(this);

    public bool MarkEachAdd() => MarkNewContent.Item.MarkEachAdd(this);

    public bool MarkEachChange() => MarkNewContent.Item.MarkEachChange(this);

    public bool UnmarkView(Combatant owner, int unmarkID) => throw new NotImplementedException();

    public bool UnmarkSelection(Combatant owner, int unmarkID) => throw new NotImplementedException();

    public bool HasVariables => variableHandler != null;

    public VariableHandler Variables => variableHandler ??= new();

    protected override IContentSimple? Shown => Setting;

    public override int ID => id;

    public override int Quantity { get; set; }

    public override IShortcut GetCopy(int quantity)
    {
        var copy = new ItemShortcut { id = id, Quantity = quantity < 0 ? Quantity : quantity, IsNewContent = IsNewContent };
        if (variableHandler != null)
            copy.Variables.LoadGame(variableHandler.SaveGame());
        return copy;
    }

    public override bool IsEqual(IShortcut? shortcut) => shortcut is ItemShortcut other && other.id == id
        && (variableHandler is null or { IsEmpty: true } && other.variableHandler is null or { IsEmpty: true }
            || variableHandler != null && other.variableHandler != null && variableHandler.IsEqual(other.variableHandler));

    public override int BuyPrice => Setting.price.buyPrice;

    public override int SellPrice => Setting.price.GetSellPrice();

    public override bool IsUseable(UseableIn useIn) => Setting.IsUseable(useIn);

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => throw new NotImplementedException();

    public float GetActionCost(Combatant user) => throw new NotImplementedException();

    public override bool IsDropable() => Setting.dropable;

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public override string GetReuseTimeText(Combatant user, int decimals) => user.Battle.GetReuseTimeText(UseBlockType.Item, id, decimals);

    public override bool TargetEnemy() => Setting.targetSettings.TargetEnemy;

    public override bool GroupTarget() => Setting.targetSettings.GroupTarget;

    public override List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available) =>
        Setting.targetSettings.GetPossibleTargets(user, available);

    public override bool CanTarget(Combatant? user, Combatant? target) => user != null && Setting.targetSettings.CanTarget(user, target);

    public override IPortrait? GetPortrait(int typeID) => Setting.GetPortrait(typeID);

    public override string GetInfo(Combatant? c) => Tarv.InventorySettings.quantityText.GetItemText(this);

    public override DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("id", id);
        data.Set("quantity", Quantity);
        data.Set("isNewContent", IsNewContent);
        data.Set(DataSerializer.TYPE, nameof(ItemShortcut));
        if (variableHandler != null && Setting.variableSave)
            data.Set("variables", variableHandler.SaveGame());
        return data;
    }

    public override void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        data.Get("id", ref id);
        Quantity = data.Get("quantity", Quantity);
        IsNewContent = data.Get("isNewContent", IsNewContent);
        var saved = Setting.variableSave ? data.GetFile("variables") : null;
        if (saved != null)
        {
            variableHandler = new();
            variableHandler.LoadGame(saved);
        }
        if (saved == null || Setting.variableUseWhenLoading)
            InitVariables();
    }

    public void UnmarkID(int id) { }

    public bool IsNewContent { get; set; }
}
