using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Gathers the interactions that its trigger touches, for the player's key and for displays.</summary>
public class InteractionController : Script
{
    /// <summary>The nearest first instead of the first met.</summary>
    public bool interactWithNearest;
    public bool nearestIgnoreHeightDistance;

    /// <summary>From where the distance is measured.</summary>
    public Vector3 nearestOffset;

    public int AvailableCount => throw new NotImplementedException();

    /// <summary>Answers whether one was set off.</summary>
    public bool Interact() => throw new NotImplementedException();

    public bool Interact(InteractionType type, string customType) => throw new NotImplementedException();

    public bool InteractionAvailable(InteractionType type, string customType) => throw new NotImplementedException();

    public BaseInteraction? GetFirstAvailable(InteractionType type, string customType) => throw new NotImplementedException();
}
