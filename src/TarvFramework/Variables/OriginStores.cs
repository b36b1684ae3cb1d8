using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>What runs with variables and selected data of its own: an event, a battle action, a formula's calculation.</summary>
public interface IVariableOwner
{
    VariableHandler Variables { get; }

    SelectedDataHandler SelectedData { get; }
}

/// <summary>Finds the variable stores that a setting names by a <see cref="VariableOrigin"/>.</summary>
public static class OriginStores
{
    /// <summary>Every store that a change goes to; none where nothing has variables.</summary>
    /// <param name="selectedKey">The key of the selected data that is meant by <see cref="VariableOrigin.Selected"/>.</param>
    /// <param name="objects">Finds the scene objects that are meant by <see cref="VariableOrigin.Object"/>.</param>
    /// <param name="objectID">Names a store that objects share; used in place of <paramref name="objects"/> where that is none.</param>
    public static List<VariableHandler> GetStores(this IVariableOwner owner, VariableOrigin origin, StringValue? selectedKey,
        Func<List<WorldObject>?>? objects, string objectID = "") => origin switch
        {
            VariableOrigin.Local => [owner.Variables],
            VariableOrigin.Global => [Tarv.Game.Variables],
            VariableOrigin.Object when objects != null => Of(objects()),
            VariableOrigin.Object => [Tarv.Game.Scene.GetObjectVariables(objectID)],
            VariableOrigin.Selected => SelectedDataHelper.GetVariableHandlers(owner.SelectedData.Get(selectedKey?.GetValue() ?? "")),
            _ => [],
        };

    /// <summary>The stores as summaries of steps name them.</summary>
    /// <param name="whose">Names the scene objects that are meant by <see cref="VariableOrigin.Object"/>.</param>
    public static string GetInfoText(this VariableOrigin origin, object? whose) =>
        !Enum.IsDefined(origin) ? "" : origin == VariableOrigin.Object ? $"Object Variables: {whose}" : $"{origin} Variables";

    /// <summary>The one store that a value is read from.</summary>
    public static VariableHandler? GetStore(this IVariableOwner owner, VariableOrigin origin, StringValue? selectedKey,
        Func<List<WorldObject>?>? objects, string objectID = "") =>
        owner.GetStores(origin, selectedKey, objects, objectID) is [var first, ..] ? first : null;

    /// <summary>The same for the fields with which event steps name their stores.</summary>
    public static List<VariableHandler> GetStores(this BaseEvent baseEvent, VariableOrigin origin, StringValue? selectedKey,
        bool useObject, EventObjectSetting? fromObject, string objectID) =>
        baseEvent.GetStores(origin, selectedKey, useObject ? () => fromObject?.GetObject(baseEvent) : null, objectID);

    public static VariableHandler? GetStore(this BaseEvent baseEvent, VariableOrigin origin, StringValue? selectedKey,
        bool useObject, EventObjectSetting? fromObject, string objectID) =>
        baseEvent.GetStores(origin, selectedKey, useObject, fromObject, objectID) is [var first, ..] ? first : null;

    /// <summary>The stores of all variable components on the objects and their children, in order.</summary>
    public static List<VariableHandler> Of(List<WorldObject>? objects)
    {
        var stores = new List<VariableHandler>();
        foreach (var thing in objects ?? [])
            if (thing.IsAlive())
                foreach (var component in thing.AllInChildren<ObjectVariablesComponent>())
                    stores.Add(component.GetHandler());
        return stores;
    }
}
