/*
 * Tells a group menu's two lists apart; as a filter, Both matches either.
 */
namespace TarvFramework;

public enum GroupMenuCombatantScope { Battle = 0, NonBattle = 1, Both = 2 }
