using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Chooses among combatants. Those that are none are left out everywhere.</summary>
public static class TargetHelper
{
    public static bool CheckDeath(Combatant? combatant, Consider isDead) => combatant != null && isDead.Fits(combatant.Dead);

    public static bool CheckInBattle(Combatant? combatant, Consider inBattle) => combatant != null && inBattle.Fits(combatant.Battle.InBattle);

    /// <summary>
    /// Those of one side whom an action can find by itself, the fallen too. Who fights finds only others who do: neither
    /// bystanders nor whom an earlier battle has left standing.
    /// </summary>
    public static List<Combatant> GetNear(Combatant? user, Consider isEnemy) => Tarv.Game.Combatants.Get(
        user, addPlayerGroup: true, Range.Battle, isEnemy, inBattle: user?.Battle.InBattle == true ? Consider.Yes : Consider.Ignore);

    /// <summary>The first who meets the requirement.</summary>
    public static Combatant? GetAutoTarget(List<Combatant>? list, SimpleCombatantRequirement requirement, Consider isDead)
    {
        for (var i = 0; i < list?.Count; i++)
            if (CheckDeath(list[i], isDead) && requirement.Check(list[i]))
                return list[i];
        return null;
    }

    public static Combatant? GetRandomTarget(List<Combatant>? list, Consider isDead) => GetRandomTarget(list, isDead, onlyInScene: false);

    public static WorldObject? GetRandomTargetObject(List<Combatant>? list, Consider isDead) =>
        GetRandomTarget(list, isDead, onlyInScene: true)?.SpawnedObject;

    private static Combatant? GetRandomTarget(List<Combatant>? list, Consider isDead, bool onlyInScene)
    {
        Combatant? drawn = null;
        var count = 0;
        // Each further one takes the place with a chance of 1 in its number, so all are equally likely.
        for (var i = 0; i < list?.Count; i++)
            if (CheckDeath(list[i], isDead) && (!onlyInScene || list[i].SpawnedObject.IsAlive()) && Chance.Int(0, ++count) == 0)
                drawn = list[i];
        return drawn;
    }

    /// <summary>The origin counts too if the list holds it.</summary>
    public static Combatant? GetNearestTarget(
        Combatant? origin, List<Combatant>? list, Consider isDead, bool ignoreHeightDistance = false, bool ignoreCombatantRadius = false)
    {
        if (origin == null || !origin.SpawnedObject.IsAlive())
            return null;
        Combatant? nearest = null;
        var least = float.PositiveInfinity;
        for (var i = 0; i < list?.Count; i++)
            if (CheckDeath(list[i], isDead) && list[i].SpawnedObject.IsAlive()
                && origin.DistanceTo(list[i], ignoreHeightDistance, ignoreCombatantRadius, Tarv.GameSettings.horizontalPlane) is var distance
                && distance < least)
                (nearest, least) = (list[i], distance);
        return nearest;
    }

    public static WorldObject? GetNearestTargetObject(WorldObject? origin, List<Combatant>? list, Consider isDead)
    {
        WorldObject? nearest = null;
        var least = float.PositiveInfinity;
        for (var i = 0; i < list?.Count; i++)
            if (CheckDeath(list[i], isDead) && VectorHelper.Distance(origin, list[i].SpawnedObject, false) is var distance && distance < least)
                (nearest, least) = (list[i].SpawnedObject, distance);
        return nearest;
    }

    /// <summary>Those within the range of battles.</summary>
    public static List<Combatant> GetCombatantsInRange(Combatant origin, List<Combatant>? list)
    {
        var near = new List<Combatant>();
        for (var i = 0; i < list?.Count; i++)
            if (Range.Battle.InRange(origin, list[i]))
                near.Add(list[i]);
        return near;
    }

    /// <summary>Marks a combatant as target by a cursor, colours and its HUD, as the battle settings say.</summary>
    public static void Blink(Combatant? combatant, bool on)
    {
        if (combatant == null || !combatant.SpawnedObject.IsAlive())
            return;
        var settings = Tarv.BattleSettings;
        var mark = new ObjectMark(settings.useTargetCursor ? settings.cursorPrefab : null, settings.cursorMount,
            settings.useBlink ? settings.blink : null, settings.blinkChildren, settings.useBlinkHUD ? settings.blinkHUD : null);
        var cursor = combatant.CursorObject;
        if (on)
            mark.Begin(combatant.SpawnedObject, combatant, ref cursor);
        else
            mark.End(combatant.SpawnedObject, combatant, cursor);
        combatant.CursorObject = cursor;
    }
}
