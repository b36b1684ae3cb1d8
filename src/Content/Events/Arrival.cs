using System.Collections.Generic;
using TarvFramework;
using TarvFramework.Events.Steps;
using static Content.StorySteps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>
/// Runs when the player comes to the town for the first time, from the first duel: gives him his travel pass and the
/// first of his notes, and then explains the controls.
/// </summary>
internal sealed class Arrival : EventContent<TarvGameEvent>
{
    /// <summary>
    /// How long the player must have been free to act before a message appears, in seconds. During this
    /// time, the name of the place is on the screen.
    /// </summary>
    private const int Quiet = 3;

    protected override string Name => "arrival";

    protected override BaseEvent Make() => new GameEvent
    {
        actor = [new(ActorType.Player)],
        step = InOrder(
        [
            new AddToInventoryStep { showNotification = false, item = [new() { id = (int)ItemID.TravelPass }] },
            new LearnLogTextStep { id = (int)LogTextID.SetOut },
            // Set before the text appears. Otherwise this event would run again in a journey that is saved while the text is shown.
            new ChangeGameVariableStep { change = new() { gameVariable = [new() { key = new("arrived"), type = GameVariableType.Bool, boolValue = true }] } },
            If(GameVariables.Won("level1"), then: "controls"),
            // Waits until the player isn't talking to anybody, since a conversation would cover the text.
            .. ReadsWhenFree("lost", GUIBoxID.Thought, Texts(
                "渡し守が町へ渡してくれた。\n浪人が止めるのは、歩く者だけだ。\n宿で一晩休んで、また行こう。",
                "The ferryman has brought me across.\nThe ronin only stops those who walk.\nA night at the inn, and I'll go back.",
                "船夫把我送过了河。\n那浪人只拦走路的人。\n在客栈歇一晚，再去会他。")),
            At("controls", If(GameVariables.UsesFinger, then: "uses a finger")),
            new CheckGameVariableStep
            {
                condition = new() { gameVariable = [new() { key = new(GameVariables.UseKey), type = GameVariableType.String, stringValue = new("Enter") }] },
                nextFail = To("holds a gamepad"),
            },
            .. ReadsWhenFree("looks round", GUIBoxID.Notice, Texts(
                "Q、E、右ボタンで見回せる。\n帳面はPで開く。",
                "Q, E or the right button\nturns the view.\nP opens your journal.",
                "按Q、E键或右键环顾四周。\n按P键翻看旅途手记。")),
            new WaitStep { next = End },
            .. ReadsWhenFree("holds a gamepad", GUIBoxID.Notice, Texts(
                "右スティックで見回せる。\n帳面はセレクトで開く。",
                "The right stick\nturns the view.\nSelect opens your journal.",
                "用右摇杆环顾四周。\n按选择键翻看旅途手记。")),
            new WaitStep { next = End },
            .. ReadsWhenFree("uses a finger", GUIBoxID.Notice, Texts(
                "指を横に滑らせて見回せる。\n帳面は左上の本で開く。",
                "Drag a finger sideways\nto turn the view.\nThe book opens your journal.",
                "手指横向滑动可环顾四周。\n点书本翻看旅途手记。")),
        ]),
    };

    /// <summary>
    /// Shows a message once the player has been free to act for <see cref="Quiet"/> seconds. If something interrupts the
    /// message in the first half of its time, it appears again later.
    /// </summary>
    private static IEnumerable<BaseEventStep> ReadsWhenFree(string name, GUIBoxID box, string[] text)
    {
        for (var half = 0; half < Quiet * 2; half++)
        {
            var wait = new WaitStep { time = new(0.5f) };
            yield return half == 0 ? At(name, wait) : wait;
            yield return WhenFree(otherwise: name);
        }
        yield return Passes(box, text);
        var seconds = ReadingTime.Of(text);
        for (var half = 0; half < seconds * 2; half++)
        {
            yield return new WaitStep { time = new(0.5f) };
            yield return WhenFree(otherwise: half < seconds ? $"{name}: stops" : $"{name}: ends");
        }
        yield return At($"{name}: ends", new CloseAllDialoguesStep { next = To($"{name}: over") });
        yield return At($"{name}: stops", new CloseAllDialoguesStep { next = To(name) });
        yield return At($"{name}: over", new WaitStep { time = new(0.5f) });
    }

    /// <summary>
    /// Continues with the next step if the player can walk and act freely, and otherwise with the step <paramref name="otherwise"/>.
    /// </summary>
    private static CheckFieldsStep WhenFree(string otherwise) => new()
    {
        name = "Journey", isStatic = true, nextFail = To(otherwise),
        fields = new() { field = [new() { fieldName = "IsPlayerFree", isProperty = true, type = ParameterType.Bool, boolValue = true }] },
    };
}
