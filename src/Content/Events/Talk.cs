using System;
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
        actor = [new(ActorType.Object) { setName = true, actorName = HostName }, new(ActorType.Player), .. Others, new(ActorType.Camera)],
        step = InOrder([new WaitStep { time = new(SecondsToTurn) }, .. Steps]),
    };

    /// <summary>
    /// Shows the player and the other person from the side. The camera glides to this view only if it already looks in a similar
    /// direction. Otherwise it jumps, since it would pass through the player.
    /// </summary>
    /// <param name="who">The other person's index among the event's actors.</param>
    protected BaseEventStep[] LookAt(int who, CameraPositionID from = CameraPositionID.Talk) =>
        [Soften(), new ChangeCameraPositionStep { id = (int)from, onObject = new(who) }];

    /// <summary>
    /// Moves the camera back to the player, and ends the conversation. If the other person would then hide the player, the camera stays on
    /// its side of the two.
    /// </summary>
    /// <param name="name">The name by which other steps lead here.</param>
    protected BaseEventStep[] LookBack(string name)
    {
        var stay = TellCamera("StayBeside");
        stay.next = End;
        return [At(name, Soften()), new InitialCameraPositionStep(), stay];
    }

    private MessageStep Soften() => TellCamera("SoftenSimilar");

    private MessageStep TellCamera(string name) => new() { name = name, onObject = new(Guest + Others.Length + 1) };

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

    /// <summary>
    /// Lets the host say something new after each duel of the journey, but only once, and only the newest text. Each text has the name of
    /// the season that the victory brings to the town. The last one is for the player's return from the mountain. Other steps can lead here
    /// by the name "news".
    /// </summary>
    /// <param name="next">The name of the step that follows the news.</param>
    /// <param name="otherwise">The name of the step that follows if there is no news; null for the same as <paramref name="next"/>.</param>
    protected BaseEventStep[] News(string next, string[] summer, string[] autumn, string[] winter, string[] spring, string? otherwise = null)
    {
        otherwise ??= next;
        (string Happened, string[] Text)[] newestFirst =
            [(GameVariables.CameDown, spring), (GameVariables.Won("level3"), winter), (GameVariables.Won("level2"), autumn), (GameVariables.Won("level1"), summer)];
        var checks = Array.ConvertAll(newestFirst, static news => If(news.Happened, then: $"news: {news.Happened}"));
        At("news", checks[0]);
        checks[^1].nextFail = To(otherwise);
        return [.. checks, .. newestFirst.SelectMany(news => Tell(news.Happened, news.Text))];

        BaseEventStep[] Tell(string happened, string[] text) =>
        [
            At($"news: {happened}", If($"{Name} heard of {happened}", then: otherwise)),
            Remember($"{Name} heard of {happened}"),
            Says(text, next),
        ];
    }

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
    /// <param name="guesses">
    /// What the host says before he thanks a player who had already done the errand when he was asked; null to thank him immediately.
    /// </param>
    protected static BaseEventStep[] Errand(
        string name, string end, string paid, QuestID quest, QuestTaskID task, string[] asks, string[] waits, string[] thanks, string[] later, string[]? guesses = null) =>
    [
        At(name, IfDone(quest, then: "later")),
        new HasQuestStep { id = (int)quest, next = To("has it") },
        Says(asks),
        new AddQuestStep { id = (int)quest },
        // Checks immediately whether the errand is done, since the player may already have everything that it needs.
        new CheckTaskFinishStep { id = (int)task, next = To(guesses == null ? "done" : "guesses"), nextFail = To(end) },
        .. guesses is { } guess ? [At("guesses", Says(guess, "done"))] : Array.Empty<BaseEventStep>(),
        At("has it", new CheckTaskFinishStep { id = (int)task, next = To("done") }),
        Says(waits, end),
        At("done", Says(thanks)),
        new ChangeTaskStatusStep { id = (int)task, checkQuestFinished = true },
        Mentions(Texts($"{Errands.Pay(quest)}文を得た。", $"You earn {Errands.Pay(quest)} mon.", $"得到{Errands.Pay(quest)}文钱。"), next: paid),
        At("later", Says(later, end)),
    ];

    protected static AddToInventoryStep Give(ItemID item) => new() { usedObject = new(Guest), item = [new() { id = (int)item }] };
}
