namespace TarvFramework;

/// <summary>How one writes what an ability or item would do to a target.</summary>
public class TargetInformationDisplay : BaseData
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n\n%sv");

    // What stands for "%hit", "%crit", "%sv", "%svc", "%ase", "%rse", "%asec" and "%rsec".
    public ChanceDisplay hitChanceDisplay = new() { infoText = PerLanguage.Text("Hit Chance: %1") };
    public ChanceDisplay criticalChanceDisplay = new() { infoText = PerLanguage.Text("Critical Chance: %1") };
    public StatusValueChangeDisplay svChangeDisplay = new();
    public StatusValueChangeDisplay svCritChangeDisplay = new();
    public StatusEffectChangeDisplay aseChangeDisplay = new();
    public StatusEffectChangeDisplay rseChangeDisplay = new();
    public StatusEffectChangeDisplay aseCritChangeDisplay = new();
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

    /// <param name="isBestiary">Shows only what the bestiary knows.</param>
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
