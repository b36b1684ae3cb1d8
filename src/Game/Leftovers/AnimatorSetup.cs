using System.Numerics;
using Halden;

/// <summary>On a figure: takes over the bones of the model below it, and lets cut scenes play its states.</summary>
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

    /// <param name="Parameter">A state's name.</param>
    public void FromTimelineTrigger(string Parameter, int Layer)
    {
        animator = WorldObject.Get<StateAnimator>();
        animator.Alive()?.Play(Parameter, Layer);
    }
}

/// <summary>On a plain figure with clips: shows how its mover moves. It is called by name.</summary>
public class SkeletonAnimator : Script
{
    public const string IDLE = "Idle", WALK = "Walk", RUN = "Run";
    public const float WALK_SPEED_MULTIPLIER = 0.6f, RUN_SPEED_MULTIPLIER = 2;

    /// <summary>Squared, as the way that it is compared with.</summary>
    private const float Running = 0.3f;

    private void AnimateMovement(Vector3 relativeMovement)
    {
        var way = relativeMovement.LengthSquared();
        if (way == 0 || WorldObject.Get<ClipPlayer>() is not { } clips)
            return;
        var runs = way >= Running;
        // Also a run sets the walk's pace.
        if (clips[WALK] is { } walk)
            walk.Speed = (WorldObject.Get<CharacterMover>()?.Velocity.Length() ?? 0) / (runs ? RUN_SPEED_MULTIPLIER : WALK_SPEED_MULTIPLIER);
        clips.CrossFade(runs ? RUN : WALK);
    }

    private void StoppedMoving() => WorldObject.Get<ClipPlayer>()?.CrossFade(IDLE);
}

/// <summary>Puts the feet on the ground once the figure stands there.</summary>
public class FootIKScriptOn : Script
{
    public FootPlacement? IKScript;

    protected override void WhenStarted() => CallLater(nameof(SwitchOn), 0.2f);

    private void SwitchOn() => IKScript.Alive()?.Enabled = true;
}
