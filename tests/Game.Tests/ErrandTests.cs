/*
 * Plays the porter's errand through the running game: a test talks to him, travels between town
 * and meadow, fights there, and then reads the quest, the money or his words. The helpers press
 * keys and move the player's figure, so a scene must be loaded before a helper looks for somebody
 * in it. The tests differ in whether the robbers fall before or after the porter's request.
 */
using System.Collections.Generic;
using System.Linq;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>Tests the porter's errand to beat two robbers, from the first conversation to the reward.</summary>
public class ErrandTests
{
    /// <summary>
    /// Looked up anew at each use, so it still fits after a change of scene or a restart.
    /// </summary>
    private static Combatant Hero => Tarv.Game.ActiveGroup.Leader!;

    private static Quest? Robbers => Tarv.Game.Quests.GetQuest((int)QuestID.Robbers);

    private static void Press(Played game, params Key[] keys)
    {
        foreach (var key in keys)
        {
            game.Press(key);
            game.Pass(1);
        }
    }

    /// <summary>Talks to the porter, gives the first answer, and returns everything that he then says.</summary>
    private static string AskThePorter(Played town)
    {
        var said = new List<string>();
        var (porter, body) = (town.Find("Porter").Transform, Hero.SpawnedObject!.Transform);
        body.Position = porter.Position + porter.Forward * 1.3f;
        body.LookAt(porter.Position);
        town.Pass(0.5f);
        Press(town, Key.Return, Key.Return);
        // Notes each text before the key dismisses it. If six presses don't end the talk, the
        // check below fails.
        for (var i = 0; i < 6 && !Tarv.Control.CanInteract; i++)
        {
            said.Add((Tarv.GUI.Focus?.Content as DialogueContent)?.Text ?? "");
            Press(town, Key.Return);
        }
        Assert.True(Tarv.Control.CanInteract);
        return string.Join('\n', said);
    }

    private static void Go(Played game, string place)
    {
        Scenes.Load(place);
        game.Pass(1);
    }

    private static void Beat(Played meadow, CombatantID who)
    {
        var robber = MeadowTests.Find(who);
        Hero.SpawnedObject!.Transform.Position = robber.SpawnedObject!.Transform.Position + robber.SpawnedObject.Transform.Forward * 0.9f;
        // Stops only when the player has control again and the robber is no longer listed. The
        // limit is 200 presses, each followed by one second.
        for (var i = 0; i < 200 && (!Tarv.Control.CanInteract || Tarv.Game.Combatants.GetAll().Contains(robber)); i++)
            Press(meadow, Key.Return);
        Assert.True(robber.Dead);
    }

    [Fact]
    public void BeatingTwoRobbersPaysOnceAndTheirCountIsSaved()
    {
        using var game = new Played("Town");
        AskThePorter(game);
        Assert.Equal(QuestStatusType.Active, Robbers!.Status);

        Go(game, "Meadow");
        Beat(game, CombatantID.Runaway);
        Go(game, "Town");
        // Saves with one robber beaten, so the reward after the restart depends on the saved
        // count.
        Assert.True(Tarv.SaveGame.Save(0));
        game.Restart("Town");
        game.Pass(2);
        Go(game, "Meadow");
        Beat(game, CombatantID.FireThrower);
        Go(game, "Town");
        var money = Hero.Inventory.GetMoney((int)CurrencyID.Mon);
        AskThePorter(game);
        Assert.Equal((QuestStatusType.Finished, money + 80), (Robbers!.Status, Hero.Inventory.GetMoney((int)CurrencyID.Mon)));
        // Another talk must leave the money at the same sum, 80 above what he had before the
        // reward.
        AskThePorter(game);
        Assert.Equal(money + 80, Hero.Inventory.GetMoney((int)CurrencyID.Mon));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Fact]
    public void ARobberWhoWasBeatenBeforeThePorterAskedCountsToo()
    {
        using var game = new Played("Meadow");
        Beat(game, CombatantID.Runaway);
        Go(game, "Town");
        AskThePorter(game);
        Assert.Equal([1], Robbers!.GetTasks()[0].FinishRequirements.KillCounts);
    }

    [Fact]
    public void ThePorterGuessesWhoHasBeatenTheRobbersBeforeHeAsked()
    {
        using var game = new Played("Meadow");
        Beat(game, CombatantID.Runaway);
        Beat(game, CombatantID.FireThrower);
        Go(game, "Town");
        // With (?s) the dot also matches the line breaks between the texts that AskThePorter
        // joins.
        Assert.Matches("(?s)Robbers took .* Was that you\\?.*You did it!", AskThePorter(game));
        Assert.Equal(QuestStatusType.Finished, Robbers!.Status);
    }
}
