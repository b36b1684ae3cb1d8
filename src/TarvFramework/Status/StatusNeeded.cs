/*
 * Distinguishes the kinds of condition that a single status requirement can check, such as Death,
 * which StatusRequirement.AskForDeath looks for.
 */
namespace TarvFramework;

/// <summary>What a status requirement asks for. Stored by number.</summary>
public enum StatusNeeded
{
    /// <summary>
    /// Keep existing numbers and give new entries unused ones; otherwise stored requirements would
    /// ask for something else.
    /// </summary>
    StatusValue = 0, StatusEffect = 1, AttackAttribute = 2, DefenceAttribute = 3, Level = 4, Ability = 5, Class = 6,
    Death = 7, Weapon = 8, Armor = 9, Combatant = 10, GroupLeader = 11, GroupSize = 12, Inventory = 13,
    StatusEffectType = 14, WeaponItemType = 15, ArmorItemType = 16, CombatantType = 17, InBattle = 18, InAction = 19,
    IsCasting = 20, IsChoosing = 21, TurnState = 22, GridMoveRange = 23, ResearchTree = 24, ResearchItem = 25,
    AIType = 26, AIBehaviour = 27, AIRuleset = 28, AIBehaviourSlotCount = 29, AIRulesetSlotCount = 30,
}
