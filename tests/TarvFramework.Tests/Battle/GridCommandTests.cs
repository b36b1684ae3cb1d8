/*
 * Checks the choices made on the battle grid, namely moving, turning, examining, placing the group
 * and aiming, and how an AI and a turning combatant use that grid. A test builds a GridField,
 * sometimes changing settings in its callback, and then fetches the command from the static Tarv,
 * so the field must exist first. The command is opened with Start and fed directly with SelectCell
 * and AcceptCell, without a simulated click. Its end shows in the callback passed to Start, in
 * SelectionType returning to None, or in both.
 */
using System.Collections.Generic;
using Halden;
using TarvFramework.AI.Steps;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class GridCommandTests
{
    /// <summary>
    /// The mover starts at (3,3). The test first offers a cell that is refused, then one that is
    /// accepted, and lets the world run until the mover has arrived. The list of answers shows that
    /// only the accepted cell ends the command.
    /// </summary>
    [Fact]
    public void AChosenCellIsReservedUntilItsMoverArrives()
    {
        using var field = new GridField(system =>
        {
            system.gridSettings.moveCommand.showInfo = true;
            system.gridSettings.moveCommand.info = new() { infoText = ["%new of %m, %cn"] };
            system.gridSettings.moveCommand.blockActionUse = true;
        });
        var user = field.Fight.Begin()[0];
        field.Put(user, 3, 3);
        // The battle uses the field's grid from here on. Tests that don't call Begin before they
        // start a command assign Tarv.Battle.Grid themselves.
        Assert.Same(field.Grid, Tarv.Battle.Grid);
        var command = Tarv.BattleSystem.gridSettings.moveCommand;
        var answers = new List<bool>();
        command.Start(user, null, answers.Add);
        Assert.True(user.Actions.BlockActionUse);

        // The cell (3,5) is two columns from (3,3). Of a range of 5 that leaves 5 - 2 = 3, hence
        // "3 of 5", and %cn becomes "Free" because nobody stands there.
        command.SelectCell(field[3, 5], isHover: false);
        Assert.Equal("3 of 5, Free", Shown());
        // A refused cell still becomes the selected one, but the command stays open and gives no
        // answer.
        command.AcceptCell(field[6, 6]);
        Assert.Equal((GridSelectionType.Move, field[6, 6]), (Tarv.BattleSystem.gridSettings.SelectionType, Tarv.BattleSystem.gridSettings.SelectedCell));
        Assert.Empty(answers);

        command.AcceptCell(field[3, 5]);
        Assert.Equal([true], answers);
        // The block set by blockActionUse ends together with the selection, before the mover has
        // walked anywhere. If it stayed, the user could not act after moving.
        Assert.Equal((GridSelectionType.None, false), (Tarv.BattleSystem.gridSettings.SelectionType, user.Actions.BlockActionUse));
        // Five frames of 0.05 seconds are enough for the walk. After it the user owns the cell
        // through GridCell, and the mark in MarkedForCombatant must be empty.
        field.Fight.World.Pass(0.25f, frame: 0.05f);
        Assert.Equal((field[3, 5], null), (user.GridCell, field[3, 5].MarkedForCombatant));

        // Finds the text on screen by probing a raster of 48 by 27 points, 40 pixels apart, and
        // returns that of the first box with dialogue content. It steps the world first so that
        // the GUI can react to the last selection. The result is null if no probe hits such a box.
        string? Shown()
        {
            field.Fight.World.Step(0.02f);
            for (var x = 0; x < 1920; x += 40)
                for (var y = 0; y < 1080; y += 40)
                    if (Tarv.GUI.GetCursorOverBox(new(x, y))?.Content is DialogueContent content)
                        return content.Text;
            return null;
        }
    }

    [Fact]
    public void CancellingAChoiceOfDirectionTurnsTheCombatantBack()
    {
        using var field = new GridField();
        var user = field.Fight.Begin()[0];
        field.Put(user, 0, 3);
        // 77 degrees is none of the grid's directions, so finding it again at the end proves that
        // the old rotation was restored and not merely rounded.
        user.SpawnedObject!.Transform.EulerAngles = new(0, 77, 0);
        var command = Tarv.BattleSystem.gridSettings.orientationSelection;
        command.Start(user);
        // Going from row 0 to row 1 means facing 180 degrees, so higher rows lie towards negative
        // Z.
        command.SelectCell(field[1, 3], isHover: false);
        Assert.Equal(180, user.SpawnedObject.Transform.EulerAngles.Y, 1);
        // (2,3) is two rows away. Only a neighbouring cell gives a direction here, so the earlier
        // selection stays.
        command.SelectCell(field[2, 3], isHover: false);
        Assert.Same(field[1, 3], Tarv.BattleSystem.gridSettings.SelectedCell);
        // The user stands in row 0 and the rows continue at 180 degrees, so no cell lies at 0
        // degrees. The combatant turns anyway, and the selected cell becomes null.
        command.RotateToDirection(0);
        Assert.Equal((0, null), (user.SpawnedObject.Transform.EulerAngles.Y, Tarv.BattleSystem.gridSettings.SelectedCell));
        command.Close(accepted: false);
        Assert.Equal(77, user.SpawnedObject.Transform.EulerAngles.Y, 1);
    }

    /// <summary>
    /// The highlight is observed through the object that it puts on a cell. With a range of 1
    /// around (3,3), the cell (3,4) has such an object and (3,5) has none.
    /// </summary>
    [Fact]
    public void ExaminingACombatantShowsItsMoveRange()
    {
        using var field = new GridField(system =>
        {
            system.gridSettings.examine.showMoveRange = system.gridSettings.examine.moveRangeAuto = true;
            system.gridHighlights.moveRangeHighlight = new()
            {
                enable = true, ownHighlight = true, highlight = new() { useTemplate = true, template = new() },
            };
        });
        // The template is an object in the field's world, so it can be assigned only after the
        // constructor has returned.
        Tarv.BattleSystem.gridHighlights.moveRangeHighlight.highlight!.template!.template = field.Fight.World.Add("range");
        var user = field.Fight.Begin()[0];
        field.Put(user, 0, 0);
        var other = field.AddEnemy(3, 3);
        other.Battle.GridMoveRangeMax = other.Battle.GridMoveRange = 1;
        var examine = Tarv.BattleSystem.gridSettings.examine;
        var ended = 0;
        examine.Start(user, field[3, 3], () => ended++);
        Assert.Equal((true, false), (field[3, 4].HighlightTemplateInstance.IsAlive(), field[3, 5].HighlightTemplateInstance.IsAlive()));
        // Selecting an empty cell must remove the range of the combatant examined before, or old
        // highlights would stay on the grid.
        examine.SelectCell(field[6, 6], isHover: false);
        Assert.False(field[3, 4].HighlightTemplateInstance.IsAlive());
        // Accepting the user's own cell ends the examination, and the callback runs exactly once.
        examine.AcceptCell(field[0, 0]);
        Assert.Equal((1, GridSelectionType.None), (ended, Tarv.BattleSystem.gridSettings.SelectionType));
    }

    /// <summary>
    /// While the information box of a combatant is open, examining pauses. It resumes after the
    /// player has closed the box with a key.
    /// </summary>
    [Fact]
    public void ClosingTheBoxOfAnExaminedCombatantReturnsToExamining()
    {
        using var field = new GridField();
        var user = field.Fight.Begin()[0];
        field.Put(user, 0, 0);
        field.AddEnemy(3, 3);
        var settings = Tarv.BattleSystem.gridSettings;
        settings.examine.combatantInfoDisplay = [new()];
        settings.examine.Start(user, field[0, 0], null);
        settings.examine.AcceptCell(field[3, 3]);
        Assert.False(IsLookingRound());
        field.Fight.World.Step(0.5f);
        // A frame has to pass between press and release, otherwise no frame would see the key held
        // down. The second that follows gives the box time to close.
        field.Fight.World.Press(Key.RightControl);
        field.Fight.World.Step(0.02f);
        field.Fight.World.Release(Key.RightControl);
        field.Fight.World.Pass(1, frame: 0.05f);
        Assert.True(IsLookingRound());

        // Clears the selected cell and ticks once. An active examination selects a cell again, a
        // paused one leaves it null. The check therefore changes the selection that it looks at.
        bool IsLookingRound()
        {
            settings.SelectedCell = null;
            settings.examine.Tick();
            return settings.SelectedCell.IsAlive();
        }
    }

    /// <summary>
    /// The group has three members but only two may fight, so the placement ends after the second
    /// accepted cell although a third cell is free.
    /// </summary>
    [Fact]
    public void ThePlayerPlacesHisGroupCellByCell()
    {
        using var field = new GridField();
        var friend = ArenaFight.Make(ArenaFight.Hero, Tarv.Game.ActiveGroup);
        ArenaFight.Make(ArenaFight.Hero, Tarv.Game.ActiveGroup);
        Tarv.Battle.PlayerMaxBattleGroupSize = 2;
        Tarv.Battle.Grid = field.Grid;
        // Both values are needed for a cell's own rule: ownDeployment switches it on, and
        // deployment says who may be placed there.
        foreach (var column in new[] { 1, 2, 3 })
            (field[6, column].ownDeployment, field[6, column].deployment) = (true, new() { type = GridDeploymentType.Player });
        var placement = Tarv.BattleSystem.gridSettings.combatantPlacement;
        placement.selectBattleGroup = true;
        var answers = new List<bool>();
        placement.Start(answers.Add, canCancel: false);
        // A cell without deployment for the player is ignored, and the same member is still
        // waiting for a place afterwards.
        placement.AcceptCell(field[0, 0]);
        Assert.Null(field.Fight.Player.GridCell);
        placement.AcceptCell(field[6, 2]);
        // The first member already stands on this cell, so the next one can't be put there.
        Assert.False(placement.CheckAcceptCell(field[6, 2]));
        placement.AcceptCell(field[6, 1]);

        Assert.Equal([true], answers);
        Assert.Equal((field[6, 2], field[6, 1]), (field.Fight.Player.GridCell, friend.GridCell));
        Assert.Equal([field.Fight.Player, friend], Tarv.Game.ActiveGroup.GetBattle());
        Assert.Equal(field[6, 1].Transform.Position, friend.SpawnedObject!.Transform.Position);

        // Now there is no cell left on which members may be placed, so the placement ends immediately.
        placement.selectBattleGroup = false;
        field[6, 3].deployment!.type = GridDeploymentType.None;
        // The friend has no cell again and would need one. Of the three cells, (6,2) is still
        // taken by the player and the other two no longer allow a placement. The answer is
        // therefore false, even though canCancel is false.
        friend.GridCell = null;
        field[6, 1].deployment!.type = GridDeploymentType.None;
        placement.Start(answers.Add, canCancel: false);
        Assert.Equal([true, false], answers);
        Assert.Equal(GridSelectionType.None, Tarv.BattleSystem.gridSettings.SelectionType);
    }

    /// <summary>
    /// With placeOnSelection the member's object moves along while the pointer only hovers. At a
    /// forbidden cell it stays on the last allowed one, here (6,2).
    /// </summary>
    [Fact]
    public void APlacedMemberFollowsThePointerOnlyToAllowedCells()
    {
        using var field = new GridField();
        Tarv.Battle.Grid = field.Grid;
        (field[6, 2].ownDeployment, field[6, 2].deployment) = (true, new() { type = GridDeploymentType.Player });
        var placement = Tarv.BattleSystem.gridSettings.combatantPlacement;
        placement.placeOnSelection = true;
        placement.Start(null, canCancel: false);
        placement.SelectCell(field[6, 2], isHover: true);
        placement.SelectCell(field[0, 0], isHover: true);
        Assert.Equal(field[6, 2].Transform.Position, field.Fight.Player.SpawnedObject!.Transform.Position);
    }

    /// <summary>
    /// Once the grid is destroyed and the battle cleared, the selection must be gone too, without
    /// an answer. A callback at this point would continue a battle that no longer exists.
    /// </summary>
    [Theory]
    [InlineData(GridSelectionType.Placement)]
    [InlineData(GridSelectionType.Move)]
    public void LeavingTheSceneEndsAGridSelection(GridSelectionType type)
    {
        using var field = new GridField();
        Tarv.Battle.Grid = field.Grid;
        var settings = Tarv.BattleSystem.gridSettings;
        (field[6, 2].ownDeployment, field[6, 2].deployment) = (true, new() { type = GridDeploymentType.All });
        var answers = new List<bool>();
        if (type == GridSelectionType.Placement)
            settings.combatantPlacement.Start(answers.Add, canCancel: false);
        else
            settings.moveCommand.Start(field.Put(field.Fight.Player, 3, 3), null, answers.Add);
        // Makes sure that a selection really was open. Without this check the test would also pass
        // if Start did nothing.
        Assert.Equal(type, settings.SelectionType);
        EngineObject.DestroyNow(field.Grid.WorldObject);
        Tarv.Battle.ClearBattle();
        Assert.Equal((GridSelectionType.None, 0), (settings.SelectionType, answers.Count));
    }

    /// <summary>
    /// Index 0 in the list is the player and index 1 the friend. Closing the placement of a chosen
    /// member leads back to the list, and cancelling the list itself ends the whole placement.
    /// </summary>
    [Fact]
    public void ThePlayerChoosesWhichMemberToPlaceAndCanGoBack()
    {
        using var field = new GridField();
        var friend = ArenaFight.Make(ArenaFight.Hero, Tarv.Game.ActiveGroup);
        Tarv.Battle.PlayerMaxBattleGroupSize = 2;
        Tarv.Battle.Grid = field.Grid;
        (field[6, 2].ownDeployment, field[6, 2].deployment) = (true, new() { type = GridDeploymentType.Player });
        var placement = Tarv.BattleSystem.gridSettings.combatantPlacement;
        (placement.showSelection, placement.placeOnSelection) = (true, true);
        var answers = new List<bool>();
        placement.Start(answers.Add, canCancel: true);
        Choose(1);
        placement.SelectCell(field[6, 2], isHover: false);
        Assert.Equal((friend, field[6, 2].Transform.Position), (Tarv.BattleSystem.gridSettings.SelectingCombatant, friend.SpawnedObject!.Transform.Position));
        placement.Close(accepted: false);
        Choose(0);
        // The friend's object was created only for the placement, so going back has to remove it.
        Assert.False(friend.SpawnedObject.IsAlive());
        placement.AcceptCell(field[6, 2]);
        Assert.Same(field.Fight.Player, field[6, 2].Combatant);
        var selection = Tarv.CombatantSelections.Get(0);
        // The player has already been placed, yet cancelling the list still answers false.
        selection.Canceled(Tarv.GUI.Focus!);
        field.Fight.World.Step(1);
        Assert.Equal([false], answers);

        // Picks an entry of the list and then lets twenty frames pass, so that the choice has been
        // handled before the test goes on.
        void Choose(int index)
        {
            Tarv.CombatantSelections.Get(0).ChoiceSelected(index, Tarv.GUI.Focus!);
            field.Fight.World.Pass(2, frame: 0.1f);
        }
    }

    /// <summary>
    /// One member comes from outside the battle group and has no body, the other already stands in
    /// the world at X = 50. Cancelling must remove the first one's body and return the second to
    /// its old position, still under the player's control.
    /// </summary>
    [Fact]
    public void CancellingThePlacementPutsEverybodyBack()
    {
        using var field = new GridField();
        var (player, group) = (field.Fight.Player, Tarv.Game.ActiveGroup);
        var reserve = ArenaFight.Make(ArenaFight.Hero, group);
        group.SetBattleGroup([player]);
        player.SpawnedObject!.Transform.Position = new(50, 0, 0);
        Tarv.Battle.Grid = field.Grid;
        foreach (var column in new[] { 1, 2 })
            (field[6, column].ownDeployment, field[6, column].deployment) = (true, new() { type = GridDeploymentType.Player });
        var (grid, placement) = (Tarv.BattleSystem.gridSettings, Tarv.BattleSystem.gridSettings.combatantPlacement);
        (placement.selectBattleGroup, placement.selectOrientation, placement.combatantSorter) = (true, true, new() { sorting = TypeSorting.None, invert = true });
        placement.Start(null, canCancel: true);
        placement.AcceptCell(field[6, 2]);
        // With selectOrientation each accepted cell opens the choice of direction, which has to be
        // closed before the next member can be placed.
        grid.orientationSelection.Close(accepted: true);
        Assert.Same(reserve, field[6, 2].Combatant);
        placement.AcceptCell(field[6, 1]);
        grid.orientationSelection.Close(accepted: false);
        placement.Close(accepted: false);
        field.Fight.World.Step();
        Assert.Equal((null, false), (field[6, 2].Combatant, reserve.HasBody));
        Assert.Equal((50, player.SpawnedObject), (player.SpawnedObject?.Transform.Position.X, Tarv.Control.ControlledPlayer));
    }

    /// <summary>The battle group can be empty before a battle, because the player chooses its members when the battle starts.</summary>
    [Fact]
    public void APlacedMemberFightsEvenIfTheBattleGroupWasEmpty()
    {
        using var field = new GridField();
        var (player, group) = (field.Fight.Player, Tarv.Game.ActiveGroup);
        group.HideMember(ArenaFight.Make(ArenaFight.Hero, group));
        // The player leaves the battle group but keeps the object in the world, which leaves the
        // group empty when the battle starts.
        group.LeaveBattle(player, destroyObject: false);
        var placement = Tarv.BattleSystem.gridSettings.combatantPlacement;
        placement.selectBattleGroup = true;
        (field.Fight.Arena.useDefaultStart, field.Fight.Arena.startEventAsset) = (false, new());
        // The asset holds an event as data, so the event is built in code and written into it. Its
        // single step opens the placement, and accepting a cell lets the start of the battle go
        // on.
        field.Fight.Arena.startEventAsset.SetData(
            new BattleStartEvent { startIndex = 0, step = [new PlayerGridPlacementStep()] }.GetData().GetDataFile("event", false));
        (field[6, 2].ownDeployment, field[6, 2].deployment) = (true, new() { type = GridDeploymentType.Player });
        field.Fight.Begin();
        placement.AcceptCell(field[6, 2]);
        Assert.Equal((true, true), (Tarv.Battle.IsBattleRunning, player.Battle.InBattle));
    }

    /// <summary>
    /// The cases are a lone player, two members of the battle group, a player outside that group,
    /// and the same player placed only after the placement has started. The expected order is
    /// always that of the group, with the player first.
    /// </summary>
    [Theory]
    [InlineData(true, false, false), InlineData(false, false, false), InlineData(false, true, false), InlineData(false, true, true)]
    public void MembersPlacedByAnEventFightBesideThoseThatThePlayerPlaces(bool isAlone, bool isReserve, bool isMeanwhile)
    {
        using var field = new GridField();
        var (player, group) = (field.Fight.Player, Tarv.Game.ActiveGroup);
        Combatant[] all = isAlone ? [player] : [player, ArenaFight.Make(ArenaFight.Hero, group)];
        Tarv.Battle.Grid = field.Grid;
        (field[6, 2].ownDeployment, field[6, 2].deployment) = (true, new() { type = GridDeploymentType.Player });
        // This needs the second member, so isReserve must not be combined with isAlone.
        if (isReserve)
            group.SetBattleGroup([all[1]]);
        if (!isMeanwhile)
            field.Put(player, 6, 1);
        var placement = Tarv.BattleSystem.gridSettings.combatantPlacement;
        placement.selectBattleGroup = true;
        placement.Start(null, canCancel: false);
        if (isMeanwhile)
            field.Put(player, 6, 1);
        if (!isAlone)
            placement.AcceptCell(field[6, 2]);
        Assert.Equal(all, group.GetBattle());
    }

    [Fact]
    public void AnAIChoosesNoCellOutOfItsRange()
    {
        using var field = new GridField();
        var (player, enemy) = (field.Put(field.Fight.Player, 3, 6), field.Put(field.Fight.Begin()[0], 3, 3));
        var settings = Tarv.Abilities.Get(0).level[0].active!.targetSettings;
        (settings.targetRange, settings.noneSelectGridCell, settings.ownUseRange) = (TargetRange.None, true, true);
        settings.useRange = new() { rangeDefault = new() { type = BattleRangeType.Template, templateID = 2 } };
        // If the attack finds no cell, next leads to index 1, the step that defends.
        var ai = new BattleAI { startIndex = 0, step = [new AttackStep { next = 1 }, new DefendStep()] };
        Assert.IsType<DefendAction>(ai.GetAction(enemy, [enemy], [player]));
        enemy.AI.Blocked = false;
        Assert.IsType<NoneAction>(enemy.AI.GetAction([enemy], [player]));
        // Two columns are within the range, three were not. The action now aims at the cell's
        // object.
        field.Put(player, 3, 5);
        Assert.Equal(field[3, 5].WorldObject, ai.GetAction(enemy, [enemy], [player])!.rayObject);
    }

    /// <summary>
    /// The direction to one's own position has no length and so no angle. The rotation must stay at
    /// 180 degrees instead of falling back to some default.
    /// </summary>
    [Fact]
    public void TurningTowardsOnesOwnCellChangesNothing()
    {
        using var field = new GridField();
        var (user, enemy) = (field.Put(field.Fight.Player, 3, 3), field.Fight.Begin()[0]);
        user.SpawnedObject!.Transform.EulerAngles = new(0, 180, 0);
        BattleGridHelper.RotateToPosition(user, field[3, 3].Transform.Position);
        Assert.Equal(180, user.SpawnedObject.Transform.EulerAngles.Y, 0.1f);
        // Even combatants who don't stand on the grid can face only in the grid's directions.
        enemy.SpawnedObject!.Transform.Position = new(100, 0, 0);
        // The direction (10, 0, 1) is about 84 degrees, and the nearest direction of the grid is
        // 90.
        Tarv.Battle.UserLookAt(enemy, new(110, 0, 1));
        Assert.Equal(90, enemy.SpawnedObject.Transform.EulerAngles.Y, 0.1f);
    }

    [Fact]
    public void AnAbilityIsAimedAtACellInItsRange()
    {
        using var field = new GridField();
        var user = field.Fight.Begin()[0];
        user.Abilities.Learn(0, 1);
        var ability = user.Abilities.GetUseable(0)!;
        var near = new UseRangeSettings { rangeDefault = new() { type = BattleRangeType.Template, templateID = 2 } };
        var settings = ability.GetActiveLevel()!.targetSettings;
        settings.targetRange = TargetRange.None;
        settings.noneSelectGridCell = true;
        settings.ownUseRange = true;
        settings.useRange = near;
        (settings.affectRangeType, settings.rangeAffect) = (AffectRangeType.Execution, near);
        field.Put(user, 3, 3);
        field.Put(field.Fight.Player, 3, 6);
        var answers = new List<bool>();
        var command = Tarv.BattleSystem.gridSettings.targetCellSelection;
        command.Start(user, ability, answers.Add);
        // (3,6) is three columns away, so it is refused and the preview has no targets.
        command.AcceptCell(field[3, 6]);
        Assert.Empty(Tarv.GUI.ForcedPreviewShortcut!.Targets!);
        // Aiming at (3,5) reaches the player, who stands one cell further on. The preview already
        // shows this before anything is accepted.
        command.SelectCell(field[3, 5], isHover: false);
        Assert.Equal([field.Fight.Player], Tarv.GUI.ForcedPreviewShortcut!.Targets!);
        Assert.Empty(answers);
        command.AcceptCell(field[3, 5]);
        Assert.Equal([true], answers);
        Assert.Null(Tarv.GUI.ForcedPreviewShortcut);
    }
}
