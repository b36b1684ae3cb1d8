/*
 * Tells a status value's base, current and maximum apart.
 */
namespace TarvFramework;

public enum StatusValueOrigin { Base = 0, Current = 1, Maximum = 2 }
