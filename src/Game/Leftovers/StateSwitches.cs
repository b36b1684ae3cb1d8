using Halden;

/// <summary>
/// Attached to an animator state: switches the guard's animation layer (layer 1) on during the state, and layers 2 to 5 off for good.
/// </summary>
public class Layer1WeightOnly : LayerSwitch
{
    public override void WhenEntered(StateAnimator animator, int layer) => Switch(animator, 1);

    public override void WhenLeft(StateAnimator animator, int layer) => Switch(animator, 0);

    private static void Switch(StateAnimator animator, float guard)
    {
        Weigh(animator, guard, 1);
        Weigh(animator, 0, 2, 3, 4);
        WeighClone(animator, 0);
    }
}

/// <summary>Attached to an animator state: while the state is played, its clip moves the fighter.</summary>
public class ClipMotionOn : StateBehaviour
{
    public override void WhenEntered(StateAnimator animator, int layer) => animator.MovesObject = true;

    public override void WhenLeft(StateAnimator animator, int layer) => animator.MovesObject = false;
}

public class ClipMotionOff : StateBehaviour
{
    public override void WhenEntered(StateAnimator animator, int layer) => animator.MovesObject = false;
}

/// <summary>Chooses a random speed for the fighter's animations. It also applies to later states.</summary>
public class SpeedRandomForNPC : StateBehaviour
{
    public override void WhenEntered(StateAnimator animator, int layer) => animator.Speed = Chance.Float(0.6f, 1.1f);
}
