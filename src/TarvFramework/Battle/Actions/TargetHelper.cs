using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Chooses among combatants. Those that are none are left out everywhere.</summary>
public static class TargetHelper
{
    public static bool CheckDeath(Combatant? combatant, Consider isDead) => throw new NotImplementedException();

    public static bool CheckInBattle(Combatant? combatant, Consider inBattle) => throw new NotImplementedException();

    /// <summary>The first who meets the requirement.</summary>
    public static Combatant? GetAutoTarget(List<Combatant>? list, SimpleCombatantRequirement requirement, Consider isDead) => throw new NotImplementedException();

    public static Combatant? GetRandomTarget(List<Combatant>? list, Consider isDead) => throw new NotImplementedException();

    public static WorldObject? GetRandomTargetObject(List<Combatant>? list, Consider isDead) => throw new NotImplementedException();

    public static Combatant? GetNearestTarget(Combatant origin, List<Combatant>? list, Consider isDead, bool ignoreHeightDistance = false, bool ignoreCombatantRadius = false) => throw new NotImplementedException();

    public static WorldObject? GetNearestTargetObject(WorldObject origin, List<Combatant>? list, Consider isDead) => throw new NotImplementedException();

    public static List<Combatant> GetCombatantsInRange(Combatant origin, List<Combatant>? list) => throw new NotImplementedException();

    /// <summary>Marks a combatant as target by a cursor, colours and its HUD, as the battle settings say.</summary>
    public static void Blink(Combatant combatant, bool on) => throw new NotImplementedException();
}
