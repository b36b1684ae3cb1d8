using System;

namespace TarvFramework;

/// <summary>The condition of a combatant: status values, attributes, chances and status effects.</summary>
public partial class CombatantStatus : ISaveData
{
    private readonly Combatant owner;
    private readonly StatusValue[] value;
    private readonly DefAttrID[] defAttrID;

    // These arrays are empty until Init fills them, since their values depend on the difficulty.
    private AttackAttribute[] attackAttribute = [];
    private DefenceAttribute[] defenceAttribute = [];

    public CombatantStatus(Combatant owner)
    {
        this.owner = owner;
        value = new StatusValue[Tarv.StatusValues.Count];
        for (var i = 0; i < value.Length; i++)
            value[i] = new(i, owner);
        defAttrID = new DefAttrID[Tarv.DefenceAttributes.Count];
        for (var i = 0; i < defAttrID.Length; i++)
            defAttrID[i] = new(i, owner);
    }

    /// <summary>
    /// Whether <see cref="Init"/> has set the values. Until then they are all 0, so effects and bonuses would have nothing to work on.
    /// </summary>
    internal bool IsInitialized { get; private set; }

    /// <summary>The status value with this ID.</summary>
    public StatusValue this[int statusID] => value[statusID];

    /// <summary>Sets all values to those of the combatant's level and class level.</summary>
    public void Init(StatusDevelopment? classStatDev)
    {
        baseDevSV = null;
        classDevSV = null;
        var factors = Tarv.Difficulties.Get(Tarv.Game.Difficulty).GetMultipliers(owner.Group.FactionID);
        InitGrownValues(classStatDev, factors?.statusMultiplier);
        InitConsumables(classStatDev, factors?.statusMultiplier);
        attackAttribute = new AttackAttribute[Tarv.AttackAttributes.Count];
        for (var i = 0; i < attackAttribute.Length; i++)
            attackAttribute[i] = new(Tarv.AttackAttributes.Get(i), owner, FactorAt(factors?.atkAttrMultiplier, i));
        defenceAttribute = new DefenceAttribute[Tarv.DefenceAttributes.Count];
        for (var i = 0; i < defenceAttribute.Length; i++)
            defenceAttribute[i] = new(Tarv.DefenceAttributes.Get(i), owner, FactorAt(factors?.defAttrMultiplier, i));
        for (var i = 0; i < defAttrID.Length; i++)
            defAttrID[i].InitID(i < owner.Setting.defenceAttributeID.Length ? owner.Setting.defenceAttributeID[i] : 0);
        IsInitialized = true;
    }

    private void InitGrownValues(StatusDevelopment? classStatDev, float[]? factors)
    {
        var (baseRecord, classRecord) = (new int[value.Length], new int[value.Length]);
        for (var i = 0; i < value.Length; i++)
        {
            if (value[i].IsConsumable())
                continue;
            // Rounds the class's part separately, so that a later change of class can take back exactly what this class has given.
            var own = Scaled(GetStart(value[i], classStatDev), factors, i);
            var ofClass = value[i].IsNormal() && classStatDev != null
                ? Scaled(classStatDev.GetValueAtLevel(owner, i, owner.ClassLevel, false), factors, i) : 0;
            value[i].InitValue(own + ofClass);
            if (value[i].IsNormal())
                (baseRecord[i], classRecord[i]) = (own, ofClass);
        }
        SetBaseDevelopmentAtLevel(owner.Level, baseRecord);
        SetClassDevelopmentAtLevel(owner.ClassID, owner.ClassLevel, classRecord);
    }

    private int GetStart(StatusValue start, StatusDevelopment? classStatDev)
    {
        var setting = start.Setting;
        var followsLevel = start.IsNormal() || setting.initExpToLevel && (start.IsNoneLevel() || !setting.expFromMinimum);
        if (classStatDev != null && (start.IsClassLevel() || start.IsNoneLevel() && setting.expNoneClassDev))
            return followsLevel ? classStatDev.GetValueAtLevel(owner, start.RealID, owner.ClassLevel, false) : setting.minValue;
        return followsLevel || owner.Setting.noStatusDevelopment ? GetValueAtLevel(start.RealID, owner.Level) : setting.minValue;
    }

    /// <summary>
    /// Sets the consumable values, such as health, to their maximum without any bonuses. Once all bonuses are known,
    /// <see cref="SetConsumableStartValues"/> sets the real start values.
    /// </summary>
    private void InitConsumables(StatusDevelopment? classStatDev, float[]? factors)
    {
        foreach (var consumable in value)
            if (consumable.IsConsumable())
            {
                var maximum = consumable.Setting.maxStatusID;
                var start = GetValueAtLevel(maximum, owner.Level) + (classStatDev?.GetValueAtLevel(owner, maximum, owner.ClassLevel, false) ?? 0);
                consumable.InitValue(Scaled(start, factors, maximum));
            }
    }

    private static int Scaled(int amount, float[]? factors, int index) => factors == null ? amount : (int)(amount * FactorAt(factors, index));

    private static float FactorAt(float[]? factors, int index) => factors != null && index < factors.Length ? factors[index] : 1;

    public void CheckStatusBounds()
    {
        foreach (var entry in value)
            entry.CheckBounds();
        owner.CheckDeath();
        owner.CheckLevelUp();
    }

    /// <summary>
    /// Restores consumable values such as health, except those whose <see cref="StatusValueSetting.noRegeneration"/> is true. A dead
    /// combatant is restored only if <paramref name="revive"/> is true and the combatant can be revived.
    /// </summary>
    public void Regenerate(bool revive)
    {
        if (owner.Dead && (!revive || owner.Setting.noRevive))
            return;
        // A new level may just have raised the maximum, so the status is recalculated first.
        ResetStatus(checkDeath: false);
        foreach (var entry in value)
            if (entry.IsConsumable() && !entry.Setting.noRegeneration)
                entry.SetValue(entry.Setting.deathOn == StatusValueDeathType.OnMaximum ? entry.GetMinValue() : entry.GetMaxValue(), ignoreBarrier: true);
        if (revive)
            owner.Dead = false;
    }

    public void SetConsumableStartValues()
    {
        foreach (var entry in value)
        {
            if (!entry.IsConsumable())
                continue;
            var start = entry.Setting.startValue;
            entry.InitValue(entry.Setting.startSetIn == ValueSetter.Value ? start : (int)((long)entry.GetMaxValue() * start / 100));
            entry.CheckBounds();
            // By default, values start full. A value that kills when it is full starts empty instead, since no combatant may begin dead.
            if (entry.Setting.deathOn == StatusValueDeathType.OnMaximum && entry.IsDead())
                entry.InitValue(entry.GetMinValue());
        }
        // While a game is being loaded, maximums that come from formulas aren't known yet, so the combatant could wrongly count as dead.
        if (!owner.IsLoading)
            owner.CheckDeath();
    }

    public AttackAttribute GetAttackAttribute(int index) => attackAttribute[index];

    public DefenceAttribute GetDefenceAttribute(int index) => defenceAttribute[index];

    public DefAttrID GetDefenceAttributeID(int index) => defAttrID[index];

    /// <summary>
    /// Returns a new array with the index of the combatant's current sub-attribute for each
    /// defence attribute, such as "Water" for "Element".
    /// </summary>
    public int[] GetDefenceAttributeIDs() => Array.ConvertAll(defAttrID, static id => id.GetID());
}
