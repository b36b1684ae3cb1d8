using System;

namespace TarvFramework;

/// <summary>Several shortcut lists. One of them is the current one.</summary>
internal sealed class ShortcutLists<T> where T : class
{
    private int index;

    public T[] All { get; set; } = [];

    public T? Current => All.Length == 0 ? null : All[DefinitionList.Has(All, index) ? index : 0];

    /// <summary>Returns a shortcut list. For an invalid index, returns the current list.</summary>
    public T? Get(int index) => DefinitionList.Has(All, index) ? All[index] : Current;

    /// <summary>
    /// Selects another list: the one that is <paramref name="change"/> places after the current
    /// list, or before it if the number is negative.
    /// </summary>
    /// <param name="loop">Whether to continue at the other end after the first or last list. Otherwise the selection stops there.</param>
    public void Change(int change, bool loop)
    {
        var (wanted, last) = (index + change, Math.Max(0, All.Length - 1));
        index = wanted < 0 ? loop ? last : 0 : wanted > last ? loop ? 0 : last : wanted;
    }

    public void Set(int index) => this.index = Math.Clamp(index, 0, Math.Max(0, All.Length - 1));
}
