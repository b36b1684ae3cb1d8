using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A slot with its content. Whether it can be used is found out each time that it is drawn.</summary>
public class ShortcutLabel : LabelGroup
{
    private ShortcutHUD? settings;
    private ShortcutSlotDisplay displaySettings;
    private Combatant? user;
    private IShortcut? shortcut;
    private IContentSimple? tooltip;
    private List<BaseLabel> content = [];

    /// <summary>Those of the display that have a picture; one at most is drawn.</summary>
    private readonly List<ImageLabel> backgrounds = [];
    private ImageLabel? normal, inactive, highlighted, inactiveHighlighted, active, activeHighlighted;

    /// <param name="settings">The element that made the label; without it nothing can be dragged here.</param>
    public ShortcutLabel(ShortcutHUD? settings, ShortcutSlotDisplay displaySettings, Combatant? user, IShortcut? shortcut, List<BaseLabel> labels, Rect bounds, IContentSimple? tooltip)
    {
        this.displaySettings = displaySettings;
        Update(settings, displaySettings, user, shortcut, labels, bounds, tooltip);
    }

    public void Update(ShortcutHUD? settings, ShortcutSlotDisplay displaySettings, Combatant? user, IShortcut? shortcut, List<BaseLabel> labels, Rect bounds, IContentSimple? tooltip)
    {
        (this.settings, this.displaySettings, this.user, content, this.tooltip) = (settings, displaySettings, user, labels, tooltip);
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

    /// <summary>The user is using the content, or choosing its target.</summary>
    public bool Active => shortcut != null && user?.Shortcuts.Active == shortcut;

    /// <summary>Under the cursor.</summary>
    public bool Highlighted => Tarv.GUI.HighlightedSlot == Origin;

    public bool Useable => shortcut switch
    {
        null => true,
        AbilityShortcut or ItemShortcut => shortcut.CanUse(user, checkTime: true, checkUseCosts: true)
            && (user == null || TargetSettings.Get(shortcut)?.HasPossibleTargets(user, null) == true),
        _ => shortcut.CanUse(user, checkTime: true, checkUseCosts: true),
    };

    /// <summary>The background and colour of the present state; no colour leaves the box's own.</summary>
    private (ImageLabel? Background, Color? Color) Choose()
    {
        var (isHighlighted, look) = (Highlighted, displaySettings);
        if (Active)
            return isHighlighted ? (activeHighlighted ?? active ?? normal, look.activeHighlightedColor) : (active ?? normal, look.activeColor);
        if (Useable)
            return isHighlighted ? (highlighted ?? normal, look.highlightedColor) : (normal, null);
        return isHighlighted ? (inactiveHighlighted ?? inactive ?? normal, look.inactiveHighlightedColor) : (inactive ?? normal, look.inactiveColor);
    }

    #endregion

    #region Drawing

    public override void Show(GuiStyle style, int length)
    {
        var (background, color) = Choose();
        var before = Gui.Color;
        Gui.Color = color ?? before;
        background?.Show(style);
        foreach (var label in content)
            label.Show(style);
        Gui.Color = before;
    }

    public override void ShowAt(Vector2 position, GuiStyle style)
    {
        var (background, color) = Choose();
        var before = Gui.Color;
        Gui.Color = color ?? before;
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

    /// <summary>Tints the objects on the canvas by the slot's state.</summary>
    public void NewUIUpdateColor(Color color)
    {
        var (shown, own) = Choose();
        foreach (var background in backgrounds)
            background.NewUITyping(-1, background == shown);
        var tint = own ?? color;
        // Backgrounds that stand for a state have its colours already.
        if (shown == normal)
            normal?.Tint(tint);
        foreach (var label in content)
            label.Tint(tint);
    }

    #endregion

    #region What is at a position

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

    public override IContentSimple? GetTooltip(Vector2 position)
    {
        if (!bounds.Contains(position))
            return null;
        Tarv.GUI.HighlightedSlot = Origin;
        return tooltip;
    }

    #endregion
}
