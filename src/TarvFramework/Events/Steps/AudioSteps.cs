using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Play Sound"), TarvNodeInfo("Animation + Audio/Audio")]
public class PlaySoundStep : PerObjectStep
{
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    /// <summary>The combatant's own sound of a type, not a clip of the event.</summary>
    public bool useSoundType;

    [TarvEditorInfo(TarvDataType.SoundType)] public int soundTypeID;

    /// <summary>The event's sound slot.</summary>
    public int id;

    /// <summary>For the longest clip, once all have started.</summary>
    public bool wait;

    public PlayAudioSettings audio = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Stop Sound"), TarvNodeInfo("Animation + Audio/Audio")]
public class StopSoundStep : PerObjectStep
{
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;

    /// <summary>Pauses what plays, and lets go on what doesn't.</summary>
    public bool pause;

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Global Volume"), TarvNodeInfo("Animation + Audio/Audio")]
public class ChangeGlobalVolumeStep : BaseEventStep
{
    public EventFloat volume = new();
    public bool fade;
    public EaseType easeType;
    public EventFloat? time;
    public bool wait;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Sound Volume"), TarvNodeInfo("Animation + Audio/Audio")]
public class ChangeSoundVolumeStep : BaseEventStep
{
    public EventFloat volume = new();
    public bool fade;
    public EaseType easeType;
    public EventFloat? time;
    public bool wait;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Music Volume"), TarvNodeInfo("Animation + Audio/Music")]
public class ChangeMusicVolumeStep : BaseEventStep
{
    public EventFloat volume = new();
    public bool fade;
    public EaseType easeType;
    public EventFloat? time;
    public bool wait;
    public bool useChannel;
    public int channel;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Music"), TarvNodeInfo("Animation + Audio/Music")]
public class ChangeMusicStep : BaseEventStep
{
    public PlayMusic music = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Contains<int>("id"))
        music.SetData(data);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Store Music"), TarvNodeInfo("Animation + Audio/Music")]
public class StoreMusicStep : BaseEventStep
{
    public int channel;
    public int storedID;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Fade Object"), TarvNodeInfo("Animation + Audio/Fade")]
public class FadeObjectStep : PerObjectStep
{
    public EventObjectSetting onObject = new();
    public float timeBetween;
    public bool waitBetween = true;
    public bool wait;
    public bool fadeChildren = true;

    /// <summary>There and back in the same time.</summary>
    public bool flash;

    public bool setProp;

    /// <summary>The material's property, if not its colour.</summary>
    public string prop = "";

    /// <summary>The property is a number; only the colours' alpha counts.</summary>
    public bool isFloat;

    public FadeColorSettings color = new();

    /// <summary>Everything that has the material changes.</summary>
    public bool shared;

    public bool useAudio;

    /// <summary>The event's sound slot.</summary>
    public int id2;

    public PlayAudioSettings? audio;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
