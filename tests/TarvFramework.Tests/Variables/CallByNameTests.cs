/*
 * Calls methods and reads or writes fields by their names in text, using Instrument as the target.
 * The first test covers names and types that match and expects an empty log; the second covers
 * calls that fail, which must return false and leave a log line instead of throwing.
 */
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class Instrument
{
    /// <summary>
    /// Private on purpose of the test: the field must be found by name all the same.
    /// </summary>
    private int strings = 4;

    public static bool IsLoud { get; set; }

    public int Play(int times) => strings * times;

    public void Tune(float pitch) => strings = (int)pitch;

    public static void Break() => throw new System.InvalidOperationException("snap");
}

public class CallByNameTests
{
    [Fact]
    public void MethodsAndFieldsAreFoundByNameAndType()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        var instrument = new Instrument();
        var play = new CallMethod { functionName = "Play", parameter = [new() { type = ParameterType.Int, intValue = 3 }] };
        // This has to run before Play is called: the result of 18 is 6 strings times 3, where the
        // starting 4 would give 12.
        new ChangeFields { field = [new() { fieldName = "strings", type = ParameterType.Int, intValue = 6 }] }.Change(instrument);
        new ChangeFields { field = [new() { fieldName = "IsLoud", isProperty = true, type = ParameterType.Bool, boolValue = true }] }.ChangeStatic("Instrument");

        Assert.Equal(18, play.GetReturnValue(instrument));
        Assert.True(Instrument.IsLoud);
        Assert.True(new CheckFields { field = [new() { fieldName = "strings", type = ParameterType.Int, intValue = 6 }] }.Check(instrument));
        // The value is equal but the field is an int, so a float check fails. It does so quietly,
        // as the log is still empty below.
        Assert.False(new CheckFields { field = [new() { fieldName = "strings", type = ParameterType.Float, floatValue = 6 }] }.Check(instrument));
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void AFailedCallIsReportedAndTheGameContinues()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        var wrong = new CallMethod { functionName = "Play", parameter = [new() { type = ParameterType.Float }] };
        Assert.False(wrong.Call(new Instrument()));
        // Parameter types must match exactly. C# would convert an int to Tune's float, but the
        // lookup does not.
        Assert.False(new CallMethod { functionName = "Tune", parameter = [new() { type = ParameterType.Int }] }.Call(new Instrument()));
        Assert.False(wrong.CallStatic("Nothing"));
        Assert.False(new CallMethod { functionName = "Break" }.CallStatic("Instrument"));
        Assert.False(new CallMethod().Call(null));
        // Five calls failed but four lines are expected, in this order: the call without a name or
        // target logs nothing. The last line shows the message of the exception thrown inside
        // Break, not that of a reflection wrapper.
        Assert.Collection(EngineLog.Lines,
            line => Assert.Equal("Method not found (TarvFramework.Tests.Instrument): Play", line.Text),
            line => Assert.Equal("Method not found (TarvFramework.Tests.Instrument): Tune", line.Text),
            line => Assert.Equal("Class not found: Nothing", line.Text),
            line => Assert.StartsWith("Method call failed (TarvFramework.Tests.Instrument): Break\nsnap", line.Text));
    }
}
