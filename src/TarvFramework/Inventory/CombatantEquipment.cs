using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>One part of a combatant: empty, holding a piece, blocked by one elsewhere, or taken by one of several parts.</summary>
public class EquipPartSlot : ISaveData
{
    private EquipShortcut? equipment;

    /// <summary>The part whose piece blocks this one; −1 for none.</summary>
    private int blocked = -1;

    /// <summary>The part that holds the piece which takes this one too; −1 for none.</summary>
    private int linked = -1;

    public EquipShortcut? Equipment
    {
        get => equipment;
        set => (equipment, blocked, linked) = (value, -1, -1);
    }

    public bool Equipped => equipment != null;

    /// <summary>The combatant may use the part now.</summary>
    public bool Available { get; set; }

    /// <summary>Events forbid any change.</summary>
    public bool Locked { get; set; }

    /// <summary>The piece is shown on the combatant.</summary>
    public bool DisplayViewer { get; set; } = true;

    public bool IsBlocked => blocked != -1;

    public bool IsLinked => linked != -1;

    public void SetBlockedBy(int partID) => (equipment, blocked, linked) = (null, partID, -1);

    public void SetLinkedTo(int partID) => (equipment, blocked, linked) = (null, -1, partID);

    /// <summary>The part whose piece occupies this one.</summary>
    public int GetRealPartID(int partID) => IsBlocked ? blocked : IsLinked ? linked : partID;

    public EquipPartSlot GetCopy() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

/// <summary>What a combatant wears, and where.</summary>
public class CombatantEquipment : ISaveData
{
    private readonly Combatant owner;
    private readonly EquipPartSlot[] slots = PerEntry.New<EquipPartSlot>(TarvDataType.EquipmentPart);

    // What events and items have given and taken.
    private readonly List<int> addedParts = [];
    private readonly List<int> blockedParts = [];
    private readonly List<int> blockedViewers = [];

    public CombatantEquipment(Combatant owner) => this.owner = owner;

    /// <summary>Told after each change.</summary>
    public event CombatantChanged? Changed;

    /// <summary>By the part's index.</summary>
    public EquipPartSlot this[int partID] => slots[partID];

    /// <summary>What the combatant may wear: its own settings, or those of its class.</summary>
    public AvailableEquipment Settings =>
        OwnOrDefault.Of(owner.Setting.ownEquipment, owner.Setting.equipment, Tarv.Classes.Get(owner.ClassID).equipment);

    /// <summary>Puts one of a stack on.</summary>
    /// <param name="partID">−1 chooses one.</param>
    /// <param name="inventory">Where the piece comes from and what it replaces goes; none for neither.</param>
    /// <param name="reset">Brings the combatant's status up to date.</param>
    public bool Equip(
        int partID, EquipShortcut equip, Inventory? inventory, bool keepUnequipped,
        bool reset) => throw new NotImplementedException();

    public void Unequip(int partID, Inventory? inventory, bool reset, bool force = false) => throw new NotImplementedException();

    public void Unequip(EquipShortcut equip, Inventory? inventory) => throw new NotImplementedException();

    public void UnequipAll(Inventory? inventory) => throw new NotImplementedException();

    /// <summary>Finds out anew which parts the combatant has, and takes off what is worn where it has none any more.</summary>
    public void CheckAvailableParts(bool reset)
    {
        var parts = GetParts();
        var changed = false;
        for (var i = 0; i < slots.Length; i++)
        {
            if (slots[i].Available == parts[i])
                continue;
            if (!parts[i] && slots[i].Equipped)
                Unequip(i, owner.Inventory, false);
            slots[i].Available = parts[i];
            changed = true;
        }
        if (!changed)
            return;
        FireChanged();
        if (reset)
            owner.MarkResetStatus();
    }

    /// <summary>Everything that gives parts comes before everything that takes some.</summary>
    private bool[] GetParts()
    {
        var parts = PerEntry.Of(TarvDataType.EquipmentPart, false);
        var ofSettings = Settings.equipPart;
        Array.Copy(ofSettings, parts, Math.Min(ofSettings.Length, parts.Length));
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

    public void CheckViewerBlocks(bool notify) => throw new NotImplementedException();

    public bool CanEquip(EquipType equipType, bool[] parts) => throw new NotImplementedException();

    public bool IsPartLocked(int partID) => DefinitionList.Has(slots, partID) && slots[slots[partID].GetRealPartID(partID)].Locked;

    public bool IsEquipped(EquipSet equipSet, int id, int level) => Array.Exists(slots, slot =>
        slot is { Available: true, Equipment: { } piece } && piece.Type == equipSet && piece.ID == id && piece.Level >= level);

    public bool IsTypeEquipped(EquipSet equipSet, int typeID) => Array.Exists(slots, slot =>
        slot is { Available: true, Equipment: { } piece } && piece.Type == equipSet && piece.TypeID == typeID);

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
    }

    // What events and items give and take.

    public void AddEquipmentPart(int id) => Add(addedParts, id);

    public void RemoveEquipmentPart(int id) => Remove(addedParts, id);

    public void AddBlockedEquipmentPart(int id) => Add(blockedParts, id);

    public void RemoveBlockedEquipmentPart(int id) => Remove(blockedParts, id);

    private void Add(List<int> parts, int id)
    {
        if (parts.Contains(id))
            return;
        parts.Add(id);
        CheckAvailableParts(true);
    }

    private void Remove(List<int> parts, int id)
    {
        if (parts.Remove(id))
            CheckAvailableParts(true);
    }

    public void AddBlockedViewer(int id) => throw new NotImplementedException();

    public void RemoveBlockedViewer(int id) => throw new NotImplementedException();

    public void GetStatusChanges(StatusPreviewInformation info) => GetStatusChanges(slots, info);

    public static void GetStatusChanges(EquipPartSlot[] slots, StatusPreviewInformation info)
    {
        foreach (var slot in slots)
            slot.Equipment?.GetStatusChanges(info);
    }

    /// <summary>The parts as they would be with the piece, for previews; none takes off what is there.</summary>
    public EquipPartSlot[] GetFakeEquip(int partID, EquipShortcut? equip) => throw new NotImplementedException();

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
            slot.Equipment?.GetEquipmentLevel()?.autoEffects.UseAttackEffects(owner, target);
    }

    public void UseDefenceEffects(Combatant target)
    {
        foreach (var slot in slots)
            slot.Equipment?.GetEquipmentLevel()?.autoEffects.UseDefenceEffects(owner, target);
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

    public void FireChanged()
    {
        Changed.Tell(owner, static (changed, combatant) => changed(combatant));
        owner.FireChanged();
    }

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

/// <summary>Names a piece of equipment to hand out.</summary>
public class EquipGain : BaseData
{
    /// <summary>None gives nothing.</summary>
    public EquipSet type;
    [TarvEditorInfo(TarvDataType.Weapon, itemFieldName = nameof(type))] public int equipID;

    /// <summary>Counted from 1.</summary>
    public int level = 1;
}

/// <summary>What a new combatant of these levels wears.</summary>
public class StartEquipment : BaseData
{
    public int startLevel = 1;
    public int maxLevel = 10;

    /// <summary>One for each part.</summary>
    [TarvEditorArray(TarvDataType.EquipmentPart)] public EquipGain[] equipment = PerEntry.New<EquipGain>(TarvDataType.EquipmentPart);

    public bool InLevelRange(int lvl) => startLevel <= lvl && lvl <= maxLevel;

    /// <returns>Whether the entry applied.</returns>
    public bool EquipOn(Combatant combatant) => throw new NotImplementedException();
}
