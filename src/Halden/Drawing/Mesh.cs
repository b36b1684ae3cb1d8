using System.Numerics;

namespace Halden;

/// <summary>
/// Triangles with one material. Optional arrays are empty or as long as <see cref="Positions"/>. Call <see cref="UpdateBounds"/>
/// on a mesh made by code, or cameras take it for a single point and leave it out.
/// </summary>
public sealed class Mesh : EngineObject
{
    public Vector3[] Positions = [];
    public Vector3[] Normals = [];

    /// <summary>Where a vertex lies on its picture or, far away from all of these, on its printed cloth: see <see cref="ClothOf"/>.</summary>
    public Vector2[] Uvs = [];

    /// <summary>Red lowest, alpha highest. Alpha is the width of the ink outline.</summary>
    public uint[] Colors = [];

    /// <summary>Four bone numbers for each vertex, the first one lowest.</summary>
    public uint[] Bones = [];
    public Vector4[] Weights = [];

    /// <summary>Three for each triangle, clockwise when seen from the front.</summary>
    public int[] Indices = [];

    /// <summary>The space around all positions. Cameras leave out what lies outside their view, and never look at the positions themselves.</summary>
    public Box Bounds;

    private float reach = -1;
    private int boneCount, bonesVersion;

    /// <summary>Raise it after changing an array that may already be drawn.</summary>
    public int Version = 1;

    /// <summary>All triangles have their corners, and all corners what they need.</summary>
    internal bool IsWhole
    {
        get
        {
            foreach (var index in Indices)
                if ((uint)index >= Positions.Length)
                    return false;
            return Fits(Normals.Length) && Fits(Uvs.Length) && Fits(Colors.Length) && Fits(Bones.Length) && Weights.Length == Bones.Length;
        }
    }

    /// <summary>
    /// The number of the pattern that a surface is printed with, or −1. Its texture coordinates begin at 1000, a hundred for each
    /// pattern, with the place on the cloth around that: a tiled picture never gets there.
    /// </summary>
    public static int ClothOf(Vector2 uv) => uv.X < 950 ? -1 : (int)((uv.X - 950) / 100);

    private bool Fits(int count) => count == 0 || count == Positions.Length;

    /// <summary>How many bones the vertices name.</summary>
    internal int BoneCount
    {
        get
        {
            if (bonesVersion == Version)
                return boneCount;
            (bonesVersion, boneCount) = (Version, 0);
            foreach (var four in Bones)
                for (var i = 0; i < 32; i += 8)
                    boneCount = System.Math.Max(boneCount, (int)(four >> i & 255) + 1);
            return boneCount;
        }
    }

    /// <summary>Shares the arrays: who changes the copy gives it new ones.</summary>
    internal Mesh Copy() => new()
    {
        Name = Name, Positions = Positions, Normals = Normals, Uvs = Uvs, Colors = Colors, Bones = Bones, Weights = Weights, Indices = Indices, Bounds = Bounds,
    };

    /// <summary>Fits <see cref="Bounds"/> around the positions. Call it whenever they have changed.</summary>
    public void UpdateBounds()
    {
        if (Positions.Length == 0)
            return;
        var bounds = new Box(Positions[0], Positions[0]);
        foreach (var position in Positions)
            bounds = bounds.Include(position);
        Bounds = bounds;
    }

    /// <summary>How far a vertex lies from the bone that moves it most, at rest.</summary>
    internal float ReachFromBones(Matrix4x4[] inverseBinds)
    {
        if (reach >= 0)
            return reach;
        reach = 0;
        for (var i = 0; i < Bones.Length; i++)
        {
            // The heaviest bone comes first.
            var bone = (int)(Bones[i] & 255);
            if (bone < inverseBinds.Length)
                reach = System.MathF.Max(reach, Vector3.Transform(Positions[i], inverseBinds[bone]).Length());
        }
        return reach;
    }
}
