/*
 * Feeds values under older key names to item, cost, box and settings classes and checks which
 * current members they end up in. The first test builds each object with Read, where Tree stands
 * for nested data. The second fills a DataObject itself and hands it to InventorySettings.SetData.
 * Both create a world and initialize TarvCore before anything is read.
 */
using Halden;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class InventoryOlderKeyTests
{
    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        TarvCore.Initialize(new TarvProjectAsset(), new SecurityHandler(), Tarv.Sections);
        var cost = Read<ItemCost>(("quantity", 3), ("chance", 40f));
        // Only the turn cost comes with its switch, ownTurnActionCost. The phase cost has a value
        // of 2 but no switch, so its setting is expected to stay null.
        var item = Read<Item>(
            ("overrideAutoStack", true), ("autoStack", true), ("usePortrait", true), ("portrait", Tree(("childName", "Head"))),
            ("ownTurnActionCost", true), ("turnActionCost", Tree(("value", 2f))), ("phaseActionCost", Tree(("value", 2f))));
        // The stacking flag is on but its override is off, so the weapon is expected to get
        // InventoryAddType.Add and not AutoStack.
        var weapon = Read<Weapon>(("overrideAutoStack", false), ("autoStack", true), ("autoUnequip", true), ("usePortrait", false));
        var box = Read<ItemBoxChoice>(
            ("enableDoubleClick", true), ("autoStack", true), ("useChoice", true),
            ("takeAllButton", new[] { Tree(("name", "All")) }), ("exitButton", new[] { Tree(("name", "Leave")) }));
        var found = Read<ItemCollectionChoice>(
            ("useChoice", true), ("yesButton", new[] { Tree(("name", "Take")) }), ("noButton", new[] { Tree(("name", "Leave")) }));

        // Assert.Multiple runs all checks even after one fails, so a single run reports each key
        // that lost its meaning.
        Assert.Multiple(
            () => Assert.Equal((3, 40), (cost.quantityValue.GetValue(null, null), cost.chanceValue.GetValue(null, null))),
            () => Assert.Equal(100, Read<ItemCost>(("quantity", 3)).chanceValue.GetValue(null, null)),
            () => Assert.Equal((true, InventoryAddType.AutoStack), (item.overrideInventoryAddType, item.inventoryAddType)),
            () => Assert.Equal("Head", Assert.Single(item.portrait).childName),
            () => Assert.Equal(2, item.turnActionCostSetting!.cost.GetValue(null, null)),
            () => Assert.Null(item.phaseActionCostSetting),
            () => Assert.Equal((false, InventoryAddType.Add), (weapon.overrideInventoryAddType, weapon.inventoryAddType)),
            () => Assert.True(weapon.equipRequirements.autoUnequip),
            () => Assert.Equal(EquipPartChangeType.BlockedPart, Read<EquipmentPartChange>(("isBlocked", true)).change),
            () => Assert.Single(Read<Currency>(("usePortrait", true)).portrait),
            () => Assert.Equal((true, true), (box.enableClick, box.useInventoryAddType)),
            () => Assert.Equal(("All", "Leave"), (box.takeAllButton!.button[0].name, box.exitButton!.button[0].name)),
            () => Assert.Equal(("Take", "Leave"), (found.yesButton!.button[0].name, found.noButton!.button[0].name)));
    }

    /// <summary>
    /// The plain autoStack and a lone autoStackItems apply to all three kinds. As soon as weapons
    /// or armors have a key of their own, a kind is stacked only if its own key is true and another
    /// kind was not the only one named: a lone autoStackWeapons leaves all three at Add.
    /// </summary>
    [Theory]
    [InlineData(InventoryAddType.AutoStack, InventoryAddType.AutoStack, InventoryAddType.AutoStack, "autoStack")]
    [InlineData(InventoryAddType.AutoStack, InventoryAddType.AutoStack, InventoryAddType.AutoStack, "autoStackItems")]
    [InlineData(InventoryAddType.AutoStack, InventoryAddType.Add, InventoryAddType.Add, "autoStackItems", "-autoStackWeapons")]
    [InlineData(InventoryAddType.Add, InventoryAddType.Add, InventoryAddType.AutoStack, "-autoStackItems", "autoStackArmors")]
    [InlineData(InventoryAddType.Add, InventoryAddType.Add, InventoryAddType.Add, "autoStackWeapons")]
    public void OlderSettingsForStackingAreRead(InventoryAddType items, InventoryAddType weapons, InventoryAddType armors, params string[] flags)
    {
        using var world = World.Create();
        TarvCore.Initialize(new TarvProjectAsset(), new SecurityHandler(), Tarv.Sections);
        var data = new DataObject();
        // A leading minus means false: "-autoStackWeapons" stores false under the key
        // "autoStackWeapons".
        foreach (var flag in flags)
            data.Set(flag.TrimStart('-'), flag[0] != '-');
        var settings = new InventorySettings(new TarvProjectAsset());
        settings.SetData(data);

        Assert.Equal((items, weapons, armors), (settings.itemAddType, settings.weaponAddType, settings.armorAddType));
    }
}
