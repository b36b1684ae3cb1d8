using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace TarvFramework;

/// <summary>An index behind the end of its list, where the game takes the first entry instead, or of an entry that players would see without a name.</summary>
internal sealed class IndexCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        foreach (var field in DataPart.FieldsOf(part.Thing))
            if (field.GetValue(part.Thing) is { } value and (int or int[]) && KindOf(field, part.Thing) is var kind and not (TarvDataType.None or TarvDataType.Locked))
                foreach (var index in value as int[] ?? [(int)value])
                    // Negative ones mean none, all and the like. An empty list has no first entry either, and nothing is meant by 0 then.
                    if (index > 0 && index >= Tarv.Count(kind))
                        yield return Fault(part, field.Name, $"there is no {kind} {index}");
                    else if (index > 0 && TarvCore.Data!.Of(kind) is IDefinitionList list && IsNameless(list.GetEntry(index)))
                        yield return Doubt(part, field.Name, $"{kind} {index} has no name: was it taken out of the game?");
    }

    /// <summary>Nobody reads the name of a hidden effect.</summary>
    private static bool IsNameless(BaseData entry) =>
        entry is BaseLanguageData { languageInfo: var names } and not StatusEffectSetting { hidden: true } && names?.Any(static info => info.name != "") != true;

    /// <summary>None where the index names only a part of a definition.</summary>
    private static TarvDataType KindOf(FieldInfo field, object thing)
    {
        if (field.GetCustomAttribute<TarvEditorInfoAttribute>() is not { idFieldName: "" } mark
            || field.GetCustomAttribute<TarvEditorArrayAttribute>() is { isDataArray: true })
            return TarvDataType.None;
        var beside = mark.itemFieldName == "" ? null : thing.GetType().GetField(mark.itemFieldName)?.GetValue(thing);
        // Kinds of things are called as the lists that hold them.
        return beside == null ? mark.popupType : Enum.TryParse<TarvDataType>(beside.ToString(), out var kind) ? kind : TarvDataType.None;
    }
}
