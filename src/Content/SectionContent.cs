using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using TarvFramework;

namespace Content;

/// <summary>The game's data for one section of the project.</summary>
internal abstract class SectionContent
{
    public abstract Type Section { get; }

    public abstract void Add(TarvProjectAsset project);
}

/// <summary>
/// A section's entries by their IDs. Setting the same ID twice throws an exception, since the
/// second entry would silently replace the first.
/// </summary>
internal sealed class Entries<TId, TEntry> : Dictionary<TId, TEntry> where TId : struct, Enum
{
    public Entries() { }

    public Entries(IEnumerable<KeyValuePair<TId, TEntry>> entries) : base(entries) { }

    public new TEntry this[TId id]
    {
        get => base[id];
        [StackTraceHidden]
        set
        {
            if (!TryAdd(id, value))
                throw new ArgumentException($"There are two entries for {typeof(TId).Name}.{id}. Give each its own id.");
        }
    }
}

internal abstract class SectionContent<T> : SectionContent where T : CoreSettings
{
    public sealed override Type Section => typeof(T);

    /// <summary>Fills a section, which still has its defaults. Sections that load before it are already filled.</summary>
    protected abstract void Fill(T section);

    /// <summary>
    /// Returns the entries as an array, in which each entry's index is its ID. Indexes that no ID uses yet get empty entries.
    /// </summary>
    protected static TEntry[] ById<TId, TEntry>(Entries<TId, TEntry> entries) where TId : struct, Enum where TEntry : new()
    {
        var list = new TEntry[entries.Keys.Max(id => Convert.ToInt32(id)) + 1];
        foreach (var (id, entry) in entries)
            list[Convert.ToInt32(id)] = entry;
        for (var i = 0; i < list.Length; i++)
            list[i] ??= new TEntry();
        return list;
    }

    public sealed override void Add(TarvProjectAsset project)
    {
        var section = TarvCore.Data!.Get<T>()!;
        Fill(section);
        project.AddData(section.FILENAME, section.GetData().GetDataFile(section.FILENAME, encrypt: false));
    }
}
