using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// An arena whose battle leads to another scene comes along, and is destroyed after the battle.
public partial class BattleComponent
{
    /// <summary>Whether the arena survives scene changes.</summary>
    private bool isKept;

    /// <summary>
    /// Whether a new scene has been loaded since <see cref="isKept"/> was set. The arena is then destroyed after the battle.
    /// </summary>
    private bool isInNewScene;

    public void DontDestroy()
    {
        if (isKept)
            return;
        isKept = true;
        isInNewScene = false;
        Transform.Parent = null;
        WorldObject.KeepAcrossLoads();
        // The groups leave the scene together with the arena. Their spawners are notified as if the groups were defeated, and can create new ones.
        foreach (var group in startGroup ?? [])
            if (group.Spawner.IsAlive())
                group.CheckSpawner(force: true);
    }

    public void OnSceneLoaded()
    {
        isInNewScene |= isKept;
        PlaceSpotsOnGround();
        // The start event continues in the new scene. It may need the combatants' bodies, which were destroyed with the old scene.
        if (stage == Stage.StartEvent)
            Tarv.Game.Combatants.SpawnBattle();
        starters.OnSceneLoaded();
    }

    /// <summary>
    /// Called when the battle is over. Gives the arena back to its scene. If that scene or the game has ended, destroys the arena instead,
    /// and returns true.
    /// </summary>
    /// <param name="following">The events that continue after the battle.</param>
    private bool StopKeeping(List<BaseEvent> following)
    {
        if (!isKept)
            return false;
        var hasEvent = following.Exists(one => one.StarterObject == WorldObject);
        if (!isInNewScene && !Tarv.Game.IsInOldScene)
        {
            // An event on the same object does this itself when it ends. Until then, it can go on in another scene.
            if (!hasEvent)
                WorldObject.GiveBackToScene();
            isKept = false;
            return false;
        }
        if (hasEvent || HasBattleInChild)
            Tarv.StartRoutine(DestroyAfterEvent());
        else
            HaldenWrapper.Destroy(WorldObject);
        return true;
    }

    /// <summary>
    /// Whether a battle is taking place in an arena that is a child of this one, for example because the event that follows has begun it.
    /// </summary>
    private bool HasBattleInChild => WorldObject.AllInChildren<BattleComponent>().Exists(one => one != this && one.stage != Stage.Idle);

    /// <summary>
    /// Destroys the arena as soon as no interaction or battle is running on its object or its children. Otherwise these would be destroyed
    /// too, for example the event that has led to the battle.
    /// </summary>
    private IEnumerator<Wait> DestroyAfterEvent()
    {
        while (this.IsAlive() && (HasBattleInChild || WorldObject.AllInChildren<BaseInteraction>().Exists(static one => one.EventStarted)))
            yield return Wait.Frame;
        if (this.IsAlive() && stage == Stage.Idle)
            HaldenWrapper.Destroy(WorldObject);
    }

    /// <summary>Ends the fight if no enemy is left in the new scene. It is neither won nor lost, so the player can fight there again.</summary>
    internal void EndIfDeserted()
    {
        if (stage == Stage.Battle && !HasEnemy())
            Tarv.Battle.ClearBattle();
    }
}
