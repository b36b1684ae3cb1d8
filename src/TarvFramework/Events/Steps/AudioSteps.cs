using System;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Play Sound"), TarvNodeInfo("Animation + Audio/Audio")]
public class PlaySoundStep : PerObjectStep
{
    public EventObjectSetting onObject = new();

    /// <summary>
    /// Whether to play the combatant's own sound of the type <see cref="soundTypeID"/>, instead of one from the event's list.
    /// </summary>
    public bool useSoundType;

    [TarvEditorInfo(TarvDataType.SoundType)] public int soundTypeID;

    /// <summary>The sound's index in the event's list of sounds.</summary>
    public int id;

    /// <summary>
    /// Whether the event waits until the sound has ended on all objects; used only if <see cref="PerObjectStep.waitBetween"/> is true.
    /// </summary>
    public bool wait;

    public PlayAudioSettings audio = new();

    public override string GetNodeDetails() =>
        $"{(useSoundType ? Tarv.SoundTypes.GetName(soundTypeID) : $"Audio Clip {id}")}{If(wait, " (wait)")}";

    public override void Execute(BaseEvent baseEvent)
    {
        var longest = 0f;
        ForEach(baseEvent, onObject.GetObject(baseEvent), thing =>
        {
            var clip = useSoundType ? ComponentHelper.GetCombatant(thing)?.Animations.GetAudioClip(soundTypeID) : baseEvent.GetAudioClip(id);
            if (clip.IsAlive())
                longest = MathF.Max(longest, audio.PlayAudio(thing, clip));
        }, () => baseEvent.Pause(wait, longest, next));
    }
}

[TarvEditorHelp("Stop Sound"), TarvNodeInfo("Animation + Audio/Audio")]
public class StopSoundStep : PerObjectStep
{
    public EventObjectSetting onObject = new();

    /// <summary>
    /// Whether to pause the sounds that are playing, and to start those that aren't. A paused sound continues where it was
    /// paused. If this is false, the step stops all sounds.
    /// </summary>
    public bool pause;

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => ForEach(baseEvent, onObject.GetObject(baseEvent), thing =>
    {
        if (thing.Get<SoundSource>().Alive() is not { } source)
            return;
        if (!pause)
            source.Stop();
        else if (source.IsPlaying)
            source.Pause();
        else
            source.Play();
    });
}

/// <summary>Base class of the steps that change a volume, either immediately or gradually.</summary>
public abstract class VolumeStep : BaseEventStep
{
    /// <summary>The new volume, from 0 for silence to 1 for full volume.</summary>
    public EventFloat volume = new();

    /// <summary>Whether the volume changes gradually, instead of immediately.</summary>
    public bool fade;
    public EaseType easeType;

    /// <summary>How long the volume takes to change, in seconds; used only if <see cref="fade"/> is true.</summary>
    public EventFloat? time;

    /// <summary>Whether the event waits until the volume has changed; used only if <see cref="fade"/> is true.</summary>
    public bool wait;

    public override string GetNodeDetails() => fade ? $"Fade to {volume}, {Seconds(time, wait)}" : $"Set to {volume}";

    public override void Execute(BaseEvent baseEvent)
    {
        var goal = volume.GetValue(baseEvent);
        var seconds = fade ? time?.GetValue(baseEvent) ?? 0 : 0;
        if (fade)
            Fade(goal, seconds);
        else
            Set(goal);
        baseEvent.Pause(fade && wait, seconds, next);
    }

    protected abstract void Set(float volume);

    protected abstract void Fade(float volume, float seconds);
}

[TarvEditorHelp("Change Global Volume"), TarvNodeInfo("Animation + Audio/Audio")]
public class ChangeGlobalVolumeStep : VolumeStep
{
    protected override void Set(float volume) => Tarv.Game.GlobalVolume = volume;

    protected override void Fade(float volume, float seconds) => Tarv.Game.FadeGlobalVolume(volume, easeType, seconds);
}

[TarvEditorHelp("Change Sound Volume"), TarvNodeInfo("Animation + Audio/Audio")]
public class ChangeSoundVolumeStep : VolumeStep
{
    protected override void Set(float volume) => Tarv.Game.SoundVolume = volume;

    protected override void Fade(float volume, float seconds) => Tarv.Game.FadeSoundVolume(volume, easeType, seconds);
}

[TarvEditorHelp("Change Music Volume"), TarvNodeInfo("Animation + Audio/Music")]
public class ChangeMusicVolumeStep : VolumeStep
{
    /// <summary>Whether to change the volume of a single music channel, instead of all music.</summary>
    public bool useChannel;
    public int channel;

    public override string GetNodeDetails() => $"{(useChannel ? $"Channel {channel}" : "Master")}: {base.GetNodeDetails()}";

    protected override void Set(float volume)
    {
        if (useChannel)
            Tarv.Music[channel].Volume = volume;
        else
            Tarv.Game.MusicVolume = volume;
    }

    protected override void Fade(float volume, float seconds)
    {
        if (useChannel)
            Tarv.Music[channel].FadeVolume(volume, easeType, seconds);
        else
            Tarv.Game.FadeMusicVolume(volume, easeType, seconds);
    }
}

[TarvEditorHelp("Change Music"), TarvNodeInfo("Animation + Audio/Music")]
public class ChangeMusicStep : BaseEventStep
{
    [OldInlineIf("id")] public PlayMusic music = new();

    public override string GetNodeDetails() => $"{music}";

    protected override void Run(BaseEvent baseEvent) => music.Play();
}

[TarvEditorHelp("Store Music"), TarvNodeInfo("Animation + Audio/Music")]
public class StoreMusicStep : BaseEventStep
{
    public int channel;

    /// <summary>
    /// The number under which the channel's music and its playback position are stored, so that the music can continue later.
    /// </summary>
    public int storedID;

    protected override void Run(BaseEvent baseEvent) => Tarv.Music[channel].StoreCurrent(storedID);
}

[TarvEditorHelp("Fade Object"), TarvNodeInfo("Animation + Audio/Fade")]
public class FadeObjectStep : PerObjectStep
{
    public EventObjectSetting onObject = new();

    /// <summary>
    /// Whether the event waits until all objects have changed their colour; used only if <see cref="PerObjectStep.waitBetween"/> is true.
    /// </summary>
    public bool wait;
    public bool fadeChildren = true;

    /// <summary>
    /// Whether the object changes to the new colour and then back. The whole flash takes the time that <see cref="color"/> sets.
    /// </summary>
    public bool flash;

    public bool setProp;

    /// <summary>
    /// The name of the material's property that changes; used only if <see cref="setProp"/> is true. Otherwise it is "_Color".
    /// </summary>
    public string prop = "";

    /// <summary>
    /// Whether the property <see cref="prop"/> is a number instead of a colour. The number is then set to the
    /// alpha value of the fading <see cref="color"/>.
    /// </summary>
    public bool isFloat;

    public FadeColorSettings color = new();

    /// <summary>
    /// Whether all objects that use the same material change with this object. Otherwise, the object gets its own copy of the material.
    /// </summary>
    public bool shared;

    public bool useAudio;

    /// <summary>The sound's index in the event's list of sounds.</summary>
    public int id2;

    public PlayAudioSettings? audio;

    public override string GetNodeDetails() => Seconds(color.time, wait);

    public override void Execute(BaseEvent baseEvent) => ForEach(baseEvent, onObject.GetObject(baseEvent),
        thing => Fade(baseEvent, thing), () => baseEvent.Pause(wait, color.time, next));

    private void Fade(BaseEvent baseEvent, WorldObject thing)
    {
        if (useAudio && baseEvent.GetAudioClip(id2).Alive() is { } clip)
            (audio ?? new()).PlayAudio(thing, clip);
        var fader = thing.GetOrAdd<EventFader>();
        var property = setProp ? prop : "_Color";
        if (flash)
            fader.Flash(color, fadeChildren, shared, property, setProp && isFloat);
        else
            fader.Fade(color, fadeChildren, shared, property, setProp && isFloat);
    }
}
