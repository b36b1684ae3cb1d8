using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>How menus describe a recipe: "%in" stands for its ingredients, "%out" for its outcomes.</summary>
public class CraftingRecipeLayout : BaseData
{
    public bool useTitle;

    /// <summary>
    /// The title, in each language: "%n", "%d", "%i" are the recipe's name, description and icon, "%tn", "%td", "%ti" those of
    /// its type.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>What is told about the recipe, in each language: the title's codes, "%in" for the ingredients and "%out" for what it makes.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n\n%d\n\nIngredient\n%in\n\nOutcome\n%out");

    // How the lists of ingredients and outcomes are written; what the combatant lacks can have a text of its own.

    /// <summary>Each ingredient stands on a line of its own; otherwise <see cref="ingSeparator"/> stands between them.</summary>
    public bool ingSepLine = true;
    public string ingSeparator = ", ";

    /// <summary>
    /// How an ingredient is written, in each language: "%n", "%d", "%i" are its name, description and icon, "%" is how many are
    /// needed, "%a" how many the combatant has.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] ingredientText = PerLanguage.Text("%n (%)");

    /// <summary>Ingredients of which the combatant has none are written differently.</summary>
    public bool useIngNotAvail;
    [TarvEditorArray(TarvDataType.Language)] public string[] ingNotAvailText = [];
    public bool outSepLine = true;
    public string outSeparator = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] outcomeText = PerLanguage.Text("%n (%)");

    /// <summary>Things of which the combatant has none yet are written differently among what the recipe makes.</summary>
    public bool useOutNotAvail;
    [TarvEditorArray(TarvDataType.Language)] public string[] outNotAvailText = [];

    /// <summary>Leaves the title as it is when there is none.</summary>
    public void GetContent(Combatant? combatant, CraftingRecipe? recipe, ref string title, ref string text)
    {
        if (combatant == null || recipe == null)
            return;
        var type = recipe.GetTypeContent();
        if (useTitle)
            title = this.title.Spoken().FillContent(recipe).FillContent(type, "t");
        text = this.text.Spoken().Fill(
            ("%n", recipe.GetName()), ("%d", recipe.GetDescription()), ("%tn", type?.GetName() ?? ""), ("%td", type?.GetDescription() ?? ""),
            ("%in", GetItemListText(combatant, recipe.ingredient, ingredientText, useIngNotAvail, ingNotAvailText, ingSepLine, ingSeparator)),
            ("%out", GetItemListText(combatant, recipe.outcome, outcomeText, useOutNotAvail, outNotAvailText, outSepLine, outSeparator)),
            ("%ti", type?.GetIconTextCode() ?? ""), ("%i", recipe.GetIconTextCode()));
    }

    /// <param name="notAvail">For what the combatant doesn't have.</param>
    public static string GetItemListText(
        Combatant combatant, ItemGain[] list, string[] avail, bool useNotAvail, string[] notAvail, bool sepLine, string separator)
    {
        var inventory = combatant.Inventory;
        return string.Join(sepLine ? "\n" : separator, list.Select(gain =>
            (useNotAvail && notAvail.Length > 0 && !inventory.Has(gain) ? notAvail : avail).Spoken().Fill(
                ("%n", gain.GetName()), ("%d", gain.GetDescription()), ("%i", gain.GetIconTextCode()),
                ("%a", Culture.Text(inventory.GetCount(gain))), ("%", Culture.Text(gain.quantity)))));
    }
}

/// <summary>Codes: "%n" … the recipe, "%tn" … its type, "%un" … the user, "%" the quantity.</summary>
public class CraftingNotification : BaseNotification
{
    public CraftingNotification() { }

    public CraftingNotification(string text) : base(text) { }

    public void Show(Combatant? user, CraftingRecipe recipe, int quantity)
    {
        if (IsOn)
            Show(new CraftingRecipeShortcut(recipe.ID, 1), text => text.FillContent(recipe).FillContent(recipe.GetTypeContent(), "t")
                .FillContent(user, "u").Fill(("%", Culture.Text(quantity))));
    }
}
