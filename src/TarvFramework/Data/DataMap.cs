using System;
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace TarvFramework;

/// <summary>
/// Values by key, in the order in which their keys were first added. Most maps of a data tree hold a handful of
/// entries, so small ones are searched and only large ones get an index.
/// </summary>
public sealed class DataMap<T> : IEnumerable<KeyValuePair<string, T>>
{
    private const int MostSearched = 8;

    private KeyValuePair<string, T>[] entries = [];
    private Dictionary<string, int>? places;

    public int Count { get; private set; }

    internal ReadOnlySpan<KeyValuePair<string, T>> Entries => entries.AsSpan(0, Count);

    /// <summary>Reading an absent key fails; writing replaces the value in its place or adds it at the end.</summary>
    public T this[string key]
    {
        get => TryGetValue(key, out var value) ? value : throw new KeyNotFoundException($"There is no \"{key}\".");
        set
        {
            var place = Find(key);
            if (place >= 0)
                entries[place] = new(key, value);
            else
                Append(key, value);
        }
    }

    public bool ContainsKey(string key) => Find(key) >= 0;

    public bool TryGetValue(string key, [MaybeNullWhen(false)] out T value)
    {
        var place = Find(key);
        value = place >= 0 ? entries[place].Value : default;
        return place >= 0;
    }

    private int Find(string key)
    {
        ArgumentNullException.ThrowIfNull(key);
        if (places != null)
            return places.GetValueOrDefault(key, -1);
        for (var i = 0; i < Count; i++)
            if (entries[i].Key == key)
                return i;
        return -1;
    }

    private void Append(string key, T value)
    {
        if (Count == entries.Length)
            Array.Resize(ref entries, Math.Max(2, Count * 2));
        entries[Count] = new(key, value);
        places?.Add(key, Count);
        Count++;
        if (places == null && Count > MostSearched)
            IndexKeys();
    }

    private void IndexKeys()
    {
        places = new(entries.Length, StringComparer.Ordinal);
        for (var i = 0; i < Count; i++)
            places.Add(entries[i].Key, i);
    }

    public IEnumerator<KeyValuePair<string, T>> GetEnumerator()
    {
        for (var i = 0; i < Count; i++)
            yield return entries[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
