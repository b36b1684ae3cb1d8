using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Halden;
using TarvFramework;

namespace Support;

/// <summary>Follows every index in the loaded project's data, the steps of its events included.</summary>
public static class Indexes
{
    /// <summary>All sections of the loaded project.</summary>
    public static IEnumerable<CoreSettings> Sections => Tarv.Sections
        .Select(type => typeof(DataHandler).GetMethod(nameof(DataHandler.Get))!.MakeGenericMethod(type).Invoke(TarvCore.Data, null)).OfType<CoreSettings>();

    /// <summary>Each index that points behind its list, with the way to it. Negative ones mean none, all and the like.</summary>
    public static List<string> PointingNowhere()
    {
        var faults = new List<string>();
        foreach (var section in Sections)
            Walk(section, section.FILENAME, faults);
        return faults;
    }

    private static void Walk(object thing, string path, List<string> faults)
    {
        foreach (var field in ReflectionTypeHandler.Instance.GetFields(thing.GetType()))
        {
            var here = $"{path}.{field.Name}";
            var type = KindOf(field, thing);
            switch (field.GetValue(thing))
            {
                case int index when type != TarvDataType.None:
                    Check(type, index, here, faults);
                    break;
                case int[] indexes when type != TarvDataType.None:
                    Array.ForEach(indexes, index => Check(type, index, here, faults));
                    break;
                case TarvEventAsset asset when asset.IsAlive():
                    var steps = new GameEvent();
                    asset.Fill(steps);
                    Walk(steps, $"{here} ({asset.Name})", faults);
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

    /// <summary>None where the index names only a part of a definition.</summary>
    private static TarvDataType KindOf(FieldInfo field, object thing)
    {
        if (field.GetCustomAttributes<TarvEditorInfoAttribute>().FirstOrDefault() is not { idFieldName: "" } mark)
            return TarvDataType.None;
        var beside = mark.itemFieldName == "" ? null : thing.GetType().GetField(mark.itemFieldName)?.GetValue(thing);
        // Kinds of things are called as the lists that hold them.
        return beside == null ? mark.popupType : Enum.TryParse<TarvDataType>(beside.ToString(), out var kind) ? kind : TarvDataType.None;
    }

    private static void Check(TarvDataType type, int index, string path, List<string> faults)
    {
        // An empty list has no first entry either, and nothing is meant by 0 then.
        if (type != TarvDataType.Locked && index > 0 && index >= Tarv.Count(type))
            faults.Add($"{path}: there is no {type} {index}");
    }
}
