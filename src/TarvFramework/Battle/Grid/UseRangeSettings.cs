/*
 * Holds the distances from which something can be used: a default and an optional range for each
 * of five battle modes. The type of a UseRange tells whether its limits come from nowhere, from a
 * template listed in BattleRangeTemplatesSettings or from a BattleRangeSetting of its own, which
 * pairs world distances with a grid shape. On loading, SetData first lets the base class read the
 * data and then converts older layouts, so that both layouts end up in the same fields.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

public enum BattleRangeType { None = 0, Template = 1, Custom = 2 }

/// <summary>From how far something can be used, in each battle system.</summary>
public class UseRangeSettings : BaseData
{
    public UseRange rangeDefault = new();
    /// <summary>
    /// Each of these flags belongs to the nullable range declared after it. Converting older data
    /// sets both together, so a flag that is turned on there has a range.
    /// </summary>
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
        // Has to come first: the conversion below overwrites what the base class has read, not the
        // other way round.
        base.SetData(data);
        // The flag "field" marks the older layout. Its presence counts, not its value, so false is
        // converted too. Without it, the older keys of the other four modes aren't read either.
        if (!data.Contains<bool>("field"))
            return;
        // The older layout has a range for each mode, so all five are turned on. The conversion
        // leaves rangeDefault as it is.
        useFieldRange = useTurnBasedRange = useActiveTimeRange = useRealTimeRange = usePhaseRange = true;
        rangeField = OlderRange(data, "field");
        rangeTurnBased = OlderRange(data, "turnBased");
        rangeActiveTime = OlderRange(data, "activeTime");
        rangeRealTime = OlderRange(data, "realTime");
        rangePhase = OlderRange(data, "phase");
    }

    private static UseRange OlderRange(DataObject data, string system)
    {
        // The keys are built from the mode's name. For "turnBased", the flags are "turnBasedMin"
        // and plain "turnBased" for the maximum, and the distances are in "turnBasedMinRange" and
        // "turnBasedRange". A missing flag counts as false.
        var custom = new BattleRangeSetting
        {
            useMin = data.Get($"{system}Min", false),
            useMax = data.Get(system, false),
        };
        // A distance is read only if its flag is set; otherwise it stays null.
        if (custom.useMin)
            custom.minRange = ReadRange(data.GetFile($"{system}MinRange"));
        if (custom.useMax)
            custom.maxRange = ReadRange(data.GetFile($"{system}Range"));
        // The type is Custom even if both flags are false; the setting then has neither a minimum
        // nor a maximum.
        return new() { type = BattleRangeType.Custom, custom = custom };
    }

    private static Range ReadRange(DataObject? data)
    {
        // If the flag was set but the distance is missing, the defaults of Range remain: 5 world
        // units, no threshold, height ignored.
        var range = new Range();
        if (data != null)
            range.SetData(data);
        return range;
    }

    public bool InRange(Combatant user, Combatant target) => throw new NotImplementedException();

    public bool InRange(Combatant user, Vector3 position) => throw new NotImplementedException();

    public bool InRange(Combatant user, BattleGridCellComponent target) => throw new NotImplementedException();

    public List<Combatant> GetTargets(Combatant user, Consider isEnemy, Consider isDead, Consider inBattle) => throw new NotImplementedException();

    public List<BattleGridCellComponent> GetCells(
        Combatant user, BattleGridCellComponent originCell, GridCellCheck? check) => throw new NotImplementedException();

    public void GetCells(
        Combatant user, BattleGridCellComponent originCell, List<BattleGridCellComponent> list, GridCellCheck? check) =>
        throw new NotImplementedException();

    /// <summary>How near others walk who want to use it.</summary>
    public Range? GetMoveAIUseRange(Combatant user) => throw new NotImplementedException();

    public bool CanMoveIntoRange(Combatant user) => throw new NotImplementedException();

    public void MoveIntoRange(Combatant user, ref bool moveIntoRange, ref bool useStopAngle) => throw new NotImplementedException();
}

/// <summary>No limit, a shared range or one of its own.</summary>
public class UseRange : BaseData
{
    /// <summary>
    /// Starts as None, the enum's zero value, so a new UseRange needs neither templateID nor
    /// custom.
    /// </summary>
    public BattleRangeType type;
    [TarvEditorInfo(TarvDataType.BattleRangeTemplate)] public int templateID;
    public BattleRangeSetting? custom;

    public bool InRange(Combatant user, Combatant target) => throw new NotImplementedException();

    public bool InRange(Combatant user, Vector3 position) => throw new NotImplementedException();

    public bool InRange(Combatant user, BattleGridCellComponent target) => throw new NotImplementedException();

    public List<Combatant> GetTargets(Combatant user, Consider isEnemy, Consider isDead, Consider inBattle) => throw new NotImplementedException();

    public void GetCells(
        BattleGridCellComponent originCell, List<BattleGridCellComponent> list, GridCellCheck? check) => throw new NotImplementedException();

    public Range? GetMoveAIUseRange() => throw new NotImplementedException();

    public bool CanMoveIntoRange() => throw new NotImplementedException();

    public void MoveIntoRange(ref bool moveIntoRange, ref bool useStopAngle) => throw new NotImplementedException();
}

/// <summary>Distances, and the cells that take their place on a grid.</summary>
public class BattleRangeSetting : BaseData
{
    /// <summary>Players are in range anywhere.</summary>
    public bool onlyAIControlled;

    /// <summary>
    /// Whoever turns on useMin or useMax must also set the matching range, which is null by
    /// default.
    /// </summary>
    public bool useMin;
    public Range? minRange;
    public bool useMax;
    public Range? maxRange;
    public RaycastLOS raycastLOS = new();

    /// <summary>Who is out of range walks nearer.</summary>
    public bool moveAIMoveIntoRange = true;

    public bool moveAIUseStopAngle;
    public GridRangeSetting gridSettings = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data kept the grid's shape beside these fields.
        if (data.Contains<int>("gridRange"))
            gridSettings.SetData(data);
    }

    public bool InRange(Combatant user, Combatant target) => throw new NotImplementedException();

    public bool InRange(Combatant user, Vector3 position) => throw new NotImplementedException();

    public bool InRange(Combatant user, BattleGridCellComponent target) => throw new NotImplementedException();

    public List<Combatant> GetTargets(Combatant user, Consider isEnemy, Consider isDead, Consider inBattle) => throw new NotImplementedException();

    public Range? GetMoveAIUseRange() => throw new NotImplementedException();
}

public class BattleRangeTemplate : BaseIndexData
{
    public string name = "";
    public BattleRangeSetting range = new();

    public BattleRangeTemplate() { }

    public BattleRangeTemplate(string name) => this.name = name;

    /// <summary>
    /// Sets the limit twice, in world units and in grid cells. The cast drops the fraction: 2.5
    /// gives a maximum distance of 2.5 but a grid range of 2. There is no minimum.
    /// </summary>
    public BattleRangeTemplate(string name, float range) : this(name)
    {
        (this.range.useMax, this.range.maxRange) = (true, new(range));
        (this.range.gridSettings.gridShapeType, this.range.gridSettings.gridRange) = (GridShapeType.Range, (int)range);
    }
}

public class BattleRangeTemplatesSettings(TarvProjectAsset project) : ListSettings<BattleRangeTemplate>(project)
{
    /// <summary>
    /// "No Range" comes first and has no limits, so in this initial list the entry at index 3
    /// reaches 3 units or cells.
    /// </summary>
    public BattleRangeTemplate[] data = [new("No Range"), new("Range 1", 1), new("Range 2", 2), new("Range 3", 3), new("Range 4", 4), new("Range 5", 5)];

    public override string FILENAME => "battleRangeTemplates";
    public override TarvDataType DataType => TarvDataType.BattleRangeTemplate;
    /// <summary>
    /// Returned by reference, so the base class can replace the whole array, for example with a
    /// longer one.
    /// </summary>
    protected override ref BattleRangeTemplate[] Entries => ref data;
    protected override string Word => "BattleGridShape";

    protected override BattleRangeTemplate NewEntry() => new("New");

    protected override string NameOf(BattleRangeTemplate entry) => entry.name;
}
