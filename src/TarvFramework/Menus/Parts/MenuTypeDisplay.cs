namespace TarvFramework;

/// <summary>
/// How the types of a menu part's entries are shown. Stored data contains this enum's numeric values, so they must not change.
/// </summary>
public enum MenuTypeDisplay
{
    /// <summary>The types aren't shown; input keys change the chosen one.</summary>
    None = 0,

    /// <summary>The types have their own box.</summary>
    GUIBox = 1,

    /// <summary>The types aren't shown; one list contains the entries of all types.</summary>
    Merged = 2,

    /// <summary>The types are tabs of the list.</summary>
    Tabs = 3,
}

/// <summary>
/// How the two boxes of a menu part are shown, for example together or one at a time. Stored data contains
/// this enum's numeric values, so they must not change.
/// </summary>
public enum MenuBoxDisplay
{
    /// <summary>
    /// The menu part's two boxes share a single GUI box. When the second one opens, its content replaces that of the first.
    /// </summary>
    Same = 0,

    /// <summary>The second box replaces the first one, so that only one of them is open at a time.</summary>
    One = 1,

    /// <summary>Both boxes of the menu part are open at the same time. The second one follows the selection in the first.</summary>
    Multi = 2,

    /// <summary>The second box opens when the player chooses something in the first.</summary>
    Sequence = 3,
}
