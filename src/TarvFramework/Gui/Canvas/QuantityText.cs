using Halden;

namespace TarvFramework;

/// <summary>The text for a quantity of something: "%" is replaced with the number, and "%n" with the thing's name.</summary>
public class QuantityText : BaseData
{
    /// <summary>Whether <see cref="quantityTextOne"/> is used for a quantity of 1, instead of <see cref="quantityText"/>.</summary>
    public bool useQuantityOneText;

    /// <summary>The text for the quantity, in each language; "%" is replaced with the number.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] quantityText = PerLanguage.Text("%");
    [TarvEditorArray(TarvDataType.Language)] public string[] quantityTextOne = [];

    /// <summary>
    /// Returns the text for the shortcut's quantity. A negative quantity means that the supply never
    /// runs out. The text then contains no number.
    /// </summary>
    public string GetText(IShortcut shortcut) => (useQuantityOneText && shortcut.Quantity == 1 ? quantityTextOne : quantityText).Spoken()
        .FillContent(shortcut).Fill(("%", shortcut.Quantity < 0 ? "" : Culture.Text(shortcut.Quantity)));
}

/// <summary>The texts for quantities: a default one, and separate ones for some kinds of content, such as items.</summary>
public class QuantityTextSettings : BaseData
{
    public QuantityText defaultText = new();
    public bool ownAIBehaviourText;
    public QuantityText? aiBehaviourText;
    public bool ownAIRulesetText;
    public QuantityText? aiRulesetText;
    public bool ownCraftingRecipeText;
    public QuantityText? craftingRecipeText;
    public bool ownCurrencyText;
    public QuantityText? currencyText;
    public bool ownEquipmentText;
    public QuantityText? equipmentText;
    public bool ownItemText;
    public QuantityText? itemText;

    public string GetAIBehaviourText(IShortcut shortcut) => Text(ownAIBehaviourText, aiBehaviourText, shortcut);

    public string GetAIRulesetText(IShortcut shortcut) => Text(ownAIRulesetText, aiRulesetText, shortcut);

    public string GetCraftingRecipeText(IShortcut shortcut) => Text(ownCraftingRecipeText, craftingRecipeText, shortcut);

    public string GetCurrencyText(IShortcut shortcut) => Text(ownCurrencyText, currencyText, shortcut);

    public string GetEquipmentText(IShortcut shortcut) => Text(ownEquipmentText, equipmentText, shortcut);

    public string GetItemText(IShortcut shortcut) => Text(ownItemText, itemText, shortcut);

    private string Text(bool own, QuantityText? text, IShortcut shortcut) => (own && text != null ? text : defaultText).GetText(shortcut);
}
