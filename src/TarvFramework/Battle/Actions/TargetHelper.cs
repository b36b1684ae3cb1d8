using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Finds targets in lists of combatants, for example the nearest one, and marks targets in the scene. Ignores null entries in the lists.
/// </summary>
public static class TargetHelper
{
    public static bool CheckDeath(Combatant? combatant, Consider isDead) => combatant != null && isDead.Fits(combatant.Dead);

    public static bool CheckInBattle(Combatant? combatant, Consider inBattle) => combatant != null && inBattle.Fits(combatant.Battle.InBattle);

    /// <summary>
    /// Returns all combatants within battle range of the user, dead or alive. <paramref name="isEnemy"/> limits them to enemies ("Yes"), or
    /// to allies and the user ("No"). If the user is in a battle, only combatants who are in a battle count.
    /// </summary>
    public static List<Combatant> GetNear(Combatant? user, Consider isEnemy) => Tarv.Game.Combatants.Get(
        user, addPlayerGroup: true, Range.Battle, isEnemy, inBattle: user?.Battle.InBattle == true ? Consider.Yes : Consider.Ignore);

    /// <summary>
    /// Returns the first combatant in the list who meets the requirement, or null. <paramref name="isDead"/>
    /// decides whether dead or living combatants count, or both.
    /// </summary>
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
        // The nth candidate replaces the current choice with a chance of 1 in n. This makes all candidates equally likely.
        for (var i = 0; i < list?.Count; i++)
            if (CheckDeath(list[i], isDead) && (!onlyInScene || list[i].SpawnedObject.IsAlive()) && Chance.Int(0, ++count) == 0)
                drawn = list[i];
        return drawn;
    }

    /// <summary>
    /// Returns the combatant in the list who is nearest to <paramref name="origin"/>, or null if there is none. If the list
    /// contains the origin itself, the origin can be returned too.
    /// </summary>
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

    /// <summary>Returns the combatants in the list who are within battle range of <paramref name="origin"/>.</summary>
    public static List<Combatant> GetCombatantsInRange(Combatant origin, List<Combatant>? list)
    {
        var near = new List<Combatant>();
        for (var i = 0; i < list?.Count; i++)
            if (Range.Battle.InRange(origin, list[i]))
                near.Add(list[i]);
        return near;
    }

    /// <summary>
    /// Marks a combatant as a target, or removes the marks. The battle settings decide which marks are used: a cursor,
    /// or colours in which the combatant and the HUD blink.
    /// </summary>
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
