using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.CompilerServices;
using Halden;

namespace TarvFramework;

/// <summary>
/// The form in which data is saved and loaded: a tree of values with keys. Values of a type that
/// <see cref="ValueKind"/> doesn't list are dropped.
/// </summary>
public sealed partial class DataObject
{
    /// <summary>
    /// The maximum number of values in a tree that is searched value by value. Larger trees, which are rare, get an index.
    /// </summary>
    private const int MostSearched = 16;

    private Entry[] entries = [];
    private int count;

    /// <summary>The index of a large tree, with the position of each entry in <see cref="entries"/>. Null until it is needed.</summary>
    private Dictionary<(ValueKind, string), int>? places;

    /// <summary>
    /// Stores a value. Replaces an older one with the same key and type. Enumerations become ints, and a
    /// nested <see cref="DataObject"/> isn't copied.
    /// </summary>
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

    // Data trees can't hold the types of the overloads below. Without these overloads, the generic method would silently drop such values.
    private const string NoSuchValue = "A data tree can't hold this kind of value: store its parts as floats or ints.";
    [Obsolete(NoSuchValue, error: true)] public void Set(string key, double value) => throw new NotSupportedException(NoSuchValue);
    [Obsolete(NoSuchValue, error: true)] public void Set(string key, long value) => throw new NotSupportedException(NoSuchValue);
    [Obsolete(NoSuchValue, error: true)] public void Set(string key, Vector2 value) => throw new NotSupportedException(NoSuchValue);
    [Obsolete(NoSuchValue, error: true)] public void Set(string key, Vector3 value) => throw new NotSupportedException(NoSuchValue);
    [Obsolete(NoSuchValue, error: true)] public void Set(string key, Vector4 value) => throw new NotSupportedException(NoSuchValue);
    [Obsolete(NoSuchValue, error: true)] public void Set(string key, Color value) => throw new NotSupportedException(NoSuchValue);

    /// <summary>Reads a value into a variable. If the key is missing, the variable keeps its value.</summary>
    public void Get<T>(string key, ref T value)
    {
        if (!typeof(T).IsEnum)
            TryGet(key, ref value);
        else if (Find(ValueKind.Int, key) is >= 0 and var place)
            value = Unsafe.BitCast<int, T>(entries[place].Bits);
    }

    /// <summary>
    /// Reads a copy of an array into a variable. If the key is missing, the variable gets an empty array, and the method returns false.
    /// </summary>
    public bool Get<T>(string key, ref T[] value)
    {
        var found = TryGet(key, ref value);
        value = found ? [.. value] : [];
        return found;
    }

    /// <summary>Returns the value of a key, or the fallback if the key is missing, which is common in older data.</summary>
    public T Get<T>(string key, T fallback)
    {
        Get(key, ref fallback);
        return fallback;
    }

    /// <summary>Returns a copy of an array, or the fallback itself if the key is missing.</summary>
    public T[] Get<T>(string key, T[] fallback) => TryRead(key, out T[]? values) ? values : fallback;

    /// <summary>Reads a value and returns whether the key exists, which helps to recognise older data.</summary>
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

    /// <summary>
    /// Copies the elements of a stored array into an existing array, as far as they fit. The rest of the existing array keeps its values.
    /// </summary>
    public void Fill<T>(string key, T[] values)
    {
        T[]? stored = null;
        if (TryGet(key, ref stored))
            stored.AsSpan(0, Math.Min(stored!.Length, values.Length)).CopyTo(values);
    }

    public bool Contains<T>(string key) => Find(typeof(T).IsEnum ? ValueKind.Int : ValueKinds.Of<T>(), key) >= 0;

    /// <summary>Returns whether the tree has a value of any type under this key.</summary>
    internal bool Contains(string key)
    {
        foreach (ref readonly var entry in Entries)
            if (entry.Key == key)
                return true;
        return false;
    }

    public bool ContainsArray<T>(string key) => Find(ValueKinds.Of<T[]>(), key) >= 0;

    /// <summary>Returns the sub-tree that is stored under a key: the object itself, not a copy. Null if the key is missing.</summary>
    public DataObject? GetFile(string key)
    {
        DataObject? tree = null;
        TryGet(key, ref tree);
        return tree;
    }

    /// <summary>Returns an array with the sub-trees themselves, not copies; null if the key is missing.</summary>
    public DataObject?[]? GetFileArray(string key)
    {
        DataObject?[]? trees = null;
        TryGet(key, ref trees);
        return trees;
    }

    /// <summary>
    /// Returns all values of one kind, for example all texts; null if there are none. Changing the map also changes this object.
    /// </summary>
    public DataMap<T>? GetData<T>() => Has(ValueKinds.Of<T>()) ? new DataMap<T>(this) : null;

    /// <summary>
    /// Returns all arrays of one kind, for example of texts; null if there are none. Changing the map or its arrays also changes this object.
    /// </summary>
    public DataMap<T[]>? GetArrayData<T>() => GetData<T[]>();

    /// <summary>
    /// Replaces all values of one kind, for example all texts, with those of the map.
    /// A null map only removes the old ones. Later changes to the map also change this object.
    /// </summary>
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

    /// <summary>
    /// Replaces all arrays of one kind, for example of texts, with those of the map.
    /// A null map only removes the old ones. Later changes to the map also change this object.
    /// </summary>
    public void SetArrayData<T>(DataMap<T[]>? data) => SetData(data);

    /// <summary>Stores the value itself, not a copy, even if it is an array.</summary>
    internal void Put<T>(string key, T value)
    {
        var kind = ValueKinds.Of<T>();
        if (kind != ValueKind.None)
            Place(kind, key).Put(value);
        else if (typeof(T).IsAssignableTo(typeof(EngineObject)))
            EngineLog.Error($"The asset \"{key}\" isn't stored, since data can't hold assets of the type {typeof(T).Name}. Store it as {nameof(EngineObject)}.");
    }

    /// <summary>Returns the entry of a key. If the key is missing, adds it at the end.</summary>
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

    /// <summary>Returns a copy without the values of one key. Nested objects aren't copied, but shared with the original.</summary>
    internal DataObject Without(string key)
    {
        var rest = Array.FindAll(entries[..count], entry => entry.Key != key);
        return new DataObject { entries = rest, count = rest.Length };
    }

    /// <summary>Moves all entries to a new tree without spare memory. This tree is empty afterwards and can be filled again.</summary>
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

        /// <summary>The value of an int, the bits of a float, or 1 or 0 for a bool. Unused for all other types.</summary>
        public int Bits;

        /// <summary>A value of any type except int, float and bool; null for values of these three types.</summary>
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
