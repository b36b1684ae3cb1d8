namespace TarvFramework;

/// <summary>The input keys that operate boxes.</summary>
public class MenuControls : BaseData
{
    /// <summary>The input key that accepts, in all menus and in battles.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int acceptKeyID = 3;

    /// <summary>The input key that goes back, in all menus and in battles.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int cancelKeyID = 4;
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxisID = 2;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxisID = 1;

    /// <summary>An input key of the project scrolls long texts; otherwise the vertical axis and the mouse wheel do.</summary>
    public bool useScrollAxis;

    /// <summary>The key also scrolls boxes that don't have the focus; only with <see cref="useScrollAxis"/>.</summary>
    public bool scrollAxisUnfocused;
    [TarvEditorInfo(TarvDataType.InputKey)] public int scrollAxisID;
}
