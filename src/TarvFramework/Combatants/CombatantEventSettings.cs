using Halden;

namespace TarvFramework;

/// <summary>Game events that start when a combatant is created, and each time the combatant is spawned.</summary>
public class CombatantEventSettings : BaseData
{
    /// <summary>The event that starts when the combatant is created, but not when a saved game is loaded.</summary>
    public TarvGameEvent? initGameEvent;

    /// <summary>The event that starts each time the combatant appears in a scene.</summary>
    public TarvGameEvent? spawnGameEvent;

    public void StartInit(Combatant combatant)
    {
        if (World.Current.IsPlaying)
            Start(initGameEvent, combatant);
    }

    public void StartSpawn(Combatant combatant) => Start(spawnGameEvent, combatant);

    /// <summary>Starts an event on the framework's root object, so that the event continues when the scene changes.</summary>
    private static void Start(TarvGameEvent? asset, Combatant combatant)
    {
        if (asset.IsAlive() && Tarv.Core.RootObject.IsAlive())
            Tarv.Core.RootObject.Add<GameEventTicker>().StartEvent(asset, (IEventStarter?)null, combatant, null, inPause: true);
    }
}
