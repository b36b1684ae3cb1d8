/*
 * Declares event steps about scenes, teleports and saved games as holders of settings. Each class
 * derives from BaseEventStep and keeps its settings in public fields, whose initializers give the
 * values of a newly created step. The classes neither call one another nor share state. Every
 * Execute override here throws NotImplementedException, so these types carry data and defaults but
 * no behaviour.
 */
using System;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Continue")]
public class ContinueStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Load Scene")]
public class LoadSceneStep : BaseEventStep
{
    public bool stored;
    /// <summary>
    /// Starts with one default target, so target[0] exists until the array is replaced. The
    /// initializer runs for each new step, so steps don't share this array.
    /// </summary>
    public SceneTarget[] target = [new()];
    public bool useFadeOut = true;
    /// <summary>
    /// Goes from transparent to opaque black, alpha 0 to 1, with a time of 0.5. The end colour
    /// equals the start colour of fadeIn; change both together, or the two fades no longer meet in
    /// the same colour.
    /// </summary>
    public FadeColorSettings fadeOut = new() { time = 0.5f, startColor = new(0, 0, 0, 0), endColor = new(0, 0, 0, 1) };
    public bool wait;
    public bool useFadeIn = true;
    public FadeColorSettings fadeIn = new() { time = 0.5f, startColor = new(0, 0, 0, 1), endColor = new(0, 0, 0, 0) };

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Scene Data")]
public class RemoveSceneDataStep : BaseEventStep
{
    public bool all;
    /// <summary>
    /// Null until assigned, so a reader must handle null as well as an empty name.
    /// </summary>
    public StringValue? name;
    public bool drops;
    public bool collects;
    public bool battles;
    public bool position;
    public bool spawner;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Set Scene Position")]
public class SetScenePositionStep : BaseEventStep
{
    /// <summary>
    /// True by default and paired with a null name, so a new step refers to no scene by name.
    /// </summary>
    public bool curScene = true;
    public StringValue? name;
    public bool clear;
    public bool curPos = true;
    public bool loadAsync;
    /// <summary>
    /// Stays null until assigned, even though curPos starts as true; pos, in contrast, always
    /// starts with an instance.
    /// </summary>
    public EventObjectSetting? onObject;
    public EventVector3 pos = new();
    public float yRot;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    public override string GetNodeDetails() => throw new NotImplementedException();
}

[TarvEditorHelp("Store Scene")]
public class StoreSceneStep : BaseEventStep
{
    public bool clear;
    public bool loadAsync;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Teleport Choice")]
public class TeleportChoiceStep : BaseEventStep
{
    public TeleportChoice choice = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Teleport To")]
public class TeleportToStep : BaseEventStep
{
    /// <summary>
    /// A new step holds 0, which can't be told apart from a deliberately chosen 0.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Teleport)] public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Scene ID")]
public class ChangeSceneIDStep : BaseEventStep
{
    public StringValue name = new();
    /// <summary>
    /// Starts empty rather than null, so a loop over a new step's changes runs zero times.
    /// </summary>
    public EventSceneIDChange[] sceneID = [];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Scene")]
public class CheckSceneStep : BaseEventStep
{
    public StringValue name = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Auto Load Game")]
public class AutoLoadGameStep : BaseEventStep
{
    public bool retry;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Auto Save Game")]
public class AutoSaveGameStep : BaseEventStep
{
    public bool retry;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Call Save Menu")]
public class CallSaveLoadMenuStep : BaseEventStep
{
    public bool savePoint;
    public bool loadMenu;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Delete Auto Save")]
public class DeleteAutoSaveStep : BaseEventStep
{
    public bool retry;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Delete Save Game")]
public class DeleteSaveGameStep : BaseEventStep
{
    /// <summary>
    /// The number comes from GetValue with the running event, so it can't be read as a plain int
    /// beforehand.
    /// </summary>
    public EventInteger index = new();
    public bool isAutoSave;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Has Auto Save Game")]
public class HasAutoSaveGameStep : BaseEventStep
{
    public bool retry;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Auto Save Slot")]
public class CheckAutoSlotStep : BaseEventStep
{
    public EventInteger slot = new();
    /// <summary>
    /// Has no initializer, so it starts as the default of its type, while slot starts with a new
    /// instance.
    /// </summary>
    public ValueCheck check;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Can Continue")]
public class CanContinueStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
