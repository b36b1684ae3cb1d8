/*
 * Counts blocks through the callback of a Held: repeating Set(true) adds one, Raise adds another
 * (1 + 1 + 1 = 3), and destroying the owner gives back what remains, so later releases change
 * nothing.
 */
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class HeldTests
{
    [Fact]
    public void DestroyingAnOwnerReleasesExactlyItsOwnBlocks()
    {
        using var world = World.Create();
        var blocks = 1; // One block already belongs to another owner.
        var owner = world.Add("Menu");
        var held = new Held(on => blocks += on ? 1 : -1, owner);

        held.Set(true);
        held.Set(true);
        held.Raise();
        Assert.Equal(3, blocks);
        held.Lower();
        EngineObject.DestroyNow(owner);
        Assert.Equal(1, blocks);
        held.GiveBack();
        held.Lower();
        Assert.Equal((1, false), (blocks, held.IsHeld));
    }
}
