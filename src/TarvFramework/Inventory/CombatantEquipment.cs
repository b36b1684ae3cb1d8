using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>A combatant's equipment parts, such as the left hand, and the weapons and armour that the combatant wears there.</summary>
public partial class CombatantEquipment : ISaveData
{
    private readonly Combatant owner;
    private readonly EquipPartSlot[] slots = PerEntry.New<EquipPartSlot>(TarvDataType.EquipmentPart);

    public CombatantEquipment(Combatant owner) => this.owner = owner;

    /// <summary>
    /// Raised when the combatant has put on or taken off equipment, or when the level or visibility of worn equipment has changed. Also
    /// raised when the combatant has gained or lost equipment parts, such as the left hand.
    /// </summary>
    public event CombatantChanged? Changed;

    /// <summary>The slot of an equipment part, by the part's index.</summary>
    public EquipPartSlot this[int partID] => slots[partID];

    /// <summary>
    /// The parts, weapons and armour that the combatant can use, from the combatant's own settings or those of the class.
    /// </summary>
    public AvailableEquipment Settings =>
        OwnOrDefault.Of(owner.Setting.ownEquipment, owner.Setting.equipment, Tarv.Classes.Get(owner.ClassID).equipment);

    /// <summary>
    /// Puts on one piece of a stack, or moves a worn piece of equipment to another part. Changes nothing if that isn't possible.
    /// </summary>
    /// <param name="partID">The equipment part where the equipment is to be worn; −1 to choose one automatically.</param>
    /// <param name="inventory">The inventory that gives the equipment and receives the pieces that
    /// it replaces; null for no inventory.</param>
    /// <param name="keepUnequipped">Whether replaced pieces go into the inventory. Otherwise they are lost.</param>
    /// <param name="reset">Whether the combatant's status is calculated again afterwards.</param>
    /// <returns>True if the equipment was put on or moved. False if that wasn't possible, or if the equipment has come off again
    /// immediately, for example because it requires a piece that it has replaced.</returns>
    public bool Equip(int partID, EquipShortcut equip, Inventory? inventory, bool keepUnequipped = true, bool reset = true)
    {
        // A status effect that blocks or adds a part may have begun or ended earlier in this frame.
        CheckAvailableParts(reset);
        var isEquipped = CanPutOn(equip, ref partID) && FindReplaced(partID, equip) is { } replaced
            && PutOn(partID, equip, replaced, inventory, keepUnequipped);
        if (reset)
            owner.MarkResetStatus();
        return isEquipped;
    }

    private bool CanPutOn(EquipShortcut equip, ref int partID)
    {
        if (!equip.CanEquip(owner) || !equip.Setting!.CheckLockedParts(partID, owner))
            return false;
        if (partID == -1)
            partID = ChoosePart(equip.Setting);
        return equip.Setting.Fits(partID) && IsAvailable(partID) && !IsPartLocked(partID);
    }

    /// <summary>Returns a part where the equipment can be worn; −1 for none. Prefers parts at which no other piece is worn.</summary>
    private int ChoosePart(Equipment setting)
    {
        var free = FindPart(part => setting.Fits(part) && slots[part] is { Available: true, Equipped: false });
        return free >= 0 ? free : FindPart(part => setting.Fits(part) && slots[part].Available);
    }

    /// <summary>Returns the index of the first equipment part that passes the test, or −1 if none does.</summary>
    private int FindPart(Predicate<int> test)
    {
        for (var i = 0; i < slots.Length; i++)
            if (test(i))
                return i;
        return -1;
    }

    /// <summary>Returns the index of the part at which the combatant wears the equipment, or −1.</summary>
    internal int FindWorn(EquipShortcut equip) => FindPart(part => slots[part].Equipment == equip);

    /// <summary>
    /// Returns the parts that have to be emptied so that the combatant can wear the equipment at <paramref name="partID"/>. If the
    /// equipment is already worn at another part, that part is included. Returns null if a piece can't come off.
    /// </summary>
    private List<int>? FindReplaced(int partID, EquipShortcut equip)
    {
        var replaced = GetOccupied(slots, partID, equip.Setting!);
        if (replaced.Exists(part => !slots[part].Equipment!.Setting!.CheckLockedParts(part, owner)))
            return null;
        var place = FindWorn(equip);
        if (place < 0 || replaced.Contains(place))
            return replaced;
        if (!CanComeOff(place, force: false))
            return null;
        replaced.Add(place);
        return replaced;
    }

    /// <summary>Returns the parts whose pieces have to come off, because the new piece would fill or block those parts.</summary>
    private static List<int> GetOccupied(EquipPartSlot[] slots, int partID, Equipment setting)
    {
        List<int> occupied = [];
        for (var i = 0; i < slots.Length; i++)
        {
            var real = slots[i].GetRealPartID(i);
            if ((i == partID || setting.Takes(i, partID) || setting.Blocks(i, partID)) && slots[real].Equipped && !occupied.Contains(real))
                occupied.Add(real);
        }
        return occupied;
    }

    /// <summary>
    /// Puts the equipment on, and takes off the pieces that it replaces. Returns false if the equipment is no longer
    /// in the inventory, or has come off again immediately.
    /// </summary>
    private bool PutOn(int partID, EquipShortcut equip, List<int> replaced, Inventory? inventory, bool keepUnequipped)
    {
        var isWorn = replaced.Exists(part => slots[part].Equipment == equip);
        // The equipment may have left the inventory since the player chose it.
        if (!isWorn && inventory?.Has(equip, 1) == false)
            return false;
        var unit = isWorn || equip.Quantity == 1 ? equip : (EquipShortcut)equip.GetCopy(1);
        // The new piece has to leave the inventory before the old one returns. Otherwise, equal pieces could merge into one
        // stack, and the combatant would wear the whole stack.
        if (!isWorn)
            inventory?.Remove(equip, 1);
        var old = replaced.ConvertAll(part => TakeOff(slots, part));
        Place(slots, partID, unit);
        unit.InitDurability(owner);
        // Nobody is notified until all pieces are in place. Otherwise a shield that needs a sword would come off while one
        // sword replaces another.
        foreach (var piece in old)
        {
            piece.Unequipped(owner);
            if (keepUnequipped && piece != unit)
                GiveBack(piece, inventory);
        }
        unit.Equipped(owner);
        CheckViewerBlocks(false);
        FireChanged();
        owner.Abilities.ResetEquipmentAttacks();
        // The new piece may require another piece of equipment that it has just replaced. Then the new piece is taken off again.
        unit.CheckStatus(owner);
        return unit.IsWornBy(owner);
    }

    private static void Place(EquipPartSlot[] slots, int partID, EquipShortcut piece)
    {
        slots[partID].Equipment = piece;
        for (var i = 0; i < slots.Length; i++)
            if (piece.Setting!.Takes(i, partID))
                slots[i].SetLinkedTo(partID);
            else if (piece.Setting.Blocks(i, partID))
                slots[i].SetBlockedBy(partID);
    }

    /// <summary>Takes off the equipment at a part and returns it. Also frees all other parts that the equipment fills or blocks.</summary>
    private static EquipShortcut TakeOff(EquipPartSlot[] slots, int partID)
    {
        var piece = slots[partID].Equipment!;
        foreach (var slot in slots)
            if (slot == slots[partID] || slot.GetRealPartID(-1) == partID)
                slot.Equipment = null;
        return piece;
    }

    /// <summary>
    /// Puts a piece of equipment that was taken off back into the inventory, even if the inventory is full.
    /// Pieces that can be worn only once are lost instead.
    /// </summary>
    private static void GiveBack(EquipShortcut piece, Inventory? inventory)
    {
        if (!piece.Setting!.oneTimeEquip)
            inventory?.Return(piece);
    }

    private bool CanComeOff(int realPartID, bool force) => slots[realPartID].Equipment?.Setting is { } setting
        && setting.CheckLockedParts(realPartID, owner) && (force || setting.CheckAllowUnequip(realPartID));

    /// <param name="inventory">Where the equipment goes; null to lose it.</param>
    /// <param name="force">Whether to take off the equipment even if <see cref="EquipmentPart.allowUnequip"/> is false.
    /// Equipment on a locked part always stays on.</param>
    public void Unequip(int partID, Inventory? inventory, bool reset, bool force = false)
    {
        var real = slots[partID].GetRealPartID(partID);
        if (CanComeOff(real, force))
        {
            var piece = TakeOff(slots, real);
            piece.Unequipped(owner);
            GiveBack(piece, inventory);
            CheckViewerBlocks(false);
            TellChanged();
            owner.Abilities.ResetEquipmentAttacks();
        }
        if (!reset)
            return;
        owner.MarkResetStatus();
        owner.MarkStartEffects();
    }

    public void Unequip(EquipShortcut equip, Inventory? inventory)
    {
        var partID = FindWorn(equip);
        if (partID >= 0)
            Unequip(partID, inventory, reset: true);
    }

    /// <summary>Takes off a piece of equipment without putting it into an inventory.</summary>
    /// <returns>Whether the equipment has come off and still exists. Pieces that can be worn only
    /// once are lost when they come off.</returns>
    public bool TakeAway(EquipShortcut equip)
    {
        Unequip(equip, null);
        return !equip.IsWornBy(owner) && equip.Setting?.oneTimeEquip == false;
    }

    public void UnequipAll(Inventory? inventory)
    {
        for (var i = 0; i < slots.Length; i++)
            Unequip(i, inventory, i == slots.Length - 1);
    }

    /// <summary>
    /// Returns what the combatant would wear after putting on <paramref name="equip"/>, as a copy of the equipment
    /// slots. The copy is unchanged if the equipment can't be put on. If its type is <see cref="EquipSet.None"/>, the
    /// part <paramref name="partID"/> is emptied instead.
    /// </summary>
    /// <param name="partID">The equipment part; −1 for the one that <see cref="Equip"/> would choose.</param>
    public EquipPartSlot[] GetFakeEquip(int partID, EquipShortcut? equip)
    {
        var copy = Array.ConvertAll(slots, static slot => slot.GetCopy());
        if (equip is { Type: EquipSet.None })
        {
            if (partID == -1)
                partID = FindPart(part => slots[part].Available);
            if (IsAvailable(partID) && !IsPartLocked(partID) && slots[partID].GetRealPartID(partID) is var worn && slots[worn].Equipped)
                TakeOff(copy, worn);
            return copy;
        }
        if (equip?.CanEquip(owner) != true || !equip.Setting!.CheckLockedParts(partID, owner))
            return copy;
        if (partID == -1)
            partID = ChoosePart(equip.Setting);
        if (!equip.Setting.Fits(partID) || !IsRealAvailable(partID) || IsPartLocked(partID))
            return copy;
        var real = slots[partID].GetRealPartID(partID);
        foreach (var occupied in GetOccupied(copy, real, equip.Setting))
            TakeOff(copy, occupied);
        // If the combatant already wears the equipment on another equipment part, it has to be taken off there first.
        if (FindWorn(equip) is >= 0 and var place && copy[place].Equipped)
            TakeOff(copy, place);
        Place(copy, real, equip);
        return copy;
    }

    private bool IsRealAvailable(int partID) => DefinitionList.Has(slots, partID) && IsAvailable(slots[partID].GetRealPartID(partID));

    public void GetStatusChanges(StatusPreviewInformation info) => GetStatusChanges(slots, info);

    public static void GetStatusChanges(EquipPartSlot[] slots, StatusPreviewInformation info)
    {
        foreach (var slot in slots)
            slot.Equipment?.GetStatusChanges(info);
    }

    public void SetStartEffects()
    {
        foreach (var slot in slots)
            slot.Equipment?.SetStartEffects(owner);
    }

    public bool CanApplyEffect(int effectID)
    {
        foreach (var slot in slots)
            if (slot.Equipment?.CanApplyEffect(owner, effectID) == false)
                return false;
        return true;
    }

    public bool CanRemoveEffect(int effectID)
    {
        foreach (var slot in slots)
            if (slot.Equipment?.CanRemoveEffect(owner, effectID) == false)
                return false;
        return true;
    }

    public void UseAttackEffects(Combatant target)
    {
        foreach (var slot in slots)
            slot.Equipment?.Effects?.UseAttackEffects(owner, target);
    }

    public void UseDefenceEffects(Combatant target)
    {
        foreach (var slot in slots)
            slot.Equipment?.Effects?.UseDefenceEffects(owner, target);
    }

    public void GetAnimationSettings(List<AnimationSetting> list)
    {
        foreach (var slot in slots)
        {
            if (slot.Equipment?.Setting is not Weapon weapon)
                continue;
            if (weapon.ownAnimsBattle && owner.Battle.InBattle)
                list.Add(Tarv.Animations.Get(weapon.animationBattleID));
            if (weapon.ownAnims)
                list.Add(Tarv.Animations.Get(weapon.animationID));
        }
    }

    private void TellChanged() => Changed.Tell(owner, static (changed, combatant) => changed(combatant));

    public void FireChanged()
    {
        TellChanged();
        owner.FireChanged();
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("equipment", slots.Select(static slot => slot.SaveGame()).ToArray());
        data.Set("addedParts", addedParts);
        data.Set("blockedParts", blockedParts);
        data.Set("blockedViewers", blockedViewers);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        Load(data, "addedParts", addedParts);
        Load(data, "blockedParts", blockedParts);
        Load(data, "blockedViewers", blockedViewers);
        if (data == null)
            return;
        var saved = data.GetFileArray("equipment") ?? [];
        for (var i = 0; i < slots.Length && i < saved.Length; i++)
            slots[i].LoadGame(saved[i]);
        DropLostMarks();
        foreach (var slot in slots)
            slot.Equipment?.RegisterStatusChanges(owner);
        CheckViewerBlocks(false);
    }

    private void Load(DataObject? data, string key, List<int> list)
    {
        list.Clear();
        list.AddRange((data?.Get(key, Array.Empty<int>()) ?? []).Where(id => DefinitionList.Has(slots, id)));
    }

    /// <summary>Frees parts that are still marked as filled or blocked by a piece of equipment that the project no longer has.</summary>
    private void DropLostMarks()
    {
        for (var i = 0; i < slots.Length; i++)
            if (slots[i].GetRealPartID(i) is var real && real != i && !(DefinitionList.Has(slots, real) && slots[real].Equipped))
                slots[i].Equipment = null;
    }
}
