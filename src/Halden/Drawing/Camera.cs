using System;
using System.Numerics;

namespace Halden;

/// <summary>Draws the world every frame, into the window or into a texture.</summary>
public sealed class Camera : ScenePart
{
    [Stored] private float fieldOfView = 50;
    [Stored] private float nearPlane = 0.1f;
    private float? aspect;

    /// <summary>
    /// The place and the field of view that a script gave the camera in <c>BeforeCulling</c> for the last image; null if no script
    /// changed them.
    /// </summary>
    private (Matrix4x4 Place, float FieldOfView)? drawn;

    /// <summary>The first enabled camera whose object has the tag "MainCamera"; null if there is none.</summary>
    [Living] public static Camera? Main => World.Current.Drawing.MainCamera;

    /// <summary>Vertical field of view, in degrees.</summary>
    public float FieldOfView { get => fieldOfView; set => fieldOfView = Math.Clamp(value, 1, 179); }
    public float NearPlane { get => nearPlane; set => nearPlane = MathF.Max(0.001f, value); }
    [field: Stored] public float FarPlane { get; set; } = 500;
    [field: Stored] public bool Orthographic { get; set; }

    /// <summary>Half the height of an orthographic view, in world units.</summary>
    [field: Stored] public float OrthographicSize { get; set; } = 5;
    [field: Stored] public ClearMode Clear { get; set; } = ClearMode.Sky;
    [field: Stored] public Color Background { get; set; } = new(0.93f, 0.87f, 0.75f);

    /// <summary>The layers that the camera draws.</summary>
    [field: Stored] public Layers Mask { get; set; } = Layers.All;

    /// <summary>Has no effect. Exists only because the project's data can refer to this property by name.</summary>
    [field: Stored] public Layers EventMask { get; set; } = Layers.All;

    /// <summary>Cameras with a lower order draw first.</summary>
    [field: Stored] public float Order { get; set; }

    /// <summary>The part of the window or texture to draw into, from (0, 0) at its lower left to (1, 1) at its upper right.</summary>
    [field: Stored] public Rect Area { get; set; } = new(0, 0, 1, 1);

    /// <summary>The texture to draw into; null for the window.</summary>
    [Living][field: Stored] public TargetTexture? Target { get => field.Alive(); set; }

    /// <summary>The image's width divided by its height. Follows <see cref="PixelArea"/> unless a value has been set.</summary>
    public float Aspect
    {
        get => aspect ?? PixelArea.Width / MathF.Max(1, PixelArea.Height);
        set => aspect = value;
    }

    public void ResetAspect() => aspect = null;

    /// <summary>Has no effect. Exists only because the project's data can refer to this property by name.</summary>
    [field: Stored] public int DepthTextureMode { get; set; }

    /// <summary>Has no effect. Exists only because the project's data can refer to this property by name.</summary>
    [field: Stored] public int RenderingPath { get; set; } = -1;

    /// <summary>Has no effect. Exists only because the project's data can refer to this property by name.</summary>
    [field: Stored] public int TransparencySortMode { get; set; }

    /// <summary>The part of the window or texture to draw into, in pixels from the lower left.</summary>
    public Rect PixelArea
    {
        get
        {
            var (width, height) = Target is { } texture ? (texture.Width, texture.Height)
                : WorldObject.World is { } world ? (world.Width, world.Height) : (1, 1);
            return new(Area.X * width, Area.Y * height, Area.Width * width, Area.Height * height);
        }
    }

    /// <summary>Returns the ray from the camera into the scene through a pixel, counted from the lower left of the window or texture.</summary>
    public Ray ScreenPointToRay(Vector2 point)
    {
        var near = ScreenToWorld(new(point, nearPlane));
        return new(near, Orthographic ? Forward : near - Eye);
    }

    /// <summary>
    /// Converts a point on the screen to a point in the world. x and y are pixels from the lower left, z is the distance from the
    /// camera along its view direction.
    /// </summary>
    public Vector3 ScreenToWorld(Vector3 point)
    {
        var pixels = PixelArea;
        var share = new Vector2((point.X - pixels.X) / pixels.Width, (point.Y - pixels.Y) / pixels.Height);
        return ViewportToWorld(new(share, point.Z));
    }

    /// <summary>
    /// Converts a point in the camera's image to a point in the world. x and y go from 0 at the lower left to 1 at the upper right, z
    /// is the distance from the camera along its view direction.
    /// </summary>
    public Vector3 ViewportToWorld(Vector3 point)
    {
        var half = HalfView(point.Z);
        return Vector3.Transform(new Vector3((point.X * 2 - 1) * half.X, (point.Y * 2 - 1) * half.Y, point.Z), DrawnPlace);
    }

    /// <summary>
    /// Converts a point in the world to a point on the screen. x and y are pixels from the lower left, z is the distance from the
    /// camera along its view direction, negative behind the camera.
    /// </summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var (share, pixels) = (WorldToViewport(point), PixelArea);
        return new(pixels.X + share.X * pixels.Width, pixels.Y + share.Y * pixels.Height, share.Z);
    }

    public Vector3 WorldToViewport(Vector3 point)
    {
        var seen = Vector3.Transform(point, View);
        var half = HalfView(seen.Z);
        return new(seen.X / half.X / 2 + 0.5f, seen.Y / half.Y / 2 + 0.5f, seen.Z);
    }

    /// <summary>The matrix from the world to the camera's space, in which z points along the view.</summary>
    public Matrix4x4 View => Matrix4x4.Invert(DrawnPlace, out var view) ? view : Matrix4x4.Identity;

    /// <summary>The matrix from the camera's space to a cube from −1 to 1. The nearest points have a z of −1.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            var depth = FarPlane - nearPlane;
            var half = HalfView(1);
            return Orthographic
                ? new(1 / half.X, 0, 0, 0, 0, 1 / half.Y, 0, 0, 0, 0, 2 / depth, 0, 0, 0, -(FarPlane + nearPlane) / depth, 1)
                : new(1 / half.X, 0, 0, 0, 0, 1 / half.Y, 0, 0, 0, 0, (FarPlane + nearPlane) / depth, 1,
                    0, 0, -2 * FarPlane * nearPlane / depth, 0);
        }
    }

    /// <summary>
    /// Calls <paramref name="picture"/> to draw the camera's image. Notifies the scripts on the camera's object before and after that.
    /// </summary>
    internal void DrawImage(Action<Camera> picture)
    {
        drawn = null;
        var before = (Transform.LocalToWorld, fieldOfView);
        var components = WorldObject.Components;
        for (var i = 0; i < components.Count; i++)
            Tell(components[i], static script => script.BeforeCulling());
        if ((Transform.LocalToWorld, fieldOfView) != before)
            drawn = (OwnPlace, fieldOfView);
        picture(this);
        // The last script comes first, so that each one finds the camera as it has left it, and can put it back.
        for (var i = components.Count - 1; i >= 0; i--)
            if (i < components.Count)
                Tell(components[i], static script => script.AfterDrawing());
    }

    private static void Tell(Component component, Action<Script> callback)
    {
        if (component is Script { Runs: true } script)
            script.Call(callback);
    }

    private Vector3 Eye => DrawnPlace.Translation;
    private Vector3 Forward => Vector3.TransformNormal(Vector3.UnitZ, DrawnPlace);
    private Matrix4x4 DrawnPlace => drawn?.Place ?? OwnPlace;

    /// <summary>The camera's position and rotation. Leaves out the scale, since the scale of an ancestor would stretch the image.</summary>
    private Matrix4x4 OwnPlace => Maths.Compose(Transform.Position, Transform.Rotation, Vector3.One);

    /// <summary>Returns half the width and half the height of what the camera sees at a distance, in world units.</summary>
    private Vector2 HalfView(float distance)
    {
        var height = Orthographic ? OrthographicSize : MathF.Tan((drawn?.FieldOfView ?? fieldOfView) / 2 * Maths.ToRadians) * distance;
        // At a distance of 0, the camera's view has no size. A tiny size is used instead, to avoid dividing by 0.
        if (MathF.Abs(height) < 1e-6f)
            height = 1e-6f;
        return new(height * Aspect, height);
    }
}
