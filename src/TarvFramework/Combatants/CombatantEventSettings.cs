using Halden;

namespace TarvFramework;

/// <summary>Game events that start with a combatant: when it begins to exist, and whenever it is spawned.</summary>
public class CombatantEventSettings : BaseData
{
    public TarvGameEvent? initGameEvent;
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
