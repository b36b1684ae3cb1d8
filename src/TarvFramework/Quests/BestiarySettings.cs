using System;

namespace TarvFramework;

public class BestiaryStatus : ISaveData
{
    public void Clear() => throw new NotImplementedException();

    public bool IsComplete() => throw new NotImplementedException();

    public void SetAllAttackAttributes(bool value, bool changed) => throw new NotImplementedException();

    public void SetAllDefenceAttributes(bool value, bool changed) => throw new NotImplementedException();

    public bool SetAttackAttribute(int id, int id2, bool value) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public enum BestiaryLearnType { None = 0, Encounter = 1, Attack = 2, AttackedBy = 3, Death = 4 }

public class BestiarySettings : BaseData
{
    public bool useBestiary;
    public bool separation;
    public bool useInBattleAI;
    public BestiaryLearnType statusValues = BestiaryLearnType.Encounter;
    public bool noStatusValueBars;
    [TarvEditorArray(TarvDataType.Language)] public string[] statusValueText = PerLanguage.Text("???");
    public BestiaryLearnType equipment = BestiaryLearnType.Encounter;
    [TarvEditorArray(TarvDataType.Language)] public string[] equipmentText = PerLanguage.Text("???");
    public BestiaryLearnType attackAttributes = BestiaryLearnType.Attack;
    [TarvEditorArray(TarvDataType.Language)] public string[] attackAttributeText = PerLanguage.Text("???");
    public BestiaryLearnType defenceAttributes = BestiaryLearnType.AttackedBy;
    public BestiaryLearnType defenceAttributeIDs = BestiaryLearnType.Encounter;
    [TarvEditorArray(TarvDataType.Language)] public string[] defenceAttributeText = PerLanguage.Text("???");
    [TarvEditorArray(TarvDataType.Language)] public string[] defenceAttributeIDText = PerLanguage.Text("???");
}

public class BestiaryAttribute : ISaveData
{
    public bool[] attribute = []; // TODO starts as: one per sub-attribute of its attribute definition

    public bool IsComplete() => throw new NotImplementedException();

    public void SetAll(bool value, bool changed) => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}
