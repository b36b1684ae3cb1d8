using System;
using Halden;

namespace TarvFramework;

/// <summary>The kinds of values in a data tree, in the order in which the tree's text form lists them.</summary>
internal enum ValueKind : byte
{
    None, Int, Float, Bool, Ints, Floats, Bools, Text, Texts,
    Texture, AudioClip, SceneObject, GuiSkin, Material, Font, EventAsset, GeneralAsset,
    Tree, Trees,
}

internal static class ValueKinds
{
    private static readonly Type[] types =
    [
        typeof(int), typeof(float), typeof(bool), typeof(int[]), typeof(float[]), typeof(bool[]), typeof(string), typeof(string[]),
        typeof(Texture), typeof(SoundClip), typeof(WorldObject), typeof(GuiSkin), typeof(Material), typeof(Font),
        typeof(TarvEventAsset), typeof(EngineObject),
        typeof(DataObject), typeof(DataObject[]),
    ];

    /// <summary>
    /// Returns the kind for this type, or <see cref="ValueKind.None"/> if <see cref="types"/> doesn't contain exactly this type.
    /// </summary>
    public static ValueKind Of<T>() => Known<T>.Kind;

    private static class Known<T>
    {
        public static readonly ValueKind Kind = (ValueKind)(Array.IndexOf(types, typeof(T)) + 1);
    }
}
