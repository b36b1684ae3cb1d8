/*
 * Reads shop settings from data with older keys and checks which present field receives each
 * value. OlderData.Read builds an object from key and value pairs, so a case needs no stored
 * project.
 */
using Halden;
using TarvFramework.Shop;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class ShopOlderKeyTests
{
    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        TarvCore.Initialize(new TarvProjectAsset(), new SecurityHandler(), Tarv.Sections);
        // "addBack" creates the back button and "backFirst" puts it at the front. Without
        // "backFirst", as in the ShopTypePart below, it goes last.
        var list = Read<ShopListPart>(("enableDoubleClick", true), ("addBack", true), ("backFirst", true));
        var research = Read<ResearchItemSetting>(
            ("needed", 1), ("learnRequirement", new[] { Tree(), Tree() }), ("finishUserVariables", true), ("usePortrait", true));
        // The four numbers are x, y, width and height: 5 and 6 form the position, 70 and 8 the
        // size.
        var bar = Read<HUDResearchItem>(("type", 1), ("barBounds", new[] { 5f, 6, 70, 8 })).bounds;

        // Assert.Multiple runs all checks even if one fails, so a single run shows each key that
        // lost its meaning.
        Assert.Multiple(
            () => Assert.False(Read<ShopSetting>(("sellAllTypes", false)).sellAllItemTypes),
            () => Assert.Equal((true, AddButtonType.First), (list.enableClick, list.backButton.type)),
            () => Assert.Equal(AddButtonType.Last, Read<ShopTypePart>(("addBack", true)).backButton.type),
            () => Assert.Equal("Trade", Read<ShopModeButton>(("languageInfo", new[] { Tree(("name", "Trade")) })).button.button[0].name),
            () => Assert.Single(Read<CraftingRecipe>(("usePortrait", true)).portrait),
            () => Assert.Single(Read<ResearchTreeSetting>(("usePortrait", true)).portrait),
            () => Assert.Equal((Needed.One, 2), (research.learnRequirements.needed, research.learnRequirements.req.Length)),
            () => Assert.Equal((UserVariableOrigin.Object, 1), (research.finishVariableOrigin, research.portrait.Length)),
            () => Assert.Equal((new(5, 6), 70, 8), (bar.position, bar.width, bar.height)));
    }
}
