using System;
using System.Collections.Generic;

namespace TarvFramework;

public enum AIRuleType
{
    Action = 0, BattleAI = 1, BlockAbility = 2, BlockAttack = 3, BlockCounterAttack = 4, BlockItem = 5, Target = 6, MoveAI = 7,
}

/// <summary>One rule of a ruleset. Only the settings of its own type count.</summary>
public class AIRule : BaseData
{
    public AIRuleType type;
    public AIRuleAction action = new();
    public AIRuleBattleAI battleAI = new();
    public AIRuleBlockAbility blockAbility = new();
    public AIRuleBlockItem blockItem = new();
    public AIRuleTarget target = new();
    public AIRuleMoveAI moveAI = new();
}

/// <summary>Chooses an action before the behaviours are asked.</summary>
public class AIRuleAction : BaseData
{
    public ActionSelection actionSettings = new();
    public bool blockBattleCamera;

    public BaseAction? GetAction(Combatant combatant) => throw new NotImplementedException();
}

/// <summary>Asks battle AIs before the behaviours are asked.</summary>
public class AIRuleBattleAI : BaseData
{
    public BattleAISelection[] battleAI = [];
}

public class AIRuleBlockAbility : BaseData
{
    public bool blockAllAbilities;
    [TarvEditorInfo(TarvDataType.Ability)] public int[] abilityID = [];
    public bool blockAllAbilityTypes;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int[] abilityTypeID = [];

    public bool CanUse(int abilityID) => throw new NotImplementedException();
}

public class AIRuleBlockItem : BaseData
{
    public bool blockAllItems;
    [TarvEditorInfo(TarvDataType.Item)] public int[] itemID = [];
    public bool blockAllItemTypes;
    [TarvEditorInfo(TarvDataType.ItemType)] public int[] itemTypeID = [];

    public bool CanUse(int itemID) => throw new NotImplementedException();
}

/// <summary>The last two mean a member of the user's group: what it aimed at, and who aimed at it.</summary>
public enum AIRuleTargetType { Self = 0, Ally = 1, Enemy = 2, All = 3, MemberTarget = 4, TargetingMember = 5 }

/// <summary>Chooses whom the AI's actions aim at.</summary>
public class AIRuleTarget : BaseData
{
    /// <summary>Only for the actions that this ruleset itself chose.</summary>
    public bool bindToRuleset;
    public AIRuleTargetType targetType = AIRuleTargetType.Enemy;
    public GroupMemberSelection memberSelection = new();
    public bool useTargetRequirements;
    public SimpleCombatantRequirement? targetRequirement;

    public bool CheckTargetRequirement(Combatant target) => throw new NotImplementedException();

    /// <summary>Answers whether it found targets.</summary>
    public bool SetActionTargets(BaseAction action, Combatant user, List<Combatant> allies, List<Combatant> enemies) => throw new NotImplementedException();
}

public class AIRuleMoveAI : BaseData
{
    /// <summary>Only when an action of this ruleset is used, not while it is equipped.</summary>
    public bool moveAIChangeOnUse;
    public MoveAIChange moveAIChange = new();
}
