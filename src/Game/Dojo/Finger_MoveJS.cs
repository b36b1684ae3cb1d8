using System;
using System.Numerics;
using Halden;

/// <summary>
/// Attached to the trail that a finger draws on the screen: follows the finger, and reports the stroke when the trail ends.
/// </summary>
public class Finger_MoveJS : Script
{
    /// <summary>How far the trail moves for each pixel of the finger's path, in world units.</summary>
    public float swipeSpeed = 0.3f;

    /// <summary>
    /// The area in which a finger can draw a stroke. The stroke ends when the finger leaves this area. If
    /// null, the zone in which trails begin is used.
    /// </summary>
    public RectLayout? TouchZone;

    [NotStored] public WorldObject? target, Player;
    [NotStored] public int TrailFingerID;
    [NotStored] public Vector2 FirstTouchPosition, EndTouchPosition, touchDeltaPosition;
    [NotStored] public float inputX, inputY, inputPlusX, inputPlusY, AbsInputPlusX, AbsInputPlusY;

    /// <summary>The direction of the whole stroke, in degrees anticlockwise from the right, from −180 to 180.</summary>
    [NotStored] public float MovedAngle;

    protected override void WhenStarted()
    {
        target = World.Current.FindWithTag("TouchCamera");
        Player = World.Current.FindWithTag("Player");
        if (target.Alive()?.Get<Create_TrailJS>() is not { } creator)
            return;
        TrailFingerID = creator.touchid;
        if (!TouchZone.IsAlive())
            TouchZone = creator.TouchZone;
    }

    internal void BeginAt(Vector2 position) => FirstTouchPosition = EndTouchPosition = position;

    protected override void EveryFrame()
    {
        if (!Player.IsAlive() || !target.IsAlive())
        {
            Destroy(WorldObject);
            return;
        }
        var fingers = Input.Fingers;
        for (var i = 0; i < fingers.Count; i++)
        {
            if (fingers[i].Id != TrailFingerID)
                continue;
            // The operating system has cancelled the touch, so the player hasn't finished a stroke.
            if (fingers[i].Phase == FingerPhase.Cancelled)
            {
                Player.Send("GuardInput", false);
                Destroy(WorldObject);
                return;
            }
            // Follows even a lifted finger to its last position: a quick stroke covers most of its length in its last frame.
            Follow(fingers[i].Position);
            if (!fingers[i].IsOver && TouchZone.IsAlive() && TouchZone.ContainsScreenPoint(fingers[i].Position))
                Player.Send("GuardInput", true);
            else
                End(liftsGuard: true);
            return;
        }
        End(liftsGuard: fingers.Count > 0);
    }

    private void Follow(Vector2 position)
    {
        touchDeltaPosition = position - EndTouchPosition;
        EndTouchPosition = position;
        AbsInputPlusX += MathF.Abs(touchDeltaPosition.X);
        AbsInputPlusY += MathF.Abs(touchDeltaPosition.Y);
        // Ignores small movements, since a finger trembles a little before it begins a stroke.
        if (AbsInputPlusX + AbsInputPlusY < 4)
            FirstTouchPosition = position;
        (inputX, inputY) = (touchDeltaPosition.X * swipeSpeed, touchDeltaPosition.Y * swipeSpeed);
        Transform.Position += Transform.DirectionToWorld(new(inputX, inputY, 0));
        inputPlusX += touchDeltaPosition.X;
        inputPlusY += touchDeltaPosition.Y;
    }

    private void End(bool liftsGuard)
    {
        if (liftsGuard)
            Player!.Send("GuardInput", false);
        MovedAngle = MathF.Atan2(inputPlusY, inputPlusX) * Maths.ToDegrees;
        Player!.Send("KakeJudge", Vector2.Distance(FirstTouchPosition, EndTouchPosition));
        target!.Send("AttackAngle", MovedAngle);
        Destroy(WorldObject);
    }
}
