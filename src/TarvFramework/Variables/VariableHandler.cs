using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The type of a variable's value. Stored data contains this enum's numeric values, so they must not change.</summary>
public enum GameVariableType { String = 0, Bool = 1, Float = 2, Vector3 = 3 }

/// <summary>The scope of a variable. Stored data contains this enum's numeric values, so they must not change.</summary>
public enum VariableOrigin
{
    /// <summary>The variables of a running event, battle action or formula. They disappear when it ends.</summary>
    Local = 0,

    /// <summary>The variables of the running game, which are saved.</summary>
    Global = 1,

    /// <summary>The variables of scene objects.</summary>
    Object = 2,

    /// <summary>The variables of selected data, such as combatants or items that earlier steps have stored under a key.</summary>
    Selected = 3,
}

/// <summary>Stores texts, flags, numbers and vectors by name, for settings and scripts. One name can have a value of each type.</summary>
/// <param name="notifyNavigation">Whether the navigation markers are updated after each change of these variables.
/// True only for the variables of the running game.</param>
public class VariableHandler(bool notifyNavigation = false) : ISaveData
{
    private readonly Dictionary<string, string> stringVars = [];
    private readonly Dictionary<string, bool> boolVars = [];
    private readonly Dictionary<string, float> floatVars = [];
    private readonly Dictionary<string, Vector3> vector3Vars = [];

    /// <summary>
    /// Raised whenever a single variable is set or removed, even if its value stays the same. <see cref="Clear"/> and
    /// <see cref="LoadGame"/> don't raise it.
    /// </summary>
    public event Notify? Changed;

    public bool IsEmpty => stringVars.Count + boolVars.Count + floatVars.Count + vector3Vars.Count == 0;

    /// <summary>Removes all variables. Notifies no listeners.</summary>
    public void Clear()
    {
        stringVars.Clear();
        boolVars.Clear();
        floatVars.Clear();
        vector3Vars.Clear();
    }

    public void FireChanged()
    {
        Changed.Tell();
        // The tool that writes the project's data runs no game, so it has no navigation markers.
        if (notifyNavigation && World.Current.IsPlaying)
            Tarv.Game.Scene.MarkNavigationMarkerRecalculation();
    }

    public string GetString(string key) => stringVars.GetValueOrDefault(key, "");
    public bool GetBool(string key) => boolVars.GetValueOrDefault(key);
    public float GetFloat(string key) => floatVars.GetValueOrDefault(key);
    public Vector3 GetVector3(string key) => vector3Vars.GetValueOrDefault(key);

    public List<string> GetStringKeys() => [.. stringVars.Keys];
    public List<string> GetBoolKeys() => [.. boolVars.Keys];
    public List<string> GetFloatKeys() => [.. floatVars.Keys];
    public List<string> GetVector3Keys() => [.. vector3Vars.Keys];

    public void Set(string key, string value) => Set(stringVars, key, value);
    public void Set(string key, bool value) => Set(boolVars, key, value);
    public void Set(string key, float value) => Set(floatVars, key, value);
    public void Set(string key, Vector3 value) => Set(vector3Vars, key, value);

    private void Set<T>(Dictionary<string, T> map, string key, T value)
    {
        if (key == "")
            return;
        map[key] = value;
        FireChanged();
    }

    /// <summary>Returns a copy with all variables, even those that aren't saved.</summary>
    public VariableHandler GetCopy()
    {
        var copy = new VariableHandler(notifyNavigation);
        Copy(stringVars, copy.stringVars);
        Copy(boolVars, copy.boolVars);
        Copy(floatVars, copy.floatVars);
        Copy(vector3Vars, copy.vector3Vars);
        return copy;

        static void Copy<T>(Dictionary<string, T> from, Dictionary<string, T> to)
        {
            foreach (var (key, value) in from)
                to[key] = value;
        }
    }

    /// <summary>Removes all variables with this name, whatever their type.</summary>
    public void Remove(string key)
    {
        stringVars.Remove(key);
        boolVars.Remove(key);
        floatVars.Remove(key);
        vector3Vars.Remove(key);
        FireChanged();
    }

    public void ChangeFloat(string key, float value, FormulaOperator op)
    {
        var result = GetFloat(key);
        ValueHelper.UseOperator(ref result, value, op);
        Set(key, result);
    }

    public void ChangeVector3(string key, Vector3 value, Vector3Operator op, bool normalize)
    {
        var result = GetVector3(key);
        VectorHelper.UseOperator(ref result, value, op);
        Set(key, normalize ? Maths.Normalize(result) : result);
    }

    // If the variable is missing, Check returns false, even if "value" is the default that the Get methods would return.

    public bool Check(string key, string value) => stringVars.TryGetValue(key, out var found) && found == value;
    public bool Check(string key, bool value) => boolVars.TryGetValue(key, out var found) && found == value;
    public bool Check(string key, float value) => floatVars.TryGetValue(key, out var found) && found == value;
    public bool Check(string key, Vector3 value) => vector3Vars.TryGetValue(key, out var found) && Near.Equal(found, value);

    /// <summary>Returns whether a number variable passes a test. A missing variable counts as 0.</summary>
    public bool CheckFloat(string key, float value, float value2, VariableValueCheck check) =>
        ValueHelper.CheckVariableValue(GetFloat(key), value, value2, check);

    /// <summary>
    /// Returns whether the distance between the variable's vector and a point passes a test. A missing variable counts as the
    /// world's origin.
    /// </summary>
    public bool CheckVector3(string key, Vector3 value, float distance, float distance2, VariableValueCheck check) =>
        ValueHelper.CheckVariableValue(Vector3.Distance(GetVector3(key), value), distance, distance2, check);

    /// <summary>
    /// Returns whether both stores contain the same variables with the same values. Stacks of items can be merged only then.
    /// </summary>
    public bool IsEqual(VariableHandler other) =>
        IsEqual(stringVars, other.stringVars, string.Equals)
        && IsEqual(boolVars, other.boolVars, (a, b) => a == b)
        && IsEqual(floatVars, other.floatVars, (a, b) => a == b)
        && IsEqual(vector3Vars, other.vector3Vars, Near.Equal);

    private static bool IsEqual<T>(Dictionary<string, T> mine, Dictionary<string, T> others, System.Func<T, T, bool> same)
    {
        if (mine.Count != others.Count)
            return false;
        foreach (var (key, value) in mine)
            if (!others.TryGetValue(key, out var other) || !same(value, other))
                return false;
        return true;
    }

    /// <summary>Returns the variables of an item, ability or combatant, so that its tooltip can show them; null if it has none.</summary>
    public static VariableHandler? GetHandler(IContentSimple? content) => content switch
    {
        ItemShortcut item => item.HasVariables ? item.Variables : null,
        EquipShortcut equipment => equipment.HasVariables ? equipment.Variables : null,
        AbilityShortcut ability => ability.HasVariables ? ability.Variables : null,
        Combatant combatant => combatant.Variables,
        _ => null,
    };

    /// <summary>
    /// Returns one number for a variable that several objects have, for example the sum of its
    /// values. Ignores objects without this variable.
    /// </summary>
    public static float GetMultiFloat(string key, List<VariableHandler>? list, MultiFloatValueUse use)
    {
        var values = new List<float>();
        foreach (var store in list ?? [])
            if (store.floatVars.TryGetValue(key, out var value))
                values.Add(value);
        return ValueHelper.GetMultiValue(values, use);
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        var settings = Tarv.SaveGameMenu;
        if (settings.gameVariableSelector == Selector.None)
            return data;
        Save(data, "stringVars", stringVars, (entry, value) => entry.Set("value", value));
        Save(data, "boolVars", boolVars, (entry, value) => entry.Set("value", value));
        Save(data, "floatVars", floatVars, (entry, value) => entry.Set("value", value));
        Save(data, "vector3Vars", vector3Vars, (entry, value) => entry.Set("value", ArrayHelper.ToArray(value)));
        return data;
    }

    private static void Save<T>(DataObject data, string kind, Dictionary<string, T> map, System.Action<DataObject, T> setValue)
    {
        if (map.Count == 0)
            return;
        var entries = new List<DataObject?>();
        foreach (var (key, value) in map)
        {
            if (!Tarv.SaveGameMenu.CanSaveGameVariable(key))
                continue;
            var entry = new DataObject();
            entry.Set("key", key);
            setValue(entry, value);
            entries.Add(entry);
        }
        data.Set(kind, entries.ToArray());
    }

    /// <summary>
    /// Replaces all variables with the saved ones, without notifying listeners. The data can contain them in lists, or each one
    /// under its own name.
    /// </summary>
    public void LoadGame(DataObject? data)
    {
        Clear();
        if (data == null || Tarv.SaveGameMenu.gameVariableSelector == Selector.None)
            return;
        Load(data, "stringVars", stringVars, data.GetData<string>(), entry => Read(entry, ""));
        Load(data, "boolVars", boolVars, data.GetData<bool>(), entry => Read(entry, false));
        Load(data, "floatVars", floatVars, data.GetData<float>(), entry => Read(entry, 0f));
        if (data.GetFileArray("vector3Vars") is { } vectors)
            Load(vectors, vector3Vars, entry =>
            {
                float[] parts = [];
                entry.Get("value", ref parts);
                return ToVector(parts);
            });
        else
            foreach (var (key, parts) in Entries(data.GetArrayData<float>()))
                vector3Vars[key] = ToVector(parts);
    }

    private static void Load<T>(DataObject data, string kind, Dictionary<string, T> map, IEnumerable<KeyValuePair<string, T>>? flat, System.Func<DataObject, T> read)
    {
        if (data.GetFileArray(kind) is { } entries)
            Load(entries, map, read);
        else
            foreach (var (key, value) in Entries(flat))
                map[key] = value;
    }

    private static void Load<T>(DataObject?[] entries, Dictionary<string, T> map, System.Func<DataObject, T> read)
    {
        foreach (var entry in entries)
        {
            if (entry == null)
                continue;
            var key = "";
            entry.Get("key", ref key);
            map[key] = read(entry);
        }
    }

    private static IEnumerable<KeyValuePair<string, T>> Entries<T>(IEnumerable<KeyValuePair<string, T>>? map) => map ?? [];

    private static T Read<T>(DataObject entry, T value) where T : notnull
    {
        entry.Get("value", ref value);
        return value;
    }

    private static Vector3 ToVector(float[] parts) => parts.Length < 3 ? Vector3.Zero : new(parts[0], parts[1], parts[2]);
}
