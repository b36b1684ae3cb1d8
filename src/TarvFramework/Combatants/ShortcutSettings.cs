namespace TarvFramework;

/// <summary>How many shortcut lists combatants have, and what lies in them at first.</summary>
public class ShortcutSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public int shortcutListCount = 1;

    /// <summary>What can't be used any more keeps its slot.</summary>
    public bool keepUnavailableShortcuts = true;

    /// <summary>Using a shortcut again while its target is selected takes it back.</summary>
    public bool deactivateOn2ndCall;

    /// <summary>Assigned when a combatant's lists are made.</summary>
    public ShortcutSlotAssignment[] defaultShortcut = [];

    /// <summary>Where new abilities, items and equipment go.</summary>
    public AutoShortcutSlots[] autoAddShortcuts = [];

    /// <summary>What fills the slots that become empty.</summary>
    public AutoShortcutSlots[] autoArrangeShortcuts = [];
    public ShortcutSlotLayout defaultSlotLayouts = new();

    public override string FILENAME => "shortcutSettings";
}
