/*
 * Covers conditions on game variables, the changes applied to them and the numbers computed from
 * them. Some tests hand a VariableHandler straight to a check, while others start a project and go
 * through Tarv.Game.Variables, which must therefore be started first. The last test moves from
 * global variables to those attached to objects.
 */
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class ConditionTests
{
    /// <summary>
    /// Passing isValid as false reverses the outcome, so the check then holds when the variable
    /// does not match.
    /// </summary>
    private static CheckGameVariable Check(string key, GameVariableType type = GameVariableType.Bool, bool isValid = true) =>
        new() { key = new(key), type = type, isValid = isValid };

    [Fact]
    public void AMissingVariableIsFalseAndCountsAsZero()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        var store = new VariableHandler();
        store.Set("open", true);

        Assert.True(Check("open").Check(store));
        Assert.False(Check("shut").Check(store));
        Assert.True(Check("shut", isValid: false).Check(store));
        var number = Check("coins", GameVariableType.Float);
        // The missing variable is read as 0 and lies in the range. No second bound is set, so 1 is
        // already outside.
        number.floatValue = new(0);
        number.floatCheck = VariableValueCheck.RangeInclusive;
        Assert.True(number.Check(store));
        store.Set("coins", 1f);
        Assert.False(number.Check(store));
        var near = Check("place", GameVariableType.Vector3);
        (near.vector3Value, near.vector3Distance) = (new(new Vector3(0, 0.5f, 0)), new(1));
        // A missing vector is read as the origin, which is 0.5 away from the target and within the
        // distance of 1.
        Assert.True(near.Check(store));
    }

    [Fact]
    public void ConditionsWithoutChecksAlwaysHoldAndOthersNeedVariables()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        Assert.True(new VariableCondition().CheckVariables(null));
        // A reversed check on a missing variable would pass with a store, as in the test above.
        // With no store at all it fails.
        Assert.False(new VariableCondition { gameVariable = [Check("a", isValid: false)] }.CheckVariables(null));
    }

    [Fact]
    public void EachChangeOfAVariableSeesTheEarlierOnes()
    {
        using var world = World.Create();
        // Entries run in order on the same variable: x becomes 2, then 2 * 3 = 6, then 6 + 6 = 12,
        // as the last one reads x when its turn comes.
        new ProjectBuilder().With<GameSettings>(settings => settings.initialVariables.gameVariable =
        [
            new() { key = new("x"), type = GameVariableType.Float, floatValue = new(2) },
            new() { key = new("x"), type = GameVariableType.Float, floatValue = new(3), floatOperator = FormulaOperator.Multiply },
            new() { key = new("x"), type = GameVariableType.Float, floatValue = new() { type = NumberValueType.GameVariable, name = "x" }, floatOperator = FormulaOperator.Add },
        ]).Start(world);
        Assert.Equal(12, Tarv.Game.Variables.GetFloat("x"));
    }

    /// <summary>
    /// Halves go to the even neighbour, so 2.5 gives 2 and 3.5 gives 4. Floor and Ceil follow the
    /// number line, also below zero.
    /// </summary>
    [Theory]
    [InlineData(2.5f, Rounding.Round, 2)]
    [InlineData(3.5f, Rounding.Round, 4)]
    [InlineData(-1.5f, Rounding.Floor, -2)]
    [InlineData(-1.5f, Rounding.Ceil, -1)]
    public void NumbersFromVariablesAreRoundedButFixedOnesAreNot(float value, Rounding rounding, float expected)
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        Tarv.Game.Variables.Set("x", value);
        Assert.Equal(expected, new FloatValue { type = NumberValueType.GameVariable, name = "x", rounding = rounding }.GetValue(null, null));
        Assert.Equal(value, new FloatValue(value) { rounding = rounding }.GetValue(null, null));
    }

    [Fact]
    public void NumbersCanBeTheTimeOfDay()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        Clock.Local = new(2020, 5, 1, 12, 0, 0);
        // Noon is 12 * 3600 = 43200 seconds into the day, and the offset adds 60.
        Assert.Equal(43260, new FloatValue { type = NumberValueType.TimeOfDay, offset = 60 }.GetValue(null, null));
    }

    [Fact]
    public void ObjectsWithTheSameIdShareTheirVariables()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        var shared = new ObjectVariableSetting
        {
            objectVariablesID = "gate",
            initialVariables = new() { gameVariable = [new() { key = new("opened"), type = GameVariableType.Float, floatValue = new(1), floatOperator = FormulaOperator.Add }] },
        };
        var (a, b) = (shared.AddComponent(world.Add()), shared.AddComponent(world.Add()));
        Assert.Same(a.GetHandler(), b.GetHandler());
        // Two components were added, but the initial change of +1 ran once; a second run would
        // give 2. The setting finds the same handler by its ID, without an object.
        Assert.Equal(1, shared.GetHandler().GetFloat("opened"));

        var own = new ObjectVariableSetting { isLocal = true };
        Assert.NotSame(own.AddComponent(a.WorldObject).GetHandler(), own.AddComponent(b.WorldObject).GetHandler());
    }
}
