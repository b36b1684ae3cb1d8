using Halden;

namespace TarvFramework;

/// <summary>
/// Base class of the dialogues in which the player collects things. The leader of the player's group can play an animation and a sound:
/// before an item box opens, and before a thing that was found is taken.
/// </summary>
public abstract class CollectingDialogue : BaseData
{
    public bool useAnimation;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int animationTypeID;
    public bool playSound;

    /// <summary>Whether to play the leader's own sound of the type <see cref="soundTypeID"/>, instead of <see cref="audioClip"/>.</summary>
    public bool useSoundType;
    [TarvEditorInfo(TarvDataType.SoundType)] public int soundTypeID;
    public SoundClip? audioClip;
    public float volume = 1;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Plays the leader's animation and sound. Returns the length of the animation, in seconds.</summary>
    internal float PlayGesture(Combatant? leader)
    {
        if (leader == null)
            return 0;
        var clip = useSoundType ? leader.Animations.GetAudioClip(soundTypeID) : audioClip;
        if (playSound && clip.IsAlive())
            leader.GetAudioSource().Alive()?.PlayOneShot(clip, volume * Tarv.Game.SoundVolume);
        return useAnimation ? leader.Animations.Play(animationTypeID).length : 0;
    }
}
