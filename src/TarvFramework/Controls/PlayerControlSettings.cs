using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum PlayerControlType { None = 0, Button = 1, Mouse = 2 }

public enum MouseControlMoveType { CharacterBody = 0, EventMover = 1, NavigationAgent = 2 }

public class PlayerControlSettings : BaseData
{
    public PlayerControlType type = PlayerControlType.Button;
    public bool sceneChangeDestroyPlayer;
    public bool moveDead = true;
    public bool useSpeed = true;

    /// <summary>World units per second.</summary>
    public float runSpeed = 8;
    public float gravity; // TODO starts as: the engine's gravity (vertical part) at construction
    public float speedSmoothing = 10;

    /// <summary>Degrees.</summary>
    public float rotateSpeed = 500;
    public bool firstPerson;
    public bool useCamDirection = true;
    public float camDirectionOffset;
    public int verticalAxis = 2;
    public int horizontalAxis = 1;
    public bool useJump;
    public int jumpKey;
    public float jumpDuration = 0.5f;
    public float jumpDelay;
    public float jumpSpeed; // TODO starts as: minus the engine's gravity (vertical part) at construction
    public EaseType jumpInterpolation = EaseType.EaseOutQuad;
    public float inAirModifier = 0.5f;

    /// <summary>Degrees.</summary>
    public float jumpMaxGroundAngle = 45;
    public bool useSprint;
    public int sprintKey;
    public float sprintFactor = 2;
    public bool useEnergy;
    public FloatValue? maxEnergy;
    public FloatValue? energyConsume;
    public FloatValue? energyRegeneration;
    public MouseTouchControl mouseTouch = new(); // TODO starts as: clicks (left button) and one-finger touch on, single, `Start`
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
    public bool secureMove;
    public float secureTime = 0.5f;
    public bool autoRemoveCursor = true;
    public bool autoRemoveCursorTarget = true;
    public bool autoStopMove = true;

    public bool IsButtonControl() => throw new NotImplementedException();

    public void AddPlayerControl(Combatant player) => throw new NotImplementedException();

    public void RemovePlayerControl(Combatant player) => throw new NotImplementedException();
}

public abstract class BasePlayerControl : Script
{
    public void MoveToInteractionStartet(BaseInteraction interaction) => throw new NotImplementedException();
}

public class ButtonPlayerController : Script
{
    public float verticalSpeed;
    public float moveSpeed;
    public float lastMoveSpeed;
}

public class MousePlayerController : Script
{
    public void ClearCursor() => throw new NotImplementedException();

    public void PlaceCursor() => throw new NotImplementedException();

    public void SetDirection(Vector3 position) => throw new NotImplementedException();
}
