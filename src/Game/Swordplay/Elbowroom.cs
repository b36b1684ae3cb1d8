using System;
using System.Collections.Generic;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>Attached to each fighter of a group: keeps them from striking at the same time, or through each other.</summary>
public class Elbowroom : Script
{
    /// <summary>Minimum distance to a companion, between their centres, in metres.</summary>
    public float distance = 1.2f;

    /// <summary>
    /// Minimum angle between two companions as their opponent sees them, in degrees. Applies only while one of them is near the opponent.
    /// </summary>
    public float spread = 67;

    /// <summary>How fast the fighter makes room for his companions, in metres per second.</summary>
    public float speed = 1.8f;

    /// <summary>
    /// Distance that the fighter keeps from the opponent while a companion strikes, in metres. This
    /// leaves room for an opponent who steps aside.
    /// </summary>
    public float aloof = 2.2f;

    /// <summary>
    /// A companion is in the fighter's way if he is nearer than <see cref="LineDistance"/> to the line between the fighter and the
    /// opponent. Two companions spread out if one of them is nearer than <see cref="SpreadDistance"/> to their opponent. Both in metres.
    /// </summary>
    private const float LineDistance = 0.5f, SpreadDistance = 2;

    /// <summary>Minimum length of a leap back, in metres. If a shorter one would be enough, the fighter stays where he is.</summary>
    private const float MinLeap = 0.3f;

    /// <summary>
    /// When another fighter begins a blow, this is the chance that a companion strikes no blow for the next
    /// <see cref="YieldTime"/> seconds, from 0 to 1.
    /// </summary>
    private const float YieldChance = 0.5f;

    /// <summary>How long a companion leaves all blows to the other fighters, in seconds. He strikes earlier if the others die.</summary>
    private const float YieldTime = 5;

    /// <summary>
    /// Maximum angle between two companions as their opponent sees them, in degrees. With a wider
    /// angle, one of them would leave the screen.
    /// </summary>
    private const float MaxSpread = 100;

    private List<Elbowroom> others = [];

    /// <summary>How the fighter should walk to make room for his companions, in metres per second. <see cref="FighterMovement"/> moves him.</summary>
    public Vector3 Room { get; private set; }

    /// <summary>The time until which the fighter leaves all blows to his companions.</summary>
    private float yieldsUntil;

    /// <summary>Whether the fighter is keeping away from the opponent because a companion strikes.</summary>
    private bool standsBack;

    protected override void WhenStarted() => others = World.Current.FindAll<Elbowroom>().FindAll(other => other != this);

    protected override void EveryFrame()
    {
        Room = Vector3.Zero;
        if (ComponentHelper.GetCombatant(WorldObject) is not { Dead: false, Battle.InBattle: true } fighter
            || WorldObject.Get<LookUpEnemysCS>()?.enemyCombatant?.SpawnedObject.Alive() is not { } opponent)
            return;
        var (waits, strikes, isFree) = (false, false, !fighter.Status.StopMovement && WorldObject.Get<StateAnimator>()?.IsInState("Targeted") == true);
        foreach (var other in others)
        {
            // Nobody makes room for the dead.
            if (!other.IsAlive() || ComponentHelper.GetCombatant(other.WorldObject) is not { Dead: false, Status: var status })
                continue;
            var (own, its) = (From(opponent, this), From(opponent, other));
            strikes |= status.IsEffectSet((int)StatusEffectID.Committed);
            // The fighter waits while a companion strikes, since the opponent couldn't answer two blows at once. He also waits while a
            // companion is open after a failed blow, so that the opponent has time to use this opening.
            waits |= strikes || Clock.Now < yieldsUntil || status.IsEffectSet((int)StatusEffectID.Open) || IsBetween(own, its);
            if (isFree)
                GiveWay(own, its);
        }
        if (strikes != standsBack)
        {
            standsBack = strikes;
            fighter.MoveAI.Alive()?.blocked = strikes;
        }
        if (strikes && isFree && aloof - From(opponent, this).Length() is > MinLeap and var missing)
            WorldObject.Get<FightingSteps>()?.Stride(new(0, 0, -missing));
        fighter.Put(StatusEffectID.Waiting, waits);
    }

    /// <summary>
    /// Called when the fighter begins a blow. Makes his companions wait immediately, since one of
    /// them could begin a blow in the same frame.
    /// </summary>
    public void BeginBlow()
    {
        foreach (var other in others)
            if (other.IsAlive() && ComponentHelper.GetCombatant(other.WorldObject) is { Dead: false } fighter)
            {
                fighter.Put(StatusEffectID.Waiting, true);
                // Chance decides whether a companion also leaves the next blows to this fighter. If they always took turns, the player
                // would know who strikes next, and could guard without watching them.
                if (Chance.Share < YieldChance)
                    other.yieldsUntil = Clock.Now + YieldTime;
            }
    }

    private static Vector3 From(WorldObject opponent, Elbowroom fighter) => (fighter.Transform.Position - opponent.Transform.Position) with { Y = 0 };

    private static bool IsBetween(Vector3 own, Vector3 its) =>
        Vector3.Dot(Maths.Normalize(own), its) is > 0 and var ahead && ahead < own.Length() && its.LengthSquared() - ahead * ahead < LineDistance * LineDistance;

    private void GiveWay(Vector3 own, Vector3 its)
    {
        var apart = own - its;
        // The direction in which the fighter goes round his opponent, away from his companion.
        var aside = new Vector3(-own.Z, 0, own.X) * (Vector3.Dot(new(-own.Z, 0, own.X), its) > 0 ? -1 : 1);
        var angle = Maths.Angle(own, its);
        var hidden = MathF.Min(own.Length(), its.Length()) < SpreadDistance ? (Math.Clamp(angle, spread, MaxSpread) - angle) * Maths.ToRadians : 0;
        var way = Maths.Normalize(apart) * MathF.Max(0, distance - apart.Length()) + aside * hidden;
        Room += FighterMovement.Approach(way, speed);
    }
}
