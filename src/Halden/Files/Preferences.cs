using System;
using System.Collections.Generic;
using System.IO;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Halden;

/// <summary>Small values that outlive the program. They are written by <see cref="Flush"/> and when the world is closed.</summary>
public static class Preferences
{
    /// <summary>0 when the key is missing or holds something else.</summary>
    public static int GetInt(string key) => Store.Values.Ints.GetValueOrDefault(key);

    public static float GetFloat(string key) => Store.Values.Floats.GetValueOrDefault(key);

    /// <summary>"" when the key is missing or holds something else.</summary>
    public static string GetText(string key) => Store.Values.Texts.GetValueOrDefault(key, "");

    public static void SetInt(string key, int value)
    {
        Delete(key);
        Store.Values.Ints[key] = value;
    }

    public static void SetFloat(string key, float value)
    {
        Delete(key);
        Store.Values.Floats[key] = value;
    }

    public static void SetText(string key, string value)
    {
        Delete(key);
        Store.Values.Texts[key] = value;
    }

    public static bool Has(string key) =>
        Store.Values.Ints.ContainsKey(key) || Store.Values.Floats.ContainsKey(key) || Store.Values.Texts.ContainsKey(key);

    public static void Delete(string key)
    {
        Store.IsChanged = true;
        Store.Values.Ints.Remove(key);
        Store.Values.Floats.Remove(key);
        Store.Values.Texts.Remove(key);
    }

    public static void DeleteAll()
    {
        Store.IsChanged = true;
        Store.Values = new PreferenceValues();
    }

    public static void Flush() => Store.Flush();

    private static PreferenceStore Store => World.Current.Preferences;
}

/// <summary>As they lie in the file.</summary>
internal sealed class PreferenceValues
{
    public Dictionary<string, int> Ints { get; init; } = [];
    public Dictionary<string, float> Floats { get; init; } = [];
    public Dictionary<string, string> Texts { get; init; } = [];
}

internal sealed class PreferenceStore(DataPlace data)
{
    private const string FileName = "preferences.json";

    private static readonly JsonSerializerOptions options = new() { NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals };

    private PreferenceValues? values;

    public bool IsChanged { get; set; }

    public PreferenceValues Values
    {
        get => values ??= Read();
        set => values = value;
    }

    public void Flush()
    {
        if (!IsChanged)
            return;
        try
        {
            SafeFile.Write(Path.Combine(data.Root, FileName), JsonSerializer.SerializeToUtf8Bytes(Values, options));
            IsChanged = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The preferences can't be written: {error.Message}");
        }
    }

    private PreferenceValues Read()
    {
        var path = data.IsFresh ? null : Path.Combine(data.Root, FileName);
        if (!File.Exists(path))
            return new PreferenceValues();
        try
        {
            return JsonSerializer.Deserialize<PreferenceValues>(File.ReadAllBytes(path), options) ?? new PreferenceValues();
        }
        catch (JsonException error)
        {
            // Saved games may lie in it: whoever can mend it by hand shall find it.
            File.Move(path, path + ".broken", overwrite: true);
            EngineLog.Error($"The preferences can't be read and start anew; the old ones lie in {path}.broken. {error.Message}");
            return new PreferenceValues();
        }
    }
}
