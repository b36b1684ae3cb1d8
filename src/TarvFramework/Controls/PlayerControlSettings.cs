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
    public PlayerControlType type = PlayerControlType.Button;

    /// <summary>The player's object doesn't outlive its scene.</summary>
    public bool sceneChangeDestroyPlayer;

    /// <summary>Dead combatants can walk.</summary>
    public bool moveDead = true;

    /// <summary>The combatant's speed instead of the one below.</summary>
    public bool useSpeed = true;

    /// <summary>World units per second.</summary>
    public float runSpeed = 8;

    /// <summary>The speed at which it falls, downwards below 0; it stays the same all the way down.</summary>
    public float gravity = Physics.Gravity.Y;

    /// <summary>Higher reaches the speed sooner.</summary>
    public float speedSmoothing = 10;

    /// <summary>Degrees per second.</summary>
    public float rotateSpeed = 500;

    /// <summary>The axes walk ahead and sideways, and something else turns the player, as a first-person camera.</summary>
    public bool firstPerson;

    /// <summary>Up on the axis is away from the camera, not ahead.</summary>
    public bool useCamDirection = true;

    /// <summary>Degrees.</summary>
    public float camDirectionOffset;

    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxis = 2;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxis = 1;
    public bool useJump;
    [TarvEditorInfo(TarvDataType.InputKey)] public int jumpKey;

    /// <summary>Seconds of rising; then it falls.</summary>
    public float jumpDuration = 0.5f;

    /// <summary>Seconds from the key to the jump, for the animation to gather itself.</summary>
    public float jumpDelay;

    /// <summary>How fast it rises at first, in world units per second.</summary>
    public float jumpSpeed = -Physics.Gravity.Y;

    /// <summary>How the speed dwindles to nothing until the jump's end.</summary>
    public EaseType jumpInterpolation = EaseType.EaseOutQuad;

    /// <summary>How much of the movement is left in the air.</summary>
    public float inAirModifier = 0.5f;

    /// <summary>Degrees.</summary>
    public float jumpMaxGroundAngle = 45;

    public bool useSprint;

    /// <summary>Held while sprinting.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int sprintKey;

    public float sprintFactor = 2;

    /// <summary>Sprinting wears the player out, until there is energy for it again.</summary>
    public bool useEnergy;

    public FloatValue? maxEnergy;

    /// <summary>Per second of sprint; the next per second at all times.</summary>
    public FloatValue? energyConsume;

    public FloatValue? energyRegeneration;

    /// <summary>This and all that follows is for a player who walks by clicks.</summary>
    public MouseTouchControl mouseTouch = new(active: true);

    /// <summary>From the camera; clicks on what lies farther away do nothing.</summary>
    public float raycastDistance = 100;

    public Layers layerMask = Layers.All;

    /// <summary>Marks where the player goes.</summary>
    public WorldObject? cursorObject;

    /// <summary>Each click makes a new mark, whose effects begin anew, instead of moving the old one.</summary>
    public bool cursorRespawn;

    public Vector3 cursorOffset;

    /// <summary>That near he has arrived.</summary>
    public float minimumMoveDistance = 0.2f;

    public bool ignoreHeightDistance = true;
    public MouseControlMoveType mouseMoveType;

    /// <summary>How far from the click the nearest walkable ground may lie.</summary>
    public float navMeshSampleDistance = 1;

    /// <summary>−1 means all.</summary>
    public int navMeshSampleAreaMask = -1;

    /// <summary>Ends a walk that no longer gets on.</summary>
    public bool secureMove;

    /// <summary>Seconds without getting on.</summary>
    public float secureTime = 0.5f;

    /// <summary>The mark goes when the player loses control, dies or can't move.</summary>
    public bool autoRemoveCursor = true;

    /// <summary>The mark goes when the walk has ended.</summary>
    public bool autoRemoveCursorTarget = true;

    /// <summary>Who dies or can't move on the way doesn't go on afterwards.</summary>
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
