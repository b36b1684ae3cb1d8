using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// Leaves out one side of each mesh: the far one for colours, the near one for outlines. What a negative scale mirrors has its sides
/// exchanged.
/// </summary>
internal struct Culling
{
    /// <summary>The sides that OpenGL calls front and back. Our meshes have clockwise fronts, which are backs to it.</summary>
    public const int Front = 0, Back = 1;

    private readonly int side;
    private bool isMirrored;

    private Culling(int side) => this.side = side;

    /// <summary>Begins a pass over meshes.</summary>
    /// <param name="side">The side that is left out.</param>
    public static Culling Begin(int side)
    {
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(side);
        return new(side);
    }

    /// <summary>Called before each mesh is drawn.</summary>
    public void Follow(in SceneItem item)
    {
        if (item.IsMirrored == isMirrored)
            return;
        isMirrored = item.IsMirrored;
        Rlgl.SetCullFace(isMirrored ? Front + Back - side : side);
    }
}
