using Halden;

/// <summary>Plays the sound of two blades that touch lightly: one of three recordings, with a random pitch.</summary>
public class KakeSoundRandamPlayer : Script
{
    public SoundClip? KakeSound1, KakeSound2, KakeSound3;

    public void KakeSoundPlay()
    {
        if (WorldObject.Get<SoundSource>() is not { } source)
            return;
        var sound = new SwordSound(1.1f, 1.2f, KakeSound1, KakeSound2, KakeSound3);
        source.Pitch = sound.DrawPitch();
        source.PlayOneShot(sound.Draw());
    }
}

/// <summary>
/// Assigns the framework's sound source to the sound group <see cref="TarvsSEGroup"/>. Waits half a
/// second, since the sound source may be created late.
/// </summary>
public class SetTarvsSE : Script
{
    public SoundGroup? TarvsSEGroup;

    protected override void WhenStarted() => CallLater(nameof(SetGroup), 0.5f);

    private void SetGroup() => World.Current.Find("_Tarv")?.Get<SoundSource>()?.Group = TarvsSEGroup;
}
