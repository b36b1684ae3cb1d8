using System;
using System.Collections.Generic;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// On a fighter who has companions: one of them strikes at a time, and none through another. While he stands or walks he keeps so
/// far from them that his blade doesn't meet theirs, and so far aside that nobody hides behind them.
/// </summary>
public class Elbowroom : Script
{
    /// <summary>Metres between their middles.</summary>
    public float distance = 1.2f;

    /// <summary>Degrees between them, as their opponent sees them once one of them has come near him.</summary>
    public float spread = 67;

    /// <summary>Metres per second.</summary>
    public float speed = 1.8f;

    /// <summary>Metres to an opponent at whom another strikes: who steps aside from that doesn't run into him.</summary>
    public float aloof = 2.2f;

    /// <summary>Metres from his blade's way to the middle of who is struck by it, and within which somebody is near.</summary>
    private const float Way = 0.5f, Near = 2;

    /// <summary>Metres for which nobody leaps.</summary>
    private const float Gap = 0.3f;

    /// <summary>How often a fighter lets the companion who strikes have the next blow as well, from 0 to 1.</summary>
    private const float Yields = 0.5f;

    /// <summary>How long he then begins no blow of his own, in seconds. A companion's death ends that.</summary>
    private const float YieldsFor = 5;

    /// <summary>Degrees between them beyond which one of them would leave the picture.</summary>
    private const float Widest = 100;

    /// <summary>How quickly he reaches that speed and loses it, as its share per second.</summary>
    private const float Eases = 5;

    private List<Elbowroom> others = [];

    /// <summary>The speed at which he makes room now, in metres per second.</summary>
    private float pace;

    /// <summary>Time until which he leaves the blows to his companions.</summary>
    private float yieldsUntil;

    /// <summary>He leaves the one who strikes room, and doesn't walk in.</summary>
    private bool standsBack;

    protected override void WhenStarted() => others = World.Current.FindAll<Elbowroom>().FindAll(other => other != this);

    protected override void EveryFrame()
    {
        if (ComponentHelper.GetCombatant(WorldObject) is not { Dead: false, Battle.InBattle: true } fighter
            || WorldObject.Get<LookUpEnemysCS>()?.enemyCombatant?.SpawnedObject.Alive() is not { } opponent)
            return;
        var (waits, strikes, isFree) = (false, false, !fighter.Status.StopMovement && WorldObject.Get<StateAnimator>()?.IsInState("Targeted") == true);
        foreach (var other in others)
        {
            // Nobody makes room for who lies on the ground.
            if (!other.IsAlive() || ComponentHelper.GetCombatant(other.WorldObject) is not { Dead: false, Status: var status })
                continue;
            var (own, its) = (From(opponent, this), From(opponent, other));
            strikes |= status.IsEffectSet((int)StatusEffectID.Committed);
            // Nobody could answer both at once, nor use an opening while the other strikes.
            waits |= strikes || Clock.Now < yieldsUntil || status.IsEffectSet((int)StatusEffectID.Open) || IsBetween(own, its);
            if (isFree)
                GiveWay(own, its);
        }
        if (strikes != standsBack)
        {
            standsBack = strikes;
            fighter.MoveAI.Alive()?.blocked = strikes;
        }
        if (strikes && isFree && aloof - From(opponent, this).Length() is > Gap and var missing)
            WorldObject.Get<FightingSteps>()?.Stride(new(0, 0, -missing));
        fighter.Put(StatusEffectID.Waiting, waits);
    }

    /// <summary>Keeps his companions from striking at once, since one of them may begin within the same frame.</summary>
    public void BeginBlow()
    {
        foreach (var other in others)
            if (other.IsAlive() && ComponentHelper.GetCombatant(other.WorldObject) is { Dead: false } fighter)
            {
                fighter.Put(StatusEffectID.Waiting, true);
                // If they always struck by turns, the player could answer without looking.
                if (Chance.Share < Yields)
                    other.yieldsUntil = Clock.Now + YieldsFor;
            }
    }

    private static Vector3 From(WorldObject opponent, Elbowroom fighter) => (fighter.Transform.Position - opponent.Transform.Position) with { Y = 0 };

    private static bool IsBetween(Vector3 own, Vector3 its) =>
        Vector3.Dot(Maths.Normalize(own), its) is > 0 and var ahead && ahead < own.Length() && its.LengthSquared() - ahead * ahead < Way * Way;

    private void GiveWay(Vector3 own, Vector3 its)
    {
        var apart = own - its;
        // Round the opponent, by the shorter way.
        var aside = new Vector3(-own.Z, 0, own.X) * (Vector3.Dot(new(-own.Z, 0, own.X), its) > 0 ? -1 : 1);
        var angle = Maths.Angle(own, its);
        var hidden = MathF.Min(own.Length(), its.Length()) < Near ? (Math.Clamp(angle, spread, Widest) - angle) * Maths.ToRadians : 0;
        var way = Maths.Normalize(apart) * MathF.Max(0, distance - apart.Length()) + aside * hidden;
        // He begins and ends gently, or his feet would slide.
        pace = Maths.MoveTowards(pace, MathF.Min(speed, way.Length() * Eases), speed * Eases * Clock.Delta);
        if (way != Vector3.Zero)
            WorldObject.Get<CharacterMover>()?.Move(way * MathF.Min(1, pace * Clock.Delta / way.Length()));
    }
}
