namespace TarvFramework;

public enum MenuTypeDisplay { None = 0, GUIBox = 1, Merged = 2, Tabs = 3 }

public enum MenuBoxDisplay { Same = 0, One = 1, Multi = 2, Sequence = 3 }
