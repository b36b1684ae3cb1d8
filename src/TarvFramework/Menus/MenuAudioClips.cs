using System;
using Halden;

namespace TarvFramework;

/// <summary>Stored by number.</summary>
public enum GUIBoxAudioType
{
    None = 0, Cursor = 1, Accept = 2, Cancel = 3, Fail = 4, AbilityLevel = 5, ChangeUser = 6, ValueInput = 7,
}

/// <summary>The sounds of boxes and menus.</summary>
public class MenuAudioClips : BaseData
{
    public SoundClip? cursorMoveAudio;
    public float cursorMoveVolume = 1;
    public SoundClip? acceptAudio;
    public float acceptVolume = 1;
    public SoundClip? cancelAudio;
    public float cancelVolume = 1;
    public SoundClip? failAudio;
    public float failVolume = 1;
    public SoundClip? abilityLevelAudio;
    public float abilityLevelVolume = 1;
    public SoundClip? userChangeAudio;

    /// <summary>Of <see cref="userChangeAudio"/>.</summary>
    public float useChangeVolume = 1;
    public SoundClip? valueInputAudio;
    public float valueInputVolume = 1;

    /// <summary>Real seconds between two sounds of a value input, which changes with every frame.</summary>
    public float valueInputInterval = 0.5f;

    public void PlayCursorMove() => throw new NotImplementedException();

    public void PlayAccept() => throw new NotImplementedException();

    public void PlayCancel() => throw new NotImplementedException();

    public void PlayFail() => throw new NotImplementedException();

    public void PlayAbilityLevel() => throw new NotImplementedException();

    public void PlayUserChange() => throw new NotImplementedException();

    public void PlayValueInput() => throw new NotImplementedException();

    public void Play(GUIBoxAudioType type) => throw new NotImplementedException();
}
