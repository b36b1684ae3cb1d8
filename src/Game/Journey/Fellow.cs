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

    /// <summary>Metres beside the player's steps, and from the line of sight to him: nearer than that the companion would hide him.</summary>
    private const float Aside = 1, Hides = 0.6f;

    /// <summary>Metres from his middle to his elbow, and the room beside the steps that is worth a change of sides.</summary>
    private const float Width = 0.3f, Enough = 0.6f;

    /// <summary>The layer of the player, who is no obstacle.</summary>
    private const int Players = 14;

    /// <summary>Metres from the middle of a ring, where nobody fights any more.</summary>
    private const float Outside = 8;

    private readonly List<Vector3> steps = [];
    private float side = Aside;

    private static bool IsAlong => Tarv.Initialized && Tarv.Game.Variables.GetBool(GameVariables.HasCompanion)
        && Tarv.Game.ActiveGroup.GetMember((int)CombatantID.Companion)?.SpawnedObject.IsAlive() != true;

    protected override void LateInFrame()
    {
        var leader = IsAlong ? Tarv.Game.GetPlayer().Alive()?.Transform : null;
        body.Alive()?.Active = leader != null;
        if (leader == null)
        {
            steps.Clear();
            return;
        }
        if (Tarv.Battle.BattleArena.Alive() is { } arena)
        {
            LookOn(arena.Transform.Position);
            return;
        }
        if (steps.Count == 0 || Vector3.Distance(Transform.Position, leader.Position) > Lost)
            Join(leader);
        // A runner makes several in a long frame.
        while (Vector3.Distance(steps[^1], leader.Position) >= Step)
            steps.Add(Maths.MoveTowards(steps[^1], leader.Position, Step));
        var ahead = steps.Count * Step - behind;
        if (ahead > 0)
            Walk(MathF.Min(ahead * 4, 5.5f) * Clock.Delta);
        ClearView(leader);
    }

    /// <summary>From beside the ring in which the player fights alone.</summary>
    private void LookOn(Vector3 ring)
    {
        var way = (Transform.Position - ring) with { Y = 0 };
        var place = ring + Maths.Normalize(way) * Outside;
        var (isThere, speed) = (Vector3.Distance(Transform.Position, place) < 0.1f, 5.5f * Clock.Delta);
        Transform.Position = Maths.MoveTowards(Transform.Position, place, speed);
        Face(isThere ? -way : way);
    }

    /// <summary>
    /// He changes sides when he stands between the camera and the player, or before a stall, a wall or somebody. Where there is no room at all
    /// he goes in the player's own steps.
    /// </summary>
    private void ClearView(Transform leader)
    {
        if (!body.IsAlive() || Camera.Main is not { } camera)
            return;
        var sight = Maths.Normalize((camera.Transform.Position - leader.Position) with { Y = 0 });
        var (room, other) = (Room(side), Room(-side));
        if (FromSight(side) < Hides && FromSight(-side) > Hides && other > Enough || room < Enough && other > room)
            (side, room) = (-side, other);
        body.Transform.LocalPosition = Maths.MoveTowards(body.Transform.LocalPosition, new(MathF.Sign(side) * room, 0, 0), 2.5f * Clock.Delta);

        float FromSight(float side)
        {
            var way = Transform.Position + Transform.Right * side - leader.Position;
            return MathF.Abs(way.X * sight.Z - way.Z * sight.X);
        }
    }

    /// <summary>Free metres beside the player's steps, up to where he likes to go.</summary>
    private float Room(float side)
    {
        const float knees = 0.6f;
        var (room, way) = (Aside, Transform.Right * MathF.Sign(side));
        for (var ahead = -1; ahead <= 3; ahead++)
        {
            var from = Transform.Position + new Vector3(0, knees, 0) + Transform.Forward * (ahead * Width);
            if (Physics.CastLine(from, from + way * (Aside + Width), out var hit, ~(1 << Players)))
                room = MathF.Min(room, MathF.Max(0, hit.Distance - Width));
        }
        return room;
    }

    private void Join(Transform leader)
    {
        Transform.SetPlace(leader.Position - leader.Forward * behind, leader.Rotation);
        steps.Clear();
        steps.Add(leader.Position);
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
                Face(to);
                return;
            }
            (Transform.Position, way) = (steps[0], way - to.Length());
            steps.RemoveAt(0);
        }
    }

    private void Face(Vector3 way)
    {
        var turn = MathF.Atan2(way.X, way.Z) * Maths.ToDegrees;
        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Maths.FromEuler(new(0, turn, 0)), MathF.Min(1, Clock.Delta * 8));
    }
}
