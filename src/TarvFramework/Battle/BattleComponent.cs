using System;
using Halden;

namespace TarvFramework;

public enum GridUseBattleType { NoGrid = 0, NearestGrid = 1, DefinedGrid = 2 }

public class BaseBattleComponent : BaseInteraction
{
    public string sceneName = "";
}

public class BattleComponent : BaseBattleComponent, IEventStarter
{
    public BattleSystemType battleType;
    public bool canEscape = true;
    public bool setLooks;
    public bool useAppearingChance;
    public float appearingChance = 100;
    public bool appearingChanceFailSetID;
    public GridUseBattleType gridUseType = GridUseBattleType.NearestGrid;
    public BattleGridComponent? gridObject;
    public bool allGroups;
    public BattleCombatant[] combatant = [new()];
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
    public bool enablePA = true;
    public bool overridePAChance;
    public float paChance;
    public bool enableEA = true;
    public bool overrideEAChance;
    public float eaChance;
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

    public void StartEvent(WorldObject startingObject) => throw new NotImplementedException();

    public void StartGroup(Group group, IEventStarter starter) => throw new NotImplementedException();

    public void JoinOnStart(Combatant combatant) => throw new NotImplementedException();

    public void BattleFinished(BattleOutcome outcome) => throw new NotImplementedException();

    public void SetNextPlayerSpot(Combatant combatant, GroupAdvantageType advantage) => throw new NotImplementedException();

    public void SetNextAllySpot(Combatant combatant, GroupAdvantageType advantage) => throw new NotImplementedException();

    public void SetNextEnemySpot(Combatant combatant, GroupAdvantageType advantage) => throw new NotImplementedException();

    public void PlaceSpotsOnGround() => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();

    public void DontDestroy() => throw new NotImplementedException();

    public void OnSceneLoaded() => throw new NotImplementedException();

    public WorldObject? StarterObject => throw new NotImplementedException();
}

public class AutoJoinBattle : BaseData
{
    public bool autoJoin;
    public bool usePlayer;
    public bool runningBattle;
    public Range? range;
}

public class BattleStartMoveDetection : BaseData
{
    public Range range = new() { range = 20, threshold = 0.5f };
    public Needed needed = Needed.One;
    public MoveDetection[] detection = [];
}
