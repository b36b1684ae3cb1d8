/*
 * Plays GroupMenuPart with keys and drags, and compares the texts in its boxes with the real
 * battle group. Open makes one combatant for each letter of a string, so a short text such as
 * "ADC" describes both the fighters and their order. It returns a PlayedMenu that acts on the open
 * screen, while Fighting reads the group itself. The screen and the game are reached through
 * static members, so a test must call Open before it uses either.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Menu.Parts;
using Xunit;

namespace TarvFramework.Tests.Menus;

public class GroupMenuPartTests
{
    /// <summary>
    /// The order matters: the group is filled before the part is shown, and set runs before the
    /// buttons get their texts, so that actions which a test puts in are labelled too.
    /// </summary>
    private static PlayedMenu Open(Action<GroupMenuPart>? set = null, string members = "ABCD", Func<GroupMenuPart>? make = null, Func<BaseMenuPart[]>? beside = null)
    {
        var world = World.Create();
        var project = new ProjectBuilder();
        PlayedMenu.Boxes("Actions", "Battle", "Others", "About")(project);
        // With room for three, the default "ABCD" gives the fighters A, B and C, and D as the only
        // other member.
        project.With<GameSettings>(settings => settings.maxBattleGroup = 3)
            .With<MenuScreensSettings>(section => section.data = [new("Group"), new("Status"), new("Book")])
            .With<CombatantsSettings>(section => section.data = [.. members.Select(name => new CombatantSetting($"{name}"))])
            .Start(world, starter => starter.startGame = true);
        // The position of a letter is also the combatant's ID, because the settings were made from
        // the same string in the same order.
        for (var id = 0; id < members.Length; id++)
            Tarv.Combatants.Create(id, Tarv.Game.ActiveGroup);
        // The numbers follow the order of the names given to Boxes: 1 is "Battle" and 2 is
        // "Others".
        var part = make?.Invoke() ?? new();
        (part.guiBoxID2, part.guiBoxID3) = (1, 2);
        set?.Invoke(part);
        // Each button shows the name of its action, which is why the tests can expect "Change,
        // Remove" for the default actions.
        foreach (var item in part.menuItem)
            item.button = [new($"{item.action}")];
        return new(world, [part, .. beside?.Invoke() ?? []]);
    }

    /// <summary>
    /// Taken from the group and not from the screen, so a test notices when the two disagree.
    /// </summary>
    private static string Fighting => string.Concat(Tarv.Game.ActiveGroup.GetBattle().Select(member => member.GetName()));

    [Fact]
    public void AGroupWithoutActionsIsOnlyShown()
    {
        using var menu = Open(part => (part.showActionBox, part.menuItem) = (false, []));
        Assert.Equal("A, B, C", menu["Battle"]);
        menu.Press(Key.Return, Key.Return);
        Assert.Equal("ABC", Fighting);
    }

    [Fact]
    public void AMemberCanBeReplacedWithEveryArrangementOfBoxes()
    {
        // Every combination gets a menu of its own, since each round ends with a closed screen and
        // a changed group.
        foreach (var display in Enum.GetValues<MenuBoxDisplay>())
            foreach (var next in Enum.GetValues<MenuBoxDisplay>())
                foreach (var closesActions in new[] { false, true })
                {
                    using var menu = Open(part => (part.display, part.displayText, part.closeTypeBox) = (display, next, closesActions));
                    // Return picks Change, Down moves from A to B, and the second Return picks B
                    // as the one to replace. D is then offered as the replacement.
                    menu.Press(Key.Return);
                    menu.Press(Key.Down);
                    menu.Press(Key.Return);
                    // The action list is gone by now if closeTypeBox is set or if display is Same
                    // or One. With the other displays it stays visible beside the members.
                    Assert.Equal(("D", closesActions || display is MenuBoxDisplay.Same or MenuBoxDisplay.One ? "" : "Change, Remove"),
                        (menu["Others"], menu["Actions"]));
                    menu.Press(Key.Return);
                    // D takes B's place, so ABC becomes ADC. If next is Same, the fighters are
                    // listed in the box that showed the candidates.
                    Assert.Equal(("ADC", "A, D, C"), (Fighting, menu[next == MenuBoxDisplay.Same ? "Others" : "Battle"]));
                    menu.Press(Key.RightControl);
                    // Same moves a list into the box of the step after it. The actions therefore
                    // appear in "Battle" if only display is Same, and in "Others" if next is Same
                    // as well.
                    Assert.Equal("Change, Remove", menu[display != MenuBoxDisplay.Same ? "Actions" : next == MenuBoxDisplay.Same ? "Others" : "Battle"]);
                    Assert.Equal(MenuStatus.Opened, PlayedMenu.Screen.Status);
                    menu.Press(Key.RightControl);
                    Assert.Equal((MenuStatus.Closed, ""), (PlayedMenu.Screen.Status, menu["Actions"] + menu["Battle"] + menu["Others"]));
                }
    }

    [Fact]
    public void TheLastFighterCannotBeRemoved()
    {
        using var menu = Open(members: "AB");
        // A damaged saved game could contain such a number. The menu must not list that many empty places.
        Tarv.Battle.PlayerMaxBattleGroupSize = 100_000_000;
        // Three places are listed although the limit is far higher: two for the members and one
        // empty.
        Assert.Equal(("A, B, Empty", ""), (menu["Battle"], menu["Others"]));
        // Moves from Change to Remove, and the empty place is then shown in parentheses.
        menu.Press(Key.Down);
        Assert.Equal("A, B, (Empty)", menu["Battle"]);
        // The first Return picks Remove and the second removes A, the first in the list. That
        // leaves B as the last fighter.
        menu.Press(Key.Return);
        menu.Press(Key.Return);
        Assert.Equal(("(B), (Empty), (Empty)", "(A)"), (menu["Battle"], menu["Others"]));
        // Removal is tried with the key and then with a drag to the other list, and B has to stay
        // both times.
        menu.Press(Key.Return);
        menu.Drag("Battle", "(B)", "Others", "(A)");
        Assert.Equal("B", Fighting);
    }

    /// <summary>In this menu, the accept key removes the selected member from the battle group.</summary>
    [Fact]
    public void ALockedMemberStaysInItsPlace()
    {
        using var menu = Open(part =>
        {
            part.enableDrag = true;
            part.showActionBox = false;
            // The second default action is Remove. Without an action box it is started by its own
            // key while a member is selected.
            part.menuItem[1].useKey = true;
            part.menuItem[1].keyID = 3;
        }, "ABCDE");
        var group = Tarv.Game.ActiveGroup;
        group.LockBattleMember(group.GetBattle()[0]);
        PlayedMenu.Pass();
        Assert.Equal(("(A), B, C", "(D), (E)"), (menu["Battle"], menu["Others"]));
        // The selection is on A, who is locked, so nothing happens. After Down, the same key
        // removes B and leaves "AC".
        menu.Press(Key.Return);
        Assert.Equal("ABC", Fighting);
        menu.Press(Key.Down);
        menu.Press(Key.Return);
        Assert.Equal("AC", Fighting);
        menu.Press(Key.RightControl);
        Assert.Equal(MenuStatus.Closed, PlayedMenu.Screen.Status);
    }

    [Fact]
    public void MembersAreDraggedFromListToList()
    {
        using var menu = Open(part => part.enableDrag = true, "ABCDE");
        // A drop on a member swaps the two: D comes in and B goes out. The next drag does the same
        // from the other side, with A and E.
        menu.Drag("Others", "D", "Battle", "B");
        Assert.Equal("ADC", Fighting);
        menu.Drag("Battle", "A", "Others", "E");
        Assert.Equal("EDC", Fighting);
        // This swap inside the list turns EDC into ECD. C is then dropped on no member of the
        // other list and simply leaves, which gives "ED".
        menu.Drag("Battle", "D", "Battle", "C");
        menu.Drag("Battle", "C", "Others", null);
        Assert.Equal("ED", Fighting);
        Tarv.Game.ActiveGroup.LockBattleMember(Tarv.Game.ActiveGroup.GetBattle()[1]);
        PlayedMenu.Pass();
        // D is locked and can't be replaced, so A takes the free third place instead.
        menu.Drag("Others", "A", "Battle", "(D)");
        Assert.Equal("EDA", Fighting);
    }

    [Fact]
    public void ADropBesideTheListsOrOfAFormerMemberChangesNothing()
    {
        using var menu = Open(part => part.enableDrag = true);
        menu.Drag("Battle", "A", "Actions", "Remove");
        Assert.Equal("ABC", Fighting);
        var (part, group) = ((GroupMenuPart)PlayedMenu.Screen.part[0], Tarv.Game.ActiveGroup);
        // D is the only member outside the battle group. The reference is kept so that D can still
        // be dropped after leaving.
        var left = group.GetGroup()[3];
        group.Leave(left);
        PlayedMenu.Screen.part[0].FocusFirst();
        menu.Press(Key.Return);
        // Drag can't pick up someone who is no longer listed, so the drop is called directly: once
        // on the first choice and once with -1, which is no choice's position.
        foreach (var place in new[] { 0, -1 })
            part.ChoiceDropped(place, Tarv.GUI.Focus!, new(part, new CombatantShortcut(left, 1), group.Leader));
        Assert.Equal(("ABC", 3), (Fighting, group.GetGroup().Count));
    }

    [Fact]
    public void AMenuForAMemberReturnsToTheGroup()
    {
        using var menu = Open(part => part.menuItem = [new() { action = GroupMenuAction.Screen, screenID = 1 }]);
        var book = Tarv.MenuScreens.Get(2);
        // The menu is opened again from the book, so that it has a screen to return to at the end.
        PlayedMenu.Screen.Close();
        PlayedMenu.Pass();
        PlayedMenu.Screen.Show(book);
        PlayedMenu.Pass();
        // Return picks the only action, Down moves to B, and the second Return opens the other
        // screen for B.
        menu.Press(Key.Return);
        menu.Press(Key.Down);
        menu.Press(Key.Return);
        var called = Tarv.MenuScreens.Get(1);
        Assert.Equal((MenuStatus.Opened, MenuStatus.Closed, "B"), (called.Status, PlayedMenu.Screen.Status, called.Combatant?.GetName()));
        called.Close();
        PlayedMenu.Pass();
        Assert.Equal((MenuStatus.Opened, "A, B, C, D"), (PlayedMenu.Screen.Status, menu["Battle"] + ", " + menu["Others"]));
        // The visit to the other screen must not replace the book as the place to return to.
        PlayedMenu.Screen.Close();
        PlayedMenu.Pass();
        Assert.Equal(MenuStatus.Opened, book.Status);
    }

    /// <summary>
    /// One part shows a member of the battle group, one shows a member outside it, and one shows whichever member was selected last.
    /// </summary>
    [Fact]
    public void OtherPartsShowTheSelectedMember()
    {
        // All these parts write into the same box, so each puts its scope in front of the name to
        // tell the texts apart.
        using var menu = Open(members: "ABCDE", beside: () => Array.ConvertAll(Enum.GetValues<GroupMenuCombatantScope>(), scope => new GroupCombatantMenuPart
        {
            guiBoxID = 3, scope = scope, infoDisplay = { page = [new() { useTitle = true, title = [$"{scope} %n"] }] },
        }));
        // Before anything is chosen, each list counts its first member as selected: A among the
        // fighters and D among the others.
        Assert.Equal(["Battle A", "Both A", "NonBattle D"], ShownTexts());
        menu.Press(Key.Return);
        menu.Press(Key.Down);
        Assert.Equal(["Battle B", "Both B", "NonBattle D"], ShownTexts());
        // B is now picked for replacement and the keys move on to the other list, from D to E.
        // "Both" follows them there, while "Battle" stays at B.
        menu.Press(Key.Return);
        menu.Press(Key.Down);
        Assert.Equal(["Battle B", "Both E", "NonBattle E"], ShownTexts());

        // The layer also holds the texts of buttons, so only those that start with a scope are
        // kept. Sorting makes the result independent of the order of the objects.
        static IEnumerable<string> ShownTexts() => Tarv.GUI.GetLayerObject(0)!.AllInChildren<CanvasText>().Select(text => text.Text)
            .Where(text => Enum.GetNames<GroupMenuCombatantScope>().Contains(text.Split(' ')[0])).Order();
    }

    private sealed class Counting : GroupMenuPart
    {
        public int Refreshes;

        public override void Refresh()
        {
            Refreshes++;
            base.Refresh();
        }
    }

    [Fact]
    public void OnlyChangesOfTheShownGroupAreNoticed()
    {
        // The factory runs inside Open, and the array carries the part it creates out to the test.
        var part = new Counting[1];
        using var menu = Open(make: () => part[0] = new());
        var (players, others) = (Tarv.Game.ActiveGroup, new Group(1));
        // This is a second combatant with D's settings, in a group that the menu doesn't show yet.
        var enemy = Tarv.Combatants.Create(3, others)!;
        players.Leave(players.GetBattle()[1]);
        PlayedMenu.Pass();
        Assert.Equal("A, C, Empty", menu["Battle"]);

        PlayedMenu.Screen.Combatant = enemy;
        PlayedMenu.Pass();
        Assert.Equal("D, Empty, Empty", menu["Battle"]);
        // The checks run with the screen open, after Close and after CloseImmediate. The first
        // action does nothing, so that the open case shares the same steps.
        foreach (var close in new Action[] { () => { }, PlayedMenu.Screen.Close, PlayedMenu.Screen.CloseImmediate })
        {
            close();
            // Read straight after closing, with no Pass between, so a part that stops listening
            // only some frames later would fail.
            var before = part[0].Refreshes;
            players.FireChanged();
            Assert.Equal(before, part[0].Refreshes);
            others.FireChanged();
            // The shown group is now the enemy's: its changes must cause a refresh while the
            // screen is open and none afterwards.
            Assert.Equal(PlayedMenu.Screen.Status == MenuStatus.Opened, part[0].Refreshes > before);
            PlayedMenu.Pass();
        }
    }
}
