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

    private readonly List<Vector3> steps = [];

    private static bool IsAlong => Tarv.Initialized && Tarv.Game.Variables.GetBool("hasCompanion")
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
        if (steps.Count == 0 || Vector3.Distance(Transform.Position, leader.Position) > Lost)
            Join(leader);
        if (Vector3.Distance(steps[^1], leader.Position) >= Step)
            steps.Add(leader.Position);
        var ahead = steps.Count * Step - behind;
        if (ahead > 0)
            Walk(MathF.Min(ahead * 4, 5.5f) * Clock.Delta);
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
