using System;
using Halden;
using TarvFramework;

// Behaviours that are attached to states of the fighters' animators. They change the weights of other layers while a state is played.
// Only opponents use layer 5, and only the player uses layer 6.

/// <summary>Base of the behaviours that change layer weights. Each animator uses its own copy of them.</summary>
public abstract class LayerSwitch : StateBehaviour
{
    protected const int Flinch = 3, Clone = 5;

    protected static bool IsPlayer(StateAnimator animator) => animator.WorldObject.Tag == "Player";

    protected static void Weigh(StateAnimator animator, float weight, params ReadOnlySpan<int> layers)
    {
        foreach (var layer in layers)
            animator.SetLayerWeight(layer, weight);
    }

    protected static void WeighClone(StateAnimator animator, float weight)
    {
        if (!IsPlayer(animator))
            animator.SetLayerWeight(Clone, weight);
    }
}

/// <summary>
/// Attached to the animator states of cuts: switches off the animation layers for guard and stance
/// during the cut, since a cut moves the whole body.
/// </summary>
public class AttackOnOffsAction : LayerSwitch
{
    public override void WhenEntered(StateAnimator animator, int layer) => Switch(animator, 0);

    public override void WhenLeft(StateAnimator animator, int layer) => Switch(animator, 1);

    private static void Switch(StateAnimator animator, float weight)
    {
        Weigh(animator, weight, 1, 4);
        WeighClone(animator, weight);
    }
}

/// <summary>Attached to the animator states of guards: lets the guard control the upper body instead of the stance.</summary>
public class AttackOnOffsActionForGuard : LayerSwitch
{
    public override void WhenEntered(StateAnimator animator, int layer) => Switch(animator, 1);

    public override void WhenLeft(StateAnimator animator, int layer) => Switch(animator, 0);

    private static void Switch(StateAnimator animator, float guard)
    {
        Weigh(animator, guard, 1);
        Weigh(animator, 1 - guard, 4);
        WeighClone(animator, 1 - guard);
    }
}

/// <summary>Switches off the animation layer for the player's stance, even if the state belongs to another fighter.</summary>
public class KakeOnOffsAction : LayerSwitch
{
    private StateAnimator? player;

    public override void WhenEntered(StateAnimator animator, int layer) => Rest();

    public override void EveryFrame(StateAnimator animator, int layer) => Rest();

    public override void WhenLeft(StateAnimator animator, int layer) => player.Alive()?.SetLayerWeight(4, 1);

    private void Rest()
    {
        player = Tarv.Game.GetPlayer().Alive()?.Get<StateAnimator>();
        player.Alive()?.SetLayerWeight(4, 0);
    }
}

/// <summary>
/// Switches off all layers that would cover the movement of the whole body. This happens at once, since a
/// blow may freeze the fighter in the first moment.
/// </summary>
public class Layer0WeightOnly : LayerSwitch
{
    /// <summary>How long the other layers take to fade out, in seconds.</summary>
    protected virtual float Within => 0;

    public override void WhenEntered(StateAnimator animator, int layer) => Free(animator);

    public override void EveryFrame(StateAnimator animator, int layer) => Free(animator);

    public override void WhenLeft(StateAnimator animator, int layer)
    {
        // A flinch that was hidden by the other layers would now become visible, so it ends here. A flinch that has only just begun lasts
        // for one more frame, in which it asks for the sound of the cut. Otherwise a cut that kills would be silent.
        if (animator.IsInState("Flinch", Flinch))
            animator.CrossFade("Empty", animator.GetStateTime(Flinch) > 0 ? 0 : 0.001f, Flinch);
        Weigh(animator, 1, 1, 2, 3, 4);
        WeighClone(animator, 1);
    }

    private void Free(StateAnimator animator)
    {
        for (var covers = 1; covers < animator.LayerCount; covers++)
            if (covers < Clone || !IsPlayer(animator))
                animator.SetLayerWeight(covers, 0, Within);
    }
}

/// <summary>
/// Attached to the animator states of sword locks: lets the arms leave a guard as quickly as the whole body raises the blade.
/// </summary>
public class RaisesIntoLock : Layer0WeightOnly
{
    protected override float Within => 0.12f;
}

/// <summary>
/// Attached to the animator states of cuts that can begin during a guard: lets the guard's pose fade out before the blade
/// moves fast, but slowly enough that the arms don't jump.
/// </summary>
public class CutsOutOfGuard : Layer0WeightOnly
{
    protected override float Within => 0.05f;

    public override void WhenLeft(StateAnimator animator, int layer)
    {
        base.WhenLeft(animator, layer);
        // Keeps the layer for the player's stance switched off. The sword zone switches it on again, but more slowly.
        Weigh(animator, 0, 4);
    }
}

/// <summary>
/// Attached to the animator state of a fighter who is hit: lets him flinch with his whole body. If he covers himself against the
/// next cut, his arms come up before he stands firmly again.
/// </summary>
public class CoversOnceStruck : Layer0WeightOnly
{
    /// <summary>The share of this state after which his arms can cover him again, from 0 to 1.</summary>
    private const float Bent = 0.25f;

    public override void EveryFrame(StateAnimator animator, int layer)
    {
        if (animator.GetStateTime(layer) > Bent && animator.IsInState("Covered", 1))
            Weigh(animator, 1, 1, 2);
        else
            base.EveryFrame(animator, layer);
    }
}
