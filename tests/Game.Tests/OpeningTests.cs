/*
 * Plays the beginnings of duels in the game's real scenes and checks when the player is held back,
 * when control returns and when the hint is visible. Each test opens a stage through Played, whose
 * constructor has already let 1.2 seconds pass, so the waits here count from then. Keys and time
 * go in through Played, and the results are read from the static Tarv and Scenes and from objects
 * found by name.
 */
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

public class OpeningTests
{
    [Fact]
    public void TheRoninSpeaksInFrontOfTheGateAndThenTheSwordsmanIsFree()
    {
        using var game = new Played("level1");
        Assert.Equal((true, true), (Tarv.Control.Blocked, Tarv.Control.InEvent));
        game.Pass(1.8f);
        Assert.NotNull(Tarv.GUI.Focus);
        Assert.True(Vector3.Distance(Camera.Main!.Transform.Position, game.Find("Ronin").Transform.Position) < 3);

        // The ronin's message stays until the player closes it.
        game.Pass(5);
        Assert.True(Tarv.Control.Blocked);
        game.Press(Key.Return);
        game.Pass(0.5f);
        // Closing the message doesn't end the event at once: the controls are still blocked half a
        // second later, and must be free after 3 more seconds. Meanwhile the camera moves from
        // less than 3 units from the ronin to more than 4.
        Assert.True(Tarv.Control.Blocked);
        game.Pass(3);
        Assert.Equal((false, false, false), (Tarv.Control.Blocked, Tarv.Control.CameraBlocked, Tarv.Control.InEvent));
        Assert.Null(Tarv.GUI.Focus);
        Assert.True(Vector3.Distance(Camera.Main!.Transform.Position, game.Find("Ronin").Transform.Position) > 4);

        // On a second visit in the same game, the controls must be free after 1 second. On the
        // first they were still blocked after 1.2.
        Scenes.Load("level1");
        game.Pass(1);
        Assert.False(Tarv.Control.Blocked);
    }

    [Fact]
    public void TheGiantShowsHisSwordAndTheSwordsmanHowToMeetIt()
    {
        using var game = new Played("level3");
        var (hero, giant) = (game.Find("Swordsman"), game.Find("Giant").Get<StateAnimator>()!);
        var place = hero.Transform.Position;
        // Waits at most 200 frames, which is 10 seconds. Running out of time fails only at the
        // check of the state below.
        for (var i = 0; i < 200 && !giant.IsInState("Blow"); i++)
            game.Pass(0.05f);
        game.Pass(1);
        Assert.True(giant.IsInState("Blow"));
        // The swordsman has moved about one unit although the test has pressed no key.
        Assert.InRange(Vector3.Distance(place, hero.Transform.Position), 0.8f, 1.3f);
        for (var i = 0; i < 200 && Tarv.Control.Blocked; i++)
            game.Pass(0.05f);
        Assert.Equal((false, 100), (Tarv.Control.Blocked, ComponentHelper.GetCombatant(hero)!.Status[(int)Content.StatusValueID.Health].GetValue()));
    }

    /// <summary>The master and the ronin used to hit new players while they read how to meet their blows.</summary>
    [Theory]
    [InlineData("level1")]
    [InlineData("level2")]
    [InlineData("level4")]
    public void TheFirstBlowWaitsWhileThePlayerReadsTheHint(string stage)
    {
        using var game = new Played(stage);
        if (stage == "level1")
        {
            // Only the ronin waits until the player has closed his words.
            game.Pass(6);
            game.Press(Key.Return);
        }
        for (var i = 0; i < 300 && Lesson() == null; i++)
            game.Pass(0.05f);
        var opponent = ComponentHelper.GetCombatant(World.Current.FindWithTag("Enemy"))!;
        // The 60 frames cover 3 seconds, and the effect is checked before each of them.
        for (var i = 0; i < 60; i++)
        {
            Assert.False(opponent.Status.IsEffectSet((int)Content.StatusEffectID.Committed));
            game.Pass(0.05f);
        }
        // Without a running fight and a visible lesson, the absence of a blow would prove nothing.
        Assert.True(opponent.Battle.InBattle && Lesson() != null);
    }

    [Fact]
    public void LeavingDuringTheConversationRestoresTheControls()
    {
        using var game = new Played("level1");
        game.Pass(1);
        game.Press(Key.Escape);
        game.Pass(1);
        Assert.Equal("LevelMenu", Scenes.Active.Name);
        Assert.Equal((false, false, false, null), (Tarv.Control.Blocked, Tarv.Control.CameraBlocked, Tarv.Control.InEvent, Tarv.GUI.Focus));
    }

    [Fact]
    public void TheLessonsHintIsHiddenDuringAPauseAndRemovedAfterTheDuel()
    {
        using var game = new Played("level1");
        game.Pass(6);
        game.Press(Key.Return);
        game.Pass(4);
        Assert.False(Lesson()!.hidden);
        game.Press(Key.P);
        game.Pass(0.3f);
        Assert.True(Lesson()!.hidden);
        // Leaves the pause, and then the duel.
        game.Press(Key.Escape);
        game.Press(Key.Escape);
        game.Pass(1);
        // Null means that the box is gone, not merely hidden.
        Assert.Equal(("LevelMenu", null), (Scenes.Active.Name, Lesson()));
    }

    [Fact]
    public void TheLessonsHintIsHiddenWhenTheResultAppears()
    {
        using var game = new Played("level1");
        game.Pass(6);
        game.Press(Key.Return);
        game.Pass(4);
        Assert.False(Lesson()!.hidden);
        game.Stage.gameWin(false);
        game.Pass(1.5f);
        // Here the box must still exist, because a null from Lesson would throw.
        Assert.True(Lesson()!.hidden);
    }

    /// <summary>
    /// Gives null if no box has this name and throws if several have it, so a hint that was opened
    /// twice fails the tests as well.
    /// </summary>
    private static GUIBox? Lesson() => Tarv.GUI.GetBoxes((int)Content.GUILayerID.Boxes).SingleOrDefault(static box => box.settings.name == "Duel hint");
}
