using Content;
using Halden;

// Sword locks, in which two fighters push against each other's blade.
public partial class TarvtoPrefabmessageHanler
{
    /// <summary>Whether the fighter is in a sword lock. Set by events.</summary>
    [NotStored] public bool isGrabbing;
    [NotStored] public ParticleSystem? TsubaseriParticle;
    [NotStored] public SoundSource? TsubaseriSound;

    /// <summary>How long the hands take to move to the place where the blades cross, or back from it, in seconds.</summary>
    private const float HandsMoveTime = 0.16f;

    /// <summary>How far the hands have moved towards the point where the blades cross, from 0 to 1.</summary>
    private float meeting;

    private void TickSwordLock()
    {
        meeting = Maths.MoveTowards(meeting, isGrabbing ? 1 : 0, Clock.Delta / HandsMoveTime);
        if (!isGrabbing)
            return;
        if (StandsLocked && MyCombatant.Alive()?.combatant?.Status.IsEffectSet((int)StatusEffectID.SwordLock) == true)
            Grabbing(true);
        else
            PartBlades();
    }

    /// <summary>
    /// Whether the animator still shows the sword lock. It doesn't if the fighter has been struck by somebody else, thrown or killed.
    /// </summary>
    private bool StandsLocked => MyAnimator.Alive()?.GetState() is "Tsubaseri" or "TsubaseriOther";

    /// <summary>Ends the sword lock for both fighters, since neither of them can stay in it alone.</summary>
    /// <param name="besides">Another fighter to release, even if he isn't marked as locked.</param>
    public static void PartBlades(TarvtoPrefabmessageHanler? besides = null)
    {
        foreach (var fighter in World.Current.FindAll<TarvtoPrefabmessageHanler>())
        {
            if (!fighter.isGrabbing && fighter != besides)
                continue;
            fighter.isGrabbing = false;
            fighter.Grabbing(false);
        }
    }

    /// <summary>Continues the fighter's sword lock for one frame, or ends it if <paramref name="isGrabbing"/> is false.</summary>
    public void Grabbing(bool isGrabbing)
    {
        var mover = PlayerOBJ.Alive()?.Get<CNCameraRelativeSetup>();
        if (isGrabbing)
            HoldLock(mover);
        else
            EndLock(mover);
    }

    private void HoldLock(CNCameraRelativeSetup? mover)
    {
        if (IsPlayer)
        {
            if (!TsubaseriParticle.IsAlive())
                TsubaseriParticle = WeaponObj.Alive()?.Child("TsubaseriParticle")?.Get<ParticleSystem>();
            if (!TsubaseriSound.IsAlive())
                TsubaseriSound = World.Current.FindWithTag("SoundManager")?.Child("TsubaseriSoundManager")?.Get<SoundSource>();
            if (TsubaseriParticle.IsAlive())
                ShowSparks(TsubaseriParticle);
            if (TsubaseriSound.IsAlive() && !TsubaseriSound.IsPlaying)
                TsubaseriSound.Play();
        }
        if (!mover.IsAlive())
            return;
        character.Alive()?.Move(mover.MovementLast * (IsPlayer ? 1 : 2));
        mover.MovementSpeed = 1.3f;
    }

    /// <summary>Shows the sparks where the blades cross.</summary>
    private void ShowSparks(ParticleSystem sparks)
    {
        if (WorldObject.Get<LookUpEnemysCS>()?.enemyCombatant?.SpawnedObject.Alive() is { } other && Blade.Of(WorldObject) is { } own && Blade.Of(other) is { } its)
            sparks.Transform.Position = own.Meets(its);
        if (!sparks.IsPlaying)
            sparks.Play();
    }

    private void EndLock(CNCameraRelativeSetup? mover)
    {
        if (MyCombatant.Alive()?.combatant is { } fighter)
        {
            fighter.Status.RemoveEffect((int)StatusEffectID.SwordLock, force: true, single: true);
            fighter.Animations.Stop((int)AnimationTypeID.SwordLock);
        }
        // Steps back to make room for both swords. After a throw or a blow, there is enough room already.
        if (StandsLocked)
            WorldObject.Get<FightingSteps>()?.StepBack(0.4f);
        mover.Alive()?.MovementSpeed = PlayerSpeed;
        if (!IsPlayer)
            return;
        TsubaseriParticle.Alive()?.Stop();
        TsubaseriSound.Alive()?.Stop();
    }

    protected override void SetLimbGoals(int layer)
    {
        if (meeting <= 0 || !MyAnimator.IsAlive() || !PlayerOBJ.IsAlive() || Hand is not { } hand)
            return;
        // The hands start and stop gently.
        var weight = Maths.SmoothStep(meeting);
        MyAnimator.SetLimbGoal(Limb.RightHand, hand.Position, weight);
        MyAnimator.SetLimbGoal(Limb.LeftHand, hand.Position, weight);
    }

    [Living] private Transform? Hand => playerHand.Alive() ?? (playerHand = PlayerOBJ!.AllInChildren<Transform>().FindLast(static bone => bone.Name == "mixamorig:RightHand"));

    private Transform? playerHand;
}
