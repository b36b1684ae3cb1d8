using System;
using Halden;

namespace TarvFramework;

/// <summary>Forwards interactions and contacts to an interaction on another object.</summary>
public class InteractionForwarder : BaseInteraction
{
    /// <summary>
    /// The interaction that is started. Whether it can start depends on its own conditions and settings, not on those of this component.
    /// </summary>
    public BaseInteraction? baseInteraction;

    public override InteractionType Type => baseInteraction.Alive()?.Type ?? InteractionType.Any;

    public override bool CanInteract(EventStartType type, WorldObject? startingObject) => baseInteraction.Alive()?.CanInteract(type, startingObject) ?? false;

    public override bool Interact() => baseInteraction.Alive()?.Interact() ?? false;

    public override void TouchInteract() => baseInteraction.Alive()?.TouchInteract();

    public override bool DropInteract(DragInfo drag) => baseInteraction.Alive()?.DropInteract(drag) ?? false;

    public override void UIStart() => baseInteraction.Alive()?.UIStart();

    public override void UIStart(WorldObject? startingObject) => baseInteraction.Alive()?.UIStart(startingObject);

    protected override void WhenInContact(Contact contact) => baseInteraction.Alive()?.ForwardContact(contact);
}
