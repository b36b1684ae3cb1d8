using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>The recipes that an inventory holds, and the list of things that the player puts together to craft from.</summary>
public class CraftingHandler : ISaveData
{
    public CraftingHandler(Inventory inventory) => throw new NotImplementedException();

    public event Notify? CraftingListChanged { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public bool IsEmpty => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void AddRecipe(int id, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void RemoveRecipe(int id, int quantity, bool showNotification, bool showConsole) => throw new NotImplementedException();

    // All recipes of a type; with checkParent, those of its sub types too.

    public void AddCraftingType(
        int typeID, bool checkParent, int quantity, bool showNotification,
        bool showConsole) => throw new NotImplementedException();

    public void RemoveCraftingType(
        int typeID, bool checkParent, int quantity, bool showNotification,
        bool showConsole) => throw new NotImplementedException();

    public bool HasRecipe(int id, int quantity) => throw new NotImplementedException();

    public int GetRecipeQuantity(int id) => throw new NotImplementedException();

    /// <param name="typeID">Below 0 for all.</param>
    public List<CraftingRecipeShortcut> GetRecipesByType(bool checkParent, int typeID) => throw new NotImplementedException();

    public bool HasType(bool checkParent, int typeID, bool checkNewContent) => throw new NotImplementedException();

    public bool HasNewTypes(bool checkParent, List<int> types) => throw new NotImplementedException();

    /// <summary>As <see cref="BaseTreeType.AddTypeToList"/> has them.</summary>
    public List<int> GetTypes(int parentType) => throw new NotImplementedException();

    public bool HasSellable(List<int>? types) => throw new NotImplementedException();

    public void GetSellable(List<ShopWrapperShortcut> list, List<int>? types) => throw new NotImplementedException();

    public void MarkDataChanged(bool fireChanged) => throw new NotImplementedException();

    // The list to craft from. What is on it has left the inventory.

    public List<IShortcut> GetItemList() => throw new NotImplementedException();

    public void AddItem(IShortcut shortcut) => throw new NotImplementedException();

    public void RemoveItem(IShortcut shortcut) => throw new NotImplementedException();

    public void ClearItemList() => throw new NotImplementedException();

    /// <param name="consumeUnused">What no recipe needed is lost.</param>
    public bool CreateItemList(
        Combatant combatant, CraftingListCreationType type, bool consumeUnused,
        bool onlyKnownRecipes) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
