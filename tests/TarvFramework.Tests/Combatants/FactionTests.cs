/*
 * Checks how factions feel about each other: the start values, changes in both directions, saving
 * and loading, and the texts that a faction fills into others. Each test starts a project in a
 * world of its own and then works with the sympathies of the running game or with the settings
 * behind them.
 */
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class FactionTests
{
    [Fact]
    public void SympathyChangesInBothDirectionsAndIsSaved()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        var factions = Tarv.Game.Faction;
        Assert.True(factions.IsEnemy(0, 1) && factions.IsEnemy(1, 2));
        // An unknown faction, such as number 7, counts as no enemy and causes no error.
        Assert.False(factions.IsEnemy(0, 2) || factions.IsEnemy(1, 1) || factions.IsEnemy(0, 7));

        // The two start at 1000, so 1000 - 1500 = -500, and the change applies in both directions.
        // The next line shows that a faction's sympathy for itself stays 0.
        factions.ChangeSympathy(0, 2, 1500, SimpleOperator.Sub);
        factions.ChangeSympathy(0, 0, -5, SimpleOperator.Add);
        Assert.Equal((-500, -500, 0), (factions.GetSympathy(0, 2), factions.GetSympathy(2, 0), factions.GetSympathy(0, 0)));
        var save = factions.SaveGame();
        // Back to the start values, so that the enmity checked below can only come from the saved
        // data.
        factions.Init();
        Assert.False(factions.IsEnemy(0, 2));
        factions.LoadGame(save);
        Assert.True(factions.IsEnemy(0, 2));
    }

    [Fact]
    public void AFactionWithoutSympathiesCanBecomeAnEnemy()
    {
        using var world = World.Create();
        // The new faction has no entries in the table of sympathies. It counts as 0 until the
        // first change, which gives 0 - 5 = -5 on both sides.
        new ProjectBuilder().With<FactionsSettings>(section => section.data = [.. section.data, new("Foxes")]).Start(world);
        var foxes = Tarv.Factions.Count - 1;
        Tarv.Game.Faction.ChangeSympathy(0, foxes, 5, SimpleOperator.Sub);
        Assert.Equal((-5, -5), (Tarv.Game.Faction.GetSympathy(0, foxes), Tarv.Game.Faction.GetSympathy(foxes, 0)));
    }

    [Fact]
    public void FactionsMissingInASavedGameKeepTheirStartSympathies()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        var older = new DataObject();
        // The saved game knows only two factions. Their 7 is loaded, while each pair with the
        // third keeps its start value.
        older.Set("faction", new[] { new FactionSympathy(0, 7).GetData(), new FactionSympathy(7, 0).GetData() });
        Tarv.Game.Faction.LoadGame(older);
        Assert.Equal((7, 1000, -1000), (Tarv.Game.Faction.GetSympathy(0, 1), Tarv.Game.Faction.GetSympathy(0, 2), Tarv.Game.Faction.GetSympathy(1, 2)));
    }

    [Fact]
    public void AFactionsTextsAreFilledIntoOthers()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        // Text 1 contains text 0, text 2 and itself. The reference to itself becomes empty, so the
        // replacement ends: "the Foxes" + " of " + "old".
        var faction = new FactionSetting("Foxes") { factionText = [new() { text = ["the %n"] }, new() { text = ["%ft0% of %ft2%%ft1%"] }, new() { text = ["old"] }] };
        Assert.Equal("All the Foxes of old.", faction.ReplaceFactionTexts("All %ft1%."));
        // The same text may occur twice, and a number beyond the list is replaced by nothing.
        Assert.Equal("Beware the Foxes, the Foxes!", faction.ReplaceFactionTexts("Beware %ft0%, %ft0%!%ft5%"));
        Assert.Equal("Beware !", FactionSetting.ReplaceFactionTextsEmpty("Beware %ft0%!"));
    }

    [Fact]
    public void TwoFactionsStartWithTheSameSympathyForEachOther()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        var table = Tarv.FactionSympathy;
        // The values above the diagonal win and are mirrored below it, so the 70 replaces the 1.
        // The diagonal becomes 0, and -3000 is limited to -1000.
        table.data = [new(5, 70, -3000), new(1, 1, 20), new(1, 1, 1)];
        table.CheckMatrix();
        Assert.Equal([0, 70, -1000, 70, 0, 20, -1000, 20, 0], table.data.SelectMany(static row => row.sympathy));
    }
}
