using System;

namespace TarvFramework;

/// <summary>How menus describe a recipe: "%in" stands for its ingredients, "%out" for its outcomes.</summary>
public class CraftingRecipeLayout : BaseData
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n\n%d\n\nIngredient\n%in\n\nOutcome\n%out");

    // How the lists of ingredients and outcomes are written; what the combatant lacks can have a text of its own.

    public bool ingSepLine = true;
    public string ingSeparator = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] ingredientText = PerLanguage.Text("%n (%)");
    public bool useIngNotAvail;
    [TarvEditorArray(TarvDataType.Language)] public string[] ingNotAvailText = [];
    public bool outSepLine = true;
    public string outSeparator = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] outcomeText = PerLanguage.Text("%n (%)");
    public bool useOutNotAvail;
    [TarvEditorArray(TarvDataType.Language)] public string[] outNotAvailText = [];

    /// <summary>Leaves the title as it is when there is none.</summary>
    public void GetContent(
        Combatant? combatant, CraftingRecipe? recipe, ref string title, ref string text) => throw new NotImplementedException();
}

/// <summary>Codes: "%n" … the recipe, "%tn" … its type, "%un" … the user, "%" the quantity.</summary>
public class CraftingNotification : BaseNotification
{
    public CraftingNotification() { }

    public CraftingNotification(string text) : base(text) { }

    public void Show(Combatant? user, CraftingRecipe recipe, int quantity) => throw new NotImplementedException();
}
