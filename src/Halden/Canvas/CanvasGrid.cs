using System;
using System.Numerics;

namespace Halden;

/// <summary>Places the active children of its object in cells of equal size, row by row from the upper left.</summary>
public sealed class CanvasGrid : Component
{
    [field: Stored] public Vector2 CellSize { get; set; } = new(100);
    [field: Stored] public Vector2 Spacing { get; set; }

    /// <summary>Number of cells in a row; 0 for as many as fit.</summary>
    [field: Stored] public int Columns { get; set; }

    /// <summary>
    /// Places the children immediately. Without this call, they are placed when the canvas is next drawn
    /// or searched for the element under a pointer.
    /// </summary>
    public void Arrange()
    {
        var step = CellSize + Spacing;
        var width = WorldObject.GetOrAdd<RectLayout>().Size.X;
        var columns = Columns > 0 ? Columns : Math.Max(1, (int)((width + Spacing.X + 0.01f) / MathF.Max(step.X, 1e-3f)));
        var cell = 0;
        var children = Transform.Children;
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[i].WorldObject;
            if (!child.Active || child.WillBeDestroyed)
                continue;
            var layout = child.GetOrAdd<RectLayout>();
            var corner = new Vector2(cell % columns * step.X, -(cell / columns) * step.Y);
            Put(layout, corner + new Vector2(layout.Pivot.X, layout.Pivot.Y - 1) * CellSize);
            cell++;
        }
    }

    private void Put(RectLayout child, Vector2 at)
    {
        var corner = new Vector2(0, 1);
        if (child.AnchorMin != corner)
            child.AnchorMin = corner;
        if (child.AnchorMax != corner)
            child.AnchorMax = corner;
        if (child.SizeDelta != CellSize)
            child.SizeDelta = CellSize;
        if (child.AnchoredPosition != at)
            child.AnchoredPosition = at;
    }
}
