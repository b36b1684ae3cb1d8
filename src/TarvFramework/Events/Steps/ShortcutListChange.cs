/*
 * Names two relative moves and one direct choice; Next is the default.
 */
namespace TarvFramework;

public enum ShortcutListChange { Next = 0, Previous = 1, DefinedIndex = 2 }
