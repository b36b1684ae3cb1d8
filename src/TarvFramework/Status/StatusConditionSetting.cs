using System;

namespace TarvFramework;

/// <summary>Ties a status effect to a status value: changes it, blocks its changes or absorbs damage done to it.</summary>
public class StatusConditionSetting : BaseData
{
    /// <summary>The status value that the effect changes, protects or feeds on.</summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>
    /// Which changes of the status value the effect keeps off: losses, gains or both. With "None" the effect changes the value
    /// itself.
    /// </summary>
    public ChangeBlock changeBlock;

    /// <summary>Who has the effect gains part of the damage that he does to this status value of others.</summary>
    public bool absorb;

    /// <summary>He gains from damage alone, not also from others' healing; only with <see cref="absorb"/>.</summary>
    public bool absorbPositive;

    /// <summary>Percent of the damage that he gains himself; only with <see cref="absorb"/>.</summary>
    public float absorbePercent;

    /// <summary>Whether the change ignores barriers: other status values that would absorb a part of it.</summary>
    public bool ignoreBarrier;
    public bool showText = true;
    public bool showConsole = true;

    /// <summary>By how much the status value changes each time, in the unit of <see cref="setter"/>.</summary>
    public FloatValue value = new();

    /// <summary>How the amount changes the old one: it is added, subtracted, or replaces it.</summary>
    public SimpleOperator simpleOperator;

    /// <summary>
    /// The unit of <see cref="value"/>: "Percent", with which it begins, of a consumable value's maximum or of another value's
    /// present amount; or the amount itself.
    /// </summary>
    public ValueSetter setter;

    /// <summary>When the status value changes: once, at each turn, or again and again after some time.</summary>
    public StatusConditionSetOn setOn;

    /// <summary>Seconds from one change to the next; only when <see cref="setOn"/> is "Time".</summary>
    public float time;

    /// <summary>Fractions that rounding cuts off are kept for the next change, so that small changes add up.</summary>
    public bool keepOverflow;

    public bool animateDamage;

    /// <summary>The damage type whose animation he plays when the effect lowers the value; only with <see cref="animateDamage"/>.</summary>
    [TarvEditorInfo(TarvDataType.DamageType)] public int damageTypeID;
    public bool useAttributeChanges;

    /// <summary>The kind of the change, as fire, against which he may be strong or weak; only with <see cref="useAttributeChanges"/>.</summary>
    public StatusValueAttributeChange? attributeChanges;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("execution", out StatusConditionExecution execution))
            setOn = execution switch
            {
                StatusConditionExecution.Cast => StatusConditionSetOn.Apply,
                StatusConditionExecution.Turn => StatusConditionSetOn.TurnStart,
                StatusConditionExecution.Time => StatusConditionSetOn.Time,
                _ => setOn,
            };
    }

    public bool CanChange(int index, int change) => index != statusID || changeBlock switch
    {
        ChangeBlock.All => false,
        ChangeBlock.Negative => change >= 0,
        ChangeBlock.Positive => change <= 0,
        _ => true,
    };

    public bool Absorbs(int index, int change) => absorb && index == statusID && change != 0 && (change > 0 || !absorbPositive);
}

public enum StatusConditionSetOn
{
    /// <summary>Once, when the effect begins.</summary>
    Apply = 0,

    /// <summary>Once, when it ends.</summary>
    Remove = 1,
    TurnStart = 2,
    TurnEnd = 3,

    /// <summary>Again and again, after some seconds each.</summary>
    Time = 4,
}

/// <summary>The older form of <see cref="StatusConditionSetOn"/>.</summary>
public enum StatusConditionExecution { Cast = 0, Turn = 1, Time = 2 }

/// <summary>What a condition of an applied effect has done so far.</summary>
public class StatusCondition(StatusConditionSetting setting) : ISaveData
{
    private float setAfter;

    /// <summary>What it has added to the value in all, or what it last set the value to.</summary>
    private int changeDone;

    /// <summary>Until then there is nothing to put back; a value can also be set to 0.</summary>
    private bool hasChanged;

    /// <summary>What rounding cut off.</summary>
    private float overflow;

    public StatusConditionSetting Setting => setting;

    /// <summary>Seconds until the next change.</summary>
    public float SetAfter { get => setAfter; set => setAfter = value; }

    public bool IsChangeStatus() => setting.changeBlock == ChangeBlock.None && !setting.absorb;

    public bool OnApply() => setting.setOn == StatusConditionSetOn.Apply;

    public bool OnRemove() => setting.setOn == StatusConditionSetOn.Remove;

    public bool OnTurnStart() => setting.setOn == StatusConditionSetOn.TurnStart;

    public bool OnTurnEnd() => setting.setOn == StatusConditionSetOn.TurnEnd;

    public bool OnTime() => setting.setOn == StatusConditionSetOn.Time;

    public int GetChange(Combatant? user, Combatant target)
    {
        setAfter = setting.time;
        if (!setting.keepOverflow)
            overflow = 0;
        var change = setting.value.GetValue(user, target);
        if (setting.setter == ValueSetter.Percent)
        {
            var status = target.Status[setting.statusID];
            change *= (status.IsConsumable() ? status.GetMaxValue() : status.GetValue()) / 100f;
        }
        if (setting.useAttributeChanges && user != null)
            setting.attributeChanges?.GetChange(ref change, user, target);
        overflow += change;
        var whole = (int)overflow;
        overflow -= whole;
        return whole;
    }

    public void SetChange(Combatant? user, Combatant target)
    {
        var (add, status) = (GetChange(user, target), target.Status[setting.statusID]);
        // Other effects may have their say after this one.
        if (status.IsNormal())
            target.MarkResetStatus();
        if (setting.simpleOperator == SimpleOperator.Set)
        {
            var lowers = add < status.GetValue();
            if (!status.SetValue(add, ignoreBarrier: setting.ignoreBarrier, showNotification: setting.showText, showConsole: setting.showConsole))
                return;
            (changeDone, hasChanged) = (add, true);
            if (lowers)
                PlayDamageAnimation(target);
            return;
        }
        if (setting.simpleOperator == SimpleOperator.Sub)
            add = -add;
        if (!status.AddValue(add, ignoreBarrier: setting.ignoreBarrier, showNotification: setting.showText, showConsole: setting.showConsole))
            return;
        (changeDone, hasChanged) = (changeDone + add, true);
        if (add < 0)
            PlayDamageAnimation(target);
    }

    public void PlayDamageAnimation(Combatant target)
    {
        if (setting.animateDamage)
            Tarv.DamageTypes.Get(setting.damageTypeID)?.PlayDamage(target, isCritical: false);
    }

    /// <summary>Puts the change back into a value that was summed anew; only normal ones are.</summary>
    public void ResetChange(Combatant target)
    {
        var status = target.Status[setting.statusID];
        if (hasChanged && status.IsNormal())
            status.Restore(Change(status.RealValue));
    }

    /// <summary>The same for previewed amounts.</summary>
    public void ResetChange(Combatant target, int[] amounts)
    {
        var status = target.Status[setting.statusID];
        if (!hasChanged || !status.IsNormal())
            return;
        ref var amount = ref amounts[setting.statusID];
        amount = Change(amount);
        ValueHelper.Limit(ref amount, status.GetMinValue(), status.GetMaxValue());
    }

    private int Change(int amount) => setting.simpleOperator == SimpleOperator.Set ? changeDone : ValueHelper.Saturated((long)amount + changeDone);

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("setAfter", setAfter);
        data.Set("changeDone", changeDone);
        data.Set("hasChanged", hasChanged);
        data.Set("overflow", overflow);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        data?.Get("setAfter", ref setAfter);
        data?.Get("changeDone", ref changeDone);
        // Older games don't tell it.
        hasChanged = data?.Get("hasChanged", changeDone != 0) ?? hasChanged;
        data?.Get("overflow", ref overflow);
    }
}
