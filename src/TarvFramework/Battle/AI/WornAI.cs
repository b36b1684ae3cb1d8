using System;

namespace TarvFramework;

/// <summary>A combatant's slots for AI behaviours or for rulesets, with their contents.</summary>
/// <param name="make">Creates a shortcut to the behaviour or ruleset with the given ID.</param>
/// <param name="takeOut">Takes the behaviour or ruleset with the given ID out of an inventory's collection. Returns whether it was there.</param>
/// <param name="putBack">Puts the behaviour or ruleset with the given ID back into an inventory's collection.</param>
internal sealed class WornAI<TSlot, TShortcut, T>(
    Combatant owner, Func<int, TShortcut> make, Func<AICollectionHandler, int, bool> takeOut, Action<AICollectionHandler, int> putBack)
    where TSlot : AISlot<TShortcut, T>, new() where TShortcut : AIShortcut<T>, new() where T : EquippableAI
{
    public TSlot[] Slots { get; private set; } = [];

    private AICollectionHandler Collection => owner.Inventory.AICollection;

    /// <summary>Adds an empty slot, and returns its index.</summary>
    public int Add()
    {
        Slots = [.. Slots, new()];
        return Slots.Length - 1;
    }

    /// <summary>Returns the index of the slot that contains the behaviour or ruleset with this ID, or −1.</summary>
    public int Find(int id) => Array.FindIndex(Slots, slot => slot.Content?.ID == id);

    /// <summary>Puts a behaviour or ruleset into a slot. Returns false if this isn't possible.</summary>
    /// <param name="index">The slot's index; −1 for the first empty slot.</param>
    /// <param name="collect">Whether the previous content of the slot returns to the inventory. Otherwise it is lost.</param>
    /// <param name="fromCollection">Whether the behaviour or ruleset has to come from the inventory.
    /// Used only for the player's combatants.</param>
    public bool Equip(int id, int index, bool collect, bool fromCollection, AIWatch watch)
    {
        if (index == -1)
            index = Array.FindIndex(Slots, static slot => !slot.Equipped);
        if (index < 0 || index >= Slots.Length || make(id) is not { } shortcut || !shortcut.Setting.CanEquip(owner))
            return false;
        // Has to happen before the slot is emptied: if the inventory doesn't contain the new behaviour or ruleset, the slot keeps its old one.
        if (fromCollection && owner.IsPlayerControlled() && !takeOut(Collection, id))
            return false;
        Unequip(index, collect, watch);
        Slots[index].Content = shortcut;
        shortcut.Setting.KeptRequirement?.RegisterChanges(owner, watch.Status, watch.Variables);
        return true;
    }

    /// <param name="index">The slot's index; −1 for the first slot that isn't empty.</param>
    public bool Unequip(int index, bool collect, AIWatch watch)
    {
        if (index == -1)
            index = Array.FindIndex(Slots, static slot => slot.Equipped);
        if (index < 0 || index >= Slots.Length || Slots[index].Content is not { } worn)
            return false;
        if (collect && owner.IsPlayerControlled())
            putBack(Collection, worn.ID);
        worn.Setting.KeptRequirement?.UnregisterChanges(owner, watch.Status, watch.Variables);
        Slots[index].Content = null;
        return true;
    }

    /// <param name="index">The slot's index; −1 for the last slot.</param>
    public void Remove(int index, bool collect, AIWatch watch)
    {
        if (index == -1)
            index = Slots.Length - 1;
        if (index < 0 || index >= Slots.Length)
            return;
        Unequip(index, collect, watch);
        Slots = [.. Slots[..index], .. Slots[(index + 1)..]];
    }

    public void Clear(AIWatch watch)
    {
        while (Slots.Length > 0)
            Remove(0, collect: false, watch);
    }

    /// <summary>Empties the slots whose content has a requirement that the owner no longer meets. Returns whether there were any.</summary>
    public bool Check(AIWatch watch)
    {
        var isChanged = false;
        for (var i = 0; i < Slots.Length; i++)
            if (Slots[i].Content?.Setting.KeptRequirement is { } requirement && !requirement.Check(owner))
                isChanged |= Unequip(i, collect: true, watch);
        return isChanged;
    }

    public bool HasType(int typeID, bool checkParent) => Array.Exists(Slots, slot => slot.Content?.Setting is { } setting
        && (typeID == -1 || setting.TypeID == typeID || checkParent && Tarv.AITypes.Get(setting.TypeID).IsSubTypeOf(typeID)));

    /// <param name="saved">The saved slots, which are added to the current ones; null for none.</param>
    public void Load(DataObject?[]? saved, AIWatch watch)
    {
        foreach (var data in saved ?? [])
        {
            Add();
            var slot = Slots[^1];
            slot.LoadGame(data);
            slot.Content?.Setting.KeptRequirement?.RegisterChanges(owner, watch.Status, watch.Variables);
        }
    }
}
