using System;
using System.Collections.Generic;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// The companion who walks with the player on the journey. This object follows the player's path, and the companion's figure walks beside
/// that path. In a fight, the companion's combatant replaces the figure.
/// </summary>
public class Fellow : Script
{
    /// <summary>The companion's figure, a child of this object. It is hidden while he isn't with the player.</summary>
    public WorldObject? body;

    /// <summary>How far the companion stays behind the player, in metres.</summary>
    public float behind = 0.6f;

    /// <summary>
    /// <see cref="PathStep"/> is the distance between two remembered points of the player's path. If the player is farther away than
    /// <see cref="MaxDistance"/>, the companion is put beside him. Both in metres.
    /// </summary>
    private const float PathStep = 0.15f, MaxDistance = 9;

    /// <summary>
    /// <see cref="PathOffset"/> is how far beside the player's path the companion walks. If he would be in the way there, he looks for a
    /// place at a distance of <see cref="NearDistance"/> from the player, or <see cref="FarDistance"/> if none of those is free. All in
    /// metres.
    /// </summary>
    private const float PathOffset = 1, NearDistance = 1.1f, FarDistance = 1.6f;

    /// <summary>Half the companion's width, and how much room he needs on his side of the player's path, in metres.</summary>
    private const float HalfWidth = 0.3f, MinRoom = 0.6f;

    /// <summary>Minimum distance between the centres of two people who stand side by side, in metres.</summary>
    private const float MinSpacing = 0.6f;

    /// <summary>How fast the companion runs, and how fast he steps aside, in metres per second.</summary>
    private const float RunSpeed = 5.5f, SidestepSpeed = 3.5f;

    /// <summary>
    /// The companion's maximum acceleration, in metres per second squared. Without this limit, his speed
    /// would change so suddenly that his feet would jump.
    /// </summary>
    private const float MaxAcceleration = 25;

    /// <summary>
    /// How fast the companion moves to his place, in metres per second for each metre that is left.
    /// <see cref="SidestepSpeed"/> limits this speed.
    /// </summary>
    private const float ApproachRate = 6;

    /// <summary>
    /// <see cref="MinSpeed"/> is the companion's minimum speed, in metres per second. He stops when he is within
    /// <see cref="StopDistance"/> metres of the place where he wants to stand.
    /// </summary>
    private const float MinSpeed = 0.8f, StopDistance = 0.05f;

    /// <summary>
    /// The companion sets off when he is more than <see cref="StartLag"/> metres behind his usual place, and stops within
    /// <see cref="StopLag"/> metres of it. Over shorter distances, his feet would slide.
    /// </summary>
    private const float StartLag = 0.4f, StopLag = 0.05f;

    /// <summary>
    /// How fast the companion follows the player, in metres per second for each metre that he is behind his usual place. At a lower value, he
    /// would lag so far behind a running player that he would fill half of the screen.
    /// </summary>
    private const float FollowRate = 15;

    /// <summary>Maximum speed of a turn, in degrees per second.</summary>
    private const float MaxTurnSpeed = 480;

    /// <summary>
    /// Speeds in metres per second. Above <see cref="LookAheadSpeed"/>, the companion looks where he is walking. Below
    /// <see cref="LookAlongSpeed"/>, he looks in the player's direction again.
    /// </summary>
    private const float LookAheadSpeed = 2.5f, LookAlongSpeed = 1.2f;

    /// <summary>The physics layer of the player, who doesn't count as an obstacle for the companion.</summary>
    private const int PlayerLayer = 14;

    /// <summary>How far from the middle of a ring the companion waits while the player fights in it, in metres.</summary>
    private const float RingDistance = 8;

    /// <summary>The points of the player's path that this object still has to pass, the next one first.</summary>
    private readonly List<Vector3> steps = [];

    /// <summary>The people in this place who don't walk about.</summary>
    private List<Glance> people = [];

    /// <summary>Where the companion stands or is going to stand.</summary>
    private Vector3 place;

    /// <summary>Where the player was in the last frame.</summary>
    private Vector3 lastLeader;

    /// <summary>The companion's velocity, in metres per second.</summary>
    private Vector3 velocity;

    /// <summary>Whether the companion is following the player's path.</summary>
    private bool follows;

    /// <summary>Whether the companion looks where he is going.</summary>
    private bool looksAhead;

    /// <summary>The side of the player's path on which the companion walks: 1 for the right, −1 for the left.</summary>
    private int side = 1;

    private static bool IsAlong => Tarv.Initialized && Tarv.Game.Variables.GetBool(GameVariables.HasCompanion)
        && Tarv.Game.ActiveGroup.GetMember((int)CombatantID.Companion)?.SpawnedObject.IsAlive() != true;

    protected override void WhenStarted() => people = PasserBy.FindStanding();

    protected override void LateInFrame()
    {
        if (!body.IsAlive())
            return;
        var leader = IsAlong ? Tarv.Game.GetPlayer().Alive()?.Transform : null;
        body.Active = leader != null;
        if (leader == null)
        {
            steps.Clear();
            return;
        }
        if (Clock.Delta <= 0)
            return;
        var (own, from) = (body.Transform, body.Transform.Position);
        var turn = own.Rotation;
        var looks = Tarv.Battle.BattleArena.Alive() is { } arena ? LookOn(arena.Transform) : GoAlong(leader);
        var way = own.Position - from;
        // The companion faces his walking direction only while he is fast enough. Otherwise he would turn for each slow step aside.
        looksAhead = way.Length() > (looksAhead ? LookAlongSpeed : LookAheadSpeed) * Clock.Delta;
        own.Rotation = Turned(turn, looksAhead ? way : looks);
    }

    /// <summary>
    /// Leads the companion out of the ring in which the player fights alone. Returns the direction to
    /// the ring, since the companion watches the fight.
    /// </summary>
    private Vector3 LookOn(Transform ring)
    {
        var way = (Transform.Position - ring.Position) with { Y = 0 };
        // He leaves to the side if he can. The camera is behind the player, and the companion would fill the screen there.
        var aside = ring.Right * (Vector3.Dot(body!.Transform.Position - ring.Position, ring.Right) < 0 ? -RingDistance : RingDistance);
        var place = IsFree(Transform.Position, ring.Position + aside) ? ring.Position + aside : ring.Position + Maths.Normalize(way) * RingDistance;
        Transform.Position = Maths.MoveTowards(Transform.Position, place with { Y = Transform.Position.Y }, RunSpeed * Clock.Delta);
        return -way;
    }

    /// <summary>
    /// Moves the companion along with the player. Returns the direction in which the companion looks
    /// while he stands: the same as the player's.
    /// </summary>
    private Vector3 GoAlong(Transform leader)
    {
        if (steps.Count == 0 || Vector3.Distance(Transform.Position, leader.Position) > MaxDistance)
            Join(leader);
        var own = body!.Transform.Position;
        if (leader.Position != lastLeader)
            LetPass(leader, Maths.Normalize((leader.Position - lastLeader) with { Y = 0 }), own);
        lastLeader = leader.Position;
        var last = Transform.Position;
        var walks = Follow(leader);
        // The figure is a child of this object, and would swing round the player whenever this object turns.
        body.Transform.Position = own;
        if (Camera.Main is { } camera)
            StandAside(new(leader.Position, leader.Forward, camera.ViewportToWorld(default), ClearView.FindEye(camera), Tarv.Control.InEvent), walks, (Transform.Position - last) / Clock.Delta);
        return leader.Forward;
    }

    /// <summary>
    /// Keeps the companion beside the player's path until the player has passed him. Otherwise, he would cross that path to get behind the
    /// player.
    /// </summary>
    /// <param name="way">The direction in which the player walks.</param>
    /// <param name="own">Where the companion stands.</param>
    private void LetPass(Transform leader, Vector3 way, Vector3 own)
    {
        var ahead = Vector3.Dot(own - leader.Position, way);
        var abreast = leader.Position + way * MathF.Min(ahead, 0);
        if (ahead < -behind || !IsFree(abreast, own) || !IsFree(leader.Position, abreast))
            return;
        Transform.SetPlace(abreast, Maths.LookRotation(way, Vector3.UnitY));
        steps.Clear();
        steps.Add(leader.Position);
    }

    private void Join(Transform leader)
    {
        Transform.SetPlace(leader.Position - leader.Forward * behind, leader.Rotation);
        body!.Transform.LocalPosition = new(side * PathOffset, 0, 0);
        steps.Clear();
        steps.Add(leader.Position);
        (place, velocity) = (leader.Position, default);
    }

    /// <summary>Moves this object along the player's path if the player is far enough ahead. Returns whether he is.</summary>
    private bool Follow(Transform leader)
    {
        // Adds several steps if necessary, since a running player takes more than one in a long frame.
        while (Vector3.Distance(steps[^1], leader.Position) >= PathStep)
            steps.Add(Maths.MoveTowards(steps[^1], leader.Position, PathStep));
        if (Vector3.Distance(Transform.Position, leader.Position) < behind && IsFree(Transform.Position, leader.Position))
            steps.RemoveRange(0, steps.Count - 1);
        var ahead = Vector3.Distance(Transform.Position, steps[0]) + (steps.Count - 1) * PathStep + Vector3.Distance(steps[^1], leader.Position) - behind;
        follows = ahead > (follows ? StopLag : StartLag);
        if (follows)
            Walk(MathF.Min(ahead, Math.Clamp(ahead * FollowRate, MinSpeed, RunSpeed) * Clock.Delta));
        return follows;
    }

    /// <param name="way">How far to move this object along the player's path, in metres.</param>
    private void Walk(float way)
    {
        while (way > 0 && steps.Count > 1)
        {
            var to = steps[0] - Transform.Position;
            if (to.Length() > way)
            {
                Transform.Position += Vector3.Normalize(to) * way;
                Transform.Rotation = Turned(Transform.Rotation, to);
                return;
            }
            Transform.Position = steps[0];
            way -= to.Length();
            steps.RemoveAt(0);
        }
    }

    private static Quaternion Turned(Quaternion from, Vector3 way)
    {
        var to = Maths.FromEuler(new(0, MathF.Atan2(way.X, way.Z) * Maths.ToDegrees, 0));
        return Maths.RotateTowards(from, Quaternion.Slerp(from, to, MathF.Min(1, Clock.Delta * 8)), MaxTurnSpeed * Clock.Delta);
    }

    /// <summary>
    /// Moves the companion to his place beside the player's path. While the player stands still,
    /// the companion moves only if he is in the way.
    /// </summary>
    /// <param name="along">The velocity with which the companion follows the player's path, in metres per
    /// second. His steps to the side are added to it.</param>
    private void StandAside(Outlook outlook, bool walks, Vector3 along)
    {
        if (walks || outlook.IsBlockedBy(place))
            place = FindPlace(outlook);
        var own = body!.Transform;
        var left = place with { Y = Transform.Position.Y } - own.Position;
        var steps = Maths.MoveTowards(default, left * ApproachRate, SidestepSpeed);
        // At a very low speed, the animation can't show steps, and the companion's feet would slide.
        if (!walks && steps.Length() < MinSpeed)
            steps = left.Length() < StopDistance ? default : Vector3.Normalize(left) * MinSpeed;
        velocity = Maths.MoveTowards(velocity, along + steps, MaxAcceleration * Clock.Delta);
        var next = own.Position + velocity * Clock.Delta;
        foreach (var one in people)
            if (one.IsAlive() && one.IsActiveAndEnabled)
                next = KeepClear(next, one.Transform.Position);
        own.Position = KeepClear(next, outlook.Player);
    }

    /// <summary>
    /// Returns the place, moved out of another person's body if necessary. People can't always get out of the way of a runner in time.
    /// </summary>
    private static Vector3 KeepClear(Vector3 place, Vector3 other)
    {
        var way = (place - other) with { Y = 0 };
        return way.Length() < MinSpacing ? (other + Maths.Normalize(way) * MinSpacing) with { Y = place.Y } : place;
    }

    /// <summary>
    /// Returns the companion's best place near the player. If there is no room beside the player's
    /// path, the companion walks on the path itself.
    /// </summary>
    private Vector3 FindPlace(Outlook outlook)
    {
        var own = body!.Transform.Position;
        // If the player has turned round, the companion is now on the player's other side, and stays there instead of walking across.
        if (Vector3.Dot(own - Transform.Position, Transform.Right) * side < -HalfWidth)
            side = -side;
        var (room, other) = (Room(side), Room(-side));
        // The companion moves to the other side of the player's path if something is in the way on his own side.
        if (room < MinRoom && other > room)
        {
            side = -side;
            (room, other) = (other, room);
        }
        var found = Transform.Position + Transform.Right * (side * room);
        var least = outlook.Way(own, found);
        if (least < Outlook.CrossingPenalty)
            return found;
        var there = Transform.Position - Transform.Right * (side * other);
        if (other > MinRoom && outlook.Way(own, there) is var across && across < least)
        {
            found = there;
            least = across;
            side = -side;
        }
        SearchAround(NearDistance);
        if (float.IsPositiveInfinity(least))
            SearchAround(FarDistance);
        return found;

        void SearchAround(float away)
        {
            for (var turn = 0; turn < 360; turn += 15)
            {
                var place = outlook.Player + Vector3.Transform(Vector3.UnitZ * away, Maths.AngleAxis(turn, Vector3.UnitY));
                if (outlook.Way(own, place) is var way && way < least && IsFree(Transform.Position, place) && IsFree(own, place))
                    (found, least) = (place, way);
            }
        }
    }

    /// <summary>
    /// Returns how far from the player's path the companion can walk on one side, in metres; at most <see cref="PathOffset"/>.
    /// <paramref name="side"/> is 1 for the right side, −1 for the left.
    /// </summary>
    private float Room(int side)
    {
        var (room, way) = (PathOffset, Transform.Right * side);
        for (var ahead = -1; ahead <= 6; ahead++)
        {
            var from = Transform.Position + Transform.Forward * (ahead * HalfWidth);
            if (IsBarred(from, from + way * (PathOffset + HalfWidth), out var hit))
                room = MathF.Min(room, MathF.Max(0, hit.Distance - HalfWidth));
        }
        return room;
    }

    /// <summary>Returns whether the companion has enough room to walk from one point to another, and to stand there.</summary>
    private static bool IsFree(Vector3 from, Vector3 to)
    {
        var ahead = Maths.Normalize((to - from) with { Y = 0 }) * HalfWidth;
        var elbow = new Vector3(ahead.Z, 0, -ahead.X);
        return !IsBarred(from + elbow, to + ahead + elbow, out _) && !IsBarred(from - elbow, to + ahead - elbow, out _);
    }

    private static bool IsBarred(Vector3 from, Vector3 to, out RayHit hit)
    {
        var knees = new Vector3(0, 0.6f, 0);
        return Physics.CastLine(from + knees, to + knees, out hit, ~(1 << PlayerLayer));
    }
}

/// <summary>
/// The areas that other people have to leave free: the player's path, and the camera's view of
/// the player and of the person in front of him.
/// </summary>
/// <param name="Lens">The position from which the image was last drawn. If walls leave the camera too little room, this is
/// nearer to the player than the camera's own position.</param>
/// <param name="IsTalk">Whether the player and the person in front of him are talking. Nobody else should
/// then be visible behind or between them.</param>
internal readonly record struct Outlook(Vector3 Player, Vector3 Ahead, Vector3 Eye, Vector3 Lens, bool IsTalk)
{
    /// <summary>
    /// A path that crosses the camera's line of sight counts as longer by this distance, in metres, so that people prefer a detour.
    /// </summary>
    public const float CrossingPenalty = 3;

    /// <summary>How far bystanders stay from the player, from his path, and from the line between him and the camera, in metres.</summary>
    private const float BystanderDistance = 0.6f;

    /// <summary>
    /// Minimum distance between other people and the lens, in metres. Half a metre nearer, <see cref="OccluderFade"/> would make them
    /// invisible.
    /// </summary>
    private const float LensDistance = 2.1f;

    /// <summary>Minimum distance of people in the background from the line between the camera and a speaker, in metres.</summary>
    private const float SpeakerDistance = 1;

    /// <summary>Distance between two people who talk, in metres.</summary>
    private const float TalkDistance = 1.35f;

    /// <summary>Returns whether somebody who stands at this place would be in the way, for example on the player's path.</summary>
    public bool IsBlockedBy(Vector3 place)
    {
        var (him, other) = ((place - Player) with { Y = 0 }, Player + Ahead * TalkDistance);
        return him.Length() < BystanderDistance || ((place - Lens) with { Y = 0 }).Length() < LensDistance
            || IsOn(him, Eye - Player) || IsOn(place - other, Eye - other) || IsOn(him, Ahead)
            || IsTalk && IsSeenBehind(place);
    }

    /// <summary>Returns whether somebody at this place would be visible behind or between the two people who talk.</summary>
    public bool IsSeenBehind(Vector3 place)
    {
        var (way, player, other) = (place - Eye, (Player - Eye) with { Y = 0 }, (Player + Ahead * TalkDistance - Eye) with { Y = 0 });
        var (one, two) = (Beside(way, Maths.Normalize(player)), Beside(way, Maths.Normalize(other)));
        return Vector3.Dot(way, player + other) > 0 && (one * two < 0 || MathF.Min(MathF.Abs(one), MathF.Abs(two)) < SpeakerDistance);
    }

    /// <summary>
    /// Returns the cost of a path: its length in metres, plus <see cref="CrossingPenalty"/> if it crosses the camera's line of sight.
    /// Infinity if somebody at the path's end would be in the way.
    /// </summary>
    public float Way(Vector3 from, Vector3 to)
    {
        if (IsBlockedBy(to))
            return float.PositiveInfinity;
        var (begins, ends, sight) = (from - Player, to - Player, Eye - Player);
        var crosses = Beside(begins, sight) * Beside(ends, sight) < 0 && (Vector3.Dot(begins, sight) > 0 || Vector3.Dot(ends, sight) > 0);
        return Vector3.Distance(from, to) + (crosses ? CrossingPenalty : 0);
    }

    private static bool IsOn(Vector3 place, Vector3 way) =>
        Vector3.Dot(place, way) > 0 && MathF.Abs(Beside(place, Maths.Normalize(way with { Y = 0 }))) < BystanderDistance;

    /// <summary>Returns how far a place is to the right of a line through the origin; negative to the left.</summary>
    /// <param name="way">The line's direction. The result is in metres only if this vector has a length of 1.</param>
    private static float Beside(Vector3 place, Vector3 way) => place.X * way.Z - place.Z * way.X;
}
