namespace TarvFramework;

/// <summary>When a temporary ability ends by itself.</summary>
public enum EndAfter { None = 0, Turn = 1, Time = 2 }
