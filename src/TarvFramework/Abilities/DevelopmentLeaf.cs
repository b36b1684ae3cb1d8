using System;

namespace TarvFramework;

public abstract class DevelopmentLeaf : BaseData
{
    public bool ownName;
    [TarvEditorArray(TarvDataType.Language)] public string[] name = [];
    public bool ownDescription;
    [TarvEditorArray(TarvDataType.Language)] public string[] description = [];
    public UserVariableOrigin finishVariableOrigin;
    public VariableSetter finishVariables = new();
    public LearnCost[] learnCost = [];
    public SimpleCombatantRequirement learnRequirements = new();

    public virtual bool CheckCosts(Combatant combatant) => throw new NotImplementedException();

    public virtual bool CheckRequirements(Combatant combatant) => throw new NotImplementedException();

    public virtual bool CanLearn(Combatant combatant) => throw new NotImplementedException();

    public virtual void ConsumeCosts(Combatant combatant) => throw new NotImplementedException();

    public virtual string GetCostString(Combatant combatant) => throw new NotImplementedException();
}

public class AbilityDevelopment : BaseIndexData
{
    public string name = "";
    public LearnAbility[] atLevel = [];

    public AbilityDevelopment() { }

    public AbilityDevelopment(string name) => this.name = name;

    public void Init(Combatant combatant) => throw new NotImplementedException();

    public bool Forget(Combatant combatant) => throw new NotImplementedException();

    public void Learn(Combatant combatant, string[] abilityText) => throw new NotImplementedException();
}

public class AbilityDevelopmentsSettings(TarvProjectAsset project) : ListSettings<AbilityDevelopment>(project)
{
    public AbilityDevelopment[] data = [new("Default Development")];

    public override string FILENAME => "abilityDevelopments";
    public override TarvDataType DataType => TarvDataType.AbilityDevelopment;
    protected override ref AbilityDevelopment[] Entries => ref data;

    protected override AbilityDevelopment NewEntry() => new("New Development");

    protected override string NameOf(AbilityDevelopment entry) => entry.name;
}

public enum UserVariableOrigin { Global = 0, Object = 1, Both = 2 }
