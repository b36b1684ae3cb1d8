namespace TarvFramework;

/// <summary>The input keys that operate boxes.</summary>
public class MenuControls : BaseData
{
    /// <summary>Also in battle menus.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int acceptKeyID = 3;

    /// <summary>Also leads back from a choice of targets.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int cancelKeyID = 4;
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxisID = 2;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxisID = 1;

    /// <summary>An input key scrolls; else the vertical axis and the mouse wheel do.</summary>
    public bool useScrollAxis;

    /// <summary>Also boxes that don't have the focus; only with a key for scrolling.</summary>
    public bool scrollAxisUnfocused;
    [TarvEditorInfo(TarvDataType.InputKey)] public int scrollAxisID;
}
