/*
 * Checks that data written with older keys or plain values still loads into the present fields.
 * Read builds an object from pairs of key and value, and the asserts then look at the fields that
 * took the values over.
 */
using Halden;
using TarvFramework.Formulas.Steps;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class VariableOlderKeyTests
{
    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        // Older data has plain values for these fields. Now the value can also come from elsewhere, such as a variable.
        var plain = Read<CheckGameVariable>(("floatValue", 2.5f), ("key", "door"));

        // Assert.Multiple runs each check even after a failure, so one run shows all the types
        // that lost a key. A plain 2.5 needs no context, hence the two nulls.
        Assert.Multiple(
            () => Assert.Equal(2.5f, plain.floatValue!.GetValue(null, null)),
            () => Assert.Equal("door", plain.key.GetValue()),
            () => Assert.Equal(VariableOrigin.Object, Read<FormulaFloat>(("useObjectVariable", true)).variableOrigin),
            () => Assert.Equal(VariableOrigin.Object, Read<CheckGameVariableStep>(("useObjectVariable", true)).variableOrigin),
            () => Assert.Equal(VariableOrigin.Object, Read<GameVariableForkStep>(("useObjectVariable", true)).variableOrigin),
            () => Assert.Equal(VariableOrigin.Object, Read<ChangeGameVariableStep>(("useObjectVariable", true)).variableOrigin),
            () => Assert.Equal(VariableOrigin.Object, Read<StoreFormulaValueStep>(("useObjectVariable", true)).variableOrigin),
            () => Assert.True(Read<DistanceStep>(("ignY", true)).ignoreHeightDistance),
            () => Assert.True(Read<CheckDistanceStep>(("ignY", true)).ignoreHeightDistance));
    }
}
