using System.Collections;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>How to change a list. Stored data contains this enum's numeric values, so they must not change.</summary>
public enum ListChangeType { Add = 0, Remove = 1, Clear = 2, Set = 3 }

/// <summary>Stores what the steps of an event or formula have selected, so that later steps can use it.</summary>
public class SelectedDataHandler
{
    private Dictionary<string, object?>? selectedData;

    public SelectedDataHandler() { }

    public SelectedDataHandler(string key, object? data) => selectedData = new() { [key] = data };

    public object? Get(string key) => selectedData?.GetValueOrDefault(key);

    /// <summary>
    /// Changes the data under a key. <see cref="ListChangeType.Add"/> adds the given data as a single entry, and
    /// <see cref="ListChangeType.Remove"/> removes this entry. A stored list of combatants also counts as a single
    /// entry, so no single combatant can be removed from it.
    /// </summary>
    public void Change(string key, object? data, ListChangeType changeType)
    {
        switch (changeType)
        {
            case ListChangeType.Set:
                (selectedData ??= [])[key] = data;
                break;
            case ListChangeType.Clear:
                selectedData?.Remove(key);
                break;
            case ListChangeType.Add:
                ListOf(key, selectedData ??= []).Add(data);
                break;
            case ListChangeType.Remove when selectedData != null:
                ListOf(key, selectedData).Remove(data);
                break;
        }
    }

    /// <summary>
    /// Changes the data under a key. If <paramref name="selected"/> is a list, <see cref="ListChangeType.Remove"/> removes each of its
    /// entries. In all other cases, does the same as <see cref="Change"/>.
    /// </summary>
    internal void ChangeSelection(string key, object? selected, ListChangeType changeType)
    {
        // The list was created only for this selection. So the stored data can contain its entries, but never the list itself.
        if (changeType == ListChangeType.Remove && selected is IList many)
            foreach (var one in many)
                Change(key, one, changeType);
        else
            Change(key, selected, changeType);
    }

    public void Clear() => selectedData?.Clear();

    private static List<object?> ListOf(string key, Dictionary<string, object?> bag)
    {
        if (!bag.TryGetValue(key, out var value))
            value = new List<object?>();
        else if (value is not List<object?>)
            value = new List<object?> { value };
        bag[key] = value;
        return (List<object?>)value;
    }
}

/// <summary>Collects everything of one kind, for example all combatants, from selected data, even from lists of lists.</summary>
public static class SelectedDataHelper
{
    /// <summary>The key under which formulas and events find the ability, item or action that is being used.</summary>
    public const string Action = "action";

    public static SelectedDataHandler? CreateSelectedData(string key, object? data) => data == null ? null : new(key, data);

    public static List<VariableHandler> GetVariableHandlers(object? data) => Into<VariableHandler>(data, GetVariableHandlers);
    public static List<WorldObject> GetObjects(object? data) => Into<WorldObject>(data, GetObjects);
    public static List<Combatant> GetCombatants(object? data) => Into<Combatant>(data, GetCombatants);
    public static List<IShortcut> GetShortcuts(object? data) => Into<IShortcut>(data, GetShortcuts);
    public static List<AbilityShortcut> GetAbilities(object? data) => Into<AbilityShortcut>(data, GetAbilities);
    public static List<ItemShortcut> GetItems(object? data) => Into<ItemShortcut>(data, GetItems);
    public static List<EquipShortcut> GetEquipment(object? data) => Into<EquipShortcut>(data, GetEquipment);

    public static void GetVariableHandlers(object? data, List<VariableHandler> list) => Collect(data, list, value => value switch
    {
        VariableHandler store => store,
        WorldObject thing when thing.IsAlive() => thing.InChildren<ObjectVariablesComponent>()?.GetHandler(),
        Combatant combatant => combatant.Variables,
        AbilityShortcut ability => ability.Variables,
        ItemShortcut item => item.Variables,
        EquipShortcut equipment => equipment.Variables,
        _ => null,
    }, actions: true);

    public static void GetObjects(object? data, List<WorldObject> list) => Collect(data, list, value => value switch
    {
        WorldObject thing => thing,
        Combatant { SpawnedObject: { } spawned } when spawned.IsAlive() => spawned,
        _ => null,
    }, actions: false);

    public static void GetCombatants(object? data, List<Combatant> list) =>
        Collect(data, list, value => value as Combatant ?? (value is WorldObject thing ? ComponentHelper.GetCombatant(thing) : null), actions: false);

    public static void GetShortcuts(object? data, List<IShortcut> list) =>
        Collect(data, list, value => value is AbilityShortcut or ItemShortcut or EquipShortcut ? (IShortcut)value : null, actions: true);

    public static void GetAbilities(object? data, List<AbilityShortcut> list) => Collect(data, list, value => value as AbilityShortcut, actions: true);

    public static void GetItems(object? data, List<ItemShortcut> list) => Collect(data, list, value => value as ItemShortcut, actions: true);

    public static void GetEquipment(object? data, List<EquipShortcut> list) => Collect(data, list, value => value as EquipShortcut, actions: false);

    public static VariableHandler? GetFirstVariableHandler(object? data) => GetVariableHandlers(data) is [var first, ..] ? first : null;

    /// <summary>
    /// Returns the first piece of equipment, or null if there is none. In a list of mixed data, checks only the first entry that isn't null.
    /// </summary>
    public static EquipShortcut? GetFirstEquipment(object? data) => data is List<object?> mixed
        ? GetFirstEquipment(mixed.Find(entry => entry != null))
        : GetEquipment(data) is [var first, ..] ? first : null;

    private delegate void Collector<T>(object? data, List<T> list);

    private static List<T> Into<T>(object? data, Collector<T> collect)
    {
        var list = new List<T>();
        collect(data, list);
        return list;
    }

    private delegate T? Take<T>(object value) where T : class;

    /// <summary>
    /// Calls <paramref name="take"/> for everything in the data, even in nested lists, and adds the results to the list. If
    /// <paramref name="actions"/> is true, an action counts as the ability or item that it uses.
    /// </summary>
    private static void Collect<T>(object? data, List<T> list, Take<T> take, bool actions) where T : class
    {
        switch (data)
        {
            case null:
                break;
            case List<WorldObject> objects:
                // Selected objects can be destroyed before a later step reads them.
                foreach (var thing in objects)
                    if (thing.IsAlive())
                        Collect(thing, list, take, actions);
                break;
            case IList entries:
                foreach (var entry in entries)
                    Collect(entry, list, take, actions);
                break;
            case BaseAction action when actions:
                Collect(action.GetSelectedData(), list, take, actions);
                break;
            default:
                if (take(data) is { } found)
                    list.Add(found);
                break;
        }
    }
}
