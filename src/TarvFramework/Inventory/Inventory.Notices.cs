using System;
using Halden;

namespace TarvFramework;

// Notifies quests and menus of each change immediately, HUDs once a frame, and the player through notifications and the console.
public partial class Inventory
{
    private bool markFireChanged;

    /// <summary>Raised at the next update after a change, once for all changes since the last update.</summary>
    public event Notify? Changed;

    public event InventoryChanged? ContentChanged;

    /// <summary>Raises <see cref="ContentChanged"/> immediately, and <see cref="Changed"/> at the next update.</summary>
    public void FireChanged(ItemDropType type, int id, int level, int quantity)
    {
        ContentChanged.Tell((this, type, id, level, quantity), static (listener, news) =>
            listener(news.Item1, news.type, news.id, news.level, news.quantity));
        MarkFireChanged();
    }

    public void MarkFireChanged()
    {
        markFireChanged = true;
        ChangeCount++;
    }

    /// <summary>How often the inventory has changed so far. Other classes compare this number with an earlier one to notice changes.</summary>
    public int ChangeCount { get; private set; }

    /// <summary>Called at each update. Raises <see cref="Changed"/> if anything has changed since the last call.</summary>
    public void FireChanged()
    {
        if (!markFireChanged)
            return;
        markFireChanged = false;
        Changed.Tell();
        ForOwners(static member =>
        {
            member.FireInventoryChanged();
            member.MarkHUDUpdate();
        });
    }

    private void ForOwners(Action<Combatant> act)
    {
        if (Owner != null)
            act(Owner);
        else if (Group != null)
            foreach (var member in Group.GetGroup().ToArray())
                act(member);
    }

    /// <summary>
    /// Puts a shortcut into the owners' automatic shortcut slots, if any of them accept it. Called when the
    /// inventory gets something that it didn't contain before.
    /// </summary>
    public void AutoAddShortcut(IShortcut shortcut) => ForOwners(member =>
    {
        member.Shortcuts.AutoAdd(member, shortcut);
        member.Group.Shortcuts.AutoAdd(member, shortcut);
    });

    public void AddNotifications(IShortcut shortcut, bool showNotification, bool showConsole)
    {
        var (general, console) = (Tarv.InventorySettings.notifications, Tarv.ConsoleSettings);
        if (shortcut is ItemShortcut { Setting: var item })
            Tell(shortcut, shortcut.Quantity, ItemDropType.Item, -1, showNotification, showConsole,
                OwnOrDefault.Of(item.ownNotifications, item.addedNotification, general.itemAdded),
                OwnOrDefault.Of(item.ownConsoleAdd, item.consoleAdd, console.inventoryAddItem));
        else if (shortcut is EquipShortcut { Setting: { } worn } equip)
        {
            var isWeapon = equip.Type == EquipSet.Weapon;
            Tell(shortcut, shortcut.Quantity, isWeapon ? ItemDropType.Weapon : ItemDropType.Armor, equip.Level, showNotification, showConsole,
                OwnOrDefault.Of(worn.ownNotifications, worn.addedNotification, isWeapon ? general.weaponAdded : general.armorAdded),
                OwnOrDefault.Of(worn.ownConsoleAdd, worn.consoleAdd, isWeapon ? console.inventoryAddWeapon : console.inventoryAddArmor));
        }
    }

    public void RemoveNotifications(IShortcut shortcut, int removedQuantity, bool showNotification, bool showConsole)
    {
        var (general, console) = (Tarv.InventorySettings.notifications, Tarv.ConsoleSettings);
        if (shortcut is ItemShortcut { Setting: var item })
            Tell(shortcut, -removedQuantity, ItemDropType.Item, -1, showNotification, showConsole,
                OwnOrDefault.Of(item.ownNotifications, item.removedNotification, general.itemRemoved),
                OwnOrDefault.Of(item.ownConsoleRemove, item.consoleRemove, console.inventoryRemoveItem));
        else if (shortcut is EquipShortcut { Setting: { } worn } equip)
        {
            var isWeapon = equip.Type == EquipSet.Weapon;
            Tell(shortcut, -removedQuantity, isWeapon ? ItemDropType.Weapon : ItemDropType.Armor, equip.Level, showNotification, showConsole,
                OwnOrDefault.Of(worn.ownNotifications, worn.removedNotification, isWeapon ? general.weaponRemoved : general.armorRemoved),
                OwnOrDefault.Of(worn.ownConsoleRemove, worn.consoleRemove, isWeapon ? console.inventoryRemoveWeapon : console.inventoryRemoveArmor));
        }
    }

    private void Tell(
        IShortcut about, int change, ItemDropType type, int level, bool showNotification, bool showConsole, InventoryNotification notification,
        ConsoleTextInventory line)
    {
        var quantity = Math.Abs(change);
        if (quantity > 0 && showNotification && ShowNotifications)
            notification.Show(GetOwner(), about, quantity);
        if (quantity > 0 && PrintsTo(showConsole))
            Print(line, about, quantity);
        FireChanged(type, about.ID, level, change);
    }

    private bool PrintsTo(bool showConsole) => showConsole && Tarv.ConsoleSettings.displayInventory && IsPlayerOwned();

    private void Print(ConsoleTextInventory line, IContentSimple about, int quantity)
    {
        if (Owner != null)
            line.Print(Owner, about, quantity);
        else if (Group != null)
            line.Print(Group.GetGroup(), about, quantity);
    }
}
