using System.Numerics;

namespace Halden;

/// <summary>
/// Triangles with one material. Each array except <see cref="Indices"/> has one entry for each vertex, or is empty
/// if the mesh doesn't need it. Code that makes a mesh has to call <see cref="UpdateBounds"/>, or cameras may not show the mesh.
/// </summary>
public sealed class Mesh : EngineObject
{
    public Vector3[] Positions = [];
    public Vector3[] Normals = [];

    /// <summary>
    /// The texture coordinates of each vertex. Very high ones select a printed pattern instead of a
    /// point on the texture: see <see cref="PatternOf"/>.
    /// </summary>
    public Vector2[] Uvs = [];

    /// <summary>Colour of each vertex, red in the lowest byte and alpha in the highest. Alpha is the width of the ink outline.</summary>
    public uint[] Colors = [];

    /// <summary>The four bones that move each vertex. Each bone's index takes up one byte; the first bone is in the lowest byte.</summary>
    public uint[] Bones = [];

    /// <summary>How strongly each of the four bones moves a vertex, from 0 to 1. The strongest comes first.</summary>
    public Vector4[] Weights = [];

    /// <summary>Three vertex numbers for each triangle, clockwise when seen from the front.</summary>
    public int[] Indices = [];

    /// <summary>The box around all vertices. Cameras skip the mesh if this box is outside their view.</summary>
    public Box Bounds;

    private float reach;
    private int boneCount, bonesVersion, reachVersion;

    /// <summary>
    /// The version of the arrays. Increase this number after changing an array. Otherwise a mesh
    /// that has already been drawn keeps its old look.
    /// </summary>
    public int Version = 1;

    /// <summary>Whether all triangles refer to existing vertices, and all arrays have the right length.</summary>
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
    /// Returns the number of the pattern that is printed on a surface, or −1 for none. Horizontal texture coordinates from 950
    /// stand for pattern 0, those from 1050 for pattern 1, and so on.
    /// </summary>
    public static int PatternOf(Vector2 uv) => uv.X < 950 ? -1 : (int)((uv.X - 950) / 100);

    private bool Fits(int count) => count == 0 || count == Positions.Length;

    /// <summary>The highest bone index that the vertices refer to, plus 1; 0 for a mesh without bones.</summary>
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

    /// <summary>Returns a mesh that shares the arrays of this one. To change the copy, replace its arrays.</summary>
    internal Mesh Copy() => new()
    {
        Name = Name, Positions = Positions, Normals = Normals, Uvs = Uvs, Colors = Colors, Bones = Bones, Weights = Weights, Indices = Indices, Bounds = Bounds,
    };

    /// <summary>Fits <see cref="Bounds"/> around the positions. Call this whenever the positions have changed.</summary>
    public void UpdateBounds()
    {
        if (Positions.Length == 0)
            return;
        var bounds = new Box(Positions[0], Positions[0]);
        foreach (var position in Positions)
            bounds = bounds.Include(position);
        Bounds = bounds;
    }

    /// <summary>Returns the greatest distance between a vertex and the bone that moves it most, measured in the rest pose.</summary>
    internal float ReachFromBones(Matrix4x4[] inverseBinds)
    {
        if (reachVersion == Version)
            return reach;
        (reachVersion, reach) = (Version, 0);
        for (var i = 0; i < Bones.Length; i++)
        {
            // The bone with the highest weight comes first.
            var bone = (int)(Bones[i] & 255);
            if (bone < inverseBinds.Length)
                reach = System.MathF.Max(reach, Vector3.Transform(Positions[i], inverseBinds[bone]).Length());
        }
        return reach;
    }
}
