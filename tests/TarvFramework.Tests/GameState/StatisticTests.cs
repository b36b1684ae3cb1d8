/*
 * Checks that the counters of Tarv.Statistic survive saving and loading. Both tests clear the
 * counters and pass the data object from SaveGame straight to LoadGame, so no save file is
 * involved.
 */
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class StatisticTests
{
    [Fact]
    public void CountsAreShownInTextsAndSurviveASavedGame()
    {
        using var world = World.Create();
        new ProjectBuilder()
            .With<GameSettings>(settings => settings.statistic.logSingleEnemies = settings.statistic.logKilledEnemies = settings.statistic.logCustom = true)
            .With<CombatantsSettings>(section => section.data = [new("A"), new("B"), new("C")])
            .Start(world);
        Tarv.Statistic.Clear();
        for (var i = 0; i < 7; i++)
            Tarv.Statistic.EnemyKilled(2);
        Tarv.Statistic.CustomChanged(4, 2);
        var saved = Tarv.Statistic.SaveGame();
        Tarv.Statistic.Clear();
        // Zeros here prove that the numbers below come from the loaded data.
        Assert.Equal("0 0", TextHelper.ReplaceSpecials("#*killed.total #*custom4#"));
        Tarv.Statistic.LoadGame(saved);
        // Enemy 2 was counted seven times, and "02" is read as the same index. Index 9 lies beyond
        // the three combatants and gives 0. The last code lacks its closing # and stays as it is.
        Assert.Equal("7 7 7 0 2 #*killed.enemy2", TextHelper.ReplaceSpecials("#*killed.total #*killed.enemy2# #*killed.enemy02# #*killed.enemy9# #*custom4# #*killed.enemy2"));
    }

    /// <summary>
    /// The project has three kinds of enemies. An older saved game may contain the counts of none, the first two or all of them.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(2, 1)]
    [InlineData(3, 6)]
    public void NewEnemiesAreCountedAfterLoadingAnOlderGame(int known, int expected)
    {
        using var world = World.Create();
        new ProjectBuilder()
            .With<GameSettings>(settings => settings.statistic.logSingleEnemies = true)
            .With<CombatantsSettings>(section => section.data = [new("A"), new("B"), new("C")])
            .Start(world);
        Tarv.Statistic.Clear();
        var saved = Tarv.Statistic.SaveGame();
        // Keeps the first known counts. With 2, the array is 5, 5 and has nothing for index 2, so
        // one kill gives 1; with 3, it gives 5 + 1 = 6.
        saved.Set("singleEnemies", new[] { 5, 5, 5 }[..known]);
        Tarv.Statistic.LoadGame(saved);
        Tarv.Statistic.EnemyKilled(2);
        Assert.Equal(expected, Tarv.Statistic.Get(StatisticType.SingleKilled, 2));
    }
}
