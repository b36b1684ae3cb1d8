using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Attached to an object: moves it towards a point, without avoiding obstacles.</summary>
[MenuPath("Tarv Framework/Controls/Simple Move")]
public class SimpleMove : Script
{
    /// <summary>Whether the object ignores the height of its destination, and moves only horizontally.</summary>
    [OldName("ignoreYRotation")] public bool ignoreHeightDistance = true;

    /// <summary>Whether the object turns and speeds up gradually. Otherwise it changes direction and speed immediately.</summary>
    public bool smooth = true;

    /// <summary>
    /// How quickly the object reaches its full speed. Higher values are faster. Used only if <see cref="smooth"/> is true.
    /// </summary>
    public float speedSmoothing = 10;

    /// <summary>
    /// How quickly the object turns towards its destination. Higher values are faster. Used only if <see cref="smooth"/> is true.
    /// </summary>
    public float rotationDamping = 6;

    private CharacterMover? mover;
    private Vector3 aim;
    private float maxSpeed;
    private float moveSpeed;
    private bool isMoving;

    protected override void WhenStarted() => mover = ComponentHelper.GetInFigure<CharacterMover>(WorldObject);

    /// <summary>Starts to move the object towards a position. The move doesn't end on arrival, but only when <see cref="Stop"/> is called.</summary>
    /// <param name="speed">The speed, in units per second.</param>
    public void MoveTo(float speed, Vector3 position) => (maxSpeed, aim, isMoving) = (speed, position, true);

    public void Stop()
    {
        if (!isMoving)
            return;
        isMoving = false;
        Ground.Move(mover, Vector3.Zero);
    }

    protected override void EveryFrame()
    {
        if (!isMoving)
            return;
        var (place, delta) = (Transform.Position, Tarv.Game.DeltaMovementTime);
        if (ignoreHeightDistance)
            aim = VectorHelper.AtHeight(aim, place);
        var look = Near.Equal(aim, place) ? Transform.Rotation : VectorHelper.Facing(place, aim);
        Transform.Rotation = smooth ? Maths.Slerp(Transform.Rotation, look, delta * rotationDamping) : look;
        moveSpeed = smooth ? Maths.Lerp(moveSpeed, maxSpeed, delta * speedSmoothing) : maxSpeed;
        var ahead = VectorHelper.Ahead(Transform);
        var step = ahead * moveSpeed * delta;
        var distance = Vector3.Distance(place, aim);
        // Near the point, the object slows down until it faces the point. Otherwise it could circle the point forever.
        if (smooth && distance * rotationDamping < moveSpeed)
            step *= MathF.Max(0, Vector3.Dot(ahead, Maths.Normalize(aim - place)));
        // Never steps past the point. Otherwise two objects that follow each other would pass each other, and run off side by side.
        step = Maths.MoveTowards(Vector3.Zero, step, distance);
        if (mover.IsAlive())
            Ground.Move(mover, step + Ground.Gravity * delta);
        else
            Transform.Position += step;
    }
}
