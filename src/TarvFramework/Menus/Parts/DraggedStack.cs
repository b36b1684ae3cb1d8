namespace TarvFramework.Menu.Parts;

/// <summary>Lets combatants use, wear, receive or drop things that the player has dragged out of a list.</summary>
internal static class DraggedStack
{
    /// <summary>
    /// If the owner wears the dragged piece of equipment, takes it off and puts it into their inventory. Returns false only if that
    /// is impossible or would destroy the piece.
    /// </summary>
    private static bool IsAtHand(Combatant owner, IShortcut shortcut)
    {
        if (shortcut is not EquipShortcut piece || !piece.IsWornBy(owner))
            return true;
        if (piece.Setting!.oneTimeEquip || !owner.Equipment.TakeAway(piece))
            return false;
        owner.Inventory.Return(piece);
        return true;
    }

    public static bool Use(DragInfo drag, Combatant target, bool animate) =>
        (drag.User is not { } user || target == user || drag.Shortcut.CanTarget(user, target) && IsAtHand(user, drag.Shortcut)) && drag.UseOn(target, animate);

    /// <summary>
    /// Gives the dragged stack to another combatant; <paramref name="call"/> decides how much of it. Does nothing if the receiver can't
    /// take any of it.
    /// </summary>
    public static void Give(DragInfo drag, Combatant target, QuantityCall? call, MenuScreen screen)
    {
        if (drag.User is not { } user || target == user || target.Inventory.GetAllowedCount(drag.Shortcut) == 0)
            return;
        var (shortcut, bag) = (drag.Shortcut, target.Inventory);
        var add = user.Inventory.UpToHeld(bag.AddCopy);
        Move(drag, call, screen, QuantitySelectionMode.Give, bag.GetAllowedQuantity(shortcut, -1), bag.GetCount(shortcut),
            // If the user wears the equipment, it is taken off only if the receiver has room for it.
            (given, showNotification, showConsole, markNewContent) =>
                (shortcut is not EquipShortcut piece || !piece.IsWornBy(user) || bag.CanCollect(given) && IsAtHand(user, piece))
                && add(given, showNotification, showConsole, markNewContent),
            user.Inventory.Remove);
    }

    /// <returns>False if the dragged thing has no owner, or if its settings don't allow the player to drop it.</returns>
    public static bool Drop(DragInfo drag, QuantityCall? call, MenuScreen screen)
    {
        if (drag.User is not { } user || !drag.Shortcut.IsDropable())
            return false;
        Move(drag, call, screen, QuantitySelectionMode.Drop, drag.Shortcut.Quantity, user.Inventory.GetCount(drag.Shortcut),
            (_, _, _, _) => IsAtHand(user, drag.Shortcut), user.Inventory.Drop);
        return true;
    }

    public static void PutOnList(DragInfo drag, CraftingHandler crafting, QuantityCall? call, MenuScreen screen)
    {
        if (drag.User is not { } user)
            return;
        var add = user.Inventory.UpToHeld(crafting.AddItem);
        Move(drag, call, screen, QuantitySelectionMode.Give, drag.Shortcut.Quantity, user.Inventory.GetCount(drag.Shortcut),
            (given, showNotification, showConsole, markNewContent) =>
                IsAtHand(user, drag.Shortcut) && add(given, showNotification, showConsole, markNewContent),
            user.Inventory.Remove);
    }

    private static void Move(
        DragInfo drag, QuantityCall? call, MenuScreen screen, QuantitySelectionMode mode, int most, int held, AddQuantity add, RemoveQuantity remove) =>
        (call ?? new()).Call(new(
            screen.Combatant ?? drag.User!, screen.InPause, callback: null, drag.Shortcut, most, held,
            currencyID: 0, drag.User!.Inventory.GetMoney(0), drag.Shortcut.BuyPrice, mode, add, remove));

    /// <returns>False if the equipment wasn't put on, for example because the combatant can't wear it on this equipment part.</returns>
    public static bool PutOn(DragInfo drag, Combatant wearer, int partID)
    {
        var (owner, piece) = (drag.User!, (EquipShortcut)drag.Shortcut);
        return piece.Setting?.Fits(partID) == true && piece.CanEquip(wearer) && (owner == wearer || IsAtHand(owner, piece))
            && wearer.Equipment.Equip(partID, piece, owner.Inventory);
    }

    /// <summary>
    /// Moves the dragged stack to the receiver's inventory. A worn piece of equipment is taken off first. The owner
    /// keeps everything for which the receiver has no room.
    /// </summary>
    public static void MoveTo(DragInfo drag, Combatant receiver)
    {
        var owner = drag.User!;
        if (drag.Shortcut is EquipShortcut piece && piece.IsWornBy(owner))
        {
            owner.Equipment.Unequip(piece, owner.Inventory);
            if (piece.IsWornBy(owner) || piece.Setting!.oneTimeEquip)
                return;
        }
        if (owner.Inventory != receiver.Inventory)
            new QuantityData(receiver, inPause: false, callback: null, drag.Shortcut, maxQuantity: 0, availableQuantity: 0, currencyID: 0,
                    availableCurrency: 0, price: 0, QuantitySelectionMode.Give,
                    owner.Inventory.UpToHeld(receiver.Inventory.AddCopy), owner.Inventory.Remove)
                .MoveAtOnce(drag.Shortcut.Quantity);
    }
}
