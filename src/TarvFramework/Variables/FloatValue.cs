using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum NumberValueType
{
    Value = 0,
    GameVariable = 1,

    /// <summary>A value that is stored on the player's computer, and shared by all saved games.</summary>
    StoredPreference = 2,
    Formula = 3,

    /// <summary>How long this game has been played, in seconds.</summary>
    GameTime = 4,

    /// <summary>Seconds since midnight, by the player's clock.</summary>
    TimeOfDay = 5,

    /// <summary>Seconds since the beginning of 1970.</summary>
    DateAndTime = 6,
    Random = 7,
}

public enum StringValueType
{
    Value = 0,
    GameVariable = 1,

    /// <summary>A value that is stored on the player's computer, and shared by all saved games.</summary>
    StoredPreference = 2,

    /// <summary>The name of the active scene.</summary>
    SceneName = 3,
}

public enum Vector3ValueType
{
    Value = 0,
    GameVariable = 1,

    /// <summary>The position where the player appears when returning to the active scene.</summary>
    ScenePosition = 2,
    PlayerPosition = 3,
    Random = 4,
}

/// <summary>A number that is either fixed in the settings or comes from elsewhere, for example from a variable.</summary>
public class FloatValue : BaseData
{
    /// <summary>Where the number comes from, for example a variable. Only the fields below that belong to this choice are used.</summary>
    public NumberValueType type;

    /// <summary>The name of the variable or stored preference that the value comes from.</summary>
    [TarvEditorInfo(isVariableField = true)] public string name = "";

    /// <summary>Whether the stored preference is a whole number. Has no effect on values from other sources.</summary>
    public bool isInt;

    [TarvEditorInfo(TarvDataType.Formula)] public int id;

    /// <summary>The number with which the formula <see cref="id"/> starts; used only for values that come from a formula.</summary>
    public float initialValue;

    /// <summary>Seconds that are added to the value; used only if it is a time, for example the time of day.</summary>
    public float offset;

    /// <summary>
    /// Whether the date is in UTC, instead of the player's local time. Has no effect on times of day, which are always local.
    /// </summary>
    public bool isUTC;

    /// <summary>The fixed value. For random values, this is the lowest possible value.</summary>
    public float value;

    /// <summary>The highest possible value; used only for random values.</summary>
    public float value2;

    /// <summary>How the value is rounded. Has no effect on a fixed value.</summary>
    public Rounding rounding;

    public FloatValue() { }

    public FloatValue(float value) => this.value = value;

    public virtual float GetValue(Combatant? user, Combatant? target) => GetValue(user, target, null, null);

    public float GetValue(Combatant? user, Combatant? target, VariableHandler? localVariables, SelectedDataHandler? selectedData) => type switch
    {
        NumberValueType.Value => value,
        NumberValueType.Formula => ValueHelper.GetRounded(
            Tarv.Formulas.Get(id).Calculate(new(initialValue, user, target, localVariables, selectedData)), rounding),
        _ => ValueHelper.GetRounded(Taken, rounding),
    };

    private float Taken => type switch
    {
        NumberValueType.GameVariable => Tarv.Game.Variables.GetFloat(name),
        NumberValueType.StoredPreference => NumberSource.Stored(name, isInt),
        NumberValueType.GameTime => Tarv.Game.GameTime + offset,
        NumberValueType.TimeOfDay => NumberSource.TimeOfDay + offset,
        NumberValueType.DateAndTime => NumberSource.DateAndTime(isUTC) + offset,
        NumberValueType.Random => Chance.Float(value, value2),
        _ => 0,
    };

    /// <summary>Returns a short description of the value for editors.</summary>
    public override string GetInfoText() => type switch
    {
        NumberValueType.Value => Culture.Text(value),
        NumberValueType.Formula => Tarv.Formulas.GetName(id),
        NumberValueType.GameTime => $"Game time + {Culture.Text(offset)}",
        NumberValueType.TimeOfDay => $"Real time since midnight + {Culture.Text(offset)}",
        NumberValueType.DateAndTime => $"Real date/time + {Culture.Text(offset)}",
        NumberValueType.Random => $"{Culture.Text(value)}~{Culture.Text(value2)}",
        _ => name,
    };
}

/// <summary>
/// Reads numbers that come from outside the game, for example from the clock. Settings and formulas share these methods.
/// </summary>
internal static class NumberSource
{
    public static float Stored(string key, bool isInt) => isInt ? Preferences.GetInt(key) : Preferences.GetFloat(key);

    /// <summary>Seconds since midnight, in the player's local time.</summary>
    public static float TimeOfDay => (float)Clock.Local.TimeOfDay.TotalSeconds;

    /// <summary>Returns the seconds since the beginning of 1970. A float can hold them only in steps of about two minutes.</summary>
    public static float DateAndTime(bool isUTC) => (float)((isUTC ? Clock.Universal : Clock.Local) - new DateTime(1970, 1, 1)).TotalSeconds;
}

/// <summary>A string that is either fixed in the settings or comes from elsewhere, for example from a variable.</summary>
public class StringValue : BaseData
{
    public StringValueType type;

    /// <summary>The text itself, or the name of the game variable or stored preference that contains it.</summary>
    [TarvEditorInfo(isVariableField = true)] public string value = "";

    public StringValue() { }

    public StringValue(string value) => this.value = value;

    public string GetValue() => type switch
    {
        StringValueType.Value => value,
        StringValueType.GameVariable => Tarv.Game.Variables.GetString(value),
        StringValueType.StoredPreference => Preferences.GetText(value),
        StringValueType.SceneName => Scenes.Active.Name,
        _ => "",
    };

    public override string GetInfoText() => type switch
    {
        StringValueType.Value => value,
        StringValueType.SceneName => "Scene Name",
        _ => $"{value} ({type})",
    };
}

/// <summary>A position or direction that is either fixed in the settings or comes from elsewhere, for example from a variable.</summary>
public class Vector3Value : BaseData
{
    public Vector3ValueType type;
    public Vector3 value;
    [TarvEditorInfo(isVariableField = true)] public string variableKey = "";

    /// <summary>The lowest X of a random vector. Each axis gets its own random number between its two limits.</summary>
    public float xMin;
    public float xMax;
    public float yMin;
    public float yMax;
    public float zMin;
    public float zMax;

    public Vector3Value() { }

    public Vector3Value(Vector3 value) => this.value = value;

    public Vector3 GetValue() => type switch
    {
        Vector3ValueType.Value => value,
        Vector3ValueType.GameVariable => Tarv.Game.Variables.GetVector3(variableKey),
        Vector3ValueType.ScenePosition => Tarv.Game.Scene.GetScenePosition(Scenes.Active.Name)?.position ?? Vector3.Zero,
        Vector3ValueType.PlayerPosition => Tarv.Game.GetPlayer().Alive()?.Transform.Position ?? Vector3.Zero,
        Vector3ValueType.Random => new(Chance.Float(xMin, xMax), Chance.Float(yMin, yMax), Chance.Float(zMin, zMax)),
        _ => Vector3.Zero,
    };

    public override string GetInfoText() => type switch
    {
        Vector3ValueType.Value => Culture.Text(value),
        Vector3ValueType.GameVariable => variableKey,
        Vector3ValueType.Random => $"({Range(xMin, xMax)}, {Range(yMin, yMax)}, {Range(zMin, zMax)})",
        _ => $"{type}",
    };

    private static string Range(float min, float max) => $"{Culture.Text(min)}~{Culture.Text(max)}";
}

// The three classes below choose a random value from "min" to "max", both included.

public class RandomVector3 : BaseData
{
    public Vector3 min;
    public Vector3 max;

    public Vector3 GetValue() => new(Chance.Float(min.X, max.X), Chance.Float(min.Y, max.Y), Chance.Float(min.Z, max.Z));
}

public class RandomFloat : BaseData
{
    public float min;
    public float max;
    public Rounding rounding;

    public float GetValue() => ValueHelper.GetRounded(Chance.Float(min, max), rounding);
}

public class RandomInt : BaseData
{
    public int min;
    public int max;

    public int GetValue() => Chance.Int(min, max + 1);
}

/// <summary>Called for each component in a search for the nearest one. Returns false to leave the component out.</summary>
public delegate bool NearestCheck<T>(T component) where T : Component;
