using System;
using TarvFramework;
using TarvFramework.Events.Steps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>
/// The dialogue before a duel: the opponent hints at how he fights, and the player answers. After that,
/// a message can explain a new move to the player.
/// </summary>
internal abstract class DuelOpening : EventContent<TarvGameEvent>
{
    protected const int Opponent = 0, Swordsman = 1;

    protected abstract CombatantID Who { get; }

    protected abstract string[] Warning { get; }

    /// <summary>What the opponent says instead of the warning once the player has finished the journey; empty for the same warning.</summary>
    protected virtual string[] Greeting => [];

    protected abstract string[] Answer { get; }

    /// <summary>The text that explains a new move to the player after the dialogue; empty for none.</summary>
    protected virtual string[] Lesson => [];

    /// <summary>Whether the opponent's words stay until the player closes them. Otherwise they disappear by themselves.</summary>
    protected virtual bool WaitsForPlayer => false;

    protected override BaseEvent Make() => new GameEvent
    {
        blockingEvent = true,
        blockPlayer = true,
        blockControlMaps = true,
        blockMoveAI = true,
        clearBlocks = true,
        // The scene assigns an object to each of these two actors, and gives the player his name.
        actor = [Called(Who), new() { useSceneName = true }],
        step = InOrder(
        [
            new BlockCameraControlStep { block = true },
            new ChangeCameraPositionStep
            {
                id = (int)CameraPositionID.Speaker, onObject = new(Opponent),
                fade = true, time = new(1.1f), interpolation = EaseType.EaseInOutQuad, wait = true,
            },
            // Waits until the stage's name has disappeared, since it would cover the dialogue box.
            new WaitStep { time = new(1.05f) },
            .. Greeting is [] ? [] : Greets(),
            At("warns", WaitsForPlayer ? StorySteps.Speaks(Opponent, Warning) : Remarks(Opponent, Warning)),
            // The camera glides back to the fighters by itself. It can't return to where it was, since it follows the player, who moves.
            At("looks at both", new BlockCameraControlStep { block = false }),
            .. Shows(),
            Remarks(Swordsman, Answer),
            .. Teaches(),
        ]),
    };

    private BaseEventStep[] Greets()
    {
        var greets = Remarks(Opponent, Greeting);
        greets.next = To("looks at both");
        return [StorySteps.If(GameVariables.CameDown, otherwise: "warns"), greets];
    }

    protected virtual BaseEventStep[] Teaches() => Lesson is [] ? [] :
    [
        StorySteps.Passes(GUIBoxID.DuelHint, Lesson),
        // An opponent who has already shown his blow doesn't wait until the player has read about it.
        .. Shows() is [] ? [LetsRead()] : Array.Empty<BaseEventStep>(),
    ];

    /// <summary>Returns a step that makes the opponent wait longer before his first blow, so that the player can read a hint.</summary>
    protected static MessageStep LetsRead() => new() { name = "LetRead", onObject = new(Opponent) };

    /// <summary>
    /// Returns steps to play between the opponent's words and the player's answer. When they begin, the
    /// camera is still moving back to show both fighters.
    /// </summary>
    protected virtual BaseEventStep[] Shows() => [];

    private static EventActor Called(CombatantID who) => new() { setName = true, actorName = People.Name(who) };

    /// <summary>Creates a step that waits until the player has read the message or closes it.</summary>
    private static ShowPassingTextStep Remarks(int who, string[] text)
    {
        var step = new ShowPassingTextStep { dialogue = StorySteps.Speaks(who, text).dialogue };
        (step.dialogue.type, step.dialogue.wait) = (DialogueType.AutoClose, true);
        return step;
    }
}

internal sealed class GateOpening : DuelOpening
{
    protected override string Name => "gate-opening";

    protected override bool WaitsForPlayer => true;

    protected override CombatantID Who => CombatantID.Ronin;

    protected override string[] Warning => Texts(
        "この門は通さぬ。……通りたくば、抜け。",
        "No one passes this gate. Unless your sword says otherwise.",
        "此门不开。想过去，就拔刀。");

    protected override string[] Answer => Texts("ならば、一太刀。", "One stroke, then.", "那便一刀。");

    /// <summary>
    /// Makes the first duel a lesson. It teaches one thing after the other, and waits each time until the player can do it.
    /// </summary>
    protected override BaseEventStep[] Teaches() => [StorySteps.Remember(GameVariables.Learns), LetsRead()];
}

internal sealed class ShrineOpening : DuelOpening
{
    protected override string Name => "shrine-opening";

    protected override CombatantID Who => CombatantID.Spearman;

    protected override string[] Warning => Texts(
        "槍は刀より先に届く。", "My point arrives before your edge.", "枪尖总比刀锋先到。");

    protected override string[] Answer => Texts("ならば、そこにはおらぬ。", "Then I won't be there.", "那我不在那儿便是。");

    protected override string[] Lesson => Texts(
        "槍が上がったら横へ。A、D、←、→を押し続けるか、左端をはじく。\n槍が後ろへ回ったら、押したまま受ける。",
        "Spear held high: step aside. Hold A, D, ← or →, or flick at the left edge.\nSpear swung back: guard. Press and hold still.",
        "长枪高举：按住A、D、←或→，或在屏幕左缘轻扫，侧身避开。\n长枪甩向身后：按住不动格挡。");
}

internal sealed class YardOpening : DuelOpening
{
    protected override string Name => "yard-opening";

    protected override CombatantID Who => CombatantID.Giant;

    protected override string[] Warning => Texts(
        "わしの太刀は受けられぬ。こいつの刃は数えられぬ。", "You can't block my sword. And you can't count his.", "我的刀你挡不住，他的刀你数不清。");

    protected override string[] Answer => Texts("一列に並んでもらおう。", "One behind the other, please.", "那就请二位排成一列。");

    /// <summary>Shows how to escape the great sword: the player steps aside, and the sword comes down where he has just stood.</summary>
    protected override BaseEventStep[] Shows() =>
    [
        // Waits until the camera shows both fighters.
        new WaitStep { time = new(0.9f) }, Strides(Opponent, ahead: 2.2f), new WaitStep { time = new(0.5f) },
        new CombatantAnimationStep { typeID = (int)AnimationTypeID.Attack }, new WaitStep { time = new(0.6f) }, Strides(Swordsman, aside: -1.1f),
        new WaitStep { time = new(0.7f) }, new MessageStep { name = "BigShakeVirtualCamera" }, new WaitStep { time = new(0.8f) },
        Strides(Opponent, ahead: -1.4f),
    ];

    /// <param name="ahead">How far the fighter moves forward, in metres; negative for backward.</param>
    /// <param name="aside">How far the fighter moves to his right, in metres; negative for left.</param>
    private static MessageStep Strides(int who, float ahead = 0, float aside = 0) => new()
    {
        name = "Stride", addParameter = true, parameter = new() { type = ParameterType.Vector3, vector3Value = new(aside, 0, ahead) }, onObject = new(who),
    };

    protected override string[] Lesson => Texts(
        "大太刀は受けられない。足を止め、上がったら横へかわす。\nかわしたら、スペースか紅葉で木の葉落とし。",
        "No guard stops his sword: stand still, and step aside when it rises.\nThen strike with your Falling Leaf: press Space or the leaf.",
        "他的大刀挡不住：先站定，刀一举起，就侧身避开。\n避开之后，按空格键或红叶，使出无人能挡的落叶斩。");
}

internal sealed class SnowOpening : DuelOpening
{
    protected override string Name => "snow-opening";

    protected override CombatantID Who => CombatantID.Master;

    protected override string[] Warning => Texts(
        "迎えに来たか。わしの教えぬ太刀を見せてみよ。", "Come to fetch me? Show me a cut I never taught you.", "来接我的？那就让我看看我没教过的刀。");

    protected override string[] Greeting => Texts(
        "また来たか。腕は鈍っておらぬな。", "Back again? Let me see that your arm hasn't rusted.", "又来了？让我看看你的功夫可曾生疏。");

    protected override string[] Answer => Texts("はい、師範。", "Yes, master.", "是，师父。");

    protected override string[] Lesson => Texts(
        "見たばかりの太刀は受けられる。毎回ちがう向きに斬る。\n師範が跳び退いたら、横へかわす。蹴りが来る。",
        "He catches what he has just seen: draw each cut another way.\nWhen he leaps back, step aside: he kicks.",
        "刚见过的刀，他挡得住：每一刀都换个方向。\n他向后跃开时，侧身避开：他要踢你。");
}
