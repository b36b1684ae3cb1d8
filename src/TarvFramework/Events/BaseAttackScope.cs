/*
 * Numbers its three choices explicitly, so reordering them keeps their values.
 */
namespace TarvFramework;

public enum BaseAttackScope { Current = 0, Index = 1, All = 2 }
