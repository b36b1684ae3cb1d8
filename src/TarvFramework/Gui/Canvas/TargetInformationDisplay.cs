namespace TarvFramework;

/// <summary>The text that describes what an ability or item would do to a target.</summary>
public class TargetInformationDisplay : BaseData
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n\n%sv");

    /// <summary>How the chance to hit is shown, in place of "%hit" in the text.</summary>
    public ChanceDisplay hitChanceDisplay = new() { infoText = PerLanguage.Text("Hit Chance: %1") };

    /// <summary>How the chance of a critical hit is shown, in place of "%crit" in the text.</summary>
    public ChanceDisplay criticalChanceDisplay = new() { infoText = PerLanguage.Text("Critical Chance: %1") };

    /// <summary>How changes of status values are shown, in place of "%sv" in the text.</summary>
    public StatusValueChangeDisplay svChangeDisplay = new();

    /// <summary>How a critical hit's changes of status values are shown, in place of "%svc" in the text.</summary>
    public StatusValueChangeDisplay svCritChangeDisplay = new();

    /// <summary>How added status effects are shown, in place of "%ase" in the text.</summary>
    public StatusEffectChangeDisplay aseChangeDisplay = new();

    /// <summary>How removed status effects are shown, in place of "%rse" in the text.</summary>
    public StatusEffectChangeDisplay rseChangeDisplay = new();

    /// <summary>How status effects that a critical hit adds are shown, in place of "%asec" in the text.</summary>
    public StatusEffectChangeDisplay aseCritChangeDisplay = new();

    /// <summary>The format for the status effects that a critical hit removes. They appear in place of "%rsec" in the text.</summary>
    public StatusEffectChangeDisplay rseCritChangeDisplay = new();

    public string GetTitle(Combatant? combatant, StatusChangeInformation? info, IShortcut shortcut)
    {
        if (!useTitle)
            return "";
        var filled = FillChances(title.Spoken().FillContent(shortcut).FillContent(combatant, "c"), info);
        return combatant != null ? combatant.Faction.ReplaceFactionTexts(filled) : FactionSetting.ReplaceFactionTextsEmpty(filled);
    }

    private string FillChances(string text, StatusChangeInformation? info) => text.Fill(
        ("%hit", info == null ? "" : hitChanceDisplay.GetValueText(info.useHitChance, info.hitChance)),
        ("%crit", info == null ? "" : criticalChanceDisplay.GetValueText(info.hasCritical, info.criticalChance)));

    /// <param name="isBestiary">Whether to hide changes of status values while the bestiary doesn't know the target's status
    /// values.</param>
    public string GetText(Combatant combatant, StatusChangeInformation info, IShortcut shortcut, bool isBestiary)
    {
        var hidesValues = isBestiary && combatant.Bestiary is { IsComplete: false, Status: { StatusValues: false } };
        var filled = text.Spoken().FillContent(combatant).FillContent(Tarv.Classes.Get(combatant.ClassID), "c")
            .Fill(("%lvl", $"{combatant.Level}"), ("%clvl", $"{combatant.ClassLevel}")).FillContent(shortcut, "a")
            .Fill(("%svc", svCritChangeDisplay.GetValueText(combatant, info.criticalStatusValue, hidesValues)),
                ("%sv", svChangeDisplay.GetValueText(combatant, info.statusValue, hidesValues)));
        filled = FillChances(filled, info).Fill(
            ("%asec", aseCritChangeDisplay.GetValueText(info.criticalApplyStatusEffects)),
            ("%rsec", rseCritChangeDisplay.GetValueText(info.criticalRemoveStatusEffects)),
            ("%ase", aseChangeDisplay.GetValueText(info.applyStatusEffects)), ("%rse", rseChangeDisplay.GetValueText(info.removeStatusEffects)));
        return combatant.Faction.ReplaceFactionTexts(filled);
    }
}
