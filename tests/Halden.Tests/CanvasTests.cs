/*
 * Checks how rectangles on a canvas are placed, scaled, masked, ordered and drawn. A test opens a
 * window, often with Small, puts objects on a canvas with Put and compares positions through
 * PixelOf or colours through Drawn. Two directions of y meet here: Put and the pictures count
 * downwards from the upper left, while anchored positions, world positions and screen points count
 * upwards. Small's window is 400 by 300, so a rectangle put at y 20 has the anchored y -20 and the
 * pixel y 280. Drawn runs a step before it takes its picture, so a test needn't step before it
 * asks for a colour.
 */
using System;
using System.Numerics;
using Xunit;
using static Support.OnCanvas;

namespace Halden.Tests;

public class CanvasTests
{
    /// <summary>
    /// On a canvas laid over the window one world unit is one pixel, so the world position without
    /// its Z is the pixel of the pivot, counted from the lower left corner.
    /// </summary>
    private static Vector2 PixelOf(Component component) => new(component.Transform.Position.X, component.Transform.Position.Y);

    [Fact]
    public void ARectanglesPositionMatchesItsPixelsHoweverItIsMoved()
    {
        using var world = Small();
        var canvas = world.Add().Add<Canvas>();
        var layout = Put<RectLayout>(canvas.WorldObject, new(10, 20, 100, 30));
        Assert.Equal(new Vector2(10, -20), layout.AnchoredPosition);
        Assert.Equal(new Vector2(10, 280), PixelOf(layout));

        // A move in the world must show up in the anchored position as well: 10 + 5 = 15 and -20 -
        // 5 = -25.
        layout.Transform.Move(new(5, -5, 0));
        Assert.Equal(new Vector2(15, -25), layout.AnchoredPosition);

        // When the window grows, the rectangle keeps its distance from the upper left corner.
        world.Resize(800, 600);
        // The step lets the canvas take over the new window size. The pixel is then 600 - 25 =
        // 575, while the anchored position stays as it was.
        world.Step(0.02f);
        Assert.Equal((new Vector2(15, -25), new Vector2(15, 575)), (layout.AnchoredPosition, PixelOf(layout)));

        // A new pivot leaves the anchored position alone and shifts the rectangle around it. With
        // its centre at the pixel (15, 575) it now spans x from -35 to 65 and y from 560 to 590.
        layout.Pivot = new(0.5f);
        Assert.Equal(new Rect(-50, -15, 100, 30), layout.Rect);
        Assert.True(layout.ContainsScreenPoint(new(-30, 580)));
        // (40 + 35) / 100 = 0.75. The y of 2000 lies far above the rectangle, and its share is
        // limited to 1.
        Assert.Equal(new Vector2(0.75f, 1), layout.ShareAt(new(40, 2000)));
    }

    [Fact]
    public void StretchedObjectsFollowTheirParentAndPinnedOnesTheirCorner()
    {
        using var world = Small();
        var canvas = world.Add().Add<Canvas>();
        var panel = Put<RectLayout>(canvas.WorldObject, new(0, 0, 100, 100));
        var frame = Put<RectLayout>(panel.WorldObject, default);
        // A margin of 10 on every side: the panel of 300 by 200 set below leaves 280 by 180, with
        // the upper left corner at (10, 300 - 10).
        frame.Stretch(10);
        var corner = Put<RectLayout>(frame.WorldObject, default);
        // (1, 0) is the frame's lower right corner, which ends up at x = 10 + 280 = 290 and y =
        // 300 - 190 = 110. The offset (-3, 4) then leads to (287, 114).
        corner.PinTo(new(1, 0));
        corner.AnchoredPosition = new(-3, 4);

        // No step follows, so frame and corner must be up to date as soon as they are read.
        panel.Size = new(300, 200);

        Assert.Equal((new Vector2(280, 180), new Vector2(10, 290)), (frame.Size, PixelOf(frame)));
        Assert.Equal(new Vector2(290 - 3, 300 - 190 + 4), PixelOf(corner));
    }

    [Fact]
    public void AChangeOfParentKeepsTheDistanceFromTheAnchorsOrThePlaceOnTheScreen()
    {
        using var world = Small();
        var canvas = world.Add().Add<Canvas>();
        var (left, right) = (Put<RectLayout>(canvas.WorldObject, new(0, 0, 100, 100)), Put<RectLayout>(canvas.WorldObject, new(200, 50, 60, 60)));
        var moved = Put<RectLayout>(left.WorldObject, new(10, 20, 5, 5));

        // The anchored position survives and is now measured from the new parent, so the object
        // jumps to x = 200 + 10 and y = 300 - 50 - 20.
        moved.Transform.SetParent(right.Transform, keepPlace: false);
        Assert.Equal((new Vector2(10, -20), new Vector2(210, 230)), (moved.AnchoredPosition, PixelOf(moved)));
        // The setter keeps the pixel instead. Seen from the corner of the left rectangle at (0,
        // 300), the anchored position becomes 210 and 230 - 300 = -70.
        moved.Transform.Parent = left.Transform;
        Assert.Equal((new Vector2(210, -70), new Vector2(210, 230)), (moved.AnchoredPosition, PixelOf(moved)));
    }

    [Fact]
    public void ACanvasIsScaledFromItsReferenceSizeToFitTheWindow()
    {
        using var world = World.Create(new WorldSettings { Width = 1600, Height = 600 });
        var canvas = world.Add().Add<Canvas>();
        // The window is 4 times as wide and twice as high as this size. The smaller factor counts,
        // so that the reference area fits, and the canvas measures 1600 / 2 = 800 by 600 / 2 = 300
        // units.
        canvas.ReferenceSize = new(400, 300);
        var box = Put<CanvasImage>(canvas.WorldObject, new(10, 10, 50, 50));
        Assert.Equal(new Vector2(800, 300), canvas.WorldObject.Get<RectLayout>()!.Size);
        Assert.Equal(new Vector2(20, 580), PixelOf(box));
        // The 50 units of the box cover 100 pixels, x from 20 to 120 and y from 480 to 580, so the
        // point is one pixel inside the lower right corner.
        Assert.True(box.Layout.ContainsScreenPoint(new(119, 481)));
    }

    [Fact]
    public void ACanvasInFrontOfACameraLooksLikeOneOverTheWindow()
    {
        using var world = Small();
        var camera = world.Add().Add<Camera>();
        // With the camera moved and turned, world positions no longer equal pixels, so a mix-up of
        // the two would show.
        camera.Transform.SetPlace(new(5, 6, 7), Maths.FromEuler(new(10, 130, 0)));
        var canvas = world.Add().Add<Canvas>();
        var box = Put<CanvasImage>(canvas.WorldObject, new(100, 100, 50, 50));
        (canvas.HangsBeforeCamera, canvas.Camera, canvas.Distance) = (true, camera, 2);
        world.Step(0.02f);

        // The upper left corner of the box must be projected to x 100, y 300 - 100 = 200 and a
        // depth of 2, the canvas's distance. Rounding absorbs the small errors of the calculation.
        var seen = camera.WorldToScreen(box.Transform.Position);
        Assert.Equal(new Vector3(100, 200, 2), new Vector3(MathF.Round(seen.X, 1), MathF.Round(seen.Y, 1), MathF.Round(seen.Z, 3)));
        Assert.Equal(new Vector2(0.5f), Vector2.Round(box.Layout.ShareAt(new(125, 175)) * 100) / 100);
        var picture = Picture.Of(world, Color.Black);
        // The box begins at column 100 and ends at 150. The probes lie two pixels to either side
        // of both edges.
        Assert.Equal((0, 1, 1, 0), (picture[98, 125].R, picture[102, 125].R, picture[148, 125].R, picture[152, 125].R));
    }

    [Fact]
    public void LaterSiblingsAreOnTopAndCanvasesKeptAcrossLoadsAboveAllOthers()
    {
        using var world = Small();
        // This canvas is created first, so by order of creation alone it would lie below the
        // other.
        var kept = world.Add().Add<Canvas>();
        kept.WorldObject.KeepAcrossLoads();
        var canvas = world.Add().Add<Canvas>();
        Put<CanvasImage>(kept.WorldObject, new(0, 0, 10, 10)).Color = new(1, 0, 0);
        Put<CanvasImage>(canvas.WorldObject, new(0, 0, 20, 20)).Color = new(0, 1, 0);
        var last = Put<CanvasImage>(canvas.WorldObject, new(0, 0, 30, 30));
        last.Color = new(0, 0, 1);
        // At 5 the three images overlap and the kept canvas wins. At 15 green and blue overlap,
        // and the later sibling wins.
        Assert.Equal((new Color(1, 0, 0), new Color(0, 0, 1)), (Drawn(world, 5, 5), Drawn(world, 15, 15)));

        // Blue becomes the first sibling and is covered by green at 15. At 25 nothing else lies
        // over it.
        last.Transform.SiblingIndex = 0;
        Assert.Equal((new Color(0, 1, 0), new Color(0, 0, 1)), (Drawn(world, 15, 15), Drawn(world, 25, 25)));

        // Objects that are parked outside all canvases stay active but invisible.
        last.Transform.SetParent(world.Add("Pool").Transform, keepPlace: false);
        Assert.Equal(Color.Black, Drawn(world, 25, 25));
    }

    [Fact]
    public void ColoursMasksAndCullingDecideWhatIsDrawn()
    {
        using var world = Small();
        var canvas = world.Add().Add<Canvas>();
        var panel = Put<CanvasMask>(canvas.WorldObject, new(0, 0, 20, 20));
        var image = Put<CanvasImage>(panel.WorldObject, new(10, 10, 100, 100));
        // The two colours are multiplied channel by channel: (1, 0.5, 1) times (0, 1, 1) is (0,
        // 0.5, 1).
        image.Color = new(1, 0.5f, 1);
        image.Renderer.Color = new(0, 1, 1);
        Assert.Equal((new Color(0, 0.5f, 1), Color.Black), (Drawn(world, 15, 15), Drawn(world, 25, 15)));

        // The mask's texture is stretched over the 20 by 20 panel, so the pixel left unset hides
        // the image at x below 10 and the white one shows it beyond. The image moves to the
        // panel's corner to cover both halves.
        panel.Texture = new Texture(2, 1);
        panel.Texture.SetPixel(1, 0, Color.White);
        image.Layout.AnchoredPosition = Vector2.Zero;
        Assert.Equal((Color.Black, new Color(0, 0.5f, 1)), (Drawn(world, 2, 15), Drawn(world, 17, 15)));

        image.Renderer.Culled = true;
        Assert.Equal(Color.Black, Drawn(world, 17, 15));
    }

    /// <summary>
    /// Objects completely outside the mask aren't drawn. But an object must be drawn if just its shadow or a corner
    /// reaches into the mask, even if the object is rotated.
    /// </summary>
    [Fact]
    public void AMaskRemovesNothingInsideItsArea()
    {
        using var world = Small();
        var mask = Put<CanvasMask>(world.Add().Add<Canvas>().WorldObject, new(150, 100, 100, 80));
        // The fixed seed scatters the same objects on each run, so a failure can be repeated.
        var chance = new Random(1);
        for (var i = 0; i < 300; i++)
            Scatter(mask.WorldObject, chance, i);
        mask.Enabled = false;
        var (whole, all) = Take();
        mask.Enabled = true;
        var (cut, rest) = Take();
        // The number of vertices proves that objects were left out: at least half must be gone
        // with the mask on, but not all. Without this check a mask that culls nothing would pass.
        Assert.InRange(rest, 1, all / 2);
        for (var y = 100; y < 180; y++)
            for (var x = 150; x < 250; x++)
                Assert.True(whole[x, y] == cut[x, y], $"The mask has changed the pixel {x}, {y} from {whole[x, y]} to {cut[x, y]}.");

        (Picture, int) Take()
        {
            // The picture and the vertex count have to come from the same step, after the mask was
            // switched.
            world.Step(0.02f);
            return (Picture.Of(world, Color.Black), world.Drawing.Canvases.Vertices.Length);
        }
    }

    /// <summary>
    /// The number decides the kind of object by its remainders. Number 15, for example, is a
    /// rotated text that doesn't wrap, has the anchor 6 and an outline. The order of the calls to
    /// chance matters: one more or one less changes the objects that follow.
    /// </summary>
    private static void Scatter(WorldObject parent, Random chance, int number)
    {
        // Positions are relative to the mask at (150, 100), so the upper left corners fall on x 0
        // to 399 and y 0 to 279, inside the mask and all around it.
        var layout = Put<RectLayout>(parent, new(chance.Next(-150, 250), chance.Next(-100, 180), chance.Next(5, 60), chance.Next(5, 20)));
        layout.Transform.LocalRotation = Maths.FromEuler(new(0, 0, number % 3 == 0 ? chance.Next(360) : 0));
        var color = new Color(chance.NextSingle(), chance.NextSingle(), chance.NextSingle());
        if (number % 2 == 0)
        {
            var image = layout.WorldObject.Add<CanvasImage>();
            (image.Brush, image.Color, image.Ink) = (number % 4 == 0, color, Color.White);
        }
        else
        {
            var text = layout.WorldObject.Add<CanvasText>();
            text.Text = "A long line\nand more";
            text.Wraps = number % 4 == 1;
            text.Anchor = (TextAnchor)(number % 9);
            text.Color = color;
        }
        if (number % 5 == 0)
            layout.WorldObject.Add<CanvasOutline>().Distance = new(chance.Next(30), chance.Next(30));
    }

    [Fact]
    public void TheAreaOfATextureIsMeasuredFromTheLowerLeft()
    {
        using var world = Small();
        // Without smoothing the two pixels don't blend, so a probe finds a pure colour.
        var texture = new Texture(1, 2) { Smooth = false };
        texture.SetPixel(0, 0, new(1, 0, 0));
        texture.SetPixel(0, 1, new(0, 1, 0));
        var image = Put<CanvasImage>(world.Add().Add<Canvas>().WorldObject, new(0, 0, 10, 10));
        image.Texture = texture;
        Assert.Equal(new Color(1, 0, 0), Drawn(world, 5, 1));
        // Row 0 of the texture is the upper one, but y 0 of the area is the lower edge. The lower
        // half is therefore row 1, the green one, which now fills the image.
        image.TextureArea = new(0, 0, 1, 0.5f);
        Assert.Equal(new Color(0, 1, 0), Drawn(world, 5, 1));
    }

    [Fact]
    public void AGridPlacesItsActiveChildrenAndAQuietCanvasAllocatesNothing()
    {
        using var world = Small();
        var canvas = world.Add().Add<Canvas>();
        var grid = Put<CanvasGrid>(canvas.WorldObject, new(0, 0, 100, 100));
        (grid.CellSize, grid.Spacing, grid.Columns) = (new(20), new(5), 2);
        var cells = new CanvasText[4];
        for (var i = 0; i < 4; i++)
        {
            cells[i] = Put<CanvasText>(grid.WorldObject, new(0, 0, 1, 1));
            cells[i].Text = $"{i}";
        }
        // An inactive cell takes no place, so cells 0, 2 and 3 move together. Cell 2 is at x = 20
        // + 5 = 25 in the first row, and cell 3 begins the second row at y = 300 - 25 = 275.
        cells[1].WorldObject.Active = false;
        world.Step(0.02f);
        Assert.Equal(new Vector2(25, 300), PixelOf(cells[2]));
        Assert.Equal((new Vector2(0, 275), new Vector2(20)), (PixelOf(cells[3]), cells[3].Layout.Size));

        // The step above has settled the layout, so further steps have nothing to rebuild.
        Assert.Equal(0, Allocated.ByRepeating(() => world.Step(0.02f)));
    }

    [Fact]
    public void ATextIsEquallyWideOnACanvasAndInTheGui()
    {
        using var world = Small();
        var text = Put<CanvasText>(world.Add().Add<Canvas>().WorldObject, new(0, 0, 200, 50));
        (text.Text, text.Size) = ("Victory", 20);
        var style = new GuiStyle { fontSize = 20 };
        Assert.Equal(text.PreferredSize.X, style.Measure(new GuiContent("Victory")).X);
    }

    [Fact]
    public void AScreenTextNeedsNoCanvasAndIsPlacedAtAShareOfTheWindow()
    {
        using var world = Small();
        var text = world.Add().Add<ScreenText>();
        (text.Text, text.Size, text.Anchor) = ("█", 100, TextAnchor.MiddleCenter);
        // The share counts from the lower left: x = 0.5 * 400 = 200 and y = 0.75 * 300 = 225,
        // which is row 300 - 225 = 75 of the picture. Row 225 is probed too, to catch a reversed
        // axis.
        text.Transform.Position = new(0.5f, 0.75f, 0);
        Assert.Equal((Color.White, Color.Black), (Drawn(world, 200, 75), Drawn(world, 200, 225)));
    }

    [Fact]
    public void ABranchFadesWithAllItsDescendants()
    {
        using var world = Small();
        var outer = Put<CanvasBranch>(world.Add().Add<Canvas>().WorldObject, new(0, 0, 100, 100));
        var inner = Put<CanvasBranch>(outer.WorldObject, new(0, 0, 100, 100));
        Put<CanvasImage>(inner.WorldObject, new(0, 0, 100, 100));
        // This image hangs on the canvas itself, beside the branches, and must stay opaque. The
        // one inside both fades to 0.5 * 0.4 = 0.2.
        Put<CanvasImage>(outer.WorldObject.Transform.Parent!.WorldObject, new(200, 0, 100, 100));
        (outer.Opacity, inner.Opacity) = (0.5f, 0.4f);
        Assert.Equal((0.2f, 1f), (Drawn(world, 50, 50).R, Drawn(world, 250, 50).R));
    }

    /// <summary>
    /// Steps first, so that changes made just before the call reach the picture. Here x and y count
    /// from the upper left. Rounding to one decimal hides small errors of blending and lets tests
    /// compare with plain values such as 0.2.
    /// </summary>
    private static Color Drawn(World world, int x, int y)
    {
        world.Step(0.02f);
        var color = Picture.Of(world, Color.Black)[x, y];
        return new(MathF.Round(color.R, 1), MathF.Round(color.G, 1), MathF.Round(color.B, 1));
    }
}
