/*
 * Holds the settings by which a MoveAIComponent hunts, flees from or cautiously approaches a
 * combatant. To choose a target, the component goes through the noticed combatants, nearest first,
 * and asks the flee settings, then caution, then hunting, so fleeing wins if several accept the
 * same target.
 */
using System;
using System.Numerics;

namespace TarvFramework;

public class MoveAIHunting : BaseData
{
    public bool enabled;
    public bool useRange;
    public Range? range;
    public bool useStopRange;
    public Range? stopRange;
    /// <summary>
    /// Needs enabled as well: SetActionTarget then stores the action's own range, which
    /// HuntStopRange returns instead of stopRange.
    /// </summary>
    public bool useActionStopRange;
    public bool useStopAngle;
    public bool stopAngleLocal;

    /// <summary>Degrees.</summary>
    public float stopAngle;
    public Needed needed = Needed.One;
    public MoveCondition[] condition = [];

    public bool Use(MoveAIComponent moveAI) => throw new NotImplementedException();
}

public class MoveAIFlee : BaseData
{
    public bool enabled;

    /// <summary>Seconds.</summary>
    public float fleeTime = 2;
    public bool preventCornered;
    public bool useRange;
    public Range? range;
    public bool useStopRange;
    public Range? stopRange;
    public Needed needed = Needed.One;
    public MoveCondition[] condition = [];

    public bool Use(MoveAIComponent moveAI) => throw new NotImplementedException();
}

public class MoveAICaution : BaseData
{
    public bool enabled;
    public bool useRange;
    public Range? range;
    public Range criticalRange = new() { range = 3 };
    public bool criticalCancelCasting;
    public bool preventCornered;
    /// <summary>
    /// If enabled is also true, Detect makes the critical check on every call, even while
    /// detectionTimeout delays the next search.
    /// </summary>
    public bool criticalAlwaysCheck;
    public bool criticalUseAllDetected;
    public bool criticalIgnoreConditions;
    /// <summary>
    /// Must not be null, because CautionStopRange falls back to it when no action supplies a range.
    /// </summary>
    public Range stopRange = new();
    public bool useActionStopRange;
    public bool useStopAngle;
    public bool stopAngleLocal;
    public float stopAngle;
    public Needed needed = Needed.One;
    public MoveCondition[] condition = [];

    public bool IsInRange(Vector3 startPosition, Combatant combatant) => throw new NotImplementedException();

    public bool IsOutOfRange(Vector3 startPosition, Combatant combatant) => throw new NotImplementedException();

    public bool Use(MoveAIComponent moveAI) => throw new NotImplementedException();
}
