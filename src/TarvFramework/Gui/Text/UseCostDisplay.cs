using System;

namespace TarvFramework;

public class TextDisplaySettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "textDisplaySettings";

    public CombatantChoiceLayout? combatantChoice;
    public CombatantNamesDisplay? combatantNameList;
    public UseCostDisplay? useCostDisplay;
    public BonusDisplay? bonusDisplay;
    public TargetInformationDisplay? targetInfoDisplay;
}

public class UseCostDisplay : BaseData
{
    public bool lineSeparation;
    public string separation = "";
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

    public void Add(ref string builder, Combatant user, ValueChange valueChange, VariableHandler localVariables, SelectedDataHandler selectedData) => throw new NotImplementedException();

    public void Add(ref string builder, int statusID, int change, bool isAdd) => throw new NotImplementedException();

    public void AddItem(ref string builder, string text, IContentSimple content, int quantity) => throw new NotImplementedException();
}
