using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to the camera that follows a fighter: moves the camera aside while the fighter's back hides an opponent. If the edge of the
/// screen would cut off an opponent, the camera also turns towards him. This component must come after <see cref="TallFraming"/> in the
/// list of components, since that one sets the camera's aim in each frame.
/// </summary>
public class ClearSight : Script
{
    /// <summary>How far the camera can move aside, in metres.</summary>
    public float farthest = 5;

    /// <summary>
    /// Maximum distance between the camera and the fighter, in metres along the ground. From there on, the camera moves round him instead of
    /// away from him. Otherwise he would become small.
    /// </summary>
    public float away = 5.2f;

    /// <summary>How fast the camera moves aside, in metres per second. It moves back at a quarter of this speed.</summary>
    public float speed = 2.5f;

    /// <summary>
    /// How far beside the fighter an opponent must appear on the screen, so that the fighter doesn't hide him.
    /// Measured between the centres of both figures, in metres.
    /// </summary>
    public float gap = 0.9f;

    /// <summary>
    /// How far from the edge of the screen a fighter must be, so that it doesn't cut him off. Measured from the centre of his figure, in
    /// metres.
    /// </summary>
    public float room = 1.2f;

    /// <summary>
    /// How far beside its usual point the camera can aim, to show an opponent at the edge of the screen, in metres.
    /// </summary>
    private const float Beside = 1.5f;

    /// <summary>The maximum speed at which the point where the camera aims moves aside, in metres per second.</summary>
    private const float Swings = 2;

    /// <summary>How quickly that point moves aside; higher is quicker.</summary>
    private const float Haste = 3;

    /// <summary>
    /// The camera's maximum speed on its way round the fighter, in metres per second. Without it, the camera would spin
    /// when the fighter runs between two opponents.
    /// </summary>
    private const float Fastest = 5.5f;

    /// <summary>
    /// Minimum angle between two opponents, seen from the fighter, at which he counts as standing between them, in degrees. Both sides of
    /// their line then show the fight equally well, so the camera stays where it is.
    /// </summary>
    private const float Between = 140;

    private List<Combatant> opponents = [];
    private VirtualCamera? camera;
    private Vector3 offset;
    private float aside;

    /// <summary>How far to the right of its usual point the camera aims, in metres; negative to the left.</summary>
    private float swung;

    /// <summary>
    /// Direction from the fighter to the middle between all opponents, in degrees from north.
    /// Follows their movements smoothly; null until there are two of them.
    /// </summary>
    private float? heading;

    protected override void WhenStarted()
    {
        camera = WorldObject.Get<VirtualCamera>();
        offset = camera.Alive()?.Offset ?? default;
    }

    protected override void LateInFrame()
    {
        if (!camera.IsAlive() || camera.Follow is not { } followed)
            return;
        if (opponents.Count == 0)
            opponents = LookUpEnemysCS.FindOpponents();
        var seen = Nearest(followed);
        if (MathF.Abs(seen) < gap)
            // Moves the camera to the side on which the opponent appears, which increases the fighters' distance on the screen.
            aside = Maths.MoveTowards(aside, seen < 0 ? -farthest : farthest, speed * Clock.Delta);
        else if (MathF.Abs(seen) > gap * 1.8f)
            aside = Maths.MoveTowards(aside, 0, speed / 4 * Clock.Delta);
        var way = (offset + Vector3.UnitX * aside) with { Y = 0 };
        // The camera also keeps its usual distance. Otherwise it would pass right behind the fighter, who would fill the screen.
        way *= Math.Clamp(way.Length(), MathF.Min(away, (offset with { Y = 0 }).Length()), away) / way.Length();
        camera.Offset = Vector3.Transform(way with { Y = offset.Y }, Quaternion.CreateFromAxisAngle(Vector3.UnitY, Turn(followed)));
        swung += Math.Clamp((FindSwing(followed) - swung) * (1 - MathF.Exp(-Haste * Clock.Delta)), -Swings * Clock.Delta, Swings * Clock.Delta);
        camera.Aim += Transform.Right * swung;
    }

    /// <summary>Returns the angle from the fighter's direction to the middle between his opponents, in radians.</summary>
    private float Turn(Transform followed)
    {
        // A fighter with a single opponent always faces him, so the angle is 0.
        if (opponents.Count < 2)
            return 0;
        var middle = Vector3.Zero;
        foreach (var opponent in opponents)
            // If a dying opponent didn't count, the camera would pass behind him, and he would hide the fighter.
            if (FindUpright(opponent) is { } body)
                middle += Maths.Normalize((body.Position - followed.Position) with { Y = 0 });
        // When all of them lie on the ground, the camera keeps its direction.
        if (middle != Vector3.Zero)
        {
            var wanted = Heading(middle);
            // The middle is suddenly on the fighter's other side when he runs through between them.
            if (heading is { } before && MathF.Abs(Maths.DeltaAngle(before, wanted)) > 90 && middle.Length() < 2 * MathF.Cos(Between / 2 * Maths.ToRadians))
                wanted += 180;
            var most = Fastest / MathF.Max(1, (camera!.Offset with { Y = 0 }).Length()) * Maths.ToDegrees * Clock.Delta;
            heading = heading is { } now ? now + Math.Clamp(Maths.DeltaAngle(now, wanted), -most, most) : wanted;
        }
        return heading is { } ahead ? (ahead - Heading(followed.Forward)) * Maths.ToRadians : 0;
    }

    /// <summary>Returns an opponent's figure, or null if he lies on the ground.</summary>
    private static Transform? FindUpright(Combatant opponent) =>
        opponent.SpawnedObject.Alive() is { } body && (!opponent.Dead || body.InChildren<StateAnimator>()?.GetStateTime() < RestingBlade.Lies) ? body.Transform : null;

    private static float Heading(Vector3 way) => MathF.Atan2(way.X, way.Z) * Maths.ToDegrees;

    /// <summary>
    /// Finds the opponent whom the fighter hides most from the camera. Returns how far beside the fighter this opponent appears, in metres:
    /// positive to the right, negative to the left. Returns infinity if no opponent is farther from the camera than the fighter.
    /// </summary>
    private float Nearest(Transform followed)
    {
        var (own, nearest) = (Transform.PointToLocal(followed.Position), float.PositiveInfinity);
        foreach (var opponent in opponents)
        {
            if (opponent.Dead || !opponent.SpawnedObject.IsAlive())
                continue;
            var place = Transform.PointToLocal(opponent.SpawnedObject.Transform.Position);
            var beside = place.X / place.Z * own.Z - own.X;
            if (place.Z > own.Z && MathF.Abs(beside) < MathF.Abs(nearest))
                nearest = beside;
        }
        return nearest;
    }

    /// <summary>
    /// Returns how far to the right of its usual point the camera has to aim, so that the screen shows all fighters: in metres, or 0 if it
    /// shows them anyway.
    /// </summary>
    private float FindSwing(Transform followed)
    {
        // Everything is measured at the fighter's distance from the camera.
        var own = Transform.PointToLocal(followed.Position);
        if (own.Z <= 0)
            return 0;
        var (left, right) = (own.X - room, own.X + room);
        foreach (var opponent in opponents)
            if (FindUpright(opponent) is { } body)
            {
                var place = Transform.PointToLocal(body.Position);
                var nearer = own.Z / MathF.Max(1, place.Z);
                left = MathF.Min(left, (place.X - room) * nearer);
                right = MathF.Max(right, (place.X + room) * nearer);
            }
        var half = CameraRig.HalfWidth(camera!.FieldOfView, Display.Width / (float)Display.Height) * own.Z;
        var (least, most) = (swung + right - half, swung + left + half);
        return Math.Clamp(least < most ? Math.Clamp(0, least, most) : (least + most) / 2, -Beside, Beside);
    }
}
