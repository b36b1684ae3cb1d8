using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Halden;

namespace TarvFramework;

/// <summary>A definition, a part of one or a component of a scene, with the way to it.</summary>
public sealed class DataPart(object thing, DataPart? owner, string name)
{
    public object Thing => thing;

    /// <summary>What the part belongs to; none for sections, events of their own and components.</summary>
    public DataPart? Owner => owner;

    /// <summary>"shops.data[0].item[2]"; steps also say what they do: "innkeeper.step[4] (Wait: 2s)".</summary>
    public string Path => (owner == null ? name : $"{owner.Path}.{name}") + (thing is CoreEventStep or CoreAIStep or CoreFormulaStep ? $" ({thing})" : "");

    public static FieldInfo[] FieldsOf(object thing) => ReflectionTypeHandler.Instance.GetFields(thing.GetType());

    /// <summary>The nearest of that class to which the part belongs, or the part itself.</summary>
    public T? Within<T>() where T : class => thing as T ?? owner?.Within<T>();

    /// <summary>The part with all that lies in it, also the events that it names.</summary>
    /// <param name="seen">Events are looked at where they are named first: they may call each other in a circle.</param>
    public IEnumerable<DataPart> WithParts(HashSet<TarvEventAsset>? seen = null)
    {
        seen ??= [];
        yield return this;
        foreach (var field in FieldsOf(thing))
            foreach (var part in PartsIn(field.GetValue(thing), field.Name, seen))
                foreach (var inner in part.WithParts(seen))
                    yield return inner;
    }

    private IEnumerable<DataPart> PartsIn(object? value, string name, HashSet<TarvEventAsset> seen) => value switch
    {
        TarvEventAsset asset => asset.IsAlive() && seen.Add(asset) ? [Of(asset, $"{Path}.{name}")] : [],
        IBaseData part => [new(part, this, name)],
        IBaseData?[] parts => parts.Select((part, i) => part == null ? null : new DataPart(part, this, $"{name}[{i}]")).OfType<DataPart>(),
        _ => [],
    };

    /// <summary>What players read of it, with one text for each language, by the field's name.</summary>
    public IEnumerable<(string Field, string[] Texts)> Texts() =>
        from field in FieldsOf(thing)
        where field.GetCustomAttribute<TarvEditorArrayAttribute>()?.dataType == TarvDataType.Language
        let entries = field.GetValue(thing) as Array
        where entries is { Length: > 0 }
        from texts in TextsOf(field.Name, entries)
        select texts;

    private static IEnumerable<(string Field, string[] Texts)> TextsOf(string field, Array entries)
    {
        if (entries is string?[] texts)
            return [(field, Array.ConvertAll(texts, static text => text ?? ""))];
        var parts = entries.GetType().GetElementType()!.GetFields().Where(static part => part.FieldType == typeof(string));
        return parts.Select(part => ($"{field}.{part.Name}", entries.Cast<object?>().Select(entry => ReadText(entry, part)).ToArray()));
    }

    private static string ReadText(object? entry, FieldInfo part) => entry == null ? "" : (string?)part.GetValue(entry) ?? "";

    /// <summary>An event that may be named by scenes alone.</summary>
    public static DataPart Of(TarvEventAsset asset) => Of(asset, "an event without a name");

    /// <param name="place">Where it stands, for one that was made in code and never got a name.</param>
    private static DataPart Of(TarvEventAsset asset, string place)
    {
        BaseEvent steps = asset switch
        {
            TarvBattleEvent => new BattleEvent(),
            TarvBattleStartEvent => new BattleStartEvent(),
            TarvBattleEndEvent => new BattleEndEvent(),
            TarvPhaseChangeEvent => new PhaseChangeEvent(),
            TarvMoveEvent => new MoveEvent(),
            _ => new GameEvent(),
        };
        asset.Fill(steps);
        return new(steps, null, asset.Name == "" ? place : asset.Name);
    }
}
