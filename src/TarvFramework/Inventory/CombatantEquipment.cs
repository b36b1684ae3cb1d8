using System;

namespace TarvFramework;

public class EquipPartSlot : ISaveData
{
    public EquipShortcut? equipment;
    public int blocked = -1;
    public int linked = -1;
    public bool available;
    public bool locked;
    public bool displayViewer = true;

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public class CombatantEquipment : ISaveData
{
    public CombatantEquipment(Combatant owner) => throw new NotImplementedException();

    public void Unequip(int partID, Inventory inventory, bool reset, bool force) => throw new NotImplementedException();

    public void Unequip(int partID, Inventory inventory, bool reset) => throw new NotImplementedException();

    public void Unequip(EquipShortcut equip, Inventory inventory) => throw new NotImplementedException();

    public void UnequipAll(Inventory inventory) => throw new NotImplementedException();

    public bool IsPartLocked(int partID) => throw new NotImplementedException();

    public void AddEquipmentPart(int id) => throw new NotImplementedException();

    public void RemoveEquipmentPart(int id) => throw new NotImplementedException();

    public void AddBlockedEquipmentPart(int id) => throw new NotImplementedException();

    public void RemoveBlockedEquipmentPart(int id) => throw new NotImplementedException();

    public void AddBlockedViewer(int id) => throw new NotImplementedException();

    public void RemoveBlockedViewer(int id) => throw new NotImplementedException();

    public void SetStartEffects() => throw new NotImplementedException();

    public bool CanApplyEffect(int effectID) => throw new NotImplementedException();

    public bool CanRemoveEffect(int effectID) => throw new NotImplementedException();

    public void UseAttackEffects(Combatant target) => throw new NotImplementedException();

    public void UseDefenceEffects(Combatant target) => throw new NotImplementedException();

    public void FireChanged() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}

public class StartEquipment : BaseData
{
    public int startLevel = 1;
    public int maxLevel = 10;
    public EquipGain[] equipment = []; // TODO starts as: one new `EquipGain` per part (set `None`, equipment ID 0, level 1)
}
