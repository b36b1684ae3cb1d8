using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>One way in which a move AI reacts to a combatant who was noticed.</summary>
public abstract class MoveAIReaction : BaseData
{
    /// <summary>The distance within which a position counts as reached, in units.</summary>
    protected const float Arrived = 0.1f;

    /// <summary>
    /// Whether the combatant reacts in this way only within <see cref="range"/> of home, which is usually where the combatant appeared.
    /// </summary>
    public bool useRange;
    public Range? range;

    private Range? HomeRange => useRange ? range : null;

    public bool IsInRange(Vector3 startPosition, Combatant combatant) => HomeRange?.InRange(startPosition, combatant) != false;

    public bool IsOutOfRange(Vector3 startPosition, Combatant combatant) => HomeRange?.OutOfRange(startPosition, combatant) == true;

    protected static bool Holds(Needed needed, MoveCondition[] conditions, Combatant combatant, Combatant target) =>
        needed.Holds(conditions, (combatant, target), static (condition, pair) => condition.IsValid(pair.combatant, pair.target));

    /// <summary>
    /// Returns the position where the combatant stops: at the distance <paramref name="range"/> from the target, on the side
    /// <paramref name="angle"/>. If the angle is null, returns the nearest position within that distance.
    /// </summary>
    protected static Vector3 GetStopPosition(MoveAIComponent moveAI, Range range, float? angle, bool isLocal)
    {
        var own = moveAI.Transform.Position;
        if (moveAI.TargetCombatant is not { } target || target.SpawnedObject.Alive() is not { } body)
            return own;
        if (angle is { } side)
            return range.GetAngledPosition(target, side, isLocal, moveAI.settings!.horizontalPlane);
        var way = own - body.Transform.Position;
        var distance = range.GetRange(target);
        return way.Length() <= distance ? own : body.Transform.Position + Maths.Normalize(way) * distance;
    }

    /// <summary>Makes the combatant react to the target, for example run away. Called every frame while this reaction lasts.</summary>
    public abstract void Use(MoveAIComponent moveAI);
}

/// <summary>Makes a combatant run towards enemies.</summary>
public class MoveAIHunting : MoveAIReaction
{
    /// <summary>Whether the combatant hunts others. Has no effect on combatants who aren't aggressive.</summary>
    [OldName("useHunting")] public bool enabled;

    /// <summary>
    /// Whether the combatant stops at the distance <see cref="stopRange"/> from the target, instead of walking right up to the target.
    /// </summary>
    public bool useStopRange;
    public Range? stopRange;

    /// <summary>
    /// Whether the combatant stops as soon as the target is in range of the next action, instead of at
    /// <see cref="stopRange"/>. Used only if <see cref="useStopRange"/> is true.
    /// </summary>
    public bool useActionStopRange;

    /// <summary>
    /// Whether the combatant approaches the target from the side that <see cref="stopAngle"/> defines.
    /// Used only if <see cref="useStopRange"/> is true.
    /// </summary>
    public bool useStopAngle;

    /// <summary>
    /// Whether <see cref="stopAngle"/> is measured from the direction in which the target looks. Otherwise it is
    /// measured from the world's Z direction (Y in 2D games).
    /// </summary>
    public bool stopAngleLocal;

    /// <summary>
    /// The side from which the combatant approaches the target, in degrees. 0 is the target's front. If <see cref="stopAngleLocal"/> is
    /// false, 0 is the world's Z direction instead (Y in 2D games). Used only if <see cref="useStopAngle"/> is true.
    /// </summary>
    public float stopAngle;

    /// <summary>Whether all entries of <see cref="condition"/> have to be met, or only one.</summary>
    [OldName("huntingNeeded")] public Needed needed = Needed.One;

    /// <summary>Conditions that others have to meet to be hunted; empty to hunt everybody.</summary>
    [OldName("huntingCondition")] public MoveCondition[] condition = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // In older data, both ranges have other names, and can be missing although they are used.
        if (data.Get("useHuntingRange", false))
            (useRange, range) = (true, OlderRange(data, "huntingRange"));
        if (data.Get("useHuntingStopRange", false))
            (useStopRange, stopRange) = (true, OlderRange(data, "huntingStopRange"));
    }

    private static Range OlderRange(DataObject data, string key)
    {
        var range = new Range();
        if (data.GetFile(key) is { } stored)
            range.SetData(stored);
        return range;
    }

    private bool Stops => enabled && useStopRange;

    public bool IsHunting(Combatant combatant, Combatant target) =>
        enabled && combatant.IsAggressive && Holds(needed, condition, combatant, target);

    public Vector3 GetTargetPosition(MoveAIComponent moveAI) => Stops && moveAI.HuntStopRange is { } near
        ? GetStopPosition(moveAI, near, useStopAngle ? stopAngle : null, stopAngleLocal)
        : moveAI.TargetCombatant?.SpawnedObject.Alive()?.Transform.Position ?? moveAI.Transform.Position;

    public bool ReachedTarget(MoveAIComponent moveAI) =>
        !Stops || moveAI.HuntStopRange?.InRange(GetTargetPosition(moveAI), moveAI.combatant, Arrived) != false;

    public override void Use(MoveAIComponent moveAI)
    {
        if (enabled && IsOutOfRange(moveAI.startPosition, moveAI.combatant!))
            moveAI.GoHome();
        else if (Stops && moveAI.HuntStopRange != null && ReachedTarget(moveAI))
        {
            moveAI.targetPosTimeout = -1;
            moveAI.Stop();
        }
        else if (!moveAI.IsTargetLost())
            moveAI.UpdateTargetPosition(force: true);
    }
}

/// <summary>Makes a combatant run away from enemies.</summary>
public class MoveAIFlee : MoveAIReaction
{
    [OldName("useFlee")] public bool enabled;

    /// <summary>
    /// How long the combatant runs away, in seconds; 0 to run away for as long as the combatant notices the enemy. With 0, a flight
    /// that an event has ordered lasts until the event ends it.
    /// </summary>
    public float fleeTime = 2;

    /// <summary>
    /// Whether the combatant turns aside when the path away from the enemy is blocked. Has no effect if <see cref="fleeTime"/> is 0.
    /// </summary>
    public bool preventCornered;

    /// <summary>
    /// Whether the combatant stops fleeing when the enemy is farther away than <see cref="stopRange"/>.
    /// Has no effect if <see cref="fleeTime"/> is 0.
    /// </summary>
    public bool useStopRange;
    public Range? stopRange;

    /// <summary>Whether all entries of <see cref="condition"/> have to be met, or only one.</summary>
    [OldName("fleeNeeded")] public Needed needed = Needed.One;

    /// <summary>Conditions that others have to meet to make the combatant flee; empty to flee from everybody.</summary>
    [OldName("fleeCondition")] public MoveCondition[] condition = [];

    public bool IsFlee(Combatant combatant, Combatant target) => enabled && Holds(needed, condition, combatant, target);

    public override void Use(MoveAIComponent moveAI)
    {
        if (fleeTime <= 0)
        {
            // A flight that an event has ordered goes on, even from an enemy whom the combatant hasn't noticed.
            if (moveAI.HasChosenTarget && !moveAI.DetectedTargets.Contains(moveAI.TargetCombatant!))
                moveAI.ClearTarget();
            return;
        }
        moveAI.fleeTimeout -= MoveAIComponent.Delta;
        var stops = useStopRange ? stopRange : null;
        if (IsOutOfRange(moveAI.startPosition, moveAI.combatant!))
            moveAI.GoHome();
        else if (moveAI.fleeTimeout <= 0 || stops?.OutOfRange(moveAI.combatant, moveAI.TargetCombatant) == true)
        {
            moveAI.fleeTimeout = -1;
            moveAI.ClearTarget();
        }
        else
        {
            if (preventCornered)
                moveAI.CheckStuck();
            if (stops?.InRange(moveAI.combatant, moveAI.TargetCombatant) == true)
                moveAI.UpdateTargetPosition(force: true);
        }
    }
}

/// <summary>Makes a combatant approach enemies, but keep a distance.</summary>
public class MoveAICaution : MoveAIReaction
{
    /// <summary>
    /// Whether the combatant approaches others, but only up to <see cref="stopRange"/>. Only aggressive combatants do this.
    /// </summary>
    public bool enabled;

    /// <summary>
    /// The distance within which others are too near, so that the combatant backs away. It has to be smaller than <see cref="stopRange"/>.
    /// </summary>
    public Range criticalRange = new() { range = 3 };

    /// <summary>Whether a combatant who is casting cancels the cast to back away.</summary>
    public bool criticalCancelCasting;

    /// <summary>Whether the combatant turns aside when the path away from the enemy is blocked.</summary>
    public bool preventCornered;

    /// <summary>
    /// Whether the combatant always backs away when an enemy comes too near, instead of only while approaching a target with caution.
    /// </summary>
    public bool criticalAlwaysCheck;

    /// <summary>Whether the combatant backs away from every noticed combatant who comes too near, not only from the target.</summary>
    public bool criticalUseAllDetected;

    /// <summary>
    /// Whether the combatant also backs away from noticed combatants who don't meet <see cref="condition"/>; used
    /// only if <see cref="criticalUseAllDetected"/> is true.
    /// </summary>
    public bool criticalIgnoreConditions;

    /// <summary>The distance that the combatant keeps from the target.</summary>
    public Range stopRange = new();

    /// <summary>
    /// Whether the combatant stops as soon as the target is in range of the next action, instead of at <see cref="stopRange"/>.
    /// </summary>
    public bool useActionStopRange;

    /// <summary>Whether the combatant approaches the target from the side that <see cref="stopAngle"/> defines.</summary>
    public bool useStopAngle;

    /// <summary>
    /// Whether <see cref="stopAngle"/> is measured from the direction in which the target looks. Otherwise it is
    /// measured from the world's Z direction (Y in 2D games).
    /// </summary>
    public bool stopAngleLocal;

    /// <summary>
    /// The side from which the combatant approaches the target, in degrees. 0 is the target's front. If <see cref="stopAngleLocal"/> is
    /// false, 0 is the world's Z direction instead (Y in 2D games). Used only if <see cref="useStopAngle"/> is true.
    /// </summary>
    public float stopAngle;

    /// <summary>Whether all entries of <see cref="condition"/> have to be met, or only one.</summary>
    public Needed needed = Needed.One;

    /// <summary>Conditions that others have to meet to be approached with caution; empty to approach everybody in this way.</summary>
    public MoveCondition[] condition = [];

    public bool IsCautious(Combatant combatant, Combatant target) =>
        enabled && combatant.IsAggressive && Holds(needed, condition, combatant, target);

    /// <summary>Makes the combatant back away if somebody is too near. Returns whether somebody was too near.</summary>
    public bool CheckCritical(MoveAIComponent moveAI)
    {
        if (!enabled)
            return false;
        var (own, target) = (moveAI.combatant!, moveAI.TargetCombatant);
        // A friend can be too near only if an event has ordered the caution.
        if ((own.IsEnemy(target) || moveAI.Mode is MoveAIMode.CautionHunt or MoveAIMode.CautionFlee) && criticalRange.InRange(own, target))
        {
            BackAway(moveAI);
            moveAI.SetMode(MoveAIMode.CautionFlee);
            return true;
        }
        if (!criticalUseAllDetected)
            return false;
        foreach (var other in moveAI.DetectedTargets)
            if ((criticalIgnoreConditions || IsCautious(own, other)) && criticalRange.InRange(own, other))
            {
                BackAway(moveAI);
                moveAI.SetTarget(other, MoveAIMode.CautionFlee);
                return true;
            }
        return false;
    }

    private void BackAway(MoveAIComponent moveAI)
    {
        if (criticalCancelCasting)
            moveAI.combatant!.Actions.CancelCast();
        moveAI.targetPosTimeout = moveAI.targetLostTimeout = -1;
        moveAI.SetActionTarget(null);
    }

    public Vector3 GetTargetPosition(MoveAIComponent moveAI) =>
        GetStopPosition(moveAI, moveAI.CautionStopRange, useStopAngle ? stopAngle : null, stopAngleLocal);

    public bool ReachedTarget(MoveAIComponent moveAI) => !enabled || IsAtStop(moveAI);

    private bool IsAtStop(MoveAIComponent moveAI) => moveAI.CautionStopRange.InRange(GetTargetPosition(moveAI), moveAI.combatant, Arrived);

    public override void Use(MoveAIComponent moveAI)
    {
        if (IsOutOfRange(moveAI.startPosition, moveAI.combatant!))
            moveAI.GoHome();
        else if (moveAI.Mode == MoveAIMode.CautionFlee)
            Flee(moveAI);
        else if (CheckCritical(moveAI))
            return;
        else if (IsAtStop(moveAI))
        {
            moveAI.targetPosTimeout = -1;
            moveAI.Stop();
        }
        else if (!moveAI.IsTargetLost())
            moveAI.UpdateTargetPosition(force: true);
    }

    private void Flee(MoveAIComponent moveAI)
    {
        if (moveAI.CautionStopRange.OutOfRange(moveAI.combatant, moveAI.TargetCombatant))
        {
            moveAI.targetPosTimeout = moveAI.targetLostTimeout = -1;
            moveAI.SetMode(MoveAIMode.CautionHunt);
        }
        else if (preventCornered)
            moveAI.CheckStuck();
    }
}
