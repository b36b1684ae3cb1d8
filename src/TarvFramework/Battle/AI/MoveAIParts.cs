using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum MoveSpeedType { Walk = 0, Run = 1, Sprint = 2, Value = 3 }

public class MoveSpeed : BaseData
{
    public MoveSpeedType type = MoveSpeedType.Run;

    /// <summary>The speed in units per second; used only if <see cref="type"/> is "Value".</summary>
    public float speed = 5;

    public MoveSpeed() { }

    public MoveSpeed(MoveSpeedType type, float speed) => (this.type, this.speed) = (type, speed);

    public float GetSpeed(Combatant combatant) => type == MoveSpeedType.Value ? speed : combatant.GetMoveSpeed(type);
}

/// <summary>How often a move AI updates the position of its target, and when it gives up a target that is out of sight.</summary>
public class MoveAITargetPositionCheck : BaseData
{
    /// <summary>
    /// Whether the distance to the target ignores differences in height. This distance is compared
    /// with the entries of <see cref="targetCheck"/>.
    /// </summary>
    [OldName("tcIgnYDist")] public bool ignoreHeightDistance = true;

    /// <summary>
    /// Whether the distance to the target is measured between the centres of both combatants, instead of the edges of their bodies. This
    /// distance is compared with the entries of <see cref="targetCheck"/>.
    /// </summary>
    [OldName("tcIgnComRad")] public bool ignoreCombatantRadius;

    /// <summary>How long a combatant keeps following a target that is out of sight, in seconds; 0 to give up immediately.</summary>
    [OldName("huntingLostInterval")] public float targetLostInterval = 1;

    /// <summary>
    /// Whether a combatant who has lost sight of the target still knows where the target is. Otherwise, the
    /// combatant walks to where the target was last seen.
    /// </summary>
    [OldName("huntingLostUpdate")] public bool lostPositionCheck;

    /// <summary>
    /// How often the target's position is updated, depending on the distance to the target. The entries have to be sorted from near to far.
    /// </summary>
    public MoveTargetCheck[] targetCheck = [new()];

    /// <summary>Returns the seconds between two updates of the target's position; 0 for every frame.</summary>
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
    /// <summary>Time between two updates of the target's position, in seconds; 0 for every frame.</summary>
    public float interval = 0.5f;

    /// <summary>
    /// The distance to the target from which this entry applies, in units. It applies up to the distance of the next entry.
    /// </summary>
    public float distance = 10;

    public MoveTargetCheck() { }

    public MoveTargetCheck(float interval, float distance) => (this.interval, this.distance) = (interval, distance);
}

/// <summary>How a target is noticed: by being visible, or by moving.</summary>
public enum MoveDetectionType { Sight = 0, Movement = 1 }

/// <summary>One of the senses with which a combatant notices others.</summary>
public class MoveDetection : BaseData
{
    /// <summary>How the combatant notices others: by seeing them, or by their movement.</summary>
    public MoveDetectionType type;

    /// <summary>
    /// The path of the child object from which the combatant looks, for example "Body/Head"; empty for the combatant's own position.
    /// </summary>
    public string fromChild = "";

    /// <summary>What can hide a target from the combatant; used only if <see cref="type"/> is "Sight".</summary>
    public RaycastLOS raycastLOS = new();

    /// <summary>
    /// The minimum speed at which others are noticed, in units per second; used only if <see cref="type"/> is "Movement".
    /// </summary>
    public float minSpeed = 1;

    /// <summary>
    /// Whether only movement along the ground is noticed, not falling or jumping; used only if <see cref="type"/> is "Movement".
    /// </summary>
    public bool horizontalSpeed;
    public Range range = new() { range = 20 };

    /// <summary>The angle within which the combatant notices others, in degrees; 360 for all around.</summary>
    public float angle = 360;

    /// <summary>
    /// The direction in which the middle of <see cref="angle"/> lies, as seen by the combatant, in degrees: 0 is ahead, 90 right, −90 left.
    /// </summary>
    public float angleOffset;
    public HorizontalPlaneType horizontalPlane;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // In older data, the settings for the line of sight are stored directly in this object.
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
            || MathF.Abs(Maths.DeltaAngle(angleOffset, VectorHelper.HorizontalAngle(eye, other.Transform.Position, horizontalPlane))) > angle * 0.5f)
            return false;
        return type switch
        {
            MoveDetectionType.Sight => raycastLOS.Check(body, other),
            MoveDetectionType.Movement => GetSpeed(other) >= minSpeed,
            _ => false,
        };
    }

    /// <summary>
    /// Returns the object's speed. If the object has no component that moves it, returns negative
    /// infinity, so that its movement is never noticed.
    /// </summary>
    private float GetSpeed(WorldObject other)
    {
        var velocity = other.Get<CharacterMover>().Alive()?.Velocity ?? other.Get<Body>().Alive()?.Velocity
            ?? (other.Get<Body2D>().Alive()?.Velocity is { } flat ? new Vector3(flat, 0) : null);
        return velocity is { } known ? (horizontalSpeed ? known with { Y = 0 } : known).Length() : float.NegativeInfinity;
    }
}

/// <summary>An event that can run while the combatant has nothing to do.</summary>
public class IdleBehaviour : BaseData
{
    public TarvMoveEvent? eventAsset;

    /// <summary>The chance that the event runs, in percent. The game settings can define another range for chances.</summary>
    public float chance = 100;

    public TarvMoveEvent? GetEvent() => eventAsset.IsAlive() && Tarv.GameSettings.CheckRandom(chance) ? eventAsset : null;
}

public enum MoveConditionType { Level = 0, ClassLevel = 1, GroupSize = 2, Status = 3 }

/// <summary>A condition that decides how a move AI reacts to a combatant who was noticed.</summary>
public class MoveCondition : BaseData
{
    /// <summary>
    /// What the condition checks: the target's level, class level, group size or status. Fields for the other checks have no effect.
    /// </summary>
    public MoveConditionType type;

    /// <summary>
    /// Whether the target's level is compared with the moving combatant's level plus
    /// <see cref="level"/>, instead of with <see cref="level"/> alone.
    /// </summary>
    public bool levelOffset = true;
    public int level = 1;
    public ValueCheck levelCheck = ValueCheck.IsGreater;

    /// <summary>Whether the average level of the target's group is checked, instead of the target's own level.</summary>
    public bool levelAverage;

    /// <summary>
    /// Whether the average level includes only the members of the target's battle group. Used only if <see cref="levelAverage"/> is true.
    /// </summary>
    public bool levelOnlyBattle = true;
    public int groupSize = 1;
    public ValueCheck groupSizeCheck = ValueCheck.IsGreater;
    public bool groupSizeOnlyBattle = true;
    public StatusRequirement? statusRequirement;

    /// <param name="combatant">The combatant who reacts to the target.</param>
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

/// <summary>Gives a combatant another move AI, or changes which of the move AI's reactions are allowed.</summary>
public class MoveAIChange : BaseData
{
    public bool changeMoveAI;
    [TarvEditorInfo(TarvDataType.MoveAI)] public int moveID;
    public bool changeUseMode;
    public MoveAIUseMode useMode;

    /// <summary>Changes the combatant's move AI. Returns false if the combatant has none, or if the settings change nothing.</summary>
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
