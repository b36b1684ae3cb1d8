using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>Collects what each camera sees, and holds everything that a window has to draw.</summary>
public sealed class DrawingStage
{
    /// <summary>
    /// Maximum distance from the camera at which an object outside the view can cast a shadow into the image, in world units.
    /// </summary>
    private const float ShadowReach = 45;

    private readonly World world;
    private readonly PartList<Camera> cameras = [];
    private readonly PartList<Renderer> renderers = [];
    private readonly PartList<Light> lights = [];
    private readonly PartList<Atmosphere> atmospheres = [];
    private readonly PartList<Projector> projectors = [];
    private readonly PartList<DetailGroup> groups = [];
    private readonly PartList<VirtualCamera> virtualCameras = [];
    private readonly PartList<CameraRig> rigs = [];
    private readonly List<(Renderer Renderer, float Distance)> flat = [];
    private readonly List<Camera> taking = [];
    private readonly List<CameraView> spare = [];
    private readonly List<Matrix4x4> bones = [];
    private readonly Action<Camera> picture;
    private Frustum frustum;

    internal DrawingStage(World world)
    {
        this.world = world;
        picture = TakePicture;
    }

    /// <summary>What each camera sees, in the order in which it has to be drawn: cameras that draw into textures come first.</summary>
    public List<CameraView> Views { get; } = [];

    /// <summary>The shapes that the canvases draw over the cameras' images.</summary>
    public DrawList Canvases { get; } = new();

    /// <summary>The shapes that the immediate-mode GUI draws over the canvases.</summary>
    public DrawList Gui { get; } = new();

    [Living]
    internal Camera? MainCamera
    {
        get
        {
            foreach (var camera in cameras)
                if (camera.WorldObject.Tag == "MainCamera" && !camera.WillBeDestroyed && !camera.WorldObject.WillBeDestroyed)
                    return camera;
            return null;
        }
    }

    internal IPartList ListOf(ScenePart part) => part switch
    {
        Renderer => renderers,
        Camera => cameras,
        Light => lights,
        Atmosphere => atmospheres,
        Projector => projectors,
        DetailGroup => groups,
        VirtualCamera => virtualCameras,
        CameraRig => rigs,
        _ => throw new ArgumentException($"{part.GetType()} is no kind of scene part that can be drawn.", nameof(part)),
    };

    internal void Run()
    {
        ForEach(renderers, world, static (renderer, world) => renderer.Advance(world));
        MoveRigs(world.Time.Delta);
        foreach (var view in Views)
            view.Empty();
        spare.AddRange(Views);
        Views.Clear();
        bones.Clear();
        taking.Clear();
        // Works on a copy of the list, because the cameras' scripts may enable or disable cameras in the meantime.
        taking.AddRange(cameras);
        taking.Sort(static (a, b) =>
        {
            var byTarget = (a.Target == null).CompareTo(b.Target == null);
            var byOrder = byTarget != 0 ? byTarget : a.Order.CompareTo(b.Order);
            return byOrder != 0 ? byOrder : a.Serial.CompareTo(b.Serial);
        });
        ForEach(taking, picture, static (camera, picture) =>
        {
            if (camera.Live && !camera.WorldObject.WillBeDestroyed)
                camera.DrawImage(picture);
        });
    }

    /// <summary>Calls code for each part. If the code fails for one part, logs the error and continues with the others.</summary>
    private static void ForEach<TPart, TState>(List<TPart> parts, TState state, Action<TPart, TState> code) where TPart : ScenePart
    {
        TPart? part = null;
        // One try block covers all parts, since a block for each part would be slow. Only an error begins a new one.
        for (var i = 0; i < parts.Count; i++)
            try
            {
                for (; i < parts.Count; i++)
                {
                    part = parts[i];
                    code(part, state);
                }
            }
            catch (Exception error)
            {
                EngineLog.Error(error, part);
            }
    }

    internal void MoveRigs(float seconds)
    {
        VirtualCamera? foremost = null;
        foreach (var camera in virtualCameras)
        {
            camera.Advance(seconds);
            if (foremost == null || camera.Priority > foremost.Priority)
                foremost = camera;
        }
        foreach (var rig in rigs)
            rig.Take(foremost);
    }

    private void TakePicture(Camera camera)
    {
        if (camera.Target is { IsCreated: false } released)
            released.Create();
        var view = spare.Count > 0 ? spare[^1] : new CameraView(bones);
        if (spare.Count > 0)
            spare.RemoveAt(spare.Count - 1);
        Views.Add(view);
        Describe(camera, view);
        frustum = new Frustum(view.View * view.Projection);
        foreach (var light in lights)
            view.Lights.Add(light.Told);
        ForEach(groups, view, static (group, view) => group.Choose(view));
        ForEach(renderers, (stage: this, camera, view), static (renderer, call) =>
        {
            if (call.camera.Mask.Has(renderer.WorldObject.Layer) && renderer.Visible && !renderer.IsReplaced && !renderer.WorldObject.WillBeDestroyed)
                call.stage.Show(renderer, call.view);
        });
        // Flat shapes can be transparent, so the farthest ones have to be drawn first.
        flat.Sort(static (a, b) => a.Distance != b.Distance ? b.Distance.CompareTo(a.Distance) : a.Renderer.Serial.CompareTo(b.Renderer.Serial));
        foreach (var (renderer, _) in flat)
            Safely.Run(renderer, (renderer, view), static call => call.renderer.Draw(call.view, seen: true));
        flat.Clear();
        ForEach(projectors, view, static (projector, view) => projector.Draw(view));
    }

    private void Show(Renderer renderer, CameraView view)
    {
        var bounds = renderer.Bounds;
        var seen = frustum.Meets(bounds);
        if (seen)
            renderer.MarkSeen(world.Frame);
        else if (!renderer.CastsShadows || Vector3.Distance(bounds.ClosestPoint(view.Position), view.Position) > ShadowReach)
            return;
        if (renderer.IsFlat)
            flat.Add((renderer, Vector3.Dot(bounds.Center - view.Position, view.Forward)));
        else
            renderer.Draw(view, seen);
    }

    private void Describe(Camera camera, CameraView view)
    {
        view.View = camera.View;
        view.Projection = camera.Projection;
        view.Position = Matrix4x4.Invert(view.View, out var place) ? place.Translation : default;
        (view.NearPlane, view.FarPlane) = (camera.NearPlane, camera.FarPlane);
        (view.Clear, view.Background, view.Target) = (camera.Clear, camera.Background, camera.Target);
        view.Atmosphere = atmospheres.Count > 0 ? atmospheres[^1] : null;
        view.Look = camera.WorldObject.Get<PostProcessing>() is { Enabled: true } treatment && treatment.profile.IsAlive() ? treatment.profile : null;
        var pixels = camera.PixelArea;
        var height = camera.Target?.Height ?? world.Height;
        view.Area = new(pixels.X, height - pixels.YMax, pixels.Width, pixels.Height);
    }
}

/// <summary>The view frustum: the space that a camera sees, between six planes.</summary>
internal readonly struct Frustum
{
    private readonly Vector4 left, right, bottom, top, near, far;

    public Frustum(Matrix4x4 m)
    {
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        left = w + x;
        right = w - x;
        bottom = w + y;
        top = w - y;
        near = w + z;
        far = w - z;
    }

    public bool Meets(in Box box) =>
        Reaches(left, box) && Reaches(right, box) && Reaches(bottom, box) && Reaches(top, box) && Reaches(near, box) && Reaches(far, box);

    private static bool Reaches(Vector4 plane, in Box box)
    {
        var corner = new Vector3(
            plane.X > 0 ? box.Max.X : box.Min.X, plane.Y > 0 ? box.Max.Y : box.Min.Y, plane.Z > 0 ? box.Max.Z : box.Min.Z);
        return plane.X * corner.X + plane.Y * corner.Y + plane.Z * corner.Z + plane.W >= 0;
    }
}
