using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The places around a leader where the members of a group appear.</summary>
/// <param name="count">The length of the list of members to place. The list can contain the leader and empty entries.</param>
/// <param name="taken">Positions of other members who are already in the scene and stay where they are.</param>
internal sealed class GroupFan(Transform leader, int count, List<Vector3> taken)
{
    private readonly bool hasOthers = taken.Count > 0;
    private readonly float distance = Tarv.GameSettings.spawnDistance;
    private readonly bool isFlat = Tarv.GameSettings.horizontalPlane == HorizontalPlaneType.XY;

    /// <summary>
    /// The point behind the leader at which members appear at first. It is above the ground, so that nobody appears inside a slope.
    /// </summary>
    public Vector3 Start => leader.PointToWorld(isFlat ? new(0, -distance, 0) : new(0, 1, -distance));

    /// <summary>
    /// Moves a member from <see cref="Start"/> to their place, or to where the leader can walk if a wall is in the way. Turns the member in the
    /// same direction as the leader.
    /// </summary>
    /// <param name="index">The member's index in the list of members to place.</param>
    public void Place(Transform member, int index)
    {
        if (count > 1)
            member.CircleAround(leader.Position, VectorHelper.Up, hasOthers ? FindAngle(index, member.Position) : AngleBehind(index, count));
        member.Position = Ground.FindPlace(leader.WorldObject, leader.Position, member.Position, [leader.Position, .. taken]);
        member.Rotation = leader.Rotation;
    }

    /// <summary>Remembers that a position is taken, so that later members don't appear there.</summary>
    public void Take(Vector3 position) => taken.Add(position);

    /// <summary>
    /// Returns the angle at which a member appears around the leader, in degrees; 0 is directly behind the leader. If somebody is too
    /// close to the member's own place, chooses the place with the most space.
    /// </summary>
    private float FindAngle(int index, Vector3 from)
    {
        var best = AngleBehind(index, count);
        if (SpaceAt(from, best) >= distance / 4)
            return best;
        for (var i = 1; i < count; i++)
            if (AngleBehind(i, count) is var other && SpaceAt(from, other) > SpaceAt(from, best))
                best = other;
        return best;
    }

    private float SpaceAt(Vector3 from, float angle)
    {
        var spot = leader.Position + Vector3.Transform(from - leader.Position, Maths.AngleAxis(angle, VectorHelper.Up));
        return taken.Min(other => VectorHelper.Distance(spot, other, true));
    }

    /// <summary>
    /// Returns the angle of a place around the leader, in degrees; 0 is directly behind the leader.
    /// The places alternate between the two sides.
    /// </summary>
    private static float AngleBehind(int index, int count)
    {
        var isOdd = index % 2 == 1;
        return count switch
        {
            2 => 45 - 90 * index,
            <= 6 => (isOdd ? -index : index) * 180f / count,
            // The first place is directly behind the leader. The others are in pairs, one on each side of the leader, and each pair is
            // farther forward. The space right in front of the leader stays free.
            _ => (isOdd ? -1 : 1) * ((index + 1) / 2) * 300f / (count + 1),
        };
    }
}
