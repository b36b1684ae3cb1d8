using System;
using Halden;

namespace TarvFramework;

/// <summary>Selects one of a combatant's values for an attribute.</summary>
public enum AttributeGetValue
{
    CurrentValue = 0,

    /// <summary>The value without bonuses.</summary>
    BaseValue = 1,
    MinValue = 2,
    MaxValue = 3,

    /// <summary>
    /// The start value from the combatant's definition. If that has none, the one from the class, or else from the attribute.
    /// </summary>
    StartValue = 4,

    /// <summary>The value that the combatant would have if the player used the selected item, ability or equipment.</summary>
    PreviewValue = 5,
}

/// <summary>
/// A combatant's percentages for the sub-attributes of one attribute, such as "Fire" and "Water" of
/// "Element". Damage and other changes are multiplied by them.
/// </summary>
public abstract class AttributeValues(Combatant owner, int realID, float minValue, float maxValue, int kinds) : ISaveData
{
    private readonly float[] baseValue = new float[kinds];
    private readonly float[] currentValue = new float[kinds];

    /// <summary>The values that listeners were last notified of.</summary>
    private readonly float[] lastCurrentValue = new float[kinds];

    public event AttributeChanged? Changed;

    public int Count => baseValue.Length;

    public float GetMinValue() => minValue;

    public float GetMaxValue() => maxValue;

    public float GetValue(int index) => currentValue[index];

    public float GetBaseValue(int index) => baseValue[index];

    /// <summary>Returns the current value for each sub-attribute, in percent. Don't change the array: it isn't a copy.</summary>
    public float[] GetValues() => currentValue;

    public float[] GetBaseValues() => baseValue;

    public float GetTypeValue(int index, AttributeGetValue getType) => getType switch
    {
        AttributeGetValue.CurrentValue => currentValue[index],
        AttributeGetValue.BaseValue => baseValue[index],
        AttributeGetValue.MinValue => minValue,
        AttributeGetValue.MaxValue => maxValue,
        AttributeGetValue.StartValue => GetStartValue(index),
        AttributeGetValue.PreviewValue => GetPreviewValue(index),
        _ => 0,
    };

    public abstract float GetStartValue(int index);

    /// <summary>
    /// Returns the start value for one sub-attribute. This is the combatant's own value, or else the class's. If both have
    /// none, it is the value in the sub-attribute's definition.
    /// </summary>
    protected float FindStart(int index, IAttributeStart[] own, IAttributeStart[] ofClass, SubAttribute kind)
    {
        var start = Array.Find(own, IsMine) ?? Array.Find(ofClass, IsMine);
        return start != null && index < start.StartValue.Length ? start.StartValue[index] : kind.startValue;
    }

    private bool IsMine(IAttributeStart start) => start.AttributeID == realID;

    /// <summary>
    /// Sets all values to their start values, multiplied by <paramref name="factor"/>. The results can be outside the attribute's limits.
    /// </summary>
    protected void Begin(float factor)
    {
        for (var i = 0; i < baseValue.Length; i++)
            baseValue[i] = currentValue[i] = lastCurrentValue[i] = GetStartValue(i) * factor;
    }

    public float GetPreviewValue(int index) => GetPreviewValues()[index];

    public float[] GetPreviewValues() => owner.Status.Preview is { } preview ? In(preview)[realID].bonus : currentValue;

    protected abstract AttributeChange[] In(StatusPreview preview);

    public void SetValue(int index, float val)
    {
        currentValue[index] = Limit(val);
        Notify(index);
    }

    public void AddValue(int index, float add) => SetValue(index, currentValue[index] + add);

    public void SetBaseValue(int index, float val)
    {
        baseValue[index] = Limit(val);
        Notify(index);
    }

    public void AddBaseValue(int index, float add) => SetBaseValue(index, baseValue[index] + add);

    private float Limit(float val) => val < minValue ? minValue : val > maxValue ? maxValue : val;

    /// <summary>Sets the current values to the base values plus the bonuses; null for no bonuses. Notifies no listeners.</summary>
    public void ResetValues(float[]? bonus)
    {
        for (var i = 0; i < currentValue.Length; i++)
            currentValue[i] = bonus == null ? baseValue[i] : Limit(baseValue[i] + bonus[i]);
    }

    public void Notify()
    {
        for (var i = 0; i < currentValue.Length; i++)
            Notify(i);
    }

    /// <summary>Notifies listeners if the value with this index has changed since they were last notified.</summary>
    public void Notify(int index)
    {
        var change = currentValue[index] - lastCurrentValue[index];
        if (change == 0)
            return;
        // Stores the new value before notifying anybody. If a listener changes the value again, the next notification then
        // reports only the further change.
        lastCurrentValue[index] = currentValue[index];
        Changed.Tell((owner, realID, index, change), static (changed, news) => changed(news.owner, news.realID, news.index, news.change));
        owner.FireChanged();
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("b", baseValue);
        data.Set("c", currentValue);
        data.Set("l", lastCurrentValue);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        data?.Fill("b", baseValue);
        data?.Fill("c", currentValue);
        data?.Fill("l", lastCurrentValue);
    }
}

/// <summary>
/// For each sub-attribute of an attack attribute, such as "Fire" of "Element": how strongly attacks with
/// this sub-attribute affect the combatant, in percent.
/// </summary>
public class AttackAttribute : AttributeValues
{
    private readonly Combatant owner;

    /// <param name="factor">The number by which the difficulty multiplies the start values.</param>
    public AttackAttribute(AttackAttributeSetting setting, Combatant owner, float factor)
        : base(owner, setting.RealID, setting.minValue, setting.maxValue, setting.attribute.Length)
    {
        (BaseAttribute, this.owner) = (setting, owner);
        Begin(factor);
    }

    public AttackAttributeSetting BaseAttribute { get; }

    public override float GetStartValue(int index) =>
        FindStart(index, owner.Setting.atkAttrStart, Tarv.Classes.Get(owner.ClassID).atkAttrStart, BaseAttribute.attribute[index]);

    protected override AttributeChange[] In(StatusPreview preview) => preview.atkAttr;
}

/// <summary>
/// For each sub-attribute of a defence attribute, such as "Fire" of "Element": how strongly the combatant's actions
/// affect targets who have this sub-attribute, in percent.
/// </summary>
public class DefenceAttribute : AttributeValues
{
    private readonly Combatant owner;

    /// <param name="factor">The number by which the difficulty multiplies the start values.</param>
    public DefenceAttribute(DefenceAttributeSetting setting, Combatant owner, float factor)
        : base(owner, setting.RealID, setting.minValue, setting.maxValue, setting.attribute.Length)
    {
        (BaseAttribute, this.owner) = (setting, owner);
        Begin(factor);
    }

    public DefenceAttributeSetting BaseAttribute { get; }

    public override float GetStartValue(int index) =>
        FindStart(index, owner.Setting.defAttrStart, Tarv.Classes.Get(owner.ClassID).defAttrStart, BaseAttribute.attribute[index]);

    protected override AttributeChange[] In(StatusPreview preview) => preview.defAttr;
}

/// <summary>
/// Stores which sub-attribute a combatant has for a defence attribute, such as "Water" for
/// "Element". Status effects can change this for a while.
/// </summary>
public class DefAttrID(int id, Combatant owner) : ISaveData
{
    private int baseID;
    private int currentID;

    /// <summary>The index of the sub-attribute that listeners were last notified of.</summary>
    private int lastCurrentID;

    public event DefenceAttributeIDChanged? Changed;

    /// <summary>
    /// The index of the defence attribute itself. <see cref="GetID"/> returns the index of the combatant's sub-attribute.
    /// </summary>
    public int RealID => id;

    /// <summary>Sets the combatant's sub-attribute, both the original and the current one. Notifies no listeners.</summary>
    public void InitID(int id) => baseID = currentID = lastCurrentID = id;

    public int GetID() => currentID;

    public int GetBaseID() => baseID;

    public int GetPreviewID() => owner.Status.Preview?.defIDs[id] ?? currentID;

    public void SetID(int id)
    {
        currentID = id;
        Notify();
    }

    public void SetBaseID(int id)
    {
        baseID = id;
        Notify();
    }

    /// <summary>
    /// Undoes temporary changes of the sub-attribute. For example, a combatant who has changed from "Water" to
    /// "Fire" has "Water" again. Notifies no listeners.
    /// </summary>
    public void ResetID() => currentID = baseID;

    public void Notify()
    {
        if (currentID == lastCurrentID)
            return;
        // Stores the new sub-attribute before notifying the listeners. If a listener changes the sub-attribute
        // back, the listeners have to be notified of that too.
        lastCurrentID = currentID;
        Changed.Tell((owner, id, currentID), static (changed, news) => changed(news.owner, news.id, news.currentID));
        owner.FireChanged();
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("b", baseID);
        data.Set("c", currentID);
        data.Set("l", lastCurrentID);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        data?.Get("b", ref baseID);
        data?.Get("c", ref currentID);
        data?.Get("l", ref lastCurrentID);
    }
}

/// <summary>
/// The bonuses for the sub-attributes of one attribute, such as "Fire" and "Water" of "Element". A preview stores the
/// combatant's resulting values here, instead of the bonuses.
/// </summary>
public class AttributeChange : ISaveData
{
    /// <summary>The bonus for each sub-attribute, in percentage points. It is added to the combatant's own percentage.</summary>
    public float[] bonus = [];

    public AttributeChange() { }

    public AttributeChange(int size) => bonus = new float[size];

    /// <summary>Creates one entry for each attack attribute.</summary>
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

    /// <summary>Returns whether both lists have the same effect. Null equals a list whose bonuses are all 0.</summary>
    public static bool AreEqual(AttributeChange[]? one, AttributeChange[]? other)
    {
        if (one == null || other == null)
            return !Array.Exists(one ?? other ?? [], static change => change.HasBonus());
        for (var i = 0; i < one.Length; i++)
            if (!one[i].bonus.AsSpan().SequenceEqual(other[i].bonus))
                return false;
        return true;
    }

    public bool HasBonus() => Array.Exists(bonus, static value => value != 0);

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("bonus", bonus);
        return data;
    }

    public void LoadGame(DataObject? data) => data?.Fill("bonus", bonus);
}

/// <summary>Selects a sub-attribute for one attribute, such as "Fire" for "Element", or leaves the attribute as it is.</summary>
public class AttributeSetter : BaseData
{
    /// <summary>Whether to select a sub-attribute. Otherwise this entry has no effect.</summary>
    public bool setAttribute;

    /// <summary>The index of the sub-attribute to select; used only if <see cref="setAttribute"/> is true.</summary>
    public int attribute;
}

/// <summary>
/// How attributes strengthen or weaken a change of a status value. For example, fire can hurt a creature of ice twice as much.
/// </summary>
public class StatusValueAttributeChange : BaseData
{
    /// <summary>
    /// Whether status effects of the action's user can replace the sub-attributes in
    /// <see cref="attackAttribute"/>, for example "Ice" with "Fire".
    /// </summary>
    public bool useEffectAttributes;

    /// <summary>
    /// For each attack attribute, the sub-attribute of the change, such as "Fire" for "Element". An entry can also select none.
    /// </summary>
    [TarvEditorArray(TarvDataType.AttackAttributes)] public AttributeSetter[] attackAttribute = PerEntry.New<AttributeSetter>(TarvDataType.AttackAttributes);

    /// <summary>
    /// For each defence attribute, such as "Element", whether the change ignores the target's sub-attribute, such as "Water".
    /// </summary>
    [TarvEditorArray(TarvDataType.DefenceAttributes)] public bool[] ignoreDefenceAttribute = PerEntry.Of(TarvDataType.DefenceAttributes, false);

    /// <summary>
    /// Multiplies a change, such as damage, by percentages of both combatants. The target's percentages define how strongly a
    /// sub-attribute of the change, such as "Fire", affects the target. The user's percentages define how strongly the user affects
    /// targets with a certain sub-attribute, such as "Water".
    /// </summary>
    /// <param name="happens">Whether the change really happens. A preview adds nothing to the
    /// bestiary, and shows no texts about immunity.</param>
    public void GetChange(ref float change, Combatant user, Combatant target, bool happens = true)
    {
        var ofEffects = useEffectAttributes ? user.Status.GetEffectAttackAttributes() : null;
        for (var i = 0; i < attackAttribute.Length && i < Tarv.AttackAttributes.Count; i++)
        {
            if (!attackAttribute[i].setAttribute)
                continue;
            var kind = ofEffects != null && ofEffects[i] != -1 ? ofEffects[i] : attackAttribute[i].attribute;
            if (happens && user.IsPlayerControlled())
                Tarv.Game.Bestiary.SetAttackAttribute(target, i, kind);
            if (!Scale(ref change, target.Status.GetAttackAttribute(i).GetValue(kind)) && happens)
                Tarv.AttackAttributes.Get(i).ShowImmunityNotification(target, kind);
        }
        for (var i = 0; i < Tarv.DefenceAttributes.Count; i++)
        {
            if (i < ignoreDefenceAttribute.Length && ignoreDefenceAttribute[i])
                continue;
            var kind = target.Status.GetDefenceAttributeID(i).GetID();
            if (happens && target.IsPlayerControlled())
                Tarv.Game.Bestiary.SetDefenceAttribute(user, i, kind);
            if (!Scale(ref change, user.Status.GetDefenceAttribute(i).GetValue(kind)) && happens)
                Tarv.DefenceAttributes.Get(i).ShowImmunityNotification(target, kind);
        }
    }

    /// <summary>Multiplies a change by a percentage. Returns false if the percentage is 0, which means immunity.</summary>
    private static bool Scale(ref float change, float percent)
    {
        // Multiplies first. Dividing first would round 53 / 100 down a little, and 53 % of 100 would be 52.
        change = change * percent / 100;
        return percent != 0;
    }
}
