namespace TarvFramework;

/// <summary>How many shortcut lists combatants have, and which shortcuts a new combatant has in them.</summary>
public class ShortcutSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public int shortcutListCount = 1;

    /// <summary>Whether shortcuts that can no longer be used stay in their slots. Otherwise the slots are emptied.</summary>
    public bool keepUnavailableShortcuts = true;

    /// <summary>Whether using a shortcut again while the player is choosing its target cancels the action.</summary>
    public bool deactivateOn2ndCall;

    /// <summary>The shortcuts that a new combatant has in their slots.</summary>
    public ShortcutSlotAssignment[] defaultShortcut = [];

    /// <summary>Slots that new abilities, items and equipment are put into automatically.</summary>
    public AutoShortcutSlots[] autoAddShortcuts = [];

    /// <summary>Slots whose gaps are closed automatically: the shortcuts behind an empty slot move up.</summary>
    public AutoShortcutSlots[] autoArrangeShortcuts = [];
    public ShortcutSlotLayout defaultSlotLayouts = new();

    public override string FILENAME => "shortcutSettings";
}
