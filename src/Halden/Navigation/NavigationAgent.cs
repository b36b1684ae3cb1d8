using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>Moves its object over walkable ground to a destination, or to the nearest point that can be reached.</summary>
public sealed class NavigationAgent : Component
{
    private const float TurnSpeed = 540;

    /// <summary>
    /// Minimum time between two searches for a path, in seconds. Without it, an agent would search every frame while its destination moves.
    /// </summary>
    private const float SearchPause = 0.25f;

    private readonly List<Vector3> corners = [];
    private Vector3? destination;
    private bool? isOnMesh;
    private bool isPlanned;
    private float nextSearch;
    private Vector3 leftAt;

    /// <summary>The speed in units per second.</summary>
    [field: Stored] public float Speed { get; set; } = 3.5f;

    /// <summary>The point that the agent walks to. Before it is set for the first time, the agent's own position.</summary>
    public Vector3 Destination
    {
        get => destination ?? Transform.Position;
        set
        {
            if (value == destination)
                return;
            destination = value;
            isPlanned = false;
        }
    }

    /// <summary>Whether the agent is paused. It then stands still, but keeps its speed and destination for later.</summary>
    public bool IsStopped { get; set; }

    public Vector3 Velocity { get; private set; }

    /// <summary>
    /// Whether the agent was on or near walkable ground when it was last enabled. If not, it doesn't
    /// walk. Always false while the agent is disabled.
    /// </summary>
    public bool IsOnMesh => isOnMesh ??= Live && Navigation.Nearest(Transform.Position, 2) != null;

    internal override void SwitchedOn()
    {
        (isOnMesh, isPlanned, nextSearch) = (null, false, 0);
        World.Navigation.Add(this);
    }

    internal override void SwitchedOff()
    {
        World.Navigation.Remove(this);
        Halt();
        isOnMesh = false;
    }

    internal void Walk(float seconds)
    {
        if (IsStopped || destination == null || Speed <= 0 || !IsOnMesh)
        {
            Halt();
            return;
        }
        var from = Transform.Position;
        // Plans a new path if other code has moved the agent. After the agent has arrived, even a small push counts.
        if ((!isPlanned || Vector3.DistanceSquared(from, leftAt) > (corners.Count == 0 ? 0.01f : 0.25f)) && Clock.Now >= nextSearch)
            Plan(from);
        var to = Advance(from, Speed * seconds);
        if (corners.Count == 0 && Near.Zero((to - from) with { Y = 0 }))
        {
            Halt();
            return;
        }
        Turn(to - from, seconds);
        if (WorldObject.Get<CharacterMover>() is { Live: true } mover)
            // Adds gravity. Otherwise the figure would float in the air after every step down.
            mover.Move((to - from) with { Y = Physics.Gravity.Y * seconds });
        else
            Transform.Position = to with { Y = World.Navigation.Ground.HeightAt(to) };
        leftAt = Transform.Position;
        Velocity = (leftAt - from) with { Y = 0 } / seconds;
        if (corners.Count > 1 && Velocity.Length() < Speed * 0.1f)
            GetPast();
    }

    /// <summary>
    /// Called when something stops the agent on its way. Near a corner, the agent goes on to the next one, because a path can lead nearer to
    /// the end of a low wall than a wide figure can go.
    /// </summary>
    private void GetPast()
    {
        isPlanned = false;
        if (((corners[0] - leftAt) with { Y = 0 }).Length() >= 0.3f)
            return;
        corners.RemoveAt(0);
    }

    private void Plan(Vector3 from)
    {
        var searched = World.Navigation.Ground.FindPath(from, destination!.Value, corners);
        nextSearch = searched ? Clock.Now + SearchPause : 0;
        (isPlanned, leftAt) = (true, from);
    }

    /// <summary>Returns the point of the path that the agent reaches in this frame, and removes the corners that it passes.</summary>
    private Vector3 Advance(Vector3 from, float length)
    {
        while (corners.Count > 0)
        {
            var way = (corners[0] - from) with { Y = 0 };
            var left = way.Length();
            if (left > length)
                return from + way * (length / left) + new Vector3(0, (corners[0].Y - from.Y) * length / left, 0);
            from = corners[0];
            length -= left;
            corners.RemoveAt(0);
        }
        return from;
    }

    private void Turn(Vector3 way, float seconds)
    {
        way.Y = 0;
        if (!Near.Zero(way))
            Transform.Rotation = Maths.RotateTowards(Transform.Rotation, Maths.LookRotation(way, Vector3.UnitY), TurnSpeed * seconds);
    }

    /// <summary>Ends the walk. Also stops the mover, which would otherwise keep its last velocity.</summary>
    private void Halt()
    {
        if (Velocity == default)
            return;
        Velocity = default;
        if (WorldObject.Get<CharacterMover>() is { Live: true } mover)
            mover.Move(default);
    }
}
