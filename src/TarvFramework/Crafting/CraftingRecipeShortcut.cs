using System.Collections.Generic;

namespace TarvFramework;

/// <summary>A recipe in an inventory. If crafting uses up the recipe, an inventory can contain it several times.</summary>
public class CraftingRecipeShortcut : HeldShortcut
{
    public CraftingRecipeShortcut() { }

    public CraftingRecipeShortcut(int id, int quantity) : base(id, quantity) { }

    public CraftingRecipe Setting => Tarv.CraftingRecipes.Get(ID);

    protected override IContentSimple? Shown => Setting;

    internal override PriceSettings Price => Setting.price;

    internal override bool IsCounted => Setting.consume;

    internal override bool Exists => DefinitionList.Has(Tarv.CraftingRecipes.data, ID);

    internal override void Tell(int quantity, bool isAdded, bool showNotification, bool showConsole)
    {
        var (recipe, leader) = (Setting, Tarv.Game.ActiveGroup.Leader);
        if (showNotification)
            (isAdded ? recipe.Learned : recipe.Forgotten).Show(leader, recipe, quantity);
        if (showConsole && leader != null)
            recipe.Print(leader, quantity, isAdded);
    }

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => Setting.CanCreate(user);

    /// <summary>Crafts with ingredients from the user's inventory.</summary>
    /// <returns>Whether the user was able to try crafting. True even if the attempt has failed by chance.</returns>
    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction)
    {
        if (!Setting.CanCreate(user))
            return false;
        Setting.CreateItem(user);
        return true;
    }

    public override IPortrait? GetPortrait(int typeID) => Setting.GetPortrait(typeID);

    public override string GetInfo(Combatant? combatant) => IsCounted ? Tarv.InventorySettings.quantityText.GetCraftingRecipeText(this) : "";
}
