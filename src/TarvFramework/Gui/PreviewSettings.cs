namespace TarvFramework;

/// <summary>Who previews what an ability, item or equipment would change, and how.</summary>
public class PreviewSettings : BaseData
{
    /// <summary>HUDs show what would change by the item or ability under the pointer.</summary>
    public bool tooltipPreview;

    /// <summary>While the player sees a preview, a tooltip explains what is previewed, unless the pointer brings one of its own.</summary>
    public bool showPreviewTooltip;
    public bool dragPreview;
    public bool actionSelectionPreview;
    public bool targetSelectionPreview;

    /// <summary>Previews show only changes of the player's group; otherwise the next three fields say whose.</summary>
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

    /// <summary>Where an ability usually changes nothing, the preview shows what a critical hit would change.</summary>
    public bool abilityCriticalChanges;
    public bool itemUserChanges = true;
    public bool itemTargetChanges = true;

    /// <summary>Present and previewed values take turns in HUDs.</summary>
    public bool blinkPreview;

    /// <summary>Seconds for which each of them is shown; only with <see cref="blinkPreview"/>.</summary>
    public float blinkTime = 1;
    public bool blinkStartWithPreview = true;

    /// <summary>When the pointer comes to another target, the present values are shown first again; only with <see cref="blinkPreview"/>.</summary>
    public bool blinkTargetCursorOverReset;

    [TarvEditorArray(TarvDataType.Language)] public string[] minMaxRangeText = PerLanguage.Text("%min ~ %max");

    // Texts for where nothing changes: of status values, attack and defence attributes; of the value and of its change. "%" is the number.

    /// <summary>Where a preview leaves a status value as it is, <see cref="svNoChangeValueText"/> stands in its place.</summary>
    public bool svUseNoChangeValueText;

    /// <summary>What stands for a status value that stays as it is, in each language; "%" is the value.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] svNoChangeValueText = [];

    /// <summary>Where a preview leaves a status value as it is, <see cref="svNoChangeChangeText"/> stands for the change.</summary>
    public bool svUseNoChangeChangeText;

    /// <summary>What stands for a change that is none, in each language; "%" is the change.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] svNoChangeChangeText = [];

    /// <summary>Where a preview leaves an attack attribute as it is, <see cref="atkAttrNoChangeValueText"/> stands in its place.</summary>
    public bool atkAttrUseNoChangeValueText;
    [TarvEditorArray(TarvDataType.Language)] public string[] atkAttrNoChangeValueText = [];

    /// <summary>Where a preview leaves an attack attribute as it is, <see cref="atkAttrNoChangeChangeText"/> stands for the change.</summary>
    public bool atkAttrUseNoChangeChangeText;
    [TarvEditorArray(TarvDataType.Language)] public string[] atkAttrNoChangeChangeText = [];

    /// <summary>Where a preview leaves a defence attribute as it is, <see cref="defAttrNoChangeValueText"/> stands in its place.</summary>
    public bool defAttrUseNoChangeValueText;
    [TarvEditorArray(TarvDataType.Language)] public string[] defAttrNoChangeValueText = [];

    /// <summary>Where a preview leaves a defence attribute as it is, <see cref="defAttrNoChangeChangeText"/> stands for the change.</summary>
    public bool defAttrUseNoChangeChangeText;
    [TarvEditorArray(TarvDataType.Language)] public string[] defAttrNoChangeChangeText = [];
}
