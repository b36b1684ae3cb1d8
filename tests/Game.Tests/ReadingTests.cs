/*
 * Plays duels and the town in a simulated game and measures in game time how long texts stay on
 * the screen. The duel tests advance the game until the opening event gives control back, with a
 * limit so that an endless opening fails instead of hanging. The hint and notice tests let a set
 * time pass and then look at what is left. The last test plays nothing: it searches the event
 * assets for passing texts of the wrong step type.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Content;
using Halden;
using TarvFramework;
using TarvFramework.Events.Steps;
using Xunit;

namespace Game.Tests;

/// <summary>Tests that slow readers, who manage twelve letters a second, can finish texts that disappear by themselves.</summary>
public class ReadingTests
{
    /// <param name="language">0 for Japanese, 1 for English.</param>
    [Theory]
    [InlineData(1, "You can’t block my sword. And you can’t count his.", 5.2f, "One behind the other, please.", 3.4f)]
    [InlineData(0, "わしの太刀は受けられぬ。こいつの刃は数えられぬ。", 7, "一列に並んでもらおう。", 3.7f)]
    public void TheDuelWaitsUntilSlowReadersHaveReadItsOpening(int language, string warning, float first, string answer, float second)
    {
        using var game = new Played("level3");
        Tarv.Game.Language = language;
        var shown = new Dictionary<string, float>();
        for (var frame = 0; Tarv.Control.InEvent; frame++, game.Pass(0.05f))
        {
            // Each round passes 0.05 s, so 600 rounds allow 30 s.
            Assert.True(frame < 600, "The opening never ends.");
            // Time counts only while the box is open and has the focus, and is summed for each
            // text.
            if (Tarv.GUI.Focus is { IsOpened: true, Content: DialogueContent words })
                shown[words.Text] = shown.GetValueOrDefault(words.Text) + 0.05f;
        }
        // The English warning has 50 characters, which take 4.2 s at twelve a second; the expected
        // 5.2 s leave about one second more. A text that never had the focus is missing from the
        // dictionary and fails here with an exception.
        Assert.InRange(shown[warning], first - 0.5f, first + 0.2f);
        Assert.InRange(shown[answer], second - 0.5f, second + 0.2f);
    }

    [Fact]
    public void PlayersWhoPressEnterDoNotWaitForTheOpeningOfADuel()
    {
        using var game = new Played("level2");
        var seconds = 0f;
        for (; Tarv.Control.InEvent; seconds += 0.1f)
        {
            game.Press(Key.Return);
            Assert.True(seconds < 10, "The opening doesn't end.");
        }
        Assert.InRange(seconds, 0, 4);
    }

    /// <summary>Explanations of mistakes wait for such hints, but replace a line that stays until the player has done what it says.</summary>
    [Fact]
    public void AHintCountsAsBeingReadUntilItDisappears()
    {
        using var game = new Played("level1");
        LessonHint.Keep("lessonGuard");
        Assert.False(LessonHint.IsBeingRead);
        LessonHint.Say("lessonCut");
        Assert.True(LessonHint.IsBeingRead);
        game.Pass(13);
        Assert.False(LessonHint.IsBeingRead);
    }

    [Fact]
    public void LongerNoticesStayLonger()
    {
        using var town = new Played("Town");
        town.Pass(1);
        Tarv.Game.ActiveGroup.Inventory.Add(new ItemShortcut((int)ItemID.MugwortCake, 1), showNotification: true, showConsole: false, markNewContent: false);
        // 120 letters take ten seconds to read, so this box has to outlast its time of 1: one
        // notice is left after 10.5 s, none after 11.5 s.
        Tarv.GUI.CreateInfoBox(new('x', 120), "", (int)GUIBoxID.News, time: 1).InitIn();
        town.Pass(2.5f);
        Assert.Equal(2, Notices());
        town.Pass(1);
        Assert.Equal(1, Notices());
        town.Pass(7);
        Assert.Equal(1, Notices());
        town.Pass(1);
        Assert.Equal(0, Notices());

        static int Notices() => Tarv.GUI.GetBoxes((int)GUILayerID.Front).Count;
    }

    [Fact]
    public void NoEventSetsTheTimeOfAPassingTextItself()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        world.Copy(Assets.Load<WorldObject>("Templates/game-start.template")!);
        world.Step(0.02f);
        var texts = Directory.EnumerateFiles(Path.Combine(ContentTests.Content, "Project/Events"), "*.asset")
            .SelectMany(static file => DataPart.Of(Assets.Load<TarvEventAsset>($"Project/Events/{Path.GetFileName(file)}")!).WithParts())
            .Where(static part => part.Thing is ShowDialogueStep { dialogue.type: DialogueType.AutoClose or DialogueType.QueuedNotification }).ToArray();
        // Without this minimum, the check below would also pass if the search found nothing.
        Assert.True(texts.Length > 15, $"Only {texts.Length} texts were found.");
        // Selecting the paths makes a failure name the offending steps.
        Assert.Empty(texts.Where(static part => part.Thing is not ShowPassingTextStep).Select(static part => part.Path));
    }
}
