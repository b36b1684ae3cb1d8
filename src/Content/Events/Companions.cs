using System.Collections.Generic;
using TarvFramework;
using TarvFramework.Events.Steps;
using static Content.StorySteps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>The conversation with a masterless swordsman, a ronin, who is drinking tea. He offers to travel with the player.</summary>
internal sealed class GuestTalk : Talk
{
    protected override string Name => "guest";

    protected override string[] HostName => Texts("茶店の浪人", "Ronin at his tea", "喝茶的浪人");

    private static ChoiceOption[] Answers =>
    [
        Answer("together", Texts("頼む。", "Then come.", "有劳了。")),
        Answer("alone", Texts("一人でいい。", "I walk alone.", "我独行惯了。")),
    ];

    protected override IEnumerable<BaseEventStep> Steps =>
    [
        .. LookAt(Host, CameraPositionID.TalkToSeated),
        If(GameVariables.CompanionCameHome, then: "again"),
        If("metGuest", then: "news"),
        Remember("metGuest"),
        Asks(Texts(
                "北の原を一人で行く気か。背中に目はないぞ。\n茶も済んだ。ついて行ってやるが、一騎打ちには手を出さん。",
                "Across the north meadow, alone? And who watches your back?\nWell, my tea is finished: I'll come along. But your duels are your own.",
                "一个人过北原？背后可没长眼睛。\n茶也喝完了，我陪你走一程吧。不过单打独斗，我不插手。"),
            Answers),
        .. News(next: "offers again",
            summer: Texts(
                "この一杯を飲んだら発つ。……春にも、そう言ったな。",
                "One more cup, and I'm off. I said so in spring, too.",
                "喝完这杯就动身。……春天我也是这么说的。"),
            autumn: Texts(
                "栗は食った。柿も食った。もう思い残すことはない。",
                "I've had the chestnuts, and I've had the persimmons.\nNothing keeps me here now.",
                "栗子吃了，柿子也吃了。此生无憾。"),
            winter: Texts(
                "仕官の口が来たが、断った。茶がぬるかった。",
                "A lord has offered me a post. I declined. His tea was lukewarm.",
                "有大名召我去做家臣，我推了。他家的茶，不够热。"),
            spring: Texts(
                "山まで迎えに行くところだった。茶が熱くてな。",
                "I was just coming to fetch you. But the tea was hot.",
                "正要上山接你。可这茶，太烫。")),
        At("offers again", Asks(Texts("まだ一人か。背中くらいは見てやるぞ。", "Still alone? Somebody should watch your back.", "还是一个人？背后总得有人看着吧。"), Answers)),
        At("again", If("guest offered again", then: "offers again")),
        Remember("guest offered again"),
        Asks(Texts(
                "主君はもう探さん。茶と、たまの旅があればいい。\n……また、ついて行こうか。",
                "I've stopped looking for a lord. Tea will do, and a walk now and then. Shall I come along again?",
                "我不再找主君了。有茶喝，偶尔走走路，就够了。\n……要我再陪你走一程吗？"),
            Answers),
        // Darkens the screen, so that nobody sees the ronin disappear from his seat.
        At("together", new FadeScreenStep { color = new() { time = 0.5f }, wait = true }),
        new ActivateObjectStep { onObject = new(Host) },
        // Keeps the player's character in the fighting group, so that he always leads it.
        new LockBattleMemberStep { doLock = true, id = (int)CombatantID.Swordsman },
        new JoinActiveGroupStep { id = (int)CombatantID.Companion, useInactive = true },
        Remember(GameVariables.HasCompanion),
        Note(LogTextID.Companion),
        new InitialCameraPositionStep(),
        new FadeScreenStep { color = new() { time = 0.5f, startColor = Halden.Color.Black, endColor = Halden.Color.Clear }, wait = true, next = To("walks along") },
        .. LookBack("alone"),
        At("walks along", Mentions(Texts(
            "甚八が連れになった。\n戦い方は帳面で決められる。", "Jinpachi joins you.\nYour journal sets how he fights.", "甚八与你同行了。\n战法可在手记里安排。"))),
    ];
}

/// <summary>
/// Hides the companion when the player enters a place where he has to fight alone. Remembers whether
/// the companion was told to stay out of battles.
/// </summary>
internal sealed class Alone : EventContent<TarvGameEvent>
{
    protected override string Name => "alone";

    protected override BaseEvent Make() => new GameEvent
    {
        step = InOrder(
            // A companion who is still hidden is never in the battle group. Without this step,
            // CompanionStaysBack would wrongly become true.
            new IsHiddenMemberStep { id = (int)CombatantID.Companion, next = End },
            new IsBattleMemberStep { id = (int)CombatantID.Companion, nextFail = To("stays back") },
            Remember(GameVariables.CompanionStaysBack, holds: false, next: "looks on"),
            At("stays back", Remember(GameVariables.CompanionStaysBack)),
            At("looks on", new HideMemberStep { doHide = true, id = (int)CombatantID.Companion })),
    };
}

/// <summary>
/// Shows the companion again when the player is back on the road. The companion fights unless he was told to stay out of battles.
/// </summary>
internal sealed class Together : EventContent<TarvGameEvent>
{
    protected override string Name => "together";

    protected override BaseEvent Make() => new GameEvent
    {
        step = InOrder(
            new IsHiddenMemberStep { id = (int)CombatantID.Companion, nextFail = End },
            If(GameVariables.CompanionStaysBack, then: "is there"),
            new JoinBattleGroupStep { id = (int)CombatantID.Companion },
            At("is there", new HideMemberStep { id = (int)CombatantID.Companion })),
    };
}

/// <summary>Lets a companion who fights say on the first visit to the meadow that two robbers will come.</summary>
internal sealed class TwoOfUs : EventContent<TarvGameEvent>
{
    protected override string Name => "two-of-us";

    protected override BaseEvent Make() => new GameEvent
    {
        step = InOrder(
            // Waits until the name of the place has disappeared from the screen, and the companion is no longer hidden.
            new WaitStep { time = new(2.2f) },
            new IsBattleMemberStep { id = (int)CombatantID.Companion, nextFail = End },
            If("knows that two will come", then: "knows"),
            Mentions(Texts(
                "甚八「こちらが二人なら、向こうも二人で来るぞ」",
                "\"If there are two of us,\" says Jinpachi, \"there will be two of them.\"",
                "甚八：“我们是两个人，他们也会来两个。”")),
            At("knows", Remember("knows that two will come"))),
    };
}
