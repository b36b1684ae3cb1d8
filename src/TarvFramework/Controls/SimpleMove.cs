using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Walks straight to a point.</summary>
[MenuPath("Tarv Framework/Controls/Simple Move")]
public class SimpleMove : Script
{
    /// <summary>He keeps his own height on the way.</summary>
    [OldName("ignoreYRotation")] public bool ignoreHeightDistance = true;

    /// <summary>He turns and speeds up little by little; otherwise at once.</summary>
    public bool smooth = true;

    /// <summary>How quickly he reaches his speed; higher is quicker.</summary>
    public float speedSmoothing = 10;

    public float rotationDamping = 6;

    private CharacterMover? mover;
    private Vector3 aim;
    private float maxSpeed;
    private float moveSpeed;
    private bool isMoving;

    protected override void WhenStarted() => mover = Transform.Root.WorldObject.InChildren<CharacterMover>();

    /// <summary>It goes on until <see cref="Stop"/>, also past the point.</summary>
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
        if (smooth)
        {
            var distance = Vector3.Distance(place, aim);
            // Near the point it turns before it goes on; else it would run in circles around it for ever.
            if (distance * rotationDamping < moveSpeed)
                step *= MathF.Max(0, Vector3.Dot(ahead, Maths.Normalize(aim - place)));
            // Two who are after each other would both step past the other, and run off side by side.
            step = Maths.MoveTowards(Vector3.Zero, step, distance);
        }
        if (mover.IsAlive())
            Ground.Move(mover, step + Ground.Gravity * delta);
        else
            Transform.Position += step;
    }
}
