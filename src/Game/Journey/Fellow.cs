using System;
using System.Collections.Generic;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>The companion where one walks: he goes in the player's steps. In a fight his fighter takes his place.</summary>
public class Fellow : Script
{
    public WorldObject? body;

    /// <summary>Metres that he leaves between himself and the player.</summary>
    public float behind = 1.2f;

    /// <summary>Metres between two steps that he remembers, and from which on he has lost the player.</summary>
    private const float Step = 0.15f, Lost = 9;

    /// <summary>Metres beside the player's steps where he likes to go, and round the player where he steps out of the way.</summary>
    private const float Aside = 1, Near = 1.3f, Far = 2;

    /// <summary>Metres from his middle to his elbow, and the room beside the steps that is worth a change of sides.</summary>
    private const float Width = 0.3f, Enough = 0.6f;

    /// <summary>Metres between the middles of two who stand side by side.</summary>
    private const float Bodies = 0.6f;

    /// <summary>Metres a second, at a run and while he steps aside.</summary>
    private const float Runs = 5.5f, StepsAside = 3.5f;

    /// <summary>How much faster or slower he gets within a second, in metres a second. Without it his feet leap.</summary>
    private const float Eases = 30;

    /// <summary>How quickly he reaches his place: at 6 he has gone most of the way in half a second.</summary>
    private const float Haste = 6;

    /// <summary>Metres a second below which he rather stands still, and metres from his place beside the steps where he is there.</summary>
    private const float Creeps = 0.8f, Close = 0.05f;

    /// <summary>
    /// Metres that a player who hardly moves gets ahead before he follows, and that are left when he stops again. If he followed each
    /// hand's breadth he would slide, because that is no step.
    /// </summary>
    private const float Ahead = 0.4f, CaughtUp = 0.05f;

    /// <summary>Maximum speed of a turn, in degrees a second.</summary>
    private const float Turns = 480;

    /// <summary>Metres a second from which on he looks where he goes, and below which he looks where the player does again.</summary>
    private const float SetsOut = 2.5f, Stops = 1.2f;

    /// <summary>The layer of the player, who is no obstacle.</summary>
    private const int Players = 14;

    /// <summary>Metres from the middle of a ring, where nobody fights any more.</summary>
    private const float Outside = 8;

    private readonly List<Vector3> steps = [];

    /// <summary>People who stay where they are.</summary>
    private List<Glance> people = [];

    /// <summary>Where he stands or is about to stand.</summary>
    private Vector3 place;

    /// <summary>Where the player was in the last frame.</summary>
    private Vector3 lastLeader;

    /// <summary>Metres a second.</summary>
    private Vector3 velocity;

    /// <summary>Whether he walks in the player's steps.</summary>
    private bool follows;

    /// <summary>Whether he looks where he goes.</summary>
    private bool looksAhead;

    /// <summary>Of the player's steps: 1 is their right.</summary>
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
        var looks = Tarv.Battle.BattleArena.Alive() is { } arena ? LookOn(arena.Transform.Position) : GoAlong(leader);
        var way = own.Position - from;
        // A few steps to the side aren't worth a turn, and he would turn back right after them.
        looksAhead = way.Length() > (looksAhead ? Stops : SetsOut) * Clock.Delta;
        own.Rotation = Turned(turn, looksAhead ? way : looks);
    }

    /// <summary>From beside the ring in which the player fights alone. Answers where he looks.</summary>
    private Vector3 LookOn(Vector3 ring)
    {
        var way = (Transform.Position - ring) with { Y = 0 };
        Transform.Position = Maths.MoveTowards(Transform.Position, ring + Maths.Normalize(way) * Outside, Runs * Clock.Delta);
        return -way;
    }

    /// <summary>Answers where he looks while he stands: where the player does.</summary>
    private Vector3 GoAlong(Transform leader)
    {
        if (steps.Count == 0 || Vector3.Distance(Transform.Position, leader.Position) > Lost)
            Join(leader);
        var own = body!.Transform.Position;
        if (leader.Position != lastLeader)
            LetPass(leader, Maths.Normalize((leader.Position - lastLeader) with { Y = 0 }), own);
        lastLeader = leader.Position;
        var last = Transform.Position;
        var walks = Follow(leader);
        // The object turns with the steps, and would swing him round the player.
        body.Transform.Position = own;
        if (Camera.Main is { } camera)
            StandAside(new(leader.Position, leader.Forward, camera.ViewportToWorld(default), ShoulderLook.FindEye(camera), Tarv.Control.InEvent), walks, (Transform.Position - last) / Clock.Delta);
        return leader.Forward;
    }

    /// <summary>
    /// Lets the player pass before the companion follows. On the player's earlier steps, which may lead round a corner, the
    /// companion would run across the player's way.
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
        body!.Transform.LocalPosition = new(side * Aside, 0, 0);
        steps.Clear();
        steps.Add(leader.Position);
        (place, velocity) = (leader.Position, default);
    }

    /// <summary>In the player's steps. He waits for who comes back to him, and doesn't walk there and back himself. Answers whether he walks.</summary>
    private bool Follow(Transform leader)
    {
        // A runner makes several in a long frame.
        while (Vector3.Distance(steps[^1], leader.Position) >= Step)
            steps.Add(Maths.MoveTowards(steps[^1], leader.Position, Step));
        if (Vector3.Distance(Transform.Position, leader.Position) < behind && IsFree(Transform.Position, leader.Position))
            steps.RemoveRange(0, steps.Count - 1);
        var ahead = Vector3.Distance(Transform.Position, steps[0]) + (steps.Count - 1) * Step + Vector3.Distance(steps[^1], leader.Position) - behind;
        follows = ahead > (follows ? CaughtUp : Ahead);
        if (follows)
            Walk(Math.Clamp(ahead * 4, Creeps, Runs) * Clock.Delta);
        return follows;
    }

    /// <param name="way">Metres.</param>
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
        return Maths.RotateTowards(from, Quaternion.Slerp(from, to, MathF.Min(1, Clock.Delta * 8)), Turns * Clock.Delta);
    }

    /// <summary>
    /// Beside the player's steps, or where he would hide him there, at the nearest free place round him. While the player stands he does, too.
    /// </summary>
    /// <param name="along">His velocity in the player's steps, in metres a second.</param>
    private void StandAside(Outlook outlook, bool walks, Vector3 along)
    {
        if (walks || outlook.IsBlockedBy(place))
            place = FindPlace(outlook);
        var own = body!.Transform;
        var left = place with { Y = Transform.Position.Y } - own.Position;
        var steps = Maths.MoveTowards(default, left * Haste, StepsAside);
        // Feet can't show how somebody creeps, and would slide.
        if (!walks && steps.Length() < Creeps)
            steps = left.Length() < Close ? default : Vector3.Normalize(left) * Creeps;
        velocity = Maths.MoveTowards(velocity, along + steps, Eases * Clock.Delta);
        var next = own.Position + velocity * Clock.Delta;
        foreach (var one in people)
            if (one.IsAlive() && one.IsActiveAndEnabled)
                next = KeepClear(next, one.Transform.Position);
        own.Position = KeepClear(next, outlook.Player);
    }

    /// <summary>Returns the nearest place that isn't inside somebody. A runner can't always make way in time.</summary>
    private static Vector3 KeepClear(Vector3 place, Vector3 other)
    {
        var way = (place - other) with { Y = 0 };
        return way.Length() < Bodies ? (other + Maths.Normalize(way) * Bodies) with { Y = place.Y } : place;
    }

    /// <summary>Where there is no room at all he goes in the player's own steps.</summary>
    private Vector3 FindPlace(Outlook outlook)
    {
        var own = body!.Transform.Position;
        // When the player turns back, his right becomes his left, and the companion stays where he is.
        if (Vector3.Dot(own - Transform.Position, Transform.Right) * side < -Width)
            side = -side;
        var (room, other) = (Room(side), Room(-side));
        // Before a stall, a wall or somebody he changes sides.
        if (room < Enough && other > room)
        {
            side = -side;
            (room, other) = (other, room);
        }
        var found = Transform.Position + Transform.Right * (side * room);
        var least = outlook.Way(own, found);
        if (least < Outlook.Crossing)
            return found;
        var there = Transform.Position - Transform.Right * (side * other);
        if (other > Enough && outlook.Way(own, there) is var across && across < least)
        {
            found = there;
            least = across;
            side = -side;
        }
        for (var away = Near; away <= Far; away += Far - Near)
            for (var turn = 0; turn < 360; turn += 15)
            {
                there = outlook.Player + Vector3.Transform(Vector3.UnitZ * away, Maths.AngleAxis(turn, Vector3.UnitY));
                if (outlook.Way(own, there) is var way && way < least && IsFree(Transform.Position, there) && IsFree(own, there))
                    (found, least) = (there, way);
            }
        return found;
    }

    /// <summary>Free metres beside the player's steps, up to where he likes to go.</summary>
    private float Room(int side)
    {
        var (room, way) = (Aside, Transform.Right * side);
        for (var ahead = -1; ahead <= 6; ahead++)
        {
            var from = Transform.Position + Transform.Forward * (ahead * Width);
            if (IsBarred(from, from + way * (Aside + Width), out var hit))
                room = MathF.Min(room, MathF.Max(0, hit.Distance - Width));
        }
        return room;
    }

    /// <summary>He has room on the whole way, and where it ends.</summary>
    private static bool IsFree(Vector3 from, Vector3 to)
    {
        var ahead = Maths.Normalize((to - from) with { Y = 0 }) * Width;
        var elbow = new Vector3(ahead.Z, 0, -ahead.X);
        return !IsBarred(from + elbow, to + ahead + elbow, out _) && !IsBarred(from - elbow, to + ahead - elbow, out _);
    }

    private static bool IsBarred(Vector3 from, Vector3 to, out RayHit hit)
    {
        var knees = new Vector3(0, 0.6f, 0);
        return Physics.CastLine(from + knees, to + knees, out hit, ~(1 << Players));
    }
}

/// <summary>What must stay free of others: the picture of the player and of whom he talks with, and the way before him.</summary>
/// <param name="Lens">Where the picture is taken from, which a wall brings nearer than the camera's own place.</param>
/// <param name="IsTalk">Whether the two talk, so that nobody should stand behind them, either.</param>
internal readonly record struct Outlook(Vector3 Player, Vector3 Ahead, Vector3 Eye, Vector3 Lens, bool IsTalk)
{
    /// <summary>Metres that a way across the line of sight counts more: a detour is better.</summary>
    public const float Crossing = 3;

    /// <summary>Minimum distance from the player, from the line of sight to him and from his way, in metres.</summary>
    private const float Hides = 0.6f;

    /// <summary>Minimum distance from the lens, in metres. <see cref="NearFade"/> shows only half of somebody who stands nearer.</summary>
    private const float Fills = 2.1f;

    /// <summary>Metres beside one of two who talk where somebody behind them still draws the eye.</summary>
    private const float Distracts = 1;

    /// <summary>Metres between two who talk.</summary>
    private const float Talks = 1.35f;

    /// <summary>Whoever stands there hides one of them, is right before the eye, on the player's way, or in him.</summary>
    public bool IsBlockedBy(Vector3 place)
    {
        var (him, other) = ((place - Player) with { Y = 0 }, Player + Ahead * Talks);
        return him.Length() < Hides || ((place - Lens) with { Y = 0 }).Length() < Fills
            || IsOn(him, Eye - Player) || IsOn(place - other, Eye - other) || IsOn(him, Ahead)
            || IsTalk && IsSeenBehind(place);
    }

    /// <summary>Returns whether somebody at a place is seen behind or between the two who talk.</summary>
    public bool IsSeenBehind(Vector3 place)
    {
        var (way, player, other) = (place - Eye, (Player - Eye) with { Y = 0 }, (Player + Ahead * Talks - Eye) with { Y = 0 });
        var (one, two) = (Beside(way, Maths.Normalize(player)), Beside(way, Maths.Normalize(other)));
        return Vector3.Dot(way, player + other) > 0 && (one * two < 0 || MathF.Min(MathF.Abs(one), MathF.Abs(two)) < Distracts);
    }

    /// <summary>Metres, for comparing: infinite to where one is in the way.</summary>
    public float Way(Vector3 from, Vector3 to)
    {
        if (IsBlockedBy(to))
            return float.PositiveInfinity;
        var (begins, ends, sight) = (from - Player, to - Player, Eye - Player);
        var crosses = Beside(begins, sight) * Beside(ends, sight) < 0 && (Vector3.Dot(begins, sight) > 0 || Vector3.Dot(ends, sight) > 0);
        return Vector3.Distance(from, to) + (crosses ? Crossing : 0);
    }

    private static bool IsOn(Vector3 place, Vector3 way) =>
        Vector3.Dot(place, way) > 0 && MathF.Abs(Beside(place, Maths.Normalize(way with { Y = 0 }))) < Hides;

    /// <summary>Metres to the side of a way of one metre.</summary>
    private static float Beside(Vector3 place, Vector3 way) => place.X * way.Z - place.Z * way.X;
}
