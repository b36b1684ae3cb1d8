using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using TarvFramework;
using TarvFramework.Events.Steps;

namespace Content;

/// <summary>A talk with somebody of the town. The player listens, answers, and has control again whatever becomes of it.</summary>
internal abstract class Talk : EventContent<TarvGameEvent>
{
    /// <summary>Who has the event, and the player.</summary>
    protected const int Host = 0, Guest = 1;

    protected abstract string[] HostName { get; }

    protected abstract IEnumerable<BaseEventStep> Steps { get; }

    protected sealed override BaseEvent Make() => new GameEvent
    {
        blockingEvent = true,
        blockPlayer = true,
        blockCamera = true,
        blockControlMaps = true,
        clearBlocks = true,
        actor = [new(ActorType.Object) { setName = true, actorName = HostName }, new(ActorType.Player)],
        startIndex = 0,
        step = [.. Steps],
    };

    /// <summary>Both from the side, a little nearer to the host's face.</summary>
    protected static ChangeCameraPositionStep LookAt(int who, int next) => new()
    {
        id = (int)CameraPositionID.Talk, onObject = new(who), fade = true, time = new(0.6f), interpolation = EaseType.EaseInOutCubic, wait = true, next = next,
    };

    protected static InitialCameraPositionStep LookBack(int next = -1) =>
        new() { fade = true, time = new(0.5f), interpolation = EaseType.EaseInOutCubic, wait = true, next = next };

    protected static ShowDialogueStep Says(int next, string[] text) => new()
    {
        dialogue = new() { guiBoxID = (int)GUIBoxID.Speech, useSpeaker = true, actorID = Host, speakerName = true, message = text },
        next = next,
    };

    /// <summary>The player chooses an answer; the cancel key takes the last one.</summary>
    protected static ShowDialogueStep Asks(string[] text, params ChoiceOption[] answers) => new()
    {
        dialogue = new()
        {
            type = DialogueType.Choice, guiBoxID = (int)GUIBoxID.Question, useSpeaker = true, actorID = Host, speakerName = true,
            message = text, choiceOption = answers, allowCancel = true, cancelNext = answers[^1].next,
        },
    };

    /// <summary>From now on the compass leads to a place of the town.</summary>
    protected static NavigationMarkerStep Mark(string place, Vector3 position, int next) =>
        new() { name = place, marker = new() { markerType = place, sceneName = "Town", position = position }, next = next };

    protected static ChoiceOption Answer(int next, string[] text) =>
        new() { next = next, content = [.. text.Select(one => new ChoiceLanguageContent(one))] };

    protected static CheckGameVariableStep If(string variable, int next, int otherwise) => new()
    {
        condition = new() { gameVariable = [new() { key = new(variable), type = GameVariableType.Bool }] }, next = next, nextFail = otherwise,
    };

    protected static ChangeGameVariableStep Remember(string variable, int next) => new()
    {
        change = new() { gameVariable = [new() { key = new(variable), type = GameVariableType.Bool, boolValue = true }] }, next = next,
    };

    protected static AddToInventoryStep Give(ItemID item, int next) => new() { usedObject = new(Guest), item = [new() { id = (int)item }], next = next };
}
