using Halden;

namespace TarvFramework;

/// <summary>The definition of a group of combatants: its members, money and loot.</summary>
public class CombatantGroup : BaseNamedData
{
    /// <summary>The group's members. The first one leads it.</summary>
    [TarvEditorArray(TarvDataType.Combatant, nameof(CombatantGroupMember.id), noRemoveCount = 1)] public CombatantGroupMember[] member = [new()];

    /// <summary>How much of each currency the group has.</summary>
    [TarvEditorArray(TarvDataType.Currency)] public int[] money = PerEntry.Of(TarvDataType.Currency, 0);

    /// <summary>The loot for defeating the group, in addition to the loot for each member. Each item has its own chance.</summary>
    [TarvEditorArray] public ItemGain[] itemDrop = [];

    public CombatantGroup() { }

    public CombatantGroup(string name) => this.name = name;

    public Group CreateGroup(int factionID)
    {
        var group = new Group(factionID);
        Join(group);
        return group;
    }

    /// <summary>Creates the members and adds them to a group, together with the money and the loot.</summary>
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

    /// <summary>Whether the member gets the items and the money from the combatant's definition.</summary>
    public bool useStartInventory = true;

    /// <summary>Whether the member wears the start equipment from the combatant's definition.</summary>
    public bool useStartEquipment = true;

    /// <summary>
    /// Whether <see cref="CombatantEventSettings.initGameEvent"/> in the combatant's definition starts when the member is created.
    /// </summary>
    public bool useInitEvent = true;

    // The following fields choose the member's level and class level. The properties Level and ClassLevel return them as LevelInitSettings.

    /// <summary>How the member's level is chosen, for example at random or from the average level of the player's group.</summary>
    public CombatantInit levelInit;

    /// <summary>Whether the average level of the player's group is calculated only from the members of the battle group.</summary>
    public bool levelOnlyBattle;

    /// <summary>
    /// The member's level can be the average level of the player's group plus a random number. This is the minimum of that number;
    /// negative for a lower level.
    /// </summary>
    public int levelMinOffset = -5;

    /// <summary>
    /// The member's level can be the average level of the player's group plus a random number. This is the maximum of that number.
    /// </summary>
    public int levelMaxOffset = 5;

    /// <summary>The minimum of a random level; used only if <see cref="levelInit"/> is "Random".</summary>
    public int levelMinRandom = 1;

    /// <summary>The maximum of a random level; used only if <see cref="levelInit"/> is "Random".</summary>
    public int levelMaxRandom = 99;

    /// <summary>
    /// The name of the game variable that contains the member's level; used only if <see cref="levelInit"/> is "Variable".
    /// </summary>
    [TarvEditorInfo(isVariableField = true)] public string levelKey = "";

    /// <summary>
    /// How the member's class level is chosen: from the combatant's definition, from the average class level of
    /// the player's group, at random, or from a variable.
    /// </summary>
    public CombatantInit classInit;
    public bool classOnlyBattle;
    public int classMinOffset = -5;
    public int classMaxOffset = 5;
    public int classMinRandom = 1;
    public int classMaxRandom = 99;
    [TarvEditorInfo(isVariableField = true)] public string classKey = "";

    public override string GetInfoText() => Tarv.Combatants.GetName(id);

    /// <summary>
    /// Creates the combatant as a member of the given group. If the project has no combatant with the number
    /// <see cref="id"/>, logs a warning and returns null.
    /// </summary>
    public Combatant? Create(Group group)
    {
        if (id < 0 || id >= Tarv.Combatants.Count)
        {
            EngineLog.Warning($"A scene or an event asks for combatant {id}, but the project has only combatants 0 to {Tarv.Combatants.Count - 1}.");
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

public class CombatantGroupsSettings(TarvProjectAsset project) : ListSettings<CombatantGroup>(project, [new("Default Group")])
{
    public override string FILENAME => "combatantGroups";
    public override TarvDataType DataType => TarvDataType.CombatantGroup;

    /// <summary>Creates a group from a definition. Returns null for an index outside the list.</summary>
    public Group? Create(int index, int factionID) => index >= 0 && index < Count ? data[index].CreateGroup(factionID) : null;
}
