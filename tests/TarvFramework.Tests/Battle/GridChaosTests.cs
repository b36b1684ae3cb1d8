/*
 * Plays whole battles on a 5 by 5 grid with random rules, highlights, keys and interruptions. One
 * seeded Random supplies the battle type, then the rules, the marks, the keys and the
 * disturbances, so an added or removed draw changes everything after it for the same seed.
 * DrawRules works on the settings while the field is set up, and DrawMarks follows because its
 * mark must belong to the field's world. The test then steps the battle frame by frame, ends it if
 * it is still running, and checks that menus, grid, camera and cells are back at rest.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.UI;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>
/// Presses random keys in a battle on a grid. The player must never be stuck in a menu, and nothing may stay
/// blocked or highlighted afterwards.
/// </summary>
public class GridChaosTests
{
    /// <summary>The seed of the first random battle. To repeat a battle that failed, set this to its seed.</summary>
    private const int First = 100;

    /// <summary>The number of random battles, each with its own seed. Raise it to test more of them.</summary>
    private const int Count = 30;

    /// <summary>
    /// Return is listed twice, so it comes up in two of seven draws and the menus move on more
    /// often.
    /// </summary>
    private static readonly Key[] Keys = [Key.Return, Key.Return, Key.RightControl, Key.Up, Key.Down, Key.Left, Key.Right];

    /// <summary>
    /// Gives the seeds 100 to 129, each as a test case of its own.
    /// </summary>
    public static TheoryData<int> Seeds() => [.. Enumerable.Range(First, Count)];

    private static BattleGridSettings Grid => Tarv.BattleSystem.gridSettings;

    [Theory, MemberData(nameof(Seeds))]
    public void NoChoiceGetsStuckOrLeavesAnythingBehind(int seed)
    {
        var random = new Random(seed);
        using var field = new GridField(system => DrawRules(random, system), 5, 5, (BattleSystemType)random.Next(4), fighter => fighter.aiStartBlocked = false);
        DrawMarks(random, field.Fight.World.Add("Mark"));
        var friend = ArenaFight.Make(ArenaFight.Hero, field.Fight.Player.Group);
        // Ability 1 is the bomb that DrawRules puts at index 1, so the friend can aim at a cell as
        // well as at a combatant.
        friend.Abilities.Learn(1, 1);
        // The cells are given out one after another, because each fighter must already occupy its
        // cell before the next one looks for a free one.
        foreach (var fighter in field.Fight.Begin(2).Append(friend).Append(field.Fight.Player))
            fighter.GridCell = field.Grid.GetNearestFreeCell(fighter);
        var unanswered = 0;
        // At 0.04 seconds a frame, 900 frames are at most 36 seconds of battle.
        for (var frame = 0; Tarv.Battle.IsBattleRunning && frame < 900; frame++)
        {
            // A key is drawn in every frame but pressed only in every third, so the others give
            // the menus time to react.
            var key = Keys[random.Next(Keys.Length)];
            if (frame % 3 == 0)
                field.Fight.World.Press(key);
            field.Fight.World.Step(0.04f);
            field.Fight.World.Release(key);
            if (random.Next(50) == 0)
                Disturb(random, field);
            // Counts frames in a row, and one answerable frame resets it. A menu may therefore be
            // briefly without a box while it changes, but 20 frames, or 0.8 seconds, fail the
            // test.
            unanswered = IsUnanswerable ? unanswered + 1 : 0;
            Assert.True(unanswered < 20, "A menu is open of which nothing can be answered.");
        }
        // A battle that outlasts the frame limit is won here, so the checks below apply to every
        // seed.
        if (Tarv.Battle.IsBattleRunning)
            Tarv.Battle.BattleVictory();
        // Two seconds let boxes and events that are still closing come to an end.
        field.Fight.World.Pass(2, frame: 0.04f);
        Assert.Empty(EngineLog.Lines);
        Assert.Equal((null, GridSelectionType.None, null, false), (Tarv.Battle.System, Grid.SelectionType, Tarv.Control.CameraControlTarget, Tarv.GUI.FocusBlocked));
        List<BattleGridCellComponent> cells = [];
        field.Grid.GetCells(cells, null);
        Assert.All(cells, static cell => Assert.True(cell.IsEmpty && cell.HighlightTemplateInstance == null));
    }

    /// <summary>
    /// The menu is open but shows no box and is not in a special tick, and no choice on the grid
    /// takes its place. An examination that is always active does not count as such a choice, since
    /// it does not answer the menu.
    /// </summary>
    private static bool IsUnanswerable => Tarv.Battle.GetMenuUser()?.BattleMenu is { IsOpen: true, Box: null, IsSpecialTick: false }
        && (Grid.SelectionType == GridSelectionType.None || Grid.examine.IsAlwaysActiveOn);

    private static void DrawRules(Random random, BattleSystemSettings system)
    {
        var grid = system.gridSettings;
        // Any public bool of these parts may become true, so the objects assigned below, such as
        // the accept questions, must be there in every battle.
        foreach (var part in new object[] { grid.moveCommand, grid.orientationSelection, grid.targetCellSelection, grid.examine, system.activeTime })
            Shuffle(random, part);
        foreach (var battle in new BaseBattle[] { system.turnBased, system.activeTime, system.realTime, system.phase })
            battle.gridTurnEndOrientation = random.Next(2) == 0;
        (system.activeTime.initialValueTime, system.phase.combatantChoice.useCombatantChoice) = (50, false);
        (grid.moveCommand.acceptQuestion, grid.orientationSelection.acceptQuestion, grid.targetCellSelection.acceptQuestion) = (new(), new(), new());
        // The timeout of 0.1 is shorter than the 0.12 seconds between two key presses.
        grid.cellSelection = new() { useInputSelection = true, horizontalAxisID = 1, verticalAxisID = 2, cursorTimeout = 0.1f };
        (grid.examine.cellInfo, grid.examine.combatantInfoDisplay) = ([new()], [new()]);

        var near = new UseRangeSettings { rangeDefault = new() { type = BattleRangeType.Template, templateID = 2 } };
        var bomb = new Ability("Bomb");
        // The bomb has no combatant as its target and asks for a cell instead, which leads to the
        // choice of a target cell.
        bomb.level[0].active = new() { targetSettings = new() { targetRange = TargetRange.None, noneSelectGridCell = true, ownUseRange = true, useRange = near } };
        Tarv.Abilities.data = [Tarv.Abilities.Get(0), bomb];
        // Must follow the new list, so that the bomb gets the ID 1 by which it is learned and
        // used.
        Tarv.Abilities.SetRealIDs();
        var targeting = Tarv.Abilities.Get(0).level[0].active!.targetSettings;
        (targeting.ownUseRange, targeting.useRange) = (true, near);
        Tarv.BattleMenus.Get(0).item =
        [
            new() { settings = new AttackBattleMenuItem() }, new() { type = BMItemType.Ability, settings = new AbilityBattleMenuItem() },
            new() { type = BMItemType.GridMove, settings = new GridMoveBattleMenuItem() },
            new() { type = BMItemType.GridOrientation, settings = new GridOrientationBattleMenuItem() },
            new() { type = BMItemType.GridExamine, settings = new GridExamineBattleMenuItem() }, new() { type = BMItemType.End, settings = new EndBattleMenuItem() },
        ];
    }

    /// <summary>
    /// Goes through the fields by reflection, so a bool that is added later is drawn as well. That
    /// also shifts the later draws of each seed.
    /// </summary>
    private static void Shuffle(Random random, object settings)
    {
        foreach (var field in settings.GetType().GetFields())
            if (field.FieldType == typeof(bool))
                field.SetValue(settings, random.Next(2) == 0);
    }

    /// <summary>
    /// Gives each highlight a visible template and switches about half of them on, so one that is
    /// left behind shows up in the last check of the test.
    /// </summary>
    private static void DrawMarks(Random random, WorldObject mark)
    {
        foreach (var field in typeof(BattleGridHighlightSettings).GetFields())
            if (field.GetValue(Tarv.BattleSystem.gridHighlights) is GridHighlight highlight)
                (highlight.enable, highlight.ownHighlight, highlight.highlight) =
                    (random.Next(2) == 0, true, new() { useTemplate = true, template = new() { template = mark } });
    }

    /// <summary>
    /// Does to a random fighter, dead ones included, what a battle's events might do in the middle
    /// of a choice. With fewer than three fighters it does nothing.
    /// </summary>
    private static void Disturb(Random random, GridField field)
    {
        var fighters = Tarv.Game.Combatants.Get(addPlayerGroup: true, isDead: Consider.Ignore, inBattle: Consider.Yes);
        if (fighters.Count < 3)
            return;
        var (victim, cell) = (fighters[random.Next(fighters.Count)], field[random.Next(5), random.Next(5)]);
        // There is no default: if a guard fails, as when 1 is drawn for the player, nothing
        // happens in this frame.
        switch (random.Next(11))
        {
            case 0: PacedFight.SetHealth(victim, 0); break;
            case 1 when victim != field.Fight.Player: Tarv.Battle.RemoveCombatant(victim, died: false); break;
            case 2: victim.Status.ChangeStopMovement(victim.Status.StopMovement ? -1 : 1); break;
            case 3: victim.SetMoveCell(cell); break;
            // The type may change under a fighter or under a cell that is just being chosen.
            case 4: cell.cellTypeID = random.Next(5); break;
            case 5: victim.Battle.EndTurnCommand(isSilent: false); break;
            case 6: victim.Battle.ChooseGridOrientation(static () => { }, canCancel: false); break;
            case 7: new GridMoveShortcut(new()).Use(victim, [victim], useAction: true); break;
            case 8: new GridOrientationShortcut(useCenter: false).Use(victim, [victim], useAction: true); break;
            case 9 when victim.Abilities.GetUseable(1) is { } bomb: victim.BattleMenu?.StartTargetSelection(bomb); break;
            case 10: victim.BattleMenu?.StopTargetSelection(); break;
        }
    }
}
