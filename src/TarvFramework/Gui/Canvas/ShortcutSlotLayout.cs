using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The look of shortcut slots, depending on their content.</summary>
public class ShortcutSlotLayout : BaseData
{
    public ShortcutSlotDisplay empty = new();

    /// <summary>The look of slots that contain something, if there are no separate settings for that kind of content.</summary>
    public ShortcutSlotDisplay assigned = new();
    public bool useAbility;
    public ShortcutSlotDisplay? ability;
    public bool useItem;
    public ShortcutSlotDisplay? item;
    public bool useEquipment;
    public ShortcutSlotDisplay? equipment;
    public bool useCurrency;
    public ShortcutSlotDisplay? currency;

    public ShortcutLabel Create(
        ShortcutHUD? settings, GUIBox box, Combatant? combatant, IShortcut? shortcut, Rect bounds, int index, IContentSimple? tooltip) =>
        Choose(shortcut).Create(settings, box, combatant, shortcut, bounds, index, tooltip);

    private ShortcutSlotDisplay Choose(IShortcut? shortcut) => shortcut switch
    {
        null => empty,
        AbilityShortcut when useAbility => ability,
        ItemShortcut when useItem => item,
        EquipShortcut when useEquipment => equipment,
        MoneyShortcut when useCurrency => currency,
        _ => assigned,
    } ?? assigned;
}

/// <summary>
/// The colours and pictures of a shortcut slot. There are separate ones for a slot that can't be used,
/// one that is in use, and one under the pointer.
/// </summary>
public class ShortcutSlotDisplay : BaseData
{
    public bool useImage;
    public BaseImage? image;

    /// <summary>The slot's colour while its content can't be used and the pointer is elsewhere.</summary>
    public Color inactiveColor = new(1, 1, 1, 0.5f);
    public bool useInactiveImage;
    public BaseImage? inactiveImage;

    /// <summary>
    /// The slot's colour while its content is in use or the player is choosing a target for it. While the pointer is over the
    /// slot, <see cref="activeHighlightedColor"/> is used instead.
    /// </summary>
    public Color activeColor = new(1, 1, 1, 1);
    public bool useActiveImage;
    public BaseImage? activeImage;

    /// <summary>The slot's colour while the pointer is over the slot, if its content can be used but isn't in use.</summary>
    public Color highlightedColor = new(1, 1, 1, 1);
    public bool useHighlightedImage;
    public BaseImage? highlightedImage;
    public Color inactiveHighlightedColor = new(1, 1, 1, 1);
    public bool useInactiveHighlightedImage;
    public BaseImage? inactiveHighlightedImage;
    public Color activeHighlightedColor = new(1, 1, 1, 1);
    public bool useActiveHighlightedImage;
    public BaseImage? activeHighlightedImage;
    public ShortcutSlotText[] content = [];

    public ShortcutLabel Create(
        ShortcutHUD? settings, GUIBox box, Combatant? combatant, IShortcut? shortcut, Rect bounds, int index, IContentSimple? tooltip)
    {
        List<BaseLabel> labels = [];
        foreach (var shown in content)
            if (shown.useIcon || shown.text.text.Spoken() != "")
                shown.Create(box, labels, combatant, shortcut, bounds, index);
        return new(settings, this, combatant, shortcut, labels, bounds, tooltip);
    }
}

/// <summary>Text or an icon in a shortcut slot.</summary>
public class ShortcutSlotText : BaseData
{
    public Vector2 position;
    public TextAnchor anchor;

    /// <summary>The point of the slot from which the position is measured: a corner, the middle of an edge, or the centre.</summary>
    public TextAnchor relativeTo;

    /// <summary>Whether the text or icon has the size <see cref="size"/>, instead of the slot's size.</summary>
    public bool setSize;
    public Vector2 size = new(50, 50);

    /// <summary>Whether to show the icon of the slot's content, instead of text.</summary>
    public bool useIcon;
    public PictureFit scaleMode;
    public bool alphaBlend = true;
    public float imageAspect;
    public StatusTextHUD text = new();

    /// <summary>Creates the labels that show this text or icon, and adds them to <paramref name="labels"/>.</summary>
    /// <param name="bounds">The area of the slot.</param>
    public void Create(GUIBox box, List<BaseLabel> labels, Combatant? combatant, IShortcut? shortcut, Rect bounds, int index)
    {
        var area = setSize ? new(bounds.Position, size) : bounds;
        if (!useIcon)
        {
            var laid = text.LayOut(GetText(combatant, shortcut, text.text.Spoken(), index), box, area,
                setSize ? BoxHeightAdjustment.None : BoxHeightAdjustment.Auto);
            laid.Place(position, anchor, bounds, relativeTo);
            labels.AddRange(laid.label);
        }
        else if (shortcut?.GetIcon() is { } icon && icon.IsAlive())
        {
            area.Position += GUIHelper.GetOffset(position, area.Size, anchor, bounds, relativeTo);
            labels.Add(new ImageLabel(icon, area) { ScaleMode = scaleMode, AlphaBlend = alphaBlend, ImageAspect = imageAspect });
        }
    }

    /// <summary>
    /// Replaces the codes in a slot's text, for example "%s" with the slot's number and "%r" with the time until the content can be
    /// used again.
    /// </summary>
    public static string GetText(Combatant? combatant, IShortcut? shortcut, string text, int index)
    {
        string Time(int decimals) => combatant == null ? "" : shortcut?.GetReuseTimeText(combatant, decimals) ?? "";
        return !text.Contains('%') ? text : text.FillContent(shortcut).Fill(
            ("%s", $"{index}"), ("%r2", Time(2)), ("%r1", Time(1)), ("%r", Time(0)), ("%", shortcut?.GetInfo(combatant) ?? ""));
    }
}
