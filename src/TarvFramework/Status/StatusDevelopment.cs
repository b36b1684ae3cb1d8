using System;
using System.Text;

namespace TarvFramework;

/// <summary>How a combatant's status values grow with the level.</summary>
public class StatusDevelopment : BaseNamedData
{
    public int minLevel = 1;

    /// <summary>The highest level that combatants with this development can reach.</summary>
    public int maxLevel = 10;

    /// <summary>
    /// How each status value grows with the level. Null for consumable values such as health, since their maximum grows instead.
    /// </summary>
    [TarvEditorArray(TarvDataType.StatusValue)] public LearnStatusValue?[] statusValue = [];

    /// <summary>The upgrades that the player can buy to raise single status values permanently.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusValueLeaf.statusID))] public StatusValueLeaf[] upgrade = [];

    public StatusDevelopment() { }

    public StatusDevelopment(string name)
    {
        this.name = name;
        statusValue = PerEntry.New<LearnStatusValue>(TarvDataType.StatusValue);
        for (var i = 0; i < statusValue.Length; i++)
            if (Tarv.StatusValues.Get(i).IsConsumable())
                statusValue[i] = null;
    }

    /// <param name="isBaseLevel">Whether the level is the combatant's own, instead of that of the combatant's class.</param>
    public int GetValueAtLevel(Combatant user, int statusID, int lvl, bool isBaseLevel)
    {
        if (!DefinitionList.Has(statusValue, statusID) || statusValue[statusID] is not { } growth)
            return 0;
        return growth.type switch
        {
            StatDevType.Curve => growth.AtCurve(lvl - minLevel),
            StatDevType.Formula => AtFormula(growth, user, statusID, lvl, isBaseLevel),
            _ => growth.initValue,
        };
    }

    /// <summary>
    /// Calculates the value at a level. If an amount is already stored for the level, returns that amount, since formulas can be random.
    /// </summary>
    /// <remarks>For each level that the combatant has gained, only the increase is stored, and this method returns just that increase. For
    /// the level at which the combatant began, the whole value is stored, or 0 for experience.</remarks>
    private int AtFormula(LearnStatusValue growth, Combatant user, int statusID, int lvl, bool isBaseLevel)
    {
        var status = user.Status;
        if (isBaseLevel ? status.GetBaseDevelopmentAtLevel(out var recorded, lvl, statusID)
            : status.GetClassDevelopmentAtLevel(out recorded, user.ClassID, lvl, statusID))
            return recorded;
        var sum = growth.initValue;
        for (var level = minLevel; level < lvl; level++)
            sum += growth.Calculate(user);
        return sum;
    }

    /// <summary>Raises the combatant's status values for a new level. Returns text that lists the changes.</summary>
    public string IncreaseStatus(Combatant user, int lvl, bool isBaseLevelUp)
    {
        var changes = PerEntry.Of(TarvDataType.StatusValue, 0);
        for (var i = 0; i < changes.Length; i++)
            changes[i] = GetIncrease(user, user.Status[i], lvl, isBaseLevelUp);
        // All increases are calculated before the first one is applied, since formulas can read the other values.
        var text = new StringBuilder();
        for (var i = 0; i < changes.Length; i++)
        {
            if (changes[i] == 0)
                continue;
            user.Status[i].AddBaseValue(changes[i]);
            user.Status[i].AddValue(changes[i], checkDeath: true, showNotification: true, showConsole: true);
            if (Tarv.BattleEnd.GetStatusValueText(user, i, changes[i]) is { Length: > 0 } line)
                text.Append(line).Append('\n');
        }
        if (isBaseLevelUp)
            user.Status.SetBaseDevelopmentAtLevel(lvl, changes);
        else
            user.Status.SetClassDevelopmentAtLevel(user.ClassID, lvl, changes);
        return text.ToString();
    }

    private int GetIncrease(Combatant user, StatusValue value, int lvl, bool isBaseLevelUp)
    {
        var (id, setting) = (value.RealID, value.Setting);
        if (value.IsNormal())
            return !DefinitionList.Has(statusValue, id) || statusValue[id] is not { } growth ? 0 : growth.type switch
            {
                // A new level always raises the value. Even if the curve falls at this level, the value rises by the difference.
                StatDevType.Curve => Math.Abs(GetValueAtLevel(user, id, lvl, isBaseLevelUp) - GetValueAtLevel(user, id, lvl - 1, isBaseLevelUp)),
                StatDevType.Formula => growth.Calculate(user),
                _ => 0,
            };
        if (setting.expFromMinimum && (isBaseLevelUp ? value.IsBaseLevel() : value.IsClassLevel()))
            // With this setting, experience begins at its minimum again with each level, so the new level's cost is subtracted.
            value.PayForLevel(GetValueAtLevel(user, id, lvl, isBaseLevelUp));
        else if (value.IsNoneLevel() && setting.expEarnOnLevelUp)
            return Math.Abs(GetValueAtLevel(user, id, lvl, isBaseLevelUp)
                - (setting.expFromMinimum ? setting.minValue : GetValueAtLevel(user, id, lvl - 1, isBaseLevelUp)));
        return 0;
    }

    public void AdjustLevel(ref int level) => level = Math.Clamp(level, minLevel, maxLevel);

    /// <summary>Returns the upgrade that a menu should offer for a status value, preferably one that the player can buy now.</summary>
    /// <param name="hideMaxed">Whether to exclude the upgrades of a value that can't grow any more.</param>
    public StatusValueLeafShortcut? GetUpgrade(int statusID, Combatant combatant, bool hideMaxed)
    {
        var value = combatant.Status[statusID];
        StatusValueLeaf? best = null;
        var display = UpgradeDisplayType.NoUpgrade;
        if (!hideMaxed || !value.IsGrown)
            foreach (var leaf in upgrade)
                if (leaf.statusID == statusID && leaf.GetDisplayType(combatant) is var type && type < display)
                    (best, display) = (leaf, type);
        return new(best, value, display);
    }
}

/// <summary>How a single status value grows with the level.</summary>
public class LearnStatusValue : BaseData
{
    public StatDevType type;

    /// <summary>The value at each level of the development, beginning with the lowest level.</summary>
    public int[] levelValue = [];

    /// <summary>
    /// The value at the first level. With a formula, each further level adds to it. Not used if the values come from
    /// <see cref="levelValue"/>.
    /// </summary>
    public int initValue = 1;

    /// <summary>The formula whose result is added to the value at each new level.</summary>
    [TarvEditorInfo(TarvDataType.Formula)] public int formulaID;

    /// <summary>The initial value that the formula <see cref="formulaID"/> changes.</summary>
    public float initialValueFormula;

    /// <summary>
    /// Returns the value at a level of the curve; index 0 is the first level. Returns 0 for a negative index, and
    /// the last level's value for an index after the end.
    /// </summary>
    internal int AtCurve(int index) => index < 0 || levelValue.Length == 0 ? 0 : levelValue[Math.Min(index, levelValue.Length - 1)];

    public LearnStatusValue() { }

    /// <summary>Creates a curve with the given number of levels. It rises evenly from the value's minimum to its maximum.</summary>
    public LearnStatusValue(StatusValueSetting value, int levels)
    {
        levelValue = new int[levels];
        for (var i = 0; i < levels; i++)
            levelValue[i] = (int)(value.minValue + ((double)value.maxValue - value.minValue) * i / Math.Max(1, levels - 1));
    }

    internal int Calculate(Combatant user) => (int)Tarv.Formulas.Get(formulaID).Calculate(new(initialValueFormula, user, user));
}

public enum StatDevType
{
    /// <summary>The value is the same at every level.</summary>
    None = 0,

    /// <summary>The value for each level comes from the table <see cref="LearnStatusValue.levelValue"/>.</summary>
    Curve = 1,

    /// <summary>Each new level adds the result of a formula, which can contain random numbers.</summary>
    Formula = 2,
}

public class StatusDevelopmentsSettings(TarvProjectAsset project) : ListSettings<StatusDevelopment>(project, [new("Default Development")])
{
    public override string FILENAME => "statusDevelopments";
    public override TarvDataType DataType => TarvDataType.StatusDevelopment;

    protected override StatusDevelopment NewEntry() => new("New Development");

    #region Called by editors after changes of status values and levels

    public override void DataAdded(TarvDataType type, int index)
    {
        if (type == TarvDataType.StatusValue)
            StatusValueAdded();
        else
            base.DataAdded(type, index);
    }

    private static LearnStatusValue? MakeGrowth(StatusDevelopment development, StatusValueSetting value) =>
        value.IsConsumable() ? null : new(value, development.maxLevel);

    public void StatusValueAdded()
    {
        foreach (var development in data)
            ArrayHelper.Add(ref development.statusValue, MakeGrowth(development, Tarv.StatusValues.data[^1]));
    }

    /// <summary>
    /// Adapts the curves to a changed maximum level. Additional levels repeat the last value; the values of removed levels are lost.
    /// </summary>
    public static void MaxLevelChanged(StatusDevelopment development)
    {
        foreach (var growth in development.statusValue)
            if (growth is { levelValue.Length: > 0 and var old } && old != development.maxLevel)
            {
                Array.Resize(ref growth.levelValue, development.maxLevel);
                if (old < development.maxLevel)
                    Array.Fill(growth.levelValue, growth.levelValue[old - 1], old, development.maxLevel - old);
            }
    }

    public void SetStatusValueType(int index, StatusValueType type)
    {
        foreach (var development in data)
        {
            development.statusValue[index] = MakeGrowth(development, Tarv.StatusValues.Get(index));
            if (type != StatusValueType.Normal)
                development.upgrade = Array.FindAll(development.upgrade, upgrade => upgrade.statusID != index);
        }
    }

    public void StatusValueMinMaxChanged(int index, int min, int max)
    {
        foreach (var development in data)
            if (development.statusValue[index] is { } growth)
                growth.levelValue = Array.ConvertAll(growth.levelValue, value => Math.Clamp(value, min, max));
    }

    #endregion
}
