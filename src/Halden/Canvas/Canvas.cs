using System;
using System.Numerics;

namespace Halden;

/// <summary>
/// Draws the canvas objects below it over the picture of the cameras, later siblings on top. It fills the window;
/// positions in its world are pixels from the lower left, unless it hangs before a camera.
/// </summary>
public sealed class Canvas : Component
{
    [Stored] private Vector2 referenceSize;

    /// <summary>The window size that the content was laid out for, which is scaled until that fits in; zero: pixels.</summary>
    public Vector2 ReferenceSize
    {
        get => referenceSize;
        set { referenceSize = value; Fit(); }
    }

    /// <summary>Edges of pictures are moved to whole pixels.</summary>
    [field: Stored] public bool PixelPerfect { get; set; }

    /// <summary>Its objects hear pointers.</summary>
    [field: Stored] public bool TakesRays { get; set; } = true;

    /// <summary>Its objects stand before <see cref="Camera"/>, as long as there is one, instead of at their pixels.</summary>
    [field: Stored] public bool HangsBeforeCamera { get; set; }

    [Living][field: Stored] public Camera? Camera { get => field.Alive(); set; }

    /// <summary>From the camera, in world units.</summary>
    [field: Stored] public float Distance { get; set; } = 1;

    /// <summary>Pixels for one unit of the content.</summary>
    public float Scale => referenceSize is { X: > 0, Y: > 0 } && WorldObject.World is { } world
        ? MathF.Min(world.Width / referenceSize.X, world.Height / referenceSize.Y) : 1;

    /// <summary>The outermost canvas that an object hangs below, or its own.</summary>
    internal static Canvas? Above(Transform at)
    {
        Canvas? found = null;
        for (Transform? up = at; up.IsAlive(); up = up.Parent)
            found = up.WorldObject.Get<Canvas>() ?? found;
        return found;
    }

    /// <summary>From the world of its objects to pixels from the lower left.</summary>
    internal Matrix4x4 ToScreen
    {
        get
        {
            if (!HangsBeforeCamera || Camera == null || !Matrix4x4.Invert(Transform.LocalToWorld, out var back))
                return Matrix4x4.Identity;
            return back * Maths.Compose(Middle, Quaternion.Identity, new(Scale));
        }
    }

    internal Vector3 ScreenToWorld(Vector2 pixel) =>
        Matrix4x4.Invert(ToScreen, out var back) ? Vector3.Transform(new Vector3(pixel, 0), back) : new(pixel, 0);

    private Vector3 Middle => new(World.Width / 2f, World.Height / 2f, 0);

    internal override void SwitchedOn()
    {
        World.Canvas.Canvases.Add(this);
        Fit();
    }

    internal override void SwitchedOff() => World.Canvas.Canvases.Remove(this);

    /// <summary>Follows the window's size and the camera.</summary>
    internal void Fit()
    {
        if (!Live || WorldObject.World is not { } world || Above(Transform) != this)
            return;
        var layout = WorldObject.GetOrAdd<RectLayout>();
        var size = new Vector2(world.Width, world.Height) / Scale;
        if (layout.Size != size || layout.AnchorMin != layout.AnchorMax)
        {
            layout.PinTo(new(0.5f));
            layout.Size = size;
        }
        if (HangsBeforeCamera && Camera is { } seen)
            StandBefore(seen, size.Y);
        else
            Stand(Middle, Quaternion.Identity, Scale);
    }

    private void StandBefore(Camera seen, float height)
    {
        var top = seen.ViewportToWorld(new(0.5f, 1, Distance));
        var middle = seen.ViewportToWorld(new(0.5f, 0.5f, Distance));
        Stand(middle, seen.Transform.Rotation, Vector3.Distance(top, middle) * 2 / height);
    }

    private void Stand(Vector3 position, Quaternion rotation, float scale)
    {
        // Each write makes the places of all below count as old, so only what differs is written.
        if (Transform.Position != position)
            Transform.Position = position;
        if (Transform.Rotation != rotation)
            Transform.Rotation = rotation;
        if (Transform.LocalScale != new Vector3(scale))
            Transform.LocalScale = new(scale);
    }
}
