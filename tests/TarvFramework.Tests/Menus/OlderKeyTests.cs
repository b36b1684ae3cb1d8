/*
 * Checks that data saved with older keys still loads into the current fields of menu parts,
 * choices and settings. The tests build small data trees with the helpers of OlderData, let the
 * classes read them, and compare the resulting fields. Flags such as addBack and backFirst turn
 * into a single button type, and single buttons turn into content with a list of buttons. The last
 * test goes through a whole project asset instead, because its values move from one settings
 * section to another. Each test creates a world before it reads anything.
 */
using Halden;
using TarvFramework.Menu.Parts;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class MenuOlderKeyTests
{
    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        // The first two keys lie flat in the older data, but belong to the nested slot object now.
        var slot = Read<AssignShortcutMenuItem>(("isGroupShortcut", true), ("listIndex", 2), ("button", Button("First")));
        // There is no cancelFirst key here, so the cancel button has to come last.
        var save = Read<SaveGameChoice>(("addCancel", true), ("useChoice", true), ("yesButton", Button("Do")), ("noButton", Button("Don't")));
        // The older cancelButton key holds the button itself. Now that name belongs to an object
        // with a type, and the older button becomes its customButton because ownCancelButton is
        // set.
        var point = Read<SavePointChoice>(
            ("showCancel", true), ("ownCancelButton", true), ("cancelButton", Button("Leave")), ("saveButton", Button("Keep")));
        var layout = Read<CombatantChoiceLayout>(("complex", true));

        // Assert.Multiple runs all checks even if some fail, so one run shows every key that has
        // lost its meaning. The flags for added buttons follow one pattern: addBack alone gives
        // Last, addBack with backFirst gives First, and backFirst has no effect if addBack is
        // false. A continueButton without a name keeps the default text "Continue".
        Assert.Multiple(
            () => Assert.Equal((true, 2, "First"), (slot.slot.isGroupShortcut, slot.slot.listIndex, slot.button.button[0].name)),
            () => Assert.Equal(AddButtonType.First, Read<AssignShortcutMenu>(("addBack", true), ("backFirst", true)).backButton.type),
            () => Assert.Equal(AddButtonType.Last, Read<CombatantSelection>(("addBack", true)).backButton.type),
            () => Assert.Equal(AddButtonType.None, Read<ButtonListMenuPart>(("addBack", false), ("backFirst", true)).backButton.type),
            () => Assert.Equal("Go", Read<MenuScreenItem>(("button", Button("Go"))).button.button[0].name),
            () => Assert.True(Read<BaseCombatantInformationDisplay>(("usePageKeys", true)).pageKeys.usePageKeys),
            () => Assert.True(Read<InformationDisplay>(("usePageKeys", true)).pageKeys.usePageKeys),
            () => Assert.Equal((true, ContentLayoutType.None), (layout.addHUDElements, layout.contentLayout.type)),
            () => Assert.Equal("More", Read<QuantityButtons>(("increase", Button("More"))).increase.button[0].name),
            () => Assert.Equal("Again", Read<MainMenuChoice>(("continueButton", Button("Again"))).continueButton.button[0].name),
            () => Assert.Equal("Continue", Read<MainMenuChoice>(("continueButton", new DataObject[] { Tree() })).continueButton.button[0].name),
            () => Assert.Equal((AddButtonType.Last, "Don't"), (save.cancelButton.type, save.noButton!.button[0].name)),
            () => Assert.Equal(AddButtonType.First, Read<LoadGameChoice>(("addCancel", true), ("cancelFirst", true)).cancelButton.type),
            () => Assert.Equal(
                (AddButtonType.Last, "Leave", "Keep"),
                (point.cancelButton.type, point.cancelButton.customButton!.button[0].name, point.saveButton.button[0].name)),
            () => Assert.True(Section(("selectionTooltip", true)).tooltip.selectionTooltip));
    }

    [Fact]
    public void OlderKeysOfPartsKeepTheirMeaning()
    {
        using var world = World.Create();
        // Each list of the quest menu has its own pair of flags. The expected types are None for
        // the quest types, Last for the quests and First for the texts, so a mix-up between the
        // lists would show.
        var quests = Read<QuestMenuPart>(
            ("addBackType", false), ("addBack", true), ("addBackText", true), ("backFirstText", true), ("useChoice", true),
            ("activateButton", Button("Follow")), ("addAllTypeChoice", true), ("allTypeButton", Button("All")));
        // All three back buttons lack a "first" flag and come last, while unequipFirst puts the
        // unequip button at the front.
        var ai = Read<AIRulesetMenuPart>(
            ("addBackType", true), ("addBackSlot", true), ("addBackRuleset", true), ("addUnequip", true), ("unequipFirst", true),
            ("emptySlotButton", Button("Free")));
        // The older double-click flag now sets equipEnableClick.
        var equipment = Read<EquipmentMenuPart>(("equipEnableDoubleClick", true), ("addBackType", true), ("addUnequip", true), ("emptyButton", Button("Free")));
        // The back button outside battles has its own flag, addBackNon, and has to appear even
        // though addBack is false.
        var group = Read<GroupMenuPart>(("addBack", false), ("addBackNon", true), ("emptySlot", Button("Free")));

        // The older flags for the type display exclude each other now, so their order counts. A
        // showTypeBox of true wins over mergeTypes and gives GUIBox. If it is false, mergeTypes
        // gives Merged and typeTabs gives Tabs, and with neither of them the result is None.
        Assert.Multiple(
            () => Assert.Equal(MenuTypeDisplay.GUIBox, Read<LogMenuPart>(("showTypeBox", true), ("mergeTypes", true)).typeDisplay),
            () => Assert.Equal(MenuTypeDisplay.Merged, Read<InventoryMenuPart>(("showTypeBox", false), ("mergeTypes", true)).typeDisplay),
            () => Assert.Equal(MenuTypeDisplay.Tabs, Read<CraftingMenuPart>(("showTypeBox", false), ("typeTabs", true)).typeDisplay),
            () => Assert.Equal("Make", Read<CraftingMenuPart>(("useChoice", true), ("createButton", Button("Make"))).createButton!.button[0].name),
            () => Assert.Equal(MenuTypeDisplay.None, Read<AbilityTreeMenuPart>(("showTypeBox", false)).typeDisplay),
            () => Assert.True(Read<AbilityMenuPart>(("enableDoubleClick", true)).enableClick),
            () => Assert.Equal(
                (AddButtonType.None, AddButtonType.Last, AddButtonType.First, "Follow", "All"),
                (quests.typeBackButton.type, quests.backButton.type, quests.textBackButton.type, quests.activateButton!.button[0].name,
                    quests.allTypeButton!.button[0].name)),
            // In older data, the list of items only had a back button if the list of types had one.
            () => Assert.Equal(AddButtonType.None, Read<InventoryMenuPart>(("addBack", true)).backButton.type),
            () => Assert.Equal(
                (AddButtonType.Last, AddButtonType.Last, AddButtonType.Last, AddButtonType.First, "Free"),
                (ai.typeBackButton.type, ai.slotBackButton.type, ai.rulesetBackButton.type, ai.unequipButton.type, ai.emptySlotButton.button[0].name)),
            () => Assert.Equal(AddButtonType.First, Read<AIBehaviourMenuPart>(
                ("addBackType", true), ("addBackBehaviour", true), ("backFirstBehaviour", true)).behaviourBackButton.type),
            () => Assert.Equal((true, AddButtonType.Last, "Free"), (equipment.equipEnableClick, equipment.unequipButton.type, equipment.emptyButton.button[0].name)),
            () => Assert.Equal((AddButtonType.None, AddButtonType.Last, "Free"), (group.backButton.type, group.nonBattleBackButton.type, group.emptySlot.button[0].name)),
            () => Assert.Equal(AddButtonType.Last, Read<StatusValueUpgradeMenuPart>(("addBack", true)).backButton.type),
            () => Assert.Equal(AddButtonType.Last, Read<BestiaryAreaMenuPart>(("addBackType", true), ("addBackArea", true)).areaBackButton.type),
            () => Assert.Equal(AddButtonType.Last, Read<BestiaryTypeMenuPart>(("addBackType", true), ("addBack", true)).backButton.type),
            () => Assert.Equal(AddButtonType.Last, Read<ResearchMenuPart>(("addBackType", true), ("addBackDetails", true)).detailsBackButton.type));
    }

    [Fact]
    public void TextLayoutsAreReadFromOlderMenuSettings()
    {
        using var world = World.Create();
        var asset = new TarvProjectAsset();
        // Both layouts are stored under the menu settings here, and the asset gets no section for
        // text displays.
        var older = Tree(("useCostDisplay", Tree(("separation", "; "))), ("combatantChoice", Tree(("complex", true))));
        asset.AddData("menuSettings", older.GetDataFile("menuSettings", false));
        // The asset has to hold its data before this call, which loads the project from it.
        TarvCore.Initialize(asset, new SecurityHandler(), Tarv.Sections);

        var texts = TarvCore.Data!.Get<TextDisplaySettings>()!;
        Assert.Equal(("; ", true), (texts.useCostDisplay!.separation, texts.combatantChoice!.addHUDElements));
    }

    /// <summary>
    /// Fills the settings through SetData, because their constructor takes an argument.
    /// </summary>
    private static MenuSettings Section(params (string, object)[] keys)
    {
        var section = new MenuSettings(new());
        section.SetData(Tree(keys));
        return section;
    }

    /// <summary>
    /// A button in older data is an array of trees with one entry per language, of which the tests
    /// read entry 0.
    /// </summary>
    private static DataObject[] Button(string name) => [Tree(("name", name))];
}
