using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>How an interaction is started. Stored data contains this enum's numeric values, so they must not change.</summary>
public enum EventStartType
{
    Interact = 0, Autostart = 1, TriggerEnter = 2, TriggerExit = 3, None = 4, KeyPress = 5, Drop = 6, TriggerStay = 7,
    CollisionEnter = 8, CollisionExit = 9, CollisionStay = 10, UI = 11,
}

/// <summary>
/// Something in the scene that the player or other objects can start. Subclasses override <see cref="StartEvent"/>, which has to call
/// <see cref="BaseConditionComponent.StopAutoDestroy"/> first.
/// </summary>
public abstract class BaseInteraction : BaseConditionComponent
{
    /// <summary>
    /// How the interaction starts, for example when the player presses a key. With "None", only events and scripts can start it.
    /// </summary>
    public EventStartType startType = EventStartType.None;

    /// <summary>Whether the interaction can start even while an event, a menu or a shop blocks the player.</summary>
    public bool inBlockedControl;

    /// <summary>A custom type, by which HUDs and controllers can select the interaction.</summary>
    public string customType = "";

    /// <summary>
    /// How long an automatic start is delayed once the conditions are met, in seconds. Used only if <see cref="startType"/> is "Autostart".
    /// For a battle this must be longer than the scene's fade-in, or the battle never begins.
    /// </summary>
    public float autoStartAfter;

    /// <summary>Whether the player can also start the interaction by clicking on the object.</summary>
    public bool allowClick = true;

    /// <summary>Whether the interaction has its own maximum distance for clicks, instead of the one in the game control settings.</summary>
    public bool overrideClickDistance;

    /// <summary>
    /// The maximum distance between the player and the object for a click, in units. −1 for any distance, 0 to ignore clicks.
    /// Used only if <see cref="overrideClickDistance"/> is true.
    /// </summary>
    public float maxClickDistance = 3;

    /// <summary>
    /// Whether the player walks to the object before the interaction starts. Only for the start type "Interact", and only if the
    /// game control settings allow it.
    /// </summary>
    public bool useMoveToInteraction = true;

    /// <summary>The object that the player walks to; null to walk up to this object.</summary>
    public WorldObject? destinationObject;

    /// <summary>Whether the object has its own <see cref="interactionRadius"/>, instead of the one in the game control settings.</summary>
    public bool overrideInteractionRadius;

    /// <summary>
    /// The object's radius, in units. A player who walks to the interaction stops outside this radius. Used only
    /// if <see cref="overrideInteractionRadius"/> is true.
    /// </summary>
    public float interactionRadius = 1;

    /// <summary>
    /// Whether the object has its own distance at which the player stops, instead of the one in the game control settings.
    /// </summary>
    public bool overrideStopDistance;

    /// <summary>
    /// How far from the object's edge the player stops, in units; used only if <see cref="overrideStopDistance"/> is true.
    /// </summary>
    public float stopDistance = 1;

    /// <summary>
    /// Whether the interaction has its own speed for the player's approach, instead of the one in the game control settings.
    /// </summary>
    public bool overrideMoveToSpeed;
    public MoveSpeed moveToSpeed = new();
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyToPress;

    /// <summary>Whether <see cref="keyToPress"/> works only while the player is inside the object's trigger.</summary>
    public bool keyPressInTrigger;

    /// <summary>Whether <see cref="keyToPress"/> works only while the player touches the object's solid collider.</summary>
    public bool keyPressWhileColliding;

    /// <summary>
    /// The item that the player has to drag onto the object to start the interaction; used only if <see cref="startType"/> is "Drop".
    /// </summary>
    public ItemGain dropItem = new();

    /// <summary>
    /// Whether one piece of the item is used up when the player drags it onto the object. The chance
    /// for this is set in <see cref="dropItem"/>.
    /// </summary>
    public bool consumeDrop;

    // The following settings decide which contacts can start the interaction.

    /// <summary>
    /// Whether contacts between the object's trigger and a solid collider, such as the player's body, can start the interaction.
    /// </summary>
    public bool startByCollider = true;

    /// <summary>
    /// Whether contacts between the object's trigger and another trigger can start the interaction. The player has such a trigger,
    /// which reaches farther than the body.
    /// </summary>
    public bool startByTrigger = true;

    /// <summary>Whether only objects without a parent can start the interaction by contact.</summary>
    public bool startByRootObject;

    /// <summary>
    /// Whether any object that passes <see cref="startObjectCheck"/> can start the interaction by contact. Otherwise only the player
    /// can.
    /// </summary>
    public bool useOtherObject;
    public EventStartObject startObjectCheck = new();

    // The ground plane in which front, back, left and right are determined: X and Z in a 3D scene, X and Y in a flat one.
    public HorizontalPlaneType horizontalPlane;

    /// <summary>Whether the player can start the interaction from in front of the object.</summary>
    public bool useFront = true;

    /// <summary>Whether the player can start the interaction from behind the object.</summary>
    public bool useBack = true;

    /// <summary>Whether the player can start the interaction from the left of the object.</summary>
    public bool useLeft = true;

    /// <summary>Whether the player can start the interaction from the right of the object.</summary>
    public bool useRight = true;

    private bool registered;
    private Routine? plan;

    /// <summary>The value of <see cref="Tarv.GameNumber"/> when the interaction was started.</summary>
    private int gameNumber;
    private Held? work;

    // The current contacts with this object, and those that a script on another object has passed on. They include
    // combatants whom the player doesn't control, since the player can switch to one of them during the contact.
    private readonly List<(Contact Contact, Script Forwarder)> inTrigger = [], colliding = [];

    public abstract InteractionType Type { get; }

    /// <summary>Whether the interaction is running.</summary>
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

    /// <summary>
    /// Called if the game ends while the interaction is running. The interaction has to stop then, since
    /// its object may still exist in the next game.
    /// </summary>
    protected virtual void EndWithGame() { }

    /// <summary>
    /// Whether the game in which the interaction was started is still running. Otherwise the interaction must not change anything any more.
    /// </summary>
    protected bool IsSameGame => gameNumber == Tarv.GameNumber;

    /// <summary>How far from the object's centre the player stops, in units. The player's own radius is added to this.</summary>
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

    /// <summary>Starts the interaction without checking its conditions.</summary>
    public virtual void StartEvent(WorldObject? startingObject) { }

    /// <summary>
    /// Logs a warning if the project has no definition with this index. The interaction would then give nothing, or the wrong thing.
    /// </summary>
    protected void WarnIfMissing(TarvDataType kind, int index)
    {
        if (index < 0 || index >= Tarv.Count(kind))
            EngineLog.Warning($"\"{Name}\" asks for {kind} {index}, which the project doesn't have.");
    }

    /// <param name="other">The other object; null for the player.</param>
    /// <param name="toThis">Whether the other object turns towards this interaction's object.</param>
    /// <param name="toOther">Whether this interaction's object turns towards the other object.</param>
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

    /// <summary>Turns an object towards a position, but not up or down.</summary>
    private static void Turn(Transform who, Vector3 to)
    {
        to = VectorHelper.AtHeight(to, who.Position);
        if (!Near.Equal(who.Position, to))
            who.Rotation = VectorHelper.Facing(who.Position, to);
    }

    private IEnumerator<Wait> StartLater(WorldObject startingObject)
    {
        // Waits until no saved game is being loaded. Until then, an interaction of the old scene would change
        // the loaded game, and the new scene has no player yet.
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
        // While the interaction was waiting, its conditions may have changed.
        if (waits && !CheckConditions())
            AutoStart();
        else
            StartEvent(startingObject);
    }

    /// <summary>
    /// Whether an automatic start of the interaction has to wait, for example while a saved game is being loaded. When this becomes
    /// false, the interaction starts if its conditions are still met.
    /// </summary>
    protected virtual bool MustWait => Tarv.SaveGame.IsLoading || Tarv.Game.IsInOldScene || Tarv.Game.Paused || !WorldObject.ActiveInHierarchy;

    /// <summary>
    /// Whether <see cref="StartEvent"/> would do nothing, for example because the player is in a menu or a battle. This doesn't depend on
    /// <see cref="inBlockedControl"/>.
    /// </summary>
    protected virtual bool IsBlocked => false;

    protected virtual void AutoStart() => AutoStart(repeats: false, pause: 0);

    /// <param name="repeats">Whether to check the conditions again later if they aren't met.</param>
    /// <param name="pause">Seconds between two checks of the conditions; used only if <paramref name="repeats"/> is true.</param>
    protected void AutoStart(bool repeats, float pause)
    {
        if (startType != EventStartType.Autostart)
            return;
        if (CheckConditions())
            DoAutoStart();
        else if (repeats)
            Plan(LookAgain(pause));
    }

    /// <summary>
    /// Starts a routine that will start the interaction later, and stops the previous routine if it is still waiting.
    /// The routine keeps running while the object is inactive.
    /// </summary>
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

    /// <summary>Called when the interaction has run. Can deactivate the object, or start the interaction again.</summary>
    /// <param name="deactivates">Whether to deactivate the object.</param>
    /// <param name="repeats">Whether to start the interaction again, if it starts automatically.</param>
    protected void FinishRun(bool deactivates = false, bool repeats = false)
    {
        EventStarted = false;
        if (deactivates)
            WorldObject.Active = false;
        // Checks here whether to destroy the object. Nothing else checks this while the interaction
        // runs, and its next run may begin immediately.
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

    #region Conditions for starting the interaction

    public virtual bool CanInteract(EventStartType type, WorldObject? startingObject) => type == startType && !EventStarted
        && !Tarv.SaveGame.IsLoading && (type == EventStartType.UI ? Tarv.Game.AllowsButtons : !Tarv.Game.IsInOldScene)
        && (inBlockedControl || Tarv.Control.CanInteract) && CheckOrientation(startingObject) && CheckConditions() && IsActiveAndEnabled;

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

    /// <summary>
    /// Starts the interaction after the player has pressed the key for interactions. The player may have to walk to the object
    /// first. Returns false if the interaction can't start now.
    /// </summary>
    public virtual bool Interact()
    {
        var player = Tarv.Game.GetPlayer();
        if (!CanInteract(EventStartType.Interact, player))
            return false;
        StartMoveToInteraction(player);
        return true;
    }

    /// <summary>
    /// Starts the interaction after the player has clicked on the object. Does nothing if the player is too
    /// far away, or if the interaction can't start now.
    /// </summary>
    public virtual void TouchInteract()
    {
        var player = Tarv.Game.GetPlayer();
        if (CanInteract(EventStartType.Interact, player) && allowClick && IsInClickDistance(player))
            StartMoveToInteraction(player);
        else
            WarnIfUnusable();
    }

    /// <summary>Called when the player has pressed the key for interactions, but nothing has started.</summary>
    internal void WarnIfTouchedInVain()
    {
        if (IsMet(inTrigger) || IsMet(colliding))
            WarnIfUnusable();
    }

    /// <summary>
    /// Logs a warning if the player can't use the object because of its <see cref="startType"/>. Battles aren't meant, since events start them,
    /// nor are objects with a script of the game, which may start the interaction.
    /// </summary>
    private void WarnIfUnusable()
    {
        if (startType == EventStartType.None && Type is InteractionType.Event or InteractionType.Shop or InteractionType.SavePoint or InteractionType.SceneChange
            && WorldObject.GetAll<Script>().TrueForAll(static script =>
                script.GetType().Assembly == typeof(BaseInteraction).Assembly && script is not BaseInteraction { startType: not EventStartType.None }))
            EngineLog.WarningOnce($"\"{Name}\" can't be used, because the \"{nameof(startType)}\" of its {GetType().Name} is \"None\": set it to \"{(this is SceneChanger ? EventStartType.TriggerEnter : EventStartType.Interact)}\".");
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
        // Checked before the item is used up. Otherwise the player could lose it for nothing.
        if (IsBlocked || !CanInteract(EventStartType.Drop, player) || !CheckDrop(drag))
            return false;
        StartEvent(player);
        return true;
    }

    private bool CheckDrop(DragInfo drag)
    {
        // The player can drag more pieces than the interaction needs. So only the needed number is compared.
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

    /// <summary>Starts the interaction if the player is pressing its key. Called every frame.</summary>
    protected void KeyPress()
    {
        if (startType != EventStartType.KeyPress || Tarv.Game.Paused
            || keyPressInTrigger && !IsMet(inTrigger) || keyPressWhileColliding && !IsMet(colliding))
            return;
        var player = Tarv.Game.GetPlayer();
        if (CanInteract(EventStartType.KeyPress, player) && Tarv.InputKeys.Get(keyToPress).GetButton())
            StartEvent(player);
    }

    #region Scene changes

    /// <summary>The scene and parent to which the object returns after the interaction; null unless the interaction has kept it.</summary>
    private (Scene Scene, Transform? Parent)? home;

    /// <summary>Keeps the object when the scene changes, since the interaction continues in the next one.</summary>
    protected void ComeAlong()
    {
        // Does nothing if the object is already kept. Another interaction on it may have done that, and will also return it.
        if (WorldObject.Scene is not { } scene || !Scenes.IsOpen(scene))
            return;
        home = (scene, Transform.Parent);
        Transform.Parent = null;
        WorldObject.KeepAcrossLoads();
    }

    /// <summary>
    /// Moves the object back to its scene after the interaction. If that scene is closed, destroys the object and returns false.
    /// </summary>
    protected bool ReturnHome()
    {
        if (home is not { } before)
            return true;
        home = null;
        if (!Scenes.IsOpen(before.Scene))
        {
            HaldenWrapper.Destroy(WorldObject);
            return false;
        }
        if (before.Parent.IsAlive())
            Transform.Parent = before.Parent;
        else
            WorldObject.GiveBackToScene();
        return true;
    }

    #endregion

    #region Contacts

    /// <summary>Returns whether one of the contacts is with an object that can start the interaction.</summary>
    private bool IsMet(List<(Contact Contact, Script Forwarder)> contacts)
    {
        foreach (var (contact, forwarder) in contacts)
            if (Counts(contact, forwarder) && CheckStartObject(contact.OtherObject))
                return true;
        return false;
    }

    protected override void WhenInContact(Contact contact) => ForwardContact(contact);

    /// <summary>Reacts to a contact with this object, or with another object whose script passes on all its contacts.</summary>
    public void ForwardContact(Contact contact) => ForwardContact(contact, this);

    /// <summary>Reacts to a contact with another object.</summary>
    /// <param name="forwarder">The script that passes on the contact. While it is disabled, its contacts don't count.</param>
    public void ForwardContact(Contact contact, Script forwarder)
    {
        // Comes first, so that the lists are right even if the component is enabled or disabled during the contact.
        if (contact.Phase == ContactPhase.Enter)
            (contact.IsTrigger ? inTrigger : colliding).Add((contact, forwarder));
        else if (contact.Phase == ContactPhase.Exit && !inTrigger.Remove((contact, forwarder)))
            colliding.Remove((contact, forwarder));
        if (!IsActiveAndEnabled || !Counts(contact, forwarder) || contact.IsTakenOver || contact.TakesOver)
            return;
        // The player has walked into a door.
        if (this is SceneChanger && contact is { Phase: ContactPhase.Enter, Own.IsTrigger: true, Other.IsTrigger: false } && CheckStartObject(contact.OtherObject))
            WarnIfUnusable();
        // A contact also ends when the other object is deactivated or destroyed. That doesn't count as leaving the trigger.
        if (!contact.Vanished && CheckStartObject(contact.OtherObject) && CanInteract(StartOf(contact), contact.OtherObject))
            StartEvent(contact.OtherObject);
    }

    private bool Counts(Contact contact, Script forwarder)
    {
        // The object that was touched, or the script that has passed on the contact, may be disabled or destroyed by now.
        if (!contact.Own.IsAlive() || !forwarder.IsAlive() || !forwarder.Enabled)
            return false;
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
