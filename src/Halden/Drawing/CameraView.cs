using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>A mesh to draw, with its material and its place in the world.</summary>
/// <param name="FirstBone">Index of the mesh's first bone matrix in <see cref="CameraView.Bones"/>; −1 for a mesh without bones.
/// With bones, <paramref name="LocalToWorld"/> isn't used.</param>
/// <param name="IsSeen">Whether the mesh may be inside the image. Otherwise only its shadow is drawn.</param>
public readonly record struct MeshDraw(
    Mesh Mesh, Material Material, Matrix4x4 LocalToWorld, int FirstBone, int BoneCount, int Layer, bool CastsShadow, bool IsSeen = true);

public enum LightKind { Sun, Point, Spot }

public readonly record struct LightDraw(LightKind Kind, Vector3 Position, Vector3 Direction, Color Color, float Range, float Angle, Layers Layers, bool CastsShadow);

/// <summary>An image to project onto the meshes inside <paramref name="Bounds"/>.</summary>
/// <param name="IntoPicture">Converts world coordinates to coordinates in the image: x and y are from −1 to 1 across the
/// image, and z is from 0 to 1 along the projection.</param>
public readonly record struct ProjectorDraw(Matrix4x4 IntoPicture, Box Bounds, Material Material, Layers Layers);

/// <summary>
/// What a camera clears before it draws. <see cref="Depth"/> keeps the image of earlier cameras and draws over it.
/// </summary>
public enum ClearMode { Sky = 1, Color = 2, Depth = 3, Nothing = 4 }

/// <summary>Everything that has to be drawn for one camera in a frame.</summary>
public sealed class CameraView(List<Matrix4x4> bones)
{
    public Matrix4x4 View, Projection;
    public Vector3 Position;
    public float NearPlane, FarPlane;

    /// <summary>
    /// The direction in the world that points right in the image. <see cref="Up"/> and <see cref="Forward"/> are the other two axes.
    /// </summary>
    public Vector3 Right => new(View.M11, View.M21, View.M31);
    public Vector3 Up => new(View.M12, View.M22, View.M32);
    public Vector3 Forward => new(View.M13, View.M23, View.M33);

    /// <summary>The part of the window or texture to draw into, in pixels from the upper left.</summary>
    public Rect Area;
    public ClearMode Clear;
    public Color Background;

    /// <summary>The texture to draw into; null for the window.</summary>
    public TargetTexture? Target;

    /// <summary>The sky and mist to draw; null for none.</summary>
    public Atmosphere? Atmosphere;

    /// <summary>Effects to apply to the finished image; null for none.</summary>
    public LookProfile? Look;

    public readonly List<MeshDraw> Meshes = [];

    /// <summary>Flat shapes, in the order in which they are drawn. They come after the meshes, since they can be transparent.</summary>
    public readonly SceneQuads Quads = new();
    public readonly List<ProjectorDraw> Projectors = [];
    public readonly List<LightDraw> Lights = [];

    /// <summary>The bone matrices of all figures. All views of a frame share this list, since they show the same poses.</summary>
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
