using System.Collections.Generic;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Lets fighters who defend themselves or take aim hold their blades up until their next turn, in battles with turns or time bars.
/// </summary>
public class RaisedGuards
{
    /// <summary>The animator's layers for raised blades (<c>GuardLayer</c>) and for the usual stance (<c>StanceLayer</c>).</summary>
    private const int GuardLayer = 1, StanceLayer = 4;

    /// <summary>The animator state in which a fighter shows no guard, but his usual stance.</summary>
    private const string NoGuard = "Empty";

    /// <summary>
    /// How long it takes to raise or lower the blade, in seconds. Slower than in a duel, since nobody is in a hurry here.
    /// </summary>
    private const float RaiseTime = 0.3f;

    private readonly List<Combatant> fighters = [], raised = [];

    /// <summary>
    /// Raises the blades of fighters who defend themselves or take aim, and lowers them when they stop. Has to be called every frame.
    /// </summary>
    /// <param name="isFighting">Whether the fight is still running. If not, everybody lowers the blade.</param>
    public void Show(bool isFighting)
    {
        for (var i = raised.Count - 1; i >= 0; i--)
        {
            var pose = isFighting ? Pose(raised[i]) : NoGuard;
            Follow(raised[i], pose);
            if (pose == NoGuard)
                raised.RemoveAt(i);
        }
        if (!isFighting)
            return;
        fighters.Clear();
        Tarv.Game.Combatants.Get(fighters, addPlayerGroup: true, isDead: Consider.No, inBattle: Consider.Yes);
        foreach (var fighter in fighters)
        {
            // The command to defend takes effect only after the current blow has ended. Without this line, that blow
            // would hit a fighter who has already chosen to defend.
            if (!fighter.Status.BlockDefend && Tarv.Battle.Actions.Contains(ActionType.Defend, fighter))
                fighter.Battle.Defending = true;
            if (Pose(fighter) != NoGuard && !raised.Contains(fighter))
                raised.Add(fighter);
        }
    }

    /// <summary>Returns the animator state that shows what a fighter does with his blade between his turns.</summary>
    private static string Pose(Combatant fighter) =>
        fighter.Dead ? NoGuard : fighter.Battle.Defending ? "Guarded" : fighter.Status.IsEffectSet((int)StatusEffectID.Aims) ? "Aims" : NoGuard;

    /// <summary>Moves a fighter's arms into a pose. While he does anything else, for example when he is struck, he lowers his blade.</summary>
    private static void Follow(Combatant fighter, string pose)
    {
        if (fighter.SpawnedObject.Alive()?.InChildren<StateAnimator>().Alive() is not { } animator)
            return;
        if (!animator.IsInState("Targeted"))
            pose = NoGuard;
        var isRaised = animator.IsInState("Guarded", GuardLayer) || animator.IsInState("Aims", GuardLayer);
        if (pose == NoGuard ? isRaised : !animator.IsInState(pose, GuardLayer))
            Hold(animator, pose);
    }

    /// <summary>Moves a fighter's arms calmly into another pose.</summary>
    /// <param name="pose">The animator state that shows the pose; "Empty" to return to his usual stance.</param>
    public static void Hold(StateAnimator animator, string pose)
    {
        var holds = pose != NoGuard;
        animator.CrossFade(pose, RaiseTime, GuardLayer);
        // The animator's states, which are made for duels, change these weights too quickly. These lines slow the change down.
        animator.SetLayerWeight(GuardLayer, holds ? 1 : 0, RaiseTime);
        animator.SetLayerWeight(StanceLayer, holds ? 0 : 1, RaiseTime);
    }
}
