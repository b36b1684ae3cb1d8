using System;
using System.Numerics;

namespace TarvFramework;

/// <summary>One way in which the move AI answers a detected combatant.</summary>
public abstract class MoveAIReaction : BaseData
{
    public bool IsInRange(Vector3 startPosition, Combatant combatant) => throw new NotImplementedException();

    public bool IsOutOfRange(Vector3 startPosition, Combatant combatant) => throw new NotImplementedException();

    /// <summary>One frame of it.</summary>
    public abstract void Use(MoveAIComponent moveAI);
}

/// <summary>Runs at its enemies.</summary>
public class MoveAIHunting : MoveAIReaction
{
    public bool enabled;

    /// <summary>Only that near to its home.</summary>
    public bool useRange;
    public Range? range;

    /// <summary>Stop before the target.</summary>
    public bool useStopRange;
    public Range? stopRange;

    /// <summary>The range of the next action counts instead of <see cref="stopRange"/>.</summary>
    public bool useActionStopRange;

    /// <summary>Come from a certain side.</summary>
    public bool useStopAngle;

    /// <summary>Degrees count from the target's look instead of from north.</summary>
    public bool stopAngleLocal;

    /// <summary>Degrees.</summary>
    public float stopAngle;
    public Needed needed = Needed.One;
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

    public bool IsHunting(Combatant combatant, Combatant target) => throw new NotImplementedException();

    public Vector3 GetTargetPosition(MoveAIComponent moveAI) => throw new NotImplementedException();

    public bool ReachedTarget(MoveAIComponent moveAI) => throw new NotImplementedException();

    public override void Use(MoveAIComponent moveAI) => throw new NotImplementedException();
}

/// <summary>Runs away from its enemies.</summary>
public class MoveAIFlee : MoveAIReaction
{
    public bool enabled;

    /// <summary>Seconds; 0 for as long as it sees a reason.</summary>
    public float fleeTime = 2;

    /// <summary>Turn aside where the way is blocked.</summary>
    public bool preventCornered;

    /// <summary>Only that near to its home.</summary>
    public bool useRange;
    public Range? range;

    /// <summary>Stop once the target is that far away.</summary>
    public bool useStopRange;
    public Range? stopRange;
    public Needed needed = Needed.One;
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

    public bool IsFlee(Combatant combatant, Combatant target) => throw new NotImplementedException();

    public override void Use(MoveAIComponent moveAI) => throw new NotImplementedException();
}

/// <summary>Comes near its enemies, but not too near.</summary>
public class MoveAICaution : MoveAIReaction
{
    public bool enabled;

    /// <summary>Only that near to its home.</summary>
    public bool useRange;
    public Range? range;

    /// <summary>A target within it is too near; smaller than <see cref="stopRange"/>.</summary>
    public Range criticalRange = new() { range = 3 };

    /// <summary>Break off a cast to back away.</summary>
    public bool criticalCancelCasting;

    /// <summary>Turn aside where the way is blocked.</summary>
    public bool preventCornered;

    /// <summary>Whatever it does at the moment.</summary>
    public bool criticalAlwaysCheck;

    /// <summary>Mind everybody it has detected, not only the target.</summary>
    public bool criticalUseAllDetected;

    /// <summary>Mind them even when the conditions don't hold.</summary>
    public bool criticalIgnoreConditions;

    /// <summary>Where it stops.</summary>
    public Range stopRange = new();

    /// <summary>The range of the next action counts instead of <see cref="stopRange"/>.</summary>
    public bool useActionStopRange;

    /// <summary>Come from a certain side.</summary>
    public bool useStopAngle;

    /// <summary>Degrees count from the target's look instead of from north.</summary>
    public bool stopAngleLocal;

    /// <summary>Degrees.</summary>
    public float stopAngle;
    public Needed needed = Needed.One;
    public MoveCondition[] condition = [];

    public bool IsCautious(Combatant combatant, Combatant target) => throw new NotImplementedException();

    /// <summary>Answers whether somebody came too near.</summary>
    public bool CheckCritical(MoveAIComponent moveAI) => throw new NotImplementedException();

    public Vector3 GetTargetPosition(MoveAIComponent moveAI) => throw new NotImplementedException();

    public bool ReachedTarget(MoveAIComponent moveAI) => throw new NotImplementedException();

    public override void Use(MoveAIComponent moveAI) => throw new NotImplementedException();
}
