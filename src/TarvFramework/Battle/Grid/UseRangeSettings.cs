using System;
using System.Collections.Generic;

namespace TarvFramework;

public enum BattleRangeType { None = 0, Template = 1, Custom = 2 }

public class UseRangeSettings : BaseData
{
    public UseRange rangeDefault = new();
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
        // TODO older data: field
    }

    public bool InRange(Combatant user, Combatant target) => throw new NotImplementedException();

    public List<Combatant> GetTargets(Combatant user, Consider isEnemy, Consider isDead, Consider inBattle) => throw new NotImplementedException();

    public List<BattleGridCellComponent> GetCells(Combatant user, BattleGridCellComponent originCell, GridCellCheck check) => throw new NotImplementedException();

    public Range? GetMoveAIUseRange(Combatant user) => throw new NotImplementedException();

    public bool CanMoveIntoRange(Combatant user) => throw new NotImplementedException();

    public void MoveIntoRange(Combatant user, ref bool moveIntoRange, ref bool useStopAngle) => throw new NotImplementedException();
}

public class UseRange : BaseData
{
    public BattleRangeType type;
    [TarvEditorInfo(TarvDataType.BattleRangeTemplate)] public int templateID;
    public BattleRangeSetting? custom;
}

public class BattleRangeSetting : BaseData
{
    public bool onlyAIControlled;
    public bool useMin;
    public Range? minRange;
    public bool useMax;
    public Range? maxRange;
    public RaycastLOS raycastLOS = new();
    public bool moveAIMoveIntoRange = true;
    public bool moveAIUseStopAngle;
    public GridRangeSetting gridSettings = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: gridRange
    }

    public Range GetMoveAIUseRange() => throw new NotImplementedException();
}

public class BattleRangeTemplate : BaseIndexData
{
    public string name = "";
    public BattleRangeSetting range = new();
    public bool useMax;
    public Range? maxRange;

    public BattleRangeTemplate() { }

    public BattleRangeTemplate(string name) => this.name = name;
}

public class BattleRangeTemplatesSettings(TarvProjectAsset project) : ListSettings<BattleRangeTemplate>(project)
{
    public BattleRangeTemplate[] data = []; // TODO which entry is there before the project is read?

    public override string FILENAME => "battleRangeTemplates";
    public override TarvDataType DataType => TarvDataType.BattleRangeTemplate;
    protected override ref BattleRangeTemplate[] Entries => ref data;
    protected override string Word => "BattleGridShape";

    protected override BattleRangeTemplate NewEntry() => new("New");

    protected override string NameOf(BattleRangeTemplate entry) => entry.name;
}
