using System;
using System.Collections.Generic;
using Halden;

/// <summary>Knows the player's progress and plays sounds by name, through the object "music" that outlives the scenes.</summary>
public sealed partial class GameManager
{
    private static readonly PerWorld<GameManager> single = new();

    public WorldObject? music;

    /// <summary>Effects that were started and not stopped.</summary>
    public List<SoundSource> currentSFX = [];

    /// <summary>1 for an effect that was started, 0 for one that was stopped.</summary>
    public Dictionary<string, int> sfxdic = [];
    public SoundSource? cWalk;
    public SoundSource? bgMusic;
    public string musicName = "";

    /// <summary>The frame in which an effect was last started.</summary>
    internal int LastEffect { get; private set; } = -1;

    private static GameData Data => GameData.getInstance();

    public static GameManager getInstance()
    {
        if (single.Value is { } manager)
            return manager;
        // Registered first: what the start calls may ask for it.
        single.Value = manager = new GameManager();
        manager.init();
        return manager;
    }

    /// <summary>Reads the stored progress and switches.</summary>
    public void init()
    {
        Data.resetData();
        showBanner();
        music = World.Current.Find("music");
        Data.bestScore = StoredTotal();
        Data.levelPassed = Preferences.GetInt("levelPassed");
        EngineLog.Message($"current passed level = {Data.levelPassed}");
        Data.lvStar.Clear();
        for (var stage = 0; stage <= GameData.totalLevel; stage++)
            Data.lvStar.Add(Preferences.GetInt($"levelStar_{stage}"));
        Data.isSoundOn = Preferences.GetInt("sound");
        Data.isSfxOn = Preferences.GetInt("sfx");
        EngineLog.Message($"soundstate:{Data.isSoundOn}sfxstate:{Data.isSfxOn}");
        initRanking();
    }

    // The title's switches write the sound's state themselves.
    public void toggleSound() { }

    public void setToggleState() { }

    internal static int StoredTotal()
    {
        var total = 0;
        for (var stage = 1; stage <= GameData.totalLevel; stage++)
            total += Preferences.GetInt($"levelScore_{stage}");
        return total;
    }

    /// <summary>Plays an effect once. Answers none when there is no such sound or effects are off.</summary>
    public SoundSource? playSfx(string str)
    {
        if (Player is not { } player)
            return null;
        var clip = Clip(str);
        if (Data.isSfxOn != 0 || player.PlayAudioClip(clip, false) is not { } source)
            return null;
        LastEffect = Clock.Frame;
        if (!isPlayingSfx(str))
        {
            currentSFX.Add(source);
            sfxdic[str] = 1;
            if (str == "walk")
                cWalk = source;
        }
        return source;
    }

    /// <summary>Plays music over and over in place of the last one.</summary>
    /// <param name="isforce">Begins anew even if it is playing.</param>
    public void playMusic(string str, bool isforce)
    {
        if (!isforce && bgMusic.IsAlive() && musicName == str || Player is not { } player)
            return;
        var clip = Clip(str);
        if (Data.isSoundOn != 0)
            return;
        if (bgMusic.IsAlive())
            bgMusic.Stop();
        var source = player.PlayAudioClip(clip, true);
        if (str.StartsWith("bg", StringComparison.Ordinal))
            (bgMusic, musicName) = (source, str);
    }

    public void stopBGMusic()
    {
        if (bgMusic.IsAlive())
            bgMusic.Stop();
        musicName = "";
    }

    public void stopAllSFX()
    {
        foreach (var source in currentSFX)
            if (source.IsAlive())
                source.Stop();
        currentSFX.Clear();
        sfxdic.Clear();
    }

    /// <summary>Stops the first sound of that name; without a name the first of all.</summary>
    public void stopMusic(string musicName)
    {
        if (!music.IsAlive())
            return;
        var source = music.AllInChildren<SoundSource>().Find(source => musicName == "" || source.Clip?.Name == musicName);
        source?.Stop();
        if (musicName == "" || !sfxdic.ContainsKey(musicName))
            return;
        sfxdic[musicName] = 0;
        if (musicName != "walk")
            return;
        if (cWalk.IsAlive())
            cWalk.Stop();
        cWalk = null;
    }

    /// <summary>True from an effect's start until it is stopped here, also when it has long ended by itself.</summary>
    public bool isPlayingSfx(string str) => sfxdic.GetValueOrDefault(str) == 1;

    [Living] private musicScript? Player => music.IsAlive() ? music.Get<musicScript>() : null;

    private static SoundClip? Clip(string name) => Assets.Resource<SoundClip>($"sound\\{name}");
}
