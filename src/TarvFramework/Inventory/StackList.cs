using System.Collections;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>A list of stacks in the order in which they were added, which can quickly find those with a certain id.</summary>
internal sealed class StackList : IEnumerable<IInventoryShortcut>
{
    private static readonly List<IInventoryShortcut> None = [];
    private readonly LinkedList<IInventoryShortcut> all = [];
    private readonly Dictionary<IInventoryShortcut, LinkedListNode<IInventoryShortcut>> places = [];
    private readonly Dictionary<int, List<IInventoryShortcut>> byID = [];

    public int Count => all.Count;

    /// <summary>
    /// Returns the stacks with this id, in the order in which they were added. Callers must not change the list, since it isn't a copy.
    /// </summary>
    public List<IInventoryShortcut> Of(int id) => byID.GetValueOrDefault(id, None);

    public bool Contains(IInventoryShortcut stack) => places.ContainsKey(stack);

    public void Add(IInventoryShortcut stack)
    {
        places[stack] = all.AddLast(stack);
        if (!byID.TryGetValue(stack.ID, out var same))
            byID[stack.ID] = same = [];
        same.Add(stack);
    }

    public void Remove(IInventoryShortcut stack)
    {
        if (!places.Remove(stack, out var place))
            return;
        all.Remove(place);
        byID[stack.ID].Remove(stack);
    }

    public void Clear()
    {
        all.Clear();
        places.Clear();
        byID.Clear();
    }

    public LinkedList<IInventoryShortcut>.Enumerator GetEnumerator() => all.GetEnumerator();

    IEnumerator<IInventoryShortcut> IEnumerable<IInventoryShortcut>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
