using System;
using System.Collections.Generic;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to the sword zone: turns the strokes that a finger draws there into cuts. A finger that rests raises the guard.
/// </summary>
public partial class SwipeAttack : Script
{
    /// <summary>The sword zone: the area of the screen in which the strokes of a finger are cuts.</summary>
    public CanvasImage? SwipeArea;

    /// <summary>
    /// Minimum speeds of the finger, in pixels per second. From <see cref="AtkOnSpeed"/>, the finger draws a stroke. From
    /// <see cref="AtkFireSpeed"/>, the stroke becomes a cut immediately, before the finger is lifted.
    /// </summary>
    public float AtkOnSpeed, AtkFireSpeed;

    /// <summary>
    /// How far the finger has to move to draw a stroke, in pixels. A trembling finger moves less, and so keeps its guard.
    /// </summary>
    public float AtkOnLength;

    /// <summary>
    /// The length at which a stroke becomes a cut before the finger is lifted, even if the finger is slow. In pixels.
    /// Adapted to the screen resolution when the duel starts.
    /// </summary>
    public float AtkFireLength;
    public float AtkFireLengthRate = 0.3f;

    /// <summary>
    /// A stroke becomes a cut immediately if the finger changes its direction by at least this angle, in degrees. The direction is measured from
    /// the start of the stroke, so a trembling finger near its start seems to turn all the time. Above 180, this never happens.
    /// </summary>
    public float AtkOverResetAngle;

    /// <summary>
    /// Minimum time between the starts of two cuts, in seconds. Should be shorter than a cut, so that the player
    /// can cut again as soon as the last cut has ended.
    /// </summary>
    public float AtkCoolTime;

    /// <summary>An object that is shown while the player guards.</summary>
    public WorldObject? AttackControllerParticle;

    /// <summary>An object with a physics body. Each stroke pushes it in the direction of the finger.</summary>
    public Transform? projectileObject;

    /// <summary>An object that moves once along each finished stroke, from its beginning to its end.</summary>
    public Transform? swipeIndicator;

    /// <summary>An object that follows the finger that leads the sword.</summary>
    public Transform? cursorIndicator;

    /// <summary>How long a stroke is kept while the player can't cut yet, in seconds. After that, the stroke is ignored.</summary>
    public float patience = 0.3f;

    /// <summary>Whether the finger is drawing a stroke that hasn't become a cut yet.</summary>
    public bool AtkSwipingFlag => strokes.IsDrawing;
    public Vector2 AtkStartPos => strokes.Start;
    public Vector2 AtkEndPos => strokes.End;
    public float AtkLength => strokes.Length;
    public float AtkSpeed => strokes.Speed;
    public float AtkAngle => strokes.Angle;

    /// <summary>The game time after which the next cut can begin, in seconds.</summary>
    [NotStored] public float NextAtk;

    /// <summary>The player's usual walking speed, in metres per second. While he has another one, his sword is locked.</summary>
    [NotStored] public float InitialRunSpeed;
    [NotStored] public StateAnimator? MyAnim;
    [NotStored] public Combatant? MyCombatant;
    [NotStored] public TarvtoPrefabmessageHanler? PlayerTarvHanler;
    [NotStored] public CNCameraRelativeSetup? CNCameraRelativeSetup;

    private static readonly int atkAngle = StateAnimator.Hash("AtkAngle"), atkLength = StateAnimator.Hash("AtkLength"),
        atkSpeed = StateAnimator.Hash("AtkSpeed"), atkId = StateAnimator.Hash("Atkid"), kakeHitId = StateAnimator.Hash("KakeHitID"), low = StateAnimator.Hash("Low");

    /// <summary>
    /// Layers of the player's animator. <c>StanceLayer</c> lets the blade follow the finger, <c>GuardLayer</c> raises it.
    /// </summary>
    private const int StanceLayer = 4, GuardLayer = 1;

    private readonly StrokeTracker strokes;

    private readonly KeyPresses keys = new();
    private Body? body;

    public SwipeAttack() => strokes = new(this);

    protected override void WhenEnabled()
    {
        Gestures.TouchDown += OnTouchDown;
        Gestures.TouchHeld += OnOn;
        Gestures.TouchUp += OnTouchUp;
        Gestures.SwipeEnd += OnSwipeEnd;
        Gestures.Swiping += OnSwiping;
        Gestures.Tapped += OnTapped;
    }

    protected override void WhenDisabled()
    {
        // The blade can't follow the finger any more, so it returns to its usual pose.
        MyAnim.Alive()?.SetLayerWeight(StanceLayer, 0);
        Gestures.TouchDown -= OnTouchDown;
        Gestures.TouchHeld -= OnOn;
        Gestures.TouchUp -= OnTouchUp;
        Gestures.SwipeEnd -= OnSwipeEnd;
        Gestures.Swiping -= OnSwiping;
        Gestures.Tapped -= OnTapped;
        // Releases the keys here, because LateInFrame isn't called while this component is switched off.
        keys.ReleaseAll();
        SetGuard(false);
    }

    protected override void WhenStarted()
    {
        FindPlayer();
        InitialRunSpeed = CNCameraRelativeSetup.Alive()?.MovementSpeed ?? 0;
        body = projectileObject.Alive()?.WorldObject.Get<Body>();
        AttackControllerParticle.Alive()?.Active = false;
        if (Tarv.Initialized)
            AtkFireLength *= AtkFireLengthRate + OptionComitResolution.GetResolution();
    }

    private void FindPlayer()
    {
        var player = Tarv.Initialized ? Tarv.Game.GetPlayer().Alive() : null;
        MyAnim = player?.Get<StateAnimator>();
        MyCombatant = ComponentHelper.GetCombatant(player);
        PlayerTarvHanler = player?.Get<TarvtoPrefabmessageHanler>();
        CNCameraRelativeSetup = player?.Get<CNCameraRelativeSetup>();
        combatantMesh = player?.InChildren<SkinnedRenderer>();
    }

    private void OnTouchDown(Finger touch)
    {
        fingers[touch.Id] = new(touch.Position, IsInZone(touch.Position), EventSystem.Under(touch.Position) != null);
        // If the system cancelled this finger's last touch, the end of its last movement was never reported.
        strokes.EndMovement(touch.Id);
        AtkSpeedforRX = 0;
    }

    public void OnSwiping(Swipe report)
    {
        MeasureLightTap(report);
        // A quick stroke can leave the zone within one frame. FindLeader then finds no finger, so the stroke
        // still belongs to the finger that led the sword before.
        if (FindLeader() is >= 0 and var leader)
            ChangeLeader(leader);
        if (AtkFingerID != report.Finger)
            return;
        report.Speed /= Gestures.Density;
        report.Start /= Gestures.Density;
        report.End /= Gestures.Density;
        if (strokes.Follow(report, Clock.Now))
            TryCut();
    }

    /// <summary>
    /// Turns the stroke of the player's finger into a cut. If the player isn't free yet, the cut
    /// waits for up to <see cref="patience"/> seconds.
    /// </summary>
    public void AttackFire()
    {
        strokes.Finish(AtkFingerID, Clock.Now);
        TryCut();
    }

    /// <summary>
    /// Begins the waiting cut if the player is free. The animator receives its direction, length and speed only
    /// now, so that they don't change the previous cut.
    /// </summary>
    private void TryCut()
    {
        if (strokes.GetWaitingCut(Clock.Now) is not { } cut || !IsFree)
            return;
        if (!MyAnim.IsAlive())
            FindPlayer();
        if (!MyAnim.IsAlive())
            return;
        MyAnim.WorldObject.Get<Watchfulness>()?.Cuts();
        SetGuard(false);
        MyAnim.SetLayerWeight(StanceLayer, 0);
        WriteStroke(MyAnim, cut);
        MyAnim.SetFloat(MyAnim.IsInState("KakeHitNew") ? kakeHitId : atkId, SetAttackAngleID(cut.Angle));
        MyAnim.SetFloat(low, MyAnim.WorldObject.Get<LookUpEnemysCS>()?.enemyCombatant?.Status.IsEffectSet((int)StatusEffectID.Fallen) == true ? 1 : 0);
        if (Clock.Now <= NextAtk)
            return;
        NextAtk = Clock.Now + AtkCoolTime;
        strokes.ForgetCut();
        TarvAttack();
        BreakSwordLock();
    }

    public void TarvAttack() => keys.Hold(InputKeyID.Attack, 0.02f);

    public void AttackFireRoutine() => keys.Hold(InputKeyID.Attack);

    /// <summary>
    /// Whether the player's fighter can begin a cut. False while he acts, can't move or is dead, and after the end of a duel.
    /// </summary>
    private bool IsFree => !GameData.instance.isLock && MyCombatant is { Dead: false, Status.StopMove: false, Actions: { ActionState: CombatantActionState.Available, IsWaiting: false } };

    private static void WriteStroke(StateAnimator animator, SwordStroke stroke)
    {
        animator.SetFloat(atkAngle, stroke.Angle);
        animator.SetFloat(atkLength, stroke.Length);
        animator.SetFloat(atkSpeed, stroke.Speed);
    }

    /// <summary>
    /// Returns the number from 1 to 8 that the animation clips use for a cut in this direction. In
    /// spite of its name, the method sets nothing.
    /// </summary>
    public float SetAttackAngleID(float angle) => StrokeDirection.Of(angle);

    private void BreakSwordLock()
    {
        if (PlayerTarvHanler.IsAlive() && (PlayerTarvHanler.isGrabbing || CNCameraRelativeSetup.IsAlive() && CNCameraRelativeSetup.MovementSpeed != InitialRunSpeed))
            CallLater(nameof(EndSwordLock), 0);
    }

    private void EndSwordLock() => TarvtoPrefabmessageHanler.PartBlades(PlayerTarvHanler);

    protected override void EveryFrame()
    {
        ChangeLeader(FindLeader());
        if (!MyAnim.IsAlive())
            FindPlayer();
        TryCut();
        TestGuard();
        SetKamae();
    }

    protected override void LateInFrame() => keys.Tick();

    private void OnTouchUp(Finger touch)
    {
        if (LeadsSword(touch))
        {
            SetGuard(false);
            EndLightTap(touch);
            TarvKakeAttack();
        }
        else if (fingers.TryGetValue(touch.Id, out var finger) && finger is { IsOnButton: false, BeganInZone: true })
            CutBeside();
    }

    /// <summary>
    /// Cuts when a finger taps outside the sword zone. A finger that has moved doesn't cut, since the player meant to step aside.
    /// </summary>
    private void OnTapped(Tap tap)
    {
        if (fingers.TryGetValue(tap.Finger, out var finger) && finger is { IsOnButton: false, BeganInZone: false })
            CutBeside();
    }

    private void CutBeside()
    {
        AttackFireRoutine();
        CountUpAttackCount();
    }

    public void CountUpAttackCount() => GameData.instance.attackCount++;

    private void OnSwipeEnd(Swipe report)
    {
        var leads = report.Finger == AtkFingerID;
        // A very quick stroke can end before its speed or length has led to a cut. The cut follows now.
        if (leads && AtkSwipingFlag)
            AttackFire();
        // This finger has finished its movement, so its next movement may cut again, even if another finger leads the sword now.
        strokes.EndMovement(report.Finger);
        if (!leads)
            return;
        if (body.IsAlive())
        {
            body.Velocity = Vector3.Zero;
            body.AddForce(new(report.Direction / Gestures.Density * MathF.Min(report.Speed * 0.0035f / Gestures.Density, 30), 0));
        }
        if (swipeIndicator.IsAlive())
            StartRoutine(ShowSwipeIndicator(report));
    }

    private IEnumerator<Wait> ShowSwipeIndicator(Swipe report)
    {
        for (var i = 0; i <= 5; i++)
        {
            if (!swipeIndicator.IsAlive() || Camera.Main is not { } camera)
                yield break;
            swipeIndicator.Position = camera.ScreenToWorld(new(Vector2.Lerp(report.Start, report.End, i / 5f), 5));
            yield return Wait.Frame;
        }
    }
}
