using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Hands interactions on to another object.</summary>
public class InteractionForwarder : BaseInteraction
{
    public BaseInteraction? baseInteraction;

    public bool CanInteract(InteractionType type, WorldObject startingObject) => throw new NotImplementedException();

    public bool Interact() => throw new NotImplementedException();

    public void TouchInteract() => throw new NotImplementedException();

    public void DropInteract(DragInfo drag) => throw new NotImplementedException();

    public void UIStart() => throw new NotImplementedException();

    public void UIStart(WorldObject startingObject) => throw new NotImplementedException();
}

public class InteractionController : Script
{
    public bool interactWithNearest;
    public bool nearestIgnoreHeightDistance;
    public Vector3 nearestOffset;

    public bool Interact() => throw new NotImplementedException();

    public bool Interact(InteractionType type, string customType) => throw new NotImplementedException();

    public bool InteractionAvailable(InteractionType type, string customType) => throw new NotImplementedException();

    public BaseInteraction GetFirstAvailable(InteractionType type, string customType) => throw new NotImplementedException();

    public int AvailableCount => throw new NotImplementedException();

    public void SortInteractions() => throw new NotImplementedException();
}

public class MoveToInteractionComponent : Script
{
    public Combatant? combatant;
    public BaseInteraction? interaction;
    public bool isMoving;
    public Vector3 destination;
    public SimpleMove? simpleMove;
    public NavigationAgent? navigationAgent;
    public Component? customComponent;
    // TODO customSpeedMethod: which type? methods found by name
    // TODO customPositionMethod: which type? methods found by name
    // TODO customStopMethod: which type? methods found by name

    public void Init(Combatant combatant) => throw new NotImplementedException();

    public void MoveToInteraction(BaseInteraction interaction) => throw new NotImplementedException();

    public bool SetDestination(Vector3 position, bool force) => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();
}
