using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

/// <summary>
/// The running game's bestiary, which records what the player knows about enemies. Nothing is added if the game settings turn it off.
/// </summary>
public class BestiaryHandler : ISaveData
{
    private readonly ChangeMark changes = new();

    /// <summary>All entries, in the order in which they were added.</summary>
    private readonly OrderedDictionary<BestiaryKey, BestiaryEntry> information = [];

    public event Notify? Changed { add => changes.Changed += value; remove => changes.Changed -= value; }

    private static bool IsUsed => Tarv.GameSettings.bestiary.useBestiary;

    public int Count => information.Count;

    public bool IsEmpty => Count == 0;

    public BestiaryEntry? GetEntry(int combatantID, int classID, int level, int classLevel) =>
        information.GetValueOrDefault(BestiaryKey.Of(combatantID, classID, level, classLevel));

    public BestiaryEntry? GetEntry(Combatant combatant) => information.GetValueOrDefault(BestiaryKey.Of(combatant));

    public bool IsKnown(int combatantID, int classID, int level, int classLevel) => GetEntry(combatantID, classID, level, classLevel) != null;

    public bool IsKnown(Combatant combatant) => GetEntry(combatant) != null;

    public bool IsComplete(int combatantID, int classID, int level, int classLevel) =>
        GetEntry(combatantID, classID, level, classLevel) is { IsComplete: true };

    public bool IsComplete(Combatant combatant) => GetEntry(combatant) is { IsComplete: true };

    #region Adding and removing

    /// <summary>Adds an entry in which everything is still unknown. Does nothing if the entry already exists.</summary>
    /// <param name="ignoreNoEntry">Whether to add the entry even if <see cref="CombatantSetting.noBestiaryEntry"/> forbids it.</param>
    public void AddBlank(int combatantID, int classID, int level, int classLevel, List<int> areaIDs, bool ignoreNoEntry = false) =>
        AddBlank(BestiaryKey.Of(combatantID, classID, level, classLevel), Tarv.Combatants.Get(combatantID), areaIDs, ignoreNoEntry);

    public void AddBlank(Combatant combatant, List<int> areaIDs, bool ignoreNoEntry = false) =>
        AddBlank(BestiaryKey.Of(combatant), combatant.Setting, areaIDs, ignoreNoEntry);

    private void AddBlank(BestiaryKey key, CombatantSetting setting, List<int> areaIDs, bool ignoreNoEntry)
    {
        if (!IsUsed || setting.noBestiaryEntry && !ignoreNoEntry || information.ContainsKey(key))
            return;
        var entry = GetOrAdd(key);
        entry.AreaIDs.AddRange(areaIDs);
        entry.NewAreaIDs.AddRange(areaIDs);
        changes.Mark();
    }

    /// <summary>Adds a complete entry, or completes the one that exists.</summary>
    /// <param name="ignoreNotScanable">Whether to complete the entry even if the combatant can't be scanned.
    /// Otherwise such a combatant only gets a blank entry.</param>
    public void SetComplete(int combatantID, int classID, int level, int classLevel, List<int> areaIDs, bool ignoreNotScanable = false, bool ignoreNoEntry = false) =>
        SetComplete(BestiaryKey.Of(combatantID, classID, level, classLevel), Tarv.Combatants.Get(combatantID), areaIDs, ignoreNotScanable, ignoreNoEntry);

    public void SetComplete(Combatant combatant, List<int> areaIDs, bool ignoreNotScanable = false, bool ignoreNoEntry = false) =>
        SetComplete(BestiaryKey.Of(combatant), combatant.Setting, areaIDs, ignoreNotScanable, ignoreNoEntry);

    private void SetComplete(BestiaryKey key, CombatantSetting setting, List<int> areaIDs, bool ignoreNotScanable, bool ignoreNoEntry)
    {
        if (setting.notScanable && !ignoreNotScanable)
        {
            AddBlank(key, setting, areaIDs, ignoreNoEntry);
            return;
        }
        if (!IsUsed || setting.noBestiaryEntry && !ignoreNoEntry)
            return;
        var entry = GetOrAdd(key);
        foreach (var area in areaIDs)
            AddArea(entry, area);
        entry.StatusChanged |= !entry.IsComplete;
        entry.IsComplete = true;
        changes.Mark();
    }

    private BestiaryEntry GetOrAdd(BestiaryKey key)
    {
        if (information.TryGetValue(key, out var entry))
            return entry;
        information[key] = entry = new(key) { StatusChanged = true };
        MarkNewContent.Bestiary.MarkFirstAdd(entry);
        return entry;
    }

    /// <returns>False if the area was already known.</returns>
    private static bool AddArea(BestiaryEntry entry, int area)
    {
        if (entry.AreaIDs.Contains(area))
            return false;
        entry.AreaIDs.Add(area);
        entry.NewAreaIDs.Add(area);
        return true;
    }

    public void Remove(int combatantID, int classID, int level, int classLevel) => Remove(BestiaryKey.Of(combatantID, classID, level, classLevel));

    public void Remove(Combatant combatant) => Remove(BestiaryKey.Of(combatant));

    private void Remove(BestiaryKey key)
    {
        if (IsUsed && information.Remove(key))
            changes.Mark();
    }

    #endregion

    #region Learning in battle

    /// <summary>Returns whether the player can learn something about the combatant in battle. This is possible only for enemies.</summary>
    private static bool LearnsOf(Combatant combatant) =>
        IsUsed && !combatant.Setting.noBestiaryEntry && Tarv.Game.ActiveGroup.Leader is { } leader && combatant.IsEnemy(leader);

    public void Encounter(Combatant combatant)
    {
        if (!LearnsOf(combatant))
            return;
        // Learn must come before GetEntry, because Learn adds the entry if the enemy is new.
        Learn(combatant, BestiaryLearnType.Encounter);
        if (GetEntry(combatant) is { } entry && AddArea(entry, Tarv.Game.AreaID))
            MarkNewContent.Bestiary.MarkEachAdd(entry);
        changes.Mark();
    }

    public void Attack(Combatant combatant) => Learn(combatant, BestiaryLearnType.Attack);

    public void AttackedBy(Combatant combatant) => Learn(combatant, BestiaryLearnType.AttackedBy);

    public void Killed(Combatant combatant) => Learn(combatant, BestiaryLearnType.Death);

    private void Learn(Combatant combatant, BestiaryLearnType occasion)
    {
        if (FindIncomplete(combatant) is { } entry)
            Learnt(entry, !combatant.Setting.notScanable && entry.Status!.Learn(occasion));
    }

    /// <summary>
    /// Adds to the bestiary how strongly attacks with a sub-attribute, such as "Fire" of the attribute "Element", affect the combatant.
    /// Called when the player's side has attacked the combatant with this sub-attribute.
    /// </summary>
    public void SetAttackAttribute(Combatant combatant, int attributeID, int subAttributeID)
    {
        if (Tarv.GameSettings.bestiary.attackAttributes == BestiaryLearnType.Attack && FindIncomplete(combatant) is { } entry)
            Learnt(entry, !combatant.Setting.notScanable && entry.Status!.SetAttackAttribute(attributeID, subAttributeID, true));
    }

    /// <summary>
    /// Adds to the bestiary how strongly the combatant's attacks affect targets with a sub-attribute, such as "Water" of the attribute
    /// "Element". Called when the combatant has attacked a member of the player's side who has this sub-attribute.
    /// </summary>
    public void SetDefenceAttribute(Combatant combatant, int attributeID, int subAttributeID)
    {
        if (Tarv.GameSettings.bestiary.defenceAttributes == BestiaryLearnType.AttackedBy && FindIncomplete(combatant) is { } entry)
            Learnt(entry, !combatant.Setting.notScanable && entry.Status!.SetDefenceAttribute(attributeID, subAttributeID, true));
    }

    /// <summary>
    /// Returns the enemy's entry, and adds it if necessary. Returns null if the entry is complete already, or if
    /// the bestiary has no entries for such combatants.
    /// </summary>
    private BestiaryEntry? FindIncomplete(Combatant combatant) =>
        LearnsOf(combatant) && GetOrAdd(BestiaryKey.Of(combatant)) is { IsComplete: false } entry ? entry : null;

    private void Learnt(BestiaryEntry entry, bool isNews)
    {
        if (isNews)
        {
            entry.StatusChanged = true;
            MarkNewContent.Bestiary.MarkEachChange(entry);
        }
        entry.CheckComplete();
        changes.Mark();
    }

    #endregion

    #region Lists for menus. With checkParent, entries of subtypes count too

    /// <param name="areaID">The area where the enemies were met; −1 for all entries.</param>
    public List<BestiaryEntry> GetEntriesByArea(int areaID)
    {
        List<BestiaryEntry> found = [];
        GetEntriesByArea(areaID, found);
        return found;
    }

    public void GetEntriesByArea(int areaID, List<BestiaryEntry> list)
    {
        foreach (var entry in information.Values)
            if (areaID == -1 || entry.AreaIDs.Contains(areaID))
                list.Add(entry);
    }

    /// <param name="checkParent">Whether to include combatants of the subtypes of <paramref name="typeID"/>.</param>
    /// <param name="typeID">The type of the combatants; −1 for all entries.</param>
    public List<BestiaryEntry> GetEntriesByType(bool checkParent, int typeID)
    {
        List<BestiaryEntry> found = [];
        GetEntriesByType(checkParent, typeID, found);
        return found;
    }

    public void GetEntriesByType(bool checkParent, int typeID, List<BestiaryEntry> list)
    {
        foreach (var entry in information.Values)
            if (typeID == -1 || IsOfType(Tarv.CombatantTypes.Get(entry.TypeID), entry.TypeID, checkParent, typeID))
                list.Add(entry);
    }

    private static bool IsOfType(BaseTreeType type, int id, bool checkParent, int wanted) => id == wanted || checkParent && type.IsSubTypeOf(wanted);

    /// <summary>Returns the indexes of the combatant types that a menu of the bestiary lists.</summary>
    /// <param name="parentType">The type whose subtypes the menu lists; −1 for the top level, −2 to list the types of all levels.</param>
    public List<int> GetCombatantTypes(int parentType)
    {
        List<int> found = [];
        foreach (var entry in information.Values)
            Tarv.CombatantTypes.Get(entry.TypeID).AddTypeToList(parentType, found);
        return found;
    }

    public List<int> GetAreaTypes(int parentType)
    {
        List<int> found = [];
        foreach (var id in GetAreas())
            Tarv.AreaTypes.Get(Tarv.Areas.Get(id).typeID).AddTypeToList(parentType, found);
        return found;
    }

    /// <summary>
    /// Returns the indexes of the areas in which the player has met enemies, without duplicates. Leaves out −1, which
    /// entries contain for enemies who were met outside all areas.
    /// </summary>
    public List<int> GetAreas() => [.. information.Values.SelectMany(static entry => entry.AreaIDs).Where(static area => area != -1).Distinct()];

    /// <param name="checkParent">Whether to include areas of the subtypes of <paramref name="typeID"/>.</param>
    /// <param name="typeID">The type of the areas; −1 for all.</param>
    public List<Area> GetAreasByType(bool checkParent, int typeID)
    {
        List<Area> found = [];
        GetAreasByType(checkParent, typeID, found);
        return found;
    }

    public void GetAreasByType(bool checkParent, int typeID, List<Area> list)
    {
        foreach (var id in GetAreas())
            if (typeID == -1 || IsAreaOfType(id, checkParent, typeID))
                list.Add(Tarv.Areas.Get(id));
    }

    private static bool IsAreaOfType(int area, bool checkParent, int wanted) =>
        Tarv.Areas.Get(area).typeID is var type && IsOfType(Tarv.AreaTypes.Get(type), type, checkParent, wanted);

    public bool HasCombatantType(bool checkParent, int typeID, bool checkNewContent = false) => information.Values.Any(entry =>
        (entry.HasNews || !checkNewContent) && IsOfType(Tarv.CombatantTypes.Get(entry.TypeID), entry.TypeID, checkParent, typeID));

    public bool HasAreaType(bool checkParent, int typeID, bool checkNewContent = false) =>
        GetAreas().Exists(area => (HasNewArea(area) || !checkNewContent) && IsAreaOfType(area, checkParent, typeID));

    /// <summary>Returns whether any enemy is marked as new in this area.</summary>
    public bool HasNewArea(int areaID) => information.Values.Any(entry => entry.IsNewIn(areaID));

    #endregion

    public void Clear()
    {
        information.Clear();
        changes.Mark();
    }

    /// <summary>Makes the next <see cref="FireChanged"/> raise <see cref="Changed"/>.</summary>
    public void MarkDataChanged() => changes.Mark();

    /// <summary>Raises <see cref="Changed"/> if a notification is due.</summary>
    public void FireChanged() => changes.Fire();

    public DataObject SaveGame()
    {
        var data = new DataObject();
        foreach (var (key, entry) in information)
            data.Set($"{key}", entry.SaveGame());
        return data;
    }

    /// <summary>
    /// Replaces all entries with the saved ones. Entries whose combatant or class no longer exists are left out. If
    /// <see cref="BestiarySettings.separation"/> has changed since the game was saved, no entries are loaded.
    /// </summary>
    public void LoadGame(DataObject? data)
    {
        Clear();
        foreach (var (name, saved) in data?.GetData<DataObject>() ?? [])
        {
            if (BestiaryKey.Read(name) is not { } key || key.CombatantID >= Tarv.Combatants.Count)
                continue;
            var entry = new BestiaryEntry(key);
            if (entry.ClassID < 0 || entry.ClassID >= Tarv.Classes.Count)
                continue;
            entry.LoadGame(saved);
            information[key] = entry;
        }
    }
}
