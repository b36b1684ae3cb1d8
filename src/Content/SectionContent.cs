using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using TarvFramework;

namespace Content;

/// <summary>What the game puts into one section of the project's data.</summary>
internal abstract class SectionContent
{
    public abstract Type Section { get; }

    /// <summary>For what players shall not read.</summary>
    protected virtual bool Encrypt => false;

    public abstract void Add(TarvProjectAsset project);
}

/// <summary>Entries by their ids. A copied one that kept its id would silently replace the other, so each id can be written once.</summary>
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

    /// <summary>The section comes with its defaults; sections that load before it are filled already.</summary>
    protected abstract void Fill(T section);

    /// <summary>Places each entry at the number of its id. The gaps hold empty ones, which later ids fill.</summary>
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
        project.AddData(section.FILENAME, section.GetData().GetDataFile(section.FILENAME, Encrypt));
    }
}
