using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Text.RegularExpressions;

namespace TarvFramework;

/// <summary>
/// Finds features that are switched on but have no settings, for example <see cref="ShopLayout.showBuySell"/> without
/// <see cref="ShopLayout.buySellPart"/>. The names of the fields show what belongs together: a switch is followed by its settings, whose
/// names contain the second word of its own name, here "Buy".
/// </summary>
internal sealed partial class SwitchCheck : DataCheck
{
    /// <summary>
    /// The types of settings that the game can replace if they are missing. If it can't replace a button, <see cref="ButtonCheck"/> reports it.
    /// </summary>
    private static readonly Type[] replaceable = [typeof(LanguageInfoButton), typeof(PlayAudioSettings), typeof(ValueBar)];

    /// <summary>Finds the second word in the name of a switch, such as "Hit" in "useHitChance".</summary>
    [GeneratedRegex("(?<=^(has|own|show|use))([A-Z][a-z]+|[A-Z]+(?![a-z]))")]
    private static partial Regex SecondWord { get; }

    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        // In steps, missing settings usually stand for 0.
        if (part.Thing is not IBaseData or BaseNode)
            yield break;
        var fields = DataPart.FieldsOf(part.Thing);
        for (var i = 0; i < fields.Length; i++)
            if (IsOn(fields[i], part.Thing) && FindSettings(fields, i) is [var first, ..] settings
                && settings.TrueForAll(setting => setting.GetValue(part.Thing) == null) && !IsOn(fields[i], MakeNew(part.Thing.GetType())))
                yield return Doubt(part, first.Name, $"\"{fields[i].Name}\" is true, but its settings are missing: create them here, or set it to false");
    }

    private static bool IsOn(FieldInfo field, object? thing) => field.FieldType == typeof(bool) && thing != null && field.GetValue(thing) is true;

    /// <summary>Returns the fields that hold the settings of a switch. They are found between it and the next switch.</summary>
    private static List<FieldInfo> FindSettings(FieldInfo[] fields, int place) => SecondWord.Match(fields[place].Name) is not { Success: true, Value: var word } ? [] :
    [
        .. fields.Skip(place + 1).TakeWhile(static field => field.FieldType != typeof(bool) || !SecondWord.IsMatch(field.Name)).Where(field =>
            field.FieldType.IsAssignableTo(typeof(IBaseData)) && !replaceable.Contains(field.FieldType)
            && field.Name.Contains(word.TrimEnd('s'), StringComparison.OrdinalIgnoreCase)),
    ];

    /// <summary>Returns an object with the defaults. A switch that is on by default says nothing about what the author wants.</summary>
    private static object? MakeNew(Type type) => ReflectionTypeHandler.Instance.CreateInstance(type)
        ?? ReflectionTypeHandler.Instance.CreateInstance(type, [typeof(TarvProjectAsset)], [new TarvProjectAsset()]);
}
