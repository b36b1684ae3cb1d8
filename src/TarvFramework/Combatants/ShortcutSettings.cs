namespace TarvFramework;

/// <summary>
/// The general settings for combatants' shortcuts. Definitions of combatants and classes can add to most of them or replace them.
/// </summary>
public class ShortcutSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public int shortcutListCount = 1;

    /// <summary>
    /// Whether a shortcut stays in its slot when it can't be used any more, for example after the
    /// last potion. Otherwise the slot is emptied.
    /// </summary>
    public bool keepUnavailableShortcuts = true;

    /// <summary>
    /// Whether the player can cancel an action by using its shortcut again. This works while the
    /// player is choosing a target for the action.
    /// </summary>
    public bool deactivateOn2ndCall;

    /// <summary>The shortcuts that a new combatant has in their slots.</summary>
    public ShortcutSlotAssignment[] defaultShortcut = [];

    /// <summary>Slots that automatically receive shortcuts to a combatant's new abilities, items and equipment.</summary>
    public AutoShortcutSlots[] autoAddShortcuts = [];

    /// <summary>Slots whose gaps are closed automatically: the shortcuts behind an empty slot move up.</summary>
    public AutoShortcutSlots[] autoArrangeShortcuts = [];
    public ShortcutSlotLayout defaultSlotLayouts = new();

    public override string FILENAME => "shortcutSettings";
}
