/*
 * Plays the "Town" scene in simulated time and checks how its people share space and picture with
 * the player. A test creates a Played town, sets up positions, variables or input, lets time run
 * through town.Pass or World.Current, and then asserts on distances, opacity, layers or animation
 * state. The helpers read global state such as Tarv.Game, World.Current and Camera.Main, so they
 * are used only while a town is in scope. Time must pass between moving somebody and measuring,
 * because fading, walking and the camera need frames to react.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>The people of the town take notice of the player and are never in the way.</summary>
public class TownsfolkTests
{
    /// <summary>
    /// Looked up again at each use. It returns the Transform itself, so assigning Player.Position
    /// moves the player directly, without walking.
    /// </summary>
    private static Transform Player => Tarv.Game.GetPlayer()!.Transform;

    /// <summary>
    /// A fresh search on each use, so a test sees people who come or go while it runs. Don't keep
    /// the list where the count may change.
    /// </summary>
    private static List<PasserBy> PassersBy => World.Current.FindAll<PasserBy>();

    /// <summary>Returns how far somebody is from the camera's line of sight to a point, in metres.</summary>
    private static float FromSight(PasserBy who, Vector3 seen) =>
        new Keepout(seen, Camera.Main!.Transform.Position, default, 0).Distance(who.Transform.Position, 0);

    /// <summary>
    /// Steers the player towards a world direction by splitting it into the two input axes, which
    /// are relative to the camera. Height is dropped first, so a goal above or below doesn't weaken
    /// the push. With the camera's right at +X, the cross product is +Z, so a way along +Z gives
    /// Horizontal 0 and Vertical 1.
    /// </summary>
    private static void Push(Vector3 way)
    {
        var right = Camera.Main!.Transform.Right;
        way = Maths.Normalize(way with { Y = 0 });
        World.Current.Push("Horizontal", Vector3.Dot(way, right));
        World.Current.Push("Vertical", Vector3.Dot(way, Vector3.Cross(right, Vector3.UnitY)));
    }

    /// <summary>The player runs once alone, and once with the companion, who needs room as well.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void PassersByLeaveRoomForAPlayerWhoRunsAboutTheTown(int seed, bool hasCompanion)
    {
        using var town = new Played("Town", seed: seed);
        Tarv.Game.Variables.Set("hasCompanion", hasCompanion);
        // The gates go before the run starts, so that whatever they do to a player who reaches
        // them can't interrupt it.
        foreach (var gate in new[] { "Yard Gate", "North Gate", "South Gate" })
            EngineObject.Destroy(town.Find(gate));
        town.Pass(1);
        // The hidden count adds up over all frames and people: two people who hide the player in
        // the same frame add 2.
        var (chance, goal, hidden) = (new Random(seed), Player.Position, 0);
        // 3600 frames of 1/40 s make 90 seconds of running.
        for (var frame = 0; frame < 90 * 40; frame++)
        {
            // A new goal comes every 200 frames, which is 5 seconds, even if the old one wasn't
            // reached. Otherwise a player stuck at a wall would push against it for the rest of
            // the run. Goals lie between -1 and 9 in x and between 0 and 62 in z.
            if (frame % 200 == 0 || Vector3.Distance(goal, Player.Position) < 1)
                goal = new(chance.NextSingle() * 10 - 1, 0, chance.NextSingle() * 62);
            // The direction is worked out anew in each frame, because both the player and the
            // camera's right may have changed.
            Push(goal - Player.Position);
            World.Current.Step(1 / 40f);
            foreach (var one in PassersBy)
            {
                var way = Vector3.Distance(one.Transform.Position, Player.Position);
                Assert.True(way > 0.8f, $"{one.WorldObject.Name} is {way} m from the player after {frame / 40f} s, at {Player.Position}.");
                hidden += FromSight(one, Player.Position) < 0.3f ? 1 : 0;
            }
        }
        // Brief crossings are allowed: 40 counts equal one person in the line of sight for one
        // second in total.
        Assert.InRange(hidden, 0, 40);
        // Passers-by have no colliders, so the distance kept above must come from how they walk
        // and not from bumping into the player.
        Assert.DoesNotContain(PassersBy, static one => one.WorldObject.InChildren<Collider>().IsAlive());
    }

    [Theory]
    [InlineData("Merchant")]
    [InlineData("Innkeeper")]
    [InlineData("Porter")]
    [InlineData("Child")]
    [InlineData("Monk")]
    [InlineData("Guest")]
    public void PassersByGiveWayToAConversation(string name)
    {
        using var town = new Played("Town");
        var host = town.Find(name).Transform;
        Player.Position = host.Position + host.Forward * 1.35f;
        town.Pass(0.5f);
        host.WorldObject.Get<EventInteraction>()!.Interact();
        town.Pass(3);
        Assert.True(Tarv.Control.InEvent);
        // The worst case: all passers-by are put on the ground halfway between the player and the
        // camera. They then get 2 seconds to clear the picture before the checks start.
        foreach (var one in PassersBy)
            one.Transform.Position = Vector3.Lerp(Player.Position, Camera.Main!.Transform.Position, 0.5f) with { Y = 0 };
        town.Pass(2);
        // The loop's own step lets a second pass after each round of checks, so the picture is
        // sampled 40 times, one second apart.
        for (var second = 0; second < 40; second++, town.Pass(1))
            foreach (var one in PassersBy)
            {
                // Two lines of sight count, from the camera to the host and from the camera to the
                // player. Somebody may be clear of one and still cover the other.
                Assert.True(FromSight(one, host.Position) > 0.4f && FromSight(one, Player.Position) > 0.4f,
                    $"{one.WorldObject.Name} is in the picture at {one.Transform.Position} after {second} s.");
                Assert.True(Vector3.Distance(one.Transform.Position, Player.Position) > 0.8f);
            }
    }

    [Fact]
    public void NobodyStaysBehindAConversation()
    {
        using var town = new Played("Town");
        var host = town.Find("Child").Transform;
        Player.Position = host.Position + host.Forward * 1.35f;
        town.Pass(0.5f);
        host.WorldObject.Get<EventInteraction>()!.Interact();
        town.Pass(2);
        Assert.True(Tarv.Control.InEvent);
        var (man, eye) = (town.Find("Old Man"), Camera.Main!.Transform.Position);
        // Mirrors the camera through the midpoint of the two speakers, onto the ground. With the
        // eye at (0, 2, -3) and the midpoint at the origin, the result is (0, 0, 3): in the
        // picture, but behind the pair.
        var behind = (eye + 2 * ((Player.Position + host.Position) / 2 - eye)) with { Y = 0 };
        // The man gets a route whose first stop is the spot behind the pair, and a long stay, so
        // his own plan would keep him there. Only consideration for the conversation should make
        // him leave.
        var walk = man.Get<PasserBy>()!;
        (walk.stops, walk.stay, man.Transform.Position) = ([behind, new(9.4f, 0, 24.2f)], 60, behind);
        // The agent's target must match the new place, or he might walk off towards his previous
        // destination and pass the test for the wrong reason.
        man.Get<NavigationAgent>()!.Destination = behind;
        town.Pass(6);
        Assert.True(Vector3.Distance(man.Transform.Position, behind) > 2);
    }

    [Fact]
    public void OnlyTheWatchmanWalksAboutAtNight()
    {
        using var town = new Played("Town");
        Assert.Equal(6, PassersBy.Count);
        for (var fight = 0; fight < 2; fight++)
            Tarv.Statistic.BattleWon();
        // The two victories show their effect after the scene is loaded again.
        Scenes.Load("Town");
        town.Pass(2);
        // Assert.Single fails unless exactly one passer-by is left, and returns that one for the
        // check of the name.
        Assert.Equal("Night Watchman", Assert.Single(PassersBy).WorldObject.Name);
        // After a night's rest, everybody walks about again.
        Tarv.Game.Variables.Set(Content.GameVariables.Slept, true);
        // The scene isn't loaded again here: the others must return in the running town, within
        // half a second of the variable's change.
        town.Pass(0.5f);
        Assert.Equal(6, PassersBy.Count);
    }

    /// <summary>
    /// The cases: the player stands to the porter's right; farther to the left than a neck can turn; behind him; too far away.
    /// </summary>
    [Theory]
    [InlineData(40, 2, 40)]
    [InlineData(-90, 2, -60)]
    [InlineData(170, 2, 0)]
    [InlineData(40, 8, 0)]
    public void HeadsTurnToAPlayerWhoPasses(float aside, float away, float expected)
    {
        using var town = new Played("Town");
        var host = town.Find("Porter").Transform;
        var head = host.WorldObject.InChildren<StateAnimator>()!.Skeleton.BoneEnding("Head")!;
        // The player first waits elsewhere, so that the angle measured next is the head's
        // direction without anybody to look at.
        Player.Position = new(0, 0, 60);
        town.Pass(3);
        var before = head.EulerAngles.Y;
        // Turns the porter's forward direction by the angle about the vertical axis and goes that
        // far along it, so the angle is relative to where he faces.
        Player.Position = host.Position + Vector3.Transform(host.Forward * away, Maths.AngleAxis(aside, Vector3.UnitY));
        // The porter's clip also moves his head, and it repeats every six seconds. So the test
        // measures twice at the same point of the clip.
        town.Pass(6);
        // The tolerance of 8 degrees still tells the cases apart: for a player at -90 the turn
        // must lie between -68 and -52, so a head that followed him all the way would fail.
        Assert.InRange(Maths.DeltaAngle(before, head.EulerAngles.Y), expected - 8, expected + 8);
    }

    [Fact]
    public void TheInnkeeperBowsOnceToAPlayerWhoComesBy()
    {
        using var town = new Played("Town");
        var host = town.Find("Innkeeper");
        var animator = host.InChildren<StateAnimator>()!;
        Player.Position = host.Transform.Position + host.Transform.Forward * 2.5f;
        town.Pass(0.3f);
        Assert.Equal("Bowing", animator.GetState());
        town.Pass(3);
        Assert.Equal("Idle", animator.GetState());
        // The player hasn't moved, so a bow that repeats for as long as he stands there could show
        // up in this later sample.
        town.Pass(5);
        Assert.Equal("Idle", animator.GetState());
    }

    /// <summary>Returns how opaque a person or thing is, from 0 to 1.</summary>
    private static float Seen(WorldObject who) => who.AllInChildren<MeshRenderer>()[0].Material!.MainColor.A;

    [Fact]
    public void APersonWhoHasFadedInFrontOfTheCameraTakesNoClicks()
    {
        using var town = new Played("Town");
        var porter = town.Find("Porter");
        // At 3.9 m the porter fades completely. At 1.2 m, as other tests show, he stays faintly
        // visible instead.
        Player.SetPlace(porter.Transform.Position + 3.9f * Vector3.UnitZ, Quaternion.Identity);
        town.Pass(2);
        Assert.Equal(0, Seen(porter));
        Assert.NotEqual("Porter", town.Text("Place UI/who answers"));
        var place = Camera.Main!.WorldToScreen(porter.Transform.Position + Vector3.UnitY);
        // A point behind the camera has no meaningful place on the screen, and the click below
        // would then prove nothing.
        Assert.True(place.Z > 0);
        World.Current.Move(new(place.X, place.Y));
        town.Pass(0.1f);
        Assert.Null(World.Current.Cursor.Picture);
        World.Current.PressMouse(0);
        // The button stays down for a moment, so that pressing and releasing fall into different
        // frames, as with a real click.
        town.Pass(0.05f);
        World.Current.ReleaseMouse(0);
        town.Pass(1);
        Assert.False(porter.Get<EventInteraction>()!.EventStarted);
        Assert.True(Tarv.Control.CanInteract);
    }

    /// <summary>If the faded porter weren't solid, the player could stand where the porter appears again.</summary>
    [Fact]
    public void APersonWhoHasFadedStaysSolidAndBecomesFullyVisibleAgain()
    {
        using var town = new Played("Town");
        var porter = town.Find("Porter");
        var fade = Camera.Main!.WorldObject.Get<OccluderFade>()!;
        var layer = porter.Layer;
        Player.SetPlace(porter.Transform.Position + 3.9f * Vector3.UnitZ, Quaternion.Identity);
        town.Pass(2);
        // Fading also moves the porter to another layer, so both his layer and his opacity have to
        // be restored later.
        Assert.NotEqual(layer, porter.Layer);
        // No time passes before the next check: disabling the component must restore the layer and
        // the opacity at once.
        fade.Enabled = false;
        Assert.Equal((layer, 1), (porter.Layer, Seen(porter)));
        fade.Enabled = true;
        town.Pass(1);
        Assert.Equal(0, Seen(porter));
        // For 3 seconds the player pushes straight at the invisible porter. The distance is
        // measured on the ground only, so a difference in height can't hide an overlap.
        for (var frame = 0; frame < 60; frame++)
        {
            Push(porter.Transform.Position - Player.Position);
            town.Pass(0.05f);
            Assert.True(Vector3.Distance(porter.Transform.Position with { Y = 0 }, Player.Position with { Y = 0 }) > 0.5f);
        }
        // The axes are reset before the player is moved, so that he doesn't keep walking from the
        // new place.
        Push(default);
        Player.SetPlace(porter.Transform.Position + 10 * Vector3.UnitZ, Quaternion.Identity);
        town.Pass(2);
        // This time the component is still enabled, so it must have restored the porter by itself
        // once he was out of the way.
        Assert.Equal((layer, 1), (porter.Layer, Seen(porter)));
    }

    /// <summary>
    /// A bystander is close in front of the camera. The companion may also stand behind the two people who talk. Herbs aren't people.
    /// </summary>
    [Theory]
    [InlineData("Porter", 2.2f, 0)]
    [InlineData("Fellow/Body", 2.2f, 0)]
    [InlineData("Fellow/Body", 5, 0)]
    [InlineData("Mugwort", 2.2f, 1)]
    public void OnlyBystandersAreInvisibleDuringAConversation(string who, float away, float seen)
    {
        using var town = new Played("Town");
        Tarv.Game.Variables.Set("hasCompanion", true);
        var monk = town.Find("Monk");
        Player.Position = monk.Transform.Position - 5 * Vector3.UnitZ;
        town.Pass(2);
        monk.Get<EventInteraction>()!.Interact();
        town.Pass(6);
        Assert.True(Tarv.Control.InEvent);
        var (bystander, camera) = (town.Find(who), Camera.Main!.Transform);
        // Stops the companion from walking back to the player after being moved. For the porter
        // and the herb there is no Fellow, and the line does nothing.
        bystander.InAncestors<Fellow>().Alive()?.Enabled = false;
        // Takes the point that far along the camera's view and drops it to the ground, since the
        // camera is above the bystander's feet.
        bystander.Transform.Position = (camera.Position + camera.Forward * away) with { Y = 0 };
        town.Pass(0.5f);
        // The monk is checked in the same moment: hiding bystanders mustn't hide the person who
        // talks.
        Assert.Equal((seen, 1), (Seen(bystander), Seen(monk)));
    }

    [Fact]
    public void APersonBetweenThePlayerAndTheCameraFadesButCanStillBeClicked()
    {
        using var town = new Played("Town");
        var porter = town.Find("Porter");
        Player.SetPlace(porter.Transform.Position + 1.2f * Vector3.UnitZ, Quaternion.Identity);
        town.Pass(2);
        Assert.InRange(Seen(porter), 0.1f, 0.4f);
        var place = Camera.Main!.WorldToScreen(porter.Transform.Position + Vector3.UnitY);
        World.Current.Move(new(place.X, place.Y));
        town.Pass(0.1f);
        // A cursor picture shows that the pointer still finds him. For a porter who has faded to
        // 0, it is null.
        Assert.NotNull(World.Current.Cursor.Picture);
    }

    [Theory]
    [InlineData("Porter", 0)]
    [InlineData("Porter", 180)]      // the player looks at him and can talk to him
    [InlineData("Neighbour", 0)]     // a passer-by, who isn't solid
    public void AnybodyWhoHidesThePlayerStaysFaintlyVisible(string who, float looks)
    {
        using var town = new Played("Town");
        var person = town.Find(who);
        // A passer-by would walk away during the 2 seconds below, so his walking and his agent are
        // switched off. The porter has no PasserBy to disable.
        person.Get<PasserBy>().Alive()?.Enabled = false;
        person.Get<NavigationAgent>().Alive()?.Enabled = false;
        // Puts everybody at the porter's place, so that the cases differ only in the person and in
        // the player's direction.
        person.Transform.Position = town.Find("Porter").Transform.Position;
        Player.SetPlace(person.Transform.Position + 1.2f * Vector3.UnitZ, Maths.AngleAxis(looks, Vector3.UnitY));
        town.Pass(2);
        Assert.Equal(0.3f, Seen(person), 0.02f);
    }

    /// <summary>People used to stay faint until they were almost half a metre beside the line of sight.</summary>
    [Fact]
    public void APersonWhoHidesNoMoreThanAnElbowIsFullyVisible()
    {
        using var town = new Played("Town");
        var porter = town.Find("Porter");
        var place = porter.Transform.Position;
        Player.SetPlace(place + 1.2f * Vector3.UnitZ, Quaternion.Identity);
        // The order matters: the porter starts visible, turns faint when he is nearer to the line
        // of sight, and must become fully visible again. Offsets are added to his first place, so
        // they don't add up.
        foreach (var (aside, seen) in new[] { (0.45f, 1), (0.25f, 0.3f), (0.45f, 1) })
        {
            porter.Transform.Position = place + aside * Vector3.UnitX;
            town.Pass(2);
            Assert.Equal(seen, Seen(porter), 0.02f);
        }
    }

    /// <summary>The player has zoomed in, and looks at somebody right in front of the camera.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(180, 0.3f)]
    public void OnlyThePersonToWhomThePlayerCanTalkStaysVisibleRightBeforeTheCamera(float looks, float seen)
    {
        using var town = new Played("Town");
        var porter = town.Find("Porter");
        // Zooms in by five separate steps with time between them. Without the zoom, a porter at
        // this distance stays at 0.3 whichever way the player looks.
        for (var turn = 0; turn < 5; turn++)
        {
            World.Current.Scroll(1);
            town.Pass(0.1f);
        }
        Player.SetPlace(porter.Transform.Position + 1.2f * Vector3.UnitZ, Maths.AngleAxis(looks, Vector3.UnitY));
        town.Pass(2);
        Assert.Equal(seen, Seen(porter), 0.02f);
    }

    [Fact]
    public void TheGroundStaysVisibleBelowALowCamera()
    {
        using var town = new Played("Town");
        Player.WorldObject.Child("Sight")!.Transform.LocalPosition = new(0, -0.3f, 0);
        town.Pass(3);
        // Confirms that lowering the point of sight really brought the camera down to the street.
        // Otherwise the check of the ground would pass without testing anything.
        Assert.InRange(Camera.Main!.Transform.Position.Y, 0, 0.2f);
        Assert.Equal(1, Seen(town.Find("Place/place-street")));
    }

    /// <summary>Before the conversation, the camera may have been on any side of the two people.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(90)]
    [InlineData(180)]
    [InlineData(270)]
    public void TheCameraNeverPassesThroughAHeadWhenAConversationBeginsOrEnds(float from)
    {
        using var town = new Played("Town");
        Tarv.Game.Variables.Set("metMerchant", true);
        var host = town.Find("Merchant").Transform;
        Player.Position = host.Position + host.Forward * 1.6f;
        Camera.Main!.WorldObject.Get<TopDownBorderCamera>()!.rotation = from;
        town.Pass(2);
        host.WorldObject.Get<EventInteraction>()!.Interact();
        // 360 frames of 1/60 s are 6 seconds: 3 for the camera's way into the conversation and,
        // after Escape at frame 180, 3 for its way back.
        for (var frame = 0; frame < 360; frame++)
        {
            if (frame is 180)
                World.Current.Press(Key.Escape);
            World.Current.Step(1 / 60f);
            // Both heads are taken to be 1.5 m above the feet, and the camera must stay more than
            // 1 m from them in every frame, not just at the end.
            foreach (var one in new[] { host, Player })
                Assert.True(Vector3.Distance(Camera.Main.Transform.Position, one.Position + 1.5f * Vector3.UnitY) > 1);
        }
        // Proves that Escape ended the conversation, so the loop covered the way back too.
        Assert.True(Tarv.Control.CanInteract);
    }

    [Theory]
    [InlineData("place-rice-cart")]
    [InlineData("place-shelter")]     // only its roof and back are high enough to hide him
    public void AThingBetweenThePlayerAndTheCameraFades(string name)
    {
        using var town = new Played("Town");
        var thing = town.Find(name);
        Player.SetPlace(thing.Transform.Position + 2.4f * Vector3.UnitZ, Quaternion.Identity);
        town.Pass(2);
        Assert.InRange(Seen(thing), 0, 0.4f);
        // From the other side, the thing is in front of the player and no longer between him and
        // the camera.
        Player.SetPlace(thing.Transform.Position - 4 * Vector3.UnitZ, Quaternion.Identity);
        town.Pass(2);
        Assert.Equal(1, Seen(thing));
    }

    /// <summary>The bench used to fade together with the parasol, so that the guest sat on air.</summary>
    [Fact]
    public void TheGuestsBenchStaysWhileTheParasolAboveItFades()
    {
        using var town = new Played("Town");
        Player.Position = town.Find("Before the Guest").Transform.Position;
        Camera.Main!.WorldObject.Get<TopDownBorderCamera>()!.rotation = 290;
        town.Pass(2);
        Assert.InRange(Seen(town.Find("Place/place-parasol")), 0, 0.4f);
        Assert.Equal(1, Seen(town.Find("Place/place-tea-bench")));
    }

    /// <summary>Otherwise, the player would seem to stand in front of nothing and couldn't walk on.</summary>
    [Fact]
    public void AnInvisibleCartAppearsFaintlyWhenItStopsThePlayer()
    {
        using var town = new Played("Town");
        var cart = town.Find("place-rice-cart");
        Player.SetPlace(cart.Transform.Position + 3 * Vector3.UnitZ, Quaternion.Identity);
        town.Pass(2);
        Assert.Equal(0, Seen(cart));
        // The key stays down while the player walks back into the cart, and the cart must be faint
        // while he still pushes. After the release it has to vanish again.
        World.Current.Press(Key.S);
        town.Pass(1.5f);
        Assert.InRange(Seen(cart), 0.3f, 0.5f);
        World.Current.Release(Key.S);
        town.Pass(1);
        Assert.Equal(0, Seen(cart));
    }

    [Fact]
    public void PassersByGoOnWhenThePlayerStandsInTheirWay()
    {
        using var town = new Played("Town", seed: 2);
        Player.Position = new(6, 0, 30);
        town.Pass(1);
        var stood = PassersBy.ConvertAll(static one => (Who: one, Place: one.Transform.Position, Seconds: 0));
        for (var second = 0; second < 900; second++)
        {
            World.Current.Pass(1, frame: 0.05f);
            // Counts the seconds somebody stays within 0.3 m of a remembered place. The place is
            // kept while he stays near, so slow creeping adds up: at 0.2 m a second he is 0.4 m
            // away after two seconds, and place and count start again.
            stood = stood.ConvertAll(static one => Vector3.Distance(one.Place, one.Who.Transform.Position) < 0.3f
                ? (one.Who, one.Place, one.Seconds + 1) : (one.Who, one.Who.Transform.Position, 0));
            foreach (var (who, place, seconds) in stood)
                Assert.True(seconds < 20, $"{who.WorldObject.Name} stands at {place} for {seconds} s.");
        }
    }

    [Fact]
    public void NobodyAppearsWhereThePlayerStands()
    {
        using var town = new Played("Town");
        Player.Position = new(1, 0, 12);
        town.Pass(1);
        // ToList is needed because Select is lazy: each further pass over the sequence would add
        // five more people.
        var newcomers = Enumerable.Range(0, 5).Select(static _ => World.Current.Add("Newcomer").Add<PasserBy>()).ToList();
        // The stops are set before any time passes. The first is exactly where the player stands,
        // and the second lies between z 36 and 60, so each newcomer has another place to appear.
        foreach (var (i, one) in newcomers.Index())
            one.stops = [Player.Position, new(8, 0, 36 + 6 * i)];
        town.Pass(0.1f);
        Assert.All(newcomers, static one => Assert.True(Vector3.Distance(one.Transform.Position, Player.Position) > 5));
    }

    /// <summary>The player arrives from the ferry near the south gate, which the watchman visits on his rounds.</summary>
    [Fact]
    public void NobodyAppearsBesideAPlayerWhoArrivesInTheTown()
    {
        // Starting places depend on the seed, so several are tried. Each town is disposed of
        // before the next one is created.
        for (var seed = 1; seed <= 12; seed++)
        {
            using var town = new Played("Town", seed: seed);
            // Only a moment passes, so the check concerns where people appear and not where they
            // walk later. The player stays where the scene puts him.
            town.Pass(0.1f);
            Assert.All(PassersBy, static one => Assert.True(Vector3.Distance(one.Transform.Position, Player.Position) > 3, one.WorldObject.Name));
        }
    }

    [Fact]
    public void PassersByKeepAwayFromPeopleWhoStand()
    {
        using var town = new Played("Town");
        Player.Position = new(0, 0, -4);
        // Those who stand are the people with a Glance but no living PasserBy. They are collected
        // once, before the walk.
        var standing = World.Current.FindAll<Glance>().FindAll(static one => !one.WorldObject.Get<PasserBy>().IsAlive());
        town.Pass(1);
        // 3600 frames of 0.05 s make 3 minutes, and each pair is checked in each frame, so a brief
        // brush past somebody is caught as well.
        for (var frame = 0; frame < 20 * 180; frame++)
        {
            town.Pass(0.05f);
            foreach (var one in PassersBy)
                foreach (var other in standing)
                    Assert.True(Vector3.Distance(one.Transform.Position, other.Transform.Position) > 0.75f,
                        $"{one.WorldObject.Name} passes {other.WorldObject.Name} too closely after {frame / 20} s.");
        }
    }
}
