using System.Collections.Generic;
using Halden;
using TarvFramework.Menu.Parts;
using TarvFramework.Tests.Gui;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Menus;

/// <summary>The dialogues that a menu's lists open: what to do with a thing, to whom, how much, and on which slot.</summary>
public class MenuDialogueTests
{
    /// <summary>A list that hears how its dialogues end.</summary>
    private sealed class List : BaseMenuPart
    {
        public readonly List<string> Heard = [];
        public bool isForUser;

        public override bool OnScreenCombatant => isForUser;

        public override void CombatantChoiceClosed(bool canceled) => Heard.Add(canceled ? "nobody" : "chosen");

        public override void SubMenuClosed(bool canceled) => Heard.Add(canceled ? "back" : "done");

        public override bool IsFocused() => true;

        public override void Refresh() { }

        public override void Show(MenuScreen s) { }

        public override void ChangeCombatant(Combatant? old) { }

        public override void CloseImmediate() { }

        public override void Close() { }

        public override bool IsOpened => true;

        public override bool IsClosed => true;
    }

    private readonly List list = new();

    private static SubMenu Actions(params SubMenuAction[] actions) => new() { item = System.Array.ConvertAll(actions, SubMenuItem.Create) };

    private static SubMenu All => Actions(SubMenuAction.Use, SubMenuAction.Give, SubMenuAction.Remove, SubMenuAction.Drop, SubMenuAction.LevelUp, SubMenuAction.Back);

    [Theory]
    [InlineData(GUISystemType.NewUI, false)]
    [InlineData(GUISystemType.LegacyGUI, true)]
    public void FoodIsUsedOnWhomThePlayerChooses(GUISystemType gui, bool pauses)
    {
        using var game = new MenuGame(gui);
        MenuGame.Menu.pauseGame = pauses;
        game.Open(list);
        Hurt(game.Ren, 50);
        var rice = MenuGame.Give(game.Kaede, MenuGame.Rice, 3);
        All.Show(rice, list, useAction: false);
        game.Step();
        Assert.Equal("[Use] Give Remove Drop Back", MenuGame.Shown);
        Assert.Equal("[Kaede] Ren", game.Press(Key.Return));
        Assert.Equal("-", game.Click("Ren"));
        Assert.Equal((80, 2), (game.Ren.Status[Health].GetValue(), rice.Quantity));
        Assert.Equal(["back", "chosen"], list.Heard);
    }

    /// <summary>The screen's own close key is the same, and leaves the press to the dialogue.</summary>
    [Fact]
    public void CancellingADialogueLeadsBackAndLeavesTheScreenOpen()
    {
        using var game = new MenuGame();
        (MenuGame.Menu.useCloseKey, MenuGame.Menu.closeKeyID) = (true, 4);
        game.Open(list);
        var rice = MenuGame.Give(game.Kaede, MenuGame.Rice, 3);
        All.Show(rice, list, useAction: false);
        game.Step();
        Assert.Equal("-", game.Press(Key.RightControl));
        All.Show(rice, list, useAction: false);
        game.Step();
        Assert.Equal("-", game.Press(Key.Return, Key.RightControl));
        var menu = All;
        menu.closeOutOfBoxClick = true;
        menu.Show(rice, list, useAction: false);
        game.Step();
        BoxTests.Click(game.World, 900, 600);
        game.Step();
        Assert.Equal(["back", "back", "nobody", "back"], list.Heard);
        Assert.Equal((MenuStatus.Opened, 3), (MenuGame.Menu.Status, rice.Quantity));
        game.Press(Key.RightControl);
        Assert.Equal(MenuStatus.Closed, MenuGame.Menu.Status);
    }

    [Fact]
    public void ThingsAreGivenRemovedAndDropped()
    {
        using var game = new MenuGame();
        game.Open(list);
        Tarv.CombatantSelections.Get(0).onlyBattle = false;
        var rice = MenuGame.Give(game.Kaede, MenuGame.Rice, 9);
        Run(SubMenuAction.Give);
        Assert.Equal("[Ren] Yuki", MenuGame.Shown);
        // The second one gets two.
        game.Press(Key.Down, Key.Return, Key.Right, Key.Return);
        Run(SubMenuAction.Remove);
        game.Press(Key.Return);
        Run(SubMenuAction.Drop);
        game.Press(Key.Return);
        Assert.Equal((2, 5), (game.Yuki.Inventory.GetCount(rice), game.Kaede.Inventory.GetCount(rice)));

        void Run(SubMenuAction action)
        {
            SubMenuItem.Create(action).Use(rice, list, null, false);
            game.Step();
        }
    }

    [Theory]
    [InlineData(true, "[Back]")]
    [InlineData(false, "[Use]! Give! Remove! Drop! Level Up! Back")]
    public void WhatCannotBeDoneIsLeftOutOrInactive(bool onlyAvailable, string shown)
    {
        using var game = new MenuGame();
        Tarv.InventorySettings.type = CombatantScope.Group;
        game.Open(list);
        var menu = All;
        menu.onlyAvailable = onlyAvailable;
        menu.Show(MenuGame.Give(game.Kaede, MenuGame.Letter, 1), list, false);
        game.Step();
        Assert.Equal(shown, MenuGame.Shown);
        Assert.False(Actions(SubMenuAction.Use).Show(new ItemShortcut(MenuGame.Letter, 1), list, false));
    }

    [Theory]
    [InlineData(false, "[All Allies]")]
    [InlineData(true, "-")]
    public void AFeastIsForEverybody(bool isForUser, string shown)
    {
        using var game = new MenuGame();
        game.Open(list);
        list.isForUser = isForUser;
        Hurt(game.Kaede, 50);
        Hurt(game.Ren, 50);
        var isDone = SubMenuItem.Create(SubMenuAction.Use).Use(MenuGame.Give(game.Kaede, MenuGame.Feast, 1), list, null, false);
        game.Step();
        Assert.Equal((isForUser, shown), (isDone, MenuGame.Shown));
        game.Press(Key.Return);
        Assert.Equal((80, 80), (game.Kaede.Status[Health].GetValue(), game.Ren.Status[Health].GetValue()));
        Assert.Equal(2, game.Kaede.Group.BattleSize);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(1)]
    public void OnePieceOfAStackGainsALevel(int quantity)
    {
        using var game = new MenuGame();
        game.Open(list);
        game.Kaede.Status[Experience].AddValue(15, false, true, true, false, true, true);
        var before = game.Kaede.Status[Experience].GetValue();
        var swords = new EquipShortcut(EquipSet.Weapon, 0, 1, quantity);
        game.Kaede.Inventory.Add(swords, false, false, false);
        var action = SubMenuItem.Create(SubMenuAction.LevelUp);
        Assert.True(action.Use(swords, list, null, false));
        Assert.Equal((quantity - 1, 1), (game.Kaede.Inventory.Weapons.GetEquipCount(0, 1), game.Kaede.Inventory.Weapons.GetEquipCount(0, 2)));
        Assert.Equal(before - 10, game.Kaede.Status[Experience].GetValue());
        // The rest of the experience is not enough for another.
        Assert.False(action.Use(swords, list, null, false));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void FoodIsPutOnAShortcutSlot(bool removesAgain)
    {
        using var game = new MenuGame();
        game.Open(list);
        var rice = MenuGame.Give(game.Kaede, MenuGame.Rice, 3);
        var slots = new AssignShortcutMenu
        {
            remove2ndAssign = removesAgain, backButton = new() { type = AddButtonType.First },
            item = [new() { slot = new() { index = 0 }, button = new("Left") }, new() { slot = new() { index = 1 }, button = new("Right") }],
        };
        var actions = new SubMenu { item = [new() { type = SubMenuAction.AssignShortcut, ownContent = true, button = PerLanguage.Info("Assign"), shortcutMenu = slots }] };
        actions.Show(rice, list, false);
        game.Step();
        Assert.Equal("[Back] Left Right", game.Press(Key.Return));
        Assert.Equal("[Assign]", game.Press(Key.Return));
        Assert.Equal("[Back] Left Right", game.Press(Key.Return));
        Assert.Equal("-", game.Click("Right"));
        Assert.Equal(["done", "done"], list.Heard);
        Assert.Same(rice, game.Kaede.Shortcuts.Current![1]);

        slots.Show(rice, list, null, false);
        game.Step();
        game.Click("Right");
        Assert.Equal(removesAgain ? null : rice, game.Kaede.Shortcuts.Current![1]);
        slots.Show(rice, list, null, false);
        game.Step();
        game.Press(Key.RightControl);
        Assert.Equal(["done", "done", "back"], list.Heard);
        (slots.item, slots.backButton.type) = ([], AddButtonType.None);
        Assert.False(slots.Show(rice, list, null, false));
    }

    [Fact]
    public void TheDialogueForCombatantsOffersWhomItsSettingsSay()
    {
        using var game = new MenuGame();
        game.Open(list);
        var (dialogue, group, heard) = (Tarv.CombatantSelections.Get(0), game.Kaede.Group, new List<string>());
        (dialogue.onlyBattle, dialogue.rememberSelection, dialogue.backButton.type) = (false, true, AddButtonType.First);
        Ask();
        Assert.Equal("[Back] Kaede Ren Yuki", MenuGame.Shown);
        game.Press(Key.Down, Key.Return);
        Ask();
        Assert.Equal("Back [Kaede] Ren Yuki", MenuGame.Shown);
        game.Press(Key.Up, Key.Return);
        // The group itself keeps its members.
        Assert.Equal(3, group.Size);

        group.HideMember(game.Ren);
        group.HideMember(game.Yuki);
        dialogue.autoAcceptOne = true;
        Ask();
        Assert.Equal("-", MenuGame.Shown);
        dialogue.showHiddenMembers = true;
        Ask();
        // Whoever asks anew takes the open question away.
        Ask();
        Assert.Equal("[Back] Kaede Ren Yuki", MenuGame.Shown);
        game.Press(Key.RightControl);
        Assert.Equal(["Kaede", "-", "Kaede", "-", "-"], heard);

        void Ask()
        {
            dialogue.ShowSelect(game.Kaede, chosen => heard.Add(chosen?.GetName() ?? "-"), canCancel: true);
            game.Step();
        }
    }

    /// <summary>As when an event loads a game while the player is still choosing.</summary>
    [Fact]
    public void NoDialogueOutlivesItsGame()
    {
        using var game = new MenuGame();
        game.Open(list);
        var rice = MenuGame.Give(game.Kaede, MenuGame.Rice, 3);
        foreach (var open in new System.Action[]
        {
            () => All.Show(rice, list, false), () => SubMenuItem.Create(SubMenuAction.Use).Use(rice, list, null, false),
            () => SubMenuItem.Create(SubMenuAction.Drop).Use(rice, list, null, false),
        })
        {
            open();
            game.Step();
            Assert.True(Tarv.GUI.FocusBlocked);
            Tarv.Menu.Clear();
            Assert.Equal("-", game.Press(Key.Return));
            Assert.False(Tarv.GUI.FocusBlocked);
            game.Open(list);
        }
        Assert.Equal(3, rice.Quantity);
        Assert.Empty(list.Heard);
    }
}
