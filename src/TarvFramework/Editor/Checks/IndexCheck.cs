using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace TarvFramework;

/// <summary>
/// Finds indexes beyond the end of their list, for which the game uses the first entry instead. Also finds indexes of
/// entries that lack a name although players would see it.
/// </summary>
internal sealed class IndexCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        foreach (var field in DataPart.FieldsOf(part.Thing))
            if (field.GetValue(part.Thing) is { } value and (int or int[]) && KindOf(field, part.Thing) is var kind and not (TarvDataType.None or TarvDataType.Locked))
                foreach (var index in value as int[] ?? [(int)value])
                    // Negative indexes have special meanings such as "none" or "all". 0 is always fine: if
                    // the list is empty, the field isn't in use.
                    if (index > 0 && index >= Tarv.Count(kind))
                        yield return Fault(part, field.Name, $"there is no {kind} {index}");
                    else if (index > 0 && TarvCore.Data!.Of(kind) is IDefinitionList list && IsNameless(list.GetEntry(index)))
                        yield return Doubt(part, field.Name, $"{kind} {index} has no name: was it taken out of the game?");
    }

    /// <summary>Returns whether the entry lacks a name that players would see. They never see the names of hidden status effects.</summary>
    private static bool IsNameless(BaseData entry) =>
        entry is BaseLanguageData { languageInfo: var names } and not StatusEffectSetting { hidden: true } && names?.Any(static info => info.name != "") != true;

    /// <summary>
    /// Returns the kind of definition that the index refers to, or <see cref="TarvDataType.None"/> if it refers only to a part of one.
    /// </summary>
    private static TarvDataType KindOf(FieldInfo field, object thing)
    {
        if (field.GetCustomAttribute<TarvEditorInfoAttribute>() is not { idFieldName: "" } mark
            || field.GetCustomAttribute<TarvEditorArrayAttribute>() is { isDataArray: true })
            return TarvDataType.None;
        var beside = mark.itemFieldName == "" ? null : thing.GetType().GetField(mark.itemFieldName)?.GetValue(thing);
        // Enumerations such as ItemDropType use the same names as TarvDataType.
        return beside == null ? mark.popupType : Enum.TryParse<TarvDataType>(beside.ToString(), out var kind) ? kind : TarvDataType.None;
    }
}
