using System;
using Halden;

namespace TarvFramework;

/// <summary>Starts the interaction of another object, for example when the player uses or touches this one.</summary>
public class InteractionForwarder : BaseInteraction
{
    /// <summary>
    /// The interaction of another object, which starts instead of this one. The conditions of that interaction decide whether it can
    /// start.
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
