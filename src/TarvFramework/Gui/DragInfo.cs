using System.Numerics;
using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>Whoever offers things to drag; it hears where they were dropped.</summary>
public interface IDragOrigin
{
    void Dropped(DragInfo drag);

    /// <returns>Whether the drop is accepted.</returns>
    bool DroppedOnCombatant(Combatant combatant, DragInfo drag);

    bool DroppedToWorld(Vector3 position, DragInfo drag);

    /// <summary>Clicked as often as using it takes. Answers whether that did something; none where the thing is used on somebody.</summary>
    bool? Clicked(DragInfo drag) => null;
}

/// <summary>Something that can be dragged: carried by its button, and on the way with the pointer.</summary>
public class DragInfo(IDragOrigin? origin, IShortcut shortcut, Combatant? user) : HUDWrapper
{
    /// <summary>The shortcut slot that it comes from.</summary>
    public bool isGroupShortcut;
    public int shortcutListIndex = -1;
    public int shortcutSlot = -1;

    public IDragOrigin? Origin { get; set; } = origin;

    /// <summary>The box whose button it is.</summary>
    public GUIBox? BoxOrigin { get; set; }

    public IShortcut Shortcut => shortcut;

    public Combatant? User => user;

    /// <summary>The drag goes on while the game is paused.</summary>
    public bool InPause { get; set; } = origin switch
    {
        BaseMenuPart { Screen: { } screen } => screen.InPause,
        ShopScreen shop => shop.InPause,
        _ => false,
    };

    /// <summary>What a list shows inside the button.</summary>
    public HUDElement[] Elements { get => hudElement; set => hudElement = value; }

    public MenuAudioClips Audio => BoxOrigin?.Audio ?? Tarv.MenuSettings.audio;

    public bool UseOn(Combatant target, bool animate)
    {
        TakeFromSlot();
        return shortcut.Use(user, [target], animate);
    }

    private void TakeFromSlot()
    {
        // A slot can hold an ability at a level of its own. Only its use sets that: looking at the slot must leave what the player has
        // chosen.
        if (shortcutSlot >= 0 && user != null)
            new ShortcutSlot { isGroupShortcut = isGroupShortcut, listIndex = shortcutListIndex, index = shortcutSlot }.TakeShortcut(user, out _);
    }

    /// <summary>Finds the target itself.</summary>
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

    /// <summary>Uses it on the user, or lets the player choose a target.</summary>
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

    /// <summary>None for what is no action.</summary>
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
