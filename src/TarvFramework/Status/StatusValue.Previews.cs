namespace TarvFramework;

// Previews: the value that the combatant would have if the player used the selected item, ability or equipment.
public partial class StatusValue
{
    private StatusPreview? Preview => owner.Status.Preview;

    public int GetPreviewValue(bool display) => Preview?.statusValue.minValue[realID] ?? (display ? displayValue : currentValue);

    public int GetPreviewValueMax(bool display) => Preview?.statusValue.maxValue[realID] ?? (display ? displayValue : currentValue);

    public int GetPreviewMinValue()
    {
        if (Maximum is { } maximum)
            return maximum.GetPreviewMinValue();
        return IsBoundByOthers ? owner.Status[Setting.otherMinID].GetPreviewValue(false) : GetMinValue();
    }

    public int GetPreviewMaxValue()
    {
        if (Maximum is { } maximum)
            return maximum.GetPreviewValue(false);
        if (IsExperience())
            return IsClassLevel() || IsNoneLevel() && Setting.expNoneClassDev ? AtClassLevel(1) : AtLevel(1);
        return IsBoundByOthers ? owner.Status[Setting.otherMaxID].GetPreviewValue(false) : Setting.maxValue;
    }

    public void FinalPreviewValue(float percentBonus)
    {
        if (!IsNormal() || !Setting.combined || Preview is not { } preview)
            return;
        var result = (int)Tarv.Formulas.Get(Setting.combinedFormulaID).CalculatePreview(new(Setting.initialValueCombined, owner, owner));
        preview.statusValue.minValue[realID] = Limit(result + (int)(result * percentBonus / 100), GetMinValue(), GetMaxValue());
    }

    public bool CompareToPreview(float checkValue, ValueCheck comparison, ValueSetter setter) =>
        ValueHelper.CheckValue(setter == ValueSetter.Percent ? (int)PercentPreview : GetPreviewValue(false), checkValue, comparison);

    /// <summary>
    /// Changes the previewed amount of this status value. As in <see cref="AddValue"/>, status effects can block the change, and barriers
    /// can absorb a part of a loss.
    /// </summary>
    /// <param name="statusValue">The previewed amounts of all the combatant's status values, by index. The result is written here.</param>
    public void AddValuePreview(int add, int[] statusValue, bool ignoreBarrier)
    {
        if (!owner.Status.CanChangeStatusValue(realID, add))
            return;
        if (add < 0 && !ignoreBarrier && IsConsumable())
            foreach (var barrier in Setting.barrier)
                barrier.ConsumePreview(owner, ref add, statusValue);
        var max = LeadsToLevel ? Setting.maxValue : GetPreviewMaxValue();
        statusValue[realID] = Limit(ValueHelper.Saturated((long)statusValue[realID] + add), GetPreviewMinValue(), max);
    }
}
