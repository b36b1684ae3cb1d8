using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>On a fighter who has companions: while he stands or walks he keeps so far from them that his blade doesn't meet theirs.</summary>
public class Elbowroom : Script
{
    /// <summary>Metres between their middles.</summary>
    public float distance = 1.2f;

    /// <summary>Metres per second.</summary>
    public float speed = 1.2f;

    private List<Elbowroom> others = [];

    protected override void WhenStarted() => others = World.Current.FindAll<Elbowroom>().FindAll(other => other != this);

    protected override void EveryFrame()
    {
        if (!IsFree)
            return;
        foreach (var other in others)
            if (other.IsAlive() && other.Stands)
                Leave(other.Transform.Position);
    }

    private void Leave(Vector3 place)
    {
        var way = (Transform.Position - place) with { Y = 0 };
        var missing = distance - way.Length();
        if (missing > 0)
            WorldObject.Get<CharacterMover>()?.Move(Maths.Normalize(way) * MathF.Min(missing, speed * Clock.Delta));
    }

    private bool IsFree => WorldObject.Get<StateAnimator>() is { } animator && animator.IsInState("Targeted")
        && ComponentHelper.GetCombatant(WorldObject) is { Status.StopMovement: false };

    /// <summary>Nobody makes room for who lies on the ground.</summary>
    private bool Stands => ComponentHelper.GetCombatant(WorldObject) is { Dead: false };
}
