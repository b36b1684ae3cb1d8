using System;
using System.Collections.Generic;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// On the sword zone: makes cuts of the strokes that a finger draws there. A stroke writes its way and its length into the
/// swordsman's animator and presses the attack key; a finger that rests guards.
/// </summary>
public partial class SwipeAttack : Script
{
    /// <summary>The zone.</summary>
    public CanvasImage? SwipeArea;

    /// <summary>Pixels a second from which on a movement is a stroke, and from which on it is a cut before it has ended.</summary>
    public float AtkOnSpeed, AtkFireSpeed;

    /// <summary>Pixels after which a stroke is a cut before it has ended; the player's choice of sharpness changes it once.</summary>
    public float AtkFireLength;
    public float AtkFireLengthRate = 0.3f;

    /// <summary>A stroke that turns by so many degrees is a cut, and the next one begins.</summary>
    public float AtkOverResetAngle;

    /// <summary>Seconds between two cuts; no longer than a cut.</summary>
    public float AtkCoolTime;

    /// <summary>Shown while he guards.</summary>
    public WorldObject? AttackControllerParticle;

    /// <summary>Pushed by each stroke.</summary>
    public Transform? projectileObject;

    /// <summary>Runs once along each stroke.</summary>
    public Transform? swipeIndicator;

    /// <summary>Stays under the finger.</summary>
    public Transform? cursorIndicator;

    /// <summary>Seconds for which a stroke waits until the swordsman is free.</summary>
    public float patience = 0.3f;

    /// <summary>The finger that leads the sword; −1 for none.</summary>
    [NotStored] public int AtkFingerID = -1;
    public bool HittestFlag => AtkFingerID >= 0;

    /// <summary>A stroke has begun and is no cut yet.</summary>
    [NotStored] public bool AtkSwipingFlag;
    [NotStored] public Vector2 AtkStartPos, AtkEndPos;
    [NotStored] public float AtkLength, AtkSpeed, AtkAngle, NextAtk, InitialRunSpeed;
    [NotStored] public StateAnimator? MyAnim;
    [NotStored] public Combatant? MyCombatant;
    [NotStored] public TarvtoPrefabmessageHanler? PlayerTarvHanler;
    [NotStored] public CNCameraRelativeSetup? CNCameraRelativeSetup;

    private static readonly int atkAngle = StateAnimator.Hash("AtkAngle"), atkLength = StateAnimator.Hash("AtkLength"),
        atkSpeed = StateAnimator.Hash("AtkSpeed"), atkId = StateAnimator.Hash("Atkid"), kakeHitId = StateAnimator.Hash("KakeHitID");

    private const int Stance = 4, Guard = 1;

    /// <summary>The newest cut, until the swordsman has begun it.</summary>
    private (float Angle, float Length, float Speed) cut;
    private float waitsUntil = float.NegativeInfinity;

    /// <summary>By the finger's number, from when it comes down until the next one does.</summary>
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
        // No finger leads his blade any more.
        MyAnim.Alive()?.SetLayerWeight(Stance, 0);
        Gestures.TouchDown -= OnTouchDown;
        Gestures.TouchHeld -= OnOn;
        Gestures.TouchUp -= OnTouchUp;
        Gestures.SwipeEnd -= OnSwipeEnd;
        Gestures.Swiping -= OnSwiping;
        Gestures.Tapped -= OnTapped;
        // Whoever releases them is gone.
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

    /// <summary>Such a finger steps nobody aside.</summary>
    public bool HasTaken(int finger) => hands.TryGetValue(finger, out var hand) && hand.BeganInZone;

    /// <summary>A long flick aside ends in the zone and is none of the sword's; what has come farther than any flick is a stroke.</summary>
    private bool LeadsSword(Finger touch) =>
        IsInZone(touch.Position) && hands.TryGetValue(touch.Id, out var hand) && !hand.IsOnButton
        && (hand.BeganInZone || Vector2.Distance(hand.Began, touch.Position) > Gestures.LongestFlick);

    /// <summary>The last finger in the zone; −1 for none.</summary>
    private int FindLeader()
    {
        var fingers = Input.Fingers;
        for (var i = fingers.Count - 1; i >= 0; i--)
            if (LeadsSword(fingers[i]))
                return fingers[i].Id;
        return -1;
    }

    /// <summary>The stroke of one that leads no longer is a cut.</summary>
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
        // A bold stroke has left the zone before anybody could look again: it is still the leader's.
        if (FindLeader() is >= 0 and var leader)
            Follow(leader);
        if (AtkFingerID != report.Finger)
            return;
        report.Speed /= Gestures.Density;
        report.Start /= Gestures.Density;
        report.End /= Gestures.Density;
        if (report.Speed < AtkOnSpeed)
            return;
        if (!AtkSwipingFlag)
            (AtkSwipingFlag, AtkStartPos, AtkSpeed, AtkAngle) = (true, report.Start, report.Speed, report.Angle);
        Track(report);
    }

    private void Track(Swipe report)
    {
        (AtkEndPos, AtkSpeed) = (report.End, MathF.Max(AtkSpeed, report.Speed));
        AtkLength = Vector2.Distance(AtkStartPos, AtkEndPos);
        var turns = MathF.Abs(Maths.DeltaAngle(AtkAngle, report.Angle)) >= AtkOverResetAngle;
        if (turns)
            AttackFire();
        AtkAngle = report.Angle;
        if (!turns && (report.Speed >= AtkFireSpeed || AtkLength >= AtkFireLength))
            AttackFire();
    }

    /// <summary>The stroke becomes a cut, now or as soon as the swordsman is free.</summary>
    public void AttackFire()
    {
        // One movement of the hand is one cut, however long it goes on.
        if (hands.TryGetValue(AtkFingerID, out var hand) && !hand.HasCut)
            (cut, waitsUntil, hand.HasCut) = ((AtkAngle, AtkLength, AtkSpeed), Clock.Now + patience, true);
        AtkSwipingFlag = false;
        AtkLength = AtkSpeed = AtkAngle = 0;
        AtkStartPos = AtkEndPos = Vector2.Zero;
        TryCut();
    }

    /// <summary>A cut that runs must not bend with a later stroke, so all is written when it begins.</summary>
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
        if (Clock.Now <= NextAtk)
            return;
        (NextAtk, waitsUntil) = (Clock.Now + AtkCoolTime, float.NegativeInfinity);
        TarvAttack();
        BreakSwordLock();
    }

    public void TarvAttack() => keys.Hold(InputKeyID.Attack, 0.02f);

    public void AttackFireRoutine() => keys.Hold(InputKeyID.Attack);

    /// <summary>After the end of the duel the sword rests.</summary>
    private bool IsFree => !GameData.instance.isLock && MyCombatant is { Dead: false, Status.StopMove: false, Actions: { ActionState: CombatantActionState.Available, IsWaiting: false } };

    private static void WriteStroke(StateAnimator animator, float angle, float length, float speed)
    {
        animator.SetFloat(atkAngle, angle);
        animator.SetFloat(atkLength, length);
        animator.SetFloat(atkSpeed, speed);
    }

    /// <summary>The eight ways of a cut, as clips number them.</summary>
    public float SetAttackAngleID(float angle) => StrokeWay.Of(angle);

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

    /// <summary>Who has moved beside the zone meant to step aside, even if his hand was too slow for it.</summary>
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
        // The boldest strokes are over before they have passed any threshold.
        if (leads && AtkSwipingFlag)
            AttackFire();
        // A finger that has rested can cut again, also when another one leads meanwhile.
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
