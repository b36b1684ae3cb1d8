namespace TarvFramework;

/// <summary>
/// How long a combatant keeps a temporary ability, or has to wait before using an ability or item again: a number of turns or seconds.
/// "None" means that the ability is kept for good, or that there is no wait.
/// </summary>
public enum EndAfter { None = 0, Turn = 1, Time = 2 }
