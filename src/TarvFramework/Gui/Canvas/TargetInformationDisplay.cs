using System;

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

    public string GetTitle(Combatant? combatant, StatusChangeInformation? info, IShortcut shortcut) => throw new NotImplementedException();

    /// <param name="isBestiary">Shows only what the bestiary knows.</param>
    public string GetText(Combatant combatant, StatusChangeInformation info, IShortcut shortcut, bool isBestiary) => throw new NotImplementedException();
}
