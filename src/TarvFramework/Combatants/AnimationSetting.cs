using System;
using Halden;

namespace TarvFramework;

/// <summary>Clips, a state machine, or the methods of a named component.</summary>
public enum AnimationSystem { Legacy = 0, Corvane = 1, Custom = 2 }

/// <summary>Queued clips wait their turn; blending lays the clip over the others with a weight.</summary>
public enum LegacyAnimationPlayMode { Play = 0, PlayQueued = 1, CrossFade = 2, CrossFadeQueued = 3, Blend = 4, Stop = 5 }

public enum CorvanePlayMode { None = 0, Play = 1, CrossFade = 2 }

public enum CorvaneParameterType { Bool = 0, Int = 1, Float = 2, Trigger = 3 }

/// <summary>Degrees, or one of 4 or 8 directions.</summary>
public enum CorvaneRotationType { FullDegree = 0, Direction4 = 1, Direction8 = 2 }

/// <summary>Which other clips end when one is played. Stored by number.</summary>
public enum ClipPlayMode { StopSameLayer = 0, StopAll = 4 }

/// <summary>When a queued clip begins. Stored by number.</summary>
public enum ClipQueueMode { AfterOthers = 0, Now = 2 }

/// <summary>
/// One set of animations: for each type an entry of the system that the combatant uses. Sets lie above each other, so a type
/// without an entry is left to the next set.
/// </summary>
public class AnimationSetting : BaseIndexData
{
    public string name = "";

    /// <summary>A combatant who appears begins his first animation somewhere in its middle, so that a crowd doesn't move as one.</summary>
    public bool randomFirstStartTime;

    /// <summary>The clip that is played for each type of animation. Of several entries for a type the first counts.</summary>
    public LegacyAnimation[] legacy = [];

    // For the state machine: its speed, and parameters that follow the combatant's speed and rotation in each frame.

    /// <summary>The animator's speed is set, to <see cref="mSpeedValue"/>.</summary>
    public bool mSetSpeed;

    /// <summary>How fast the animations play: 1 is the normal speed.</summary>
    public FloatValue? mSpeedValue;

    /// <summary>An animator parameter, <see cref="mAutoHoriziontal"/>, follows the combatant's speed along the ground.</summary>
    public bool mSetAutoHorizontal;

    /// <summary>The name of an animator parameter that gets the combatant's speed along the ground, in units a second.</summary>
    public string mAutoHoriziontal = "";

    /// <summary>An animator parameter, <see cref="mAutoVertical"/>, follows the speed at which the combatant rises or falls.</summary>
    public bool mSetAutoVertical;

    /// <summary>
    /// The name of an animator parameter that gets the speed at which the combatant rises or falls, in units a second;
    /// falling is below 0.
    /// </summary>
    public string mAutoVertical = "";

    /// <summary>An animator parameter follows the combatant's rotation about X.</summary>
    public bool mSetXRotation;
    public CorvaneAutoRotationParameter? mXRotation;

    /// <summary>An animator parameter follows the combatant's rotation about Y, the upright axis.</summary>
    public bool mSetYRotation;
    public CorvaneAutoRotationParameter? mYRotation;

    /// <summary>An animator parameter follows the combatant's rotation about Z.</summary>
    public bool mSetZRotation;
    public CorvaneAutoRotationParameter? mZRotation;
    public CorvaneAnimation[] corvane = [];

    /// <summary>Things that change while the animator is in certain states, looked at in each frame.</summary>
    public CorvaneStateCheck[] corvaneStateCheck = [];
    public CustomAnimation[] custom = [];

    public AnimationSetting() { }

    public AnimationSetting(string name) => this.name = name;

    public void LegacyInit(Combatant combatant, ClipPlayer animation)
    {
        foreach (var entry in legacy)
            entry.Init(combatant, animation);
    }

    /// <summary>The clips are as fast again as they were without the set.</summary>
    internal void LegacyEndSpeed(ClipPlayer animation)
    {
        foreach (var entry in legacy)
            if (entry.setSpeed && animation[entry.name] is { } clip)
                clip.Speed = 1;
    }

    /// <summary>Answers whether the set has an entry for the type; so do the others.</summary>
    public bool LegacyPlay(out AnimInfo info, ClipPlayer animation, int typeID, Combatant user, bool randomFirstTime)
    {
        info = AnimInfo.None;
        foreach (var entry in legacy)
            if (entry.typeID == typeID)
            {
                // It can still be fading out.
                user.Animations.LegacyRemoveStop(entry.name);
                info = entry.Play(animation, randomFirstTime && randomFirstStartTime);
                return true;
            }
        return false;
    }

    /// <param name="typeID">−1 for the first entry of any type; so with the others.</param>
    public bool LegacyStop(ClipPlayer animation, int typeID, Combatant user)
    {
        foreach (var entry in legacy)
            if (typeID == -1 || entry.typeID == typeID)
            {
                entry.Stop(animation, user);
                return true;
            }
        return false;
    }

    /// <summary>Sets the speed and fills the parameters that are still empty.</summary>
    public void CorvaneInit(Combatant combatant, StateAnimator animator, ref string horizontalParameter, ref string verticalParameter, ref CorvaneAutoRotationParameter? xParameter, ref CorvaneAutoRotationParameter? yParameter, ref CorvaneAutoRotationParameter? zParameter)
    {
        if (mSetSpeed && mSpeedValue != null)
            animator.Speed = mSpeedValue.GetValue(combatant, combatant) * Tarv.Game.AnimationFactor;
        if (mSetAutoHorizontal && horizontalParameter == "")
            horizontalParameter = mAutoHoriziontal;
        if (mSetAutoVertical && verticalParameter == "")
            verticalParameter = mAutoVertical;
        if (mSetXRotation)
            xParameter ??= mXRotation;
        if (mSetYRotation)
            yParameter ??= mYRotation;
        if (mSetZRotation)
            zParameter ??= mZRotation;
    }

    public bool CorvanePlay(out AnimInfo info, StateAnimator animator, int typeID, bool randomFirstTime)
    {
        info = AnimInfo.None;
        foreach (var entry in corvane)
            if (entry.typeID == typeID)
            {
                info = entry.Play(animator, randomFirstTime && randomFirstStartTime);
                return true;
            }
        return false;
    }

    public bool CorvaneStop(StateAnimator animator, int typeID)
    {
        foreach (var entry in corvane)
            if (typeID == -1 || entry.typeID == typeID)
            {
                entry.Stop(animator);
                return true;
            }
        return false;
    }

    public void CheckCorvaneStates(StateAnimator animator)
    {
        foreach (var check in corvaneStateCheck)
            check.Check(animator);
    }

    public bool CustomPlay(out AnimInfo info, Component behaviour, int typeID)
    {
        info = new(AnimationSystem.Custom, "", 0);
        foreach (var entry in custom)
            if (entry.typeID == typeID)
            {
                entry.playMethod.Call(behaviour);
                return true;
            }
        return false;
    }

    public bool CustomStop(Component behaviour, int typeID)
    {
        foreach (var entry in custom)
            if (typeID == -1 || entry.typeID == typeID)
            {
                entry.stopMethod.Call(behaviour);
                return true;
            }
        return false;
    }
}

/// <summary>How a clip is played.</summary>
public class LegacyAnimationBase : BaseData
{
    public string name = "";
    public bool setLayer;

    /// <summary>The clip's layer: it hides clips on lower ones.</summary>
    public int layer;
    public bool setSpeed;

    /// <summary>How fast the clip plays: 1 is the normal speed, below 0 it runs backwards.</summary>
    public FloatValue? speedValue;
    public LegacyAnimationPlayMode playType = LegacyAnimationPlayMode.CrossFade;
    public ClipPlayMode playMode;

    /// <summary>Seconds in which the clip takes over from the one before.</summary>
    public float fade = 0.1f;

    /// <summary>How much the clip counts where several are mixed, from 0 to 1.</summary>
    public float weight = 1;
    public ClipQueueMode queueMode;

    /// <summary>Stops all clips, not only this one.</summary>
    public bool stopAll;

    public void Init(Combatant? combatant, ClipPlayer animation)
    {
        if (animation[name] is not { } clip)
            return;
        if (setLayer)
            clip.Layer = layer;
        if (setSpeed && speedValue != null)
            clip.Speed = speedValue.GetValue(combatant, combatant) * Tarv.Game.AnimationFactor;
    }

    public AnimInfo Play(ClipPlayer animation, bool randomTime)
    {
        if (playType == LegacyAnimationPlayMode.Stop)
        {
            if (stopAll)
                animation.Stop();
            else
                animation.Stop(name);
            return new(AnimationSystem.Legacy, name, -1);
        }
        if (animation[name] is not { } clip)
            return AnimInfo.None;
        if (randomTime)
            clip.NormalizedTime = Chance.Float(0, 1);
        switch (playType)
        {
            case LegacyAnimationPlayMode.Play:
                animation.Play(name, (int)playMode);
                break;
            case LegacyAnimationPlayMode.PlayQueued:
                animation.PlayQueued(name, (int)queueMode, (int)playMode);
                break;
            case LegacyAnimationPlayMode.CrossFade:
                animation.CrossFade(name, fade, (int)playMode);
                break;
            case LegacyAnimationPlayMode.CrossFadeQueued:
                animation.CrossFadeQueued(name, fade, (int)queueMode, (int)playMode);
                break;
            case LegacyAnimationPlayMode.Blend:
                animation.Blend(name, weight, fade);
                break;
        }
        return new(AnimationSystem.Legacy, name, AnimationHelper.GetLength(animation, name));
    }
}

public class LegacyAnimation : LegacyAnimationBase
{
    [TarvEditorInfo(TarvDataType.AnimationType)] public int typeID;

    /// <summary>Seconds in which the clip fades out when it is stopped.</summary>
    public float stopFade = 0.1f;

    public void Stop(ClipPlayer animation, Combatant user)
    {
        if (animation[name] is not { } clip)
            return;
        if (stopFade > 0 && user.Component.IsAlive() && clip.IsPlaying)
        {
            user.Animations.LegacyFade(name, stopFade);
            return;
        }
        user.Animations.LegacyRemoveStop(name);
        animation.Stop(name);
    }
}

public class CorvaneAnimation : BaseData
{
    [TarvEditorInfo(TarvDataType.AnimationType)] public int typeID;

    /// <summary>The name of the animator's state, without its layer.</summary>
    public string name = "";

    /// <summary>The animator layer that has the state, counted from 0.</summary>
    public int layer;
    public bool setLayerWeight;

    /// <summary>How much that layer counts from then on, from 0 to 1; only with <see cref="setLayerWeight"/>.</summary>
    public float layerWeight = 1;

    /// <summary>Seconds that the animation takes.</summary>
    public float duration;

    /// <summary>How the animator comes to the state. With "None" only the parameters lead there.</summary>
    public CorvanePlayMode playMode;

    /// <summary>How long the change to the state takes, as a share of the present state's length.</summary>
    public float transitionDuration = 0.1f;
    public bool setNormalizedTime;

    /// <summary>How much of the state is skipped at its start: 0 plays it whole, 0.5 its second half.</summary>
    public float normalizedTime;

    /// <summary>Animator parameters that are set right before the state begins.</summary>
    public CorvaneParameter[] playParameter = [];

    /// <summary>Animator parameters that are set when the animation is to end.</summary>
    public CorvaneParameter[] stopParameter = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("usePlay", false))
            playMode = CorvanePlayMode.Play;
    }

    public AnimInfo Play(StateAnimator animator, bool randomTime)
    {
        if (setLayerWeight)
            animator.SetLayerWeight(layer, layerWeight);
        foreach (var parameter in playParameter)
            parameter.Set(animator);
        var start = randomTime ? Chance.Float(0, 1) : setNormalizedTime ? normalizedTime : 0;
        if (playMode == CorvanePlayMode.Play)
            animator.Play(name, layer, start);
        else if (playMode == CorvanePlayMode.CrossFade)
            animator.CrossFade(name, transitionDuration, layer, start);
        return new(AnimationSystem.Corvane, $"{animator.GetLayerName(layer)}.{name}", duration);
    }

    /// <summary>Stops by parameters alone.</summary>
    public void Stop(StateAnimator animator)
    {
        foreach (var parameter in stopParameter)
            parameter.Set(animator);
    }
}

public class CorvaneParameter : BaseData
{
    public string name = "";
    public CorvaneParameterType type;

    /// <summary>Turns the parameter's present value round: true becomes false.</summary>
    public bool bToggle;

    /// <summary>The value that the parameter gets; only without <see cref="bToggle"/>.</summary>
    public bool bVal;

    /// <summary>Adds the number to the parameter's present value; otherwise replaces it.</summary>
    public bool add;

    /// <summary>The number for a parameter of the type <see cref="CorvaneParameterType.Int"/>.</summary>
    public int iVal;

    /// <summary>The number for a parameter of the type <see cref="CorvaneParameterType.Float"/>.</summary>
    public float fVal;

    private int? hash;

    public void Set(StateAnimator animator)
    {
        var parameter = hash ??= StateAnimator.Hash(name);
        switch (type)
        {
            case CorvaneParameterType.Bool:
                animator.SetBool(parameter, bToggle ? !animator.GetBool(parameter) : bVal);
                break;
            case CorvaneParameterType.Int:
                animator.SetInt(parameter, add ? animator.GetInt(parameter) + iVal : iVal);
                break;
            case CorvaneParameterType.Float:
                animator.SetFloat(parameter, add ? animator.GetFloat(parameter) + fVal : fVal);
                break;
            case CorvaneParameterType.Trigger:
                animator.SetTrigger(parameter);
                break;
        }
    }
}

/// <summary>Sets parameters in each frame that finds a layer in a state.</summary>
public class CorvaneStateCheck : BaseData
{
    /// <summary>The name of the animator's state, without its layer.</summary>
    public string name = "";
    public int layer;

    /// <summary>The name of the animator's <see cref="layer"/>.</summary>
    public string layerName = "Base Layer";

    /// <summary>Also asks whether the layer is just passing from one state to another.</summary>
    public bool checkTransition;
    public bool inTransition;
    public CorvaneParameter[] parameter = [];

    private int? hash;

    public void Check(StateAnimator animator)
    {
        if (animator.GetStateHash(layer) != (hash ??= StateAnimator.Hash($"{layerName}.{name}"))
            || checkTransition && animator.IsInTransition(layer) != inTransition)
            return;
        foreach (var entry in parameter)
            entry.Set(animator);
    }
}

public class CorvaneAutoRotationParameter : BaseData
{
    /// <summary>Whether the parameter gets degrees (a number with decimals) or one of some directions (a whole number).</summary>
    public CorvaneRotationType type;
    public string parameterName = "";

    private int? hash;

    /// <summary>Directions count clockwise from north.</summary>
    /// <param name="rotation">Degrees.</param>
    public void SetParameter(StateAnimator animator, float rotation)
    {
        var parameter = hash ??= StateAnimator.Hash(parameterName);
        ValueHelper.SecureRotation(ref rotation);
        if (type == CorvaneRotationType.FullDegree)
            animator.SetFloat(parameter, rotation);
        else
            animator.SetInt(parameter, type == CorvaneRotationType.Direction4 ? ValueHelper.Get4Directional(rotation) : ValueHelper.Get8Directional(rotation));
    }
}

public class CustomAnimation : BaseData
{
    [TarvEditorInfo(TarvDataType.AnimationType)] public int typeID;
    public CallMethod playMethod = new();
    public CallMethod stopMethod = new();
}

/// <summary>What was played; a name and a length of nothing when nothing was.</summary>
/// <param name="length">Seconds.</param>
public readonly record struct AnimInfo(AnimationSystem systemType, string name, float length)
{
    public static readonly AnimInfo None = new(AnimationSystem.Legacy, "", 0);

    /// <summary>By whatever system it was played.</summary>
    public bool Equals(AnimInfo other) => name == other.name && length == other.length;

    public override int GetHashCode() => HashCode.Combine(name, length);
}

public static class AnimationHelper
{
    /// <summary>Seconds that a clip takes at its present speed; at its normal one while it stands still.</summary>
    public static float GetLength(ClipPlayer? animation, string name) =>
        animation.Alive()?[name] is not { } clip ? 0 : clip.Speed == 0 ? clip.Length : clip.Length / MathF.Abs(clip.Speed);
}

/// <summary>From which speeds and fall times on movement is animated by itself.</summary>
public class AutoAnimationSetting : BaseData
{
    /// <summary>Seconds that he must fall until the animation for falling begins.</summary>
    public float minFallTime = 0.3f;

    /// <summary>The speed at which walking becomes running, in units a second.</summary>
    public float minRunSpeed = 3;

    /// <summary>By how much that speed must be passed for the change to running, or back, so that nobody wavers between the two.</summary>
    public float runSpeedThreshold;
    public float minSprintSpeed = 6;

    /// <summary>By how much the speed for sprinting must be passed for the change to sprinting, or back.</summary>
    public float sprintSpeedThreshold;

    /// <summary>When his speed changes by more than <see cref="minSpeedChange"/>, the animation follows only after a while.</summary>
    public bool useSpeedChangeDelay;
    public float minSpeedChange = 1;

    /// <summary>Seconds until the animation follows; only with <see cref="useSpeedChangeDelay"/>.</summary>
    public float speedChangeDelay = 0.1f;
}

public class AnimationsSettings(TarvProjectAsset project) : ListSettings<AnimationSetting>(project)
{
    public AnimationSetting[] data = [new("Default")];

    public override string FILENAME => "animations";
    public override TarvDataType DataType => TarvDataType.Animation;
    protected override ref AnimationSetting[] Entries => ref data;

    protected override AnimationSetting NewEntry() => new("New");

    protected override string NameOf(AnimationSetting entry) => entry.name;
}
