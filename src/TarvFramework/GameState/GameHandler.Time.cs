using System;

namespace TarvFramework;

// Its clock, pauses, speeds and volumes. Who raises a pause or sets a scale must take it back: see Held.
public partial class GameHandler
{
    /// <summary>Seconds.</summary>
    public float GameTime { get; set; }

    public bool Paused => throw new NotImplementedException();

    /// <summary>Only the game's clock stands.</summary>
    public bool TimePaused => throw new NotImplementedException();

    /// <summary>The framework's speed: 0 while frozen. Writing puts a new one on top, until <see cref="ResetTimeScale"/>.</summary>
    public float TimeScale { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>The same for the whole engine.</summary>
    public float HaldenTimeScale { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Seconds of the game in this frame.</summary>
    public float DeltaTime => throw new NotImplementedException();

    public float DeltaMovementTime => throw new NotImplementedException();

    public float DeltaBattleTime => throw new NotImplementedException();

    public float AnimationFactor => throw new NotImplementedException();

    /// <summary>From 0 to 1, like the other volumes.</summary>
    public float GlobalVolume { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Reads with the global volume in it.</summary>
    public float MusicVolume { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Reads with the global volume in it.</summary>
    public float SoundVolume { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void Tick() => throw new NotImplementedException();

    public string GetTimeString() => GetTimeString(GameTime);

    public string GetTimeString(float t) => throw new NotImplementedException();

    /// <param name="setPauseTime">Also stop the clock.</param>
    /// <param name="setFreezePause">Also freeze time.</param>
    public void PauseGame(bool pause, bool setPauseTime, bool setFreezePause) => throw new NotImplementedException();

    public void PauseTime(bool pause) => throw new NotImplementedException();

    public void FreezeTime(bool freeze) => throw new NotImplementedException();

    public void ResetTimeScale() => throw new NotImplementedException();

    public void ResetHaldenTimeScale() => throw new NotImplementedException();

    public void FadeGlobalVolume(float toVolume, EaseType interpolation, float time) => throw new NotImplementedException();

    public void FadeMusicVolume(float toVolume, EaseType interpolation, float time) => throw new NotImplementedException();

    public void FadeSoundVolume(float toVolume, EaseType interpolation, float time) => throw new NotImplementedException();
}
