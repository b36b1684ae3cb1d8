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

    /// <summary>The interaction that starts instead of this one; null while this component is disabled.</summary>
    [Living] private BaseInteraction? Target => IsActiveAndEnabled ? baseInteraction.Alive() : null;

    public override bool CanInteract(EventStartType type, WorldObject? startingObject) => Target?.CanInteract(type, startingObject) ?? false;

    public override bool Interact() => Target?.Interact() ?? false;

    public override void TouchInteract() => Target?.TouchInteract();

    public override bool DropInteract(DragInfo drag) => Target?.DropInteract(drag) ?? false;

    public override void UIStart() => Target?.UIStart();

    public override void UIStart(WorldObject? startingObject) => Target?.UIStart(startingObject);

    protected override void WhenInContact(Contact contact) => baseInteraction.Alive()?.ForwardContact(contact, this);
}
