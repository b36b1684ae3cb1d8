using System;

namespace Halden;

/// <summary>The states that an animator goes through, as an ".animator" file holds them.</summary>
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

    /// <summary>The value at the start; not 0 is true.</summary>
    public float value;
}

[Stored]
public sealed class GraphLayer
{
    public string name = "Base Layer";

    /// <summary>The first layer always counts in full.</summary>
    public float weight = 1;

    /// <summary>Seconds that another weight or state takes at least to show, so that no limb jumps.</summary>
    public float ease;

    /// <summary>Bones that the layer moves, with all below them; empty: the whole body.</summary>
    public string[] bones = [];

    /// <summary>The first one is where the layer starts.</summary>
    public GraphState[] states = [];

    /// <summary>Lead away from every state.</summary>
    public GraphTransition[] anyState = [];
}

[Stored]
public sealed class GraphState
{
    public string name = "";

    /// <summary>A single clip, or several that are blended over one or two floats.</summary>
    public GraphMotion[] motions = [];

    /// <summary>The floats that choose between the motions; the second may be empty.</summary>
    public string blendX = "";
    public string blendY = "";

    /// <summary>They choose once, when the state begins: what is written later is meant for the next one.</summary>
    public bool keepsBlend;

    /// <summary>How long the blend takes to follow most of a change of its floats, in seconds, so that legs don't spring when a speed changes at once. 0 to follow it at once.</summary>
    public float blendEase;

    /// <summary>A float that the speed is multiplied by.</summary>
    public string speedParameter = "";
    public float speed = 1;

    /// <summary>Seconds that it takes at least to show, as a layer's.</summary>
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

    /// <summary>Where the motion stands alone among the blended ones.</summary>
    public float x;
    public float y;
}

public enum Comparison { True, False, Greater, Less, Equals, NotEqual }

[Stored]
public sealed class GraphTransition
{
    public string to = "";
    public GraphCondition[] conditions = [];

    /// <summary>Seconds of blending.</summary>
    public float fade = 0.15f;

    /// <summary>The share of the state that must have passed first; −1: none.</summary>
    public float after = -1;

    /// <summary>Lets a state lead to itself; without it "any state" leaves the current one alone.</summary>
    public bool toItself;
}

/// <summary>True and false test bools and triggers, the others numbers.</summary>
[Stored]
public sealed class GraphCondition
{
    public string parameter = "";
    public Comparison comparison;
    public float value;
}

/// <summary>Hears when a state begins, goes on and ends. Each animator uses a copy of its own.</summary>
[Stored]
public abstract class StateBehaviour
{
    public virtual void WhenEntered(StateAnimator animator, int layer) { }

    public virtual void EveryFrame(StateAnimator animator, int layer) { }

    public virtual void WhenLeft(StateAnimator animator, int layer) { }
}
