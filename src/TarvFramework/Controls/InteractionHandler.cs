using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum InteractionType
{
    Any = 0, Battle = 1, Event = 2, Shop = 3, Item = 4, ItemBox = 5, MusicPlayer = 6, SavePoint = 7, SceneChange = 8,
    VariableEvent = 9, Custom = 10,
}

/// <summary>Knows all interactions of the scene.</summary>
public class InteractionHandler
{
    // By the type that each had when it came; a forwarder's changes with its target.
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

    /// <summary>Forgets those that no longer exist.</summary>
    public void Clear()
    {
        foreach (var list in interactions.Values)
            list.RemoveAll(static interaction => !interaction.IsAlive());
    }

    /// <summary>A new list.</summary>
    public List<BaseInteraction> GetAll()
    {
        var all = new List<BaseInteraction>();
        foreach (var list in interactions.Values)
            all.AddRange(list);
        return all;
    }

    /// <param name="customType">Chooses among custom ones; empty means all of them.</param>
    public List<BaseInteraction> Get(InteractionType type, string customType)
    {
        if (type == InteractionType.Any)
            return GetAll();
        var list = interactions.GetValueOrDefault(type, []);
        return type == InteractionType.Custom && customType != ""
            ? list.FindAll(interaction => interaction.IsAlive() && interaction.customType == customType) : [.. list];
    }
}

/// <summary>A choice of kinds of interactions.</summary>
public class InteractionCheck : BaseData
{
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

    /// <summary>Empty means any.</summary>
    public string customType = "";

    /// <summary>The player could start one of these now.</summary>
    public bool Check() => throw new NotImplementedException();

    public bool Interact(InteractionController? ic) => throw new NotImplementedException();

    public BaseInteraction? GetFirst(InteractionController? ic) => throw new NotImplementedException();

    public List<BaseInteraction> GetAll() => throw new NotImplementedException();

    public bool IsType(BaseInteraction interaction) => throw new NotImplementedException();
}

/// <summary>The nearest first.</summary>
public class InteractionDistanceSorter : IComparer<BaseInteraction>
{
    public InteractionDistanceSorter(InteractionController controller) => throw new NotImplementedException();

    public void UpdatePosition() => throw new NotImplementedException();

    public int Compare(BaseInteraction? x, BaseInteraction? y) => throw new NotImplementedException();
}
