using System;

namespace TarvFramework;

/// <summary>Which value of a status value is read.</summary>
public enum StatusValueGetValue
{
    /// <summary>With all bonuses.</summary>
    CurrentValue = 0,

    /// <summary>The value without bonuses.</summary>
    BaseValue = 1,
    MinValue = 2,
    MaxValue = 3,

    /// <summary>As it is shown, which may still be counting.</summary>
    DisplayValue = 4,

    /// <summary>What it would be if the player used what he points at.</summary>
    PreviewValue = 5,
    PreviewMaxValue = 6,
    PreviewMinValue = 7,
}

/// <summary>One status value of one combatant: a stat, health, experience.</summary>
public partial class StatusValue(int realID, Combatant owner) : ISaveData
{
    private int baseValue;
    private int currentValue;

    /// <summary>Follows the current amount, at once or by counting.</summary>
    private int displayValue;

    /// <summary>The current amount as last announced.</summary>
    private int lastCurrentValue;

    public event StatusValueChanged? Changed;

    public int RealID => realID;

    public StatusValueSetting Setting { get; } = Tarv.StatusValues.Get(realID);

    /// <summary>The current amount, even where <see cref="GetValue"/> answers the one still being counted.</summary>
    public int RealValue => currentValue;

    public int GetValue() => IsCountedReal ? displayValue : currentValue;

    /// <summary>The rules see the amount that is still being counted.</summary>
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

    private static float PercentOf(int amount, int maximum) => maximum == 0 ? 0 : amount / (maximum / 100f);

    public bool IsNormal() => Setting.IsNormal();

    public bool IsConsumable() => Setting.IsConsumable();

    public bool IsExperience() => Setting.IsExperience();

    public bool IsBaseLevel() => IsExperience() && Setting.expType == ExperienceType.Level;

    public bool IsClassLevel() => IsExperience() && Setting.expType == ExperienceType.ClassLevel;

    public bool IsNoneLevel() => IsExperience() && Setting.expType == ExperienceType.None;

    public bool MaxReached() => !IsExperience() && currentValue >= GetMaxValue();

    /// <summary>It has grown as far as it goes, whatever bonuses do to it.</summary>
    internal bool IsGrown => baseValue >= GetMaxValue();

    /// <summary>The value has reached the bound that kills its owner.</summary>
    public bool IsDead() => IsConsumable() && Setting.deathOn switch
    {
        StatusValueDeathType.OnMinimum => GetValue() <= GetMinValue(),
        StatusValueDeathType.OnMaximum => GetValue() >= GetMaxValue(),
        _ => false,
    };

    /// <summary>What can still be taken, barriers included.</summary>
    public int GetConsumePotential()
    {
        if (!IsConsumable())
            return 0;
        var potential = GetValue() - GetMinValue();
        foreach (var barrier in Setting.barrier)
            potential += owner.Status[barrier.statusID].GetConsumePotential();
        return potential;
    }

    /// <summary>What bounds a consumable value. One that names itself or another consumable has bounds of its own.</summary>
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

    /// <summary>Its bounds are known before any formula has run.</summary>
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

    /// <summary>What the owner's development gives so many levels above its own.</summary>
    private int AtLevel(int levels) => owner.Status.GetValueAtLevel(realID, owner.Level + levels);

    /// <summary>The same for the class level; a class without development leaves it to the owner's.</summary>
    private int AtClassLevel(int levels) => Tarv.Classes.Get(owner.ClassID).GetStatusDevelopment() is { } development
        ? development.GetValueAtLevel(owner, realID, owner.ClassLevel + levels, false) : AtLevel(levels);

    /// <summary>The threshold of the next level doesn't bound experience that can still reach it.</summary>
    private bool LeadsToLevel =>
        IsBaseLevel() && owner.Level < owner.MaxLevel || IsClassLevel() && owner.ClassLevel < owner.MaxClassLevel;

    /// <summary>Where the bounds cross, the lower one holds.</summary>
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
