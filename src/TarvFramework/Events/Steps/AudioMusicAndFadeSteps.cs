/*
 * Declares event steps that hold the settings for playing and stopping sounds, changing volumes,
 * changing and storing music, and fading objects. Each step is entered through Execute with the
 * running event and keeps its settings in its own public fields. The steps don't refer to each
 * other, so equal field names, such as waitBetween, are separate settings with their own defaults.
 */
using System;

namespace TarvFramework.Events.Steps;

public class PlaySoundStep : BaseEventStep
{
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public bool useSoundType;
    [TarvEditorInfo(TarvDataType.SoundType)] public int soundTypeID;
    public int id; // TODO which kind of data?
    public bool wait;
    public PlayAudioSettings audio = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class StopSoundStep : BaseEventStep
{
    public EventObjectSetting onObject = new();
    public int timeBetween;
    public bool waitBetween = true;
    public bool pause;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ChangeGlobalVolumeStep : BaseEventStep
{
    public EventFloat volume = new();
    public bool fade;
    public EaseType easeType;
    /// <summary>
    /// Null in a new step, unlike volume, which always has an instance, so check it before reading
    /// a duration.
    /// </summary>
    public EventFloat? time;
    public bool wait;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ChangeSoundVolumeStep : BaseEventStep
{
    public EventFloat volume = new();
    public bool fade;
    public EaseType easeType;
    public EventFloat? time;
    public bool wait;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ChangeMusicVolumeStep : BaseEventStep
{
    public bool useChannel;
    /// <summary>
    /// An int can't be null, so 0 may be a real channel or an unset field; useChannel is stored
    /// separately for that reason.
    /// </summary>
    public int channel;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ChangeMusicStep : BaseEventStep
{
    public PlayMusic music = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class StoreMusicStep : BaseEventStep
{
    public int channel;
    public int storedID;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class FadeObjectStep : BaseEventStep
{
    public EventObjectSetting onObject = new();
    public int timeBetween;
    public bool waitBetween = true;
    public bool wait;
    public bool fadeChildren = true;
    public bool flash;
    public bool setProp;
    public string prop = "";
    public bool isFloat;
    public FadeColorSettings color = new();
    public bool shared;
    public bool useAudio;
    public int id2; // TODO which kind of data?
    /// <summary>
    /// Null until assigned, whereas PlaySoundStep creates its audio settings at once. Code that
    /// handles both must allow for null here.
    /// </summary>
    public PlayAudioSettings? audio;

    public override void SetData(DataObject data)
    {
        // The base class does the reading and gets the data unchanged; without this call, its
        // loading would be skipped for this step.
        base.SetData(data);
        // TODO older data: id
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
