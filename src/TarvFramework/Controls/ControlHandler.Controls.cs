using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// The player's object, the camera's target, and the components that control them.
public partial class ControlHandler
{
    private readonly List<Component> playerControls = [], cameraControls = [];
    private WorldObject? controlledPlayer;
    private InteractionController? interactionController;

    public TouchControl Touch { get; } = new();

    /// <summary>The position of the mouse in GUI coordinates.</summary>
    public Vector2 MousePosition { get; private set; }
    public bool MouseMoved => Input.HasPointerMoved;

    public CursorSettings Cursor => Tarv.MenuSettings.cursorSettings;

    /// <summary>Registers a component that is enabled only while the player has control.</summary>
    public void AddPlayerControl(Component? component) => Register(playerControls, component, !Blocked);

    public void RemovePlayerControl(Component? component) => playerControls.Remove(component!);

    public void AddCameraControl(Component? component) => Register(cameraControls, component, !CameraBlocked);

    public void RemoveCameraControl(Component? component) => cameraControls.Remove(component!);

    private static void Register(List<Component> controls, Component? component, bool enable)
    {
        if (!component.IsAlive() || controls.Contains(component))
            return;
        // Unloading a scene destroys the controls of its camera and player, but doesn't remove them from the list.
        controls.RemoveAll(static control => !control.IsAlive());
        controls.Add(component);
        component.Enabled = enable;
    }

    /// <summary>Enables or disables the registered controls of the player. They stay disabled while the player's control is blocked.</summary>
    public void EnablePlayerControls(bool enable) => Enable(playerControls, enable && !Blocked, stopDisabledMovers: false);

    public void EnableCameraControls(bool enable) => Enable(cameraControls, enable && !CameraBlocked, stopDisabledMovers: true);

    private static void Enable(List<Component> controls, bool enable, bool stopDisabledMovers)
    {
        controls.RemoveAll(static control => !control.IsAlive());
        for (var i = 0; i < controls.Count; i++)
        {
            // A mover keeps the velocity of its last move, so it has to be moved by zero once to stop.
            if (!enable && controls[i].WorldObject.Get<CharacterMover>() is { } mover && (mover.Enabled || stopDisabledMovers))
                Ground.Move(mover, Vector3.Zero);
            controls[i].Enabled = enable;
        }
    }

    public WorldObject? ControlledPlayer
    {
        get => controlledPlayer.Alive();
        set
        {
            if (ReferenceEquals(controlledPlayer, value))
                return;
            var old = controlledPlayer.Alive();
            if (old != null)
                Tarv.GameControls.RemovePlayerComponents(old);
            controlledPlayer = value;
            if (value.IsAlive())
                Tarv.GameControls.AddPlayerComponents(value);
            PlayerChanged.Tell((value, old), static (listener, player) => listener(player.value, player.old));
        }
    }

    public void ResetControlledPlayer() => ControlledPlayer = Tarv.Game.PlayerHandler.ActiveGroup.Leader?.SpawnedObject;

    /// <summary>The object that the camera follows instead of the player; null for the player.</summary>
    public WorldObject? CameraControlTarget { get; private set; }

    /// <summary>Sets the object that the camera follows; null for the player. Returns false if the camera already follows that object.</summary>
    public bool SetCameraControlTarget(WorldObject? target, CameraControlTargetTransition? transition)
    {
        if (ReferenceEquals(CameraControlTarget, target))
            return false;
        CameraControlTarget = target;
        foreach (var control in cameraControls)
            if (control.Alive() is BaseCameraControl camera)
                camera.SetCameraControlTarget(target, transition);
        return true;
    }

    public void ResetCameraControlTarget(CameraControlTargetTransition? transition)
    {
        foreach (var control in cameraControls)
            if (control.Alive() is BaseCameraControl camera)
                camera.ResetCurrentCameraTarget(transition);
    }

    public bool IsCameraTargetTransition()
    {
        foreach (var control in cameraControls)
            if (control.Alive() is BaseCameraControl { IsCameraTargetTransition: true })
                return true;
        return false;
    }

    /// <summary>
    /// The interaction controller on the player's object or one of its children; null if there is none. Once
    /// found, the controller is kept until it is destroyed.
    /// </summary>
    public InteractionController? InteractionController
    {
        get => FindInteractionController(Tarv.Game.PlayerHandler.ActiveGroup.Leader?.SpawnedObject);
        set => interactionController = value;
    }

    public bool CheckInteractions(WorldObject? player) =>
        player.IsAlive() && FindInteractionController(player) is { Enabled: true } controller && controller.Interact();

    public bool InteractionsAvailable(InteractionType type, string customType) =>
        InteractionController.Alive()?.InteractionAvailable(type, customType) ?? false;

    private InteractionController? FindInteractionController(WorldObject? player)
    {
        if (!interactionController.IsAlive() && player.IsAlive())
            interactionController = player.InChildren<InteractionController>();
        return interactionController.Alive();
    }

    public void UpdateMousePosition()
    {
        var place = VectorHelper.ScreenToGUI(new(Input.MousePosition, 0));
        MousePosition = new(place.X, place.Y);
        Touch.Tick();
        Tarv.GUI.UpdateCursorOver();
    }
}
