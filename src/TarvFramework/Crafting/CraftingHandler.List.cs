using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

// The crafting list, in which the player gathers ingredients. They leave the inventory, and return there unless a recipe uses them up.
public partial class CraftingHandler
{
    private readonly List<IShortcut> items = [];

    public event Notify? CraftingListChanged;

    public void FireCraftingListChanged() => CraftingListChanged.Tell();

    public List<IShortcut> GetItemList() => [.. items];

    /// <summary>
    /// Adds something to the crafting list, and always returns true. The flags have no effect: they only
    /// match the delegate <see cref="AddQuantity"/>.
    /// </summary>
    public bool AddItem(IShortcut shortcut, bool showNotification = false, bool showConsole = false, bool markNewContent = false)
    {
        ShortcutHelper.Add(items, shortcut, true);
        FireCraftingListChanged();
        return true;
    }

    public void RemoveItem(IShortcut shortcut)
    {
        if (!items.Remove(shortcut))
            return;
        inventory.Return(shortcut);
        FireCraftingListChanged();
    }

    public void ClearItemList()
    {
        var returned = GetItemList();
        items.Clear();
        foreach (var shortcut in returned)
            inventory.Return(shortcut);
        FireCraftingListChanged();
    }

    private void DropItemList()
    {
        items.Clear();
        FireCraftingListChanged();
    }

    /// <summary>Crafts with the ingredients in the crafting list, once or as often as possible. Then empties the list.</summary>
    /// <param name="consumeUnused">Whether ingredients that no recipe has used are lost, instead of returning to the inventory.</param>
    /// <param name="onlyKnownRecipes">Whether only known recipes are tried. Otherwise an unknown one is learned if it succeeds.</param>
    public void CreateItemList(Combatant? combatant, CraftingListCreationType type, bool consumeUnused = false, bool onlyKnownRecipes = false)
    {
        while (CreateFirst(combatant, type, onlyKnownRecipes) && type == CraftingListCreationType.Multi) { }
        if (consumeUnused)
            DropItemList();
        else
            ClearItemList();
    }

    /// <returns>Whether the list contained the ingredients of a recipe. True even if crafting has failed.</returns>
    private bool CreateFirst(Combatant? combatant, CraftingListCreationType type, bool onlyKnownRecipes)
    {
        var recipe = (onlyKnownRecipes ? GetRecipesByType().ConvertAll(static known => known.Setting) : GetPossibleRecipes())
            .Find(recipe => recipe.CanCreate(combatant, items, type));
        if (recipe == null)
            return false;
        var isNew = !HasRecipe(recipe.ID, 1);
        if (recipe.CreateItem(combatant, items, type) && isNew)
            AddRecipe(recipe.ID, showNotification: true, showConsole: true);
        return true;
    }

    /// <summary>Returns all recipes that can be tried. Recipes that are used up by crafting must be in the inventory.</summary>
    private List<CraftingRecipe> GetPossibleRecipes() =>
        [.. Tarv.CraftingRecipes.data.Where(recipe => !recipe.consume || HasRecipe(recipe.ID, 1))];
}
