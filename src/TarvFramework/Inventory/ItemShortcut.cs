using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A stack of items.</summary>
public class ItemShortcut : IInventoryShortcut
{
    public DataObject? variables;

    public ItemShortcut(int id, int quantity) => (ID, Quantity) = (id, quantity);

    public Item Setting => throw new NotImplementedException();

    public void InitVariables() => throw new NotImplementedException();

    public object? Split => throw new NotImplementedException();

    public InventoryAddType InventoryAddType => throw new NotImplementedException();

    public object? InventorySpace => throw new NotImplementedException();

    public object? Stealable => throw new NotImplementedException();

    public object? Sellable => throw new NotImplementedException();

    public bool MarkFirstAdd => throw new NotImplementedException();

    public bool MarkEachAdd => throw new NotImplementedException();

    public bool MarkEachChange => throw new NotImplementedException();

    public bool UnmarkView => throw new NotImplementedException();

    public bool UnmarkSelection => throw new NotImplementedException();

    public bool HasVariables => throw new NotImplementedException();

    public VariableHandler? Variables => throw new NotImplementedException();

    public object? GetCopy(int quantity) => throw new NotImplementedException();

    public bool IsEqual(IShortcut shortcut) => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public IShortcut GetCopy() => throw new NotImplementedException();

    public bool IsEqual() => throw new NotImplementedException();

    public int Quantity { get; set; }

    public int BuyPrice => throw new NotImplementedException();

    public int SellPrice => throw new NotImplementedException();

    public DragInfo GetDrag() => throw new NotImplementedException();

    public string GetLevelUpCostString() => throw new NotImplementedException();

    public bool IsUseable() => throw new NotImplementedException();

    public bool CanUse => throw new NotImplementedException();

    public bool IsDropable => throw new NotImplementedException();

    public bool Use() => throw new NotImplementedException();

    public string GetReuseTimeText() => throw new NotImplementedException();

    public bool TargetEnemy => throw new NotImplementedException();

    public bool GroupTarget => throw new NotImplementedException();

    public List<Combatant> GetPossibleTargets() => throw new NotImplementedException();

    public bool CanTarget() => throw new NotImplementedException();

    public IPortrait? GetPortrait() => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo() => throw new NotImplementedException();

    public int ID { get; set; }

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public void LoadGame() => throw new NotImplementedException();

    public object? GetDrag(object? origin, Combatant user) => throw new NotImplementedException();

    public string GetLevelUpCostString(Combatant combatant) => throw new NotImplementedException();

    public string GetReuseTimeText(Combatant user, int decimals) => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public bool IsUseable(UseableIn useIn) => throw new NotImplementedException();

    public bool Use(Combatant user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public List<Combatant> GetPossibleTargets(Combatant user, bool available) => throw new NotImplementedException();

    public bool CanTarget(Combatant user, Combatant target) => throw new NotImplementedException();

    public object? GetPortrait(int typeID) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void UnmarkID(int id) => throw new NotImplementedException();

    public bool IsNewContent => throw new NotImplementedException();
}

public interface IInventoryShortcut : IShortcut, IContent, IContentSimple, ISaveData, CoreIShortcut, IMarkNewContent
{
    // TODO which type has the result?
    object? Split { get; }

    InventoryAddType InventoryAddType { get; }

    // TODO which type has the result?
    object? InventorySpace { get; }

    // TODO which type has the result?
    object? Stealable { get; }

    // TODO which type has the result?
    object? Sellable { get; }

    bool MarkFirstAdd { get; }

    bool MarkEachAdd { get; }

    bool MarkEachChange { get; }

    bool UnmarkView { get; }

    bool UnmarkSelection { get; }

    bool HasVariables { get; }

    VariableHandler? Variables { get; }
}
