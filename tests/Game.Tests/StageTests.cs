/*
 * Plays whole duels from a loaded scene to the stored result. A test opens a scene in a simulated
 * game, some with preferences prepared first, sets the experience and money gained, and ends the
 * stage by message, by direct call or by killing the enemies. It then lets game time pass and
 * reads the outcome from on-screen text, GameData and Preferences. The result appears only after
 * some time, so the passes between calls matter. A restart or scene change shows what was really
 * stored.
 */
using System;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

public class StageTests
{
    [Fact]
    public void AVictoryScoresItsGainsAndOpensTheNextDuelEvenAfterARestart()
    {
        // The stored value comes back as isSfxOn = 1 after the restart at the end of the test,
        // while isSoundOn stays 0.
        using var game = new Played("level1", () => Preferences.SetInt("sfx", 1));
        Gain(exp: 200, money: 50);
        game.Pass(0.1f);
        Assert.Equal("250", game.Text("txtCoin"));

        // Events report a victory with this message.
        game.Find("Swordsman").Send("StageClear");
        game.Pass(0.5f);
        // A second victory message and a late defeat must change nothing: the score stays 200 + 50
        // = 250, not 500, and isFail stays false.
        game.Find("Swordsman").Send("StageClear");
        game.Stage.gameFailed();
        game.Pass(2);
        Assert.Equal(("Score 250", 3), (game.Text("levelscore"), Stars()));
        Assert.Equal((true, false), (GameData.instance.isWin, GameData.instance.isFail));
        // The victory resets the variable for the next duel, but the text keeps showing the 250
        // that was earned.
        Assert.Equal((0, "250"), (Tarv.Game.Variables.GetFloat("StackedExp"), game.Text("txtCoin")));

        game.Restart("LevelMenu");
        Assert.Equal(["level1", "level2"], Open());
        // The list is indexed by stage number, which starts at 1, so it needs one entry more than
        // there are stages.
        Assert.Equal(GameData.totalLevel + 1, GameData.instance.lvStar.Count);
        Assert.Equal("Total score\n250", game.Text("txtScores"));
        Assert.Equal((0, 1), (GameData.instance.isSoundOn, GameData.instance.isSfxOn));
    }

    [Fact]
    public void StarsAndScoreAreStillThereAfterARestart()
    {
        using var game = new Played("level1");
        Gain(exp: 200, money: 50);
        game.Find("Swordsman").Send("StageClear");
        // The result must be complete before the next line spoils an entry for stage 2. Stage 1
        // has to keep its 3 stars and its score regardless.
        game.Pass(2.5f);
        // The menu has to open even if a stored number of stars is impossible.
        Preferences.SetInt("levelStar_2", int.MaxValue);
        game.Restart("LevelMenu");
        Assert.Equal((3, "Total score\n250"), (GameData.instance.lvStar[1], game.Text("txtScores")));
    }

    [Fact]
    public void AVictoryCountsEvenIfThePlayerLeavesBeforeTheResultAppears()
    {
        using var game = new Played("level1");
        Gain(exp: 200, money: 0);
        game.Pass(0.1f);
        game.Stage.gameWin(false);
        // Escape comes in the same instant as the victory, so the score, the stars and the next
        // duel have to be stored without waiting for the result panel. levelPassed goes from 1 to
        // 2, which means that it holds the highest open stage.
        game.Press(Key.Escape);
        game.Pass(0.1f);

        Assert.Equal((200, 3, 2), (Preferences.GetInt("levelScore_1"), Preferences.GetInt("levelStar_1"), GameData.instance.levelPassed));
        // Experience from this duel must not count in the next one.
        Assert.Equal(0, Tarv.Game.Variables.GetFloat("StackedExp"));
    }

    [Theory]
    [InlineData(300, 3)]
    [InlineData(301, 2)]
    [InlineData(303, 2)]
    [InlineData(305, 1)]
    [InlineData(306, 0)]
    public void TheStarsDependOnTheTime(int seconds, int stars)
    {
        using var game = new Played("level1");
        Gain(exp: 1, money: 0);
        // The game adds the second that passes between the victory and the result.
        game.Stage.timeCount = seconds - 1;
        game.Stage.gameWin(false);
        // Just over one second lets the clock tick once: with 300, it starts at 299 and the result
        // reads 300, the slowest time here that still earns three stars. One second more gives
        // two.
        game.Pass(1.1f);
        Assert.Equal((seconds, stars), (game.Stage.timeCount, Stars()));
    }

    /// <summary>The list selects the duel that was fought last, or the one that the player has just unlocked by winning.</summary>
    [Theory]
    [InlineData(4, true, "level1")]
    [InlineData(4, false, "level1")]
    [InlineData(1, true, "level2")]
    public void TheListSelectsTheLastDuelAndShowsItsBestResult(int opened, bool wins, string selected)
    {
        // The number of open duels is stored before the scene starts. With 4, winning level1
        // unlocks nothing new and the selection stays on level1; with 1, the win opens level2,
        // which is then selected.
        using var game = new Played("level1", () => Preferences.SetInt("levelPassed", opened));
        if (wins)
        {
            Gain(exp: 200, money: 50);
            // The clock ticks once more before the result, so 82 becomes 83 seconds, shown as
            // 1:23.
            game.Stage.timeCount = 82;
            game.Stage.gameWin(false);
            game.Pass(1.1f);
        }
        Scenes.Load("LevelMenu");
        game.Pass(1);
        // Reads from the level1 card even if level2 is selected, because that is where the result
        // of the duel appears. Without a victory, both texts are empty.
        string Shown(string what) => game.Find("level1").Child(what)!.Get<CanvasText>()!.Text;
        Assert.Equal((selected, wins ? "250" : "", wins ? "1:23" : ""), (EventSystem.Current.Selected!.Name, Shown("score"), Shown("time")));

        // A slower victory doesn't replace the best time.
        Scenes.Load("level1");
        game.Pass(1);
        // This win ends at 201 seconds. It is stored only if there was no earlier victory;
        // otherwise the 83 seconds remain.
        game.Stage.timeCount = 200;
        game.Stage.gameWin(false);
        game.Pass(1.1f);
        Assert.Equal(wins ? 83 : 201, Preferences.GetInt("levelTime_1"));
    }

    [Fact]
    public void EachStageHasItsSceneItsNameAndItsCard()
    {
        using var game = new Played("LevelMenu");
        // The stage number stands on both sides of the comparison only so that a failure names the
        // stage. A missing name shows up as a text that equals its own key.
        for (var stage = 1; stage <= GameData.totalLevel; stage++)
            Assert.Equal((stage, true, true, true), (stage, Scenes.Exists($"level{stage}"), TextTable.Get($"levelname{stage}") != $"levelname{stage}", Assets.Load<Texture>($"Pictures/stage{stage}.jpg").IsAlive()));
    }

    [Fact]
    public void ABetterScoreInMoreTimeTakesNoStarsAway()
    {
        const int last = GameData.totalLevel;
        using var game = new Played($"level{last}", () =>
        {
            Preferences.SetInt($"levelScore_{last}", 10);
            Preferences.SetInt($"levelStar_{last}", 3);
            Preferences.SetInt("levelPassed", last);
        });
        // The fractions show how the score is rounded: 20.9 and 0.9 are cut to 20 and 0 before
        // they are added. Adding first would give 21.8, and so 21.
        Gain(exp: 20.9f, money: 0.9f);
        // The victory comes at 401 seconds, far beyond the 306 that already earn no star. The 3
        // stars checked below can therefore only be the stored ones, although the score rises from
        // 10 to 20.
        game.Stage.timeCount = 400;
        game.Stage.gameWin(false);
        game.Pass(1.1f);

        Assert.Equal((20, 3, 3), (Preferences.GetInt($"levelScore_{last}"), Preferences.GetInt($"levelStar_{last}"), GameData.instance.lvStar[last]));
        // No duel follows the last one, so the number of open duels must not grow past it, and the
        // panel offers the title button instead of the next duel.
        Assert.Equal(last, GameData.instance.levelPassed);
        Assert.Equal((false, true), (game.Find("panelWin").Child("panel/btnNext")!.Active, game.Find("panelWin").Child("panel/btnTitle")!.Active));
    }

    [Fact]
    public void AFasterVictoryWithALowerScoreStoresItsTimeButNoStars()
    {
        // Score and time are separate records. The new score of 20 loses to 1000, but 101 seconds
        // beat 400. Stars go with the score, so this quick win leaves them at 0.
        using var game = new Played("level1", () =>
        {
            Preferences.SetInt("levelScore_1", 1000);
            Preferences.SetInt("levelTime_1", 400);
        });
        Gain(exp: 20, money: 0);
        game.Stage.timeCount = 100;
        game.Stage.gameWin(false);
        game.Pass(1.1f);

        Assert.Equal((1000, 101), (Preferences.GetInt("levelScore_1"), Preferences.GetInt("levelTime_1")));
        Assert.Equal((0, 0), (Preferences.GetInt("levelStar_1"), GameData.instance.lvStar[1]));
    }

    /// <summary>The camera shows the swordsman sometimes on the left and sometimes on the right, and he may still be walking.</summary>
    [Theory]
    [InlineData("level1")]
    [InlineData("level4")]
    [InlineData("level1", Key.A)]
    [InlineData("level1", Key.S)]
    [InlineData("level4", Key.D)]
    public void TheResultOfAVictoryDoesNotCoverTheSwordsman(string stage, Key held = Key.None)
    {
        using var game = Proofs.Duel.Start(stage);
        // The key is not released again, so the swordsman is still being steered when the result
        // appears.
        if (held != Key.None)
            World.Current.Press(held);
        // The enemies die here instead of gameWin being called, so the victory has to follow from
        // the fight itself.
        foreach (var enemy in World.Current.FindAllWithTag("Enemy"))
            ComponentHelper.GetCombatant(enemy)!.Death();
        game.Pass(5);
        var panel = game.Find("panelWin").Child("panel")!.Get<RectLayout>()!;
        // The point lies one unit above his position, so that his body is measured and not the
        // ground under his feet.
        var hero = Camera.Main!.WorldToScreen(Proofs.Duel.Hero.SpawnedObject!.Transform.Position + Vector3.UnitY);
        // The panel's edges are converted from its own coordinates to the ones in which the hero's
        // screen position is given; the screen is 1280 wide.
        var (left, right) = (panel.Transform.PointToWorld(new(panel.Rect.X, 0, 0)).X, panel.Transform.PointToWorld(new(panel.Rect.XMax, 0, 0)).X);
        Assert.InRange(left, 0, right);
        Assert.InRange(right, left, 1280);
        Assert.True(hero.X < left || hero.X > right, $"The result, from {left} to {right}, covers the swordsman at {hero.X}.");
        // Without this check, a hero outside the picture would also count as not covered.
        Assert.InRange(hero.X, 0, 1280);
    }

    [Fact]
    public void AVictoryDoesNotUndoTheProgressOfASecondWindow()
    {
        using var game = new Played("level1");
        // The inner world shares the data folder, as a second window would, and is closed before
        // the duel is won. Winning level1 alone would open stage 2, so writing that number without
        // regard to the stored one would lose the 4.
        using (World.Create(new WorldSettings { DataFolder = DataFolder.FullPath }))
            Preferences.SetInt("levelPassed", 4);
        game.Pass(0.1f);
        game.Stage.gameWin(false);
        game.Pass(1.1f);
        game.Restart("LevelMenu");
        Assert.Equal(4, GameData.instance.levelPassed);
    }

    [Fact]
    public void ALostStageCanBeTriedAgainAndIsNotCleared()
    {
        using var game = new Played("level2");
        game.Stage.gameFailed();
        // The first result counts: a victory reported after the defeat is ignored.
        game.Stage.gameWin(false);
        game.Pass(2.2f);
        Assert.Equal(("Defeat", false), (game.Text("failTitle"), GameData.instance.isWin));
        Assert.Equal("btnRetry", EventSystem.Current.Selected!.Name);
        Assert.Contains("Dojo", game.Text("reason"));

        // The scene has the same name after a retry, so only the death of the old stage object
        // proves that it was loaded anew.
        var old = game.Stage;
        game.Click("Stage UI/panelFail/panel/btnRetry");
        game.Pass(1.2f);
        Assert.Equal(("level2", false, false), (Scenes.Active.Name, old.IsAlive(), GameData.instance.isFail));
        // The advice about the dojo is shown only once, and the player has read it by now.
        game.Stage.gameFailed();
        game.Pass(2);
        Assert.DoesNotContain("Dojo", game.Text("reason"));
    }

    [Fact]
    public void APanelTakesMoneyOnlyOnceAndOnlyIfThePlayerHasEnough()
    {
        using var game = new Played("level1", () => Preferences.SetInt("coin", 30));
        Tip();
        var yes = game.Find("PanelAskTip").Child("panel/btnYes")!;
        game.Find("PanelAskTip").Get<PanelAskTip>()!.OnClick(yes);
        // The second click comes before any time passes. One tip costs 20, so 30 coins become 10;
        // a second payment would show here.
        game.Find("PanelAskTip").Get<PanelAskTip>()!.OnClick(yes);
        game.Pass(2.2f);
        // txtCoin shows what this duel has earned, not the player's purse, and therefore stays at
        // 0.
        Assert.Equal((10, 10, "0"), (GameData.instance.coin, Preferences.GetInt("coin"), game.Text("txtCoin")));
        Assert.Equal((true, 0), (game.Find("PanelDisplayTip").Active, Clock.Scale));
        game.Find("PanelDisplayTip").Get<PanelDisplayTip>()!.close();
        game.Pass(1.2f);
        Assert.Equal((false, 1), (game.Find("PanelDisplayTip").Active, Clock.Scale));

        // The player can read a tip again without paying a second time, even with too few coins for another one.
        Tip();
        game.Pass(1.2f);
        Assert.Equal((true, 10), (game.Find("PanelDisplayTip").Active, GameData.instance.coin));
        game.Find("PanelDisplayTip").Get<PanelDisplayTip>()!.close();
        game.Pass(1.2f);

        // The 10 coins left are too few for a skip, so the other panel opens.
        game.Stage.buttonHandler(World.Current.Add("btnSkip"));
        game.Pass(1.2f);
        Assert.Equal((true, false), (game.Find("PanelNotEnough").Active, game.Find("PanelAskSkip").Active));
        // Confirming the skip directly, although its panel is closed, must not take coins either.
        game.Find("PanelAskSkip").Get<PanelAskSkip>()!.OnClick(yes);
        Assert.Equal(10, GameData.instance.coin);

        // The object is made only to carry the button's name to the handler.
        void Tip() => game.Stage.buttonHandler(World.Current.Add("btnTip"));
    }

    /// <summary>
    /// While the player draws a stroke, the pointer can move over the buttons of the pause panel. It must
    /// not select them, or Enter could leave the duel.
    /// </summary>
    [Fact]
    public void AStrokeThatIsStillDrawnWhenTheFightPausesSelectsNoButton()
    {
        using var game = new Played("level1");
        World.Current.Move(new(400, 300));
        World.Current.PressMouse(0);
        game.Pass(0.1f);
        game.Press(Key.P);
        // The button pressed before the pause is still held, so the sweep must leave the first
        // selection alone.
        Sweep();
        Assert.Equal("btnPauseClose", EventSystem.Current.Selected!.Name);

        World.Current.ReleaseMouse(0);
        game.Pass(0.1f);
        // The same sweep after the release does select the button. This proves that the first one
        // really crossed it.
        Sweep();
        Assert.Equal("btnLevel", EventSystem.Current.Selected!.Name);

        void Sweep()
        {
            var leave = game.Find("btnPauseClose").Transform.Parent!.WorldObject.Child("btnLevel")!.Get<RectLayout>()!;
            for (var i = 0; i < 20; i++)
            {
                // The middle is worked out again in every pass, so the pointer follows the panel
                // if it moves. Adding 0 to 4 to X makes the pointer move in every step.
                var middle = leave.Transform.PointToWorld(new(leave.Rect.Center, 0));
                World.Current.Move(new(middle.X + i % 5, middle.Y));
                World.Current.Step(0.05f);
            }
        }
    }

    [Fact]
    public void APauseStopsTheStageAndItsClockUntilItIsOver()
    {
        using var game = new Played("level1");
        var before = game.Stage.timeCount;
        game.Press(Key.P);
        game.Pass(3);
        // A click beside the panel changes nothing.
        World.Current.Touch(0, new(5, 5));
        game.Pass(0.1f);
        World.Current.Lift(0);
        game.Pass(0.1f);
        Assert.Equal((before, 0, "btnPauseClose"), (game.Stage.timeCount, Clock.Scale, EventSystem.Current.Selected!.Name));
        // The names are sorted, so the order in which the keys reach the buttons doesn't matter.
        Assert.Equal(["btnLevel", "btnPauseClose", "btnRetry"], game.ReachedByKeys().Order());

        EventSystem.Current.Selected = game.Find("btnPauseClose");
        game.Press(Key.Return);
        // The clock goes on where it stopped: 1.1 seconds add a single second, and nothing is
        // added for the pause.
        game.Pass(1.1f);
        Assert.Equal((before + 1, 1, null), (game.Stage.timeCount, Clock.Scale, EventSystem.Current.Selected));
        foreach (var key in new[] { Key.P, Key.Escape })
        {
            // P opens the pause in both rounds; then P closes it in the first round and Escape in
            // the second.
            game.Press(Key.P);
            Assert.Equal(0, Clock.Scale);
            game.Press(key);
            Assert.Equal((1, "level1"), (Clock.Scale, Scenes.Active.Name));
        }
        // The gamepad's "Cancel" button also continues the fight, but never leaves it.
        game.Press(Key.P);
        // The first press closes the pause. The second one comes during the fight and must neither
        // pause nor leave it.
        for (var press = 0; press < 2; press++)
        {
            World.Current.Press("Cancel");
            game.Pass(0.1f);
            World.Current.Release("Cancel");
            game.Pass(0.1f);
            Assert.Equal((1, "level1"), (Clock.Scale, Scenes.Active.Name));
        }
        // During a fight, the keys move the swordsman instead of the selection.
        Assert.False(EventSystem.Current.Navigates);
    }

    [Fact]
    public void PausingAgainWhileLeavingDoesNotStopTheNextScene()
    {
        using var game = new Played("level1");
        game.Press(Key.P);
        game.Pass(1);
        EventSystem.Current.Selected = game.Find("Stage UI/Pause/panel/btnLevel");
        game.Press(Key.Return);
        // After 0.2 seconds the change of scene is still under way. If P could pause now, the menu
        // would start with its time stopped.
        game.Pass(0.2f);
        game.Press(Key.P);
        game.Pass(2);
        Assert.Equal(("LevelMenu", 1, false), (Scenes.Active.Name, Clock.Scale, Tarv.Game.Paused));
    }

    /// <summary>Returns the names of the duels that the player can choose in the list.</summary>
    internal static string[] Open() => [.. World.Current.FindAll<StageCard>().Select(card => card.Name)
        .Where(name => name.StartsWith("level", StringComparison.Ordinal) && char.IsDigit(name[^1]))];

    /// <summary>
    /// A star that was not earned keeps its object and only has its image disabled, so the enabled
    /// images are counted.
    /// </summary>
    private static int Stars() => Enumerable.Range(1, 3).Count(i => World.Current.Find($"star{i}")!.Get<CanvasImage>()!.Enabled);

    /// <summary>
    /// Replaces both gains rather than adding to them. The score of a victory is made up of the
    /// two.
    /// </summary>
    private static void Gain(float exp, float money)
    {
        Tarv.Game.Variables.Set("StackedExp", exp);
        Tarv.Game.Variables.Set("StackedMoney", money);
    }
}
