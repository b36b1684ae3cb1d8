/*
 * Opens submenus and selection dialogues in a running game, answers them with keys and clicks, and
 * compares the visible buttons, the bags and the status values with what should be there.
 * Dialogues for items are given a recording menu part, which they notify through SubMenuClosed and
 * CombatantChoiceClosed, so its list of results shows how they ended and in what order. Opening,
 * closing and input take effect only over the following frames, so a test must let frames pass
 * before it reads the screen. The last tests end dialogues from outside, through the menu or an
 * event, instead of answering them.
 */
using System.Collections.Generic;
using Halden;
using TarvFramework.Events.Steps;
using TarvFramework.Menu.Parts;
using TarvFramework.Tests.Gui;
using Xunit;
using static TarvFramework.Tests.Fighters;
using static TarvFramework.Tests.Menus.Friends;

namespace TarvFramework.Tests.Menus;

/// <summary>Tests the dialogues that a menu's lists open: what to do with an item, for whom, how many, and in which slot.</summary>
public class MenuDialogueTests
{
    /// <summary>A menu part that records how its dialogues end.</summary>
    private sealed class List : BaseMenuPart
    {
        /// <summary>
        /// Filled in the order of the notifications and not cleared within a test, so every check
        /// compares the whole history up to that point.
        /// </summary>
        public readonly List<string> Results = [];
        /// <summary>
        /// Must be set before an action is used. When it is true, the feast is used at once instead
        /// of asking for a target.
        /// </summary>
        public bool isForUser;

        public override bool OnScreenCombatant => isForUser;

        public override void CombatantChoiceClosed(bool canceled) => Results.Add(canceled ? "nobody" : "chosen");

        /// <summary>
        /// The words differ from those for the choice of a combatant, so one list shows which of
        /// the two dialogues has ended, and how.
        /// </summary>
        public override void SubMenuClosed(bool canceled) => Results.Add(canceled ? "back" : "done");

        public override bool IsFocused() => true;

        public override void Refresh() { }

        public override void Show(MenuScreen s) { }

        public override void ChangeCombatant(Combatant? old) { }

        public override void CloseImmediate() { }

        public override void Close() { }

        /// <summary>
        /// Show and Close do nothing here, so the part reports both states at once: whichever one
        /// is waited for is already reached.
        /// </summary>
        public override bool IsOpened => true;

        public override bool IsClosed => true;
    }

    /// <summary>
    /// xUnit creates a new instance of the class for every test case, so no results carry over from
    /// one case to the next.
    /// </summary>
    private readonly List list = new();

    /// <summary>
    /// ConvertAll keeps the order, so the buttons appear in the order of the arguments.
    /// </summary>
    private static SubMenu Actions(params SubMenuAction[] actions) => new() { item = System.Array.ConvertAll(actions, SubMenuItem.Create) };

    /// <summary>
    /// Makes a new submenu at every access. To change a setting, keep the result in a variable
    /// first, or the change is lost with the temporary object.
    /// </summary>
    private static SubMenu All => Actions(SubMenuAction.Use, SubMenuAction.Give, SubMenuAction.Remove, SubMenuAction.Drop, SubMenuAction.LevelUp, SubMenuAction.Back);

    [Theory]
    [InlineData(GUISystemType.NewUI, false)]
    [InlineData(GUISystemType.LegacyGUI, true)]
    public void FoodIsUsedOnTheChosenCombatant(GUISystemType gui, bool pauses)
    {
        using var game = new PlayedMenu(Start(gui));
        PlayedMenu.Screen.pauseGame = pauses;
        PlayedMenu.Open(list);
        // Ren falls from 100 to 50, so the 80 checked below means that the rice gave back 30.
        Hurt(Ren, 50);
        var rice = Give(Kaede, Rice, 3);
        All.Show(rice, list, useAction: false);
        PlayedMenu.Pass(20);
        // Six actions were asked for, but only five are shown: rice has no levels, so Level Up is
        // left out.
        Assert.Equal("[Use] Give Remove Drop Back", PlayedMenu.Shown);
        // Yuki is missing because only the members of the battle group are offered.
        Assert.Equal("[Kaede] Ren", game.Press(Key.Return));
        Assert.Equal("-", game.Click("Ren"));
        Assert.Equal((80, 2), (Ren.Status[Health].GetValue(), rice.Quantity));
        // Choosing Use closes the submenu, which counts as "back". The choice of Ren is reported
        // separately after that.
        Assert.Equal(["back", "chosen"], list.Results);
    }

    /// <summary>The same key cancels a dialogue and closes a menu screen. If both are open, a press must only cancel the dialogue.</summary>
    [Fact]
    public void CancellingADialogueReturnsToTheOpenScreen()
    {
        using var game = new PlayedMenu(Start());
        (PlayedMenu.Screen.useCloseKey, PlayedMenu.Screen.closeKeyID) = (true, 4);
        PlayedMenu.Open(list);
        var rice = Give(Kaede, Rice, 3);
        All.Show(rice, list, useAction: false);
        PlayedMenu.Pass(20);
        // If this press reached the screen as well, the screen would close and the check for an
        // opened screen at the end would fail.
        Assert.Equal("-", game.Press(Key.RightControl));
        All.Show(rice, list, useAction: false);
        PlayedMenu.Pass(20);
        // Return chooses Use, which opens the choice of a combatant, and the second key cancels
        // that choice.
        Assert.Equal("-", game.Press(Key.Return, Key.RightControl));
        var menu = All;
        menu.closeOutOfBoxClick = true;
        menu.Show(rice, list, useAction: false);
        PlayedMenu.Pass(20);
        // The point must lie outside the submenu's box, as only such a click closes it through
        // closeOutOfBoxClick.
        BoxTests.Click(World.Current, 900, 600);
        PlayedMenu.Pass(20);
        // The first round gives "back", the second gives "back" for the submenu and "nobody" for
        // the choice, and the click outside gives the last "back".
        Assert.Equal(["back", "back", "nobody", "back"], list.Results);
        Assert.Equal((MenuStatus.Opened, 3), (PlayedMenu.Screen.Status, rice.Quantity));
        // No dialogue is open any more, so now the same key closes the screen.
        game.Press(Key.RightControl);
        Assert.Equal(MenuStatus.Closed, PlayedMenu.Screen.Status);
    }

    [Fact]
    public void ItemsCanBeGivenRemovedAndDropped()
    {
        using var game = new PlayedMenu(Start());
        PlayedMenu.Open(list);
        // Without this, Yuki couldn't receive anything, as he isn't in the battle group.
        Tarv.CombatantSelections.Get(0).onlyBattle = false;
        var rice = Give(Kaede, Rice, 9);
        // Kaede owns the rice, so he isn't offered as a receiver.
        Run(SubMenuAction.Give);
        Assert.Equal("[Ren] Yuki", PlayedMenu.Shown);
        // The second friend in the list gets two portions of rice.
        game.Press(Key.Down, Key.Return, Key.Right, Key.Return);
        Run(SubMenuAction.Remove);
        game.Press(Key.Return);
        Run(SubMenuAction.Drop);
        game.Press(Key.Return);
        // Of nine portions, two go to Yuki, one is removed and one is dropped, which leaves five.
        // Remove and Drop are accepted with the quantity they start with, which is one.
        Assert.Equal((2, 5), (Yuki.Inventory.GetCount(rice), Kaede.Inventory.GetCount(rice)));

        // Uses the action directly, without a submenu around it, so the first thing on the screen
        // is the action's own dialogue.
        void Run(SubMenuAction action)
        {
            SubMenuItem.Create(action).Use(rice, list);
            PlayedMenu.Pass(20);
        }
    }

    /// <summary>An event takes some of the rice away while the player is choosing a quantity.</summary>
    [Theory]
    [InlineData(7, 2)]
    [InlineData(9, 0)]
    public void NobodyCanGiveMoreThanIsLeft(int taken, int given)
    {
        using var game = new PlayedMenu(Start());
        PlayedMenu.Open(list);
        var rice = Give(Kaede, Rice, 9);
        SubMenuItem.Create(SubMenuAction.Give).Use(rice, list);
        PlayedMenu.Pass(20);
        // Return chooses Ren, and the two steps to the right raise the quantity from one to three.
        game.Press(Key.Return, Key.Right, Key.Right);
        // The dialogue still asks for three portions, but now only two or none are left, so the
        // quantity must be limited when it is accepted and not only when the dialogue opens.
        Kaede.Inventory.Remove(rice, taken);
        game.Press(Key.Return);
        Assert.Equal((0, given), (Kaede.Inventory.GetCount(rice), Ren.Inventory.GetCount(rice)));
    }

    [Theory]
    [InlineData(true, "[Back]")]
    [InlineData(false, "[Use]! Give! Remove! Drop! Level Up! Back")]
    public void ImpossibleActionsAreLeftOutOrInactive(bool onlyAvailable, string shown)
    {
        using var game = new PlayedMenu(Start());
        // The whole group now shares one bag, so there is nobody to give the letter to.
        Tarv.InventorySettings.type = CombatantScope.Group;
        PlayedMenu.Open(list);
        var menu = All;
        menu.onlyAvailable = onlyAvailable;
        menu.Show(Give(Kaede, Letter, 1), list);
        PlayedMenu.Pass(20);
        Assert.Equal(shown, PlayedMenu.Shown);
        // There is neither a possible action nor a Back button here, so there is nothing to show
        // and Show must answer false.
        Assert.False(Actions(SubMenuAction.Use).Show(new ItemShortcut(Letter, 1), list));
    }

    [Theory]
    [InlineData(false, "[All Allies]")]
    [InlineData(true, "-")]
    public void AFeastIsUsedOnEverybody(bool isForUser, string shown)
    {
        using var game = new PlayedMenu(Start());
        PlayedMenu.Open(list);
        list.isForUser = isForUser;
        Hurt(Kaede, 50);
        Hurt(Ren, 50);
        // Use answers true only if the action is finished at once. If it has to ask first, it
        // answers false and the feast is used later, by the key below.
        var isDone = SubMenuItem.Create(SubMenuAction.Use).Use(Give(Kaede, Feast, 1), list);
        PlayedMenu.Pass(20);
        Assert.Equal((isForUser, shown), (isDone, PlayedMenu.Shown));
        game.Press(Key.Return);
        Assert.Equal((80, 80), (Kaede.Status[Health].GetValue(), Ren.Status[Health].GetValue()));
        // Asking for a target must not have changed who fights: Yuki still stands outside.
        Assert.Equal(2, Kaede.Group.BattleSize);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(1)]
    public void ALevelUpRaisesOnlyOnePieceOfAStack(int quantity)
    {
        using var game = new PlayedMenu(Start());
        PlayedMenu.Open(list);
        Kaede.Status[Experience].AddValue(15, checkDeath: true, checkLevelUp: true, showNotification: true, showConsole: true);
        // Read after the gain, so that the check below measures only the price of the level, which
        // is 10.
        var before = Kaede.Status[Experience].GetValue();
        var swords = new EquipShortcut(EquipSet.Weapon, 0, 1, quantity);
        Kaede.Inventory.Add(swords);
        var action = SubMenuItem.Create(SubMenuAction.LevelUp);
        Assert.True(action.Use(swords, list));
        // From three swords, two stay at level 1 and one reaches level 2. From a single sword,
        // none stays at level 1.
        Assert.Equal((quantity - 1, 1), (Kaede.Inventory.Weapons.GetEquipCount(0, 1), Kaede.Inventory.Weapons.GetEquipCount(0, 2)));
        Assert.Equal(before - 10, Kaede.Status[Experience].GetValue());
        // The rest of the experience isn't enough for another level.
        Assert.False(action.Use(swords, list));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void FoodCanBePutIntoAShortcutSlot(bool removesAgain)
    {
        using var game = new PlayedMenu(Start());
        PlayedMenu.Open(list);
        var rice = Give(Kaede, Rice, 3);
        var slots = new AssignShortcutMenu
        {
            remove2ndAssign = removesAgain, backButton = new() { type = AddButtonType.First },
            item = [new() { slot = new() { index = 0 }, button = new("Left") }, new() { slot = new() { index = 1 }, button = new("Right") }],
        };
        var actions = new SubMenu { item = [new() { type = SubMenuAction.AssignShortcut, ownContent = true, button = PerLanguage.Info("Assign"), shortcutMenu = slots }] };
        actions.Show(rice, list);
        PlayedMenu.Pass(20);
        Assert.Equal("[Back] Left Right", game.Press(Key.Return));
        // Back leads from the slots to the submenu they were opened from, and doesn't end the
        // whole dialogue.
        Assert.Equal("[Assign]", game.Press(Key.Return));
        Assert.Equal("[Back] Left Right", game.Press(Key.Return));
        Assert.Equal("-", game.Click("Right"));
        // Assign was chosen twice, and going back in between is not reported as "back".
        Assert.Equal(["done", "done"], list.Results);
        // The slot must hold the same stack, not an equal one.
        Assert.Same(rice, Kaede.Shortcuts.Current![1]);

        // The choice of a slot also works without a submenu before it. The right slot already
        // holds the rice, so choosing it again tests remove2ndAssign.
        slots.Show(rice, list);
        PlayedMenu.Pass(20);
        game.Click("Right");
        Assert.Equal(removesAgain ? null : rice, Kaede.Shortcuts.Current![1]);
        slots.Show(rice, list);
        PlayedMenu.Pass(20);
        game.Press(Key.RightControl);
        // The click on a slot of the directly opened menu has added nothing to the results. Only
        // cancelling has.
        Assert.Equal(["done", "done", "back"], list.Results);
        (slots.item, slots.backButton.type) = ([], AddButtonType.None);
        // Without slots and without a Back button there is nothing to choose.
        Assert.False(slots.Show(rice, list));
    }

    [Fact]
    public void TheSelectionDialogueOffersTheCombatantsInItsSettings()
    {
        using var game = new PlayedMenu(Start());
        PlayedMenu.Open(list);
        var (dialogue, group, answers) = (Tarv.CombatantSelections.Get(0), Kaede.Group, new List<string>());
        (dialogue.onlyBattle, dialogue.rememberSelection, dialogue.backButton.type) = (false, true, AddButtonType.First);
        Ask();
        Assert.Equal("[Back] Kaede Ren Yuki", PlayedMenu.Shown);
        game.Press(Key.Down, Key.Return);
        Ask();
        // The selection is remembered: Kaede was chosen last, so he is selected now instead of
        // Back.
        Assert.Equal("Back [Kaede] Ren Yuki", PlayedMenu.Shown);
        game.Press(Key.Up, Key.Return);
        // The dialogue must not have changed the group itself.
        Assert.Equal(3, group.Size);

        group.HideMember(Ren);
        group.HideMember(Yuki);
        // Only Kaede is left to choose, so he is accepted without a dialogue. The Back button
        // doesn't count as a second choice.
        dialogue.autoAcceptOne = true;
        Ask();
        Assert.Equal("-", PlayedMenu.Shown);
        dialogue.showHiddenMembers = true;
        Ask();
        // Asking again closes the open question.
        Ask();
        Assert.Equal("[Back] Kaede Ren Yuki", PlayedMenu.Shown);
        game.Press(Key.RightControl);
        // Each of the five calls is answered exactly once: Kaede, Back, Kaede accepted
        // automatically, the question that was replaced, and the cancelled one.
        Assert.Equal(["Kaede", "-", "Kaede", "-", "-"], answers);

        void Ask()
        {
            dialogue.ShowSelect(Kaede, chosen => answers.Add(chosen?.GetName() ?? "-"), canCancel: true);
            PlayedMenu.Pass(20);
        }
    }

    /// <summary>A game can end while the player is still choosing, for example because an event loads another game.</summary>
    [Fact]
    public void DialoguesEndWithTheirGame()
    {
        using var game = new PlayedMenu(Start());
        PlayedMenu.Open(list);
        var rice = Give(Kaede, Rice, 3);
        foreach (var open in new System.Action[]
        {
            () => All.Show(rice, list), () => SubMenuItem.Create(SubMenuAction.Use).Use(rice, list),
            () => SubMenuItem.Create(SubMenuAction.Drop).Use(rice, list),
        })
        {
            open();
            PlayedMenu.Pass(20);
            Assert.True(Tarv.GUI.FocusBlocked);
            // Ends the dialogue from outside. The key after it must find nothing to answer, and
            // the focus must be free again.
            Tarv.Menu.Clear();
            Assert.Equal("-", game.Press(Key.Return));
            Assert.False(Tarv.GUI.FocusBlocked);
            PlayedMenu.Open(list);
        }
        Assert.Equal(3, rice.Quantity);
        // A dialogue that ends with its game doesn't report to the part, neither as done nor as
        // cancelled.
        Assert.Empty(list.Results);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void BreakingOffAnEventClosesItsChoiceOfCombatants(bool forMenu)
    {
        using var game = new PlayedMenu(Start());
        var they = StepRun.The("they");
        // Both steps wait for the player to choose a combatant: one to find the user of a menu
        // screen, the other to store the choice.
        BaseEventStep ask = forMenu ? new CallMenuScreenStep { setUser = true, selectCombatant = true, userObject = they }
            : new CombatantSelectionDialogueStep { usedObject = they, type = CombatantSelectionDialogueType.Members };
        var asking = new MoveEvent { SelectedData = new("they", new List<Combatant> { Kaede }) }.With(ask);
        asking.StartEvent(null, null);
        PlayedMenu.Pass(20);
        // Only the start is compared, because the two steps may offer different buttons after Ren.
        Assert.StartsWith("[Kaede] Ren", PlayedMenu.Shown);
        asking.BreakOff();
        PlayedMenu.Pass(20);
        // The box must be gone and the focus released, or the broken-off event would go on
        // blocking the menus.
        Assert.Equal(("-", false), (PlayedMenu.Shown, Tarv.GUI.FocusBlocked));
    }
}
