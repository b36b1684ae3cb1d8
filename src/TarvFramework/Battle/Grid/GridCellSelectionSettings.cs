using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>How the player selects a cell of the battle grid and confirms the selection.</summary>
public class GridCellSelectionSettings : BaseData
{
    /// <summary>Whether the player can select cells with keys, and accept them with the menus' accept key.</summary>
    public bool useInputSelection;

    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxisID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxisID;

    /// <summary>How far a stick or key axis has to be pushed to select the next cell, from 0 to 1.</summary>
    public float axisMinimum = 0.3f;

    /// <summary>Whether "up" selects the next cell away from the camera, instead of towards the grid's first row.</summary>
    public bool useCameraDirection;

    /// <summary>
    /// An angle by which the selected direction is turned to the right, in degrees. With 90, "up" selects the cell to the right, as seen
    /// from the camera. Used only if <see cref="useCameraDirection"/> is true.
    /// </summary>
    public float cameraDirectionOffset;

    /// <summary>The minimum time between two cells that the player selects with keys, in seconds.</summary>
    public float cursorTimeout = 0.25f;

    public MouseTouchControl mouseTouch = new();

    /// <summary>Whether a cell is selected as soon as the mouse is over it.</summary>
    public bool mouseHoverSelect;

    /// <summary>Whether <see cref="mouseHoverSelect"/> is off while the mouse is over a GUI box.</summary>
    public bool mouseHoverUIBlock;

    /// <summary>
    /// Whether <see cref="mouseHoverSelect"/> works only while the mouse is moving. This lets keys select cells while the mouse rests.
    /// </summary>
    public bool mouseMoveOnly;

    /// <summary>
    /// Whether a click accepts only the cell that is already selected. A click on any other cell then just selects that cell.
    /// </summary>
    public bool mouseAcceptOnlySelected;

    /// <summary>
    /// Whether the mouse selects only cells within <see cref="mouseSelectionRange"/>. Otherwise it
    /// selects the nearest cell at any distance.
    /// </summary>
    public bool mouseLimitSelectionRange;

    /// <summary>
    /// How far from a cell's centre the mouse can point and still select the cell, in units; used only if
    /// <see cref="mouseLimitSelectionRange"/> is true.
    /// </summary>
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

    /// <summary>The time from which a key can select the next cell. It is compared with <see cref="Clock.RealNow"/>.</summary>
    private float nextMove;

    private bool isBeside;

    /// <summary>Lets the player select and accept a cell. Called every frame by the command that needs the cell.</summary>
    /// <param name="selectDirection">Called if the player selects a direction in which there is no cell.</param>
    /// <param name="neighbourMode">Whether only the neighbours of <paramref name="startCell"/> can be selected.</param>
    /// <param name="isBeside">Whether a menu can be open at the same time. A press that accepts no cell then makes no
    /// error sound, since it may be meant for the menu.</param>
    public void SelectCell(
        BattleGridCellComponent? startCell, BattleGridCellComponent? currentCell, SelectGridCellBool selectCell, SelectGridCell acceptCell,
        GridCellCheck? acceptCheck = null, SelectGridDirection? selectDirection = null, bool neighbourMode = false,
        bool isBeside = false)
    {
        this.isBeside = isBeside;
        if (mouseTouch.Interacted(out var point))
        {
            if (FindCell(new(point.X, point.Y), startCell, neighbourMode) is { } touched)
            {
                Touch(touched, currentCell, selectCell, acceptCell, acceptCheck);
                return;
            }
        }
        else if (useInputSelection && (AcceptByKey(currentCell, acceptCell, acceptCheck)
            || MoveByAxes(neighbourMode ? startCell : currentCell, currentCell, selectCell, selectDirection)))
            return;
        if (!mouseHoverSelect || mouseMoveOnly && !Tarv.Control.MouseMoved || mouseHoverUIBlock && Tarv.GUI.IsCursorOver
            || FindCell(Input.MousePosition, startCell, neighbourMode) is not { } cell || cell == currentCell)
            return;
        if (playHoverSelectAudio)
            PlaySelectAudio();
        selectCell(cell, isHover: true);
    }

    private BattleGridCellComponent? FindCell(Vector2 point, BattleGridCellComponent? startCell, bool neighbourMode)
    {
        var settings = BattleGridHelper.Settings;
        if (!Tarv.Battle.Grid.IsAlive() || Camera.Main is not { } camera)
            return null;
        var ray = RaycastHelper.FromScreen(camera, point);
        if (!RaycastHelper.Cast(ray.Origin, ray.Direction, out var hit, settings.rayDistance, settings.rayLayerMask))
            return null;
        var range = mouseLimitSelectionRange ? mouseSelectionRange : float.PositiveInfinity;
        // A click on a combatant means the cell on which that combatant stands. The point that was hit can be far from the ground.
        var place = hit.Transform.WorldObject.InAncestors<CombatantComponent>() is { } carrier ? carrier.Transform.Position : hit.Point;
        return Tarv.Battle.Grid.GetNearestCell(place, range, neighbourMode ? IsNeighbourOf(startCell) : null);
    }

    private static GridCellCheck IsNeighbourOf(BattleGridCellComponent? startCell) => cell =>
        BattleGridHelper.IsNeighbourCell(startCell, cell, BattleGridHelper.Settings.squareDiagonalDistanceOne, null);

    private void Touch(
        BattleGridCellComponent cell, BattleGridCellComponent? currentCell, SelectGridCellBool selectCell, SelectGridCell acceptCell,
        GridCellCheck? acceptCheck)
    {
        if (mouseAcceptOnlySelected && cell != currentCell)
        {
            PlaySelectAudio();
            selectCell(cell, isHover: false);
        }
        else if (!Accept(cell, acceptCell, acceptCheck) && !mouseAcceptOnlySelected)
            selectCell(cell, isHover: false);
    }

    private bool Accept(BattleGridCellComponent? cell, SelectGridCell acceptCell, GridCellCheck? acceptCheck)
    {
        // The cell can be null: the player can also accept a direction in which there is no cell.
        if (acceptCheck?.Invoke(cell!) == false)
        {
            if (!isBeside)
                PlayFailAudio();
            return false;
        }
        PlayAcceptAudio();
        acceptCell(cell);
        return true;
    }

    private bool AcceptByKey(BattleGridCellComponent? currentCell, SelectGridCell acceptCell, GridCellCheck? acceptCheck)
    {
        if (!Tarv.InputKeys.Get(Tarv.GameControls.menuControls.acceptKeyID).GetButton())
            return false;
        Accept(currentCell, acceptCell, acceptCheck);
        return true;
    }

    private bool MoveByAxes(
        BattleGridCellComponent? from, BattleGridCellComponent? currentCell, SelectGridCellBool selectCell, SelectGridDirection? selectDirection)
    {
        if (Clock.RealNow <= nextMove)
            return false;
        var (right, up) = (Tarv.InputKeys.Get(horizontalAxisID).GetAxis(), Tarv.InputKeys.Get(verticalAxisID).GetAxis());
        if (MathF.Abs(right) < axisMinimum && MathF.Abs(up) < axisMinimum)
            return false;
        nextMove = (float)Clock.RealNow + cursorTimeout;
        var direction = GetDirection(from, right, up);
        var cell = BattleGridHelper.GetNeighbourCell(from, direction);
        if (!cell.IsAlive())
            selectDirection?.Invoke(direction);
        else if (cell != currentCell)
        {
            PlaySelectAudio();
            selectCell(cell, isHover: false);
        }
        return true;
    }

    private int GetDirection(BattleGridCellComponent? from, float right, float up)
    {
        if (!useCameraDirection || Camera.Main is not { } camera)
            return BattleGridHelper.AngleToDirection(InputHelper.JoystickToAngle(right, up, 0), allowSquareDiagonal: true);
        var way = InputHelper.GetDirectionJoystick(right, up, camera.Transform, HorizontalPlaneType.XZ, cameraDirectionOffset);
        return BattleGridHelper.SceneAngleToDirection(InputHelper.JoystickToAngle(way.X, way.Z, 0), from, allowSquareDiagonal: true);
    }

    public void PlaySelectAudio() => MenuAudioClips.Play(selectAudio, selectVolume);

    public void PlayAcceptAudio() => MenuAudioClips.Play(acceptAudio, acceptVolume);

    public void PlayCancelAudio() => MenuAudioClips.Play(cancelAudio, cancelVolume);

    public void PlayFailAudio() => MenuAudioClips.Play(failAudio, failVolume);
}
