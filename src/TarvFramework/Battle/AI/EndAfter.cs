namespace TarvFramework;

public enum EndAfter { None = 0, Turn = 1, Time = 2 }
