using System;

namespace TarvFramework;

public enum StatusRequirementType { Status = 0, Requirements = 1, Template = 2 }

public class StatusRequirement : BaseData
{
    public StatusRequirementType requirementType;
    public BaseStatusRequirement? status;
    public Needed needed;
    public StatusRequirement[] req = [];
    [TarvEditorInfo(TarvDataType.StatusRequirementTemplate)] public int templateID;

    public virtual bool Check(Combatant combatant, StatusRequirement[] req, Needed needed) => throw new NotImplementedException();

    public virtual bool CheckRequirement(Combatant combatant) => throw new NotImplementedException();

    public virtual bool CheckRequirementPreview(Combatant combatant) => throw new NotImplementedException();

    public virtual bool CheckRequirementBestiary(Combatant combatant) => throw new NotImplementedException();

    public virtual void RegisterStatusChanges(Combatant combatant, Notify notify) => throw new NotImplementedException();

    public virtual void UnregisterStatusChanges(Combatant combatant, Notify notify) => throw new NotImplementedException();

    public virtual string GetInfoText() => throw new NotImplementedException();
}

public class StatusRequirementTemplate : BaseIndexData
{
    public string name = "";
    public Needed needed;
    public StatusRequirement[] req = [];

    public StatusRequirementTemplate() { }

    public StatusRequirementTemplate(string name) => this.name = name;
}

public class StatusRequirementTemplatesSettings(TarvProjectAsset project) : ListSettings<StatusRequirementTemplate>(project)
{
    public StatusRequirementTemplate[] data = [new("None")];

    public override string FILENAME => "statusRequirementTemplates";
    public override TarvDataType DataType => TarvDataType.StatusRequirementTemplate;
    protected override ref StatusRequirementTemplate[] Entries => ref data;

    protected override StatusRequirementTemplate NewEntry() => new("New");

    protected override string NameOf(StatusRequirementTemplate entry) => entry.name;
}

public class SimpleCombatantRequirement : BaseData
{
    public Needed needed;
    public StatusRequirement[] req = [];
    public bool useObjectVariable;
    public VariableCondition condition = new();
}

public class CombatantRequirement : BaseData
{
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;
    public Needed needed;
    public StatusRequirement[] req = [];
}

public class Requirement : BaseIndexData
{
    public string name = "";
    public GameState gameState = new();
    public VariableCondition variables = new();
    public bool useGroupSize;
    public int minGroupSize = 1;
    public bool useBattleSize;
    public int minBattleSize = 1;
    public Needed needed;
    public bool onlyBattle = true;
    public StatusRequirement[] req = [];
    public CombatantRequirement[] combatant = [];
    public bool hasItems;
    public bool hasEquipment;
    public bool checkEquipped;
    public bool knowsRecipes;
    public bool knowsLogs;
    public bool hasQuests;
    public bool hasNotEndedQuests;
    public bool hasEndedQuests;
    public bool hasBestiaryEntries;
    public ItemGain[] item = [];

    public Requirement() { }

    public Requirement(string name) => this.name = name;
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
