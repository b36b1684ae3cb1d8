using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to an arena: starts its fight when the player walks into the ring, unless he is only passing through. Shows some objects only
/// during the fight, for example its camera, which replaces the one for walking.
/// </summary>
public class ArenaStage : Script
{
    /// <summary>Objects that are active only during the fight, such as its camera.</summary>
    public WorldObject[] inFight = [];

    /// <summary>
    /// The pupil who stands beside the ring and explains its rules. He is also the player's opponent there. Another object
    /// shows him during the fight, so this one is hidden meanwhile.
    /// </summary>
    public WorldObject? teacher;

    /// <summary>
    /// Radius of the ring that is painted on the ground, in metres; 0 if there is none. A fight starts when the player reaches the middle
    /// of this ring, or when he stands still anywhere in it for a moment.
    /// </summary>
    public float paint;

    /// <summary>How long the player must stand still within the painted ring to start the fight, in seconds.</summary>
    private const float Waits = 0.5f;

    /// <summary>Distance from the teacher within which a player who stands still is assumed to be talking to him, in metres.</summary>
    private const float Talks = 2;

    private readonly RaisedGuards guards = new();

    protected BattleComponent? arena;

    /// <summary>The area in which the fight starts as soon as the player enters it. Null if the fight starts in another way.</summary>
    private Collider? ring;

    /// <summary>
    /// Whether the player has been outside <see cref="ring"/> since the last fight, or since the scene started. Only then does entering it
    /// start a fight.
    /// </summary>
    private bool hasLeft;

    /// <summary>
    /// How long the player has been standing still within the painted ring, in seconds. After <see cref="Waits"/> seconds, the fight
    /// starts. When the scene starts and after each fight, the value is negative infinity until the player leaves the ring.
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
        if (Camera.Main.Alive()?.WorldObject.Get<TopDownBorderCamera>().Alive() is not { } walk)
            return;
        walk.Enabled = !isFighting;
        if (!isFighting)
            StartRoutine(LowerAtOnce(walk));
    }

    /// <summary>Puts the camera for walking at its own height. Otherwise, it would dive down from its place high above a board.</summary>
    private static IEnumerator<Wait> LowerAtOnce(TopDownBorderCamera walk)
    {
        var damping = walk.heightDamping;
        walk.heightDamping = 0;
        yield return Wait.Frame;
        walk.Alive()?.heightDamping = damping;
    }

    /// <summary>Removes the defeated opponents, who stay in the ring until the fight is over.</summary>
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
        // The player may leave the ring during a fight and come back. This must not start another fight.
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

    /// <summary>Called just before this component starts a fight, for example to turn the ring towards the player.</summary>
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

    /// <summary>Returns whether the player is only walking through the ring, to a place beyond it that he has clicked.</summary>
    private bool IsPassing(WorldObject player) =>
        player.Get<NavigationAgent>() is { IsStopped: false } walk && walk.Velocity != default && !IsInRing(walk.Destination);

    private bool IsInRing(Vector3 place) => ring!.Meets(new(place with { Y = ring.Bounds.Max.Y + 1 }, -Vector3.UnitY), out _);
}

/// <summary>
/// Attached to an arena that is placed wherever the player meets an opponent: moves onlookers out of the camera's way when the fight
/// starts.
/// </summary>
public class MeetingPlace : ArenaStage
{
    /// <summary>
    /// Radius of the area around the player's starting position from which onlookers have to move away, in
    /// metres. They would be in the camera's way there.
    /// </summary>
    public float room = 6;

    /// <summary>
    /// Where onlookers on the right go if they are in the camera's way: beside the fight, and behind the opponents. Relative to the arena.
    /// Onlookers on the left go to the mirrored place on their side.
    /// </summary>
    public Vector3 gallery = new(4.5f, 0, 5.5f);

    private const float Speed = 4;

    /// <summary>How long opponents who are still standing after a fight leave the player alone, in seconds.</summary>
    private const float Truce = 10;

    private readonly List<Combatant> opponents = [];

    protected override void EveryFrame()
    {
        var wasFighting = IsFighting;
        base.EveryFrame();
        if (wasFighting && !IsFighting)
            foreach (var opponent in opponents)
                if (!opponent.Dead && opponent.MoveAI.Alive() is { } mind)
                    StartRoutine(LeaveAlone(mind));
        if (!IsFighting || wasFighting)
            return;
        FindOpponents();
        Turn();
        var (left, right) = (0, 0);
        foreach (var one in Tarv.Game.Combatants.GetAll())
            if (!one.Battle.InBattle && one.SpawnedObject.Alive()?.Transform is { } body && IsInTheWay(Transform.PointToLocal(body.Position), out var isRight))
                StartRoutine(StepBehind(body, Transform.PointToWorld(gallery with { X = isRight ? gallery.X + right++ : -gallery.X - left++ })));
    }

    private void FindOpponents()
    {
        opponents.Clear();
        foreach (var one in Tarv.Game.Combatants.GetAll())
            if (one.Battle.InBattle && one.IsEnemy(Tarv.Game.ActiveGroup.Leader))
                opponents.Add(one);
    }

    /// <summary>Makes somebody stay where he is for a while. Otherwise he would attack the player again immediately.</summary>
    private static IEnumerator<Wait> LeaveAlone(MoveAIComponent mind)
    {
        mind.blocked = true;
        yield return Wait.Seconds(Truce);
        mind.Alive()?.blocked = false;
    }

    /// <summary>
    /// Turns the arena so that it faces from the player towards his opponent. Otherwise, the two might have to change sides, and would
    /// block each other's way.
    /// </summary>
    private void Turn()
    {
        if (Tarv.Game.ActiveGroup.Leader?.SpawnedObject.Alive()?.Transform.Position is not { } place)
            return;
        foreach (var one in opponents)
            if (one.SpawnedObject.Alive()?.Transform.Position is { } other)
                Transform.Rotation = VectorHelper.Facing(place, VectorHelper.AtHeight(other, place));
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
/// Attached to an arena for practice duels. The player moves freely, as in a real duel, and the camera stays behind him. Stepping out of
/// the ring ends the fight.
/// </summary>
public class SwordRing : ArenaStage
{
    /// <summary>How far the player can go from the middle of the ring before the fight ends, in metres.</summary>
    public float radius = 6;

    /// <summary>The camera for the fight. It stays behind the player and looks at his opponent.</summary>
    public VirtualCamera? view;

    private bool isDuelling;

    /// <summary>
    /// During a practice duel, prevents clicks and keys from starting conversations and other interactions. Otherwise, a stroke that ends
    /// on somebody behind the ring would send the player there.
    /// </summary>
    private Held? noInteractions;

    /// <summary>The direction in which the camera looked before the fight, in degrees from north.</summary>
    private float heading;

    /// <summary>The last position and rotation of the player's partner in the practice duel.</summary>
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

    /// <summary>Turns the ring so that the partner waits straight ahead of the player, from whichever side the player comes in.</summary>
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
        (noInteractions ??= BlockInteractions()).Set(isDuelling);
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
        // The framework doesn't count victories in real-time fights by itself.
        if (arena.Alive()?.Outcome == BattleOutcome.Victory)
            Tarv.Statistic.BattleWon();
    }

    private Held BlockInteractions()
    {
        var settings = Tarv.GameControls.interaction;
        var distance = settings.maxClickDistance;
        return new(on =>
        {
            settings.maxClickDistance = on ? 0 : distance;
            Tarv.Control.InteractionController.Alive()?.Enabled = !on;
        }, this);
    }

    /// <summary>
    /// Makes the partner stand still. He has to wait while the player reads the result, and must not
    /// follow a player who has stepped out of the ring.
    /// </summary>
    private static void StopPartner()
    {
        foreach (var partner in LookUpEnemysCS.FindOpponents())
            partner.MoveAI.Alive()?.blocked = true;
    }

    /// <summary>
    /// Called when the player has stepped out of the ring. Sends the partner back to his place, and turns the camera
    /// so that the player can walk on in the same direction.
    /// </summary>
    private void Part(WorldObject player)
    {
        teacher.Alive()?.Get<WayHome>().Alive()?.Begin(partner.Position, partner.Rotation);
        // The movement keys work relative to the camera, which stood behind the player during the fight. The camera for walking is
        // turned in the same direction now, so that a key that is still held doesn't suddenly lead the player elsewhere.
        if (Camera.Main.Alive()?.WorldObject.Get<TopDownBorderCamera>().Alive() is { } walk)
            StartRoutine(TurnAtOnce(walk, Maths.DeltaAngle(heading, player.Transform.EulerAngles.Y)));
    }

    private static IEnumerator<Wait> TurnAtOnce(TopDownBorderCamera walk, float degrees)
    {
        var damping = walk.rotationDamping;
        walk.rotation += degrees;
        walk.rotationDamping = 0;
        yield return Wait.Frame;
        walk.Alive()?.rotationDamping = damping;
    }

    /// <param name="isFirst">Whether the fight has just begun. The camera is then placed near the
    /// player at once, instead of moving there.</param>
    private void Watch(WorldObject player, bool isFirst)
    {
        if (!view.IsAlive())
            return;
        // At the beginning of another fight, the player may still be turned to the last partner, who doesn't exist any more.
        var opponent = player.Get<LookUpEnemysCS>().Alive()?.enemyCombatant?.SpawnedObject.Alive()
            ?? LookUpEnemysCS.FindOpponents().Find(static one => one.SpawnedObject.IsAlive())?.SpawnedObject;
        (view.Follow, view.LookAt) = (player.Transform, opponent.Alive()?.Transform);
        if (view.LookAt is { } body)
            partner = (body.Position, body.Rotation);
        if (isFirst)
            view.Transform.Position = player.Transform.Position + Vector3.Transform(view.Offset, Transform.Rotation);
    }
}
