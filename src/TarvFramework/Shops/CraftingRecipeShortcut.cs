/*
 * Lets lists of shortcuts hold a recipe, by storing only its id and a quantity. Prices, portrait
 * and the check for crafting are read from the recipe's definition through the id at each call, so
 * a changed definition takes effect at once.
 */
using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>A recipe that somebody knows, or so many of one that is used up.</summary>
public class CraftingRecipeShortcut : BaseShortcut, IMarkNewContent
{
    private int id;
    private int quantity;

    public CraftingRecipeShortcut() { }

    public CraftingRecipeShortcut(int id, int quantity)
    {
        this.id = id;
        // Needs the id assigned above, because Setting looks the recipe up by it.
        this.quantity = Setting.consume ? quantity : 1;
    }

    public CraftingRecipe Setting => Tarv.CraftingRecipes.Get(id);

    protected override IContentSimple? Shown => Setting;

    public override int ID => id;

    /// <summary>
    /// A recipe that isn't consumed counts as 1, whatever is assigned: setting 5 stores 1.
    /// </summary>
    public override int Quantity { get => Setting.consume ? quantity : 1; set => quantity = Setting.consume ? value : 1; }

    /// <summary>
    /// A negative quantity copies the current one: with 3 of a consumed recipe, −1 gives 3 and 2
    /// gives 2.
    /// </summary>
    public override IShortcut GetCopy(int quantity) => new CraftingRecipeShortcut(id, quantity < 0 ? this.quantity : quantity);

    public override bool IsEqual(IShortcut? shortcut) =>
        shortcut is CraftingRecipeShortcut other && other.id == id && other.quantity == quantity;

    public override int BuyPrice => Setting.price.buyPrice;

    public override int SellPrice => Setting.price.GetSellPrice();

    public override bool IsUseable(UseableIn useIn) => true;

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => Setting.CanCreate(user);

    /// <summary>
    /// Returns true once crafting has been attempted, even if CreateItem reports a failure.
    /// </summary>
    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction)
    {
        if (user == null || !Setting.CanCreate(user))
            return false;
        Setting.CreateItem(user);
        return true;
    }

    public override IPortrait? GetPortrait(int typeID) => Setting.GetPortrait(typeID);

    public override string GetInfo(Combatant? c) => throw new NotImplementedException();

    public override DataObject SaveGame() => throw new NotImplementedException();

    public override void LoadGame(DataObject? data) => throw new NotImplementedException();

    public void UnmarkID(int id) { }

    public bool IsNewContent { get; set; }
}
