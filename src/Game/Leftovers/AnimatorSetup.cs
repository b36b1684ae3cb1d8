using System.Numerics;
using Halden;

/// <summary>
/// Attached to a figure: gives its animator the skeleton of a child object, and lets cut scenes play the animator's states.
/// </summary>
public class AnimatorSetup : Script
{
    [NotStored] public StateAnimator? animator;

    protected override void WhenStarted() => SetUpAnimatorOnTargeted();

    public void SetUpAnimatorOnTargeted()
    {
        animator = WorldObject.Get<StateAnimator>();
        if (!animator.IsAlive() || WorldObject.AllInChildren<StateAnimator>().Find(other => other.WorldObject != WorldObject) is not { } model)
            return;
        animator.Skeleton = model.Skeleton;
        Destroy(model);
    }

    /// <param name="Parameter">The name of the state to play.</param>
    public void FromTimelineTrigger(string Parameter, int Layer)
    {
        animator = WorldObject.Get<StateAnimator>();
        animator.Alive()?.Play(Parameter, Layer);
    }
}

/// <summary>Attached to a simple figure with clips: plays the clip that fits its movement. Its methods are called by name.</summary>
public class SkeletonAnimator : Script
{
    public const string IDLE = "Idle", WALK = "Walk", RUN = "Run";
    public const float WALK_SPEED_MULTIPLIER = 0.6f, RUN_SPEED_MULTIPLIER = 2;

    /// <summary>
    /// The figure runs if the squared length of the movement passed to <see cref="AnimateMovement"/>
    /// is at least this number. Otherwise it walks.
    /// </summary>
    private const float Running = 0.3f;

    private void AnimateMovement(Vector3 relativeMovement)
    {
        var way = relativeMovement.LengthSquared();
        if (way == 0 || WorldObject.Get<ClipPlayer>() is not { } clips)
            return;
        var runs = way >= Running;
        // The speed of the walking clip follows the figure's speed, even while the running clip is played.
        if (clips[WALK] is { } walk)
            walk.Speed = (WorldObject.Get<CharacterMover>()?.Velocity.Length() ?? 0) / (runs ? RUN_SPEED_MULTIPLIER : WALK_SPEED_MULTIPLIER);
        clips.CrossFade(runs ? RUN : WALK);
    }

    private void StoppedMoving() => WorldObject.Get<ClipPlayer>()?.CrossFade(IDLE);
}

/// <summary>Switches on a figure's <see cref="FootPlacement"/> 0.2 seconds after the figure has appeared.</summary>
public class FootIKScriptOn : Script
{
    public FootPlacement? IKScript;

    protected override void WhenStarted() => CallLater(nameof(SwitchOn), 0.2f);

    private void SwitchOn() => IKScript.Alive()?.Enabled = true;
}
