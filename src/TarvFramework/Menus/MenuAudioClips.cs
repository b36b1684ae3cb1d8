using Halden;

namespace TarvFramework;

/// <summary>Stored as numbers, so existing values must not change.</summary>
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

    /// <summary>The sound when something can't be chosen now.</summary>
    public SoundClip? failAudio;
    public float failVolume = 1;

    /// <summary>The sound when the player changes at which level an ability is used.</summary>
    public SoundClip? abilityLevelAudio;
    public float abilityLevelVolume = 1;

    /// <summary>The sound when a menu is opened for another combatant.</summary>
    public SoundClip? userChangeAudio;

    /// <summary>How loud <see cref="userChangeAudio"/> is, from 0 to 1.</summary>
    public float useChangeVolume = 1;
    public SoundClip? valueInputAudio;
    public float valueInputVolume = 1;

    /// <summary>Seconds from one sound of a slider or number to the next while it changes.</summary>
    public float valueInputInterval = 0.5f;

    // Seconds of the game's real time at which the next sound of a value input may come.
    private double nextValueInput;

    public void PlayCursorMove() => Play(cursorMoveAudio, cursorMoveVolume);

    public void PlayAccept() => Play(acceptAudio, acceptVolume);

    public void PlayCancel() => Play(cancelAudio, cancelVolume);

    public void PlayFail() => Play(failAudio, failVolume);

    public void PlayAbilityLevel() => Play(abilityLevelAudio, abilityLevelVolume);

    public void PlayUserChange() => Play(userChangeAudio, useChangeVolume);

    public void PlayValueInput()
    {
        if (Clock.ExactRealNow < nextValueInput)
            return;
        nextValueInput = Clock.ExactRealNow + valueInputInterval;
        Play(valueInputAudio, valueInputVolume);
    }

    public void Play(GUIBoxAudioType type)
    {
        switch (type)
        {
            case GUIBoxAudioType.Cursor: PlayCursorMove(); break;
            case GUIBoxAudioType.Accept: PlayAccept(); break;
            case GUIBoxAudioType.Cancel: PlayCancel(); break;
            case GUIBoxAudioType.Fail: PlayFail(); break;
            case GUIBoxAudioType.AbilityLevel: PlayAbilityLevel(); break;
            case GUIBoxAudioType.ChangeUser: PlayUserChange(); break;
            case GUIBoxAudioType.ValueInput: PlayValueInput(); break;
        }
    }

    /// <summary>Plays a sound of the GUI once; none is silent.</summary>
    public static void Play(SoundClip? clip, float volume)
    {
        if (clip.IsAlive())
            Tarv.Audio.Alive()?.PlayOneShot(clip, volume * Tarv.Game.SoundVolume);
    }
}
