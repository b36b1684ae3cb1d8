using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// Leaves out one side of each mesh: the far side when colours are drawn, the near side for outlines. A mesh with a
/// negative scale is mirrored, which exchanges its sides.
/// </summary>
internal struct Culling
{
    /// <summary>OpenGL's values for the side to leave out. The fronts of our meshes are clockwise, which OpenGL counts as backs.</summary>
    public const int Front = 0, Back = 1;

    private readonly int side;
    private bool isMirrored;

    private Culling(int side) => this.side = side;

    /// <summary>Begins to draw meshes with one side left out.</summary>
    /// <param name="side">The side to leave out: <see cref="Front"/> or <see cref="Back"/>.</param>
    public static Culling Begin(int side)
    {
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(side);
        return new(side);
    }

    /// <summary>Called before each mesh is drawn, because mirrored ones need the other side.</summary>
    public void Follow(in SceneItem item)
    {
        if (item.IsMirrored == isMirrored)
            return;
        isMirrored = item.IsMirrored;
        Rlgl.SetCullFace(isMirrored ? Front + Back - side : side);
    }
}
