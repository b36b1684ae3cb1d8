using System.Collections.Generic;
using Halden;
using TarvFramework;

/// <summary>Shows who defends in a fight by turns: he holds his blade up until his next turn, like a guard in a duel.</summary>
public class RaisedGuards
{
    private const int Layer = 1;

    private readonly List<Combatant> fighters = [], guarding = [];

    /// <param name="isFighting">Whether the fight goes on. Otherwise all lower their blades.</param>
    public void Show(bool isFighting)
    {
        for (var i = guarding.Count - 1; i >= 0; i--)
            if (!isFighting || guarding[i] is not { Dead: false, Battle.Defending: true })
            {
                Play(guarding[i], "Empty");
                guarding.RemoveAt(i);
            }
        if (!isFighting)
            return;
        fighters.Clear();
        Tarv.Game.Combatants.Get(fighters, addPlayerGroup: true, isDead: Consider.No, inBattle: Consider.Yes);
        foreach (var fighter in fighters)
            if (fighter.Battle.Defending && !guarding.Contains(fighter))
            {
                guarding.Add(fighter);
                Play(fighter, "Guarded");
            }
    }

    private static void Play(Combatant fighter, string state) => fighter.SpawnedObject.Alive()?.InChildren<StateAnimator>().Alive()?.Play(state, Layer);
}
