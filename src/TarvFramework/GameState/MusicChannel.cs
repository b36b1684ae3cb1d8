using System;
using Halden;

namespace TarvFramework;

public class MusicHandler : ISaveData
{
    private static readonly PerWorld<MusicHandler> instance = new();

    // Registered first, since what it sets up already asks for it.
    private MusicHandler() => instance.Value = this;

    public static MusicHandler Instance => instance.Value ?? new MusicHandler();

    public void Init() => throw new NotImplementedException();

    public bool IsPlaying() => throw new NotImplementedException();

    public bool IsPlaying(int clipID) => throw new NotImplementedException();

    public void UpdateVolume() => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public class MusicChannel : ISaveData
{
    public float Volume { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void UpdateVolume() => throw new NotImplementedException();

    public bool IsPlaying() => throw new NotImplementedException();

    public void SetTime(float time) => throw new NotImplementedException();

    public void Play(int index) => throw new NotImplementedException();

    public void PlayFromTime(int index, float t) => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();

    public void StoreCurrent(int id) => throw new NotImplementedException();

    public void PlayStored(int id) => throw new NotImplementedException();

    public void DoTick() => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public class MusicClip : BaseIndexData
{
    public string name = "";
    public SoundClip? clip;
    public float maxVolume;
    public bool doLoop;
    public MusicClipLoop[] clipLoop = [];
    public int currentLoop;

    /// <summary>Seconds.</summary>
    public float time;

    /// <summary>Seconds.</summary>
    public float time2;
    public bool fadeIn;
    public bool fadeOut;

    public MusicClip() { }

    public MusicClip(string name) => this.name = name;

    public SoundClip GetClip() => throw new NotImplementedException();

    public void NextLoop() => throw new NotImplementedException();
}

public class MusicClipLoop : BaseData
{
    public bool usePCM;
    public int checkPCM;
    public int setPCM;

    /// <summary>Seconds.</summary>
    public float checkTime;

    /// <summary>Seconds.</summary>
    public float setTime;
}

public class MusicClipStored
{
    public MusicClip clip = new(); // TODO starts as: the same object, not a new copy; may be none
    public float time;

    public void Play(int channel) => throw new NotImplementedException();
}
