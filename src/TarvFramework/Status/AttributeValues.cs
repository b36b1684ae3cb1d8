using System;
using System.Numerics;

namespace TarvFramework;

public abstract class AttributeValues : ISaveData
{
    public virtual int Count => throw new NotImplementedException();

    public virtual float GetMinValue() => throw new NotImplementedException();

    public virtual float GetMaxValue() => throw new NotImplementedException();

    public virtual float GetBaseValue(int index) => throw new NotImplementedException();

    public virtual void SetValue(int index, int val) => throw new NotImplementedException();

    public virtual void AddValue(int index, int add) => throw new NotImplementedException();

    public virtual void Notify(int index) => throw new NotImplementedException();

    public virtual void Changed(PlayerChanged playerChanged) => throw new NotImplementedException();

    public virtual void LoadGame(DataObject? data) => throw new NotImplementedException();

    public virtual DataObject SaveGame() => throw new NotImplementedException();
}

public class AttributeChange : ISaveData
{
    public float[] bonus = []; // TODO starts as: one entry per sub-attribute; empty by default

    public AttributeChange(Vector2 size) => throw new NotImplementedException();

    public AttributeChange CreateAttackAttribute() => throw new NotImplementedException();

    public AttributeChange CreateDefenceAttribute() => throw new NotImplementedException();

    public bool HasBonus() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}

public enum AttributeGetValue { CurrentValue = 0, BaseValue = 1, MinValue = 2, MaxValue = 3, StartValue = 4, PreviewValue = 5 }

public class AttributeSetter : BaseData
{
    public bool setAttribute;
    public int attribute;
}

public class StatusValueAttributeChange : BaseData
{
    public bool useEffectAttributes;
    public AttributeSetter[] attackAttribute = []; // TODO starts as: one new setter per attack attribute definition
    public bool[] ignoreDefenceAttribute = []; // TODO starts as: one false per defence attribute definition
}
