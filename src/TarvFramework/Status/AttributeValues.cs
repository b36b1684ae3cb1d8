using System;

namespace TarvFramework;

/// <summary>Which value of an attribute is read.</summary>
public enum AttributeGetValue { CurrentValue = 0, BaseValue = 1, MinValue = 2, MaxValue = 3, StartValue = 4, PreviewValue = 5 }

/// <summary>A combatant's percentages for the kinds of one attribute.</summary>
public abstract class AttributeValues : ISaveData
{
    public event AttributeChanged Changed { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public int Count => throw new NotImplementedException();

    public float GetMinValue() => throw new NotImplementedException();

    public float GetMaxValue() => throw new NotImplementedException();

    public float GetValue(int index) => throw new NotImplementedException();

    public float GetBaseValue(int index) => throw new NotImplementedException();

    /// <summary>The array itself, to read only.</summary>
    public float[] GetValues() => throw new NotImplementedException();

    public float[] GetBaseValues() => throw new NotImplementedException();

    public float GetTypeValue(int index, AttributeGetValue getType) => throw new NotImplementedException();

    public abstract float GetStartValue(int index);

    public abstract float GetPreviewValue(int index);

    public abstract float[] GetPreviewValues();

    public void SetValue(int index, float val) => throw new NotImplementedException();

    public void AddValue(int index, float add) => throw new NotImplementedException();

    public void SetBaseValue(int index, float val) => throw new NotImplementedException();

    public void AddBaseValue(int index, float add) => throw new NotImplementedException();

    public void ResetValues(float[]? bonus) => throw new NotImplementedException();

    public void Notify(int index) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public class AttackAttribute : AttributeValues
{
    public AttackAttribute(AttackAttributeSetting setting, Combatant owner, float factor) => throw new NotImplementedException();

    public AttackAttributeSetting BaseAttribute => throw new NotImplementedException();

    public override float GetStartValue(int index) => throw new NotImplementedException();

    public override float GetPreviewValue(int index) => throw new NotImplementedException();

    public override float[] GetPreviewValues() => throw new NotImplementedException();
}

public class DefenceAttribute : AttributeValues
{
    public DefenceAttribute(DefenceAttributeSetting setting, Combatant owner, float factor) => throw new NotImplementedException();

    public DefenceAttributeSetting BaseAttribute => throw new NotImplementedException();

    public override float GetStartValue(int index) => throw new NotImplementedException();

    public override float GetPreviewValue(int index) => throw new NotImplementedException();

    public override float[] GetPreviewValues() => throw new NotImplementedException();
}

/// <summary>Of which kind of one defence attribute a combatant is: by itself, and at the moment.</summary>
public class DefAttrID : ISaveData
{
    public DefAttrID(int id, Combatant owner) => throw new NotImplementedException();

    public event DefenceAttributeIDChanged Changed { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public int RealID => throw new NotImplementedException();

    public void InitID(int id) => throw new NotImplementedException();

    public int GetID() => throw new NotImplementedException();

    public int GetBaseID() => throw new NotImplementedException();

    public int GetPreviewID() => throw new NotImplementedException();

    public void SetID(int id) => throw new NotImplementedException();

    public void SetBaseID(int id) => throw new NotImplementedException();

    public void ResetID() => throw new NotImplementedException();

    public void Notify() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

/// <summary>What is added to the kinds of one attribute, or what they would be in a preview.</summary>
public class AttributeChange : ISaveData
{
    /// <summary>One for each kind.</summary>
    public float[] bonus = [];

    public AttributeChange() { }

    public AttributeChange(int size) => bonus = new float[size];

    /// <summary>One for each attack attribute.</summary>
    public static AttributeChange[] CreateAttackAttribute() => Create(Tarv.AttackAttributes);

    public static AttributeChange[] CreateDefenceAttribute() => Create(Tarv.DefenceAttributes);

    private static AttributeChange[] Create<T, TSub>(
        AttributesSettings<T, TSub> attributes) where T : AttributeSetting<TSub>, new() where TSub : SubAttribute, new()
    {
        var changes = new AttributeChange[attributes.Count];
        for (var i = 0; i < changes.Length; i++)
            changes[i] = new(attributes.AttributeCount(i));
        return changes;
    }

    public bool HasBonus() => Array.Exists(bonus, static value => value != 0);

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

/// <summary>Chooses a kind of an attribute, or leaves it alone.</summary>
public class AttributeSetter : BaseData
{
    public bool setAttribute;

    /// <summary>The kind's place in the attribute at this entry's place.</summary>
    public int attribute;
}

/// <summary>Scales a status change by the attributes of its user and its target.</summary>
public class StatusValueAttributeChange : BaseData
{
    /// <summary>What the user's status effects choose overrules the kinds below.</summary>
    public bool useEffectAttributes;

    [TarvEditorArray(TarvDataType.AttackAttributes)] public AttributeSetter[] attackAttribute = PerEntry.New<AttributeSetter>(TarvDataType.AttackAttributes);
    [TarvEditorArray(TarvDataType.DefenceAttributes)] public bool[] ignoreDefenceAttribute = PerEntry.Of(TarvDataType.DefenceAttributes, false);

    public void GetChange(ref float change, Combatant user, Combatant target) => throw new NotImplementedException();
}
