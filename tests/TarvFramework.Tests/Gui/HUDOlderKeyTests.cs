/*
 * Checks that settings saved with older keys are read into the properties that replaced them. Tree
 * makes saved data from pairs of a key and a value, and Read creates a settings object from such
 * pairs, both from OlderData. The tests build the data in the older form, read it, and compare the
 * properties of the new form. Before they read anything, they create a world and initialise
 * TarvCore with an empty project.
 */
using System.Numerics;
using Halden;
using TarvFramework.UI;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class HUDOlderKeyTests
{
    /// <summary>
    /// The order is X, Y, width and height, so the position must become (5, 6) and the size 70 × 8.
    /// </summary>
    private static readonly float[] rect = [5, 6, 70, 8];

    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        TarvCore.Initialize(new TarvProjectAsset(), new SecurityHandler(), Tarv.Sections);
        // One flat set of keys is spread over several objects: "useKey" goes to the toggle key,
        // while the elements, the background and the title go to the settings of the HUD's type.
        // The two title switches become the text "%n".
        var template = Read<HUDSetting>(
            ("type", (int)HUDType.Combatant), ("useKey", true), ("hideEmptyHUD", true), ("showBackground", true),
            ("combatantElement", new[] { Tree(("type", (int)HUDStatusType.Faction)) }), ("useTitle", true), ("titleName", true));
        var kind = Assert.IsType<CombatantHUDSetting>(template.settings);
        var element = Read<HUDText>(("forceSize", true), ("bounds", rect)).bounds;
        var status = Read<HUDStatus>(
            ("type", (int)HUDStatusType.InventorySpace), ("invSpace", Tree(("useBar", true), ("barBounds", rect)))).bounds;
        var tooltip = Read<HUDTooltip>(("lineSpacing", 3f), ("useBar", true), ("barBounds", rect));
        // The inactive colour is saved beside the two slots, not inside them, but has to arrive in
        // the layout of the empty slot.
        var slots = Read<ShortcutHUD>(
            ("noInnerAssign", true), ("enableDoubleClick", true), ("emptySlot", Tree()), ("assignedSlot", Tree(("useImage", true))),
            ("inactiveColor", new[] { 1f, 0.5f, 0, 1 }));

        // Runs all checks even if some fail, so one run reports every key that is read wrongly.
        // The kinds of HUD that each had their own key for elements must now fill the same
        // property, element. The bounds of a bar count only together with "useBar": with it the
        // width is 70, without it the default of 100 stays.
        Assert.Multiple(
            () => Assert.Equal((true, true), (template.toggleKey.useKey, kind.hideEmptyHUD)),
            () => Assert.Single(kind.image.backgroundImage),
            () => Assert.Equal(HUDStatusType.Faction, Assert.Single(kind.element).type),
            () => Assert.Equal("%n", kind.title[0]),
            () => Assert.Single(Read<TurnOrderHUDSetting>(("combatantElement", new[] { Tree() })).element),
            () => Assert.Single(Read<InformationHUDSetting>(("infoElement", new[] { Tree() })).element),
            () => Assert.Single(Read<InteractionHUDSetting>(("interactionElement", new[] { Tree() })).element),
            () => Assert.Single(Read<NavigationHUDSetting>(("navigationElement", new[] { Tree() })).element),
            () => Assert.Single(Read<QuestHUDSetting>(("questElement", new[] { Tree() })).element),
            () => Assert.Single(Read<ControlHUDSetting>(("controlElement", new[] { Tree() })).element),
            () => Assert.Single(Read<TooltipHUDSetting>(("tooltipElement", new[] { Tree() })).element),
            () => Assert.Single(Read<ConsoleHUDSetting>(("showBackground", true)).image.backgroundImage),
            () => Assert.Equal((new Vector2(5, 6), 70, 8, false, false), (element.position, element.width, element.height, element.isPercentWidth, element.adjustHeight)),
            () => Assert.Equal((new Vector2(5, 6), 70, 8), (status.position, status.width, status.height)),
            () => Assert.Equal((3, 70), (tooltip.infoText.lineSpacing, tooltip.bounds.width)),
            () => Assert.Equal(70, Read<HUDLevelPoints>(("useBar", true), ("barBounds", rect)).bounds.width),
            () => Assert.Equal(100, Read<HUDLevelPoints>(("barBounds", rect)).bounds.width),
            () => Assert.Equal(StatusValueListType.No, Read<StatusValueHUD>(("list", false)).listValues),
            () => Assert.Equal(StatusValueListType.All, Read<StatusValueHUD>(("list", true), ("listAll", true)).listValues),
            () => Assert.Equal(7, Assert.Single(Read<EffectTextHUD>(("text", Tree(("lineSpacing", 7f)))).content).text.lineSpacing),
            () => Assert.Equal(3, Read<DisplayImage>(("image", Tree(("color", 3)))).color),
            () => Assert.Equal(PortraitScaleType.Vertical, Read<PortraitHUD>(("verticalScale", true)).scaleType),
            () => Assert.Equal((ShortcutInnerAssignType.None, true, true), (slots.innerAssign, slots.enableClick, slots.ownSlotLayouts)),
            () => Assert.Equal((true, new Color(1, 0.5f, 0)), (slots.slotLayout!.assigned.useImage, slots.slotLayout.empty.inactiveColor)));
    }

    /// <summary>
    /// Both keys are saved as false, so it is the presence of a key that decides. "useConsole"
    /// marks older data and turns both lists of names on. "ownActionTargetNames" marks newer data,
    /// and then the list for inventories stays off as well, although its key is missing.
    /// </summary>
    [Theory]
    [InlineData("useConsole", true)]
    [InlineData("ownActionTargetNames", false)]
    public void OlderConsoleSettingsKeepUsingTheirListsOfNames(string key, bool older)
    {
        using var world = World.Create();
        TarvCore.Initialize(new TarvProjectAsset(), new SecurityHandler(), Tarv.Sections);
        var settings = new ConsoleSettings(new TarvProjectAsset());
        settings.SetData(Tree((key, false)));

        Assert.Equal((older, older), (settings.ownActionTargetNames, settings.ownInventoryOwnerNames));
        // The older switch for a portrait has become a list, with one entry for true and none for
        // false.
        Assert.Single(Read<Log>(("usePortrait", true)).portrait);
        Assert.Empty(Read<LogText>(("usePortrait", false)).portrait);
    }
}
