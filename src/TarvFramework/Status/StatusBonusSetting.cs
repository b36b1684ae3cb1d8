using System;

namespace TarvFramework;

public class StatusBonus : BaseIndexData
{
    public string name = "";
    public StatusBonusSetting setting = new();

    public StatusBonus() { }

    public StatusBonus(string name) => this.name = name;
}

public class StatusBonusSetting : BaseData
{
    // The order of the first fourteen is that of the chances in a combatant's status.

    public float hitBonus;
    public float counterBonus;
    public float criticalBonus;
    public float blockBonus;
    public float escapeBonus;
    public float walkBonus;
    public float runBonus;
    public float sprintBonus;
    public float itemStealBonus;
    public float moneyStealBonus;
    public float itemLimitBonus;

    /// <summary>Negative makes random battles rarer.</summary>
    public float randomBattleBonus;

    public float expFactorBonus;
    public float gridMoveRangeBonus;
    public StatusValueBonus[] statusBonus = [];
    public StatusChangeModifier[] statusChangeModifier = [];
    public AtkAttrBonus[] atkAttrBonus = [];
    public DefAttrBonus[] defAttrBonus = [];

    // Each adds its part into the sum.

    public void GetChanceBonus(float[] chance) => throw new NotImplementedException();

    public void GetStatusBonus(int[] status, float[] statusPercent) => throw new NotImplementedException();

    public void GetAttackAttributeBonus(AttributeChange[] bonus) => throw new NotImplementedException();

    public void GetDefenceAttributeBonus(AttributeChange[] bonus) => throw new NotImplementedException();

    public void GetConsumableChangeModifiers(float[] positiveChange, float[] negativeChange) => throw new NotImplementedException();
}

public class StatusValueBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public int bonus;

    /// <summary>Percent.</summary>
    public float bonusPercent;
}

/// <summary>Scales what raises or lowers a status value.</summary>
public class StatusChangeModifier : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>Percent.</summary>
    public float bonusPercent;

    public ChangeBlock changeType;
}

public class AtkAttrBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int attributeID;

    /// <summary>One for each kind of the attribute.</summary>
    public float[] bonus = [];
}

public class DefAttrBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int attributeID;
    public float[] bonus = [];
}

/// <summary>The bonuses that a definition carries: its own, and shared ones.</summary>
public class BonusSettings : BaseData
{
    public bool useCustomBonus;
    public StatusBonusSetting? custom;
    public DifficultyBonus[] bonuses = [];

    public void GetBonus(StatusPreviewInformation info) => throw new NotImplementedException();
}

/// <summary>A shared bonus, perhaps for one difficulty only.</summary>
public class DifficultyBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusBonus)] public int bonusID;
    public bool useDifficulty;
    [TarvEditorInfo(TarvDataType.Difficulty)] public int difficultyID;

    /// <summary>None at another difficulty.</summary>
    public StatusBonus? GetStatusBonus() => throw new NotImplementedException();
}

public class StatusBonusesSettings(TarvProjectAsset project) : ListSettings<StatusBonus>(project)
{
    public StatusBonus[] data = [new("Default Bonus")];

    public override string FILENAME => "statusBonuses";
    public override TarvDataType DataType => TarvDataType.StatusBonus;
    protected override ref StatusBonus[] Entries => ref data;

    protected override StatusBonus NewEntry() => new("New");

    protected override string NameOf(StatusBonus entry) => entry.name;
}

/// <summary>Which changes of a status value are meant.</summary>
public enum ChangeBlock { None = 0, Negative = 1, Positive = 2, All = 3 }
