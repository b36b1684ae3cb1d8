using System;
using System.Collections.Generic;
using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Halden;

/// <summary>
/// Pathfinding (A*) on square cells, each of which can have several floors. Cells are remembered until the scenery changes.
/// </summary>
internal sealed class WalkableGround(PhysicsSpace space)
{
    private const float CellSize = 0.3f;
    private const float BodyRadius = 0.45f;
    private const float BodyHeight = 1.8f;

    /// <summary>Height of the highest step, in world units. Rounding can make a step of 0.3 a little higher than it was meant to be.</summary>
    private const float StepHeight = 0.301f;

    private const int MaxFloors = 8;

    /// <summary>
    /// Maximum number of <see cref="Floor"/> objects that a search for a path examines. If the search hasn't reached the goal by then, the
    /// path leads to the nearest place to the goal that it has found.
    /// </summary>
    private const int LongestSearch = 20000;

    private static readonly float flattest = CharacterMover.MinimumUpAt(45);

    // The space that a figure needs. It begins above the height of a step, since figures simply climb steps.
    private readonly CapsuleShape room = new(BodyRadius, BodyHeight - StepHeight - 2 * BodyRadius);
    private readonly Dictionary<(int, int), Floor[]> columns = [];
    private readonly PriorityQueue<Floor, float> open = new();
    private readonly List<Floor> found = [];
    private readonly List<Floor> passed = [];
    private int version = -1;
    private int search;

    /// <summary>The walkable part of a cell at one height.</summary>
    private sealed class Floor(int x, int z, float height, int area)
    {
        public readonly int X = x, Z = z, Area = area;
        public readonly Vector3 Middle = new((x + 0.5f) * CellSize, height, (z + 0.5f) * CellSize);

        /// <summary>The neighbouring floors that can be reached directly from this one. Null until a search first needs them.</summary>
        public Floor[]? Next;

        // The number of the last search that came to this floor. Cost and From belong to that search, so other searches ignore them.
        public int Search;
        public float Cost;
        public Floor? From;

        /// <summary>Returns the point of the floor that is nearest to another point.</summary>
        public Vector3 Nearest(Vector3 point) => new(
            Math.Clamp(point.X, X * CellSize, (X + 1) * CellSize), Middle.Y,
            Math.Clamp(point.Z, Z * CellSize, (Z + 1) * CellSize));
    }

    private bool Prepare()
    {
        if (!space.PrepareScenery())
            return false;
        if (version != space.SceneryVersion)
            columns.Clear();
        version = space.SceneryVersion;
        return true;
    }

    private Floor[] Floors(int x, int z)
    {
        if (!columns.TryGetValue((x, z), out var floors))
            columns[(x, z)] = floors = LookAt(x, z);
        return floors;
    }

    /// <summary>Returns the floors of a cell on which a figure has room to walk, from the highest to the lowest.</summary>
    private Floor[] LookAt(int x, int z)
    {
        found.Clear();
        var from = new Vector3((x + 0.5f) * CellSize, space.SceneryBounds.Max.Y + 1, (z + 0.5f) * CellSize);
        while (found.Count < MaxFloors && space.CastDownToScenery(from, out var hit))
        {
            var standing = hit.Point + new Vector3(0, StepHeight + BodyRadius + room.Length / 2, 0);
            if (hit.Normal.Y >= flattest && space.IsFreeOfScenery(room, standing))
                found.Add(new(x, z, hit.Point.Y, hit.Collider.WorldObject.InAncestors<NavigationArea>()?.Area ?? 0));
            from = hit.Point - new Vector3(0, 0.01f, 0);
        }
        return found.Count == 0 ? [] : found.ToArray();
    }

    private static int Index(float place) => (int)MathF.Floor(place / CellSize);

    public Vector3? Nearest(Vector3 point, float distance, int areas) => NearestFloor(point, distance, areas)?.Nearest(point);

    private Floor? NearestFloor(Vector3 point, float distance, int areas = -1)
    {
        if (!(distance >= 0) || !float.IsFinite(point.LengthSquared()) || !Prepare())
            return null;
        // If the point is outside the scenery, the search begins at the nearest point of the scenery's
        // edge, since there is no ground in between.
        var bounds = space.SceneryBounds;
        var edge = bounds.ClosestPoint(point) with { Y = point.Y };
        var beyond = Vector3.DistanceSquared(edge, point);
        var rings = (int)(MathF.Max(bounds.Size.X, bounds.Size.Z) / CellSize) + 1;
        Floor? best = null;
        for (var ring = 0; ring <= rings && (ring - 1) * CellSize <= MathF.Sqrt(MathF.Max(0, distance * distance - beyond)); ring++)
            for (var i = -ring; i <= ring; i++)
                for (var j = -ring; j <= ring; j += ring == 0 || Math.Abs(i) == ring ? 1 : 2 * ring)
                    foreach (var floor in Floors(Index(edge.X) + i, Index(edge.Z) + j))
                    {
                        var away = Vector3.Distance(floor.Nearest(point), point);
                        if (away > distance || best != null && away == distance || (areas & 1 << floor.Area) == 0)
                            continue;
                        (best, distance) = (floor, away);
                    }
        return best;
    }

    /// <summary>
    /// Returns the floor onto which a figure can walk directly when it enters a neighbouring cell; null if there is none.
    /// </summary>
    private Floor? Step(Floor from, int x, int z)
    {
        var way = x != from.X && z != from.Z ? CellSize * 1.42f : CellSize;
        foreach (var floor in Floors(x, z))
        {
            var rise = MathF.Abs(floor.Middle.Y - from.Middle.Y);
            // Walkable slopes are at most 45 degrees steep, so they rise no more than their length. The factor allows for rounding errors.
            if (rise <= StepHeight || rise <= way * 1.05f && IsSlope((floor.Middle + from.Middle) / 2))
                return floor;
        }
        return null;
    }

    /// <summary>Returns whether there is ground halfway between two floors, as on a slope. A high step has none.</summary>
    private bool IsSlope(Vector3 middle) =>
        space.CastDownToScenery(middle + new Vector3(0, StepHeight, 0), out var hit) && MathF.Abs(hit.Point.Y - middle.Y) < 0.1f;

    private Floor[] Next(Floor floor)
    {
        if (floor.Next != null)
            return floor.Next;
        var next = new List<Floor>(8);
        for (var i = -1; i <= 1; i++)
            for (var j = -1; j <= 1; j++)
                if ((i != 0 || j != 0) && Step(floor, floor.X + i, floor.Z + j) is { } neighbour)
                    next.Add(neighbour);
        return floor.Next = [.. next];
    }

    /// <summary>
    /// Fills the list with the corners of a path, without its start. The path ends as near to the goal as possible. The list stays empty if
    /// the start isn't on the ground.
    /// </summary>
    /// <returns>Whether a search was necessary, because the straight line wasn't walkable.</returns>
    public bool FindPath(Vector3 start, Vector3 goal, List<Vector3> corners)
    {
        corners.Clear();
        (start, goal) = (OnGround(start), OnGround(goal));
        if (NearestFloor(start, 2) is not { } first)
            return false;
        var last = NearestFloor(goal, Vector3.Distance(start, goal) + 1) ?? first;
        goal = last.Nearest(goal);
        if (CanWalkStraight(first, start, last, goal))
        {
            corners.Add(goal);
            return false;
        }
        var end = Search(first, last);
        Straighten(first, start, end, end == last ? goal : end.Middle, corners);
        return true;
    }

    /// <summary>
    /// Returns the ground up to 2 metres below a point, or else the point itself. Needed because the origin of a figure can be in its
    /// middle, which may be nearer to the top of a low wall than to the ground.
    /// </summary>
    private Vector3 OnGround(Vector3 point) =>
        Prepare() && space.CastDownToScenery(point + new Vector3(0, StepHeight, 0), out var hit) && point.Y - hit.Point.Y <= 2 ? hit.Point : point;

    /// <summary>Examines the ground that can be reached from a point, so that later searches are fast.</summary>
    public void Explore(Vector3 point)
    {
        if (NearestFloor(point, 2) is not { } first)
            return;
        first.Search = ++search;
        passed.Clear();
        passed.Add(first);
        for (var i = 0; i < passed.Count && passed.Count < LongestSearch; i++)
            foreach (var next in Next(passed[i]))
                if (next.Search != search)
                {
                    next.Search = search;
                    passed.Add(next);
                }
    }

    /// <summary>
    /// Searches for a path between two floors. Returns <paramref name="last"/> if it can be reached,
    /// otherwise the reachable floor that is nearest to it.
    /// </summary>
    private Floor Search(Floor first, Floor last)
    {
        search++;
        open.Clear();
        var (best, nearest) = (first, Left(first, last));
        (first.Search, first.Cost, first.From) = (search, 0, null);
        open.Enqueue(first, nearest);
        for (var looked = 0; looked < LongestSearch && open.TryDequeue(out var floor, out var guess); looked++)
        {
            if (floor == last)
                return last;
            // A shorter path to this floor has been found since this entry was queued, so the entry is out of date.
            if (guess > floor.Cost + Left(floor, last) + 0.001f)
                continue;
            foreach (var next in Next(floor))
            {
                var cost = floor.Cost + Vector3.Distance(floor.Middle, next.Middle);
                if (next.Search == search && next.Cost <= cost)
                    continue;
                (next.Search, next.Cost, next.From) = (search, cost, floor);
                var left = Left(next, last);
                open.Enqueue(next, cost + left);
                if (left < nearest)
                    (best, nearest) = (next, left);
            }
        }
        return best;
    }

    /// <summary>
    /// Returns how long the path between two floors would be if nothing were in the way, in metres. Each step
    /// leads to a neighbouring cell, straight or diagonally.
    /// </summary>
    private static float Left(Floor from, Floor to)
    {
        var (x, z) = (MathF.Abs(from.Middle.X - to.Middle.X), MathF.Abs(from.Middle.Z - to.Middle.Z));
        return MathF.Max(x, z) + 0.414f * MathF.Min(x, z);
    }

    /// <summary>
    /// Adds the corners of the path to <paramref name="corners"/>. Leaves out those that can be skipped by walking in a straight line.
    /// </summary>
    private void Straighten(Floor first, Vector3 start, Floor end, Vector3 goal, List<Vector3> corners)
    {
        passed.Clear();
        for (var floor = end; floor != first; floor = floor.From!)
            passed.Add(floor);
        var (here, from) = (first, start);
        for (var i = passed.Count - 1; i >= 0; i--)
        {
            while (i > 0 && CanWalkStraight(here, from, passed[i - 1], PointOf(i - 1)))
                i--;
            (here, from) = (passed[i], PointOf(i));
            corners.Add(from);
        }

        Vector3 PointOf(int index) => index == 0 ? goal : passed[index].Middle;
    }

    private bool CanWalkStraight(Floor from, Vector3 start, Floor to, Vector3 goal)
    {
        var way = (goal - start) with { Y = 0 };
        var samples = (int)(way.Length() / (CellSize / 2)) + 1;
        for (var i = 1; i <= samples; i++)
        {
            var point = start + way * i / samples;
            var (x, z) = (Index(point.X), Index(point.Z));
            if (x == from.X && z == from.Z)
                continue;
            if (Step(from, x, z) is not { } next)
                return false;
            from = next;
        }
        return from == to;
    }

    /// <summary>
    /// Returns the height of the floor below or just above a point. If there is none nearby, returns the point's own height.
    /// </summary>
    public float HeightAt(Vector3 point) =>
        Prepare() && space.CastDownToScenery(point + new Vector3(0, StepHeight * 2, 0), out var hit) &&
        MathF.Abs(hit.Point.Y - point.Y) <= StepHeight * 2 ? hit.Point.Y : point.Y;
}
