using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using TarvFramework;
using TarvFramework.Events.Steps;
using static Content.StorySteps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>
/// A conversation between the player and somebody in the town or the practice yard. The player has control
/// again afterwards, no matter how the conversation ends.
/// </summary>
internal abstract class Talk : EventContent<TarvGameEvent>
{
    /// <summary>The index, among the event's actors, of the person to whom the player talks.</summary>
    protected const int Host = 0;

    /// <summary>The index of the player among the event's actors.</summary>
    protected const int Guest = 1;

    /// <summary>The time for both people to stop and turn to each other before the camera changes, in seconds.</summary>
    private const float SecondsToTurn = 0.35f;

    protected abstract string[] HostName { get; }

    /// <summary>
    /// The event's actors besides the host and the player. Their indexes begin at 2, and their objects are set in the scene.
    /// </summary>
    protected virtual EventActor[] Others => [];

    protected abstract IEnumerable<BaseEventStep> Steps { get; }

    protected sealed override BaseEvent Make() => new GameEvent
    {
        blockingEvent = true,
        blockPlayer = true,
        blockCamera = true,
        blockControlMaps = true,
        clearBlocks = true,
        actor = [new(ActorType.Object) { setName = true, actorName = HostName }, new(ActorType.Player), .. Others],
        startIndex = 0,
        step = InOrder([new WaitStep { time = new(SecondsToTurn) }, .. Steps]),
    };

    /// <summary>
    /// Shows the player and the other person from the side. The camera jumps to this view. If it
    /// glided there, it would pass through the player.
    /// </summary>
    /// <param name="who">The other person's index among the event's actors.</param>
    protected static ChangeCameraPositionStep LookAt(int who, CameraPositionID from = CameraPositionID.Talk) => new() { id = (int)from, onObject = new(who) };

    /// <summary>Moves the camera back to the player, and ends the conversation.</summary>
    protected static InitialCameraPositionStep LookBack() => new() { next = End };

    protected static ShowDialogueStep Says(string[] text, string? next = null) => Speaks(Host, text, next);

    /// <summary>Lets the host ask a question, and the player choose an answer. The cancel key chooses the last answer.</summary>
    protected static ShowDialogueStep Asks(string[] text, params ChoiceOption[] answers) => new()
    {
        dialogue = new()
        {
            type = DialogueType.Choice, guiBoxID = (int)GUIBoxID.Question, useSpeaker = true, actorID = Host, speakerName = true,
            message = text, choiceOption = answers, allowCancel = true, cancelNext = answers[^1].next,
        },
        next = End,
    };

    /// <summary>Adds a place in the town to the compass.</summary>
    protected static NavigationMarkerStep Mark(string place, Vector3 position) =>
        new() { name = place, marker = new() { markerType = place, sceneName = "Town", position = position } };

    protected static ChoiceOption Answer(string next, string[] text) =>
        new() { next = To(next), content = [.. text.Select(one => new ChoiceLanguageContent(one))] };

    /// <summary>Lets the host tell a piece of news, but only once and only if the variable <paramref name="happened"/> is true.</summary>
    /// <param name="then">The name of the step that follows if there is nothing new to say. This name is also part of the variable that
    /// remembers whether the host has told the news. So no two hosts may use the same name.</param>
    protected static BaseEventStep[] News(string happened, string then, string[] text, params BaseEventStep[] more) =>
    [
        If(happened, otherwise: then),
        If($"{then} heard of {happened}", then: then),
        Remember($"{then} heard of {happened}"),
        Says(text), .. more,
    ];

    /// <summary>
    /// Returns steps that lead straight to the host's thanks if the player has done what the host asked for. The
    /// conversation also needs the steps of <see cref="Errand"/>.
    /// </summary>
    /// <param name="otherwise">The name of the next step if the errand hasn't begun, isn't done yet or has already been paid for.</param>
    protected static BaseEventStep[] Brings(string name, QuestID quest, QuestTaskID task, string otherwise) =>
    [
        At(name, IfDone(quest, then: otherwise)),
        new HasQuestStep { id = (int)quest, nextFail = To(otherwise) },
        new CheckTaskFinishStep { id = (int)task, next = To("done"), nextFail = To(otherwise) },
    ];

    /// <summary>Returns the steps of an errand: the host asks for something, reminds the player of it, and pays for it.</summary>
    /// <param name="end">The name of the next step if the player isn't paid in this conversation.</param>
    /// <param name="paid">The name of the next step after the host has thanked and paid the player.</param>
    /// <param name="waits">What the host says while the player hasn't done the errand yet.</param>
    /// <param name="later">What the host says in conversations after the player has been paid.</param>
    protected static BaseEventStep[] Errand(string name, string end, string paid, QuestID quest, QuestTaskID task, string[] asks, string[] waits, string[] thanks, string[] later) =>
    [
        At(name, IfDone(quest, then: "later")),
        new HasQuestStep { id = (int)quest, next = To("has it") },
        Says(asks),
        new AddQuestStep { id = (int)quest },
        // Checks immediately whether the errand is done, since the player may already have everything that it needs.
        new CheckTaskFinishStep { id = (int)task, next = To("done"), nextFail = To(end) },
        At("has it", new CheckTaskFinishStep { id = (int)task, next = To("done") }),
        Says(waits, end),
        At("done", Says(thanks)),
        new ChangeTaskStatusStep { id = (int)task, checkQuestFinished = true },
        Mentions(Texts($"{Errands.Pay(quest)}文を得た。", $"You earn {Errands.Pay(quest)} mon.", $"得到{Errands.Pay(quest)}文钱。"), next: paid),
        At("later", Says(later, end)),
    ];

    protected static AddToInventoryStep Give(ItemID item) => new() { usedObject = new(Guest), item = [new() { id = (int)item }] };
}
