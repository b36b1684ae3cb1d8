namespace TarvFramework;

/// <summary>The status that a combatant would have if the player used the selected item, ability or equipment.</summary>
public class StatusPreview
{
    /// <summary>The lowest and the highest amount that each status value could have after the previewed change.</summary>
    public StatusValueChangeInformation statusValue = new();

    public AttributeChange[] atkAttr = [];
    public AttributeChange[] defAttr = [];

    /// <summary>
    /// For each defence attribute, the index of the sub-attribute that the combatant would have after the
    /// previewed change, such as "Water" for "Element".
    /// </summary>
    public int[] defIDs = [];

    /// <summary>
    /// Whether the preview contains the chances of a hit and of a critical hit. Otherwise the fields for these chances aren't used.
    /// </summary>
    public bool isChanceAvailable;

    public bool useHitChance;
    public float hitChance = 100;
    public bool hasCritical;
    public float criticalChance;

    /// <summary>Creates a preview of what an ability or item would change. It begins with the combatant's current status.</summary>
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
    /// Creates the preview of a change of equipment. It contains only the sum of the bonuses;
    /// <see cref="CombatantStatus.ResetPreview"/> adds the combatant's own values.
    /// </summary>
    public StatusPreview(StatusPreviewInformation info) => (atkAttr, defAttr, defIDs) = (info.atkAttr, info.defAttr, info.defIDs);
}

/// <summary>The sum of all bonuses of a combatant, or the bonuses of a single definition, for example of a class.</summary>
public class StatusPreviewInformation
{
    public int[] statusValue = PerEntry.Of(TarvDataType.StatusValue, 0);
    public float[] statusValuePercent = PerEntry.Of(TarvDataType.StatusValue, 0f);

    /// <summary>
    /// Bonuses for chances, speeds and other single numbers, in the order of the first fourteen fields of <see cref="StatusBonusSetting"/>.
    /// </summary>
    public float[] chanceBonus = new float[14];

    public AttributeChange[] atkAttr = AttributeChange.CreateAttackAttribute();
    public AttributeChange[] defAttr = AttributeChange.CreateDefenceAttribute();

    /// <summary>
    /// For each defence attribute, the index of the sub-attribute that the combatant will have, such as
    /// "Water" for "Element"; −1 without a combatant.
    /// </summary>
    public int[] defIDs = PerEntry.Of(TarvDataType.DefenceAttributes, -1);

    public float[] positiveChange = PerEntry.Of(TarvDataType.StatusValue, 100f);
    public float[] negativeChange = PerEntry.Of(TarvDataType.StatusValue, 100f);

    /// <summary>Creates an empty sum, to which bonuses can be added.</summary>
    /// <param name="combatant">The combatant who gets the bonuses; null if they are only described, for example
    /// in the text about a piece of equipment.</param>
    public StatusPreviewInformation(Combatant? combatant)
    {
        for (var i = 0; combatant != null && i < defIDs.Length; i++)
            defIDs[i] = combatant.Status.GetDefenceAttributeID(i).GetBaseID();
    }

    public string GetBonusTexts(string text) => text.Replace("%bonus", Tarv.TextDisplaySettings.bonusDisplay.GetText(this));

    /// <summary>Returns the given description, in which "%bonus" is replaced with a text about the given bonuses.</summary>
    internal static string Describe(string text, BonusSettings? bonus)
    {
        if (!text.Contains("%bonus"))
            return text;
        var info = new StatusPreviewInformation(null);
        bonus?.GetBonus(info);
        return info.GetBonusTexts(text);
    }
}
