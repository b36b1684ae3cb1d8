using System;
using System.Collections.Generic;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Halden;

/// <summary>
/// Small values that are kept when the program ends. They are written by <see cref="Flush"/> and when the world is closed.
/// </summary>
public static class Preferences
{
    /// <summary>Returns a number, or 0 if the key is missing or holds another kind of value.</summary>
    public static int GetInt(string key) => Store.Values.Ints.GetValueOrDefault(key);

    public static float GetFloat(string key) => Store.Values.Floats.GetValueOrDefault(key);

    /// <summary>Returns a string, or "" if the key is missing or holds another kind of value.</summary>
    public static string GetText(string key) => Store.Values.Texts.GetValueOrDefault(key) ?? "";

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
        Store.Changed.Add(key);
        Store.Values.Delete(key);
    }

    public static void DeleteAll()
    {
        foreach (var key in Store.Values.Keys)
            Delete(key);
    }

    /// <summary>
    /// Reads the values again, since another running copy of the game may have written new ones. Call this before
    /// comparing a new result with a stored best score, for example.
    /// </summary>
    public static void Refresh() => Store.Refresh();

    /// <summary>Writes all changes. Returns whether everything is on the disk now.</summary>
    public static bool Flush() => Store.Flush();

    private static PreferenceStore Store => World.Current.Preferences;
}

/// <summary>The preferences as they are stored. Any part of the file may be missing.</summary>
internal sealed class PreferenceValues
{
    [JsonConverter(typeof(ReadableEntries<int>))] public Dictionary<string, int> Ints { get; init => field = value ?? []; } = [];
    [JsonConverter(typeof(ReadableEntries<float>))] public Dictionary<string, float> Floats { get; init => field = value ?? []; } = [];
    [JsonConverter(typeof(ReadableEntries<string?>))] public Dictionary<string, string?> Texts { get; init => field = value ?? []; } = [];

    internal List<string> Keys => [.. Ints.Keys, .. Floats.Keys, .. Texts.Keys];

    internal void Delete(string key)
    {
        Ints.Remove(key);
        Floats.Remove(key);
        Texts.Remove(key);
    }

    /// <summary>Copies the value of a key from other preferences, or deletes the key if they don't have it.</summary>
    internal void Follow(PreferenceValues other, string key)
    {
        Delete(key);
        if (other.Ints.TryGetValue(key, out var number))
            Ints[key] = number;
        if (other.Floats.TryGetValue(key, out var share))
            Floats[key] = share;
        if (other.Texts.TryGetValue(key, out var text))
            Texts[key] = text;
    }
}

/// <summary>
/// Reads preferences from JSON. Skips entries with the wrong kind of value, since a single one would make all others unreadable.
/// </summary>
internal sealed class ReadableEntries<T> : JsonConverter<Dictionary<string, T>>
{
    public override Dictionary<string, T> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        using var stored = JsonDocument.ParseValue(ref reader);
        var entries = new Dictionary<string, T>();
        if (stored.RootElement.ValueKind != JsonValueKind.Object)
            throw new JsonException("expected { … } with values by name.");
        foreach (var entry in stored.RootElement.EnumerateObject())
            try
            {
                entries[entry.Name] = entry.Value.Deserialize<T>(options)!;
            }
            catch (JsonException error)
            {
                EngineLog.Error($"The preference \"{entry.Name}\" can't be read: {error.Message}");
            }
        return entries;
    }

    public override void Write(Utf8JsonWriter writer, Dictionary<string, T> value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value, options);
}

internal sealed class PreferenceStore(DataPlace data)
{
    private readonly PlayerDataFile<PreferenceValues> file = new(data, "preferences.json", "The preferences");

    /// <summary>
    /// Keys that were set or deleted since the last write. Only these are written, since another running copy may have changed others.
    /// </summary>
    public HashSet<string> Changed { get; } = [];

    public PreferenceValues Values => file.Content;

    public void Refresh()
    {
        if (file.IsRenewed)
            file.Refresh(CarryOver);
    }

    public bool Flush()
    {
        if (Changed.Count > 0 && file.Write(CarryOver))
            Changed.Clear();
        return Changed.Count == 0;
    }

    private void CarryOver(PreferenceValues own, PreferenceValues latest)
    {
        foreach (var key in Changed)
            latest.Follow(own, key);
    }
}
