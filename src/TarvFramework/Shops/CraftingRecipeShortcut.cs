using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class CraftingRecipeShortcut : BaseShortcut, IMarkNewContent
{
    public CraftingRecipeShortcut() { }

    public CraftingRecipeShortcut(int id, int quantity) => throw new NotImplementedException();

    public CraftingRecipe Setting => throw new NotImplementedException();

    protected override IContentSimple? Shown => Setting;

    public override int ID => throw new NotImplementedException();

    public override int Quantity { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public override bool IsUseable(UseableIn useIn) => true;

    public override IShortcut GetCopy(int quantity) => throw new NotImplementedException();

    public override bool IsEqual(IShortcut? shortcut) => throw new NotImplementedException();

    public override int BuyPrice => throw new NotImplementedException();

    public override int SellPrice => throw new NotImplementedException();

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => throw new NotImplementedException();

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public override IPortrait? GetPortrait(int typeID) => throw new NotImplementedException();

    public override string GetInfo(Combatant? c) => throw new NotImplementedException();

    public override DataObject SaveGame() => throw new NotImplementedException();

    public override void LoadGame(DataObject? data) => throw new NotImplementedException();

    public void UnmarkID(int id) { }

    public bool IsNewContent { get; set; }
}

public class CraftingHandler : ISaveData
{
    public void AddRecipe(Type id, int quantity, bool notification, bool console) => throw new NotImplementedException();

    public void RemoveRecipe(Type id, int quantity, bool notification, bool console) => throw new NotImplementedException();

    public void AddCraftingType(Type id, BattleMenuItem parent, int quantity, bool notification, bool console) => throw new NotImplementedException();

    public bool HasRecipe(Type id, int quantity) => throw new NotImplementedException();

    public bool HasNewTypes(BattleMenuItem parent, List<Type> ids) => throw new NotImplementedException();

    public List<int> GetTypes(Type id) => throw new NotImplementedException();

    public bool IsEmpty => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public bool MarkDataChanged(bool changed) => throw new NotImplementedException();

    public bool AddItem => throw new NotImplementedException();

    public void RemoveItem(IShortcut shortcut) => throw new NotImplementedException();

    public List<object> GetItemList() => throw new NotImplementedException();

    public void ClearItemList() => throw new NotImplementedException();

    public List<object> CreateItemList(Combatant combatant, CraftingListCreationType craftingListCreationType, bool consumeUnused, bool onlyKnownRecipes) => throw new NotImplementedException();

    public void FireCraftingListChanged() => throw new NotImplementedException();

    public bool HasSellable(List<int> none) => throw new NotImplementedException();

    public void LoadGame() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
