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
    public float randomBattleBonus;
    public float expFactorBonus;
    public float gridMoveRangeBonus;
    public StatusValueBonus[] statusBonus = [];
    public StatusChangeModifier[] statusChangeModifier = [];
    public AtkAttrBonus[] atkAttrBonus = [];
    public DefAttrBonus[] defAttrBonus = [];

    public void StatusPreviewInformation(Combatant? combatant) => throw new NotImplementedException();
}

public class StatusValueBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public int bonus;

    /// <summary>Percent.</summary>
    public float bonusPercent;
}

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
    public float[] bonus = [];
}

public class DefAttrBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int attributeID;
    public float[] bonus = [];
}

public class BonusSettings : BaseData
{
    public bool useCustomBonus;
    public StatusBonusSetting? custom;
    public DifficultyBonus[] bonuses = [];
}

public class DifficultyBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusBonus)] public int bonusID;
    public bool useDifficulty;
    [TarvEditorInfo(TarvDataType.Difficulty)] public int difficultyID;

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

public enum ChangeBlock { None = 0, Negative = 1, Positive = 2, All = 3 }

public class StatusPreviewInformation
{
    public int[] statusValue = [];
    public float[] statusValuePercent = [];
    public float[] chanceBonus = [];
    public AttributeChange[] atkAttr = []; // TODO starts as: each sized by its sub-attribute count, zeros
    public AttributeChange[] defAttr = []; // TODO starts as: the same for defence attributes
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int[] defIDs = []; // TODO starts as: with a combatant: each defence attribute id holder's base id ; without: -1 everywhere
    public float[] positiveChange = []; // TODO starts as: 100 everywhere
    public float[] negativeChange = []; // TODO starts as: 100 everywhere
}
