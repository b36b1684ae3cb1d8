using Content;
using Halden;
using TarvFramework;

/// <summary>When the last of what lay in the slot for provisions is eaten, the next kind from the bag lies ready there.</summary>
public class Provisions : Script
{
    protected override void EveryFrame()
    {
        if (Rest.IsFree && Tarv.Game.ActiveGroup.Leader is { Shortcuts.Current: { } slots } player && slots[0] == null)
            LayReady(player, slots);
    }

    /// <summary>The plainest first.</summary>
    private static void LayReady(Combatant player, CombatantShortcutList slots)
    {
        for (var kind = 0; kind < Tarv.Items.Count; kind++)
            if (Tarv.Items.Get(kind).itemType == (int)ItemTypeID.Provisions && player.Inventory.GetItem(kind) is { } meal)
            {
                slots[0] = meal;
                return;
            }
    }
}
