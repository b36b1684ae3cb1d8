using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum PlayerControlType { None = 0, Button = 1, Mouse = 2 }

/// <summary>What moves a player who walks by clicks.</summary>
public enum MouseControlMoveType { CharacterBody = 0, EventMover = 1, NavigationAgent = 2 }

/// <summary>Which controller the player's object gets, and its settings.</summary>
public class PlayerControlSettings : BaseData
{
    // ButtonPlayerController and MousePlayerController get what they have by the same name, and read it there.

    public PlayerControlType type = PlayerControlType.Button;

    /// <summary>The player's figure is made anew in each scene; otherwise it comes along.</summary>
    public bool sceneChangeDestroyPlayer;

    /// <summary>Dead combatants can walk.</summary>
    public bool moveDead = true;

    /// <summary>The player walks at his combatant's speed; otherwise at <see cref="runSpeed"/>.</summary>
    public bool useSpeed = true;

    /// <summary>How fast the player runs, in units a second; only without <see cref="useSpeed"/>.</summary>
    public float runSpeed = 8;

    /// <summary>How fast the player falls, in units a second, downwards below 0; he grows no faster.</summary>
    public float gravity = Physics.Gravity.Y;

    /// <summary>How quickly the player reaches his speed; higher is quicker.</summary>
    public float speedSmoothing = 10;

    /// <summary>How fast the player turns, in degrees a second.</summary>
    public float rotateSpeed = 500;

    /// <summary>Keys lead the player ahead and sideways and don't turn him; a first-person camera does.</summary>
    public bool firstPerson;

    /// <summary>
    /// "Up" leads away from the camera, and the player turns to where he goes. Otherwise "up" leads ahead, and sideways keys
    /// turn him.
    /// </summary>
    public bool useCamDirection = true;

    /// <summary>By how much that direction is turned, in degrees.</summary>
    public float camDirectionOffset;

    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxis = 2;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxis = 1;
    public bool useJump;
    [TarvEditorInfo(TarvDataType.InputKey)] public int jumpKey;

    /// <summary>Seconds for which a jump rises.</summary>
    public float jumpDuration = 0.5f;

    /// <summary>Seconds from the key to the jump, as for an animation that bends his knees.</summary>
    public float jumpDelay;

    /// <summary>How fast the player rises at first when he jumps, in units a second.</summary>
    public float jumpSpeed = -Physics.Gravity.Y;

    /// <summary>How the speed of the jump falls to nothing.</summary>
    public EaseType jumpInterpolation = EaseType.EaseOutQuad;

    /// <summary>How much of his speed the player has while he steers in the air; 1 is all of it.</summary>
    public float inAirModifier = 0.5f;

    /// <summary>How steep the ground may be from which the player can jump, in degrees.</summary>
    public float jumpMaxGroundAngle = 45;

    public bool useSprint;

    /// <summary>The input key that is held for sprinting.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int sprintKey;

    public float sprintFactor = 2;

    /// <summary>Sprinting takes energy, and ends when there is none left.</summary>
    public bool useEnergy;

    public FloatValue? maxEnergy;

    /// <summary>How much energy a second of sprinting takes.</summary>
    public FloatValue? energyConsume;

    /// <summary>How much energy comes back in a second.</summary>
    public FloatValue? energyRegeneration;

    /// <summary>The clicks or touches with which the player says where to go; only for control by mouse.</summary>
    public MouseTouchControl mouseTouch = new(active: true);

    /// <summary>How far from the camera the player can click on the ground, in units.</summary>
    public float raycastDistance = 100;

    public Layers layerMask = Layers.All;

    /// <summary>The object that marks where the player is going.</summary>
    public WorldObject? cursorObject;

    /// <summary>Each click makes a new mark; otherwise the old one moves.</summary>
    public bool cursorRespawn;

    public Vector3 cursorOffset;

    /// <summary>How near his goal the player counts as there, in units.</summary>
    public float minimumMoveDistance = 0.2f;

    public bool ignoreHeightDistance = true;
    public MouseControlMoveType mouseMoveType;

    /// <summary>How far from the click the nearest ground may lie on which the player can walk, in units.</summary>
    public float navMeshSampleDistance = 1;

    /// <summary>The kinds of ground on which the player can walk, as a sum of flags; −1 means all.</summary>
    public int navMeshSampleAreaMask = -1;

    /// <summary>The player stops when he is stuck: when he hasn't come on for <see cref="secureTime"/>.</summary>
    public bool secureMove;

    /// <summary>Seconds without coming on after which the player stops; only with <see cref="secureMove"/>.</summary>
    public float secureTime = 0.5f;

    /// <summary>The mark disappears when the player can't walk any more.</summary>
    public bool autoRemoveCursor = true;

    /// <summary>The mark disappears when the player is there.</summary>
    public bool autoRemoveCursorTarget = true;

    /// <summary>Who dies or can't walk for a while on his way doesn't go on with it later.</summary>
    public bool autoStopMove = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("useEventMover", false))
            mouseMoveType = MouseControlMoveType.EventMover;
        ignoreHeightDistance = data.Get("ignoreYDistance", ignoreHeightDistance);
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
        // One of his own, since it counts his clicks.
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
