using System;
using System.Collections.Generic;

namespace TarvFramework;

public enum AnimationSystem { Legacy = 0, Corvane = 1, Custom = 2 }

public enum LegacyAnimationPlayMode { Play = 0, PlayQueued = 1, CrossFade = 2, CrossFadeQueued = 3, Blend = 4, Stop = 5 }

public enum CorvanePlayMode { None = 0, Play = 1, CrossFade = 2 }

public enum CorvaneParameterType { Bool = 0, Int = 1, Float = 2, Trigger = 3 }

public enum CorvaneRotationType { FullDegree = 0, Direction4 = 1, Direction8 = 2 }

public class AnimationSetting : BaseIndexData
{
    public string name = "";
    public bool randomFirstStartTime;
    public LegacyAnimation[] legacy = [];
    public bool mSetSpeed;
    public FloatValue? mSpeedValue;
    public bool mSetAutoHorizontal;
    public string mAutoHoriziontal = "";
    public bool mSetAutoVertical;
    public string mAutoVertical = "";
    public bool mSetXRotation;
    public CorvaneAutoRotationParameter? mXRotation;
    public bool mSetYRotation;
    public CorvaneAutoRotationParameter? mYRotation;
    public bool mSetZRotation;
    public CorvaneAutoRotationParameter? mZRotation;
    public CorvaneAnimation[] corvane = [];
    public CorvaneStateCheck[] corvaneStateCheck = [];
    public CustomAnimation[] custom = [];

    public AnimationSetting() { }

    public AnimationSetting(string name) => this.name = name;

    public Combatant LegacyInit(Combatant combatant, List<BattleAnimation> animation) => throw new NotImplementedException();

    public bool LegacyStop(List<BattleAnimation> animation, int typeID, Combatant user) => throw new NotImplementedException();

    public void CustomInit(AIBehaviourShortcut behaviour) => throw new NotImplementedException();

    public bool CustomStop(AIBehaviourShortcut behaviour, int typeID) => throw new NotImplementedException();
}

public class LegacyAnimationBase : BaseData
{
    public string name = "";
    public bool setLayer;
    public int layer;
    public bool setSpeed;
    public FloatValue? speedValue;
    public LegacyAnimationPlayMode playType = LegacyAnimationPlayMode.CrossFade;
    public CorvanePlayMode playMode;

    /// <summary>Seconds.</summary>
    public float fade = 0.1f;
    public float weight = 1;
    // TODO queueMode: which type? engine queue mode 0 (after the others)
    public bool stopAll;
}

public class LegacyAnimation : LegacyAnimationBase
{
    [TarvEditorInfo(TarvDataType.AnimationType)] public int typeID;

    /// <summary>Seconds.</summary>
    public float stopFade = 0.1f;
}

public class CorvaneAnimation : BaseData
{
    [TarvEditorInfo(TarvDataType.AnimationType)] public int typeID;
    public string name = "";
    public int layer;
    public bool setLayerWeight;
    public float layerWeight = 1;

    /// <summary>Seconds.</summary>
    public float duration;
    public CorvanePlayMode playMode;
    public float transitionDuration = 0.1f;
    public bool setNormalizedTime;
    public float normalizedTime;
    public CorvaneParameter[] playParameter = [];
    public CorvaneParameter[] stopParameter = [];
}

public class CorvaneParameter : BaseData
{
    public string name = "";
    public CorvaneParameterType type;
    public bool bToggle;
    public bool bVal;
    public bool add;
    public int iVal;
    public float fVal;
    public int parameterID;
}

public class CorvaneStateCheck : BaseData
{
    public string name = "";
    public int layer;
    public string layerName = "Base Layer";
    public bool checkTransition;
    public bool inTransition;
    public CorvaneParameter[] parameter = [];
    public int stateID;
}

public class CorvaneAutoRotationParameter : BaseData
{
    public CorvaneRotationType type;
    public string parameterName = "";
}

public class CustomAnimation : BaseData
{
    [TarvEditorInfo(TarvDataType.AnimationType)] public int typeID;
    public CallMethod? playMethod;
    public CallMethod? stopMethod;
}

public class AnimInfo : BaseData
{
    public AnimationSystem systemType;
    public string name = "";
    public float length;
}

public class AutoAnimationSetting : BaseData
{
    /// <summary>Seconds.</summary>
    public float minFallTime = 0.3f;
    public float minRunSpeed = 3;
    public float runSpeedThreshold;
    public float minSprintSpeed = 6;
    public float sprintSpeedThreshold;
    public bool useSpeedChangeDelay;
    public float minSpeedChange = 1;

    /// <summary>Seconds.</summary>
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
