namespace TarvFramework;

/// <summary>The input keys with which the player controls GUI boxes.</summary>
public class MenuControls : BaseData
{
    /// <summary>The input key that accepts the selected choice.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int acceptKeyID = 3;

    /// <summary>The input key that cancels or goes back.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int cancelKeyID = 4;
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxisID = 2;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxisID = 1;

    /// <summary>Whether <see cref="scrollAxisID"/> scrolls long texts, instead of <see cref="verticalAxisID"/>.</summary>
    public bool useScrollAxis;

    /// <summary>
    /// Whether <see cref="scrollAxisID"/> also scrolls boxes without the focus; used only if <see cref="useScrollAxis"/> is true.
    /// </summary>
    public bool scrollAxisUnfocused;
    [TarvEditorInfo(TarvDataType.InputKey)] public int scrollAxisID;
}
