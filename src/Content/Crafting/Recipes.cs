/*
 * Defines the craftable recipes, at present one that turns mugwort and a rice ball into a mugwort
 * cake, and puts them into the crafting section keyed by RecipeID.
 */
using TarvFramework;

namespace Content;

internal sealed class Recipes : SectionContent<CraftingRecipesSettings>
{
    /// <summary>
    /// Assigns data as a whole instead of adding to it.
    /// </summary>
    protected override void Fill(CraftingRecipesSettings section) => section.data = ById<RecipeID, CraftingRecipe>(new()
    {
        [RecipeID.MugwortCake] = new()
        {
            languageInfo = Words.Pictured("thing-rice-cake",
                ("草餅", "よもぎをおにぎりにつき込む、女将の味。"),
                ("Mugwort cakes", "Pound the mugwort into a rice ball, as the innkeeper does."),
                ("艾草糕", "把艾草揉进饭团里，这是老板娘的做法。")),
            ingredient = [Of(ItemID.Mugwort), Of(ItemID.RiceBall)],
            outcome = [Of(ItemID.MugwortCake)],
            ingredientShowNotification = false,
        },
    });

    /// <summary>
    /// Sets only the ID, so everything else in the ItemGain keeps its default.
    /// </summary>
    private static ItemGain Of(ItemID item) => new() { id = (int)item };
}
