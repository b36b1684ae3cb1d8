/*
 * Checks the place and size of HUD elements and the alpha with which they are drawn. Small
 * elements with fixed labels replace real ones, so that the expected rectangles can be worked out
 * by hand. MultiHUDContent asks its element for labels in UpdateContent and then offers the result
 * as Bounds, which a test can pass on as the rectangle of the previous element.
 */
using System.Collections.Generic;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class HUDElementTests
{
    private static readonly Rect content = new(0, 0, 400, 200);

    /// <summary>Shows an image of 30 × 20 pixels, with its upper left corner at (10, 5).</summary>
    private sealed class Icon : HUDElement
    {
        /// <summary>
        /// The given bounds are ignored. The element reaches from its origin to the far corner of
        /// the label, so its size is 40 × 25 and not 30 × 20.
        /// </summary>
        public override List<BaseLabel>? CreateLabels(GUIBox box, Combatant? combatant, Rect bounds) => [new ImageLabel(null, new(10, 5, 30, 20))];
    }

    private sealed class Nothing : HUDElement;

    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void ElementsAreAsLargeAsTheirLabelsAndCanBeArrangedSideBySide(GUISystemType gui)
    {
        using var world = BoxTests.Start(project => project.With<MenuSettings>(settings => settings.guiSystemType = gui), () => new GUIBoxSetting("HUD"));
        var box = Tarv.GUIBoxes.Create(0);
        // The right edges coincide, so X is 400 - 40 = 360.
        var first = new MultiHUDContent(new Icon { bounds = new() { anchor = TextAnchor.UpperRight, relativeTo = TextAnchor.UpperRight } });
        first.UpdateContent(box, content, content);
        Assert.Equal(new(360, 0, 40, 25), first.Bounds);

        // The lower left corner of the first element is (360, 25). The offset of 5 puts this one
        // at (360, 30).
        var second = new MultiHUDContent(new Icon { bounds = new() { useLastElement = true, relativeTo = TextAnchor.LowerLeft, position = new(0, 5) } });
        second.UpdateContent(box, content, first.Bounds);
        Assert.Equal(new(360, 30, 40, 25), second.Bounds);

        // The content has become wider, so an element at its right edge has to move.
        first.RecalculateSize(content with { Width = 500 }, content);
        Assert.Equal(new(460, 0, 40, 25), first.Bounds);

        var none = new MultiHUDContent(new Nothing());
        none.UpdateContent(box, content, content);
        Assert.False(none.HasLabels);
        Assert.Equal(Vector2.Zero, none.Bounds.Size);
    }

    [Fact]
    public void ARectangleThatWasSetIsReadBackUnchanged()
    {
        // Relative to the content's centre (200, 100), the rectangle's lower right corner (120,
        // 90) lies at (-80, -10), and its height is 25 percent of the content's. Setting and
        // reading must undo each other despite these conversions.
        var bounds = new HUDElementBounds { anchor = TextAnchor.LowerRight, relativeTo = TextAnchor.MiddleCenter, isPercentHeight = true };
        bounds.SetBounds(new(20, 40, 100, 50), content, default);
        Assert.Equal(new(20, 40, 100, 50), bounds.GetBoundsFinal(content, default));
    }

    /// <summary>An element that records the alpha with which it is drawn.</summary>
    private sealed class AlphaRecorder : HUDElement
    {
        /// <summary>
        /// Starts at 0, which neither case expects, so the test also fails if the label is never
        /// drawn.
        /// </summary>
        public float alpha;

        public override List<BaseLabel>? CreateLabels(GUIBox box, Combatant? combatant, Rect bounds) => [new Label(this)];

        private sealed class Label(AlphaRecorder recorder) : ImageLabel(null, new(0, 0, 30, 20))
        {
            /// <summary>
            /// Notes the GUI's colour at the moment of drawing and draws nothing.
            /// </summary>
            public override void Show(GuiStyle style, int length) => recorder.alpha = Halden.Gui.Color.A;
        }
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0.5f)]
    public void ContentOfAnInactiveChoiceIsAsFaintAsTheChoice(bool active, float alpha)
    {
        using var world = BoxTests.Start(() => new GUIBoxSetting("Menu"));
        var (box, recorder) = (Tarv.GUIBoxes.Create(0), new AlphaRecorder());
        box.Content = new DialogueContent("", choice: [new ChoiceContent("Rice", active) { data = new CombatantHUDWrapper(Tarv.Combatants.Create(0, null)!, [recorder]) }]);
        box.InitIn();
        world.Step(0.02f);
        Assert.Equal(alpha, recorder.alpha);
    }
}
