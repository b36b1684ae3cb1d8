/*
 * Tests the menu that lists a combatant's abilities: using them on targets, grouping by type,
 * marks for new ones, dragging, levels, submenus and shortcuts. Open creates a world with a hero
 * and a wounded friend, lets the test adjust the menu part and shows it in a PlayedMenu. Tests
 * then press keys, click or drag, and compare the box texts with the state of the two combatants.
 * After a change from outside the menu, PlayedMenu.Pass must run before the text is read.
 */
using System;
using Halden;
using TarvFramework.Menu.Parts;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Menus;

public class AbilityMenuTests
{
    /// <summary>
    /// The position in the list of abilities that Open sets up. Attack has the ID 0, Bolt 2 and
    /// Charm 3.
    /// </summary>
    private const int Heal = 1;
    /// <summary>
    /// IDs of the two input keys that Open appends, X and Y. They are positions in the whole list,
    /// so they only fit while five keys stand before them.
    /// </summary>
    private const int SideKey = 5, OtherSideKey = 6;

    /// <summary>
    /// Opens a menu with three abilities: a heal, a bolt for enemies and a charm. The hero has a wounded
    /// friend, and has learned the heal up to level 2.
    /// </summary>
    private static PlayedMenu Open(Action<AbilityMenuPart>? set = null)
    {
        var world = new Fighters
        {
            Abilities = () =>
            [
                new("Attack"), new("Heal") { allowLvlChange = true, lvlType = LevelUpType.Spend, expID = Experience, level = [Heals(10, 0), Heals(20, 10), Heals(30, 15)] },
                new("Bolt") { level = [new() { active = new() }] }, new("Charm") { abilityType = 1, useableIn = UseableIn.None },
            ],
            More = project =>
            {
                // The position of a name is the ID of its box: Types 0, Abilities 1, Targets 2.
                // The target selection and the part below use these numbers.
                PlayedMenu.Boxes("Types", "Abilities", "Targets")(project);
                project.With<AbilityTypesSettings>(section => section.data = [new("Magic"), new("Gifts"), new("Charms")])
                    .With<InputKeysSettings>(section => section.data = [.. section.data, new("Up", Key.X, Key.None, InputHandling.Down), new("Down", Key.Y, Key.None, InputHandling.Down)]);
            },
        }.Start();
        Tarv.CombatantSelections.Get(0).guiBoxID = 2;
        var hero = Make(Tarv.Game.ActiveGroup);
        // Learns the IDs 1 to 3 but not Attack, which therefore never appears in the expected
        // lists. Heal stops at level 2 of 3, which leaves one level to gain.
        for (var id = Heal; id < 4; id++)
            hero.Abilities.Learn(id, id == Heal ? 2 : 1);
        var friend = Make(Tarv.Game.ActiveGroup);
        friend.SetName("Friend");
        Hurt(friend, 50);
        var part = new AbilityMenuPart { guiBoxID2 = 1, animateUse = false, typeDisplay = MenuTypeDisplay.Merged, contentLayout = new(ContentLayoutType.Text, ContentLayoutInfoType.None) };
        // Runs after the combatants are set up and before the menu is shown, so a test can change
        // settings, types or the hero here.
        set?.Invoke(part);
        return new(world, part);
    }

    /// <summary>
    /// Builds a level that heals an ally by the given health. The points are counted from the start
    /// and not from level to level: going from 10 to 15 costs 5.
    /// </summary>
    private static AbilityLevel Heals(int health, int points) => new()
    {
        lvlPoints = points,
        active = new() { targetSettings = new() { targetType = TargetType.Ally }, targetChange = new() { consume = [new() { statusID = Health, value = health }] } },
    };

    /// <summary>
    /// Looked up anew at each use, so it belongs to the world that is running at that moment.
    /// </summary>
    private static Combatant Hero => Tarv.Game.ActiveGroup.Leader!;

    private static Combatant Friend => Tarv.Game.ActiveGroup.GetGroup()[1];

    private static int FriendsHealth => Friend.Status[Health].GetValue();

    [Fact]
    public void AnAbilityIsUsedOnTheChosenTarget()
    {
        using var menu = Open(part => part.closeAfter = true);
        // Entries are sorted by name. Bolt needs an enemy and Charm can't be used anywhere, so
        // both are in parentheses.
        Assert.Equal("(Bolt), (Charm), Heal", menu["Abilities"]);
        menu.Click("Abilities", "Heal");
        Assert.Equal("Hero, Friend", menu["Targets"]);
        menu.Press(Key.RightControl);
        PlayedMenu.Pass(20);
        // Cancelling the choice of a target uses nothing, so the menu stays open despite
        // closeAfter.
        Assert.Equal((50, "Abilities", MenuStatus.Opened), (FriendsHealth, PlayedMenu.Focus, PlayedMenu.Screen.Status));
        menu.Click("Abilities", "Heal");
        menu.Click("Targets", "Friend");
        PlayedMenu.Pass(20);
        // Heal is known at level 2 and gives 20: 50 + 20 = 70. Only this use closes the menu.
        Assert.Equal((70, MenuStatus.Closed), (FriendsHealth, PlayedMenu.Screen.Status));
    }

    [Fact]
    public void AnAbilityForgottenMeanwhileHasNoEffect()
    {
        using var menu = Open();
        menu.Click("Abilities", "Heal");
        // The target selection is already open at this point, so the ability has to be checked
        // again when the target is chosen.
        Hero.Abilities.Forget(Heal);
        menu.Click("Targets", "Friend");
        Assert.Equal(50, FriendsHealth);
    }

    /// <summary>If the selection moved, the next press would use another ability, or show the abilities of another type.</summary>
    [Theory]
    [InlineData(MenuTypeDisplay.Merged, "Bolt! [Heal]", "Bolt! Charm! [Heal]")]
    [InlineData(MenuTypeDisplay.Tabs, "Bolt! [Heal]", "Bolt! [Heal]")]
    [InlineData(MenuTypeDisplay.GUIBox, "[Magic]", "Gifts [Magic]")]
    public void TheSelectionStaysWhenAnAbilityIsLearned(MenuTypeDisplay display, string before, string after)
    {
        const int Charm = 3;
        using var menu = Open(part =>
        {
            Hero.Abilities.Forget(Charm);
            (part.typeDisplay, part.typeContentLayout) = (display, new(ContentLayoutType.Text, ContentLayoutInfoType.None));
        });
        // Brackets stand around the selected entry. One step down leads from Bolt to Heal, while
        // the list of types needs no key, as Magic is its only entry.
        Assert.Equal(before, menu.Press(display == MenuTypeDisplay.GUIBox ? [] : [Key.Down]));
        // Charm sorts between Bolt and Heal, and its type Gifts before Magic. The selected entry
        // moves one place down in the merged list and in the list of types, and the selection has
        // to move with it. With tabs, Charm is on another page.
        Hero.Abilities.Learn(Charm, 1);
        PlayedMenu.Pass();
        Assert.Equal(after, PlayedMenu.Shown);
    }

    /// <summary>
    /// The menu lists magic and its subtype, gifts, as separate types. So the page of magic must not include
    /// its subtypes, or the gifts would be listed twice.
    /// </summary>
    [Theory]
    [InlineData(MenuTypeDisplay.GUIBox, "(Bolt), Heal")]
    [InlineData(MenuTypeDisplay.Merged, "(Bolt), (Charm), Heal")]
    public void AStartTypeAmongItsSubtypesOnlyShowsItsOwnAbilities(MenuTypeDisplay display, string expected)
    {
        using var menu = Open(part =>
        {
            (Tarv.AbilityTypes.data[1].isSubType, part.typeSorter.sorting) = (true, TypeSorting.ID);
            (part.typeDisplay, part.mergeSubTypes, part.setStartParentType) = (display, true, true);
            (part.allTypes, part.availableTypeID) = (false, [0, 1]);
        });
        Assert.Equal(expected, menu["Abilities"]);
    }

    /// <summary>When the menu closed, the player had opened the type "Magic", and its subtype "Charms" was selected.</summary>
    [Fact]
    public void ARememberedSelectionReopensWithTheTypeThatWasEntered()
    {
        using var menu = Open(part =>
        {
            Tarv.AbilityTypes.data[2].isSubType = true;
            (Tarv.Abilities.Get(2).abilityType, Tarv.Abilities.Get(3).abilityType) = (1, 2);
            (part.typeDisplay, part.typeContentLayout) = (MenuTypeDisplay.GUIBox, new(ContentLayoutType.Text, ContentLayoutInfoType.None));
            PlayedMenu.Screen.rememberSelection = true;
        });
        // One step down selects Magic after Gifts, and the accept key enters it. The list now
        // shows Charms, which is selected, and Magic itself.
        Assert.Equal("[Charms] Magic", menu.Press(Key.Down, Key.Return));
        PlayedMenu.Screen.Close();
        // Lets the closing take effect before the same parts are opened again.
        PlayedMenu.Pass();
        Assert.Equal("Gifts [Magic]", PlayedMenu.Open(PlayedMenu.Screen.part));
    }

    [Fact]
    public void GoingBackToTheTypesEndsThePreview()
    {
        using var menu = Open(part => (part.typeDisplay, part.display) = (MenuTypeDisplay.GUIBox, MenuBoxDisplay.Same));
        Assert.Null(Tarv.GUI.PreviewShortcut);
        menu.Press(Key.Return);
        // The preview belongs to the selected ability, so it exists only while the list of
        // abilities is entered.
        Assert.NotNull(Tarv.GUI.PreviewShortcut);
        menu.Press(Key.RightControl);
        Assert.Null(Tarv.GUI.PreviewShortcut);
    }

    [Fact]
    public void AnAbilityCanBeDraggedOntoACombatantInTheScene()
    {
        // With dragInactive even Bolt can be picked up, which lets the test show that dropping it
        // on the friend changes nothing.
        using var menu = Open(part => (part.enableDrag, part.dragInactive) = (true, true));
        // The friend needs a place in the scene, or there would be nothing outside the menu to
        // drop on.
        menu.ShowInScene(Friend);
        menu.DragOut("Abilities", "(Bolt)");
        Assert.Equal(50, FriendsHealth);
        menu.DragOut("Abilities", "Heal");
        Assert.Equal(70, FriendsHealth);
    }

    [Fact]
    public void KeysChooseTheLevelOfUse()
    {
        using var menu = Open(part =>
        {
            part.allowLvlChange = true;
            part.increaseKey = SideKey;
            part.decreaseKey = OtherSideKey;
            // In reverse order Heal comes first, so it is selected without a key press.
            part.contentSorter.invert = true;
        });
        // Both limits are tried: the second Y stays at level 1, and the second X at 2, the level
        // learned, although the ability has a third.
        foreach (var (key, level) in new[] { (Key.Y, 1), (Key.Y, 1), (Key.X, 2), (Key.X, 2) })
        {
            menu.Press(key);
            // GetLevel counts from zero, so level 1 is expected as 0.
            Assert.Equal(level - 1, Hero.Abilities.GetLearned(Heal)!.GetLevel());
        }
    }

    private static SubMenuItem LevelUpBy(int key) => new() { type = SubMenuAction.LevelUp, useKey = true, keyID = key };

    /// <summary>The press of the accept key that opens the submenu must not choose anything in it.</summary>
    [Fact]
    public void TheSubmenuOpensWithItsKeyAndItsActionsHaveTheirOwn()
    {
        const int AcceptKey = 3;
        // The submenu opens with the accept key itself and uses the box of the targets.
        using var menu = Open(part => (part.useSubMenu, part.subMenu) =
            (true, new() { keyID = AcceptKey, guiBoxID = 2, onlyForUseable = true, item = [LevelUpBy(SideKey), new() { type = SubMenuAction.Back }] }));
        // Exactly the price of level 3, 15 - 10 = 5.
        Hero.Status[Experience].InitValue(5);
        Assert.Equal("Bolt, (Charm), Heal", menu["Abilities"]);
        menu.Press(Key.Down);
        menu.Press(Key.Down);
        menu.Press(Key.Return);
        // The level is still 2, which shows that the opening press didn't also trigger "Level Up",
        // the first entry.
        Assert.Equal(("Level Up, Back", 2), (menu["Targets"], Hero.Abilities.GetLearned(Heal)!.Level));
        menu.Press(Key.RightControl);
        // The submenu is closed again, and the key of its action still works on the selected
        // ability.
        menu.Press(Key.X);
        Assert.Equal(("", 3), (menu["Targets"], Hero.Abilities.GetLearned(Heal)!.Level));
    }

    [Fact]
    public void ACombatantInAnActionCanUseNothingElse()
    {
        using var menu = Open();
        // Heal is blocked while an action runs and also while it ends. The last case shows that it
        // comes back.
        foreach (var (state, shown) in new[] { (CombatantActionState.InAction, "(Heal)"), (CombatantActionState.EndingAction, "(Heal)"), (CombatantActionState.Available, "Heal") })
        {
            Hero.Actions.ActionState = state;
            PlayedMenu.Pass();
            Assert.Equal($"(Bolt), (Charm), {shown}", menu["Abilities"]);
        }
    }

    /// <summary>
    /// Bolt is selected first. View clears the marks of the whole list, Selection only that of
    /// Bolt, and None keeps them all.
    /// </summary>
    [Theory]
    [InlineData(UnmarkNewContentType.View, "Bolt, Charm, Heal")]
    [InlineData(UnmarkNewContentType.Selection, "Bolt, Charm!, Heal!")]
    [InlineData(UnmarkNewContentType.None, "Bolt!, Charm!, Heal!")]
    public void NewAbilitiesAreMarkedUntilThePlayerHasSeenThem(UnmarkNewContentType rule, string shown)
    {
        using var menu = Open(part =>
        {
            (part.defaultAction, part.useNewContentLayout, part.newContentLayout) =
                (SubMenuAction.AssignShortcut, true, new(ContentLayoutType.Custom, ContentLayoutInfoType.None) { text = ["%n!"] });
            Tarv.InventorySettings.markNewContent.markNewContent.unmarkType = rule;
            foreach (var id in new[] { 1, 2, 3 })
                Hero.Abilities.GetLearned(id)!.IsNewContent = true;
        });
        // Has the list built again, since a cleared mark shows only in newly written entries.
        Hero.FireChanged();
        PlayedMenu.Pass();
        Assert.Equal(shown, menu["Abilities"]);
    }

    [Fact]
    public void AnAbilitySeenInOneListIsNoLongerNewInAnother()
    {
        using var menu = Open();
        menu.Press(Key.RightControl);
        Tarv.InventorySettings.markNewContent.markNewContent.unmarkType = UnmarkNewContentType.View;
        AbilityMenuPart[] parts = [ListIn(1), ListIn(2)];
        PlayedMenu.Open(parts);
        parts[1].FocusFirst();
        // The mark is set while both lists are open and the second has the focus. Being visible in
        // either of them isn't enough to clear it.
        Hero.Abilities.GetLearned(Heal)!.IsNewContent = true;
        Hero.FireChanged();
        PlayedMenu.Pass();
        Assert.Equal(("(Bolt), (Charm), !Heal", "(Bolt), (Charm), !Heal"), (menu["Abilities"], menu["Targets"]));
        // Moving the focus from the second list to the first clears the mark, and the first list
        // must show that too.
        parts[0].FocusFirst();
        PlayedMenu.Pass();
        Assert.Equal("(Bolt), (Charm), Heal", menu["Abilities"]);

        static AbilityMenuPart ListIn(int box) => new()
        {
            guiBoxID2 = box, typeDisplay = MenuTypeDisplay.Merged, contentLayout = new(ContentLayoutType.Text, ContentLayoutInfoType.None),
            useNewContentLayout = true, newContentLayout = new(ContentLayoutType.Custom, ContentLayoutInfoType.None) { text = ["!%n"] },
        };
    }

    [Fact]
    public void AcceptingAnAbilityDoesWhatTheSettingsSay()
    {
        // The block ends this world before the next Open starts another, since Hero and the
        // settings are reached through static members.
        using (var menu = Open(part => part.defaultAction = SubMenuAction.LevelUp))
        {
            // Heal can't be chosen either, because the hero lacks the experience for level 3.
            Assert.Equal("(Bolt), (Charm), (Heal)", menu["Abilities"]);
            Hero.Status[Experience].AddValue(7, checkDeath: true, checkLevelUp: true, showNotification: true, showConsole: true);
            PlayedMenu.Pass();
            menu.Click("Abilities", "Heal");
            // Level 3 costs 15 - 10 = 5 points, which are spent: 7 - 5 = 2 remain.
            Assert.Equal((3, 2), (Hero.Abilities.GetLearned(Heal)!.Level, Hero.Status[Experience].GetValue()));
        }
        using (var menu = Open(part => (part.defaultAction, part.shortcutMenu) = (SubMenuAction.AssignShortcut, new() { guiBoxID = 2, item = [new() { button = new("First slot") }] })))
        {
            // Bolt can be chosen here although it has no target, because it is only assigned. The
            // choice opens the list of shortcut slots in box 2.
            menu.Click("Abilities", "Bolt");
            menu.Click("Targets", "First slot");
            Assert.Equal("Bolt", Hero.Shortcuts.Current![0]?.GetName());
        }
    }
}
