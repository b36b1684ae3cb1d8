using System;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Threading;
using Halden;
using Halden.Desktop;
using SkiaSharp;
using Xunit;

namespace Window.Tests;

/// <summary>Tests how the shaders draw materials, in a real window.</summary>
[Collection(StrokeTests.OneWindow)]
public class PaintTests
{
    private const int Size = 320;

    private sealed class Page : Script
    {
        public Action Pass = () => { };

        protected override void EveryGuiPass() => Pass();
    }

    private sealed class Change : Script
    {
        public Action Frame = () => { };

        protected override void EveryFrame() => Frame();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ObjectsFadeWithTheAlphaOfTheirColour(bool hasCard)
    {
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        var camera = world.Add("Camera").Add<Camera>();
        camera.Clear = ClearMode.Color;
        camera.Background = Color.Black;
        camera.Orthographic = true;
        camera.OrthographicSize = 1.5f;
        camera.Transform.Position = new(0, 0, -5);
        float[] alphas = [1, 0.5f, 0];
        for (var i = 0; i < alphas.Length; i++)
        {
            var box = world.Add("box").Add<MeshRenderer>();
            box.Mesh = Shapes.Box();
            box.Transform.Position = new(i - 1, 0, 0);
            box.SharedMaterial = new Material("Flat") { MainColor = new(1, 1, 1, alphas[i]) };
        }

        var picture = Draw(world, hasCard);

        // Each box fills a third of the image, and is checked in its middle. The paper changes single pixels a little.
        var middles = Enumerable.Range(0, 3).Select(third => picture.Where((_, i) => Math.Abs(i % Size - (third + 0.5f) * Size / 3) < 32 && Math.Abs(i / Size - Size / 2) < 32)).ToArray();
        Assert.Equal(alphas, middles.Select(middle => middle.Average(color => color.R)), (a, b) => Math.Abs(a - b) < 0.1f);
        Assert.All(middles, middle => Assert.InRange(middle.Max(color => color.R) - middle.Min(color => color.R), 0, 0.2f));
    }

    /// <summary>Transparent objects are drawn in another way than solid ones. Nothing may jump when an object begins to fade.</summary>
    [Theory]
    [InlineData(3, true)]
    [InlineData(3, false)]
    [InlineData(2, true)]
    public void AnObjectThatBeginsToFadeKeepsItsColoursShadowsAndMist(int quality, bool hasCard) =>
        AssertAlike(DrawLight(quality, hasCard), DrawLight(quality, hasCard, opacity: 0.999f));

    /// <summary>A texture with a camera's image may lie on a page. Whatever is behind it must not shine through.</summary>
    [Fact]
    public void ATransparentObjectLeavesNoHoleInACamerasTexture()
    {
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        var camera = world.Add("Camera").Add<Camera>();
        (camera.Clear, camera.Background) = (ClearMode.Color, new(0, 0, 1));
        var second = world.Add("Second").Add<Camera>();
        (second.Clear, second.Background, second.Target) = (ClearMode.Color, Color.White, new TargetTexture(new(16, 16)));
        second.Transform.Position = new(9, 0, -3);
        var box = world.Add("Box").Add<MeshRenderer>();
        (box.Mesh, box.SharedMaterial) = (Shapes.Box(), new Material("Flat") { MainColor = new(1, 0, 0, 0.5f) });
        (box.Transform.Position, box.Transform.LocalScale) = (new(9, 0, 0), new(9, 9, 1));
        world.Add("Page").Add<Page>().Pass = () => Gui.DrawTexture(new(0, 0, Size, Size), second.Target);

        var middle = Draw(world, hasCard: true)[Size / 2 * Size + Size / 2];

        Assert.Equal(new(1, 0.5f, 0.5f), middle, (a, b) => Difference(a, b) < 0.05f);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(2)]
    public void TheShadowOfAFadingObjectIsAnEvenTone(int quality)
    {
        // Returns the brightest and the darkest pixel in the middle of a box's shadow.
        (float Brightest, float Darkest) Show(float opacity)
        {
            using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
            Display.QualityLevel = quality;
            var camera = world.Add("Camera").Add<Camera>();
            camera.FieldOfView = 20;
            camera.Transform.SetPlace(new(0, 4, 0), Maths.FromEuler(new(90, 0, 0)));
            var sun = world.Add("Sun").Add<Light>();
            sun.Transform.Rotation = Maths.FromEuler(new(45, 0, 0));
            foreach (var (place, size, alpha) in new[] { (Vector3.Zero, new Vector3(9, 0.1f, 9), 1f), (new(0, 4, -4), new(3, 0.1f, 3), opacity) })
            {
                var box = world.Add("Box").Add<MeshRenderer>();
                (box.Mesh, box.SharedMaterial) = (Shapes.Box(), new Material("Print") { MainColor = new(0.8f, 0.7f, 0.6f, alpha) });
                (box.Transform.Position, box.Transform.LocalScale) = (place, size);
            }
            var middle = Draw(world, hasCard: true).Skip(Size * Size / 4).Take(Size * Size / 2).Select(color => color.G).ToArray();
            return (middle.Max(), middle.Min());
        }

        var (none, half, whole) = (Show(0), Show(0.5f), Show(1));
        Assert.True(none.Darkest > half.Brightest && half.Darkest >= whole.Darkest, $"{none}, {half}, {whole}");
        // The paper alone changes single pixels by as much.
        Assert.InRange(half.Brightest - half.Darkest, 0, 0.2f);
    }

    /// <summary>The back of a leaf is in the same place as its front, but must not cast stripes of shadow on it.</summary>
    [Fact]
    public void ALeafWithTwoSidesIsEvenlyBright()
    {
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        world.Add("Camera").Add<Camera>().Transform.SetPlace(new(0, 4, 0), Maths.FromEuler(new(90, 0, 0)));
        world.Add("Sun").Add<Light>().Transform.EulerAngles = new(30, 0, 0);
        var leaf = new Material("Plain");
        leaf.SetFloat("_ShadowGap", 0.2f);
        foreach (var turn in new[] { 0, 180 })
        {
            var side = world.Add("Side").Add<MeshRenderer>();
            (side.Mesh, side.SharedMaterial) = (Shapes.Plane(), leaf);
            (side.Transform.EulerAngles, side.Transform.LocalScale) = (new(turn, 0, 0), new(20));
        }

        Assert.Single(Draw(world, hasPaper: false).Distinct());
    }

    [Fact]
    public void EachObjectIsLitByTheLampBesideItHoweverManyThereAre()
    {
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        var camera = world.Add("Camera").Add<Camera>();
        (camera.Clear, camera.Background, camera.Orthographic, camera.OrthographicSize) = (ClearMode.Color, Color.Black, true, 10);
        camera.Transform.Position = new(0, 0, -5);
        for (var i = 0; i < 10; i++)
        {
            var box = world.Add("Box").Add<MeshRenderer>();
            (box.Mesh, box.SharedMaterial, box.Transform.Position) = (Shapes.Box(), new Material("Print") { MainColor = new(0.4f, 0.4f, 0.4f) }, new(2 * i - 9, 0, 0));
            var lamp = world.Add("Lamp").Add<Light>();
            (lamp.Kind, lamp.Range, lamp.Intensity, lamp.Transform.Position) = (LightKind.Point, 1.2f, 10, new(2 * i - 9, 0, -1));
        }

        var picture = Draw(world);

        var lights = Enumerable.Range(0, 10).Select(i => picture[Size / 2 * Size + Size / 20 + i * Size / 10].G).ToArray();
        Assert.InRange(lights.Max() - lights.Min(), 0, 0.1f);
    }

    /// <summary>The outline looks like the line of a brush that presses harder in some places, but it has no gaps.</summary>
    [Fact]
    public void OutlinesHaveNoGapsAtWalkingDistance()
    {
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        var camera = world.Add("Camera").Add<Camera>();
        (camera.Clear, camera.Background) = (ClearMode.Color, Color.White);
        camera.Transform.Position = new(0, 0, -2.1f);
        var ball = world.Add("Ball").Add<MeshRenderer>();
        (ball.Mesh, ball.SharedMaterial) = (Shapes.Ball(), new Material("Print") { MainColor = Color.White });

        var picture = Draw(world);

        // Returns the brightness of the darkest pixel on a ray from the middle outwards.
        float Darkest(float angle) => Enumerable.Range(20, Size / 2 - 20)
            .Min(reach => picture[(int)(Size / 2 + reach * MathF.Sin(angle)) * Size + (int)(Size / 2 + reach * MathF.Cos(angle))].G);
        Assert.InRange(Enumerable.Range(0, 120).Max(i => Darkest(i * MathF.Tau / 120)), 0, 0.65f);
    }

    /// <summary>Not only the shape must stay the same, but also the colours, the outline and the shadow.</summary>
    [Fact]
    public void ABoxLooksTheSameWhenANegativeScaleMirrorsIt()
    {
        Color[] Show(float scale)
        {
            using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
            var camera = world.Add("Camera").Add<Camera>();
            (camera.Clear, camera.Background) = (ClearMode.Color, Color.White);
            camera.Transform.SetPlace(new(0, 3, -4), Maths.FromEuler(new(35, 0, 0)));
            foreach (var (place, size) in new[] { (new Vector3(0, -0.6f, 0), new Vector3(8, 0.2f, 8)), (Vector3.Zero, new(scale, 1, 1)) })
            {
                var box = world.Add("Box").Add<MeshRenderer>();
                (box.Mesh, box.SharedMaterial) = (Shapes.Box(), new Material("Print") { MainColor = Color.White });
                (box.Transform.Position, box.Transform.LocalScale) = (place, size);
            }
            return Draw(world);
        }

        var (plain, mirrored) = (Show(1), Show(-1));
        Assert.InRange(plain.Where((color, i) => MathF.Abs(color.G - mirrored[i].G) > 0.1f).Count(), 0, Size);
    }

    /// <summary>Distant outlines fade into the colour of their surface. Without a graphics card, distant figures are simplified.</summary>
    [Fact]
    public void ADistantFigureKeepsTheColoursOfItsTexture()
    {
        Color[] Drawn(bool hasCard)
        {
            using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
            var camera = world.Add("Camera").Add<Camera>();
            (camera.Clear, camera.Background, camera.FieldOfView) = (ClearMode.Color, Color.Black, 5);
            camera.Transform.Position = new(0, 0, -22);
            var stripes = new Texture(1, 8) { Smooth = false };
            for (var y = 0; y < stripes.Height; y++)
                stripes.SetPixel(0, y, y % 2 == 0 ? new(0.6f, 0.1f, 0.1f) : new(0.1f, 0.1f, 0.6f));
            var ball = Shapes.Ball(around: 80);
            ball.Uvs = Array.ConvertAll(ball.Positions, place => new Vector2(0, place.Y + 0.5f));
            (ball.Bones, ball.Weights) = (new uint[ball.Positions.Length], [.. ball.Positions.Select(_ => Vector4.UnitX)]);
            var figure = world.Add("Figure").Add<MeshRenderer>();
            (figure.Mesh, figure.SharedMaterial) = (ball, new Material { MainTexture = stripes });
            // Gives simpler meshes time to be made in the background.
            world.Add("Wait").Add<Change>().Frame = () => Thread.Sleep(20);
            return Draw(world, hasCard, frames: 20);
        }

        var picture = Drawn(hasCard: false);
        AssertAlike(Drawn(hasCard: true), picture);
        Assert.InRange(picture.Max(color => color.G), 0, 0.35f);
    }

    /// <summary>While time stands still, the last frame is shown again unless something in it has changed.</summary>
    [Theory]
    [InlineData("color")]
    [InlineData("place")]
    [InlineData("camera")]
    public void ChangesDuringAPauseAreVisible(string change)
    {
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        var camera = world.Add("Camera").Add<Camera>();
        (camera.Clear, camera.Background, camera.Transform.Position) = (ClearMode.Color, Color.White, new(0, 0, -2));
        var box = world.Add("Box").Add<MeshRenderer>();
        (box.Mesh, box.SharedMaterial) = (Shapes.Box(), new Material("Flat") { MainColor = Color.Black });
        Clock.Scale = 0;
        var frame = 0;
        world.Add("Change").Add<Change>().Frame = () =>
        {
            if (++frame < 6)
                return;
            if (change == "color")
                box.SharedMaterial.MainColor = Color.White;
            else
                (change == "place" ? box.Transform : camera.Transform).Position = new(9, 0, 0);
        };

        Assert.InRange(Draw(world, frames: 8)[Size / 2 * Size + Size / 2].G, 0.8f, 1);
    }

    /// <summary>
    /// Without a graphics card, the image of resting objects is reused. Changes must still be visible, just as with a card.
    /// </summary>
    [Theory]
    [InlineData("nothing")]
    [InlineData("place")]
    [InlineData("colour")]
    [InlineData("visibility")]
    [InlineData("light")]
    [InlineData("camera")]
    public void ChangesAreVisibleAfterALongRest(string change)
    {
        Color[] Show(bool hasCard)
        {
            using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
            var camera = world.Add("Camera").Add<Camera>();
            (camera.Clear, camera.Background) = (ClearMode.Color, Color.White);
            camera.Transform.SetPlace(new(0, 3, -4), Maths.FromEuler(new(35, 0, 0)));
            MeshRenderer Put(Mesh mesh, Vector3 place, Vector3 size)
            {
                var added = world.Add("Thing").Add<MeshRenderer>();
                (added.Mesh, added.SharedMaterial) = (mesh, new Material("Print") { MainColor = new(0.8f, 0.5f, 0.3f) });
                (added.Transform.Position, added.Transform.LocalScale) = (place, size);
                return added;
            }
            Put(Shapes.Box(), new(0, -0.6f, 0), new(8, 0.2f, 8));
            var box = Put(Shapes.Box(), new(-0.5f, 0, 0), Vector3.One);
            var ball = Put(Shapes.Ball(), default, Vector3.One);
            var sun = world.Add("Sun").Add<Light>();
            sun.Transform.Rotation = Maths.FromEuler(new(50, 30, 0));
            var frame = 0;
            world.Add("Change").Add<Change>().Frame = () =>
            {
                ball.Transform.Position = new(-1 + ++frame * 0.05f, 0, 0.4f);
                if (frame < 28)
                    return;
                switch (change)
                {
                    case "place": box.Transform.Position = new(-1, 0, 0.5f); break;
                    case "colour": box.SharedMaterial!.MainColor = new(0.2f, 0.3f, 0.7f); break;
                    case "visibility": box.Visible = false; break;
                    case "light": sun.Transform.Rotation = Maths.FromEuler(new(50, -120, 0)); break;
                    case "camera": camera.Transform.Position = new(0.5f, 3, -4); break;
                }
            };
            return Draw(world, hasCard, frames: 30);
        }

        AssertAlike(Show(hasCard: true), Show(hasCard: false));
    }

    /// <summary>
    /// Shadows of objects that stand still are reused from frame to frame. When such an object moves or vanishes, its shadow must follow.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ShadowsFollowAnObjectThatHasStoodStillForAWhile(bool vanishes)
    {
        Color[] Show(int changesAt)
        {
            using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
            var camera = world.Add("Camera").Add<Camera>();
            (camera.Clear, camera.Background) = (ClearMode.Color, Color.White);
            camera.Transform.SetPlace(new(0, 4, -4), Maths.FromEuler(new(45, 0, 0)));
            var ground = world.Add("Ground").Add<MeshRenderer>();
            (ground.Mesh, ground.Transform.LocalScale) = (Shapes.Box(), new(9, 0.2f, 9));
            var box = world.Add("Box").Add<MeshRenderer>();
            (box.Mesh, box.Transform.Position) = (Shapes.Box(), Vector3.UnitY);
            world.Add("Change").Add<Change>().Frame = () =>
            {
                if (changesAt-- > 0)
                    return;
                box.Transform.Position = new(1, 1, 0);
                box.Visible = !vanishes;
            };
            return Draw(world, frames: 8);
        }

        var (late, early) = (Show(changesAt: 6), Show(changesAt: 0));
        Assert.InRange(late.Where((color, i) => MathF.Abs(color.G - early[i].G) > 0.1f).Count(), 0, Size / 10);
    }

    /// <param name="up">How high the camera is above the ground, in metres.</param>
    /// <param name="tilt">How far the camera looks down, in degrees.</param>
    /// <param name="sun">The height of the sun above the horizon, in degrees.</param>
    [Theory]
    [InlineData(2, 10, 40)]
    [InlineData(2, 85, 8)]      // the player's own feet in low sunlight
    [InlineData(25, 60, 30)]    // a board from high above
    public void AThingInTheMiddleOfTheScreenHasAShadow(float up, float tilt, float sun)
    {
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        var camera = world.Add("Camera").Add<Camera>();
        (camera.Clear, camera.Background) = (ClearMode.Color, Color.White);
        camera.Transform.SetPlace(new(0, up, -up / MathF.Tan(tilt * MathF.PI / 180)), Maths.FromEuler(new(tilt, 0, 0)));
        world.Add("Sun").Add<Light>().Transform.EulerAngles = new(sun, 90, 0);
        var ground = world.Add("Ground").Add<MeshRenderer>();
        (ground.Mesh, ground.Transform.LocalScale) = (Shapes.Plane(), new(90));
        var thing = world.Add("Thing").Add<MeshRenderer>();
        (thing.Mesh, thing.SharedMaterial) = (Shapes.Box(), new Material("Flat") { MainColor = Color.White });

        Assert.InRange(Draw(world, hasPaper: false).Min(color => color.R), 0, 0.6f);
    }

    /// <summary>A camera that follows the player can pass through trees. The screen must not turn dark then.</summary>
    [Fact]
    public void ACameraInsideATrunkSeesTheSceneBeyondIt()
    {
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        var camera = world.Add("Camera").Add<Camera>();
        (camera.Clear, camera.Background) = (ClearMode.Color, Color.White);
        var trunk = world.Add("Trunk").Add<MeshRenderer>();
        (trunk.Mesh, trunk.SharedMaterial) = (Shapes.Ball(), new Material("Print") { MainColor = Color.White });

        Assert.InRange(Draw(world).Average(color => color.G), 0.8f, 1);
    }

    /// <summary>The pattern is half light and half dark. Where it is finer than the pixels, only an even tone remains.</summary>
    [Theory]
    [InlineData(1400, 3, true, true)]
    [InlineData(1400, 3, false, true)]
    [InlineData(1400, 99, false, false)]
    [InlineData(0, 300, false, false)]   // a tiled texture, not cloth
    public void OnlyPrintedClothShowsItsPatternAndOnlyFromClose(float from, float repeats, bool hasCard, bool isSeen)
    {
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        var camera = world.Add("Camera").Add<Camera>();
        camera.Clear = ClearMode.Color;
        camera.Background = Color.Black;
        camera.Orthographic = true;
        camera.OrthographicSize = 0.4f;
        camera.Transform.Position = new(0, 0, -5);
        var box = world.Add("Box").Add<MeshRenderer>();
        box.Mesh = Shapes.Box();
        box.Mesh.Uvs = [.. box.Mesh.Positions.Select(place => new Vector2(from + place.X * repeats, place.Y * repeats))];
        box.SharedMaterial = new Material("Flat") { MainColor = new(0.8f, 0.8f, 0.8f) };

        var picture = Draw(world, hasCard);

        // The paper alone changes the colours by a few hundredths, so only clearly darker pixels count.
        var dark = picture.Count(color => color.R < 0.7f) / (float)picture.Length;
        Assert.InRange(dark, isSeen ? 0.4f : 0, isSeen ? 0.6f : 0.1f);
    }

    [Fact]
    public void ImagesAreCutByMasksAndDrawnOpaqueOnRequest()
    {
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        var camera = world.Add("Camera").Add<Camera>();
        (camera.Clear, camera.Background) = (ClearMode.Color, new(0, 0, 1));
        var mask = new Texture(2, 1) { Smooth = false };
        mask.SetPixel(0, 0, Color.White);
        mask.SetPixel(1, 0, Color.Clear);
        mask.Apply();
        var red = new Texture(1, 1);
        red.SetPixel(0, 0, new(1, 0, 0, 0.4f));
        red.Apply();
        var white = new Texture(1, 1);
        white.SetPixel(0, 0, Color.White);
        white.Apply();
        var target = new TargetTexture(new(16, 16));
        world.Add("Page").Add<Page>().Pass = () =>
        {
            Gui.DrawTexture(new(0, 0, 100, 100), white, new Rect(0, 0, 1, 1), new Material { Mask = mask });
            Gui.DrawTexture(new(100, 0, 100, 100), red);
            Gui.DrawTexture(new(200, 0, 100, 100), red, alphaBlend: false);
            Gui.DrawTexture(new(0, 100, 100, 100), target);
            Gui.BeginGroup(new(100, 100, 100, 100));
            Gui.CutTo(new(0, 0, 100, 100), mask);
            Gui.DrawTexture(new(0, 0, 100, 100), white);
            Gui.EndGroup();
            Gui.DrawTexture(new(200, 100, 100, 100), white);
        };

        // The mask must work even in the first frame, in which all the textures are new.
        var picture = Draw(world, frames: 1);

        // The paper in the background tints everything a little, so the colours are compared only roughly.
        string At(int x, int y) => picture[y * Size + x] switch
        {
            { R: > 0.8f, G: > 0.8f } => "white",
            { R: > 0.8f } => "red",
            _ => "ground",
        };
        Assert.Equal(("white", "ground"), (At(25, 50), At(75, 50)));
        Assert.Equal(("ground", "red"), (At(150, 50), At(250, 50)));
        // No camera has drawn into the target texture yet, so it shows nothing.
        Assert.Equal("ground", At(50, 150));
        // The mask must affect only the images in its group.
        Assert.Equal(("white", "ground", "white"), (At(125, 150), At(175, 150), At(275, 150)));
    }

    [Fact]
    public void OnlyRedKeepsItsColourInAPrintOfTwoBlocks()
    {
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        var camera = world.Add("Camera").Add<Camera>();
        camera.Clear = ClearMode.Color;
        camera.Background = Color.White;
        camera.Orthographic = true;
        camera.OrthographicSize = 1.5f;
        camera.Transform.Position = new(0, 0, -5);
        camera.WorldObject.Add<PostProcessing>().profile = new() { twoBlocks = 1 };
        Color[] colors = [new(0.8f, 0.15f, 0.1f), new(0.1f, 0.2f, 0.5f), new(0.3f, 0.5f, 0.3f)];
        for (var i = 0; i < colors.Length; i++)
        {
            var box = world.Add("box").Add<MeshRenderer>();
            (box.Mesh, box.SharedMaterial) = (Shapes.Box(), new Material("Flat") { MainColor = colors[i] });
            box.Transform.Position = new(i - 1, 0, 0);
        }

        var picture = Draw(world);

        string At(int third) => picture[Size / 2 * Size + (2 * third + 1) * Size / 6] switch
        {
            var color when color.R - color.B > 0.4f => "red",
            { R: < 0.3f } => "ink",
            _ => "grey",
        };
        Assert.Equal(["red", "ink", "grey"], Enumerable.Range(0, 3).Select(At));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WithoutPaperEveryPixelHasExactlyItsColour(bool hasCard)
    {
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        var camera = world.Add("Camera").Add<Camera>();
        (camera.Clear, camera.Background) = (ClearMode.Color, Color.FromHex("#fe8001"));

        Assert.Equal([camera.Background], Draw(world, hasCard, hasPaper: false).Distinct());
    }

    /// <summary>Blended or not, a tile from a sheet must not show its neighbours, in whatever size it is drawn.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATileShowsNoLinesOfItsNeighboursInTheSheet(bool isSmooth)
    {
        // A white tile of four by four pixels in the middle of a red sheet.
        var sheet = new Texture(12, 12) { Smooth = isSmooth };
        for (var i = 0; i < 144; i++)
            sheet.SetPixel(i % 12, i / 12, i % 12 / 4 == 1 && i / 12 / 4 == 1 ? Color.White : new(1, 0, 0));
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        var camera = world.Add("Camera").Add<Camera>();
        (camera.Clear, camera.Background, camera.Orthographic, camera.OrthographicSize) = (ClearMode.Color, Color.White, true, 4);
        // A tile is 40 pixels wide. Half a pixel farther, its edges lie exactly in the middle of pixels.
        camera.Transform.Position = new(1 / 80f, 1 / 80f, -5);
        for (var i = 0; i < 25; i++)
        {
            var tile = world.Add("Tile").Add<SpriteRenderer>();
            (tile.Picture, tile.PixelsPerUnit, tile.Part) = (sheet, 4, new(1 / 3f, 1 / 3f, 1 / 3f, 1 / 3f));
            tile.Transform.Position = new(i % 5 - 2, i / 5 - 2, 0);
        }

        Assert.Equal([Color.White], Draw(world, hasPaper: false).Distinct());
    }

    /// <summary>
    /// The method that makes an image look printed on paper depends on the machine, the quality and the camera's profile. The
    /// image must look the same with and without a graphics card.
    /// </summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(3, true)]
    [InlineData(2, false)]
    [InlineData(0, false)]
    public void GraphicsCardsAndProcessorsDrawTheSameImage(int quality, bool hasLook)
    {
        Color[] Drawn(bool hasCard)
        {
            using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
            Display.QualityLevel = quality;
            var camera = world.Add("Camera").Add<Camera>();
            (camera.Clear, camera.Background) = (ClearMode.Color, new(0.9f, 0.8f, 0.7f));
            camera.Transform.Position = new(0, 0, -3);
            if (hasLook)
                camera.WorldObject.Add<PostProcessing>().profile = new() { colorGrading = { enabled = true } };
            var box = world.Add("box").Add<MeshRenderer>();
            (box.Mesh, box.SharedMaterial) = (Shapes.Box(), new Material("Flat") { MainColor = new(0.3f, 0.1f, 0.1f) });
            box.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, 0.3f);
            // Something half transparent lies over the image, and moves once.
            var (glass, frame) = (new Texture(1, 1), 0);
            glass.SetPixel(0, 0, new(0.2f, 0.6f, 0.9f, 0.5f));
            world.Add("Count").Add<Change>().Frame = () => frame++;
            world.Add("Page").Add<Page>().Pass = () => Gui.DrawTexture(new(frame < 6 ? 10 : 90, 30, 101, 200), glass);
            return Draw(world, hasCard, frames: 8);
        }

        Assert.Equal(Drawn(hasCard: false), Drawn(hasCard: true), (a, b) => Difference(a, b) < 0.02f);
    }

    /// <summary>
    /// Shadows and mist must look the same with and without a graphics card, even if a second camera draws over a part of the image.
    /// </summary>
    [Theory]
    [InlineData(3)]
    [InlineData(2)]
    [InlineData(0)]
    public void GraphicsCardsAndProcessorsDrawTheSameLight(int quality)
    {
        AssertAlike(DrawLight(quality, hasCard: true), DrawLight(quality, hasCard: false));
    }

    [Theory]
    [InlineData(60, 20)]
    [InlineData(12, 3)]   // so near that the edge of the sun and the colours above the horizon fill many pixels
    public void GraphicsCardsAndProcessorsDrawTheSameSky(float fieldOfView, float height)
    {
        Color[] Drawn(bool hasCard)
        {
            using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
            var air = world.Add("Air").Add<Atmosphere>();
            (air.sunAt, air.sunSize) = (new(20, height), 4);
            var camera = world.Add("Camera").Add<Camera>();
            camera.FieldOfView = fieldOfView;
            camera.Transform.Rotation = Maths.FromEuler(new(-height, 20, 0));
            return Draw(world, hasCard);
        }

        AssertAlike(Drawn(hasCard: true), Drawn(hasCard: false));
    }

    /// <summary>With a graphics card, the game begins with four samples for each pixel. They make edges smoother, but change nothing else.</summary>
    [Fact]
    public void FourSamplesForEachPixelShowTheSameImageWithSmootherEdges()
    {
        var (plain, fine) = (DrawLight(quality: 3, hasCard: true), DrawLight(quality: 3, hasCard: true, isFine: true));

        Assert.NotEqual(plain, fine);
        Assert.Equal(Shrink(plain), Shrink(fine), (a, b) => Difference(a, b) < 0.2f);
    }

    /// <summary>Draws a post with its shadow on misty ground under the sky. A second camera draws over a part of the image.</summary>
    private static Color[] DrawLight(int quality, bool hasCard, bool isFine = false, float opacity = 1)
    {
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        Display.QualityLevel = quality;
        var air = world.Add("Air").Add<Atmosphere>();
        (air.mistFrom, air.mistTo) = (3, 30);
        var camera = world.Add("Camera").Add<Camera>();
        camera.Transform.SetPlace(new(0, 3, -5), Maths.FromEuler(new(20, 0, 0)));
        var second = world.Add("Second").Add<Camera>();
        (second.Clear, second.Order, second.Area) = (ClearMode.Depth, 1, new(0.31f, 0.53f, 0.4f, 0.3f));
        second.Transform.SetPlace(new(4, 4, -4), Maths.FromEuler(new(10, -50, 0)));
        foreach (var (place, size) in new[] { (new Vector3(0, -0.6f, 9), new Vector3(20, 0.2f, 20)), (new(0, 0.5f, 0), new(0.5f, 2, 0.5f)) })
        {
            var box = world.Add("Box").Add<MeshRenderer>();
            (box.Mesh, box.SharedMaterial) = (Shapes.Box(), new Material("Print") { MainColor = new(0.8f, 0.7f, 0.6f, opacity) });
            (box.Transform.Position, box.Transform.LocalScale) = (place, size);
        }
        return Draw(world, hasCard, isFine: isFine);
    }

    /// <summary>Returns the mean colours of blocks of eight by eight pixels, in which a smoother edge makes hardly any difference.</summary>
    private static Color[] Shrink(Color[] picture)
    {
        const int block = 8, width = Size / block;
        var small = new Color[width * width];
        for (var i = 0; i < picture.Length; i++)
            small[i / Size / block * width + i % Size / block] += picture[i] * (1f / (block * block));
        return small;
    }

    /// <summary>Without a graphics card, distant meshes behind a wall aren't drawn. Those that reach beyond it, even a little, must not vanish.</summary>
    [Fact]
    public void OnlyWhatAWallHidesCompletelyIsLeftOut()
    {
        Color[] Drawn(bool hasCard)
        {
            using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
            var camera = world.Add("Camera").Add<Camera>();
            (camera.Clear, camera.Background) = (ClearMode.Color, Color.White);
            void Put(Mesh mesh, Vector3 place, Vector3 size, Color color)
            {
                var thing = world.Add("Thing").Add<MeshRenderer>();
                (thing.Mesh, thing.SharedMaterial) = (mesh, new Material("Flat") { MainColor = color });
                (thing.Transform.Position, thing.Transform.LocalScale) = (place, size);
            }
            Put(Shapes.Box(), new(0, 0, 10), new(6, 6, 0.2f), new(0.3f, 0.3f, 0.3f));
            for (var i = 0; i < 8; i++)
                Put(Shapes.Ball(), new(i * 1.5f, i * 1.2f - 2, 25), new(3), new(0.9f, 0.1f * i, 0.2f));
            return Draw(world, hasCard);
        }

        AssertAlike(Drawn(hasCard: true), Drawn(hasCard: false));
    }

    /// <summary>When a hundred pixels shrink to one, chance must not decide which of them is visible.</summary>
    [Theory]
    [InlineData(256, 256)]
    [InlineData(333, 150)]
    [InlineData(640, 1)]
    public void ShrunkImagesShowTheAverageOfTheirPixels(int width, int height)
    {
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        var stripes = new Texture(width, height);
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
                stripes.SetPixel(x, y, x % 2 == 0 ? new(1, 0, 0) : new(0, 0, 1));
        world.Add("Page").Add<Page>().Pass = () => Gui.DrawTexture(new(0, 0, 20, 20), stripes);

        var picture = Draw(world);

        foreach (var at in new[] { 6, 10, 14 })
        {
            var color = picture[at * Size + at];
            Assert.Equal((0.5f, 0f, 0.5f), (color.R, color.G, color.B), (a, b) => Math.Abs(a.Item1 - b.Item1) + a.Item2 + Math.Abs(a.Item3 - b.Item3) < 0.1f);
        }
    }

    [Fact]
    public void AScreenshotThatCannotBeSavedIsAFailure()
    {
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        Assert.False(Play(world, "/no/such/folder/picture.png"));
        Assert.Contains("/no/such/folder", Assert.Single(EngineLog.Lines, line => line.Level == LogLevel.Error).Text);
    }

    /// <summary>Most laptops show everything at 125 or 150 percent of its usual size.</summary>
    [Fact]
    public void AScreenshotOnAScreenWithScalingShowsTheWholeWindow()
    {
        using var world = World.Create(new WorldSettings { Width = Size, Height = Size });
        var camera = world.Add("Camera").Add<Camera>();
        (camera.Clear, camera.Background) = (ClearMode.Color, Color.White);

        var picture = Draw(world, scaling: 150);

        Assert.Equal(Size * Size, picture.Length);
        Assert.All(picture, color => Assert.InRange(color.G, 0.8f, 1));
    }

    /// <summary>Checks that two images look the same. Rounding can move the edge of a shadow by a fraction of a pixel.</summary>
    private static void AssertAlike(Color[] expected, Color[] actual)
    {
        var differences = expected.Zip(actual, Difference).ToArray();
        Assert.InRange(differences.Count(difference => difference > 0.02f), 0, Size / 10);
        Assert.InRange(differences.Max(), 0, 0.2f);
    }

    private static float Difference(Color a, Color b) => MathF.Abs(a.R - b.R) + MathF.Abs(a.G - b.G) + MathF.Abs(a.B - b.B);

    private static bool Play(
        World world, string shot, bool? hasCard = null, int frames = 3, bool isFine = false, int scaling = 100, bool hasPaper = true)
    {
        using var screen = new VirtualScreen(Size, Size, scaling);
        screen.Use();
        return GameWindow.Run(world, new WindowOptions
        {
            Width = Size, Height = Size, Frames = frames, Shot = shot, HasCard = hasCard, IsFine = isFine, HasPaper = hasPaper,
        });
    }

    private static Color[] Draw(World world, bool? hasCard = null, int frames = 3, bool isFine = false, int scaling = 100, bool hasPaper = true)
    {
        var file = Path.Combine(Path.GetTempPath(), $"halden-paint-{Guid.NewGuid()}.png");
        try
        {
            Assert.True(Play(world, file, hasCard, frames, isFine, scaling, hasPaper));
            Assert.DoesNotContain(EngineLog.Lines, line => line.Level == LogLevel.Error);
            using var picture = SKBitmap.Decode(file);
            return [.. picture.Pixels.Select(pixel => new Color(pixel.Red / 255f, pixel.Green / 255f, pixel.Blue / 255f))];
        }
        finally
        {
            File.Delete(file);
        }
    }
}
