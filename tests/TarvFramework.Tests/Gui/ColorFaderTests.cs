/*
 * Checks how EventFader tints a fighter's renderers over time and gives them their colours back.
 * Make builds a grey sprite with a white mesh as its child, and ToRed supplies a fade lasting one
 * second. The tests advance the world by exact fractions of that second and compare the resulting
 * colours.
 */
using Halden;
using TarvFramework.Tests.Gui;
using Xunit;

namespace TarvFramework.Tests.Controls;

public class ColorFaderTests
{
    private static readonly Color Grey = new(0.5f, 0.5f, 0.5f, 1);

    private static (EventFader Fader, SpriteRenderer Sprite, Material Material) Make(World world)
    {
        var fighter = world.Add("Fighter");
        var sprite = fighter.Add<SpriteRenderer>();
        sprite.Color = Grey;
        var body = world.Add("Body", fighter).Add<MeshRenderer>();
        body.Material = new() { MainColor = Color.White };
        return (fighter.Add<EventFader>(), sprite, body.Material!);
    }

    /// <summary>
    /// The end colour has an alpha of 0, but alpha is switched off, so the expected colours keep an
    /// alpha of 1. The white start colour matters only if fromCurrent is false.
    /// </summary>
    private static FadeColorSettings ToRed(bool fromCurrent = true) =>
        new() { time = 1, alpha = false, green = true, blue = true, fromCurrent = fromCurrent, startColor = Color.White, endColor = new(1, 0, 0, 0) };

    [Fact]
    public void AFlashFadesEachColourThereAndBack()
    {
        using var world = BoxTests.Start();
        var (fader, sprite, material) = Make(world);
        fader.Flash(ToRed(), fadeChildren: true);
        world.Step(0.25f);
        // The second covers both ways, so 0.25 s is halfway to red: green falls from 0.5 to 0.25
        // in the sprite and from 1 to 0.5 in the mesh.
        Assert.Equal((new Color(0.5f, 0.25f, 0.25f, 1), new Color(1, 0.5f, 0.5f, 1)), (sprite.Color, material.MainColor));
        world.Step(0.25f);
        world.Step(0.5f);
        Assert.Equal((Grey, Color.White, false), (sprite.Color, material.MainColor, fader.Enabled));
    }

    [Fact]
    public void AFlashDuringAFlashLeavesNoTint()
    {
        using var world = BoxTests.Start();
        var (fader, sprite, _) = Make(world);
        fader.Flash(ToRed());
        world.Step(0.4f);
        // The sprite is already tinted here. Taking that tint as the colour to return to would
        // leave it reddish at the end.
        fader.Flash(ToRed());
        world.Pass(1.25f, frame: 0.25f);
        Assert.Equal(Grey, sprite.Color);
    }

    [Fact]
    public void ABlinkContinuesUntilItIsStopped()
    {
        using var world = BoxTests.Start();
        var (fader, sprite, material) = Make(world);
        fader.Blink(ToRed());
        world.Pass(4.5f, frame: 0.5f);
        Assert.Equal(new Color(0.5f, 0.25f, 0.25f, 1), sprite.Color);
        // Without fadeChildren the mesh keeps its colour.
        Assert.Equal(Color.White, material.MainColor);
        fader.StopBlink();
        Assert.Equal((Grey, false), (sprite.Color, fader.Enabled));
    }

    [Fact]
    public void AFadedColourStaysAndCanBeRestored()
    {
        using var world = BoxTests.Start();
        var (fader, sprite, _) = Make(world);
        fader.Fade(ToRed(fromCurrent: false));
        world.Step(0.5f);
        // Green runs from the white start, 1, to 0 and is 0.5 halfway. Starting from the sprite's
        // own grey would give 0.25.
        Assert.Equal(new Color(0.5f, 0.5f, 0.5f, 1), sprite.Color);
        world.Step(0.5f);
        Assert.Equal(new Color(0.5f, 0, 0, 1), sprite.Color);
        fader.StoreCurrentColors();
        sprite.Color = Color.Black;
        fader.RestoreCurrentColors();
        Assert.Equal(new Color(0.5f, 0, 0, 1), sprite.Color);
    }
}
