namespace TarvFramework;

/// <summary>How HUDs preview the changes that an ability, an item or equipment would make, and for which combatants.</summary>
public class PreviewSettings : BaseData
{
    /// <summary>Whether HUDs preview the item or ability under the pointer, for example the health that a potion would restore.</summary>
    public bool tooltipPreview;

    /// <summary>
    /// Whether the previewed item or ability is described in a tooltip. Tooltips of things under the
    /// pointer are shown instead, if there are any.
    /// </summary>
    public bool showPreviewTooltip;
    public bool dragPreview;
    public bool actionSelectionPreview;
    public bool targetSelectionPreview;

    /// <summary>
    /// Whether only changes to the player's group are previewed. Otherwise the preview also covers other combatants who fit
    /// <see cref="isEnemy"/>, <see cref="isDead"/> and <see cref="inBattle"/>.
    /// </summary>
    public bool onlyPlayerGroup = true;
    public Consider isEnemy = Consider.Ignore;
    public Consider isDead = Consider.No;
    public Consider inBattle = Consider.Ignore;

    /// <summary>
    /// Whether previews of abilities include combatants outside the player's group; used only if <see cref="onlyPlayerGroup"/> is false.
    /// </summary>
    public bool othersPreviewAbilities = true;
    public bool othersPreviewItems = true;
    public bool othersPreviewEquipment = true;
    public bool abilityUseCosts = true;
    public bool abilityUserChanges = true;
    public bool abilityTargetChanges = true;

    /// <summary>
    /// Whether the preview of an ability can show the changes that a critical hit would make. They appear
    /// only if no changes of a normal hit are shown.
    /// </summary>
    public bool abilityCriticalChanges;
    public bool itemUserChanges = true;
    public bool itemTargetChanges = true;

    /// <summary>Whether HUDs switch back and forth between the current and the previewed values during a preview.</summary>
    public bool blinkPreview;

    /// <summary>
    /// Seconds until HUDs switch from the current to the previewed values, or back again. Used only if <see cref="blinkPreview"/> is true.
    /// </summary>
    public float blinkTime = 1;
    public bool blinkStartWithPreview = true;

    /// <summary>
    /// Whether a blinking preview starts again with the current values whenever the pointer moves to another
    /// combatant; used only if <see cref="blinkPreview"/> is true.
    /// </summary>
    public bool blinkTargetCursorOverReset;

    /// <summary>
    /// The text for a previewed value that isn't certain, in each language. "%min" and "%max" are replaced with the limits
    /// of its range.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] minMaxRangeText = PerLanguage.Text("%min ~ %max");

    // Texts for values that a preview doesn't change. "%" in them is replaced with the number.

    /// <summary>Whether <see cref="svNoChangeValueText"/> replaces the number of a status value that the preview doesn't change.</summary>
    public bool svUseNoChangeValueText;

    /// <summary>The text for a status value that the preview doesn't change, in each language; "%" is replaced with the value.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] svNoChangeValueText = [];

    /// <summary>Whether <see cref="svNoChangeChangeText"/> is shown instead of a status value's change if the change is 0.</summary>
    public bool svUseNoChangeChangeText;

    /// <summary>
    /// The text that HUDs show if the previewed change of a status value is 0, in each language. "%" in it is replaced with the number.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] svNoChangeChangeText = [];

    /// <summary>
    /// Whether <see cref="atkAttrNoChangeValueText"/> replaces the number of an attack attribute that the preview
    /// doesn't change.
    /// </summary>
    public bool atkAttrUseNoChangeValueText;
    [TarvEditorArray(TarvDataType.Language)] public string[] atkAttrNoChangeValueText = [];

    /// <summary>
    /// Whether <see cref="atkAttrNoChangeChangeText"/> is shown instead of an attack attribute's change if the change is 0.
    /// </summary>
    public bool atkAttrUseNoChangeChangeText;
    [TarvEditorArray(TarvDataType.Language)] public string[] atkAttrNoChangeChangeText = [];

    /// <summary>
    /// Whether <see cref="defAttrNoChangeValueText"/> replaces the number of a defence attribute that the preview
    /// doesn't change.
    /// </summary>
    public bool defAttrUseNoChangeValueText;
    [TarvEditorArray(TarvDataType.Language)] public string[] defAttrNoChangeValueText = [];

    /// <summary>
    /// Whether <see cref="defAttrNoChangeChangeText"/> is shown instead of a defence attribute's change if the change is 0.
    /// </summary>
    public bool defAttrUseNoChangeChangeText;
    [TarvEditorArray(TarvDataType.Language)] public string[] defAttrNoChangeChangeText = [];
}
