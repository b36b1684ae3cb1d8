using System;
using Halden;
using TarvFramework;

// The behaviours in this file change the weights of animation layers. Only opponents use layer 5, and only the player uses layer 6.

/// <summary>Base of the behaviours that change layer weights. Each animator has its own copies of these behaviours.</summary>
public abstract class LayerSwitch : StateBehaviour
{
    protected const int GuardLayer = 1, BlockLayer = 2, FlinchLayer = 3, StanceLayer = 4, CloneLayer = 5;

    /// <summary>How long the layers for guard and stance take to fade in again, in seconds.</summary>
    protected const float ReturnTime = 0.16f;

    protected static bool IsPlayer(StateAnimator animator) => animator.WorldObject.Tag == "Player";

    protected static void Weigh(StateAnimator animator, float weight, params ReadOnlySpan<int> layers)
    {
        foreach (var layer in layers)
            animator.SetLayerWeight(layer, weight);
    }

    /// <summary>
    /// Lets the animation layers for guard and stance come back gradually. Otherwise the player's arms would jump towards the guard.
    /// </summary>
    protected static void BringBackArms(StateAnimator animator)
    {
        animator.SetLayerWeight(GuardLayer, 1, ReturnTime);
        animator.SetLayerWeight(StanceLayer, 1, ReturnTime);
    }

    protected static void WeighClone(StateAnimator animator, float weight)
    {
        if (!IsPlayer(animator))
            animator.SetLayerWeight(CloneLayer, weight);
    }
}

/// <summary>
/// Attached to the animator states of cuts: switches off the layers for guard and stance, since a cut moves the whole body.
/// </summary>
public class AttackOnOffsAction : LayerSwitch
{
    public override void WhenEntered(StateAnimator animator, int layer)
    {
        Weigh(animator, 0, GuardLayer, StanceLayer);
        WeighClone(animator, 0);
    }

    public override void WhenLeft(StateAnimator animator, int layer)
    {
        BringBackArms(animator);
        WeighClone(animator, 1);
    }
}

/// <summary>
/// Attached to the animator states of guards: while such a state is played, the upper body shows the guard instead of the stance.
/// </summary>
public class AttackOnOffsActionForGuard : LayerSwitch
{
    /// <summary>
    /// How long the guard's layer takes to fade out, in seconds. With a shorter time, the arms would drop too quickly.
    /// </summary>
    private const float GuardFadeTime = 0.5f;

    public override void WhenEntered(StateAnimator animator, int layer)
    {
        Weigh(animator, 1, GuardLayer);
        Weigh(animator, 0, StanceLayer);
        WeighClone(animator, 0);
    }

    public override void WhenLeft(StateAnimator animator, int layer)
    {
        animator.SetLayerWeight(GuardLayer, 0, GuardFadeTime);
        animator.SetLayerWeight(StanceLayer, 1, ReturnTime);
        WeighClone(animator, 1);
    }
}

/// <summary>
/// Attached to an animator state: switches off the animation layer for the player's stance while the state is played. The state can belong
/// to an opponent's animator, but the layer is always the player's.
/// </summary>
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
/// Attached to an animator state that moves the whole body: switches off the layers that would cover this movement.
/// </summary>
public class Layer0WeightOnly : LayerSwitch
{
    /// <summary>
    /// How long the other layers take to fade out when the state begins, in seconds. Usually 0 (immediately): if a blow froze the
    /// fighter during a longer fade, these layers would stay visible.
    /// </summary>
    protected virtual float Within => 0;

    public override void WhenEntered(StateAnimator animator, int layer) => Free(animator);

    public override void EveryFrame(StateAnimator animator, int layer) => Free(animator);

    public override void WhenLeft(StateAnimator animator, int layer)
    {
        // Ends a flinch that was hidden during this state, before its layer becomes visible again. A flinch that has
        // only just begun needs one more frame to play its sound.
        if (animator.IsInState("Flinch", FlinchLayer))
            animator.CrossFade("Empty", animator.GetStateTime(FlinchLayer) > 0 ? 0 : 0.001f, FlinchLayer);
        BringBackArms(animator);
        Weigh(animator, 1, BlockLayer, FlinchLayer);
        WeighClone(animator, 1);
    }

    private void Free(StateAnimator animator)
    {
        for (var covers = 1; covers < animator.LayerCount; covers++)
            if (covers < CloneLayer || !IsPlayer(animator))
                animator.SetLayerWeight(covers, 0, Within);
    }
}

/// <summary>
/// Attached to the animator states of sword locks: fades out a guard's pose while the fighter raises his blade into the lock.
/// </summary>
public class RaisesIntoLock : Layer0WeightOnly
{
    protected override float Within => 0.12f;
}

/// <summary>
/// Attached to the animator state of the player's great cut: fades out the guard's arm pose while he draws the blade back.
/// </summary>
public class DrawsBack : Layer0WeightOnly
{
    protected override float Within => 0.12f;
}

/// <summary>
/// Attached to the animator states of cuts that can begin during a guard: fades out the guard's pose before the blade moves fast.
/// </summary>
public class CutsOutOfGuard : Layer0WeightOnly
{
    protected override float Within => 0.05f;

    public override void WhenLeft(StateAnimator animator, int layer)
    {
        base.WhenLeft(animator, layer);
        // The base class has just begun to fade in the player's stance. This hides the stance again, because SwipeAttack
        // decides only later whether the stance or a guard follows.
        Weigh(animator, 0, StanceLayer);
    }
}

/// <summary>
/// Attached to the animator state of a fighter who is hit: lets him flinch, and raise his arms early against the next cut.
/// </summary>
public class CoversOnceStruck : Layer0WeightOnly
{
    /// <summary>How much of the flinch must be over before the fighter can raise his arms, from 0 to 1.</summary>
    private const float MinFlinchProgress = 0.25f;

    public override void EveryFrame(StateAnimator animator, int layer)
    {
        if (animator.GetStateTime(layer) > MinFlinchProgress && animator.IsInState("Covered", 1))
            Weigh(animator, 1, GuardLayer, BlockLayer);
        else
            base.EveryFrame(animator, layer);
    }
}
