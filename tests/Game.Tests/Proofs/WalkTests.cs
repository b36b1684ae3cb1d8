using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests.Proofs;

/// <summary>
/// Tests the camera and the paths on long walks through the places of the journey. The simulated player turns and clicks at random.
/// </summary>
public class WalkTests(ITestOutputHelper output)
{
    private static readonly string[] inTheWay = ["barrels", "rain-barrel", "rice-cart", "bench", "tea-bench", "basin", "pots", "baskets", "umbrellas", "bush"];

    private static Transform Body => Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform;

    private static Vector3 Eye => World.Current.Drawing.Views[0].Position;

    /// <summary>The player clicks on the ground behind an object, for example behind a cart, and has to walk round it.</summary>
    [Fact(Explicit = true)]
    public void AClickOnTheGroundBehindSomethingLeadsThere()
    {
        using var town = new Played("Town");
        town.Pass(1);
        LeaveAlone();
        var (missed, all) = (0, 0);
        foreach (var piece in World.Current.Find("Place")!.Transform.Children)
            for (var degrees = 0; degrees < 360; degrees += 10)
            {
                if (Array.IndexOf(inTheWay, piece.WorldObject.Name.Replace("place-", "")) < 0)
                    continue;
                var thing = piece.Position with { Y = 0 };
                var side = Vector3.Transform(Vector3.UnitZ, Maths.AngleAxis(degrees, Vector3.UnitY));
                if (Navigation.Nearest(thing + side * 2.5f, 0.5f) is not { } from || Navigation.Nearest(thing - side * 1.7f, 0.3f) is not { } to || !IsWay(town, from, to))
                    continue;
                Body.Position = from;
                Camera.Main!.WorldObject.Get<TopDownBorderCamera>()!.rotation = degrees + 180;
                town.Pass(1.5f);
                var seen = Camera.Main.WorldToScreen(to);
                // Buttons and notices are near the edges of the screen.
                if (seen.Z < 0 || seen.X is < 200 or > 1080 || seen.Y is < 100 or > 620)
                    continue;
                Click(town, new(seen.X, seen.Y));
                town.Pass(4);
                all++;
                if (Vector3.Distance(Body.Position with { Y = 0 }, to with { Y = 0 }) is var off && off < 0.6f)
                    continue;
                missed++;
                output.WriteLine($"{piece.WorldObject.Name} {thing:0.0} from {from:0.0} to {to:0.0}: {off:0.0}");
            }
        output.WriteLine($"{missed} of {all}");
        Assert.True(all > 10 && missed < all / 4, $"{missed} of {all} clicks didn't lead there.");
    }

    /// <summary>
    /// Returns whether the player gets from one point to the other within two seconds. With a long detour, he would need more time.
    /// </summary>
    private static bool IsWay(Played town, Vector3 from, Vector3 to)
    {
        Body.Position = from;
        town.Pass(0.1f);
        var agent = Body.WorldObject.Get<NavigationAgent>()!;
        (agent.Speed, agent.Destination, agent.IsStopped) = (6, to, false);
        town.Pass(2);
        agent.IsStopped = true;
        return Vector3.Distance(Body.Position with { Y = 0 }, to with { Y = 0 }) < 0.4f;
    }

    private static void Click(Played game, Vector2 at)
    {
        World.Current.Move(at);
        World.Current.PressMouse(0);
        game.Pass(0.05f);
        World.Current.ReleaseMouse(0);
    }

    /// <summary>Each place is played for five minutes.</summary>
    [Theory(Explicit = true)]
    [InlineData("Town")]
    [InlineData("Yard")]
    [InlineData("Meadow")]
    public void TheCameraNeitherJumpsNorShowsHalfAHead(string place)
    {
        const float frame = 1 / 30f;
        using var game = new Played(place);
        game.Pass(1);
        LeaveAlone();
        var chance = new Random(5);
        var held = new List<Key>();
        var leaps = 0;
        var halves = 0;
        var next = 0f;
        var last = Eye;
        for (var time = 0f; time < 300; time += frame)
        {
            if (time >= next)
                (next, last) = (time + GoOn(game, chance, held), Eye);
            World.Current.Step(frame);
            if (Vector3.Distance(Eye, last) is var way && way > 1)
            {
                leaps++;
                output.WriteLine($"{time:0.0} s: {way:0.0} m, the player at {Body.Position:0.0}");
            }
            halves += IsHalfAHead() ? 1 : 0;
            last = Eye;
        }
        Assert.True(leaps == 0 && halves * frame < 1, $"{leaps} jumps, half a head for {halves * frame:0.0} s");
    }

    /// <summary>The player takes short walks from random places, often along walls, round posts and into corners.</summary>
    /// <param name="walks">The number of walks, each of about seven seconds.</param>
    [Theory]
    [InlineData("Town", 16)]
    [InlineData("Yard", 8)]
    [InlineData("Meadow", 4)]
    [InlineData("Town", 150, Explicit = true)]
    [InlineData("Yard", 150, Explicit = true)]
    [InlineData("Meadow", 150, Explicit = true)]
    public void ThePlayerStaysVisibleAndTheViewNeverSpins(string place, int walks)
    {
        using var game = new Played(place);
        game.Pass(1);
        LeaveAlone();
        var chance = new Random(3);
        var places = FindPlaces();
        var (hidden, longest) = (0, 0);
        var (steep, steepest, near, nearest) = (0, 0, 0, 0);
        for (var walk = 0; walk < walks; walk++)
        {
            Start(game, chance, places[chance.Next(places.Count)]);
            var ahead = Ahead;
            // On every second walk, the player mostly comes towards the camera, which then has to get out of the corner behind it.
            foreach (var keys in walk % 2 == 0 ? ChooseKeys(chance) : [[Key.S], [Key.D], [Key.S], [], [Key.S]])
            {
                foreach (var key in keys)
                    World.Current.Press(key);
                for (var frames = chance.Next(20, 160); frames > 0; frames--)
                {
                    World.Current.Step(1 / 60f);
                    hidden = IsVisible() ? 0 : hidden + 1;
                    steep = IsSteep() ? steep + 1 : 0;
                    near = IsTooNear() ? near + 1 : 0;
                    (steepest, nearest) = (Math.Max(steepest, steep), Math.Max(nearest, near));
                    longest = Math.Max(longest, hidden);
                    var speed = MathF.Acos(Math.Clamp(Vector3.Dot(ahead, Ahead), -1, 1)) * Maths.ToDegrees * 60;
                    ahead = Ahead;
                    Assert.False(speed > 210, $"The view turns by {speed:0} degrees per second at {Body.Position:0.0}.");
                }
                foreach (var key in keys)
                    World.Current.Release(key);
            }
        }
        Assert.True(longest <= 18, $"The player was invisible for up to {longest / 60f:0.0} s.");
        Assert.True(steepest <= 18 && nearest <= 30, $"The camera looked steeply down for up to {steepest / 60f:0.0} s, and was too near for up to {nearest / 60f:0.0} s.");
    }

    /// <summary>Returns whether the camera looks down at the player so steeply that little more than his hair is visible.</summary>
    private static bool IsSteep() => MathF.Abs(Ahead.Y) > MathF.Sin(57 * Maths.ToRadians);

    /// <summary>Returns whether the camera is so near that the player's head and shoulders don't fit on the screen.</summary>
    private static bool IsTooNear() => Vector3.Distance(Body.Position + new Vector3(0, 1.5f, 0), Eye) < 1.1f;

    /// <summary>Returns places all over the ground that the player can reach on foot.</summary>
    private static List<Vector3> FindPlaces()
    {
        const float step = 0.5f, width = 0.3f;
        var found = new List<Vector3> { Body.Position };
        var known = new HashSet<(int, int)> { (0, 0) };
        for (var i = 0; i < found.Count; i++)
            foreach (var way in new[] { Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ })
            {
                var next = found[i] + way * step;
                var from = next - found[0];
                var side = new Vector3(way.Z, 0, way.X) * width;
                if (IsFree(found[i], next + way * width) && IsFree(next - side, next + side) && IsFree(next + side, next - side) && known.Add(((int)MathF.Round(from.X / step), (int)MathF.Round(from.Z / step))))
                    found.Add(next);
            }
        return found;
    }

    private static bool IsFree(Vector3 start, Vector3 end) =>
        !Physics.CastLine(start with { Y = 0.5f }, end with { Y = 0.5f }, out _, ~(1 << Body.WorldObject.Layer));

    /// <summary>Puts the player at a place, facing in a random direction, with the camera behind him.</summary>
    private static void Start(Played game, Random chance, Vector3 place)
    {
        var turn = chance.Next(360);
        Body.SetPlace(place, Maths.AngleAxis(turn, Vector3.UnitY));
        Camera.Main!.WorldObject.Get<TopDownBorderCamera>()!.rotation = turn;
        game.Pass(1.5f);
    }

    private static IEnumerable<Key[]> ChooseKeys(Random chance)
    {
        Key[][] all = [[Key.W], [Key.W], [Key.A], [Key.D], [Key.S], [Key.W, Key.A], [Key.W, Key.D], [Key.S, Key.A], [Key.S, Key.D], []];
        for (var leg = 0; leg < 5; leg++)
            yield return all[chance.Next(all.Length)];
    }

    /// <summary>The direction in which the camera looks.</summary>
    private static Vector3 Ahead
    {
        get
        {
            var view = World.Current.Drawing.Views[0].View;
            return -Vector3.Normalize(new(view.M13, view.M23, view.M33));
        }
    }

    /// <summary>Returns whether the middle of the player's body is on the screen, and no wall hides his head or a shoulder.</summary>
    private static bool IsVisible()
    {
        var view = World.Current.Drawing.Views[0];
        var middle = Vector4.Transform(new Vector4(Body.Position + new Vector3(0, 0.95f, 0), 1), view.View * view.Projection);
        if (middle.W < 0.02f || MathF.Abs(middle.X) > middle.W || MathF.Abs(middle.Y) > middle.W)
            return false;
        var walls = Camera.Main!.WorldObject.Get<CollisionCamera>()!.layerMask & ~(1 << Wanderer.FadedLayer);
        var shoulder = Vector3.Normalize(Vector3.Cross(Ahead, Vector3.UnitY)) * 0.19f;
        for (var side = -1; side <= 1; side++)
            if (Physics.CastLine(Body.Position + new Vector3(0, side == 0 ? 1.6f : 1.4f, 0) + side * shoulder, view.Position, out _, walls))
                return false;
        return true;
    }

    /// <summary>Removes everything that could talk to, hunt or fight the player, or get in his way.</summary>
    private static void LeaveAlone()
    {
        foreach (var thing in World.Current.FindAll<BaseInteraction>())
            thing.WorldObject.Active = false;
        foreach (var passer in World.Current.FindAll<PasserBy>())
            passer.WorldObject.Active = false;
        foreach (var arena in World.Current.FindAll<ArenaStage>())
            arena.WorldObject.Active = false;
        foreach (var other in Tarv.Game.Combatants.GetAll().ToArray())
            if (other != Tarv.Game.ActiveGroup.Leader)
                other.SpawnedObject.Alive()?.Active = false;
    }

    /// <summary>Presses other keys than before, or clicks somewhere. Returns for how many seconds the player continues like this.</summary>
    private static float GoOn(Played game, Random chance, List<Key> held)
    {
        foreach (var key in held)
            World.Current.Release(key);
        held.Clear();
        var isClick = chance.Next(3) == 0;
        if (isClick)
            Click(game, new(1280 * chance.NextSingle(), 60 + 400 * chance.NextSingle()));
        else
            held.Add(new[] { Key.W, Key.W, Key.W, Key.A, Key.D, Key.S }[chance.Next(6)]);
        if (chance.Next(2) == 0)
            held.Add(chance.Next(2) == 0 ? Key.Q : Key.E);
        foreach (var key in held)
            World.Current.Press(key);
        return 0.4f + 2.5f * chance.NextSingle() + (isClick ? 1.5f : 0);
    }

    /// <summary>Returns whether the player's head is near the camera, and the edge of the screen cuts through it.</summary>
    private static bool IsHalfAHead()
    {
        var view = World.Current.Drawing.Views[0];
        var head = Vector4.Transform(new Vector4(Body.Position + new Vector3(0, 1.62f, 0), 1), view.View * view.Projection);
        // The head's position on the screen and half of its width, including the hair. 0 is the middle of the screen, 1 is its edge.
        var (x, y, wide) = (MathF.Abs(head.X / head.W), MathF.Abs(head.Y / head.W), 0.15f * view.Projection.M11 / head.W);
        return head.W > 0.02f && y < 1 && wide > 0.1f && x - wide < 1 && x + wide > 1.02f;
    }
}
