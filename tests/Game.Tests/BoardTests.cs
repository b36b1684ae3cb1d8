using System;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>Tests the fights on the practice yard's board, which the player controls with keyboard, gamepad and mouse.</summary>
public class BoardTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ThePlayerTakesAPlaceWalksAndThrowsFireWhileThePupilsApproach(bool byPad)
    {
        using var yard = new Played("Yard");
        var hero = Enter(yard, byPad);
        var pupil = Pupils()[0];
        Assert.Equal(((7, 3), (1, 2)), (CellOf(hero), CellOf(pupil)));

        // The turn begins with the move: two cells up and one to the left.
        Choose(yard, byPad, Key.Up, Key.Up, Key.Left);
        yard.Pass(3);
        Assert.Equal((5, 2), CellOf(hero));

        // The hero has used up his steps, so the menu's first entry is now the throw of fire. The throw reaches three
        // cells, and also hits the cells beside its target.
        Choose(yard, byPad);
        Choose(yard, byPad, Key.Up, Key.Up, Key.Up);
        yard.Pass(1.8f);
        Assert.Equal(24, HealthOf(pupil));

        yard.Pass(10);
        Assert.Equal(((4, 2), true), (CellOf(pupil), HealthOf(hero) < 100));
        AssertNoWarnings();
    }

    /// <summary>
    /// If the camera were still high above the board, the player could hardly see the throw, which takes only a tenth of a second.
    /// </summary>
    [Fact]
    public void ThePlayersAttackWaitsUntilTheCameraIsNear()
    {
        using var yard = new Played("Yard");
        var hero = Enter(yard);
        Choose(yard, byPad: false, Key.Up, Key.Up, Key.Left);
        yard.Pass(3);
        Choose(yard);
        foreach (var key in new[] { Key.Up, Key.Up, Key.Up, Key.Return })
        {
            yard.Press(key);
            yard.Pass(key == Key.Return ? 0 : 0.3f);
        }
        var body = hero.SpawnedObject!;
        for (var frame = 0; !body.Get<StateAnimator>()!.IsInState("Throws"); frame++)
        {
            Assert.True(frame < 300, "He doesn't throw.");
            World.Current.Step(1 / 60f);
        }
        Assert.InRange(Vector3.Distance(Camera.Main!.Transform.Position, body.Transform.Position), 0, 7);
    }

    [Fact]
    public void TheSpearmanReachesAPlayerTwoCellsAwayAndReturnsToHisCell()
    {
        using var yard = new Played("Yard");
        var hero = Enter(yard);
        var (lancer, others) = (Pupils()[1], new[] { Pupils()[0], Pupils()[2] });
        Array.ForEach(others, static pupil => pupil.Death());
        Choose(yard, byPad: false, Key.Up, Key.Up, Key.Up);
        yard.Pass(3);
        // Ends the turn without an action.
        Choose(yard, byPad: false, Key.Up, Key.Up);
        for (var frame = 0; HealthOf(hero) == 100; frame++)
        {
            Assert.True(frame < 900, "The spearman doesn't strike.");
            World.Current.Step(1 / 60f);
        }
        Assert.Equal(2, Math.Abs(CellOf(hero).Row - CellOf(lancer).Row) + Math.Abs(CellOf(hero).Column - CellOf(lancer).Column));
        var gap = float.PositiveInfinity;
        for (var frame = 0; frame < 3; frame++)
        {
            gap = MathF.Min(gap, Blade.Of(lancer.SpawnedObject!)!.Value.Distance(Blade.TrunkOf(hero.SpawnedObject!)!.Value));
            World.Current.Step(1 / 60f);
        }
        Assert.InRange(gap, 0, 0.25f);

        yard.Pass(3);
        Assert.Equal(0, Vector3.Distance(lancer.SpawnedObject!.Transform.Position, lancer.GridCell!.Transform.Position), 0.05f);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    [InlineData(1150, 1000)]
    [InlineData(750, 1000)]
    public void TheNearestRowFitsIntoTheWindow(int width, int height)
    {
        using var yard = new Played("Yard");
        World.Current.Resize(width, height);
        Approach(yard, Tarv.Game.ActiveGroup.Leader!);
        Assert.InRange(EdgeAt(0, -0.75f), 0, width);
        Assert.InRange(EdgeAt(7, 0.75f), 0, width);

        static float EdgeAt(int column, float side) => Camera.Main!.WorldToScreen(Tarv.Battle.Grid!.GetCell(7, column)!.Transform.Position + side * Vector3.UnitX).X;
    }

    [Fact]
    public void DamagePreviewsOfNeighboursDoNotOverlap()
    {
        using var yard = new Played("Yard");
        yard.Pass(1);
        for (var i = 0; i < 3; i++)
        {
            var box = Tarv.GUI.CreateInfoBox("-24", "", (int)GUIBoxID.BattleTarget, time: 9);
            box.AtObject = Tarv.Game.GetPlayer();
            box.InitIn();
        }
        yard.Pass(0.5f);
        var areas = Tarv.GUI.GetBoxes((int)GUILayerID.HUD).Where(static box => box.settings.name == "Battle target").Select(static box => box.windowRect).ToArray();
        Assert.Equal(3, areas.Length);
        Assert.DoesNotContain(areas, area => areas.Any(other => other != area && other.Overlaps(area)));
        Assert.Equal(3, areas.Distinct().Count());
    }

    [Fact]
    public void ClicksPlaceAndMoveThePlayer()
    {
        using var yard = new Played("Yard");
        var hero = Enter(yard, place: () => Click(yard, 7, 4));
        Assert.Equal((7, 4), CellOf(hero));
        // A click on the player's own figure ends the choice of a cell without a move. The menu then offers the move again.
        Click(yard, 7, 4, height: 1.5f);
        Assert.Equal(GridSelectionType.None, Tarv.BattleSystem.gridSettings.SelectionType);
        Choose(yard, byPad: false, Key.Up, Key.Up, Key.Up, Key.Up, Key.Up);
        // A straw target stands on this cell, so the player can't go there.
        Click(yard, 5, 6);
        Assert.Equal(GridSelectionType.Move, Tarv.BattleSystem.gridSettings.SelectionType);
        Click(yard, 5, 5);
        yard.Pass(3);
        Assert.Equal((5, 5), CellOf(hero));
        AssertNoWarnings();
    }

    [Fact]
    public void AChosenAttackCanStillBeTakenBack()
    {
        using var yard = new Played("Yard");
        var hero = Enter(yard);
        // Two turns pass until a pupil stands beside the player.
        for (var turn = 0; turn < 2; turn++)
        {
            Stay(yard);
            Choose(yard, byPad: false, Key.Up, Key.Up);
            yard.Pass(14);
        }
        Stay(yard);
        Choose(yard, byPad: false, Key.Down);
        // The first call takes the attack back. The second moves up from the menu's second entry, past the
        // top, to the last entry, which leaves the fight.
        Choose(yard, byPad: false, Key.Up);
        Choose(yard, byPad: false, Key.Up, Key.Up);
        AssertOver(yard, hero);
    }

    /// <summary>Otherwise the next pupil on that square would stand inside the fallen one.</summary>
    [Fact]
    public void ADefeatedPupilVanishesFromTheBoardAndTheFightGoesOn()
    {
        using var yard = new Played("Yard");
        var hero = Enter(yard);
        var pupils = Pupils();
        pupils[0].Death();
        yard.Pass(4);
        Assert.Equal((false, true), (pupils[0].SpawnedObject.IsAlive(), Tarv.Battle.IsBattleRunning));
        pupils[1].Death();
        pupils[2].Death();
        Stay(yard);
        Choose(yard, byPad: false, Key.Up, Key.Up);
        AssertOver(yard, hero);
        Assert.Equal(1, Tarv.Statistic.wonBattles);
        AssertNoWarnings();
    }

    [Fact]
    public void TheBoardIsWonLostAndLeftAndFoughtAgain()
    {
        using var yard = new Played("Yard");
        var hero = Enter(yard);
        foreach (var pupil in Pupils())
            pupil.Death();
        Stay(yard);
        // The battle menu's last entry but one ends the turn without an action.
        Choose(yard, byPad: false, Key.Up, Key.Up);
        AssertOver(yard, hero);

        Enter(yard);
        hero.Status[(int)StatusValueID.Health].SetValue(5, checkDeath: true);
        for (var i = 0; i < 4 && Tarv.Battle.IsBattleRunning; i++)
        {
            Stay(yard);
            Choose(yard, byPad: false, Key.Up, Key.Up);
            yard.Pass(8);
        }
        AssertOver(yard, hero);

        Enter(yard);
        Stay(yard);
        Choose(yard, byPad: false, Key.Up);
        AssertOver(yard, hero);
        AssertNoWarnings();
    }

    [Fact]
    public void EscapeLeavesTheBoardEvenBeforeAPlaceIsChosen()
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Approach(yard, hero);
        yard.Press(Key.Escape);
        AssertOver(yard, hero);
        Assert.True(Tarv.Control.CanInteract);
        Approach(yard, hero);
        World.Current.Press("Cancel");
        yard.Pass(0.1f);
        World.Current.Release("Cancel");
        AssertOver(yard, hero);
        Enter(yard);
        AssertNoWarnings();
    }

    private static Combatant Enter(Played yard, bool byPad = false, Action? place = null)
    {
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Approach(yard, hero);
        // The player sees all opponents before choosing a place.
        Assert.Equal(3, Pupils().Where(static pupil => pupil.SpawnedObject.IsAlive() && CellOf(pupil).Row < 2).Select(static pupil => pupil.GetName()).Distinct().Count());
        if (place == null)
            Choose(yard, byPad);
        else
            place();
        yard.Pass(1);
        Assert.Equal(GridSelectionType.Move, Tarv.BattleSystem.gridSettings.SelectionType);
        return hero;
    }

    private static void Approach(Played yard, Combatant hero)
    {
        hero.SpawnedObject!.Transform.Position = new(12, 0, 25.5f);
        yard.Pass(1.5f);
        Assert.Equal(GridSelectionType.Placement, Tarv.BattleSystem.gridSettings.SelectionType);
    }

    /// <summary>Asserts that the fight is over: the player has full health and can walk again, and everybody else has gone.</summary>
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

    private static (int Row, int Column) CellOf(Combatant combatant) => (combatant.GridCell!.row, combatant.GridCell.column);

    private static void Click(Played yard, int row, int column, float height = 0)
    {
        var at = Camera.Main!.WorldToScreen(Tarv.Battle.Grid!.GetCell(row, column)!.Transform.Position + height * Vector3.UnitY);
        World.Current.Move(new(at.X, at.Y));
        yard.Pass(0.1f);
        World.Current.PressMouse(0);
        yard.Pass(0.1f);
        World.Current.ReleaseMouse(0);
        yard.Pass(0.3f);
    }

    /// <summary>
    /// Skips the move by choosing the player's own cell, which is already selected when a turn begins. After that, the menu opens.
    /// </summary>
    private static void Stay(Played yard)
    {
        Choose(yard);
        Assert.Equal(GridSelectionType.None, Tarv.BattleSystem.gridSettings.SelectionType);
        Assert.True(Tarv.Battle.MenuActive);
    }

    /// <param name="keys">The arrow keys to press before confirming. Each is held long enough for the
    /// axes to react, but too briefly to repeat.</param>
    private static void Choose(Played yard, bool byPad = false, params Key[] keys)
    {
        foreach (var key in keys)
        {
            Press(key, byPad, on: true);
            yard.Pass(0.15f);
            Press(key, byPad, on: false);
            yard.Pass(0.25f);
        }
        Press(Key.Return, byPad, on: true);
        yard.Pass(0.05f);
        Press(Key.Return, byPad, on: false);
        yard.Pass(0.35f);
    }

    private static void Press(Key key, bool byPad, bool on)
    {
        if (byPad && key != Key.Return)
            World.Current.Push(key is Key.Up or Key.Down ? "Vertical" : "Horizontal", !on ? 0 : key is Key.Up or Key.Right ? 1 : -1);
        else if (byPad && on)
            World.Current.Press("Submit");
        else if (byPad)
            World.Current.Release("Submit");
        else if (on)
            World.Current.Press(key);
        else
            World.Current.Release(key);
    }
}
