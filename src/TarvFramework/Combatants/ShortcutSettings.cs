namespace TarvFramework;

/// <summary>How many shortcut lists combatants have, and what lies in them at first.</summary>
public class ShortcutSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public int shortcutListCount = 1;

    /// <summary>What can't be used any more stays in its slot; otherwise the slot is emptied.</summary>
    public bool keepUnavailableShortcuts = true;

    /// <summary>Using a shortcut again, while the player chooses its target, takes the use back.</summary>
    public bool deactivateOn2ndCall;

    /// <summary>What lies in the shortcut slots of a new combatant.</summary>
    public ShortcutSlotAssignment[] defaultShortcut = [];

    /// <summary>Slots into which new abilities, items and equipment go by themselves.</summary>
    public AutoShortcutSlots[] autoAddShortcuts = [];

    /// <summary>Slots that are filled by themselves when they become empty.</summary>
    public AutoShortcutSlots[] autoArrangeShortcuts = [];
    public ShortcutSlotLayout defaultSlotLayouts = new();

    public override string FILENAME => "shortcutSettings";
}
