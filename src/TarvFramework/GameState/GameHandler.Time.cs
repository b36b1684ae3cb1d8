using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// Its clock, pauses, speeds and volumes. Who raises a pause or sets a scale must take it back: see Held.
public partial class GameHandler
{
    private readonly Stack<float> timeScaleStack = new();
    private readonly Stack<float> haldenTimeScaleStack = new();
    private int pauseGame;
    private int pauseTime;
    private int freezeCount;
    private float timeScale = 1;

    /// <summary>A pause takes the control of player and camera.</summary>
    private readonly Held pauseBlock = new(static on => Tarv.Control.SetBlockControl(on ? 1 : -1, true));

    // Each without the global volume.
    private float globalVolume = 1;
    private float musicVolume = 1;
    private float soundVolume = 1;
    private SimpleFader? fadeGlobalVolume;
    private SimpleFader? fadeMusicVolume;
    private SimpleFader? fadeSoundVolume;

    /// <summary>Seconds.</summary>
    public float GameTime { get; set; }

    public bool Paused => pauseGame > 0;

    /// <summary>Only the game's clock stands.</summary>
    public bool TimePaused => pauseTime > 0;

    /// <summary>The framework's speed: 0 while frozen. Writing puts a new one on top, until <see cref="ResetTimeScale"/>.</summary>
    public float TimeScale
    {
        get => freezeCount > 0 ? 0 : timeScale;
        set
        {
            if (value == timeScale)
                return;
            timeScaleStack.Push(timeScale);
            timeScale = Math.Max(0, value);
            Combatants.UpdateAnimations();
        }
    }

    public void ResetTimeScale()
    {
        if (!timeScaleStack.TryPop(out var scale) || scale == timeScale)
            return;
        timeScale = scale;
        Combatants.UpdateAnimations();
    }

    /// <summary>The same for the whole engine.</summary>
    public float HaldenTimeScale
    {
        get => Clock.Scale;
        set
        {
            if (value == Clock.Scale)
                return;
            haldenTimeScaleStack.Push(Clock.Scale);
            Clock.Scale = value;
        }
    }

    public void ResetHaldenTimeScale()
    {
        if (haldenTimeScaleStack.TryPop(out var scale))
            Clock.Scale = scale;
    }

    /// <summary>How many speeds wait below the present ones.</summary>
    internal int SpeedsSet => timeScaleStack.Count + haldenTimeScaleStack.Count;

    /// <summary>Seconds of the game in this frame.</summary>
    public float DeltaTime => Clock.Delta * TimeScale * Tarv.Difficulties.GetTimeFactor();

    public float DeltaMovementTime => Clock.Delta * TimeScale * Tarv.Difficulties.GetMovementFactor();

    public float DeltaBattleTime => Clock.Delta * TimeScale * Tarv.Difficulties.GetBattleFactor();

    public float AnimationFactor => TimeScale * Tarv.Difficulties.GetAnimationFactor();

    /// <summary>Scales stay on their stacks: who set one gives it back later.</summary>
    private void ClearTime()
    {
        (GameTime, pauseGame, pauseTime, timeScale, freezeCount) = (0, 0, 0, 1, 0);
        pauseBlock.GiveBack();
    }

    /// <summary>Time and fades go on in real seconds, whatever the speed of the game.</summary>
    public void Tick()
    {
        var time = Tarv.Core.GUITimeDelta;
        if (!TimePaused)
            GameTime += time;
        if (Fade(ref fadeGlobalVolume, ref globalVolume, time) | Fade(ref fadeMusicVolume, ref musicVolume, time))
            Tarv.Music.UpdateVolume();
        Fade(ref fadeSoundVolume, ref soundVolume, time);
    }

    private static bool Fade(ref SimpleFader? fader, ref float volume, float time)
    {
        if (fader?.Fading != true)
        {
            fader = null;
            return false;
        }
        fader.Fade(ref volume, time);
        return true;
    }

    public string GetTimeString() => GetTimeString(GameTime);

    /// <summary>As 1:02:05.</summary>
    public string GetTimeString(float t) => $"{(int)t / 3600}:{(int)t / 60 % 60:00}:{(int)t % 60:00}";

    /// <param name="setPauseTime">Also stop the clock.</param>
    /// <param name="setFreezePause">Also freeze time.</param>
    public void PauseGame(bool pause, bool setPauseTime, bool setFreezePause)
    {
        pauseGame = Count(pauseGame, pause);
        pauseBlock.Set(Paused);
        if (setPauseTime)
            PauseTime(pause);
        if (setFreezePause)
            FreezeTime(pause);
    }

    public void PauseTime(bool pause) => pauseTime = Count(pauseTime, pause);

    private static int Count(int count, bool up) => up ? count + 1 : Math.Max(0, count - 1);

    /// <summary>Stops the engine's time too. A release gives back the engine's speed even when the game was cleared meanwhile.</summary>
    public void FreezeTime(bool freeze)
    {
        var wasFrozen = freezeCount > 0;
        freezeCount = Count(freezeCount, freeze);
        if (freezeCount > 0)
            HaldenTimeScale = 0;
        else
            ResetHaldenTimeScale();
        if (wasFrozen != freezeCount > 0)
            Combatants.UpdateAnimations();
    }

    // From 0 to 1. Music and sounds read with the global volume in them.

    public float GlobalVolume
    {
        get => globalVolume;
        set
        {
            globalVolume = Math.Clamp(value, 0, 1);
            Tarv.Music.UpdateVolume();
            Keep(Tarv.SaveGameMenu.storeOptionGlobalVolume, GlobalVolumeKey, globalVolume);
        }
    }

    public float MusicVolume
    {
        get => musicVolume * globalVolume;
        set
        {
            musicVolume = Math.Clamp(value, 0, 1);
            Tarv.Music.UpdateVolume();
            Keep(Tarv.SaveGameMenu.storeOptionMusicVolume, MusicVolumeKey, musicVolume);
        }
    }

    public float SoundVolume
    {
        get => soundVolume * globalVolume;
        set
        {
            soundVolume = Math.Clamp(value, 0, 1);
            Keep(Tarv.SaveGameMenu.storeOptionSoundVolume, SoundVolumeKey, soundVolume);
        }
    }

    // Without the global volume, as the player has set them.
    public float OwnMusicVolume => musicVolume;
    public float OwnSoundVolume => soundVolume;

    private const string GlobalVolumeKey = "globalVolume";
    private const string MusicVolumeKey = "musicVolume";
    private const string SoundVolumeKey = "soundVolume";

    private static void Keep(bool isKept, string key, float volume)
    {
        if (isKept)
            Preferences.SetFloat(key, volume);
    }

    private void InitVolumes()
    {
        var (stored, start) = (Tarv.SaveGameMenu, Tarv.GameSettings);
        GlobalVolume = Kept(stored.storeOptionGlobalVolume, GlobalVolumeKey, start.startGlobalVolume);
        MusicVolume = Kept(stored.storeOptionMusicVolume, MusicVolumeKey, start.startMusicVolume);
        SoundVolume = Kept(stored.storeOptionSoundVolume, SoundVolumeKey, start.startSoundVolume);
    }

    private static float Kept(bool isKept, string key, float otherwise) =>
        isKept && Preferences.Has(key) ? Preferences.GetFloat(key) : otherwise;

    // The way to a volume, in real seconds.

    public void FadeGlobalVolume(float toVolume, EaseType interpolation, float time) =>
        fadeGlobalVolume = FadeTo(globalVolume, toVolume, interpolation, time);

    public void FadeMusicVolume(float toVolume, EaseType interpolation, float time) =>
        fadeMusicVolume = FadeTo(musicVolume, toVolume, interpolation, time);

    public void FadeSoundVolume(float toVolume, EaseType interpolation, float time) =>
        fadeSoundVolume = FadeTo(soundVolume, toVolume, interpolation, time);

    private static SimpleFader FadeTo(float from, float to, EaseType interpolation, float time)
    {
        var fader = new SimpleFader(interpolation, time);
        fader.Start(from, Math.Clamp(to, 0, 1));
        return fader;
    }
}

/// <summary>Another speed of the game for as long as something is open.</summary>
internal sealed class SpeedChange
{
    private bool isFramework, isSet;

    /// <param name="isFramework">Only battles and events have it; else everything.</param>
    public void Begin(bool isFramework, float scale)
    {
        var (game, before) = (Tarv.Game, Tarv.Game.SpeedsSet);
        this.isFramework = isFramework;
        if (isFramework)
            game.TimeScale = scale;
        else
            game.HaldenTimeScale = scale;
        // A speed that the game already had was not set, so there is none to give back.
        isSet = game.SpeedsSet > before;
    }

    public void End()
    {
        if (!isSet)
            return;
        isSet = false;
        if (isFramework)
            Tarv.Game.ResetTimeScale();
        else
            Tarv.Game.ResetHaldenTimeScale();
    }
}
