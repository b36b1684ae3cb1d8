using System.Collections.Generic;

namespace TarvFramework;

// Stores how much each level has increased the status values. These amounts can be random, so
// calculating them again could give other numbers.
public partial class CombatantStatus
{
    /// <summary>
    /// How much each of the combatant's levels has increased the status values. The key is the level. The entry for
    /// the level at which the combatant started contains the complete start values.
    /// </summary>
    private Dictionary<int, int[]>? baseDevSV;

    /// <summary>
    /// How much each level of a class has increased the status values. The first key is the class, the second one the level.
    /// </summary>
    private Dictionary<int, Dictionary<int, int[]>>? classDevSV;

    public int GetValueAtLevel(int statusID, int level)
    {
        var setting = owner.Setting;
        if (!setting.noStatusDevelopment)
            return Tarv.StatusDevelopments.Get(setting.statusDevelopmentID).GetValueAtLevel(owner, statusID, level, true);
        return statusID < setting.startValue.Length ? setting.startValue[statusID] : 0;
    }

    /// <summary>
    /// Stores how much the status values have increased at a level. Doesn't replace what is already stored for this level.
    /// </summary>
    public void SetBaseDevelopmentAtLevel(int level, int[] values) => (baseDevSV ??= []).TryAdd(level, values);

    public bool GetBaseDevelopmentAtLevel(out int value, int level, int statusID) => Read(baseDevSV, out value, level, statusID);

    /// <summary>
    /// Adds to <paramref name="value"/> how much the combatant's levels, up to and including <paramref name="level"/>, have increased
    /// the status value. Returns false if no increases are stored.
    /// </summary>
    public bool GetBaseDevelopmentBonus(ref int value, int level, int statusID) => Sum(baseDevSV, ref value, level, statusID);

    public void SetClassDevelopmentAtLevel(int classID, int level, int[] values)
    {
        classDevSV ??= [];
        if (!classDevSV.TryGetValue(classID, out var levels))
            classDevSV[classID] = levels = [];
        levels.TryAdd(level, values);
    }

    /// <summary>
    /// Forgets how much each level of a class has increased the status values, for all levels above
    /// <paramref name="level"/>. Called when the combatant starts the class again.
    /// </summary>
    internal void ForgetClassLevelsAbove(int classID, int level)
    {
        if (classDevSV?.GetValueOrDefault(classID) is not { } levels)
            return;
        foreach (var reached in new List<int>(levels.Keys))
            if (reached > level)
                levels.Remove(reached);
        // A combatant who was created above this level has no records of the levels below. An empty list would mean that they gave no
        // bonuses. Without a list, the bonuses are taken from the class.
        if (levels.Count == 0)
            classDevSV.Remove(classID);
    }

    public bool GetClassDevelopmentAtLevel(out int value, int classID, int level, int statusID) =>
        Read(classDevSV?.GetValueOrDefault(classID), out value, level, statusID);

    public bool GetClassDevelopmentBonus(ref int value, int classID, int level, int statusID) =>
        Sum(classDevSV?.GetValueOrDefault(classID), ref value, level, statusID);

    private static bool Read(Dictionary<int, int[]>? levels, out int value, int level, int statusID)
    {
        value = 0;
        if (statusID < 0 || levels == null || !levels.TryGetValue(level, out var values) || statusID >= values.Length)
            return false;
        value = values[statusID];
        return true;
    }

    private static bool Sum(Dictionary<int, int[]>? levels, ref int value, int level, int statusID)
    {
        if (statusID < 0 || levels == null)
            return false;
        foreach (var (given, values) in levels)
            if (given <= level && statusID < values.Length)
                value += values[statusID];
        return true;
    }
}
