using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum BattleRangeType { None = 0, Template = 1, Custom = 2 }

/// <summary>A range, such as that of an ability. It can be different outside battles and in each battle system.</summary>
public class UseRangeSettings : BaseData
{
    /// <summary>The default range. It applies outside battles and in all battle systems, except where another range is defined.</summary>
    public UseRange rangeDefault = new();

    /// <summary>Whether <see cref="rangeField"/> replaces the default range outside battles.</summary>
    public bool useFieldRange;
    public UseRange? rangeField;
    public bool useTurnBasedRange;
    public UseRange? rangeTurnBased;
    public bool useActiveTimeRange;
    public UseRange? rangeActiveTime;
    public bool useRealTimeRange;
    public UseRange? rangeRealTime;
    public bool usePhaseRange;
    public UseRange? rangePhase;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (!data.Contains<bool>("field"))
            return;
        useFieldRange = useTurnBasedRange = useActiveTimeRange = useRealTimeRange = usePhaseRange = true;
        rangeField = OlderRange(data, "field");
        rangeTurnBased = OlderRange(data, "turnBased");
        rangeActiveTime = OlderRange(data, "activeTime");
        rangeRealTime = OlderRange(data, "realTime");
        rangePhase = OlderRange(data, "phase");
    }

    private static UseRange OlderRange(DataObject data, string system)
    {
        var custom = new BattleRangeSetting
        {
            useMin = data.Get($"{system}Min", false),
            useMax = data.Get(system, false),
        };
        if (custom.useMin)
            custom.minRange = ReadRange(data.GetFile($"{system}MinRange"));
        if (custom.useMax)
            custom.maxRange = ReadRange(data.GetFile($"{system}Range"));
        return new() { type = BattleRangeType.Custom, custom = custom };
    }

    private static Range ReadRange(DataObject? data)
    {
        var range = new Range();
        if (data != null)
            range.SetData(data);
        return range;
    }

    /// <summary>Returns the range that applies to the user at the moment.</summary>
    private UseRange For(Combatant user) =>
        (user.Battle.InBattle ? ForBattle() : useFieldRange ? rangeField : null) ?? rangeDefault;

    /// <summary>
    /// Returns the range for the running battle's system. Null if no battle is running, or its system has no range of its own.
    /// </summary>
    private UseRange? ForBattle()
    {
        var battle = Tarv.Battle;
        if (!Tarv.Control.InBattle || !battle.IsBattleRunning)
            return null;
        return useTurnBasedRange && battle.IsTurnBased ? rangeTurnBased
            : useActiveTimeRange && battle.IsActiveTime ? rangeActiveTime
            : useRealTimeRange && battle.IsRealTime ? rangeRealTime
            : usePhaseRange && battle.IsPhase ? rangePhase : null;
    }

    public bool InRange(Combatant user, Combatant target) => For(user).InRange(user, target);

    public bool InRange(Combatant user, Vector3 position) => For(user).InRange(user, position);

    public bool InRange(Combatant user, BattleGridCellComponent target) => For(user).InRange(user, target);

    public List<Combatant> GetTargets(Combatant user, Consider isEnemy, Consider isDead, Consider inBattle) =>
        For(user).GetTargets(user, isEnemy, isDead, inBattle);

    /// <summary>
    /// Returns the grid cells in range of <paramref name="originCell"/>. Cells exist only in battles, so
    /// the range for use outside battles is ignored.
    /// </summary>
    public List<BattleGridCellComponent> GetCells(Combatant user, BattleGridCellComponent originCell, GridCellCheck? check)
    {
        var cells = new List<BattleGridCellComponent>();
        GetCells(user, originCell, cells, check);
        return cells;
    }

    public void GetCells(
        Combatant user, BattleGridCellComponent originCell, List<BattleGridCellComponent> list, GridCellCheck? check) =>
        (ForBattle() ?? rangeDefault).GetCells(originCell, list, check);

    /// <summary>Returns how far from a target the user stops walking; null if the range has no limit.</summary>
    public Range? GetMoveAIUseRange(Combatant user) => For(user).GetMoveAIUseRange();

    public bool CanMoveIntoRange(Combatant user) => For(user).CanMoveIntoRange();

    /// <summary>
    /// Reads two settings of the range that applies to the user now. <paramref name="moveIntoRange"/>: whether the user walks towards a
    /// target that is too far away. <paramref name="useStopAngle"/>: whether the user approaches the target from the side that is set in
    /// the move AI. If the range has no limit, both parameters keep their values.
    /// </summary>
    public void MoveIntoRange(Combatant user, ref bool moveIntoRange, ref bool useStopAngle) =>
        For(user).MoveIntoRange(ref moveIntoRange, ref useStopAngle);
}

/// <summary>
/// The range within which an action can be used. Depending on <see cref="type"/>, it has no limit,
/// uses a shared template, or has its own settings.
/// </summary>
public class UseRange : BaseData
{
    public BattleRangeType type;
    [TarvEditorInfo(TarvDataType.BattleRangeTemplate)] public int templateID;
    public BattleRangeSetting? custom;

    /// <summary>The settings of the range; null for no limit.</summary>
    private BattleRangeSetting? Setting => type switch
    {
        BattleRangeType.Template => Tarv.BattleRangeTemplates.Get(templateID).range,
        BattleRangeType.Custom => custom,
        _ => null,
    };

    public bool InRange(Combatant user, Combatant target) => Setting?.InRange(user, target) ?? true;

    public bool InRange(Combatant user, Vector3 position) => Setting?.InRange(user, position) ?? true;

    public bool InRange(Combatant user, BattleGridCellComponent target) => Setting?.InRange(user, target) ?? true;

    public List<Combatant> GetTargets(Combatant user, Consider isEnemy, Consider isDead, Consider inBattle) =>
        Setting?.GetTargets(user, isEnemy, isDead, inBattle)
        ?? Tarv.Game.Combatants.Get(user, addPlayerGroup: true, Range.Battle, isEnemy, isDead, inBattle);

    public void GetCells(BattleGridCellComponent originCell, List<BattleGridCellComponent> list, GridCellCheck? check) =>
        Setting?.gridSettings.GetCells(originCell, list, check);

    public Range? GetMoveAIUseRange() => Setting?.GetMoveAIUseRange();

    public bool CanMoveIntoRange() => Setting is { moveAIMoveIntoRange: true };

    public void MoveIntoRange(ref bool moveIntoRange, ref bool useStopAngle)
    {
        if (Setting is { } setting)
            (moveIntoRange, useStopAngle) = (setting.moveAIMoveIntoRange, setting.moveAIUseStopAngle);
    }
}

/// <summary>A range: minimum and maximum distances, and the cells that replace them on a battle grid.</summary>
public class BattleRangeSetting : BaseData
{
    /// <summary>
    /// Whether the distances and the line of sight limit only combatants whom an AI controls. Combatants
    /// whom the player controls can then reach everybody.
    /// </summary>
    public bool onlyAIControlled;

    /// <summary>Whether combatants who are nearer than <see cref="minRange"/> can't be reached.</summary>
    public bool useMin;

    public Range? minRange;
    public bool useMax;
    public Range? maxRange;

    /// <summary>Whether the action's user needs a free line of sight to the target, and what blocks it.</summary>
    public RaycastLOS raycastLOS = new();

    /// <summary>Whether the action's user walks towards a target that is too far away. Used only for users with a move AI.</summary>
    public bool moveAIMoveIntoRange = true;

    /// <summary>
    /// Whether the action's user approaches the target from the side that is set in the move AI; used only
    /// if <see cref="moveAIMoveIntoRange"/> is true.
    /// </summary>
    public bool moveAIUseStopAngle;

    /// <summary>
    /// The cells that are in range in battles on a grid. If a shape is set here, <see cref="minRange"/> and
    /// <see cref="maxRange"/> have no effect in these battles.
    /// </summary>
    [OldInlineIf("gridRange")] public GridRangeSetting gridSettings = new();

    /// <summary>
    /// A combatant walks nearer to the target than the maximum range requires, by this distance in units. The target is
    /// then in range even if the walk stops slightly too early.
    /// </summary>
    private const float StopsShort = 0.1f;

    private Range? walkRange;

    public bool InRange(Combatant user, Combatant target) => GetOrigin(user) is { } cell
        ? GetCombatants(cell).Contains(target)
        : IsUnbound(user)
            || !(useMin && minRange?.OutOfRange(user, target) == false) && !(useMax && maxRange?.InRange(user, target) == false)
            && IsInSight(user, target);

    public bool InRange(Combatant user, Vector3 position) => IsUnbound(user)
        || !(useMin && minRange?.OutOfRange(position, user) == false) && !(useMax && maxRange?.InRange(position, user) == false);

    public bool InRange(Combatant user, BattleGridCellComponent target)
    {
        var cells = new List<BattleGridCellComponent>();
        if (GetOrigin(user) is { } cell)
            gridSettings.GetCells(cell, cells, null);
        return cells.Contains(target);
    }

    public List<Combatant> GetTargets(Combatant user, Consider isEnemy, Consider isDead, Consider inBattle)
    {
        if (GetOrigin(user) is { } cell)
            return GetCombatants(cell);
        var isUnbound = IsUnbound(user);
        var targets = Tarv.Game.Combatants.Get(user, addPlayerGroup: true, useMax && !isUnbound ? maxRange : null, isEnemy, isDead, inBattle);
        if (!isUnbound)
            targets.RemoveAll(target => useMin && minRange?.OutOfRange(user, target) == false || !IsInSight(user, target));
        return targets;
    }

    /// <summary>Returns the user's cell if the range consists of cells of the battle grid; null if distances limit the range.</summary>
    private BattleGridCellComponent? GetOrigin(Combatant user) =>
        Tarv.Battle.Grid.IsAlive() && gridSettings.gridShapeType != GridShapeType.None ? user.GridCell.Alive() : null;

    private List<Combatant> GetCombatants(BattleGridCellComponent cell)
    {
        var combatants = new List<Combatant>();
        gridSettings.GetCellCombatants(cell, combatants, null);
        return combatants;
    }

    private bool IsUnbound(Combatant user) => onlyAIControlled && !user.IsAIControlled();

    private bool IsInSight(Combatant user, Combatant target) => !raycastLOS.useRaycast
        || user.SpawnedObject.IsAlive() && target.SpawnedObject.IsAlive() && raycastLOS.Check(user.SpawnedObject, target.SpawnedObject);

    /// <summary>
    /// Returns how far from the target a walking combatant stops. This is just outside the minimum range. Without a minimum, it is
    /// just inside the maximum range. Null if there is neither.
    /// </summary>
    public Range? GetMoveAIUseRange() => walkRange ??= useMin ? minRange?.GetOutOfRange() : useMax ? GetMaxWalkRange() : null;

    private Range? GetMaxWalkRange()
    {
        if (maxRange?.GetInRange() is not { } range)
            return null;
        range.range = Math.Max(0, range.range - StopsShort);
        return range;
    }
}

public class BattleRangeTemplate : BaseNamedData
{
    public BattleRangeSetting range = new();

    public BattleRangeTemplate() { }

    public BattleRangeTemplate(string name) => this.name = name;

    public BattleRangeTemplate(string name, float range) : this(name)
    {
        (this.range.useMax, this.range.maxRange) = (true, new(range));
        (this.range.gridSettings.gridShapeType, this.range.gridSettings.gridRange) = (GridShapeType.Range, (int)range);
    }
}

public class BattleRangeTemplatesSettings(TarvProjectAsset project) : ListSettings<BattleRangeTemplate>(project,
    [new("No Range"), new("Range 1", 1), new("Range 2", 2), new("Range 3", 3), new("Range 4", 4), new("Range 5", 5)])
{
    public override string FILENAME => "battleRangeTemplates";
    public override TarvDataType DataType => TarvDataType.BattleRangeTemplate;
    protected override string Word => "BattleGridShape";
}
