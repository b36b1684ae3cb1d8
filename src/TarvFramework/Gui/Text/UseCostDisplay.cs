using System;
using System.Text;

namespace TarvFramework;

/// <summary>The default formats for combatants' names, costs, bonuses and information about targets.</summary>
public class TextDisplaySettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "textDisplaySettings";

    public CombatantChoiceLayout combatantChoice = new();
    public CombatantNamesDisplay combatantNameList = new();
    public UseCostDisplay useCostDisplay = new();
    public BonusDisplay bonusDisplay = new();
    public TargetInformationDisplay targetInfoDisplay = new();
}

/// <summary>Formats the costs of using, learning or upgrading something.</summary>
public class UseCostDisplay : BaseData
{
    /// <summary>Whether each cost is on its own line. Otherwise <see cref="separation"/> is put between the costs.</summary>
    public bool lineSeparation;
    public string separation = " ";
    public bool useMinMaxRangeText = true;
    [TarvEditorArray(TarvDataType.Language)] public string[] minMaxRangeText = PerLanguage.Text("%min ~ %max");

    /// <summary>
    /// The text for a cost that lowers a status value, in each language: "%n" and "%i" are the status value's name and icon, "%" is
    /// the cost, "%c" the current value, "%m" the maximum.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] negativeChange = PerLanguage.Text("%n %");
    [TarvEditorArray(TarvDataType.Language)] public string[] positiveChange = PerLanguage.Text("%n +%");

    /// <summary>
    /// The text for a cost that sets a status value to a certain amount, in each language, with the
    /// same codes as <see cref="negativeChange"/>.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] setChange = PerLanguage.Text("%n =%");

    /// <summary>The text for an item that is paid, in each language: "%n" and "%i" for its name and icon, "%" for the quantity.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] itemCost = PerLanguage.Text("%n %");
    [TarvEditorArray(TarvDataType.Language)] public string[] weaponCost = PerLanguage.Text("%n %");
    [TarvEditorArray(TarvDataType.Language)] public string[] armorCost = PerLanguage.Text("%n %");
    [TarvEditorArray(TarvDataType.Language)] public string[] currencyCost = PerLanguage.Text("%n %");
    [TarvEditorArray(TarvDataType.Language)] public string[] aiBehaviourCost = PerLanguage.Text("%n %");
    [TarvEditorArray(TarvDataType.Language)] public string[] aiRulesetCost = PerLanguage.Text("%n %");
    [TarvEditorArray(TarvDataType.Language)] public string[] craftingRecipeCost = PerLanguage.Text("%n %");

    public string GetChangeText(int min, int max) => min == max ? $"{min}" : minMaxRangeText.Spoken().Fill(("%min", $"{min}"), ("%max", $"{max}"));

    // Each of the following Add methods adds the text for one cost to the builder.

    public void Add(StringBuilder builder, Combatant user, ValueChange valueChange, VariableHandler? localVariables, SelectedDataHandler? selectedData)
    {
        int min, max;
        if (useMinMaxRangeText && valueChange.HasRandomDisplay())
        {
            min = valueChange.GetDisplayChangeMin(user, user, 1, 1, localVariables, selectedData);
            max = valueChange.GetDisplayChangeMax(user, user, 1, 1, localVariables, selectedData);
        }
        else
            min = max = valueChange.GetChange(user, user, 1, 1, localVariables, selectedData);
        var template = valueChange.IsSet ? setChange : (valueChange.IsAdd ? min > 0 : min < 0) ? positiveChange : negativeChange;
        var status = user.Status[valueChange.statusID];
        Add(builder, template, Tarv.StatusValues.Get(valueChange.statusID), GetChangeText(min, max),
            ("%c", $"{status.GetValue()}"), ("%m", $"{status.GetMaxValue()}"));
    }

    /// <param name="statusID">The id of the status value that is paid; −1 to show only the amount.</param>
    public void Add(StringBuilder builder, int statusID, int change, bool isAdd) =>
        Add(builder, isAdd ? positiveChange : negativeChange, statusID < 0 ? null : Tarv.StatusValues.Get(statusID), $"{change}");

    public void Add(StringBuilder builder, int id, int quantity, ItemDropType type)
    {
        var (template, content) = type switch
        {
            ItemDropType.Item => (itemCost, Tarv.Items.Get(id)),
            ItemDropType.Weapon => (weaponCost, Tarv.Weapons.Get(id)),
            ItemDropType.Armor => (armorCost, Tarv.Armors.Get(id)),
            ItemDropType.Currency => (currencyCost, Tarv.Currencies.Get(id)),
            ItemDropType.AIBehaviour => (aiBehaviourCost, Tarv.AIBehaviours.Get(id)),
            ItemDropType.AIRuleset => (aiRulesetCost, Tarv.AIRulesets.Get(id)),
            _ => (craftingRecipeCost, (IContentSimple)Tarv.CraftingRecipes.Get(id)),
        };
        Add(builder, template, content, $"{quantity}");
    }

    private void Add(StringBuilder builder, string[] template, IContentSimple? content, string amount, params ReadOnlySpan<(string, string)> codes)
    {
        if (builder.Length > 0)
            builder.Append(lineSeparation ? "\n" : separation);
        builder.Append(template.Spoken().Fill(("%n", content?.GetName() ?? ""), ("%i", content?.GetIconTextCode() ?? "")).Fill(codes).Fill(("%", amount)));
    }
}
