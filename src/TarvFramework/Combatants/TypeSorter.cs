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

public class TypeSorter : BaseData
{
    public TypeSorting sorting = TypeSorting.Name;
    public bool invert;
}

public enum TypeSorting { None = 0, Name = 1, ID = 2 }
