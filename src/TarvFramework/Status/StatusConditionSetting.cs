namespace TarvFramework;

/// <summary>
/// What a status effect does to a status value: it changes the value, or blocks changes. If <see cref="absorb"/> is true,
/// it lets the combatant gain a part of the damage they do.
/// </summary>
public class StatusConditionSetting : BaseData
{
    /// <summary>The status value that the status effect changes or protects.</summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>
    /// Which changes of the status value the effect prevents: losses, gains or both. With "None", the effect changes the value itself. If
    /// <see cref="absorb"/> is true, it lets the combatant absorb damage instead.
    /// </summary>
    public ChangeBlock changeBlock;

    /// <summary>
    /// Whether the combatant absorbs damage: when they lower this status value of somebody else,
    /// their own value rises by a part of the damage.
    /// </summary>
    public bool absorb;

    /// <summary>
    /// Whether the combatant absorbs only positive damage. Otherwise, the combatant's own status value falls when negative damage
    /// heals the target. Used only if <see cref="absorb"/> is true.
    /// </summary>
    public bool absorbPositive;

    /// <summary>
    /// How much the combatant's own status value rises, in percent of the damage that they do to
    /// others; used only if <see cref="absorb"/> is true.
    /// </summary>
    public float absorbePercent;

    /// <summary>Whether the change ignores barriers: other status values that would absorb a part of it.</summary>
    public bool ignoreBarrier;
    public bool showText = true;
    public bool showConsole = true;

    /// <summary>The amount of each change. <see cref="setter"/> decides whether this is a percentage.</summary>
    public FloatValue value = new();

    /// <summary>How the amount changes the status value: it is added, it is subtracted, or it replaces the value.</summary>
    public SimpleOperator simpleOperator;

    /// <summary>
    /// Whether <see cref="value"/> is an amount or a percentage. For a consumable value, the percentage refers to its
    /// maximum. For any other value, it refers to the current amount.
    /// </summary>
    public ValueSetter setter;

    /// <summary>
    /// When the status value changes: when the effect begins or ends, when a turn begins or ends, or at regular intervals.
    /// </summary>
    public StatusConditionSetOn setOn;

    /// <summary>
    /// The time between two changes, in seconds. The first change happens immediately. Used only if <see cref="setOn"/> is "Time".
    /// </summary>
    public float time;

    /// <summary>Whether fractions that rounding cuts off are added to the next change, so that small changes add up.</summary>
    public bool keepOverflow;

    public bool animateDamage;

    /// <summary>
    /// The damage type that decides which animation the combatant plays when the effect lowers the value;
    /// used only if <see cref="animateDamage"/> is true.
    /// </summary>
    [TarvEditorInfo(TarvDataType.DamageType)] public int damageTypeID;
    public bool useAttributeChanges;

    /// <summary>
    /// The attributes that strengthen or weaken the change, for example fire; used only if <see cref="useAttributeChanges"/> is true.
    /// </summary>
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
    /// <summary>The status value changes once, when the effect begins.</summary>
    Apply = 0,

    /// <summary>The status value changes once, when the effect ends.</summary>
    Remove = 1,
    TurnStart = 2,
    TurnEnd = 3,

    /// <summary>The status value changes repeatedly, at regular intervals.</summary>
    Time = 4,
}

/// <summary>The older form of <see cref="StatusConditionSetOn"/>, which is only needed to read older data.</summary>
public enum StatusConditionExecution { Cast = 0, Turn = 1, Time = 2 }

/// <summary>
/// The state of a <see cref="StatusConditionSetting"/> while its status effect is active, for example
/// how much it has changed the status value so far.
/// </summary>
public class StatusCondition(StatusConditionSetting setting) : ISaveData
{
    private float setAfter;

    /// <summary>The sum of all changes so far. If the condition sets the value instead, the amount to which it was last set.</summary>
    private int changeDone;

    /// <summary>
    /// Whether the condition has changed the value yet. A <see cref="changeDone"/> of 0 doesn't show this,
    /// since the condition may have set the value to 0.
    /// </summary>
    private bool hasChanged;

    /// <summary>
    /// The fraction that rounding has cut off from the changes so far. If
    /// <see cref="StatusConditionSetting.keepOverflow"/> is true, it is added to the next change.
    /// </summary>
    private float overflow;

    public StatusConditionSetting Setting => setting;

    /// <summary>Seconds until the condition next changes the status value, if it does so at regular intervals.</summary>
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
            change = change * (status.IsConsumable() ? status.GetMaxValue() : status.GetValue()) / 100;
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
        // The combatant's status has to be calculated again, with the changes of all status effects in their order.
        // Another effect may change the same value after this one.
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
        changeDone += add;
        hasChanged = true;
        if (add < 0)
            PlayDamageAnimation(target);
    }

    public void PlayDamageAnimation(Combatant target)
    {
        if (setting.animateDamage)
            Tarv.DamageTypes.Get(setting.damageTypeID)?.PlayDamage(target, isCritical: false);
    }

    /// <summary>
    /// Applies the condition's earlier change again to a status value that has just been recalculated without it. Does nothing for
    /// consumable values and experience, since they aren't recalculated.
    /// </summary>
    public void ResetChange(Combatant target)
    {
        var status = target.Status[setting.statusID];
        if (hasChanged && status.IsNormal())
            status.Restore(Change(status.RealValue));
    }

    /// <summary>
    /// Applies the condition's earlier change to the previewed value in <paramref name="amounts"/>, which was calculated without it. Does
    /// nothing for consumable values and experience, which already contain the change.
    /// </summary>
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
        // Older saved games don't contain this flag.
        hasChanged = data?.Get("hasChanged", changeDone != 0) ?? hasChanged;
        data?.Get("overflow", ref overflow);
    }
}
