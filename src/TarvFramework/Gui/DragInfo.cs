using System.Numerics;
using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>The origin of things that can be dragged. It is notified of where they are dropped.</summary>
public interface IDragOrigin
{
    void Dropped(DragInfo drag);

    /// <returns>Whether the drop is accepted.</returns>
    bool DroppedOnCombatant(Combatant combatant, DragInfo drag);

    bool DroppedToWorld(Vector3 position, DragInfo drag);

    /// <summary>
    /// Called when the thing has been clicked as often as its use requires. Returns whether that had an effect,
    /// or null if the thing has to be used on a target.
    /// </summary>
    bool? Clicked(DragInfo drag) => null;
}

/// <summary>Something that can be dragged. Its button holds this object, and so does the pointer during the drag.</summary>
public class DragInfo(IDragOrigin? origin, IShortcut shortcut, Combatant? user) : HUDWrapper
{
    /// <summary>
    /// Whether the thing comes from a shortcut slot of the group, instead of the user's. The slot is given by
    /// <see cref="shortcutListIndex"/> and <see cref="shortcutSlot"/>, which are −1 for things from elsewhere.
    /// </summary>
    public bool isGroupShortcut;
    public int shortcutListIndex = -1;
    public int shortcutSlot = -1;

    public IDragOrigin? Origin { get; set; } = origin;

    /// <summary>The box that contains the thing's button.</summary>
    public GUIBox? BoxOrigin { get; set; }

    public IShortcut Shortcut => shortcut;

    public Combatant? User => user;

    /// <summary>Whether the drag continues while the game is paused.</summary>
    public bool InPause { get; set; } = origin switch
    {
        BaseMenuPart { Screen: { } screen } => screen.InPause,
        ShopScreen shop => shop.InPause,
        _ => false,
    };

    /// <summary>The HUD elements that a list shows inside the button.</summary>
    public HUDElement[] Elements { get => hudElement; set => hudElement = value; }

    public MenuAudioClips Audio => BoxOrigin?.Audio ?? Tarv.MenuSettings.audio;

    public bool UseOn(Combatant target, bool animate)
    {
        TakeFromSlot();
        return shortcut.Use(user, [target], animate);
    }

    private void TakeFromSlot()
    {
        // A shortcut slot can have its own level for an ability. The level is only set when the ability is used, since looking
        // at the slot must not change what the player has chosen.
        if (shortcutSlot >= 0 && user != null)
            new ShortcutSlot { isGroupShortcut = isGroupShortcut, listIndex = shortcutListIndex, index = shortcutSlot }.TakeShortcut(user, out _);
    }

    /// <summary>Uses the thing on a target that is found automatically.</summary>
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

    /// <summary>Uses the thing on the user, or lets the player choose a target.</summary>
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

    /// <summary>Creates the action that uses the thing. Returns null if it can't be used in an action.</summary>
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
