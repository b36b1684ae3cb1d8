using System;
using System.Collections.Generic;
using Halden;

/// <summary>Loads the player's progress, and plays sounds by name through the object "music", which stays when the scene changes.</summary>
public sealed partial class GameManager
{
    private static readonly PerWorld<GameManager> single = new();

    public WorldObject? music;

    /// <summary>
    /// The sound effects that <see cref="stopAllSFX"/> stops. If an effect starts again while it already counts
    /// as playing, the new sound isn't added to this list.
    /// </summary>
    public List<SoundSource> currentSFX = [];

    /// <summary>The state of each sound effect by its name: 1 if it has been started, 0 if it has been stopped.</summary>
    public Dictionary<string, int> sfxdic = [];
    public SoundSource? cWalk;
    public SoundSource? bgMusic;
    public string musicName = "";

    /// <summary>The number of the last frame in which a sound effect was started; −1 before the first one.</summary>
    internal int LastEffect { get; private set; } = -1;

    private static GameData Data => GameData.getInstance();

    public static GameManager getInstance()
    {
        if (single.Value is { } manager)
            return manager;
        // Stored before init, which calls methods that may ask for the instance.
        single.Value = manager = new GameManager();
        manager.init();
        return manager;
    }

    /// <summary>Loads the player's progress and sound settings, and signs him in to the ranking.</summary>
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

    // These methods do nothing, since the switches on the title screen store the sound settings themselves.
    public void toggleSound() { }

    public void setToggleState() { }

    internal static int StoredTotal()
    {
        var total = 0;
        for (var stage = 1; stage <= GameData.totalLevel; stage++)
            total += Preferences.GetInt($"levelScore_{stage}");
        return total;
    }

    /// <summary>Plays a sound effect once. Returns null if there is no such sound, or if sound effects are off.</summary>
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

    /// <summary>Plays music in a loop, and stops the previous piece. Does nothing if the music is off.</summary>
    /// <param name="isforce">Whether to start from the beginning even if that music is playing already.</param>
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

    /// <summary>
    /// Stops the first sound source that plays the given sound. If the name is empty, stops the first source, whatever it plays.
    /// </summary>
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

    /// <summary>
    /// Returns whether this class has started the sound effect and hasn't stopped it since. Stays true after the sound has ended by itself.
    /// </summary>
    public bool isPlayingSfx(string str) => sfxdic.GetValueOrDefault(str) == 1;

    [Living] private musicScript? Player => music.IsAlive() ? music.Get<musicScript>() : null;

    private static SoundClip? Clip(string name) => Assets.Resource<SoundClip>($"sound\\{name}");
}
