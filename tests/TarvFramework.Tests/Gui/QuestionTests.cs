/*
 * Checks the question dialog, which reports yes or no through a callback, and the info text of a
 * menu entry. A question is shown, one Step lets its box open, and Press then sends the key that
 * answers it. The answers are collected in a list, so a missing or doubled callback is noticed as
 * well as a wrong one.
 */
using System.Collections.Generic;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class QuestionTests
{
    /// <summary>Stands for an item that a menu shows.</summary>
    private sealed class Ware(string name, string description) : IContentSimple
    {
        public int ID => 0;
        public string GetName() => name;
        public string GetDescription() => description;
        public string GetIconTextCode() => "";
        public Texture? GetIcon() => null;
        public GuiContent GetContent() => name;
    }

    /// <summary>
    /// No Step follows in the tests, so the tap itself must get as far as closing the box and
    /// reporting the answer.
    /// </summary>
    private static void Press(Key key) => World.Current.Tap(key);

    [Theory]
    [InlineData(false, Key.Return, true)]
    [InlineData(false, Key.RightControl, false)]
    [InlineData(true, Key.Return, true)]
    [InlineData(true, Key.RightControl, false)]
    public void AnAnswerIsReportedAfterTheBoxHasClosed(bool useChoice, Key key, bool accepted)
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Question"));
        var answers = new List<bool>();
        var question = new QuestionChoice { message = ["Pay % gold?"], useChoice = useChoice };
        question.Show("30", answer =>
        {
            // The callback must find the focus free already, or it could not open another box
            // properly.
            Assert.False(Tarv.GUI.FocusBlocked);
            answers.Add(answer);
        });
        World.Current.Step(0.02f);
        Assert.True(Tarv.GUI.FocusBlocked);
        Assert.Empty(answers);
        Press(key);
        Assert.Equal([accepted], answers);
    }

    [Fact]
    public void TheSecondChoiceDeclines()
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Question"));
        var answers = new List<bool>();
        new QuestionChoice { useChoice = true }.Show("", answers.Add);
        World.Current.Step(0.02f);
        // The first choice accepts and is selected at the start, so one step down reaches the one
        // that declines.
        Press(Key.Down);
        Press(Key.Return);
        Assert.Equal([false], answers);
    }

    [Fact]
    public void AnAnswerCanAskTheSameQuestionAgain()
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Question"));
        var answers = new List<string>();
        var question = new QuestionChoice();
        question.Show("", first =>
        {
            answers.Add($"first {first}");
            // The same object is shown again from within its own callback. It must have finished
            // with the first question by then, or the second callback would be lost or the first
            // would run twice.
            question.Show("", second => answers.Add($"second {second}"));
        });
        World.Current.Step(0.02f);
        Press(Key.Return);
        Assert.Equal(["first True"], answers);
        Press(Key.RightControl);
        Assert.Equal(["first True", "second False"], answers);
    }

    [Fact]
    public void AnEmptyInfoHidesItsText()
    {
        using var world = BoxTests.Start();
        // A ware has no level, so %lvl yields nothing. The info counts as empty although the word
        // "Level " is left over.
        var layout = new ContentLayout(ContentLayoutType.Custom, ContentLayoutInfoType.Custom) { text = ["%n: %d"], infoText = ["Level %lvl"], hideEmptyInfo = true };
        var choice = layout.GetChoiceContent(new Ware("Sake", "from Kobe"))!;
        Assert.Equal(("Sake: from Kobe", ""), (choice.Content.Text, choice.Info));
        // Without hiding, the fixed part of the text remains, including its trailing space.
        layout.hideEmptyInfo = false;
        Assert.Equal("Level ", layout.GetChoiceContent(new Ware("Sake", ""))!.Info);
    }
}
