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

    /// <summary>Something for the notes of the journey.</summary>
    protected static LearnLogTextStep Note(LogTextID text, int next) => new() { id = (int)text, next = next };

    /// <summary>The host asks for something, waits for it, and pays for it. Takes nine steps.</summary>
    /// <param name="first">Where they stand in the event.</param>
    /// <param name="end">What follows each of the host's answers.</param>
    /// <param name="paid">What follows the reward.</param>
    protected static BaseEventStep[] Errand(int first, int end, int paid, QuestID quest, QuestTaskID task, string[] asks, string[] waits, string[] thanks, string[] later) =>
    [
        new CheckQuestConditionStep { condition = new() { questStatus = [new() { questID = (int)quest, type = QuestCheckType.Finished }] }, next = first + 8, nextFail = first + 1 },
        new HasQuestStep { id = (int)quest, next = first + 4, nextFail = first + 2 },
        Says(first + 3, asks),
        new AddQuestStep { id = (int)quest, next = end },
        new CheckTaskFinishStep { id = (int)task, next = first + 6, nextFail = first + 5 },
        Says(end, waits),
        Says(first + 7, thanks),
        new ChangeTaskStatusStep { id = (int)task, checkQuestFinished = true, next = paid },
        Says(end, later),
    ];

    protected static AddToInventoryStep Give(ItemID item, int next) => new() { usedObject = new(Guest), item = [new() { id = (int)item }], next = next };
}
