using Halden;

namespace TarvFramework;

public class GridCellSelectionSettings : BaseData
{
    public bool useInputSelection;
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxisID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxisID;
    public float axisMinimum = 0.3f;
    public bool useCameraDirection;

    /// <summary>Degrees.</summary>
    public float cameraDirectionOffset;
    public float cursorTimeout = 0.25f;
    public MouseTouchControl? mouseTouch;
    public bool mouseHoverSelect;
    public bool mouseHoverUIBlock;
    public bool mouseMoveOnly;
    public bool mouseAcceptOnlySelected;
    public bool mouseLimitSelectionRange;

    /// <summary>World units.</summary>
    public float mouseSelectionRange = 5;
    public SoundClip? selectAudio;
    public float selectVolume = 1;
    public bool playHoverSelectAudio;
    public SoundClip? acceptAudio;
    public float acceptVolume = 1;
    public SoundClip? cancelAudio;
    public float cancelVolume = 1;
    public SoundClip? failAudio;
    public float failVolume = 1;

    /// <summary>Seconds.</summary>
    public float timeout;
}

public delegate void SelectGridCellBool(BattleGridCellComponent cell, bool isHover);
