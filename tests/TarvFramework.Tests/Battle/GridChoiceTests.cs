/*
 * Opens choices of a move, a direction, a target or a placement, disturbs them, and checks which
 * choice is open afterwards and how often the others were answered. Except for the test without a
 * grid, each test calls Begin, which puts the hero on 3, 1 and a friend on 3, 5. It then starts
 * choices through Grid or through the combatant, and usually lets time pass with Step or Press,
 * since a waiting choice or answer may need a few frames to come up. Grid leads to the settings of
 * the current battle system, so it must be used only once the field exists.
 */
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests choices on the grid that something interrupts, such as another choice, a death or the end of the battle.</summary>
public class GridChoiceTests
{
    private static BattleGridSettings Grid => Tarv.BattleSystem.gridSettings;

    /// <summary>
    /// Splits the time into frames of 0.02 seconds, so that what needs several frames can happen in
    /// order. The default of 0.1 gives about five frames.
    /// </summary>
    private static void Step(GridField field, float seconds = 0.1f)
    {
        for (; seconds > 0; seconds -= 0.02f)
            field.Fight.World.Step(0.02f);
    }

    /// <summary>
    /// Holds the key for a single frame, then waits half a second so that boxes can open or close
    /// before the next key.
    /// </summary>
    private static void Press(GridField field, Key key)
    {
        field.Fight.World.Press(key);
        Step(field, 0.02f);
        field.Fight.World.Release(key);
        Step(field, 0.5f);
    }

    /// <summary>Starts a fight in which the player's hero and a friend stand at opposite sides of the field.</summary>
    private static GridField Begin(out Combatant user, out Combatant friend, BattleSystemType type = BattleSystemType.RealTime)
    {
        var field = new GridField(system =>
        {
            // The end of a turn asks for a direction only with this rule, so it is set for the
            // three battle types used here.
            system.realTime.gridTurnEndOrientation = system.activeTime.gridTurnEndOrientation = system.turnBased.gridTurnEndOrientation = true;
            system.gridSettings.cellSelection.useInputSelection = true;
            system.activeTime.initialValueTime = 1;
        }, type: type);
        // The enemy goes to the corner, away from the cells the tests use.
        field.Put(field.Fight.Begin()[0], 0, 0);
        (user, friend) = (field.Put(field.Fight.Player, 3, 1), field.AddFriend(3, 5));
        return field;
    }

    [Theory]
    [InlineData(BattleSystemType.RealTime)]
    [InlineData(BattleSystemType.ActiveTime)]
    [InlineData(BattleSystemType.TurnBased)]
    public void ATurnEndsWithAChoiceOfDirectionEvenIfOthersAreChoosing(BattleSystemType type)
    {
        using var field = Begin(out var user, out var friend, type);
        user.Battle.ActionBar = 1000;
        Step(field);
        Grid.moveCommand.Start(friend, null, null);
        // The end of the turn needs a direction from the user, but the friend is still choosing.
        // The request must wait and neither replace that choice nor get lost.
        user.Battle.EndTurnCommand(isSilent: false);
        Step(field);
        Assert.Equal((GridSelectionType.Move, friend), (Grid.SelectionType, Grid.SelectingCombatant));
        Grid.moveCommand.Close(accepted: false);
        Step(field);
        Assert.Equal((GridSelectionType.Orientation, user), (Grid.SelectionType, Grid.SelectingCombatant));

        // Now the other way round: the friend's choice replaces the open choice of direction,
        // which must come back once the friend has cancelled.
        Grid.moveCommand.Start(friend, null, null);
        Grid.moveCommand.Close(accepted: false);
        Step(field);
        Assert.Equal((GridSelectionType.Orientation, user), (Grid.SelectionType, Grid.SelectingCombatant));
        var ended = 0;
        // Counts how often the turn reaches AfterTurn. The direction is never chosen, so the
        // victory has to finish the turn, and exactly once.
        user.Battle.TurnStateChanged += _ => ended += user.Battle.TurnState == CombatantTurnState.AfterTurn ? 1 : 0;
        Tarv.Battle.BattleVictory();
        Step(field, 1);
        Assert.Equal((GridSelectionType.None, 1, null), (Grid.SelectionType, ended, Tarv.Battle.System));
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>The events at the end of the turn last longer than the battle, and the next battle has already begun.</summary>
    [Fact]
    public void ATurnFromTheLastBattleAsksForNoDirectionInTheNextOne()
    {
        using var field = Begin(out var user, out _);
        Tarv.BattleSettings.turnEndEvents.playerEvent = new GameEvent().With(new WaitStep { time = new(0.5f) }).ToAsset();
        var hasEnded = false;
        user.Battle.EndTurn(() => hasEnded = true);
        // The turn's events wait for 0.5 seconds, so the battle ends while they are still running.
        Tarv.Battle.BattleEscaped();
        field.Fight.Begin();
        // The user is back on a cell, so a missing cell cannot be the reason why no choice opens.
        field.Put(user, 3, 1);
        // One second outlasts the wait, so the old turn finishes during the new battle. Its
        // callback still runs, but it must not open a choice there.
        Step(field, 1);
        Assert.Equal((true, GridSelectionType.None), (hasEnded, Grid.SelectionType));
    }

    [Fact]
    public void AReplacedChoiceIsAnsweredAfterTheNewOne()
    {
        using var field = Begin(out var user, out var friend);
        var mark = Tarv.BattleSystem.gridHighlights.moveSelectionHighlight = new() { enable = true, ownHighlight = true, highlight = new() { useTemplate = true, template = new() } };
        mark.highlight!.template!.template = field.Fight.World.Add("mark");
        var answers = new List<bool>();
        Grid.moveCommand.Start(user, null, answers.Add);
        Grid.moveCommand.SelectCell(field[3, 2], isHover: false);
        // The selected cell is changed behind the choice's back. The mark on 3, 2 must still go,
        // so clearing only the cell that is selected now would not be enough.
        Grid.SelectedCell = field[0, 0];
        Grid.orientationSelection.Start(friend);
        Assert.Null(field[3, 2].HighlightTemplateInstance);
        // The choice for the friend has already replaced the one for the user. Closing the old choice again must not end the new one.
        Grid.moveCommand.Close(accepted: false);
        Step(field);
        // The old choice is closed but its answer is held back, so that its callback cannot start
        // something while the friend is choosing.
        Assert.Equal((GridSelectionType.Orientation, 0), (Grid.SelectionType, answers.Count));
        Grid.orientationSelection.Close(accepted: true);
        Step(field);
        // The callback gets a single refusal, although the choice was both replaced and closed.
        Assert.Equal([false], answers);
    }

    [Fact]
    public void ACombatantWhoDiesNeedNotChooseADirection()
    {
        using var field = Begin(out var user, out _);
        var answers = 0;
        // The player cannot cancel this choice, so the death itself must end it and run the
        // callback, or whatever waits for the direction would never go on.
        user.Battle.ChooseGridOrientation(() => answers++, canCancel: false);
        Step(field);
        Assert.Equal((GridSelectionType.Orientation, 0), (Grid.SelectionType, answers));
        ArenaFight.Kill(user);
        Step(field);
        Assert.Equal((GridSelectionType.None, 1), (Grid.SelectionType, answers));
    }

    [Fact]
    public void TheEndOfABattleAnswersChoicesThatFollowEachOther()
    {
        using var field = Begin(out var user, out var friend);
        var answers = 0;
        // Answering the first choice starts a second one from its callback. Only the inner
        // callback counts, so one answer proves that both choices were dealt with.
        user.Battle.ChooseGridOrientation(() => friend.Battle.ChooseGridOrientation(() => answers++, canCancel: true), canCancel: true);
        // No frame passes after this, so the chain must be worked off within the call and leave no
        // choice open.
        Tarv.Battle.ClearBattle();
        Assert.Equal((GridSelectionType.None, 1), (Grid.SelectionType, answers));
    }

    [Fact]
    public void WithoutAGridNobodyChoosesADirection()
    {
        using var fight = new ArenaFight();
        fight.Begin();
        var user = new EventObjectSetting { type = StepObjectType.SelectedData, objectKey = new("they") };
        // The step must finish at once instead of waiting for a choice that cannot open.
        Assert.Equal(StepRun.Success, StepRun.Run(new GridOrientationSelectionStep { combatantObject = user }, [fight.Player]));
    }

    /// <summary>
    /// The ability first needs a combatant as its target. The test then changes it, so that it needs a cell and has no range limit.
    /// </summary>
    [Fact]
    public void AnAbilityWithoutARangeLimitReachesTheWholeGrid()
    {
        using var field = Begin(out var user, out _);
        user.Actions.Choose(newTurn: true, autoCallMenu: true);
        Step(field);
        // The menu is used while the ability still targets combatants, so Return leads to the list
        // with the enemy in it.
        Assert.Equal("[Ronin]", MenuFight.Press(user, Key.Return));
        var targeting = Tarv.Abilities.Get(0).level[0].active!.targetSettings;
        (targeting.targetRange, targeting.noneSelectGridCell) = (TargetRange.None, true);
        Grid.targetCellSelection.Start(user, user.Abilities.GetCurrentBaseAttack()!);
        // The user stands on 3, 1, so this cell is 3 and 5 cells away along the two axes. It must
        // be accepted because no range is set.
        Assert.True(Grid.targetCellSelection.CheckAcceptCell(field[6, 6]));
    }

    /// <summary>The pointer is on the user's own cell, and examining that cell opens no box.</summary>
    [Fact]
    public void TheMenuWorksWhileExaminingIsAlwaysActive()
    {
        using var field = Begin(out var user, out _);
        Grid.examine.alwaysActive = true;
        user.Actions.Choose(newTurn: true, autoCallMenu: true);
        Step(field, 0.5f);
        // Makes sure that the examination is really running. Otherwise the key press below would
        // prove nothing.
        Assert.True(Grid.examine.IsAlwaysActiveOn);
        // Return must reach the menu and not be used up by the examination.
        Assert.Equal("[Ronin]", MenuFight.Press(user, Key.Return));
    }

    /// <summary>The choice has no highlights of its own, and must keep those that the cells already have.</summary>
    [Theory]
    [InlineData(GridSelectionType.Move), InlineData(GridSelectionType.Target), InlineData(GridSelectionType.Placement)]
    public void AChoiceWithoutHighlightsHidesNoOthers(GridSelectionType choice)
    {
        using var field = Begin(out var user, out _);
        var (cell, mark) = (field[3, 2], field.Fight.World.Add("Mark"));
        Tarv.BattleSystem.gridHighlights.markedCellHighlight =
            new() { enable = true, ownHighlight = true, highlight = new() { useTemplate = true, template = new() { template = mark } } };
        (cell.ownDeployment, cell.deployment) = (true, new() { type = GridDeploymentType.All });
        // The mark is set before the choice starts, because starting is the moment at which
        // existing highlights could be hidden.
        cell.Highlight(GridHighlightType.MarkedCell);
        if (choice == GridSelectionType.Move)
            Grid.moveCommand.Start(user, null, null);
        else if (choice == GridSelectionType.Target)
            Grid.targetCellSelection.Start(user, user.Abilities.GetCurrentBaseAttack()!);
        else
        {
            // Placement is for combatants without a cell, so the user must leave the grid first.
            // The marked cell allows deployment for all, which makes it a possible place.
            user.GridCell = null;
            Grid.combatantPlacement.Start(null, canCancel: false);
        }
        // If the choice had not opened, the mark would stay anyway and the next check would say
        // nothing.
        Assert.Equal(choice, Grid.SelectionType);
        Assert.True(cell.HighlightTemplateInstance is { Active: true });
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AChoiceWithoutOptionsCanBeCancelled(bool isMoving)
    {
        using var field = Begin(out var user, out _);
        user.Abilities.Learn(0, 1);
        // From here the user's ways out lead over 5, 6 and 6, 5, so two walls are enough to shut
        // it in later.
        field.Put(user, 6, 6);
        var targeting = Tarv.Abilities.Get(0).level[0].active!.targetSettings;
        (targeting.ownUseRange, targeting.useRange) = (true, new() { rangeDefault = new() { type = BattleRangeType.Template, templateID = 2 } });
        Start();
        // As long as there is a cell to choose, the cancel key must leave the choice open.
        Press(field, Key.RightControl);
        Assert.Equal(isMoving ? GridSelectionType.Move : GridSelectionType.Target, Grid.SelectionType);

        // The walls take away the cells to move to, and the empty custom range below takes away
        // the target cells. The choice is started again so that it works out its options anew, and
        // now cancelling must close it, or the player would be stuck.
        field[5, 6].cellTypeID = field[6, 5].cellTypeID = GridField.Wall;
        targeting.useRange.rangeDefault = new() { type = BattleRangeType.Custom, custom = new() };
        Start();
        Press(field, Key.RightControl);
        Assert.Equal(GridSelectionType.None, Grid.SelectionType);

        void Start()
        {
            if (isMoving)
                Grid.moveCommand.Start(user, null, null);
            else
                Grid.targetCellSelection.Start(user, user.Abilities.GetUseable(0)!);
        }
    }

    [Fact]
    public void AnAcceptedCellIsConfirmedBeforeItIsUsed()
    {
        using var field = Begin(out var user, out var friend);
        (Grid.moveCommand.showAcceptQuestion, Grid.moveCommand.acceptQuestion) = (true, new());
        Grid.moveCommand.Start(user, null, null);
        Grid.moveCommand.SelectCell(field[3, 2], isHover: false);
        // The first press accepts the cell, the next one confirms it.
        Press(field, Key.Return);
        // The question is open, but nothing is decided yet, so the cell must not be reserved for
        // the user.
        Assert.Equal((GridSelectionType.Move, null), (Grid.SelectionType, field[3, 2].MarkedForCombatant));

        // The friend has taken the chosen cell, so the player must choose another one.
        friend.GridCell = field[3, 2];
        Press(field, Key.Return);
        // The confirmation checks the cell again. The user stays on 3, 1 and the choice stays open
        // for another cell.
        Assert.Equal((GridSelectionType.Move, field[3, 1]), (Grid.SelectionType, user.GridCell));
        Grid.moveCommand.SelectCell(field[2, 1], isHover: false);
        Press(field, Key.Return);
        // Closes the choice while its question for 2, 1 is open. The next Return must find no
        // question to confirm, so the user does not move, and the focus must be free again.
        Grid.CloseSelections(null);
        Press(field, Key.Return);
        Assert.Equal((field[3, 1], GridSelectionType.None), (user.GridCell, Grid.SelectionType));
        Assert.False(Tarv.GUI.FocusBlocked);
    }

    [Fact]
    public void TheCameraReturnsToThePlayerAfterAGridChoice()
    {
        using var field = Begin(out var user, out _);
        Grid.moveCommand.cameraControlTarget = true;
        Grid.moveCommand.Start(user, null, null);
        Grid.moveCommand.SelectCell(field[3, 2], isHover: false);
        Assert.Equal(field[3, 2].WorldObject, Tarv.Control.CameraControlTarget);
        // The pointer moves on to another cell, and the choice is still open when the battle ends.
        // The victory must therefore release the camera, whichever cell it follows.
        Grid.moveCommand.SelectCell(field[3, 3], isHover: true);
        Tarv.Battle.BattleVictory();
        Assert.Null(Tarv.Control.CameraControlTarget);
    }

    [Fact]
    public void BoxesAboutATargetCloseWithTheChoice()
    {
        using var field = Begin(out var user, out var friend);
        var box = new GridCellInfoChoice { infoText = ["%cn"] };
        (Grid.examine.targetExamineCell, Grid.examine.cellInfo) = (true, [box]);
        var highlight = new TargetHighlight(user);
        // With targetExamineCell, selecting a target also opens the box about the cell it stands
        // on.
        highlight.SelectTarget(friend, user.Abilities.GetCurrentBaseAttack());
        Step(field, 1);
        Assert.NotNull(Find());
        highlight.Clear();
        Step(field, 1);
        Assert.Null(Find());

        // Looks for a box at points 40 pixels apart over an area of 1920 by 1080, which makes 48
        // by 27 points. A box at least 40 pixels wide and high cannot slip through.
        static GUIBox? Find()
        {
            for (var x = 0; x < 1920; x += 40)
                for (var y = 0; y < 1080; y += 40)
                    if (Tarv.GUI.GetCursorOverBox(new(x, y)) is { } found)
                        return found;
            return null;
        }
    }

    /// <summary>
    /// If <paramref name="byUser"/> is true, the choosing combatant stands on the marked cell. Otherwise a possible target stands there.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void TheMarkOnACellThatWasLeftEndsWithTheChoice(bool byUser)
    {
        using var field = Begin(out var user, out var friend);
        var (marks, mark) = (Tarv.BattleSystem.gridHighlights, field.Fight.World.Add("Mark"));
        // The user's cell and the target's cell share one highlight, so IsMarked works for both
        // cases.
        marks.selectingPlayerHighlight = marks.availableTargetPlayerHighlight =
            new() { enable = true, ownHighlight = true, highlight = new() { useTemplate = true, template = new() { template = mark } } };
        var highlight = new TargetHighlight(user);
        var one = byUser ? user : friend;
        user.Actions.IsChoosing = byUser;
        highlight.AvailableTargets.Add(friend);
        highlight.HighlightAvailableTargetCells(!byUser);
        // The cell is remembered before the move, because GridCell points to the new one
        // afterwards.
        var cell = one.GridCell!;
        Assert.True(IsMarked());
        one.GridCell = field[5, 5];
        // The user's mark goes as soon as the user leaves the cell. The mark of a possible target
        // stays on the cell it was put on until the highlight is cleared.
        Assert.Equal(!byUser, IsMarked());
        // Must clear the cell that was marked, not the one on which the friend stands now.
        highlight.Clear();
        Assert.False(IsMarked());

        bool IsMarked() => cell.Transform.Children.Any(child => child.WorldObject.Active);
    }

    [Fact]
    public void AGuestWhoMovesElsewhereLeavesItsHostsCell()
    {
        using var field = Begin(out var user, out var friend);
        // The user already stands there, so the friend becomes a guest on its cell.
        friend.SetMoveCell(user.GridCell);
        friend.GridCell = field[4, 4];
        Assert.False(field[3, 1].HasGuests);
        // The friend is now a guest on two cells and then becomes the combatant of the second. The
        // end of its battle must remove it as a guest from both, and the cells and the combatant
        // must agree on that.
        field[3, 1].AddGuest(friend);
        field[2, 2].AddGuest(friend);
        field[2, 2].Combatant = friend;
        friend.Battle.EndBattle();
        Assert.Equal((false, false, false), (field[3, 1].HasGuests, field[2, 2].HasGuests, friend.HasGuestCells));
    }

    [Fact]
    public void ACombatantHeldAfterChoosingAMoveStaysInPlace()
    {
        using var field = Begin(out var user, out _);
        var finder = new BattleGridPathFinder();
        finder.CreateMoveRange(user, MoveRangeType.Current, null, null);
        var move = finder.GetMoveAction(field[3, 3], null);
        user.Battle.GridMoveState = GridMoveState.Selected;
        // The hold comes after the move was chosen, so the action has to check it again when it is
        // performed.
        user.Status.ChangeStopMovement(1);
        move.PerformAction();
        // The target is two cells away, yet the user stays, nothing is taken from the move range
        // of 5, and the target cell is not left reserved.
        Assert.Equal((field[3, 1], null, 5), (user.GridCell, field[3, 3].MarkedForCombatant, user.Battle.GridMoveRange));
        // The state goes back from Selected, so the user can move once the hold ends.
        Assert.Equal(GridMoveState.Available, user.Battle.GridMoveState);
    }
}
