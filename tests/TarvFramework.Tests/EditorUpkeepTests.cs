using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests what definitions and components do for an editor while no game is running.</summary>
public class EditorUpkeepTests : IDisposable
{
    private readonly World world = World.Create(editor: true);

    public EditorUpkeepTests()
    {
        Tarv.Initialize(new TarvProjectAsset());
        Tarv.AttackAttributes.data = [new("Element") { attribute = [new() { startValue = 80 }, new() { startValue = 120 }] }];
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void ListsForAnAttributeHaveAnEntryForEachSubAttribute()
    {
        var (bonus, start) = (new AtkAttrBonus { bonus = [5] }, new AtkAttrStartValue { startValue = [1, 2, 3] });
        bonus.CheckBonusLength();
        start.EditorAutoSetup("attributeID");
        Assert.Equal([0, 0], bonus.bonus);
        Assert.Equal([80, 120], start.startValue);
        start.startValue = [7, 8];
        start.EditorAutoSetup("attributeID");
        Assert.Equal([7, 8], start.startValue);
    }

    [Fact]
    public void ACurveHasAValueForEachLevel()
    {
        var development = new StatusDevelopment { maxLevel = 4, statusValue = [new() { levelValue = [1, 5] }, null] };
        StatusDevelopmentsSettings.MaxLevelChanged(development);
        Assert.Equal([1, 5, 5, 5], development.statusValue[0]!.levelValue);
        development.maxLevel = 1;
        StatusDevelopmentsSettings.MaxLevelChanged(development);
        Assert.Equal([1], development.statusValue[0]!.levelValue);
    }

    [Fact]
    public void AnAreaObjectIsNamedAfterItsArea()
    {
        var area = world.Add("New").Add<AreaComponent>();
        area.SetAutoName();
        Assert.Equal("Area: Default Area", area.WorldObject.Name);
    }

    /// <summary>
    /// The event finds its second actor itself, so it needs only one actor from the interaction, and two waypoints. Of
    /// the interaction's three actors, only the first is kept.
    /// </summary>
    [Fact]
    public void AnInteractionOnlyKeepsObjectsThatItsEventNeeds()
    {
        var (thing, place) = (world.Add("Thing"), world.Add("Place"));
        var host = world.Add("Host").Add<EventInteraction>();
        (host.actor, host.waypoint) = ([thing, thing, thing], [place]);
        host.eventAsset = new GameEvent
        {
            actor = [new() { type = ActorType.Object }, new() { type = ActorType.Object, isFindObject = true }], waypoint = [new(), new()],
        }.ToAsset();
        host.LoadEvent();
        Assert.Equal([thing, null], host.actor);
        Assert.Equal([place, null], host.waypoint);
    }

    /// <summary>An editor shows these previews of HUDs while no game is running, so there is no real content to show.</summary>
    [Fact]
    public void PreviewsShowSampleTexts()
    {
        var box = new GUIBox(new("HUD"));
        Assert.Equal("Default Item: 50.0 of 100", Read(new HUDTooltip { infoText = new() { text = ["%n: %ed1 of %md"] } }.CreateLabelsEditor(box, null, new(0, 0, 900, 90))));
        Assert.Equal("Use Default Object", Read(new HUDInteraction { text = ["Use %n"] }.CreateLabelsEditor(box, null, new(0, 0, 900, 90))));

        static string Read(List<BaseLabel>? labels) => string.Concat(labels!.OfType<TextLabel>().Select(static label => label.Text));
    }
}
