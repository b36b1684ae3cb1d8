using System;
using Halden;

namespace TarvFramework;

public enum MoveSpeedType { Walk = 0, Run = 1, Sprint = 2, Value = 3 }

public class MoveSpeed : BaseData
{
    public MoveSpeedType type = MoveSpeedType.Run;

    /// <summary>World units per second, for <see cref="MoveSpeedType.Value"/>.</summary>
    public float speed = 5;

    public MoveSpeed() { }

    public MoveSpeed(MoveSpeedType type, float speed) => (this.type, this.speed) = (type, speed);

    public float GetSpeed(Combatant c) => type == MoveSpeedType.Value ? speed : c.GetMoveSpeed(type);
}

/// <summary>How often a moving target is looked for, and when it is lost.</summary>
public class MoveAITargetPositionCheck : BaseData
{
    // How the distance is measured that decides how often.
    public bool ignoreHeightDistance = true;
    public bool ignoreCombatantRadius;

    /// <summary>Seconds for which a target out of sight is still followed.</summary>
    public float targetLostInterval = 1;

    /// <summary>Follow where it goes meanwhile, not where it was last seen.</summary>
    public bool lostPositionCheck;

    /// <summary>The last one whose distance is met counts, so the nearest come first.</summary>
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
    public float GetTargetCheckInterval(Combatant combatant, Combatant target, HorizontalPlaneType horizontalPlane) => throw new NotImplementedException();

    public float GetTargetCheckInterval(WorldObject combatant, WorldObject target, HorizontalPlaneType horizontalPlane) => throw new NotImplementedException();
}

public class MoveTargetCheck : BaseData
{
    /// <summary>Seconds between two looks; 0 for every frame.</summary>
    public float interval = 0.5f;

    /// <summary>From which distance on.</summary>
    public float distance = 10;

    public MoveTargetCheck() { }

    public MoveTargetCheck(float interval, float distance) => (this.interval, this.distance) = (interval, distance);
}

/// <summary>Whether a target is noticed always, or only while it moves.</summary>
public enum MoveDetectionType { Sight = 0, Movement = 1 }

/// <summary>One sense of a combatant.</summary>
public class MoveDetection : BaseData
{
    public MoveDetectionType type;

    /// <summary>A child's path below its object, from where it looks.</summary>
    public string fromChild = "";
    public RaycastLOS raycastLOS = new();

    /// <summary>What counts as movement.</summary>
    public float minSpeed = 1;
    public bool horizontalSpeed;
    public Range range = new() { range = 20 };

    /// <summary>The width of the sector that it sees, in degrees.</summary>
    public float angle = 360;

    /// <summary>The sector's middle: 0 ahead, 90 right, −90 left.</summary>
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

    public bool Detected(Combatant owner, Combatant target) => throw new NotImplementedException();
}

/// <summary>A move event for when there is nothing to do.</summary>
public class IdleBehaviour : BaseData
{
    public TarvMoveEvent? eventAsset;

    /// <summary>Percent.</summary>
    public float chance = 100;

    public TarvMoveEvent? GetEvent() => eventAsset.IsAlive() && Tarv.GameSettings.CheckRandom(chance) ? eventAsset : null;
}

public enum MoveConditionType { Level = 0, ClassLevel = 1, GroupSize = 2, Status = 3 }

/// <summary>What a detected combatant must be like.</summary>
public class MoveCondition : BaseData
{
    public MoveConditionType type;

    /// <summary>Add the own level to <see cref="level"/>.</summary>
    public bool levelOffset = true;
    public int level = 1;
    public ValueCheck levelCheck = ValueCheck.IsGreater;

    /// <summary>The average of the target's group; with <see cref="levelOnlyBattle"/> of its battle group.</summary>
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
    public bool IsValid(Combatant combatant, Combatant target) => throw new NotImplementedException();
}

/// <summary>Gives a combatant another move AI, or another mode.</summary>
public class MoveAIChange : BaseData
{
    public bool changeMoveAI;
    [TarvEditorInfo(TarvDataType.MoveAI)] public int moveID;
    public bool changeUseMode;
    public MoveAIUseMode useMode;

    /// <summary>Answers whether anything changed.</summary>
    public bool Change(Combatant? combatant) => throw new NotImplementedException();
}
