using System;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class ArrayHelperTests
{
    [Fact]
    public void EngineValuesBecomeFloatsInTheirStoredOrder()
    {
        Assert.Equal([1, 2, 3, 4, 5, 6], ArrayHelper.ToArray([new Vector3(1, 2, 3), new Vector3(4, 5, 6)]));
        Assert.Equal([1, 2, 3, 4], ArrayHelper.ToArray(new Rect(1, 2, 3, 4)));
        Assert.Equal([0.1f, 0.2f, 0.3f, 0.4f], ArrayHelper.ToArray(new Color(0.1f, 0.2f, 0.3f, 0.4f)));
        Assert.Equal([1, 2, 3, 4], ArrayHelper.ToArray(new Curve(new CurveKey(Time: 1, Value: 2, InTangent: 3, OutTangent: 4))));

        float[] seven = [1, 2, 3, 4, 5, 6, 7];
        Assert.Equal([new(1, 2, 3), new(4, 5, 6)], ArrayHelper.GetVector3Array(seven));
        Assert.Equal(new Rect(1, 2, 3, 4), ArrayHelper.GetRect(seven));
        Assert.Equal(new CurveKey(1, 2, 3, 4), Assert.Single(ArrayHelper.GetAnimationCurve(seven).Keys));
        Assert.Equal(Vector3.Zero, ArrayHelper.GetVector3([1, 2]));
        Assert.Equal(Color.Clear, ArrayHelper.GetColor([1, 1, 1]));
    }

    [Fact]
    public void EditingMakesANewArrayAndFailsOutsideTheOldOne()
    {
        string[] array = ["a", "b", "c", "x"];
        var old = array;
        ArrayHelper.Change(ref array, "x", 0);
        Assert.Equal(["x", "a", "b", "c"], array);
        ArrayHelper.Change(ref array, "new", 4);
        ArrayHelper.Remove(ref array, "b");
        ArrayHelper.RemoveAfter(ref array, 1);
        Assert.Equal(["x", "a"], array);
        Assert.Equal(["a", "b", "c", "x"], old);

        Assert.ThrowsAny<SystemException>(() => ArrayHelper.RemoveAt(ref array, 2));
        Assert.ThrowsAny<SystemException>(() => ArrayHelper.Change(ref array, "x", 2));
        Assert.ThrowsAny<SystemException>(() => ArrayHelper.MoveUp(array, 0));
        Assert.Equal(["x", "a"], array);
        Assert.Equal([1, 2, 3, 0], ArrayHelper.Copy(4, [1, 2, 3]));
    }
}
