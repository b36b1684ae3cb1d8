using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Puts other food from the bag into the slot for provisions when the last piece there has been eaten. Shows a notice if the player tries
/// to eat at full health. Plays a sound when the player eats.
/// </summary>
public class Provisions : Script
{
    /// <summary>
    /// Whether the player could eat in the last frame. If so, a key press may have just started a meal that restored his full
    /// health. This press must not show the notice about full health.
    /// </summary>
    private bool couldEat = true;

    /// <summary>
    /// How much food the slot contained in the last frame. 0 while the player isn't free to act, so that selling food doesn't sound like a meal.
    /// </summary>
    private int pieces;

    /// <summary>The box with the notice about full health. The notice doesn't appear again while this box is open.</summary>
    private GUIBox? isFull;

    protected override void EveryFrame()
    {
        if (!Journey.IsPlayerFree || Tarv.Game.ActiveGroup.Leader is not { Shortcuts.Current: { } slots } player)
        {
            pieces = 0;
            return;
        }
        var left = (slots[0] as ItemShortcut)?.Quantity ?? 0;
        if (left < pieces)
            GameManager.getInstance().playSfx("Clothsound2");
        pieces = left;
        if (slots[0] == null)
            LayReady(player, slots);
        else if (!couldEat && IsAsked() && !GUIBox.IsActive(isFull))
            isFull = Notice.Show(TextTable.Get("lifeIsFull"));
        couldEat = slots[0]?.CanUse(player, checkTime: false, checkUseCosts: false) != false;
        if (couldEat && GUIBox.IsActive(isFull))
            isFull!.InitOut();
    }

    /// <summary>Returns whether the player presses the key for eating or clicks on the slot for provisions.</summary>
    private static bool IsAsked()
    {
        if (Tarv.InputKeys.Get((int)InputKeyID.Provisions).GetButton())
            return true;
        if (!Input.MouseDown(0))
            return false;
        var boxes = Tarv.GUI.GetBoxes((int)GUILayerID.HUD);
        for (var i = 0; i < boxes.Count; i++)
            if (boxes[i].IsOpened && boxes[i].settings == Tarv.GUIBoxes.Get((int)GUIBoxID.Provisions) && boxes[i].windowRect.Contains(Tarv.Control.MousePosition))
                return true;
        return false;
    }

    /// <summary>Puts the player's simplest food into the first shortcut slot. Simpler food comes earlier in the list of items.</summary>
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
