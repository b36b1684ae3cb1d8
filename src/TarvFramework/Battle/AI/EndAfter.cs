namespace TarvFramework;

/// <summary>
/// What ends a temporary ability, or the time in which something can't be used again: nothing, a number of turns or a time.
/// </summary>
public enum EndAfter { None = 0, Turn = 1, Time = 2 }
