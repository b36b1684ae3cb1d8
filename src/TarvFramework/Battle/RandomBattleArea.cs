using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class RandomBattleArea : BaseConditionComponent, IEventStarter
{
    public WorldObject? battleComponentObject;
    public bool setBCPos;
    public bool setBCRot;
    public bool useNearestArena;
    public float arenaRange = 20;
    public BattleSystemType battleType;
    public float battleChance = 10;

    /// <summary>Seconds.</summary>
    public float checkInterval = 0.5f;
    public bool ignoreHeightDistance = true;
    public float minMoveCheckDistance = 0.1f;
    public float minBattleDistance = 5;
    public float maxBattleDistance = 15;
    public BattleCombatant[] combatant = [new()];
    public float[] chance = [100];

    public void InitInterval(Vector3 position) => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();

    public void DontDestroy() => throw new NotImplementedException();

    public void OnSceneLoaded() => throw new NotImplementedException();

    public WorldObject? StarterObject => throw new NotImplementedException();
}

public class RealTimeBattleArea : BaseConditionComponent
{
    public bool counted; // TODO starts as: this area has added 1 to the battle handler's count
    public bool doStart;
    public bool doEnd;

    public bool IsSceneArea() => throw new NotImplementedException();
}
