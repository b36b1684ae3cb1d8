using System;
using Halden;

namespace TarvFramework;

// The game's clock, pauses, speeds and volumes. Code that pauses the game or changes its speed should use the class Held. That class
// undoes the change at the latest when its owner is destroyed.
public partial class GameHandler
{
    private readonly Speeds tarvSpeeds = new(), haldenSpeeds = new();

    /// <summary>
    /// The speed that the engine's clock had before the framework changed it. The clock returns to it when no freeze or other speed applies.
    /// </summary>
    private float clockScale = 1;
    private int pauseGame;
    private int pauseTime;
    private int freezeCount;

    /// <summary>Blocks the controls of the player and the camera during a pause.</summary>
    private readonly Held pauseBlock = new(static on => Tarv.Control.SetBlockControl(on ? 1 : -1));

    /// <summary>
    /// What the pause key stops besides the game, as the game controls say. It has to continue together with the game, even if a
    /// menu that closes ends the pause.
    /// </summary>
    private readonly Held keyStop = new(static on =>
    {
        if (Tarv.GameControls.pauseTime)
            Tarv.Game.PauseTime(on);
        if (Tarv.GameControls.freezePause)
            Tarv.Game.FreezeTime(on);
    });

    /// <summary>The volume of everything, from 0 to 1. The volumes of music and sounds are multiplied by it.</summary>
    private readonly Volume globalVolume = new();

    /// <summary>The volumes of music and of sounds, before they are multiplied by <see cref="globalVolume"/>.</summary>
    private readonly Volume musicVolume = new(), soundVolume = new();

    /// <summary>
    /// How long the game has been played, in seconds. After a few days, a float would be too coarse to add the time of a single frame.
    /// </summary>
    private double gameTime;

    /// <summary>How long the game has been played, in seconds.</summary>
    public float GameTime
    {
        get => (float)gameTime;
        set => gameTime = value;
    }

    public bool Paused => pauseGame > 0;

    /// <summary>Whether the play time has stopped counting. The game itself continues, unless it is also <see cref="Paused"/>.</summary>
    public bool TimePaused => pauseTime > 0;

    /// <summary>
    /// The framework's speed; 1 is normal, 0 while time is frozen. Setting it overrides the
    /// current speed until <see cref="ResetTimeScale"/>.
    /// </summary>
    public float TimeScale
    {
        get => freezeCount > 0 ? 0 : tarvSpeeds.Last ?? 1;
        set => ChangeSpeed(isFramework: true, value);
    }

    public void ResetTimeScale() => ResetSpeed(isFramework: true);

    /// <summary>
    /// The speed of the whole engine; 1 is normal. Setting it overrides the current speed until <see cref="ResetHaldenTimeScale"/>.
    /// </summary>
    public float HaldenTimeScale
    {
        get => Clock.Scale;
        set => ChangeSpeed(isFramework: false, value);
    }

    public void ResetHaldenTimeScale() => ResetSpeed(isFramework: false);

    /// <summary>Overrides the current speed until <see cref="ResetSpeed"/>. If it is the same already, returns false and changes nothing.</summary>
    internal bool ChangeSpeed(bool isFramework, float scale)
    {
        var current = isFramework ? tarvSpeeds.Last ?? 1 : IsClockChanged ? haldenSpeeds.Last ?? clockScale : Clock.Scale;
        if (scale == current)
            return false;
        SetSpeed(this, isFramework, scale);
        return true;
    }

    internal void ResetSpeed(bool isFramework) => EndSpeed(this, isFramework);

    private bool IsClockChanged => freezeCount > 0 || haldenSpeeds.Last != null;

    internal void SetSpeed(object owner, bool isFramework, float scale)
    {
        if (isFramework)
        {
            tarvSpeeds.Add(owner, Math.Max(0, scale));
            Combatants.UpdateAnimations();
            return;
        }
        RememberClock();
        haldenSpeeds.Add(owner, scale);
        SetClock();
    }

    internal void EndSpeed(object owner, bool isFramework)
    {
        if (!(isFramework ? tarvSpeeds : haldenSpeeds).Remove(owner))
            return;
        if (isFramework)
            Combatants.UpdateAnimations();
        else
            SetClock();
    }

    private void RememberClock()
    {
        if (!IsClockChanged)
            clockScale = Clock.Scale;
    }

    private void SetClock() => Clock.Scale = freezeCount > 0 ? 0 : haldenSpeeds.Last ?? clockScale;

    /// <summary>How much game time passes in this frame, in seconds. It depends on the game's speed and on the difficulty.</summary>
    public float DeltaTime => Clock.Delta * TimeScale * Tarv.Difficulties.GetTimeFactor();

    public float DeltaMovementTime => Clock.Delta * TimeScale * Tarv.Difficulties.GetMovementFactor();

    public float DeltaBattleTime => Clock.Delta * TimeScale * Tarv.Difficulties.GetBattleFactor();

    public float AnimationFactor => TimeScale * Tarv.Difficulties.GetAnimationFactor();

    /// <summary>Sets the play time to 0, and ends all pauses and changes of speed. If time stood still, the next game couldn't even load.</summary>
    private void ClearTime()
    {
        EndPauses();
        GameTime = 0;
        tarvSpeeds.Clear();
        haldenSpeeds.Clear();
        // Something outside the framework may have stopped the engine's clock. The next game needs a running clock.
        Clock.Scale = clockScale == 0 ? 1 : clockScale;
    }

    private void EndPauses()
    {
        keyStop.GiveBack();
        RememberClock();
        (pauseGame, pauseTime, freezeCount) = (0, 0, 0);
        SetClock();
        Combatants.UpdateAnimations();
        pauseBlock.GiveBack();
    }

    /// <summary>
    /// Advances the play time, unless it is paused, and continues gradual changes of the volumes.
    /// Both use real time, whatever the game's speed.
    /// </summary>
    public void Tick()
    {
        var time = Tarv.Core.GUITimeDelta;
        if (!TimePaused)
            gameTime += time;
        if (globalVolume.Tick(time) | musicVolume.Tick(time))
            Tarv.Music.UpdateVolume();
        soundVolume.Tick(time);
    }

    public string GetTimeString() => GetTimeString(GameTime);

    /// <summary>Returns a time such as 1:02:05.</summary>
    public string GetTimeString(float seconds) => $"{(int)seconds / 3600}:{(int)seconds / 60 % 60:00}:{(int)seconds % 60:00}";

    /// <param name="setPauseTime">Whether the play time stops counting during the pause.</param>
    /// <param name="setFreezePause">Whether all animations and movements stop during the pause.</param>
    public void PauseGame(bool pause, bool setPauseTime = false, bool setFreezePause = false)
    {
        pauseGame = Count(pauseGame, pause);
        pauseBlock.Set(Paused);
        if (!Paused)
            keyStop.GiveBack();
        if (setPauseTime)
            PauseTime(pause);
        if (setFreezePause)
            FreezeTime(pause);
    }

    /// <summary>Called when the player presses the pause key. Can also end the pause of an open menu.</summary>
    internal void TogglePause()
    {
        if (Paused && !keyStop.IsHeld)
        {
            PauseGame(false, Tarv.GameControls.pauseTime, Tarv.GameControls.freezePause);
            return;
        }
        var pauses = !Paused;
        PauseGame(pauses);
        keyStop.Set(pauses);
    }

    public void PauseTime(bool pause) => pauseTime = Count(pauseTime, pause);

    private static int Count(int count, bool up) => up ? count + 1 : Math.Max(0, count - 1);

    /// <summary>
    /// Stops time for the whole engine, or lets it continue. Time continues only after as many calls with false as with true.
    /// </summary>
    public void FreezeTime(bool freeze)
    {
        var wasFrozen = freezeCount > 0;
        RememberClock();
        freezeCount = Count(freezeCount, freeze);
        if (wasFrozen == freezeCount > 0)
            return;
        SetClock();
        Combatants.UpdateAnimations();
    }

    // Volumes range from 0 to 1. MusicVolume and SoundVolume return the player's setting, multiplied by GlobalVolume.

    public float GlobalVolume
    {
        get => globalVolume.Value;
        set
        {
            globalVolume.Set(value);
            Tarv.Music.UpdateVolume();
            Keep(Tarv.SaveGameMenu.storeOptionGlobalVolume, GlobalVolumeKey, globalVolume);
        }
    }

    public float MusicVolume
    {
        get => musicVolume.Value * globalVolume.Value;
        set
        {
            musicVolume.Set(value);
            Tarv.Music.UpdateVolume();
            Keep(Tarv.SaveGameMenu.storeOptionMusicVolume, MusicVolumeKey, musicVolume);
        }
    }

    public float SoundVolume
    {
        get => soundVolume.Value * globalVolume.Value;
        set
        {
            soundVolume.Set(value);
            Keep(Tarv.SaveGameMenu.storeOptionSoundVolume, SoundVolumeKey, soundVolume);
        }
    }

    // The volumes that the player has set, not multiplied by the global volume.
    public float OwnMusicVolume => musicVolume.Value;
    public float OwnSoundVolume => soundVolume.Value;

    private const string GlobalVolumeKey = "globalVolume";
    private const string MusicVolumeKey = "musicVolume";
    private const string SoundVolumeKey = "soundVolume";

    private static void Keep(bool isKept, string key, Volume volume)
    {
        if (isKept)
            Preferences.SetFloat(key, volume.Value);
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

    // The following methods change a volume gradually. The time is in real seconds, even if the game runs faster or slower.

    public void FadeGlobalVolume(float toVolume, EaseType interpolation, float time) => globalVolume.Fade(toVolume, interpolation, time);

    public void FadeMusicVolume(float toVolume, EaseType interpolation, float time) => musicVolume.Fade(toVolume, interpolation, time);

    public void FadeSoundVolume(float toVolume, EaseType interpolation, float time) => soundVolume.Fade(toVolume, interpolation, time);

    /// <summary>Ends all fades of the screen, the volumes and the music. The screen keeps its current colour.</summary>
    private void EndFades()
    {
        Tarv.ScreenFader.Clear();
        globalVolume.EndFade();
        musicVolume.EndFade();
        soundVolume.EndFade();
        Tarv.Music.EndFades();
    }
}

/// <summary>
/// A volume from 0 to 1. When the player leaves the running game, fades are undone, and the volume from before them applies again.
/// </summary>
internal sealed class Volume
{
    /// <summary>The volume from before any fade.</summary>
    private float set = 1;

    /// <summary>The volume at the end of the running fade, or the current volume if there is none.</summary>
    private float goal = 1;
    private SimpleFader? fader;

    public float Value { get; private set; } = 1;

    /// <summary>
    /// Saves the volume that a running fade leads to. If this isn't the volume from before the fade, also saves that one, under a second
    /// key.
    /// </summary>
    public void Save(DataObject data, string key)
    {
        data.Set(key, goal);
        if (set != goal)
            data.Set(SetKey(key), set);
    }

    /// <summary>Loads the current volume, and the volume from before a fade, which applies again when the game ends.</summary>
    public void Load(DataObject data, string key)
    {
        var value = data.Get(key, Value);
        Set(data.Get(SetKey(key), value));
        Value = Math.Clamp(value, 0, 1);
        goal = Value;
    }

    private static string SetKey(string key) => key + "Set";

    public void Set(float value)
    {
        Value = Math.Clamp(value, 0, 1);
        set = goal = Value;
        fader = null;
    }

    public void Fade(float to, EaseType interpolation, float time)
    {
        fader = new(interpolation, time);
        goal = Math.Clamp(to, 0, 1);
        fader.Start(Value, goal);
    }

    /// <summary>Continues the running fade. Returns false if there is none.</summary>
    public bool Tick(float time)
    {
        if (fader == null)
            return false;
        var value = Value;
        fader.Fade(ref value, time);
        Value = value;
        if (!fader.Fading)
            fader = null;
        return true;
    }

    public void EndFade() => Set(set);
}
