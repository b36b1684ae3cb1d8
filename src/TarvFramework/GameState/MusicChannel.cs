using System;
using Halden;

namespace TarvFramework;

/// <summary>One voice of the music, with two sound sources so that one clip can fade into the next. Fades take seconds.</summary>
public class MusicChannel : ISaveData
{
    public MusicChannel(WorldObject parent, int channel) => throw new NotImplementedException();

    /// <summary>From 0 to 1.</summary>
    public float Volume { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void UpdateVolume() => throw new NotImplementedException();

    public void FadeVolume(float toVolume, EaseType interpolation, float time) => throw new NotImplementedException();

    public bool IsPlaying() => throw new NotImplementedException();

    public bool IsPlaying(int clipID) => throw new NotImplementedException();

    /// <summary>The clip that plays or played last; −1 for none.</summary>
    public int GetCurrentID() => throw new NotImplementedException();

    /// <summary>Seconds; −1 when nothing plays.</summary>
    public float GetCurrentTime() => throw new NotImplementedException();

    public void SetTime(float time) => throw new NotImplementedException();

    public void SetPCM(int pcm) => throw new NotImplementedException();

    public void Play(int index) => throw new NotImplementedException();

    public void Play(MusicClip? m) => throw new NotImplementedException();

    public void PlayFromTime(int index, float t) => throw new NotImplementedException();

    public void FadeIn(int index, float time, EaseType type) => throw new NotImplementedException();

    public void FadeIn(MusicClip? m, float time, EaseType type) => throw new NotImplementedException();

    /// <summary>What played before fades out meanwhile.</summary>
    public void FadeTo(int index, float time, EaseType type) => throw new NotImplementedException();

    public void FadeTo(MusicClip? m, float time, EaseType type) => throw new NotImplementedException();

    public void FadeOut(float time, EaseType type) => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();

    /// <summary>Remembers what plays, and where, under an id of the caller's.</summary>
    public void StoreCurrent(int id) => throw new NotImplementedException();

    public void PlayStored(int id) => throw new NotImplementedException();

    public void FadeInStored(int id, float time, EaseType type) => throw new NotImplementedException();

    public void FadeToStored(int id, float time, EaseType type) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
