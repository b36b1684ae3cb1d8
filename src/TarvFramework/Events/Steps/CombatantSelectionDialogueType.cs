/*
 * Chooses which combatants a selection dialogue offers; the explicit numbers survive reordering.
 */
namespace TarvFramework;

public enum CombatantSelectionDialogueType
{
    Defined = 0, BattleGroup = 1, NonBattleGroup = 2, LockedBattleGroup = 3, Members = 4, InactiveMembers = 5,
    HiddenMembers = 6,
}
