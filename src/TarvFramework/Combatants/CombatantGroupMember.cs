/*
 * Holds the data that defines groups of combatants. The settings own an array of groups, and each
 * group owns its members, money and loot; a member refers to its combatant only by number. The
 * settings also tell their base class how to reach the array, create an entry and name one. Event
 * settings and spots stand alone: no group refers to them.
 */
using System;

namespace TarvFramework;

public class CombatantGroupsSettings(TarvProjectAsset project) : ListSettings<CombatantGroup>(project)
{
    public CombatantGroup[] data = [new("Default Group")];

    public override string FILENAME => "combatantGroups";
    public override TarvDataType DataType => TarvDataType.CombatantGroup;
    /// <summary>
    /// Returned by reference, so that the base class can put another array into the field, for
    /// example a longer one, and not only change entries.
    /// </summary>
    protected override ref CombatantGroup[] Entries => ref data;

    protected override CombatantGroup NewEntry() => new("New");

    protected override string NameOf(CombatantGroup entry) => entry.name;
}

public class CombatantGroup : BaseIndexData
{
    public string name = "";
    /// <summary>
    /// A new group starts with one member, whose id is 0, rather than with none.
    /// </summary>
    public CombatantGroupMember[] member = [new()];
    public int[] money = [];
    public ItemGain[] itemDrop = [];

    public CombatantGroup() { }

    public CombatantGroup(string name) => this.name = name;

    public void Join(Group group) => throw new NotImplementedException();
}

public class CombatantGroupMember : BaseData
{
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;
    public bool useStartInventory = true;
    public bool useStartEquipment = true;
    public bool useInitEvent = true;
    public CombatantInit levelInit;
    public bool levelOnlyBattle;
    public int levelMinOffset = -5;
    public int levelMaxOffset = 5;
    public int levelMinRandom = 1;
    public int levelMaxRandom = 99;
    public string levelKey = "";
    public CombatantInit classInit;
    public bool classOnlyBattle;
    public int classMinOffset = -5;
    public int classMaxOffset = 5;
    public int classMinRandom = 1;
    public int classMaxRandom = 99;
    public string classKey = "";

    public void CombatantGroup(string n) => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}

/// <summary>
/// Default is 0, so levelInit and classInit, which have no initializer, start with it. Changing the
/// numbers would change what already stored numbers mean.
/// </summary>
public enum CombatantInit { Default = 0, Player = 1, Random = 2, Variable = 3 }

public class CombatantEventSettings : BaseData
{
    public TarvGameEvent? initGameEvent;
    public TarvGameEvent? spawnGameEvent;

    public void StartInit(Combatant combatant) => throw new NotImplementedException();

    public void StartSpawn(Combatant combatant) => throw new NotImplementedException();
}

public class GroupSpots : BaseData
{
    /// <summary>
    /// Exists from the start, while the two spots below are null until they are set.
    /// </summary>
    public BattleSpot spot = new();
    public bool usePA;
    public BattleSpot? paSpot;
    public bool useEA;
    public BattleSpot? eaSpot;
}

public enum GroupAdvantageType { None = 0, Player = 1, Enemy = 2 }
