using System;

namespace TarvFramework;

/// <summary>Game events that start with a combatant: when it begins to exist, and whenever it is spawned.</summary>
public class CombatantEventSettings : BaseData
{
    public TarvGameEvent? initGameEvent;
    public TarvGameEvent? spawnGameEvent;

    public void StartInit(Combatant combatant) => throw new NotImplementedException();

    public void StartSpawn(Combatant combatant) => throw new NotImplementedException();
}
