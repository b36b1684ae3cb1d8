using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>The highlights of one cell. Only the newest one that isn't hidden is shown.</summary>
internal class GridCellHighlights(BattleGridCellComponent cell)
{
    /// <summary>All highlights of the cell, the newest last. A highlight that has priority stays at the end.</summary>
    private readonly List<GridHighlightType> stack = [];

    private readonly Dictionary<GridHighlightType, WorldObject> instances = [];
    private GridHighlightType current, priority;

    private static BattleGridHighlightSettings Settings => Tarv.BattleSystem.gridHighlights;

    /// <summary>The object that is placed on the cell to show the current highlight; null if there is none.</summary>
    [Living]
    public WorldObject? Instance
    {
        get => instances.GetValueOrDefault(current).Alive();
        set
        {
            if (value.IsAlive())
                instances[current] = value;
            else
                instances.Remove(current);
        }
    }

    public void Add(GridHighlightType type)
    {
        if (type == current)
            return;
        StopDrawing();
        // Two kinds of highlights can have priority: MarkedCell, for a combatant who is moving to this cell, and the "Selecting"
        // types, for a combatant here who is choosing an action.
        if (type is GridHighlightType.MarkedCell or >= GridHighlightType.SelectingPlayer)
            priority = type;
        stack.Add(type);
        if (Settings.selectingPriority && priority != GridHighlightType.None)
        {
            RemoveAll(priority);
            stack.Add(priority);
        }
        DrawNewest();
    }

    private void RemoveAll(GridHighlightType type)
    {
        for (var i = stack.Count - 1; i >= 0; i--)
            if (stack[i] == type)
                stack.RemoveAt(i);
    }

    public void Remove(GridHighlightType type)
    {
        if (type == priority)
            priority = GridHighlightType.None;
        RemoveAll(type);
        if (type != current)
            return;
        StopDrawing();
        DrawNewest();
    }

    public void Clear()
    {
        StopDrawing();
        stack.Clear();
        current = priority = GridHighlightType.None;
    }

    public void Hide(bool hide)
    {
        if (hide ? !Settings.IsHidden(current) : stack.Count == 0)
            return;
        StopDrawing();
        DrawNewest();
    }

    private void DrawNewest()
    {
        current = FindNewest();
        DrawAgain();
    }

    private GridHighlightType FindNewest()
    {
        var isHiding = cell.parentGrid.IsAlive() && cell.parentGrid.HighlightsHidden;
        for (var i = stack.Count - 1; i >= 0; i--)
            if (!isHiding || !Settings.IsHidden(stack[i]))
                return stack[i];
        return GridHighlightType.None;
    }

    public void DrawAgain() => Settings.GetHighlight(current)?.Highlight(cell);

    private void StopDrawing() => Settings.GetHighlight(current)?.StopHighlight(cell);

    public void HideInstances()
    {
        foreach (var instance in instances.Values)
            if (instance.IsAlive())
                instance.Active = false;
    }

    public void DestroyInstances()
    {
        foreach (var instance in instances.Values)
            HaldenWrapper.Destroy(instance);
        instances.Clear();
    }
}
