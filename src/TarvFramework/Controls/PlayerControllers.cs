/*
 * Holds the click-and-tap controller that PlayerControlSettings attaches to the player's object,
 * and the base type for player controllers. AddPlayerControl there gets or adds the component,
 * copies the settings into its public fields, then registers it with Tarv.Control.
 * RemovePlayerControl unregisters it, calls ClearCursor and destroys it last.
 */
using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Their settings have the meanings of PlayerControlSettings.

public abstract class BasePlayerControl : Script
{
    /// <summary>The player begins to walk to an interaction.</summary>
    public virtual void MoveToInteractionStartet(BaseInteraction interaction) { }
}

/// <summary>Walks to where the player clicks.</summary>
public class MousePlayerController : BasePlayerControl
{
    /// <summary>
    /// PlayerControlSettings fills these fields by name, so a field renamed only here would no
    /// longer receive its setting.
    /// </summary>
    public bool moveDead = true;
    public MouseTouchControl mouseTouch = new(true);
    public float raycastDistance = 100;
    public Layers layerMask = Layers.All;
    public WorldObject? cursorObject;
    public bool cursorRespawn;
    public Vector3 cursorOffset;
    public float speedSmoothing = 10;
    /// <summary>
    /// Gets its value from useSpeed in a separate assignment, since the names differ. Starts as
    /// false here, but useSpeed starts as true.
    /// </summary>
    public bool useCharacterSpeed;
    public float runSpeed = 8;
    public float gravity = Physics.Gravity.Y;
    public float minimumMoveDistance = 0.2f;
    [OldName("ignoreYDistance")] public bool ignoreHeightDistance = true;
    public MouseControlMoveType mouseMoveType;
    public float navMeshSampleDistance = 1;
    public int navMeshSampleAreaMask = -1;
    public bool autoRemoveCursor = true;
    public bool autoRemoveCursorTarget = true;
    public bool autoStopMove = true;
    public bool secureMove;
    public float secureTime = 0.5f;

    public override void MoveToInteractionStartet(BaseInteraction interaction) => ClearCursor();

    /// <summary>Also ends the walk.</summary>
    public void ClearCursor() => throw new NotImplementedException();

    public void PlaceCursor() => throw new NotImplementedException();

    public void SetDirection(Vector3 position) => throw new NotImplementedException();
}
