using System;

namespace TarvFramework;

/// <summary>Ties a status effect to a status value: changes it, blocks its changes or absorbs damage done to it.</summary>
public class StatusConditionSetting : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>Anything but None blocks changes and makes none.</summary>
    public ChangeBlock changeBlock;

    /// <summary>The carrier gets part of the damage that it does to this value of others.</summary>
    public bool absorb;

    /// <summary>Of damage alone, not of healing.</summary>
    public bool absorbPositive;

    public float absorbePercent;
    public bool ignoreBarrier;
    public bool showText = true;
    public bool showConsole = true;
    public FloatValue value = new();
    public SimpleOperator simpleOperator;
    public ValueSetter setter;
    public StatusConditionSetOn setOn;

    /// <summary>Seconds between changes.</summary>
    public float time;

    /// <summary>What rounding cuts off counts for the next change.</summary>
    public bool keepOverflow;

    public bool animateDamage;
    [TarvEditorInfo(TarvDataType.DamageType)] public int damageTypeID;
    public bool useAttributeChanges;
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

public enum StatusConditionSetOn { Apply = 0, Remove = 1, TurnStart = 2, TurnEnd = 3, Time = 4 }

/// <summary>The older form of <see cref="StatusConditionSetOn"/>.</summary>
public enum StatusConditionExecution { Cast = 0, Turn = 1, Time = 2 }

/// <summary>What a condition of an applied effect has done so far.</summary>
public class StatusCondition : ISaveData
{
    public StatusCondition(StatusConditionSetting s) => Setting = s;

    public StatusConditionSetting Setting { get; }

    /// <summary>Seconds until the next change.</summary>
    public float SetAfter { get; set; }

    public bool IsChangeStatus() => Setting.changeBlock == ChangeBlock.None && !Setting.absorb;

    public bool OnApply() => Setting.setOn == StatusConditionSetOn.Apply;

    public bool OnRemove() => Setting.setOn == StatusConditionSetOn.Remove;

    public bool OnTurnStart() => Setting.setOn == StatusConditionSetOn.TurnStart;

    public bool OnTurnEnd() => Setting.setOn == StatusConditionSetOn.TurnEnd;

    public bool OnTime() => Setting.setOn == StatusConditionSetOn.Time;

    public int GetChange(Combatant user, Combatant target) => throw new NotImplementedException();

    public void SetChange(Combatant user, Combatant target) => throw new NotImplementedException();

    public void PlayDamageAnimation(Combatant target) => throw new NotImplementedException();

    public void ResetChange(Combatant target) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
