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

    /// <summary>Objects that are inactive during the fight, such as a place that starts a talk as soon as the player enters it.</summary>
    public WorldObject[] outOfFight = [];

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
    private const float StandTime = 0.5f;

    /// <summary>Distance from the teacher within which a player who stands still is assumed to be talking to him, in metres.</summary>
    private const float TalkDistance = 2;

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
    /// How long the player has been standing still within the painted ring, in seconds. After <see cref="StandTime"/> seconds, the fight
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
        foreach (var thing in outOfFight)
            thing.Alive()?.Active = !isFighting;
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
        else if ((isInRing && hasLeft && !IsPassing(player) || still > StandTime) && arena.IsAlive() && arena.CanInteract(EventStartType.None, player))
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

    private bool IsBesideTeacher(Vector3 place) => teacher.IsAlive() && Vector3.Distance(place, teacher.Transform.Position) < TalkDistance;

    /// <summary>Returns whether the player is only walking through the ring, to a place beyond it that he has clicked.</summary>
    private bool IsPassing(WorldObject player) =>
        player.Get<NavigationAgent>() is { IsStopped: false } walk && walk.Velocity != default && !IsInRing(walk.Destination);

    private bool IsInRing(Vector3 place) => ring!.Meets(new(place with { Y = ring.Bounds.Max.Y + 1 }, -Vector3.UnitY), out _);
}
