/*
 * Feeds settings data under older keys into the current classes and checks what comes out: single
 * objects through the helpers of OlderData, and a whole section through the start of a project.
 */
using Halden;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class GameStateOlderKeyTests
{
    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        var portrait = new DataObject();
        portrait.Set("image", new Texture(1, 1));
        var battles = Read<GameState>(("turnBased", false), ("phase", false)).battleSystemCheck;

        // Only the two battle systems given as false are off; the absent ones stay true. A
        // portrait without an image yields an empty list.
        Assert.Multiple(
            () => Assert.Equal((false, true, true, false), (battles.turnBased, battles.activeTime, battles.realTime, battles.phase)),
            () => Assert.Single(Read<Area>(("portrait", portrait)).portrait),
            () => Assert.Empty(Read<Area>(("portrait", new DataObject())).portrait),
            () => Assert.Equal(AddButtonType.First, Read<TeleportChoice>(("addCancel", true), ("cancelFirst", true)).cancelButton.type),
            () => Assert.Equal(AddButtonType.Last, Read<TeleportChoice>(("addCancel", true)).cancelButton.type));
    }

    [Fact]
    public void OlderGameSettingsMoveToTheirNewSections()
    {
        using var world = World.Create();
        var project = new ProjectBuilder();
        project.Asset.AddData("gameSettings", Tree(("maxSteps", 5), ("maxClickDistance", 6f), ("activeQuests", 7)).GetDataFile("gameSettings", false));
        project.Start(world);

        // All three values were stored in the one gameSettings section, so each must have reached
        // its new place.
        var interaction = Tarv.GameControls.interaction;
        Assert.Equal((5, 6, 7), (interaction.maxSteps, interaction.maxClickDistance, Tarv.QuestSettings.activeQuests));
    }
}
