using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>One mesh in one place.</summary>
/// <param name="FirstBone">Where its bone matrices begin in <see cref="CameraView.Bones"/>; −1 without bones.</param>
public readonly record struct MeshDraw(Mesh Mesh, Material Material, Matrix4x4 Place, int FirstBone, int BoneCount, int Layer, bool CastsShadow);

public enum LightKind { Sun, Point, Spot }

public readonly record struct LightDraw(LightKind Kind, Vector3 Position, Vector3 Direction, Color Color, float Range, float Angle, Layers Layers, bool CastsShadow);

/// <summary>How much of the old picture a camera wipes away before it draws.</summary>
public enum ClearMode { Sky = 1, Color = 2, Depth = 3, Nothing = 4 }

/// <summary>The picture that one camera takes in a frame: all that whoever draws needs to know.</summary>
public sealed class CameraView
{
    public Matrix4x4 View, Projection;
    public Vector3 Position;
    public float NearPlane, FarPlane;

    /// <summary>In pixels of the target, from the upper left.</summary>
    public Rect Area;
    public ClearMode Clear;
    public Color Background;

    /// <summary>Where the picture goes; none: the window.</summary>
    public TargetTexture? Target;

    public readonly List<MeshDraw> Meshes = [];
    public readonly List<LightDraw> Lights = [];
    public readonly List<Matrix4x4> Bones = [];
}
