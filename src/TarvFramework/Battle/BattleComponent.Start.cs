using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Begins a battle: finds out who fights, and starts the start event.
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
    private (Transform? Parent, Vector3 Position, Quaternion Rotation, float FieldOfView)? camera;

    /// <summary>The combatants who were already registered before the latest battle was to begin.</summary>
    private List<Combatant> present = [];

    /// <summary>The rules by which nearby combatants join the battle; null if nobody joins.</summary>
    internal AutoJoinBattle? AutoJoin => useDefaultAutoJoin ? Tarv.BattleSettings.autoJoin : autoJoin;

    public override void StartEvent(WorldObject? startingObject)
    {
        if (!IsBlocked && !IsSceneIDSet())
            Begin();
        else if (stage == Stage.Idle)
            GiveUp();
    }

    protected override bool IsBlocked => stage != Stage.Idle || Tarv.Control is { CanInteract: false } or { InBattle: true } or { ChangingScene: true };

    /// <summary>Starts the battle, even if it is marked as finished or the player can't interact at the moment.</summary>
    /// <param name="starter">Notified when the battle is over, or immediately if there are no enemies.</param>
    public void StartEvent(IEventStarter? starter)
    {
        starters.Add(starter);
        Begin();
    }

    public void StartGroup(Group group, IEventStarter? starter) => StartGroups([group], starter);

    public void StartGroups(List<Group> groups, IEventStarter? starter)
    {
        // There is already a battle in this arena. Notifies the starter immediately, or it would wait for the end of the wrong battle.
        if (stage != Stage.Idle)
        {
            starter.Alive()?.EventEnded();
            return;
        }
        startGroup = groups;
        starters.Add(starter);
        StartEvent(Tarv.Game.GetPlayer());
    }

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

    private void Begin()
    {
        StopAutoDestroy();
        running = null;
        stage = Stage.StartEvent;
        playerSpots.Clear();
        allySpots.Clear();
        enemySpots.Clear();
        var battle = Tarv.Battle;
        // Events that wait for the end of the interrupted battle now have to wait for the end of the new
        // one. ClearBattle would notify them too early.
        if (battle.BattleArena.Alive() is { stage: Stage.Battle } interrupted)
            interrupted.HandOn(this);
        battle.ClearBattle();
        battle.SetBattleArena(this);
        present = Tarv.Game.Combatants.GetAll();
        JoinAll(battle);
        if (!HasEnemy())
        {
            if (starters.Events.Count > 0)
                EngineLog.Warning($"\"{Name}\": there is nobody to fight, so the event that has called this battle continues without it.");
            battle.ClearBattle();
            RemoveAbsent();
            GiveUp();
            return;
        }
        battle.NameEnemies();
        Outcome = BattleOutcome.None;
        battle.SetType(battleType);
        RememberCamera();
        Tarv.Control.SetInBattle(1);
        battle.DoBattleBlock(1);
        starters.LowerEventBlocks();
        Run(new BattleStartEvent(), useDefaultStart ? Tarv.BattleSystem.GetStartEvent(battleType) : startEventAsset);
    }

    private void JoinAll(Battle battle)
    {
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

    private void RememberCamera()
    {
        camera = null;
        if (Camera.Main is { } main)
            camera = (main.Transform.Parent, main.Transform.Position, main.Transform.Rotation, main.FieldOfView);
    }
}
