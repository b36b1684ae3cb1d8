using System;
using System.Collections.Concurrent;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Halden;

namespace TarvFramework;

/// <summary>Stores fields of certain types in a data tree, and reads them from there.</summary>
internal abstract class FieldKind
{
    /// <summary>All kinds of fields. A field is stored by the first kind in this list that accepts its type.</summary>
    private static readonly FieldKind[] all =
    [
        new PlainKind<int>(), new EnumKind(), new PlainKind<float>(), new PlainKind<bool>(), new PlainKind<string>(),
        new ArrayKind<int>(), new ArrayKind<float>(), new ArrayKind<bool>(), new ArrayKind<string>(),
        new SourceKind<FloatValue, float>(value => new(value)), new SourceKind<EventFloat, float>(value => new(value)),
        new SourceKind<FormulaFloat, float>(value => new(value)), new SourceKind<AIFloat, float>(value => new(value)),
        new SourceKind<EventInteger, int>(value => new(value)), new SourceKind<StringValue, string>(value => new(value)),
        new SourceKind<EventObjectSetting, int>(actor => new(actor)), new ButtonKind(), new ObjectKind(), new PortraitsKind(),
        new ObjectsKind(),
        new FloatsKind<Vector2>(ArrayHelper.ToArray, ArrayHelper.GetVector2),
        new FloatsKind<Vector2[]>(ArrayHelper.ToArray, ArrayHelper.GetVector2Array),
        new FloatsKind<Vector3>(ArrayHelper.ToArray, ArrayHelper.GetVector3),
        new FloatsKind<Vector3[]>(ArrayHelper.ToArray, ArrayHelper.GetVector3Array),
        new FloatsKind<Vector4>(ArrayHelper.ToArray, ArrayHelper.GetVector4),
        new FloatsKind<Vector4[]>(ArrayHelper.ToArray, ArrayHelper.GetVector4Array),
        new FloatsKind<Rect>(ArrayHelper.ToArray, ArrayHelper.GetRect),
        new FloatsKind<Rect[]>(ArrayHelper.ToArray, ArrayHelper.GetRectArray),
        new FloatsKind<Color>(ArrayHelper.ToArray, ArrayHelper.GetColor),
        new FloatsKind<Color[]>(ArrayHelper.ToArray, ArrayHelper.GetColorArray),
        new LayersKind(),
        new PlainKind<Texture>(), new PlainKind<SoundClip>(), new PlainKind<WorldObject>(), new PlainKind<GuiSkin>(),
        new PlainKind<Material>(), new PlainKind<Font>(),
        new FloatsKind<Curve>(ArrayHelper.ToArray, ArrayHelper.GetAnimationCurve),
        new PlainKind<TarvEventAsset>(), new PlainKind<EngineObject>(),
    ];

    private static readonly ConcurrentDictionary<Type, FieldKind?> known = new();

    /// <summary>Returns the object that stores fields of the given type, or null if such fields can't be stored.</summary>
    public static FieldKind? Of(Type type) => known.GetOrAdd(type, static type => all.FirstOrDefault(kind => kind.Takes(type)));

    public abstract bool Takes(Type type);

    public abstract void Write(DataObject data, string key, object value);

    /// <summary>Reads the value of a field. Returns false if the field should keep its old value.</summary>
    public abstract bool Read(DataObject data, string key, FieldInfo field, out object? value);

    /// <param name="key">The field's name, or an earlier name of it.</param>
    /// <param name="owner">The object whose field is read. Needed for data that changes only a part of the
    /// field's current value, instead of replacing it.</param>
    public virtual bool Read(DataObject data, string key, FieldInfo field, object owner, out object? value) => Read(data, key, field, out value);
}

/// <summary>Handles fields whose values a data tree can contain directly, such as numbers and texts.</summary>
internal sealed class PlainKind<T> : FieldKind
{
    public override bool Takes(Type type) => typeof(T).IsAssignableFrom(type);

    public override void Write(DataObject data, string key, object value) => data.Set(key, (T)value);

    public override bool Read(DataObject data, string key, FieldInfo field, out object? value)
    {
        T? found = default;
        var any = data.TryGet(key, ref found);
        // If the asset in the data has another class than the field expects, the field becomes null.
        value = any && (typeof(T).IsValueType || field.FieldType.IsInstanceOfType(found)) ? found : null;
        return any;
    }
}

internal sealed class EnumKind : FieldKind
{
    public override bool Takes(Type type) => type.IsEnum;

    public override void Write(DataObject data, string key, object value) => data.Set(key, Convert.ToInt32(value));

    public override bool Read(DataObject data, string key, FieldInfo field, out object? value)
    {
        var number = 0;
        var any = data.TryGet(key, ref number);
        value = any ? Enum.ToObject(field.FieldType, number) : null;
        return any;
    }
}

internal sealed class ArrayKind<T> : FieldKind
{
    public override bool Takes(Type type) => type == typeof(T[]);

    public override void Write(DataObject data, string key, object value) => data.Set(key, (T[])value);

    public override bool Read(DataObject data, string key, FieldInfo field, out object? value)
    {
        T[] found = [];
        var any = data.Get(key, ref found);
        value = found;
        return any;
    }
}

/// <summary>Stores vectors and other types of the engine as arrays of floats.</summary>
internal sealed class FloatsKind<T>(Func<T, float[]> toFloats, Func<float[], T> fromFloats) : FieldKind
{
    public override bool Takes(Type type) => type == typeof(T);

    public override void Write(DataObject data, string key, object value) => data.Set(key, toFloats((T)value));

    public override bool Read(DataObject data, string key, FieldInfo field, out object? value)
    {
        float[] floats = [];
        var any = data.TryGet(key, ref floats);
        value = any ? fromFloats(floats) : null;
        return any;
    }
}

internal sealed class LayersKind : FieldKind
{
    public override bool Takes(Type type) => type == typeof(Layers);

    public override void Write(DataObject data, string key, object value) => data.Set(key, ((Layers)value).Bits);

    /// <summary>
    /// Reads the layers. If the field's own key is missing, the field is set to the first layer alone. Fields of other types would keep
    /// their value.
    /// </summary>
    public override bool Read(DataObject data, string key, FieldInfo field, out object? value)
    {
        var bits = 1;
        var any = data.TryGet(key, ref bits);
        value = new Layers(bits);
        return any || key == field.Name;
    }
}

/// <summary>Stores data objects as sub-trees, which the objects write and read themselves.</summary>
internal class ObjectKind : FieldKind
{
    public override bool Takes(Type type) => typeof(IBaseData).IsAssignableFrom(type);

    public override void Write(DataObject data, string key, object value) => data.Set(key, ToTree((IBaseData)value));

    public override bool Read(DataObject data, string key, FieldInfo field, out object? value)
    {
        value = data.GetFile(key) is { } tree ? FromTree(tree, field.FieldType) : null;
        // The field keeps its value if the key is missing, or if the class that the data names no longer exists.
        return value != null;
    }

    public static DataObject ToTree(IBaseData value)
    {
        var tree = value.GetData();
        if (value is BaseStep or CoreHUDElement or CoreMenuPart)
            tree.Set(DataSerializer.TYPE, value.GetType().Name);
        return tree;
    }

    /// <summary>
    /// Creates an object from a tree. Returns null if the tree names a class that doesn't exist or isn't derived from
    /// <paramref name="declared"/>.
    /// </summary>
    public static IBaseData? FromTree(DataObject tree, Type declared)
    {
        var name = "";
        tree.Get(DataSerializer.TYPE, ref name);
        var type = string.IsNullOrEmpty(name) ? declared : ReflectionTypeHandler.Instance.SerializerGetType(Prefix(declared) + name);
        if (!declared.IsAssignableFrom(type) || ReflectionTypeHandler.Instance.CreateInstance(type) is not IBaseData made)
            return null;
        made.SetData(tree);
        return made;
    }

    /// <summary>
    /// Returns the namespace that is put before a class name from the data. This keeps the data from creating objects of unrelated classes.
    /// </summary>
    private static string Prefix(Type declared) =>
        typeof(CoreEventStep).IsAssignableFrom(declared) ? "TarvFramework.Events.Steps."
        : typeof(CoreFormulaStep).IsAssignableFrom(declared) ? "TarvFramework.Formulas.Steps."
        : typeof(CoreAIStep).IsAssignableFrom(declared) ? "TarvFramework.AI.Steps."
        : typeof(CoreMenuPart).IsAssignableFrom(declared) ? "TarvFramework.Menu.Parts."
        : "TarvFramework.";
}

/// <summary>
/// Stores a value that can come from different sources, for example a number or a variable. Older data has
/// only the number or text itself. For the objects that an event step acts on, this number is the index of an actor.
/// </summary>
internal sealed class SourceKind<TSource, TValue>(Func<TValue, TSource> fix) : ObjectKind where TSource : IBaseData
{
    public override bool Takes(Type type) => type == typeof(TSource);

    public override bool Read(DataObject data, string key, FieldInfo field, out object? value)
    {
        if (base.Read(data, key, field, out value))
            return true;
        if (!data.TryRead(key, out TValue plain))
            return false;
        value = fix(plain);
        return true;
    }
}

/// <summary>Stores buttons with their texts. Also reads older data, which has only the texts under the same key.</summary>
internal sealed class ButtonKind : ObjectKind
{
    public override bool Takes(Type type) => type == typeof(LanguageInfoButton) || type == typeof(LanguageContentButton);

    public override bool Read(DataObject data, string key, FieldInfo field, object owner, out object? value)
    {
        if (Read(data, key, field, out value))
            return true;
        if (data.GetFileArray(key) is not { Length: > 0 } texts)
            return false;
        value = field.GetValue(owner) ?? FromTree(new(), field.FieldType);
        (value as LanguageInfoButton)?.DataUpgrade(texts);
        (value as LanguageContentButton)?.DataUpgrade(texts);
        return true;
    }
}

internal class ObjectsKind : FieldKind
{
    public override bool Takes(Type type) => type.IsArray && typeof(IBaseData).IsAssignableFrom(type.GetElementType());

    public override void Write(DataObject data, string key, object value) =>
        data.Set(key, Array.ConvertAll((IBaseData?[])value, part => part == null ? null : ObjectKind.ToTree(part)));

    /// <summary>Reads an array of data objects. If the array in the data is missing or empty, the field keeps its old entries.</summary>
    public override bool Read(DataObject data, string key, FieldInfo field, out object? value)
    {
        value = null;
        if (data.GetFileArray(key) is not { Length: > 0 } trees)
            return false;
        var declared = field.FieldType.GetElementType()!;
        var parts = Array.ConvertAll(trees, tree => tree == null ? null : ObjectKind.FromTree(tree, declared));
        // Steps refer to each other by index, so a step of an unknown class stays in the array as null. Unknown HUD
        // elements and menu parts are removed.
        if (typeof(CoreHUDElement).IsAssignableFrom(declared) || typeof(CoreMenuPart).IsAssignableFrom(declared))
            parts = Array.FindAll(parts, static part => part != null);
        var list = Array.CreateInstance(declared, parts.Length);
        parts.CopyTo(list, 0);
        value = list;
        return true;
    }
}

/// <summary>Stores portraits that have types. Also reads older data, which has a single portrait, and a flag for whether to use it.</summary>
internal sealed class PortraitsKind : ObjectsKind
{
    public override bool Takes(Type type) => type == typeof(TypeImagePortrait[]) || type == typeof(TypePrefabViewPortrait[]);

    public override bool Read(DataObject data, string key, FieldInfo field, out object? value)
    {
        if (base.Read(data, key, field, out value))
            return true;
        if (!data.TryRead(key, out bool used))
            return false;
        var declared = field.FieldType.GetElementType()!;
        var list = Array.CreateInstance(declared, used ? 1 : 0);
        if (used)
            list.SetValue(ObjectKind.FromTree(data.GetFile(field.Name) ?? new(), declared), 0);
        value = list;
        return true;
    }
}
