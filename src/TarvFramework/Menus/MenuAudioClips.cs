using Halden;

namespace TarvFramework;

/// <summary>The sounds of GUI boxes and menus. Stored data contains this enum's numeric values, so they must not change.</summary>
public enum GUIBoxAudioType
{
    None = 0, Cursor = 1, Accept = 2, Cancel = 3, Fail = 4, AbilityLevel = 5, ChangeUser = 6, ValueInput = 7,
}

/// <summary>The sounds of GUI boxes and menus, each with its volume from 0 to 1.</summary>
public class MenuAudioClips : BaseData
{
    public SoundClip? cursorMoveAudio;
    public float cursorMoveVolume = 1;
    public SoundClip? acceptAudio;
    public float acceptVolume = 1;
    public SoundClip? cancelAudio;
    public float cancelVolume = 1;

    /// <summary>The sound when the player chooses something that is inactive.</summary>
    public SoundClip? failAudio;
    public float failVolume = 1;

    /// <summary>The sound when the player changes the level at which an ability is used.</summary>
    public SoundClip? abilityLevelAudio;
    public float abilityLevelVolume = 1;

    /// <summary>The sound when the player switches a menu to another combatant.</summary>
    public SoundClip? userChangeAudio;

    /// <summary>The volume of <see cref="userChangeAudio"/>, from 0 to 1.</summary>
    public float useChangeVolume = 1;
    public SoundClip? valueInputAudio;
    public float valueInputVolume = 1;

    /// <summary>Minimum time between two sounds while the player changes a slider or a number, in seconds.</summary>
    public float valueInputInterval = 0.5f;

    // The real time at which the next sound of a value input can be played, in seconds.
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

    /// <summary>Plays a sound of the GUI once; null plays nothing.</summary>
    public static void Play(SoundClip? clip, float volume)
    {
        if (clip.IsAlive())
            Tarv.Audio.Alive()?.PlayOneShot(clip, volume * Tarv.Game.SoundVolume);
    }
}
