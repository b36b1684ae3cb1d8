using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Culls one side of each mesh while it is drawn: usually the far side, but the near side for outlines and shadows.</summary>
internal struct Culling
{
    /// <summary>
    /// Raylib's numbers for the two sides of a mesh. Raylib's front is the back of our meshes, because their triangles run clockwise.
    /// </summary>
    public const int Front = 0, Back = 1;

    private readonly int side;
    private bool isMirrored;

    private Culling(int side) => this.side = side;

    /// <summary>Begins to cull all triangles that turn the given side towards the camera.</summary>
    /// <param name="side">The side to cull: <see cref="Front"/> or <see cref="Back"/>.</param>
    public static Culling Begin(int side)
    {
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(side);
        return new(side);
    }

    /// <summary>
    /// Called before each mesh is drawn. If the mesh is mirrored, its front and back are swapped, so the other side is culled.
    /// </summary>
    public void Follow(in SceneItem item)
    {
        if (item.IsMirrored == isMirrored)
            return;
        isMirrored = item.IsMirrored;
        Rlgl.SetCullFace(isMirrored ? Front + Back - side : side);
    }
}
