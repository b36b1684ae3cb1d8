using System;
using Halden;
using TarvFramework;

// On states of the fighters' animators: which layers count while a state is played. Layer 5 belongs to opponents alone, layer 6 to the player.

/// <summary>Writes layer weights; each animator uses a copy of its own.</summary>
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

/// <summary>A cut takes the whole body.</summary>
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

/// <summary>A guard takes the upper body from the stance.</summary>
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

/// <summary>The player's stance rests, whoever's state this is.</summary>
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

/// <summary>Nothing lies over the whole body, from the first moment on: a blow may hold him in it.</summary>
public class Layer0WeightOnly : LayerSwitch
{
    /// <summary>Seconds until the arms are free.</summary>
    protected virtual float Within => 0;

    public override void WhenEntered(StateAnimator animator, int layer) => Free(animator);

    public override void EveryFrame(StateAnimator animator, int layer) => Free(animator);

    public override void WhenLeft(StateAnimator animator, int layer)
    {
        // A flinch that has gone on unseen would now show in full.
        if (animator.IsInState("Flinch", Flinch))
            animator.Play("Empty", Flinch);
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

/// <summary>In a sword lock, the arms leave a guard as quickly as the whole body raises the blade.</summary>
public class RaisesIntoLock : Layer0WeightOnly
{
    protected override float Within => 0.12f;
}

/// <summary>What a guard still shows is gone before the blade flies, but the arms don't jump out of it.</summary>
public class CutsOutOfGuard : Layer0WeightOnly
{
    protected override float Within => 0.05f;

    public override void WhenLeft(StateAnimator animator, int layer)
    {
        base.WhenLeft(animator, layer);
        // The sword zone brings his own stance back, and more slowly.
        Weigh(animator, 0, 4);
    }
}

/// <summary>A cut bends the whole body, but who covers himself against the next one is seen to do so before he has his feet together.</summary>
public class CoversOnceStruck : Layer0WeightOnly
{
    /// <summary>The share of the state after which the arms are his own again.</summary>
    private const float Bent = 0.25f;

    public override void EveryFrame(StateAnimator animator, int layer)
    {
        if (animator.GetStateTime(layer) > Bent && animator.IsInState("Covered", 1))
            Weigh(animator, 1, 1, 2);
        else
            base.EveryFrame(animator, layer);
    }
}
