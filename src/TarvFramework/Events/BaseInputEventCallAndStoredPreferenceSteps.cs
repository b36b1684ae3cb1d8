/*
 * Holds the settings of event steps for input waits, chance and random branches, calls to other
 * events, input blocking and stored preferences. Steps derived from BaseEventCheckStep inherit its
 * Execute, which continues at next or nextFail depending on Check; the others derive from
 * BaseEventStep and override Execute themselves. EventStepHelper.GetSteps finds steps by
 * reflection and compares namespaces, so a class moved out of this namespace disappears from the
 * editor's list.
 */
using System;
using Halden;
using TarvFramework.AI.Steps;
using TarvFramework.Formulas.Steps;

namespace TarvFramework.Events.Steps;

/// <summary>
/// Has no TarvEditorHelp attribute of its own. If none is inherited either, GetSteps gives the
/// editor an empty help text instead of leaving the step out.
/// </summary>
public class WaitForInputStep : BaseEventStep
{
    public bool any;
    [TarvEditorInfo(TarvDataType.InputKey)] public int id;
    public bool wait;

    /// <summary>Seconds.</summary>
    public EventFloat? time;
    /// <summary>
    /// Declared here because this class derives directly from BaseEventStep and so does not inherit
    /// the field of the same name from BaseEventCheckStep.
    /// </summary>
    public int nextFail = -1;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: time2
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Wait")]
public class WaitStep : BaseEventStep
{
    /// <summary>
    /// A new step has a fixed time of 1, in seconds by the convention of BaseEventStep, while time2
    /// starts as null. Code that reads time2 has to allow for that.
    /// </summary>
    public bool random;
    public EventFloat time = new(1);
    public EventFloat? time2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Chance")]
public class CheckChanceStep : BaseEventCheckStep
{
    public EventFloat? chance;
}

[TarvEditorHelp("Chance Fork")]
public class ChanceForkStep : BaseEventStep
{
    /// <summary>
    /// Starts with one entry, created anew for each step, so steps do not share their branches.
    /// </summary>
    public ChanceEventNextNode[] range = [new()];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Random")]
public class RandomStep : BaseEventStep
{
    /// <summary>
    /// The single starting entry is −1, the value that ends the event when it is used as the index
    /// of the next step.
    /// </summary>
    public int[] random = [-1];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Comment")]
public class CommentStep : BaseEventStep
{
    public string comment = "";

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Time Scale")]
public class ChangeTimeScaleStep : BaseEventStep
{
    public bool reset;
    public float scale = 1;
    public bool tarvScale;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ReFindObjectsStep : BaseEventStep
{
    /// <summary>
    /// Both flags start as true, unlike the other switches here, so a new step covers actors and
    /// waypoints until one is turned off.
    /// </summary>
    public bool findActors = true;
    public bool findWaypoints = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Call Plugin")]
public class CallPluginStep : BaseEventCheckStep
{
    public CallPlugin? call;
}

[TarvEditorHelp("Call Global Event")]
public class CallGlobalEventStep : BaseEventStep
{
    /// <summary>
    /// The attribute tells which kind of data the number refers to. An id that was never set is 0
    /// and cannot be told apart from a chosen 0.
    /// </summary>
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int id;
    /// <summary>
    /// The three share flags start as false, so sharing has to be chosen separately for variables,
    /// selected data and found objects.
    /// </summary>
    public bool shareVariables;
    public bool shareSelectedData;
    public bool shareFoundObjects;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Call Battle Event")]
public class CallBattleEventStep : BaseEventStep
{
    public TarvBattleEvent? evt;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Call Move Event")]
public class CallMoveEventStep : BaseEventStep
{
    /// <summary>
    /// Starts as null, whereas onObject starts with a default setting.
    /// </summary>
    public TarvMoveEvent? eventAsset;
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Wait For Input Fork")]
public class WaitForInputForkStep : BaseEventStep
{
    public bool wait;
    public EventFloat? time;
    public InputKeyNextNode[] inputKey = [new()];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: time2
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block Input Key")]
public class BlockInputKeyStep : BaseEventStep
{
    public bool block;
    public bool all;
    [TarvEditorInfo(TarvDataType.InputKey)] public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block Control Map")]
public class BlockControlMapStep : BaseEventStep
{
    public bool block;
    public bool all;
    /// <summary>
    /// Refers to a control map, not to an input key as in BlockInputKeyStep, so the same number
    /// means something different in the two steps.
    /// </summary>
    [TarvEditorInfo(TarvDataType.ControlMap)] public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block Control Maps")]
public class BlockControlMapsStep : BaseEventStep
{
    public bool block;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block Player Control")]
public class BlockPlayerControlStep : BaseEventStep
{
    public bool block;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block Camera Control")]
public class BlockCameraControlStep : BaseEventStep
{
    public bool block;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class SetStringPreferenceStep : BaseEventStep
{
    /// <summary>
    /// Key and value are setting objects, not plain strings, and both are null until they are set.
    /// </summary>
    public StringValue? key;
    public StringValue? value;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class SetIntPreferenceStep : BaseEventStep
{
    public StringValue? key;
    public EventInteger? value;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class SetFloatPreferenceStep : BaseEventStep
{
    public StringValue? key;
    public EventFloat? value;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class RemovePreferenceStep : BaseEventStep
{
    public bool all;
    public StringValue? key;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>
/// The only preference step here with two exits: exit 0 leads to next and exit 1 to nextFail, both
/// inherited.
/// </summary>
public class HasPreferenceStep : BaseEventCheckStep
{
    public StringValue? key;
}
