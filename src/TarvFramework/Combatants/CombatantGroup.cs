using Halden;

namespace TarvFramework;

/// <summary>A group of combatants as data: who belongs to it and what it carries.</summary>
public class CombatantGroup : BaseIndexData
{
    public string name = "";

    /// <summary>The group's members. The first one leads it.</summary>
    [TarvEditorArray(TarvDataType.Combatant, nameof(CombatantGroupMember.id), noRemoveCount = 1)] public CombatantGroupMember[] member = [new()];

    /// <summary>How much of each currency the group has.</summary>
    [TarvEditorArray(TarvDataType.Currency)] public int[] money = PerEntry.Of(TarvDataType.Currency, 0);

    /// <summary>What the group leaves when it is defeated, besides what its members leave.</summary>
    [TarvEditorArray] public ItemGain[] itemDrop = [];

    public CombatantGroup() { }

    public CombatantGroup(string name) => this.name = name;

    public Group CreateGroup(int factionID)
    {
        var group = new Group(factionID);
        Join(group);
        return group;
    }

    /// <summary>Adds new members, and what they carry, to a group.</summary>
    public void Join(Group group)
    {
        foreach (var entry in member)
            entry.Create(group);
        for (var i = 0; i < money.Length; i++)
            if (money[i] > 0)
                group.Inventory.AddMoney(i, money[i]);
        foreach (var gain in itemDrop)
            if (gain.CheckChance() && gain.CreateShortcut() is { } item)
                group.Loot.Add(item);
    }
}

public class CombatantGroupMember : BaseData
{
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    /// <summary>He begins with the things that his definition gives him; the next field does the same for what he wears.</summary>
    public bool useStartInventory = true;

    public bool useStartEquipment = true;

    /// <summary>The event runs that his definition has for his first appearance.</summary>
    public bool useInitEvent = true;

    // The level, and below the class level, as LevelInitSettings has them.

    /// <summary>How his level is chosen: as his definition says, by lot, by the player's level, or from a variable.</summary>
    public CombatantInit levelInit;

    /// <summary>Only the members of the player's group who fight count for the average level.</summary>
    public bool levelOnlyBattle;

    /// <summary>The least that is added to the player's level, by lot; the next field is the most.</summary>
    public int levelMinOffset = -5;

    /// <summary>The most that is added to the player's level, by lot.</summary>
    public int levelMaxOffset = 5;

    /// <summary>The lowest level that can be drawn by lot; the next field is the highest.</summary>
    public int levelMinRandom = 1;

    /// <summary>The highest level that can be drawn by lot.</summary>
    public int levelMaxRandom = 99;

    /// <summary>The name of a game variable that holds the level.</summary>
    [TarvEditorInfo(isVariableField = true)] public string levelKey = "";

    /// <summary>How his class level is chosen: as his definition says, by lot, by the player's class level, or from a variable.</summary>
    public CombatantInit classInit;
    public bool classOnlyBattle;
    public int classMinOffset = -5;
    public int classMaxOffset = 5;
    public int classMinRandom = 1;
    public int classMaxRandom = 99;
    [TarvEditorInfo(isVariableField = true)] public string classKey = "";

    public override string GetInfoText() => Tarv.Combatants.GetName(id);

    /// <summary>Returns null, with a warning, if the project has no such combatant.</summary>
    public Combatant? Create(Group group)
    {
        if (id < 0 || id >= Tarv.Combatants.Count)
        {
            EngineLog.Warning($"A scene or an event asks for combatant {id}, and the project has only 0 to {Tarv.Combatants.Count - 1}.");
            return null;
        }
        var setting = Tarv.Combatants.Get(id);
        var (level, classLevel) = (Level.GetLevel(setting.startLevel, isClassLevel: false), ClassLevel.GetLevel(setting.startClassLevel, isClassLevel: true));
        var combatant = Tarv.Combatants.Create(id, group);
        combatant?.Init(level, classLevel, setting.startClassID, useStartInventory, useStartEquipment, useInitEvent);
        return combatant;
    }

    private LevelInitSettings Level => new()
    {
        type = levelInit, onlyBattle = levelOnlyBattle, minOffset = levelMinOffset, maxOffset = levelMaxOffset,
        minRandom = levelMinRandom, maxRandom = levelMaxRandom, key = levelKey,
    };

    private LevelInitSettings ClassLevel => new()
    {
        type = classInit, onlyBattle = classOnlyBattle, minOffset = classMinOffset, maxOffset = classMaxOffset,
        minRandom = classMinRandom, maxRandom = classMaxRandom, key = classKey,
    };
}

public class CombatantGroupsSettings(TarvProjectAsset project) : ListSettings<CombatantGroup>(project)
{
    public CombatantGroup[] data = [new("Default Group")];

    public override string FILENAME => "combatantGroups";
    public override TarvDataType DataType => TarvDataType.CombatantGroup;
    protected override ref CombatantGroup[] Entries => ref data;

    protected override CombatantGroup NewEntry() => new("New");

    protected override string NameOf(CombatantGroup entry) => entry.name;

    /// <summary>Returns null for an index outside the list.</summary>
    public Group? Create(int index, int factionID) => index >= 0 && index < Count ? data[index].CreateGroup(factionID) : null;
}
