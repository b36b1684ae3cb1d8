using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Combatants near a starting battle join it.</summary>
public class AutoJoinBattle : BaseData
{
    /// <summary>Combatants who are near join a battle by themselves. Battles of real-time areas take everybody of their kind instead.</summary>
    public bool autoJoin;

    /// <summary>Combatants near the leader of the player's group join; otherwise those near the arena.</summary>
    public bool usePlayer;

    /// <summary>Who comes near while the battle runs joins, too; otherwise only who is there when it starts.</summary>
    public bool runningBattle;

    /// <summary>How near they must be to join; none means any distance.</summary>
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
    /// <summary>Who is farther away never notices the player, whatever <see cref="detection"/> says.</summary>
    public Range range = new() { range = 20, threshold = 0.5f };

    /// <summary>Whether all of the detections must notice the player, or one.</summary>
    public Needed needed = Needed.One;

    /// <summary>How the player is noticed: always, or by his movement. Without any he never is.</summary>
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
