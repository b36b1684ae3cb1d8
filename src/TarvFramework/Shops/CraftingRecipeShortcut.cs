using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class CraftingRecipeShortcut : IShortcut, IContent, IContentSimple, ISaveData, CoreIShortcut, IMarkNewContent
{
    public int id; // TODO which kind of data?
    public int quantity;
    public CraftingRecipe? recipe;
    public bool isNewContent;

    public object? GetCopy(int quantity) => throw new NotImplementedException();

    public bool IsEqual(IShortcut shortcut) => throw new NotImplementedException();

    public int Quantity => throw new NotImplementedException();

    public int BuyPrice => throw new NotImplementedException();

    public int SellPrice => throw new NotImplementedException();

    public object? GetDrag(object? origin, Combatant user) => throw new NotImplementedException();

    public string GetLevelUpCostString(Combatant combatant) => throw new NotImplementedException();

    public string GetReuseTimeText(Combatant user, int decimals) => throw new NotImplementedException();

    public bool IsUseable(UseableIn useIn) => throw new NotImplementedException();

    public bool CanUse => throw new NotImplementedException();

    public bool IsDropable => throw new NotImplementedException();

    public bool Use(Combatant user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public bool TargetEnemy => throw new NotImplementedException();

    public bool GroupTarget => throw new NotImplementedException();

    public bool CanTarget(Combatant user, Combatant target) => throw new NotImplementedException();

    public List<Combatant> GetPossibleTargets(Combatant user, bool available) => throw new NotImplementedException();

    public object? GetPortrait(int typeID) => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public void UnmarkID(int id) => throw new NotImplementedException();

    public bool IsNewContent => throw new NotImplementedException();

    public IShortcut GetCopy() => throw new NotImplementedException();

    public bool IsEqual() => throw new NotImplementedException();

    public DragInfo GetDrag() => throw new NotImplementedException();

    public string GetLevelUpCostString() => throw new NotImplementedException();

    public bool IsUseable() => throw new NotImplementedException();

    public bool Use() => throw new NotImplementedException();

    public string GetReuseTimeText() => throw new NotImplementedException();

    public List<Combatant> GetPossibleTargets() => throw new NotImplementedException();

    public bool CanTarget() => throw new NotImplementedException();

    public IPortrait? GetPortrait() => throw new NotImplementedException();

    public string GetInfo() => throw new NotImplementedException();

    public void LoadGame() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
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
