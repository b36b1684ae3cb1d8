using System;

namespace TarvFramework;

/// <summary>Which value of a status value is read.</summary>
public enum StatusValueGetValue
{
    CurrentValue = 0, BaseValue = 1, MinValue = 2, MaxValue = 3, DisplayValue = 4, PreviewValue = 5, PreviewMaxValue = 6, PreviewMinValue = 7,
}

/// <summary>One status value of one combatant.</summary>
public class StatusValue : ISaveData
{
    public StatusValue(int realID, Combatant owner) => throw new NotImplementedException();

    public event StatusValueChanged Changed { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public int RealID => throw new NotImplementedException();

    public StatusValueSetting Setting => throw new NotImplementedException();

    /// <summary>The current amount, even where <see cref="GetValue"/> answers the one still being counted.</summary>
    public int RealValue => throw new NotImplementedException();

    public int GetValue() => throw new NotImplementedException();

    public int GetBaseValue() => throw new NotImplementedException();

    public int GetDisplayValue() => throw new NotImplementedException();

    public int GetMinValue() => throw new NotImplementedException();

    public int GetMaxValue() => throw new NotImplementedException();

    public int GetTypeValue(StatusValueGetValue getType) => throw new NotImplementedException();

    public bool CompareTo(StatusValueGetValue getType, float checkValue, ValueCheck comparison, ValueSetter setter) => throw new NotImplementedException();

    public float Percent => throw new NotImplementedException();

    public float PercentPreview => throw new NotImplementedException();

    public bool IsNormal() => Setting.IsNormal();

    public bool IsConsumable() => Setting.IsConsumable();

    public bool IsExperience() => Setting.IsExperience();

    public bool IsBaseLevel() => IsExperience() && Setting.expType == ExperienceType.Level;

    public bool IsClassLevel() => IsExperience() && Setting.expType == ExperienceType.ClassLevel;

    public bool IsNoneLevel() => IsExperience() && Setting.expType == ExperienceType.None;

    public bool MaxReached() => throw new NotImplementedException();

    /// <summary>The value has reached the bound that kills its owner.</summary>
    public bool IsDead() => throw new NotImplementedException();

    /// <summary>What can still be taken, barriers included.</summary>
    public int GetConsumePotential() => throw new NotImplementedException();

    public void AddValue(
        int add, bool isCritical, bool checkDeath, bool checkLevelUp, bool ignoreBarrier, bool showNotification, bool showConsole) =>
        throw new NotImplementedException();

    public void SetValue(
        int val, bool isCritical, bool checkDeath, bool checkLevelUp, bool ignoreBarrier, bool showNotification, bool showConsole) =>
        throw new NotImplementedException();

    public void InitValue(int val) => throw new NotImplementedException();

    public void ResetValue(int bonus, bool checkBounds) => throw new NotImplementedException();

    /// <summary>Puts the formula of a combined value into effect, after all bonuses.</summary>
    public void FinalValue(float percentBonus) => throw new NotImplementedException();

    public void SetBaseValue(int val) => throw new NotImplementedException();

    public void AddBaseValue(int add) => throw new NotImplementedException();

    public void CheckBounds(bool checkDeath, bool checkLevelUp) => throw new NotImplementedException();

    public void ShowBlockNotification() => throw new NotImplementedException();

    public void Tick(float t) => throw new NotImplementedException();

    public int GetPreviewValue(bool display) => throw new NotImplementedException();

    public int GetPreviewValueMax(bool display) => throw new NotImplementedException();

    public int GetPreviewMinValue() => throw new NotImplementedException();

    public int GetPreviewMaxValue() => throw new NotImplementedException();

    public void FinalPreviewValue(float percentBonus) => throw new NotImplementedException();

    public bool CompareToPreview(float checkValue, ValueCheck comparison, ValueSetter setter) => throw new NotImplementedException();

    public void AddValuePreview(int add, int[] statusValue, bool ignoreBarrier) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

/// <summary>Changes a consumable status value.</summary>
public class StatusValueSetter : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public SimpleOperator simpleOperator;
    public int value;

    /// <summary>Percent of the value's maximum, or the amount itself.</summary>
    public ValueSetter setIn = ValueSetter.Value;

    public bool ignoreBarrier;
    public bool showText = true;
    public bool showConsole = true;

    public void Change(Combatant target) => throw new NotImplementedException();
}

/// <summary>The range within which an action or a preview changes each status value.</summary>
public class StatusValueChangeInformation
{
    public int[] minValue = PerEntry.Of(TarvDataType.StatusValue, 0);
    public int[] maxValue = PerEntry.Of(TarvDataType.StatusValue, 0);

    public bool HasChanges => Array.Exists(minValue, static change => change != 0) || Array.Exists(maxValue, static change => change != 0);

    /// <summary>Sorts each pair, the smaller change first.</summary>
    public void CheckValues() => throw new NotImplementedException();

    public int GetValueMin(Combatant combatant, int index) => throw new NotImplementedException();

    public int GetValueMax(Combatant combatant, int index) => throw new NotImplementedException();
}
