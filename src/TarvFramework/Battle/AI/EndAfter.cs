namespace TarvFramework;

/// <summary>
/// When a temporary ability is removed, or when a blocked ability or item can be used again: never,
/// after a number of turns, or after some time.
/// </summary>
public enum EndAfter { None = 0, Turn = 1, Time = 2 }
