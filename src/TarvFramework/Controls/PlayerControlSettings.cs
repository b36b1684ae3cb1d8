using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The controller that moves the player's object: none, one for input keys, or one for clicks and taps.</summary>
public enum PlayerControlType { None = 0, Button = 1, Mouse = 2 }

/// <summary>The component that moves the player to a clicked point.</summary>
public enum MouseControlMoveType { CharacterBody = 0, EventMover = 1, NavigationAgent = 2 }

/// <summary>The kind of controller that moves the player's object, and the controller's settings.</summary>
public class PlayerControlSettings : BaseData
{
    // ButtonPlayerController and MousePlayerController use copies of these values, in fields
    // with the same names. Only useSpeed is called useCharacterSpeed there.

    public PlayerControlType type = PlayerControlType.Button;

    /// <summary>Whether the player's object is destroyed when the scene changes, and created again in the new scene. Otherwise it is kept.</summary>
    public bool sceneChangeDestroyPlayer;

    /// <summary>Whether the player can move while their combatant is dead.</summary>
    public bool moveDead = true;

    /// <summary>Whether the player runs at the speed of their combatant. Otherwise <see cref="runSpeed"/> is used.</summary>
    public bool useSpeed = true;

    /// <summary>How fast the player runs, in units per second; used only if <see cref="useSpeed"/> is false.</summary>
    public float runSpeed = 8;

    /// <summary>How fast the player falls, in units per second; negative for downwards. The speed stays the same during a fall.</summary>
    public float gravity = Physics.Gravity.Y;

    /// <summary>How quickly the player reaches full speed. Higher values are faster.</summary>
    public float speedSmoothing = 10;

    /// <summary>
    /// How fast the player turns, in degrees per second. If <see cref="useCamDirection"/> is true, a player
    /// who stands or walks slowly turns immediately.
    /// </summary>
    public float rotateSpeed = 500;

    /// <summary>Whether the keys move the player in all directions without turning. Meant for first-person cameras, which turn the player.</summary>
    public bool firstPerson;

    /// <summary>
    /// Whether "up" moves the player away from the camera. Otherwise "up" moves the player ahead, and left and right turn the
    /// player. Used only if <see cref="firstPerson"/> is false.
    /// </summary>
    public bool useCamDirection = true;

    /// <summary>
    /// An angle that is added to the direction in which the keys move the player, in degrees; used only if
    /// <see cref="useCamDirection"/> or <see cref="firstPerson"/> is true.
    /// </summary>
    public float camDirectionOffset;

    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxis = 2;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxis = 1;
    public bool useJump;
    [TarvEditorInfo(TarvDataType.InputKey)] public int jumpKey;

    /// <summary>How long a jump rises, in seconds.</summary>
    public float jumpDuration = 0.5f;

    /// <summary>
    /// How long the player stays on the ground after the jump animation has begun, in seconds. The figure can bend its knees in this time.
    /// </summary>
    public float jumpDelay;

    /// <summary>The player's upward speed at the beginning of a jump, in units per second.</summary>
    public float jumpSpeed = -Physics.Gravity.Y;

    /// <summary>How the player slows down while rising.</summary>
    public EaseType jumpInterpolation = EaseType.EaseOutQuad;

    /// <summary>The factor for the player's horizontal speed in the air; 1 for no change.</summary>
    public float inAirModifier = 0.5f;

    /// <summary>Maximum slope of the ground from which the player can jump, in degrees.</summary>
    public float jumpMaxGroundAngle = 45;

    public bool useSprint;

    /// <summary>The input key that makes the player sprint as long as it is held.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int sprintKey;

    public float sprintFactor = 2;

    /// <summary>Whether sprinting uses up energy. Without energy the player can't sprint.</summary>
    public bool useEnergy;

    public FloatValue? maxEnergy;

    /// <summary>How much energy sprinting uses up in a second.</summary>
    public FloatValue? energyConsume;

    /// <summary>How much energy the player regains in a second.</summary>
    public FloatValue? energyRegeneration;

    /// <summary>The clicks and touches with which the player chooses where to go; used only if <see cref="type"/> is "Mouse".</summary>
    public MouseTouchControl mouseTouch = new(active: true);

    /// <summary>Maximum distance from the camera at which the player can click on the ground, in units.</summary>
    public float raycastDistance = 100;

    /// <summary>The layers on which the player can click. Clicks pass through objects on other layers.</summary>
    public Layers layerMask = Layers.All;

    /// <summary>The template of the object that marks where the player is going; null for no mark.</summary>
    public WorldObject? cursorObject;

    /// <summary>Whether each click on the ground creates a new mark. Otherwise the old mark moves to the new place.</summary>
    public bool cursorRespawn;

    public Vector3 cursorOffset;

    /// <summary>How near the player has to come to the chosen place before the walk ends, in units.</summary>
    public float minimumMoveDistance = 0.2f;

    /// <summary>Whether <see cref="minimumMoveDistance"/> ignores differences in height.</summary>
    [OldName("ignoreYDistance")] public bool ignoreHeightDistance = true;
    public MouseControlMoveType mouseMoveType;

    /// <summary>
    /// Maximum distance between a click and the nearest walkable ground, in units. A click farther away only ends the current walk.
    /// Used only if <see cref="mouseMoveType"/> is "NavigationAgent".
    /// </summary>
    public float navMeshSampleDistance = 1;

    /// <summary>The areas of the navigation mesh on which the player can walk: a sum of flags, or −1 for all.</summary>
    public int navMeshSampleAreaMask = -1;

    /// <summary>Whether a player who is stuck stops after <see cref="secureTime"/>.</summary>
    public bool secureMove;

    /// <summary>How long the player tries to walk on when stuck, in seconds; used only if <see cref="secureMove"/> is true.</summary>
    public float secureTime = 0.5f;

    /// <summary>Whether the mark at the player's destination disappears as soon as the player can't move any more, for example after death.</summary>
    public bool autoRemoveCursor = true;

    /// <summary>Whether the mark at the player's destination disappears when the player arrives.</summary>
    public bool autoRemoveCursorTarget = true;

    /// <summary>
    /// Whether the player gives up the current walk when unable to move, for example after death. Otherwise the destination is kept.
    /// </summary>
    public bool autoStopMove = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("useEventMover", false))
            mouseMoveType = MouseControlMoveType.EventMover;
    }

    public bool IsButtonControl() => type == PlayerControlType.Button;

    public bool IsMouseControl() => type == PlayerControlType.Mouse;

    public void AddPlayerControl(WorldObject player)
    {
        Tarv.GameControls.interaction.AddInteractionController(player);
        Tarv.GameControls.customControl.AddControlsToPlayer(player);
        if (IsMouseControl())
            Fill(player.GetOrAdd<MousePlayerController>());
        else if (IsButtonControl())
            Fill(player.GetOrAdd<ButtonPlayerController>());
    }

    private void Fill(MousePlayerController control)
    {
        Tarv.Core.TypeHandler.CopyFields(this, control);
        // Each controller needs its own copy of mouseTouch, since that object also counts the clicks.
        control.mouseTouch = new(active: true);
        control.mouseTouch.SetData(mouseTouch.GetData());
        (control.useCharacterSpeed, control.cursorObject) = (useSpeed, cursorObject);
        Tarv.Control.AddPlayerControl(control);
    }

    private void Fill(ButtonPlayerController control)
    {
        Tarv.Core.TypeHandler.CopyFields(this, control);
        control.useCharacterSpeed = useSpeed;
        Tarv.Control.AddPlayerControl(control);
    }

    public void RemovePlayerControl(WorldObject player)
    {
        Tarv.GameControls.interaction.RemoveInteractionController(player);
        Tarv.GameControls.customControl.RemoveControlsFromPlayer(player);
        BasePlayerControl? control = IsMouseControl() ? player.Get<MousePlayerController>() : IsButtonControl() ? player.Get<ButtonPlayerController>() : null;
        Tarv.Control.RemovePlayerControl(control);
        (control as MousePlayerController)?.ClearCursor();
        EngineObject.Destroy(control);
    }
}
