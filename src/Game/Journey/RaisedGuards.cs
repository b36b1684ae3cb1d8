using System.Collections.Generic;
using Halden;
using TarvFramework;

/// <summary>Shows who defends in a fight by turns: he holds his blade up until his next turn, like a guard in a duel.</summary>
public class RaisedGuards
{
    private const int Guard = 1, Stance = 4;

    /// <summary>How long the arms take to raise or lower the blade, in seconds. Nobody hurries here.</summary>
    private const float Raising = 0.3f;

    private readonly List<Combatant> fighters = [], guarding = [];

    /// <param name="isFighting">Whether the fight goes on. Otherwise all lower their blades.</param>
    public void Show(bool isFighting)
    {
        for (var i = guarding.Count - 1; i >= 0; i--)
        {
            var defends = isFighting && guarding[i] is { Dead: false, Battle.Defending: true };
            Follow(guarding[i], defends);
            if (!defends)
                guarding.RemoveAt(i);
        }
        if (!isFighting)
            return;
        fighters.Clear();
        Tarv.Game.Combatants.Get(fighters, addPlayerGroup: true, isDead: Consider.No, inBattle: Consider.Yes);
        foreach (var fighter in fighters)
            if (fighter.Battle.Defending && !guarding.Contains(fighter))
                guarding.Add(fighter);
    }

    /// <summary>A blow that hits him beats his blade down, and he raises it again as soon as he stands.</summary>
    private static void Follow(Combatant fighter, bool defends)
    {
        if (fighter.SpawnedObject.Alive()?.InChildren<StateAnimator>().Alive() is not { } animator)
            return;
        var raises = defends && animator.IsInState("Targeted");
        if (raises == animator.IsInState("Guarded", Guard))
            return;
        animator.CrossFade(raises ? "Guarded" : "Empty", Raising, Guard);
        // The states weigh their layers as a duel needs it, which is too fast here.
        animator.SetLayerWeight(Guard, raises ? 1 : 0, Raising);
        animator.SetLayerWeight(Stance, raises ? 0 : 1, Raising);
    }
}
