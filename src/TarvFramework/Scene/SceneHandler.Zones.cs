using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Zones in the loaded scenes.
public partial class SceneHandler
{
    private readonly List<BaseColliderZone> noSpawns = [];
    private readonly List<BaseColliderZone> noClickMove = [];
    private readonly List<BaseColliderZone> noRandomPatrol = [];
    private readonly List<MoveAIArea> moveAIArea = [];
    public void AddNoSpawn(BaseColliderZone zone) => noSpawns.Add(zone);

    public void AddNoClickMove(BaseColliderZone zone) => noClickMove.Add(zone);

    public void AddNoRandomPatrol(BaseColliderZone zone) => noRandomPatrol.Add(zone);

    public void AddMoveAIArea(MoveAIArea area) => moveAIArea.Add(area);

    /// <summary>
    /// Removes the zones that were destroyed together with their scene. Zones in scenes that are still loaded stay in the lists.
    /// </summary>
    public void ClearZones()
    {
        noSpawns.RemoveAll(static zone => !zone.IsAlive());
        noClickMove.RemoveAll(static zone => !zone.IsAlive());
        noRandomPatrol.RemoveAll(static zone => !zone.IsAlive());
        moveAIArea.RemoveAll(static zone => !zone.IsAlive());
    }

    public bool WithinNoSpawn(Vector3 point) => IsWithin(noSpawns, point);

    public bool WithinNoClickMove(Vector3 point) => IsWithin(noClickMove, point);

    public bool WithinNoRandomPatrol(Vector3 point) => IsWithin(noRandomPatrol, point);

    private static bool IsWithin(List<BaseColliderZone> zones, Vector3 point)
    {
        foreach (var zone in zones)
            if (zone.IsAlive() && zone.IsActiveAndEnabled && zone.IsWithin(point))
                return true;
        return false;
    }

    /// <summary>
    /// Corrects the destination of a combatant who is moved by the AI. A destination in a forbidden area is moved
    /// to the border of this area, unless the combatant is already inside the area. A destination outside all
    /// allowed areas is moved to the border of an allowed area.
    /// </summary>
    /// <param name="point">The destination.</param>
    /// <param name="origin">The combatant's current position.</param>
    public void GetPointWithinMoveAIArea(Combatant user, ref Vector3 point, Vector3 origin)
    {
        if (!KeepOut(user, ref point, origin))
            KeepIn(user, ref point, origin);
    }

    /// <summary>
    /// Returns whether the destination is in a forbidden area. Moves such a destination to the area's
    /// border, unless the combatant is already in that area.
    /// </summary>
    private bool KeepOut(Combatant user, ref Vector3 point, Vector3 origin)
    {
        var (nearest, least, last) = (point, float.PositiveInfinity, 0f);
        // The border of one area can lie in another one, so the new destination is checked again.
        while (least != last)
        {
            last = least;
            foreach (var area in moveAIArea)
                if (Applies(area, user, allowed: false) && (nearest == point ? area.IsWithin(nearest) : CountWithin(area, nearest) > 0))
                    // Combatants who have stopped at the border aren't inside yet. Otherwise they would go on into the area.
                    Approach(area, CountWithin(area, origin) == 4 ? nearest : origin, origin, ref nearest, ref least);
        }
        point = nearest;
        return least < float.PositiveInfinity;
    }

    /// <summary>
    /// Moves a destination outside all allowed areas to the border of the area in which the combatant is, or else to the nearest area.
    /// </summary>
    private void KeepIn(Combatant user, ref Vector3 point, Vector3 origin)
    {
        foreach (var area in moveAIArea)
            if (Applies(area, user, allowed: true) && area.IsWithin(point))
                return;
        var (nearest, least, last) = (origin, float.PositiveInfinity, 0f);
        // The border of one area can lie in another one, in which the combatant can go on.
        while (least != last)
        {
            last = least;
            foreach (var area in moveAIArea)
                // Combatants who have stopped at the border are still inside. Otherwise they would stay there.
                if (Applies(area, user, allowed: true) && CountWithin(area, nearest) > 0)
                    Approach(area, point, point, ref nearest, ref least);
        }
        if (least == float.PositiveInfinity)
        {
            nearest = point;
            foreach (var area in moveAIArea)
                if (Applies(area, user, allowed: true))
                    Approach(area, origin, origin, ref nearest, ref least);
        }
        point = nearest;
    }

    /// <summary>
    /// Returns how many of four points are in an area, each 0.2 units away from the given one. At the border itself, rounding errors decide
    /// whether a point is inside.
    /// </summary>
    private static int CountWithin(MoveAIArea area, Vector3 point)
    {
        // Areas ignore the height, which is y in 3D and z in 2D.
        var (aside, ahead) = (new Vector3(0.2f, 0, 0), new Vector3(0, 0.2f, 0.2f));
        return Count(point + aside) + Count(point - aside) + Count(point + ahead) + Count(point - ahead);

        int Count(Vector3 near) => area.IsWithin(near) ? 1 : 0;
    }

    private static bool Applies(MoveAIArea area, Combatant user, bool allowed) => area.IsAlive() && area.IsActiveAndEnabled
        && area.allowMoveAI == allowed && (user.Battle.InBattle ? area.usedInBattle : area.usedInField);

    /// <summary>
    /// Finds the area's point that is closest to <paramref name="wish"/>. If its distance from <paramref name="origin"/> is less than
    /// <paramref name="least"/>, stores the point in <paramref name="nearest"/> and the distance in <paramref name="least"/>.
    /// </summary>
    private static void Approach(MoveAIArea area, Vector3 wish, Vector3 origin, ref Vector3 nearest, ref float least)
    {
        area.ClosestPoint(ref wish);
        var distance = Vector3.Distance(origin, wish);
        if (distance < least)
            (nearest, least) = (wish, distance);
    }
}
