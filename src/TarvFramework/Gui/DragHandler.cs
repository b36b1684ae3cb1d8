using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Turns the pointer into clicks, drags and drops: on the choices of boxes, on combatants, on things in the scene and on
/// the boxes themselves.
/// </summary>
public class DragHandler
{
    /// <summary>The box that the pointer moves.</summary>
    public GUIBox? DragWindow { get; set; }

    public void Tick() => throw new NotImplementedException();

    public void CheckCancelDragKey()
    {
        if (drag != null)
            throw new NotImplementedException();
    }

    /// <summary>What is being dragged. Nothing can be until <see cref="StartDrag"/> is built.</summary>
    private DragInfo? drag;

    /// <summary>Ends any drag or half-done click.</summary>
    public void CancelDrag()
    {
        if (drag != null)
            StopDrag();
        drag = null;
    }

    public void StartDrag(DragInfo info) => throw new NotImplementedException();

    public void StopDrag() => throw new NotImplementedException();

    public void DropDrag() => throw new NotImplementedException();

    public bool CheckDropInteraction(Vector3 point, DragInfo info, out Vector3 dropPosition, float distance, Layers mask) => throw new NotImplementedException();

    /// <summary>Finds out anew which combatant or grid cell is under the pointer.</summary>
    public void CheckBattleCursorOver()
    {
        if (drag != null)
            return;
        var isClicked = Tarv.BattleSettings.targetMouseTouch.Interacted(out var point);
        var (hasHit, combatant) = FindCombatant(isClicked ? new(point.X, point.Y) : Input.MousePosition);
        var battle = Tarv.Battle;
        if (combatant == null)
        {
            battle.CombatantCursorOver(null);
            if (!hasHit && Tarv.Control.InBattle && battle.Grid.IsAlive())
                Tarv.BattleSystem.gridSettings.TargetCellSelectionCursor(null);
            return;
        }
        // A new target begins with what it has now.
        if (Tarv.MenuSettings.preview is { blinkPreview: true, blinkTargetCursorOverReset: true }
            && combatant != battle.CursorOverCombatant && Tarv.GUI.PreviewShortcut != null)
            Tarv.GUI.PreviewBlinkVisible = false;
        if (isClicked && battle.CombatantClicked(combatant))
            Tarv.MenuSettings.audio.PlayAccept();
        else if (!isClicked && battle.CombatantCursorOver(combatant))
            Tarv.MenuSettings.audio.PlayCursorMove();
    }

    /// <summary>Who is at a place of the screen, also as the one who stands on the grid cell there.</summary>
    private static (bool HasHit, Combatant? Combatant) FindCombatant(Vector2 screenPoint)
    {
        var (settings, grid) = (Tarv.BattleSettings, Tarv.BattleSystem.gridSettings);
        if (Camera.Main is not { } camera || Tarv.GUI.IsCursorOver)
            return default;
        var ray = camera.ScreenPointToRay(screenPoint);
        if (!RaycastHelper.Cast(ray.Origin, ray.Direction, out var hit, settings.targetRayDistance, settings.targetLayerMask))
            return default;
        if (hit.Transform.Root.WorldObject.InChildren<CombatantComponent>() is { } carrier)
        {
            grid.TargetCellSelectionCursor(carrier.combatant?.GridCell);
            return (true, carrier.combatant);
        }
        if (!Tarv.Battle.Grid.IsAlive())
            return (true, null);
        var cell = Tarv.Battle.Grid.GetNearestCell(hit.Point, grid.CellRadius, null);
        grid.TargetCellSelectionCursor(cell);
        return (true, settings.targetUseGridCell ? cell.Alive()?.Combatant : null);
    }
}

/// <summary>Whoever offers things to drag; it hears where they were dropped.</summary>
public interface IDragOrigin
{
    void Dropped(DragInfo drag);

    /// <returns>Whether the drop is accepted.</returns>
    bool DroppedOnCombatant(Combatant c, DragInfo drag);

    bool DroppedToWorld(Vector3 position, DragInfo drag);
}

/// <summary>Something that can be dragged: carried by its button, and on the way with the pointer.</summary>
public class DragInfo(IDragOrigin? origin, IShortcut shortcut, Combatant? user) : HUDWrapper
{
    /// <summary>The shortcut slot that it comes from.</summary>
    public bool isGroupShortcut;
    public int shortcutListIndex = -1;
    public int shortcutSlot = -1;

    public IDragOrigin? Origin { get; set; } = origin;

    /// <summary>The box whose button it is.</summary>
    public GUIBox? BoxOrigin { get; set; }

    public IShortcut Shortcut => shortcut;

    public Combatant? User => user;

    /// <summary>The drag goes on while the game is paused.</summary>
    public bool InPause { get; set; }

    public MenuAudioClips Audio => throw new NotImplementedException();

    public bool UseOn(Combatant target, bool animate) => throw new NotImplementedException();

    /// <summary>Finds the target itself.</summary>
    public bool AutoUse() => throw new NotImplementedException();

    public bool ClickUse() => throw new NotImplementedException();

    public BaseAction? GetAction() => throw new NotImplementedException();
}

/// <summary>Shows what is being dragged, in a box at the pointer.</summary>
public class DragContent(DragInfo info) : GUIBoxContent
{
    public DragInfo Info => info;

    public override void Closed() { }

    public override void ShowBefore() { }

    public override void ShowAfter() { }

    public override bool CheckDrop(DragInfo drag, Vector2 position) => false;
}
