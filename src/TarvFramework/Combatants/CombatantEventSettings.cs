using Halden;

namespace TarvFramework;

/// <summary>Game events that start with a combatant: when it begins to exist, and whenever it is spawned.</summary>
public class CombatantEventSettings : BaseData
{
    /// <summary>The event that runs when the combatant is made; not when a saved game brings him back.</summary>
    public TarvGameEvent? initGameEvent;

    /// <summary>The event that runs each time the combatant appears in a scene.</summary>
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
