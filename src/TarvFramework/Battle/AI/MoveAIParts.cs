using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum MoveSpeedType { Walk = 0, Run = 1, Sprint = 2, Value = 3 }

public class MoveSpeed : BaseData
{
    public MoveSpeedType type = MoveSpeedType.Run;

    /// <summary>Units a second; only for <see cref="MoveSpeedType.Value"/>.</summary>
    public float speed = 5;

    public MoveSpeed() { }

    public MoveSpeed(MoveSpeedType type, float speed) => (this.type, this.speed) = (type, speed);

    public float GetSpeed(Combatant combatant) => type == MoveSpeedType.Value ? speed : combatant.GetMoveSpeed(type);
}

/// <summary>How often a moving target is looked for, and when it is lost.</summary>
public class MoveAITargetPositionCheck : BaseData
{
    // How the distance is measured that decides how often.

    /// <summary>For the distance to the target only the way along the ground counts, not the difference in height.</summary>
    public bool ignoreHeightDistance = true;

    /// <summary>The distance to the target is measured between the combatants' middles, not between the edges of their bodies.</summary>
    public bool ignoreCombatantRadius;

    /// <summary>Seconds for which it still follows a target that it no longer sees.</summary>
    public float targetLostInterval = 1;

    /// <summary>Meanwhile it knows where the lost target goes; otherwise it goes to where it saw the target last.</summary>
    public bool lostPositionCheck;

    /// <summary>
    /// How often it looks where its target is, for different distances. The last entry whose distance is reached counts, so the
    /// nearest come first.
    /// </summary>
    public MoveTargetCheck[] targetCheck = [new()];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data has this in the move AI's own settings, under other names.
        if (!data.Contains<bool>("tcIgnYDist"))
            return;
        data.Get("tcIgnYDist", ref ignoreHeightDistance);
        data.Get("tcIgnComRad", ref ignoreCombatantRadius);
        data.Get("huntingLostInterval", ref targetLostInterval);
        data.Get("huntingLostUpdate", ref lostPositionCheck);
    }

    /// <summary>Seconds; 0 for every frame.</summary>
    public float GetTargetCheckInterval(Combatant combatant, Combatant target, HorizontalPlaneType horizontalPlane) =>
        GetInterval(combatant.DistanceTo(target, ignoreHeightDistance, ignoreCombatantRadius, horizontalPlane));

    public float GetTargetCheckInterval(WorldObject combatant, WorldObject target, HorizontalPlaneType horizontalPlane) =>
        GetInterval(VectorHelper.Distance(combatant.Transform.Position, target.Transform.Position, ignoreHeightDistance, horizontalPlane));

    private float GetInterval(float distance)
    {
        for (var i = targetCheck.Length - 1; i >= 0; i--)
            if (distance >= targetCheck[i].distance)
                return targetCheck[i].interval;
        return 0;
    }
}

public class MoveTargetCheck : BaseData
{
    /// <summary>Seconds between two looks at where the target is; 0 means every frame.</summary>
    public float interval = 0.5f;

    /// <summary>The distance to the target, in units, from which on this entry counts.</summary>
    public float distance = 10;

    public MoveTargetCheck() { }

    public MoveTargetCheck(float interval, float distance) => (this.interval, this.distance) = (interval, distance);
}

/// <summary>Whether a target is noticed always, or only while it moves.</summary>
public enum MoveDetectionType { Sight = 0, Movement = 1 }

/// <summary>One sense of a combatant.</summary>
public class MoveDetection : BaseData
{
    /// <summary>Whether the combatant notices others always, or only while they move.</summary>
    public MoveDetectionType type;

    /// <summary>The path of a child, like "Body/Head", from which the combatant looks; empty means his own place.</summary>
    public string fromChild = "";

    /// <summary>What can hide a target from him; only for the kind that sees.</summary>
    public RaycastLOS raycastLOS = new();

    /// <summary>How fast somebody must move to be noticed, in units a second; only for the kind that notices movement.</summary>
    public float minSpeed = 1;

    /// <summary>Only movement along the ground is noticed, not falling or jumping.</summary>
    public bool horizontalSpeed;
    public Range range = new() { range = 20 };

    /// <summary>How wide an area the combatant notices, in degrees; 360 is all around him.</summary>
    public float angle = 360;

    /// <summary>In which direction he notices, in degrees: 0 is ahead, 90 right, −90 left.</summary>
    public float angleOffset;
    public HorizontalPlaneType horizontalPlane;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data has the line of sight here.
        if (!data.Contains<bool>("useRaycast"))
            return;
        data.Get("useRaycast", ref raycastLOS.useRaycast);
        raycastLOS.layerMask = new Layers(data.Get("rayLayerMask", -1));
        data.Get("rayChildName", ref raycastLOS.childNameUser);
        data.Get("rayChildTarget", ref raycastLOS.childNameTarget);
    }

    public bool Detected(Combatant? owner, Combatant? target)
    {
        if (owner?.SpawnedObject.Alive() is not { } body || target?.SpawnedObject.Alive() is not { } other)
            return false;
        var eye = TransformHelper.GetChild(fromChild, body.Transform)!;
        if (!range.InRange(eye.Position, target)
            || MathF.Abs(VectorHelper.HorizontalAngle(eye, other.Transform.Position, horizontalPlane) - angleOffset) > angle * 0.5f)
            return false;
        return type switch
        {
            MoveDetectionType.Sight => raycastLOS.Check(body, other),
            MoveDetectionType.Movement => GetSpeed(other) >= minSpeed,
            _ => false,
        };
    }

    /// <summary>What can't be moved by anything is never noticed.</summary>
    private float GetSpeed(WorldObject other)
    {
        var velocity = other.Get<CharacterMover>().Alive()?.Velocity ?? other.Get<Body>().Alive()?.Velocity
            ?? (other.Get<Body2D>().Alive()?.Velocity is { } flat ? new Vector3(flat, 0) : null);
        return velocity is { } known ? (horizontalSpeed ? known with { Y = 0 } : known).Length() : float.NegativeInfinity;
    }
}

/// <summary>A move event for when there is nothing to do.</summary>
public class IdleBehaviour : BaseData
{
    public TarvMoveEvent? eventAsset;

    /// <summary>Percent: how likely it happens.</summary>
    public float chance = 100;

    public TarvMoveEvent? GetEvent() => eventAsset.IsAlive() && Tarv.GameSettings.CheckRandom(chance) ? eventAsset : null;
}

public enum MoveConditionType { Level = 0, ClassLevel = 1, GroupSize = 2, Status = 3 }

/// <summary>What a detected combatant must be like.</summary>
public class MoveCondition : BaseData
{
    /// <summary>What is asked about the target. Of the fields below only those count that belong to it.</summary>
    public MoveConditionType type;

    /// <summary><see cref="level"/> is added to the combatant's own level; otherwise it is compared as it stands.</summary>
    public bool levelOffset = true;
    public int level = 1;
    public ValueCheck levelCheck = ValueCheck.IsGreater;

    /// <summary>Compares with the average level of the target's group, not with his own.</summary>
    public bool levelAverage;
    public bool levelOnlyBattle = true;
    public int groupSize = 1;
    public ValueCheck groupSizeCheck = ValueCheck.IsGreater;
    public bool groupSizeOnlyBattle = true;
    public StatusRequirement? statusRequirement;

    internal static void ReadOlder(DataObject data, string key, ref MoveCondition[] condition)
    {
        if (data.GetFileArray(key) is not { } stored)
            return;
        condition = new MoveCondition[stored.Length];
        for (var i = 0; i < stored.Length; i++)
        {
            condition[i] = new();
            if (stored[i] is { } one)
                condition[i].SetData(one);
        }
    }

    /// <param name="combatant">The one that moves.</param>
    public bool IsValid(Combatant combatant, Combatant target)
    {
        var group = target.Group;
        return type switch
        {
            MoveConditionType.Level => CheckLevel(combatant.Level,
                !levelAverage ? target.Level : levelOnlyBattle ? group.AverageBattleLevel : group.AverageLevel),
            MoveConditionType.ClassLevel => CheckLevel(combatant.ClassLevel,
                !levelAverage ? target.ClassLevel : levelOnlyBattle ? group.AverageBattleClassLevel : group.AverageClassLevel),
            MoveConditionType.GroupSize => ValueHelper.CheckValue(groupSizeOnlyBattle ? group.BattleSize : group.Size, groupSize, groupSizeCheck),
            _ => statusRequirement?.CheckRequirement(target) ?? false,
        };
    }

    private bool CheckLevel(int own, int other) => ValueHelper.CheckValue(other, level + (levelOffset ? own : 0), levelCheck);
}

/// <summary>Gives a combatant another move AI, or another mode.</summary>
public class MoveAIChange : BaseData
{
    public bool changeMoveAI;
    [TarvEditorInfo(TarvDataType.MoveAI)] public int moveID;
    public bool changeUseMode;
    public MoveAIUseMode useMode;

    /// <summary>Answers whether anything changed.</summary>
    public bool Change(Combatant? combatant)
    {
        if (combatant?.MoveAI.Alive() is not { } moveAI)
            return false;
        if (changeMoveAI)
            moveAI.ChangeMoveAI(moveID);
        if (changeUseMode)
            moveAI.useMode = useMode;
        return changeMoveAI || changeUseMode;
    }
}
