using System;
using System.Collections.Generic;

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
    public CombatantEquipment(Combatant owner) => throw new NotImplementedException();

    /// <summary>Told after each change.</summary>
    public event CombatantChanged? Changed { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>By the part's index.</summary>
    public EquipPartSlot this[int partID] => throw new NotImplementedException();

    public AvailableEquipment Settings => throw new NotImplementedException();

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

    public void CheckAvailableParts(bool reset) => throw new NotImplementedException();

    public void CheckViewerBlocks(bool notify) => throw new NotImplementedException();

    public bool CanEquip(EquipType equipType, bool[] parts) => throw new NotImplementedException();

    public bool IsPartLocked(int partID) => throw new NotImplementedException();

    public bool IsEquipped(EquipSet equipSet, int id, int level) => throw new NotImplementedException();

    public bool IsTypeEquipped(EquipSet equipSet, int typeID) => throw new NotImplementedException();

    public List<int> GetAvailableParts() => throw new NotImplementedException();

    public void LockAll(bool lockParts) => throw new NotImplementedException();

    // What events and items give and take.

    public void AddEquipmentPart(int id) => throw new NotImplementedException();

    public void RemoveEquipmentPart(int id) => throw new NotImplementedException();

    public void AddBlockedEquipmentPart(int id) => throw new NotImplementedException();

    public void RemoveBlockedEquipmentPart(int id) => throw new NotImplementedException();

    public void AddBlockedViewer(int id) => throw new NotImplementedException();

    public void RemoveBlockedViewer(int id) => throw new NotImplementedException();

    public void GetStatusChanges(StatusPreviewInformation info) => throw new NotImplementedException();

    public static void GetStatusChanges(EquipPartSlot[] slots, StatusPreviewInformation info) => throw new NotImplementedException();

    /// <summary>The parts as they would be with the piece, for previews; none takes off what is there.</summary>
    public EquipPartSlot[] GetFakeEquip(int partID, EquipShortcut? equip) => throw new NotImplementedException();

    public void SetStartEffects() => throw new NotImplementedException();

    public bool CanApplyEffect(int effectID) => throw new NotImplementedException();

    public bool CanRemoveEffect(int effectID) => throw new NotImplementedException();

    public void UseAttackEffects(Combatant target) => throw new NotImplementedException();

    public void UseDefenceEffects(Combatant target) => throw new NotImplementedException();

    public void GetAnimationSettings(List<AnimationSetting> list) => throw new NotImplementedException();

    public void FireChanged() => throw new NotImplementedException();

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
