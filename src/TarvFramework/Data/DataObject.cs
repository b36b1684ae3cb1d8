using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.CompilerServices;
using Halden;

namespace TarvFramework;

/// <summary>
/// The one form in which data travels between objects and text: values, arrays, sub-trees and references to engine
/// assets, each under a key. One key can hold a value of every kind at once, so an int and a text don't collide.
/// The type of a value chooses its kind, exactly: a value of any other type is dropped, and reading it finds none.
/// </summary>
public sealed partial class DataObject
{
    /// <summary>A tree of a project holds a handful of values, so they are searched; only larger ones get an index.</summary>
    private const int MostSearched = 16;

    private Entry[] entries = [];
    private int count;
    private Dictionary<(ValueKind, string), int>? places;

    /// <summary>Stores a value, replacing the one that the key held. Enumerations are stored as ints, sub-trees are shared.</summary>
    public void Set<T>(string key, T value)
    {
        if (typeof(T).IsEnum)
            Put(key, Unsafe.BitCast<T, int>(value));
        else
            Put(key, value);
    }

    /// <summary>Stores a copy of the array.</summary>
    public void Set<T>(string key, T[] value)
    {
        if (ValueKinds.Of<T[]>() != ValueKind.None)
            Put<T[]>(key, [.. value]);
    }

    public void Set<T>(string key, List<T> value) => Set(key, value.ToArray());

    // Trees have no such values: without these the general form would drop them without a word.
    private const string NoSuchValue = "A data tree can't hold this kind of value: store its parts as floats or ints.";
    [Obsolete(NoSuchValue, error: true)] public void Set(string key, double value) => throw new NotSupportedException(NoSuchValue);
    [Obsolete(NoSuchValue, error: true)] public void Set(string key, long value) => throw new NotSupportedException(NoSuchValue);
    [Obsolete(NoSuchValue, error: true)] public void Set(string key, Vector2 value) => throw new NotSupportedException(NoSuchValue);
    [Obsolete(NoSuchValue, error: true)] public void Set(string key, Vector3 value) => throw new NotSupportedException(NoSuchValue);
    [Obsolete(NoSuchValue, error: true)] public void Set(string key, Vector4 value) => throw new NotSupportedException(NoSuchValue);
    [Obsolete(NoSuchValue, error: true)] public void Set(string key, Color value) => throw new NotSupportedException(NoSuchValue);

    /// <summary>Reads a value into the caller's variable, which keeps what it holds when the key is absent.</summary>
    public void Get<T>(string key, ref T value)
    {
        if (!typeof(T).IsEnum)
            TryGet(key, ref value);
        else if (Find(ValueKind.Int, key) is >= 0 and var place)
            value = Unsafe.BitCast<int, T>(entries[place].Bits);
    }

    /// <summary>Reads a copy of an array. An absent key gives an empty array, whatever the variable held, and the answer false.</summary>
    public bool Get<T>(string key, ref T[] value)
    {
        var found = TryGet(key, ref value);
        value = found ? [.. value] : [];
        return found;
    }

    /// <summary>The value of a key, or the fallback where the key is absent: what older data lacks stays as it was.</summary>
    public T Get<T>(string key, T fallback)
    {
        Get(key, ref fallback);
        return fallback;
    }

    /// <summary>A copy of an array, or the fallback itself where the key is absent.</summary>
    public T[] Get<T>(string key, T[] fallback) => TryRead(key, out T[]? values) ? values : fallback;

    /// <summary>Tells also whether the key is there, as readers of older data need.</summary>
    public bool TryRead<T>(string key, out T value)
    {
        value = default!;
        if (!Contains<T>(key))
            return false;
        Get(key, ref value);
        return true;
    }

    public bool TryRead<T>(string key, [NotNullWhen(true)] out T[]? values)
    {
        values = null;
        if (!TryGet(key, ref values))
            return false;
        values = [.. values!];
        return true;
    }

    /// <summary>Copies as many entries as both have: a list may have grown or shrunk since it was stored.</summary>
    public void Fill<T>(string key, T[] values)
    {
        T[]? stored = null;
        if (TryGet(key, ref stored))
            stored.AsSpan(0, Math.Min(stored!.Length, values.Length)).CopyTo(values);
    }

    public bool Contains<T>(string key) => Find(typeof(T).IsEnum ? ValueKind.Int : ValueKinds.Of<T>(), key) >= 0;

    public bool ContainsArray<T>(string key) => Find(ValueKinds.Of<T[]>(), key) >= 0;

    /// <summary>The sub-tree itself, or none.</summary>
    public DataObject? GetFile(string key)
    {
        DataObject? tree = null;
        TryGet(key, ref tree);
        return tree;
    }

    /// <summary>The stored array of sub-trees itself, or none.</summary>
    public DataObject?[]? GetFileArray(string key)
    {
        DataObject?[]? trees = null;
        TryGet(key, ref trees);
        return trees;
    }

    /// <summary>All values of a kind; what is stored there stands in the tree too. None when the tree has no such value.</summary>
    public DataMap<T>? GetData<T>() => Has(ValueKinds.Of<T>()) ? new DataMap<T>(this) : null;

    /// <summary>All arrays of a kind, the stored ones themselves; none when the tree has no such array.</summary>
    public DataMap<T[]>? GetArrayData<T>() => GetData<T[]>();

    /// <summary>Puts the entries of a map in the place of all values of its kind; from then on the map is the tree's own.</summary>
    public void SetData<T>(DataMap<T>? data)
    {
        var kind = ValueKinds.Of<T>();
        if (kind == ValueKind.None)
            return;
        KeyValuePair<string, T>[] values = [.. data ?? []];
        Remove(kind);
        foreach (var (key, value) in values)
            Put(key, value);
        data?.BelongTo(this);
    }

    /// <summary>Puts the entries of a map in the place of all arrays of its kind; from then on the map is the tree's own.</summary>
    public void SetArrayData<T>(DataMap<T[]>? data) => SetData(data);

    /// <summary>Stores the very value, also where it is an array.</summary>
    internal void Put<T>(string key, T value)
    {
        var kind = ValueKinds.Of<T>();
        if (kind != ValueKind.None)
            Place(kind, key).Put(value);
        else if (typeof(T).IsAssignableTo(typeof(EngineObject)))
            EngineLog.Error($"\"{key}\" is lost: a data tree holds assets as {nameof(Texture)}, {nameof(SoundClip)} and so on, or as {nameof(EngineObject)}, but not as {typeof(T).Name}.");
    }

    /// <summary>The entry of a key, added at the end where there was none.</summary>
    internal ref Entry Place(ValueKind kind, string key)
    {
        var place = Find(kind, key);
        if (place < 0)
            place = Append(kind, key);
        return ref entries[place];
    }

    internal bool TryGet<T>(string key, ref T value)
    {
        var place = Find(ValueKinds.Of<T>(), key);
        if (place < 0)
            return false;
        value = entries[place].Get<T>();
        return true;
    }

    internal ReadOnlySpan<Entry> Entries => entries.AsSpan(0, count);

    internal bool Has(ValueKind kind)
    {
        foreach (ref readonly var entry in Entries)
            if (entry.Kind == kind)
                return true;
        return false;
    }

    private int Find(ValueKind kind, string key)
    {
        ArgumentNullException.ThrowIfNull(key);
        if (count > MostSearched)
            return (places ?? IndexKeys()).GetValueOrDefault((kind, key), -1);
        for (var i = 0; i < count; i++)
            if (entries[i].Kind == kind && entries[i].Key == key)
                return i;
        return -1;
    }

    private Dictionary<(ValueKind, string), int> IndexKeys()
    {
        places = new(count);
        for (var i = 0; i < count; i++)
            places.Add((entries[i].Kind, entries[i].Key), i);
        return places;
    }

    private int Append(ValueKind kind, string key)
    {
        if (count == entries.Length)
            Array.Resize(ref entries, Math.Max(4, count * 2));
        entries[count] = new Entry(kind, key);
        places?.Add((kind, key), count);
        return count++;
    }

    private void Remove(ValueKind kind)
    {
        entries = Array.FindAll(entries[..count], entry => entry.Kind != kind);
        count = entries.Length;
        places = null;
    }

    /// <summary>The same tree without one of its keys.</summary>
    internal DataObject Without(string key)
    {
        var rest = Array.FindAll(entries[..count], entry => entry.Key != key);
        return new DataObject { entries = rest, count = rest.Length };
    }

    /// <summary>Hands all entries over to a new tree, which takes no more room than they need, and starts afresh.</summary>
    internal DataObject MoveOut()
    {
        var tree = new DataObject { entries = entries[..count], count = count };
        count = 0;
        places = null;
        return tree;
    }

    internal struct Entry(ValueKind kind, string key)
    {
        public readonly string Key = key;
        public readonly ValueKind Kind = kind;

        /// <summary>An int, the bits of a float, or 1 for true.</summary>
        public int Bits;

        /// <summary>The value of all other kinds.</summary>
        public object? Thing;

        public void Put<T>(T value)
        {
            if (typeof(T) == typeof(int))
                Bits = (int)(object)value!;
            else if (typeof(T) == typeof(float))
                Bits = BitConverter.SingleToInt32Bits((float)(object)value!);
            else if (typeof(T) == typeof(bool))
                Bits = (bool)(object)value! ? 1 : 0;
            else
                Thing = value;
        }

        public readonly T Get<T>() =>
            typeof(T) == typeof(int) ? (T)(object)Bits
            : typeof(T) == typeof(float) ? (T)(object)BitConverter.Int32BitsToSingle(Bits)
            : typeof(T) == typeof(bool) ? (T)(object)(Bits != 0)
            : (T)Thing!;
    }
}
