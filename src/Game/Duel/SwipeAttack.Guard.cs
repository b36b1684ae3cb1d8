using System;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

// A finger that rests in the zone guards and leads the blade; one that moves too little for a cut is a light tap with it.
public partial class SwipeAttack
{
    private static readonly int kamaeX = StateAnimator.Hash("KamaePositionX"), kamaeY = StateAnimator.Hash("KamaePositionY");

    /// <summary>Shines while he guards.</summary>
    [NotStored] public SkinnedRenderer? combatantMesh;

    /// <summary>Of the zone's finger, in pixels.</summary>
    [NotStored] public Vector2 AtkFingerPos;

    /// <summary>Where the blade points: −1 to 1 from left to right and from below to above.</summary>
    [NotStored] public Vector2 KamaePosition;

    /// <summary>The fastest report of the stroke that may become a weak one.</summary>
    [NotStored] public float AtkAngleforRX, AtkSpeedforRX, AtkLengthforRX;

    private float guardsSince = -1;

    public void OnOn(Finger touch)
    {
        if (MyCombatant is not { Dead: false } fighter || !fighter.IsPlayerControlled())
            return;
        // One that the system has taken away is never lifted.
        if (touch.IsOver)
        {
            AtkSwipingFlag = false;
            SetGuard(false);
            return;
        }
        if (!LeadsSword(touch))
            return;
        if (PlayerTarvHanler.IsAlive() && !PlayerTarvHanler.CheckBattou())
            SetGuard(true);
        if (touch.Id == FindLeader())
            Lead(touch.Position);
    }

    /// <summary>The blade follows the finger.</summary>
    private void Lead(Vector2 position)
    {
        AtkFingerPos = position;
        if (cursorIndicator.IsAlive() && Camera.Main is { } camera)
            cursorIndicator.Position = camera.ScreenToWorld(new(position, 5));
        KamaePosition = Vector2.Clamp(SwipeArea!.Layout.ShareAt(position), Vector2.Zero, Vector2.One) * 2 - Vector2.One;
    }

    /// <summary>Seconds until a guard is down again.</summary>
    private const float Lowering = 0.16f;

    /// <summary>The share of the way to the finger that the blade goes in a second.</summary>
    private const float LeadPace = 14;

    /// <summary>Seconds until a guard is up whose arms the finger's stance doesn't cover yet. It covers them after cuts and wounds, and gives way more slowly than they rise.</summary>
    private const float Raising = 0.1f;

    /// <summary>Whether the finger has led the blade in the last frame, and since when.</summary>
    private bool led;
    private float ledSince;

    /// <summary>Seconds until the present guard is up; null for the usual time.</summary>
    private float? raising;

    private void SetKamae()
    {
        if (!MyAnim.IsAlive())
            return;
        var stands = MyAnim.IsInState("Targeted");
        var leads = stands && !MyAnim.IsInState("Guarded", Guard);
        if (leads != led || !stands)
            raising = !stands || Clock.Now - ledSince < Lowering ? Raising : null;
        if (leads && !led)
            ledSince = Clock.Now;
        led = leads;
        MyAnim.SetLayerWeight(Stance, leads ? 1 : 0, leads ? Lowering : null);
        MyAnim.SetLayerWeight(Guard, leads ? 0 : 1, leads ? Lowering : raising);
        if (!stands)
            return;
        // A finger comes down anywhere at once; the blade has a way to go.
        var shown = new Vector2(MyAnim.GetFloat(kamaeX), MyAnim.GetFloat(kamaeY));
        shown = Vector2.Lerp(shown, KamaePosition, MathF.Min(1, LeadPace * Clock.Delta));
        MyAnim.SetFloat(kamaeX, shown.X);
        MyAnim.SetFloat(kamaeY, shown.Y);
    }

    private void TestGuard()
    {
        if (guardsSince >= 0 && (!HittestFlag || MyCombatant is { } fighter && HasLeapt(fighter)))
            SetGuard(false);
        if (guardsSince >= 0 && combatantMesh.IsAlive())
            combatantMesh.Material.Alive()?.SetFloat("_RimLight_Power", Maths.PingPong((Clock.Now - guardsSince) * 2, 1));
    }

    public void SetGuard(bool isGuard)
    {
        if (!isGuard)
            EndGuard();
        else if (!Tarv.Game.Paused && MyCombatant is { } fighter && IsFree && !HasLeapt(fighter) && !fighter.Status.IsEffectSet((int)StatusEffectID.Guard)
            && fighter.Abilities.Get((int)AbilityID.Guard) is { } ability)
        {
            ability.AutoUse(fighter);
            GuardEffect(true);
            AttackControllerParticle.Alive()?.Active = true;
        }
    }

    /// <summary>Until he stands firmly again.</summary>
    private static bool HasLeapt(Combatant fighter) => fighter.Status.IsEffectSet((int)StatusEffectID.SideStep);

    private void EndGuard()
    {
        // The guard of a short touch can begin after its end.
        if (guardsSince < 0 && MyCombatant?.Status.IsEffectSet((int)StatusEffectID.Guard) != true)
            return;
        MyCombatant?.Status.RemoveEffect((int)StatusEffectID.Guard, force: true);
        AttackControllerParticle.Alive()?.Active = false;
        GuardEffect(false);
        if (MyAnim.IsAlive() && MyAnim.IsInState("Guarded", Guard))
            MyAnim.CrossFade("Empty", 0.1f, Guard);
    }

    public void GuardEffect(bool isGuard)
    {
        guardsSince = isGuard ? Clock.Now : -1;
        if (!combatantMesh.IsAlive())
            return;
        combatantMesh.Material.Alive()?.SetFloat("_RimLight", isGuard ? 1 : 0);
        combatantMesh.Material.Alive()?.SetFloat("_RimLight_Power", 0);
    }

    private void OfferWeakStroke(Swipe report)
    {
        if (IsInZone(report.Start) && report.Speed >= AtkSpeedforRX)
            (AtkSpeedforRX, AtkAngleforRX) = (report.Speed, report.Angle);
    }

    /// <summary>Decided a frame later, when a cut of the same touch has been told.</summary>
    private void EndWeakStroke(Finger touch)
    {
        AtkLengthforRX = Vector2.Distance(hands[touch.Id].Began, touch.Position);
        CallLater(nameof(DecideWeakStroke), 0);
    }

    private void DecideWeakStroke()
    {
        var (angle, length, speed) = (AtkAngleforRX, AtkLengthforRX, AtkSpeedforRX);
        AtkSpeedforRX = 0;
        if (!IsFree || speed >= AtkOnSpeed && length >= AtkFireLength || !MyAnim.IsAlive())
            return;
        MyAnim.SetLayerWeight(Stance, 0);
        WriteStroke(MyAnim, angle, length, speed);
        if (MyAnim.IsInState("KakeHitNew") && MyCombatant?.Status.IsEffectSet((int)StatusEffectID.MayRiposte) != true)
            MyAnim.SetFloat(kakeHitId, SetAttackAngleID(angle));
        else if (!MyAnim.IsInState("DaiGiri"))
            MyAnim.SetFloat(atkId, SetAttackAngleID(angle));
        TarvKakeAttack();
        BreakSwordLock();
    }
}
