using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to the camera that follows a fighter: turns the camera round him, to the direction that shows his opponents best. If the edge of
/// the screen would still cut off an opponent, the camera also aims a little beside the fighter. This component must come after
/// <see cref="TallFraming"/> in the list of components, since that one sets the camera's aim in each frame.
/// </summary>
public class ClearSight : Script
{
    /// <summary>
    /// Distance between the camera and the fighter during the fight, in metres along the ground. Until then, the camera stays where the
    /// scene has put it.
    /// </summary>
    public float away = 5.4f;

    /// <summary>
    /// How far from the edge of the screen a fighter must be, so that it doesn't cut him off. Measured from the centre of his figure, in
    /// metres.
    /// </summary>
    public float room = 1.2f;

    /// <summary>
    /// The player sees an opponent well if nobody nearer to the camera appears less than <see cref="ClearDistance"/> beside him on the
    /// screen. At <see cref="HiddenDistance"/>, he is hidden. All in metres, between the centres of both figures.
    /// </summary>
    private const float ClearDistance = 1.2f, HiddenDistance = 0.3f;

    /// <summary>
    /// How far an opponent in front of the fighter must be from the line between him and the camera, in metres. At half a metre,
    /// <see cref="OccluderFade"/> would fade the opponent, even while he strikes.
    /// </summary>
    private const float FadeDistance = 0.8f;

    /// <summary>
    /// How much it counts that the player sees an opponent well: 1 if the opponent is at least <see cref="BehindDistance"/> metres farther
    /// from the camera than the fighter, but only <see cref="SideBySideWeight"/> if he isn't farther away. Otherwise, both would often
    /// stand side by side, where the keys for left and right can't lead the player round his opponent.
    /// </summary>
    private const float SideBySideWeight = 0.75f, BehindDistance = 0.6f;

    /// <summary>The number of directions that the camera compares. With fewer, it would turn in visible steps.</summary>
    private const int Directions = 72;

    /// <summary>
    /// How much better the view must become for each degree by which the camera turns; 1 is the difference between a hidden opponent and one
    /// whom the player sees well. Without it, the camera would never rest.
    /// </summary>
    private const float MinGainPerDegree = 0.008f;

    /// <summary>The camera's maximum speed on its way round the fighter, in degrees per second.</summary>
    private const float MaxTurnSpeed = 80;

    /// <summary>How quickly the camera turns to the best direction; higher is quicker.</summary>
    private const float TurnRate = 10;

    /// <summary>How far beside its usual point the camera can aim, in metres.</summary>
    private const float MaxAimOffset = 2.2f;

    /// <summary>The maximum speed at which the point where the camera aims moves aside, in metres per second.</summary>
    private const float MaxAimSpeed = 3;

    /// <summary>How quickly that point moves aside; higher is quicker.</summary>
    private const float AimRate = 6;

    private List<Combatant> opponents = [];

    /// <summary>Where the opponents stand, seen from the fighter. Those who lie on the ground don't count.</summary>
    private readonly List<Vector3> standing = [];
    private VirtualCamera? camera;

    /// <summary>How far to the right of its usual point the camera aims, in metres; negative to the left.</summary>
    private float swung;

    /// <summary>Direction from the camera to the fighter, in degrees from north. Null until the fight begins.</summary>
    private float? heading;

    /// <summary>The camera's present distance from the fighter, in metres along the ground.</summary>
    private float distance;

    /// <summary>
    /// How long the view has had to change since the last frame, in seconds. 0 from the last stroke on: the view would otherwise swing away
    /// when the print ends.
    /// </summary>
    private static float Delta => LastStroke.HasFallen ? 0 : Clock.Delta;

    protected override void WhenStarted() => camera = WorldObject.Get<VirtualCamera>();

    protected override void LateInFrame()
    {
        if (!camera.IsAlive() || camera.Follow is not { } followed)
            return;
        if (opponents.Count == 0)
            opponents = LookUpEnemysCS.FindOpponents();
        if (heading != null || Tarv.Battle.InBattle)
            Turn(followed);
        swung += Math.Clamp((FindSwing(followed) - swung) * (1 - MathF.Exp(-AimRate * Delta)), -MaxAimSpeed * Delta, MaxAimSpeed * Delta);
        camera.Aim += Transform.Right * swung;
    }

    private void Turn(Transform followed)
    {
        if (heading is not { } now)
        {
            now = Heading(Vector3.Transform(-camera!.Offset, followed.Rotation));
            distance = (camera.Offset with { Y = 0 }).Length();
        }
        standing.Clear();
        foreach (var opponent in opponents)
            // If a dying opponent didn't count, the camera would pass behind him, and he would hide the fighter.
            if (FindUpright(opponent) is { } body)
                standing.Add(body.Position - followed.Position);
        var turn = Maths.DeltaAngle(now, FindBest(now)) * (1 - MathF.Exp(-TurnRate * Delta));
        heading = now += Math.Clamp(turn, -MaxTurnSpeed * Delta, MaxTurnSpeed * Delta);
        distance = Maths.MoveTowards(distance, away, Delta);
        camera!.Offset = Vector3.Transform(-distance * Way(now), Quaternion.Inverse(followed.Rotation)) with { Y = camera.Offset.Y };
    }

    /// <summary>Returns the direction in which the camera should look at the fighter, in degrees from north.</summary>
    /// <param name="now">The direction in which the camera looks now.</param>
    private float FindBest(float now)
    {
        var edge = HalfWidth * away + MaxAimOffset;
        var (best, most) = (now, Judge(Way(now), edge));
        for (var i = 0; i < Directions; i++)
        {
            var other = i * 360f / Directions;
            var value = Judge(Way(other), edge) - MinGainPerDegree * MathF.Abs(Maths.DeltaAngle(now, other));
            if (value > most)
                (best, most) = (other, value);
        }
        return best;
    }

    /// <summary>Returns how well a camera that looks in this direction shows the opponents: up to 1 for each of them.</summary>
    /// <param name="edge">How far beside the fighter the screen can show somebody, in metres.</param>
    private float Judge(Vector3 ahead, float edge)
    {
        var value = 0f;
        foreach (var one in standing)
        {
            var (beside, behind) = Project(one, ahead);
            var seen = behind > 0 ? Share(beside, HiddenDistance) : Share(Vector3.Dot(one, Right(ahead)), FadeDistance);
            foreach (var other in standing)
                if (Project(other, ahead) is var nearer && nearer.Behind < behind)
                    seen = MathF.Min(seen, Share(beside - nearer.Beside, HiddenDistance));
            value += MathF.Min(seen, Maths.Clamp01(edge - MathF.Abs(beside))) * Maths.Lerp(SideBySideWeight, 1, Maths.Clamp01(behind / BehindDistance));
        }
        return value;
    }

    /// <summary>Returns how much the player sees of somebody, from 0 to 1.</summary>
    /// <param name="beside">The distance to the side between him and the fighter who could hide him, in metres.</param>
    /// <param name="least">The distance at which he is hidden, in metres.</param>
    private static float Share(float beside, float least) => Maths.Clamp01((MathF.Abs(beside) - least) / (ClearDistance - least));

    /// <summary>
    /// Returns where somebody appears on the screen: how far to the right of the fighter, in metres at the fighter's distance from the camera,
    /// and how much farther from the camera than the fighter.
    /// </summary>
    private (float Beside, float Behind) Project(Vector3 place, Vector3 ahead)
    {
        var behind = Vector3.Dot(place, ahead);
        return (Vector3.Dot(place, Right(ahead)) * away / MathF.Max(1, away + behind), behind);
    }

    /// <summary>How much the screen shows on each side of its middle, in metres at a distance of one metre.</summary>
    private float HalfWidth => CameraRig.HalfWidth(camera!.FieldOfView, Display.Width / (float)Display.Height);

    /// <summary>Returns an opponent's figure, or null if he lies on the ground.</summary>
    private static Transform? FindUpright(Combatant opponent) =>
        opponent.SpawnedObject.Alive() is { } body && (!opponent.Dead || body.InChildren<StateAnimator>()?.GetStateTime() < RestingBlade.LyingProgress) ? body.Transform : null;

    private static float Heading(Vector3 way) => MathF.Atan2(way.X, way.Z) * Maths.ToDegrees;

    private static Vector3 Right(Vector3 ahead) => new(ahead.Z, 0, -ahead.X);

    private static Vector3 Way(float heading) => new(MathF.Sin(heading * Maths.ToRadians), 0, MathF.Cos(heading * Maths.ToRadians));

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
        var half = HalfWidth * own.Z;
        var (least, most) = (swung + right - half, swung + left + half);
        return Math.Clamp(least < most ? Math.Clamp(0, least, most) : (least + most) / 2, -MaxAimOffset, MaxAimOffset);
    }
}
