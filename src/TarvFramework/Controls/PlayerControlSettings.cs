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

    public float gravity = Physics.Gravity.Y;

    /// <summary>Higher reaches the speed sooner.</summary>
    public float speedSmoothing = 10;

    /// <summary>Degrees per second.</summary>
    public float rotateSpeed = 500;

    public bool firstPerson;

    /// <summary>Up on the axis is away from the camera, not ahead.</summary>
    public bool useCamDirection = true;

    public float camDirectionOffset;
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxis = 2;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxis = 1;
    public bool useJump;
    [TarvEditorInfo(TarvDataType.InputKey)] public int jumpKey;
    public float jumpDuration = 0.5f;
    public float jumpDelay;
    public float jumpSpeed = -Physics.Gravity.Y;
    public EaseType jumpInterpolation = EaseType.EaseOutQuad;

    /// <summary>How much of the movement is left in the air.</summary>
    public float inAirModifier = 0.5f;

    /// <summary>Degrees.</summary>
    public float jumpMaxGroundAngle = 45;

    public bool useSprint;
    [TarvEditorInfo(TarvDataType.InputKey)] public int sprintKey;
    public float sprintFactor = 2;
    public bool useEnergy;
    public FloatValue? maxEnergy;
    public FloatValue? energyConsume;
    public FloatValue? energyRegeneration;
    public MouseTouchControl mouseTouch = new(true);
    public float raycastDistance = 100;
    public Layers layerMask = Layers.All;
    public WorldObject? cursorObject;
    public bool cursorRespawn;
    public Vector3 cursorOffset;
    public float minimumMoveDistance = 0.2f;
    public bool ignoreHeightDistance = true;
    public MouseControlMoveType mouseMoveType;
    public float navMeshSampleDistance = 1;

    /// <summary>−1 means all.</summary>
    public int navMeshSampleAreaMask = -1;

    /// <summary>Ends a walk that no longer gets on.</summary>
    public bool secureMove;

    public float secureTime = 0.5f;
    public bool autoRemoveCursor = true;
    public bool autoRemoveCursorTarget = true;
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
        control.mouseTouch = new(true);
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
