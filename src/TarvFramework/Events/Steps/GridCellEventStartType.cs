/*
 * Names choices for grid cells; within TarvFramework.Events.Steps, that namespace's own
 * SetCellCombatantType and StoreGridCellType hide these two.
 */
namespace TarvFramework;

public enum GridCellEventStartType { None = 0, Any = 1, MoveTo = 2, MoveOver = 3, StartTurn = 4, EndTurn = 5 }

public enum SetCellCombatantType { Combatant = 0, Guest = 1, Move = 2, Remove = 3 }

public enum StoreGridCellType { BattleRangeTemplate = 0, Custom = 1, Path = 2 }
