using System;
using System.Collections.Generic;

namespace TarvFramework;

public enum TypeSorting { None = 0, Name = 1, ID = 2 }

/// <summary>The order in which a list is shown.</summary>
public class TypeSorter : BaseData
{
    public TypeSorting sorting = TypeSorting.Name;
    public bool invert;

    public TypeSorter() { }

    public TypeSorter(TypeSorting sorting) => this.sorting = sorting;

    /// <param name="type">What the indexes stand for.</param>
    public void Sort(List<int> list, TarvDataType type) => throw new NotImplementedException();

    public void Sort(List<Combatant> list) => throw new NotImplementedException();

    public void Sort(List<SortIDDataType> list) => throw new NotImplementedException();
}
