using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Moves the camera while the player is inside the object's trigger.</summary>
[MenuPath("Tarv Framework/Scenes/Camera Event"), SceneIcon("CameraEvent.psd")]
public class CameraEvent : Script
{
    public bool mainCamera = true;

    /// <summary>
    /// Whether <see cref="cameraName"/> is the tag of the camera, instead of its name. Used only if <see cref="mainCamera"/> is false.
    /// </summary>
    public bool cameraTag;
    public string cameraName = "";

    /// <summary>Whether the event also works while the player's controls are blocked.</summary>
    public bool inBlockedControls = true;

    /// <summary>Whether the camera moves to <see cref="placementObject"/>, instead of to a camera position of the project.</summary>
    public bool onObject;
    public WorldObject? placementObject;

    /// <summary>The camera's vertical field of view, in degrees; used only if <see cref="onObject"/> is true.</summary>
    public float foV = 40;

    /// <summary>
    /// Whether the camera looks at the player, instead of in the direction of <see cref="placementObject"/>. Has no effect on a camera that
    /// moves smoothly. Used only if <see cref="onObject"/> is true.
    /// </summary>
    public bool lookAt;
    [TarvEditorInfo(TarvDataType.CameraPosition)] public int camPosID;

    /// <summary>Whether the camera returns to its old position when the player leaves the object's trigger.</summary>
    public bool resetPosition;

    /// <summary>
    /// Whether the camera position is relative to this object, instead of to the player. Used only if <see cref="onObject"/> is false.
    /// </summary>
    public bool useEventObject;

    /// <summary>Whether the camera's position is updated every frame. Otherwise it is set only once.</summary>
    public bool updatePosition;

    /// <summary>
    /// Whether the camera moves smoothly to its position. Otherwise it jumps. Used only if <see cref="updatePosition"/> is false.
    /// </summary>
    public bool interpolate;
    public EaseType easeType;

    /// <summary>How long the camera takes to reach its position, in seconds; used only if <see cref="interpolate"/> is true.</summary>
    public float time = 1;

    private Held? block;
    private Camera? foundCamera;

    /// <summary>The object of the player who has entered the trigger. The event ends when this object leaves.</summary>
    private WorldObject? visitor;
    private bool hasLeft;

    /// <summary>
    /// Whether the player hasn't touched the trigger since this component was enabled. The player may have been inside before, so the
    /// first contact counts even if it isn't new.
    /// </summary>
    private bool isNew;

    /// <summary>The camera's view before the event; null if the camera doesn't return to it.</summary>
    private (Vector3 Position, Quaternion Rotation, float FieldOfView)? initial;

    /// <summary>The camera event that started before this one and is still running; null if there is none.</summary>
    private CameraEvent? earlier;

    /// <summary>
    /// The camera event that started after this one and is still running; null if there is none. Only the latest event moves the
    /// camera.
    /// </summary>
    private CameraEvent? later;

    /// <summary>Whether a later camera event has interrupted this one while the camera was still moving.</summary>
    private bool isCutShort;

    private bool IsActive => block is { IsHeld: true };

    private bool Reacts => IsActiveAndEnabled && (inBlockedControls || !Tarv.Control.Blocked);

    private CameraPosition View => Tarv.CameraPositions.Get(camPosID);

    /// <summary>The object from which the camera's position is measured: this object or the player.</summary>
    [Living] private Transform? Seen => useEventObject ? Transform : Player;

    [Living] private static Transform? Player => Tarv.Game.GetPlayer().Alive()?.Transform;

    protected override void WhenEnabled() => isNew = true;

    /// <summary>Ends the event, since <see cref="EveryFrame"/> can't notice any more that the player leaves.</summary>
    protected override void WhenDisabled() => EndEvent();

    protected override void WhenInContact(Contact contact)
    {
        if (!contact.IsTrigger)
            return;
        if (contact.Phase == ContactPhase.Exit && contact.OtherObject == visitor)
            hasLeft = true;
        else if ((contact.Phase == ContactPhase.Enter || contact.Phase == ContactPhase.Stay && isNew) && contact.OtherObject == Tarv.Game.GetPlayer().Alive())
            Enter(contact.OtherObject);
    }

    private void Enter(WorldObject player)
    {
        isNew = false;
        if (!IsActive && !Reacts)
            return;
        (visitor, hasLeft) = (player, false);
        StartEvent();
    }

    protected override void EveryFrame()
    {
        if (!IsActive || !Reacts)
            return;
        // The player may have left the trigger while the controls were blocked, when most camera events must not react. So the event
        // doesn't end at that moment, but here, when it can react again.
        if (hasLeft)
            EndEvent();
        else if (updatePosition && !later.IsAlive())
            UseCamPos();
    }

    public void StartEvent()
    {
        if (IsActive)
            return;
        block ??= new(on =>
        {
            Tarv.Control.SetBlockCamera(on ? 1 : -1);
            if (!on)
                HandOver();
        }, this);
        block.Raise();
        if (GetCamera() is not { } camera)
            return;
        TakeOver(camera);
        initial = resetPosition ? (camera.Transform.Position, camera.Transform.Rotation, camera.FieldOfView) : null;
        // EveryFrame sets the camera's position from now on.
        if (updatePosition)
            return;
        if (interpolate && time > 0)
            Glide(camera.Transform);
        else
            UseCamPos();
    }

    private void TakeOver(Camera camera)
    {
        earlier = World.Current.FindAll<CameraEvent>().Find(one => one != this && one.IsActive && !one.later.IsAlive() && one.foundCamera == camera);
        if (!earlier.IsAlive())
            return;
        earlier.later = this;
        earlier.isCutShort = earlier.StopGliding();
    }

    private void HandOver()
    {
        if (earlier.IsAlive())
            earlier.later = later;
        if (later.IsAlive())
            later.earlier = earlier;
        earlier = later = null;
    }

    /// <summary>
    /// Returns the camera that the event moves, or null if there is none. Searches the scene only if no camera has been found yet,
    /// or if it was destroyed.
    /// </summary>
    private Camera? GetCamera()
    {
        if (!foundCamera.IsAlive())
            foundCamera = mainCamera ? Camera.Main : World.Current.FindAll<Camera>().Find(one =>
                (cameraTag ? one.WorldObject.Tag : one.WorldObject.Name) == cameraName);
        return foundCamera;
    }

    private void Glide(Transform camera)
    {
        var mover = WorldObject.GetOrAdd<CameraEventMover>();
        if (!onObject && Seen is { } seen)
            mover.SetTargetData(View, camera, seen, easeType, time);
        else if (onObject && placementObject.IsAlive())
            mover.SetTargetData(placementObject.Transform.Position, placementObject.Transform.Rotation, foV, camera, easeType, time);
    }

    /// <summary>Moves the camera immediately to the position that this component defines.</summary>
    public void UseCamPos()
    {
        if (GetCamera() is not { } camera)
            return;
        if (!onObject && Seen is { } seen)
            View.Use(camera.Transform, seen);
        else if (onObject && placementObject.IsAlive())
        {
            camera.Transform.SetPlace(placementObject.Transform.Position, placementObject.Transform.Rotation);
            camera.FieldOfView = foV;
            if (lookAt && Player is { } player)
                camera.Transform.LookAt(player.Position);
        }
    }

    public void EndEvent()
    {
        if (!IsActive)
            return;
        StopGliding();
        if (initial is { } before && !later.IsAlive() && foundCamera.IsAlive())
        {
            foundCamera.Transform.SetPlace(before.Position, before.Rotation);
            foundCamera.FieldOfView = before.FieldOfView;
            if (earlier.IsAlive() && earlier.isCutShort)
                earlier.Glide(foundCamera.Transform);
        }
        // A later camera event is still running. At its end, it would return the camera to the view that this event has set. But this event
        // is over, so the later one gets the view from before both events.
        else if (later.IsAlive() && later.initial != null)
            later.initial = initial ?? later.initial;
        (initial, visitor) = (null, null);
        block!.GiveBack();
    }

    /// <summary>
    /// Returns the view that the camera will have when the player has left all triggers that give it back, and running events have done so.
    /// </summary>
    internal static (Vector3 Position, Quaternion Rotation, float FieldOfView) GetLastingView(Camera camera)
    {
        var mover = camera.WorldObject.Get<CameraEventMover>().Alive();
        var view = mover?.Goal ?? (camera.Transform.Position, camera.Transform.Rotation, camera.FieldOfView);
        for (var user = mover?.User; user != null; user = user.Starter as BaseEvent)
            if (user.ReturnsCamera)
                view = (user.InitialCamPosition, user.InitialCamRotation, user.InitialFieldOfView);
        var active = World.Current.FindAll<CameraEvent>().Find(one => one.IsActive && !one.later.IsAlive() && one.foundCamera == camera);
        for (; active.IsAlive(); active = active.earlier)
            view = active.initial ?? view;
        return view;
    }

    /// <summary>Stops the camera. Returns whether it was still moving.</summary>
    private bool StopGliding() => WorldObject.Get<CameraEventMover>().Alive()?.Stop() == true;
}
