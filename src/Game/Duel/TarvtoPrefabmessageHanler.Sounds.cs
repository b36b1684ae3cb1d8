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

    /// <summary>From this sharpness of the player's blade on all swords are of wood.</summary>
    private const float Wooden = 500;

    public void AttackSoundOn(string Sound)
    {
        if (!SoundSource.IsAlive())
            SoundSource = WorldObject.Get<SoundSource>();
        if (!SoundSource.IsAlive() || SwordSound.Find(Sound, IsWooden) is not { } sound)
            return;
        if (Sound == "Bun")
        {
            if (Clock.Now <= NextAtk)
                return;
            NextAtk = Clock.Now + BunCoolTime;
        }
        sound.PlayOn(SoundSource);
    }

    private bool IsWooden => PlayerCombatant.Alive()?.combatant is { } player && Tarv.AttackAttributes.Count > (int)AttackAttributeID.Material
        && player.Status.GetAttackAttribute((int)AttackAttributeID.Material).GetValues() is [_, _, >= Wooden, ..];
}
