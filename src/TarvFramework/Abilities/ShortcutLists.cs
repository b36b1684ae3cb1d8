using System;

namespace TarvFramework;

/// <summary>Several shortcut lists, of which one is current.</summary>
internal sealed class ShortcutLists<T> where T : class
{
    private int index;

    public T[] All { get; set; } = [];

    public T? Current => All.Length == 0 ? null : All[DefinitionList.Has(All, index) ? index : 0];

    /// <summary>The current one for an index without list.</summary>
    public T? Get(int index) => DefinitionList.Has(All, index) ? All[index] : Current;

    /// <summary>Past an end it stops there, or begins at the other one.</summary>
    public void Change(int change, bool loop)
    {
        var (wanted, last) = (index + change, Math.Max(0, All.Length - 1));
        index = wanted < 0 ? loop ? last : 0 : wanted > last ? loop ? 0 : last : wanted;
    }

    public void Set(int index) => this.index = Math.Clamp(index, 0, Math.Max(0, All.Length - 1));
}
