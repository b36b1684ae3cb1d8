namespace TarvFramework;

/// <summary>What would become of a combatant if the player used what is selected.</summary>
public class StatusPreview
{
    /// <summary>The lowest and highest amount that each status value would have.</summary>
    public StatusValueChangeInformation statusValue = new();

    public AttributeChange[] atkAttr = [];
    public AttributeChange[] defAttr = [];

    /// <summary>The kind of each defence attribute that the combatant would be of.</summary>
    public int[] defIDs = [];

    /// <summary>This preview has chances, as that to hit; without it the fields for them mean nothing.</summary>
    public bool isChanceAvailable;

    public bool useHitChance;
    public float hitChance = 100;
    public bool hasCritical;
    public float criticalChance;

    /// <summary>Starts from what the combatant has now, for abilities and items.</summary>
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

    /// <summary>For other equipment.</summary>
    public StatusPreview(StatusPreviewInformation info) => (atkAttr, defAttr, defIDs) = (info.atkAttr, info.defAttr, info.defIDs);
}

/// <summary>Into which all bonuses of a combatant are summed.</summary>
public class StatusPreviewInformation
{
    public int[] statusValue = PerEntry.Of(TarvDataType.StatusValue, 0);
    public float[] statusValuePercent = PerEntry.Of(TarvDataType.StatusValue, 0f);

    /// <summary>In the order of <see cref="StatusBonusSetting"/>'s first fields.</summary>
    public float[] chanceBonus = new float[14];

    public AttributeChange[] atkAttr = AttributeChange.CreateAttackAttribute();
    public AttributeChange[] defAttr = AttributeChange.CreateDefenceAttribute();

    /// <summary>The kind of each defence attribute that the combatant will be of; −1 without a combatant.</summary>
    public int[] defIDs = PerEntry.Of(TarvDataType.DefenceAttributes, -1);

    public float[] positiveChange = PerEntry.Of(TarvDataType.StatusValue, 100f);
    public float[] negativeChange = PerEntry.Of(TarvDataType.StatusValue, 100f);

    /// <summary>Without a combatant it describes a single block of bonuses.</summary>
    public StatusPreviewInformation(Combatant? combatant)
    {
        for (var i = 0; combatant != null && i < defIDs.Length; i++)
            defIDs[i] = combatant.Status.GetDefenceAttributeID(i).GetBaseID();
    }

    public string GetBonusTexts(string text) => text.Replace("%bonus", Tarv.TextDisplaySettings.bonusDisplay.GetText(this));

    /// <summary>Puts the bonuses of a definition into its text, where the text asks for them.</summary>
    internal static string Describe(string text, BonusSettings? bonus)
    {
        if (!text.Contains("%bonus"))
            return text;
        var info = new StatusPreviewInformation(null);
        bonus?.GetBonus(info);
        return info.GetBonusTexts(text);
    }
}
