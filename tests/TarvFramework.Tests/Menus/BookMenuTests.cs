/*
 * Drives the quest, log and bestiary menus with keys and clicks and compares the text of their
 * boxes. Start builds the common world; OpenQuests, OpenLogs and OpenBestiary add the content of
 * one book through it, fill the player's records, and then open the menu, so that the first
 * display already has something to show. Several tests change these records behind the open menu
 * and let time pass before they read it again. The last test opens each kind of menu without
 * content and counts listeners by reflection. The boxes are numbered in order: Types 0, List 1,
 * Next 2, Page 3.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Halden;
using TarvFramework.Menu.Parts;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Menus;

/// <summary>Tests the menus in which the player reads: quests, logs and the bestiary.</summary>
public class BookMenuTests
{
    /// <summary>
    /// The content goes in before the world starts, and the hero joins afterwards, because Make
    /// needs the group of the started game. The marking rules set here are a default that a test
    /// may replace before its menu opens.
    /// </summary>
    private static World Start(Action<ProjectBuilder> fill)
    {
        var world = new Fighters
        {
            Items = () => [new("Herb")],
            Others = () => [Beast("Wolf", 0), Beast("Bear", 1)],
            Inventory = settings => settings.markNewContent.markNewContent = new() { markType = MarkNewContentType.EachChange, unmarkType = UnmarkNewContentType.Selection },
            More = project =>
            {
                PlayedMenu.Boxes("Types", "List", "Next", "Page")(project);
                fill(project);
            },
        }.Start();
        Make(Tarv.Game.ActiveGroup);
        return world;
    }

    private static CombatantSetting Beast(string name, int type) => new(name) { typeID = type, noStatusDevelopment = true, startValue = [100, 0, 50, 0, 50, 0] };

    private static ContentLayout Marked(string mark) => new(ContentLayoutType.Custom, ContentLayoutInfoType.None) { text = [mark + "%n"] };

    #region Quests

    private const int Hunt = 0, Errand = 1, Trip = 2;

    private static PlayedMenu OpenQuests(Action<QuestMenuPart>? set = null)
    {
        // Each type has one quest: Hunt in Main, Errand in Side, and Trip in Far, which lies under
        // Side. The single task belongs to Hunt. It asks for two Herbs and finishes by itself once
        // they are there.
        var world = Start(project => project
            .With<QuestSettings>(settings => (settings.activeQuests, settings.questLayout.text) = (5, ["%n: %tac%tfi"]))
            .With<QuestTypesSettings>(section => section.data = [new("Main"), new("Side"), new("Far") { isSubType = true, parentTypeID = 1 }])
            .With<QuestsSettings>(section => section.data = [new("Hunt"), new("Errand") { questTypeID = 1 }, new("Trip") { questTypeID = 2 }])
            .With<QuestTasksSettings>(section => section.data =
                [new("Bring") { autoActivate = true, autoFinish = true, finishRequirements = new() { item = [new() { quantity = 2 }] } }]));
        foreach (var quest in (int[])[Hunt, Errand, Trip])
            Tarv.Game.Quests.AddQuest(quest);
        var part = new QuestMenuPart
        {
            guiBoxID2 = 1, guiBoxID3 = 2, useChoice = true, activateButton = new("Follow"), inactivateButton = new("Rest"),
            useInactiveLayout = true, inactiveContentLayout = Marked("-"),
        };
        set?.Invoke(part);
        return new(world, part);
    }

    [Fact]
    public void AnOpenMenuFollowsItsQuestToTheEnd()
    {
        using var menu = OpenQuests(part => (part.addFinished, part.ownLayout, part.layout) = (false, true, new() { text = ["%n: %tac"], taskText = ["%n %rfi"] }));
        Assert.Equal(("Main, Side", "Hunt", "Hunt: Bring Herb 0/2"), (menu["Types"], menu["List"], PlayedMenu.Say("Next")));
        Gain();
        Assert.Equal("Hunt: Bring Herb 1/2", PlayedMenu.Say("Next"));
        // With the second Herb the quest finishes and, because finished quests are left out,
        // disappears. Main is then empty and goes as well, so the menu moves on to Side and
        // Errand.
        Gain();
        Assert.Equal(("Side", "Errand"), (menu["Types"], menu["List"]));

        static void Gain()
        {
            Tarv.Game.ActiveGroup.Leader!.Inventory.Add(new ItemShortcut(0, 1), markNewContent: true);
            PlayedMenu.Pass();
        }
    }

    [Fact]
    public void ThePlayerCanPauseAQuestAndResumeIt()
    {
        using var menu = OpenQuests();
        Assert.Equal("Rest", menu["Next"]);
        // The keys enter the list, then the quest's box, then press Rest. The focus stays in that
        // box, where the button has changed to Follow.
        menu.Press(Key.Return);
        menu.Press(Key.Return);
        menu.Press(Key.Return);
        Assert.Equal(("-Hunt", "Follow", "Next"), (menu["List"], menu["Next"], PlayedMenu.Focus));
        menu.Click("Next", "Follow");
        Assert.Equal(("Hunt", "Rest", true), (menu["List"], menu["Next"], Tarv.Game.Quests.GetQuest(Hunt)!.IsActive));
        Tarv.Game.Quests.GetQuest(Hunt)!.SetFailed(null);
        PlayedMenu.Pass();
        // A failed quest can be neither paused nor resumed, so its button must be gone. The box
        // may still have an Ok button, which is taken out before the comparison.
        Assert.Equal("", menu["Next"].Replace("Ok", "", StringComparison.Ordinal));
    }

    /// <summary>Each combatant has their own inventory here, and quests only count the leader's.</summary>
    [Fact]
    public void AQuestThatAnotherMemberResumesStillCountsTheLeadersItems()
    {
        using var menu = OpenQuests();
        Tarv.InventorySettings.type = CombatantScope.Individual;
        PlayedMenu.Screen.Combatant = Make(Tarv.Game.ActiveGroup);
        PlayedMenu.Pass();
        // Three keys pause the quest, and the fourth resumes it, with the second member as the
        // user of the menu. The Herbs then go to the leader, so the quest finishes only if
        // resuming didn't tie it to the user's inventory.
        menu.Press(Key.Return, Key.Return, Key.Return, Key.Return);
        Assert.True(Tarv.Game.Quests.GetQuest(Hunt)!.IsActive);
        Tarv.Game.ActiveGroup.Leader!.Inventory.Add(new ItemShortcut(0, 2));
        Assert.True(Tarv.Game.Quests.GetQuest(Hunt)!.IsFinished);
    }

    /// <summary>While the text about a quest is open, a key switches to the next type of quests. The text must change too.</summary>
    [Fact]
    public void AnOpenTextFollowsTheTypeKey()
    {
        using var menu = OpenQuests(part => (part.displayText, part.useTypeKeys, part.nextTypeKey) = (MenuBoxDisplay.Sequence, true, 5));
        // The number 5 above is the position of this key in the list, so the key has to come right
        // behind five existing ones.
        Tarv.InputKeys.data = [.. Tarv.InputKeys.data, new("Next", Key.N, Key.None, InputHandling.Down)];
        menu.Press(Key.Return, Key.Return);
        Assert.StartsWith("Hunt", PlayedMenu.Say("Next"));
        menu.Press(Key.N);
        Assert.StartsWith("Errand", PlayedMenu.Say("Next"));
    }

    /// <summary>
    /// Side is opened in both cases. Without merging, the list of types changes to Far and Side
    /// with Far selected, so one more Down is needed to reach Side's own quest. With merging, the
    /// types stay as they are and Side also includes Trip from its subtype.
    /// </summary>
    [Theory]
    [InlineData(false, "Far, Side", "Errand")]
    [InlineData(true, "Main, Side", "Errand, Trip")]
    public void TypesOpenTheirSubtypes(bool merges, string types, string quests)
    {
        using var menu = OpenQuests(part => part.mergeSubTypes = merges);
        menu.Press(Key.Down);
        menu.Press(Key.Return);
        if (!merges)
            menu.Press(Key.Down);
        Assert.Equal((types, quests), (menu["Types"], menu["List"]));
    }

    /// <summary>A quest's text can replace the list of types, which has to return when the player goes back.</summary>
    [Theory]
    [InlineData(MenuBoxDisplay.Multi, "Main, Side||")]
    [InlineData(MenuBoxDisplay.Sequence, "Main, Side|Main, Side|")]
    public void AQuestsTextReplacesTheTypes(MenuBoxDisplay toText, string expected)
    {
        using var menu = OpenQuests(part => (part.closeTypeBox, part.displayText) = (true, toText));
        List<string> types = [];
        // Each round notes the types before it presses the key: at the start, in the list of
        // quests, and in the text. With Multi, the list and the text stand together, so the types
        // go as soon as the list is entered. With Sequence, they go one step later, when the text
        // opens.
        for (var i = 0; i < 3; i++)
        {
            types.Add(menu["Types"]);
            menu.Press(Key.Return);
        }
        Assert.Equal(expected, string.Join('|', types));
        menu.Press(Key.RightControl);
        menu.Press(Key.RightControl);
        Assert.Equal(("Types", "Main, Side"), (PlayedMenu.Focus, menu["Types"]));
    }

    [Fact]
    public void AnotherTabOpensWhenTheLastQuestOfATabIsOver()
    {
        using var menu = OpenQuests(part =>
        {
            part.typeDisplay = MenuTypeDisplay.Tabs;
            part.useTitle = true;
            part.title = ["On %n"];
            part.addFailed = false;
        });
        menu.Click("List", "Side");
        Assert.Equal(("Errand, Far, Main, Side", "On Side"), (menu["List"], PlayedMenu.Say("List")));
        // Side loses its own quest. Trip lies in Far, a subtype with a tab of its own, so it
        // doesn't keep Side alive: that tab goes, and Main opens with Hunt.
        Tarv.Game.Quests.GetQuest(Errand)!.SetFailed(null);
        PlayedMenu.Pass();
        Assert.Equal(("Hunt, Far, Main", "On Main"), (menu["List"], PlayedMenu.Say("List")));
    }

    /// <summary>
    /// With "Selection", the mark of each quest disappears when the quest is selected. With "View", all marks
    /// disappear when the player turns to something else.
    /// </summary>
    [Theory]
    [InlineData(UnmarkNewContentType.Selection, "Errand, !Hunt, !Trip", "Errand, Hunt, !Trip")]
    [InlineData(UnmarkNewContentType.View, "!Errand, !Hunt, !Trip", "Errand, Hunt, Trip")]
    public void NewQuestsAreMarkedUntilTheyAreSeen(UnmarkNewContentType occasion, string before, string after)
    {
        using var menu = OpenQuests(part =>
        {
            Tarv.InventorySettings.markNewContent.markNewContent.unmarkType = occasion;
            part.typeDisplay = MenuTypeDisplay.Merged;
            part.useNewQuestContentLayout = true;
            part.newQuestContentLayout = Marked("!");
        });
        Assert.Equal(before, menu["List"]);
        // Down selects Hunt, and the next two keys visit its text and come back. Trip is never
        // selected, so it keeps its mark under Selection, while under View leaving the list clears
        // all three.
        menu.Press(Key.Down);
        menu.Press(Key.Return);
        menu.Press(Key.RightControl);
        Assert.Equal(after, menu["List"]);
    }

    #endregion

    #region Logs

    [Fact]
    public void ALogIsMarkedAsNewEvenIfTheBookOpensAtOnce()
    {
        using var menu = OpenLogs(part =>
        {
            Tarv.InventorySettings.markNewContent.markNewContent.unmarkType = UnmarkNewContentType.View;
            (part.typeDisplay, part.useNewLogsContentLayout, part.newLogContentLayout) = (MenuTypeDisplay.Merged, true, Marked("!"));
        });
        Assert.Equal("!Stranger", menu["List"]);
        // The book closes, and the second text arrives meanwhile. It renames the log to Kenji and
        // marks it anew, and reopening must show that mark before View clears it.
        menu.Press(Key.RightControl);
        Tarv.Game.Logs.LearnText(1);
        PlayedMenu.Screen.Show();
        PlayedMenu.Pass();
        Assert.Equal("!Kenji", menu["List"]);
    }

    private static PlayedMenu OpenLogs(Action<LogMenuPart>? set = null)
    {
        // "#>" starts a new page. The second text begins with it, so once both are learned the log
        // has three pages: one, two, three. The title of the second text also replaces the log's
        // name.
        var world = Start(project => project
            .With<LogTypesSettings>(section => section.data = [new("People")])
            .With<LogsSettings>(section => section.data = [new("Stranger")])
            .With<LogTextsSettings>(section => section.data = [new("Seen") { text = ["one#>two"] }, new("Named") { text = ["#>three"], useTitle = true, title = ["Kenji"] }]));
        Tarv.Game.Logs.LearnText(0);
        var part = new LogMenuPart { guiBoxID2 = 1, guiBoxID3 = 2, displayText = MenuBoxDisplay.Sequence, useTextTitle = true, textTitle = ["On %n"] };
        set?.Invoke(part);
        return new(world, part);
    }

    /// <summary>
    /// Paging must work in each arrangement of the boxes, and also when the text's box has no
    /// buttons, so the accept key can't depend on an Ok button.
    /// </summary>
    [Theory]
    [InlineData(MenuBoxDisplay.Same)]
    [InlineData(MenuBoxDisplay.One)]
    [InlineData(MenuBoxDisplay.Multi)]
    [InlineData(MenuBoxDisplay.Sequence)]
    [InlineData(MenuBoxDisplay.Multi, false)]
    public void ALogIsReadPageByPage(MenuBoxDisplay display, bool hasButtons = true)
    {
        using var menu = OpenLogs(part =>
        {
            part.displayText = display;
            (Tarv.GUIBoxes.data[2].ownButtons, Tarv.GUIBoxes.data[2].buttons) = (true, new() { useOk = hasButtons, useCancel = hasButtons });
        });
        menu.Press(Key.Return);
        menu.Press(Key.Return);
        Assert.Equal("one|On Stranger", Page);
        menu.Press(Key.Return);
        Assert.Equal("two|On Stranger", Page);
        // The last page stays open, even if something else in the book changes or the accept key is pressed again.
        Tarv.Game.Logs.MarkDataChanged();
        menu.Press(Key.Return);
        Assert.Equal("two|On Stranger", Page);
        menu.Press(Key.RightControl);
        Assert.Equal("Stranger", menu[PlayedMenu.Focus!]);
        Tarv.Game.Logs.LearnText(1);
        PlayedMenu.Pass();
        Assert.Equal("Kenji", menu[PlayedMenu.Focus!]);
        menu.Press(Key.Return);
        menu.Press(Key.Return);
        menu.Press(Key.Return);
        Assert.Equal("three|On Kenji", Page);
    }

    /// <summary>
    /// The text may appear in different boxes depending on the display, so it is read from the one
    /// with the focus. Say joins the text and the title with a bar.
    /// </summary>
    private static string Page => PlayedMenu.Say(PlayedMenu.Focus!);

    #endregion

    #region The bestiary

    private const int Plain = 0, Grove = 1, NextKey = 5;

    /// <summary>
    /// Opens a menu after the player has met a wolf and a bear. The player knows everything about the wolf, but nothing about the bear.
    /// </summary>
    private static PlayedMenu OpenBestiary(Func<BestiaryMenuPart> make)
    {
        var world = Start(project => project
            .With<InputKeysSettings>(section => section.data = [.. section.data, new("Next", Key.Tab, Key.None, InputHandling.Down)])
            .With<GameSettings>(settings => settings.bestiary.useBestiary = true)
            .With<CombatantTypesSettings>(section => section.data = [new("Beasts"), new("Bears") { isSubType = true }])
            .With<AreaTypesSettings>(section => section.data = [new("Land")])
            .With<AreasSettings>(section => section.data = [new("Plain"), new("Grove")]));
        // The first number is the enemy: 1 is the wolf and 2 the bear. The wolf was met in both
        // areas, the bear just in the Grove.
        Tarv.Game.Bestiary.SetComplete(1, 0, 1, 1, [Plain, Grove], ignoreNotScanable: true, ignoreNoEntry: true);
        Tarv.Game.Bestiary.AddBlank(2, 0, 1, 1, [Grove], ignoreNoEntry: true);
        // The part is made here, after the start, because a test may also change settings of the
        // running world in this function.
        return new(world, make());
    }

    private static BaseCombatantInformationDisplay Pages => new()
    {
        pageKeys = new() { acceptNext = true },
        page = [new() { useTitle = true, title = ["%n"], statusElement = [Life] }, new() { useTitle = true, title = ["More on %n"] }],
    };

    private static HUDStatus Life => new()
    {
        type = HUDStatusType.StatusValue, status = new() { listValues = StatusValueListType.No, statusID = MaxHealth, text = new() { text = ["Life %"] } },
    };

    [Fact]
    public void EnemiesAreListedByTheAreasWhereTheyWereMet()
    {
        using var menu = OpenBestiary(() => new BestiaryAreaMenuPart
        {
            guiBoxID2 = 1, guiBoxID3 = 2, guiBoxID4 = 3, entryInfo = Pages, useEntryNavigationKeys = true, nextEntryKey = NextKey,
            useNewEntryContentLayout = true, newEntryContentLayout = Marked("!"), bestiaryBackButton = new() { type = AddButtonType.Last },
        });
        Assert.Equal(("Land", "Grove, Plain", "!Bear, !Wolf, Back"), (menu["Types"], menu["List"], menu["Next"]));
        // The keys enter the areas, then the enemies of the Grove, then the bear's page. Its life
        // appears as question marks because its entry is blank.
        for (var i = 0; i < 3; i++)
            menu.Press(Key.Return);
        // New entries are marked with an exclamation mark. The bear's entry has lost its mark, because the player has looked at it.
        Assert.Equal(("Bear, !Wolf, Back", "Life ???|Bear"), (menu["Next"], PlayedMenu.Say("Page")));
        menu.Press(Key.Tab);
        Assert.Equal("Life 100|Wolf", PlayedMenu.Say("Page"));
        menu.Press(Key.Return);
        Assert.Equal("More on Wolf", PlayedMenu.Say("Page"));
        // After the last entry, the key continues with the first one. It skips the back button in between.
        menu.Press(Key.Tab);
        // The page number is kept when the enemy changes: the wolf was on its second page, so the
        // bear opens there too.
        Assert.Equal("More on Bear", PlayedMenu.Say("Page"));
        // In the other area, the wolf's entry is still new.
        menu.Press(Key.RightControl);
        menu.Press(Key.RightControl);
        menu.Press(Key.Down);
        Assert.Equal("!Wolf, Back", menu["Next"]);
    }

    [Theory]
    [InlineData(MenuBoxDisplay.Same)]
    [InlineData(MenuBoxDisplay.One)]
    public void EnemiesAreListedByTypeAndShownInTheirPlace(MenuBoxDisplay display)
    {
        using var menu = OpenBestiary(() => new BestiaryTypeMenuPart
        {
            guiBoxID2 = 1, guiBoxID3 = 3, entryInfo = Pages, typeDisplay = MenuTypeDisplay.Merged, displayText = display,
        });
        var list = PlayedMenu.Focus!;
        Assert.Equal("Bear, Wolf", menu[list]);
        menu.Press(Key.Down);
        menu.Press(Key.Return);
        Assert.Equal("Life 100|Wolf", PlayedMenu.Say("Page"));
        menu.Press(Key.RightControl);
        Assert.Equal(("Bear, Wolf", list), (menu[list], PlayedMenu.Focus));
        menu.Press(Key.RightControl);
        PlayedMenu.Pass(20);
        Assert.Equal(MenuStatus.Closed, PlayedMenu.Screen.Status);
    }

    /// <summary>
    /// The keys turn the pages of a long text about an enemy. With a single page, the keys must keep working in the list.
    /// </summary>
    [Fact]
    public void ASinglePageBesideTheListLeavesTheKeysToTheList()
    {
        using var menu = OpenBestiary(() => new BestiaryTypeMenuPart
        {
            guiBoxID2 = 1, guiBoxID3 = 3, entryInfo = new() { page = [new() { useTitle = true, title = ["%n"] }] }, typeDisplay = MenuTypeDisplay.Merged,
        });
        // With no further page to turn to, this key leaves the focus in the list, so Down still
        // selects Wolf and the page follows.
        menu.Press(Key.Return);
        menu.Press(Key.Down);
        Assert.Equal(("List", "Wolf"), (PlayedMenu.Focus, PlayedMenu.Say("Page")));
    }

    /// <summary>If the player turns to the page of another enemy and then goes back, that enemy is selected in the list.</summary>
    [Fact]
    public void TheListSelectsTheEnemyOfTheLastPage()
    {
        using var menu = OpenBestiary(() =>
        {
            Tarv.InventorySettings.markNewContent.markNewContent.unmarkType = UnmarkNewContentType.None;
            return new BestiaryTypeMenuPart { guiBoxID2 = 1, guiBoxID3 = 3, entryInfo = Pages, mergeSubTypes = true, useEntryNavigationKeys = true, nextEntryKey = NextKey };
        });
        // The first two keys open the bear's page, and Tab turns to the wolf's. Going back must
        // select position 1, the wolf, and not position 0, where the player came from.
        menu.Press(Key.Return);
        menu.Press(Key.Return);
        menu.Press(Key.Tab);
        menu.Press(Key.RightControl);
        Assert.Equal(("List", 1, "Life 100|Wolf"), (PlayedMenu.Focus, Tarv.GUI.Focus!.Content!.Selection, PlayedMenu.Say("Page")));
    }

    #endregion

    [Theory]
    [InlineData(typeof(QuestMenuPart))]
    [InlineData(typeof(LogMenuPart))]
    [InlineData(typeof(BestiaryAreaMenuPart))]
    [InlineData(typeof(BestiaryTypeMenuPart))]
    public void AClosedMenuDoesNotListenForChanges(Type type)
    {
        var world = Start(_ => { });
        var before = ListenerCount;
        using var menu = new PlayedMenu(world, (BaseMenuPart)Activator.CreateInstance(type)!);
        // The count covers all three books together, so exactly one more means that the menu
        // listens to a single book and just once.
        Assert.Equal(before + 1, ListenerCount);
        // Both ways of closing must remove the listener. Close gets time to finish, while
        // CloseImmediate is checked without any.
        PlayedMenu.Screen.Close();
        PlayedMenu.Pass(20);
        Assert.Equal(before, ListenerCount);
        PlayedMenu.Screen.Show();
        PlayedMenu.Pass();
        PlayedMenu.Screen.CloseImmediate();
        Assert.Equal(before, ListenerCount);
    }

    /// <summary>Returns how many listeners the player's quests, logs and bestiary have.</summary>
    internal static int ListenerCount => new object[] { Tarv.Game.Quests, Tarv.Game.Logs, Tarv.Game.Bestiary }.Sum(static book =>
    {
        // Both fields are found by name, so renaming one breaks this at run time and not when
        // compiling. A delegate without listeners is null and counts as zero.
        var changes = Read(book, "changes")!;
        return ((Delegate?)Read(changes, "Changed"))?.GetInvocationList().Length ?? 0;
    });

    private static object? Read(object owner, string field) => owner.GetType().GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(owner);
}
