using System;
using Halden;

namespace TarvFramework;

/// <summary>How the player moves over the cells of a grid and accepts one.</summary>
public class GridCellSelectionSettings : BaseData
{
    /// <summary>The axes move, the accept key of menus accepts.</summary>
    public bool useInputSelection;

    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxisID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxisID;
    public float axisMinimum = 0.3f;
    public bool useCameraDirection;

    /// <summary>Degrees.</summary>
    public float cameraDirectionOffset;

    /// <summary>Seconds between two moves.</summary>
    public float cursorTimeout = 0.25f;

    public MouseTouchControl mouseTouch = new();
    public bool mouseHoverSelect;
    public bool mouseHoverUIBlock;
    public bool mouseMoveOnly;

    /// <summary>The first click selects, the next accepts.</summary>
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

    /// <summary>Called once per frame by what the cell is selected for.</summary>
    /// <param name="neighbourMode">Only the neighbours of the first cell can be chosen.</param>
    public void SelectCell(
        BattleGridCellComponent? startCell, BattleGridCellComponent? currentCell, SelectGridCellBool selectCell, SelectGridCell acceptCell,
        GridCellCheck? acceptCheck, SelectGridDirection? selectDirection, bool neighbourMode) => throw new NotImplementedException();

    public void PlaySelectAudio() => throw new NotImplementedException();

    public void PlayAcceptAudio() => throw new NotImplementedException();

    public void PlayCancelAudio() => throw new NotImplementedException();

    public void PlayFailAudio() => throw new NotImplementedException();
}
