using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class BestiaryEntry : ISaveData, IContent, IContentSimple, IMarkNewContent
{
    public int ID => throw new NotImplementedException();

    public int ClassID => throw new NotImplementedException();

    public int Level => throw new NotImplementedException();

    public int ClassLevel => throw new NotImplementedException();

    public bool IsComplete => throw new NotImplementedException();

    public bool IsNewContent { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void UnmarkID(int id) => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class BestiaryHandler : ISaveData
{
    public BaseData GetEntry(int index) => throw new NotImplementedException();

    public bool IsKnown(int[] ids) => throw new NotImplementedException();

    public bool IsComplete(int[] ids) => throw new NotImplementedException();

    public int Count => throw new NotImplementedException();

    public bool IsEmpty => throw new NotImplementedException();

    public void AddBlank(int[] ids, List<int> areaIDs, bool ignoreNoEntry) => throw new NotImplementedException();

    public void SetComplete(int[] ids, List<int> areaIDs, bool ignoreNotScanable, bool ignoreNoEntry) => throw new NotImplementedException();

    public void Remove(ScenePart part) => throw new NotImplementedException();

    public void Encounter(Combatant combatant) => throw new NotImplementedException();

    public void Attack(Combatant combatant) => throw new NotImplementedException();

    public void AttackedBy(Combatant combatant) => throw new NotImplementedException();

    public void Killed(Combatant combatant) => throw new NotImplementedException();

    public void SetAttackAttribute(Combatant combatant, int attributeID, int subAttributeID) => throw new NotImplementedException();

    public void SetDefenceAttribute(Combatant combatant, int attributeID, int subAttributeID) => throw new NotImplementedException();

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

    public void Changed(PlayerChanged playerChanged) => throw new NotImplementedException();

    public void FireChanged() => throw new NotImplementedException();

    public bool MarkDataChanged(bool fireChanged) => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}

public class BestiaryLearnSetting : BaseData
{
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;
    [TarvEditorInfo(TarvDataType.Class)] public int classID;
    public int level = 1;
    public int classLevel = 1;

    public void Add(bool complete, List<int> areaIDs, bool ignoreNotScanable, bool ignoreNoEntry) => throw new NotImplementedException();

    public void Remove() => throw new NotImplementedException();

    public bool IsKnown() => throw new NotImplementedException();

    public bool IsComplete() => throw new NotImplementedException();
}
