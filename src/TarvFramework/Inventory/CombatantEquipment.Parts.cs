using System;
using System.Collections.Generic;

namespace TarvFramework;

// Which equipment parts the combatant has, such as the left hand, and which of them show what is worn there.
public partial class CombatantEquipment
{
    // The indexes of the equipment parts that events and items have changed: the parts that were added, the parts that
    // were blocked, and the parts whose equipment is invisible.
    private readonly List<int> addedParts = [];
    private readonly List<int> blockedParts = [];
    private readonly List<int> blockedViewers = [];

    /// <summary>
    /// Updates which equipment parts, such as the left hand, the combatant has. What was worn on a missing part goes
    /// back into the inventory, unless it can't be taken off.
    /// </summary>
    /// <param name="reset">Whether to calculate the combatant's status again if the parts have changed.</param>
    public void CheckAvailableParts(bool reset)
    {
        // Which parts are available can depend on the group and the inventory, which may not be
        // loaded yet. CheckWorn updates the parts after loading.
        if (owner.IsLoading)
            return;
        var parts = GetParts();
        var changed = false;
        for (var i = 0; i < slots.Length; i++)
        {
            if (slots[i].Available == parts[i])
                continue;
            if (!parts[i])
                Unequip(i, owner.Inventory, reset: false);
            slots[i].Available = parts[i];
            changed = true;
        }
        if (!changed)
            return;
        FireChanged();
        if (reset)
            owner.MarkResetStatus();
    }

    /// <summary>
    /// Takes off what the combatant wears on equipment parts, such as the left hand, that are no longer available. Also takes off equipment
    /// whose requirements the combatant doesn't meet, if its <see cref="EquipRequirements.autoUnequip"/> is true.
    /// </summary>
    internal void CheckWorn()
    {
        CheckAvailableParts(true);
        // A part that became unavailable while it was locked still has its equipment, which the player can no longer reach.
        for (var i = 0; i < slots.Length; i++)
            if (slots[i] is { Available: false, Equipped: true } or { Available: false, IsLinked: true })
                Unequip(i, owner.Inventory, reset: true);
        foreach (var slot in slots)
            slot.Equipment?.CheckStatus(owner);
    }

    /// <summary>
    /// Returns for each part whether the combatant has it. If a part is both added and blocked, the combatant doesn't have it.
    /// </summary>
    private bool[] GetParts()
    {
        var parts = PerEntry.Of(TarvDataType.EquipmentPart, false, Settings.equipPart);
        List<int> added = [.. addedParts], blocked = [.. blockedParts];
        foreach (var slot in slots)
            if (slot is { Available: true, Equipment: { } piece } && piece.GetEquipmentLevel() is { } level)
            {
                added.AddRange(level.addEquipmentPart);
                blocked.AddRange(level.blockedEquipmentPart);
            }
        owner.Abilities.GetEquipmentParts(added, blocked);
        foreach (var effect in owner.Status.Effects)
        {
            added.AddRange(effect.Setting.addEquipmentPart);
            blocked.AddRange(effect.Setting.blockedEquipmentPart);
        }
        Mark(added, true);
        Mark(blocked, false);
        return parts;

        void Mark(List<int> ids, bool has)
        {
            foreach (var id in ids)
                if (DefinitionList.Has(parts, id))
                    parts[id] = has;
        }
    }

    /// <summary>Updates which pieces of equipment are visible on the combatant.</summary>
    /// <param name="notify">Whether to raise <see cref="Changed"/> afterwards.</param>
    public void CheckViewerBlocks(bool notify)
    {
        List<int> blocked = [.. blockedViewers];
        foreach (var slot in slots)
            if (slot.Available)
                slot.Equipment?.Setting?.GetBlockedViewers(blocked);
        for (var i = 0; i < slots.Length; i++)
            slots[i].DisplayViewer = !blocked.Contains(i);
        if (notify)
            TellChanged();
    }

    /// <summary>
    /// Returns whether the combatant has the equipment parts that a piece of equipment needs: one of them for
    /// <see cref="EquipType.Single"/>, all for <see cref="EquipType.Multi"/>.
    /// </summary>
    /// <param name="parts">The equipment parts where the equipment can be worn: true or false for each part.</param>
    public bool CanEquip(EquipType equipType, bool[] parts) => Equipment.Suits(equipType, parts, IsAvailable);

    private bool IsAvailable(int partID) => DefinitionList.Has(slots, partID) && slots[partID].Available;

    public bool IsPartLocked(int partID) => DefinitionList.Has(slots, partID) && slots[slots[partID].GetRealPartID(partID)].Locked;

    public bool IsEquipped(EquipSet equipSet, int id, int level) => Array.Exists(slots, slot =>
        slot is { Available: true, Equipment: { } piece } && piece.Type == equipSet && piece.ID == id && piece.Level >= level);

    public bool IsTypeEquipped(EquipSet equipSet, int typeID) => Array.Exists(slots, slot =>
        slot is { Available: true, Equipment: { } piece } && piece.Type == equipSet && piece.TypeID == typeID);

    /// <summary>
    /// Returns the equipment that is worn on an equipment part, or null if nothing of this item type is worn there. A two-handed sword
    /// fills both hands, but is found only at the hand for which it was put on.
    /// </summary>
    /// <param name="typeID">The item type to which the equipment must belong, directly or through a subtype; −1 for any type.</param>
    public EquipShortcut? GetWorn(int partID, int typeID) => DefinitionList.Has(slots, partID)
        && slots[partID] is { Available: true, Equipment: { } piece }
        && (typeID == -1 || piece.TypeID == typeID || Tarv.ItemTypes.Get(piece.TypeID).IsSubTypeOf(typeID)) ? piece : null;

    /// <summary>
    /// Returns all worn pieces of an item type or its subtypes. A piece of equipment that fills several parts is listed only once.
    /// </summary>
    /// <param name="typeID">The item type; −1 for any type.</param>
    public List<EquipShortcut> GetWorn(int typeID)
    {
        List<EquipShortcut> pieces = [];
        for (var part = 0; part < slots.Length; part++)
            if (GetWorn(part, typeID) is { } piece && !pieces.Contains(piece))
                pieces.Add(piece);
        return pieces;
    }

    public List<int> GetAvailableParts()
    {
        List<int> parts = [];
        for (var i = 0; i < slots.Length; i++)
            if (slots[i].Available)
                parts.Add(i);
        return parts;
    }

    public void LockAll(bool lockParts)
    {
        foreach (var slot in slots)
            slot.Locked = lockParts;
        CheckUnlocked(lockParts);
    }

    public void Lock(int partID, bool lockPart)
    {
        slots[partID].Locked = lockPart;
        CheckUnlocked(lockPart);
    }

    /// <summary>Called when parts were locked or unlocked. Takes off what had to stay on only because its part was locked.</summary>
    private void CheckUnlocked(bool isLocked)
    {
        if (!isLocked && !owner.IsLoading)
            CheckWorn();
    }

    // Events and items call the following methods to add or block an equipment part, or to hide what is worn there.

    public void AddEquipmentPart(int id) => Add(addedParts, id);

    public void RemoveEquipmentPart(int id) => Remove(addedParts, id);

    public void AddBlockedEquipmentPart(int id) => Add(blockedParts, id);

    public void RemoveBlockedEquipmentPart(int id) => Remove(blockedParts, id);

    public void AddBlockedViewer(int id) => Add(blockedViewers, id);

    public void RemoveBlockedViewer(int id) => Remove(blockedViewers, id);

    private void Add(List<int> list, int id)
    {
        if (list.Contains(id))
            return;
        list.Add(id);
        Update(list);
    }

    private void Remove(List<int> list, int id)
    {
        if (list.Remove(id))
            Update(list);
    }

    private void Update(List<int> list)
    {
        if (list == blockedViewers)
            CheckViewerBlocks(true);
        else
            CheckAvailableParts(true);
    }
}
