/*
 * Plays one random game per seed and checks that each saved game whose state is known loads as it
 * was saved. PlayAtRandom starts a world and alternates between Act, which does one random deed if
 * the situation allows it, and a random wait. A successful save puts the expected state into kept
 * and the file's text into written; a slot whose file changes in another way is no longer checked.
 * At the end, the remaining slots are loaded and compared by means of Journey and Problems. The
 * deeds, headed by the seed, go into the messages of failed assertions.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>
/// Plays at random: saves, loads, travels, starts events and leaves for the title, even while one of these is still under way.
/// </summary>
public sealed class RestlessTravellerTests : SavingGame
{
    private const int Slots = 2;

    /// <summary>For each slot, what <see cref="Journey"/> must return after the slot has been loaded; null if this isn't known.</summary>
    private readonly string?[] kept = new string?[Slots];
    /// <summary>
    /// Holds the file's text right after the save that filled the same entry of kept. It has a
    /// meaning only while that entry isn't null, which is why only kept is cleared for a new seed.
    /// </summary>
    private readonly string[] written = new string[Slots];
    private readonly List<string> deeds = [];
    /// <summary>
    /// Act and the waits draw from this one generator, so adding, removing or reordering a draw
    /// gives the seeds different journeys.
    /// </summary>
    private Random chance = null!;

    /// <summary>
    /// Joins the state into one text, so that a single comparison covers scene, variable, position,
    /// money and volume. A missing player or leader leaves its part empty instead of throwing.
    /// </summary>
    private static string Journey => $"{Scenes.Active.Name} {Tarv.Game.Variables.GetFloat("count")} {Tarv.Game.GetPlayer()?.Transform.Position} {Tarv.Game.ActiveGroup.Leader?.Inventory.GetMoney(0)} {Tarv.Game.MusicVolume}";

    /// <summary>
    /// Running is tested first, so that the other conditions are evaluated only while a game is
    /// running. Act saves only in this state, and Problems expects it again after loading.
    /// </summary>
    private static bool IsFree => Tarv.Game.Running && !Tarv.SaveGame.IsLoading && !Tarv.Control.ChangingScene && Tarv.Control.CanInteract && Tarv.Game.GetPlayer().IsAlive();

    /// <summary>The test passed with thousands of seeds when it was written. A few are enough to notice a new fault.</summary>
    private const int Seeds = 12;

    [Fact]
    public void NoGameAffectsAnother()
    {
        for (var seed = 0; seed < Seeds; seed++)
            PlayAtRandom(seed);
    }

    private void PlayAtRandom(int seed)
    {
        // Twelve seeds cover all four combinations of the two options: seed 0 has only the info, 1
        // only the fade, 3 neither and 5 both. The global event gets a generator of its own,
        // because chance doesn't yet belong to this seed here.
        using var world = Start(menu => (menu.useFadeIn, menu.loadMenu.useInfo) = (seed % 3 > 0, seed % 5 == 0), project => project
            .With<MainMenuSettings>(menu => (menu.mainMenuScene, menu.newGameScene) = ("title", "field"))
            .With<MenuScreensSettings>(section => section.data = [new("Bag") { pauseGame = true, freezePause = true }, new("Map") { setTimeScale = true, timeScale = 0.5f }])
            .With<GlobalEventsSettings>(section => section.data = [new("Omen") { eventAsset = MakeEvent(new(seed)).ToAsset() }]));
        chance = new(seed);
        Array.Clear(kept);
        deeds.Clear();
        deeds.Add($"seed {seed}");
        Play();
        for (var i = 0; i < 40; i++)
        {
            // Numbers 0 to 16. If the guard of the chosen case doesn't hold, nothing is done and
            // the round only waits.
            Act(chance.Next(17));
            Wait(chance.Next(40));
            // A save menu may have saved over a slot in the meantime. The test doesn't know what such a slot contains.
            for (var slot = 0; slot < Slots; slot++)
                if (kept[slot] != null && written[slot] != File.ReadAllText(FileOf(slot)))
                    kept[slot] = null;
        }
        // Whatever has happened on the journey, each saved game must be complete. After loading it, nothing may still block the player.
        for (var slot = 0; slot < Slots; slot++)
            if (kept[slot] is { } journey)
            {
                Assert.True(Tarv.SaveGame.Load(slot), Deeds);
                Wait(150);
                // Confirms up to three boxes that are open after loading. If one is still open
                // after that, Problems reports it as a menu.
                for (var i = 0; i < 3 && Tarv.GUI.Focus?.Content is { } notice; i++)
                {
                    notice.OkPressed(false);
                    Wait(100);
                }
                Assert.True(journey == Journey, $"Loading has turned {journey} into {Journey}, after: {Deeds}");
                Assert.True(Problems == "", $"Left behind: {Problems}, after: {Deeds}");
            }
        Assert.True(EngineLog.Lines.All(line => line.Level != LogLevel.Error), string.Join("\n", EngineLog.Lines.Where(line => line.Level == LogLevel.Error).Select(line => line.Text)) + Deeds);
    }

    private string Deeds => string.Join(", ", deeds);

    /// <summary>Lists what an earlier game has left behind, for example a pause or an open menu; empty if there is nothing.</summary>
    private static string Problems => string.Join(", ", new (string Name, bool IsThere)[]
    {
        ("no control", !IsFree || Tarv.Control.Blocked || Tarv.Control.CameraBlocked),
        ("blocked", Tarv.Control.MoveAIBlocked || Tarv.Control.ControlMapsBlocked || Tarv.Control.InBattle),
        ("paused", Tarv.Game.Paused || Tarv.Game.TimePaused),
        ($"speed {Clock.Scale} {Tarv.Game.TimeScale}", (Clock.Scale, Tarv.Game.TimeScale) != (1, 1)),
        ("a menu", Tarv.Menu.AnyMenu || Tarv.Menu.AnyShop || Tarv.GUI.FocusBlocked || Tarv.GUI.Focus != null),
        ("dark", World.Current.FindAll<CanvasImage>().Exists(static image => image.WorldObject.Name == "Screen Fader" && image.Enabled)),
    }.Where(static problem => problem.IsThere).Select(static problem => problem.Name));

    private void Act(int deed)
    {
        var slot = chance.Next(Slots);
        var isTitle = !Tarv.Game.Running;
        switch (deed)
        {
            case 0 or 1 when IsFree:
                deeds.Add($"save {slot}");
                // Read before saving, so that it describes the state that goes into the file. If
                // the save fails, the old record of the slot stays, and PlayAtRandom drops it
                // should the file have changed.
                var journey = Journey;
                if (Tarv.SaveGame.Save(slot))
                    (kept[slot], written[slot]) = (journey, File.ReadAllText(FileOf(slot)));
                break;
            // Needs no free player, so a load can also interrupt an event, a journey or another
            // load.
            case 2 when kept[slot] != null:
                deeds.Add($"load {slot}");
                Tarv.SaveGame.Load(slot);
                break;
            case 3 or 4 when !isTitle && !Tarv.Control.ChangingScene && !Tarv.SaveGame.IsLoading:
                deeds.Add("travel");
                var changer = World.Current.Add("Way").Add<SceneChanger>();
                changer.target = [new(chance.Next(2) == 0 ? "field" : "town", 0)];
                (changer.waitFaidIn, changer.fadeOut.time) = (chance.Next(2) == 0, chance.Next(3) * 0.4f);
                changer.StartEvent(null);
                break;
            case 5 or 6 when !isTitle:
                deeds.Add("event");
                World.Current.Add("Speaker").AddEvent(MakeEvent(chance), EventStartType.Autostart).repeatExecution = chance.Next(3) == 0;
                break;
            case 7:
                deeds.Add("title");
                Tarv.Game.LoadMainMenuScene();
                break;
            case 8 when isTitle:
                deeds.Add("new game");
                Tarv.Game.NewGame(true);
                break;
            case 9 when !isTitle:
                deeds.Add("global event");
                Tarv.GlobalEvents.CallGlobalEvent(0, null);
                break;
            case 10 when !isTitle:
                deeds.Add("pause");
                Tarv.Game.PauseGame(!Tarv.Game.Paused, setPauseTime: true, setFreezePause: true);
                break;
            case 11 when !isTitle:
                var screen = Tarv.MenuScreens.Get(chance.Next(2));
                deeds.Add(screen.name);
                if (screen.Status == MenuStatus.Opened)
                    screen.Close();
                else
                    screen.Show();
                break;
            case 12 when !isTitle:
                deeds.Add("find");
                var find = World.Current.Add("Find").Add<ItemCollector>();
                (find.item, find.startType) = ([new() { type = ItemDropType.Currency, quantity = 5 }], EventStartType.Autostart);
                break;
            case 13 when !isTitle:
                deeds.Add("save point");
                World.Current.Add("Stone").Add<SavePoint>().StartEvent(null);
                break;
            case > 13 when Tarv.GUI.Focus?.Content is { } box:
                deeds.Add("answer");
                if (chance.Next(4) == 0)
                    box.CancelPressed(false);
                else
                    box.OkPressed(false);
                break;
        }
    }

    /// <summary>
    /// Builds an event of two to six steps from the given generator, which hides the field of the
    /// same name. Draws 9 to 13 all become waits, about a third of the steps, so that other deeds
    /// can happen while the event is under way.
    /// </summary>
    private static GameEvent MakeEvent(Random chance)
    {
        var steps = new List<BaseEventStep>();
        for (var i = chance.Next(2, 7); i > 0; i--)
            steps.Add(chance.Next(14) switch
            {
                0 => new BlockPlayerControlStep { block = true },
                1 => new FadeScreenStep { color = new(0.3f, 0, 1) },
                2 => new ChangeTimeScaleStep { scale = 0.5f },
                3 => new ChangeMusicVolumeStep { fade = true },
                4 => new BlockControlMapsStep { block = true },
                5 => new LoadSceneStep { target = [new("town", 0)] },
                6 => new ChangeGameVariableStep { change = new() { gameVariable = [new() { key = new("count"), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) }] } },
                7 => new AutoSaveGameStep { retry = true },
                8 => new AutoLoadGameStep { retry = true },
                _ => new WaitStep { time = new(0.4f) },
            });
        // Draws 0 and 4 set blocks that no later step lifts, so clearBlocks is on for each event.
        return new GameEvent
        {
            blockingEvent = chance.Next(2) == 0, blockPlayer = chance.Next(2) == 0, blockMoveAI = chance.Next(2) == 0, clearBlocks = true,
        }.With([.. steps]);
    }
}
