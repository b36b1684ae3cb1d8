/*
 * Tells adding and removing apart, with Add as the default value.
 */
namespace TarvFramework;

public enum SimpleChangeType { Add = 0, Remove = 1 }
