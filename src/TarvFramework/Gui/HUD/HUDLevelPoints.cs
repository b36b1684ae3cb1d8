using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Which value of a menu entry is shown: its points towards the next level, its durability, or a text.</summary>
public enum HUDShortcutValueType { LevelPoints = 0, Durability = 1, Information = 2 }

/// <summary>
/// A HUD element on a menu's button for an ability or a piece of equipment. Shows its level points, its durability or a text about it.
/// </summary>
public class HUDLevelPoints : HUDElement
{
    public HUDShortcutValueType type;
    public StatusTextHUD? informationText;
    public bool useBar;
    public ValueBar? bar;

    /// <summary>The text for level points or durability, in each language. "%" is the current value, "%m" its maximum.</summary>
    public StatusTextHUD? text;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (useBar)
            ReadOlderBar(data);
    }

    /// <summary>
    /// Returns <paramref name="elements"/> if the entry is an ability or a piece of equipment with level points or durability. If one of
    /// the elements shows text, every ability and every piece of equipment is accepted. For all other entries, returns null.
    /// </summary>
    internal static HUDLevelPoints[]? For(IShortcut entry, HUDLevelPoints[] elements)
    {
        var changes = entry switch
        {
            AbilityShortcut ability => ability.CanLevelUp(),
            EquipShortcut piece => piece.CanLevelUp() || piece.UseDurability,
            _ => (bool?)null,
        };
        return changes == true || changes == false && Array.Exists(elements, static element => element.type == HUDShortcutValueType.Information) ? elements : null;
    }

    public List<BaseLabel>? CreateLabels(GUIBox box, IShortcut? shortcut, Combatant? combatant, Rect bounds) => (type, shortcut) switch
    {
        (HUDShortcutValueType.Information, { } content) => informationText?.Lay(
            informationText.text.Spoken().FillContent(content).FillContent(content.GetTypeContent(), "t"), box, bounds),
        (HUDShortcutValueType.Durability, EquipShortcut { UseDurability: true } piece) when combatant != null =>
            Create(box, bounds, piece.Durability, 0, piece.GetMaxDurability(combatant)),
        (HUDShortcutValueType.LevelPoints, AbilityShortcut ability) when ability.CanLevelUp() =>
            Create(box, bounds, ability.LevelPoints, ability.MinLevelPoints, ability.MaxLevelPoints),
        (HUDShortcutValueType.LevelPoints, EquipShortcut piece) when piece.CanLevelUp() =>
            Create(box, bounds, piece.LevelPoints, piece.MinLevelPoints, piece.MaxLevelPoints),
        _ => null,
    };

    private List<BaseLabel> Create(GUIBox box, Rect bounds, float value, float min, float max) => useBar
        ? NumberLabels.Bar(bar, bounds, value, max, min) : NumberLabels.Text(text, box, bounds, ("%m", Culture.Text(max)), ("%", Culture.Text(value)));
}
