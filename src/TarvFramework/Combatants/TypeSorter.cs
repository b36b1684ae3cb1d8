using System.Numerics;

namespace TarvFramework;

public class StatusValueSorter
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public StatusValueGetValue usedValue;
    public bool inverse;
}

public class NameCombatantSorter
{
    public bool invert;
}

public class IDCombatantSorter
{
    public bool invert;
}

public class CombatantPositionDistanceSorter
{
    public Vector3 position;
    public bool ignoreHeightDistance;
    public bool inverse;
}

public class NameSorter
{
    public bool invert;
}

public class IDSorter
{
    public bool invert;
}

public enum StatusValueGetValue
{
    CurrentValue = 0, BaseValue = 1, MinValue = 2, MaxValue = 3, DisplayValue = 4, PreviewValue = 5, PreviewMaxValue = 6,
    PreviewMinValue = 7,
}

public class TypeSorter : BaseData
{
    public TypeSorting sorting = TypeSorting.Name;
    public bool invert;
}

public enum TypeSorting { None = 0, Name = 1, ID = 2 }
