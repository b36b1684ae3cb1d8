using System.Collections.Generic;
using System.Globalization;

namespace TarvFramework;

/// <summary>
/// Identifies an entry of the bestiary. If the game settings don't separate entries by class and level, only the combatant counts, and
/// the other numbers are 0.
/// </summary>
internal readonly record struct BestiaryKey(int CombatantID, int ClassID, int Level, int ClassLevel)
{
    private static bool IsSeparated => Tarv.GameSettings.bestiary.separation;

    public static BestiaryKey Of(int combatantID, int classID, int level, int classLevel) =>
        IsSeparated ? new(combatantID, classID, level, classLevel) : new(combatantID, 0, 0, 0);

    public static BestiaryKey Of(Combatant combatant) => Of(combatant.ID, combatant.ClassID, combatant.Level, combatant.ClassLevel);

    /// <summary>
    /// Reads a key from a saved game. Returns null if the key is invalid, or if
    /// <see cref="BestiarySettings.separation"/> has changed since the game was saved.
    /// </summary>
    public static BestiaryKey? Read(string name)
    {
        var parts = name.Split('-');
        if (parts.Length != (IsSeparated ? 4 : 1))
            return null;
        var numbers = new int[4];
        for (var i = 0; i < parts.Length; i++)
            if (!int.TryParse(parts[i], NumberStyles.None, CultureInfo.InvariantCulture, out numbers[i]))
                return null;
        return new(numbers[0], numbers[1], numbers[2], numbers[3]);
    }

    public override string ToString() => IsSeparated ? $"{CombatantID}-{ClassID}-{Level}-{ClassLevel}" : $"{CombatantID}";
}

/// <summary>The player's knowledge about one kind of enemy.</summary>
public class BestiaryEntry : MarkedContent, ISaveData
{
    private bool isNewContent;

    internal BestiaryEntry(BestiaryKey key)
    {
        (ID, ClassID, Level, ClassLevel) = key;
        if (!Tarv.GameSettings.bestiary.separation)
            (ClassID, Level, ClassLevel) = (Setting.startClassID, Setting.startLevel, Setting.startClassLevel);
    }

    /// <summary>The index of the combatant's definition.</summary>
    public override int ID { get; }

    public int ClassID { get; }

    public int Level { get; }

    public int ClassLevel { get; }

    /// <summary>The indexes of the areas where this kind of enemy lives, as far as the player knows.</summary>
    internal List<int> AreaIDs { get; } = [];

    /// <summary>The areas in <see cref="AreaIDs"/> that the player hasn't looked at in the bestiary yet.</summary>
    internal List<int> NewAreaIDs { get; } = [];

    /// <summary>Whether the entry is new, or contains more than when the player last looked at it.</summary>
    internal bool StatusChanged { get; set; }

    /// <summary>What the player knows about the enemy so far; null if the player knows everything.</summary>
    public BestiaryStatus? Status { get; private set; } = new();

    private CombatantSetting Setting => Tarv.Combatants.Get(ID);

    protected override IContent Shown => Setting;

    public bool IsComplete
    {
        get => Status == null;
        set
        {
            if (value == IsComplete)
                return;
            Status = value ? null : new();
            MarkNewContent.Bestiary.MarkEachChange(this);
        }
    }

    /// <summary>Marks the entry as complete if nothing is unknown any more.</summary>
    public void CheckComplete() => IsComplete |= Status?.IsComplete() == true;

    /// <summary>
    /// Whether the entry is marked as new. This can't be set to false while <see cref="NewAreaIDs"/> contains any area.
    /// </summary>
    public override bool IsNewContent
    {
        get => isNewContent;
        set
        {
            if (value == isNewContent)
                return;
            StatusChanged &= value;
            isNewContent = value || NewAreaIDs.Count > 0;
        }
    }

    /// <summary>Whether the entry is marked as new in a list of all entries, where its areas don't count.</summary>
    internal bool HasNews => IsNewContent && StatusChanged;

    /// <summary>Returns whether the entry is marked as new in the list of an area.</summary>
    internal bool IsNewIn(int areaID) => IsNewContent && NewAreaIDs.Contains(areaID);

    /// <param name="id">The index of the area that is no longer new; −1 for all areas.</param>
    public override void UnmarkID(int id)
    {
        if (id == -1)
            NewAreaIDs.Clear();
        else
            NewAreaIDs.RemoveAll(area => area == id);
        StatusChanged = false;
    }

    /// <summary>
    /// Creates a combatant with the entry's level and class. Returns null if the project no longer has the combatant's definition.
    /// </summary>
    public Combatant? GetCombatant()
    {
        if (Tarv.Combatants.Create(ID, null) is not { } combatant)
            return null;
        combatant.Init(Level, ClassLevel, ClassID);
        combatant.Bestiary = this;
        return combatant;
    }

    /// <summary>Returns the combatant's class. Texts about a bestiary entry show this class as the entry's type.</summary>
    public override IContentSimple? GetTypeContent() => Tarv.Classes.Get(ClassID);

    public DataObject SaveGame()
    {
        var data = new DataObject();
        if (AreaIDs.Count > 0)
            data.Set("areaIDs", AreaIDs);
        if (NewAreaIDs.Count > 0)
            data.Set("newAreaIDs", NewAreaIDs);
        if (Status != null)
            data.Set("status", Status.SaveGame());
        else
            data.Set("complete", true);
        data.Set("isNewContent", isNewContent);
        data.Set("statusChanged", StatusChanged);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        AreaIDs.Clear();
        NewAreaIDs.Clear();
        AreaIDs.AddRange(data?.Get<int>("areaIDs", []) ?? []);
        NewAreaIDs.AddRange(data?.Get<int>("newAreaIDs", []) ?? []);
        (isNewContent, StatusChanged) = (data?.Get("isNewContent", false) == true, data?.Get("statusChanged", false) == true);
        Status = data?.Get("complete", false) == true ? null : new(data?.GetFile("status"));
    }
}

/// <summary>Settings that choose a bestiary entry, for example in an event step.</summary>
public class BestiaryLearnSetting : BaseData
{
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;

    /// <summary>The class that the entry is for; used only if the bestiary separates entries by class and level.</summary>
    [TarvEditorInfo(TarvDataType.Class)] public int classID;

    /// <summary>The level that the entry is for; used only if the bestiary separates entries by class and level.</summary>
    public int level = 1;

    /// <summary>The class level that the entry is for; used only if the bestiary separates entries by class and level.</summary>
    public int classLevel = 1;

    public BestiaryEntry? Get() => Tarv.Game.Bestiary.GetEntry(combatantID, classID, level, classLevel);

    /// <param name="complete">Whether the player learns everything about the combatant. Otherwise this only adds a
    /// blank entry for a combatant who has none yet.</param>
    public void Add(bool complete, List<int> areaIDs, bool ignoreNotScanable, bool ignoreNoEntry)
    {
        if (complete)
            Tarv.Game.Bestiary.SetComplete(combatantID, classID, level, classLevel, areaIDs, ignoreNotScanable, ignoreNoEntry);
        else
            Tarv.Game.Bestiary.AddBlank(combatantID, classID, level, classLevel, areaIDs, ignoreNoEntry);
    }

    public void Remove() => Tarv.Game.Bestiary.Remove(combatantID, classID, level, classLevel);

    public bool IsKnown() => Tarv.Game.Bestiary.IsKnown(combatantID, classID, level, classLevel);

    public bool IsComplete() => Tarv.Game.Bestiary.IsComplete(combatantID, classID, level, classLevel);
}
