using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Stored by number.</summary>
public enum GridUseBattleType { NoGrid = 0, NearestGrid = 1, DefinedGrid = 2 }

/// <summary>Remembers that its battle is finished, also when the scene is entered again.</summary>
public abstract class BaseBattleComponent : BaseInteraction
{
    /// <summary>The scene that was active when the component was made.</summary>
    protected string sceneName = "";

    public override InteractionType Type => InteractionType.Battle;

    public bool IsSceneIDSet() => throw new NotImplementedException();

    public virtual void SetSceneID(bool finished) => throw new NotImplementedException();
}

/// <summary>
/// A battle arena: where a battle is fought, against whom, under which system and with which events before and after.
/// </summary>
public class BattleComponent : BaseBattleComponent, IEventStarter
{
    public BattleSystemType battleType;
    public bool canEscape = true;

    /// <summary>Both sides turn to each other when the start event has ended.</summary>
    public bool setLooks;

    /// <summary>The arena is there only by chance.</summary>
    public bool useAppearingChance;
    public float appearingChance = 100;

    /// <summary>Where it isn't, its battle counts as finished.</summary>
    public bool appearingChanceFailSetID;
    public GridUseBattleType gridUseType = GridUseBattleType.NearestGrid;
    public BattleGridComponent? gridObject;

    /// <summary>All entries fight; else one of them, drawn.</summary>
    public bool allGroups;
    public BattleCombatant[] combatant = [new()];

    /// <summary>Used before the project's spots. The second and third array of each side hold its spots where the player, or the enemy, has a head start.</summary>
    public bool ownSpots;
    public WorldObject[] playerSpot = [];
    public WorldObject[] playerSpotPA = [];
    public WorldObject[] playerSpotEA = [];
    public WorldObject[] allySpot = [];
    public WorldObject[] allySpotPA = [];
    public WorldObject[] allySpotEA = [];
    public WorldObject[] enemySpot = [];
    public WorldObject[] enemySpotPA = [];
    public WorldObject[] enemySpotEA = [];

    // A head start of the player, and one of the enemies.
    public bool enablePA = true;
    public bool overridePAChance;
    public float paChance;
    public bool enableEA = true;
    public bool overrideEAChance;
    public float eaChance;

    /// <summary>Added to what the battle wins.</summary>
    public ItemGain[] itemGains = [];
    public bool useDefaultStart = true;
    public TarvBattleStartEvent? startEventAsset;
    public bool useDefaultEnd = true;
    public TarvBattleEndEvent? victoryEventAsset;
    public TarvBattleEndEvent? escapeEventAsset;
    public TarvBattleEndEvent? defeatEventAsset;
    public TarvBattleEndEvent? leaveArenaEventAsset;
    public bool useDefaultAutoJoin = true;
    public AutoJoinBattle? autoJoin;

    public WorldObject? StarterObject => WorldObject;

    /// <summary>An arena for these enemies: that of their spawner, or a new one.</summary>
    public static BattleComponent? CreateBattle(List<Combatant> enemies) => throw new NotImplementedException();

    public override void StartEvent(WorldObject? startingObject) => throw new NotImplementedException();

    /// <summary>Without any test.</summary>
    /// <param name="starter">Told when all is over.</param>
    public void StartEvent(IEventStarter? starter) => throw new NotImplementedException();

    public void StartGroup(Group group, IEventStarter? starter) => StartGroups([group], starter);

    public void StartGroups(List<Group> groups, IEventStarter? starter) => throw new NotImplementedException();

    public void JoinOnStart(Combatant combatant) => throw new NotImplementedException();

    public void JoinOnStart(List<Combatant> combatants) => throw new NotImplementedException();

    public void BattleFinished(BattleOutcome outcome) => throw new NotImplementedException();

    public void SetNextPlayerSpot(Combatant combatant, GroupAdvantageType advantage) => throw new NotImplementedException();

    public void SetNextAllySpot(Combatant combatant, GroupAdvantageType advantage) => throw new NotImplementedException();

    public void SetNextEnemySpot(Combatant combatant, GroupAdvantageType advantage) => throw new NotImplementedException();

    /// <param name="newUser">None frees the spot.</param>
    public void SetSpot(Combatant oldUser, Combatant? newUser) => throw new NotImplementedException();

    public void PlaceSpotsOnGround() => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();

    public void DontDestroy() => throw new NotImplementedException();

    public void OnSceneLoaded() => throw new NotImplementedException();
}

/// <summary>Combatants near a starting battle join it.</summary>
public class AutoJoinBattle : BaseData
{
    public bool autoJoin;

    /// <summary>Around the player's leader; else around the arena.</summary>
    public bool usePlayer;

    /// <summary>Also who comes near later.</summary>
    public bool runningBattle;
    public Range range = new();

    public List<Combatant> GetCombatants(Vector3 position) => throw new NotImplementedException();

    public void GetCombatants(ref List<Combatant> list, Vector3 position) => throw new NotImplementedException();
}

/// <summary>How a combatant finds the player, to start a battle by itself.</summary>
public class BattleStartMoveDetection : BaseData
{
    public Range range = new() { range = 20, threshold = 0.5f };

    /// <summary>Whether all detections must find the player.</summary>
    public Needed needed = Needed.One;
    public MoveDetection[] detection = [];

    public bool Check(Combatant user, Combatant target) => throw new NotImplementedException();
}
