/*
 * Checks the ground and borders of the places with rays and a walking figure, and loads the sound
 * files. Each test creates its own world over the real content folder. The tests of places copy a
 * single template into it instead of loading a scene, so no story or fight takes part.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;

namespace Game.Tests;

public class PlaceTests
{
    [Theory]
    [MemberData(nameof(Played.Stages), MemberType = typeof(Played))]
    public void EachDuelHasFreeLevelGroundWithABorderAroundIt(string place)
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        world.Copy(Assets.Load<WorldObject>($"Templates/place-{place}.template")!);
        world.Step(0.02f);

        for (var degrees = 0; degrees < 360; degrees += 5)
        {
            // SinCos returns the sine first, so 0° points along +Z and 90° along +X.
            var (x, z) = MathF.SinCos(degrees * MathF.PI / 180);
            var way = new Vector3(x, 0, z);
            Assert.True(Physics.Cast(new(0, 1, 0), way, out var border, 20), $"open towards {degrees}°");
            Assert.InRange(border.Distance, 12, 16);
            // The second ray falls from a height of 3 at 11 units from the centre, just inside the
            // nearest distance allowed for the border, and must meet the ground at height 0.
            Assert.True(Physics.Cast(way * 11 + new Vector3(0, 3, 0), -Vector3.UnitY, out var ground, 10));
            Assert.Equal(0, ground.Point.Y, 0.01f);
        }
    }

    /// <summary>Positions in the middle of the street from gate to gate, followed by two on the square.</summary>
    private static readonly Vector3[] street =
    [
        new(0, 0, -6), new(0, 0, 10), new(3.5f, 0, 26), new(6.5f, 0, 34), new(9, 0, 42), new(10, 0, 50), new(9.7f, 0, 58), new(5.9f, 0, 74),
        new(13.1f, 0, 25.8f), new(11.8f, 0, 30.4f),
    ];

    [Fact]
    public void TheWholeTownCanBeWalkedButNotLeft()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        world.Copy(Assets.Load<WorldObject>("Templates/place-town.template")!);
        var mover = world.Add("Traveller").Add<CharacterMover>();
        (mover.Center, mover.Radius, mover.Height) = (new(0, 0.9f, 0), 0.3f, 1.8f);
        var agent = mover.WorldObject.Add<NavigationAgent>();
        agent.Speed = 12;
        world.Step(0.05f);
        foreach (var spot in street)
        {
            agent.Destination = spot;
            // Each leg starts where the last one ended, so the order of the spots matters. It may
            // take 100 steps or 5 seconds, in which the agent covers up to 60 units at speed 12.
            // The longest leg, from the far gate back to the square, is about 49 units in a
            // straight line.
            for (var i = 0; i < 100 && Vector3.Distance(mover.Transform.Position, spot) > 0.5f; i++)
                world.Step(0.05f);
            Assert.True(Vector3.Distance(mover.Transform.Position, spot) < 0.5f, $"{spot} can't be reached: the path ends at {mover.Transform.Position}");
        }

        // From here on only Move may displace the traveller, not the agent's path.
        agent.Enabled = false;
        foreach (var spot in street)
            for (var degrees = 0; degrees < 360; degrees += 30)
            {
                mover.Transform.Position = spot;
                var (x, z) = MathF.SinCos(degrees * MathF.PI / 180);
                // Each move goes 0.3 units sideways and 0.09 down. All 300 would add up to 90
                // units, more than the 86 between the limits of Z, so a gap in the border shows
                // up. The limits of Y catch a fall through the ground and a climb over an
                // obstacle.
                for (var i = 0; i < 300; i++)
                    mover.Move(new Vector3(x, -0.3f, z) * 0.3f);
                var end = mover.Transform.Position;
                Assert.True(end is { X: > -6 and < 21, Y: > -0.1f and < 1.2f, Z: > -9 and < 77 }, $"from {spot} towards {degrees}° the player gets to {end}");
            }
    }

    [Fact]
    public void EverySoundCanBeHeard()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        var files = Directory.GetFiles(Path.Combine(ContentTests.Content, "Resources/sound")).Where(file => !file.EndsWith(".md", StringComparison.Ordinal));

        // A clip that can't be loaded gives null, and comparing null with 0.05 is false, so it
        // fails like one that is too short.
        Assert.All(files, file => Assert.True(Assets.Resource<SoundClip>("sound\\" + Path.GetFileNameWithoutExtension(file))?.Length > 0.05f));
    }
}
