namespace TarvFramework;

/// <summary>How types are shown. Stored by number.</summary>
public enum MenuTypeDisplay
{
    /// <summary>Not at all; input keys change them.</summary>
    None = 0,

    /// <summary>In a box of their own.</summary>
    GUIBox = 1,

    /// <summary>Things of all types in one list.</summary>
    Merged = 2,

    /// <summary>As the tabs of the list.</summary>
    Tabs = 3,
}

/// <summary>How two boxes of a part go together. Stored by number.</summary>
public enum MenuBoxDisplay
{
    /// <summary>One box shows both.</summary>
    Same = 0,

    /// <summary>Only one of them is open.</summary>
    One = 1,

    /// <summary>The second follows the selection in the first.</summary>
    Multi = 2,

    /// <summary>The second opens when something was accepted in the first.</summary>
    Sequence = 3,
}
