using System;
using Halden;

namespace TarvFramework;

/// <summary>The kinds of values that a data tree can contain. The tree's text form lists its values in this order.</summary>
internal enum ValueKind : byte
{
    None, Int, Float, Bool, Ints, Floats, Bools, Text, Texts,
    Texture, AudioClip, SceneObject, GuiSkin, Material, Font, EventAsset, GeneralAsset,
    Tree, Trees,
}

internal static class ValueKinds
{
    /// <summary>The type for each <see cref="ValueKind"/> except "None", in the same order.</summary>
    private static readonly Type[] types =
    [
        typeof(int), typeof(float), typeof(bool), typeof(int[]), typeof(float[]), typeof(bool[]), typeof(string), typeof(string[]),
        typeof(Texture), typeof(SoundClip), typeof(WorldObject), typeof(GuiSkin), typeof(Material), typeof(Font),
        typeof(TarvEventAsset), typeof(EngineObject),
        typeof(DataObject), typeof(DataObject[]),
    ];

    /// <summary>
    /// Returns the kind of value that has this type. Subclasses aren't recognised: for them, returns <see cref="ValueKind.None"/>.
    /// </summary>
    public static ValueKind Of<T>() => Known<T>.Kind;

    private static class Known<T>
    {
        public static readonly ValueKind Kind = (ValueKind)(Array.IndexOf(types, typeof(T)) + 1);
    }
}
