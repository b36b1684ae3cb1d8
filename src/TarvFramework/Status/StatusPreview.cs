namespace TarvFramework;

/// <summary>The status that a combatant would have if the player used the selected item, ability or equipment.</summary>
public class StatusPreview
{
    /// <summary>The lowest and highest amount that each status value could have.</summary>
    public StatusValueChangeInformation statusValue = new();

    public AttributeChange[] atkAttr = [];
    public AttributeChange[] defAttr = [];

    /// <summary>The index of the kind that the combatant would belong to, for each defence attribute.</summary>
    public int[] defIDs = [];

    /// <summary>Whether the preview contains chances, such as the chance to hit. The fields for them are used only then.</summary>
    public bool isChanceAvailable;

    public bool useHitChance;
    public float hitChance = 100;
    public bool hasCritical;
    public float criticalChance;

    /// <summary>Creates a preview for an ability or item, which starts from the combatant's current status.</summary>
    public StatusPreview(Combatant combatant)
    {
        var status = combatant.Status;
        for (var i = 0; i < statusValue.minValue.Length; i++)
            statusValue.minValue[i] = statusValue.maxValue[i] = StatusChange.Counted(combatant, i);
        (atkAttr, defAttr) = (AttributeChange.CreateAttackAttribute(), AttributeChange.CreateDefenceAttribute());
        for (var i = 0; i < atkAttr.Length; i++)
            status.GetAttackAttribute(i).GetValues().CopyTo(atkAttr[i].bonus, 0);
        for (var i = 0; i < defAttr.Length; i++)
            status.GetDefenceAttribute(i).GetValues().CopyTo(defAttr[i].bonus, 0);
        defIDs = PerEntry.Of(TarvDataType.DefenceAttributes, 0);
        for (var i = 0; i < defIDs.Length; i++)
            defIDs[i] = status.GetDefenceAttributeID(i).GetID();
    }

    /// <summary>
    /// Creates a preview for other equipment from the sum of all bonuses.
    /// <see cref="CombatantStatus.ResetPreview"/> then adds the combatant's own values.
    /// </summary>
    public StatusPreview(StatusPreviewInformation info) => (atkAttr, defAttr, defIDs) = (info.atkAttr, info.defAttr, info.defIDs);
}

/// <summary>The sum of a combatant's bonuses, or of those of a single definition.</summary>
public class StatusPreviewInformation
{
    public int[] statusValue = PerEntry.Of(TarvDataType.StatusValue, 0);
    public float[] statusValuePercent = PerEntry.Of(TarvDataType.StatusValue, 0f);

    /// <summary>The bonuses for chances, in the order of the first fields of <see cref="StatusBonusSetting"/>.</summary>
    public float[] chanceBonus = new float[14];

    public AttributeChange[] atkAttr = AttributeChange.CreateAttackAttribute();
    public AttributeChange[] defAttr = AttributeChange.CreateDefenceAttribute();

    /// <summary>The index of the kind that the combatant will belong to, for each defence attribute; −1 without a combatant.</summary>
    public int[] defIDs = PerEntry.Of(TarvDataType.DefenceAttributes, -1);

    public float[] positiveChange = PerEntry.Of(TarvDataType.StatusValue, 100f);
    public float[] negativeChange = PerEntry.Of(TarvDataType.StatusValue, 100f);

    /// <summary>
    /// Creates an empty sum for the bonuses of a combatant. If the combatant is null, the sum is for the bonuses of a single definition.
    /// </summary>
    public StatusPreviewInformation(Combatant? combatant)
    {
        for (var i = 0; combatant != null && i < defIDs.Length; i++)
            defIDs[i] = combatant.Status.GetDefenceAttributeID(i).GetBaseID();
    }

    public string GetBonusTexts(string text) => text.Replace("%bonus", Tarv.TextDisplaySettings.bonusDisplay.GetText(this));

    /// <summary>Inserts the bonuses of a definition into its text, if that contains "%bonus".</summary>
    internal static string Describe(string text, BonusSettings? bonus)
    {
        if (!text.Contains("%bonus"))
            return text;
        var info = new StatusPreviewInformation(null);
        bonus?.GetBonus(info);
        return info.GetBonusTexts(text);
    }
}
