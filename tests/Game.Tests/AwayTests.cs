/*
 * Plays scenes, takes the focus away from the game and checks what stops and what goes on. Each
 * test opens its scene through Played, calls LoseFocus on the current world, lets game time pass
 * and then reads the clock, the pause state or the fight. Scenes with fights, duels or lessons
 * have to stand still until the player gives input, while the town and the main menu run on. The
 * last two tests share Draw, which leaves a stroke unfinished.
 */
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>Tests what happens in the game while the player is in another window.</summary>
public class AwayTests
{
    [Theory]
    [InlineData("Turn Based Arena")]
    [InlineData("Active Time Arena")]
    [InlineData("Real Time Arena")]
    [InlineData("Phase Arena")]
    public void AFightInTheYardPausesWhileThePlayerIsAway(string ring)
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        // Puts the hero three units from the ring's centre along the Z axis, from where the fight
        // gets going.
        hero.SpawnedObject!.Transform.Position = yard.Find(ring).Transform.Position - 3 * Vector3.UnitZ;
        yard.Pass(3);
        // In the "Phase Arena", the fight begins only once the player has chosen a starting place.
        for (var i = 0; i < 10 && !Tarv.Battle.IsBattleRunning; i++, yard.Pass(1))
            yard.Press(Key.Return);
        World.Current.LoseFocus();
        yard.Pass(0.5f);
        // Read half a second after the focus is lost, so that the 45 seconds that follow must not
        // change it at all.
        var life = hero.Status[(int)StatusValueID.Health].GetValue();
        yard.Pass(45);
        Assert.Equal((true, life), (Tarv.Game.Paused, hero.Status[(int)StatusValueID.Health].GetValue()));
        // The mouse crosses the pause screen on its way between other windows. That must not select a button.
        for (var y = 700; y > 0; y -= 10, yard.Pass(0.05f))
            World.Current.Move(new(420, y), fromElsewhere: true);
        // One key press has to end the pause and leave the fight running.
        yard.Press(Key.Return);
        yard.Pass(0.5f);
        Assert.Equal((false, true), (Tarv.Game.Paused, Tarv.Battle.IsBattleRunning));
    }

    [Fact]
    public void SettingsOpenedDuringAFightKeepItPausedWithoutFocus()
    {
        using var yard = new Played("Yard");
        Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform.Position = yard.Find("Real Time Arena").Transform.Position - 3 * Vector3.UnitZ;
        yard.Pass(4);
        FightPause.Open();
        yard.Pass(0.5f);
        // Moves down one entry in the pause menu and confirms it, which opens the options.
        yard.Press(Key.Down);
        yard.Press(Key.Return);
        World.Current.LoseFocus();
        yard.Pass(1);
        Assert.Equal((MenuStatus.Opened, 0), (Tarv.MenuScreens.Get((int)MenuScreenID.Options).Status, Clock.Scale));
    }

    [Fact]
    public void PushingTheStickEndsThePlayersAbsence()
    {
        using var meadow = new Played("Meadow");
        World.Current.LoseFocus();
        // A deflection of 0.04 is too small to count as the player's return, whereas the full push
        // below ends the absence.
        World.Current.Push("Vertical", 0.04f);
        meadow.Pass(0.1f);
        Assert.True(Input.IsAway);
        World.Current.Push("Vertical", 1);
        meadow.Pass(0.1f);
        Assert.False(Input.IsAway);
    }

    [Fact]
    public void AFightThatBeginsDuringThePlayersAbsenceWaits()
    {
        using var meadow = new Played("Meadow");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        var hunter = MeadowTests.Find(CombatantID.Highwayman).SpawnedObject!.Transform;
        // Eight units ahead of the highwayman, the hero gets hunted although nobody is playing.
        hero.SpawnedObject!.Transform.Position = hunter.Position + 8 * hunter.Forward;
        World.Current.LoseFocus();
        meadow.Pass(45);
        // The fight has begun but is paused, and the health is still 100, so no blow has landed in
        // 45 seconds.
        Assert.Equal((true, true, 100), (Tarv.Battle.IsBattleRunning, Tarv.Game.Paused, hero.Status[(int)StatusValueID.Health].GetValue()));
    }

    [Theory]
    [InlineData("level1", Key.Return)]
    [InlineData("Dojo", Key.P)]
    public void ADuelAndALessonWaitUntilThePlayerGoesOn(string scene, Key goOn)
    {
        using var game = new Played(scene);
        World.Current.LoseFocus();
        game.Pass(1);
        Assert.Equal(0, Clock.Scale);
        // Once the player continues, time has to run again, and nothing may stop it a second time.
        game.Press(goOn);
        // A whole second passes before the check, so that a second pause would show.
        game.Pass(1);
        Assert.Equal(1, Clock.Scale);
    }

    [Theory]
    [InlineData("Town")]
    [InlineData("0 Main Menu")]
    public void TimeGoesOnInScenesWithoutFights(string scene)
    {
        using var game = new Played(scene);
        World.Current.LoseFocus();
        game.Pass(1);
        // The pause state is read only if the framework is initialized; otherwise the second value
        // is simply false.
        Assert.Equal((1, false), (Clock.Scale, Tarv.Initialized && Tarv.Game.Paused));
    }

    [Fact]
    public void AStrokeInterruptedByLosingTheFocusIsNoCutInADuel()
    {
        using var game = new Played("level1");
        var (hand, ended) = (World.Current.Find<SwipeAttack>()!, 0);
        Gestures.SwipeEnd += _ => ended++;
        Draw();
        // Makes sure that a stroke is under way, since the check after the loss of focus would
        // otherwise prove nothing.
        Assert.True(hand.AtkSwipingFlag);
        World.Current.LoseFocus();
        World.Current.Step(0.02f);
        Assert.Equal((false, 0), (hand.AtkSwipingFlag, ended));
    }

    /// <summary>
    /// Counts the strokes that the lesson judges. No code here calls KakeJudge directly: the
    /// component sits on the player's object, and the case with a lifted finger, which expects 1,
    /// shows that the call arrives there.
    /// </summary>
    private sealed class Ear : Script
    {
        public int Strokes;

        private void KakeJudge(float length) => Strokes++;
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void AStrokeInterruptedByLosingTheFocusIsNoCutInALesson(bool leaves, int strokes)
    {
        using var game = new Played("Dojo");
        var ear = World.Current.FindWithTag("Player")!.Add<Ear>();
        Draw();
        // Lifting the finger is the counterpart: the same stroke counts once if it ends normally
        // and not at all if the focus is lost.
        if (leaves)
            World.Current.LoseFocus();
        else
            World.Current.Lift(0);
        game.Pass(0.5f);
        Assert.Equal(strokes, ear.Strokes);
    }

    private static void Draw()
    {
        // Moves finger 0 from x = 600 to 660 in four touches, one per step of 0.02 seconds. The
        // finger stays down, so the caller decides how the stroke ends.
        for (var i = 0; i < 4; i++)
        {
            World.Current.Touch(0, new(600 + 20 * i, 400));
            World.Current.Step(0.02f);
        }
    }
}
