using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Moves the camera while the player is in its trigger.</summary>
[MenuPath("Tarv Framework/Scenes/Camera Event"), SceneIcon("CameraEvent.psd")]
public class CameraEvent : Script
{
    public bool mainCamera = true;

    /// <summary>The camera is looked for by its tag, not by its name.</summary>
    public bool cameraTag;
    public string cameraName = "";

    /// <summary>It also starts while the player can't act.</summary>
    public bool inBlockedControls = true;

    /// <summary>The camera goes to <see cref="placementObject"/>, not to a camera position of the project.</summary>
    public bool onObject;
    public WorldObject? placementObject;

    /// <summary>The height of the camera's view, in degrees.</summary>
    public float foV = 40;

    /// <summary>The camera looks at the player from there.</summary>
    public bool lookAt;
    [TarvEditorInfo(TarvDataType.CameraPosition)] public int camPosID;

    /// <summary>When the player leaves, the camera returns to where it was.</summary>
    public bool resetPosition;

    /// <summary>The camera position counts from this object, not from the player.</summary>
    public bool useEventObject;

    /// <summary>The camera follows in each frame; otherwise it goes there once.</summary>
    public bool updatePosition;

    /// <summary>The camera glides there; otherwise it is there at once.</summary>
    public bool interpolate;
    public EaseType easeType;

    /// <summary>Seconds that the camera takes; only with <see cref="interpolate"/>.</summary>
    public float time = 1;

    private Held? block;
    private Camera? foundCamera;

    /// <summary>Who set it off, and ends it by leaving.</summary>
    private WorldObject? visitor;
    private bool hasLeft;

    /// <summary>How the camera was before.</summary>
    private (Vector3 Position, Quaternion Rotation, float FieldOfView)? initial;

    // Of those that overlap, the last one to start has the camera.
    private CameraEvent? earlier, later;

    /// <summary>A later one took the camera on its way.</summary>
    private bool isCutShort;

    private bool IsActive => block is { IsHeld: true };

    private bool Reacts => inBlockedControls || !Tarv.Control.Blocked;

    private CameraPosition View => Tarv.CameraPositions.Get(camPosID);

    /// <summary>What the defined position counts from.</summary>
    [Living] private Transform? Seen => useEventObject ? Transform : Player;

    [Living] private static Transform? Player => Tarv.Game.GetPlayer().Alive()?.Transform;

    protected override void WhenInContact(Contact contact)
    {
        if (!contact.IsTrigger)
            return;
        if (contact.Phase == ContactPhase.Exit && contact.OtherObject == visitor)
            hasLeft = true;
        else if (contact.Phase == ContactPhase.Enter && contact.OtherObject == Tarv.Game.GetPlayer().Alive())
            Enter(contact.OtherObject);
    }

    private void Enter(WorldObject player)
    {
        if (!IsActive && !Reacts)
            return;
        (visitor, hasLeft) = (player, false);
        StartEvent();
    }

    protected override void EveryFrame()
    {
        if (!IsActive || !Reacts)
            return;
        // Who leaves while something else has the camera ends it afterwards.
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
        // From now on each frame places it anyway.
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

    /// <summary>The camera found once is kept until it is destroyed.</summary>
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

    /// <summary>Puts the camera to its place at once.</summary>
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
        // What that one remembers is only the view that ends here.
        else if (later.IsAlive() && later.initial != null)
            later.initial = initial ?? later.initial;
        (initial, visitor) = (null, null);
        block!.GiveBack();
    }

    /// <summary>Answers whether the camera was still on its way.</summary>
    private bool StopGliding() => WorldObject.Get<CameraEventMover>().Alive()?.Stop() == true;
}
