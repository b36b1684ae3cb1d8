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
    [InlineData("level1")]
    [InlineData("level2")]
    [InlineData("level3")]
    [InlineData("level4")]
    public void AFightHasFreeAndLevelGroundAndCannotLeaveIt(string place)
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        world.Copy(Assets.Load<WorldObject>($"Templates/place-{place}.template")!);
        world.Step(0.02f);

        for (var degrees = 0; degrees < 360; degrees += 5)
        {
            var (x, z) = MathF.SinCos(degrees * MathF.PI / 180);
            var way = new Vector3(x, 0, z);
            Assert.True(Physics.Cast(new(0, 1, 0), way, out var border, 20), $"open towards {degrees}°");
            Assert.InRange(border.Distance, 12, 16);
            Assert.True(Physics.Cast(way * 11 + new Vector3(0, 3, 0), -Vector3.UnitY, out var ground, 10));
            Assert.Equal(0, ground.Point.Y, 0.01f);
        }
    }

    [Fact]
    public void EverySoundCanBeHeard()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        var files = Directory.GetFiles(Path.Combine(ContentTests.Content, "Resources/sound")).Where(file => !file.EndsWith(".md", StringComparison.Ordinal));

        Assert.All(files, file => Assert.True(Assets.Resource<SoundClip>("sound\\" + Path.GetFileNameWithoutExtension(file))?.Length > 0.05f));
    }
}
