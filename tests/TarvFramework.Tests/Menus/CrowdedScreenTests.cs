/*
 * Plays sixty random deeds for each seed while up to four unfinished events compete for the
 * screen, then presses keys until the events are over. Ask wraps one of the questions in an event,
 * and its Asker counts how often that event ends. Push turns a number from 0 to 5 into a key or a
 * pad input. The random choices come from one Random made from the seed, so adding, removing or
 * reordering a call to it changes what the seeds play. In the end each asker must have been told
 * exactly once, and no menu, shop, pause or focus may remain.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using TarvFramework.Menu.Parts;
using Xunit;
using static TarvFramework.Tests.Menus.Friends;

namespace TarvFramework.Tests.Menus;

/// <summary>
/// Events open and close boxes of all kinds while random keys or buttons are pressed. If a test
/// fails, its message lists everything that was done.
/// </summary>
public class CrowdedScreenTests
{
    /// <summary>
    /// Positions in the key array of Push, which has to begin with these two.
    /// </summary>
    private const int Accept = 0, Cancel = 1;

    private sealed class Asker(string question) : IEventStarter
    {
        /// <summary>
        /// A count instead of a flag, so that an event that ends twice fails the final check just
        /// like one that never ends.
        /// </summary>
        public int Ended { get; private set; }

        /// <summary>
        /// Kept so that the test can destroy the ticker in the middle of its event.
        /// </summary>
        public GameEventTicker? Running { get; set; }

        public void EventEnded() => Ended++;

        public WorldObject? StarterObject => null;

        public override string ToString() => question;
    }

    /// <summary>
    /// Each entry makes a new step when called, so two events that ask the same question share no
    /// state. Entries are picked by index, so a change in their order or number alters what each
    /// seed plays.
    /// </summary>
    private static readonly (string Name, Func<BaseEventStep> Make)[] questions =
    [
        ("message", static () => new ShowDialogueStep()),
        ("choice", static () => new ShowDialogueStep { dialogue = new() { type = DialogueType.Choice, choiceOption = [new(), new()] } }),
        ("auto", static () => new ShowDialogueStep { dialogue = new() { type = DialogueType.AutoClose, wait = true, time = new() { type = NumberValueType.Value, value = 0.3f } } }),
        ("name", static () => new ValueInputDialogueStep { dialogue = new() { input = [new() { variableKey = new("name") }] } }),
        ("quest", static () => new QuestChoiceStep()), ("user", static () => new CombatantSelectionDialogueStep()), ("shop", static () => new OpenShopStep()),
        ("menu", static () => new CallMenuScreenStep()), ("bag", static () => new CallMenuScreenStep { screenID = 1 }),
        ("save", static () => new CallSaveLoadMenuStep()), ("point", static () => new CallSaveLoadMenuStep { savePoint = true }),
    ];

    [Theory]
    [InlineData(7)]
    [InlineData(20)]
    [InlineData(104)]
    [InlineData(113)]
    [InlineData(148)]
    [InlineData(171)]
    public void NobodyWaitsForEverAndTheFocusedBoxAlwaysReacts(int seed)
    {
        // The seeds cover both devices with both GUI systems: 7 is pad and legacy, 148 pad and
        // new, 113 and 171 keys and legacy, 20 and 104 keys and new.
        var (chance, isPad) = (new Random(seed), seed % 3 == 1);
        using var menu = new PlayedMenu(Start(seed % 2 == 0 ? GUISystemType.NewUI : GUISystemType.LegacyGUI));
        SetUp(chance, isPad);
        List<Asker> askers = [];
        List<string> deeds = [];
        for (var i = 0; i < 60; i++)
        {
            // A case whose guard fails falls to the default, so a fifth event is never started
            // beside four open ones; a key is pressed instead.
            switch (chance.Next(12))
            {
                case < 4 when askers.Count(asker => asker.Ended == 0) < 4:
                    askers.Add(Ask(questions[chance.Next(questions.Length)], inPause: chance.Next(2) == 0));
                    deeds.Add($"{askers[^1]}");
                    break;
                case 4 when askers.Find(asker => asker.Ended == 0) is { } broken && broken.Running.IsAlive():
                    deeds.Add($"no {broken}");
                    // The asker must hear of the end even if its ticker is destroyed, or it would
                    // fail the check after the loops.
                    EngineObject.Destroy(broken.Running);
                    break;
                case 5 when chance.Next(3) == 0:
                    deeds.Add("close");
                    Tarv.Menu.CloseAll(chance.Next(2) == 0);
                    Tarv.Menu.CloseAllShops();
                    break;
                default:
                    Press(chance.Next(6));
                    break;
            }
            PlayedMenu.Pass(chance.Next(25));
            // The focus is checked in every third round only, after extra time in which fading
            // boxes can settle.
            if (i % 3 > 0)
                continue;
            PlayedMenu.Pass(20);
            Assert.True(!Tarv.GUI.IsControlShown() || Tarv.GUI.Focus is { Controlable: true }, $"Nothing can be pressed after {string.Join(", ", deeds)}.");
        }
        for (var i = 0; i < 60 && (Tarv.GUI.IsControlShown() || askers.Exists(asker => asker.Ended == 0)); i++)
        {
            // Two cancels are followed by one accept, so that boxes which cancelling does not end
            // are answered as well.
            Press(i % 3 == 2 ? Accept : Cancel);
            PlayedMenu.Pass(20);
        }
        Assert.True(askers.TrueForAll(asker => asker.Ended == 1), $"{string.Join(", ", askers.Where(asker => asker.Ended != 1))} wait after {string.Join(", ", deeds)}.");
        Assert.Equal((false, false, false, false, null), (Tarv.Control.InMenu, Tarv.Control.InShop, Tarv.GUI.FocusBlocked, Tarv.Game.Paused, PlayedMenu.Focus));
        Assert.Empty(EngineLog.Lines.Select(line => line.Text));

        void Press(int what)
        {
            deeds.Add($"{what}");
            Push(what, isPad);
        }
    }

    private static void SetUp(Random chance, bool isPad)
    {
        InputKey Pad(string name, bool isStick) => new(name) { type = InputKeyType.HaldenInputManager, keyName = name, isJoypadAxis = isStick, handling = isStick ? InputHandling.Hold : InputHandling.Down };
        // Push uses the same four names, so they have to be changed together.
        if (isPad)
            Tarv.InputKeys.data = [new("None"), Pad("Horizontal", true), Pad("Vertical", true), Pad("Submit", false), Pad("Cancel", false)];
        MenuScreenItem Item(MenuItemType type) => new() { type = type, screenID = 1, closeScreen = Maybe(), closeAfterSave = Maybe(), button = new($"{type}") };
        bool Maybe() => chance.Next(2) == 0;
        Give(Kaede, Rice, 20);
        (Tarv.Shops.Get(0).item, Tarv.Shops.Get(0).pauseGame) = ([new() { itemID = Rice }], Maybe());
        Tarv.Quests.data = [new("Errand")];
        foreach (var screen in Tarv.MenuScreens.data)
            (screen.pauseGame, screen.singleScreen) = (Maybe(), Maybe());
        Tarv.MenuScreens.Get(0).part = [new ButtonListMenuPart { close = Maybe(), item = [Item(MenuItemType.MenuScreen), Item(MenuItemType.Save), Item(MenuItemType.GlobalEvent), Item(MenuItemType.Close)] }];
        Tarv.MenuScreens.Get(1).part = [new InventoryMenuPart { guiBoxID2 = 1, useSubMenu = true, subMenu = new() { keyID = 3, item = Array.ConvertAll([SubMenuAction.Use, SubMenuAction.Drop, SubMenuAction.Back], SubMenuItem.Create) } }];
        // About half of the seeds let boxes fade for 0.1 seconds, so that input can also arrive
        // while a box is appearing or disappearing.
        if (Maybe())
            foreach (var box in Tarv.GUIBoxes.data)
                (box.openBoxBehaviour, box.closeBoxBehaviour) = (new() { useFade = true, fade = new(0.1f, 0, 1) }, new() { useFade = true, fade = new(0.1f, 1, 0) });
    }

    private static Asker Ask((string Name, Func<BaseEventStep> Make) question, bool inPause)
    {
        var asset = new TarvGameEvent();
        // The step travels through its saved data form into the asset, and the event starts at
        // index 0, its only step.
        asset.SetData(new GameEvent { startIndex = 0, step = [question.Make()] }.GetData().GetDataFile("event", false));
        var asker = new Asker(question.Name) { Running = Tarv.Core.RootObject!.Add<GameEventTicker>() };
        asker.Running.StartEvent(asset, asker, Kaede, null, inPause);
        return asker;
    }

    private static void Push(int what, bool isPad)
    {
        var world = World.Current;
        var key = new[] { Key.Return, Key.RightControl, Key.Down, Key.Up, Key.Left, Key.Right }[what];
        var button = what == Accept ? "Submit" : "Cancel";
        // On a pad the numbers 2 and 3 push the vertical axis to -1 and 1, and 4 and 5 do the same
        // with the horizontal one, matching Down, Up, Left and Right.
        if (!isPad)
            world.Press(key);
        else if (what is Accept or Cancel)
            world.Press(button);
        else
            world.Push(what < 4 ? "Vertical" : "Horizontal", what % 2 == 0 ? -1 : 1);
        // The input has to be held for one step to be noticed. After that everything is released,
        // whichever device was used, so that the next push counts as a new one.
        world.Step(0.02f);
        world.Release(key);
        world.Release(button);
        world.Push("Vertical", 0);
        world.Push("Horizontal", 0);
    }
}
