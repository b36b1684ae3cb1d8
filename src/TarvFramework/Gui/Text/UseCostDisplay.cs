using System;
using System.Text;

namespace TarvFramework;

/// <summary>How texts that many displays share are written.</summary>
public class TextDisplaySettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "textDisplaySettings";

    public CombatantChoiceLayout combatantChoice = new();
    public CombatantNamesDisplay combatantNameList = new();
    public UseCostDisplay useCostDisplay = new();
    public BonusDisplay bonusDisplay = new();
    public TargetInformationDisplay targetInfoDisplay = new();
}

/// <summary>Writes what using, learning or raising something costs.</summary>
public class UseCostDisplay : BaseData
{
    /// <summary>Each cost stands on a line of its own, without <see cref="separation"/>.</summary>
    public bool lineSeparation;
    public string separation = " ";
    public bool useMinMaxRangeText = true;
    [TarvEditorArray(TarvDataType.Language)] public string[] minMaxRangeText = PerLanguage.Text("%min ~ %max");
    [TarvEditorArray(TarvDataType.Language)] public string[] negativeChange = PerLanguage.Text("%n %");
    [TarvEditorArray(TarvDataType.Language)] public string[] positiveChange = PerLanguage.Text("%n +%");
    [TarvEditorArray(TarvDataType.Language)] public string[] setChange = PerLanguage.Text("%n =%");
    [TarvEditorArray(TarvDataType.Language)] public string[] itemCost = PerLanguage.Text("%n %");
    [TarvEditorArray(TarvDataType.Language)] public string[] weaponCost = PerLanguage.Text("%n %");
    [TarvEditorArray(TarvDataType.Language)] public string[] armorCost = PerLanguage.Text("%n %");
    [TarvEditorArray(TarvDataType.Language)] public string[] currencyCost = PerLanguage.Text("%n %");
    [TarvEditorArray(TarvDataType.Language)] public string[] aiBehaviourCost = PerLanguage.Text("%n %");
    [TarvEditorArray(TarvDataType.Language)] public string[] aiRulesetCost = PerLanguage.Text("%n %");
    [TarvEditorArray(TarvDataType.Language)] public string[] craftingRecipeCost = PerLanguage.Text("%n %");

    public string GetChangeText(int min, int max) => throw new NotImplementedException();

    // Each adds one cost to a text that the caller puts together.

    public void Add(StringBuilder builder, Combatant user, ValueChange valueChange, VariableHandler? localVariables, SelectedDataHandler? selectedData) => throw new NotImplementedException();

    /// <param name="statusID">−1 for no status value.</param>
    public void Add(StringBuilder builder, int statusID, int change, bool isAdd) => throw new NotImplementedException();

    public void Add(StringBuilder builder, int id, int quantity, ItemDropType type) => throw new NotImplementedException();
}
