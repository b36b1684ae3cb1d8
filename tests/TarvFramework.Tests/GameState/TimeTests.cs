/*
 * Checks how Tarv.Game handles time: freezing, speed, pausing, its clock and its text form, and
 * also its volume options. Speed is compared with the engine's Clock.Scale, which the game changes
 * too. Each test disposes of its own world, because this state is reached through static members.
 */
using System.IO;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class TimeTests
{
    private static World Start()
    {
        var world = World.Create();
        new ProjectBuilder().Start(world);
        return world;
    }

    [Fact]
    public void AFrozenGameStandsStillWhileItsClockContinues()
    {
        using var world = Start();
        Clock.Scale = 0.5f;
        Tarv.Game.FreezeTime(true);
        Tarv.Game.FreezeTime(true);
        // Freezes are counted: after two, a single release leaves the game frozen.
        Tarv.Game.FreezeTime(false);
        world.Step(1);
        Assert.Equal((0, 0, 0), (Clock.Scale, Tarv.Game.TimeScale, Tarv.Game.DeltaTime));
        // The clock gains the full second of the step although the scale is 0.
        Assert.Equal(1, Tarv.Game.GameTime, 3);
        Tarv.Game.FreezeTime(false);
        // The last release restores the 0.5 that was set directly on the engine's clock. The
        // game's own scale never included it and returns to 1.
        Assert.Equal((0.5f, 1), (Clock.Scale, Tarv.Game.TimeScale));
    }

    [Fact]
    public void SpeedChangesEndWithTheirGame()
    {
        using var world = Start();
        Tarv.Game.TimeScale = Tarv.Game.HaldenTimeScale = 0.5f;
        Tarv.Game.FreezeTime(true);
        Tarv.Clear(control: false, initVariables: false);
        Assert.Equal((1, 1), (Clock.Scale, Tarv.Game.TimeScale));
        // Clear has already dropped the freeze and the speed change, so undoing them again must
        // not alter the scale.
        Tarv.Game.FreezeTime(false);
        Tarv.Game.ResetHaldenTimeScale();
        Assert.Equal(1, Clock.Scale);
        Clock.Scale = 0;
        Tarv.Clear(control: false, initVariables: false);
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void EachChangeOfSpeedIsUndoneOnce()
    {
        using var world = Start();
        Tarv.Game.TimeScale = 0.5f;
        // Repeating the current value adds nothing to undo. The changes are 1 to 0.5 and 0.5 to 0,
        // as -2 is limited to 0; two resets lead back to 1 and the third has no effect.
        Tarv.Game.TimeScale = 0.5f;
        Tarv.Game.TimeScale = -2;
        Assert.Equal(0, Tarv.Game.TimeScale);
        Tarv.Game.ResetTimeScale();
        Assert.Equal(0.5f, Tarv.Game.TimeScale);
        Tarv.Game.ResetTimeScale();
        Tarv.Game.ResetTimeScale();
        Assert.Equal(1, Tarv.Game.TimeScale);
    }

    [Fact]
    public void APauseTakesControlOnceAndANewGameReturnsIt()
    {
        using var world = Start();
        Tarv.Game.PauseGame(pause: true);
        Tarv.Game.PauseGame(pause: true, setPauseTime: true);
        Tarv.Game.PauseGame(pause: false);
        // One release after two pauses is not enough, but Clear then ends the pause and gives
        // control back at once.
        Assert.True(Tarv.Game.Paused && Tarv.Game.TimePaused && Tarv.Control.Blocked);
        Tarv.Game.Clear(false);
        Assert.False(Tarv.Game.Paused || Tarv.Game.TimePaused || Tarv.Control.Blocked);
    }

    /// <summary>
    /// 3725.5 seconds are 1 hour, 2 minutes and 5.5 seconds: the fraction is cut off, and hours are
    /// not padded.
    /// </summary>
    [Theory]
    [InlineData(0, "0:00:00")]
    [InlineData(59, "0:00:59")]
    [InlineData(3725.5f, "1:02:05")]
    [InlineData(36000, "10:00:00")]
    public void TimeIsWrittenAsHoursMinutesAndSeconds(float seconds, string text)
    {
        using var world = Start();
        Assert.Equal(text, Tarv.Game.GetTimeString(seconds));
    }

    [Fact]
    public void TheClockStaysPreciseAfterDaysOfPlay()
    {
        using var world = Start();
        Tarv.Game.GameTime = 200_000;
        // Near 200,000 a float can only move in steps of 1/64. A frame of 1/144 is less than half
        // of that, so a clock that added frames to a float would stand still.
        world.Pass(2, frame: 1f / 144);
        Assert.Equal(200_002, Tarv.Game.GameTime, 0.1f);
    }

    [Fact]
    public void VolumesAreScaledByTheGlobalOneAndStoredLikeOtherOptions()
    {
        var settings = new WorldSettings { DataFolder = Directory.CreateTempSubdirectory().FullName };
        // Both runs share a data folder. The first finds the defaults, and the second finds what
        // the first one set.
        for (var run = 0; run < 2; run++)
        {
            using var world = World.Create(settings);
            new ProjectBuilder().With<SaveGameMenuSettings>(section => section.storeOptionMusicVolume = true).Start(world);
            // The second run reads 0.5 and not 0.25, so the music's own volume was stored, without
            // the global factor.
            Assert.Equal(run == 0 ? 1 : 0.5f, Tarv.Game.MusicVolume);
            Assert.Equal(run == 0 ? (1, 100) : (3, 50), (Tarv.Game.TextSpeed, Tarv.Game.RandomBattleChance));
            (Tarv.Game.TextSpeed, Tarv.Game.RandomBattleChance) = (3, 50);
            Tarv.Game.MusicVolume = 0.5f;
            Tarv.Game.GlobalVolume = 0.5f;
            Assert.Equal((0.25f, 0.5f, 0.5f), (Tarv.Game.MusicVolume, Tarv.Game.OwnMusicVolume, Tarv.Game.SoundVolume));
        }
        Directory.Delete(settings.DataFolder!, true);
    }
}
