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
        var (nearest, least, found) = (point, float.PositiveInfinity, false);
        foreach (var area in moveAIArea)
            if (Applies(area, user, allowed: false) && area.IsWithin(nearest))
            {
                found = true;
                Approach(area, IsWellWithin(area, origin) ? nearest : origin, origin, ref nearest, ref least);
            }
        point = nearest;
        return found;
    }

    /// <summary>
    /// Returns whether a point is in an area, and at least 0.2 units away from its border. Combatants who have stopped at the border aren't inside
    /// yet. Otherwise they would go on into the area.
    /// </summary>
    private static bool IsWellWithin(MoveAIArea area, Vector3 point)
    {
        // Areas ignore the height, which is y in 3D and z in 2D.
        var (aside, ahead) = (new Vector3(0.2f, 0, 0), new Vector3(0, 0.2f, 0.2f));
        return area.IsWithin(point + aside) && area.IsWithin(point - aside) && area.IsWithin(point + ahead) && area.IsWithin(point - ahead);
    }

    private void KeepIn(Combatant user, ref Vector3 point, Vector3 origin)
    {
        var (nearest, least) = (point, float.PositiveInfinity);
        foreach (var area in moveAIArea)
        {
            if (!Applies(area, user, allowed: true))
                continue;
            if (area.IsWithin(point))
                return;
            Approach(area, area.IsWithin(origin) ? point : origin, origin, ref nearest, ref least);
        }
        point = nearest;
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
