namespace TarvFramework;

/// <summary>Who previews what an ability, item or equipment would change, and how.</summary>
public class PreviewSettings : BaseData
{
    /// <summary>What is under the pointer is previewed.</summary>
    public bool tooltipPreview;

    /// <summary>Tooltips explain what is previewed, unless there is a real one; <see cref="TooltipSettings.previewTooltip"/> does the same.</summary>
    public bool showPreviewTooltip;
    public bool dragPreview;
    public bool actionSelectionPreview;
    public bool targetSelectionPreview;

    /// <summary>Other combatants are not previewed; else these three choose among them.</summary>
    public bool onlyPlayerGroup = true;
    public Consider isEnemy = Consider.Ignore;
    public Consider isDead = Consider.No;
    public Consider inBattle = Consider.Ignore;

    public bool othersPreviewAbilities = true;
    public bool othersPreviewItems = true;
    public bool othersPreviewEquipment = true;
    public bool abilityUseCosts = true;
    public bool abilityUserChanges = true;
    public bool abilityTargetChanges = true;

    /// <summary>Shown where the ordinary use changes nothing.</summary>
    public bool abilityCriticalChanges;
    public bool itemUserChanges = true;
    public bool itemTargetChanges = true;

    /// <summary>Displays blink between current and previewed values.</summary>
    public bool blinkPreview;

    /// <summary>Seconds.</summary>
    public float blinkTime = 1;
    public bool blinkStartWithPreview = true;

    /// <summary>A new target under the pointer starts the blinking anew, with the current values.</summary>
    public bool blinkTargetCursorOverReset;

    [TarvEditorArray(TarvDataType.Language)] public string[] minMaxRangeText = PerLanguage.Text("%min ~ %max");

    // Texts for where nothing changes: of status values, attack and defence attributes; of the value ("%") and of its change ("%c").
    public bool svUseNoChangeValueText;
    [TarvEditorArray(TarvDataType.Language)] public string[] svNoChangeValueText = [];
    public bool svUseNoChangeChangeText;
    [TarvEditorArray(TarvDataType.Language)] public string[] svNoChangeChangeText = [];
    public bool atkAttrUseNoChangeValueText;
    [TarvEditorArray(TarvDataType.Language)] public string[] atkAttrNoChangeValueText = [];
    public bool atkAttrUseNoChangeChangeText;
    [TarvEditorArray(TarvDataType.Language)] public string[] atkAttrNoChangeChangeText = [];
    public bool defAttrUseNoChangeValueText;
    [TarvEditorArray(TarvDataType.Language)] public string[] defAttrNoChangeValueText = [];
    public bool defAttrUseNoChangeChangeText;
    [TarvEditorArray(TarvDataType.Language)] public string[] defAttrNoChangeChangeText = [];
}
