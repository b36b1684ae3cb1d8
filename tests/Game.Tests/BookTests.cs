/*
 * Checks the journal, its errands and the merchant's shop by playing the "Town" scene with
 * simulated keys, touches and gamepad input. Each test creates its own Played, lets game time pass
 * after each input, and then reads the result from the global Tarv objects instead of from a
 * picture. Conversations start with Address, which puts the player in front of a person, and Ask
 * builds on it to request the innkeeper's errand. Open shows a journal screen directly, without
 * the way through the book. Because menus and conversations need time to react, the pauses between
 * inputs are part of each test.
 */
using System.Linq;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>Tests the travel journal, which is the game's menu, and the errands with their rewards.</summary>
public class BookTests
{
    /// <summary>
    /// Looks up the leader at each access instead of keeping a reference, so it also gives the
    /// right inventory after a test has restarted the game.
    /// </summary>
    private static Inventory Bag => Tarv.Game.ActiveGroup.Leader!.Inventory;

    private static MenuStatus Status(MenuScreenID screen) => Tarv.MenuScreens.Get((int)screen).Status;

    /// <summary>
    /// Waits 0.7 s after each key, so that a menu or conversation has reacted before the next key
    /// or assertion. Tests that need quick taps call town.Press directly instead.
    /// </summary>
    private static void Press(Played town, params Key[] keys)
    {
        foreach (var key in keys)
        {
            town.Press(key);
            town.Pass(0.7f);
        }
    }

    [Fact]
    public void AKeyAndAButtonOpenTheBookAndEachChapterLeadsBack()
    {
        using var town = new Played("Town");
        Press(town, Key.M);
        Assert.Equal((MenuStatus.Opened, true), (Status(MenuScreenID.Book), Tarv.Game.Paused));
        // Return opens the selected chapter, Escape leads back to the book, and Down selects the
        // next one. The array therefore has to list the chapters in the order of the book's
        // entries.
        foreach (var chapter in new[] { MenuScreenID.Bag, MenuScreenID.Outfit, MenuScreenID.Arts, MenuScreenID.Practice, MenuScreenID.Notes, MenuScreenID.Options })
        {
            Press(town, Key.Return);
            Assert.Equal(MenuStatus.Opened, Status(chapter));
            Press(town, Key.Escape, Key.Down);
        }
        Press(town, Key.M);
        Assert.Equal((MenuStatus.Closed, false, true), (Status(MenuScreenID.Book), Tarv.Game.Paused, Tarv.Control.CanInteract));

        town.Click("Place UI/btnBook");
        town.Pass(0.5f);
        Assert.Equal(MenuStatus.Opened, Status(MenuScreenID.Book));
        // The same key must only close the book here. The scene is compared too, because Escape
        // mustn't lead out of the town as well.
        Press(town, Key.Escape);
        Assert.Equal(("Town", true), (Scenes.Active.Name, Tarv.Control.CanInteract));
        // Checked last, so that it covers the whole run: a single log line of any level other than
        // Message fails the test.
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Fact]
    public void EachQuickTapMovesOnByOneAndHoldingGoesOn()
    {
        using var town = new Played("Town");
        Press(town, Key.M);
        for (var tap = 0; tap < 3; tap++)
            town.Press(Key.Down);
        Assert.Equal(3, Selection());
        // Starting from 3, a hold of 0.3 s must count as one tap and lead to 4. A hold of 0.65 s
        // must repeat: one step up would only give 3, so a result from 0 to 2 proves at least two
        // steps.
        town.Hold(Key.Down, 0.3f);
        Assert.Equal(4, Selection());
        town.Hold(Key.Up, 0.65f);
        Assert.InRange(Selection(), 0, 2);

        static int Selection() => Tarv.GUI.Focus!.Content!.Selection;
    }

    [Theory]
    [InlineData(Key.M)]
    [InlineData(Key.Escape)]
    public void AnArrowKeyHeldForWalkingDoesNotMoveTheSelectionOfAMenuThatOpens(Key opening)
    {
        using var town = new Played("Town");
        // The key goes down before the menu opens and stays down. The selection is then watched
        // for 1.5 s, long enough for a held key to repeat if the menu accepted it.
        World.Current.Press(Key.Down);
        town.Pass(0.8f);
        town.Press(opening);
        for (var look = 0; look < 15; look++)
        {
            town.Pass(0.1f);
            Assert.Equal(0, Tarv.GUI.Focus!.Content!.Selection);
        }
        // Only after a release may the key count again. The fresh press must move the selection
        // from 0 to 1, which shows that the menu hasn't stopped listening to the key altogether.
        World.Current.Release(Key.Down);
        town.Pass(0.1f);
        town.Press(Key.Down);
        Assert.Equal(1, Tarv.GUI.Focus!.Content!.Selection);
    }

    /// <summary>The player's journey stays loaded on the title screen, so the book could still open there. It mustn't.</summary>
    [Fact]
    public void TheBookStaysClosedOnTheTitleScreen()
    {
        using var town = new Played("Town");
        Scenes.Load("0 Main Menu");
        town.Pass(1);
        Press(town, Key.M);
        Assert.Equal(("0 Main Menu", MenuStatus.Closed), (Scenes.Active.Name, Status(MenuScreenID.Book)));
        // The counter-check: back in the town, the same key opens the book. Without it, the test
        // would also pass if the key did nothing anywhere.
        Scenes.Load("Town");
        town.Pass(1);
        Press(town, Key.M);
        Assert.Equal(MenuStatus.Opened, Status(MenuScreenID.Book));
    }

    [Fact]
    public void TheInnkeeperPaysForThreeSprigsOfMugwort()
    {
        using var town = new Played("Town");
        Ask(town);
        // The innkeeper explains the errand, and the player says goodbye.
        Press(town, Key.Return, Key.Return);
        town.Pass(1);
        Assert.True(Tarv.Game.Quests.HasQuest((int)QuestID.Mugwort));
        // ToArray settles the three plants before the first is picked, so that the loop doesn't
        // enumerate the world's objects while the game runs on and may change them.
        foreach (var plant in World.Current.Objects.Where(static thing => thing.Name == "Mugwort").Take(3).ToArray())
        {
            // Starts the plant's event directly, so the player needn't walk to it.
            plant.Get<ItemCollector>()!.StartEvent(Tarv.Game.GetPlayer()!);
            town.Pass(1);
        }
        Assert.Equal(3, Bag.Items.GetCount((int)ItemID.Mugwort));
        // The innkeeper sees immediately that the player has the mugwort.
        Address(town, "Innkeeper");
        Press(town, Key.Return, Key.Return);
        town.Pass(2);
        // The innkeeper takes all three sprigs, and gives one cake and 40 mon.
        Assert.Equal((0, 1, 40), (Bag.Items.GetCount((int)ItemID.Mugwort), Bag.Items.GetCount((int)ItemID.MugwortCake), Bag.GetMoney((int)CurrencyID.Mon)));
        Assert.Equal((QuestStatusType.Finished, true), (Tarv.Game.Quests.GetQuest((int)QuestID.Mugwort)!.Status, Tarv.Control.CanInteract));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Fact]
    public void MugwortPickedBeforeTheErrandIsPaidForAtOnce()
    {
        using var town = new Played("Town");
        // The sprigs are in the bag before the errand exists. Explanation and payment must then
        // follow in one conversation, hence four presses of Return and no second call of Address.
        Bag.Add(new ItemShortcut((int)ItemID.Mugwort, 3));
        Ask(town);
        Press(town, Key.Return, Key.Return, Key.Return, Key.Return);
        town.Pass(2);
        Assert.Equal((0, 40, true), (Bag.Items.GetCount((int)ItemID.Mugwort), Bag.GetMoney((int)CurrencyID.Mon), Tarv.Control.CanInteract));
    }

    [Fact]
    public void AnErrandsProgressIsSavedAndUpdatedOnTheOpenPage()
    {
        using var town = new Played("Town");
        Tarv.Game.Quests.AddQuest((int)QuestID.Mugwort);
        // One sprig is picked before saving, so that the saved errand has progress that could get
        // lost.
        Pick();
        Tarv.SaveGame.Save(0);
        town.Restart("Town");
        town.Pass(1);
        Open(town, MenuScreenID.Errands);
        // The errand's text has nothing to select, so the arrow keys still move through the list.
        Press(town, Key.Return, Key.Down);
        Assert.Equal(1, Tarv.GUI.Focus!.Content!.Selection);
        // Goes back to the entry at 0, because the text of its page is checked below.
        Press(town, Key.Up);
        World.Current.Touch(0, new(800, 360));
        town.Pass(0.1f);
        World.Current.Lift(0);
        Pick();
        town.Pass(0.2f);
        // One sprig comes from the saved game, and the other was picked while the page was open.
        // "2 of 3" thus proves both that the progress was loaded and that the page updates itself.
        // The text is read from the focused box, so the page must have the focus by now.
        Assert.Contains("2 of 3", Assert.IsType<DialogueContent>(Tarv.GUI.Focus?.Content).Text);
        Pick();
        Assert.True(Tarv.Game.Quests.GetTask((int)QuestTaskID.PickMugwort)!.CheckFinish());

        static void Pick() => Bag.Add(new ItemShortcut((int)ItemID.Mugwort, 1), markNewContent: true);
    }

    [Fact]
    public void PickedHerbsAreCookedAndExperienceIsSpentOnPractice()
    {
        using var town = new Played("Town");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        // Provides just enough for one cake and one art: the recipe, one of each ingredient, and
        // 50 points of experience.
        Bag.Crafting.AddRecipe((int)RecipeID.MugwortCake);
        Bag.Add(new ItemShortcut((int)ItemID.Mugwort, 1));
        Bag.Add(new ItemShortcut((int)ItemID.RiceBall, 1));
        hero.Status[(int)StatusValueID.Experience].AddValue(50, checkLevelUp: true);
        Open(town, MenuScreenID.Kitchen);
        // Chooses the recipe, and then the button "Make it".
        Press(town, Key.Return, Key.Return);
        Assert.Equal((0, 1), (Bag.Items.GetCount((int)ItemID.Mugwort), Bag.Items.GetCount((int)ItemID.MugwortCake)));
        // Closes the kitchen and waits, so that the practice screen opens with no other menu in
        // the way.
        Tarv.Menu.CloseAll(true);
        town.Pass(0.7f);
        Open(town, MenuScreenID.Practice);
        Press(town, Key.Down, Key.Down, Key.Return);
        // The journal first asks whether to learn the art.
        Assert.Equal(50, hero.Status[(int)StatusValueID.Experience].GetValue());
        Press(town, Key.Return);
        // Learning the art uses up all 50 points and leaves the maximum health at 120.
        Assert.Equal((true, 0, 120), (hero.Abilities.HasLearned((int)AbilityID.StillHeart, 1), hero.Status[(int)StatusValueID.Experience].GetValue(), hero.Status[(int)StatusValueID.MaxHealth].GetValue()));
        // The experience is spent now. The journal says so about arts that he still has to learn, but not about those that he knows.
        Press(town, Key.Return);
        Assert.Empty(Notices());
        // Moves from the third entry to the second, an art he hasn't learned.
        Press(town, Key.Up, Key.Return);
        Assert.Equal(["You need more experience."], Notices());
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    /// <summary>Opens every note and every errand in the travel journal, in every language.</summary>
    [Fact]
    public void EachNoteAndErrandIsShortEnoughForItsSheet()
    {
        using var town = new Played("Town");
        // Makes all notes and errands known in the order of their indices. The loop below relies
        // on this when it takes the page number as the index of the name in its message.
        for (var log = 0; log < Tarv.Logs.Count; log++)
            Tarv.Game.Logs.Learn(log);
        for (var quest = 0; quest < Tarv.Quests.Count; quest++)
            Tarv.Game.Quests.AddQuest(quest);
        // Lets the sheet grow with its text. The text is short enough if the sheet doesn't exceed its usual height.
        var sheet = Tarv.GUIBoxes.Get((int)GUIBoxID.Detail);
        sheet.heightAdjustment = BoxHeightAdjustment.Auto;
        // The game's language is itself the loop variable, so each round switches the texts. The
        // menus are closed at the end of each chapter, so the next one is opened afresh in the
        // language then set.
        for (Tarv.Game.Language = 0; Tarv.Game.Language < Tarv.Languages.Count; Tarv.Game.Language++)
            foreach (var (chapter, count) in new[] { (MenuScreenID.Notes, Tarv.Logs.Count), (MenuScreenID.Errands, Tarv.Quests.Count) })
            {
                Open(town, chapter);
                for (var page = 0; page < count; page++)
                {
                    // Finds the sheet on the screen by its settings object, since the height to
                    // check belongs to the box that is shown, while the limit comes from the
                    // settings.
                    var shown = Tarv.GUI.GetBoxes((int)GUILayerID.Boxes).Last(box => box.settings == sheet);
                    var name = chapter == MenuScreenID.Notes ? Tarv.Logs.GetName(page) : Tarv.Quests.GetName(page);
                    Assert.True(shown.bounds.Height <= sheet.boxBounds.Height,
                        $"\"{name}\" is too long for its page among the {chapter} ({shown.bounds.Height:0} pixels of {sheet.boxBounds.Height:0}). Shorten its texts, or begin another page.");
                    Press(town, Key.Down);
                }
                Tarv.Menu.CloseAll(true);
                town.Pass(0.7f);
            }
    }

    /// <summary>
    /// Shows the screen without going through the book, so the callers don't depend on the order of
    /// its chapters.
    /// </summary>
    private static void Open(Played town, MenuScreenID screen)
    {
        Tarv.MenuScreens.Get((int)screen).Show();
        town.Pass(0.7f);
    }

    [Fact]
    public void TheMerchantSellsSeveralOfOneItem()
    {
        using var town = new Played("Town");
        Bag.AddMoney((int)CurrencyID.Mon, 40);
        Address(town, "Merchant");
        // Skips the merchant's greeting and gift, and chooses the third answer.
        Press(town, Key.Return, Key.Return);
        town.Pass(1);
        Press(town, Key.Down, Key.Down, Key.Return);
        Assert.True(Tarv.Control.InShop);
        // Chooses to buy, and takes two of the first item.
        Press(town, Key.Return, Key.Return, Key.Right, Key.Return);
        // Two rice balls are bought, and the third fits the merchant's gift. They cost 40 - 16 =
        // 24 mon, which is 12 each.
        Assert.Equal((3, 16), (Bag.Items.GetCount((int)ItemID.RiceBall), Bag.GetMoney((int)CurrencyID.Mon)));
        // The notice about the purchase has to be in front of the list of goods, not behind it.
        Assert.Contains(Tarv.GUI.GetBoxes((int)GUILayerID.Front), static box => box is { hidden: false, settings.name: "Notice" });
        // Leaves the list, the shop and the conversation.
        Press(town, Key.Escape, Key.Escape, Key.Escape);
        town.Pass(1.5f);
        Assert.Equal((false, true), (Tarv.Control.InShop, Tarv.Control.CanInteract));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheMerchantSaysSoIfGoodsAreTooDear(bool byMouse)
    {
        using var town = new Played("Town");
        // Marks the merchant as already met, so that his greeting and gift are left out and the
        // answers can be chosen at once.
        Tarv.Game.Variables.Set("metMerchant", true);
        Address(town, "Merchant");
        town.Pass(1);
        Press(town, Key.Down, Key.Down, Key.Return, Key.Return);
        Assert.True(Tarv.Control.InShop);
        // Tries to buy a rice ball without any money. One notice is enough, however often he tries.
        for (var tries = 0; tries < 3; tries++)
            if (byMouse)
            {
                // This is a fixed point on the screen, so it has to be adapted if the shop's
                // layout changes.
                World.Current.Touch(0, new(400, 560));
                town.Pass(0.1f);
                World.Current.Lift(0);
                town.Pass(0.5f);
            }
            else
                Press(town, Key.Return);
        Assert.Equal(["Too dear for your purse."], Notices());
        Press(town, Key.Escape, Key.Escape, Key.Escape);
        // By now the notice must have vanished by itself.
        town.Pass(3);
        Assert.Equal((0, true), (Notices().Length, Tarv.Control.CanInteract));
    }

    /// <summary>
    /// Returns the texts of the visible boxes in the front layer only. The cast throws if one of
    /// them holds anything but a DialogueContent.
    /// </summary>
    private static string[] Notices() =>
        [.. Tarv.GUI.GetBoxes((int)GUILayerID.Front).Where(static box => !box.hidden).Select(static box => ((DialogueContent)box.Content!).Text)];

    [Fact]
    public void AGamepadIsEnoughToTrade()
    {
        using var town = new Played("Town");
        Bag.AddMoney((int)CurrencyID.Mon, 60);
        Tarv.Game.Variables.Set("metMerchant", true);
        Address(town, "Merchant");
        town.Pass(1);
        Hold(town, "down", "down", "Submit");
        Assert.True(Tarv.Control.InShop);
        // Buys two of the third item, then leaves the shop.
        Hold(town, "Submit", "down", "down", "Submit", "right", "Submit", "Cancel", "Cancel", "Cancel");
        town.Pass(1.5f);
        // Two sprigs for 60 - 52 = 8 mon, which is 4 each.
        Assert.Equal((2, 52), (Bag.Items.GetCount((int)ItemID.Mugwort), Bag.GetMoney((int)CurrencyID.Mon)));
        Assert.Equal(("Town", true), (Scenes.Active.Name, Tarv.Control.CanInteract));
    }

    /// <summary>Presses the named buttons of a gamepad one after the other. "right" and "down" push its stick.</summary>
    private static void Hold(Played town, params string[] inputs)
    {
        foreach (var input in inputs)
        {
            // Any name other than "right" and "down" is taken for a button, even "up" or "left". A
            // new direction therefore needs its own case here and in the value that is pushed.
            var axis = input is "right" ? "Horizontal" : input is "down" ? "Vertical" : null;
            if (axis == null)
                World.Current.Press(input);
            else
                World.Current.Push(axis, input is "right" ? 1 : -1);
            // The push is short, so that it counts as one step. Afterwards the stick returns to 0,
            // which makes two successive "down" inputs two separate steps.
            town.Pass(0.1f);
            if (axis == null)
                World.Current.Release(input);
            else
                World.Current.Push(axis, 0);
            town.Pass(0.7f);
        }
    }

    private static void Ask(Played town)
    {
        Address(town, "Innkeeper");
        // Chooses the second answer, which is the one about the errand.
        Press(town, Key.Down, Key.Return);
    }

    private static void Address(Played town, string who)
    {
        var host = town.Find(who);
        var body = Tarv.Game.GetPlayer()!.Transform;
        // Stands the player 1.3 m in front of the person and turns him to face them. The game then
        // gets half a second to notice this before Return starts the conversation.
        body.Position = host.Transform.Position + host.Transform.Forward * 1.3f;
        body.LookAt(host.Transform.Position);
        town.Pass(0.5f);
        Press(town, Key.Return);
        town.Pass(0.5f);
    }

    [Fact]
    public void APlayerWhoStaysInTheTownTurnsBackAtTheSouthGate()
    {
        using var town = new Played("Town");
        var body = Tarv.Game.GetPlayer()!.Transform;
        // Puts the player straight into the gate, where a conversation takes control from him.
        // Confirming its preselected answers must bring him back north, from -6.9 to beyond -6.
        body.Position = new(0, 0, -6.9f);
        town.Pass(1);
        Assert.False(Tarv.Control.CanInteract);
        Press(town, Key.Return, Key.Return, Key.Return);
        town.Pass(3);
        Assert.True(Tarv.Control.CanInteract);
        Assert.True(body.Position.Z > -6, $"The player stands at {body.Position}.");
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(900, 720)]
    public void ANoticeNeverCoversTheGamesOwnQuestions(int width, int height)
    {
        using var town = new Played("Town");
        World.Current.Resize(width, height);
        town.Pass(0.5f);
        var notice = Tarv.GUI.CreateInfoBox("Two lines\nof words", "", (int)GUIBoxID.Notice, time: 9);
        notice.InitIn();
        Tarv.SaveGameMenu.saveMenu.Show(null);
        town.Pass(0.5f);
        var (told, asked) = (notice.windowRect, Tarv.GUI.Focus!.windowRect);
        // Accepts only two arrangements: the notice begins at or beyond the question's right edge,
        // or its YMax lies before the question's Y. A notice on the left or on the other side
        // fails, even if it covers nothing.
        Assert.True(told.X >= asked.XMax || told.YMax < asked.Y, $"The notice at {told} covers the question at {asked}.");
    }

    [Fact]
    public void ANoticeWaitsWhileTheBookIsOpen()
    {
        using var town = new Played("Town");
        town.Pass(0.5f);
        var notice = Tarv.GUI.CreateInfoBox("Two lines\nof words", "", (int)GUIBoxID.Notice, time: 3);
        notice.InitIn();
        town.Pass(0.5f);
        var place = notice.windowRect;
        Press(town, Key.M);
        // The notice lasts 3 s, but the book stays open for over 5 s. It can only be active
        // afterwards, and in the same place, if its time stands still meanwhile. Outside the book,
        // only about 1.2 s pass.
        town.Pass(5);
        Press(town, Key.M);
        Assert.Equal((MenuStatus.Closed, false, place), (Status(MenuScreenID.Book), !GUIBox.IsActive(notice), notice.windowRect));
    }

    /// <summary>
    /// Notices of different kinds don't wait for each other. For example, a question and a hint can be open at the same time.
    /// </summary>
    [Fact]
    public void NoticesOfDifferentKindsDoNotOverlap()
    {
        using var town = new Played("Town");
        foreach (var kind in new[] { GUIBoxID.Question, GUIBoxID.Notice, GUIBoxID.News, GUIBoxID.Notice })
            Tarv.GUI.CreateInfoBox("Two lines\nof words", "", (int)kind, time: 9).InitIn();
        town.Pass(0.5f);
        // The order matters for the loop below: first the boxes of the layer Boxes, then those of
        // Front, each in the order in which the layer returns them.
        var areas = Tarv.GUI.GetBoxes((int)GUILayerID.Boxes).Concat(Tarv.GUI.GetBoxes((int)GUILayerID.Front)).Where(static box =>
            box.settings.name is "Question" or "Notice" or "News").Select(static box => box.windowRect).ToArray();
        Assert.Equal(4, areas.Length);
        // Comparing neighbours is enough. If each box ends before its predecessor begins, it's
        // also clear of all earlier ones.
        for (var i = 1; i < areas.Length; i++)
            Assert.True(areas[i].YMax < areas[i - 1].Y, $"The box at {areas[i]} overlaps the one at {areas[i - 1]}.");
    }
}
