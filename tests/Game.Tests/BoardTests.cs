using System.Linq;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>The board of the practice yard, fought by keys.</summary>
public class BoardTests
{
    [Fact]
    public void OneIsPlacedWalksThrowsFireAndSeesThePupilsComeNear()
    {
        using var yard = new Played("Yard");
        var hero = Enter(yard);
        var pupil = Pupils()[0];
        Assert.Equal((7, 3, 1, 2), (hero.GridCell!.row, hero.GridCell.column, pupil.GridCell!.row, pupil.GridCell.column));

        // The first command: two cells up and one to the left.
        Choose(yard);
        Choose(yard, Key.Up, Key.Up, Key.Left);
        yard.Pass(3);
        Assert.Equal((5, 2), (hero.GridCell!.row, hero.GridCell.column));

        // The second one reaches three cells, and one more on each side.
        Choose(yard, Key.Down);
        Choose(yard, Key.Up, Key.Up, Key.Up);
        yard.Pass(1);
        Assert.Equal(28, HealthOf(pupil));

        yard.Pass(10);
        Assert.Equal((4, 2, true), (pupil.GridCell!.row, pupil.GridCell.column, HealthOf(hero) < 100));
        AssertNoWarnings();
    }

    [Fact]
    public void TheBoardIsWonLostAndLeftAndFoughtAgain()
    {
        using var yard = new Played("Yard");
        var hero = Enter(yard);
        foreach (var pupil in Pupils())
            pupil.Death();
        // The last command but one waits.
        Choose(yard, Key.Up, Key.Up);
        AssertOver(yard, hero);

        Enter(yard);
        hero.Status[(int)StatusValueID.Health].SetValue(5, false, true, false, false, false, false);
        for (var i = 0; i < 4 && Tarv.Battle.IsBattleRunning; i++)
        {
            Choose(yard, Key.Up, Key.Up);
            yard.Pass(8);
        }
        AssertOver(yard, hero);

        Enter(yard);
        Choose(yard, Key.Up);
        AssertOver(yard, hero);
        AssertNoWarnings();
    }

    private static Combatant Enter(Played yard)
    {
        var hero = Tarv.Game.ActiveGroup.Leader!;
        hero.SpawnedObject!.Transform.Position = new(12, 0, 25.5f);
        yard.Pass(1.5f);
        Assert.Equal(GridSelectionType.Placement, Tarv.BattleSystem.gridSettings.SelectionType);
        Choose(yard);
        yard.Pass(1);
        Assert.True(Tarv.Battle.MenuActive);
        return hero;
    }

    /// <summary>He is whole again and walks as before, and everybody else has gone.</summary>
    private static void AssertOver(Played yard, Combatant hero)
    {
        yard.Pass(8);
        Assert.Equal((null, 100, false), (Tarv.Battle.System, HealthOf(hero), hero.Dead));
        Assert.Equal([hero], Tarv.Game.Combatants.GetAll());
        hero.SpawnedObject!.Transform.Position = new(0, 0, 3);
        yard.Pass(0.2f);
    }

    private static void AssertNoWarnings() => Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);

    private static int HealthOf(Combatant combatant) => combatant.Status[(int)StatusValueID.Health].GetValue();

    private static Combatant[] Pupils() => [.. Tarv.Game.Combatants.GetAll().Where(static combatant => combatant.IsEnemy(Tarv.Game.ActiveGroup.Leader))];

    /// <param name="ways">Pressed long enough for the axes, and briefly enough to go on by one each time.</param>
    private static void Choose(Played yard, params Key[] ways)
    {
        foreach (var key in ways)
        {
            World.Current.Press(key);
            yard.Pass(0.1f);
            World.Current.Release(key);
            yard.Pass(0.25f);
        }
        yard.Press(Key.Return);
        yard.Pass(0.3f);
    }
}
