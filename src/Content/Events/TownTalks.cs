using System.Collections.Generic;
using TarvFramework;
using TarvFramework.Events.Steps;

namespace Content;

/// <summary>Gives each new face a rice ball, and knows the way to the practice yard.</summary>
internal sealed class MerchantTalk : Talk
{
    protected override string Name => "merchant";

    protected override string[] HostName => Texts("商人", "Merchant", "商人");

    protected override IEnumerable<BaseEventStep> Steps =>
    [
        LookAt(Host, 1),
        If("metMerchant", 5, 2),
        Says(3, Texts(
            "おや、見ない顔だね。長い道のりだったろう。まあ、ひとつ食べておいき。",
            "A new face! You have come a long way. Here, eat something first.",
            "哟，生面孔。走了很远的路吧？来，先吃点东西。")),
        Give(ItemID.RiceBall, 4),
        Remember("metMerchant", 5),
        Asks(Texts("何か聞きたいことは？", "What would you like to know?", "想打听点什么？"),
            Answer(6, Texts("稽古はどこで？", "Where can I practise?", "哪里可以练剑？")),
            Answer(7, Texts("北には何が？", "What lies to the north?", "北边有什么？")),
            Answer(8, Texts("いや、また。", "Nothing. Farewell.", "没什么，再会。"))),
        Says(9, Texts(
            "通りの先、左手の木戸をくぐりな。稽古場があるよ。",
            "Up the street, through the wooden gate on the left. There is a practice yard.",
            "沿街往前，穿过左手边的木门，就是练武场。")),
        Says(5, Texts(
            "山の寺さ。近ごろ、帰ってきた者はいないがね。",
            "The temple on the mountain. Lately nobody has come back from it.",
            "山上的寺。不过近来没人回来过。")),
        LookBack(),
        Mark(Places.Yard, new(0.2f, 0, 34.9f), 5),
    ];
}

/// <summary>A night at the inn heals all wounds.</summary>
internal sealed class InnkeeperTalk : Talk
{
    protected override string Name => "innkeeper";

    protected override string[] HostName => Texts("女将", "Innkeeper", "老板娘");

    protected override IEnumerable<BaseEventStep> Steps =>
    [
        LookAt(Host, 1),
        Asks(Texts("お疲れでしょう。一晩お休みになりますか。", "You look tired. Will you stay for the night?", "您累了吧？要住一晚吗？"),
            Answer(2, Texts("世話になる。", "Gladly.", "有劳了。")),
            Answer(6, Texts("先を急ぐ。", "I must go on.", "我还要赶路。"))),
        new FadeScreenStep { color = new() { time = 0.8f }, wait = true, next = 3 },
        new RegenerateStep { usedObject = new(Guest), wholeGroup = true, next = 4 },
        new WaitStep { time = new(0.6f), next = 5 },
        new FadeScreenStep { color = new() { time = 0.8f, startColor = Halden.Color.Black, endColor = Halden.Color.Clear }, wait = true, next = 7 },
        Says(8, Texts("では、お気をつけて。", "Then take care on the road.", "那么，路上小心。")),
        Says(8, Texts("一日お休みでしたね。もう夕方です。", "You slept the whole day. It is evening again.", "您睡了一整天，又到傍晚了。")),
        LookBack(),
    ];
}

/// <summary>Shows the mountain to whoever wants to go there, and gives him something to come back with.</summary>
internal sealed class MonkTalk : Talk
{
    protected override string Name => "monk";

    protected override string[] HostName => Texts("老僧", "Old monk", "老僧");

    protected override IEnumerable<BaseEventStep> Steps =>
    [
        LookAt(Host, 1),
        If("hasAmulet", 8, 2),
        Says(3, Texts("あの山が見えるか。", "Do you see the mountain?", "你看见那座山了吗？")),
        new ChangeCameraPositionStep
        {
            useObject = true, setPosition = true, localSpace = false, pOffset = new(-3, 6.5f, 2), setRotation = true, rOffset = new(-6, 75, 0),
            onObject = new(Host), fade = true, time = new(1.8f), interpolation = EaseType.EaseInOutCubic, wait = true, next = 4,
        },
        Says(5, Texts("刀を抜かずに登った者だけが、下りてきた。", "Only those who climbed it without drawing came down again.", "只有未曾拔刀的人，才从那里下来。")),
        LookAt(Host, 6),
        Give(ItemID.Amulet, 7),
        Remember("hasAmulet", 8),
        Says(9, Texts("お守りじゃ。肌身離さず持っておれ。", "Keep the amulet close to you.", "护身符要随身带着。")),
        LookBack(),
    ];
}

/// <summary>Has no time for more than a word.</summary>
internal sealed class PorterTalk : Talk
{
    protected override string Name => "porter";

    protected override string[] HostName => Texts("人足", "Porter", "脚夫");

    protected override IEnumerable<BaseEventStep> Steps =>
    [
        LookAt(Host, 1),
        Says(2, Texts(
            "米俵は重いが、噂話は軽い。宿の女将に聞いてみな。",
            "Rice is heavy, but gossip is light. Ask the innkeeper.",
            "米袋沉，闲话轻。去问问客栈老板娘吧。")),
        LookBack(),
    ];
}

/// <summary>Wants to know with whom it speaks, and never forgets it.</summary>
internal sealed class ChildTalk : Talk
{
    protected override string Name => "child";

    protected override string[] HostName => Texts("子供", "Child", "孩子");

    protected override IEnumerable<BaseEventStep> Steps =>
    [
        LookAt(Host, 1),
        If("knowsChild", 5, 2),
        new ValueInputDialogueStep
        {
            dialogue = new()
            {
                guiBoxID = (int)GUIBoxID.Entry, useSpeaker = true, actorID = Host, speakerName = true,
                message = Texts("お侍さん、お名前は？", "What is your name, swordsman?", "武士哥哥，你叫什么名字？"),
                input = [new() { name = Texts("名前", "Name", "名字"), variableKey = new("heroName") }],
                allowCancel = true, cancelNext = 6,
            },
            next = 3,
        },
        new CheckGameVariableStep
        {
            condition = new() { gameVariable = [new() { key = new("heroName"), isValid = false, type = GameVariableType.String, stringValue = new("") }] },
            next = 4, nextFail = 6,
        },
        Remember("knowsChild", 5),
        Says(6, Texts(
            "#varstringheroName#さま！　大きくなったら、弟子にしてね。",
            "#varstringheroName#! When I am big, I will be your pupil.",
            "#varstringheroName#！等我长大了，要当你的徒弟。")),
        LookBack(),
    ];
}
