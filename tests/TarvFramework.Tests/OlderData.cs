/*
 * Builds data trees from key and value pairs and lets a new definition read them, so that tests
 * can check how older keys are understood. Read passes its pairs to Tree and the result to
 * SetData.
 */
using System;

namespace TarvFramework.Tests;

/// <summary>Creates definitions from data in the form in which earlier versions stored it.</summary>
public static class OlderData
{
    /// <summary>Returns a new definition, read from data that contains only these keys.</summary>
    public static T Read<T>(params ReadOnlySpan<(string Key, object Value)> keys) where T : IBaseData, new()
    {
        var read = new T();
        read.SetData(Tree(keys));
        return read;
    }

    /// <summary>
    /// Trees can be nested by passing the result of one call as a value of another. Without pairs
    /// the tree is empty.
    /// </summary>
    public static DataObject Tree(params ReadOnlySpan<(string Key, object Value)> keys)
    {
        var tree = new DataObject();
        // The value arrives as an object, so its type has to be found at run time to choose the
        // matching Set. An unsupported type, such as double, throws instead of being dropped,
        // which would make a test check the wrong data.
        foreach (var (key, value) in keys)
            switch (value)
            {
                case int number: tree.Set(key, number); break;
                case float number: tree.Set(key, number); break;
                case bool yes: tree.Set(key, yes); break;
                case string text: tree.Set(key, text); break;
                case DataObject part: tree.Set(key, part); break;
                case int[] numbers: tree.Set(key, numbers); break;
                case float[] numbers: tree.Set(key, numbers); break;
                case bool[] answers: tree.Set(key, answers); break;
                case string[] texts: tree.Set(key, texts); break;
                case DataObject[] parts: tree.Set(key, parts); break;
                default: throw new NotSupportedException($"{key}: {value.GetType().Name}");
            }
        return tree;
    }
}
