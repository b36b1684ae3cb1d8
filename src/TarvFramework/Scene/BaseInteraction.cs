using System;
using Halden;

namespace TarvFramework;

/// <summary>What makes an interaction begin. Stored by number.</summary>
public enum EventStartType
{
    Interact = 0, Autostart = 1, TriggerEnter = 2, TriggerExit = 3, None = 4, KeyPress = 5, Drop = 6, TriggerStay = 7,
    CollisionEnter = 8, CollisionExit = 9, CollisionStay = 10, UI = 11,
}

/// <summary>
/// Something in the scene that the player or others can set off. What it then does stands in <see cref="StartEvent"/>, which
/// begins with <see cref="BaseConditionComponent.StopAutoDestroy"/>.
/// </summary>
public abstract class BaseInteraction : BaseConditionComponent
{
    public EventStartType startType = EventStartType.None;

    /// <summary>Also while the player has no control.</summary>
    public bool inBlockedControl;

    /// <summary>A kind of the project's own, by which displays and controllers can choose it.</summary>
    public string customType = "";

    /// <summary>Seconds that an autostart waits.</summary>
    public float autoStartAfter;

    /// <summary>A click on the object counts as the player's interaction.</summary>
    public bool allowClick = true;
    public bool overrideClickDistance;

    /// <summary>How far the player may be; −1 for any distance, 0 for no clicks.</summary>
    public float maxClickDistance = 3;

    /// <summary>The player walks to it first.</summary>
    public bool useMoveToInteraction = true;

    /// <summary>Where to, instead of a place before it.</summary>
    public WorldObject? destinationObject;
    public bool overrideInteractionRadius;
    public float interactionRadius = 1;
    public bool overrideStopDistance;
    public float stopDistance = 1;
    public bool overrideMoveToSpeed;
    public MoveSpeed moveToSpeed = new();
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyToPress;

    /// <summary>The key counts only while somebody stands in the trigger.</summary>
    public bool keyPressInTrigger;
    public bool keyPressWhileColliding;

    /// <summary>What must be dropped on it.</summary>
    public ItemGain dropItem = new();
    public bool consumeDrop;

    // Which contacts count.
    public bool startByCollider = true;
    public bool startByTrigger = true;
    public bool startByRootObject;

    /// <summary>Whoever passes <see cref="startObjectCheck"/>, instead of the player.</summary>
    public bool useOtherObject;
    public EventStartObject startObjectCheck = new();

    // On which sides of it the player may stand.
    public HorizontalPlaneType horizontalPlane;
    public bool useFront = true;
    public bool useBack = true;
    public bool useLeft = true;
    public bool useRight = true;

    public abstract InteractionType Type { get; }

    /// <summary>Its work is under way.</summary>
    public bool EventStarted { get; protected set; }

    /// <summary>How far before it the player stops.</summary>
    public float MoveDestinationOffset => throw new NotImplementedException();

    /// <summary>Does its work, whatever the conditions.</summary>
    public virtual void StartEvent(WorldObject? startingObject) { }

    public virtual bool CanInteract(EventStartType type, WorldObject? startingObject) => throw new NotImplementedException();

    /// <summary>The player's interaction; answers whether something came of it.</summary>
    public virtual bool Interact() => throw new NotImplementedException();

    /// <summary>A click on the object.</summary>
    public virtual void TouchInteract() => throw new NotImplementedException();

    public virtual bool DropInteract(DragInfo drag) => throw new NotImplementedException();

    public virtual void UIStart() => throw new NotImplementedException();

    public virtual void UIStart(WorldObject? startingObject) => throw new NotImplementedException();

    /// <summary>For an <see cref="InteractionForwarder"/>, whose contacts count as this one's.</summary>
    public void ForwardContact(Contact contact) => throw new NotImplementedException();
}
