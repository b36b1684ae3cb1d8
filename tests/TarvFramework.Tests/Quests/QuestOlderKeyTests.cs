/*
 * Checks that quest definitions still read older keys: single values that have become lists, and
 * flags that have been merged into one setting.
 */
using Halden;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class QuestOlderKeyTests
{
    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        // The flags addCancel and cancelFirst together become the button type First, and the name
        // inside the acceptButton array becomes the name of the first button.
        var offer = Read<QuestChoice>(("useChoice", true), ("addCancel", true), ("cancelFirst", true), ("acceptButton", new[] { Tree(("name", "Gladly")) }));

        Assert.Multiple(
            () => Assert.Single(Read<QuestSetting>(("usePortrait", true), ("portrait", Tree())).portrait),
            () => Assert.Empty(Read<QuestSetting>(("usePortrait", false)).portrait),
            () => Assert.Equal(AddButtonType.First, offer.cancelButton.type),
            () => Assert.Equal("Gladly", offer.acceptButton!.button[0].name));
    }
}
