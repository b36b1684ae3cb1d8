using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace TarvFramework;

/// <summary>Finds indexes that refer to a definition which doesn't exist, or which has no name although players would see it.</summary>
internal sealed class IndexCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        foreach (var field in DataPart.FieldsOf(part.Thing))
            if (field.GetValue(part.Thing) is { } value and (int or int[]) && KindOf(field, part.Thing) is var kind and not (TarvDataType.None or TarvDataType.Locked))
                foreach (var index in value as int[] ?? [(int)value])
                    // Negative indexes mean "none" or "all". 0 is the default of unused fields, so it
                    // is no fault even if the list is empty.
                    if (index > 0 && index >= Tarv.Count(kind))
                        yield return Fault(part, field.Name, $"there is no {kind} {index}");
                    else if (index > 0 && TarvCore.Data!.Of(kind) is IDefinitionList list && IsNameless(list.GetEntry(index)))
                        yield return Doubt(part, field.Name, $"{kind} {index} has no name: was it taken out of the game?");
    }

    /// <summary>
    /// Returns whether a definition has no name, although players would see it. Hidden status effects
    /// don't count, since their names are never shown.
    /// </summary>
    private static bool IsNameless(BaseData entry) =>
        entry is BaseLanguageData { languageInfo: var names } and not StatusEffectSetting { hidden: true } && names?.Any(static info => info.name != "") != true;

    /// <summary>
    /// Returns the kind of definition to which the index in a field refers, for example an item. <see cref="TarvDataType.None"/> if the
    /// field holds no index, or the index of only a part of a definition.
    /// </summary>
    private static TarvDataType KindOf(FieldInfo field, object thing)
    {
        if (field.GetCustomAttribute<TarvEditorInfoAttribute>() is not { idFieldName: "" } mark
            || field.GetCustomAttribute<TarvEditorArrayAttribute>() is { isDataArray: true })
            return TarvDataType.None;
        var beside = ReflectionTypeHandler.Read(thing, mark.itemFieldName);
        // What the index refers to can depend on another field. If that field is ItemDropType.Weapon, for example, the
        // index refers to a weapon. The matching TarvDataType has the same name.
        return beside == null ? mark.popupType : Enum.TryParse<TarvDataType>(beside.ToString(), out var kind) ? kind : TarvDataType.None;
    }
}
