using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using Halden.Desktop;
using TarvFramework.Events.Steps;
using TarvFramework.Tests.Menus;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Plays the fight for the gate with mouse and keys.</summary>
public class GateTests
{
    [Fact]
    public void TheGateIsLostByWaitingAndWonByFighting() => GameWindow.Start("Gate", world =>
    {
        Assert.Equal("The robbers keep the gate. Try again?: [Yes] No", Fight(static _ => { }));
        world.Tap(Key.Return);
        Assert.Equal("The gate is ours again, and tonight the village will sleep. Fight once more?: [Yes] No", Fight(Act));
        Choose("No");
        Assert.True(world.HasQuit);
        Assert.DoesNotContain(EngineLog.Lines, static line => line.Level != LogLevel.Message);
    });

    /// <summary>What makers try first who want to turn the example into a longer game.</summary>
    [Fact]
    public void AVictoryCanLeadToAnotherPlace() => GameWindow.Start("Gate", static world =>
    {
        world.Find<BattleComponent>()!.victoryEventAsset = new BattleEndEvent().WithSteps(new LoadSceneStep { target = [new("Village", -1)] });
        while (Tarv.BattleSystem.gridSettings.SelectionType != GridSelectionType.Move)
            world.Tap(Key.Return);
        Tarv.Battle.EndBattle(BattleOutcome.Victory);
        world.Pass(5);
        Assert.Equal("Village", Scenes.Active.Name);
        Assert.False(Tarv.Control.InBattle);
    });

    /// <summary>Plays until the fight is over, and returns what the game then asks.</summary>
    /// <param name="act">What a friend does before his turn ends: it walks and uses abilities.</param>
    private static string Fight(Action<Combatant> act)
    {
        for (var turn = 0; turn < 1000 && !PlayedMenu.Shown.Contains("Yes"); turn++)
        {
            if (Tarv.BattleSystem.gridSettings is { SelectionType: GridSelectionType.Move, SelectingCombatant: { } friend })
            {
                act(friend);
                // A click on the friend's own square ends the choice of a square.
                if (Tarv.BattleSystem.gridSettings.SelectionType == GridSelectionType.Move)
                    Click(friend.GridCell!);
                if (PlayedMenu.Shown.Contains("Wait"))
                    Choose("Wait");
            }
            else if (PlayedMenu.Shown is not "-")
                World.Current.Tap(Key.Return);
            World.Current.Pass(0.2f, frame: 0.05f);
        }
        return PlayedMenu.Shown;
    }

    /// <summary>Walks to a square from which the friend reaches an enemy, preferably a weak one, and strikes or burns him.</summary>
    private static void Act(Combatant friend)
    {
        var (skill, reach) = friend.GetName() switch { "Sen" => ("Cut", 1), "Aki" => ("Thrust", 2), _ => ("Fire pot", 3) };
        Click(Reachable(friend.GridCell!).MaxBy(square => Rate(square, reach))!);
        World.Current.Pass(2, frame: 0.05f);
        if (!PlayedMenu.Shown.Contains(skill) || PlayedMenu.Shown.Contains($"{skill}!") || PlayedMenu.Shown.Contains($"{skill}]!"))
            return;
        var aim = skill == "Fire pot" ? Near(friend.GridCell!, reach).MaxBy(Burnt)! : Enemies.Where(enemy => Distance(enemy.GridCell!, friend.GridCell!) <= reach).MinBy(HealthOf)?.GridCell;
        if (aim == null || skill == "Fire pot" && Burnt(aim) <= 0)
            return;
        Choose(skill);
        Click(aim);
        World.Current.Pass(2, frame: 0.05f);
    }

    private static float Rate(BattleGridCellComponent square, int reach)
    {
        var near = Enemies.Where(enemy => Distance(enemy.GridCell!, square) <= reach).ToArray();
        return (near.Length == 0 ? 0 : 100 - near.Min(HealthOf)) - Enemies.Sum(enemy => Distance(enemy.GridCell!, square) switch { 1 => 6, <= 5 => 1, _ => 0 });
    }

    /// <summary>Returns how many more enemies than friends would burn. Enemies who would fall count three times.</summary>
    private static int Burnt(BattleGridCellComponent middle) => Tarv.Game.Combatants.GetAll().Where(one => !one.Dead && Distance(one.GridCell!, middle) <= 1)
        .Sum(static one => one.Group == Tarv.Game.ActiveGroup ? -1 : HealthOf(one) <= 12 ? 3 : 1);

    private static IEnumerable<Combatant> Enemies => Tarv.Game.Combatants.GetAll().Where(static one => !one.Dead && one.Group != Tarv.Game.ActiveGroup);

    private static int HealthOf(Combatant combatant) => combatant.Status[1].GetValue();

    private static int Distance(BattleGridCellComponent one, BattleGridCellComponent other) => Math.Abs(one.row - other.row) + Math.Abs(one.column - other.column);

    private static IEnumerable<BattleGridCellComponent> Near(BattleGridCellComponent middle, int distance) =>
        Tarv.Battle.Grid!.cellRow.SelectMany(static row => row.cell).Where(square => Distance(square!, middle) is > 0 and var way && way <= distance)!;

    private static HashSet<BattleGridCellComponent> Reachable(BattleGridCellComponent start)
    {
        HashSet<BattleGridCellComponent> reached = [start];
        for (var step = 0; step < 4; step++)
            reached.UnionWith([.. reached.SelectMany(static square => Near(square, 1)).Where(static square => !square.IsBlocked && square.IsEmpty)]);
        return reached;
    }

    private static void Choose(string button)
    {
        while (!PlayedMenu.Shown.Contains($"[{button}]"))
            World.Current.Tap(Key.Down);
        World.Current.Tap(Key.Return);
    }

    /// <summary>Clicks on a square, beside its middle if somebody stands in front of that.</summary>
    private static void Click(BattleGridCellComponent square)
    {
        foreach (var beside in new[] { 0, 0.6f, -0.6f })
        {
            var at = Camera.Main!.WorldToScreen(square.Transform.Position + beside * Vector3.UnitX);
            World.Current.Move(new(at.X, at.Y));
            World.Current.Pass(0.1f);
            if (Tarv.BattleSystem.gridSettings.SelectedCell == square)
                break;
        }
        World.Current.PressMouse(0);
        World.Current.Pass(0.1f);
        World.Current.ReleaseMouse(0);
        World.Current.Pass(0.3f);
    }
}
