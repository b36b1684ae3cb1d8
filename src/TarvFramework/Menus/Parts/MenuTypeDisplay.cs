namespace TarvFramework;

/// <summary>
/// How the types of a menu part's entries are shown. Stored data contains this enum's numeric values, so they must not change.
/// </summary>
public enum MenuTypeDisplay
{
    /// <summary>The types aren't shown. The player changes the chosen type with input keys.</summary>
    None = 0,

    /// <summary>The types are listed in a box of their own.</summary>
    GUIBox = 1,

    /// <summary>The types aren't shown. A single list contains the entries of all types.</summary>
    Merged = 2,

    /// <summary>The types are shown as tabs of the list of entries.</summary>
    Tabs = 3,
}

/// <summary>
/// How the two boxes of a menu part are shown, for example together or one at a time. Stored data contains
/// this enum's numeric values, so they must not change.
/// </summary>
public enum MenuBoxDisplay
{
    /// <summary>
    /// Both boxes use the same GUI box. When the player turns to the second one, its content replaces that of the first.
    /// </summary>
    Same = 0,

    /// <summary>The second box replaces the first one, so that only one of them is open at a time.</summary>
    One = 1,

    /// <summary>Both boxes of the menu part are open at the same time. The second one follows the selection in the first.</summary>
    Multi = 2,

    /// <summary>The second box opens only when the player chooses something in the first, which stays open.</summary>
    Sequence = 3,
}
