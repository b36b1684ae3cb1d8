using System;

namespace TarvFramework;

/// <summary>A combatant that must be in the player's group.</summary>
public class CombatantRequirement : BaseData
{
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;
    public Needed needed;
    public StatusRequirement[] req = [];

    public bool Check() => throw new NotImplementedException();
}

/// <summary>A condition on the state of the game and on the player's group.</summary>
public class Requirement : BaseIndexData
{
    public string name = "";
    public GameState gameState = new();
    public VariableCondition variables = new();
    public bool useGroupSize;
    public int minGroupSize = 1;
    public bool useBattleSize;
    public int minBattleSize = 1;

    /// <summary>For each tested member.</summary>
    public Needed needed;

    /// <summary>Tests the members in the battle group alone.</summary>
    public bool onlyBattle = true;

    public StatusRequirement[] req = [];
    public CombatantRequirement[] combatant = [];
    public bool hasItems;
    public bool hasEquipment;

    /// <summary>Worn equipment counts too.</summary>
    public bool checkEquipped;

    public bool knowsRecipes;
    public bool knowsLogs;
    public bool hasQuests;
    public bool hasNotEndedQuests;
    public bool hasEndedQuests;
    public bool hasBestiaryEntries;
    [TarvEditorArray] public ItemGain[] item = [];

    public Requirement() { }

    public Requirement(string name) => this.name = name;

    public bool Check() => throw new NotImplementedException();
}

public class RequirementsSettings(TarvProjectAsset project) : ListSettings<Requirement>(project)
{
    public Requirement[] data = [new("No Requirement")];

    public override string FILENAME => "requirements";
    public override TarvDataType DataType => TarvDataType.Requirement;
    protected override ref Requirement[] Entries => ref data;

    protected override Requirement NewEntry() => new("New Requirement");

    protected override string NameOf(Requirement entry) => entry.name;
}
