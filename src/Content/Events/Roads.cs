using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework;
using TarvFramework.Events.Steps;
using static Content.StorySteps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>
/// An event that runs where a road leads out of the post town to a duel. After the duel, the player is back on this road.
/// </summary>
internal abstract class WayToDuel : EventContent<TarvGameEvent>
{
    private const int Traveller = 1, Eye = 2;

    /// <summary>
    /// Actors that are needed only for their portraits, which are pictures of the road ahead. In the event's
    /// list of actors, they come after the camera.
    /// </summary>
    private readonly List<EventActor> prints = [];

    protected sealed override BaseEvent Make()
    {
        // Creates the steps first, because this also fills the list of pictures.
        var steps = InOrder([.. Steps]);
        return new GameEvent
        {
            // Somebody could attack the player while he reads and chooses. So blockMoveAI stops everybody else.
            blockControlMaps = true, blockMoveAI = true, clearBlocks = true,
            actor = [new(ActorType.Object), new(ActorType.Player), new(ActorType.Camera), .. prints], step = steps,
        };
    }

    protected abstract IEnumerable<BaseEventStep> Steps { get; }

    /// <summary>Asks whether the player stays or goes. Staying is the first choice, so that a hasty press changes nothing.</summary>
    internal static ShowDialogueStep Decides(string[] text, (int Next, string[] Text) stays, (int Next, string[] Text) goes) => new()
    {
        dialogue = new()
        {
            type = DialogueType.Choice, guiBoxID = (int)GUIBoxID.Question, message = text, allowCancel = true, cancelNext = stays.Next,
            choiceOption = [.. new[] { stays, goes }.Select(static way =>
                new ChoiceOption { next = way.Next, content = [.. way.Text.Select(static one => new ChoiceLanguageContent(one))] })],
        },
        next = End,
    };

    /// <summary>Where the player stands after he has turned back: on the road, a few steps before the gate or barrier.</summary>
    protected abstract Vector3 Before { get; }

    /// <summary>Where the player stands after the duel.</summary>
    protected virtual Vector3 Return => Before;

    /// <summary>
    /// Returns a step that stops the player until another step releases him. <see cref="GameEvent.blockPlayer"/> isn't used for this,
    /// since it would still block him when the duel's opening begins.
    /// </summary>
    protected static BlockPlayerControlStep Halt() => new() { block = true };

    /// <summary>Lets the player walk to the middle of the road, where no roof can hide him, and shows him from behind.</summary>
    /// <param name="direction">The direction of the road, in degrees.</param>
    protected BaseEventStep[] LookAhead(float direction) =>
    [
        WalkTo(Before + Vector3.Transform(2.3f * Vector3.UnitZ, Maths.FromEuler(new(0, direction, 0))), speed: 3),
        new ChangeRotationStep { rotateObject = new(Traveller), setRotation = true, rotation = new(new(0, direction, 0)) },
        new BlockCameraControlStep { block = true }, Soften(),
        new ChangeCameraPositionStep { id = (int)CameraPositionID.WayAhead, onObject = new(Traveller) },
    ];

    /// <summary>Lets the image glide to the next view, unless that shows something else.</summary>
    private static MessageStep Soften() => new() { name = "Soften", onObject = new(Eye) };

    private static ChangePositionStep WalkTo(Vector3 place, float speed) => new()
    {
        moveObject = new(Traveller), position = new(place), move = true, useSpeed = true, speedType = MoveSpeedType.Value, speed = speed,
        stopAtTarget = true, secureMove = true, wait = true,
    };

    protected static BaseEventStep[] LookBack(string name) => [At(name, Soften()), new InitialCameraPositionStep()];

    /// <summary>Lets the player turn round and walk back to <see cref="Before"/>, followed by the camera. Ends the event.</summary>
    protected BaseEventStep[] GoBack()
    {
        var walk = WalkTo(Before, speed: 2.2f);
        walk.next = End;
        return [new BlockCameraControlStep { block = false }, walk];
    }

    /// <summary>The background of the road's picture. It is indigo, because black would look like a hole beside the colours.</summary>
    private static readonly Color mount = Color.FromHex("#1d2638");

    private static FadeColorSettings Fade(Color from, Color to) => new() { time = 0.5f, red = true, green = true, blue = true, startColor = from, endColor = to };

    /// <summary>Shows a picture of the road with a text, and then loads the duel.</summary>
    /// <param name="isDark">Whether the screen is still black. The place then stays hidden.</param>
    protected BaseEventStep[] Fight(string name, int stage, string[] text, bool isDark = false)
    {
        prints.Add(new(ActorType.Player) { portrait = [new() { image = Assets.Load<Texture>($"Pictures/way{stage}.jpg") }] });
        return
        [
            At(name, new FadeScreenStep { color = Fade(isDark ? Color.Black : mount.WithAlpha(0), mount), wait = true }),
            new ShowDialogueStep { dialogue = new() { guiBoxID = (int)GUIBoxID.Way, useSpeaker = true, actorID = Eye + prints.Count, speakerPortrait = true, message = text } },
            new ChangePositionStep { moveObject = new(Traveller), position = new(Return) },
            // After the duel, the player returns to this place. He then looks north, where the road to the mountain leads.
            new ChangeRotationStep { rotateObject = new(Traveller), setRotation = true, rotation = new(new(0, 0, 0)) },
            new StoreSceneStep(),
            new BlockPlayerControlStep { block = false },
            new LoadSceneStep { target = [new($"level{stage}", -1)], useFadeOut = false, fadeIn = Fade(mount, mount.WithAlpha(0)), next = End },
        ];
    }
}

/// <summary>
/// Asks for confirmation before the player returns to the title screen. The question also says whether the journey can be saved.
/// </summary>
internal sealed class RestQuestion : EventContent<TarvGameEvent>
{
    protected override string Name => "rest";

    protected override BaseEvent Make() => new GameEvent
    {
        blockingEvent = true, blockPlayer = true, blockCamera = true, blockControlMaps = true, blockMoveAI = true, clearBlocks = true, actor = [new(ActorType.Object)],
        step = InOrder(
            Unless("Rest", "IsKept", true, To("unkept")),
            Unless("Journey", "IsOvertaken", false, To("overtaken")),
            Asks(Texts("旅をここで休むか。ここまでは記録される。", "Rest here for now? Your journey will be saved.", "要在这里歇一歇吗？旅程会保存下来。")),
            At("unkept", Asks(Texts(
                "旅をここで休むか。今は記録できない。\n旅が残るのは、ゲームを閉じるまで。",
                "Rest here for now? Your journey can't be saved:\nit lasts only until you close the game.",
                "要在这里歇一歇吗？现在无法保存，\n旅程只会留到关闭游戏为止。"))),
            At("overtaken", Asks(Texts(
                "旅をここで休むか。この旅は記録されない。\n代わりに、別のウィンドウの旅が残されている。",
                "Rest here for now? This journey won't be saved:\nanother window has saved its own instead.",
                "要在这里歇一歇吗？这段旅程不会保存：\n另一个窗口的旅程已取代了它。"))),
            At("leaves", new MessageStep { name = "Leave" })),
    };

    private static CheckFieldsStep Unless(string type, string property, bool value, int otherwise) => new()
    {
        name = type, isStatic = true, nextFail = otherwise,
        fields = new() { field = [new() { fieldName = property, isProperty = true, type = ParameterType.Bool, boolValue = value }] },
    };

    private static ShowDialogueStep Asks(string[] text) => WayToDuel.Decides(
        text, (End, Texts("旅を続ける。", "Walk on.", "继续赶路。")), (To("leaves"), Texts("休む。", "Rest, and go to the title.", "歇一歇，回到标题。")));
}

/// <summary>Makes the compass in the practice yard and in the meadow point to the road back to town.</summary>
internal sealed class WayBackToTown : EventContent<TarvGameEvent>
{
    protected override string Name => "way-back";

    /// <summary>Marks the gates of the practice yard and the meadow on the compass. Each mark is shown only in its own scene.</summary>
    protected override BaseEvent Make() => new GameEvent { step = InOrder(Mark("Yard", new(0, 0, -1.1f)), Mark("Meadow", new(0, 0, -21.6f))) };

    private static NavigationMarkerStep Mark(string scene, Vector3 gate) =>
        new() { name = $"{Places.Town} from {scene}", marker = new() { markerType = Places.Town, sceneName = scene, position = gate } };
}

/// <summary>The event with which a journey begins: says why the player travels, and leads to the first duel.</summary>
internal sealed class SettingOut : WayToDuel
{
    protected override string Name => "setting-out";

    protected override Vector3 Before => SouthGate.Landing;

    protected override IEnumerable<BaseEventStep> Steps => [Halt(), .. Fight("sets out", 1, NoteTexts.Beginning, isDark: true)];
}

/// <summary>The event at the town's south gate, from which a ferry takes the player to the first duel.</summary>
internal sealed class SouthGate : WayToDuel
{
    /// <summary>
    /// Where the ferry lands: on the road through the town. The gate is behind the player then, so it has to be far away. Otherwise, a few
    /// clicks too many after the talk would lead him back through the gate and into the same duel.
    /// </summary>
    internal static Vector3 Landing => new(0, 0, -0.5f);

    protected override string Name => "south-gate";

    protected override Vector3 Before => new(0, 0, -4.2f);

    protected override Vector3 Return => Landing;

    protected override IEnumerable<BaseEventStep> Steps =>
    [
        Halt(), .. LookAhead(180),
        If(GameVariables.Won("level1"), then: "open gate"),
        Reads(Texts(
            "川向こうの門は、まだ閉まっている。\n浪人が一太刀を練っている。",
            "The gate across the river is still shut.\nThe ronin is practising his stroke.",
            "对岸的门还关着。浪人正在练他那一刀。"), next: "ferry"),
        At("open gate", Reads(Texts(
            "舟は米を積んで戻ってくる。川向こうの門は開いている。\n浪人は、まだそこで刀を振っているという。",
            "The boats come back full of rice. The gate across the river is open. They say the ronin still practises there.",
            "渡船满载着米回来。对岸的门敞开着。听说浪人还在那里练刀。"))),
        At("ferry", Decides(
            Texts("川を渡るか。", "Cross the river?", "要过河吗？"),
            (To("stays"), Texts("まだ町にいる。", "Stay in the town.", "留在镇上。")), (To("leaves"), Texts("舟に乗る。", "Take the ferry.", "乘渡船。")))),
        At("leaves", If(GameVariables.Won("level1"), then: "next spring", otherwise: "spring")),
        .. Fight("spring", 1, Texts(
            "渡し舟が岸を離れる。\n門の前で、浪人が待っている。",
            "The ferry leaves the bank.\nBefore the gate the ronin is waiting.",
            "渡船离了岸。\n门前，浪人正等着。")),
        .. Fight("next spring", 1, Texts(
            "渡し舟が岸を離れる。また春がめぐってきた。\n門の前で、浪人が待っている。",
            "The ferry leaves the bank. Spring has come again.\nBefore the gate the ronin is waiting.",
            "渡船离了岸。又是一年春。\n门前，浪人正等着。")),
        .. LookBack("stays"), .. GoBack(),
    ];
}

/// <summary>
/// The event at the barrier on the road to the mountain. The player can pass the barrier after winning the first duel. The road then leads
/// to the next duel that he still has to win. If he has won them all, it leads to the last duel again.
/// </summary>
internal sealed class Barrier : WayToDuel
{
    protected override string Name => "barrier";

    protected override Vector3 Before => new(0, 0, 17.6f);

    protected override IEnumerable<BaseEventStep> Steps =>
    [
        Halt(), .. LookAhead(0),
        If(GameVariables.CameDown, then: "knows the way"),
        If(GameVariables.Won("level2"), then: "knows the pass"),
        // Shows this text before the choice. Otherwise the keys with which the player has walked
        // here, and may still hold, could choose for him.
        Reads(Texts(
            "「山の寺へ参る者、手形を改める」　柵の向こうに道が続く。",
            "\"Travellers to the mountain temple, show your pass.\" Beyond the fence the road goes on.",
            "“前往山寺者，一律查验木牌。”栅栏那边，路还在延伸。")),
        If(GameVariables.Won("level1"), otherwise: "no stamp"),
        // The journal lists everybody whom the player has fought. So even journeys from older versions say whether he knows the red ring.
        new CheckBestiaryStep { entry = new() { combatantID = (int)CombatantID.SparringPartner }, next = To("asks") },
        If("heard of the red ring", then: "asks"),
        Remember("heard of the red ring"),
        Reads(Texts(
            "番人が刀に目をやった。\n「稽古場の赤い輪は試したか。この先と同じ一騎打ちだ」",
            "The guard looks at your sword. \"Have you tried the red ring in the practice yard? One on one, as on the road ahead.\"",
            "守卫看了看你的刀。\n“镇上练武场的红圈，试过了吗？和前面路上一样，单打独斗。”"), next: "asks"),
        At("knows the pass", Reads(Texts(
            "番人は手形をもう覚えていて、黙ってうなずいた。",
            "The guard knows your pass by now, and nods.",
            "守卫已认得你的木牌，默默点了点头。"), next: "asks again")),
        At("knows the way", Reads(Texts(
            "番人は手形も見ずに頭を下げた。山の寺の門は開いている。\n師範が、雪の上で待っている。",
            "The guard bows, and never looks at your pass. The temple gate is open. Your master is waiting in the snow.",
            "守卫没看木牌，便低头行礼。山寺的门开着。师父在雪地上等着。"))),
        At("asks again", GoesOn(Texts("山へ向かう。", "On to the mountain.", "上山去。"))),
        At("asks", GoesOn(Texts("手形を見せて進む。", "Show your pass and go on.", "出示木牌，继续前行。"))),
        At("leaves", If(GameVariables.Won("level2"), otherwise: "shrine")), If(GameVariables.Won("level3"), otherwise: "maples"),
        If(GameVariables.CameDown, then: "next winter", otherwise: "snow"),
        .. Fight("shrine", 2, Texts(
            "柵の先で、道は竹林に入る。夏。\n社の前に、槍を持った男が立っている。",
            "Beyond the fence the road enters the bamboo. It is summer.\nBefore a shrine stands a man with a spear.",
            "过了栅栏，路伸进竹林。夏。\n神社前站着一个手执长枪的人。")),
        .. Fight("maples", 3, Texts(
            "道は赤い山へ上っていく。秋。\n紅葉の下で、二人が道をふさいでいる。",
            "The road climbs into the red hills. It is autumn.\nUnder the maples two men bar the way.",
            "山路向火红的群山攀去。秋。\n红叶之下，两个人拦住了去路。")),
        .. Fight("snow", 4, Texts(
            "石段が、雪の中を寺へと上る。冬。\n門に、師範が立っている。刀を抜いて。",
            "Steps lead up to the temple through the snow. It is winter.\nAt the gate stands your master, his sword drawn.",
            "石阶穿过雪地，通向山寺。冬。\n站在门前的，正是师父。刀已出鞘。")),
        // The master greets the player again each time that he comes up from the town.
        At("next winter", Remember(GameVariables.SnowOpened, holds: false)),
        .. Fight("goes up", 4, Texts(
            "石段が、雪の中を寺へと上る。また冬が来た。\n門で、師範が待っている。",
            "Steps lead up through the snow. Winter has come again.\nAt the gate your master is waiting.",
            "石阶穿过雪地，通向山寺。又是一年冬。\n师父正在门前等着。")),
        At("no stamp", Reads(Texts(
            "番人が手形を返した。\n「川向こうの門の判がない。渡しは町の南だ」",
            "The guard hands your pass back. \"No stamp from the gate across the river. The ferry is south of town.\"",
            "守卫把木牌还了回来。“缺对岸那道门的印。渡口在镇子南边。”"))),
        Note(LogTextID.Stamp),
        .. LookBack("stays"), .. GoBack(),
    ];

    /// <param name="answer">How the player says that he goes on. He shows his pass only to a guard who doesn't know it yet.</param>
    private static ShowDialogueStep GoesOn(string[] answer) => Decides(
        Texts("先へ進むか。", "Go on?", "继续前行吗？"), (To("stays"), Texts("まだ早い。", "Not yet.", "还不是时候。")), (To("leaves"), answer));
}
