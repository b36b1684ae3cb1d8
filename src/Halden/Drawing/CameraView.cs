using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>One mesh in one place.</summary>
/// <param name="FirstBone">Where its bone matrices begin in <see cref="CameraView.Bones"/>; −1 without bones. They lead into the world.</param>
/// <param name="IsSeen">False when it stands outside the picture and only its shadow can fall into it.</param>
public readonly record struct MeshDraw(
    Mesh Mesh, Material Material, Matrix4x4 LocalToWorld, int FirstBone, int BoneCount, int Layer, bool CastsShadow, bool IsSeen = true);

public enum LightKind { Sun, Point, Spot }

public readonly record struct LightDraw(LightKind Kind, Vector3 Position, Vector3 Direction, Color Color, float Range, float Angle, Layers Layers, bool CastsShadow);

/// <summary>A picture thrown onto the meshes within a space, which <paramref name="IntoPicture"/> brings to −1 to 1 across and 0 to 1 along.</summary>
public readonly record struct ProjectorDraw(Matrix4x4 IntoPicture, Box Bounds, Material Material, Layers Layers);

/// <summary>How much of the old picture a camera wipes away before it draws.</summary>
public enum ClearMode { Sky = 1, Color = 2, Depth = 3, Nothing = 4 }

/// <summary>The picture that one camera takes in a frame: all that whoever draws needs to know.</summary>
public sealed class CameraView(List<Matrix4x4> bones)
{
    public Matrix4x4 View, Projection;
    public Vector3 Position;
    public float NearPlane, FarPlane;

    /// <summary>Directions of the picture in the world.</summary>
    public Vector3 Right => new(View.M11, View.M21, View.M31);
    public Vector3 Up => new(View.M12, View.M22, View.M32);
    public Vector3 Forward => new(View.M13, View.M23, View.M33);

    /// <summary>In pixels of the target, from the upper left.</summary>
    public Rect Area;
    public ClearMode Clear;
    public Color Background;

    /// <summary>Where the picture goes; none: the window.</summary>
    public TargetTexture? Target;

    /// <summary>Sky and mist; none in worlds without.</summary>
    public Atmosphere? Atmosphere;

    /// <summary>What the post-processing asks for; none: nothing.</summary>
    public LookProfile? Look;

    public readonly List<MeshDraw> Meshes = [];

    /// <summary>Drawn after the meshes, in this order, through each other.</summary>
    public readonly SceneQuads Quads = new();
    public readonly List<ProjectorDraw> Projectors = [];
    public readonly List<LightDraw> Lights = [];

    /// <summary>Shared by all views of a frame, since a figure stands the same for each of them.</summary>
    public List<Matrix4x4> Bones => bones;

    internal void Empty()
    {
        Meshes.Clear();
        Lights.Clear();
        Quads.Clear();
        Projectors.Clear();
        (Target, Atmosphere, Look) = (null, null, null);
    }
}
