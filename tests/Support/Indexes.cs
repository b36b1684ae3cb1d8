using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using TarvFramework;

namespace Support;

/// <summary>Follows every index in the loaded project's data.</summary>
public static class Indexes
{
    /// <summary>Each index that points behind its list, with the way to it. Negative ones mean none, all and the like.</summary>
    public static List<string> PointingNowhere()
    {
        var faults = new List<string>();
        foreach (var type in Tarv.Sections)
            if (typeof(DataHandler).GetMethod(nameof(DataHandler.Get))!.MakeGenericMethod(type).Invoke(TarvCore.Data, null) is CoreSettings section)
                Walk(section, section.FILENAME, faults);
        return faults;
    }

    private static void Walk(object thing, string path, List<string> faults)
    {
        foreach (var field in ReflectionTypeHandler.Instance.GetFields(thing.GetType()))
        {
            var here = $"{path}.{field.Name}";
            var type = KindOf(field);
            switch (field.GetValue(thing))
            {
                case int index when type != TarvDataType.None:
                    Check(type, index, here, faults);
                    break;
                case int[] indexes when type != TarvDataType.None:
                    Array.ForEach(indexes, index => Check(type, index, here, faults));
                    break;
                case IBaseData part:
                    Walk(part, here, faults);
                    break;
                case IBaseData?[] parts:
                    for (var i = 0; i < parts.Length; i++)
                        if (parts[i] is { } entry)
                            Walk(entry, $"{here}[{i}]", faults);
                    break;
            }
        }
    }

    /// <summary>None where the kind depends on other fields.</summary>
    private static TarvDataType KindOf(FieldInfo field) =>
        field.GetCustomAttributes<TarvEditorInfoAttribute>().FirstOrDefault() is { isPopup: true, itemFieldName: "", idFieldName: "" } mark
            ? mark.popupType : TarvDataType.None;

    private static void Check(TarvDataType type, int index, string path, List<string> faults)
    {
        // An empty list has no first entry either, and nothing is meant by 0 then.
        if (type != TarvDataType.Locked && index > 0 && index >= Tarv.Count(type))
            faults.Add($"{path}: there is no {type} {index}");
    }
}
