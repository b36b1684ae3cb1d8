using System;
using System.Linq;
using System.Threading;
using Xunit;

namespace Halden.Tests;

public class SoundTests
{
    private static SoundClip Tone(float seconds, float level = 0.5f) =>
        new(Enumerable.Repeat(level, (int)(seconds * Mixer.Rate)).ToArray(), 1, Mixer.Rate);

    [Theory]
    [InlineData(1, 1.9f, true)]
    [InlineData(1, 2.1f, false)]
    [InlineData(2, 0.9f, true)]
    [InlineData(2, 1.1f, false)]
    public void AClipPlaysItsLengthWithoutADeviceAndWhileTimeStandsStill(float pitch, float seconds, bool playing)
    {
        using var world = World.Create();
        Clock.Scale = 0;
        var source = world.Add().Add<SoundSource>();
        source.Clip = Tone(2);
        source.Pitch = pitch;
        source.Play();
        Assert.True(source.IsPlaying);
        for (var passed = 0f; passed < seconds - 0.001f; passed += 0.1f)
            world.Step(Math.Min(0.1f, seconds - passed));
        Assert.Equal(playing, source.IsPlaying);
    }

    [Fact]
    public void StoppingASourceEndsItsOneShotsToo()
    {
        using var world = World.Create();
        var source = world.Add().Add<SoundSource>();
        source.PlayOneShot(Tone(1));
        source.PlayOneShot(Tone(1));
        world.Step(0.1f);
        source.Stop();
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void ASourceOnTheRightIsHeardOnTheRightAndFadesWithDistance()
    {
        using var world = World.Create();
        var ears = world.Add().Add<Camera>();
        ears.WorldObject.Tag = "MainCamera";
        var source = world.Add().Add<SoundSource>();
        source.Clip = Tone(2);
        source.SpatialBlend = 1;
        source.RollOff = RollOff.Linear;
        (source.MinDistance, source.MaxDistance) = (0, 10);
        source.Transform.Position = new(5, 0, 0);
        source.Play();
        world.Step(0.01f);

        var buffer = new float[4800];
        world.Sound.Read(buffer);
        Assert.Equal(0.25f, buffer[^1], 2);
        Assert.InRange(buffer[^2], 0, 0.1f);
    }

    [Fact]
    public void ThePositionCanBeReadAndMovedWhilePlayingAndLoopsGoRound()
    {
        using var world = World.Create();
        var source = world.Add().Add<SoundSource>();
        source.Clip = Tone(2);
        source.Loop = true;
        source.Play();
        source.Time = 1.75f;
        world.Step(0.5f);
        Assert.Equal(0.25f, source.Time, 3);
        Assert.Equal(Mixer.Rate / 4, source.TimeSamples);
        Assert.True(source.IsPlaying);
    }

    [Fact]
    public void ALongPieceOfMusicBeginsAtOnceAndIsHeardToItsEnd()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ModelTests.Content });
        var source = world.Add().Add<SoundSource>();
        source.Clip = Assets.Resource<SoundClip>("sound/bgmusic");
        source.Play();
        Assert.True(IsHeard());
        source.Time = source.Clip!.Length - 3;
        Assert.True(IsHeard());

        // The device is silent until the place it was put to is decoded.
        bool IsHeard() => SpinWait.SpinUntil(() =>
        {
            var buffer = new float[960];
            world.Sound.Read(buffer);
            return buffer.Any(sample => sample != 0);
        }, 120_000);
    }

    [Fact]
    public void PlayingAPausedClipGoesOnWithIt()
    {
        using var world = World.Create();
        var source = world.Add().Add<SoundSource>();
        source.Clip = Tone(2);
        source.Play();
        world.Step(0.5f);
        source.Pause();
        world.Step(1);
        source.Play();
        Assert.Equal((true, 0.5f), (source.IsPlaying, source.Time));
        source.Play();
        Assert.Equal(0, source.Time);
    }
}
