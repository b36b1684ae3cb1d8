using System;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

// Guards. A finger in the sword zone raises the guard until it cuts or is lifted. While the player stands ready without a guard, his
// blade points to where the finger last was.
public partial class SwipeAttack
{
    private static readonly int kamaeX = StateAnimator.Hash("KamaePositionX"), kamaeY = StateAnimator.Hash("KamaePositionY");

    /// <summary>The player's body, which shines while he guards.</summary>
    [NotStored] public SkinnedRenderer? combatantMesh;

    /// <summary>The position on the screen of the finger that leads the blade, in pixels.</summary>
    [NotStored] public Vector2 AtkFingerPos;

    /// <summary>Where the blade points. X is −1 on the left and 1 on the right, Y is −1 at the bottom and 1 at the top.</summary>
    [NotStored] public Vector2 KamaePosition;

    /// <summary>The game time at which the current guard began, in seconds; −1 if the player doesn't guard.</summary>
    private float guardsSince = -1;

    private readonly GuardBlend blend = new();

    public void OnOn(Finger touch)
    {
        if (MyCombatant is not { Dead: false } fighter || !fighter.IsPlayerControlled())
            return;
        // If the system cancels a touch, the finger is never reported as lifted. This call is then the only report of the touch's end.
        if (touch.IsOver)
        {
            strokes.Cancel();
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

    /// <summary>Lets the blade follow the finger.</summary>
    private void Lead(Vector2 position)
    {
        AtkFingerPos = position;
        if (cursorIndicator.IsAlive() && Camera.Main is { } camera)
            cursorIndicator.Position = camera.ScreenToWorld(new(position, 5));
        KamaePosition = Vector2.Clamp(SwipeArea!.Layout.ShareAt(position), Vector2.Zero, Vector2.One) * 2 - Vector2.One;
    }

    /// <summary>How quickly the blade follows the finger: in 0.01 seconds, it covers this percentage of the remaining distance.</summary>
    private const float FollowRate = 14;

    private void SetKamae()
    {
        if (!MyAnim.IsAlive())
            return;
        var stands = MyAnim.IsInState("Targeted");
        var leads = stands && !MyAnim.IsInState("Guarded", GuardLayer);
        var seconds = blend.Tick(stands, leads, Clock.Now);
        MyAnim.SetLayerWeight(StanceLayer, leads ? 1 : 0, leads ? seconds : null);
        MyAnim.SetLayerWeight(GuardLayer, leads ? 0 : 1, seconds);
        if (!stands)
            return;
        // The finger can touch the screen far from where the blade points. The blade must not jump there, so it moves gradually.
        var shown = new Vector2(MyAnim.GetFloat(kamaeX), MyAnim.GetFloat(kamaeY));
        shown = Vector2.Lerp(shown, KamaePosition, MathF.Min(1, FollowRate * Clock.Delta));
        MyAnim.SetFloat(kamaeX, shown.X);
        MyAnim.SetFloat(kamaeY, shown.Y);
    }

    private void TestGuard()
    {
        if (guardsSince >= 0 && (!HittestFlag || MyCombatant is { } fighter && (fighter.Dead || HasLeapt(fighter))))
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

    /// <summary>Returns whether the fighter is leaping, or still regaining his balance after a leap.</summary>
    private static bool HasLeapt(Combatant fighter) => fighter.Status.IsEffectSet((int)StatusEffectID.SideStep);

    private void EndGuard()
    {
        // A short touch can end before the guard's status effect begins. guardsSince is already −1 then, so the status effect has to
        // be checked too. Otherwise such a guard would never end.
        if (guardsSince < 0 && MyCombatant?.Status.IsEffectSet((int)StatusEffectID.Guard) != true)
            return;
        MyCombatant?.Status.RemoveEffect((int)StatusEffectID.Guard, force: true);
        AttackControllerParticle.Alive()?.Active = false;
        GuardEffect(false);
        if (MyAnim.IsAlive() && MyAnim.IsInState("Guarded", GuardLayer))
            MyAnim.CrossFade("Empty", 0.1f, GuardLayer);
    }

    public void GuardEffect(bool isGuard)
    {
        guardsSince = isGuard ? Clock.Now : -1;
        if (!combatantMesh.IsAlive())
            return;
        combatantMesh.Material.Alive()?.SetFloat("_RimLight", isGuard ? 1 : 0);
        combatantMesh.Material.Alive()?.SetFloat("_RimLight_Power", 0);
    }
}
