using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Where one side of an arena's battle stands. Spots that somebody has left go to the next who comes.</summary>
internal sealed class ArenaSpots(string name)
{
    /// <summary>In the order in which they were handed out; a free spot has no user.</summary>
    private readonly List<(WorldObject Spot, Combatant? User)> spots = [];

    private static Vector3 Lift => new(0, 0.1f, 0);

    public int Count => spots.Count;

    public void Clear() => spots.Clear();

    /// <summary>The arena's own spot; one that it has for a head start where there is one.</summary>
    public static WorldObject? Choose(
        int index, GroupAdvantageType advantage, WorldObject[] normal, WorldObject[] player, WorldObject[] enemy)
    {
        if (index >= normal.Length)
            return null;
        var chosen = advantage switch { GroupAdvantageType.Player => player, GroupAdvantageType.Enemy => enemy, _ => normal };
        return (index < chosen.Length ? chosen : normal)[index];
    }

    /// <summary>Who is named twice still takes one.</summary>
    /// <param name="own">Used before one is made.</param>
    /// <param name="place">Puts a new spot of that index at its place.</param>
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
        if (Tarv.BattleSpots.onGround)
            PutOnGround(spot.Transform);
        spot.Transform.Parent = arena.Transform;
        return spot;
    }

    /// <summary>False when the old user has no spot here.</summary>
    public bool HandOn(Combatant oldUser, Combatant? newUser)
    {
        var place = spots.FindIndex(entry => entry.User == oldUser);
        if (place >= 0)
            spots[place] = (spots[place].Spot, newUser);
        return place >= 0;
    }

    /// <param name="height">From where the ground is searched.</param>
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
        // A ray that starts on the ground itself would pass through it.
        if (Ground.Below(spot.Position + Lift, settings.distance + Lift.Y, settings.layerMask) is { } ground)
            spot.Position = ground + settings.rayOffset.GetValue();
    }
}
