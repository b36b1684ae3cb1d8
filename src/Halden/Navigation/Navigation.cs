using System.Numerics;

namespace Halden;

/// <summary>Searches the navigation mesh: the walkable ground of the loaded scenes.</summary>
public static class Navigation
{
    /// <summary>Returns the nearest point on walkable ground, or null if there is none within the distance.</summary>
    /// <param name="areas">Each bit allows one of the areas 0 to 31; −1 allows all.</param>
    public static Vector3? Nearest(Vector3 point, float distance, int areas = -1) =>
        World.Current.Navigation.Ground.Nearest(point, distance, areas);
}

/// <summary>
/// Assigns the ground of this object and its descendants to one of the areas 0 to 31, so that
/// <see cref="Navigation.Nearest"/> can leave it out. All other ground is in area 0.
/// </summary>
public sealed class NavigationArea : Component
{
    [Stored] private int area;

    public int Area
    {
        get => area;
        set => area = value & 31;
    }
}
