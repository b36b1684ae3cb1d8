using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The rules by which nearby combatants join a battle.</summary>
public class AutoJoinBattle : BaseData
{
    /// <summary>
    /// Whether nearby combatants join a battle automatically. Has no effect in real-time areas: there, all
    /// groups in the scene that fight in real time take part.
    /// </summary>
    public bool autoJoin;

    /// <summary>Whether combatants near the leader of the player's group join. Otherwise combatants near the arena join.</summary>
    public bool usePlayer;

    /// <summary>
    /// Whether combatants who come near during the battle join as well. Otherwise only those who are there at the start join.
    /// </summary>
    public bool runningBattle;

    /// <summary>
    /// The maximum distance from the arena at which combatants join; null for any distance. If <see cref="usePlayer"/> is true, the
    /// distance from the leader of the player's group counts instead.
    /// </summary>
    public Range? range;

    /// <summary>
    /// Adds to the list all living combatants within <see cref="range"/> who aren't in a battle yet, whatever their faction. Never
    /// adds the player's group.
    /// </summary>
    /// <param name="position">The position of the arena. Not used if the distance to the player's leader counts.</param>
    public void GetCombatants(List<Combatant> list, Vector3 position)
    {
        if (!autoJoin)
            return;
        if (usePlayer && Tarv.Game.ActiveGroup.Leader?.SpawnedObject.Alive() is { } leader)
            position = leader.Transform.Position;
        var first = list.Count;
        Tarv.Game.Combatants.Get(list, position, null, addPlayerGroup: false, range, isDead: Consider.No, inBattle: Consider.No);
        // Leaves out combatants who aren't in the scene any more, or leave it in this frame. The battle would spawn them again.
        for (var i = list.Count - 1; i >= first; i--)
            if (!list[i].HasBody)
                list.RemoveAt(i);
    }
}

/// <summary>How a combatant notices the player and so starts a battle.</summary>
public class BattleStartMoveDetection : BaseData
{
    /// <summary>The distance within which combatants can notice the player at all.</summary>
    public Range range = new() { range = 20, threshold = 0.5f };

    /// <summary>Whether all senses in <see cref="detection"/> have to notice the player, or only one.</summary>
    public Needed needed = Needed.One;

    /// <summary>
    /// The senses with which the player can be noticed, for example by sight. If there are none, the player is never noticed.
    /// </summary>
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
