using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Something that has its own variables and selected data while it runs: an event, a battle action or the calculation of a formula.
/// </summary>
public interface IVariableOwner
{
    VariableHandler Variables { get; }

    SelectedDataHandler SelectedData { get; }
}

/// <summary>Finds the variables to which a setting refers, for example those of the game, of an event or of a scene object.</summary>
public static class OriginStores
{
    /// <summary>Returns the variable stores that belong to an origin, for example those of certain scene objects.</summary>
    /// <param name="selectedKey">The key under which the objects with the stores were selected, for example by an earlier step;
    /// used only if <paramref name="origin"/> is "Selected".</param>
    /// <param name="objects">Finds the scene objects whose stores are returned; used only if <paramref name="origin"/> is "Object".</param>
    /// <param name="objectID">The ID of a store that several objects share; used only if <paramref name="origin"/> is
    /// "Object" and <paramref name="objects"/> is null.</param>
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

    /// <summary>Returns a short description of the variables for an editor, for example "Global Variables".</summary>
    /// <param name="whose">A description of the scene objects to which the variables belong; used only if
    /// <paramref name="origin"/> is "Object".</param>
    public static string GetInfoText(this VariableOrigin origin, object? whose) =>
        !Enum.IsDefined(origin) ? "" : origin == VariableOrigin.Object ? $"Object Variables: {whose}" : $"{origin} Variables";

    /// <summary>Returns the first of the variable stores that belong to an origin; null if there are none.</summary>
    public static VariableHandler? GetStore(this IVariableOwner owner, VariableOrigin origin, StringValue? selectedKey,
        Func<List<WorldObject>?>? objects, string objectID = "") =>
        owner.GetStores(origin, selectedKey, objects, objectID) is [var first, ..] ? first : null;

    /// <summary>Returns the variable stores that the fields of an event step refer to.</summary>
    public static List<VariableHandler> GetStores(this BaseEvent baseEvent, VariableOrigin origin, StringValue? selectedKey,
        bool useObject, EventObjectSetting? fromObject, string objectID) =>
        baseEvent.GetStores(origin, selectedKey, useObject ? () => fromObject?.GetObject(baseEvent) : null, objectID);

    public static VariableHandler? GetStore(this BaseEvent baseEvent, VariableOrigin origin, StringValue? selectedKey,
        bool useObject, EventObjectSetting? fromObject, string objectID) =>
        baseEvent.GetStores(origin, selectedKey, useObject, fromObject, objectID) is [var first, ..] ? first : null;

    /// <summary>Returns the variable stores of the objects and their children, in the order of the objects.</summary>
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
