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
        foreach (var (field, thing, path) in Sections.SelectMany(static section => Fields(section, section.FILENAME)))
            if (field.GetValue(thing) is { } value and (int or int[]) && KindOf(field, thing) is var type and not TarvDataType.None)
                foreach (var index in value as int[] ?? [(int)value])
                    Check(type, index, path, faults);
        return faults;
    }

    /// <summary>Every field of a definition and of all its parts, the steps of its events included, with its owner and the way to it.</summary>
    public static IEnumerable<(FieldInfo Field, object Owner, string Path)> Fields(object thing, string path)
    {
        foreach (var field in ReflectionTypeHandler.Instance.GetFields(thing.GetType()))
        {
            var here = $"{path}.{field.Name}";
            yield return (field, thing, here);
            foreach (var (part, name) in PartsIn(field.GetValue(thing), here))
                foreach (var inner in Fields(part, name))
                    yield return inner;
        }
    }

    private static IEnumerable<(object Part, string Path)> PartsIn(object? value, string path)
    {
        switch (value)
        {
            case TarvEventAsset asset when asset.IsAlive():
                var steps = new GameEvent();
                asset.Fill(steps);
                return [(steps, $"{path} ({asset.Name})")];
            case IBaseData part:
                return [(part, path)];
            case IBaseData?[] parts:
                return parts.Select((part, i) => ((object)part!, $"{path}[{i}]")).Where(static entry => entry.Item1 != null);
            default:
                return [];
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
