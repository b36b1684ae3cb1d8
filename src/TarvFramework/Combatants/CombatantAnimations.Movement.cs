using System;
using Halden;

namespace TarvFramework;

// Automatic animations: standing, walking, running, jumping, falling and landing.
public partial class CombatantAnimations
{
    private MoveAnimationMode moveMode;
    private float fallTime;

    // Seconds until the animation adapts to the combatant's new speed; 0 or less if it doesn't have to.
    private float speedChangeTime;

    // The speed to which the animation is adapted. Small changes of the combatant's speed are
    // adopted at once, larger ones only after a delay.
    private float lastSpeed;

    /// <summary>Whether the combatant's movement is animated automatically. The definition sets the initial value.</summary>
    public bool AutoMoveAnimation { get; set; } = owner.Setting.autoMoveAnimation;

    public void Tick()
    {
        if (!Tarv.Game.Running || !(clips.IsAlive() || animator.IsAlive() || custom.IsAlive()) || owner.Dead && owner.Battle.InBattle)
            return;
        var body = owner.Component;
        if (animator.IsAlive())
            SetParameters(animator, body);
        if (AutoMoveAnimation && body.IsAlive() && !Move(body, owner.Setting.autoAnimation ?? Default))
            return;
        isFirst = false;
    }

    private static readonly AutoAnimationSetting Default = new();

    private void SetParameters(StateAnimator animator, CombatantComponent? body)
    {
        if (body.IsAlive() && horizontalParameter != "")
            animator.SetFloat(horizontalParameter, body.HorizontalSpeed);
        if (body.IsAlive() && verticalParameter != "")
            animator.SetFloat(verticalParameter, body.VerticalSpeed);
        if (owner.SpawnedObject.IsAlive() && (xRotation ?? yRotation ?? zRotation) != null)
        {
            var rotation = owner.SpawnedObject.Transform.EulerAngles;
            xRotation?.SetParameter(animator, rotation.X);
            yRotation?.SetParameter(animator, rotation.Y);
            zRotation?.SetParameter(animator, rotation.Z);
        }
        foreach (var set in sets)
            set.CheckCorvaneStates(animator);
    }

    /// <summary>
    /// Plays the animation for the current movement. Returns false if the settings delay this after a change of
    /// speed, so that the old animation continues for now.
    /// </summary>
    private bool Move(CombatantComponent body, AutoAnimationSetting settings)
    {
        if (body.InAir && (body.HorizontalSpeed != 0 || body.VerticalSpeed != 0))
        {
            Fly(body.VerticalSpeed);
            return true;
        }
        if (moveMode is MoveAnimationMode.Jump or MoveAnimationMode.Fall)
            Land(settings);
        if (settings.useSpeedChangeDelay && IsDelayed(body.HorizontalSpeed, settings))
            return false;
        if (body.HorizontalSpeed > 0.2f)
            Walk(ModeFor(body.HorizontalSpeed, settings));
        else
            Stand();
        return true;
    }

    private void Fly(float verticalSpeed)
    {
        var types = Tarv.AnimationTypes;
        if (verticalSpeed > 0 && moveMode != MoveAnimationMode.Jump)
        {
            fallTime = 0;
            Play(types.jumpID);
            moveMode = MoveAnimationMode.Jump;
        }
        else if (moveMode == MoveAnimationMode.Fall)
            fallTime += Clock.Delta;
        else if (verticalSpeed < 0)
        {
            fallTime = 0;
            Play(types.fallID);
            Stop(types.jumpID);
            moveMode = MoveAnimationMode.Fall;
        }
    }

    private void Land(AutoAnimationSetting settings)
    {
        var types = Tarv.AnimationTypes;
        Stop(types.jumpID);
        Stop(types.fallID);
        // A small step down doesn't count as a fall.
        if (fallTime < settings.minFallTime)
        {
            PlayIdle(types.idleID);
            moveMode = MoveAnimationMode.Idle;
            return;
        }
        // The animation for standing or walking starts in the same frame. So the landing is visible
        // only if its animation has a higher layer.
        Play(types.landID);
        moveMode = MoveAnimationMode.Land;
    }

    private bool IsDelayed(float speed, AutoAnimationSetting settings)
    {
        if (speedChangeTime > 0)
        {
            speedChangeTime -= Clock.Delta;
            if (speedChangeTime > 0)
                return true;
        }
        else if (MathF.Abs(lastSpeed - speed) > settings.minSpeedChange)
        {
            speedChangeTime = settings.speedChangeDelay;
            return true;
        }
        lastSpeed = speed;
        return false;
    }

    /// <summary>
    /// Returns which movement fits a speed: walking, running or sprinting. If the speed is near the limit between two of them, the
    /// combatant keeps the current movement. Otherwise the animation would switch back and forth.
    /// </summary>
    private MoveAnimationMode ModeFor(float speed, AutoAnimationSetting settings)
    {
        var (run, sprint) = (settings.minRunSpeed, settings.minSprintSpeed);
        var (runBand, sprintBand) = (settings.runSpeedThreshold, settings.sprintSpeedThreshold);
        if (speed > sprint + sprintBand)
            return MoveAnimationMode.Sprint;
        if (speed > run + runBand && (moveMode != MoveAnimationMode.Sprint || speed < sprint - sprintBand))
            return MoveAnimationMode.Run;
        // Keeps the current movement while the speed is near minRunSpeed or minSprintSpeed. So a combatant whose speed suddenly
        // drops from a sprint to about minRunSpeed continues to sprint.
        return moveMode is MoveAnimationMode.Run or MoveAnimationMode.Sprint && speed >= run - runBand ? moveMode : MoveAnimationMode.Walk;
    }

    /// <summary>
    /// Animates walking, running or sprinting. A missing animation is replaced: sprinting by running,
    /// running by walking, and walking by running.
    /// </summary>
    private void Walk(MoveAnimationMode mode)
    {
        if (mode == moveMode)
            return;
        moveMode = mode;
        var types = Tarv.AnimationTypes;
        if (mode == MoveAnimationMode.Sprint)
            _ = Plays(types.sprintID) || Plays(types.runID) || Plays(types.walkID);
        else if (mode == MoveAnimationMode.Run)
            _ = Plays(types.runID) || Plays(types.walkID);
        else
            _ = Plays(types.walkID) || Plays(types.runID);
    }

    /// <summary>
    /// Plays the animation of the given type. Returns whether the combatant has such an animation. If a component of the game's own code
    /// plays the animations, always returns true, since that component doesn't report what it has.
    /// </summary>
    private bool Plays(int typeID) => Play(typeID) is var played && (played.systemType == AnimationSystem.Custom || played != AnimInfo.None);

    private void Stand()
    {
        var types = Tarv.AnimationTypes;
        var (mode, type) = owner.Actions switch
        {
            { ActionState: CombatantActionState.Casting, IsCastingAbility: true } => (MoveAnimationMode.ActionCastIdle, types.actionCastIdleID),
            { ActionState: CombatantActionState.Available, Fired: true } => (MoveAnimationMode.ActionWaitIdle, types.actionWaitIdleID),
            { IsChoosing: true } => (MoveAnimationMode.ActionChooseIdle, types.actionChooseIdleID),
            _ when owner.Battle.TurnState == CombatantTurnState.AfterTurn => (MoveAnimationMode.TurnEndedIdle, types.turnEndedIdleID),
            _ => (MoveAnimationMode.Idle, types.idleID),
        };
        if (mode == moveMode)
            return;
        moveMode = mode;
        if (mode == MoveAnimationMode.TurnEndedIdle)
        {
            StopWalking();
            Play(type);
        }
        else
            PlayIdle(type);
    }

    /// <summary>Plays an animation for standing, in place of any other animation for standing or walking.</summary>
    public void PlayIdle(int typeID)
    {
        StopWalking();
        if (!IsType(typeID))
            return;
        var types = Tarv.AnimationTypes;
        foreach (var idle in (ReadOnlySpan<int>)[types.actionCastIdleID, types.actionChooseIdleID, types.actionWaitIdleID, types.idleID, types.turnEndedIdleID])
            if (idle != typeID)
                Stop(idle);
        Play(typeID);
    }

    private void StopWalking()
    {
        var types = Tarv.AnimationTypes;
        Stop(types.sprintID);
        Stop(types.runID);
        Stop(types.walkID);
    }
}
