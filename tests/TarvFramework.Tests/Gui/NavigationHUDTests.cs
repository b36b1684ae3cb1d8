/*
 * Checks where a navigation bar places directions, combatants, markers, ticks and interactions as
 * the hero turns and as objects come and go. Start opens the bar in a box and hands it back, a
 * test changes the scene or the hero's rotation, and Places steps the world and reads the
 * positions as a string. The reading differs between the two GUI systems, but the expected numbers
 * are the same. An entry's position is 190 + angle * 380 / 90, where the angle is relative to the
 * hero's view.
 */
using System;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

/// <summary>Tests a compass bar that shows 90 degrees on 380 pixels, for a hero who looks north at first.</summary>
public class NavigationHUDTests
{
    private static HUDNavigation Element(HUDNavigationType type, string text) => new()
    {
        type = type, markerType = "way", bounds = new(0, 0, 40, 20), content = [new() { bounds = new(0, 0, 40, 20), text = new() { text = [text] } }],
    };

    /// <summary>
    /// Elements are passed as functions that run once the duel exists. A test can keep the instance
    /// its function creates and change it while the bar is open.
    /// </summary>
    private static Duel Start(GUISystemType gui, out NavigationHUDContent bar, params Func<HUDNavigation>[] elements)
    {
        // The padding takes 10 pixels from each side of the 400, which leaves 380 for the bar and
        // puts its middle at 190.
        var duel = new Duel(project: project => project.With<MenuSettings>(settings => settings.guiSystemType = gui)
            .With<GUIBoxesSettings>(section => section.data = [new("Compass") { boxBounds = new(0, 0, 400, 60), boxPadding = new(10, 0, 10, 0) }]));
        bar = new(new() { navFromPlayer = true, element = Array.ConvertAll(elements, element => element()) });
        var box = Tarv.GUIBoxes.Create(0);
        (box.Content, box.controlable) = (bar, false);
        box.InitIn();
        return duel;
    }

    /// <summary>Lets a few frames pass, so that the bar is up to date. Returns the positions of its entries from left to right.</summary>
    private static string Places(Duel duel, NavigationHUDContent bar)
    {
        for (var i = 0; i < 3; i++)
            duel.Step(0.02f);
        // The legacy bar lists its entries in the content. On the canvas an entry's object can
        // exist while it is out of sight, so only those with an active first child count.
        var places = !Tarv.GUI.IsNewUI ? bar.Content.Select(entry => entry.Position.X)
            : World.Current.FindAll<NavHUDElementComponent>().Where(entry => entry.Transform.Children[0].WorldObject.Active)
                .Select(entry => entry.WorldObject.Get<RectLayout>()!.AnchoredPosition.X);
        return string.Join(' ', places.Select(place => MathF.Round(place)).Order());
    }

    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void TheBarFollowsTheViewerAndTheMarkedObjects(GUISystemType gui)
    {
        using var duel = Start(gui, out var bar,
            () => Element(HUDNavigationType.North, "N"), () => Element(HUDNavigationType.East, "E"),
            () => Element(HUDNavigationType.Combatant, "%n"), () => Element(HUDNavigationType.NavigationMarker, "!"));
        // The marker lies atan(1 / 2) = 26.6 degrees left of north, so its place is 190 - 26.6 *
        // 4.22 = 78.
        Tarv.Game.Scene.SetNavigationMarker("inn", new() { markerType = "way", sceneName = Scenes.Active.Name, position = new(-1, 0, 2) });
        // This marker lies straight ahead but has another type than the element asks for. If it
        // were shown, there would be a third 190.
        Tarv.Game.Scene.SetNavigationMarker("other", new() { markerType = "shop", sceneName = Scenes.Active.Name, position = new(0, 0, 2) });
        Assert.Equal("78 190 190", Places(duel, bar));

        // Turning right by 10 degrees moves the entries 42 pixels to the left: 190 becomes 148 and
        // 78 becomes 36.
        duel.Hero.SpawnedObject!.Transform.EulerAngles = new(0, 10, 0);
        Assert.Equal("36 148 148", Places(duel, bar));
        // The hero looks a little to the left of north. Later he looks to the east, so that north is out of sight.
        duel.Hero.SpawnedObject.Transform.EulerAngles = new(0, 350, 0);
        Assert.Equal("120 232 232", Places(duel, bar));
        // East is now in the middle. North is 90 degrees to the left, beyond the 45 that the bar
        // shows.
        duel.Hero.SpawnedObject.Transform.EulerAngles = new(0, 90, 0);
        Assert.Equal("190", Places(duel, bar));

        duel.Hero.SpawnedObject.Transform.EulerAngles = default;
        // With the foe and the marker gone, the remaining 190 is north.
        HaldenWrapper.Destroy(duel.Foe.SpawnedObject);
        Tarv.Game.Scene.RemoveNavigationMarker("inn");
        Assert.Equal("190", Places(duel, bar));
        // Adding and removing entries must not log anything above a plain message.
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    /// <summary>
    /// The bar shows 45 degrees to each side. A visible entry moves at most 30 degrees to the side,
    /// so that the bar's edge doesn't cut it off.
    /// </summary>
    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void AnEntryWithASideLimitStaysInsideTheBar(GUISystemType gui)
    {
        using var duel = Start(gui, out var bar, () =>
        {
            var limited = Element(HUDNavigationType.NavigationMarker, "Inn");
            limited.sideLimit = 30;
            return limited;
        });
        Tarv.Game.Scene.SetNavigationMarker("inn", new() { markerType = "way", sceneName = Scenes.Active.Name, position = new(-1, 0, 2) });
        // The marker is now 40 - 26.6 = 13.4 degrees to the right, below the limit, so it keeps
        // its true place: 190 + 57 = 247.
        duel.Hero.SpawnedObject!.Transform.EulerAngles = new(0, 320, 0);
        Assert.Equal("247", Places(duel, bar));
        // At 38.4 degrees the marker is still in view but over the limit, so it is drawn at 30
        // degrees: 190 + 127 = 317.
        duel.Hero.SpawnedObject.Transform.EulerAngles = new(0, 295, 0);
        Assert.Equal("317", Places(duel, bar));
        // At 53.4 degrees it is out of view. Visibility depends on the true angle, not on the
        // limited one.
        duel.Hero.SpawnedObject.Transform.EulerAngles = new(0, 280, 0);
        Assert.Equal("", Places(duel, bar));
    }

    [Fact]
    public void TicksDivideTheBarBetweenTheMainDirections()
    {
        HUDNavigation? ticks = null;
        using var duel = Start(GUISystemType.LegacyGUI, out var bar, () => ticks = Element(HUDNavigationType.Separation, "|"));
        // Three ticks split the 90 degrees between two main directions into steps of 22.5 degrees,
        // or 95 pixels. North itself gets no tick, so 190 is missing, while ticks exactly on the
        // edges at 0 and 380 are shown.
        ticks!.separations = 3;
        Assert.Equal("0 95 285 380", Places(duel, bar));
        // A negative number gives no ticks.
        ticks.separations = -1;
        Assert.Equal("", Places(duel, bar));
    }

    [Theory]
    [InlineData(false, 3, "")]
    [InlineData(true, 3, "190")]
    [InlineData(true, 2, "")]
    public void InteractionsAreShownWithinTheirRange(bool isThere, float range, string expected)
    {
        HUDNavigation? element = null;
        using var duel = Start(GUISystemType.NewUI, out var bar, () => element = Element(HUDNavigationType.Interaction, "%n"));
        element!.rangeInteractions = range;
        var talk = World.Current.Add("Talk");
        // The distance equals the larger range in the test data, which shows that the limit is
        // inclusive.
        talk.Transform.Position = new(0, 0, 3);
        talk.Add<EventInteraction>();
        // Lets the bar pick up the interaction first, so that the case without it tests the
        // removal of an existing entry.
        Places(duel, bar);
        talk.Active = isThere;
        if (!isThere)
            HaldenWrapper.Destroy(talk);
        Assert.Equal(expected, Places(duel, bar));
    }

    /// <summary>On the canvas, each name has an object of its own, which must vanish with the combatant.</summary>
    [Fact]
    public void EntriesOfTheCanvasLeaveNothingBehind()
    {
        using var duel = Start(GUISystemType.NewUI, out var bar, () => Element(HUDNavigationType.Combatant, "%n"));
        Assert.Equal("190", Places(duel, bar));
        // Proves that the name was on the canvas, as its absence below would otherwise mean
        // nothing.
        Assert.Contains("Foe", World.Current.FindAll<CanvasText>().Select(text => text.Text));
        HaldenWrapper.Destroy(duel.Foe.SpawnedObject);
        Assert.Equal("", Places(duel, bar));
        Assert.DoesNotContain("Foe", World.Current.FindAll<CanvasText>().Select(text => text.Text));
    }
}
