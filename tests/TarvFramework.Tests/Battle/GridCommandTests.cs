using System.Collections.Generic;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class GridCommandTests
{
    [Fact]
    public void AChosenCellIsKeptUntilItsMoverStandsOnIt()
    {
        using var field = new GridField(system =>
        {
            system.gridSettings.moveCommand.showInfo = true;
            system.gridSettings.moveCommand.info = new() { infoText = ["%new of %m, %cn"] };
            system.gridSettings.moveCommand.blockActionUse = true;
        });
        var user = field.Fight.Begin()[0];
        field.Put(user, 3, 3);
        Assert.Same(field.Grid, Tarv.Battle.Grid);
        var command = Tarv.BattleSystem.gridSettings.moveCommand;
        var answers = new List<bool>();
        command.Start(user, null, answers.Add);
        Assert.True(user.Actions.BlockActionUse);

        command.SelectCell(field[3, 5], false);
        Assert.Equal("3 of 5, Free", Shown());
        command.AcceptCell(field[6, 6]);
        Assert.Equal((GridSelectionType.Move, field[6, 6]), (Tarv.BattleSystem.gridSettings.SelectionType, Tarv.BattleSystem.gridSettings.SelectedCell));
        Assert.Empty(answers);

        command.AcceptCell(field[3, 5]);
        Assert.Equal([true], answers);
        Assert.Equal((GridSelectionType.None, false), (Tarv.BattleSystem.gridSettings.SelectionType, user.Actions.BlockActionUse));
        for (var i = 0; i < 5; i++)
            field.Fight.World.Step(0.05f);
        Assert.Equal((field[3, 5], null), (user.GridCell, field[3, 5].MarkedForCombatant));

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
    public void ACancelledTurnIsTakenBack()
    {
        using var field = new GridField();
        var user = field.Fight.Begin()[0];
        field.Put(user, 0, 3);
        user.SpawnedObject!.Transform.EulerAngles = new(0, 77, 0);
        var command = Tarv.BattleSystem.gridSettings.orientationSelection;
        command.Start(user, null, null, true);
        command.SelectCell(field[1, 3], false);
        Assert.Equal(180, user.SpawnedObject.Transform.EulerAngles.Y, 1);
        command.SelectCell(field[2, 3], false);
        Assert.Same(field[1, 3], Tarv.BattleSystem.gridSettings.SelectedCell);
        command.RotateToDirection(0);
        Assert.Equal((0, null), (user.SpawnedObject.Transform.EulerAngles.Y, Tarv.BattleSystem.gridSettings.SelectedCell));
        command.Close(false);
        Assert.Equal(77, user.SpawnedObject.Transform.EulerAngles.Y, 1);
    }

    [Fact]
    public void ExaminingShowsHowFarSomebodyCanMove()
    {
        using var field = new GridField(system =>
        {
            system.gridSettings.examine.showMoveRange = system.gridSettings.examine.moveRangeAuto = true;
            system.gridHighlights.moveRangeHighlight = new()
            {
                enable = true, ownHighlight = true, highlight = new() { useTemplate = true, template = new() },
            };
        });
        Tarv.BattleSystem.gridHighlights.moveRangeHighlight.highlight!.template!.template = field.Fight.World.Add("range");
        var user = field.Fight.Begin()[0];
        field.Put(user, 0, 0);
        var other = field.AddEnemy(3, 3);
        other.Battle.GridMoveRangeMax = other.Battle.GridMoveRange = 1;
        var examine = Tarv.BattleSystem.gridSettings.examine;
        var ended = 0;
        examine.Start(user, field[3, 3], () => ended++);
        Assert.Equal((true, false), (field[3, 4].HighlightTemplateInstance.IsAlive(), field[3, 5].HighlightTemplateInstance.IsAlive()));
        examine.SelectCell(field[6, 6], false);
        Assert.False(field[3, 4].HighlightTemplateInstance.IsAlive());
        examine.AcceptCell(field[0, 0]);
        Assert.Equal((1, GridSelectionType.None), (ended, Tarv.BattleSystem.gridSettings.SelectionType));
    }
}
