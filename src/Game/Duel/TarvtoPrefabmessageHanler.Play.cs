/*
 * Slows time briefly after a hit, switches collisions between the two layers of fighters, and runs
 * the sword lock. While isGrabbing is raised, each TickSwordLock holds the lock through
 * Grabbing(true), until the status effect SwordLock is gone; then it lowers the flag and lets
 * Grabbing(false) clean up. SetLimbGoals reads the same flag to bring the hands together. HitStop
 * and EndHitStop share isSlow, which also tells ScaleWithoutHitStop that the slowness is only a
 * hit stop.
 */
using System.Collections.Generic;
using Content;
using Halden;
using TarvFramework;

// Time that stands still, bodies that pass each other, locked swords and throws.
public partial class TarvtoPrefabmessageHanler
{
    private const int Players = 14, Enemies = 15;
    private const float Slow = 0.1f;

    /// <summary>Both blades are locked with the other's. Events raise it.</summary>
    [NotStored] public bool isGrabbing;
    [NotStored] public ParticleSystem? TsubaseriParticle;
    [NotStored] public SoundSource? TsubaseriSound;

    private bool isSlow, bodiesPass;

    /// <summary>How fast time runs, and will run again after a hit stop.</summary>
    internal static float ScaleWithoutHitStop => Clock.Scale == Slow && World.Current.FindAll<TarvtoPrefabmessageHanler>().Exists(fighter => fighter.isSlow) ? 1 : Clock.Scale;

    /// <summary>Everything moves at a tenth of its speed for a moment.</summary>
    /// <param name="stopTime">Of game time, so that it lasts ten times as long.</param>
    public void HitStop(float stopTime)
    {
        if (!isSlow)
            Tarv.Game.TimeScale = Slow;
        isSlow = true;
        Clock.Scale = Slow;
        MyAnimator.Alive()?.Speed = Slow;
        // A hit during a hit stop restarts the wait instead of ending with the first one. With a
        // stopTime of 0.05, time is slow for about half a real second.
        CancelCalls(nameof(EndHitStop));
        CallLater(nameof(EndHitStop), stopTime);
    }

    private void EndHitStop()
    {
        if (!isSlow)
            return;
        isSlow = false;
        Tarv.Game.ResetTimeScale();
        MyAnimator.Alive()?.Speed = 1;
        // A pause that came meanwhile stays.
        if (Clock.Scale == Slow)
            Clock.Scale = 1;
    }

    /// <summary>
    /// Also records the choice in bodiesPass. The layers are shared, so this affects all fighters
    /// on them.
    /// </summary>
    private void SwitchBodies(bool pass) => Physics.IgnoreLayers(Players, Enemies, bodiesPass = pass);

    private static void SetLookUp(WorldObject? fighter, bool looks) => fighter.Alive()?.Get<LookUpEnemysCS>().Alive()?.LookUp = looks;

    private void TickSwordLock()
    {
        if (!isGrabbing)
            return;
        Grabbing(true);
        // A missing combatant counts as having no status effect, so the lock ends then too.
        if (MyCombatant.Alive()?.combatant?.Status.IsEffectSet((int)StatusEffectID.SwordLock) == true)
            return;
        isGrabbing = false;
        Grabbing(false);
    }

    /// <summary>One frame of locked swords, or their end.</summary>
    public void Grabbing(bool isGrabbing)
    {
        // The parameter hides the field of the same name. A call with false therefore leaves the
        // field raised, and the next TickSwordLock holds the lock again if nothing lowers it.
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
        // SwipeAttack takes a speed other than the usual one as a sign of locked swords, so
        // EndLock has to restore PlayerSpeed.
        mover.MovementSpeed = 1.3f;
    }

    /// <summary>Where the blades cross.</summary>
    private void ShowSparks(ParticleSystem sparks)
    {
        // Without an opponent or one of the blades, the sparks still play, but stay where they
        // were.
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
        // Both swords want room again; a throw makes its own.
        if (MyAnimator.IsAlive() && MyAnimator.GetState() is not ("Nage" or "Nagerare"))
            WorldObject.Get<FightingSteps>()?.StepBack(0.4f);
        mover.Alive()?.MovementSpeed = PlayerSpeed;
        if (!IsPlayer)
            return;
        TsubaseriParticle.Alive()?.Stop();
        TsubaseriSound.Alive()?.Stop();
    }

    protected override void SetLimbGoals(int layer)
    {
        // Hand comes last because its search needs a living PlayerOBJ.
        if (!isGrabbing || !MyAnimator.IsAlive() || !PlayerOBJ.IsAlive() || Hand is not { } hand)
            return;
        MyAnimator.SetLimbGoal(Limb.RightHand, hand.Position, 1);
        MyAnimator.SetLimbGoal(Limb.LeftHand, hand.Position, 1);
    }

    /// <summary>
    /// The bone is searched for once and kept until it is destroyed. If several share the name, the
    /// last one counts.
    /// </summary>
    [Living] private Transform? Hand => playerHand.Alive() ?? (playerHand = PlayerOBJ!.AllInChildren<Transform>().FindLast(static bone => bone.Name == "mixamorig:RightHand"));

    private Transform? playerHand;
}
