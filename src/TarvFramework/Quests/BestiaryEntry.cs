using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>One kind of enemy in the player's bestiary.</summary>
public class BestiaryEntry : ISaveData, IContent, IMarkNewContent
{
    public BestiaryEntry(string key) => throw new NotImplementedException();

    public BestiaryEntry(string key, DataObject data) => throw new NotImplementedException();

    /// <summary>The combatant definition; −1 where the entry's key names none.</summary>
    public int ID { get; private set; } = -1;

    public int ClassID { get; private set; }

    public int Level { get; private set; } = 1;

    public int ClassLevel { get; private set; } = 1;

    /// <summary>What is known so far; none when everything is.</summary>
    public BestiaryStatus? Status { get; private set; } = new();

    public bool IsComplete { get => Status == null; set => throw new NotImplementedException(); }

    /// <summary>Completes the entry when nothing is unknown any more.</summary>
    public void CheckComplete() => throw new NotImplementedException();

    public bool IsNewContent { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void UnmarkID(int id) => throw new NotImplementedException();

    /// <summary>A combatant made to be shown, or none where the definition is gone.</summary>
    public Combatant? GetCombatant() => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    /// <summary>The class, not the combatant's type.</summary>
    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

/// <summary>Names an entry in the project's data.</summary>
public class BestiaryLearnSetting : BaseData
{
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;

    // These count only where the bestiary keeps entries apart by them.
    [TarvEditorInfo(TarvDataType.Class)] public int classID;
    public int level = 1;
    public int classLevel = 1;

    public BestiaryEntry? Get() => Tarv.Game.Bestiary.GetEntry(combatantID, classID, level, classLevel);

    /// <param name="complete">Everything is known at once.</param>
    public void Add(bool complete, List<int> areaIDs, bool ignoreNotScanable, bool ignoreNoEntry) => throw new NotImplementedException();

    public void Remove() => Tarv.Game.Bestiary.Remove(combatantID, classID, level, classLevel);

    public bool IsKnown() => Tarv.Game.Bestiary.IsKnown(combatantID, classID, level, classLevel);

    public bool IsComplete() => Tarv.Game.Bestiary.IsComplete(combatantID, classID, level, classLevel);
}
