using System;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to a camera: after a talk, leaves the camera on the side from which it has shown the two people, if the other person would
/// otherwise stand between it and the player, and fade.
/// </summary>
public class TalkSide : Script
{
    /// <summary>Called at the end of a talk, when the camera has returned to its old place, but before the next image is drawn.</summary>
    private void StayBeside()
    {
        // The walking keys work relative to the camera, so a key that is already held would suddenly lead elsewhere.
        if (Walker.IsSteering || Tarv.Game.GetPlayer().Alive() is not { } player || WorldObject.Get<OccluderFade>() is not { } fade
            || !fade.WouldFade(player, Transform.Position, static thing => thing.IsTalking))
            return;
        var center = player.Transform.Position;
        var side = FindAngle(ClearView.FindEye(Camera.Main!)) - FindAngle(Transform.Position);
        foreach (var degrees in (ReadOnlySpan<float>)[side, side + 180])
        {
            var eye = center + Vector3.Transform(Transform.Position - center, Maths.AngleAxis(degrees, Vector3.UnitY));
            // People soon walk on, but walls and things would stay in the way.
            if (fade.WouldFade(player, eye, static thing => !thing.IsPerson))
                continue;
            WorldObject.Get<TopDownBorderCamera>().Alive()?.TurnAtOnce(degrees);
            return;
        }

        float FindAngle(Vector3 place) => VectorHelper.HorizontalAngleGlobal(player.Transform, place, HorizontalPlaneType.XZ);
    }
}
