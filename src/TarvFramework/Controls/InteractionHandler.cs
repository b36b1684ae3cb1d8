using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum InteractionType
{
    Any = 0, Battle = 1, Event = 2, Shop = 3, Item = 4, ItemBox = 5, MusicPlayer = 6, SavePoint = 7, SceneChange = 8,
    VariableEvent = 9, Custom = 10,
}

/// <summary>Keeps a list of all enabled interactions in the scene.</summary>
public class InteractionHandler
{
    // The interactions, grouped by the type that each had when it was added. An interaction's type can change later.
    private readonly OrderedDictionary<InteractionType, List<BaseInteraction>> interactions = [];

    public void Add(BaseInteraction interaction)
    {
        if (!interactions.TryGetValue(interaction.Type, out var list))
            interactions.Add(interaction.Type, list = []);
        if (!list.Contains(interaction))
            list.Add(interaction);
    }

    public void Remove(BaseInteraction interaction)
    {
        foreach (var list in interactions.Values)
            list.Remove(interaction);
    }

    /// <summary>Removes interactions that have been destroyed.</summary>
    public void Clear()
    {
        foreach (var list in interactions.Values)
            list.RemoveAll(static interaction => !interaction.IsAlive());
    }

    /// <summary>Returns all interactions in a new list, which the caller can change.</summary>
    public List<BaseInteraction> GetAll()
    {
        var all = new List<BaseInteraction>();
        foreach (var list in interactions.Values)
            all.AddRange(list);
        return all;
    }

    /// <param name="customType">The name of the custom type, or empty for all custom types; used only if
    /// <paramref name="type"/> is "Custom".</param>
    public List<BaseInteraction> Get(InteractionType type, string customType)
    {
        if (type == InteractionType.Any)
            return GetAll();
        var list = interactions.GetValueOrDefault(type, []);
        return type == InteractionType.Custom && customType != ""
            ? list.FindAll(interaction => interaction.IsAlive() && interaction.customType == customType) : [.. list];
    }
}

/// <summary>Selects interactions by their types, such as shops or save points.</summary>
public class InteractionCheck : BaseData
{
    // Created only once, since HUDs check interactions every frame.
    private static readonly InteractionType[] Types = Enum.GetValues<InteractionType>();

    /// <summary>Whether to select interactions of all types. The other fields then have no effect.</summary>
    public bool any = true;
    public bool battle;
    public bool evtInt;
    public bool shop;
    public bool item;
    public bool itemBox;
    public bool musicPlayer;
    public bool savePoint;
    public bool sceneChanger;
    public bool variableEvent;
    public bool custom;

    /// <summary>
    /// The name of the custom type to select, as set in the interaction's component; empty for all custom
    /// types. Used only if <see cref="custom"/> is true.
    /// </summary>
    public string customType = "";

    /// <summary>Returns whether the player could start an interaction of one of the selected types now.</summary>
    public bool Check()
    {
        foreach (var type in Types)
            if (Counts(type) && Tarv.Control.InteractionsAvailable(type, CustomOf(type)))
                return true;
        return false;
    }

    public bool Interact(InteractionController? controller)
    {
        if (controller.IsAlive())
            foreach (var type in Types)
                if (Counts(type) && controller.Interact(type, CustomOf(type)))
                    return true;
        return false;
    }

    public BaseInteraction? GetFirst(InteractionController? controller)
    {
        if (controller.IsAlive())
            foreach (var type in Types)
                if (Counts(type) && (controller.GetFirstAvailable(type, CustomOf(type)) is var first && first.IsAlive() || type == InteractionType.Any))
                    return first;
        return null;
    }

    public List<BaseInteraction> GetAll()
    {
        var all = new List<BaseInteraction>();
        foreach (var type in Types)
        {
            if (!Counts(type))
                continue;
            all.AddRange(Tarv.Game.Interactions.Get(type, CustomOf(type)));
            if (type == InteractionType.Any)
                break;
        }
        return all;
    }

    public bool IsType(BaseInteraction interaction) => any || Counts(interaction.Type)
        && (interaction.Type != InteractionType.Custom || customType == "" || customType == interaction.customType);

    private string CustomOf(InteractionType type) => type == InteractionType.Custom ? customType : "";

    private bool Counts(InteractionType type) => type switch
    {
        InteractionType.Any => any,
        InteractionType.Battle => battle,
        InteractionType.Event => evtInt,
        InteractionType.Shop => shop,
        InteractionType.Item => item,
        InteractionType.ItemBox => itemBox,
        InteractionType.MusicPlayer => musicPlayer,
        InteractionType.SavePoint => savePoint,
        InteractionType.SceneChange => sceneChanger,
        InteractionType.VariableEvent => variableEvent,
        _ => custom,
    };
}

/// <summary>Sorts interactions by their distance from the player's interaction controller, the nearest first.</summary>
public class InteractionDistanceSorter : IComparer<BaseInteraction>
{
    private readonly InteractionController controller;
    private Vector3 position;

    public InteractionDistanceSorter(InteractionController controller)
    {
        this.controller = controller;
        UpdatePosition();
    }

    /// <summary>Makes the following comparisons start from the controller's current position. Call this before each sort.</summary>
    public void UpdatePosition() => position = controller.Transform.PointToWorld(controller.nearestOffset);

    /// <summary>
    /// Compares the distances of two interactions. Destroyed interactions must be removed before sorting, since they would mix up the order.
    /// </summary>
    public int Compare(BaseInteraction? x, BaseInteraction? y) =>
        x.IsAlive() && y.IsAlive() ? DistanceTo(x).CompareTo(DistanceTo(y)) : 0;

    private float DistanceTo(BaseInteraction interaction) =>
        VectorHelper.Distance(position, interaction.Transform.Position, controller.nearestIgnoreHeightDistance);
}
