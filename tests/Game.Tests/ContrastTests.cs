using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>
/// Tests that players with weak eyes can read all texts. Contrasts are calculated as the Web Content Accessibility Guidelines define them:
/// 1 for equal colours, 21 for black on white.
/// </summary>
public class ContrastTests
{
    /// <summary>The contrast that the guidelines ask for between a text and its ground.</summary>
    private const float ForTexts = 4.5f;

    /// <summary>The contrast that the guidelines ask for between two things that mean something different.</summary>
    private const float ForSigns = 3;

    private static float Of(Color one, Color other)
    {
        var (a, b) = (Brightness(one), Brightness(other));
        return (MathF.Max(a, b) + 0.05f) / (MathF.Min(a, b) + 0.05f);
    }

    private static float Brightness(Color color) => 0.2126f * Light(color.R) + 0.7152f * Light(color.G) + 0.0722f * Light(color.B);

    private static float Light(float channel) => channel <= 0.04045f ? channel / 12.92f : MathF.Pow((channel + 0.055f) / 1.055f, 2.4f);

    /// <summary>Returns the colour of a translucent ground in front of the brightest or darkest place in the world.</summary>
    private static Color Before(Color behind, Color ground) => Color.Lerp(behind, ground, ground.A).WithAlpha(1);

    [Fact]
    public void TextsInBoxesStandOutFromTheirGround()
    {
        using var world = Start();
        var faults = new List<string>();
        foreach (var kind in Tarv.GUIBoxes.data)
        {
            var skins = OwnOrDefault.Of(kind.ownSkins, kind.skins, Tarv.MenuSettings.skins);
            if (skins.skin is not { } skin)
                continue;
            if (kind.showBox)
                Check("text", kind.textFormat, skin.box);
            Check("name", kind.nameTextFormat, (skins.nameSkin ?? skin).box);
            if (kind.buttonSettings.showButton)
            {
                Check("choice", kind.buttonSettings.textFormat, skin.button);
                Check("selected choice", kind.buttonSettings.textFormat, (skins.selectSkin ?? skin).button);
            }
            if (kind.ownButtons && kind.buttons!.useOk && kind.buttons.ok.content.button[1].name != "")
                Check("OK button", kind.buttons.ok.settings.textFormat, (skins.okSkin ?? skin).button);

            void Check(string what, TextFormat format, GuiStyle ground)
            {
                // Boxes without choices or names keep the default colour for them.
                if (format.colorID == (int)ColorID.Text)
                    return;
                foreach (var fill in new[] { ground.normal.fill, ground.hover?.fill ?? ground.normal.fill })
                    foreach (var behind in new[] { Color.Black, Color.White })
                        if (fill.A > 0 && Of(format.GetTextColor(), Before(behind, fill)) is < ForTexts and var contrast)
                            faults.Add($"{kind.name}: its {what} has a contrast of {contrast:0.00}.");
            }
        }
        Assert.Equal("", string.Join('\n', faults.Distinct()));
    }

    [Theory]
    // Names on the life bars.
    [InlineData(ColorID.White, ColorID.Vermilion)]
    // The compass, hints and provisions, and the letter for the north.
    [InlineData(ColorID.Paper, ColorID.Ink)]
    [InlineData(ColorID.Ember, ColorID.Ink)]
    // The labels in the travel journal.
    [InlineData(ColorID.Ash, ColorID.Paper)]
    public void TextsOnDisplaysStandOutFromTheirGround(ColorID text, ColorID ground)
    {
        using var world = Start();
        Assert.InRange(Of(Tarv.Colors.Get((int)text).color, Tarv.Colors.Get((int)ground).color), ForTexts, 21);
    }

    [Fact]
    public void TheSelectedChoiceStandsOutFromTheOthers()
    {
        using var world = Start();
        var skins = Tarv.MenuSettings.skins;
        Assert.InRange(Of(skins.selectSkin!.button.normal.fill, skins.skin!.button.normal.fill), ForSigns, 21);
    }

    /// <summary>Some players can't tell red from orange, but see which of the two is darker.</summary>
    [Fact]
    public void OnTheBoardTheSquaresThatWillBeHitAreDarkerThanThoseInReach()
    {
        using var world = Start();
        var marks = Tarv.BattleSystem.gridHighlights;
        Assert.InRange(Of(Wash(marks.affectRangeHighlight), Wash(marks.useRangeHighlight)), ForSigns, 21);

        static Color Wash(GridHighlight mark) => Before(Color.FromHex("#d8c8a0"), mark.highlight!.template!.template!.Get<SpriteRenderer>()!.Color);
    }

    [Theory]
    [InlineData("0 Main Menu")]
    [InlineData("LevelMenu")]
    [InlineData("StartMenu")]
    [InlineData("Temple")]
    [InlineData("level1")]
    [InlineData("Town")]
    public void TextsOnTheScreensStandOutFromTheirGround(string scene)
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        Scenes.Load(scene);
        world.Step(0.02f);
        var faults = new List<string>();
        Assert.NotEmpty(All<CanvasText>());
        // Includes panels that open only later.
        foreach (var text in All<CanvasText>())
            if (text.WorldObject.InAncestors<CanvasControl>() is not { IsInteractable: false } && GroundOf(text) is { } ground)
                Check(text, text.Color, ground);
        foreach (var button in All<StrokeButton>().Where(static button => button.label.IsAlive()))
            Check(button, button.onStroke, button.stroke!.Color);
        Assert.Equal("", string.Join('\n', faults.Distinct()));

        IEnumerable<T> All<T>() where T : class => world.FindAll<Canvas>().SelectMany(static canvas => canvas.WorldObject.AllInChildren<T>(inactive: true));

        void Check(Component thing, Color letters, Color ground)
        {
            if (Of(letters, ground) is < ForTexts and var contrast)
                faults.Add($"{thing.Transform.Parent?.Name}/{thing.WorldObject.Name} has a contrast of {contrast:0.00}.");
        }
    }

    /// <summary>Returns the colour of the painted image on which a text lies; null if the world is behind it.</summary>
    private static Color? GroundOf(CanvasText text)
    {
        var place = text.Layout.Transform.PointToWorld(new(text.Layout.Rect.Center, 0));
        for (var above = text.Transform; above.Parent is { } parent; above = parent)
        {
            // Objects are drawn in front of their parent and of their earlier siblings.
            for (var before = above.SiblingIndex - 1; before >= 0; before--)
                if (ImageAt(parent.Children[before]) is { } beside)
                    return beside;
            if (ImageAt(parent) is { } around)
                return around;
        }
        return null;

        Color? ImageAt(Transform thing) =>
            thing.WorldObject.Get<CanvasImage>() is { Enabled: true, Color.A: > 0.7f } image && image.Layout.Rect.Contains(Flat(thing.PointToLocal(place)))
                ? image.Color.WithAlpha(1) : null;

        static Vector2 Flat(Vector3 point) => new(point.X, point.Y);
    }

    private static World Start()
    {
        var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        world.Copy(Assets.Load<WorldObject>("Templates/game-start.template")!);
        world.Step(0.02f);
        return world;
    }
}
