using System;
using Halden;

namespace TarvFramework;

public class StatusDevelopment : BaseIndexData
{
    public string name = "";
    public int minLevel = 1;
    public int maxLevel = 10;
    public LearnStatusValue[] statusValue = [];
    public StatusValueLeaf[] upgrade = [];

    public StatusDevelopment() { }

    public StatusDevelopment(string name) => this.name = name;

    public int GetValueAtLevel(Combatant user, int statusID, int lvl, int isBaseLevel) => throw new NotImplementedException();

    public string IncreaseStatus(Combatant user, int lvl, bool isBaseLevelUp) => throw new NotImplementedException();

    public void AdjustLevel(ref int level) => throw new NotImplementedException();

    public StatusValueLeaf GetUpgrade(int statusID, Combatant combatant, bool hideMaxed) => throw new NotImplementedException();
}

public class LearnStatusValue : BaseData
{
    public StatDevType type;
    public int[] levelValue = [];
    public int initValue = 1;
    [TarvEditorInfo(TarvDataType.Formula)] public int formulaID;
    public float initialValueFormula;
}

public enum StatDevType { None = 0, Curve = 1, Formula = 2 }

public class StatusDevelopmentsSettings(TarvProjectAsset project) : ListSettings<StatusDevelopment>(project)
{
    public StatusDevelopment[] data = [new("Default Development")];

    public override string FILENAME => "statusDevelopments";
    public override TarvDataType DataType => TarvDataType.StatusDevelopment;
    protected override ref StatusDevelopment[] Entries => ref data;

    protected override StatusDevelopment NewEntry() => new("New Development");

    protected override string NameOf(StatusDevelopment entry) => entry.name;
}
