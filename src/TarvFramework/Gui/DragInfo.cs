using System.Numerics;
using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>A menu, shop or hotbar from which the player can drag items and abilities. It is notified of where they are dropped.</summary>
public interface IDragOrigin
{
    /// <summary>Called when an interaction in the scene has accepted the item or ability.</summary>
    void Dropped(DragInfo drag);

    /// <returns>Whether the drop is accepted.</returns>
    bool DroppedOnCombatant(Combatant combatant, DragInfo drag);

    /// <summary>Called when no box, interaction or combatant has accepted the drop. Returns whether it had an effect.</summary>
    /// <param name="position">The point in the scene where the drop hit an object. If there is no object,
    /// the position on the screen, in pixels.</param>
    bool DroppedToWorld(Vector3 position, DragInfo drag);

    /// <summary>
    /// Called when the player has clicked often enough to use the item or ability. Returns whether that had
    /// an effect, or null to let <see cref="DragHandler"/> use it as usual.
    /// </summary>
    bool? Clicked(DragInfo drag) => null;
}

/// <summary>An item, an ability or something similar that the player can drag, with the combatant who would use it.</summary>
public class DragInfo(IDragOrigin? origin, IShortcut shortcut, Combatant? user) : HUDWrapper
{
    /// <summary>
    /// Whether the item or ability comes from a shortcut slot that the whole group shares, instead of from one of the user's own.
    /// </summary>
    public bool isGroupShortcut;

    /// <summary>The shortcut list from which the item or ability is dragged; −1 if it comes from a menu.</summary>
    public int shortcutListIndex = -1;

    /// <summary>The index of the shortcut slot from which the item or ability is dragged; −1 if it comes from a menu.</summary>
    public int shortcutSlot = -1;

    public IDragOrigin? Origin { get; set; } = origin;

    /// <summary>The box from which the item or ability is dragged.</summary>
    public GUIBox? BoxOrigin { get; set; }

    public IShortcut Shortcut => shortcut;

    public Combatant? User => user;

    /// <summary>Whether the box that shows the dragged item or ability stays active while the game is paused.</summary>
    public bool InPause { get; set; } = origin switch
    {
        BaseMenuPart { Screen: { } screen } => screen.InPause,
        ShopScreen shop => shop.InPause,
        _ => false,
    };

    /// <summary>The HUD elements that a list shows inside the button of this item or ability.</summary>
    public HUDElement[] Elements { get => hudElement; set => hudElement = value; }

    public MenuAudioClips Audio => BoxOrigin?.Audio ?? Tarv.MenuSettings.audio;

    public bool UseOn(Combatant target, bool animate)
    {
        TakeFromSlot();
        return shortcut.Use(user, [target], animate);
    }

    private void TakeFromSlot()
    {
        // Sets the ability to the level of its shortcut slot only now, when it is used. Dragging must not change the
        // level that was selected in a menu.
        if (shortcutSlot >= 0 && user != null)
            new ShortcutSlot { isGroupShortcut = isGroupShortcut, listIndex = shortcutListIndex, index = shortcutSlot }.TakeShortcut(user, out _);
    }

    /// <summary>Uses the ability or item on a target that is found automatically. Returns false if that isn't possible.</summary>
    public bool AutoUse()
    {
        TakeFromSlot();
        return user != null && shortcut switch
        {
            AbilityShortcut ability => ability.AutoUse(user),
            ItemShortcut item => item.AutoUse(user),
            _ => false,
        };
    }

    /// <summary>
    /// Uses the ability or item on its user, or lets the player choose a target. If the player is already choosing a
    /// target for it, and <see cref="ShortcutSettings.deactivateOn2ndCall"/> is true, cancels the choice instead.
    /// Returns false if the ability or item can't be used.
    /// </summary>
    public bool ClickUse()
    {
        if (user == null)
            return false;
        if (Tarv.ShortcutSettings.deactivateOn2ndCall && user.Shortcuts.Active == shortcut)
        {
            user.Shortcuts.DisableActive();
            return true;
        }
        TakeFromSlot();
        if (!shortcut.CanUse(user, checkTime: true, checkUseCosts: true))
            return false;
        if (shortcut is not (AbilityShortcut or ItemShortcut) || TargetSettings.Get(shortcut) is { TargetSelf: true })
            return UseOn(user, true);
        if (user.BattleMenu?.StartTargetSelection(shortcut) != true)
            return false;
        user.BattleMenu.TargetOriginBox = BoxOrigin;
        return true;
    }

    /// <summary>Creates the action that uses the ability or item. Returns null if no action can use it.</summary>
    public BaseAction? GetAction()
    {
        TakeFromSlot();
        return TargetedAction.Create(user, shortcut);
    }

    private protected override bool HasSubject => user != null;

    private protected override Combatant? Subject => user;

    private protected override void Lay(MultiHUDContent content, GUIBox box, Rect area, Rect previous) =>
        content.UpdateContent(shortcut, user, box, area, previous);
}
