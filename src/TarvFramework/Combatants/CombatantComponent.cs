using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Ties an object of the scene to its combatant: it registers the combatant and measures how the object moves.</summary>
public class CombatantComponent : Script
{
    [NotStored] public Combatant? combatant;

    /// <summary>What placed the combatant in the scene, if anything did.</summary>
    [NotStored] public AddCombatant? addCombatantComponent;

    /// <summary>Only a character controller tells it.</summary>
    public bool InAir => throw new NotImplementedException();

    /// <summary>World units per second, like the next.</summary>
    public float HorizontalSpeed => throw new NotImplementedException();

    public float VerticalSpeed => throw new NotImplementedException();

    /// <summary>When its place last changed, in seconds since the start. Movers write it when they begin.</summary>
    public float LastMoveTime { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Until the next measurement.</summary>
    public void SetVelocity(Vector3 velocity) => throw new NotImplementedException();

    /// <summary>Answers whether something happened.</summary>
    /// <param name="drag">None for a click.</param>
    public bool DropInteract(DragInfo? drag) => throw new NotImplementedException();
}
