using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// The combatants who fight in the arena.
public partial class BattleComponent
{
    /// <summary>
    /// The groups that fight here instead of the arena's own combatants. Once they are set, they also fight in all later
    /// battles in this arena. Null for the arena's own combatants.
    /// </summary>
    private List<Group>? startGroup;

    /// <summary>Combatants who join the next battle here, besides the groups that fight in it.</summary>
    private readonly List<Combatant> joined = [];

    /// <summary>
    /// The spawners of the additional combatants who joined this battle. They are stored when the battle starts, since a
    /// combatant may belong to another group when it ends.
    /// </summary>
    private readonly List<CombatantSpawner> spawners = [];

    /// <summary>The combatants who were already registered before the latest battle was to begin.</summary>
    private List<Combatant> present = [];

    /// <summary>The rules by which nearby combatants join the battle; null if nobody joins.</summary>
    internal AutoJoinBattle? AutoJoin => useDefaultAutoJoin ? Tarv.BattleSettings.autoJoin : autoJoin;

    public void JoinOnStart(Combatant combatant)
    {
        if (!joined.Contains(combatant))
            joined.Add(combatant);
    }

    public void JoinOnStart(List<Combatant> combatants)
    {
        foreach (var combatant in combatants)
            JoinOnStart(combatant);
    }

    private void JoinAll(Battle battle)
    {
        present = Tarv.Game.Combatants.GetAll();
        battle.Join(Tarv.Game.ActiveGroup.GetBattle());
        if (startGroup is { Count: > 0 })
            foreach (var group in startGroup)
                battle.Join(group.GetBattle());
        else if (allGroups)
            foreach (var entry in combatant)
                JoinEntry(battle, entry);
        else if (combatant.Length > 0)
            JoinEntry(battle, combatant[Chance.Int(0, combatant.Length)]);
        AutoJoin?.GetCombatants(joined, WorldObject.Transform.Position);
        battle.Join(joined);
        spawners.Clear();
        foreach (var combatant in joined)
            if (combatant.Group.Spawner.Alive() is { } spawner)
                spawners.Add(spawner);
        joined.Clear();
    }

    private void JoinEntry(Battle battle, BattleCombatant entry)
    {
        if (entry.GetGroup() is not { } group)
            return;
        group.BattleType = battleType;
        battle.Join(group.GetBattle());
    }

    /// <summary>
    /// Unregisters the combatants who were registered only for a battle that doesn't take place, for example friends who were met at
    /// random. They have no body, so nothing else would remove them before the next scene.
    /// </summary>
    private void RemoveAbsent()
    {
        foreach (var combatant in Tarv.Game.Combatants.GetAll())
            if (!combatant.SpawnedObject.IsAlive() && !combatant.Battle.InBattle && !present.Contains(combatant))
                Tarv.Game.Combatants.Remove(combatant);
    }

    private static bool HasEnemy() => Tarv.Game.Combatants.Get(
        Tarv.Game.ActiveGroup.Leader, addPlayerGroup: false, isEnemy: Consider.Yes, isDead: Consider.No, inBattle: Consider.Yes).Count > 0;

    /// <summary>
    /// Marks the battle as finished, so that the player can't start it again. If <paramref name="finished"/> is
    /// false, removes this mark. Does the same with the spawners of additional combatants who joined the battle.
    /// </summary>
    public override void SetSceneID(bool finished)
    {
        base.SetSceneID(finished);
        foreach (var spawner in spawners)
            spawner.Alive()?.SetSceneID(finished);
        spawners.Clear();
    }
}
