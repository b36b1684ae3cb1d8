using Halden;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class VariableOlderKeyTests
{
    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        // Values that could not come from elsewhere yet.
        var plain = Read<CheckGameVariable>(("floatValue", 2.5f), ("key", "door"));

        Assert.Multiple(
            () => Assert.Equal(2.5f, plain.floatValue!.GetValue(null, null)),
            () => Assert.Equal("door", plain.key.GetValue()),
            () => Assert.Equal(VariableOrigin.Object, Read<FormulaFloat>(("useObjectVariable", true)).variableOrigin));
    }
}
