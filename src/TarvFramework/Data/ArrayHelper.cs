using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.InteropServices;
using Halden;

namespace TarvFramework;

/// <summary>
/// Edits arrays, and converts vectors, colours and other engine values into floats and back. Stored data contains these floats, so
/// their order must not change.
/// </summary>
public static class ArrayHelper
{
    public static void Add<T>(ref T[] array, T value) => array = [.. array, value];

    /// <summary>Inserts a value before the element at an index. An index equal to the array's length adds the value at the end.</summary>
    public static void Insert<T>(ref T[] array, int index, T value) => array = [.. array[..index], value, .. array[index..]];

    /// <summary>Removes the first element that equals the value, if there is one.</summary>
    public static void Remove<T>(ref T[] array, T value)
    {
        var index = Array.IndexOf(array, value);
        if (index >= 0)
            RemoveAt(ref array, index);
    }

    public static void RemoveAt<T>(ref T[] array, int index) => array = [.. array[..index], .. array[(index + 1)..]];

    /// <summary>Removes all elements after the one at the index; −1 removes all.</summary>
    public static void RemoveAfter<T>(ref T[] array, int index) => array = array[..(index + 1)];

    /// <summary>Moves a value to another index of the array. A value that isn't in the array yet is inserted there.</summary>
    public static void Change<T>(ref T[] array, T value, int index)
    {
        var changed = array;
        Remove(ref changed, value);
        Insert(ref changed, index, value);
        array = changed;
    }

    public static void Swap<T>(T[] array, int index, int index2) =>
        (array[index], array[index2]) = (array[index2], array[index]);

    /// <summary>Moves an element one position towards the start.</summary>
    public static void MoveUp<T>(T[] array, int index) => Swap(array, index, index - 1);

    /// <summary>Moves an element one position towards the end.</summary>
    public static void MoveDown<T>(T[] array, int index) => Swap(array, index, index + 1);

    /// <summary>Returns a copy with another size. A smaller copy lacks the last elements; a larger one ends with default values.</summary>
    public static T[] Copy<T>(int size, T[] source)
    {
        var copy = new T[size];
        Array.Copy(source, copy, Math.Min(size, source.Length));
        return copy;
    }

    /// <summary>Returns an array in which every element has the same value.</summary>
    public static T[] CreateArray<T>(int size, T value)
    {
        var array = new T[size];
        Array.Fill(array, value);
        return array;
    }

    /// <summary>Returns an array in which every element is a new object.</summary>
    public static T[] CreateArray<T>(int size) => (T[])CreateArray(size, typeof(T), typeof(T[]));

    /// <summary>Returns an array of new objects, created by the constructor with these parameter types and arguments.</summary>
    public static T[] CreateArray<T>(int size, Type[] constTypes, object?[] constValues) =>
        (T[])CreateArray(size, typeof(T), typeof(T[]), constTypes, constValues);

    /// <param name="arrayType">The type of the whole array, for example <c>int[]</c> if
    /// <paramref name="elementType"/> is <c>int</c>.</param>
    public static Array CreateArray(int size, Type elementType, Type arrayType) =>
        Fill(size, arrayType, () => ReflectionTypeHandler.Instance.CreateInstance(elementType));

    public static Array CreateArray(int size, Type elementType, Type arrayType, Type[] constTypes, object?[] constValues) =>
        Fill(size, arrayType, () => ReflectionTypeHandler.Instance.CreateInstance(elementType, constTypes, constValues));

    private static Array Fill(int size, Type arrayType, Func<object?> make)
    {
        var array = Array.CreateInstanceFromArrayType(arrayType, size);
        for (var i = 0; i < size; i++)
            array.SetValue(make(), i);
        return array;
    }

    /// <summary>Empties the list, or creates a new one if it is null.</summary>
    public static void GetBlank<T>([NotNull] ref List<T>? list)
    {
        list ??= [];
        list.Clear();
    }

    /// <summary>Empties the dictionary, or creates a new one if it is null.</summary>
    public static void GetBlank<TKey, TValue>([NotNull] ref Dictionary<TKey, TValue>? map) where TKey : notnull
    {
        map ??= [];
        map.Clear();
    }

    /// <summary>Removes null and destroyed entries from a list, and returns the same list.</summary>
    public static List<T> RemoveAllNull<T>(List<T> list)
    {
        list.RemoveAll(entry => !entry.IsAlive());
        return list;
    }

    public static float[] ToArray(Vector2 vector) => ToFloats([vector]);
    public static float[] ToArray(Vector3 vector) => ToFloats([vector]);
    public static float[] ToArray(Vector4 vector) => ToFloats([vector]);
    public static float[] ToArray(Rect rect) => ToFloats([rect]);
    public static float[] ToArray(Color color) => ToFloats([color]);
    public static float[] ToArray(Vector2[] vectors) => ToFloats<Vector2>(vectors);
    public static float[] ToArray(Vector3[] vectors) => ToFloats<Vector3>(vectors);
    public static float[] ToArray(Vector4[] vectors) => ToFloats<Vector4>(vectors);
    public static float[] ToArray(Rect[] rects) => ToFloats<Rect>(rects);
    public static float[] ToArray(Color[] colors) => ToFloats<Color>(colors);

    /// <summary>Returns the time, value, in tangent and out tangent of each key.</summary>
    public static float[] ToArray(Curve curve) => ToFloats<CurveKey>(curve.Keys);

    public static Vector2 GetVector2(float[] array) => GetFirst<Vector2>(array);
    public static Vector3 GetVector3(float[] array) => GetFirst<Vector3>(array);
    public static Vector4 GetVector4(float[] array) => GetFirst<Vector4>(array);
    public static Rect GetRect(float[] array) => GetFirst<Rect>(array);
    public static Color GetColor(float[] array) => GetFirst<Color>(array);
    public static Vector2[] GetVector2Array(float[] array) => FromFloats<Vector2>(array);
    public static Vector3[] GetVector3Array(float[] array) => FromFloats<Vector3>(array);
    public static Vector4[] GetVector4Array(float[] array) => FromFloats<Vector4>(array);
    public static Rect[] GetRectArray(float[] array) => FromFloats<Rect>(array);
    public static Color[] GetColorArray(float[] array) => FromFloats<Color>(array);
    public static Curve GetAnimationCurve(float[] array) => new(FromFloats<CurveKey>(array));

    // The converted types consist only of floats, in the stored order, so their memory can be copied as it is. A test checks this.

    private static float[] ToFloats<T>(ReadOnlySpan<T> values) where T : struct =>
        MemoryMarshal.Cast<T, float>(values).ToArray();

    /// <summary>Converts an array of floats back into values. Floats after the last complete value are ignored.</summary>
    private static T[] FromFloats<T>(float[] floats) where T : struct =>
        MemoryMarshal.Cast<float, T>(floats).ToArray();

    /// <summary>
    /// Converts the first floats back into a single value, such as a vector or a colour. If there are too few
    /// floats, returns a value that consists of zeros.
    /// </summary>
    private static T GetFirst<T>(float[] floats) where T : struct
    {
        var values = MemoryMarshal.Cast<float, T>(floats);
        return values.Length > 0 ? values[0] : default;
    }
}
