using System;
using System.Numerics;

namespace Halden;

/// <summary>
/// Draws its descendants over the cameras' image; later siblings cover earlier ones. The descendants' world positions are pixels from the
/// window's lower left corner, unless <see cref="HangsBeforeCamera"/> is true.
/// </summary>
public sealed class Canvas : Component
{
    [Stored] private Vector2 referenceSize;

    /// <summary>
    /// Window size that the content was designed for. The content is scaled so that this size just
    /// fits into the window; zero for no scaling.
    /// </summary>
    public Vector2 ReferenceSize
    {
        get => referenceSize;
        set { referenceSize = value; Fit(); }
    }

    /// <summary>Whether the edges of images are aligned with whole pixels.</summary>
    [field: Stored] public bool PixelPerfect { get; set; }

    /// <summary>Whether the objects on this canvas receive pointer events.</summary>
    [field: Stored] public bool TakesRays { get; set; } = true;

    /// <summary>
    /// Whether the canvas is placed in the scene, in front of <see cref="Camera"/>. Otherwise, or without a camera, it covers the window.
    /// </summary>
    [field: Stored] public bool HangsBeforeCamera { get; set; }

    [Living][field: Stored] public Camera? Camera { get => field.Alive(); set; }

    /// <summary>Distance from <see cref="Camera"/>, in world units.</summary>
    [field: Stored] public float Distance { get; set; } = 1;

    /// <summary>Size of one unit of the content, in pixels.</summary>
    public float Scale => referenceSize is { X: > 0, Y: > 0 } && WorldObject.World is { } world
        ? MathF.Min(world.Width / referenceSize.X, world.Height / referenceSize.Y) : 1;

    /// <summary>Returns the outermost canvas among an object and its ancestors; null if there is none.</summary>
    internal static Canvas? Above(Transform at)
    {
        Canvas? found = null;
        for (Transform? up = at; up.IsAlive(); up = up.Parent)
            found = up.WorldObject.Get<Canvas>() ?? found;
        return found;
    }

    /// <summary>The matrix that converts world positions on the canvas to pixels, counted from the window's lower left corner.</summary>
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

    /// <summary>Adapts the canvas to the window's size and to its camera.</summary>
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
        // Writing a value makes all descendants calculate their positions again. So only values that have changed are written.
        if (Transform.Position != position)
            Transform.Position = position;
        if (Transform.Rotation != rotation)
            Transform.Rotation = rotation;
        if (Transform.LocalScale != new Vector3(scale))
            Transform.LocalScale = new(scale);
    }
}
