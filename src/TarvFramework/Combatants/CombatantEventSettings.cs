using Halden;

namespace TarvFramework;

/// <summary>Game events that start with a combatant: when it begins to exist, and whenever it is spawned.</summary>
public class CombatantEventSettings : BaseData
{
    /// <summary>Once, when the combatant has its first level; not when a saved game brings it back.</summary>
    public TarvGameEvent? initGameEvent;

    /// <summary>Each time it gets a new object.</summary>
    public TarvGameEvent? spawnGameEvent;

    public void StartInit(Combatant combatant)
    {
        if (World.Current.IsPlaying)
            Start(initGameEvent, combatant);
    }

    public void StartSpawn(Combatant combatant) => Start(spawnGameEvent, combatant);

    /// <summary>On the framework's root, which stays when the scene goes.</summary>
    private static void Start(TarvGameEvent? asset, Combatant combatant)
    {
        if (asset.IsAlive() && Tarv.Core.RootObject.IsAlive())
            Tarv.Core.RootObject.Add<GameEventTicker>().StartEvent(asset, (IEventStarter?)null, combatant, null, inPause: true);
    }
}
