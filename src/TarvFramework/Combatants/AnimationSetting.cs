using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// The system that animates a combatant: clips (Legacy), an animator with states (Corvane), or the methods
/// of a component that the game provides (Custom).
/// </summary>
public enum AnimationSystem { Legacy = 0, Corvane = 1, Custom = 2 }

/// <summary>
/// How a clip is played. "CrossFade" gradually replaces the playing clips, and "Blend" mixes the clip with them. The "Queued" modes wait
/// until all other clips have ended, unless the queue mode is "Now".
/// </summary>
public enum LegacyAnimationPlayMode { Play = 0, PlayQueued = 1, CrossFade = 2, CrossFadeQueued = 3, Blend = 4, Stop = 5 }

/// <summary>
/// How an animator enters a state: only if its parameters cause this (None), immediately (Play), or gradually (CrossFade).
/// </summary>
public enum CorvanePlayMode { None = 0, Play = 1, CrossFade = 2 }

public enum CorvaneParameterType { Bool = 0, Int = 1, Float = 2, Trigger = 3 }

/// <summary>How an animator parameter receives a rotation: in degrees, or as one of 4 or 8 directions.</summary>
public enum CorvaneRotationType { FullDegree = 0, Direction4 = 1, Direction8 = 2 }

/// <summary>
/// Whether a new clip stops only the other clips of its layer, or all other clips. Stored data contains this
/// enum's numeric values, so they must not change.
/// </summary>
public enum ClipPlayMode { StopSameLayer = 0, StopAll = 4 }

/// <summary>
/// Whether a queued clip begins when the other clips have ended, or immediately. Stored data contains this
/// enum's numeric values, so they must not change.
/// </summary>
public enum ClipQueueMode { AfterOthers = 0, Now = 2 }

/// <summary>
/// A set of animations for combatants. If several sets apply to a combatant, each type of animation comes from the first set that has it.
/// </summary>
public class AnimationSetting : BaseNamedData
{
    /// <summary>Whether a combatant's first animation begins at a random point, so that a crowd doesn't move in step.</summary>
    public bool randomFirstStartTime;

    /// <summary>The clip for each type of animation. If a type has several entries, the first one is used.</summary>
    public LegacyAnimation[] legacy = [];

    // The animator's speed, and the parameters that follow the combatant's speed and rotation every frame.

    /// <summary>Whether this set of animations changes the animator's speed to <see cref="mSpeedValue"/>.</summary>
    public bool mSetSpeed;

    /// <summary>The speed at which the animator plays; 1 is normal. Used only if <see cref="mSetSpeed"/> is true.</summary>
    public FloatValue? mSpeedValue;

    /// <summary>Whether the animator parameter <see cref="mAutoHoriziontal"/> receives the combatant's speed along the ground.</summary>
    public bool mSetAutoHorizontal;

    /// <summary>The name of the animator parameter that receives the combatant's speed along the ground, in units per second.</summary>
    public string mAutoHoriziontal = "";

    /// <summary>Whether the animator parameter <see cref="mAutoVertical"/> receives the combatant's vertical speed.</summary>
    public bool mSetAutoVertical;

    /// <summary>
    /// The name of the animator parameter that receives the combatant's vertical speed, in units per second. Negative while falling.
    /// </summary>
    public string mAutoVertical = "";

    /// <summary>Whether an animator parameter receives the combatant's rotation about the X axis.</summary>
    public bool mSetXRotation;
    public CorvaneAutoRotationParameter? mXRotation;

    /// <summary>Whether an animator parameter receives the combatant's rotation about Y, the vertical axis.</summary>
    public bool mSetYRotation;
    public CorvaneAutoRotationParameter? mYRotation;

    /// <summary>Whether an animator parameter receives the combatant's rotation about the Z axis.</summary>
    public bool mSetZRotation;
    public CorvaneAutoRotationParameter? mZRotation;
    public CorvaneAnimation[] corvane = [];

    /// <summary>Animator parameters that are set every frame while the animator is in certain states.</summary>
    public CorvaneStateCheck[] corvaneStateCheck = [];
    public CustomAnimation[] custom = [];

    public AnimationSetting() { }

    public AnimationSetting(string name) => this.name = name;

    public void LegacyInit(Combatant combatant, ClipPlayer animation)
    {
        foreach (var entry in legacy)
            entry.Init(combatant, animation);
    }

    /// <summary>Gives clips their normal speed again, if this set of animations has changed it.</summary>
    internal void LegacyEndSpeed(ClipPlayer animation)
    {
        foreach (var entry in legacy)
            if (entry.setSpeed && animation[entry.name] is { } clip)
                clip.Speed = 1;
    }

    /// <summary>Plays a type of animation. Returns false if this set has no entry for it.</summary>
    public bool LegacyPlay(out AnimInfo info, ClipPlayer animation, int typeID, Combatant user, bool randomFirstTime)
    {
        info = AnimInfo.None;
        foreach (var entry in legacy)
            if (entry.typeID == typeID)
            {
                // The clip may still be fading out from an earlier stop. Without this call, the end of that fade would stop it again.
                user.Animations.LegacyRemoveStop(entry.name);
                info = entry.Play(animation, randomFirstTime && randomFirstStartTime);
                return true;
            }
        return false;
    }

    /// <summary>Stops a type of animation. Returns false if this set has no entry for it.</summary>
    /// <param name="typeID">The type of animation; −1 stops only the first entry of the set, whatever its type.</param>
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

    /// <summary>
    /// Sets the animator's speed, and fills in the names of the parameters for movement and rotation. Keeps names
    /// that come from another animation set of the combatant.
    /// </summary>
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

/// <summary>A clip, and how it is played.</summary>
public class LegacyAnimationBase : BaseData
{
    public string name = "";
    public bool setLayer;

    /// <summary>
    /// The layer of the clip; used only if <see cref="setLayer"/> is true. Clips on higher layers hide those on lower ones,
    /// and clips on the same layer end each other.
    /// </summary>
    public int layer;
    public bool setSpeed;

    /// <summary>The speed of the clip: 1 is normal, negative plays it backwards. Used only if <see cref="setSpeed"/> is true.</summary>
    public FloatValue? speedValue;
    public LegacyAnimationPlayMode playType = LegacyAnimationPlayMode.CrossFade;
    public ClipPlayMode playMode;

    /// <summary>How long the clip takes to fade in, in seconds; used only for the play types that cross-fade or blend.</summary>
    public float fade = 0.1f;

    /// <summary>How strongly the clip affects a mix with other clips, from 0 to 1; used only for the play type "Blend".</summary>
    public float weight = 1;
    public ClipQueueMode queueMode;

    /// <summary>Whether to stop all clips, instead of only the clip of this entry; used only for the play type "Stop".</summary>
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

    /// <summary>How long the clip takes to fade out when it is stopped, in seconds; 0 to stop it immediately.</summary>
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

    /// <summary>The index of the animator layer that contains the state, starting at 0.</summary>
    public int layer;
    public bool setLayerWeight;

    /// <summary>The weight that the animation's layer gets, from 0 to 1; used only if <see cref="setLayerWeight"/> is true.</summary>
    public float layerWeight = 1;

    /// <summary>
    /// The length of the animation, in seconds. Events that wait for the end of the animation wait this long. The
    /// value doesn't change how fast the animation is played.
    /// </summary>
    public float duration;

    /// <summary>How the animator enters the state. With "None", this happens only if <see cref="playParameter"/> causes it.</summary>
    public CorvanePlayMode playMode;

    /// <summary>How long the transition to the state takes, as a share of the current state's length: 0.1 for a tenth.</summary>
    public float transitionDuration = 0.1f;
    public bool setNormalizedTime;

    /// <summary>
    /// Where the animation begins: 0 plays all of it, 0.5 only its second half. Used only if <see cref="setNormalizedTime"/> is true.
    /// </summary>
    public float normalizedTime;

    /// <summary>Animator parameters that are set right before the animation begins.</summary>
    public CorvaneParameter[] playParameter = [];

    /// <summary>Animator parameters that are set to stop the animation.</summary>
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

    /// <summary>
    /// Stops the animation by setting the animator parameters in <see cref="stopParameter"/>. If there are none, the animation continues.
    /// </summary>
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

    /// <summary>Whether to invert the current value of a parameter of the type <see cref="CorvaneParameterType.Bool"/>.</summary>
    public bool bToggle;

    /// <summary>
    /// The new value of a parameter of the type <see cref="CorvaneParameterType.Bool"/>; used only if <see cref="bToggle"/> is false.
    /// </summary>
    public bool bVal;

    /// <summary>Whether to add the number to the parameter's current value. Otherwise the number replaces that value.</summary>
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

/// <summary>Sets animator parameters in every frame in which a layer of the animator is in a certain state.</summary>
public class CorvaneStateCheck : BaseData
{
    /// <summary>The name of the animator's state, without its layer.</summary>
    public string name = "";
    public int layer;

    /// <summary>The name of the animator's layer with the index <see cref="layer"/>.</summary>
    public string layerName = "Base Layer";

    /// <summary>
    /// Whether the parameters are set only at certain times: during transitions between states, or outside them.
    /// <see cref="inTransition"/> chooses between the two.
    /// </summary>
    public bool checkTransition;

    /// <summary>
    /// True to set the parameters only during transitions between states, false to set them only outside transitions.
    /// Used only if <see cref="checkTransition"/> is true.
    /// </summary>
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
    /// <summary>Whether the parameter receives degrees (a float) or one of 4 or 8 directions (an integer).</summary>
    public CorvaneRotationType type;
    public string parameterName = "";

    private int? hash;

    /// <summary>
    /// Writes a rotation to the parameter: the angle in degrees, or the number of a direction. North is 0, and the numbers rise clockwise.
    /// </summary>
    /// <param name="rotation">The rotation in degrees.</param>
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

/// <summary>
/// Names the methods that play and stop one type of animation; used only with <see cref="AnimationSystem.Custom"/>. The
/// methods belong to a component that the game provides.
/// </summary>
public class CustomAnimation : BaseData
{
    [TarvEditorInfo(TarvDataType.AnimationType)] public int typeID;
    public CallMethod playMethod = new();
    public CallMethod stopMethod = new();
}

/// <summary>The animation that was played.</summary>
/// <param name="name">The name of the clip or state; empty if nothing was played, or if a component
/// from the game's code plays the animation.</param>
/// <param name="length">The length of the animation, in seconds. 0 if <paramref name="name"/> is empty, −1
/// if the clip was stopped instead of played.</param>
public readonly record struct AnimInfo(AnimationSystem systemType, string name, float length)
{
    public static readonly AnimInfo None = new(AnimationSystem.Legacy, "", 0);

    /// <summary>Compares name and length, but not the system that played the animation.</summary>
    public bool Equals(AnimInfo other) => name == other.name && length == other.length;

    public override int GetHashCode() => HashCode.Combine(name, length);
}

public static class AnimationHelper
{
    /// <summary>
    /// Returns how long a clip takes at its current speed, in seconds. For a clip that stands still
    /// (speed 0), returns its length at normal speed. Returns 0 if there is no such clip.
    /// </summary>
    public static float GetLength(ClipPlayer? animation, string name) =>
        animation.Alive()?[name] is not { } clip ? 0 : clip.Speed == 0 ? clip.Length : clip.Length / MathF.Abs(clip.Speed);
}

/// <summary>The speeds and fall times that decide which movement animation is played.</summary>
public class AutoAnimationSetting : BaseData
{
    /// <summary>How long a combatant must fall for the landing to be animated, in seconds. Shorter falls are just steps down.</summary>
    public float minFallTime = 0.3f;

    /// <summary>The speed at which walking becomes running, in units per second.</summary>
    public float minRunSpeed = 3;

    /// <summary>
    /// How far the speed must be above or below <see cref="minRunSpeed"/> to switch to running or back, in
    /// units per second. Prevents constant switching.
    /// </summary>
    public float runSpeedThreshold;

    /// <summary>The speed at which running becomes sprinting, in units per second.</summary>
    public float minSprintSpeed = 6;

    /// <summary>
    /// How far the speed must be above or below <see cref="minSprintSpeed"/> to switch to sprinting or back,
    /// in units per second. Prevents constant switching.
    /// </summary>
    public float sprintSpeedThreshold;

    /// <summary>
    /// Whether the animation waits for a moment before it adapts to a large change of speed.
    /// <see cref="minSpeedChange"/> defines what counts as large.
    /// </summary>
    public bool useSpeedChangeDelay;

    /// <summary>
    /// The largest change of speed to which the animation adapts immediately, in units per second. The animation adapts to larger changes
    /// only after <see cref="speedChangeDelay"/>. Used only if <see cref="useSpeedChangeDelay"/> is true.
    /// </summary>
    public float minSpeedChange = 1;

    /// <summary>
    /// How long the animation waits before it adapts to a large change of speed, in seconds; used only
    /// if <see cref="useSpeedChangeDelay"/> is true.
    /// </summary>
    public float speedChangeDelay = 0.1f;
}

public class AnimationsSettings(TarvProjectAsset project) : ListSettings<AnimationSetting>(project, [new("Default")])
{
    public override string FILENAME => "animations";
    public override TarvDataType DataType => TarvDataType.Animation;
}
