using System.Collections.Generic;
using System.Numerics;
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
    /// <summary>What starts it: a key, a touch, the start of the scene. With "None" only events and scripts do.</summary>
    public EventStartType startType = EventStartType.None;

    /// <summary>It also starts while the player can't act.</summary>
    public bool inBlockedControl;

    /// <summary>A kind of the project's own, by which HUDs and controllers can choose it.</summary>
    public string customType = "";

    /// <summary>Seconds until it starts by itself; only if it starts with the scene. A battle needs more than the fade takes, or it never begins.</summary>
    public float autoStartAfter;

    /// <summary>The player can also start it with a click on the object.</summary>
    public bool allowClick = true;

    /// <summary>How near the player must be for a click is said here, not by the game's controls.</summary>
    public bool overrideClickDistance;

    /// <summary>How near the player must be for a click, in units; −1 means anywhere, 0 lets clicks do nothing.</summary>
    public float maxClickDistance = 3;

    /// <summary>The player first walks there by himself.</summary>
    public bool useMoveToInteraction = true;

    /// <summary>Where the player walks to; without one to a place before the object.</summary>
    public WorldObject? destinationObject;

    /// <summary>How wide the object is where the player walks up to it is said here, not by the game's controls.</summary>
    public bool overrideInteractionRadius;

    /// <summary>Half of the object's width, in units: the player stops before its edge.</summary>
    public float interactionRadius = 1;

    /// <summary>How far before the object the player stops is said here, not by the game's controls.</summary>
    public bool overrideStopDistance;

    /// <summary>How far before the object's edge the player stops, in units; only with <see cref="overrideStopDistance"/>.</summary>
    public float stopDistance = 1;

    /// <summary>How fast the player walks there is said here, not by the game's controls.</summary>
    public bool overrideMoveToSpeed;
    public MoveSpeed moveToSpeed = new();
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyToPress;

    /// <summary>The key works only while the player stands in the object's trigger.</summary>
    public bool keyPressInTrigger;

    /// <summary>The key works only while the player touches the object; for solid colliders.</summary>
    public bool keyPressWhileColliding;

    /// <summary>The thing that the player must drag onto the object to start it.</summary>
    public ItemGain dropItem = new();

    /// <summary>What was dragged onto the object is used up.</summary>
    public bool consumeDrop;

    // Which contacts count.

    /// <summary>Who touches the object's trigger with a solid collider starts it: the player with his body.</summary>
    public bool startByCollider = true;

    /// <summary>Who touches it with a trigger of his own starts it, too: the player already with the hand that finds what he can use. Off, it waits for his body.</summary>
    public bool startByTrigger = true;

    /// <summary>Only the collider of the touching object itself counts, not those of its children.</summary>
    public bool startByRootObject;

    /// <summary>Other objects start it than the player: those that pass <see cref="startObjectCheck"/>.</summary>
    public bool useOtherObject;
    public EventStartObject startObjectCheck = new();

    // On which sides of it the player may stand, as seen on that plane.
    public HorizontalPlaneType horizontalPlane;

    /// <summary>The player can start it when he stands before the object.</summary>
    public bool useFront = true;

    /// <summary>The player can start it when he stands behind the object.</summary>
    public bool useBack = true;

    /// <summary>The player can start it when he stands to the left of the object.</summary>
    public bool useLeft = true;

    /// <summary>The player can start it when he stands to the right of the object.</summary>
    public bool useRight = true;

    private bool registered;
    private Routine? plan;

    /// <summary>The game in which its work began, whose end it hears as long as it works.</summary>
    private int gameNumber;
    private Held? work;

    // A contact stays the same object from its beginning to its end. Who of them counts is asked when it matters, since the
    // player can change meanwhile.
    private readonly List<Contact> inTrigger = [], colliding = [];

    public abstract InteractionType Type { get; }

    /// <summary>Its work is under way.</summary>
    public bool EventStarted
    {
        get => work is { IsHeld: true };
        protected set
        {
            gameNumber = value ? Tarv.GameNumber : gameNumber;
            (work ??= new(HearOfTheEnd, this)).Set(value);
        }
    }

    private void HearOfTheEnd(bool on)
    {
        if (on)
            Tarv.GameEnds += EndWithGame;
        else
            Tarv.GameEnds -= EndWithGame;
    }

    /// <summary>The game is over for which it works. Its object may stay.</summary>
    protected virtual void EndWithGame() { }

    /// <summary>What it has begun still matters: else it would change the next game.</summary>
    protected bool IsSameGame => gameNumber == Tarv.GameNumber;

    /// <summary>How far before it the player stops.</summary>
    public float MoveDestinationOffset =>
        (overrideInteractionRadius ? interactionRadius : MoveTo.defaultInteractionRadius)
        + (overrideStopDistance ? stopDistance : MoveTo.defaultStopDistance);

    private static MoveToInteractionSettings MoveTo => Tarv.GameControls.interaction.moveToInteraction;

    protected override void WhenEnabled() => Register();

    protected override void WhenDisabled()
    {
        if (registered && Tarv.Instantiated)
            Tarv.Game.Interactions.Remove(this);
        registered = false;
    }

    protected void Register()
    {
        if (registered || !Tarv.Instantiated)
            return;
        Tarv.Game.Interactions.Add(this);
        registered = true;
    }

    protected override void WhenStarted()
    {
        if (!CheckAutoDestroy())
            AutoStart();
    }

    protected override void EveryFrame()
    {
        Register();
        KeyPress();
    }

    /// <summary>Does its work, whatever the conditions.</summary>
    public virtual void StartEvent(WorldObject? startingObject) { }

    /// <summary>Warns if the project has no such definition. The player would find something else here, or nothing.</summary>
    protected void WarnIfMissing(TarvDataType kind, int index)
    {
        if (index < 0 || index >= Tarv.Count(kind))
            EngineLog.Warning($"\"{Name}\" asks for {kind} {index}, which the project doesn't have.");
    }

    /// <param name="other">null for the player.</param>
    /// <param name="toThis">The other turns to this object.</param>
    /// <param name="toOther">This object turns to the other.</param>
    protected void TurnToEachOther(WorldObject? other, bool toThis, bool toOther)
    {
        if (!other.IsAlive())
            other = Tarv.Game.GetPlayer();
        if (!other.IsAlive())
            return;
        if (toThis)
            Turn(other.Transform, Transform.Position);
        if (toOther)
            Turn(Transform, other.Transform.Position);
    }

    /// <summary>About the upright axis alone.</summary>
    private static void Turn(Transform who, Vector3 to)
    {
        to = VectorHelper.AtHeight(to, who.Position);
        if (!Near.Equal(who.Position, to))
            who.Rotation = VectorHelper.Facing(who.Position, to);
    }

    private IEnumerator<Wait> StartLater(WorldObject startingObject)
    {
        // What the scene that is left did now, it would do to the loaded game; and the new one has no player yet.
        while (Tarv.SaveGame.IsLoading)
            yield return Wait.Frame;
        if (autoStartAfter > 0)
            yield return Wait.Seconds(autoStartAfter);
        var waits = false;
        while (this.IsAlive() && MustWait)
        {
            waits = true;
            yield return Wait.Frame;
        }
        if (!this.IsAlive())
            yield break;
        // What it waited for may have settled the matter.
        if (waits && !CheckConditions())
            AutoStart();
        else
            StartEvent(startingObject);
    }

    /// <summary>Nobody would start it again: what starts by itself waits until it may.</summary>
    protected virtual bool MustWait => Tarv.SaveGame.IsLoading || !WorldObject.ActiveInHierarchy;

    protected virtual void AutoStart() => AutoStart(repeats: false, pause: 0);

    /// <param name="repeats">Looks again while the conditions don't hold.</param>
    /// <param name="pause">Seconds between two looks.</param>
    protected void AutoStart(bool repeats, float pause)
    {
        if (startType != EventStartType.Autostart)
            return;
        if (CheckConditions())
            DoAutoStart();
        else if (repeats)
            Plan(LookAgain(pause));
    }

    /// <summary>Goes on while the object is switched off. There is one plan at a time.</summary>
    private void Plan(IEnumerator<Wait> start)
    {
        plan?.Stop();
        plan = Tarv.StartRoutine(start);
    }

    private IEnumerator<Wait> LookAgain(float pause)
    {
        yield return Wait.Seconds(pause > 0 ? pause : 0.1f);
        if (this.IsAlive())
            AutoStart();
    }

    /// <summary>Deactivates the object, or makes ready for the next run, which its conditions may now forbid.</summary>
    protected void FinishRun(bool deactivates = false, bool repeats = false)
    {
        EventStarted = false;
        if (deactivates)
            WorldObject.Active = false;
        // First, since a new run takes back the repeated look at the conditions.
        else if ((!repeatDestroy || !CheckAutoDestroy()) && repeats)
            AutoStart();
    }

    protected void DoAutoStart()
    {
        if (autoStartAfter > 0 || MustWait)
            Plan(StartLater(WorldObject));
        else
            StartEvent(WorldObject);
    }

    #region Who may start it

    public virtual bool CanInteract(EventStartType type, WorldObject? startingObject) => type == startType && !EventStarted && !Tarv.SaveGame.IsLoading
        && (inBlockedControl || Tarv.Control.CanInteract) && CheckOrientation(startingObject) && CheckConditions()
        && WorldObject.ActiveInHierarchy;

    private bool CheckOrientation(WorldObject? obj) =>
        !obj.IsAlive() || VectorHelper.GetOrientation(Transform, obj.Transform, horizontalPlane) switch
        {
            Orientation.Front => useFront,
            Orientation.Back => useBack,
            Orientation.Left => useLeft,
            Orientation.Right => useRight,
            _ => true,
        };

    private bool CheckStartObject(WorldObject? obj)
    {
        if (!obj.IsAlive())
            return false;
        return useOtherObject ? startObjectCheck.CheckObject(obj)
            : Tarv.Game.GetPlayer().Alive() is { } player && obj.Transform.Root == player.Transform.Root;
    }

    #endregion

    /// <summary>The player's interaction; answers whether something came of it.</summary>
    public virtual bool Interact()
    {
        var player = Tarv.Game.GetPlayer();
        if (!CanInteract(EventStartType.Interact, player))
            return false;
        StartMoveToInteraction(player);
        return true;
    }

    /// <summary>A click on the object.</summary>
    public virtual void TouchInteract()
    {
        var player = Tarv.Game.GetPlayer();
        if (CanInteract(EventStartType.Interact, player) && allowClick && IsInClickDistance(player))
            StartMoveToInteraction(player);
    }

    private bool IsInClickDistance(WorldObject? player)
    {
        var limit = overrideClickDistance ? maxClickDistance : Tarv.GameControls.interaction.maxClickDistance;
        return limit == -1 || limit > 0 && player.IsAlive() && Vector3.Distance(player.Transform.Position, Transform.Position) < limit;
    }

    private void StartMoveToInteraction(WorldObject? player)
    {
        if (!useMoveToInteraction || !MoveTo.useMoveToInteraction || !player.IsAlive())
        {
            StartEvent(player);
            return;
        }
        var walk = player.Get<MoveToInteractionComponent>();
        if (!walk.IsAlive())
        {
            walk = player.Add<MoveToInteractionComponent>();
            if (Tarv.Game.ActiveGroup.Leader is { } leader)
                walk.Init(leader);
        }
        walk.MoveToInteraction(this);
    }

    public virtual bool DropInteract(DragInfo drag)
    {
        var player = Tarv.Game.GetPlayer();
        if (!CanInteract(EventStartType.Drop, player) || !CheckDrop(drag))
            return false;
        StartEvent(player);
        return true;
    }

    private bool CheckDrop(DragInfo drag)
    {
        // Of a larger stack a part is enough.
        var offered = drag.Shortcut.Quantity > dropItem.quantity ? drag.Shortcut.GetCopy(dropItem.quantity) : drag.Shortcut;
        if (!dropItem.CheckDrop(offered))
            return false;
        if (consumeDrop && dropItem.CheckChance())
            (drag.User?.Inventory ?? Tarv.Game.ActiveGroup.Inventory).Remove(drag.Shortcut, 1, showNotification: true, showConsole: true);
        drag.Origin?.Dropped(drag);
        return true;
    }

    public virtual void UIStart() => UIStart(Tarv.Game.GetPlayer());

    public virtual void UIStart(WorldObject? startingObject)
    {
        if (CanInteract(EventStartType.UI, startingObject))
            StartEvent(startingObject);
    }

    /// <summary>Asked in every frame.</summary>
    protected void KeyPress()
    {
        if (startType != EventStartType.KeyPress || Tarv.Game.Paused
            || keyPressInTrigger && !IsMet(inTrigger) || keyPressWhileColliding && !IsMet(colliding))
            return;
        var player = Tarv.Game.GetPlayer();
        if (CanInteract(EventStartType.KeyPress, player) && Tarv.InputKeys.Get(keyToPress).GetButton())
            StartEvent(player);
    }

    #region Contacts

    /// <summary>Somebody is there who may start it.</summary>
    private bool IsMet(List<Contact> contacts)
    {
        foreach (var contact in contacts)
            if (CheckStartObject(contact.OtherObject))
                return true;
        return false;
    }

    protected override void WhenInContact(Contact contact) => ForwardContact(contact);

    /// <summary>For an <see cref="InteractionForwarder"/>, whose contacts count as this one's.</summary>
    public void ForwardContact(Contact contact)
    {
        // Whatever has changed since it began, also while this one is switched off.
        if (contact.Phase == ContactPhase.Exit && !inTrigger.Remove(contact))
            colliding.Remove(contact);
        if (!IsActiveAndEnabled || !Counts(contact))
            return;
        if (contact.Phase == ContactPhase.Enter)
            (contact.IsTrigger ? inTrigger : colliding).Add(contact);
        // Who was switched off or destroyed has not gone anywhere.
        if (!contact.Vanished && CheckStartObject(contact.OtherObject) && CanInteract(StartOf(contact), contact.OtherObject))
            StartEvent(contact.OtherObject);
    }

    private bool Counts(Contact contact)
    {
        var other = contact.IsTrigger ? contact.Other : contact.OtherBody.Alive() ?? contact.Other;
        return (!startByRootObject || other.Transform.Parent == null)
            && (!contact.IsTrigger || (contact.Other.IsTrigger ? startByTrigger : startByCollider));
    }

    private static EventStartType StartOf(Contact contact) => (contact.IsTrigger, contact.Phase) switch
    {
        (true, ContactPhase.Enter) => EventStartType.TriggerEnter,
        (true, ContactPhase.Exit) => EventStartType.TriggerExit,
        (true, _) => EventStartType.TriggerStay,
        (_, ContactPhase.Enter) => EventStartType.CollisionEnter,
        (_, ContactPhase.Exit) => EventStartType.CollisionExit,
        _ => EventStartType.CollisionStay,
    };

    #endregion
}
