using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>The running game's record of the enemies that the player has met. While the bestiary is not used, it learns nothing.</summary>
public class BestiaryHandler : ISaveData
{
    private readonly ChangeMark changes = new();

    public event Notify? Changed { add => changes.Changed += value; remove => changes.Changed -= value; }

    public int Count => throw new NotImplementedException();

    public bool IsEmpty => Count == 0;

    public BestiaryEntry? GetEntry(int combatantID, int classID, int level, int classLevel) => throw new NotImplementedException();

    public BestiaryEntry? GetEntry(Combatant combatant) => throw new NotImplementedException();

    public bool IsKnown(int combatantID, int classID, int level, int classLevel) => throw new NotImplementedException();

    public bool IsKnown(Combatant combatant) => throw new NotImplementedException();

    public bool IsComplete(int combatantID, int classID, int level, int classLevel) => throw new NotImplementedException();

    public bool IsComplete(Combatant combatant) => throw new NotImplementedException();

    /// <summary>Adds an entry of which nothing is known.</summary>
    /// <param name="ignoreNoEntry">Also for combatants that should have none.</param>
    public void AddBlank(int combatantID, int classID, int level, int classLevel, List<int> areaIDs, bool ignoreNoEntry) => Learn();

    public void AddBlank(Combatant combatant, List<int> areaIDs, bool ignoreNoEntry) => Learn();

    public void SetComplete(int combatantID, int classID, int level, int classLevel, List<int> areaIDs, bool ignoreNotScanable, bool ignoreNoEntry) => Learn();

    public void SetComplete(Combatant combatant, List<int> areaIDs, bool ignoreNotScanable, bool ignoreNoEntry) => Learn();

    public void Remove(int combatantID, int classID, int level, int classLevel) => throw new NotImplementedException();

    public void Remove(Combatant combatant) => throw new NotImplementedException();

    private static void Learn()
    {
        if (Tarv.GameSettings.bestiary.useBestiary)
            throw new NotImplementedException();
    }

    // What the player learns by what happens in battle

    public void Encounter(Combatant combatant) => Learn();

    public void Attack(Combatant combatant) => Learn();

    public void AttackedBy(Combatant combatant) => Learn();

    public void Killed(Combatant combatant) => Learn();

    public void SetAttackAttribute(Combatant combatant, int attributeID, int subAttributeID) => Learn();

    public void SetDefenceAttribute(Combatant combatant, int attributeID, int subAttributeID) => Learn();

    // What menus list. With checkParent an entry of a sub type counts as one of its type.

    public List<BestiaryEntry> GetEntriesByArea(int areaID) => throw new NotImplementedException();

    public List<BestiaryEntry> GetEntriesByType(bool checkParent, int typeID) => throw new NotImplementedException();

    public List<int> GetCombatantTypes(int parentType) => throw new NotImplementedException();

    public List<int> GetAreaTypes(int parentType) => throw new NotImplementedException();

    public List<int> GetAreas() => throw new NotImplementedException();

    public List<Area> GetAreasByType(bool checkParent, int typeID) => throw new NotImplementedException();

    public bool HasCombatantType(bool checkParent, int typeID, bool checkNewContent) => throw new NotImplementedException();

    public bool HasAreaType(bool checkParent, int typeID, bool checkNewContent) => throw new NotImplementedException();

    public bool HasNewCombatantTypes(bool checkParent, List<int> types) => throw new NotImplementedException();

    public bool HasNewAreaTypes(bool checkParent, List<int> types) => throw new NotImplementedException();

    public bool HasNewArea(int areaID) => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    /// <param name="fireChanged">Displays are told with the next <see cref="FireChanged"/>; false also takes back an earlier wish.</param>
    public void MarkDataChanged(bool fireChanged) => changes.Mark(fireChanged);

    public void CheckDataChanged() => changes.Check();

    /// <summary>Tells displays of a change, if there was one.</summary>
    public void FireChanged() => changes.Fire();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
