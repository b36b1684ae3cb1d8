using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Halden;

namespace TarvFramework;

/// <summary>A piece of a project's data, such as a definition or a component of a scene, with the path that leads to it.</summary>
public sealed class DataPart(object thing, DataPart? owner, string name)
{
    public object Thing => thing;

    /// <summary>The part that directly contains this one; null for a section, an event or a component of a scene.</summary>
    public DataPart? Owner => owner;

    /// <summary>
    /// The path to the part, for example "shops.data[0].item[2]". The path of a step also says what
    /// the step does: "innkeeper.step[4] (Wait: 2s)".
    /// </summary>
    public string Path => (owner == null ? name : $"{owner.Path}.{name}") + (thing is BaseStep ? $" ({thing})" : "");

    public static FieldInfo[] FieldsOf(object thing) => ReflectionTypeHandler.Instance.GetFields(thing.GetType());

    /// <summary>
    /// Returns the part's own object if it has this class, otherwise the nearest object of this class
    /// that contains it. Returns null if there is none.
    /// </summary>
    public T? Within<T>() where T : class => thing as T ?? owner?.Within<T>();

    /// <summary>Returns the part and everything inside it, including the events that it refers to.</summary>
    /// <param name="seen">Collects the events that have been visited, so that each event is visited only once,
    /// even if events call each other in a circle.</param>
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

    /// <summary>Returns the texts of this part that players see. Each has the name of its field, and one entry for each language.</summary>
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

    /// <summary>Returns the part for an event that belongs to no definition, for example one that only a scene uses.</summary>
    public static DataPart Of(TarvEventAsset asset) => Of(asset, "an event without a name");

    /// <param name="place">Where the event is used. This text replaces the event's name if the
    /// event was created in code and has none.</param>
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
