using System;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>On the player: walks him as the camera sees it, and makes a side step of a flick.</summary>
public class CNCameraRelativeSetup : Script
{
    /// <summary>World units per second.</summary>
    public float MovementSpeed = 2;

    /// <summary>Metres for each pixel of a flick.</summary>
    public float StepFactor = 0.01f;
    public ParticleSystem? stepParticle;

    /// <summary>How far each frame of a sword lock pushes.</summary>
    public Vector3 MovementLast;

    private static readonly int speed = StateAnimator.Hash("Speed"), sideSpeed = StateAnimator.Hash("DirectionSpeed"), onTargeted = StateAnimator.Hash("OnTargeted");

    /// <summary>Frames in which a step's ways were measured.</summary>
    private const float StepFrames = 60;

    /// <summary>Pixels beyond which a flick leads no farther.</summary>
    private const float LongestStep = 150;

    /// <summary>The share of that way for which he has breath when he has just leapt.</summary>
    private const float Stumble = 0.4f;

    /// <summary>The share of a flick that may lead towards the other one or away from him.</summary>
    private const float Aslant = 0.5f;

    /// <summary>The share of a way aside on the screen from which on it leads to the other one or away from him.</summary>
    private const float BesideEachOther = 0.85f;

    /// <summary>The share of a way aside that must lead round the other one, or who only walks on becomes slower.</summary>
    private const float HardlyAside = 0.1f;

    private StateAnimator? animator;
    private CharacterMover? mover;

    /// <summary>His last way round the other one, as long as the same key leads him there; and which one that is, by its sign.</summary>
    private Vector3 aside;
    private float side;

    /// <summary>He has begun that way at the sight of the blow that still comes.</summary>
    private bool givesWay;

    protected override void WhenStarted()
    {
        animator = WorldObject.Get<StateAnimator>();
        // The model's own animator hands its bones on.
        if (animator.IsAlive() && WorldObject.AllInChildren<StateAnimator>().Find(other => other != animator) is { } model)
        {
            animator.Skeleton = model.Skeleton;
            Destroy(model);
        }
    }

    protected override void WhenEnabled()
    {
        mover = WorldObject.Get<CharacterMover>();
        Gestures.DragEnd += OnDragEnd;
    }

    protected override void WhenDisabled() => Gestures.DragEnd -= OnDragEnd;

    /// <summary>Who goes on without it after a fight holds no sword any more.</summary>
    protected override void WhenDestroyed()
    {
        if (!animator.IsAlive())
            return;
        animator.SetBool(onTargeted, false);
        animator.MovesObject = false;
    }

    protected override void EveryFrame()
    {
        if (!mover.IsAlive() || !mover.Enabled)
            return;
        var stick = new Vector2(Input.Axis("Horizontal"), Input.Axis("Vertical"));
        // Two keys lead no faster than one.
        var way = Tarv.Control.Blocked || IsBusy ? Vector3.Zero : OnGround(stick / MathF.Max(1, stick.Length()));
        // Also while a cut keeps him from it, or another key leads him aslant: the hand hasn't begun anything new.
        IsLedAside = MathF.Abs(stick.X) > 0.5f;
        IsLedStraight = !IsLedAside && MathF.Abs(stick.Y) > 0.5f;
        WalksAside = MathF.Abs(stick.Y) < MathF.Abs(stick.X) * Level;
        var isStruckAt = WorldObject.Get<Watchfulness>()?.Striker.IsAlive() == true;
        if (!WalksAside || stick.X * side <= 0)
            (side, aside, givesWay) = (stick.X, Vector3.Zero, isStruckAt);
        givesWay &= isStruckAt;
        way = way.LengthSquared() <= 0.001f ? Vector3.Zero : Straight(way, pushes: stick.Y > MathF.Abs(stick.X));
        mover.Move((way * Haste + Physics.Gravity) * (MovementSpeed * Clock.Delta));
        if (!animator.IsAlive())
            return;
        animator.SetBool(onTargeted, true);
        animator.SetFloat(speed, Vector3.Dot(mover.Velocity, Transform.Forward) * MovementSpeed / 1.5f);
        animator.SetFloat(sideSpeed, Vector3.Dot(mover.Velocity, Transform.Right) * MovementSpeed / 1.5f);
        animator.MovesObject = true;
    }

    /// <summary>What his state and equipment make of his own pace; 1 for nothing.</summary>
    private float Haste => ComponentHelper.GetCombatant(WorldObject) is { } fighter && fighter.Setting.moveSettings.runSpeed.GetValue(fighter, fighter) is > 0 and var own
        ? fighter.GetMoveSpeed(MoveSpeedType.Run) / own : 1;

    /// <summary>The keys say left or right on the screen, which leads to nobody.</summary>
    public bool WalksAside { get; private set; }

    /// <summary>Left or right is held, alone or with another key.</summary>
    public bool IsLedAside { get; private set; }

    /// <summary>Back or ahead, and to no side.</summary>
    public bool IsLedStraight { get; private set; }

    /// <summary>Who pushes against his opponent doesn't slide round him, or the camera would turn with him without end.</summary>
    /// <param name="pushes">The keys say ahead: near him that means him, though the camera looks aslant at both.</param>
    private Vector3 Straight(Vector3 way, bool pushes)
    {
        // Between two he steps aside from the one who strikes, though the other may be nearer.
        if (Opponent is not { } opponent)
            return way;
        var between = (opponent.Transform.Position - Transform.Position) with { Y = 0 };
        var towards = Maths.Normalize(between);
        // Neither side leads to him: the camera looks aslant at both, and one of them would end before his weapon.
        if (WalksAside)
            return Round(way, towards);
        return between.Length() < 1.2f && pushes ? towards * way.Length() : way;
    }

    [Living] private WorldObject? Opponent => WorldObject.Get<Watchfulness>()?.Striker.Alive() ?? WorldObject.Get<LookUpEnemysCS>()?.enemyCombatant?.SpawnedObject.Alive();

    /// <summary>
    /// Where the screen shows the two beside each other, left and right lead to him and away: who gives way goes on round him
    /// as he did, or he would turn back in each frame and stand still before the blade. Anybody else comes to rest there.
    /// </summary>
    private Vector3 Round(Vector3 way, Vector3 towards)
    {
        var across = Across(way, towards);
        if (givesWay && Vector3.Dot(across, aside) < 0 && MathF.Abs(Vector3.Dot(way, towards)) > BesideEachOther * way.Length())
            across = -across;
        aside = across;
        return givesWay ? across : across * MathF.Min(1, Vector3.Dot(way, Maths.Normalize(across)) / (way.Length() * HardlyAside));
    }

    private static Vector3 Across(Vector3 way, Vector3 towards) => Maths.Normalize(way - towards * Vector3.Dot(way, towards)) * way.Length();

    /// <summary>A stick is never quite level; a thumb that means the side keeps it below this slope.</summary>
    private const float Level = 0.3f;

    private bool IsBusy => ComponentHelper.GetCombatant(WorldObject) is { } fighter && (fighter.Dead || fighter.Status.StopMovement || HasWon);

    /// <summary>Nobody stands against him any more: he stays in the picture, whatever key he still holds.</summary>
    private bool HasWon => WorldObject.Get<LookUpEnemysCS>() is { enemyCombatant: null };

    /// <summary>Up on the screen is away from the camera, whichever way it looks.</summary>
    private static Vector3 OnGround(Vector2 onScreen)
    {
        if (Camera.Main is not { } camera)
            return Vector3.Zero;
        var (right, forward) = (camera.Transform.Right with { Y = 0 }, camera.Transform.Forward with { Y = 0 });
        return Maths.Normalize(right) * onScreen.X + Maths.Normalize(forward) * onScreen.Y;
    }

    private void OnDragEnd(Drag drag)
    {
        if (drag.IsFlick && World.Current.Find<SwipeAttack>()?.HasTaken(drag.Finger) != true && !Tarv.Control.Blocked)
            SideStep(drag.Delta);
    }

    private void SideStep(Vector2 delta)
    {
        if (stepParticle.IsAlive())
        {
            stepParticle.Play();
            CallLater(nameof(EndParticles), 0.3f);
        }
        var fighter = ComponentHelper.GetCombatant(WorldObject);
        var watch = WorldObject.Get<Watchfulness>();
        var isWinded = fighter?.Status.IsEffectSet((int)StatusEffectID.Winded) == true && watch?.MustLeap != true;
        var goal = OnGround(delta * MathF.Min(1, LongestStep / delta.Length()) * StepFactor) * (isWinded ? Stumble : 1) * 0.0625f;
        var towards = Opponent is { } opponent ? Maths.Normalize((opponent.Transform.Position - Transform.Position) with { Y = 0 }) : Vector3.Zero;
        // The camera looks aslant at both: some flick where the screen has its sides, others out of the blade's line as they see it.
        var isAside = MathF.Abs(delta.Y) <= MathF.Abs(delta.X) || MathF.Abs(Vector3.Dot(Maths.Normalize(goal), towards)) < Aslant;
        // It leads as far aside as the keys do, but no hand flicks as level as they are.
        if (isAside && towards != Vector3.Zero)
            goal = Across(goal, towards);
        // A leap is seen and heard, but breaks off no cut.
        if (animator.IsAlive() && animator.IsInState("Targeted") && WorldObject.Get<FightingSteps>() is { } steps)
            steps.ShowLeap(Transform.DirectionToLocal(goal), isWinded);
        else
            WorldObject.Get<TarvtoPrefabmessageHanler>()?.AttackSoundOn(isWinded ? "Cloth" : "SideStep");
        Tweens.Value(this, Vector3.Zero, goal, 0.2f, way => MoveCharacter(way * (StepFrames * Clock.Delta)), Ease.OutCircular);
        if (fighter == null)
            return;
        // Back or ahead is no way out of a blow's line.
        if (isWinded || fighter.Status.IsEffectSet((int)StatusEffectID.SideStep) || !isAside)
            watch?.LeapsForNothing(isAside);
        // Out of breath he only stays so.
        if (isWinded)
            fighter.Status.AddEffect((int)StatusEffectID.Winded, fighter);
        else if (!fighter.Status.IsEffectSet((int)StatusEffectID.SideStep))
            fighter.Status.AddEffect((int)StatusEffectID.SideStep, fighter);
    }

    private void EndParticles() => stepParticle.Alive()?.Stop();

    public void MoveCharacter(Vector3 tweenPos) => mover.Alive()?.Move(tweenPos);
}
