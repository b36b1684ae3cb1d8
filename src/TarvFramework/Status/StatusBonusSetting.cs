namespace TarvFramework;

/// <summary>Bonuses that several definitions can share.</summary>
public class StatusBonus : BaseNamedData
{
    public StatusBonusSetting setting = new();

    public StatusBonus() { }

    public StatusBonus(string name) => this.name = name;
}

/// <summary>
/// Bonuses for a combatant's values, for example from equipment, a class, a passive ability or a
/// status effect. Negative numbers lower the values.
/// </summary>
public class StatusBonusSetting : BaseData
{
    // The first fourteen fields have the same order as the array chanceBonus in CombatantStatus.

    /// <summary>Added to the combatant's chance to hit, in percent.</summary>
    public float hitBonus;

    /// <summary>Added to the combatant's chance of a counter attack, in percent.</summary>
    public float counterBonus;

    /// <summary>Added to the combatant's chance of a critical hit, in percent.</summary>
    public float criticalBonus;

    /// <summary>Added to the combatant's chance to block an attack, in percent.</summary>
    public float blockBonus;

    /// <summary>Added to the combatant's chance to escape from a battle, in percent.</summary>
    public float escapeBonus;

    /// <summary>Added to the combatant's walking speed, in units per second.</summary>
    public float walkBonus;

    /// <summary>Added to the combatant's running speed, in units per second.</summary>
    public float runBonus;

    /// <summary>Added to the combatant's sprinting speed, in units per second.</summary>
    public float sprintBonus;

    /// <summary>Added to the combatant's chance to steal items, in percent.</summary>
    public float itemStealBonus;

    /// <summary>Added to the combatant's chance to steal money, in percent.</summary>
    public float moneyStealBonus;

    /// <summary>Added to the space in the combatant's inventory. Has no effect if the project doesn't limit inventories.</summary>
    public float itemLimitBonus;

    /// <summary>Added to the frequency of random battles, in percent: −50 halves it.</summary>
    public float randomBattleBonus;

    /// <summary>
    /// Added to the factor by which the combatant's gained experience is multiplied. This factor is usually
    /// 1, so a bonus of 0.5 gives 50% more experience.
    /// </summary>
    public float expFactorBonus;

    /// <summary>Added to the distance that the combatant can move in a turn on a battle grid, in cells with a move cost of 1.</summary>
    public float gridMoveRangeBonus;

    /// <summary>
    /// The bonuses for normal status values, such as maximum health. Consumable values, such as health, have no bonuses of their own.
    /// </summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusValueBonus.statusID))] public StatusValueBonus[] statusBonus = [];

    /// <summary>Weakens changes of certain status values, so that the combatant loses less health, for example.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(StatusChangeModifier.statusID))] public StatusChangeModifier[] statusChangeModifier = [];
    [TarvEditorArray(TarvDataType.AttackAttributes, nameof(AtkAttrBonus.attributeID))] public AtkAttrBonus[] atkAttrBonus = [];
    [TarvEditorArray(TarvDataType.DefenceAttributes, nameof(DefAttrBonus.attributeID))] public DefAttrBonus[] defAttrBonus = [];

    // The following methods add this object's bonuses to the given sums. Bonuses for status values or
    // attributes that no longer exist are ignored.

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

    /// <summary>The number that is added to the status value.</summary>
    public int bonus;

    /// <summary>
    /// A bonus in percent: 10 raises the status value by 10 percent. Fixed bonuses are added before the percentage is calculated.
    /// </summary>
    public float bonusPercent;
}

/// <summary>Weakens changes of a status value.</summary>
public class StatusChangeModifier : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>
    /// Added to the strength of the change, in percent: −30 leaves 70 percent of the change. All
    /// bonuses together can't raise it above 100 percent.
    /// </summary>
    public float bonusPercent;

    /// <summary>Which changes to weaken: losses, gains or both.</summary>
    public ChangeBlock changeType;
}

public class AtkAttrBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int attributeID;

    /// <summary>
    /// Added to the combatant's value for each sub-attribute, in percent. Positive numbers make attacks
    /// with that sub-attribute hurt the combatant more.
    /// </summary>
    public float[] bonus = [];

    /// <summary>
    /// Gives <see cref="bonus"/> one element for each sub-attribute. If the number of sub-attributes has changed, all bonuses become 0.
    /// </summary>
    public void CheckBonusLength()
    {
        if (bonus.Length != Tarv.AttackAttributes.AttributeCount(attributeID))
            bonus = new float[Tarv.AttackAttributes.AttributeCount(attributeID)];
    }
}

public class DefAttrBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int attributeID;

    /// <summary>
    /// Added to the combatant's value for each sub-attribute, in percent. Positive numbers make the combatant's
    /// attacks hurt targets with that sub-attribute more.
    /// </summary>
    public float[] bonus = [];

    /// <summary>
    /// Gives <see cref="bonus"/> one element for each sub-attribute. If the number of sub-attributes has changed, all bonuses become 0.
    /// </summary>
    public void CheckBonusLength()
    {
        if (bonus.Length != Tarv.DefenceAttributes.AttributeCount(attributeID))
            bonus = new float[Tarv.DefenceAttributes.AttributeCount(attributeID)];
    }
}

/// <summary>The bonuses of a class, a piece of equipment or another definition: its own, and shared ones.</summary>
public class BonusSettings : BaseData
{
    public bool useCustomBonus;

    /// <summary>
    /// Bonuses that are defined here, in addition to the shared ones in <see cref="bonuses"/>; used
    /// only if <see cref="useCustomBonus"/> is true.
    /// </summary>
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

/// <summary>One of the project's shared status bonuses. It can be limited to one difficulty.</summary>
public class DifficultyBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusBonus)] public int bonusID;
    public bool useDifficulty;

    /// <summary>The only difficulty at which combatants receive the bonus; ignored if <see cref="useDifficulty"/> is false.</summary>
    [TarvEditorInfo(TarvDataType.Difficulty)] public int difficultyID;

    /// <summary>Returns the bonus <see cref="bonusID"/>, or null if it applies only at another difficulty.</summary>
    public StatusBonus? GetStatusBonus() => useDifficulty && Tarv.Game.Difficulty != difficultyID ? null : Tarv.StatusBonuses.Get(bonusID);
}

public class StatusBonusesSettings(TarvProjectAsset project) : ListSettings<StatusBonus>(project, [new("Default Bonus")])
{
    public override string FILENAME => "statusBonuses";
    public override TarvDataType DataType => TarvDataType.StatusBonus;
}

/// <summary>Which changes of a status value a setting applies to: none, only losses, only gains, or all.</summary>
public enum ChangeBlock { None = 0, Negative = 1, Positive = 2, All = 3 }
