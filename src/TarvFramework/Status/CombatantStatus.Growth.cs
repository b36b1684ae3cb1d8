using System.Collections.Generic;

namespace TarvFramework;

// What each level has given. Formulas can hold chance, so the numbers are kept: the same level gives the same again, and
// a change of class takes back exactly what the class gave.
public partial class CombatantStatus
{
    /// <summary>By level, one amount for each status value.</summary>
    private Dictionary<int, int[]>? baseDevSV;

    /// <summary>By class, then as above.</summary>
    private Dictionary<int, Dictionary<int, int[]>>? classDevSV;

    public int GetValueAtLevel(int statusID, int level)
    {
        var setting = owner.Setting;
        if (!setting.noStatusDevelopment)
            return Tarv.StatusDevelopments.Get(setting.statusDevelopmentID).GetValueAtLevel(owner, statusID, level, true);
        return statusID < setting.startValue.Length ? setting.startValue[statusID] : 0;
    }

    /// <summary>The first record of a level stays.</summary>
    public void SetBaseDevelopmentAtLevel(int level, int[] values) => (baseDevSV ??= []).TryAdd(level, values);

    public bool GetBaseDevelopmentAtLevel(out int value, int level, int statusID) => Read(baseDevSV, out value, level, statusID);

    /// <summary>Adds all that the levels up to this one have given.</summary>
    public bool GetBaseDevelopmentBonus(ref int value, int level, int statusID) => Sum(baseDevSV, ref value, level, statusID);

    public void SetClassDevelopmentAtLevel(int classID, int level, int[] values)
    {
        classDevSV ??= [];
        if (!classDevSV.TryGetValue(classID, out var levels))
            classDevSV[classID] = levels = [];
        levels.TryAdd(level, values);
    }

    /// <summary>For a class that begins anew: its higher levels give something new, and that is taken back later.</summary>
    internal void ForgetClassLevelsAbove(int classID, int level)
    {
        if (classDevSV?.GetValueOrDefault(classID) is not { } levels)
            return;
        foreach (var reached in new List<int>(levels.Keys))
            if (reached > level)
                levels.Remove(reached);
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
