using System;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>Tests that the image never jerks: the camera either glides, or cuts to a completely different view.</summary>
public class CameraTests
{
    /// <summary>Lets the game run, and requires that the camera moves by at most 20 cm and turns by at most 3 degrees in each frame.</summary>
    private static void Glides(float seconds)
    {
        var last = World.Current.Drawing.Views[0];
        var (place, ahead) = (last.Position, last.Forward);
        for (var time = 0f; time < seconds; time += 1 / 60f)
        {
            World.Current.Step(1 / 60f);
            var view = World.Current.Drawing.Views[0];
            var (moved, turned) = (Vector3.Distance(place, view.Position), Maths.Angle(ahead, view.Forward));
            Assert.True(moved < 0.2f && turned < 3, $"After {time:0.00} s the camera moves by {moved * 100:0} cm and turns by {turned:0} degrees in a frame.");
            (place, ahead) = (view.Position, view.Forward);
        }
    }

    [Theory]
    [MemberData(nameof(Played.Stages), MemberType = typeof(Played))]
    public void TheCameraGlidesToTheOpponentAndBackWhenADuelBegins(string stage)
    {
        using var game = Played.ByRoad(stage);
        Glides(3);
        // The first opponent waits until the player has read his words.
        game.Press(Key.Return);
        Glides(8);
        Assert.True(Tarv.Battle.InBattle);
    }

    /// <summary>When the giant has spoken, the camera flies through the player's head, whose inside used to fill the screen.</summary>
    [Fact]
    public void NeitherThePlayerNorHisHatIsDrawnWhileTheCameraFliesThroughHim()
    {
        using var game = new Played("level3");
        Tarv.Game.ActiveGroup.Leader!.Equipment.Equip((int)EquipmentPartID.Head, new(EquipSet.Armor, (int)ArmorID.SedgeHat, 1, 1), null);
        game.Pass(0.1f);
        var hat = game.Find("Headgear").InChildren<MeshRenderer>()!;
        var body = game.Find("Swordsman").AllInChildren<MeshRenderer>().First(static part => part.WorldObject.Name == "swordsman");
        var head = game.Find("Headgear").Transform;
        var nearest = float.PositiveInfinity;
        for (var frame = 0; frame < 60 * 12; frame++)
        {
            World.Current.Step(1 / 60f);
            var (toHead, toHat) = (Distance(head), Distance(hat.Transform));
            nearest = MathF.Min(nearest, toHead);
            Assert.False(toHead < 0.7f && body.IsSeen, $"The camera sees the player from {toHead:0.00} m.");
            Assert.False(toHat < 0.7f && hat.IsSeen, $"The camera sees the hat from {toHat:0.00} m.");
        }
        Assert.InRange(nearest, 0, 0.7f);
        Assert.True(hat.IsSeen && body.IsSeen);

        static float Distance(Transform part) => Vector3.Distance(World.Current.Drawing.Views[0].Position, part.Position);
    }

    /// <param name="south">How far south of the place the player starts to walk, in metres.</param>
    [Theory]
    [InlineData("Meadow", "Barrier", 3)]
    [InlineData("Yard", "Turn Based Arena", 5)]
    [InlineData("Yard", "Real Time Arena", 5)]
    public void TheCameraGlidesToANewViewAheadOfThePlayer(string scene, string place, float south)
    {
        using var game = new Played(scene);
        Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform.Position = game.Find(place).Transform.Position with { Y = 0 } - south * Vector3.UnitZ;
        game.Pass(0.1f);
        World.Current.Press(Key.W);
        Glides(3);
        Assert.True(Tarv.Control.InBattle || !Tarv.Control.CanInteract, "Nothing has begun.");
    }

    /// <summary>One notch of the wheel used to lead from the nearest view to the farthest, and never back to the normal one.</summary>
    /// <param name="turns">How far the wheel turns in each of the successive frames, in notches.</param>
    /// <param name="steps">How many steps the camera comes nearer.</param>
    /// <param name="rate">Frames per second, whatever FRAME_RATE says.</param>
    [Theory]
    [InlineData("1", 1, 60)]
    [InlineData("1 0 0 1", 2, 60)]
    [InlineData("1 1 1", 3, 60)]
    [InlineData("1 1 1", 3, 144)]
    [InlineData("1 2 0 -1", 2, 144)]
    [InlineData("0.2 0.3 0.3 0.2", 1, 60)]      // a touchpad
    [InlineData("9", 4, 60)]                    // the nearest view
    [InlineData("-1 -1", -2, 60)]
    [InlineData("-5 -5 -5", -6, 144)]           // the farthest view
    public void EachNotchOfTheWheelMovesTheCameraOneStepAndTheWayBackLeadsToTheNormalView(string turns, int steps, int rate)
    {
        using var game = new Played("Meadow");
        var player = Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform;
        game.Pass(2);
        var normal = Away();
        Turn(turns);
        Assert.Equal(normal - 0.55f * steps, Away(), 0.03f);
        Turn(string.Join(' ', Enumerable.Repeat(Math.Sign(-steps), Math.Abs(steps))));
        Assert.Equal(normal, Away(), 0.001f);

        void Turn(string notches)
        {
            foreach (var notch in notches.Split(' '))
            {
                World.Current.Scroll(float.Parse(notch, CultureInfo.InvariantCulture));
                World.Current.StepPicture(1f / rate, longest: 1);
            }
            game.Pass(3);
        }

        float Away() => ((Camera.Main!.Transform.Position - player.Position) with { Y = 0 }).Length();
    }

    /// <summary>Where the player enters the yard, the board of its gate used to hang across the farthest view.</summary>
    [Fact]
    public void TheYardsGateIsNotInTheFarthestView()
    {
        using var yard = new Played("Yard");
        var (player, gate) = (Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform, yard.Find("Place/place-yard-gate").InChildren<MeshRenderer>()!);
        yard.Pass(2);
        Assert.Equal(1, gate.Material!.MainColor.A);
        World.Current.Scroll(-9);
        for (var z = player.Position.Z; z > 2; z -= 0.5f)
        {
            player.Position = new(0, 0, z);
            yard.Pass(2);
            Assert.Equal(0, gate.Material.MainColor.A);
        }
    }

    /// <summary>If the camera already looks from the talk's side, a cut would show nearly the same image again.</summary>
    [Theory]
    [InlineData("Yard", "Pupil of the Turns")]
    [InlineData("Town", "Innkeeper")]
    public void TheCameraGlidesIntoATalkFromTheSameSide(string scene, string host)
    {
        using var game = new Played(scene);
        var (other, player) = (game.Find(host).Transform, Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform);
        player.Position = other.Position + 1.3f * other.Forward;
        player.LookAt(other.Position);
        game.Pass(1.5f);
        World.Current.Press(Key.Return);
        Glides(2);
        Assert.True(other.WorldObject.Get<EventInteraction>()!.EventStarted && Tarv.Control.CameraBlocked);
    }

    /// <summary>
    /// The cases: the pupil would hide the player; he would, but a drum is in the way on the side of the talk; he wouldn't; and he would,
    /// but the player is already walking on.
    /// </summary>
    /// <param name="side">Where the player stands, seen from the pupil, in degrees from north.</param>
    [Theory]
    [InlineData(0, 0, 262.5f)]
    [InlineData(135, 135, 37.5f)]
    [InlineData(0, 90, 90)]
    [InlineData(0, 0, 0, Key.W)]
    public void TheCameraReturnsFromATalkUnlessTheOtherPersonWouldHideThePlayer(float side, float before, float after, Key held = Key.None)
    {
        using var yard = new Played("Yard");
        var (other, player) = (yard.Find("Pupil of the Sword").Transform, Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform);
        player.Position = other.Position + Vector3.Transform(1.3f * Vector3.UnitZ, Maths.AngleAxis(side, Vector3.UnitY));
        player.LookAt(other.Position);
        Camera.Main!.WorldObject.Get<TopDownBorderCamera>()!.rotation = before;
        yard.Pass(2);
        yard.Press(Key.Return);
        yard.Pass(1);
        yard.Press(Key.Return);
        Assert.True(Tarv.Control.CameraBlocked);
        if (held != Key.None)
            World.Current.Press(held);
        World.Current.Press(Key.Return);
        while (Tarv.Control.CameraBlocked)
            World.Current.Step(1 / 60f);
        Assert.Equal(after, Camera.Main.Transform.EulerAngles.Y, 0.5f);
        yard.Pass(0.5f);
        Assert.Equal(after, Camera.Main.Transform.EulerAngles.Y, 0.5f);
    }

    /// <summary>The board's camera is 11 m above the ground.</summary>
    [Fact]
    public void TheCameraDoesNotDiveDownWhenThePlayerLeavesTheBoard()
    {
        using var yard = new Played("Yard");
        Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform.Position = yard.Find("Board").Transform.Position with { Y = 0 } - 5 * Vector3.UnitZ;
        yard.Pass(3);
        Assert.True(Tarv.Control.InBattle && World.Current.Drawing.Views[0].Position.Y > 10);
        World.Current.Press(Key.Escape);
        for (var frame = 0; Tarv.Control.InBattle; frame++)
        {
            Assert.True(frame < 600, "The fight doesn't end.");
            World.Current.Step(1 / 60f);
        }
        World.Current.Step(1 / 60f);
        Assert.InRange(World.Current.Drawing.Views[0].Position.Y, 1, 3);
        Glides(2);
    }

    /// <summary>The camera comes down behind the player for each move, and goes up again when he has to choose.</summary>
    [Fact]
    public void TheCameraGlidesWhileThePlayerWalksBackAndForthOnTheBoard()
    {
        using var yard = new Played("Yard");
        Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform.Position = yard.Find("Board").Transform.Position with { Y = 0 } - 5 * Vector3.UnitZ;
        yard.Pass(3);
        yard.Press(Key.Return);
        yard.Pass(1);
        foreach (var move in new[] { Key.Up, Key.Down })
        {
            Choose(move, move);
            Glides(2);
            // The menu's last entry but one ends the turn. The pupils then have theirs.
            Choose(Key.Up, Key.Up);
            for (var frame = 0; Tarv.BattleSystem.gridSettings.SelectionType != GridSelectionType.Move; frame++)
            {
                Assert.True(frame < 300, "The player's turn doesn't come.");
                Glides(0.1f);
            }
        }

        static void Choose(params Key[] keys)
        {
            foreach (var key in keys.Append(Key.Return))
            {
                World.Current.Press(key);
                Glides(0.1f);
                World.Current.Release(key);
                Glides(0.25f);
            }
        }
    }
}
