using System;

namespace TarvFramework;

/// <summary>How status values grow with the level.</summary>
public class StatusDevelopment : BaseIndexData
{
    public string name = "";
    public int minLevel = 1;
    public int maxLevel = 10;

    /// <summary>None for consumable values, which follow their maximum.</summary>
    [TarvEditorArray(TarvDataType.StatusValue)] public LearnStatusValue?[] statusValue = [];

    public StatusValueLeaf[] upgrade = [];

    public StatusDevelopment() { }

    public StatusDevelopment(string name)
    {
        this.name = name;
        statusValue = PerEntry.New<LearnStatusValue>(TarvDataType.StatusValue);
        for (var i = 0; i < statusValue.Length; i++)
            if (Tarv.StatusValues.Get(i).IsConsumable())
                statusValue[i] = null;
    }

    public int GetValueAtLevel(Combatant user, int statusID, int lvl, bool isBaseLevel) => throw new NotImplementedException();

    /// <summary>Answers the text that lists the changes.</summary>
    public string IncreaseStatus(Combatant user, int lvl, bool isBaseLevelUp) => throw new NotImplementedException();

    public void AdjustLevel(ref int level) => level = Math.Clamp(level, minLevel, maxLevel);

    public StatusValueLeafShortcut? GetUpgrade(int statusID, Combatant combatant, bool hideMaxed) => throw new NotImplementedException();
}

public class LearnStatusValue : BaseData
{
    public StatDevType type;

    /// <summary>The value at each level of the development, the lowest first.</summary>
    public int[] levelValue = [];

    /// <summary>The value at every level, or where a formula starts.</summary>
    public int initValue = 1;

    /// <summary>Its result is added at each level.</summary>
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
