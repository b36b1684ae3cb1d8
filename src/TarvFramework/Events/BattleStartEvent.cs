using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>An event that runs before a battle begins.</summary>
public class BattleStartEvent : ArenaEvent
{
    /// <summary>The fighters whom the event keeps registered. When it ends, some of them may no longer be in the battle.</summary>
    private readonly List<Combatant> kept = [];

    protected override void WhenStarting()
    {
        for (var index = 0; index < 3; index++)
            LockCombatants(index);
    }

    protected override void WhenEnding()
    {
        // Another battle can have begun meanwhile. Its own start event still keeps its fighters.
        if (Tarv.Battle.BattleArena.Alive() is { IsStarting: true } arena && arena != Starter)
            kept.RemoveAll(static fighter => fighter.Battle.InBattle);
        else
            for (var index = 0; index < 3; index++)
                UnlockCombatants(index);
        foreach (var fighter in kept)
            Tarv.Game.Combatants.Unlock(fighter);
        kept.Clear();
    }

    /// <summary>
    /// Called before the event changes the scene. Fighters who have joined the battle since the event started come along, too.
    /// </summary>
    public override void DontDestroy()
    {
        Keep(Tarv.Game.Combatants.Get(addPlayerGroup: true, isDead: Consider.Ignore, inBattle: Consider.Yes));
        base.DontDestroy();
    }

    /// <summary>
    /// Keeps an actor's combatants registered in the game, even if the scene changes, until <see cref="UnlockCombatants"/> is called.
    /// </summary>
    public void LockCombatants(int index) => Keep(GetActorCombatant(index));

    private void Keep(List<Combatant> fighters)
    {
        fighters.ForEach(Tarv.Game.Combatants.Lock);
        kept.AddRange(fighters);
    }

    public void UnlockCombatants(int index)
    {
        foreach (var combatant in GetActorCombatant(index))
            Tarv.Game.Combatants.Unlock(combatant);
    }
}

/// <summary>An event that runs when a battle has ended, for example with a victory or an escape.</summary>
public class BattleEndEvent : ArenaEvent
{
    /// <summary>
    /// Sets the place to which steps can return the camera. If the event finds its camera when it starts, the
    /// camera's place at that moment replaces this one.
    /// </summary>
    public void SetInitialCameraPosition(Transform? parent, Vector3 position, Quaternion rotation, float fieldOfView) =>
        InitialView = new(parent, position, rotation, fieldOfView);
}
