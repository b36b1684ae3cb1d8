/*
 * Plays menu screens made of real parts, such as button lists, bags, pages about combatants,
 * descriptions and options, and checks what the player sees and what remains afterwards. A test
 * configures screen 0, and often screen 1 as the target of a button, before it opens them, then
 * sends keys or clicks. PlayedMenu.Shown and the results of Press and Click describe only the
 * focused box, while Texts collects the visible texts of all boxes. Many tests finish by leaving
 * the screen, to check that the pause, the menu state and changed settings are undone.
 */
using System.Linq;
using Halden;
using TarvFramework.Menu.Parts;
using Xunit;
using static TarvFramework.Tests.Fighters;
using static TarvFramework.Tests.Menus.Friends;

namespace TarvFramework.Tests.Menus;

/// <summary>Tests menu screens with real parts, used as a player would use them.</summary>
public class MenuPartTests
{
    private static MenuScreenItem Call(int screen, string name) => new() { screenID = screen, button = new(name) };

    /// <summary>
    /// Back is always the last button, so the number of steps down to it equals the number of
    /// items.
    /// </summary>
    private static ButtonListMenuPart Buttons(params MenuScreenItem[] items) => new() { item = items, backButton = new() { type = AddButtonType.Last } };

    /// <summary>
    /// Also covers boxes without the focus, such as pages and descriptions. Hidden objects and
    /// blank texts are skipped, and the rest is joined, as in "Now 80|Ren".
    /// </summary>
    private static string Texts => string.Join("|", World.Current.FindAll<CanvasText>().Where(text => text.WorldObject.ActiveInHierarchy && text.Text.Trim() != "").Select(text => text.Text));

    [Theory]
    [InlineData(GUISystemType.NewUI, true, false)]
    [InlineData(GUISystemType.LegacyGUI, false, true)]
    [InlineData(GUISystemType.NewUI, false, false)]
    public void AButtonOpensAnotherScreenWhichLeadsBack(GUISystemType gui, bool isSingle, bool pauses)
    {
        using var menu = new PlayedMenu(Start(gui));
        var status = Tarv.MenuScreens.Get(1);
        status.part = [Buttons(Call(0, "Nothing"))];
        // Both screens get the same setting, because it matters on the way there as well as on the
        // way back.
        PlayedMenu.Screen.singleScreen = isSingle;
        status.singleScreen = isSingle;
        PlayedMenu.Screen.pauseGame = pauses;
        status.pauseGame = pauses;
        Assert.Equal("[Status] Other Back", PlayedMenu.Open(Buttons(Call(1, "Status"), Call(0, "Other"))));
        Assert.Equal("[Nothing] Back", menu.Click("Status"));
        // A single screen closes when another one opens. Otherwise it stays open underneath.
        Assert.Equal(isSingle ? MenuStatus.Closed : MenuStatus.Opened, PlayedMenu.Screen.Status);
        // Either way the key leads back to the first screen, which has to be opened again if it
        // was closed.
        Assert.Equal("[Status] Other Back", menu.Press(Key.RightControl));
        // Two steps down from Status lie Other and then Back, which closes the last screen.
        Assert.Equal("-", menu.Press(Key.Down, Key.Down, Key.Return));
        // Leaving through Back must also end the menu state and the pause, or the game would stay
        // frozen without a visible menu.
        Assert.Equal((MenuStatus.Closed, false, false), (PlayedMenu.Screen.Status, Tarv.Control.InMenu, Tarv.Game.Paused));
    }

    /// <summary>A player may read a screen for minutes, so even a little garbage every frame would add up.</summary>
    [Theory]
    [InlineData(GUISystemType.NewUI)]
    [InlineData(GUISystemType.LegacyGUI)]
    public void AnIdleScreenAllocatesNothing(GUISystemType gui)
    {
        var world = Start(gui);
        using var menu = new PlayedMenu(world);
        // The item is marked as new, so that showing this mark is measured too.
        Tarv.Game.ActiveGroup.Leader!.Inventory.Add(new ItemShortcut(0, 1), markNewContent: true);
        PlayedMenu.Open(new InventoryMenuPart { guiBoxID2 = 1, useSubMenu = true });
        Assert.Equal(0, Gui.IdleBoxTests.Measure(world));
        menu.Press(Key.Return);
        // The number of choices is checked together with the measurement: if Return had closed
        // everything, an empty screen would pass as one that allocates nothing.
        Assert.Equal((1, 0), (PlayedMenu.Choices.Length, Gui.IdleBoxTests.Measure(world)));
    }

    /// <summary>The lower screen has paused the game. The upper screen doesn't pause it, but must still react to keys.</summary>
    [Theory]
    [InlineData(GUISystemType.NewUI)]
    [InlineData(GUISystemType.LegacyGUI)]
    public void AScreenOverAPausingOneReactsToKeys(GUISystemType gui)
    {
        using var menu = new PlayedMenu(Start(gui));
        var status = Tarv.MenuScreens.Get(1);
        // The description has a box of its own, so the upper screen consists of two boxes, of
        // which only the buttons take keys.
        status.part = [Buttons(Call(9, "Nothing")), new DescriptionMenuPart { always = true, guiBoxID = 1 }];
        (PlayedMenu.Screen.singleScreen, status.singleScreen, PlayedMenu.Screen.pauseGame) = (false, false, true);
        PlayedMenu.Open(Buttons(Call(1, "Status")));
        Assert.Equal("[Nothing] Back", menu.Press(Key.Return));
        Assert.Equal("Nothing [Back]", menu.Press(Key.Down));
        // Back closes only the upper screen. The lower one was open all the time and gets the
        // focus again.
        Assert.Equal("[Status] Back", menu.Press(Key.Return));
        Assert.Equal("-", menu.Press(Key.RightControl));
        // The lower screen caused the pause, so the pause must end when that screen closes.
        Assert.Equal((false, false), (Tarv.Control.InMenu, Tarv.Game.Paused));
    }

    [Theory]
    [InlineData(MenuItemType.Save)]
    [InlineData(MenuItemType.Load)]
    public void NothingBelowTheListOfSlotsCanBeClicked(MenuItemType type)
    {
        using var menu = new PlayedMenu(Start());
        // The slots get the side box, so they don't cover the buttons of the screen, which stay in
        // reach of a click.
        Tarv.SaveGameMenu.saveMenu.guiBoxID = Tarv.SaveGameMenu.loadMenu.guiBoxID = 1;
        PlayedMenu.Open(Buttons(new() { type = type, button = new("Slots") }, Call(1, "Status")));
        menu.Press(Key.Return);
        Assert.Equal("Side", PlayedMenu.Focus);
        // The button is visible but lies below the list of slots, so this click must have no
        // effect.
        menu.Click("List", "Status");
        Assert.Equal(("Side", MenuStatus.Closed), (PlayedMenu.Focus, Tarv.MenuScreens.Get(1).Status));
        menu.Press(Key.RightControl);
        // The same click works once the slots are closed. This proves that the first click did hit
        // the button and was ignored for the right reason.
        menu.Click("List", "Status");
        Assert.Equal(MenuStatus.Opened, Tarv.MenuScreens.Get(1).Status);
    }

    private sealed class Caller : IEventStarter
    {
        /// <summary>
        /// A counter and not a flag, so that a second notification would be noticed.
        /// </summary>
        public int Ended;

        public void EventEnded() => Ended++;

        public WorldObject? StarterObject => null;
    }

    /// <summary>
    /// When a menu screen ends, the code that has opened the screen is notified once. While a dialogue is open that can
    /// lead back to the screen, the screen hasn't ended yet.
    /// </summary>
    [Theory]
    [InlineData(MenuItemType.GlobalEvent, true, false, "-", 1)]
    [InlineData(MenuItemType.Close, true, false, "-", 1)]
    [InlineData(MenuItemType.MenuScreen, true, false, "-", 1)]
    [InlineData(MenuItemType.Save, false, false, "save:", 0, Key.RightControl, "[There] Back", 0)]
    [InlineData(MenuItemType.Save, false, false, "save:", 0, Key.Return, "[There] Back", 0)]
    [InlineData(MenuItemType.Save, false, true, "save:", 0, Key.RightControl, "[There] Back", 0)]
    [InlineData(MenuItemType.Save, false, true, "save:", 0, Key.Return, "-", 1)]
    [InlineData(MenuItemType.Load, false, false, "load:", 0, Key.RightControl, "[There] Back", 0)]
    public void TheCallerOfAScreenIsNotifiedOfItsEndWhereverItsButtonsLead(
        MenuItemType type, bool close, bool leaves, string shown, int ended, Key key = Key.RightControl, string after = "-", int endedAfter = 1)
    {
        using var menu = new PlayedMenu(Start());
        var (save, load) = (Tarv.SaveGameMenu.saveMenu, Tarv.SaveGameMenu.loadMenu);
        // The messages appear at the start of the shown text and tell the two lists of slots
        // apart.
        save.message = ["save"];
        load.message = ["load"];
        // Without a question and a notice, a single Return on a slot saves at once, and the next
        // text is already what follows the saving.
        save.useQuestion = false;
        save.useInfo = false;
        // With closeAfterSave, saving ends the screen and the caller hears of it. Without it, the
        // player returns to the buttons and the caller hears nothing yet.
        var list = Buttons(new MenuScreenItem { type = type, screenID = 9, eventID = 9, closeScreen = true, closeAfterSave = leaves, button = new("There") });
        list.close = close;
        var caller = new Caller();
        PlayedMenu.Screen.part = [list];
        // The screen is shown directly here, because the caller has to be passed along.
        PlayedMenu.Screen.Show(caller);
        PlayedMenu.Pass();
        Assert.StartsWith(shown, menu.Press(Key.Return));
        Assert.Equal(ended, caller.Ended);
        // The order in the tuple matters: the key is pressed first, and only then is the counter
        // read.
        Assert.Equal((after, endedAfter), (menu.Press(key), caller.Ended));
        // Closes the screen in the cases where it is still open. In the others it has ended
        // already, and this press must not notify the caller again.
        menu.Press(Key.RightControl);
        Assert.Equal((1, false), (caller.Ended, Tarv.Control.InMenu));
    }

    /// <summary>
    /// The bag should close after an action. But this action opens a dialogue in which the player chooses a slot, and after that the bag is
    /// open again. When the player closes the bag later, the screen that opened it must reappear.
    /// </summary>
    [Fact]
    public void AScreenKeptOpenByADialogueStillLeadsBack()
    {
        using var menu = new PlayedMenu(Start());
        Give(Kaede, Rice, 3);
        Tarv.MenuScreens.Get(1).part =
        [
            new InventoryMenuPart
            {
                // Both settings for closing are on. If the bag gave up its way back as soon as the
                // action starts, the last check would find no screen instead of the one with the
                // Bag button.
                typeDisplay = MenuTypeDisplay.Merged, closeAfter = true, closeAfterNoReturn = true,
                defaultAction = SubMenuAction.AssignShortcut, shortcutMenu = new() { item = [new() { button = new("Slot") }] },
            },
        ];
        PlayedMenu.Open(Buttons(Call(1, "Bag")));
        Assert.Equal("[Rice]", menu.Press(Key.Return));
        // Return on the rice starts the default action directly, without a submenu in between.
        Assert.Equal("[Slot]", menu.Press(Key.Return));
        Assert.Equal("[Rice]", menu.Press(Key.Return));
        Assert.Equal("[Bag] Back", menu.Press(Key.RightControl));
    }

    [Fact]
    public void MoneyStaysSelectedWhenSomethingElseIsFound()
    {
        using var menu = new PlayedMenu(Start());
        Give(Kaede, Rice, 3);
        Kaede.Inventory.SetMoney(0, 7);
        // The layout shows only the name, so the button reads "Gold" whatever the amount is.
        PlayedMenu.Open(new InventoryMenuPart { typeDisplay = MenuTypeDisplay.Merged, addMoney = true, contentLayout = new(ContentLayoutType.Text, ContentLayoutInfoType.None) });
        // The amount changes as well, so the entry must be recognized as money and not by its
        // quantity.
        Kaede.Inventory.SetMoney(0, 9);
        // Feast is sorted before Gold and pushes it from the first place to the second. A
        // selection kept by its number alone would now be on Feast.
        Give(Kaede, Feast, 1);
        PlayedMenu.Pass();
        Assert.Equal("Feast [Gold]! Rice", PlayedMenu.Shown);
    }

    /// <summary>Makes a page with a combatant's name as its title, and a line about the combatant's health.</summary>
    private static CombatantPage Page(string text) => new()
    {
        useTitle = true, title = ["%n"],
        statusElement = [new() { type = HUDStatusType.StatusValue, status = new() { listValues = StatusValueListType.No, statusID = Health, text = new() { text = [text] } } }],
    };

    /// <summary>
    /// The player first chooses which combatant the screen will be about. On a page that shows the whole group, he chooses there. On
    /// a page that shows only one combatant, a dialogue asks him.
    /// </summary>
    [Theory]
    [InlineData(MenuCombatantScope.Battle, false)]
    [InlineData(MenuCombatantScope.Battle, true)]
    [InlineData(MenuCombatantScope.Current, false)]
    public void TheUserOfAScreenIsChosenWithButtonsForCombatants(MenuCombatantScope scope, bool clicks)
    {
        using var menu = new PlayedMenu(Start());
        var call = Call(1, "Status");
        (call.selectCom, call.useCombatantPart) = (true, true);
        // The accept key also turns the pages of this part, as set below. While a user is being
        // chosen, the same key must choose a combatant instead.
        var group = new CombatantMenuPart { infoDisplay = new() { guiBoxID = 1, scope = scope, isButton = true, page = [Page("Health %"), Page("Life %")] } };
        (group.infoDisplay.pageKeys.acceptNext, Tarv.MenuScreens.Get(1).part) = (true, [new CombatantMenuPart { infoDisplay = new() { page = [Page("Now %")] } }]);
        // The loss makes Ren recognizable: only a page about him can say 80.
        Hurt(Ren, 20);
        PlayedMenu.Open(group, Buttons(call));
        Assert.Contains("Health 100", Texts);

        // Cancelling the choice of a user leads back to the buttons.
        menu.Press(Key.Return, Key.RightControl);
        Assert.Equal("[Status] Back", PlayedMenu.Shown);
        // The scope Current shows one combatant and asks with a dialogue, so there is no selection
        // on the page that could be remembered.
        if (scope != MenuCombatantScope.Current)
        {
            // Moves to Ren, cancels and starts the choice again. The selection must still be on
            // Ren, who has index 1.
            menu.Press(Key.Return, Key.Down, Key.RightControl, Key.Return);
            Assert.Equal(1, Tarv.GUI.Focus!.Content!.Selection);
            menu.Press(Key.RightControl);
            // With this setting, the selection must even survive closing the screen and opening it
            // again.
            PlayedMenu.Screen.rememberSelection = true;
            PlayedMenu.Screen.Close();
            PlayedMenu.Pass();
            PlayedMenu.Open(group, Buttons(call));
            menu.Press(Key.Return);
            Assert.Equal(1, Tarv.GUI.Focus!.Content!.Selection);
            // Goes back to Kaede before cancelling, because the step down at the end counts from
            // him. Without it, that step wouldn't start at the first combatant.
            menu.Press(Key.Up, Key.RightControl);
        }
        menu.Press(Key.Return);
        if (clicks)
            menu.Click(1);
        else
            menu.Press(Key.Down, Key.Return);
        // The second screen must be about Ren: its only page shows his health, 100 less 20, and
        // his name.
        Assert.Equal((Ren, "Now 80|Ren"), (Tarv.MenuScreens.Get(1).Combatant, Texts));
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void APageAboutAGroupLeavesOutHiddenMembers(bool showChoiceIcon, int selection)
    {
        using var menu = new PlayedMenu(Start());
        // Ren stands between the other two, so leaving him out moves Yuki from index 2 to index 1.
        Yuki.Group.HideMember(Ren);
        var display = new CombatantInformationDisplay { scope = MenuCombatantScope.Group, showChoiceIcon = showChoiceIcon, page = [Page("Health %")] };
        PlayedMenu.Open(new CombatantMenuPart { infoDisplay = display });
        // The page has one title, with the first member's name, but one line for each visible
        // member. With Ren there would be three lines.
        Assert.Equal("Health 100|Health 100|Kaede", Texts);
        // With the choice icon, the page opens with Yuki selected, at index 1. Without it, the
        // selection stays at 0, but the choices still belong to the same combatants.
        var page = display.GetPage(new CombatantMenuPart(), Yuki, 0);
        Assert.Equal((selection, Kaede, Yuki), (page.Selection, page.GetChoiceCombatant(0), page.GetChoiceCombatant(1)));
    }

    [Fact]
    public void PagesWrapAroundWithTheirKeys()
    {
        using var menu = new PlayedMenu(Start());
        Tarv.InputKeys.data = [.. Tarv.InputKeys.data, new("Next", Key.N, Key.None, InputHandling.Down), new("Previous", Key.B, Key.None, InputHandling.Down)];
        // The numbers are the positions of the two keys added above, which relies on five keys
        // being in the list already. A key added before them would shift both.
        var keys = new PageKeys { usePageKeys = true, nextPageKey = 5, prevPageKey = 6, acceptNext = true };
        InformationPage Info(string text) => new() { informationElement = [new() { text = [text] }] };
        foreach (var part in new BaseMenuPart[]
        {
            new CombatantMenuPart { infoDisplay = new() { pageKeys = keys, page = [Page("one"), Page("two"), Page("three")] } },
            new InformationMenuPart { infoDisplay = new() { pageKeys = keys, page = [Info("one"), Info("two"), Info("three")] } },
        })
        {
            PlayedMenu.Open(part);
            Assert.Contains("one", Texts);
            // From the first page, B wraps back to the third and N wraps forward to the first.
            // Return then goes on to the second and third, and N wraps around again.
            foreach (var (key, text) in new[] { (Key.B, "three"), (Key.N, "one"), (Key.Return, "two"), (Key.Return, "three"), (Key.N, "one") })
            {
                menu.Press(key);
                Assert.StartsWith(text, Texts);
            }
            menu.Press(Key.RightControl);
            Assert.Equal(MenuStatus.Closed, PlayedMenu.Screen.Status);
        }
    }

    [Fact]
    public void PartsWithoutPagesAreEmpty()
    {
        using var menu = new PlayedMenu(Start());
        PlayedMenu.Open(
            new CombatantMenuPart { showOkButton = true, infoDisplay = new() { page = [], pageKeys = { acceptNext = true } } },
            new GroupCombatantMenuPart { infoDisplay = new() { page = [] } }, new InformationMenuPart { infoDisplay = new() { page = [] } });
        // Return would turn to the next page, but there is none. With zero pages this must neither
        // fail nor close the screen.
        menu.Press(Key.Return);
        Assert.Equal((MenuStatus.Opened, "Ok"), (PlayedMenu.Screen.Status, Texts));
    }

    [Fact]
    public void ThePagesOfMembersFollowTheSelectionInTheirList()
    {
        using var menu = new PlayedMenu(Start());
        // Different losses give each member a number of his own: Kaede 100, Ren 80 and Yuki 40.
        Hurt(Ren, 20);
        Hurt(Yuki, 60);
        GroupCombatantMenuPart About(GroupMenuCombatantScope scope, string text) => new() { scope = scope, infoDisplay = new() { page = [Page(text)] } };
        PlayedMenu.Open(
            new GroupMenuPart { showActionBox = false }, About(GroupMenuCombatantScope.Battle, "Fighter %"),
            About(GroupMenuCombatantScope.NonBattle, "Other %"), About(GroupMenuCombatantScope.Both, "Last %"));
        // Selects Ren, who is a fighter. The parts for fighters and for both kinds therefore show
        // his 80, while the part for the others can only show Yuki's 40.
        menu.Press(Key.Down);
        foreach (var text in new[] { "Fighter 80", "Other 40", "Last 80" })
            Assert.Contains(text, Texts);
    }

    [Theory]
    [InlineData(false, true, "Letter: An old one.", "")]
    [InlineData(true, true, "Letter: An old one.", ": .")]
    [InlineData(true, false, ": .", ": .")]
    public void TheSelectedButtonIsDescribed(bool always, bool contentFallback, string letter, string back)
    {
        using var menu = new PlayedMenu(Start());
        var call = Call(1, "Letter");
        call.button.button[0].description = "An old one";
        // The codes in the text stand for the name and the description. If there is nothing to
        // describe, ": ." remains, and only a part that is always visible still shows it.
        var part = new DescriptionMenuPart { guiBoxID = 1, always = always, contentFallback = contentFallback, useCustomText = true, text = ["%cn: %cd."] };
        PlayedMenu.Open(Buttons(call), part);
        // The button opens a screen and isn't about an item, so its own name and description are
        // used only with contentFallback.
        Assert.Equal(letter, Described());
        menu.Press(Key.Down);
        Assert.Equal(back, Described());
        menu.Press(Key.Up);
        Assert.Equal(letter, Described());
        // If an item is passed along, it takes precedence over the two texts. The rice has no
        // description, so nothing follows its name.
        part.Show("An old one", "Letter", Tarv.Items.Get(Rice));
        PlayedMenu.Pass(20);
        Assert.Equal("Rice: .", Described());

        // The buttons are visible texts too, so they are taken out, and what remains comes from
        // the description's box.
        static string Described() => string.Join("|", Texts.Split('|').Except(["Letter", "Back"]));
    }

    [Fact]
    public void AButtonAppearsWhenItsRequirementIsMet()
    {
        using var menu = new PlayedMenu(Start());
        // The requirement is met when the game variable "key" is true. It isn't set yet, so the
        // requirement fails at first.
        Tarv.Requirements.data = [new("Key") { variables = new() { gameVariable = [new() { key = new("key"), type = GameVariableType.Bool }] } }];
        var (gate, chest) = (Call(1, "Gate"), Call(1, "Chest"));
        (gate.useReq, gate.reqHide, chest.useReq) = (true, true, true);
        // Gate is hidden while its requirement isn't met, but Chest has no reqHide and is only
        // inactive.
        Assert.Equal("[Road] Chest! Back", PlayedMenu.Open(Buttons(gate, Call(1, "Road"), chest)));
        Tarv.Game.Variables.Set("key", true);
        menu.Press(Key.Down);
        // Eleven frames of 0.1 seconds make 1.1 seconds, in which the open screen must notice the
        // variable by itself, without being opened again.
        World.Current.Pass(11, frame: 0.1f);
        Assert.Equal("Gate [Road] Chest Back", PlayedMenu.Shown);
    }

    [Theory]
    [InlineData(GUISystemType.NewUI)]
    [InlineData(GUISystemType.LegacyGUI)]
    public void OptionsApplyAtOnceAndAreResetByCancelling(GUISystemType gui)
    {
        using var menu = new PlayedMenu(Start(gui));
        // The options must also react to keys while their screen has paused the game.
        PlayedMenu.Screen.pauseGame = true;
        Tarv.Game.MusicVolume = 0.5f;
        var part = new OptionsMenuPart { gameOptions = [new() { type = GameOptionType.MusicVolume, volumeAsInt = true }, new() { type = GameOptionType.TextSpeed }] };
        // Cancelling and closing from code both restore the old volume, and only accepting keeps
        // the new one. Accepting comes last, because every round has to start at 0.5.
        foreach (var (leave, kept) in new (System.Action, float)[]
        {
            (() => menu.Press(Key.RightControl), 0.5f), (PlayedMenu.Screen.Close, 0.5f), (() => menu.Press(Key.Return), 0.7f),
        })
        {
            PlayedMenu.Open(part);
            // Each step adds 0.1, so the volume is 0.7 before the player has accepted anything.
            menu.Press(Key.Right, Key.Right);
            Assert.Equal(0.7f, Tarv.Game.MusicVolume, 0.001f);
            leave();
            PlayedMenu.Pass(20);
            Assert.Equal((MenuStatus.Closed, kept), (PlayedMenu.Screen.Status, Tarv.Game.MusicVolume));
        }
    }

    [Fact]
    public void AnOptionThatAddsToItsVariableCanBeResetToo()
    {
        using var menu = new PlayedMenu(Start());
        Tarv.Game.Variables.Set("gold", 3);
        PlayedMenu.Open(new OptionsMenuPart
        {
            gameOptions = [new() { variableKey = new("gold"), inputType = GameVariableInputType.Float, floatOperator = FormulaOperator.Add, asInt = true, minValue = new(), maxValue = new(9) }],
        });
        menu.Press(Key.Right);
        // The option starts at 3, one step makes it 4, and this is added to the 3 in the variable.
        Assert.Equal(7, Tarv.Game.Variables.GetFloat("gold"));
        menu.Press(Key.RightControl);
        // Cancelling must write the old value back directly. Sent through the same addition, the 3
        // would turn 7 into 10.
        Assert.Equal(3, Tarv.Game.Variables.GetFloat("gold"));
    }
}
