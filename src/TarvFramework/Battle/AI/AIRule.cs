using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>What a rule does, for example choose an action. Stored data contains these numbers, so they must not change.</summary>
public enum AIRuleType
{
    Action = 0, BattleAI = 1, BlockAbility = 2, BlockAttack = 3, BlockCounterAttack = 4, BlockItem = 5, Target = 6, MoveAI = 7,
}

/// <summary>
/// One rule of a ruleset. Only the settings for the rule's <see cref="type"/> have an effect. If they are missing, the rule does nothing.
/// </summary>
public class AIRule : BaseData
{
    public AIRuleType type;
    public AIRuleAction? action;
    public AIRuleBattleAI? battleAI;
    public AIRuleBlockAbility? blockAbility;
    public AIRuleBlockItem? blockItem;
    public AIRuleTarget? target;
    public AIRuleMoveAI? moveAI;

    /// <summary>Returns the rule's action. Null if the rule chooses none, or if another rule forbids it.</summary>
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

    /// <summary>Returns whether a rule allows an ability or item.</summary>
    /// <param name="blockAll">Whether only the abilities or items in <paramref name="ids"/> are allowed, whatever their type. Otherwise
    /// those in <paramref name="ids"/> are forbidden, and <paramref name="typeIDs"/> decides about all others.</param>
    /// <param name="blockAllTypes">Whether <paramref name="typeIDs"/> lists the only types that are allowed.
    /// Otherwise the list contains forbidden types.</param>
    internal static bool Allows(int id, bool blockAll, int[] ids, int typeID, bool blockAllTypes, int[] typeIDs) =>
        blockAll ? Array.IndexOf(ids, id) >= 0 : Array.IndexOf(ids, id) < 0 && Array.IndexOf(typeIDs, typeID) >= 0 == blockAllTypes;
}

/// <summary>An AI rule that chooses the combatant's next action. It is tried before the equipped AI behaviours.</summary>
public class AIRuleAction : BaseData
{
    public ActionSelection actionSettings = new();

    /// <summary>Whether the battle camera ignores the action.</summary>
    public bool blockBattleCamera;

    public BaseAction? GetAction(Combatant combatant) =>
        actionSettings.GetAction(combatant, checkTime: false, checkUseCosts: true, blockBattleCamera);
}

/// <summary>
/// An AI rule that lets battle AIs choose the combatant's next action. These battle AIs are tried
/// before the combatant's equipped AI behaviours.
/// </summary>
public class AIRuleBattleAI : BaseData
{
    public BattleAISelection[] battleAI = [];
}

public class AIRuleBlockAbility : BaseData
{
    /// <summary>
    /// Whether to block all abilities except those in <see cref="abilityID"/>. Otherwise the
    /// abilities in <see cref="abilityID"/> are blocked.
    /// </summary>
    public bool blockAllAbilities;
    [TarvEditorInfo(TarvDataType.Ability, noAutoAdd = true)] public int[] abilityID = [];

    /// <summary>
    /// Whether to block all ability types except those in <see cref="abilityTypeID"/>. Otherwise the types in <see cref="abilityTypeID"/>
    /// are blocked. Has no effect if <see cref="blockAllAbilities"/> is true.
    /// </summary>
    public bool blockAllAbilityTypes;
    [TarvEditorInfo(TarvDataType.AbilityType, noAutoAdd = true)] public int[] abilityTypeID = [];

    public bool CanUse(int abilityID) => AIRule.Allows(
        abilityID, blockAllAbilities, this.abilityID, Tarv.Abilities.Get(abilityID).abilityType, blockAllAbilityTypes, abilityTypeID);
}

public class AIRuleBlockItem : BaseData
{
    /// <summary>
    /// Whether to block all items except those in <see cref="itemID"/>. Otherwise the items in <see cref="itemID"/> are blocked.
    /// </summary>
    public bool blockAllItems;
    [TarvEditorInfo(TarvDataType.Item, noAutoAdd = true)] public int[] itemID = [];

    /// <summary>
    /// Whether to block all item types except those in <see cref="itemTypeID"/>. Otherwise the types in <see cref="itemTypeID"/> are
    /// blocked. Has no effect if <see cref="blockAllItems"/> is true.
    /// </summary>
    public bool blockAllItemTypes;
    [TarvEditorInfo(TarvDataType.ItemType, noAutoAdd = true)] public int[] itemTypeID = [];

    public bool CanUse(int itemID) =>
        AIRule.Allows(itemID, blockAllItems, this.itemID, Tarv.Items.Get(itemID).itemType, blockAllItemTypes, itemTypeID);
}

/// <summary>
/// The combatants among whom a rule chooses targets. <see cref="MemberTarget"/> means the targets of a certain group member, and
/// <see cref="TargetingMember"/> the enemies who aim at this member.
/// </summary>
public enum AIRuleTargetType { Self = 0, Ally = 1, Enemy = 2, All = 3, MemberTarget = 4, TargetingMember = 5 }

/// <summary>A rule that chooses the targets of the AI's actions.</summary>
public class AIRuleTarget : BaseData
{
    /// <summary>
    /// Whether the rule chooses targets only for actions that come from its own ruleset. Otherwise
    /// it chooses them for all actions of the AI.
    /// </summary>
    public bool bindToRuleset;
    public AIRuleTargetType targetType = AIRuleTargetType.Enemy;

    /// <summary>
    /// Selects a member of the acting combatant's group. With the target type "MemberTarget", the rule chooses from the targets of this
    /// member. With "TargetingMember", it chooses from the enemies who aim at this member.
    /// </summary>
    public GroupMemberSelection memberSelection = new();
    public bool useTargetRequirements;
    public SimpleCombatantRequirement? targetRequirement;

    public bool CheckTargetRequirement(Combatant target) => !(useTargetRequirements && targetRequirement?.Check(target) == false);

    /// <summary>Chooses targets for an action. Returns whether any were found.</summary>
    public bool SetActionTargets(BaseAction action, Combatant user, List<Combatant> allies, List<Combatant> enemies)
    {
        if (TargetSettings.Get(action) is not { } settings)
            return false;
        var candidates = GetCandidates(user, allies, enemies);
        candidates.RemoveAll(target => !CheckTargetRequirement(target) || !settings.CanTarget(user, target));
        return candidates.Count > 0 && settings.SetTargets(action, user, candidates);
    }

    /// <summary>Returns the possible targets. The list is always a new one, so it can be changed.</summary>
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
    /// <summary>
    /// Whether <see cref="moveAIChange"/> is applied to the combatant's move AI only when the ruleset has chosen an action.
    /// Otherwise it is applied as soon as the ruleset is equipped.
    /// </summary>
    public bool moveAIChangeOnUse;
    public MoveAIChange moveAIChange = new();
}
