using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Lets battles begin by chance while the player walks here.</summary>
public class RandomBattleArea : BaseConditionComponent, IEventStarter
{
    /// <summary>The arena for the battles.</summary>
    public WorldObject? battleComponentObject;

    /// <summary>The arena moves to the player.</summary>
    public bool setBCPos;
    public bool setBCRot;
    public bool useNearestArena;

    /// <summary>Kept for stored scenes.</summary>
    public float arenaRange = 20;
    public BattleSystemType battleType;

    /// <summary>Within the game's random range.</summary>
    public float battleChance = 10;

    /// <summary>Seconds of movement between two checks.</summary>
    public float checkInterval = 0.5f;
    [OldName("ignoreYDistance")] public bool ignoreHeightDistance = true;

    /// <summary>How far the player must have moved since the last check.</summary>
    public float minMoveCheckDistance = 0.1f;

    /// <summary>From the place of the last battle: below it there is none, and beyond the maximum one is certain.</summary>
    public float minBattleDistance = 5;
    public float maxBattleDistance = 15;
    public BattleCombatant[] combatant = [new()];

    /// <summary>The share of each entry when one is drawn.</summary>
    public float[] chance = [100];

    public WorldObject? StarterObject => WorldObject;

    public void CheckInterval(Vector3 position, Vector3 rotation) => throw new NotImplementedException();

    /// <summary>As when the player enters the area here.</summary>
    public void InitInterval(Vector3 position) => throw new NotImplementedException();

    public void StartBattle(int index, Vector3 position, Vector3 rotation) => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();
}

/// <summary>Where real-time battles are fought, without an arena. Without a collider it is the whole scene.</summary>
public class RealTimeBattleArea : BaseConditionComponent
{
    public bool IsSceneArea() => throw new NotImplementedException();
}
