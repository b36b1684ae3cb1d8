using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>
/// Actions and battle AIs are asked before the behaviours; the others forbid something, choose targets or change how it moves. Stored
/// by number.
/// </summary>
public enum AIRuleType
{
    Action = 0, BattleAI = 1, BlockAbility = 2, BlockAttack = 3, BlockCounterAttack = 4, BlockItem = 5, Target = 6, MoveAI = 7,
}

/// <summary>One rule of a ruleset. Only the settings of its own type count; without them it does nothing.</summary>
public class AIRule : BaseData
{
    public AIRuleType type;
    public AIRuleAction? action;
    public AIRuleBattleAI? battleAI;
    public AIRuleBlockAbility? blockAbility;
    public AIRuleBlockItem? blockItem;
    public AIRuleTarget? target;
    public AIRuleMoveAI? moveAI;

    /// <summary>None for rules that choose no action, and for an action that another rule forbids.</summary>
    public BaseAction? GetAction(Combatant user, List<Combatant> allies, List<Combatant> enemies)
    {
        if (type == AIRuleType.Action && action?.GetAction(user) is { } chosen && user.AI.CanUseAction(chosen) && !user.Actions.IsEndless(chosen))
        {
            user.AI.SetActionTargets(chosen, user.Battle.LastTargets, allies, enemies);
            return chosen;
        }
        if (type == AIRuleType.BattleAI)
            foreach (var entry in battleAI?.battleAI ?? [])
                if (entry.GetAction(user, allies, enemies) is { } found && user.AI.CanUseAction(found))
                    return found;
        return null;
    }

    /// <summary>Listed entries are excepted where all are blocked, and else they alone are blocked. The type decides where the entry doesn't.</summary>
    internal static bool Allows(int id, bool blockAll, int[] ids, int typeID, bool blockAllTypes, int[] typeIDs) =>
        blockAll ? Array.IndexOf(ids, id) >= 0 : Array.IndexOf(ids, id) < 0 && Array.IndexOf(typeIDs, typeID) >= 0 == blockAllTypes;
}

/// <summary>Chooses an action before the behaviours are asked.</summary>
public class AIRuleAction : BaseData
{
    public ActionSelection actionSettings = new();
    public bool blockBattleCamera;

    public BaseAction? GetAction(Combatant combatant) =>
        actionSettings.GetAction(combatant, checkTime: false, checkUseCosts: true, blockBattleCamera);
}

/// <summary>Asks battle AIs before the behaviours are asked.</summary>
public class AIRuleBattleAI : BaseData
{
    public BattleAISelection[] battleAI = [];
}

public class AIRuleBlockAbility : BaseData
{
    /// <summary>Forbids all abilities but those of <see cref="abilityID"/>; otherwise only those are forbidden.</summary>
    public bool blockAllAbilities;
    [TarvEditorInfo(TarvDataType.Ability, noAutoAdd = true)] public int[] abilityID = [];

    /// <summary>
    /// Forbids all ability types but those of <see cref="abilityTypeID"/>; otherwise only those are forbidden. Abilities that
    /// are named themselves don't ask for it.
    /// </summary>
    public bool blockAllAbilityTypes;
    [TarvEditorInfo(TarvDataType.AbilityType, noAutoAdd = true)] public int[] abilityTypeID = [];

    public bool CanUse(int abilityID) => AIRule.Allows(
        abilityID, blockAllAbilities, this.abilityID, Tarv.Abilities.Get(abilityID).abilityType, blockAllAbilityTypes, abilityTypeID);
}

public class AIRuleBlockItem : BaseData
{
    /// <summary>Forbids all items but those of <see cref="itemID"/>; otherwise only those are forbidden.</summary>
    public bool blockAllItems;
    [TarvEditorInfo(TarvDataType.Item, noAutoAdd = true)] public int[] itemID = [];

    /// <summary>
    /// Forbids all item types but those of <see cref="itemTypeID"/>; otherwise only those are forbidden. Items that are named
    /// themselves don't ask for it.
    /// </summary>
    public bool blockAllItemTypes;
    [TarvEditorInfo(TarvDataType.ItemType, noAutoAdd = true)] public int[] itemTypeID = [];

    public bool CanUse(int itemID) =>
        AIRule.Allows(itemID, blockAllItems, this.itemID, Tarv.Items.Get(itemID).itemType, blockAllItemTypes, itemTypeID);
}

/// <summary>The last two mean a member of the user's group: what it aimed at, and who aimed at it.</summary>
public enum AIRuleTargetType { Self = 0, Ally = 1, Enemy = 2, All = 3, MemberTarget = 4, TargetingMember = 5 }

/// <summary>Chooses whom the AI's actions aim at.</summary>
public class AIRuleTarget : BaseData
{
    /// <summary>The rule counts only for actions that this ruleset itself has chosen.</summary>
    public bool bindToRuleset;
    public AIRuleTargetType targetType = AIRuleTargetType.Enemy;

    /// <summary>The member of the group who is meant, for the kinds of target that name a member.</summary>
    public GroupMemberSelection memberSelection = new();
    public bool useTargetRequirements;
    public SimpleCombatantRequirement? targetRequirement;

    public bool CheckTargetRequirement(Combatant target) => !(useTargetRequirements && targetRequirement?.Check(target) == false);

    /// <summary>Answers whether it found targets.</summary>
    public bool SetActionTargets(BaseAction action, Combatant user, List<Combatant> allies, List<Combatant> enemies)
    {
        if (TargetSettings.Get(action) is not { } settings)
            return false;
        var candidates = GetCandidates(user, allies, enemies);
        candidates.RemoveAll(target => !CheckTargetRequirement(target) || !settings.CanTarget(user, target));
        return candidates.Count > 0 && settings.SetTargets(action, user, candidates);
    }

    /// <summary>Returns a new list.</summary>
    private List<Combatant> GetCandidates(Combatant user, List<Combatant> allies, List<Combatant> enemies)
    {
        switch (targetType)
        {
            case AIRuleTargetType.Self:
                return [user];
            case AIRuleTargetType.Ally:
                return [.. allies];
            case AIRuleTargetType.Enemy:
                return [.. enemies];
            case AIRuleTargetType.All:
                return [.. allies, .. enemies];
        }
        if (memberSelection.GetBattleGroupMember(user) is not { } member)
            return [];
        return targetType == AIRuleTargetType.MemberTarget ? [.. member.Battle.LastTargets]
            : enemies.FindAll(enemy => enemy.Battle.LastTargets.Contains(member));
    }
}

public class AIRuleMoveAI : BaseData
{
    /// <summary>He moves differently only once he uses an action that this ruleset chose; otherwise for as long as he has it equipped.</summary>
    public bool moveAIChangeOnUse;
    public MoveAIChange moveAIChange = new();
}
