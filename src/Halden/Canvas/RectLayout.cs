using System.Numerics;

namespace Halden;

/// <summary>
/// The size and position of a canvas object within its parent's rectangle. Y increases upwards. If other code moves the
/// transform, <see cref="AnchoredPosition"/> changes with it.
/// </summary>
public sealed class RectLayout : Component, IStoreHook
{
    [Stored] private Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f);
    [Stored] private Vector2 anchoredPosition;
    [Stored] private Vector2 sizeDelta = new(100);

    private bool isPlaced;
    private Vector2 placedAt, placedReference;
    private Rect placedRect;

    /// <summary>
    /// The point of the parent to which the object's lower left corner is tied. (0, 0) is the
    /// parent's lower left corner, (1, 1) the upper right.
    /// </summary>
    public Vector2 AnchorMin { get => anchorMin; set { TakeOverMovement(); anchorMin = value; ApplyLayout(); } }

    /// <summary>
    /// The point of the parent to which the object's upper right corner is tied. (0, 0) is the
    /// parent's lower left corner, (1, 1) the upper right.
    /// </summary>
    public Vector2 AnchorMax { get => anchorMax; set { TakeOverMovement(); anchorMax = value; ApplyLayout(); } }

    /// <summary>
    /// The object's reference point, from (0, 0) at its lower left to (1, 1) at its upper right. The object is
    /// placed by this point, and rotated and scaled around it.
    /// </summary>
    public Vector2 Pivot { get => pivot; set { TakeOverMovement(); pivot = value; ApplyLayout(); } }

    /// <summary>
    /// Where the pivot is, relative to the anchors, in canvas units. If the two anchors differ, the position is measured from a point
    /// between them. For a pivot of (0.5, 0.5), this is the point halfway between the anchors.
    /// </summary>
    public Vector2 AnchoredPosition
    {
        get { TakeOverMovement(); return anchoredPosition; }
        set { TakeOverMovement(); anchoredPosition = value; ApplyLayout(); }
    }

    /// <summary>
    /// How much larger the object is than the space between its anchors, in canvas units. If both anchors
    /// are the same point, this is the object's size.
    /// </summary>
    public Vector2 SizeDelta { get => sizeDelta; set { TakeOverMovement(); sizeDelta = value; ApplyLayout(); } }

    public Vector2 Size
    {
        get => sizeDelta + RoomBetweenAnchors;
        set => SizeDelta = value - RoomBetweenAnchors;
    }

    /// <summary>The object's rectangle in its own units, relative to the pivot. The y axis points up.</summary>
    public Rect Rect
    {
        get
        {
            var size = Size;
            return new(-pivot * size, size);
        }
    }

    private Vector2 RoomBetweenAnchors => anchorMax == anchorMin ? Vector2.Zero : (anchorMax - anchorMin) * ParentRect.Size;

    private Rect ParentRect => Above?.Rect ?? default;

    [Living] private RectLayout? Above => Transform.Parent?.WorldObject.Get<RectLayout>();

    /// <summary>
    /// Ties a point of the object to the same point of its parent, and makes it the pivot. (0, 0) is the lower left corner of both, (1, 1)
    /// the upper right one. <see cref="AnchoredPosition"/> stays the same.
    /// </summary>
    public void PinTo(Vector2 share)
    {
        TakeOverMovement();
        anchorMin = anchorMax = pivot = share;
        ApplyLayout();
    }

    /// <summary>Makes the object fill its parent, except for a margin on all sides, in canvas units.</summary>
    public void Stretch(float margin = 0)
    {
        TakeOverMovement();
        (anchorMin, anchorMax) = (Vector2.Zero, Vector2.One);
        (anchoredPosition, sizeDelta) = ((Vector2.One - pivot * 2) * margin, new(-2 * margin));
        ApplyLayout();
    }

    /// <summary>
    /// Converts a pixel of the window, counted from the lower left, to a position in the object's own units, relative to its pivot.
    /// </summary>
    public Vector2 FromScreen(Vector2 pixel)
    {
        var canvas = Canvas.Above(Transform);
        var local = Transform.PointToLocal(canvas == null ? new(pixel, 0) : canvas.ScreenToWorld(pixel));
        return new(local.X, local.Y);
    }

    /// <summary>Returns whether a pixel of the window, counted from the lower left, is inside the rectangle.</summary>
    public bool ContainsScreenPoint(Vector2 pixel) => Rect.Contains(FromScreen(pixel));

    /// <summary>
    /// Returns where in the rectangle a pixel of the window lies, from (0, 0) at the lower left to (1, 1) at the upper right. For
    /// a pixel outside, returns the nearest point on the edge.
    /// </summary>
    public Vector2 ShareAt(Vector2 pixel)
    {
        var rect = Rect;
        var share = (FromScreen(pixel) - rect.Position) / Vector2.Max(rect.Size, new(1e-6f));
        return Vector2.Clamp(share, Vector2.Zero, Vector2.One);
    }

    void IStoreHook.BeforeStore() => TakeOverMovement();

    void IStoreHook.AfterRestore() => ApplyLayout();

    internal override void FirstActivated() => TakeOverMovement();

    /// <summary>Updates the object's position after it has got a new parent.</summary>
    /// <param name="keepPlace">Whether the object stays where it is in the world. Otherwise it keeps its distance from its anchors.</param>
    internal void ParentChanged(bool keepPlace)
    {
        if (!isPlaced)
            return;
        if (keepPlace)
        {
            placedAt = LocalPosition;
            anchoredPosition = placedAt - Reference(ParentRect);
        }
        ApplyLayout();
    }

    /// <summary>Updates <see cref="AnchoredPosition"/> if other code has moved the transform since the last layout.</summary>
    private void TakeOverMovement()
    {
        // Equals treats NaN as equal to itself, unlike ==. With ==, an invalid position would count as a new movement each
        // time, and overwrite any valid one that is set later.
        if (isPlaced && LocalPosition.Equals(placedAt))
            return;
        if (!isPlaced)
            (placedReference, placedRect) = (Reference(ParentRect), Rect);
        isPlaced = true;
        placedAt = LocalPosition;
        anchoredPosition = placedAt - placedReference;
    }

    private void ApplyLayout()
    {
        if (isPlaced)
            TakeOverMovement();
        isPlaced = true;
        placedReference = Reference(ParentRect);
        placedAt = placedReference + anchoredPosition;
        if (LocalPosition != placedAt)
            Transform.LocalPosition = new(placedAt, Transform.LocalPosition.Z);
        var rect = Rect;
        // If only the position has changed, the children move with the object and need no new layout.
        if (rect == placedRect)
            return;
        placedRect = rect;
        var children = Transform.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i].WorldObject.Get<RectLayout>() is { isPlaced: true } layout)
                layout.ApplyLayout();
    }

    /// <summary>Returns the point in the parent from which <see cref="AnchoredPosition"/> is measured.</summary>
    private Vector2 Reference(Rect parent) => parent.Position + (anchorMin + (anchorMax - anchorMin) * pivot) * parent.Size;

    private Vector2 LocalPosition => new(Transform.LocalPosition.X, Transform.LocalPosition.Y);
}
