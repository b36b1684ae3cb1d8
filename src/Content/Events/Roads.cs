using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using TarvFramework;
using TarvFramework.Events.Steps;
using static Content.StepOrder;

namespace Content;

/// <summary>
/// Where the road leaves the post town's land, a duel waits. Whoever comes out of it, one way or the other, stands where he
/// left the road.
/// </summary>
internal abstract class WayToDuel : EventContent<TarvGameEvent>
{
    private const int Traveller = 1;

    protected sealed override BaseEvent Make() => new GameEvent
    {
        blockCamera = true, blockControlMaps = true, clearBlocks = true,
        actor = [new(ActorType.Object), new(ActorType.Player)], startIndex = 0,
        step = InOrder([.. Steps]),
    };

    protected abstract IEnumerable<BaseEventStep> Steps { get; }

    protected static ShowDialogueStep Reads(string[] text) => new() { dialogue = new() { guiBoxID = (int)GUIBoxID.Speech, message = text } };

    internal static ShowDialogueStep Decides(string[] text, (int Next, string[] Text) goes, (int Next, string[] Text) stays) => new()
    {
        dialogue = new()
        {
            type = DialogueType.Choice, guiBoxID = (int)GUIBoxID.Question, message = text, allowCancel = true, cancelNext = stays.Next,
            choiceOption = [.. new[] { goes, stays }.Select(static way => new ChoiceOption { next = way.Next, content = [.. way.Text.Select(static one => new ChoiceLanguageContent(one))] })],
        },
        next = End,
    };

    /// <summary>On the road, a few steps before what stops him there.</summary>
    protected abstract Vector3 Before { get; }

    /// <summary>Not the event itself, since it ends after the duel's opening has begun, which asks for a free player.</summary>
    protected static BlockPlayerControlStep Halt() => new() { block = true };

    /// <summary>He turns round.</summary>
    protected ChangePositionStep GoBack() => new()
    {
        moveObject = new(Traveller), position = new(Before), move = true, useSpeed = true, speedType = MoveSpeedType.Value, speed = 2.2f,
        stopAtTarget = true, secureMove = true, wait = true, next = End,
    };

    /// <summary>Goes behind the dark.</summary>
    protected BaseEventStep[] Leave(string name, string next) =>
    [
        At(name, new FadeScreenStep { color = new() { time = 0.5f }, wait = true }),
        new ChangePositionStep { moveObject = new(Traveller), position = new(Before) },
        new StoreSceneStep(),
        new BlockPlayerControlStep { block = false, next = To(next) },
    ];

    protected static LoadSceneStep Fight(string stage) => new() { target = [new(stage, -1)], useFadeOut = false, next = End };

    protected static CheckGameVariableStep If(string variable, string? then = null, string? otherwise = null) => new()
    {
        condition = new() { gameVariable = [new() { key = new(variable), type = GameVariableType.Bool }] }, next = To(then), nextFail = To(otherwise),
    };
}

/// <summary>Whoever wants to leave a place for the title is asked first. His journey is kept as it stands.</summary>
internal sealed class RestQuestion : EventContent<TarvGameEvent>
{
    protected override string Name => "rest";

    protected override BaseEvent Make() => new GameEvent
    {
        blockingEvent = true, blockPlayer = true, blockCamera = true, blockControlMaps = true, clearBlocks = true, actor = [new(ActorType.Object)], startIndex = 0,
        step = InOrder(
            WayToDuel.Decides(
                Texts("旅をここで休むか。ここまでは記録される。", "Rest here for now? The journey is saved as it stands.", "要在这里歇一歇吗？旅程会保存到此刻。"),
                (To("leaves"), Texts("休む。", "Rest, and go to the title.", "歇一歇，回到标题。")), (End, Texts("旅を続ける。", "Walk on.", "继续赶路。"))),
            At("leaves", new MessageStep { name = "Leave" })),
    };
}

/// <summary>Nobody leaves to the south while the river is up; beyond it somebody guards the gate in spring.</summary>
internal sealed class SouthGate : WayToDuel
{
    protected override string Name => "south-gate";

    protected override Vector3 Before => new(0, 0, -4.2f);

    protected override IEnumerable<BaseEventStep> Steps =>
    [
        Halt(),
        If(GameVariables.RiverFell, then: "low water"),
        Reads(Texts(
            "「川留め。水が引くまで、渡し舟は出さず」　立て札の墨はまだ新しい。宿で一晩待つか。",
            "\"The river is up. No boat will cross until the water falls.\" The ink on the board is still fresh. One could wait at the inn.",
            "“河水暴涨，水退之前渡船停开。”告示牌上的墨迹还没干。不如在客栈等一晚。")),
        new LearnLogTextStep { id = (int)LogTextID.RiverHigh },
        At("stays", GoBack()),
        At("low water", Reads(Texts(
            "水が引いた。川向こうの門に、腕の立つ浪人がいるという。",
            "The river has fallen. Beyond it, they say, a ronin guards the gate and lets nobody pass.",
            "河水退了。听说对岸的门前守着一个厉害的浪人。"))),
        Decides(
            Texts("川を渡るか。", "Cross the river?", "要过河吗？"),
            (To("leaves"), Texts("舟に乗る。", "Take the ferry.", "乘渡船。")), (To("stays"), Texts("まだ町にいる。", "Stay in the town.", "留在镇上。"))),
        .. Leave("leaves", next: "gate"),
        At("gate", Fight("level1")),
    ];
}

/// <summary>Across the road to the mountain. With each duel that he wins he comes farther.</summary>
internal sealed class Barrier : WayToDuel
{
    protected override string Name => "barrier";

    protected override Vector3 Before => new(0, 0, 17.6f);

    protected override IEnumerable<BaseEventStep> Steps =>
    [
        Halt(),
        // The keys that have led him here mustn't choose for him.
        Reads(Texts(
            "「山の寺へ参る者、手形を改める」　柵の向こうに道が続く。",
            "\"Whoever goes to the mountain temple, show your pass.\" Beyond the fence the road goes on.",
            "“往山寺者，查验木牌。”栅栏那边，路还在延伸。")),
        Decides(
            Texts("先へ進むか。", "Go on?", "继续前行吗？"),
            (To("leaves"), Texts("手形を見せて進む。", "Show the pass and go on.", "出示木牌，继续前行。")), (To("stays"), Texts("まだ早い。", "Not yet.", "还不是时候。"))),
        .. Leave("leaves", next: "stages"),
        At("stages", If("won level2", otherwise: "shrine")), If("won level3", then: "snow", otherwise: "maples"),
        At("shrine", Fight("level2")), At("maples", Fight("level3")), At("snow", Fight("level4")), At("stays", GoBack()),
    ];
}
