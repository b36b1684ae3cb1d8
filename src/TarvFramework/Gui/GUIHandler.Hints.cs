using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// The tooltip, and the preview of what an ability, item or equipment would change. There is only one of each at a time.
public partial class GUIHandler
{
    private readonly List<Combatant> others = [];
    private IContentSimple? hoveredTooltip, forcedTooltip;

    /// <summary>Seconds until the forced tooltip disappears; −1 to show it until it is removed.</summary>
    private float forcedTooltipTime = -1;
    private PreviewSelection? selectedPreview, forcedPreview;
    private float previewBlinkTime;

    /// <summary>Raised when HUDs have to switch between the current values and the previewed ones, for example to let them blink.</summary>
    public event Notify? PreviewBlink;

    private static PreviewSettings Preview => Tarv.MenuSettings.preview;

    /// <summary>
    /// The content that the tooltip describes; null if there is none, or while tooltips are blocked. Setting this changes only the
    /// content under the pointer, not a forced tooltip.
    /// </summary>
    public IContentSimple? TooltipContent
    {
        get => BlockTooltips > 0 ? null
            : hoveredTooltip ?? forcedTooltip ?? (IsPreviewExplained ? (forcedPreview ?? selectedPreview)?.Shortcut : null);
        set
        {
            if (Equals(hoveredTooltip, value))
                return;
            var before = PreviewOfTooltips;
            (hoveredTooltip as SceneObjectComponent).Alive()?.CursorExit();
            hoveredTooltip = value;
            (value as SceneObjectComponent).Alive()?.CursorEnter();
            TooltipChanged(before);
        }
    }

    private static bool IsPreviewExplained => Preview.showPreviewTooltip || Tarv.MenuSettings.tooltip.previewTooltip;

    /// <summary>How many callers want to hide tooltips at the moment. Tooltips are shown only at 0.</summary>
    public int BlockTooltips
    {
        get;
        set
        {
            field = int.Max(value, 0);
            markHUDUpdate = true;
        }
    }

    /// <summary>The shortcut slot under the pointer; the default value for none.</summary>
    public ShortcutSlotOrigin HighlightedSlot { get; set; }

    /// <summary>
    /// The preview that is shown now. Several previews can exist at the same time: <see cref="ForcedPreviewShortcut"/> comes first, then
    /// the preview of a tooltip, and last that of the selected entry. Setting this property changes only the preview of the selected entry.
    /// </summary>
    public PreviewSelection? PreviewShortcut
    {
        get => forcedPreview ?? (Preview.tooltipPreview && TooltipContent is PreviewSelection tooltip ? tooltip : selectedPreview);
        set => Set(ref selectedPreview, value);
    }

    /// <summary>
    /// The preview while the player highlights a target or drags something; null for none. It is shown instead of all other previews.
    /// </summary>
    public PreviewSelection? ForcedPreviewShortcut { get => forcedPreview; set => Set(ref forcedPreview, value); }

    /// <summary>Whether blinking HUDs show the previewed values at the moment, instead of the current ones.</summary>
    public bool PreviewBlinkVisible
    {
        get;
        set
        {
            (field, previewBlinkTime) = (value, 0);
            FirePreviewBlink();
        }
    } = true;

    public void FirePreviewBlink() => PreviewBlink.Tell();

    /// <summary>Shows a tooltip. While the pointer is over something that has its own tooltip, that tooltip is shown instead.</summary>
    /// <param name="displayTime">How long the tooltip is shown, in seconds; −1 to show it until it is removed.</param>
    /// <param name="closeSame">Whether to remove the tooltip if it is already shown, instead of showing it again.</param>
    public void ForceTooltip(IContentSimple tooltip, float displayTime = -1, bool closeSame = false) =>
        SetForcedTooltip(closeSame && IsForced(tooltip) ? null : tooltip, displayTime);

    /// <summary>
    /// Returns whether <see cref="ForceTooltip"/> is already showing this tooltip. Two previews of an ability or item count as the same
    /// tooltip if their users and shortcuts are the same, since callers may create a new preview each time.
    /// </summary>
    private bool IsForced(IContentSimple tooltip) => Equals(forcedTooltip, tooltip)
        || forcedTooltip is PreviewSelection shown && tooltip is PreviewSelection asked && shown.User == asked.User && shown.Shortcut.IsEqual(asked.Shortcut);

    public void RemoveForceTooltip(IContentSimple tooltip)
    {
        if (Equals(forcedTooltip, tooltip))
            SetForcedTooltip(null, -1);
    }

    private void SetForcedTooltip(IContentSimple? tooltip, float time)
    {
        var before = PreviewOfTooltips;
        forcedTooltip = tooltip;
        forcedTooltipTime = tooltip == null ? -1 : time;
        TooltipChanged(before);
    }

    /// <summary>The current preview if tooltips can cause previews, otherwise null.</summary>
    private PreviewSelection? PreviewOfTooltips => Preview.tooltipPreview ? PreviewShortcut : null;

    private void TooltipChanged(PreviewSelection? before)
    {
        markHUDUpdate = true;
        if (!Equals(before, PreviewOfTooltips))
            Announce(PreviewShortcut);
    }

    private void Set(ref PreviewSelection? preview, PreviewSelection? value)
    {
        if (Equals(preview, value))
            return;
        var before = PreviewShortcut;
        preview = value;
        if (Equals(before, PreviewShortcut))
            return;
        Announce(PreviewShortcut);
        markHUDUpdate = true;
    }

    private void TickHints(float delta)
    {
        if (forcedTooltipTime > 0 && (forcedTooltipTime -= delta) <= 0)
            SetForcedTooltip(null, -1);
        if (!Preview.blinkPreview || PreviewShortcut == null)
            return;
        previewBlinkTime += delta;
        if (previewBlinkTime >= Preview.blinkTime)
            PreviewBlinkVisible = !PreviewBlinkVisible;
    }

    /// <summary>Lets HUDs show what an ability or item would change for each combatant; null ends the preview.</summary>
    private void Announce(PreviewSelection? preview)
    {
        PreviewBlinkVisible = Preview.blinkStartWithPreview;
        var group = Tarv.Game.ActiveGroup;
        foreach (var member in group.GetGroup())
            member.Status.SelectedShortcutChanged(preview);
        if (Preview.onlyPlayerGroup || preview != null && !OthersPreview(preview.Shortcut))
            return;
        others.Clear();
        Tarv.Game.Combatants.Get(others, group.Leader, addPlayerGroup: false, isEnemy: Preview.isEnemy, isDead: Preview.isDead, inBattle: Preview.inBattle);
        foreach (var other in others)
            other.Status.SelectedShortcutChanged(preview);
    }

    private static bool OthersPreview(IShortcut shortcut) => shortcut switch
    {
        AbilityShortcut => Preview.othersPreviewAbilities,
        ItemShortcut => Preview.othersPreviewItems,
        EquipShortcut or EquipPartWrapperShortcut => Preview.othersPreviewEquipment,
        _ => false,
    };

    /// <summary>
    /// Returns what the tooltip has to explain. This is the content under the pointer. If there is none, the settings
    /// can allow the selection of the focused box instead.
    /// </summary>
    private IContentSimple? FindTooltip()
    {
        HighlightedSlot = default;
        var selected = Tarv.MenuSettings.tooltip.selectionTooltip && GUIBox.IsActive(focus) ? focus?.Content?.GetSelectedTooltip() : null;
        foreach (var (box, content, at) in new TopDown(levels, Tarv.Control.MousePosition))
            if (box.settings.cursorOver && content.InBox(at))
                return content.GetTooltip(at) ?? selected;
        return selected;
    }
}
