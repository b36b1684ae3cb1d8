using System;

namespace TarvFramework;

/// <summary>Selects one of the amounts of a status value.</summary>
public enum StatusValueGetValue
{
    /// <summary>The value with all bonuses.</summary>
    CurrentValue = 0,

    /// <summary>The value without bonuses.</summary>
    BaseValue = 1,
    MinValue = 2,
    MaxValue = 3,

    /// <summary>The displayed amount, which may still be counting up or down to the current one.</summary>
    DisplayValue = 4,

    /// <summary>What the value would be if the player used the selected item, ability or equipment.</summary>
    PreviewValue = 5,
    PreviewMaxValue = 6,
    PreviewMinValue = 7,
}

/// <summary>One status value of one combatant, for example strength, health or experience.</summary>
public partial class StatusValue(int realID, Combatant owner) : ISaveData
{
    private int baseValue;
    private int currentValue;

    /// <summary>The amount that is displayed. After a change, it either jumps to the current amount or counts up or down to it.</summary>
    private int displayValue;

    /// <summary>The amount that listeners were last notified of.</summary>
    private int lastCurrentValue;

    public event StatusValueChanged? Changed;

    public int RealID => realID;

    public StatusValueSetting Setting { get; } = Tarv.StatusValues.Get(realID);

    /// <summary>
    /// The real amount. <see cref="GetValue"/> can return the displayed amount instead, which may
    /// still be counting up or down to the real one.
    /// </summary>
    public int RealValue => currentValue;

    public int GetValue() => IsCountedReal ? displayValue : currentValue;

    /// <summary>Whether the game's rules use the displayed amount, which counts up or down to the real one.</summary>
    private bool IsCountedReal => Setting is { realValueCount: true, countToValue: true };

    public int GetBaseValue() => baseValue;

    public int GetDisplayValue() => displayValue;

    public int GetTypeValue(StatusValueGetValue getType) => getType switch
    {
        StatusValueGetValue.CurrentValue => GetValue(),
        StatusValueGetValue.BaseValue => baseValue,
        StatusValueGetValue.MinValue => GetMinValue(),
        StatusValueGetValue.MaxValue => GetMaxValue(),
        StatusValueGetValue.DisplayValue => displayValue,
        StatusValueGetValue.PreviewValue => GetPreviewValue(false),
        StatusValueGetValue.PreviewMaxValue => GetPreviewMaxValue(),
        StatusValueGetValue.PreviewMinValue => GetPreviewMinValue(),
        _ => 0,
    };

    public bool CompareTo(StatusValueGetValue getType, float checkValue, ValueCheck comparison, ValueSetter setter)
    {
        var amount = GetTypeValue(getType);
        return ValueHelper.CheckValue(setter == ValueSetter.Percent ? (int)PercentOf(amount, GetMaxValue()) : amount, checkValue, comparison);
    }

    public float Percent => PercentOf(GetValue(), GetMaxValue());

    public float PercentPreview => PercentOf(GetPreviewValue(false), GetPreviewMaxValue());

    private static float PercentOf(int amount, int maximum) => maximum == 0 ? 0 : (float)(amount * 100.0 / maximum);

    public bool IsNormal() => Setting.IsNormal();

    public bool IsConsumable() => Setting.IsConsumable();

    public bool IsExperience() => Setting.IsExperience();

    public bool IsBaseLevel() => IsExperience() && Setting.expType == ExperienceType.Level;

    public bool IsClassLevel() => IsExperience() && Setting.expType == ExperienceType.ClassLevel;

    public bool IsNoneLevel() => IsExperience() && Setting.expType == ExperienceType.None;

    public bool MaxReached() => !IsExperience() && currentValue >= GetMaxValue();

    /// <summary>Whether the value has reached its maximum even without its bonuses, so that it can't grow any more.</summary>
    internal bool IsGrown => baseValue >= GetMaxValue();

    /// <summary>Returns whether the value has reached the limit that kills the combatant.</summary>
    public bool IsDead() => IsConsumable() && Setting.deathOn switch
    {
        StatusValueDeathType.OnMinimum => GetValue() <= GetMinValue(),
        StatusValueDeathType.OnMaximum => GetValue() >= GetMaxValue(),
        _ => false,
    };

    /// <summary>Returns how much the value and its barriers can still lose in total; 0 if the value isn't consumable.</summary>
    public int GetConsumePotential()
    {
        if (!IsConsumable())
            return 0;
        var potential = GetValue() - GetMinValue();
        foreach (var barrier in Setting.barrier)
            potential += owner.Status[barrier.statusID].GetConsumePotential();
        return potential;
    }

    /// <summary>The status value that is the maximum of this one, for example maximum health for health; null if there is none.</summary>
    private StatusValue? Maximum =>
        IsConsumable() && owner.Status[Setting.maxStatusID] is var maximum && !maximum.IsConsumable() ? maximum : null;

    public int GetMinValue()
    {
        if (Maximum is { } maximum)
            return maximum.GetMinValue();
        if (IsClassLevel() && !Setting.expFromMinimum)
            return AtClassLevel(0);
        if (IsBaseLevel() && !Setting.expFromMinimum)
            return AtLevel(0);
        return IsBoundByOthers ? owner.Status[Setting.otherMinID].GetValue() : Setting.minValue;
    }

    public int GetMaxValue()
    {
        if (Maximum is { } maximum)
            return maximum.GetValue();
        if (IsExperience())
            return GetMaxExperience();
        return IsBoundByOthers ? owner.Status[Setting.otherMaxID].GetValue() : Setting.maxValue;
    }

    private bool IsBoundByOthers => IsNormal() && Setting.useOtherMinMax;

    /// <summary>
    /// Whether this is a normal value that doesn't depend on other status values. Such values are limited first, since others can
    /// depend on them.
    /// </summary>
    internal bool IsPlain => IsNormal() && !Setting.combined && !Setting.useOtherMinMax;

    private int GetMaxExperience()
    {
        if (Setting.expType == ExperienceType.Level)
            return AtLevel(1);
        if (Setting.expType == ExperienceType.ClassLevel)
            return AtClassLevel(1);
        if (Setting.expNoneMaxType == NoneExperienceMaxType.MaxValue)
            return Setting.maxValue;
        var levels = Setting.expNoneMaxType == NoneExperienceMaxType.NextLevel ? 1 : 0;
        return Setting.expNoneClassDev ? AtClassLevel(levels) : AtLevel(levels);
    }

    /// <summary>Returns the amount for the level that is <paramref name="levels"/> above the combatant's current level.</summary>
    private int AtLevel(int levels) => owner.Status.GetValueAtLevel(realID, owner.Level + levels);

    /// <summary>
    /// Returns the amount for the class level that is <paramref name="levels"/> above the combatant's current one. If the class has no
    /// status development, the combatant's own level counts instead.
    /// </summary>
    private int AtClassLevel(int levels) => Tarv.Classes.Get(owner.ClassID).GetStatusDevelopment() is { } development
        ? development.GetValueAtLevel(owner, realID, owner.ClassLevel + levels, false) : AtLevel(levels);

    /// <summary>
    /// Whether this value is experience with which the combatant can still reach another level. If so, it
    /// may exceed the amount that the next level needs.
    /// </summary>
    private bool LeadsToLevel =>
        IsBaseLevel() && owner.Level < owner.MaxLevel || IsClassLevel() && owner.ClassLevel < owner.MaxClassLevel;

    /// <summary>Keeps an amount within its limits. If the minimum is above the maximum, returns the minimum.</summary>
    private static int Limit(int amount, int min, int max) => Math.Max(min, Math.Min(amount, max));

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("realID", realID);
        data.Set("b", baseValue);
        data.Set("c", currentValue);
        data.Set("l", lastCurrentValue);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        data.Get("b", ref baseValue);
        data.Get("c", ref currentValue);
        data.Get("l", ref lastCurrentValue);
        displayValue = currentValue;
        fader = null;
    }
}
