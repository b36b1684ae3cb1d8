using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text.Json;
using Xunit;

namespace Halden.Tests;

/// <summary>Tests the animation clips that all figures share, and the file that lists them.</summary>
public class MotionFileTests
{
    private static readonly string Models = Path.Combine(ModelTests.Content, "Models");
    private static readonly JsonElement List = JsonDocument.Parse(File.ReadAllText(Path.Combine(Models, "motion.json"))).RootElement;

    [Fact]
    public void TheListKnowsEveryClipWithItsLengthAndEventsWithinIt()
    {
        var clips = Model.FromFile(Path.Combine(Models, "motion.glb")).Clips;
        var listed = List.GetProperty("clips").EnumerateArray().ToDictionary(entry => entry.GetProperty("name").GetString()!);
        Assert.Equal(clips.Select(clip => clip.Name).Order(), listed.Keys.Order());
        foreach (var clip in clips)
        {
            var entry = listed[clip.Name];
            Assert.Equal(entry.GetProperty("length").GetSingle(), clip.Length, 0.002f);
            if (entry.TryGetProperty("events", out var events))
                Assert.All(events.EnumerateArray(), e => Assert.InRange(e.GetProperty("time").GetSingle(), 0, clip.Length));
        }
    }

    /// <summary>
    /// The game itself plays the whistle of a blade that misses. A whistle in the clip would also be heard when the blade hits.
    /// </summary>
    [Fact]
    public void NoClipOfACutThatCanHitContainsTheWhistleOfAMiss()
    {
        var cuts = List.GetProperty("clips").EnumerateArray()
            .Where(static clip => clip.TryGetProperty("events", out var events) && events.ToString().Contains("AttackFlagOn")).ToArray();
        Assert.NotEmpty(cuts);
        Assert.All(cuts, static clip => Assert.DoesNotContain("KazeKiri", clip.GetProperty("events").ToString()));
    }

    [Fact]
    public void InTheMiddleStanceBothHandsHoldASwordThatPointsAhead()
    {
        using var world = World.Create();
        var bones = EndOf("StanceMiddle", world);
        var hold = List.GetProperty("holds").GetProperty("sword");
        float[] Numbers(string name) => [.. hold.GetProperty(name).EnumerateArray().Select(part => part.GetSingle())];
        var (at, turn) = (Numbers("position"), Numbers("rotation"));
        var sword = world.Add("Sword", bones[hold.GetProperty("node").GetString()!].WorldObject).Transform;
        sword.SetLocalPlace(new(at), new(turn[0], turn[1], turn[2], turn[3]), Vector3.One);

        var tip = sword.Position + Vector3.Transform(Vector3.UnitY, sword.Rotation);
        Assert.True(tip.Z > sword.Position.Z + 0.8f && tip.Y > sword.Position.Y + 0.2f);
        // The left fist closes round the hilt a hand's breadth below the right one.
        var pommel = sword.Position - Vector3.Transform(Vector3.UnitY, sword.Rotation) * 0.15f;
        Assert.InRange(Vector3.Distance(bones["mixamorig:LeftHand"].Position, pommel), 0.05f, 0.10f);
    }

    /// <summary>Half of the hat used to be in the ground.</summary>
    [Theory]
    [InlineData("Death"), InlineData("Felled1")]
    public void TheHatOfAFallenFighterLiesOnTheGround(string clip)
    {
        using var world = World.Create();
        var hat = EndOf(clip, world)["mixamorig:Hat"];
        var brim = 0.32f * MathF.Sqrt(1 - hat.Up.Y * hat.Up.Y);
        Assert.InRange(hat.Position.Y - brim, -0.01f, 0.01f);
    }

    /// <summary>Returns the bones of a figure in the last pose of a clip.</summary>
    private static Dictionary<string, Transform> EndOf(string clip, World world)
    {
        var bones = Model.FromFile(Path.Combine(Models, "swordsman.glb")).Unfold(world.Add("Figure"), world.Add).ToDictionary(part => part.Name, part => part.Transform);
        foreach (var track in Model.FromFile(Path.Combine(Models, "motion.glb")).Clip(clip)!.Tracks)
        {
            bones[track.Bone].LocalRotation = track.Rotations[^1];
            if (track.Positions.Length > 0)
                bones[track.Bone].LocalPosition = track.Positions[^1];
        }
        return bones;
    }
}
