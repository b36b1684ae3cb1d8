/*
 * Holds the battle AIs of a project as graphs of steps, the settings that select one of them for a
 * combatant, and the branch entries and enums that steps use. The links between them are plain
 * indexes: a selection names its AI by position, and an AI names its first step in the same way.
 * Moving or removing an entry therefore changes what existing links lead to.
 */
using System;
using System.Collections.Generic;
using TarvFramework.AI.Steps;

namespace TarvFramework;

public class BattleAIsSettings(TarvProjectAsset project) : ListSettings<BattleAI>(project)
{
    public BattleAI[] data = [new("Default AI")];

    public override string FILENAME => "battleAIs";
    public override TarvDataType DataType => TarvDataType.BattleAI;
    /// <summary>
    /// Returned by reference, so the base class can replace the whole array, not just its elements,
    /// and data then refers to the new one.
    /// </summary>
    protected override ref BattleAI[] Entries => ref data;

    protected override BattleAI NewEntry() => new("New");

    protected override string NameOf(BattleAI entry) => entry.name;
}

public class BattleAI : BaseNode
{
    public string name = "";
    public int startIndex = -1;
    public BaseAIStep[] step = [];

    public BattleAI() { }

    public BattleAI(string name) => this.name = name;

    public BaseAction? GetAction(Combatant user, List<Combatant> allies, List<Combatant> enemies) => throw new NotImplementedException();
}

public class BattleAISelection : BaseData
{
    public int battleAI;

    /// <summary>Percent.</summary>
    public FloatValue chanceValue = new(100);
    public bool useRequirements;
    /// <summary>
    /// Can be null even if useRequirements is true.
    /// </summary>
    public SimpleCombatantRequirement? requirement;

    public bool CanUse => throw new NotImplementedException();

    public BaseAction? GetAction(Combatant user, List<Combatant> allies, List<Combatant> enemies) => throw new NotImplementedException();
}

public class ChanceAINextNode : BaseData
{
    public AIFloat minimum = new();
    public AIFloat maximum = new();
    /// <summary>
    /// −1, the default, leads to no step.
    /// </summary>
    public int next = -1;
}

public class CheckVariableAINextNode : CheckVariableBase
{
    public int next = -1;
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;
    public bool onFound;
}

public enum BattleAITargetType { Self = 0, Ally = 1, Enemy = 2, All = 3, None = 4 }

public enum FoundTargets { Keep = 0, Check = 1, Clear = 2, CheckKeep = 3 }

public enum BattleAITargetOrigin { User = 0, Leader = 1, Group = 2, Allies = 3, Enemies = 4, FoundTargets = 5 }
