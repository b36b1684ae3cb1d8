/*
 * Checks how Tarv.Game begins and ends a game, exchanges currencies and announces areas. Each test
 * starts a small project in its own world and then drives the shared static Tarv.Game, stepping
 * the world wherever a change needs a frame to take effect.
 */
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class GameTests
{
    [Fact]
    public void ANewGameBeginsWithItsGroupAndTheVariablesOfTheTitleMenu()
    {
        using var world = World.Create();
        new ProjectBuilder()
            .With<GameSettings>(settings => settings.initialVariables.gameVariable = [new() { key = new("x"), type = GameVariableType.Float, floatValue = new(2) }])
            .With<CombatantsSettings>(section => section.data = [new("A"), new("B")])
            .With<CombatantGroupsSettings>(section => section.data = [new("Start") { member = [new() { id = 1 }, new() { id = 0, levelInit = CombatantInit.Random, levelMinRandom = 7, levelMaxRandom = 7 }] }])
            .With<MainMenuSettings>(settings => settings.setStartGroup = true)
            .Start(world);
        // Set before NewGame, as a title menu would do. The name must survive into the new game,
        // next to the project's initial x.
        Tarv.Game.Variables.Set("name", "Ann");
        // Stands for a value that is left over from the last game. It must not affect the new one.
        Tarv.Battle.PlayerMaxBattleGroupSize = 1;
        Tarv.Game.NewGame(false);
        world.Step(0.02f);

        Assert.True(Tarv.Game.Running);
        // The members keep the order of the start group, not that of their ids. A's random level
        // can only be 7, since its range goes from 7 to 7.
        Assert.Equal(["B 1", "A 7"], Tarv.Game.ActiveGroup.GetGroup().Select(member => $"{member.GetName()} {member.Level}"));
        Assert.Equal(2, Tarv.Game.ActiveGroup.BattleSize);
        Assert.Equal(("Ann", 2), (Tarv.Game.Variables.GetString("name"), Tarv.Game.Variables.GetFloat("x")));

        // Clearing empties the group and forgets the name, but x still reads 2, its initial value
        // from the project.
        Tarv.Clear();
        Assert.Equal(("", 2, 0), (Tarv.Game.Variables.GetString("name"), Tarv.Game.Variables.GetFloat("x"), Tarv.Game.ActiveGroup.Size));
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void TheTitleSceneEndsTheGame()
    {
        using var files = new ContentFiles().With("title.scene", """{ "objects": [] }""").With("field.scene", """{ "objects": [] }""");
        using var world = files.Open();
        new ProjectBuilder().With<MainMenuSettings>(settings => settings.mainMenuScene = "title").Start(world);
        Tarv.Game.NewGame(false);
        Scenes.Load("field");
        world.Step(0.02f);
        world.Step(0.02f);
        // An ordinary scene leaves the game running, so the later false must come from the title
        // scene.
        Assert.True(Tarv.Game.Running);
        Tarv.Game.LoadMainMenuScene();
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.False(Tarv.Game.Running);
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void MoneyIsExchangedAtTheCurrentRates()
    {
        using var world = World.Create();
        new ProjectBuilder().With<CurrenciesSettings>(section => (section.data, section.exchangeRate) = ([new("Gold"), new("Silver"), new("Shell")], [1, 20])).Start(world);
        // Fractions are cut off only after the conversion: 10.5 gold times 20 is 210 silver, not
        // 200, while 19 silver are 0.95 gold and thus 0.
        Assert.Equal((10, 210, 0), (Tarv.Game.ExchangeCurrency(0, 10.9f, 0), Tarv.Game.ExchangeCurrency(0, 10.5f, 1), Tarv.Game.ExchangeCurrency(1, 19, 0)));
        Tarv.Game.SetExchangeRate(0, 5);
        Tarv.Game.SetExchangeRate(1, 0);
        // The first currency keeps its rate of 1 although 5 was set, a rate of 0 is raised to
        // 0.0001, and an unknown index gives 1.
        Assert.Equal((1, 0.0001f, 1), (Tarv.Game.GetExchangeRate(0), Tarv.Game.GetExchangeRate(1), Tarv.Game.GetExchangeRate(9)));
        // The project defines no exchange rate for the last currency, so the rate is 1.
        Assert.Equal(1, Tarv.Game.GetExchangeRate(2));
        Tarv.Game.SetExchangeRate(2, 5);
        Assert.Equal(5, Tarv.Game.GetExchangeRate(2));
    }

    [Theory]
    [InlineData(false, "Grove (Forest)")]
    [InlineData(true, "Plain (Land)")]
    public void EnteringAnAreaShowsItsName(bool isQueued, string shown)
    {
        using var world = World.Create();
        new ProjectBuilder()
            .With<GameSettings>(settings =>
            {
                (settings.queueAreaNotifications, settings.showAreasOnce) = (isQueued, true);
                settings.areaNotificationLayout.text = ["%n (%tn)"];
            })
            .With<AreaTypesSettings>(section => section.data = [new("Land"), new("Forest")])
            .With<AreasSettings>(section => section.data = [new("Plain"), new("Grove") { typeID = 1 }])
            .Start(world, starter => starter.startGame = true);
        // Without a queue, Grove replaces Plain at once, and the return to Plain shows nothing
        // because each area is shown once. With a queue, Plain's notice is still open after these
        // three frames and Grove has to wait.
        Tarv.Game.SetArea(0);
        world.Step(0.02f);
        Tarv.Game.SetArea(1);
        world.Step(0.02f);
        Tarv.Game.SetArea(0);
        world.Step(0.02f);
        Assert.Equal(shown, ((DialogueContent)Tarv.GUI.AreaNotification!.Content!).Text);
    }
}
