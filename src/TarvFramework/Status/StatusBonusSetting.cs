namespace TarvFramework;

/// <summary>Bonuses that several definitions share.</summary>
public class StatusBonus : BaseIndexData
{
    public string name = "";
    public StatusBonusSetting setting = new();

    public StatusBonus() { }

    public StatusBonus(string name) => this.name = name;
}

/// <summary>
/// What equipment, classes, passive abilities and effects add to a combatant, or take from him with numbers below 0.
/// </summary>
public class StatusBonusSetting : BaseData
{
    // The order of the first fourteen is that of the chances in a combatant's status.

    /// <summary>Added to his chance to hit, in percent.</summary>
    public float hitBonus;

    /// <summary>Added to his chance to strike back, in percent.</summary>
    public float counterBonus;

    /// <summary>Added to his chance of a critical hit, in percent.</summary>
    public float criticalBonus;

    /// <summary>Added to his chance to block an attack, in percent.</summary>
    public float blockBonus;

    /// <summary>Added to his chance to flee from a battle, in percent.</summary>
    public float escapeBonus;

    /// <summary>Added to the speed at which he walks, in units a second.</summary>
    public float walkBonus;

    /// <summary>Added to the speed at which he runs, in units a second.</summary>
    public float runBonus;

    /// <summary>Added to the speed at which he sprints, in units a second.</summary>
    public float sprintBonus;

    /// <summary>Added to his chance to steal items, in percent.</summary>
    public float itemStealBonus;

    /// <summary>Added to his chance to steal money, in percent.</summary>
    public float moneyStealBonus;

    /// <summary>Space that is added to his inventory. Of use only where inventories are limited.</summary>
    public float itemLimitBonus;

    /// <summary>Added to how often random battles come, in percent: −50 halves it.</summary>
    public float randomBattleBonus;

    /// <summary>Added to the factor of the experience that he gains, usually 1: with 0.5 he gains half as much again.</summary>
    public float expFactorBonus;

    /// <summary>Cells that he can walk farther in a turn on a battle grid.</summary>
    public float gridMoveRangeBonus;

    /// <summary>What is added to normal status values. Consumable values, as health, follow their maximum.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusValueBonus.statusID))] public StatusValueBonus[] statusBonus = [];

    /// <summary>How much of the changes of certain status values gets through to him.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusChangeModifier.statusID))] public StatusChangeModifier[] statusChangeModifier = [];
    [TarvEditorArray(TarvDataType.AttackAttributes, nameof(AtkAttrBonus.attributeID))] public AtkAttrBonus[] atkAttrBonus = [];
    [TarvEditorArray(TarvDataType.DefenceAttributes, nameof(DefAttrBonus.attributeID))] public DefAttrBonus[] defAttrBonus = [];

    // Each adds its part into the sum. What points outside the project's definitions counts for nothing.

    public void GetChanceBonus(float[] chance)
    {
        chance[0] += hitBonus;
        chance[1] += counterBonus;
        chance[2] += criticalBonus;
        chance[3] += blockBonus;
        chance[4] += escapeBonus;
        chance[5] += walkBonus;
        chance[6] += runBonus;
        chance[7] += sprintBonus;
        chance[8] += itemStealBonus;
        chance[9] += moneyStealBonus;
        chance[10] += itemLimitBonus;
        chance[11] += randomBattleBonus;
        chance[12] += expFactorBonus;
        chance[13] += gridMoveRangeBonus;
    }

    public void GetStatusBonus(int[] status, float[] statusPercent)
    {
        foreach (var entry in statusBonus)
            if (DefinitionList.Has(status, entry.statusID))
            {
                status[entry.statusID] += entry.bonus;
                statusPercent[entry.statusID] += entry.bonusPercent;
            }
    }

    public void GetAttackAttributeBonus(AttributeChange[] bonus)
    {
        foreach (var entry in atkAttrBonus)
            Add(bonus, entry.attributeID, entry.bonus);
    }

    public void GetDefenceAttributeBonus(AttributeChange[] bonus)
    {
        foreach (var entry in defAttrBonus)
            Add(bonus, entry.attributeID, entry.bonus);
    }

    private static void Add(AttributeChange[] sum, int attributeID, float[] added)
    {
        if (!DefinitionList.Has(sum, attributeID))
            return;
        var kinds = sum[attributeID].bonus;
        for (var i = 0; i < kinds.Length && i < added.Length; i++)
            kinds[i] += added[i];
    }

    public void GetConsumableChangeModifiers(float[] positiveChange, float[] negativeChange)
    {
        foreach (var entry in statusChangeModifier)
        {
            if (!DefinitionList.Has(positiveChange, entry.statusID))
                continue;
            if (entry.changeType is ChangeBlock.Positive or ChangeBlock.All)
                positiveChange[entry.statusID] += entry.bonusPercent;
            if (entry.changeType is ChangeBlock.Negative or ChangeBlock.All)
                negativeChange[entry.statusID] += entry.bonusPercent;
        }
    }

    internal void AddTo(StatusPreviewInformation info)
    {
        GetStatusBonus(info.statusValue, info.statusValuePercent);
        GetChanceBonus(info.chanceBonus);
        GetAttackAttributeBonus(info.atkAttr);
        GetDefenceAttributeBonus(info.defAttr);
        GetConsumableChangeModifiers(info.positiveChange, info.negativeChange);
    }
}

public class StatusValueBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>How much is added to the status value.</summary>
    public int bonus;

    /// <summary>
    /// Percent that are added, counted from the value with all plain bonuses, or from the formula's result if the value is
    /// combined.
    /// </summary>
    public float bonusPercent;
}

/// <summary>Scales what raises or lowers a status value.</summary>
public class StatusChangeModifier : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>
    /// Percent that are added to 100: with −30 only 70 percent of a change get through. The sum counts as 100 at most, so
    /// changes can be weakened, not strengthened.
    /// </summary>
    public float bonusPercent;

    /// <summary>Whether losses are weakened, gains or both.</summary>
    public ChangeBlock changeType;
}

public class AtkAttrBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int attributeID;

    /// <summary>Percent that are added to the combatant's value for each kind of the attribute. Above 0 he suffers more from it.</summary>
    public float[] bonus = [];

    /// <summary>For editors: begins anew where the attribute has another number of kinds.</summary>
    public void CheckBonusLength()
    {
        if (bonus.Length != Tarv.AttackAttributes.AttributeCount(attributeID))
            bonus = new float[Tarv.AttackAttributes.AttributeCount(attributeID)];
    }
}

public class DefAttrBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int attributeID;

    /// <summary>Percent that are added to the combatant's value for each kind of the attribute.</summary>
    public float[] bonus = [];

    /// <summary>For editors: begins anew where the attribute has another number of kinds.</summary>
    public void CheckBonusLength()
    {
        if (bonus.Length != Tarv.DefenceAttributes.AttributeCount(attributeID))
            bonus = new float[Tarv.DefenceAttributes.AttributeCount(attributeID)];
    }
}

/// <summary>The bonuses that a definition carries: its own, and shared ones.</summary>
public class BonusSettings : BaseData
{
    public bool useCustomBonus;

    /// <summary>The bonuses, written here; only with <see cref="useCustomBonus"/>.</summary>
    public StatusBonusSetting? custom;
    public DifficultyBonus[] bonuses = [];

    public void GetBonus(StatusPreviewInformation info)
    {
        if (useCustomBonus)
            custom?.AddTo(info);
        foreach (var entry in bonuses)
            entry.GetStatusBonus()?.setting.AddTo(info);
    }
}

/// <summary>A shared bonus, perhaps for one difficulty only.</summary>
public class DifficultyBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusBonus)] public int bonusID;
    public bool useDifficulty;

    /// <summary>The bonus counts at this difficulty alone; only with <see cref="useDifficulty"/>.</summary>
    [TarvEditorInfo(TarvDataType.Difficulty)] public int difficultyID;

    /// <summary>None at another difficulty.</summary>
    public StatusBonus? GetStatusBonus() => useDifficulty && Tarv.Game.Difficulty != difficultyID ? null : Tarv.StatusBonuses.Get(bonusID);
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
