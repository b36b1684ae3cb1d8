using Content;
using Halden;
using TarvFramework;

// The sounds that clips and events ask for by name.
public partial class TarvtoPrefabmessageHanler
{
    /// <summary>Seconds between two swings that are heard.</summary>
    public float BunCoolTime = 0.1f;

    [NotStored] public float NextAtk;
    [NotStored] public SoundSource? SoundSource;
    [NotStored] public SoundManagerCS? SoundManagerCS;

    /// <summary>From this value of the player's blade on all swords are of wood.</summary>
    private const float Wooden = 500;

    /// <summary>Seconds between a great swing, or a foot or blade that lands, and what is heard of the one whom it meets.</summary>
    private const float Meets = 0.4f;

    private float swungGreatly = float.NegativeInfinity, kicked = float.NegativeInfinity, scratched = float.NegativeInfinity;

    public void AttackSoundOn(string Sound)
    {
        // The clip of who is kicked or scratched is that of all struck ones, and asks for a cut.
        if (Sound == "Damage" && Clock.Now - kicked < Meets)
        {
            kicked = float.NegativeInfinity;
            return;
        }
        if (Sound == "Damage" && Clock.Now - scratched < Meets)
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
            // The next one cuts it off.
            SoundSource.Clip = sound.Draw();
            SoundSource.Play();
        }
        else if (Sound != "Bun" || IsSwingHeard())
            SoundSource.PlayOneShot(sound.Draw());
    }

    /// <summary>Thrown or beaten: he comes to lie a tenth of a second later.</summary>
    public void BodyFalls() => Play($"Fall{Chance.Int(1, 3)}");

    /// <summary>His blade has met a body or another blade. Only then is the weight of a great cut heard: its swing may miss.</summary>
    public void BladeMeets()
    {
        if (Clock.Now - swungGreatly < Meets)
            Play($"{(IsWooden ? "Wood" : "")}GreatHit{Chance.Int(1, 3)}");
    }

    /// <summary>Somebody's foot has met him.</summary>
    public void IsKicked()
    {
        kicked = Clock.Now;
        Play("KickHit");
    }

    /// <summary>A blade has only met his sleeve.</summary>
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
        && player.Status.GetAttackAttribute((int)AttackAttributeID.Material).GetValues() is [_, _, >= Wooden, ..];
}
