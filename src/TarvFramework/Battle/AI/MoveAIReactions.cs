using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>One way in which the move AI answers a detected combatant.</summary>
public abstract class MoveAIReaction : BaseData
{
    /// <summary>From a target's own place so much is as good as there.</summary>
    protected const float Arrived = 0.1f;

    /// <summary>None where it may go as far from its home as it likes.</summary>
    protected abstract Range? HomeRange { get; }

    public bool IsInRange(Vector3 startPosition, Combatant combatant) => HomeRange?.InRange(startPosition, combatant) != false;

    public bool IsOutOfRange(Vector3 startPosition, Combatant combatant) => HomeRange?.OutOfRange(startPosition, combatant) == true;

    protected static bool Holds(Needed needed, MoveCondition[] conditions, Combatant combatant, Combatant target) =>
        needed.Holds(conditions, (combatant, target), static (condition, pair) => condition.IsValid(pair.combatant, pair.target));

    /// <summary>Where to stop: at a distance from the target, on a certain side of it or else on the shortest way.</summary>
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

    /// <summary>One frame of it.</summary>
    public abstract void Use(MoveAIComponent moveAI);
}

/// <summary>Runs at its enemies.</summary>
public class MoveAIHunting : MoveAIReaction
{
    /// <summary>The combatant hunts others, if he is aggressive.</summary>
    public bool enabled;

    /// <summary>He hunts only within a certain distance of where he belongs.</summary>
    public bool useRange;
    public Range? range;

    /// <summary>He stops at a certain distance from his target.</summary>
    public bool useStopRange;
    public Range? stopRange;

    /// <summary>He stops where his next action reaches the target, not at <see cref="stopRange"/>.</summary>
    public bool useActionStopRange;

    /// <summary>He comes up to the target from a certain side.</summary>
    public bool useStopAngle;

    /// <summary><see cref="stopAngle"/> is counted from where the target looks: 180 is behind its back. Otherwise from north.</summary>
    public bool stopAngleLocal;

    /// <summary>The side from which he comes, in degrees; only with <see cref="useStopAngle"/>.</summary>
    public float stopAngle;
    public Needed needed = Needed.One;

    /// <summary>What combatants must be like for him to hunt them; without any he hunts everybody.</summary>
    public MoveCondition[] condition = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data has all this in the move AI's own settings.
        if (!data.TryRead("useHunting", out bool used))
            return;
        enabled = used;
        useRange = data.Get("useHuntingRange", useRange);
        if (useRange)
            range = OlderRange(data, "huntingRange");
        useStopRange = data.Get("useHuntingStopRange", useStopRange);
        if (useStopRange)
            stopRange = OlderRange(data, "huntingStopRange");
        data.Get("huntingNeeded", ref needed);
        MoveCondition.ReadOlder(data, "huntingCondition", ref condition);
    }

    private static Range OlderRange(DataObject data, string key)
    {
        var range = new Range();
        if (data.GetFile(key) is { } stored)
            range.SetData(stored);
        return range;
    }

    protected override Range? HomeRange => useRange ? range : null;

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

/// <summary>Runs away from its enemies.</summary>
public class MoveAIFlee : MoveAIReaction
{
    public bool enabled;

    /// <summary>Seconds for which he runs away; 0 means for as long as he has a reason.</summary>
    public float fleeTime = 2;

    /// <summary>Where his way back is blocked he turns aside.</summary>
    public bool preventCornered;

    /// <summary>He flees only within a certain distance of where he belongs.</summary>
    public bool useRange;
    public Range? range;

    /// <summary>He stops running once he is a certain distance away.</summary>
    public bool useStopRange;
    public Range? stopRange;
    public Needed needed = Needed.One;

    /// <summary>What combatants must be like for him to flee from them; without any he flees from everybody.</summary>
    public MoveCondition[] condition = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data has this in the move AI's own settings.
        if (!data.TryRead("useFlee", out bool used))
            return;
        enabled = used;
        data.Get("fleeNeeded", ref needed);
        MoveCondition.ReadOlder(data, "fleeCondition", ref condition);
    }

    protected override Range? HomeRange => useRange ? range : null;

    public bool IsFlee(Combatant combatant, Combatant target) => enabled && Holds(needed, condition, combatant, target);

    public override void Use(MoveAIComponent moveAI)
    {
        if (fleeTime <= 0)
            return;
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

/// <summary>Comes near its enemies, but not too near.</summary>
public class MoveAICaution : MoveAIReaction
{
    /// <summary>The combatant keeps his distance from others, if he is aggressive.</summary>
    public bool enabled;

    /// <summary>He comes near others only within a certain distance of where he belongs.</summary>
    public bool useRange;
    public Range? range;

    /// <summary>Whoever is nearer than this is too near, and he backs away. It must be smaller than <see cref="stopRange"/>.</summary>
    public Range criticalRange = new() { range = 3 };

    /// <summary>He breaks off a cast to back away.</summary>
    public bool criticalCancelCasting;

    /// <summary>Where his way back is blocked he turns aside.</summary>
    public bool preventCornered;

    /// <summary>He backs away whatever he does at the moment; otherwise only when he is free.</summary>
    public bool criticalAlwaysCheck;

    /// <summary>He backs away from everybody whom he has noticed, not only from his target.</summary>
    public bool criticalUseAllDetected;

    /// <summary>He backs away also from those who don't meet <see cref="condition"/>.</summary>
    public bool criticalIgnoreConditions;

    /// <summary>The distance from the target that he keeps.</summary>
    public Range stopRange = new();

    /// <summary>He stops where his next action reaches the target, not at <see cref="stopRange"/>.</summary>
    public bool useActionStopRange;

    /// <summary>He comes up to the target from a certain side.</summary>
    public bool useStopAngle;

    /// <summary><see cref="stopAngle"/> is counted from where the target looks: 180 is behind its back. Otherwise from north.</summary>
    public bool stopAngleLocal;

    /// <summary>The side from which he comes, in degrees; only with <see cref="useStopAngle"/>.</summary>
    public float stopAngle;
    public Needed needed = Needed.One;

    /// <summary>What combatants must be like for him to be careful of them; without any he is so of everybody.</summary>
    public MoveCondition[] condition = [];

    protected override Range? HomeRange => useRange ? range : null;

    public bool IsCautious(Combatant combatant, Combatant target) =>
        enabled && combatant.IsAggressive && Holds(needed, condition, combatant, target);

    /// <summary>Answers whether somebody came too near.</summary>
    public bool CheckCritical(MoveAIComponent moveAI)
    {
        if (!enabled)
            return false;
        var own = moveAI.combatant!;
        if (criticalRange.InRange(own, moveAI.TargetCombatant))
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
