using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>How menus describe a crafting recipe.</summary>
public class CraftingRecipeLayout : BaseData
{
    public bool useTitle;

    /// <summary>
    /// The title, in each language; used only if <see cref="useTitle"/> is true. "%n", "%d" and "%i" are the recipe's name, description and
    /// icon. "%tn", "%td" and "%ti" are those of the recipe's type.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>
    /// The description of the recipe, in each language. It can contain the codes of <see cref="title"/>, "%in" for the
    /// ingredients and "%out" for the things that the recipe creates.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n\n%d\n\nIngredient\n%in\n\nOutcome\n%out");

    /// <summary>Whether each ingredient has its own line. Otherwise <see cref="ingSeparator"/> is put between them.</summary>
    public bool ingSepLine = true;
    public string ingSeparator = ", ";

    /// <summary>
    /// How each ingredient is listed, in each language. "%n", "%d" and "%i" are its name, description and icon, "%" is
    /// how many are needed, and "%a" is how many the combatant has.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] ingredientText = PerLanguage.Text("%n (%)");

    /// <summary>
    /// Whether ingredients are listed with <see cref="ingNotAvailText"/>, instead of <see cref="ingredientText"/>, while the combatant
    /// doesn't have enough of them.
    /// </summary>
    public bool useIngNotAvail;
    [TarvEditorArray(TarvDataType.Language)] public string[] ingNotAvailText = [];
    public bool outSepLine = true;
    public string outSeparator = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] outcomeText = PerLanguage.Text("%n (%)");

    /// <summary>
    /// Whether created things are listed with <see cref="outNotAvailText"/>, instead of <see cref="outcomeText"/>, while
    /// the combatant has fewer of them than the recipe creates.
    /// </summary>
    public bool useOutNotAvail;
    [TarvEditorArray(TarvDataType.Language)] public string[] outNotAvailText = [];

    /// <summary>
    /// Replaces the title and the text with a description of the recipe. If <see cref="useTitle"/> is false, the title stays as it is. If
    /// the combatant or the recipe is null, both stay as they are.
    /// </summary>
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

    /// <param name="notAvail">The text for things of which the combatant doesn't have enough, in each language.</param>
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

/// <summary>
/// A notification about a crafting recipe. In its text, "%n" is the recipe's name, "%tn" the name of its type, "%un" the combatant's
/// name, and "%" the quantity that was learned, forgotten or created. "d" instead of "n" gives the description, "i" the icon.
/// </summary>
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
