using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Lets the player walk to a place by clicking on it. The settings are explained in <see cref="PlayerControlSettings"/>.</summary>
[MenuPath("Tarv Framework/Controls/Player: Mouse Controller")]
public class MousePlayerController : BasePlayerControl
{
    public bool moveDead = true;
    public MouseTouchControl mouseTouch = new(active: true);
    public float raycastDistance = 100;
    public Layers layerMask = Layers.All;
    public WorldObject? cursorObject;
    public bool cursorRespawn;
    public Vector3 cursorOffset;
    public float speedSmoothing = 10;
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

    private CharacterMover? body;
    private NavigationAgent? agent;
    private ActorEventMover? mover;

    /// <summary>
    /// The <see cref="ActorEventMover.LatestMove"/> of the walk that the player's last click started.
    /// The controls stop only this walk, not one that an event has started.
    /// </summary>
    private int clickedMove;
    private Combatant? combatant;
    private WorldObject? targetCursor;
    private Vector3 targetPosition, moveDirection;
    private float moveSpeed;

    /// <summary>
    /// Whether the player has a place to walk to. Stays true after the arrival, so that a player who is pushed away walks back. Always
    /// false if <see cref="MouseControlMoveType.EventMover"/> moves the player.
    /// </summary>
    private bool moveToTarget;
    private bool moveStopped;

    /// <summary>Whether the walk to the clicked place is over, because the player has arrived or was stuck.</summary>
    private bool isWalkOver;

    protected override void WhenStarted()
    {
        if (mouseMoveType == MouseControlMoveType.CharacterBody)
            body = WorldObject.Get<CharacterMover>();
        else if (mouseMoveType == MouseControlMoveType.NavigationAgent && (agent = WorldObject.Get<NavigationAgent>()).IsAlive() && !agent.IsOnMesh)
        {
            // An agent looks for the navigation mesh only at the moment when it is enabled, so it is disabled and enabled again.
            agent.Enabled = false;
            agent.Enabled = true;
        }
        combatant = ComponentHelper.GetCombatant(WorldObject);
    }

    protected override void EveryFrame()
    {
        var delta = Tarv.Game.DeltaMovementTime;
        if (combatant != null && (!moveDead && combatant.Dead || combatant.Status.StopMovement))
            Hold();
        else
        {
            if (useCharacterSpeed && combatant != null)
                runSpeed = combatant.GetMoveSpeed(MoveSpeedType.Run);
            if (mouseTouch.Interacted(out var point))
                Click(new(point.X, point.Y));
            // A player who has already arrived doesn't walk back when an event leads him away.
            if (WorldObject.Get<ActorEventMover>() is { IsMoving: true })
                moveToTarget &= !isWalkOver;
            if (moveToTarget && !HasArrived())
            {
                Walk(delta);
                return;
            }
            if (moveToTarget)
                EndWalk();
        }
        // A player who has stopped beyond an edge still has to fall.
        if (body.IsAlive() && !body.IsGrounded && !Ground.NothingFalls)
            body.Move(new Vector3(0, gravity, 0) * delta);
    }

    /// <summary>
    /// Called in every frame in which the player can't move. Depending on the settings, ends the
    /// walk and removes the mark at the destination.
    /// </summary>
    private void Hold()
    {
        if (autoRemoveCursor)
            RemoveCursor();
        if (!autoStopMove || moveStopped)
            return;
        StopWalk();
        StandStill();
    }

    /// <summary>Sends the player to the place that the camera shows at a point on the screen, just like a click on this point.</summary>
    /// <param name="point">The point, in pixels from the lower left.</param>
    public void Click(Vector2 point)
    {
        if (Camera.Main is { } camera)
            Click(RaycastHelper.FromScreen(camera, point), Tarv.Game.DeltaMovementTime);
    }

    private void Click(Ray ray, float delta)
    {
        // Ends the old walk. A mover keeps the velocity of its last move, so StandStill has to move it by zero.
        moveToTarget = false;
        StandStill();
        if (!RaycastHelper.Raycast(ray.Origin, ray.Direction, out var hit, raycastDistance, layerMask))
            return;
        if (Tarv.Game.Scene.WithinNoClickMove(hit.point))
            ClearCursor();
        else if (!hit.transform!.WorldObject.AllInChildren<BaseInteraction>().Exists(static met => met.startType == EventStartType.Interact))
            GoTo(hit.point, delta);
    }

    private void GoTo(Vector3 point, float delta)
    {
        if (mouseMoveType == MouseControlMoveType.EventMover)
        {
            SetTarget(point);
            mover = WorldObject.GetOrAdd<ActorEventMover>();
            // In a 2D game seen from above, the ground is farther from the camera than the player,
            // so the goal gets the player's own depth.
            if (Ground.NothingFalls)
                point = VectorHelper.AtHeight(point, Transform.Position);
            mover.MoveToPosition(Transform, useController: true, applyGravity: true, faceDirection: true, ignoreHeightDistance: true,
                point, EaseType.Linear, Vector3.Distance(Transform.Position, point) / runSpeed);
            clickedMove = mover.LatestMove;
            return;
        }
        combatant?.Component.Alive()?.BeginWalk();
        if (mouseMoveType == MouseControlMoveType.NavigationAgent)
        {
            if (Navigation.Nearest(point, navMeshSampleDistance, navMeshSampleAreaMask) is not { } walkable)
                return;
            point = walkable;
        }
        SetTarget(point);
        moveToTarget = true;
        if (!agent.IsAlive())
            return;
        SpeedUp(delta);
        (agent.Speed, agent.Destination, agent.IsStopped) = (moveSpeed, point, false);
    }

    private void SetTarget(Vector3 point)
    {
        (targetPosition, moveStopped, isWalkOver) = (point, false, false);
        PlaceCursor();
    }

    private void SpeedUp(float delta) => moveSpeed = Maths.Lerp(moveSpeed, runSpeed, speedSmoothing * delta);

    private bool HasArrived() => VectorHelper.Distance(Transform.Position, targetPosition, ignoreHeightDistance) <= minimumMoveDistance
        || secureMove && Clock.Now - combatant?.Component.Alive()?.LastMoveTime > secureTime;

    private void Walk(float delta)
    {
        if (agent.IsAlive())
        {
            SpeedUp(delta);
            agent.Speed = moveSpeed;
        }
        else if (body.IsAlive())
        {
            SetDirection(targetPosition);
            SpeedUp(delta);
            // Never steps past the target, even in a long frame. Otherwise the player would turn round and walk back.
            var way = MathF.Min(moveSpeed * delta, VectorHelper.Distance(Transform.Position, targetPosition, ignoreHeightDistance: true));
            Ground.Move(body, moveDirection * way + new Vector3(0, Ground.NothingFalls ? 0 : gravity * delta, 0));
        }
    }

    private void EndWalk()
    {
        (moveSpeed, isWalkOver) = (0, true);
        StandStill();
        if (autoRemoveCursorTarget)
            RemoveCursor();
    }

    private void StandStill()
    {
        agent.Alive()?.IsStopped = true;
        Ground.Move(body, Vector3.Zero);
    }

    private void StopWalk()
    {
        StopMover();
        (moveSpeed, moveStopped, moveToTarget) = (0, true, false);
    }

    /// <summary>
    /// Ends the walk that the player's last click started. If an event has started another walk with
    /// the same mover since then, that walk goes on.
    /// </summary>
    private void StopMover()
    {
        if (mover.IsAlive() && mover.LatestMove == clickedMove)
            mover.StopMoving();
    }

    public override void MoveToInteractionStartet(BaseInteraction interaction) => ClearCursor();

    /// <summary>Removes the mark at the player's destination, and ends the walk.</summary>
    public void ClearCursor()
    {
        RemoveCursor();
        StopWalk();
        StandStill();
    }

    private void RemoveCursor()
    {
        HaldenWrapper.Destroy(targetCursor);
        targetCursor = null;
    }

    /// <summary>Shows <see cref="cursorObject"/>, if it is set, at the player's destination.</summary>
    public void PlaceCursor()
    {
        if (!cursorObject.IsAlive())
            return;
        if (cursorRespawn)
            RemoveCursor();
        var place = targetPosition + cursorOffset;
        if (targetCursor.IsAlive())
            targetCursor.Transform.Position = place;
        else
            targetCursor = HaldenWrapper.Instantiate(cursorObject, place, cursorObject.Transform.Rotation);
    }

    /// <summary>Turns the player towards a position, but never up or down. The next steps lead in this direction.</summary>
    public void SetDirection(Vector3 position)
    {
        position = VectorHelper.AtHeight(position, Transform.Position);
        if (!Near.Equal(position, Transform.Position))
            Transform.Rotation = VectorHelper.Facing(Transform.Position, position);
        moveDirection = VectorHelper.Ahead(Transform);
    }

    /// <summary>Called when the controls are blocked. After a pause, the player walks on to the clicked place.</summary>
    protected override void WhenDisabled()
    {
        if (autoRemoveCursor)
            RemoveCursor();
        mouseTouch.Clear();
        if (!Tarv.Game.Paused)
            StopWalk();
        StandStill();
    }
}
