using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

// The list to craft from. What lies in it has left the inventory, and returns there unless a recipe needs it.
public partial class CraftingHandler
{
    private readonly List<IShortcut> items = [];

    public event Notify? CraftingListChanged;

    public void FireCraftingListChanged() => CraftingListChanged.Tell();

    public List<IShortcut> GetItemList() => [.. items];

    /// <summary>There is room for everything, and the flags change nothing.</summary>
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

    /// <summary>Tries which recipes can be made of the list. What is left returns to the inventory.</summary>
    /// <param name="consumeUnused">What is left is lost.</param>
    /// <param name="onlyKnownRecipes">Otherwise a new one is learned when it succeeds.</param>
    public void CreateItemList(Combatant? combatant, CraftingListCreationType type, bool consumeUnused = false, bool onlyKnownRecipes = false)
    {
        while (CreateFirst(combatant, type, onlyKnownRecipes) && type == CraftingListCreationType.Multi) { }
        if (consumeUnused)
            DropItemList();
        else
            ClearItemList();
    }

    /// <returns>Whether any recipe fitted, be it that it failed.</returns>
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

    /// <summary>One that is used up must be held.</summary>
    private List<CraftingRecipe> GetPossibleRecipes() =>
        [.. Tarv.CraftingRecipes.data.Where(recipe => !recipe.consume || HasRecipe(recipe.ID, 1))];
}
