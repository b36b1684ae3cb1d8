using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using Support;
using TarvFramework.Events.Steps;
using Xunit;
using static TarvFramework.StepOrder;

namespace TarvFramework.Tests;

/// <summary>What the build tells who writes a project.</summary>
public sealed class DataCheckTests : IDisposable
{
    private readonly World world = World.Create();

    public void Dispose() => world.Dispose();

    /// <summary>Projects with one fault each, and what is said of them.</summary>
    private static readonly Dictionary<string, Action<ProjectBuilder>> projects = new()
    {
        ["shops.data[0].item[2].itemID: there is no Item 17"] = project => project
            .With<ItemsSettings>(section => section.data = [new("Herb"), new("Stone")])
            .With<ShopsSettings>(section => section.data = [new("Shop") { item = [new(), new() { itemID = 1 }, new() { itemID = 17 }] }]),
        ["items.data[0].languageInfo.name: it has no text for German"] = project => project
            .With<LanguagesSettings>(section => section.data = [new("English"), new("German")])
            .With<ItemsSettings>(section => section.data = [new("Herb") { languageInfo = [new("Herb"), new("")] }]),
        ["talk.step[0] (Wait: 1s), exit \"Next\": it leads to step 5, and there are only 1"] = Talk(new WaitStep { time = new(1), next = 5 }),
        ["? talk.step[1] (Wait: 2s): no other step leads here"] = Talk(new WaitStep { time = new(1) }, new WaitStep { time = new(2) }),
    };

    public static TheoryData<string> Faults => [.. projects.Keys];

    private static Action<ProjectBuilder> Talk(params BaseEventStep[] steps) => Talk(new GameEvent { startIndex = 0, step = steps });

    private static Action<ProjectBuilder> Talk(GameEvent talk) => project => project.With<GlobalEventsSettings>(section =>
    {
        var asset = talk.ToAsset();
        asset.Name = "talk";
        section.data = [new("Talk") { eventAsset = asset }];
    });

    [Theory]
    [MemberData(nameof(Faults))]
    public void EachFaultNamesItsPlace(string expected)
    {
        var project = new ProjectBuilder();
        projects[expected](project);
        project.Start(world);
        Assert.Equal([expected], DataCheck.Run().Select(fault => $"{(fault.IsDoubt ? "? " : "")}{fault}"));
    }

    [Fact]
    public void ASectionIsFilledFurther()
    {
        new ProjectBuilder()
            .With<ItemsSettings>(section => section.data = [new("Herb")])
            .With<ItemsSettings>(section => section.data = [.. section.data, new("Stone")])
            .Start(world);
        Assert.Equal(["Herb", "Stone"], Tarv.Items.GetNames(false));
    }

    [Fact]
    public void StepsLeadToTheNextOneOrWhereTheyAreTold()
    {
        var steps = InOrder(new CheckChanceStep { nextFail = To("bad luck") }, new WaitStep { next = End }, At("bad luck", new WaitStep()));
        Assert.Equal([1, 2, -1, -1], steps.SelectMany(step => Enumerable.Range(0, step.GetNextCount()).Select(step.GetNext)));
        Assert.Contains("bad lock", Assert.Throws<ArgumentException>(() => InOrder(new WaitStep { next = To("luck") }, At("bad lock", new WaitStep()))).Message);
    }
}
