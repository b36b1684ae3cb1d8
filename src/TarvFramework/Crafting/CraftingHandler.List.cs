using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

// The crafting list, to which the player moves ingredients from the inventory. Unused ingredients usually return there.
public partial class CraftingHandler
{
    private readonly List<IShortcut> items = [];

    public event Notify? CraftingListChanged;

    public void FireCraftingListChanged() => CraftingListChanged.Tell();

    public List<IShortcut> GetItemList() => [.. items];

    /// <summary>
    /// Adds a stack to the crafting list, and always returns true. The caller has to remove it from the inventory. The flags have
    /// no effect: they are here only because the delegate <see cref="AddQuantity"/> has them.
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

    /// <summary>
    /// Crafts with the ingredients in the crafting list: one recipe or as many as possible, depending on
    /// <paramref name="type"/>. Then empties the list.
    /// </summary>
    /// <param name="consumeUnused">Whether ingredients that no recipe has used are lost. Otherwise they return to the inventory.</param>
    /// <param name="onlyKnownRecipes">Whether only known recipes are tried. Otherwise unknown ones can
    /// also succeed, and are then learned.</param>
    public void CreateItemList(Combatant? combatant, CraftingListCreationType type, bool consumeUnused = false, bool onlyKnownRecipes = false)
    {
        while (CreateFirst(combatant, type, onlyKnownRecipes) && type == CraftingListCreationType.Multi) { }
        if (consumeUnused)
            DropItemList();
        else
            ClearItemList();
    }

    /// <returns>Whether the ingredients in the list were enough to try a recipe. True even if crafting has then failed by chance.</returns>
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

    /// <summary>
    /// Returns all recipes, even those that the player doesn't know. A recipe that is used up by crafting
    /// is included only if the inventory contains it.
    /// </summary>
    private List<CraftingRecipe> GetPossibleRecipes() =>
        [.. Tarv.CraftingRecipes.data.Where(recipe => !recipe.consume || HasRecipe(recipe.ID, 1))];
}
