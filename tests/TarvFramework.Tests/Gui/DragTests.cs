/*
 * Drags an entry out of a menu with a simulated mouse and checks where it is dropped and what else
 * reacts. Start opens the menu and puts a combatant in front of the camera. MoveTo, Press and Lift
 * each change the mouse and advance the world by one frame, so a test reads as a sequence of
 * frames. Shelf, the origin of the drag, writes each drop into the list drops, and Doorbell counts
 * ordinary clicks on the combatant, so a test can tell the two apart.
 */
using System.Collections.Generic;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class DragTests
{
    /// <summary>Stands for a menu from which entries are dragged. Records where each entry is dropped.</summary>
    private sealed class Shelf(List<string> drops) : IDragOrigin
    {
        public void Dropped(DragInfo drag) => drops.Add("taken");

        public bool DroppedOnCombatant(Combatant c, DragInfo drag)
        {
            drops.Add("on somebody");
            return true;
        }

        public bool DroppedToWorld(Vector3 position, DragInfo drag)
        {
            // Whole numbers are enough here and keep the expected text independent of small
            // rounding errors.
            drops.Add($"at {position.X:0} {position.Y:0} {position.Z:0}");
            return false;
        }
    }

    /// <summary>Counts the clicks on its object in the scene.</summary>
    private sealed class Doorbell : BaseInteraction
    {
        public int rings;

        public override InteractionType Type => InteractionType.Custom;

        public override void TouchInteract() => rings++;
    }

    /// <summary>
    /// Shared with the Shelf that Start creates. The test runner makes a new object for every case,
    /// so the list begins empty.
    /// </summary>
    private readonly List<string> drops = [];

    /// <summary>Opens a menu with one entry at the upper left, and puts a combatant in the middle of the screen.</summary>
    private World Start(GUISystemType type, int clickCount = 0)
    {
        // Box 0 is the menu, and box 1 follows the pointer and shows the dragged entry, so
        // dragBoxID must match the order of the boxes below.
        var world = BoxTests.Start(project => project.With<MenuSettings>(settings =>
        {
            (settings.guiSystemType, settings.dragBoxID) = (type, 1);
            settings.preview.dragPreview = true;
        }), () => new GUIBoxSetting("Menu") { boxBounds = new(100, 50, 300, 200), dragable = true, dragBounds = new(0, 150, 300, 50) },
            () => new GUIBoxSetting("Drag") { boxBounds = new(0, 0, 200, 50), atCursor = true, followCursor = true });
        var camera = world.Add("Main Camera");
        camera.Tag = "MainCamera";
        camera.Add<Camera>();
        var body = world.Add("Somebody");
        // The camera is at the origin, so this point straight ahead appears in the middle of the
        // screen, at (960, 540).
        body.Transform.Position = new(0, 0, 10);
        body.Add<BoxCollider>();
        body.Add<Doorbell>();
        // Connects the body with a combatant. Without this, a drop on the collider wouldn't count
        // as one on somebody.
        Tarv.Combatants.Create(0, null)!.SpawnedObject = body;

        var box = Tarv.GUIBoxes.Create(0);
        var rice = new DragInfo(new Shelf(drops), new ItemShortcut(0, 1), null);
        box.Content = new DialogueContent("", choice: [new ChoiceContent("Rice") { isDragable = true, clickCount = clickCount, data = rice }]);
        box.InitIn();
        world.Step(0.02f);
        return world;
    }

    private static void MoveTo(World world, float x, float y)
    {
        // The tests count y from the top, as the GUI does, but the mouse counts from the bottom.
        // With a height of 1080, y = 80 becomes 1000, which is why a drop into the world is
        // reported at 1500 1000.
        world.Move(new(x, world.Height - y));
        world.Step(0.02f);
    }

    private static void Press(World world)
    {
        world.PressMouse(0);
        world.Step(0.02f);
    }

    private static void Lift(World world)
    {
        world.ReleaseMouse(0);
        world.Step(0.02f);
    }

    [Theory]
    [InlineData(GUISystemType.LegacyGUI, 960, 540, "on somebody")]
    [InlineData(GUISystemType.NewUI, 960, 540, "on somebody")]
    [InlineData(GUISystemType.LegacyGUI, 1500, 80, "at 1500 1000 0")]
    [InlineData(GUISystemType.NewUI, 1500, 80, "at 1500 1000 0")]
    public void AnItemCanBeDraggedOntoACombatantOrIntoTheWorld(GUISystemType type, float x, float y, string where)
    {
        using var world = Start(type);
        MoveTo(world, 150, 80);
        Press(world);
        // Pressing alone starts no drag, since it could still become a click. The drag begins when
        // the pointer moves.
        Assert.Null(Tarv.GUI.DragInfo);
        MoveTo(world, x, y);
        Assert.NotNull(Tarv.GUI.ForcedPreviewShortcut);
        Assert.Equal(new(x, y), Tarv.GUI.DragInfo!.bounds.Position);
        Lift(world);
        Assert.Equal([where], drops);
        Assert.Null(Tarv.GUI.DragInfo);
        Assert.Null(Tarv.GUI.ForcedPreviewShortcut);
        // Dropping something on a combatant doesn't count as a click on them.
        Assert.Equal(0, world.FindAll<Doorbell>()[0].rings);
        // The pointer hasn't moved since the drop, so this is an ordinary click at the same place.
        // It must ring if the combatant is there, which also proves that the bell works.
        Press(world);
        Lift(world);
        Assert.Equal(x == 960 ? 1 : 0, world.FindAll<Doorbell>()[0].rings);
    }

    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void ADragEndsWhenAnotherWindowTakesThePointer(GUISystemType type)
    {
        using var world = Start(type);
        MoveTo(world, 150, 80);
        Press(world);
        MoveTo(world, 960, 540);
        Assert.NotNull(Tarv.GUI.DragInfo);
        // The button is never released here. The drag must end without a drop, since the release
        // may happen in the other window.
        world.LoseFocus();
        world.Step(0.02f);
        Assert.Null(Tarv.GUI.DragInfo);
        Assert.Empty(drops);
        Assert.Equal(0, world.FindAll<Doorbell>()[0].rings);
    }

    [Fact]
    public void ADoubleClickPicksAnItemUpAndTheNextPressDropsIt()
    {
        using var world = Start(GUISystemType.LegacyGUI, clickCount: 2);
        MoveTo(world, 150, 80);
        Press(world);
        Lift(world);
        // After this pause, the next click is too late for a double click and counts as a first
        // one. The click after it follows at once and completes the pair.
        world.Step(0.3f);
        Press(world);
        Lift(world);
        Assert.Null(Tarv.GUI.DragInfo);
        Press(world);
        Lift(world);
        // The entry stays at the pointer although the button is up. That differs from a normal
        // drag, which ends on release.
        Assert.NotNull(Tarv.GUI.DragInfo);
        MoveTo(world, 960, 540);
        Assert.Empty(drops);
        // The press itself drops the entry, before the button is lifted, and it must not count as
        // a click on the combatant either.
        Press(world);
        Assert.Equal(["on somebody"], drops);
        Lift(world);
        Assert.Equal(0, world.FindAll<Doorbell>()[0].rings);
    }

    [Fact]
    public void ADragEndsWithItsGame()
    {
        using var world = Start(GUISystemType.NewUI);
        MoveTo(world, 150, 80);
        Press(world);
        MoveTo(world, 1500, 80);
        Assert.NotNull(Tarv.GUI.DragInfo);
        Tarv.Clear();
        // Without Clear, releasing the button here would drop the entry into the world and add a
        // line to the list.
        Lift(world);
        Assert.Empty(drops);
        Assert.Null(Tarv.GUI.DragInfo);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void TheCancelKeyWorksAfterAClick(int clickCount)
    {
        using var world = Start(GUISystemType.LegacyGUI, clickCount);
        // The new key is added at the end of the list, and 5 is its index there. If the number of
        // standard keys changes, both uses of 5 must change too.
        Tarv.InputKeys.data = [.. Tarv.InputKeys.data, new("Back", Key.B, Key.None, InputHandling.Down)];
        Tarv.MenuSettings.dragCancelKeyID = 5;
        MoveTo(world, 150, 80);
        // A click without movement must leave no drag behind, not even one that waits for a second
        // click. Otherwise the cancel key would be used up by the drag and not reported as
        // pressed.
        Press(world);
        Lift(world);
        world.Press(Key.B);
        world.Step(0.02f);
        Assert.True(Tarv.InputKeys.IsPressed(5));
    }

    [Fact]
    public void ABoxMovesWithThePointerThatDragsIt()
    {
        using var world = Start(GUISystemType.LegacyGUI);
        // The box begins at (100, 50), and its area for dragging covers y from 200 to 250, so this
        // point lies inside it.
        MoveTo(world, 150, 220);
        Press(world);
        MoveTo(world, 250, 240);
        // The pointer moved by (100, 20), and so did the box, from (100, 50) to (200, 70). It
        // keeps its distance to the pointer instead of jumping to it.
        Assert.Equal(new(200, 70), Tarv.GUI.Focus!.bounds.Position);
        Lift(world);
        MoveTo(world, 400, 300);
        Assert.Equal(new(200, 70), Tarv.GUI.Focus!.bounds.Position);
    }
}
