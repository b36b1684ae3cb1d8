using System.Numerics;

namespace Halden;

/// <summary>
/// Size and place of a canvas object within its parent's rectangle, y up. It moves the object's <see cref="Transform"/>,
/// which stands at the pivot; who moves the transform changes <see cref="AnchoredPosition"/>.
/// </summary>
public sealed class RectLayout : Component, IStoreHook
{
    [Stored] private Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f);
    [Stored] private Vector2 anchoredPosition;
    [Stored] private Vector2 sizeDelta = new(100);

    private bool isPlaced;
    private Vector2 placedAt, placedReference;
    private Rect placedRect;

    /// <summary>Where the lower left corner is tied to the parent, as a share of its rectangle: (0, 0) lower left, (1, 1) upper right.</summary>
    public Vector2 AnchorMin { get => anchorMin; set { Adopt(); anchorMin = value; ApplyLayout(); } }

    /// <summary>Where the upper right corner is tied. Apart from <see cref="AnchorMin"/> the object stretches with its parent.</summary>
    public Vector2 AnchorMax { get => anchorMax; set { Adopt(); anchorMax = value; ApplyLayout(); } }

    /// <summary>The point that is placed, turned and scaled about, as a share of the own rectangle.</summary>
    public Vector2 Pivot { get => pivot; set { Adopt(); pivot = value; ApplyLayout(); } }

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get { Adopt(); return anchoredPosition; }
        set { Adopt(); anchoredPosition = value; ApplyLayout(); }
    }

    /// <summary>By how much the object is larger than the room between its anchors; its size where these are one point.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set { Adopt(); sizeDelta = value; ApplyLayout(); } }

    public Vector2 Size
    {
        get => sizeDelta + RoomBetweenAnchors;
        set => SizeDelta = value - RoomBetweenAnchors;
    }

    /// <summary>The rectangle around the pivot, in own units; y is its lower edge.</summary>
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

    /// <summary>Ties both corners to one point of the parent and stands there with the same point of its own.</summary>
    public void PinTo(Vector2 share)
    {
        Adopt();
        anchorMin = anchorMax = pivot = share;
        ApplyLayout();
    }

    /// <summary>Fills the parent up to an equal margin on all sides.</summary>
    public void Stretch(float margin = 0)
    {
        Adopt();
        (anchorMin, anchorMax) = (Vector2.Zero, Vector2.One);
        (anchoredPosition, sizeDelta) = ((Vector2.One - pivot * 2) * margin, new(-2 * margin));
        ApplyLayout();
    }

    /// <summary>From a pixel of the window, counted from the lower left, to own units around the pivot.</summary>
    public Vector2 FromScreen(Vector2 pixel)
    {
        var canvas = Canvas.Above(Transform);
        var local = Transform.PointToLocal(canvas == null ? new(pixel, 0) : canvas.ScreenToWorld(pixel));
        return new(local.X, local.Y);
    }

    /// <summary>True for a pixel of the window inside the rectangle.</summary>
    public bool ContainsScreenPoint(Vector2 pixel) => Rect.Contains(FromScreen(pixel));

    /// <summary>Where a pixel of the window lies, from (0, 0) at the lower left to (1, 1) at the upper right; beyond the edges it stays there.</summary>
    public Vector2 ShareAt(Vector2 pixel)
    {
        var rect = Rect;
        var share = (FromScreen(pixel) - rect.Position) / Vector2.Max(rect.Size, new(1e-6f));
        return Vector2.Clamp(share, Vector2.Zero, Vector2.One);
    }

    void IStoreHook.BeforeStore() => Adopt();

    void IStoreHook.AfterRestore() => ApplyLayout();

    internal override void Met() => Adopt();

    /// <summary>The object hangs below another one: it keeps its distance from the anchors, or its place in the world.</summary>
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

    /// <summary>Takes over where the transform was put since the last placement.</summary>
    private void Adopt()
    {
        // Equals, since a place that isn't a number never equals itself by ==, and would be kept for ever.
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
            Adopt();
        isPlaced = true;
        placedReference = Reference(ParentRect);
        placedAt = placedReference + anchoredPosition;
        if (LocalPosition != placedAt)
            Transform.LocalPosition = new(placedAt, Transform.LocalPosition.Z);
        var rect = Rect;
        // What hangs below is tied to the rectangle alone, and moves along with the object.
        if (rect == placedRect)
            return;
        placedRect = rect;
        var children = Transform.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i].WorldObject.Get<RectLayout>() is { isPlaced: true } layout)
                layout.ApplyLayout();
    }

    /// <summary>The point in the parent that <see cref="AnchoredPosition"/> counts from.</summary>
    private Vector2 Reference(Rect parent) => parent.Position + (anchorMin + (anchorMax - anchorMin) * pivot) * parent.Size;

    private Vector2 LocalPosition => new(Transform.LocalPosition.X, Transform.LocalPosition.Y);
}
