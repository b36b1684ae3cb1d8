/*
 * Checks the number, rectangle and vector helpers at inputs where results could go wrong, such as
 * sector borders, zero divisors, overflow, empty lists and undefined enum values. Helpers with a
 * ref argument change it in place, so those tests call first and then compare the same variable.
 * The orientation and angle tests need transforms, which each takes from its own world, disposed
 * when the test ends.
 */
using System.Collections.Generic;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class ValueTests
{
    [Theory]
    [InlineData(-30, 330)]
    [InlineData(360, 0)]
    [InlineData(725, 5)]
    [InlineData(-400, 320)]
    [InlineData(-720, 0)]
    [InlineData(359.5f, 359.5f)]
    public void AnglesAreReducedToOneTurn(float angle, float expected)
    {
        ValueHelper.ToAngle(ref angle);
        Assert.Equal(expected, angle);
    }

    /// <summary>
    /// Whole blocks of 36000 degrees, a hundred turns, are taken off: 40000 becomes 4000 and -50000
    /// becomes -14000. The two limits differ, as 36000 wraps to 0 but -36000 stays.
    /// </summary>
    [Theory]
    [InlineData(-36000, -36000)]
    [InlineData(-50000, -14000)]
    [InlineData(36000, 0)]
    [InlineData(40000, 4000)]
    public void SumsOfAnglesLoseWholeTurns(float angle, float expected)
    {
        ValueHelper.ToHighValueAngle(ref angle);
        Assert.Equal(expected, angle);
    }

    /// <summary>
    /// Sectors are centred on their direction. Sector 0 of four runs from 315 to just below 45,
    /// sector 0 of eight from 337.5 to just below 22.5, so 44.9 is 0 of four but 1 of eight.
    /// </summary>
    [Theory]
    [InlineData(44.9f, 0, 1)]
    [InlineData(45, 1, 1)]
    [InlineData(315, 0, 7)]
    [InlineData(337.5f, 0, 0)]
    [InlineData(-10, 0, 0)]
    [InlineData(370, 0, 0)]
    [InlineData(22.5f, 0, 1)]
    public void RotationsAreDividedIntoSectors(float rotation, int ofFour, int ofEight) =>
        Assert.Equal((ofFour, ofEight), (ValueHelper.Get4Directional(rotation), ValueHelper.Get8Directional(rotation)));

    /// <summary>
    /// A zero divisor or unknown operator leaves the value unchanged. Plain C# division throws for
    /// int.MinValue and -1; here the value stays and the remainder is 0. Too large a power stops at
    /// int.MaxValue.
    /// </summary>
    [Theory]
    [InlineData(-7, 2, FormulaOperator.Divide, -3)]
    [InlineData(5, 0, FormulaOperator.Divide, 5)]
    [InlineData(int.MinValue, -1, FormulaOperator.Divide, int.MinValue)]
    [InlineData(-7, 2, FormulaOperator.Modulo, -1)]
    [InlineData(5, 0, FormulaOperator.Modulo, 5)]
    [InlineData(int.MinValue, -1, FormulaOperator.Modulo, 0)]
    [InlineData(2, 10, FormulaOperator.PowerOf, 1024)]
    [InlineData(10, 99, FormulaOperator.PowerOf, int.MaxValue)]
    [InlineData(1000, 10, FormulaOperator.Log, 3)]
    [InlineData(-1, 10, FormulaOperator.Log, 0)]
    [InlineData(4, 9, (FormulaOperator)8, 4)]
    public void NoCalculationInDataEndsTheProgram(int value, int operand, FormulaOperator op, int expected)
    {
        ValueHelper.UseOperator(ref value, operand, op);
        Assert.Equal(expected, value);
    }

    /// <summary>
    /// Zero divisors are skipped, so 6, 0, 2 gives 6 / 2 = 3. An empty list gives 0, even when
    /// multiplying.
    /// </summary>
    [Theory]
    [InlineData(MultiFloatValueUse.Divide, 3, 6, 0, 2)]
    [InlineData(MultiFloatValueUse.Sub, -5, 2, 3, 4)]
    [InlineData(MultiFloatValueUse.Lowest, 1, 3, 1, 1)]
    [InlineData(MultiFloatValueUse.Average, 6, 4, 8)]
    [InlineData(MultiFloatValueUse.Multiply, 0)]
    public void SeveralValuesAreCombinedIntoOne(MultiFloatValueUse use, float expected, params int[] values) =>
        Assert.Equal(expected, ValueHelper.GetMultiValue(new List<float>(System.Array.ConvertAll(values, value => (float)value)), use));

    /// <summary>
    /// The tolerance depends on the size of the values: a gap of about 1e-7 passes beside 1 but
    /// fails beside 0.
    /// </summary>
    [Theory]
    [InlineData(5, 5, 10, VariableValueCheck.RangeInclusive, true)]
    [InlineData(5, 5, 10, VariableValueCheck.RangeExclusive, false)]
    [InlineData(1.0000001f, 1, 0, VariableValueCheck.Approximately, true)]
    [InlineData(0, 1e-7f, 0, VariableValueCheck.Approximately, false)]
    [InlineData(5, 5, 5, (VariableValueCheck)7, false)]
    public void ValuesAreComparedInTheChosenWay(float value, float checkFor, float checkFor2, VariableValueCheck check, bool passes) =>
        Assert.Equal(passes, ValueHelper.CheckVariableValue(value, checkFor, checkFor2, check));

    [Fact]
    public void PaddingIsAddedAndRemoved()
    {
        var rect = new Rect(10, 10, 100, 50);
        // The first two numbers move the corner (10 - 1, 10 - 2), and the size grows by both
        // sides: 100 + 1 + 3 and 50 + 2 + 4.
        ValueHelper.RectAddPadding(ref rect, new(1, 2, 3, 4));
        Assert.Equal(new Rect(9, 8, 104, 56), rect);
        ValueHelper.RectRemovePadding(ref rect, new(1, 2, 3, 4));
        Assert.Equal(new Rect(10, 10, 100, 50), rect);
    }

    [Fact]
    public void VectorsAreWrappedAndInfiniteOnesStayUnchanged()
    {
        var v = new Vector3(-200, 370, 10);
        VectorHelper.SecureVector(ref v, -180, 180, 360);
        Assert.Equal(new Vector3(160, 10, 10), v);
        // Adding 360 to -1e30f yields the same float, so stepping by turns could never bring it
        // into range.
        v = new(float.PositiveInfinity, -1e30f, 0);
        VectorHelper.SecureVector(ref v, -180, 180, 360);
        Assert.Equal(new Vector3(float.PositiveInfinity, -1e30f, 0), v);

        // Unlike the float version, which turns -30 into 330, the vector version keeps the sign:
        // -400 becomes -40.
        v = new(-30, 725, -400);
        VectorHelper.ToAngle(ref v);
        Assert.Equal(new Vector3(-30, 5, -40), v);
    }

    [Theory]
    [InlineData(1, 1, Orientation.Front)]
    [InlineData(-1, 0, Orientation.Left)]
    [InlineData(1, -1, Orientation.Right)]
    [InlineData(0, -1, Orientation.Back)]
    public void ObjectsAreInFrontBesideOrBehind(float x, float z, Orientation expected)
    {
        using var world = World.Create();
        var (me, other) = (world.Add().Transform, world.Add().Transform);
        // This turn must not matter, because the global orientation uses the world's axes. If it
        // counted, (-1, 0) would not be Left.
        me.EulerAngles = new(0, 90, 0);
        other.Position = new(x, 0, z);
        Assert.Equal(expected, VectorHelper.GetOrientationGlobal(me, other, HorizontalPlaneType.XZ));
    }

    /// <summary>On a battle grid, many combatants stand exactly diagonally to each other. The arena can be turned.</summary>
    [Fact]
    public void ADiagonalObjectIsInFrontHoweverBothAreTurned()
    {
        using var world = World.Create();
        var (me, other) = (world.Add().Transform, world.Add().Transform);
        me.Position = new(3, 0, 4);
        for (var turn = 0f; turn < 360; turn += 7.5f)
        {
            me.EulerAngles = new(0, turn, 0);
            // Turning the point brings rounding errors that can push it to either side of 45
            // degrees, and the answer must still be Front.
            other.Position = me.PointToWorld(new(1, 0, 1));
            Assert.Equal(Orientation.Front, VectorHelper.GetOrientation(me, other, HorizontalPlaneType.XZ));
        }
    }

    [Theory]
    [InlineData(HorizontalPlaneType.XZ, 0, 30, 0, 30)]
    [InlineData(HorizontalPlaneType.XY, 0, 0, -30, 30)]      // in 2D games, figures face along the y axis and turn around the z axis
    public void TheAngleBetweenTwoDirectionsIsMeasuredOnTheGamesPlane(HorizontalPlaneType plane, float x, float y, float z, float expected)
    {
        using var world = World.Create();
        var (me, other) = (world.Add().Transform, world.Add().Transform);
        other.EulerAngles = new(x, y, z);
        Assert.Equal(expected, VectorHelper.HorizontalDirectionAngle(me, other, plane), 3);
    }
}
