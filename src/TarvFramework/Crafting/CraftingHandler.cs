using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>The recipes in an inventory, and the crafting list, in which the player gathers ingredients.</summary>
public partial class CraftingHandler(Inventory inventory) : ISaveData
{
    private readonly HeldContent<CraftingRecipeShortcut> recipes = new(
        inventory, ItemDropType.CraftingRecipe, static () => Tarv.CraftingRecipes.Count, static (id, quantity) => new(id, quantity),
        static () => MarkNewContent.CraftingRecipe);

    /// <summary>Whether the inventory contains no recipes.</summary>
    public bool IsEmpty => recipes.IsEmpty;

    /// <summary>Removes all recipes and empties the crafting list. The ingredients in it are lost.</summary>
    public void Clear()
    {
        recipes.Clear();
        if (items.Count > 0)
            DropItemList();
    }

    /// <summary>Removes all recipes. The ingredients in the crafting list return to the inventory.</summary>
    public void ForgetAll()
    {
        ClearItemList();
        recipes.Clear();
    }

    public void AddRecipe(int id, int quantity = 1, bool showNotification = false, bool showConsole = false, bool markNewContent = true) =>
        recipes.Add(id, quantity, showNotification, showConsole, markNewContent);

    public void RemoveRecipe(int id, int quantity = 1, bool showNotification = false, bool showConsole = false) =>
        recipes.Remove(id, quantity, showNotification, showConsole);

    // The next two methods add or remove all recipes of a type. If checkParent is true, the recipes of its subtypes are included.

    public void AddCraftingType(int typeID, bool checkParent = false, int quantity = 1, bool showNotification = false, bool showConsole = false) =>
        recipes.AddType(typeID, checkParent, quantity, showNotification, showConsole);

    public void RemoveCraftingType(int typeID, bool checkParent = false, int quantity = 1, bool showNotification = false, bool showConsole = false) =>
        recipes.RemoveType(typeID, checkParent, quantity, showNotification, showConsole);

    public bool HasRecipe(int id, int quantity) => recipes.Has(id, quantity);

    public int GetRecipeQuantity(int id) => recipes.GetQuantity(id);

    /// <summary>
    /// Adds the recipe with this id to <paramref name="list"/>, as a stack of at most <paramref name="quantity"/> copies.
    /// Adds nothing if the inventory doesn't contain the recipe.
    /// </summary>
    public void GetRecipe(int id, int quantity, List<IShortcut> list) => recipes.Get(id, quantity, list);

    /// <param name="typeID">The type of the recipes; negative for all types.</param>
    public List<CraftingRecipeShortcut> GetRecipesByType(bool checkParent = false, int typeID = -1) => recipes.GetByType(Math.Max(-1, typeID), checkParent);

    /// <param name="typeID">The type of the recipes; −1 for any type.</param>
    public bool HasType(bool checkParent, int typeID, bool checkNewContent = false) =>
        recipes.HasType(typeID, checkParent, checkNewContent);

    /// <summary>
    /// Returns the ids of the recipe types that a menu lists. A type is listed only if the inventory contains
    /// a recipe of this type or of one of its subtypes.
    /// </summary>
    /// <param name="parentType">The type whose menu is open; −1 for the menu of top-level types,
    /// −2 for a menu that lists all types.</param>
    public List<int> GetTypes(int parentType) => recipes.GetTypes(parentType);

    /// <param name="types">The types of recipes to look for; null for all types.</param>
    public bool HasSellable(List<int>? types) => recipes.GetSellable(types).Count > 0;

    /// <summary>Adds the inventory's sellable recipes to a list, at their usual prices.</summary>
    /// <param name="types">The types of the recipes; null for all types.</param>
    public void GetSellable(List<ShopWrapperShortcut> list, List<int>? types) =>
        list.AddRange(recipes.GetSellable(types).ConvertAll(static recipe => new ShopWrapperShortcut(recipe, -1)));

    public DataObject SaveGame()
    {
        var data = new DataObject();
        recipes.Save(data, "craftingRecipes", "addedRecipes", withContent: true);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        Clear();
        if (data == null)
            return;
        // Older saved games contain only the ids of the recipes, without quantities.
        var isOlder = data.TryRead("recipes", out int[]? older);
        recipes.Load(data, "craftingRecipes", "addedRecipes", withContent: !isOlder);
        foreach (var id in older ?? [])
            recipes.Restore(new(id, 1));
    }
}
