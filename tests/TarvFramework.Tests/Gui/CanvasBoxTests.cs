/*
 * Drives message boxes, choices, HUD images, event images and the screen fader through the
 * canvas-based GUI and checks what ends up on the canvas. A test starts a world with its box
 * settings, opens boxes through Open or Ask, or directly through Tarv.GUIBoxes, then advances
 * frames with world.Step and reads objects, layouts, colours or pixels. Tarv, Tarv.GUI and
 * World.Current are static access points to the running world, so Start must come before the other
 * helpers. Box bounds count y downwards from the top, whereas canvas positions and pointer input
 * count it upwards, which explains the negated and subtracted values.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using Support;
using TarvFramework.Events.Steps;
using TarvFramework.UI;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class CanvasBoxTests
{
    /// <summary>
    /// The order of the factories gives the boxes their IDs: the first is opened with Create(0),
    /// the second with Create(1). The settings callback selects the canvas GUI, without which
    /// Tarv.GUI.Canvas and uiComponent could not be relied on here.
    /// </summary>
    private static World Start(params Func<GUIBoxSetting>[] boxes) =>
        BoxTests.Start(project => project.With<MenuSettings>(settings => settings.guiSystemType = GUISystemType.NewUI), boxes);

    /// <summary>
    /// The names are copied into an array in child order. Later siblings are drawn in front, so
    /// comparing the array checks the stacking as well as the presence of the objects.
    /// </summary>
    private static string[] NamesBelow(WorldObject obj) => [.. obj.Transform.Children.Select(child => child.WorldObject.Name)];

    /// <summary>
    /// Opens box 0 without advancing a frame, so a caller can look at the state right after InitIn
    /// or call Step first. An empty choice list is passed on as null, which makes a plain message
    /// instead of a question without answers.
    /// </summary>
    private static GUIBox Open(string text, params ChoiceContent[] choices)
    {
        var box = Tarv.GUIBoxes.Create(0);
        box.Content = new DialogueContent(text, "Kenji", choices.Length == 0 ? null : choices);
        box.InitIn();
        return box;
    }

    [Fact]
    public void BoxesAppearOnTheirLayersAndReturnTheirObjectsToThePool()
    {
        using var world = Start(() => new GUIBoxSetting("Speech") { layerID = 1, boxBounds = new(100, 50, 300, 200) });
        Assert.Equal(["Notifications", "Layer 0: Low", "Layer 1: High", "Screen Fader"], NamesBelow(Tarv.GUI.Canvas!.WorldObject));
        var box = Open("Halt!");
        var layer = Tarv.GUI.GetLayerObject(1)!;
        Assert.Equal(["Images", "Speech"], NamesBelow(layer));
        var container = box.uiComponent!.WorldObject;
        Assert.True(container.Active);
        // The bounds start 50 below the top edge, which is -50 on a canvas whose y axis points up.
        Assert.Equal(new(100, -50), container.Get<RectLayout>()!.AnchoredPosition);
        Assert.Equal(new(300, 200), box.uiComponent.ContentBox.Get<RectLayout>()!.Size);
        // Elements without text are left out, and sorting makes the check independent of the order
        // in which text and name are created.
        Assert.Equal(["Halt!", "Kenji"], container.AllInChildren<CanvasText>().Select(text => text.Text).Where(text => text != "").Order());

        box.InitOut();
        world.Step(0.02f);
        Assert.Equal(["Images"], NamesBelow(layer));
        // The closed box's message and name must have moved to the pool. Checking the layer alone
        // would also succeed if they had been destroyed.
        Assert.True(Tarv.GUI.NewUIPool.PoolObject.AllInChildren<CanvasText>().Count >= 2);
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void AChoiceWhoseValuesChangeKeepsItsButton()
    {
        var counter = new Counter();
        using var world = Start(() => new GUIBoxSetting("Menu"));
        var choices = new[] { new ChoiceContent("Health") { data = counter }, new ChoiceContent("Back") };
        Open("", choices);
        world.Step(0.02f);
        // This snapshot is taken before the change. Reading ButtonObject only afterwards could not
        // reveal that a button had been swapped for another.
        var buttons = Array.ConvertAll(choices, choice => choice.ButtonObject);
        // The call throws if nobody has subscribed, so it also proves that the open box listens to
        // the data of its choice.
        counter.Changed!();
        world.Step(0.02f);
        Assert.Equal(buttons, choices.Select(choice => choice.ButtonObject));
        // Joining all the texts below a button exposes leftovers: a label added a second time
        // would give "HealthHealth".
        Assert.Equal(["Health", "Back"], choices.Select(choice => string.Concat(choice.ButtonObject!.AllInChildren<CanvasText>().Select(text => text.Text))));
    }

    [Fact]
    public void KeysMoveTheSelectionEvenWhileValuesChangeInEachFrame()
    {
        var counter = new Counter();
        using var world = Start(() => new GUIBoxSetting("Menu"));
        var box = Open("", new ChoiceContent("Health") { data = counter }, new("Back"));
        // The key is pressed once, ahead of five frames that each announce a change. If a refresh
        // reset the selection, it would be back at 0 instead of staying on "Back", index 1.
        world.Press(Key.Down);
        for (var frame = 0; frame < 5; frame++)
        {
            counter.Changed!();
            world.Step(0.02f);
        }
        Assert.Equal(1, box.Content!.Selection);
    }

    [Fact]
    public void ABoxGrowsAboutItsAnchor()
    {
        using var world = Start(() => new GUIBoxSetting("Growing") { boxBounds = new(100, 100, 200, 100), openBoxBehaviour = new() { useScale = true, scaleTime = 1 } });
        var layout = Open("Big").uiComponent!.WorldObject.Get<RectLayout>()!;
        // No frame has passed since opening, so this is the start of the growth. At half scale the
        // 200 x 100 box covers 100 x 50. With its top left corner at (150, 125) its centre is (150
        // + 50, 125 + 25) = (200, 150), the same as that of the full box at (100, 100).
        Assert.Equal(new Vector2(150, -125), layout.AnchoredPosition);
        Assert.Equal(0.5f, layout.WorldObject.Transform.LocalScale.X, 0.001f);
    }

    /// <summary>
    /// Builds an object with an image and the control T, to be used as a skin prefab. It is added
    /// to World.Current, so it can only be called once the test's world has started.
    /// </summary>
    private static WorldObject Template<T>() where T : CanvasControl, new()
    {
        var template = World.Current.Add().Add<CanvasImage>().WorldObject;
        template.Add<T>();
        template.Get<RectLayout>()!.Size = new(20, 100);
        return template;
    }

    [Fact]
    public void NothingInABoxIsVisibleBeforeItFadesIn()
    {
        using var world = Start(() => new GUIBoxSetting("Menu")
        {
            boxBounds = new(0, 0, 400, 50), heightAdjustment = BoxHeightAdjustment.Scroll, openBoxBehaviour = new() { useFade = true },
        });
        (Tarv.MenuSettings.skins.button.prefab, Tarv.MenuSettings.skins.scrollbarPrefab) = (Template<CanvasButton>(), Template<CanvasScrollbar>());
        // The routine opens the box in the middle of a frame, and the check follows at the end of
        // that same frame. Taking the highest alpha of all elements means that a single visible
        // button, text or scroll bar is enough to fail.
        Tarv.StartRoutine(OpenLater());
        world.Step(0.02f);
        Assert.Equal(0, world.Find("Menu")!.AllInChildren<CanvasElement>().Max(element => element.Renderer.Color.A));

        static IEnumerator<Wait> OpenLater()
        {
            yield return Wait.Frame;
            Open("Rice?", new ChoiceContent("Yes"));
        }
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(20, true)]
    public void AScrollBarWorksAndIsHiddenIfEverythingFits(int choices, bool scrolls)
    {
        using var world = Start(() => new GUIBoxSetting("Menu") { boxBounds = new(0, 0, 400, 300), heightAdjustment = BoxHeightAdjustment.Scroll });
        Tarv.MenuSettings.skins.scrollbarPrefab = Template<CanvasScrollbar>();
        var box = Open("", [.. Enumerable.Range(0, choices).Select(i => new ChoiceContent($"{i}"))]);
        world.Step(0.02f);
        Assert.Equal(scrolls, box.uiComponent!.WorldObject.InChildren<CanvasScrollbar>().IsAlive());
        // The point lies near the lower right corner of the 400 x 300 box, where a scroll bar 20
        // wide stands. With 20 choices the click must move the content. With 2 choices there is no
        // bar, and the same click must leave the scroll position at 0.
        BoxTests.Click(world, 380, 280);
        Assert.Equal(scrolls, box.Content!.Scroll.Y > 0);
    }

    [Fact]
    public void ANotchOfTheMouseWheelScrollsTenTimesAsFarAsAKeyInAFrame()
    {
        using var world = Start(() => new GUIBoxSetting("Letter")
        {
            boxBounds = new(0, 0, 400, 100), heightAdjustment = BoxHeightAdjustment.Scroll, ownScrollSpeed = true, scrollSpeed = 7,
        });
        var box = Open(string.Join('\n', Enumerable.Repeat("line", 30)));
        // The pointer has to be over the box for the wheel to reach it. Input counts y from the
        // bottom, so this is 50 below the top, in the middle of a box 100 high.
        world.Move(new(100, world.Height - 50));
        world.Step(0.02f);
        world.Scroll(-1);
        world.Step(0.02f);
        // The additional frame shows that the notch is used up: the result stays at 10 * 7 = 70
        // and does not grow while the wheel rests.
        world.Step(0.02f);
        Assert.Equal(70, box.Content!.Scroll.Y, 0.01f);
    }

    [Fact]
    public void AnInactiveChoiceIsFadedFromTheBeginning()
    {
        using var world = Start(() => new GUIBoxSetting("Menu"));
        (Tarv.MenuSettings.skins.button.prefab, Tarv.MenuSettings.skins.button.fadeMode) = (Template<CanvasButton>(), ChildColorFadeMode.Alpha);
        var choice = new ChoiceContent("Rice", active: false);
        Open("", choice);
        world.Step(0.02f);
        // The expected value is already reached after one frame, so the text must not begin opaque
        // and fade down visibly.
        Assert.Equal(0.5f, choice.ButtonObject!.InChildren<CanvasText>()!.Renderer.Color.A);
    }

    [Fact]
    public void AButtonWithAFixedHeightCutsOffItsText()
    {
        using var world = Start(() => new GUIBoxSetting("Menu")
        {
            boxBounds = new(0, 0, 400, 300), boxPadding = default, choiceDefineHeight = true, choiceHeight = 45, buttonSettings = new() { lineSpacing = 0 },
        });
        Open("", new ChoiceContent("Rice\nand\ntea", title: "Food\nand\ndrink"));
        world.Step(0.02f);
        var picture = Picture.Of(world, Color.Black);
        // Collects the rows that contain at least one pixel differing from the black background.
        // Without padding the button starts at row 0, so a height of 45 fills rows 0 to 44. Text
        // of three lines that ran past the edge would raise the maximum.
        var rows = Enumerable.Range(0, 300).Where(y => Enumerable.Range(0, 400).Any(x => picture[x, y] != Color.Black));
        Assert.Equal(44, rows.Max());
    }

    /// <summary>Returns the vertical position of a text on the canvas. It increases downwards.</summary>
    private static float TopOf(string text) =>
        -World.Current.FindAll<CanvasText>().Find(found => found.Text == text && found.WorldObject.ActiveInHierarchy)!.Transform.Position.Y;

    /// <summary>A part of a HUD that shows the text "Level" beside a combatant's name.</summary>
    private sealed class Level : HUDElement
    {
        /// <summary>
        /// The label ignores the bounds it is given and asks for a fixed place at the top, so any
        /// vertical shift seen in the test comes from the alignment of the button's content.
        /// </summary>
        public override List<BaseLabel> CreateLabels(GUIBox box, Combatant? combatant, Rect bounds) => [new TextLabel("Level", new(0, 0, 50, 20), new())];
    }

    [Fact]
    public void EverythingInAHighButtonIsAlignedAlike()
    {
        using var world = Start(() => new GUIBoxSetting("Menu") { choiceDefineHeight = true, choiceHeight = 100 });
        var setting = Tarv.GUIBoxes.Get(0);
        var choice = new ChoiceContent("Name", title: "Title", info: "Info") { data = new CombatantHUDWrapper(Tarv.Combatants.Create(0, null)!, [new Level()]) };
        var places = new List<string>();
        foreach (var alignment in Enum.GetValues<VerticalTextAlignment>())
        {
            // The setting object is changed in place while no box is open, and the next box picks
            // up the values. All three alignments are set together because the test compares
            // title, info and HUD with one another.
            setting.choiceTitleVerticalAlignment = setting.buttonSettings.contentVerticalAlignment = setting.buttonSettings.infoVerticalAlignment = alignment;
            var box = Open("", choice);
            var name = TopOf("Name");
            // Stores distances from the name, rounded to whole units, instead of absolute
            // positions. Aligning may move everything, but if only the title stayed at the top
            // while the name moved down, this string would differ from the others and Distinct
            // would return more than one.
            places.Add($"{TopOf("Title") - name:0} {TopOf("Info") - name:0} {TopOf("Level") - name:0}");
            box.InitOut();
            // The old box must be gone before the next one opens, because TopOf takes the first
            // active text that matches and could otherwise measure the previous box.
            world.Step(0.02f);
        }
        Assert.Single(places.Distinct());
    }

    [Fact]
    public void APortraitStaysInPlaceWhileItsBoxSlidesIn()
    {
        using var world = Start(() => new GUIBoxSetting("Speech")
        {
            boxBounds = new(100, 700, 300, 200), openBoxBehaviour = new() { useMove = true, moveRelative = true, movePosition = new(0, 500) },
        });
        var face = new Texture(64, 64);
        var box = Tarv.GUIBoxes.Create(0);
        box.Content = new DialogueContent("", speakerPortrait: new ImagePortrait { image = face });
        box.InitIn();
        world.Step(0.4f);
        world.Step(0.02f);
        // The position is relative to the box, which rests at (100, -700) on the canvas. (-100,
        // 700) cancels that out, so the portrait sits at the screen's top left corner. A position
        // worked out from the displaced start of the slide would be off by 500.
        Assert.Equal(new Vector2(-100, 700), world.FindAll<CanvasImage>().Find(image => image.Texture == face)!.Layout.AnchoredPosition);
    }

    /// <summary>The image's position is relative to its box, or to the screen if <paramref name="isRelative"/> is false.</summary>
    [Theory]
    [InlineData(true, 290, -210)]
    [InlineData(false, -110, 690)]
    public void AnImageOfAHUDStaysInPlaceWhileItsBoxSlidesIn(bool isRelative, float x, float y)
    {
        using var world = Start(() => new GUIBoxSetting("Display")
        {
            boxBounds = new(100, 700, 300, 200), openBoxBehaviour = new() { useMove = true, moveRelative = true, movePosition = new(0, 500) },
        });
        var picture = new RelativeImage
        {
            isRelative = isRelative, relativeTo = TextAnchor.LowerRight, bounds = new(-10, 10, 20, 20), useImage = true, image = new Texture(64, 64),
        };
        var box = Tarv.GUIBoxes.Create(0);
        box.Content = new InformationHUDContent(new InformationHUDSetting { image = new() { backgroundImage = [picture] } });
        box.InitIn();
        world.Step(0.4f);
        world.Step(0.02f);
        // Relative to the box, the lower right corner (300, -200) plus the offset (-10, 10), with
        // y flipped, gives (290, -210). Relative to the screen, the offset (-10, -10) minus the
        // box's place (100, -700) gives (-110, 690), and relativeTo plays no part.
        Assert.Equal(new Vector2(x, y), world.FindAll<CanvasImage>().Find(image => image.Texture == picture.image)!.Layout.AnchoredPosition);
    }

    [Fact]
    public void ForegroundImagesOfAHUDKeepTheirOrder()
    {
        using var world = Start(() => new GUIBoxSetting("Display"));
        // Each call creates its own texture, so the three pictures can be told apart. Their width
        // of 4 serves below to filter out the box's other children, and children without an image
        // yield null and drop out too.
        RelativeImage Picture() => new() { useImage = true, image = new Texture(4, 4) };
        var images = new HUDImageSettings { foregroundImage = [Picture(), Picture(), Picture()] };
        var box = Tarv.GUIBoxes.Create(0);
        box.Content = new InformationHUDContent(new InformationHUDSetting { image = images });
        box.InitIn();
        world.Step(0.02f);
        Assert.Equal(images.foregroundImage.Select(picture => picture.image),
            box.uiComponent!.Transform.Children.Select(child => child.WorldObject.Get<CanvasImage>()?.Texture).Where(texture => texture?.Width == 4));
    }

    [Fact]
    public void AnImageShownByAnEventIsOnTheCanvas()
    {
        using var world = Start();
        new MoveEvent { startIndex = 0, step = [new ShowImageStep { id = 3 }] }.StartEvent(null, null);
        world.Step(0.02f);
        Assert.NotNull(world.Find("Image 3"));
    }

    [Fact]
    public void AReplacedBackgroundImageStaysBehindTheOthers()
    {
        using var world = Start();
        // Images 1 and 2 are shown twice. Each must replace its predecessor at the same depth:
        // simply appending them would leave the order 3, 1, 2.
        foreach (var id in new[] { 1, 2, 3, 1, 2 })
            new MoveEvent { startIndex = 0, step = [new ShowImageStep { id = id }] }.StartEvent(null, null);
        world.Step(0.02f);
        Assert.Equal(["Image 1", "Image 2", "Image 3"], NamesBelow(Tarv.GUI.GetLayerImageObject(0)!));
    }

    /// <summary>
    /// The second fade only changes the alpha. So the scene must reappear from white, the colour of the first fade, and not from black.
    /// </summary>
    [Fact]
    public void AFadedScreenKeepsItsColour()
    {
        using var world = Start();
        var veil = world.Find("Screen Fader")!.Get<CanvasImage>()!;
        Tarv.ScreenFader.FadeScreen(new(0.1f, 0, 1) { red = true, green = true, blue = true, endColor = Color.White });
        Assert.Equal(Color.White, Pass(0.2f));
        Tarv.ScreenFader.FadeScreen(new(0.2f, 1, 0));
        // The tuple is evaluated from left to right, so Pass advances the frames before the alpha
        // is read. Swapping the two parts would check the alpha from before the fade. An alpha
        // strictly between 0 and 1 proves that the fade is still running.
        Assert.Equal((1, true), (Pass(0.1f).R, veil.Color.A is > 0 and < 1));
        Pass(0.2f);
        // The screen is clear again, so the white of the last fade must be forgotten. The next fade is black.
        Tarv.ScreenFader.FadeScreen(new(0.2f, 1, 0));
        Assert.Equal((0, true), (Pass(0.1f).R, veil.Color.A is > 0 and < 1));
        Pass(0.2f);
        Tarv.ScreenFader.FadeScreen(new(0.1f, 0, 1));
        Assert.Equal(Color.Black, Pass(0.2f));

        Color Pass(float seconds)
        {
            // Runs frames of 0.02 s, so 0.1 gives 5 of them and 0.2 gives 10. Stopping at half a
            // frame instead of at 0 keeps a rounding remainder from adding one more.
            for (; seconds > 0.01f; seconds -= 0.02f)
                world.Step(0.02f);
            return veil.Color;
        }
    }

    [Fact]
    public void AClosedChoiceNoLongerChangesItsFormerButton()
    {
        using var world = Start(() => new GUIBoxSetting("Menu"));
        var template = world.Add("Button");
        template.Add<CanvasImage>();
        template.Add<CanvasButton>();
        Tarv.MenuSettings.skins.button.prefab = template;
        var (old, next) = (new ChoiceContent("Old"), new ChoiceContent("Next"));
        var box = Open("", old);
        var button = old.ButtonObject!;
        box.InitOut();
        world.Step(0.02f);
        Open("", next);
        world.Step(0.02f);
        // Proves that the second choice really received the pooled button of the first. Without
        // this, the check after it would say nothing about a stale link.
        Assert.Equal(button, next.ButtonObject);
        // The closed choice is changed while its former button belongs to "Next", which must
        // remain clickable.
        old.Active = false;
        Assert.True(button.Get<CanvasButton>()!.Interactable);
    }

    /// <summary>Returns the positions of a text's left and right edge within its parent.</summary>
    private static (float Left, float Right) SpanOf(string text)
    {
        // Closed boxes keep their texts in the pool, so only active ones count. The left edge is
        // taken directly from the anchored position, and the width is added to get the right one.
        var layout = World.Current.FindAll<CanvasText>().Find(found => found.Text == text && found.WorldObject.ActiveInHierarchy)!.Layout;
        return (layout.AnchoredPosition.X, layout.AnchoredPosition.X + layout.Size.X);
    }

    [Theory]
    [InlineData(TextAlignment.Left)]
    [InlineData(TextAlignment.Center)]
    [InlineData(TextAlignment.Right)]
    public void NamesAndTabsAreAlignedWithinTheirPadding(TextAlignment alignment)
    {
        using var world = Start(() => new GUIBoxSetting("Menu")
        {
            nameBounds = new(0, 0, 200, 50), namePadding = new(10, 0, 10, 0), alignmentName = alignment,
            tabsSetWidth = true, tabsWidth = 200, tabsButtonSettings = new() { alignment = alignment, padding = new(10, 0, 10, 0) },
        });
        var box = Tarv.GUIBoxes.Create(0);
        var content = new DialogueContent("", "Kenji");
        content.SetTabs([new("Bag")], 0);
        box.Content = content;
        box.InitIn();
        world.Step(0.02f);
        foreach (var text in new[] { "Kenji", "Bag" })
        {
            var (left, right) = SpanOf(text);
            // With 200 units and a padding of 10, left-aligned text starts at 10, and centred text
            // has equal gaps on both sides, so left equals 200 - right. For right alignment this
            // line compares left with itself, and the real check follows: the text must end at 200
            // - 10 = 190.
            Assert.Equal(alignment switch { TextAlignment.Left => 10, TextAlignment.Center => 200 - right, _ => left }, left, 0.5f);
            if (alignment == TextAlignment.Right)
                Assert.Equal(190, right, 0.5f);
        }
    }

    /// <summary>Asks the next question as soon as the last one has been answered.</summary>
    private sealed class Asker(Func<string, ChoiceContent[]> next) : IChoice
    {
        public readonly List<int> Answers = [];

        public void Show() { }

        public void Closed(GUIBox origin) { }

        public void Canceled(GUIBox origin) { }

        /// <summary>
        /// The choices are replaced within the same content while the box stays open, so new
        /// answers appear where the old ones were clicked. A second click handled in the same frame
        /// could therefore hit a question the player has not seen. The count is raised first, so
        /// the first follow-up is named "1".
        /// </summary>
        public void ChoiceSelected(int index, GUIBox origin)
        {
            Answers.Add(index);
            ((DialogueContent)origin.Content!).Update("", "", next($"{Answers.Count}"));
        }
    }

    private static ChoiceContent[] TwoAnswers(string name) => [new($"{name} yes"), new($"{name} no")];

    /// <summary>
    /// The frame at the end lets the buttons take their places before a finger touches them.
    /// </summary>
    private static GUIBox Ask(Asker asker, int template = 0)
    {
        var box = Tarv.GUIBoxes.Create(template);
        box.Content = new DialogueContent("", choice: TwoAnswers("First"), controller: asker);
        box.InitIn();
        World.Current.Step(0.02f);
        return box;
    }

    /// <summary>
    /// Puts a finger down and leaves it there until Lift is called. The y value counts from the
    /// top, like the bounds of a box.
    /// </summary>
    private static void Touch(World world, int finger, float x, float y)
    {
        world.Touch(finger, new(x, world.Height - y));
        world.Step(0.02f);
    }

    /// <summary>
    /// All the fingers are lifted before the first frame runs, so their releases are handled
    /// together. Calling this once per finger would be a different case.
    /// </summary>
    private static void Lift(World world, params int[] fingers)
    {
        foreach (var finger in fingers)
            world.Lift(finger);
        world.Step(0.02f);
        world.Step(0.02f);
    }

    [Fact]
    public void TwoFingersLiftedTogetherAnswerOnlyOneQuestion()
    {
        using var world = Start(() => new GUIBoxSetting("Question") { boxBounds = new(0, 0, 400, 300), choiceDefineHeight = true, choiceHeight = 100 });
        var asker = new Asker(TwoAnswers);
        Ask(asker);
        // This finger is put down without a frame of its own, so that both land in the same one:
        // the first on the upper answer, the second on the lower.
        world.Touch(1, new(100, world.Height - 50));
        Touch(world, 2, 100, 200);
        Lift(world, 1, 2);
        Assert.Single(asker.Answers);
        // Another tap must still be accepted, which rules out that the input stays blocked after
        // the double release.
        Touch(world, 1, 100, 200);
        Lift(world, 1);
        Assert.Equal(2, asker.Answers.Count);
    }

    /// <summary>
    /// While one finger rests on the screen, another finger must still be able to choose an answer. If the resting finger is lifted
    /// after a new box has opened, it must not choose an answer there.
    /// </summary>
    [Fact]
    public void ARestingFingerBlocksNoOtherAndAnswersNothingItself()
    {
        using var world = Start(() => new GUIBoxSetting("Question") { boxBounds = new(0, 0, 400, 300), choiceDefineHeight = true, choiceHeight = 100 });
        // Buttons made from a template return to the pool. The second question can thus receive
        // the very button that finger 1 is still pressing, which is the case that must not count
        // as an answer.
        var template = world.Add("Button");
        template.Add<CanvasImage>();
        template.Add<CanvasButton>();
        Tarv.MenuSettings.skins.button.prefab = template;
        // The point is far outside the 400 x 300 box, and the finger is already down when the
        // question opens.
        Touch(world, 1, 1500, 900);
        world.Step(0.02f);
        var (first, second) = (new Asker(TwoAnswers), new Asker(TwoAnswers));
        var box = Ask(first);
        Touch(world, 2, 100, 200);
        Lift(world, 2);
        Assert.Equal([1], first.Answers);

        Lift(world, 1);
        // Now finger 1 presses the upper answer, and its box closes under it before it is lifted.
        Touch(world, 1, 100, 50);
        box.InitOut();
        world.Step(0.02f);
        Ask(second);
        Lift(world, 1);
        Assert.Empty(second.Answers);
    }

    [Fact]
    public void ARestingFingerDoesNotBlockAListWithoutTheFocus()
    {
        using var world = Start(() => new GUIBoxSetting("Left") { boxBounds = new(0, 0, 400, 300), choiceDefineHeight = true, choiceHeight = 100 },
            () => new GUIBoxSetting("Right") { boxBounds = new(600, 0, 400, 300) });
        var left = new Asker(TwoAnswers);
        var box = Ask(left);
        // The box on the right opens last and takes the focus, so the one on the left has to win
        // it back.
        Ask(new(TwoAnswers), template: 1);
        Touch(world, 1, 1500, 900);
        Touch(world, 2, 100, 200);
        Assert.True(box.Focused);
        // The first tap only moves the focus and gives no answer. The second tap on the same place
        // chooses index 1.
        Lift(world, 2);
        Assert.Empty(left.Answers);
        Touch(world, 2, 100, 200);
        Lift(world, 2);
        Assert.Equal([1], left.Answers);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void BoxesThatOpenAndCloseLeaveNothingBehind(bool hasTemplate)
    {
        using var world = Start(() => new GUIBoxSetting("Menu") { heightAdjustment = BoxHeightAdjustment.Scroll });
        // With an icon, a scrolling box and, in one case, a content template, more kinds of
        // objects have to be returned on closing.
        Tarv.MenuSettings.choiceIcon.icon = new Texture(8, 8);
        if (hasTemplate)
        {
            var template = world.Add("Paper");
            template.Add<CanvasImage>();
            Tarv.MenuSettings.skins.contentBoxPrefab = template;
        }
        var counts = new List<int>();
        for (var i = 0; i < 1001; i++)
        {
            Open("Rice or tea?", new ChoiceContent("Rice"), new ChoiceContent("Tea")).InitOut();
            world.Step(0.02f);
            counts.Add(world.Objects.Count());
        }
        // The first round may fill the pool, so counting starts with the second. Even one object
        // lost per round would add up to 999 here.
        Assert.Equal(counts[1], counts[1000]);
    }

    /// <summary>Stands for another input device, such as a gamepad: takes the input away from the pointer once.</summary>
    private sealed class OtherInput : PointerModule
    {
        private bool hasWoken;

        /// <summary>
        /// Returns true on the first call only: the assignment on the right sets the flag and
        /// yields true, and from then on the left side is false. Process is empty, so no clicks are
        /// delivered while this module is in charge.
        /// </summary>
        protected override bool ShouldActivateModule() => !hasWoken && (hasWoken = true);

        protected override void Process() { }
    }

    [Fact]
    public void ThePointerTakesTheBoxesBackFromOtherInput()
    {
        using var world = Start(() => new GUIBoxSetting("Menu") { boxBounds = new(0, 0, 400, 300), choiceDefineHeight = true, choiceHeight = 200 });
        EventSystem.Current.WorldObject.Add<OtherInput>();
        // In this frame the other module takes over, so the box below opens while the pointer is
        // not the active input.
        world.Step(0.02f);
        var choice = new ChoiceContent("Rice");
        var isChosen = false;
        Open("", choice);
        world.Step(0.02f);
        choice.ButtonObject!.Get<CanvasButton>()!.Clicked += () => isChosen = true;
        BoxTests.Click(world, 100, 100);
        Assert.True(isChosen);
    }

    /// <summary>Two questions are in the same place. The first one keeps the focus until it is answered.</summary>
    [Fact]
    public void OfTwoQuestionsTheOneWithTheFocusCanBeClicked()
    {
        using var world = Start(() => new GUIBoxSetting("Question") { boxBounds = new(0, 0, 400, 300), choiceDefineHeight = true, choiceHeight = 200 });
        var answers = new List<string>();
        foreach (var name in new[] { "first", "second" })
            new QuestionChoice { useChoice = true }.Show("", _ => answers.Add(name));
        // A notice, which can't have the focus, is still in front of both.
        var notice = Tarv.GUI.CreateInfoBox("Saved", "", guiBoxID: 0, time: 60);
        notice.InitIn();
        // The last child of the layer is drawn in front. The notice is closed straight afterwards
        // so that it does not cover the questions when they are clicked.
        Assert.Same(notice.uiComponent!.Transform, Tarv.GUI.GetLayerObject(0)!.Transform.Children[^1]);
        notice.InitOut();
        for (var i = 0; i < 2; i++)
        {
            world.Step(0.02f);
            // Both clicks hit the same point. The first must reach the question opened first,
            // although the other was opened on top of it. The pause of 0.3 s then lets the
            // answered box close before the second click.
            BoxTests.Click(world, 100, 100);
            world.Step(0.3f);
        }
        Assert.Equal(["first", "second"], answers);
    }
}
