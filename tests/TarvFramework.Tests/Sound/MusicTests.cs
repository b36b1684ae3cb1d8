/*
 * Checks how music channels play, fade, loop, store and save clips, and how menus with their own
 * music give the channel back. A test starts a world, gives orders to channel 0 (one test uses
 * channel 2), lets time pass through Run, and then reads the clip's ID, its position or the
 * volumes of the sources. Channel and Volumes read static state of the framework, so a world must
 * have been started first. The menu tests begin with Play, which leaves "Road" one second in, and
 * expect it back once the menus are gone.
 */
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class MusicTests
{
    private static World Start()
    {
        // The two clips get the IDs 0 and 1 but no audio here. A test that needs audio takes a
        // clip from Clip or fills one in.
        var world = World.Create();
        new ProjectBuilder().With<MusicClipsSettings>(section => section.data = [new("A"), new("B")]).Start(world);
        return world;
    }

    /// <summary>
    /// With 1000 samples per second, a sample lasts a millisecond: 3 seconds make 3000 samples, and
    /// a checkPCM of 2000 is reached after 2 seconds.
    /// </summary>
    private static MusicClip Clip(int id, float seconds, params MusicClipLoop[] loops) =>
        new() { RealID = id, clip = new(new float[(int)(seconds * 1000)], 1, 1000), clipLoop = loops };

    private static MusicChannel Channel => Tarv.Music[0];

    /// <summary>
    /// Gives one number per source of channel 0. A stopped source counts as -1, which keeps it
    /// apart from one that plays at volume 0.
    /// </summary>
    private static float[] Volumes => [.. Tarv.Core.RootObject!.AllInChildren<SoundSource>()
        .Where(source => source.WorldObject.Name == "Channel 0").Select(source => source.IsPlaying ? source.Volume : -1)];

    private static void Run(World world, float seconds) => world.Pass(seconds, frame: 0.01f);

    [Fact]
    public void LoopPointsAlternateEvenWhileTimeStandsStill()
    {
        using var world = Start();
        Clock.Scale = 0;
        // The two loops take turns. After 1.2 s the first has jumped from 1 to 0.5, giving 0.7.
        // Another 1.5 s passes 1 without a jump, then goes from 2 to 0.1, giving 0.3. One more
        // second uses the first loop again, giving 0.8.
        Channel.Play(Clip(0, 3, new() { checkTime = 1, setTime = 0.5f }, new() { usePCM = true, checkPCM = 2000, setPCM = 100 }));
        Run(world, 1.2f);
        Assert.Equal(0.7f, Channel.GetCurrentTime(), 0.05f);
        Run(world, 1.5f);
        Assert.Equal(0.3f, Channel.GetCurrentTime(), 0.06f);
        Run(world, 1);
        Assert.Equal(0.8f, Channel.GetCurrentTime(), 0.08f);
    }

    [Fact]
    public void OneClipFadesIntoTheNext()
    {
        using var world = Start();
        Channel.Play(Clip(0, 10));
        Channel.FadeTo(Clip(1, 10), 1, EaseType.Linear);
        Run(world, 0.25f);
        Assert.Equal(0.75f, Volumes[0], 0.03f);
        Assert.Equal(0.25f, Volumes[1], 0.03f);
        // The volume changes in the middle of the fade. When the fade is over, the new clip must
        // end at 0.5 instead of 1, and the old source must have stopped.
        Channel.Volume = 0.5f;
        Run(world, 1);
        Assert.Equal([-1, 0.5f], Volumes);
        Channel.FadeOut(0, EaseType.Linear);
        Run(world, 0.02f);
        // The ID of the last clip stays readable after the music has stopped.
        Assert.Equal((false, 1), (Channel.IsPlaying(), Channel.GetCurrentID()));
    }

    [Fact]
    public void PlayingMusicContinuesAndFadingMusicStartsAgain()
    {
        using var world = Start();
        Channel.Play(Clip(0, 10));
        Run(world, 1);
        // This is a new object with the same ID, so the channel must recognise the music by its ID
        // to let it go on at 1 second.
        Channel.Play(Clip(0, 10));
        Assert.Equal(1, Channel.GetCurrentTime(), 0.05f);
        Channel.FadeOut(2, EaseType.Linear);
        Channel.Play(Clip(0, 10));
        Assert.Equal(0, Channel.GetCurrentTime(), 0.05f);
    }

    [Fact]
    public void InterruptedMusicContinuesWhereItWas()
    {
        using var world = Start();
        Channel.Play(Clip(0, 10));
        Run(world, 2);
        // The 7 is the key under which PlayMusicStored finds the clip and its position of 2
        // seconds again.
        Channel.StoreCurrent(7);
        Channel.Play(Clip(1, 10));
        Run(world, 1);
        new PlayMusicStored(0, 7).Play();
        Assert.Equal(0, Channel.GetCurrentID());
        Assert.Equal(2, Channel.GetCurrentTime(), 0.05f);
        // Nothing was stored under 8. Playing it ends the current music instead of leaving it on.
        new PlayMusicStored(0, 8).Play();
        Assert.False(Tarv.Music.IsPlaying());
    }

    [Fact]
    public void ASavedClipContinuesWhereItWasAndStillLoops()
    {
        using var world = Start();
        // This clip comes from the project, because a save only holds an ID by which loading has
        // to find the clip again.
        var clip = Tarv.MusicClips.Get(1);
        (clip.clip, clip.clipLoop) = (new(new float[5000], 1, 1000), [new() { checkTime = 3, setTime = 1 }]);
        Channel.Play(Clip(0, 10));
        Channel.FadeTo(clip, 0.5f, EaseType.Linear);
        Run(world, 2);
        var data = Tarv.Music.SaveGame();
        Tarv.Music.Stop();
        Tarv.Music.LoadGame(data);
        Assert.Equal(2, Channel.GetCurrentTime(), 0.05f);
        // Frozen game time must not hold up the music: from 2 s it reaches 3 after one second,
        // jumps to 1, and stands at 1.5 after the remaining half.
        Tarv.Game.FreezeTime(true);
        Run(world, 1.5f);
        Assert.Equal(1.5f, Channel.GetCurrentTime(), 0.06f);
    }

    [Fact]
    public void OnlyPlayingMusicIsSaved()
    {
        using var world = Start();
        Tarv.Music[2].Play(Clip(1, 10));
        Tarv.Music[2].Volume = 0.3f;
        var data = Tarv.Music.SaveGame();
        Assert.Null(data.GetFile("0"));
        Assert.Equal((1, 0.3f), (data.GetFile("2")!.Get("id", -1), data.GetFile("2")!.Get("volume", 0f)));
        // Without this change, the last check would also pass if loading ignored the volume.
        Tarv.Music[2].Volume = 1;
        Tarv.Music.LoadGame(data);
        Assert.Equal((1, 0.3f), (Tarv.Music[2].GetCurrentID(), Tarv.Music[2].Volume));
    }

    /// <summary>
    /// Both menus get the same numbers for playStored, so the tests cover menus that do not keep
    /// their stored music apart.
    /// </summary>
    private static MenuScreen Loud(string name, int clip, bool singleScreen) => new(name)
    {
        singleScreen = singleScreen, ownMusic = true, playMusic = new() { type = MusicPlayType.FadeTo, id = clip },
        playStored = new(0, 1) { type = MusicPlaySimpleType.FadeTo },
    };

    /// <summary>Plays the music "Road" for a second, in a game with two menus that have their own music.</summary>
    private static World Play(bool singleScreens)
    {
        var world = World.Create();
        new ProjectBuilder()
            .With<MusicClipsSettings>(section => section.data = [new("Road"), new("Bag"), new("Map")])
            .With<MenuScreensSettings>(section => section.data = [Loud("Bag", 1, singleScreens), Loud("Map", 2, singleScreens)]).Start(world);
        // 50 seconds are longer than any of the menu tests runs, so no clip ends by itself and
        // spoils a check of IsPlaying.
        foreach (var clip in Tarv.MusicClips.data)
            clip.clip = new(new float[50_000], 1, 1000);
        Tarv.Game.Running = true;
        Channel.Play(0);
        Run(world, 1);
        return world;
    }

    /// <summary>
    /// If <paramref name="makesRoom"/> is true, the first menu closes while the second one is open. Otherwise the first menu stays open.
    /// </summary>
    [Theory]
    [InlineData(true, 3)]
    [InlineData(true, 0.2f)]
    [InlineData(false, 3)]
    public void TheMusicBeforeTwoMenusContinuesAfterThemAndIsSavedMeanwhile(bool makesRoom, float stay)
    {
        using var world = Play(makesRoom);
        var (bag, map) = (Tarv.MenuScreens.Get(0), Tarv.MenuScreens.Get(1));
        bag.Show();
        Run(world, stay);
        if (makesRoom)
            bag.Close(new MenuScreenItem { type = MenuItemType.MenuScreen, screenID = 1 });
        else
            map.Show();
        Run(world, stay);
        Assert.Equal(2, Channel.GetCurrentID());
        // While the map's music (2) is heard, the save must hold "Road" at the second where the
        // first menu interrupted it.
        var saved = Tarv.Music.SaveGame().GetFile("0")!;
        Assert.Equal(0, saved.Get("id", -1));
        Assert.Equal(1, saved.Get("time", -1f), 0.1f);
        map.Close();
        Run(world, stay);
        Assert.Equal(1, Channel.GetCurrentID());
        bag.Close();
        Run(world, 3);
        Assert.Equal((0, true), (Channel.GetCurrentID(), Channel.IsPlaying()));
        // Exactly one source may still play, at full volume. A source left over from a fade would
        // add a second number.
        Assert.Equal([1], Volumes.Where(static volume => volume >= 0));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheMusicOfAMenuDoesNotReturnWhenAllMenusHaveClosed(bool callerClosesFirst)
    {
        using var world = Play(singleScreens: false);
        var (bag, map) = (Tarv.MenuScreens.Get(0), Tarv.MenuScreens.Get(1));
        // If the caller has closed first, it opens again as soon as the other menu closes.
        bag.Show();
        Run(world, 2);
        map.Show(bag);
        Run(world, 2);
        if (callerClosesFirst)
            bag.Close();
        Run(world, 2);
        map.Close();
        Run(world, 2);
        // The second round starts with the bag closed by the first. Menu music that was stored by
        // mistake would come back here in place of "Road".
        for (var i = 0; i < 2; i++)
        {
            bag.Show();
            Run(world, 2);
            bag.Close();
            Run(world, 2);
            Assert.Equal((0, true), (Channel.GetCurrentID(), Channel.IsPlaying()));
        }
    }

    /// <summary>The map was called from the bag, so the bag opens again when the map closes. But here the player has already opened it again.</summary>
    [Fact]
    public void TheMusicOfAMenuEndsEvenIfItsCallerClosesAtTheSameTime()
    {
        using var world = Play(singleScreens: false);
        var (bag, map) = (Tarv.MenuScreens.Get(0), Tarv.MenuScreens.Get(1));
        map.Show(bag);
        Run(world, 2);
        bag.Show();
        Run(world, 2);
        // No time passes between the two calls, so both menus close in the same moment. The bag is
        // closed once more below because the map's end opens it again.
        bag.Close();
        map.Close();
        Run(world, 2);
        bag.Close();
        Run(world, 2);
        Assert.Equal((0, true), (Channel.GetCurrentID(), Channel.IsPlaying()));
    }

    /// <summary>
    /// The map was called from the bag, which opens again when the map has closed. But in that moment, an event closes all menus. Later, the
    /// player opens the bag in a place with other music.
    /// </summary>
    [Fact]
    public void NoOldMusicReturnsAfterAMenuThatCouldNotOpenAgain()
    {
        using var world = Play(singleScreens: false);
        var (bag, map) = (Tarv.MenuScreens.Get(0), Tarv.MenuScreens.Get(1));
        Loud("Chest", 1, singleScreen: false).Show();
        Run(world, 2);
        map.Show(bag);
        Run(world, 2);
        map.Close();
        // This comes before any time has passed since the map closed, so the bag is still waiting
        // to open again.
        Tarv.Menu.CloseAll(clear: true);
        Run(world, 2);
        Assert.Equal((0, true), (Channel.GetCurrentID(), Channel.IsPlaying()));
        // From here on "Road" is out of date. If the closing bag brought back ID 0, something
        // stored earlier would have survived.
        Channel.Play(2);
        bag.Show();
        Run(world, 2);
        bag.Close();
        Run(world, 2);
        Assert.Equal((2, true), (Channel.GetCurrentID(), Channel.IsPlaying()));
    }
}
