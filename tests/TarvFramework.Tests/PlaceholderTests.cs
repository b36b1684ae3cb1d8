/*
 * Checks how placeholder codes in texts are replaced.
 */
using Xunit;

namespace TarvFramework.Tests;

public class PlaceholderTests
{
    [Fact]
    public void CodesAreFilledInTheirOrder()
    {
        // "%n" has to be replaced before "%", which would otherwise consume its percent sign.
        Assert.Equal("3 of Sword", "% of %n".Fill(("%n", "Sword"), ("%", "3")));
        // Halves are rounded away from zero, and -0.25 without decimals becomes "0", not "-0".
        Assert.Equal("2.25 2.3 2", "%c2 %c1 %c".FillNumber("%c", 2.25f));
        Assert.Equal("-0.25 -0.3 0", "%c2 %c1 %c".FillNumber("%c", -0.25f));
        Assert.Equal("<>", "<%un%ud%ui>".FillContent(null, owner: "u"));
    }
}
