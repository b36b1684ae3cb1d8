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

    /// <summary>The number of the finger that leads the sword; −1 for none.</summary>
    [NotStored] public int AtkFingerID = -1;
    public bool HittestFlag => AtkFingerID >= 0;

    /// <summary>Whether the finger is drawing a stroke that hasn't become a cut yet.</summary>
    [NotStored] public bool AtkSwipingFlag;
    [NotStored] public Vector2 AtkStartPos, AtkEndPos;
    [NotStored] public float AtkLength, AtkSpeed, AtkAngle, NextAtk, InitialRunSpeed;
    [NotStored] public StateAnimator? MyAnim;
    [NotStored] public Combatant? MyCombatant;
    [NotStored] public TarvtoPrefabmessageHanler? PlayerTarvHanler;
    [NotStored] public CNCameraRelativeSetup? CNCameraRelativeSetup;

    private static readonly int atkAngle = StateAnimator.Hash("AtkAngle"), atkLength = StateAnimator.Hash("AtkLength"),
        atkSpeed = StateAnimator.Hash("AtkSpeed"), atkId = StateAnimator.Hash("Atkid"), kakeHitId = StateAnimator.Hash("KakeHitID"), low = StateAnimator.Hash("Low");

    private const int Stance = 4, Guard = 1;

    /// <summary>The cut that waits until the player is free to begin it.</summary>
    private (float Angle, float Length, float Speed) cut;
    private float waitsUntil = float.NegativeInfinity;

    /// <summary>All fingers by their number. Each is kept until the next finger with the same number touches the screen.</summary>
    private readonly Dictionary<int, SwordFinger> hands = [];
    private Body? body;
    private readonly KeyPresses keys = new();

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
        MyAnim.Alive()?.SetLayerWeight(Stance, 0);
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

    private bool IsInZone(Vector2 point) => SwipeArea.IsAlive() && SwipeArea.Layout.ContainsScreenPoint(point);

    /// <summary>Returns whether the finger came down in the sword zone. Such a finger never makes the player step aside.</summary>
    public bool HasTaken(int finger) => hands.TryGetValue(finger, out var hand) && hand.BeganInZone;

    /// <summary>
    /// Returns whether the finger leads the sword. A finger that came down outside the sword zone must first move farther than a flick.
    /// </summary>
    private bool LeadsSword(Finger touch) =>
        IsInZone(touch.Position) && hands.TryGetValue(touch.Id, out var hand) && !hand.IsOnButton
        && (hand.BeganInZone || Vector2.Distance(hand.Began, touch.Position) > Gestures.LongestFlick);

    /// <summary>Returns the newest finger that can lead the sword, or −1 if there is none.</summary>
    private int FindLeader()
    {
        var fingers = Input.Fingers;
        for (var i = fingers.Count - 1; i >= 0; i--)
            if (LeadsSword(fingers[i]))
                return fingers[i].Id;
        return -1;
    }

    /// <summary>
    /// Changes which finger leads the sword; −1 for none. If the previous finger was drawing a stroke, this stroke becomes a cut.
    /// </summary>
    private void Follow(int leader)
    {
        if (AtkSwipingFlag && leader != AtkFingerID)
            AttackFire();
        AtkFingerID = leader;
    }

    private void OnTouchDown(Finger touch)
    {
        hands[touch.Id] = new(touch.Position, IsInZone(touch.Position), EventSystem.Under(touch.Position) != null);
        AtkSpeedforRX = 0;
    }

    public void OnSwiping(Swipe report)
    {
        OfferWeakStroke(report);
        // A quick stroke can leave the zone within one frame. FindLeader then finds no finger, so the stroke
        // still belongs to the finger that led the sword before.
        if (FindLeader() is >= 0 and var leader)
            Follow(leader);
        if (AtkFingerID != report.Finger)
            return;
        report.Speed /= Gestures.Density;
        report.Start /= Gestures.Density;
        report.End /= Gestures.Density;
        if (report.Speed < AtkOnSpeed || !AtkSwipingFlag && Vector2.Distance(report.Start, report.End) < AtkOnLength)
            return;
        if (!AtkSwipingFlag)
        {
            AtkSwipingFlag = true;
            AtkStartPos = report.Start;
            AtkSpeed = report.Speed;
            AtkAngle = report.Angle;
        }
        Track(report);
    }

    private void Track(Swipe report)
    {
        AtkEndPos = report.End;
        AtkSpeed = MathF.Max(AtkSpeed, report.Speed);
        AtkLength = Vector2.Distance(AtkStartPos, AtkEndPos);
        var turns = MathF.Abs(Maths.DeltaAngle(AtkAngle, report.Angle)) >= AtkOverResetAngle;
        if (turns)
            AttackFire();
        AtkAngle = report.Angle;
        if (!turns && (report.Speed >= AtkFireSpeed || AtkLength >= AtkFireLength))
            AttackFire();
    }

    /// <summary>
    /// Turns the stroke of the player's finger into a cut. If the player isn't free yet, the cut
    /// waits for up to <see cref="patience"/> seconds.
    /// </summary>
    public void AttackFire()
    {
        // A finger makes only one cut in each movement. It has to stop or be lifted before it can cut again.
        if (hands.TryGetValue(AtkFingerID, out var hand) && !hand.HasCut)
            (cut, waitsUntil, hand.HasCut) = ((AtkAngle, AtkLength, AtkSpeed), Clock.Now + patience, true);
        AtkSwipingFlag = false;
        AtkLength = AtkSpeed = AtkAngle = 0;
        AtkStartPos = AtkEndPos = Vector2.Zero;
        TryCut();
    }

    /// <summary>
    /// Begins the waiting cut if the player is free. The animator receives its direction, length and speed only
    /// now, so that they don't change the previous cut.
    /// </summary>
    private void TryCut()
    {
        if (Clock.Now > waitsUntil || !IsFree)
            return;
        if (!MyAnim.IsAlive())
            FindPlayer();
        if (!MyAnim.IsAlive())
            return;
        MyAnim.WorldObject.Get<Watchfulness>()?.Cuts();
        SetGuard(false);
        MyAnim.SetLayerWeight(Stance, 0);
        WriteStroke(MyAnim, cut.Angle, cut.Length, cut.Speed);
        MyAnim.SetFloat(MyAnim.IsInState("KakeHitNew") ? kakeHitId : atkId, SetAttackAngleID(cut.Angle));
        MyAnim.SetFloat(low, MyAnim.WorldObject.Get<LookUpEnemysCS>()?.enemyCombatant?.Status.IsEffectSet((int)StatusEffectID.Fallen) == true ? 1 : 0);
        if (Clock.Now <= NextAtk)
            return;
        (NextAtk, waitsUntil) = (Clock.Now + AtkCoolTime, float.NegativeInfinity);
        TarvAttack();
        BreakSwordLock();
    }

    public void TarvAttack() => keys.Hold(InputKeyID.Attack, 0.02f);

    public void AttackFireRoutine() => keys.Hold(InputKeyID.Attack);

    /// <summary>
    /// Whether the player's fighter can begin a cut. False while he acts, can't move or is dead, and after the end of a duel.
    /// </summary>
    private bool IsFree => !GameData.instance.isLock && MyCombatant is { Dead: false, Status.StopMove: false, Actions: { ActionState: CombatantActionState.Available, IsWaiting: false } };

    private static void WriteStroke(StateAnimator animator, float angle, float length, float speed)
    {
        animator.SetFloat(atkAngle, angle);
        animator.SetFloat(atkLength, length);
        animator.SetFloat(atkSpeed, speed);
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
        Follow(FindLeader());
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
            EndWeakStroke(touch);
            TarvKakeAttack();
        }
        else if (hands.TryGetValue(touch.Id, out var hand) && hand is { IsOnButton: false, BeganInZone: true })
            CutBeside();
    }

    /// <summary>
    /// Cuts when a finger taps outside the sword zone. A finger that has moved doesn't cut, since the player meant to step aside.
    /// </summary>
    private void OnTapped(Tap tap)
    {
        if (hands.TryGetValue(tap.Finger, out var hand) && hand is { IsOnButton: false, BeganInZone: false })
            CutBeside();
    }

    private void CutBeside()
    {
        AttackFireRoutine();
        CountUpAttackCount();
    }

    public void TarvKakeAttack() => keys.Hold(InputKeyID.Kake);

    public void CountUpAttackCount() => GameData.instance.attackCount++;

    private void OnSwipeEnd(Swipe report)
    {
        var leads = report.Finger == AtkFingerID;
        // A very quick stroke can end before its speed or length has led to a cut. The cut follows now.
        if (leads && AtkSwipingFlag)
            AttackFire();
        // This finger has finished its movement, so its next movement may cut again, even if another finger leads the sword now.
        if (hands.TryGetValue(report.Finger, out var hand))
            hand.HasCut = false;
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
