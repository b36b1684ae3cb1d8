namespace Halden;

/// <summary>The state machine of an animator, stored in an ".animator" file.</summary>
public sealed class AnimatorGraph : DataAsset
{
    public GraphParameter[] parameters = [];
    public GraphLayer[] layers = [];
}

public enum ParameterKind { Float, Bool, Int, Trigger }

[Stored]
public sealed class GraphParameter
{
    public string name = "";
    public ParameterKind kind;

    /// <summary>The parameter's value at the start. For bools and triggers, anything but 0 is true.</summary>
    public float value;
}

[Stored]
public sealed class GraphLayer
{
    public string name = "Base Layer";

    /// <summary>The layer's weight at the start, from 0 to 1. The first layer always has a weight of 1.</summary>
    public float weight = 1;

    /// <summary>
    /// How long the layer takes to fade in or out completely, in seconds. Fades between its states take at least as long.
    /// </summary>
    public float ease;

    /// <summary>Names of the bones that the layer moves, together with all their descendants; empty for the whole body.</summary>
    public string[] bones = [];

    /// <summary>The layer's states. The layer starts with the first one.</summary>
    public GraphState[] states = [];

    /// <summary>Transitions that can begin in any state.</summary>
    public GraphTransition[] anyState = [];
}

[Stored]
public sealed class GraphState
{
    public string name = "";

    /// <summary>A single clip, or several that are blended by one or two float parameters.</summary>
    public GraphMotion[] motions = [];

    /// <summary>
    /// Name of the float parameter that blends the motions: the nearer its value is to a motion's x, the more of that motion is visible.
    /// </summary>
    public string blendX = "";

    /// <summary>
    /// Name of a second float parameter for the blend, which is compared with the y of each motion;
    /// empty to blend only by <see cref="blendX"/>.
    /// </summary>
    public string blendY = "";

    /// <summary>
    /// Whether the state keeps the blend of motions with which it began. Scripts can then already set the parameters for the next state.
    /// </summary>
    public bool keepsBlend;

    /// <summary>
    /// Roughly how long the blend of motions takes to follow a change of its parameters, in seconds; 0 to follow immediately.
    /// </summary>
    public float blendEase;

    /// <summary>Name of a float parameter that the speed is multiplied by; empty for none.</summary>
    public string speedParameter = "";
    public float speed = 1;

    /// <summary>Minimum duration of the fade into the state, in seconds. Applies even if code plays the state without a fade.</summary>
    public float ease;
    public bool loop;
    public ClipEvent[] events = [];
    public FieldTrack[] fields = [];
    public StateBehaviour[] behaviours = [];
    public GraphTransition[] transitions = [];
}

[Stored]
public sealed class GraphMotion
{
    public MotionClip? clip;

    /// <summary>
    /// The value of <see cref="GraphState.blendX"/> that belongs to this motion. Between the values of two motions, both are blended.
    /// </summary>
    public float x;

    /// <summary>The value of <see cref="GraphState.blendY"/> that belongs to this motion.</summary>
    public float y;
}

public enum Comparison { True, False, Greater, Less, Equals, NotEqual }

[Stored]
public sealed class GraphTransition
{
    public string to = "";

    /// <summary>
    /// Conditions that must all be met. If there are none, the transition starts as soon as the state has played
    /// up to <see cref="after"/>, or never if that is −1.
    /// </summary>
    public GraphCondition[] conditions = [];

    /// <summary>How long the old state fades into the new one, in seconds.</summary>
    public float fade = 0.15f;

    /// <summary>
    /// How much of the state must have played before the transition, where 1 is the state's end; −1 to wait only for the conditions.
    /// </summary>
    public float after = -1;

    /// <summary>
    /// Whether the transition can start even while its target state is playing, so that this state begins again. Only
    /// for transitions in <see cref="GraphLayer.anyState"/>.
    /// </summary>
    public bool toItself;
}

/// <summary>
/// Compares a parameter with a value, to decide whether a transition can start. True and False are for bools
/// and triggers, the other comparisons for numbers.
/// </summary>
[Stored]
public sealed class GraphCondition
{
    public string parameter = "";
    public Comparison comparison;
    public float value;
}

/// <summary>
/// Base class for reactions to a state of an animator: when it begins, every frame while it plays, and when it ends.
/// Each animator has its own copy, which may store data.
/// </summary>
[Stored]
public abstract class StateBehaviour
{
    public virtual void WhenEntered(StateAnimator animator, int layer) { }

    public virtual void EveryFrame(StateAnimator animator, int layer) { }

    public virtual void WhenLeft(StateAnimator animator, int layer) { }
}
