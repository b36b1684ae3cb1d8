using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// On an arena: calls to a fight whoever walks into its ring, but not who is only on his way through, and shows what belongs to
/// its fights alone, like their camera, which takes the place of the walker's.
/// </summary>
public class ArenaStage : Script
{
    public WorldObject[] inFight = [];

    /// <summary>Stands beside the ring and says how one fights there; then he is one of those who do.</summary>
    public WorldObject? teacher;

    /// <summary>Radius of the ring that is painted on the ground, in metres. A player who stands still in it is called, too. 0 for no such ring.</summary>
    public float paint;

    /// <summary>How long the player must stand still within the paint to be called, in seconds.</summary>
    private const float Waits = 0.5f;

    /// <summary>Distance from the teacher within which the player stands there to talk, in metres.</summary>
    private const float Talks = 2;

    private readonly RaisedGuards guards = new();

    protected BattleComponent? arena;

    /// <summary>None where a fight begins otherwise.</summary>
    private Collider? ring;

    /// <summary>The player has been outside since his last fight. Whose journey goes on in the ring doesn't step into it.</summary>
    private bool hasLeft;

    /// <summary>
    /// Seconds for which the player has stood still within the paint; negative infinity until he has left it after a fight, or after his
    /// journey began there.
    /// </summary>
    private float still = float.NegativeInfinity;

    private Vector3 lastPlace;

    protected bool IsFighting { get; private set; }

    protected override void WhenCreated() => (arena, ring) = (WorldObject.Get<BattleComponent>(), WorldObject.Get<Collider>());

    protected override void EveryFrame()
    {
        if (Tarv.Initialized && !Tarv.SaveGame.IsLoading && ring.IsAlive() && Tarv.Game.GetPlayer().Alive() is { } player)
            Call(player);
        var isFighting = arena.IsAlive() && Tarv.Battle.BattleArena == arena;
        guards.Show(isFighting);
        if (isFighting == IsFighting)
            return;
        IsFighting = isFighting;
        if (!isFighting)
            ClearAway();
        foreach (var thing in inFight)
            thing.Alive()?.Active = isFighting;
        teacher.Alive()?.Active = !isFighting;
        Camera.Main.Alive()?.WorldObject.Get<TopDownBorderCamera>().Alive()?.Enabled = !isFighting;
    }

    /// <summary>Removes the fallen, who stay in the ring until the fight is over.</summary>
    private static void ClearAway()
    {
        foreach (var figure in World.Current.FindAllWithTag("Enemy"))
            if (ComponentHelper.GetCombatant(figure) is { Dead: true })
                Destroy(figure);
    }

    private void Call(WorldObject player)
    {
        var place = player.Transform.Position;
        var isInRing = IsInRing(place);
        CountStanding(place);
        // Some fights lead out of the ring and in again.
        if (IsFighting)
            hasLeft = false;
        else if ((isInRing && hasLeft && !IsPassing(player) || still > Waits) && arena.IsAlive() && arena.CanInteract(EventStartType.None, player))
        {
            hasLeft = false;
            WillFight(player);
            arena.StartEvent(player);
        }
        else
            hasLeft |= !isInRing;
    }

    /// <summary>Called before the player is called to a fight.</summary>
    protected virtual void WillFight(WorldObject player) { }

    private void CountStanding(Vector3 place)
    {
        var hasMoved = Vector3.Distance(place, lastPlace) > 0.1f * Clock.Delta;
        lastPlace = place;
        if (IsFighting)
            still = float.NegativeInfinity;
        else if (VectorHelper.Distance(place, Transform.Position, ignoreHeightDistance: true) >= paint)
            still = 0;
        else
            still = hasMoved || IsBesideTeacher(place) ? MathF.Min(still, 0) : still + Clock.Delta;
    }

    private bool IsBesideTeacher(Vector3 place) => teacher.IsAlive() && Vector3.Distance(place, teacher.Transform.Position) < Talks;

    /// <summary>A click beyond the ring leads him through it.</summary>
    private bool IsPassing(WorldObject player) =>
        player.Get<NavigationAgent>() is { IsStopped: false } walk && walk.Velocity != default && !IsInRing(walk.Destination);

    private bool IsInRing(Vector3 place) => ring!.Meets(new(place with { Y = ring.Bounds.Max.Y + 1 }, -Vector3.UnitY), out _);
}

/// <summary>On an arena that lies wherever two have met: who looks on doesn't stand between them and the picture.</summary>
public class MeetingPlace : ArenaStage
{
    /// <summary>Metres from the player's back within which somebody would be in the way.</summary>
    public float room = 6;

    /// <summary>Where they go, as the arena sees it: beside the fight, and behind the opponents.</summary>
    public Vector3 gallery = new(4.5f, 0, 5.5f);

    private const float Speed = 4;

    protected override void EveryFrame()
    {
        var wasFighting = IsFighting;
        base.EveryFrame();
        if (!IsFighting || wasFighting)
            return;
        var (left, right) = (0, 0);
        foreach (var one in Tarv.Game.Combatants.GetAll())
            if (!one.Battle.InBattle && one.SpawnedObject.Alive()?.Transform is { } body && IsInTheWay(Transform.PointToLocal(body.Position), out var isRight))
                StartRoutine(StepBehind(body, Transform.PointToWorld(gallery with { X = isRight ? gallery.X + right++ : -gallery.X - left++ })));
    }

    private bool IsInTheWay(Vector3 place, out bool isRight)
    {
        isRight = place.X > 0;
        return place.Z < gallery.Z / 2 && (place with { Y = 0 } + 2 * Vector3.UnitZ).Length() < room;
    }

    private IEnumerator<Wait> StepBehind(Transform body, Vector3 place)
    {
        var seconds = Vector3.Distance(body.Position, place) / Speed;
        body.WorldObject.GetOrAdd<ActorEventMover>().MoveToPosition(
            body, useController: true, applyGravity: true, faceDirection: true, ignoreHeightDistance: true, place, EaseType.Linear, seconds);
        yield return Wait.Seconds(seconds);
        if (!body.IsAlive())
            yield break;
        var (from, to) = (body.Rotation, VectorHelper.Facing(body.Position, Transform.Position));
        Tweens.Value(body.WorldObject, 0, 1, 0.4f, share => body.Rotation = Maths.Slerp(from, to, share));
    }
}

/// <summary>
/// On an arena where one fights by strokes: the player moves and is seen as in a duel, and who steps out of the ring has left
/// the fight.
/// </summary>
public class SwordRing : ArenaStage
{
    /// <summary>Metres.</summary>
    public float radius = 6;

    /// <summary>Stays behind the player and sees his opponent.</summary>
    public VirtualCamera? view;

    private bool isDuelling;

    /// <summary>Degrees from north to which the walker's camera looked before the fight.</summary>
    private float heading;

    /// <summary>Where the partner was seen last.</summary>
    private (Vector3 Position, Quaternion Rotation) partner;

    protected override void EveryFrame()
    {
        var wasFighting = IsFighting;
        base.EveryFrame();
        if (Tarv.Game.GetPlayer().Alive() is not { } player)
            return;
        if (IsFighting)
            Watch(player, isFirst: !wasFighting);
        else if (wasFighting && arena.Alive()?.Outcome == BattleOutcome.Escape)
            Part(player);
        var isDuelling = IsFighting && Tarv.Battle.InBattle;
        if (isDuelling != this.isDuelling)
            Lead(player, isDuelling);
        if (isDuelling && VectorHelper.Distance(player.Transform.Position, Transform.Position, ignoreHeightDistance: true) > radius)
            Tarv.Battle.EndBattle(BattleOutcome.Escape);
    }

    /// <summary>Turns the ring, so that the partner waits straight ahead of a player who comes in from any side.</summary>
    protected override void WillFight(WorldObject player)
    {
        heading = Camera.Main.Alive()?.Transform.EulerAngles.Y ?? 0;
        var way = (Transform.Position - player.Transform.Position) with { Y = 0 };
        if (way.Length() > 0.1f)
            Transform.Rotation = player.Transform.Rotation = VectorHelper.LookAt(Vector3.Zero, way);
    }

    protected override void WhenDestroyed() => LessonHint.End();

    private void Lead(WorldObject player, bool isDuelling)
    {
        this.isDuelling = isDuelling;
        Tarv.Control.EnablePlayerControls(!isDuelling);
        if (isDuelling)
        {
            player.GetOrAdd<CNCameraRelativeSetup>();
            player.GetOrAdd<Watchfulness>();
            return;
        }
        Destroy(player.Get<CNCameraRelativeSetup>());
        Destroy(player.Get<Watchfulness>());
        LessonHint.End();
        StopPartner();
        // Fights in real time don't count by themselves.
        if (arena.Alive()?.Outcome == BattleOutcome.Victory)
            Tarv.Statistic.BattleWon();
    }

    /// <summary>The partner stays until the verdict has been read, and doesn't follow a player who has stepped out of the ring.</summary>
    private static void StopPartner()
    {
        foreach (var partner in LookUpEnemysCS.FindOpponents())
            partner.MoveAI.Alive()?.blocked = true;
    }

    /// <summary>The player walks on, with the partner still before him, who goes back to his place.</summary>
    private void Part(WorldObject player)
    {
        teacher.Alive()?.Get<WayHome>().Alive()?.Begin(partner.Position, partner.Rotation);
        // The key that he holds leads him on in the same direction.
        if (Camera.Main.Alive()?.WorldObject.Get<TopDownBorderCamera>().Alive() is { } walk)
            StartRoutine(TurnAtOnce(walk, Maths.DeltaAngle(heading, player.Transform.EulerAngles.Y)));
    }

    private static IEnumerator<Wait> TurnAtOnce(TopDownBorderCamera walk, float degrees)
    {
        var damping = walk.rotationDamping;
        (walk.rotation, walk.rotationDamping) = (walk.rotation + degrees, 0);
        yield return Wait.Frame;
        walk.Alive()?.rotationDamping = damping;
    }

    /// <param name="isFirst">Whether the view cuts to them, and doesn't come from elsewhere.</param>
    private void Watch(WorldObject player, bool isFirst)
    {
        if (!view.IsAlive())
            return;
        var opponent = player.Get<LookUpEnemysCS>().Alive()?.enemyCombatant ?? LookUpEnemysCS.FindOpponents().Find(static one => one.SpawnedObject.IsAlive());
        (view.Follow, view.LookAt) = (player.Transform, opponent?.SpawnedObject.Alive()?.Transform);
        if (view.LookAt is { } body)
            partner = (body.Position, body.Rotation);
        if (isFirst)
            view.Transform.Position = player.Transform.Position + Vector3.Transform(view.Offset, Transform.Rotation);
    }
}
