using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace TarvFramework;

/// <summary>All values of one type in a data tree, by key. The keys keep the order in which they were first added.</summary>
public sealed class DataMap<T> : IEnumerable<KeyValuePair<string, T>>
{
    private DataObject tree;

    public DataMap() : this(new DataObject()) { }

    internal DataMap(DataObject tree) => this.tree = tree;

    internal void BelongTo(DataObject owner) => tree = owner;

    public int Count
    {
        get
        {
            var count = 0;
            foreach (ref readonly var entry in tree.Entries)
                if (entry.Kind == ValueKinds.Of<T>())
                    count++;
            return count;
        }
    }

    /// <summary>The value of a key. Reading a missing key throws an exception; setting a missing key adds it at the end.</summary>
    public T this[string key]
    {
        get => TryGetValue(key, out var value) ? value : throw new KeyNotFoundException($"The data tree has no {typeof(T).Name} with the key \"{key}\".");
        set => tree.Put(key, value);
    }

    public bool ContainsKey(string key) => TryGetValue(key, out _);

    public bool TryGetValue(string key, [MaybeNullWhen(false)] out T value)
    {
        value = default;
        return tree.TryGet(key, ref value!);
    }

    public IEnumerator<KeyValuePair<string, T>> GetEnumerator()
    {
        for (var i = 0; i < tree.Entries.Length; i++)
            if (tree.Entries[i].Kind == ValueKinds.Of<T>())
                yield return new(tree.Entries[i].Key, tree.Entries[i].Get<T>());
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
