/*
 * Runs event steps that move, place, turn or check combatants on a grid, and compares the cells,
 * rotations and stored objects that result. A test puts combatants on a GridField, fills the
 * global list "selected" through Select, and passes an action and some steps to Run, which starts
 * them as a battle event; the steps read that list through Selected, so Select has to come first.
 * The numbers in next and nextFail are positions in the list of steps, and an exit without a
 * number ends the event. Two tests instead give their steps to the arena's start event and let the
 * beginning battle run them.
 */
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class GridStepTests
{
    [Fact]
    public void AMovePassesThroughEachCellOfItsPath()
    {
        using var field = new GridField();
        var enemy = field.AddEnemy(1, 1);
        var walker = field.Put(field.Fight.Player, 0, 0);
        var action = Move(walker, field[0, 3]);
        var walked = new List<WorldObject>();
        // Steps 0 to 2 form a loop: take the next cell off the path, note it, and check what is
        // left. HasGridPathLeftStep succeeds when the rest equals 0, so its fail exit leads back
        // to step 0. The path is ended twice, and the second time must change nothing.
        Run(action,
            new StoreGridPathStep { removeFromPath = true, foundObject = new() { objectKey = new("next"), changeType = ListChangeType.Set }, next = 1 },
            new CallbackStep(run => walked.AddRange(run.GetFoundObjects("next"))) { next = 2 },
            new HasGridPathLeftStep { checkValue = new(0), nextFail = 0, next = 3 },
            new ConsumeGridPathCostStep { next = 4 },
            new EndGridPathsStep { next = 5 },
            new EndGridPathsStep());
        Assert.Equal("01 02 03", GridField.Write(BattleGridHelper.GetCells(walked)));
        // The move range is 5 and the path costs 3, so 2 are left.
        Assert.Equal((field[0, 3], 2), (walker.GridCell, walker.Battle.GridMoveRange));

        // A new path replaces the first one. An enemy stands on the last cell of the new path, so the walker stops one cell earlier.
        Select(field[1, 3], field[1, 2], field[1, 1]);
        // Removing the path also has to release its goal: 12, where the walker would have stopped,
        // is neither marked nor occupied.
        Run(action, new SetGridPathsStep { usedObject = Selected, next = 1 }, new RemoveGridPathStep { next = 2 }, new CheckGridPathStartStep { next = 3 });
        Assert.Equal((null, true), (field[1, 2].MarkedForCombatant, field[1, 2].IsEmpty));
        Run(action, new SetGridPathsStep { usedObject = Selected, next = 1 }, new EndGridPathsStep());
        Assert.Equal((field[1, 2], field[1, 1]), (walker.GridCell, enemy.GridCell));
    }

    /// <summary>
    /// The watcher on 11 is 2 cells from 00 and 02, 3 from 03, 4 from 04 and 05 - 1 = 4 from 05.
    /// Walking from 00 to 02 never leaves his range, and going on to 04 does. From 04 to 01 the
    /// walker enters it, but from 06 to 05 he stays outside.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 4, "In Range")]
    [InlineData(false, 0, 2, "Out Of Range")]
    [InlineData(true, 4, 1, "In Range")]
    [InlineData(true, 6, 5, "Out Of Range")]
    public void LeavingOrEnteringARangeIsNoticed(bool enters, int from, int to, string exit)
    {
        using var field = new GridField(system => system.gridSettings.moveCommand.moveOverEnemies = true);
        Tarv.Battle.Grid = field.Grid;
        var walker = field.Put(field.Fight.Player, 0, from);
        var watcher = field.AddEnemy(1, 1);
        // The step finds the watcher through his world object, so he gets one here if he has none
        // yet.
        Select(watcher.SpawnedObject.Alive() ?? watcher.Spawn(field[1, 1].Transform.Position)!);
        var step = new GridMoveOutOfRangeStep
        {
            checkMoveInRange = enters, useRangeCheck = new() { type = UseRangeOriginType.BattleRangeTemplate, templateID = 2 }, userObject = Selected,
            storeUsers = true, foundObject = new() { objectKey = new("noticed") }, next = 1, nextFail = 2,
        };
        var taken = "";
        // The two callbacks are the targets of next and nextFail. Each notes the name of the exit
        // that led to it, and the watcher may be stored only for the first.
        var shown = Run(Move(walker, field[0, to]), step, new CallbackStep(_ => taken = step.GetNextName(0)), new CallbackStep(_ => taken = step.GetNextName(1)));
        Assert.Equal((exit, exit == "In Range" ? 1 : 0), (taken, shown.GetFoundObjects("noticed").Count));
    }

    [Fact]
    public void AStartEventCanPlaceABattleOnAGrid()
    {
        using var field = new GridField();
        foreach (var (cell, type, rotation) in new[] { (field[6, 2], GridDeploymentType.Player, 0), (field[0, 4], GridDeploymentType.Enemy, 180) })
        {
            cell.ownDeployment = true;
            cell.deployment = new() { type = type };
            cell.setSpawnRotation = true;
            cell.spawnRotation = rotation;
        }
        // Showing the grid creates an instance of the cell type's template. Without one, the last
        // check would find nothing on 33.
        Tarv.BattleGridCellTypes.Get(GridField.Free).template.template = field.Fight.World.Add("Tile");
        Select(field.Grid.WorldObject);
        var fight = field.Fight;
        // The arena itself brings no grid, so the battle can get it only from SetBattleGridStep,
        // which has to come before the steps that show it and place combatants on it.
        fight.Arena.gridUseType = GridUseBattleType.NoGrid;
        (fight.Arena.useDefaultStart, fight.Arena.startEventAsset) = (false, new());
        // The asset takes the event as a data file and not as an object, so the settings of the
        // steps also have to survive being written.
        fight.Arena.startEventAsset.SetData(new BattleStartEvent().With(
            new SetBattleGridStep { gridUseType = GridUseBattleType.DefinedGrid, usedObject = Selected }, new ShowBattleGridStep(),
            new SpawnCombatantsStep(), new PlaceOnGridStep { useDeploymentCells = true }).GetData().GetDataFile("event", false));
        var enemy = fight.Begin()[0];
        Assert.Equal((field[6, 2], field[0, 4]), (fight.Player.GridCell, enemy.GridCell));
        Assert.Equal((field[6, 2].Transform.Position, 180), (fight.Player.SpawnedObject!.Transform.Position, enemy.SpawnedObject!.Transform.EulerAngles.Y));
        Assert.True(field[3, 3].TemplateInstance.IsAlive());
    }

    /// <summary>The hero has two friends. Without any cells for them, they may begin anywhere.</summary>
    [Theory]
    [InlineData(0, false), InlineData(2, true), InlineData(3, false)]
    public void TooFewDeploymentCellsAreLogged(int cells, bool isLogged)
    {
        using var field = new GridField();
        // Three fighters need three cells: 2 are too few and are logged, 3 are enough, and 0 means
        // that no cells were set aside.
        for (var column = 0; column < cells; column++)
            (field[6, column].ownDeployment, field[6, column].deployment) = (true, new() { type = GridDeploymentType.Player });
        var fight = field.Fight;
        for (var i = 0; i < 2; i++)
            ArenaFight.Make(ArenaFight.Enemy, fight.Player.Group);
        (fight.Arena.gridUseType, fight.Arena.gridObject) = (GridUseBattleType.DefinedGrid, field.Grid);
        (fight.Arena.useDefaultStart, fight.Arena.startEventAsset) = (false, new());
        // The arena already has the grid, so this event needs no step that sets it.
        fight.Arena.startEventAsset.SetData(new BattleStartEvent().With(
            new SpawnCombatantsStep(), new PlaceOnGridStep { useDeploymentCells = true }).GetData().GetDataFile("event", false));
        fight.Begin();
        Assert.Equal(isLogged, EngineLog.Lines.Any(static line => line.Text.Contains("fewer cells with a \"deployment\" than fighters")));
    }

    [Fact]
    public void CombatantsCanBeMovedBetweenCells()
    {
        using var field = new GridField();
        Tarv.Battle.Grid = field.Grid;
        var (player, enemy) = (field.Put(field.Fight.Player, 1, 1), field.AddEnemy(2, 2));
        var who = new EventObjectSetting(0);
        // The enemy already stands on 22, so the player gets the next cell of the list, 33.
        Set(SetCellCombatantType.Combatant, field[2, 2], field[3, 3]);
        Assert.Equal(field[3, 3], player.GridCell);
        // A guest doesn't occupy a cell. The player becomes a guest on both cells, even on the
        // enemy's, and keeps his place on 33.
        Set(SetCellCombatantType.Guest, field[2, 2], field[4, 4]);
        Assert.Equal((true, true), (field[2, 2].IsGuest(player), field[4, 4].IsGuest(player)));
        Set(SetCellCombatantType.Remove, field[2, 2]);
        Assert.False(field[2, 2].IsGuest(player));
        Select(field[3, 3], field[0, 0]);
        // Nothing is stored under "other", so the swap lacks its second cell and must leave the
        // player where he is.
        Run(new GridMoveAction(player, [], 0, 0, null), new SwapGridCellCombatantsStep { cellObject = Selected, cellObject2 = new() { type = StepObjectType.GlobalObjects, objectKey = new("other") } });
        Assert.Equal(field[3, 3], player.GridCell);

        void Set(SetCellCombatantType type, params BattleGridCellComponent[] cells)
        {
            Select(cells);
            Run(new GridMoveAction(player, [], 0, 0, null), new SetGridCellCombatantStep { setType = type, combatantObject = who, cellObject = Selected });
        }
    }

    /// <summary>A body can still lie on the grid, and events can still move it, for example at the end of a move or a push.</summary>
    [Theory]
    [InlineData("fallen"), InlineData("revived"), InlineData("removed"), InlineData("fled")]
    public void AWalkerWhoHasLeftTheBattleTakesNoCell(string reason)
    {
        using var field = new GridField(fighters: static fighter => fighter.deathKeepPrefab = true);
        var walker = field.Put(field.Fight.Begin(2)[0], 3, 3);
        // The path is made while the walker still takes part, so the action holds a valid goal
        // when its steps run after he has left.
        var action = Move(walker, field[3, 4]);
        if (reason == "removed")
            Tarv.Battle.RemoveCombatant(walker, died: false);
        else if (reason == "fled")
            walker.Battle.Escape();
        else
        {
            walker.Death();
            walker.Died();
            // A revived walker is no longer dead, but he has still left the battle, so a check of
            // Dead alone wouldn't be enough.
            walker.Dead = reason == "fallen";
        }
        // The steps need a body to move, and not each way of leaving keeps it.
        if (!walker.HasBody)
            walker.Spawn(field[3, 3].Transform.Position);
        Select(field[3, 4]);
        // Tries one after another the steps that could give him a cell: the end of the old path, a
        // new path and its end, a direct assignment, and a placement.
        Run(action,
            new EndGridPathsStep { next = 1 }, new SetGridPathsStep { usedObject = Selected, next = 2 }, new EndGridPathsStep { next = 3 },
            new SetGridCellCombatantStep { cellObject = Selected, next = 4 }, new PlaceOnGridStep());
        Assert.Equal((null, true), (walker.GridCell, field[3, 4].IsEmpty));
    }

    /// <summary>
    /// 20 is a wall and 11 is free. An empty list fails in both modes, although "all of none" would
    /// be true in plain logic.
    /// </summary>
    [Theory]
    [InlineData(Needed.All, "20", true)]
    [InlineData(Needed.All, "20 11", false)]
    [InlineData(Needed.One, "11 20", true)]
    [InlineData(Needed.All, "", false)]
    [InlineData(Needed.One, "", false)]
    public void ACheckForBlockedCellsNeedsAllOrOneOfThem(Needed needed, string cells, bool passes)
    {
        using var field = new GridField();
        field[2, 0].cellTypeID = GridField.Wall;
        // Splitting an empty text gives one empty part, which has to be dropped before its digits
        // are read.
        Select([.. cells.Split(' ').Where(cell => cell != "").Select(cell => field[cell[0] - '0', cell[1] - '0'])]);
        var passed = false;
        // The fail exit isn't set, so the event ends there and the callback never runs.
        Run(new GridMoveAction(field.Fight.Player, [], 0, 0, null), new IsGridCellBlockedStep { needed = needed, cellObject = Selected, next = 1 }, new CallbackStep(_ => passed = true));
        Assert.Equal(passes, passed);
    }

    [Fact]
    public void CellsAndTheirCombatantsAreStoredTheNearestFirst()
    {
        using var field = new GridField();
        var player = field.Put(field.Fight.Player, 3, 3);
        // The far enemy is made first, so the order of creation can't pass for the order by
        // distance.
        var (far, near) = (field.AddEnemy(3, 5), field.AddEnemy(3, 4));
        foreach (var enemy in new[] { far, near })
            enemy.Spawn(enemy.GridCell!.Transform.Position);
        Assert.Equal("33 23 32 34 43", Store(new() { templateID = 1 }));
        Assert.Equal("33 34 35", Store(new() { templateID = 2, storeCombatants = true }));
        Select(field[5, 3]);
        // A path leaves out the cell on which it starts: from 33 to 53 it is 43 and 53.
        Assert.Equal("43 53", Store(new() { type = StoreGridCellType.Path, pathObject = Selected }));

        string Store(StoreGridCellsStep step)
        {
            (step.usedObject, step.foundObject) = (new(0), new() { objectKey = new("found") });
            var shown = Run(new GridMoveAction(player, [], 0, 0, null), step);
            return GridField.Write(BattleGridHelper.GetCells(shown.GetFoundObjects("found")));
        }
    }

    /// <summary>
    /// At 45 degrees, halfway between two directions, the nearest is the higher one. Left of 0
    /// wraps to 270, and right of 270 wraps to 0. The target on 64 lies mostly downwards from 33,
    /// which is 180.
    /// </summary>
    [Theory]
    [InlineData(GridDirectionRotationType.Nearest, 44, 0)]
    [InlineData(GridDirectionRotationType.Nearest, 45, 90)]
    [InlineData(GridDirectionRotationType.Left, 0, 270)]
    [InlineData(GridDirectionRotationType.Right, 270, 0)]
    [InlineData(GridDirectionRotationType.Target, 10, 180)]
    public void CombatantsTurnToTheGridsDirections(GridDirectionRotationType type, float from, float to)
    {
        using var field = new GridField();
        Tarv.Battle.Grid = field.Grid;
        var player = field.Put(field.Fight.Player, 3, 3);
        var body = player.SpawnedObject!.Transform;
        Select(field[6, 4]);
        foreach (var fade in new[] { true, false })
        {
            body.EulerAngles = new(0, from, 0);
            Run(new GridMoveAction(player, [], 0, 0, null),
                new GridDirectionRotationStep { type = type, targetObject = Selected, fade = fade, time = new(0.3f) });
            // 0.4 seconds is longer than the fade of 0.3, so the turn is complete in both passes.
            field.Fight.World.Pass(0.4f);
            // The difference of the angles is compared, so 360 counts as 0.
            Assert.Equal(0, Maths.DeltaAngle(to, body.EulerAngles.Y), 0.01f);
        }
        Select(field[3, 4], field[5, 3]);
        Run(new GridMoveAction(player, [], 0, 0, null), new GridRotateToTargetStep { targetObject = Selected });
        // 34 lies at 90 degrees and 53 at 180. The body turns fully to 34, the first and nearer
        // target, and not to a middle of both.
        Assert.Equal(90, body.EulerAngles.Y, 0.01f);
    }

    private static EventObjectSetting Selected => new() { type = StepObjectType.GlobalObjects, objectKey = new("selected") };

    private static void Select(params BattleGridCellComponent[] cells) => Select([.. cells.Select(cell => cell.WorldObject)]);

    /// <summary>
    /// Set replaces the list, so nothing from an earlier selection remains.
    /// </summary>
    private static void Select(params WorldObject[] objects) => Tarv.Game.ChangeGlobalObjects("selected", [.. objects], ListChangeType.Set);

    /// <summary>
    /// The move range has to be created before a path can be taken from it. It uses what the walker
    /// has left in this turn, which GridField.Put restores.
    /// </summary>
    private static GridMoveAction Move(Combatant walker, BattleGridCellComponent goal)
    {
        var finder = new BattleGridPathFinder();
        finder.CreateMoveRange(walker, MoveRangeType.Current, null, null);
        return finder.GetMoveAction(goal, null);
    }

    /// <summary>
    /// Returns the event, so that a test can read the objects its steps have found. A step that
    /// takes time, such as a fade, goes on only when the world's time passes.
    /// </summary>
    private static BattleEvent Run(BaseAction action, params BaseEventStep[] steps)
    {
        var made = new BattleEvent { startIndex = 0, step = steps };
        made.StartEvent(action, null);
        return made;
    }

    /// <summary>
    /// Lets a test look into the running event between two steps, or notice that a certain exit was
    /// taken.
    /// </summary>
    private sealed class CallbackStep(System.Action<BaseEvent> action) : BaseEventStep
    {
        protected override void Run(BaseEvent baseEvent) => action(baseEvent);
    }
}
