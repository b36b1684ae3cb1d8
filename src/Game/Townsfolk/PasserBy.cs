using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using Halden;
using TarvFramework;

/// <summary>Attached to a person who walks from stop to stop in a place of the journey, and steps aside for others.</summary>
public class PasserBy : Script
{
    /// <summary>The places to which the person goes, in random order.</summary>
    public Vector3[] stops = [];

    /// <summary>How fast the person walks, in metres per second.</summary>
    public float speed = 1.15f;

    /// <summary>Maximum stay at a stop, in seconds.</summary>
    public float stay = 8;

    /// <summary>How far the person stays away from the player, in metres.</summary>
    private const float PlayerDistance = 1.2f;

    /// <summary>How far the person stays away from other people, in metres.</summary>
    private const float PeopleDistance = 0.9f;

    /// <summary>How far the person stays away from the line between the camera and the player, in metres.</summary>
    private const float SightLineDistance = 0.7f;

    /// <summary>Assumed distance between the player and the person he talks with, in metres.</summary>
    private const float TalkDistance = 1.35f;

    /// <summary>Additional room that a person who has stepped aside needs before walking on, in metres.</summary>
    private const float Margin = 0.25f;

    /// <summary>
    /// Distance from a stop, in metres, within which the stop counts as reached if somebody is in the way. A
    /// newly chosen stop should be farther away than this.
    /// </summary>
    private const float StopDistance = 2.5f;

    /// <summary>How much of the path should be free when the person starts to walk, in metres.</summary>
    private const float FreePathLength = 5;

    /// <summary>How long the person keeps stepping aside before going elsewhere, in seconds.</summary>
    private const float MaxSidestepTime = 5;

    /// <summary>
    /// How long the person keeps stepping aside while visible behind the speakers of a conversation, in
    /// seconds. After that, the person goes elsewhere.
    /// </summary>
    private const float MaxBackgroundTime = 1;

    /// <summary>How fast the person turns, in degrees per second.</summary>
    private const float TurnSpeed = 400;

    /// <summary>Maximum acceleration, in metres per second squared. Without this limit, the feet would jump.</summary>
    private const float Acceleration = 60;

    private static readonly Func<Vector3, bool> isGround = static point => Navigation.Nearest(point, 0.1f) != null;

    private readonly List<Keepout> around = [];

    /// <summary>
    /// The camera's view while the player talks with somebody; null at other times. The passer-by walks out of this view.
    /// </summary>
    private Outlook? talk;
    private readonly List<PasserBy> others = [];

    /// <summary>The people in this place who don't walk about.</summary>
    private List<Glance> standing = [];
    private NavigationAgent? agent;
    private WorldObject? fellow;
    private Vector3 lastPlayer, lastFellow;

    /// <summary>The person's velocity, in metres per second.</summary>
    private Vector3 step;

    /// <summary>The velocity that the person would have with nobody in the way, in metres per second.</summary>
    private Vector3 heading;

    /// <summary>
    /// How long the person stays at the current or next stop, in seconds. Counts down only while the person stands there.
    /// </summary>
    private float rest;

    /// <summary>How long the person has been stepping aside, in seconds; null if nobody is in the way.</summary>
    private float? aside;

    private bool hasAppeared;

    protected override void WhenStarted()
    {
        agent = WorldObject.GetOrAdd<NavigationAgent>();
        agent.Speed = speed;
        others.AddRange(World.Current.FindAll<PasserBy>());
        others.Remove(this);
        standing = FindStanding();
        fellow = World.Current.FindAll<Fellow>() is [var companion, ..] ? companion.body : null;
    }

    /// <summary>Returns the people in this place who don't walk about.</summary>
    internal static List<Glance> FindStanding()
    {
        var people = World.Current.FindAll<Glance>();
        people.RemoveAll(static one => one.WorldObject.Get<PasserBy>().IsAlive());
        return people;
    }

    protected override void EveryFrame()
    {
        // Does nothing until the player is in the scene. Otherwise the person could appear right beside him.
        if (Clock.Delta <= 0 || !agent.IsAlive() || stops.Length == 0 || !Tarv.Initialized || !Tarv.Game.GetPlayer().IsAlive())
            return;
        LookRound();
        var all = CollectionsMarshal.AsSpan(around);
        if (!hasAppeared)
            Appear(all);
        if (aside == null)
        {
            step = heading = agent.Velocity;
            if (Sidestep.Hindrance(Transform.Position, step, all) > 0)
                MakeWay(all);
            else if (step == Vector3.Zero)
                Rest(all);
        }
        if (aside is { } since)
            StepAside(since + Clock.Delta, all);
        agent.IsStopped = aside != null;
    }

    private void Appear(ReadOnlySpan<Keepout> all)
    {
        hasAppeared = true;
        Transform.Position = FindStop(all);
        SetOut(all);
    }

    private void Rest(ReadOnlySpan<Keepout> all)
    {
        rest -= Clock.Delta;
        if (rest <= 0 || IsInPicture(Transform.Position))
            SetOut(all);
    }

    private bool IsInPicture(Vector3 place) => talk?.IsSeenBehind(place) == true;

    private void MakeWay(ReadOnlySpan<Keepout> all)
    {
        aside = 0;
        // A person who is standing chooses another place to stand. After a mere step aside, he would come back and be in the way again.
        if (heading == Vector3.Zero)
            GoElsewhere(all);
    }

    private void SetOut(ReadOnlySpan<Keepout> all)
    {
        rest = Chance.Float(stay / 3, stay);
        agent!.Destination = FindStop(all);
    }

    /// <summary>Returns a random stop. If possible, the stop is free, not too near, and not in the background of a conversation.</summary>
    private Vector3 FindStop(ReadOnlySpan<Keepout> all)
    {
        var first = Chance.Int(0, stops.Length);
        for (var i = 0; i < stops.Length; i++)
        {
            var stop = stops[(first + i) % stops.Length];
            if (Vector3.Distance(stop, Transform.Position) > StopDistance && !IsInPicture(stop)
                && Sidestep.Hindrance(stop, default, all) == 0 && IsFree(stop, all))
                return stop;
        }
        return stops[first];
    }

    /// <summary>Returns whether nothing is in the way on the first metres of the path to a stop.</summary>
    private bool IsFree(Vector3 stop, ReadOnlySpan<Keepout> all)
    {
        var ahead = Maths.Normalize((stop - Transform.Position) with { Y = 0 });
        for (var far = 1f; far <= FreePathLength; far += 0.5f)
            foreach (var one in all)
                if (one.Distance(Transform.Position + ahead * far, 0) < one.Room)
                    return false;
        return true;
    }

    private void StepAside(float since, ReadOnlySpan<Keepout> all)
    {
        aside = since;
        step = Maths.MoveTowards(step, Sidestep.Choose(Transform.Position, heading, step, all, isGround), Acceleration * Clock.Delta);
        if (step != Vector3.Zero)
        {
            Transform.Position += step * Clock.Delta;
            Transform.Rotation = Maths.RotateTowards(Transform.Rotation, Maths.LookRotation(step, Vector3.UnitY), TurnSpeed * Clock.Delta);
        }
        if (Sidestep.Hindrance(Transform.Position, heading, all, Margin) == 0)
            aside = null;
        else if (since > (IsInPicture(Transform.Position) ? MaxBackgroundTime : MaxSidestepTime) || Vector3.Distance(Transform.Position, agent!.Destination) < StopDistance)
            GoElsewhere(all);
    }

    private void GoElsewhere(ReadOnlySpan<Keepout> all)
    {
        SetOut(all);
        heading = Maths.Normalize((agent!.Destination - Transform.Position) with { Y = 0 }) * speed;
        aside = 0;
    }

    /// <summary>Lists the people, and the camera's lines of sight, that this person has to avoid.</summary>
    private void LookRound()
    {
        around.Clear();
        talk = null;
        foreach (var other in others)
            if (other.IsAlive() && other.IsActiveAndEnabled)
                Keep(other.Transform.Position, other.step, PeopleDistance);
        foreach (var one in standing)
            if (one.IsAlive() && one.IsActiveAndEnabled)
                Keep(one.Transform.Position, default, PeopleDistance);
        if (fellow.IsAlive() && fellow.Active)
            Keep(fellow.Transform.Position, Velocity(fellow.Transform.Position, ref lastFellow), PeopleDistance);
        if (!Tarv.Initialized || Tarv.Game.GetPlayer().Alive()?.Transform is not { } player || Camera.Main is not { } camera)
            return;
        var (place, eye) = (player.Position, camera.Transform.Position);
        var velocity = Velocity(place, ref lastPlayer);
        Keep(place, velocity, PlayerDistance);
        around.Add(new(place, eye, velocity, SightLineDistance));
        if (!Tarv.Control.InEvent)
            return;
        talk = new(place, player.Forward, eye, eye, IsTalk: true);
        var talker = place + player.Forward * TalkDistance;
        around.Add(new(talker, eye, default, SightLineDistance));
        around.Add(new(talker, place, default, PlayerDistance));
    }

    private void Keep(Vector3 place, Vector3 velocity, float room) => around.Add(new(place, place, velocity, room));

    private static Vector3 Velocity(Vector3 place, ref Vector3 last)
    {
        var way = place - last;
        last = place;
        // Somebody who gets this far within a frame hasn't walked, but was moved elsewhere.
        return way.Length() > 1 ? default : way / Clock.Delta;
    }
}
