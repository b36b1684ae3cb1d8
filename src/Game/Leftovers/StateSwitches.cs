using Halden;

/// <summary>
/// Attached to an animator state: during the state, switches on the guard's animation layer (layer 1) and switches off layers 2 to 5. When
/// the state ends, layer 1 is switched off as well. All five layers then stay off until another state changes them.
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

/// <summary>
/// Attached to an animator state: when the state begins, gives all of the fighter's
/// animations a random speed, which later states keep.
/// </summary>
public class SpeedRandomForNPC : StateBehaviour
{
    public override void WhenEntered(StateAnimator animator, int layer) => animator.Speed = Chance.Float(0.6f, 1.1f);
}
