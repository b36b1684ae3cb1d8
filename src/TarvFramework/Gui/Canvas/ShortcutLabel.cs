using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// A shortcut slot with its content. The slot's look shows whether the content can be used, which is checked at each drawing.
/// </summary>
public class ShortcutLabel : LabelGroup
{
    private ShortcutHUD? settings;
    private ShortcutSlotDisplay displaySettings;
    private Combatant? user;
    private IShortcut? shortcut;
    private IContentSimple? tooltip;
    private List<BaseLabel> content = [];

    /// <summary>
    /// The background pictures for the states of the slot, such as active or highlighted. At most one is shown at a time.
    /// </summary>
    private readonly List<ImageLabel> backgrounds = [];
    private ImageLabel? normal, inactive, highlighted, inactiveHighlighted, active, activeHighlighted;

    /// <param name="settings">The HUD element that has created the label. If it is null, the player
    /// can't drag anything from or to the slot.</param>
    public ShortcutLabel(ShortcutHUD? settings, ShortcutSlotDisplay displaySettings, Combatant? user, IShortcut? shortcut, List<BaseLabel> labels, Rect bounds, IContentSimple? tooltip)
    {
        this.displaySettings = displaySettings;
        Update(settings, displaySettings, user, shortcut, labels, bounds, tooltip);
    }

    public void Update(ShortcutHUD? settings, ShortcutSlotDisplay displaySettings, Combatant? user, IShortcut? shortcut, List<BaseLabel> labels, Rect bounds, IContentSimple? tooltip)
    {
        this.settings = settings;
        this.displaySettings = displaySettings;
        this.user = user;
        content = labels;
        this.tooltip = tooltip;
        this.shortcut = shortcut is AbilityLinkShortcut link ? link.Shortcut : shortcut;
        backgrounds.Clear();
        var look = displaySettings;
        normal = AddBackground(look.useImage, look.image, bounds);
        inactive = AddBackground(look.useInactiveImage, look.inactiveImage, bounds);
        highlighted = AddBackground(look.useHighlightedImage, look.highlightedImage, bounds);
        inactiveHighlighted = AddBackground(look.useInactiveHighlightedImage, look.inactiveHighlightedImage, bounds);
        active = AddBackground(look.useActiveImage, look.activeImage, bounds);
        activeHighlighted = AddBackground(look.useActiveHighlightedImage, look.activeHighlightedImage, bounds);
        Hold([.. backgrounds, .. content], bounds);
    }

    private ImageLabel? AddBackground(bool isUsed, BaseImage? image, Rect bounds)
    {
        if (!isUsed || image?.Create(bounds) is not { } label)
            return null;
        backgrounds.Add(label);
        return label;
    }

    public ShortcutSlotOrigin Origin { get; set; }

    #region State

    /// <summary>Whether the combatant is using the slot's content, or choosing a target for it.</summary>
    public bool Active => shortcut != null && user?.Shortcuts.Active == shortcut;

    /// <summary>Whether the pointer is over the slot.</summary>
    public bool Highlighted => Tarv.GUI.HighlightedSlot == Origin;

    public bool Useable => shortcut switch
    {
        null => true,
        AbilityShortcut or ItemShortcut => shortcut.CanUse(user, checkTime: true, checkUseCosts: true)
            && (user == null || TargetSettings.Get(shortcut)?.HasPossibleTargets(user, null) == true),
        _ => shortcut.CanUse(user, checkTime: true, checkUseCosts: true),
    };

    /// <summary>
    /// Returns the background and colour for the slot's current state. If the colour is null, the slot keeps the colour of its box.
    /// </summary>
    private (ImageLabel? Background, Color? Color) Choose()
    {
        var (isHighlighted, look) = (Highlighted, displaySettings);
        if (Active)
            return isHighlighted ? (activeHighlighted ?? active ?? normal, look.activeHighlightedColor) : (active ?? normal, look.activeColor);
        if (Useable)
            return isHighlighted ? (highlighted ?? normal, look.highlightedColor) : (normal, null);
        return isHighlighted ? (inactiveHighlighted ?? inactive ?? normal, look.inactiveHighlightedColor) : (inactive ?? normal, look.inactiveColor);
    }

    /// <summary>Returns the slot's own colour, faded like its box. Returns the colour of the box if the slot has no own one.</summary>
    private static Color Fade(Color? own, Color box) => own is { } color ? color.WithAlpha(color.A * box.A) : box;

    #endregion

    #region Drawing

    public override void Show(GuiStyle style, int length)
    {
        var (background, color) = Choose();
        var before = Gui.Color;
        Gui.Color = Fade(color, before);
        background?.Show(style);
        foreach (var label in content)
            label.Show(style);
        Gui.Color = before;
    }

    public override void ShowAt(Vector2 position, GuiStyle style)
    {
        var (background, color) = Choose();
        var before = Gui.Color;
        Gui.Color = Fade(color, before);
        background?.ShowAt(position, style);
        foreach (var label in content)
            label.ShowAt(position, style);
        Gui.Color = before;
    }

    public override void CreateObject(GUIBox? box, WorldObject parent, bool addNoFlash = false, bool poolUnregister = false)
    {
        foreach (var background in backgrounds)
        {
            background.CreateObject(box, parent, addNoFlash);
            background.NewUITyping(-1, background == normal);
        }
        foreach (var label in content)
            label.CreateObject(box, parent, addNoFlash, poolUnregister);
        if (backgrounds.Count > 0 || content.Count > 0)
            box?.uiComponent.Alive()?.AddShortcutLabel(this);
    }

    public override void NewUITyping(int length, bool show) { }

    /// <summary>Updates the background and the colours of the slot on the canvas, to match the slot's state.</summary>
    public void NewUIUpdateColor(Color color)
    {
        var (shown, own) = Choose();
        foreach (var background in backgrounds)
            background.NewUITyping(-1, background == shown);
        var tint = Fade(own, color);
        // Only the normal background is tinted. Those for special states are pictures that already have the right colours.
        if (shown == normal)
            normal?.Tint(tint);
        foreach (var label in content)
            label.Tint(tint);
    }

    #endregion

    #region Finding what is at a position

    public override ChoiceContent? GetDragOnPosition(Vector2 position) =>
        settings != null && shortcut != null && user != null && bounds.Contains(position) ? settings.GetDrag(user, shortcut, Origin.Index) : null;

    public override bool CheckDrop(Combatant? combatant, DragInfo drag, Vector2 position)
    {
        if (settings == null || !bounds.Contains(position))
            return false;
        if (combatant != null)
            settings.DropCell(combatant, drag, Origin.Index);
        return true;
    }

    /// <summary>If the position is in the slot, marks the slot as highlighted and returns its tooltip. Otherwise returns null.</summary>
    public override IContentSimple? GetTooltip(Vector2 position)
    {
        if (!bounds.Contains(position))
            return null;
        Tarv.GUI.HighlightedSlot = Origin;
        return tooltip;
    }

    #endregion
}
