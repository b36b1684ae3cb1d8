/*
 * Builds the screens of the travel journal and the pause menu for fights, and the conditions under
 * which they open or show their entries. Fill creates one screen for each MenuScreenID, nearly all
 * of them through Chapter, which applies the common settings and puts the main list first. Cover
 * leads to the chapters by their IDs, and Fellows leads on to Ways and Oaths. Cover and Pause pass
 * through OpenedByKey and share one key, so the conditions in Requirements have to keep them
 * apart. Other requirements hide chapters on the cover that have nothing to show yet.
 */
using Halden;
using TarvFramework;
using TarvFramework.Menu.Parts;

namespace Content;

/// <summary>The travel journal: a menu with everything that the player has, wears, knows and has heard of.</summary>
internal sealed class Book : SectionContent<MenuScreensSettings>
{
    /// <summary>
    /// Screens refer to each other by number, so an ID passed to Open or Does needs an entry here.
    /// Ways and Oaths are missing from the cover because they are opened from Fellows. Options can
    /// be reached from the journal and from Pause, so it has to be frozen itself: in a fight, it is
    /// open in place of a journal page. Where a list and its back button both go last, as in
    /// Outfit, unequipBeforeBack puts the button for taking off before the one for going back.
    /// </summary>
    protected override void Fill(MenuScreensSettings section) => section.data = ById<MenuScreenID, MenuScreen>(new()
    {
        [MenuScreenID.Book] = Cover(),
        [MenuScreenID.Bag] = Chapter("Bag", new InventoryMenuPart
        {
            typeDisplay = MenuTypeDisplay.Merged, guiBoxID2 = (int)GUIBoxID.List, addMoney = true,
            useTitle = true, title = Words.Each("持ち物", "Bag", "行囊"), backButton = Back, contentLayout = Named(Amount),
        }, Above(BookPages.Strength)),
        [MenuScreenID.Outfit] = Chapter("Outfit", new EquipmentMenuPart
        {
            guiBoxID = (int)GUIBoxID.List, display = MenuBoxDisplay.One, guiBoxID2 = (int)GUIBoxID.List,
            useTypeTitle = true, typeTitle = Words.Each("身支度", "Outfit", "装束"), typeBackButton = Back,
            useTitle = true, title = PerLanguage.Text("%n"), backButton = Back, unequipButton = new() { type = AddButtonType.Last }, unequipBeforeBack = true,
            typeSorter = new() { sorting = TypeSorting.None }, emptyButton = Empty,
        }, Above(BookPages.Strength)),
        [MenuScreenID.Arts] = Chapter("Arts", new AbilityMenuPart
        {
            typeDisplay = MenuTypeDisplay.Merged, guiBoxID2 = (int)GUIBoxID.List,
            useTitle = true, title = Words.Each("技", "Arts", "招式"), backButton = Back, contentLayout = Named(ContentLayoutInfoType.None),
        }),
        [MenuScreenID.Practice] = Chapter("Practice", new AbilityTreeMenuPart
        {
            typeDisplay = MenuTypeDisplay.Merged, guiBoxID2 = (int)GUIBoxID.List,
            useTitle = true, title = Words.Each("修行", "Practice", "修行"), backButton = Back, contentSorter = AsFound,
            useAdvancedLayout = true, learnableContentLayout = Cost, notLearnableContentLayout = Cost, levelUpContentLayout = Known, learnedContentLayout = Known,
            // Without this question, the first touch would pay for an art, before the player could read what it is for.
            showLearnQuestion = true, learnQuestion = new()
            {
                guiBoxID = (int)GUIBoxID.EntryChoice, message = PerLanguage.Text("%n   %l\n\n%d"),
                useChoice = true, yesButton = Words.Button("会得する", "Learn it", "学习"), noButton = Words.Button("やめる", "Not now", "算了"),
            },
        }, Above(BookPages.Learned)),
        [MenuScreenID.Kitchen] = Chapter("Kitchen", new CraftingMenuPart
        {
            typeDisplay = MenuTypeDisplay.Merged, guiBoxID2 = (int)GUIBoxID.List, guiBoxID3 = (int)GUIBoxID.Recipe,
            useTitle = true, title = Words.Each("料理", "Cooking", "烹饪"), backButton = Back, contentLayout = Named(ContentLayoutInfoType.None),
            useChoice = true, createButton = Words.InfoButton("こしらえる", "Make it", "动手做"), ownLayout = true,
            layout = new()
            {
                useTitle = true, title = PerLanguage.Text("%n"), text = Words.Each("%d\n\nいるもの\n%in\n", "%d\n\nYou need:\n%in\n", "%d\n\n需要：\n%in\n"),
                ingredientText = Words.Each("%i %n　（手持ち%a）", "%i %n   (you have %a)", "%i %n　（有%a个）"),
                useIngNotAvail = true, ingNotAvailText = Words.Each("%i %n　（手持ちなし）", "%i %n   (you have none)", "%i %n　（没有）"),
            },
        }),
        [MenuScreenID.Errands] = Chapter("Errands", new QuestMenuPart
        {
            typeDisplay = MenuTypeDisplay.Merged, guiBoxID2 = (int)GUIBoxID.List, guiBoxID3 = (int)GUIBoxID.Detail,
            useTitle = true, title = Words.Each("頼まれごと", "Errands", "委托"), backButton = Back, contentSorter = AsFound,
        }),
        [MenuScreenID.Notes] = Chapter("Notes", new LogMenuPart
        {
            typeDisplay = MenuTypeDisplay.Merged, guiBoxID2 = (int)GUIBoxID.List, guiBoxID3 = (int)GUIBoxID.Detail,
            useTitle = true, title = Words.Each("覚え書き", "Notes", "札记"), useTextTitle = true, textTitle = PerLanguage.Text("%n"), backButton = Back, contentSorter = AsFound,
        }),
        [MenuScreenID.People] = Chapter("People", new BestiaryTypeMenuPart
        {
            typeDisplay = MenuTypeDisplay.Merged, guiBoxID2 = (int)GUIBoxID.Chapters, guiBoxID3 = (int)GUIBoxID.Page,
            useTitle = true, title = Words.Each("手合わせした者", "Opponents", "交过手的人"), backButton = Back, bestiarySorter = AsFound,
            entryInfo = new() { page = [BookPages.Opponent] },
        }),
        [MenuScreenID.Options] = Frozen(Chapter("Options", Options())),
        [MenuScreenID.Fellows] = Chapter("Fellows", Fellows(), new GroupCombatantMenuPart { guiBoxID = (int)GUIBoxID.Fellow, infoDisplay = new() { page = [BookPages.Fellow] } }),
        [MenuScreenID.Ways] = Chapter("Ways", new AIBehaviourMenuPart
        {
            slotBoxID = (int)GUIBoxID.List, displayType = MenuBoxDisplay.One, behaviourBoxID = (int)GUIBoxID.List, typeDisplay = MenuTypeDisplay.Merged,
            useSlotTitle = true, slotTitle = Words.Each("戦い方", "How he fights", "战法"), slotContent = Unnamed, emptySlotButton = None, slotBackButton = BackToFellows,
            useTitle = true, title = Words.Each("巻物", "Scrolls", "卷轴"), behaviourBackButton = Back, unequipButton = AsHeLikes, unequipBeforeBack = true,
            contentLayout = Named(Amount),
        }),
        [MenuScreenID.Oaths] = Chapter("Oaths", new AIRulesetMenuPart
        {
            slotBoxID = (int)GUIBoxID.List, displayType = MenuBoxDisplay.One, rulesetBoxID = (int)GUIBoxID.List, typeDisplay = MenuTypeDisplay.Merged,
            useSlotTitle = true, slotTitle = Words.Each("誓い", "His oath", "誓言"), slotContent = Unnamed, emptySlotButton = None, slotBackButton = BackToFellows,
            useTitle = true, title = Words.Each("誓いの巻物", "Oaths", "誓言卷轴"), rulesetBackButton = Back, unequipButton = AsHeLikes, unequipBeforeBack = true,
            contentLayout = Named(Amount),
        }),
        [MenuScreenID.Pause] = Pause(),
    });

    private static LanguageContent[] Unnamed => PerLanguage.Content("");

    /// <summary>
    /// Used in two places: as the text of an empty slot and, through AsHeLikes, as the choice that
    /// empties the slot. The player thus picks the same words that the slot shows afterwards.
    /// </summary>
    private static LanguageInfoButton None => new("")
    {
        button = Words.Named(("思うまま", "何にも縛られずに戦う。巻物は宿場町の商人が売っている。"),
            ("As he likes", "Nothing tells him how to fight. The merchant in town sells scrolls that do."),
            ("随心", "不受任何约束地战斗。驿镇的商人出售卷轴。")),
    };

    /// <summary>
    /// Replaces the standard button for taking something off, which Outfit keeps. Taking a scroll
    /// away is presented as a choice of its own, with a description.
    /// </summary>
    private static AddUnequipButton AsHeLikes => new() { type = AddButtonType.Last, useCustomButton = true, customButton = None };

    /// <summary>The back button on the pages for scrolls. Its description tells the player why he uses no scrolls himself.</summary>
    private static AddBackButton BackToFellows => new()
    {
        type = AddButtonType.Last, useCustomButton = true,
        customButton = new("") { button = Words.Named(("戻る", "巻物に従うのは連れだけだ。"), ("Back", "Scrolls are for companions. You follow your own hand."), ("返回", "卷轴只供同伴使用。")) },
    };

    /// <summary>
    /// Returns the chapter about companions. The left page lists actions. The right page lists who fights and who stays in reserve.
    /// </summary>
    private static GroupMenuPart Fellows() => new()
    {
        guiBoxID = (int)GUIBoxID.Chapters, guiBoxID2 = (int)GUIBoxID.Fellows, guiBoxID3 = (int)GUIBoxID.Others,
        useActionTitle = true, actionTitle = Words.Each("連れ", "Companions", "同伴"),
        useTitle = true, title = Words.Each("戦う", "In the fight", "参战"), useTitleNon = true, titleNon = Words.Each("控える", "In reserve", "后备"),
        emptySlot = new("") { button = Words.Named(("甚八は見ている", ""), ("Jinpachi looks on", ""), ("甚八在旁观战", "")) },
        menuItem =
        [
            Does(GroupMenuAction.Screen, MenuScreenID.Ways, "戦い方", "How he fights", "战法"),
            Does(GroupMenuAction.Screen, MenuScreenID.Oaths, "誓い", "His oath", "誓言"),
            Does(GroupMenuAction.Remove, default, "控えてもらう", "Stay back", "留在后方"),
            Does(GroupMenuAction.Change, default, "戦ってもらう", "Join the fight", "一同参战"),
            Does(GroupMenuAction.Back, default, "戻る", "Back", "返回"),
        ],
    };

    /// <summary>
    /// Only entries with GroupMenuAction.Screen name a screen. The others pass default, which ends
    /// up as 0 in screenID and is not meant as a choice of screen.
    /// </summary>
    private static GroupMenuItem Does(GroupMenuAction action, MenuScreenID screen, string japanese, string english, string chinese) =>
        new() { action = action, screenID = (int)screen, ownContent = true, button = Words.Named((japanese, ""), (english, ""), (chinese, "")) };

    /// <summary>
    /// Appears in Outfit for a part with nothing on it. That concerns head and feet, since
    /// EquipmentParts doesn't let the player take off the sword.
    /// </summary>
    private static LanguageInfoButton Empty => new("") { button = Words.Named(("なし", "空いている。"), ("Nothing", "Nothing worn here."), ("无", "空着。")) };

    /// <summary>
    /// Practice uses this for arts that can be learned and also for those that can't, so the player
    /// sees the price in both cases.
    /// </summary>
    private static ContentLayout Cost => Named(ContentLayoutInfoType.LevelUpCost);

    /// <summary>
    /// Shows a word where Cost shows a price. Practice also uses it for arts that could rise a
    /// level, so these look the same as fully learned ones.
    /// </summary>
    private static ContentLayout Known => new(ContentLayoutType.Both, ContentLayoutInfoType.Custom) { infoText = Words.Each("会得", "learned", "已会") };

    /// <summary>
    /// Names what the general Info type stands for in the lists of goods and scrolls, which all
    /// take it from here.
    /// </summary>
    private const ContentLayoutInfoType Amount = ContentLayoutInfoType.Info;

    /// <summary>
    /// Fixes the layout type, so that lists differ only in the information beside each entry. Arts
    /// and Kitchen pass None to leave that out.
    /// </summary>
    private static ContentLayout Named(ContentLayoutInfoType info) => new(ContentLayoutType.Both, info);

    /// <summary>
    /// Creates a new button at each use, so changing the one of a single screen leaves the others
    /// alone.
    /// </summary>
    private static AddBackButton Back => new() { type = AddButtonType.Last };

    /// <summary>
    /// Leaves a list unsorted, instead of sorting it by name. Most lists then show their entries in the order in which the player got them.
    /// </summary>
    private static ContentSorter AsFound => new() { sorting = ContentSorting.None };

    /// <summary>
    /// Adds the description page only for the listed kinds of parts; a class derived from one of
    /// them counts too. Errands and Notes already use the Detail box for their own part, and a
    /// description would take the same box. Practice, for example, becomes the tree, the
    /// description and then the line from Above, while Errands stays a single part. The list has to
    /// remain first, because OpenedByKey takes the part at index 0. A new kind of list that needs a
    /// description has to be added to this condition.
    /// </summary>
    private static MenuScreen Chapter(string name, BaseMenuPart list, params BaseMenuPart[] more) => new(name)
    {
        pauseGame = true, rememberSelection = true, allClosedResetSelection = true,
        part = list is UseMenuPart or EquipmentMenuPart or AbilityTreeMenuPart or AIBehaviourMenuPart or AIRulesetMenuPart ? [list, Description(), .. more] : [list, .. more],
    };

    /// <summary>
    /// Shows one line about the player in the Purse box. Bag and Outfit pass their strength, and
    /// Practice passes what has been learned. As one of the additional parts, it comes after the
    /// list and the description.
    /// </summary>
    private static CombatantMenuPart Above(CombatantPage line) => new() { infoDisplay = new() { guiBoxID = (int)GUIBoxID.Purse, page = [line] } };

    /// <summary>
    /// Title and text consist only of codes, without words to translate, so they come from
    /// PerLanguage and not from Words.Each.
    /// </summary>
    private static DescriptionMenuPart Description() => new()
    {
        guiBoxID = (int)GUIBoxID.Detail, useTitle = true, title = PerLanguage.Text("%cn"), useCustomText = true, text = PerLanguage.Text("%ci\n%cd"),
    };

    /// <summary>
    /// The names of the chapters are written twice, here and as titles on the screens themselves,
    /// so rename them in both places. Entries without a requirement are there from the start; those
    /// from Fellows to People wait for their first contents.
    /// </summary>
    private static MenuScreen Cover()
    {
        var screen = Chapter("Book", new ButtonListMenuPart
        {
            guiBoxID = (int)GUIBoxID.Chapters, useTitle = true, title = Words.Each("旅の帳面", "Travel journal", "旅途手记"),
            item =
            [
                Open(MenuScreenID.Bag, "持ち物", "Bag", "行囊"),
                Open(MenuScreenID.Outfit, "身支度", "Outfit", "装束"),
                Open(MenuScreenID.Arts, "技", "Arts", "招式"),
                Open(MenuScreenID.Practice, "修行", "Practice", "修行"),
                Open(MenuScreenID.Fellows, "連れ", "Companions", "同伴", RequirementID.HasFellow),
                Open(MenuScreenID.Kitchen, "料理", "Cooking", "烹饪", RequirementID.KnowsRecipes),
                Open(MenuScreenID.Errands, "頼まれごと", "Errands", "委托", RequirementID.HasErrands),
                Open(MenuScreenID.Notes, "覚え書き", "Notes", "札记", RequirementID.HasNotes),
                Open(MenuScreenID.People, "手合わせした者", "Opponents", "交过手的人", RequirementID.HasOpponents),
                Open(MenuScreenID.Options, "設定", "Settings", "设置"),
                new() { type = MenuItemType.Save, button = Words.InfoButton("旅を記録する", "Save the journey", "保存旅程") },
                new() { type = MenuItemType.Load, button = Words.InfoButton("記録した旅に戻る", "Load a saved journey", "回到保存的旅程") },
                new() { type = MenuItemType.Close, button = Words.InfoButton("帳面を閉じる", "Close the journal", "合上手记") },
            ],
        });
        // The list of buttons gets no description from Chapter, so it is the only part at this
        // point and OpenedByKey loses nothing.
        return OpenedByKey(screen, RequirementID.Free);
    }

    /// <summary>Returns the menu that opens in a fight, instead of the journal. Players can pause there and change the settings.</summary>
    private static MenuScreen Pause() => OpenedByKey(Frozen(Chapter("Pause", new ButtonListMenuPart
    {
        guiBoxID = (int)GUIBoxID.Chapters, useTitle = true, title = Words.Each("一息", "Take a breath", "小憩"),
        item =
        [
            new() { type = MenuItemType.Close, button = Words.InfoButton("戦いに戻る", "Fight on", "继续战斗") },
            Open(MenuScreenID.Options, "設定", "Settings", "设置"),
        ],
    })), RequirementID.Fights);

    /// <summary>Freezes the game while the screen is open. Otherwise a blow that has begun would still hit.</summary>
    private static MenuScreen Frozen(MenuScreen screen)
    {
        // Goes further than pauseGame, which Chapter has already set. The cover does without it,
        // because its requirement keeps it out of fights. The screen is changed in place and
        // returned only so that calls can be nested.
        screen.freezePause = true;
        return screen;
    }

    /// <summary>
    /// Lets the journal's key open a screen while the condition <paramref name="when"/> is met. Also shows a
    /// page about the player beside the screen's list.
    /// </summary>
    private static MenuScreen OpenedByKey(MenuScreen screen, RequirementID when)
    {
        screen.useKey = true;
        // Cover and Pause both listen to this key. Nothing but their requirements decides which of
        // them opens, so a third screen on the key needs a condition that excludes both.
        screen.keyID = (int)InputKeyID.Book;
        screen.useReq = true;
        // Free demands that no fight is going on and Fights demands one, so the two can't be met
        // together.
        screen.reqID = (int)when;
        screen.openClip = Assets.Load<SoundClip>("Resources/sound/BookOpen.wav");
        // Builds a new list from the first part and the traveller's page, and drops all other
        // parts. Both callers pass a screen with a single part. A screen with a description or a
        // line from Above would lose it here.
        screen.part = [screen.part[0], new CombatantMenuPart { infoDisplay = new() { guiBoxID = (int)GUIBoxID.Page, page = [BookPages.Traveller] } }];
        return screen;
    }

    /// <summary>
    /// Sets no type, unlike the entries for saving, loading and closing. It relies on the default
    /// type of MenuScreenItem to open the screen in screenID.
    /// </summary>
    private static MenuScreenItem Open(MenuScreenID screen, string japanese, string english, string chinese) =>
        new() { screenID = (int)screen, button = Words.InfoButton(japanese, english, chinese) };

    /// <summary>Returns the entry that opens a chapter. The entry is hidden until the chapter has any contents.</summary>
    private static MenuScreenItem Open(MenuScreenID screen, string japanese, string english, string chinese, RequirementID once)
    {
        // With four arguments, this calls the overload above, which builds the entry without a
        // condition. The condition is then added to that same entry.
        var item = Open(screen, japanese, english, chinese);
        (item.useReq, item.reqID, item.reqHide) = (true, (int)once, true);
        return item;
    }

    /// <summary>
    /// Serves both the journal and the pause menu, so a new option also appears during fights. The
    /// two volumes are set to whole numbers with volumeAsInt; the text speed is not.
    /// </summary>
    private static OptionsMenuPart Options() => new()
    {
        guiBoxID = (int)GUIBoxID.Options, useTitle = true, title = Words.Each("設定", "Settings", "设置"),
        gameOptions =
        [
            new() { type = GameOptionType.MusicVolume, volumeAsInt = true, name = Words.Each("音楽", "Music", "音乐") },
            new() { type = GameOptionType.SoundVolume, volumeAsInt = true, name = Words.Each("効果音", "Sounds", "音效") },
            new() { type = GameOptionType.TextSpeed, name = Words.Each("文字の速さ", "Text speed", "文字速度") },
        ],
    };
}

/// <summary>
/// Two kinds of conditions: Free and Fights decide which screen the journal's key opens, and the
/// others decide whether the cover shows a chapter.
/// </summary>
internal sealed class Requirements : SectionContent<RequirementsSettings>
{
    /// <summary>
    /// Free and Fights both exclude events and both check the Travels variable, so during an event
    /// the key opens neither screen. In a shop outside a fight, Free fails because of inShop and
    /// Fights because of inBattle. The group size includes the player: alone it is 1 and the
    /// companions' chapter stays hidden, and with one companion it reaches 2 and the chapter
    /// appears.
    /// </summary>
    protected override void Fill(RequirementsSettings section) => section.data = ById<RequirementID, Requirement>(new()
    {
        [RequirementID.Free] = new("Free")
        {
            gameState = new() { inBattle = Consider.No, inShop = Consider.No, inEvent = Consider.No },
            variables = new() { gameVariable = [new() { key = new(GameVariables.Travels), type = GameVariableType.Bool }] },
        },
        [RequirementID.Fights] = new("Fights")
        {
            gameState = new() { inBattle = Consider.Yes, inEvent = Consider.No, inSceneChange = Consider.No },
            variables = new() { gameVariable = [new() { key = new(GameVariables.Travels), type = GameVariableType.Bool }] },
        },
        [RequirementID.HasFellow] = new("Has a companion") { useGroupSize = true, minGroupSize = 2 },
        [RequirementID.HasErrands] = new("Has errands") { hasQuests = true },
        [RequirementID.KnowsRecipes] = new("Knows recipes") { knowsRecipes = true },
        [RequirementID.HasNotes] = new("Has notes") { knowsLogs = true },
        [RequirementID.HasOpponents] = new("Has opponents") { hasBestiaryEntries = true },
    });
}
