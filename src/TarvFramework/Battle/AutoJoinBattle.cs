using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Combatants near a starting battle join it.</summary>
public class AutoJoinBattle : BaseData
{
    /// <summary>Else nobody joins by being near. Battles of real-time areas take everybody of their kind instead.</summary>
    public bool autoJoin;

    /// <summary>Around the player's leader; else around the arena.</summary>
    public bool usePlayer;

    /// <summary>Also who comes near later.</summary>
    public bool runningBattle;

    /// <summary>None for any distance.</summary>
    public Range? range;

    /// <summary>Adds all who are near and not yet in the battle, whatever their faction.</summary>
    /// <param name="position">The arena's.</param>
    public void GetCombatants(List<Combatant> list, Vector3 position)
    {
        if (!autoJoin)
            return;
        if (usePlayer && Tarv.Game.ActiveGroup.Leader?.SpawnedObject.Alive() is { } leader)
            position = leader.Transform.Position;
        Tarv.Game.Combatants.Get(list, position, null, addPlayerGroup: false, range, isDead: Consider.No, inBattle: Consider.No);
    }
}

/// <summary>How a combatant finds the player, to start a battle by itself.</summary>
public class BattleStartMoveDetection : BaseData
{
    /// <summary>Beyond it nobody is found, whatever the detections say.</summary>
    public Range range = new() { range = 20, threshold = 0.5f };

    /// <summary>Whether all detections must find the player.</summary>
    public Needed needed = Needed.One;

    /// <summary>Without any, the player is never found.</summary>
    public MoveDetection[] detection = [];

    public bool Check(Combatant user, Combatant target)
    {
        if (detection.Length == 0 || !range.InRange(user, target))
            return false;
        foreach (var sense in detection)
            if (sense.Detected(user, target) == (needed == Needed.One))
                return needed == Needed.One;
        return needed == Needed.All;
    }
}
