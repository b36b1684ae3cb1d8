using Halden;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class VariableOlderKeyTests
{
    private class Sources : BaseData
    {
        public FloatValue? number;
        public EventInteger? whole;
        public StringValue? text;
    }

    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        var plain = Read<Sources>(("number", 2.5f), ("whole", 3), ("text", "door"));

        Assert.Multiple(
            () => Assert.Equal(2.5f, plain.number!.GetValue(null, null)),
            () => Assert.Equal(3, plain.whole!.value),
            () => Assert.Equal("door", plain.text!.GetValue()),
            () => Assert.Equal(VariableOrigin.Object, Read<FormulaFloat>(("useObjectVariable", true)).variableOrigin));
    }
}
