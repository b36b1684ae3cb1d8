using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to a camera, after the scripts that move it: fades everything that comes too near to the line between the camera and the
/// player's chest. Small things and people also fade right in front of the camera, and walls if they hide anybody in the player's fight.
/// </summary>
public class OccluderFade : Script
{
    /// <summary>Minimum distance between the line of sight and every wall that stays visible, in metres.</summary>
    private const float WallDistance = 0.25f;

    /// <summary>
    /// The same distance for people and small things, in metres. With a longer one, the companion would be faint most of the time that he runs
    /// beside the player, although he hides no more than an elbow.
    /// </summary>
    private const float ThingDistance = 0.1f;

    /// <summary>The height of a person's chest, in metres.</summary>
    private const float ChestHeight = 1.2f;

    /// <summary>
    /// The share of the line of sight that has to be free, beginning at the camera. If the whole line had to be free, a gate would
    /// disappear when the player walks up to it.
    /// </summary>
    private const float FreeShare = 0.9f;

    /// <summary>How many seconds ahead the line of sight is predicted, so that a wall has faded before it hides the player.</summary>
    private const float PredictionTime = 0.1f;

    /// <summary>
    /// The opacity of people and small things that hide the player, and of everything that stops him, from 0 to 1. Walls disappear completely.
    /// </summary>
    private const float VeilOpacity = 0.3f;

    /// <summary>
    /// Distance from the camera within which people and small things disappear completely, in metres. They would fill the screen.
    /// </summary>
    private const float VanishDistance = 1.4f;

    /// <summary>
    /// Distance from the camera within which the player's companions fade in a fight, in metres. They would hide the player's opponent.
    /// </summary>
    private const float CompanionDistance = 2.3f;

    /// <summary>How quickly things disappear and appear: with a value of 1, it takes a whole second.</summary>
    private const float FadeRate = 6;

    /// <summary>
    /// How long a wall stays invisible after it has last hidden somebody, in seconds. Otherwise, posts and corners would flicker.
    /// </summary>
    private const float LingerTime = 0.5f;

    /// <summary>
    /// The same time in a fight, in seconds. It lasts until the fighters are back from their blows. Otherwise, a wall would come and go
    /// with each blow.
    /// </summary>
    private const float LingerTimeInFight = 5;

    /// <summary>Distance from the camera within which bystanders disappear during a talk, in metres.</summary>
    private const float BystanderDistance = 3;

    /// <summary>
    /// Distance from the camera within which bystanders disappear during a talk if the edge of the screen would cut them off, in metres.
    /// </summary>
    private const float CutOffDistance = 8;

    /// <summary>Half the width of a person, including a load on the back, in metres.</summary>
    private const float HalfWidth = 0.4f;

    private readonly List<Occluder> things = [];
    private readonly List<Combatant> fighters = [];

    /// <summary>
    /// The lines of sight that walls must leave free: to the player, to where he will be in a moment, and to everybody in his fight.
    /// </summary>
    private readonly List<SightLine> sights = [];

    private Camera? camera;
    private ClearView? view;

    /// <summary>The line of sight to the player, now and in the last frame.</summary>
    private SightLine sight, last;

    private bool wasFree, wasFight;

    protected override void WhenStarted() => (camera, view) = (WorldObject.Get<Camera>(), WorldObject.Get<ClearView>());

    // Runs late in the frame, when the camera has reached its final position.
    protected override void BeforeCulling()
    {
        if (!Tarv.Initialized || Tarv.Game.GetPlayer().Alive() is not { } player)
            return;
        var (isFree, isFight) = (Journey.IsPlayerFree, Tarv.Battle.IsBattleRunning);
        // Looks for people again, since a talk or a fight may have brought or removed some. A fight can begin while the journal is still
        // closing, and then the player isn't free in between.
        if (things.Count == 0 || isFree != wasFree || isFight != wasFight)
            LookRound();
        (wasFree, wasFight) = (isFree, isFight);
        sight = LookAt(player);
        var isCut = Vector3.Distance(sight.Eye, last.Eye) > ClearView.NewViewDistance;
        FindSights(isCut);
        last = sight;
        var stuck = StuckPlayer.Current;
        foreach (var thing in things)
        {
            if (!thing.Owner.IsAlive())
                continue;
            var wanted = thing.IsWall ? FindWallOpacity(thing, isCut) : FindOpacity(thing);
            // If an obstacle were invisible, the player would seem to stand in front of nothing and couldn't walk on. In duels, nothing
            // disappears completely, because no StuckPlayer finds out what stops him.
            if (wanted < VeilOpacity && (!stuck.IsAlive() || stuck.IsStoppedBy(thing.Owner)))
                wanted = VeilOpacity;
            thing.Show(wanted, isCut ? 1 : FadeRate * Clock.Delta);
        }
    }

    private void LookRound()
    {
        things.RemoveAll(static thing => !thing.Owner.IsAlive());
        foreach (var renderer in World.Current.FindAll<MeshRenderer>())
            if (Occluder.FindOwner(renderer) is { } owner && !things.Exists(thing => thing.Owner == owner))
                things.Add(new(owner));
    }

    private SightLine LookAt(WorldObject person) => LookAt(person, Transform.Position);

    private static SightLine LookAt(WorldObject person, Vector3 eye) =>
        new(eye, Vector3.Lerp(eye, person.Transform.Position + ChestHeight * Vector3.UnitY, FreeShare));

    private void FindSights(bool isCut)
    {
        sights.Clear();
        sights.Add(sight);
        if (!isCut && Clock.Delta > 0)
            sights.Add(sight.Continue(last, PredictionTime / Clock.Delta));
        fighters.Clear();
        Tarv.Game.Combatants.Get(fighters, addPlayerGroup: true, isDead: Consider.Ignore, inBattle: Consider.Yes);
        foreach (var fighter in fighters)
            if (fighter.SpawnedObject.Alive() is { } body)
                sights.Add(LookAt(body));
    }

    /// <summary>Returns how visible a wall should be, from 0 to 1.</summary>
    private float FindWallOpacity(Occluder wall, bool isCut)
    {
        var lingers = Tarv.Control.InBattle ? LingerTimeInFight : LingerTime;
        wall.TimeUntilVisible = isCut ? 0 : MathF.Min(wall.TimeUntilVisible, lingers) - Clock.Delta;
        // If the camera has turned round, the wall appears at once. The player would otherwise stand in front of a gap.
        if (wall.TimeUntilVisible > 0 && wall.Distance(sight.Eye) > sight.Length)
            wall.TimeUntilVisible = 0;
        // In some views, the camera moves in front of walls instead.
        if (view.Alive() is not { IsBeforeWalls: true } && IsInTheWay(wall))
            wall.TimeUntilVisible = lingers;
        return wall.TimeUntilVisible > 0 ? 0 : 1;
    }

    private bool IsInTheWay(Occluder wall)
    {
        foreach (var one in sights)
            if (wall.IsNear(one, WallDistance))
                return true;
        return false;
    }

    /// <summary>Returns how visible a person or a small thing should be, from 0 to 1.</summary>
    private float FindOpacity(Occluder thing)
    {
        var (isTalk, isFight) = (Tarv.Control.InEvent, Tarv.Control.InBattle);
        var away = thing.Distance(sight.Eye);
        var isTooNear = away < VanishDistance && !(isFight && thing.IsCombatant);
        if (isTooNear || !isFight && IsDistracting(thing, isTalk))
            // If the person to whom the player can talk were invisible, the player couldn't find or click him.
            return thing.Owner == Addressee.FindHost() ? VeilOpacity : 0;
        // A dying man sinks out of the way by himself, and the player wants to see him fall.
        var hidesSomebody = thing.IsNear(sight, ThingDistance) || isFight && away < CompanionDistance && thing.IsFellowFighter;
        return isTalk || !hidesSomebody || thing.IsDead ? 1 : VeilOpacity;
    }

    /// <summary>Returns whether somebody would distract from a talk, or from another view that the game has chosen.</summary>
    private bool IsDistracting(Occluder thing, bool isTalk)
    {
        // The companion might run through the image.
        if (thing.IsCompanion && view.Alive() is { IsSteered: false })
            return true;
        if (!isTalk || !thing.IsBystander)
            return false;
        var away = thing.Distance(sight.Eye);
        return away < BystanderDistance || away < CutOffDistance && IsCutOff(thing.Middle);
    }

    private bool IsCutOff(Vector3 middle)
    {
        if (!camera.IsAlive())
            return false;
        var (left, right) = (camera.WorldToViewport(middle - Transform.Right * HalfWidth).X, camera.WorldToViewport(middle + Transform.Right * HalfWidth).X);
        return left < 0 || right > 1;
    }

    /// <summary>Returns whether any of the chosen people and things would fade if the camera were at a certain place.</summary>
    internal bool WouldFade(WorldObject player, Vector3 eye, Predicate<Occluder> isChosen)
    {
        var line = LookAt(player, eye);
        return things.Exists(thing => thing.Owner.Alive() is { WorldObject.ActiveInHierarchy: true } && isChosen(thing)
            && (thing.IsWall ? thing.IsNear(line, WallDistance) : thing.IsNear(line, ThingDistance) || thing.Distance(line.Eye) < VanishDistance));
    }

    protected override void WhenDisabled()
    {
        foreach (var thing in things)
            thing.Show(1, most: 1);
        things.Clear();
    }
}
