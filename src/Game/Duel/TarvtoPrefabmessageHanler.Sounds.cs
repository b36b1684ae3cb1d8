using Content;
using Halden;
using TarvFramework;

// The sounds that clips and events ask for by name.
public partial class TarvtoPrefabmessageHanler
{
    /// <summary>Minimum time between the sounds of two swings, in seconds.</summary>
    public float BunCoolTime = 0.1f;

    [NotStored] public float NextAtk;
    [NotStored] public SoundSource? SoundSource;
    [NotStored] public SoundManagerCS? SoundManagerCS;

    /// <summary>If the player's blade has at least this value for the third sub-attribute of "Material", all swords sound wooden.</summary>
    private const float MinWoodValue = 500;

    /// <summary>
    /// How long a great swing, a kick, a fire or a scratch can change the sound of the hit that follows, in seconds.
    /// </summary>
    private const float HitSoundTime = 0.4f;

    private float swungGreatly = float.NegativeInfinity, hitWithoutBlade = float.NegativeInfinity, scratched = float.NegativeInfinity;

    public void AttackSoundOn(string Sound)
    {
        // The clip of a struck fighter always asks for the sound of a cut. After a kick or in a fire, this sound is left out.
        // After a scratch, the sound of cloth replaces it.
        if (Sound == "Damage" && Clock.Now - hitWithoutBlade < HitSoundTime)
        {
            hitWithoutBlade = float.NegativeInfinity;
            return;
        }
        if (Sound == "Damage" && Clock.Now - scratched < HitSoundTime)
            (Sound, scratched) = ("Cloth", float.NegativeInfinity);
        if (Sound == "Daigiri")
            swungGreatly = Clock.Now;
        if (!SoundSource.IsAlive())
            SoundSource = WorldObject.Get<SoundSource>();
        if (!SoundManagerCS.IsAlive())
            SoundManagerCS = World.Current.FindWithTag("SoundManager")?.Get<SoundManagerCS>();
        if (!SoundSource.IsAlive() || !SoundManagerCS.IsAlive() || SoundManagerCS.Find(Sound, IsWooden) is not { } sound)
            return;
        SoundSource.Pitch = sound.DrawPitch();
        if (Sound == "KazeKiri")
        {
            // This is the sound of a swing. It is played as the source's own clip, so that the next swing interrupts it.
            SoundSource.Clip = sound.Draw();
            SoundSource.Play();
        }
        else if (Sound != "Bun" || IsSwingHeard())
            SoundSource.PlayOneShot(sound.Draw());
    }

    /// <summary>Called a tenth of a second before a thrown or beaten fighter lands on the ground. Plays the sound of the fall.</summary>
    public void BodyFalls() => Play($"Fall{Chance.Int(1, 3)}");

    /// <summary>
    /// Called when the fighter's blade has met a body or another blade. The heavy sound of a great cut
    /// is played only now, since its swing may miss.
    /// </summary>
    public void BladeMeets()
    {
        if (Clock.Now - swungGreatly < HitSoundTime)
            Play($"{(IsWooden ? "Wood" : "")}GreatHit{Chance.Int(1, 3)}");
    }

    /// <summary>Called when the fighter's blade has missed and strikes the ground. A great swing lands heavily.</summary>
    public void BladeLands() => Play($"{(Clock.Now - swungGreatly < HitSoundTime ? "Great" : "")}Ground{Chance.Int(1, 3)}");

    /// <summary>Plays the sound of a kick that has hit the fighter. This sound replaces the usual one of a hit.</summary>
    public void IsKicked()
    {
        hitWithoutBlade = Clock.Now;
        Play("KickHit");
    }

    /// <summary>Called when a fire pot burns the fighter. The sound of the fire replaces the usual one of a hit.</summary>
    public void IsBurnt() => hitWithoutBlade = Clock.Now;

    /// <summary>Called when a blade has touched only the fighter's sleeve. The hit then sounds like cloth.</summary>
    public void IsScratched() => scratched = Clock.Now;

    private void Play(string recording)
    {
        if (WorldObject.Get<SoundSource>() is not { } source)
            return;
        source.Pitch = Chance.Float(0.9f, 1.1f);
        source.PlayOneShot(Assets.Resource<SoundClip>($"sound\\{recording}"));
    }

    private bool IsSwingHeard()
    {
        if (Clock.Now <= NextAtk)
            return false;
        NextAtk = Clock.Now + BunCoolTime;
        return true;
    }

    private bool IsWooden => PlayerCombatant.Alive()?.combatant is { } player && Tarv.AttackAttributes.Count > (int)AttackAttributeID.Material
        && player.Status.GetAttackAttribute((int)AttackAttributeID.Material).GetValues() is [_, _, >= MinWoodValue, ..];
}
