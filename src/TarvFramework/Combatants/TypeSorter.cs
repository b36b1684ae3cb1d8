using System.Collections.Generic;

namespace TarvFramework;

public enum TypeSorting { None = 0, Name = 1, ID = 2 }

/// <summary>How a list is sorted for display.</summary>
public class TypeSorter : BaseData
{
    /// <summary>The property by which the list is sorted. "None" keeps the order that the list already has.</summary>
    public TypeSorting sorting = TypeSorting.Name;

    /// <summary>Whether the order is reversed, even if <see cref="sorting"/> is "None".</summary>
    public bool invert;

    public TypeSorter() { }

    public TypeSorter(TypeSorting sorting) => this.sorting = sorting;

    /// <param name="type">The type of the definitions whose ids are in the list.</param>
    public void Sort(List<int> list, TarvDataType type) =>
        Sort(list, new IDSorter(invert), Tarv.GetNameFunction(type) is { } getName ? new NameSorter(getName, invert) : null);

    public void Sort(List<Combatant> list) => Sort(list, new IDCombatantSorter(invert), new NameCombatantSorter(invert));

    public void Sort(List<SortIDDataType> list) => Sort(list, new IDDataTypeSorter(invert), new NameDataTypeSorter(invert));

    private void Sort<T>(List<T> list, IComparer<T> byID, IComparer<T>? byName)
    {
        if (sorting == TypeSorting.ID)
            list.Sort(byID);
        else if (sorting == TypeSorting.Name && byName != null)
            list.Sort(byName);
        else if (sorting == TypeSorting.None && invert)
            list.Reverse();
    }
}
