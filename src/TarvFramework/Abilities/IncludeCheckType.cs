/*
 * Defines a three-way choice; a field never assigned means Yes, value 0.
 */
namespace TarvFramework;

public enum IncludeCheckType { Yes = 0, No = 1, Only = 2 }
