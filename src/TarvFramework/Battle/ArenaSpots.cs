using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The spots where the combatants of one side stand in an arena's battle.</summary>
internal sealed class ArenaSpots(string name)
{
    /// <summary>All spots, in the order in which they were first taken. A free spot has no user.</summary>
    private readonly List<(WorldObject Spot, Combatant? User)> spots = [];

    private static Vector3 Lift => new(0, 0.1f, 0);

    public int Count => spots.Count;

    public IEnumerable<Vector3> Places => spots.Where(static entry => entry.Spot.IsAlive()).Select(static entry => entry.Spot.Transform.Position);

    public void Clear() => spots.Clear();

    /// <summary>
    /// Returns the arena's own spot for the combatant with this index; null if the arena has too few. The arena can have other spots for
    /// battles in which one side has an advantage. These then replace the normal ones.
    /// </summary>
    public static WorldObject? Choose(
        int index, GroupAdvantageType advantage, WorldObject[] normal, WorldObject[] player, WorldObject[] enemy)
    {
        if (index >= normal.Length)
            return null;
        var chosen = advantage switch { GroupAdvantageType.Player => player, GroupAdvantageType.Enemy => enemy, _ => normal };
        return (index < chosen.Length ? chosen : normal)[index];
    }

    /// <summary>
    /// Returns the object that marks the combatant's spot in the arena. A combatant without a spot gets a free or a new one.
    /// </summary>
    /// <param name="own">The next spot that the arena itself provides; null if there is none. Used
    /// only if no earlier spot has become free.</param>
    /// <param name="place">Called for a spot that this method creates, with its index. Has to move the spot to its place.</param>
    public WorldObject Take(Combatant user, BattleComponent arena, WorldObject? own, Action<int, WorldObject> place)
    {
        if (spots.Find(entry => entry.User == user).Spot.Alive() is { } taken)
            return taken;
        var free = spots.FindLastIndex(static entry => entry.User == null && entry.Spot.IsAlive());
        if (free >= 0)
        {
            spots[free] = (spots[free].Spot, user);
            return spots[free].Spot;
        }
        var spot = own.Alive() ?? Make(arena, place);
        spots.Add((spot, user));
        return spot;
    }

    private WorldObject Make(BattleComponent arena, Action<int, WorldObject> place)
    {
        var spot = World.Current.Add($"{name}{spots.Count}");
        place(spots.Count, spot);
        arena.KeepOffWalls(spot.Transform);
        if (Tarv.BattleSpots.onGround)
            PutOnGround(spot.Transform);
        spot.Transform.Parent = arena.Transform;
        return spot;
    }

    /// <summary>
    /// Gives the spot of one combatant to another, or frees it if <paramref name="newUser"/> is null. Returns false if
    /// <paramref name="oldUser"/> has no spot on this side.
    /// </summary>
    public bool HandOn(Combatant oldUser, Combatant? newUser)
    {
        var place = spots.FindIndex(entry => entry.User == oldUser);
        if (place >= 0)
            spots[place] = (spots[place].Spot, newUser);
        return place >= 0;
    }

    /// <param name="height">The Y coordinate from which to search for the ground below each spot.</param>
    public void PlaceOnGround(float height)
    {
        foreach (var (spot, _) in spots)
            if (spot.IsAlive())
            {
                spot.Transform.Position = spot.Transform.Position with { Y = height };
                PutOnGround(spot.Transform);
            }
    }

    private static void PutOnGround(Transform spot)
    {
        var settings = Tarv.BattleSpots;
        // A ray that starts exactly on the ground would miss it.
        if (Ground.Below(spot.Position + Lift, settings.distance + Lift.Y, settings.layerMask) is { } ground)
            spot.Position = ground + settings.rayOffset.GetValue();
    }
}
