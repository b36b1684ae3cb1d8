using System;

namespace TarvFramework;

public class StatusConditionSetting : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public ChangeBlock changeBlock;
    public bool absorb;
    public bool absorbPositive;
    public float absorbePercent;
    public bool ignoreBarrier;
    public bool showText = true;
    public bool showConsole = true;
    public FloatValue value = new();
    public SimpleOperator simpleOperator;
    public ValueSetter setter;
    public StatusConditionSetOn setOn;

    /// <summary>Seconds.</summary>
    public float time;
    public bool keepOverflow;
    public bool animateDamage;
    [TarvEditorInfo(TarvDataType.DamageType)] public int damageTypeID;
    public bool useAttributeChanges;
    public StatusValueAttributeChange? attributeChanges;

    public bool CanChange(int index, int change) => throw new NotImplementedException();

    public bool Absorbs(int index, int change) => throw new NotImplementedException();
}

public enum StatusConditionSetOn { Apply = 0, Remove = 1, TurnStart = 2, TurnEnd = 3, Time = 4 }

public enum StatusConditionExecution { Cast = 0, Turn = 1, Time = 2 }

public class StatusCondition : ISaveData
{
    public StatusCondition(StatusConditionSetting s) => throw new NotImplementedException();

    public StatusConditionSetting Setting => throw new NotImplementedException();

    public float SetAfter { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool IsChangeStatus() => throw new NotImplementedException();

    public bool OnApply() => throw new NotImplementedException();

    public bool OnRemove() => throw new NotImplementedException();

    public bool OnTurnStart() => throw new NotImplementedException();

    public bool OnTurnEnd() => throw new NotImplementedException();

    public bool OnTime() => throw new NotImplementedException();

    public int GetChange(Combatant user, Combatant target) => throw new NotImplementedException();

    public void SetChange(Combatant user, Combatant target) => throw new NotImplementedException();

    public void PlayDamageAnimation(Combatant target) => throw new NotImplementedException();

    public void ResetChange(Combatant target) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
