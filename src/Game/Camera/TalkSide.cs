using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to a camera, before its <see cref="CameraGlide"/>: after a talk, leaves the camera on the side from which it has shown the two
/// people, if one of them would otherwise stand between it and the player, and fade.
/// </summary>
public class TalkSide : Script
{
    private TopDownBorderCamera? walk;
    private OccluderFade? fade;

    /// <summary>The direction in which the camera has shown the talk that has just ended, in degrees from north; otherwise null.</summary>
    private float? heading;

    protected override void WhenStarted() => (walk, fade) = (WorldObject.Get<TopDownBorderCamera>(), WorldObject.Get<OccluderFade>());

    /// <summary>Called at the end of a talk, before the camera returns to its old place.</summary>
    private void StayBeside() => heading = Transform.EulerAngles.Y;

    // Runs when the camera has returned, but before the image is drawn.
    protected override void BeforeCulling()
    {
        if (heading is not { } side)
            return;
        heading = null;
        // The walking keys work relative to the camera, so a key that is already held would suddenly lead elsewhere.
        if (Walker.IsSteering || !walk.IsAlive() || !fade.IsAlive() || Tarv.Game.GetPlayer().Alive() is not { } player
            || !fade.WouldFade(player, static thing => thing.IsTalking))
            return;
        var old = Transform.EulerAngles.Y;
        if (!IsFree(side) && !IsFree(side + 180))
            Turn(old);
        walk.TurnAtOnce(Maths.DeltaAngle(old, Transform.EulerAngles.Y));

        bool IsFree(float direction)
        {
            Turn(direction);
            // The companion steps out of the way by himself.
            return !fade.WouldFade(player, static thing => !thing.IsCompanion);
        }

        void Turn(float direction) => Transform.CircleAround(player.Transform.Position, Vector3.UnitY, direction - Transform.EulerAngles.Y);
    }
}
