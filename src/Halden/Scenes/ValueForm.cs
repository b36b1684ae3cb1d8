/*
 * Turns field values into JSON and back, and duplicates them, with a separate form for each kind
 * of type. ValueForm.For picks the form from the type alone. Array and list forms hold the form of
 * their items and call it for each slot, while ObjectForm passes its object to the reader, writer
 * or copier, which handle the fields. Those three helpers are handed down through every call, so a
 * form keeps nothing but its types and item forms, and one cached instance can serve many fields.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Reflection;
using System.Text.Json;

namespace Halden;

/// <summary>Reads, writes and copies one kind of value.</summary>
internal abstract class ValueForm
{
    /// <summary>
    /// Null results are cached too, so a type without a form is examined once and not at every
    /// field. GetOrAdd runs Find outside the dictionary's locks, which lets Find call For again for
    /// item types.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, ValueForm?> known = new();

    /// <summary>
    /// Reads a value. If it is invalid, reports an error through <paramref name="reader"/> and
    /// returns false. The field then keeps its old value.
    /// </summary>
    /// <param name="present">The field's current value. If it is an object of the right class, this object
    /// is kept, and only its fields are read.</param>
    public abstract bool Read(JsonElement json, object? present, FieldReader reader, out object? value);

    public abstract void Write(Utf8JsonWriter json, object? value, FieldWriter writer);

    /// <summary>
    /// Returning the value itself means that original and copy share it. A form whose values can be
    /// changed in place has to override this.
    /// </summary>
    public virtual object? Copy(object? value, TreeCopier copier) => value;

    /// <summary>Returns the form for a type, or null for types that aren't stored, such as runtime objects and callbacks.</summary>
    public static ValueForm? For(Type type) => known.GetOrAdd(type, static type => Find(type));

    /// <summary>
    /// The order of the tests matters: an EngineObject class becomes a reference even if it also
    /// carries StoredAttribute. Collections are built from the inside out, so a List&lt;T[]&gt;
    /// gets a ListForm around an ArrayForm around the form of T. If T has no form, the whole
    /// collection has none.
    /// </summary>
    private static ValueForm? Find(Type type)
    {
        if (PlainForms.For(type) is { } plain)
            return plain;
        if (typeof(EngineObject).IsAssignableFrom(type))
            return new ReferenceForm(type);
        if (type.IsArray && type.GetArrayRank() == 1)
            return For(type.GetElementType()!) is { } element ? new ArrayForm(type.GetElementType()!, element) : null;
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return For(type.GenericTypeArguments[0]) is { } item ? new ListForm(type, item) : null;
        // The forms of the fields aren't looked up here, so a class with a field of its own type
        // doesn't lead to endless recursion.
        return type.GetCustomAttribute<StoredAttribute>(inherit: true) != null ? new ObjectForm(type) : null;
    }
}

/// <summary>Reads, writes and copies references to assets, and to objects and components of the same file.</summary>
internal sealed class ReferenceForm(Type type) : ValueForm
{
    public override bool Read(JsonElement json, object? present, FieldReader reader, out object? value)
    {
        value = null;
        if (json.ValueKind == JsonValueKind.Null)
            return true;
        // An "id" that isn't a whole number doesn't end the search; "asset" is tried next.
        if (json.TryGet("id", out var id) && id.TryGetWhole(out var number))
            return (value = reader.Resolve(number, type)) != null;
        if (json.TryGetText("asset", out var asset))
            return (value = reader.Asset(asset, type)) != null;
        return reader.Expected($$"""{ "id": … } or { "asset": … } for a {{type.Name}}""", json);
    }

    public override void Write(Utf8JsonWriter json, object? value, FieldWriter writer) =>
        writer.Reference(json, value as EngineObject);

    public override object? Copy(object? value, TreeCopier copier) => copier.CopyOf(value as EngineObject);
}

/// <summary>Reads, writes and copies plain objects inside components and assets, field by field.</summary>
internal sealed class ObjectForm(Type type) : ValueForm
{
    // The key under which an object's class is stored. The class is only stored if it differs from the field's type.
    private const string ClassMark = "$type";

    public override bool Read(JsonElement json, object? present, FieldReader reader, out object? value)
    {
        value = null;
        // A struct can't be null, so for structs a JSON null goes on to the next check and is
        // reported there.
        if (json.ValueKind == JsonValueKind.Null && !type.IsValueType)
            return true;
        if (json.ValueKind != JsonValueKind.Object)
            return reader.Expected($$"""{ … } with the fields of {{type.Name}}""", json);
        var made = type;
        if (json.TryGet(ClassMark, out var mark) && (made = ClassNames.Find(mark.ToString(), type)) == null)
            return reader.Expected($"a class derived from {type.Name}", mark);
        try
        {
            // The present object is only kept if its class is exactly the one wanted. If the JSON
            // names a derived class, a new object replaces it.
            value = present?.GetType() == made ? present : StoredClass.Construct(made);
        }
        catch (Exception error)
        {
            return reader.Failed(error);
        }
        reader.Fields(value, json, ClassMark);
        return true;
    }

    public override void Write(Utf8JsonWriter json, object? value, FieldWriter writer)
    {
        if (value == null)
        {
            json.WriteNullValue();
            return;
        }
        json.WriteStartObject();
        // Read falls back to the field's type when the mark is missing, so leaving it out loses
        // nothing.
        if (value.GetType() != type)
            json.WriteString(ClassMark, value.GetType().FullName);
        writer.Fields(json, value);
        json.WriteEndObject();
    }

    public override object? Copy(object? value, TreeCopier copier)
    {
        if (value == null)
            return null;
        // Constructs the value's own class, not the field's type, so a derived object keeps its
        // class.
        var copy = StoredClass.Construct(value.GetType());
        copier.Fields(value, copy);
        return copy;
    }
}

internal sealed class ArrayForm(Type element, ValueForm form) : ValueForm
{
    public override bool Read(JsonElement json, object? present, FieldReader reader, out object? value)
    {
        value = null;
        if (json.ValueKind == JsonValueKind.Null)
            return true;
        if (json.ValueKind != JsonValueKind.Array)
            return reader.Expected("a list [ … ]", json);
        var array = Array.CreateInstance(element, json.GetArrayLength());
        var i = 0;
        foreach (var slot in json.EnumerateArray())
        {
            reader.Enter(i);
            // A slot that can't be read keeps the element type's default, and later slots keep
            // their positions: if the second of the ints 1, 2, 3 is rejected, the array is 1, 0,
            // 3. The array as a whole still counts as read.
            if (form.Read(slot, null, reader, out var read))
                array.SetValue(read, i);
            reader.Leave();
            i++;
        }
        value = array;
        return true;
    }

    public override void Write(Utf8JsonWriter json, object? value, FieldWriter writer) => WriteItems(json, value, form, writer);

    public override object? Copy(object? value, TreeCopier copier)
    {
        if (value == null)
            return null;
        var copy = (Array)((Array)value).Clone();
        // Clone copies only the slots, so without this loop both arrays would hold the same inner
        // objects. For plain items the clone is already complete.
        if (form is not PlainForm)
            for (var i = 0; i < copy.Length; i++)
                copy.SetValue(form.Copy(copy.GetValue(i), copier), i);
        return copy;
    }

    /// <summary>
    /// Needs only an enumerable, so ListForm uses it as well. The form passed in is that of the
    /// items.
    /// </summary>
    internal static void WriteItems(Utf8JsonWriter json, object? value, ValueForm form, FieldWriter writer)
    {
        if (value == null)
        {
            json.WriteNullValue();
            return;
        }
        json.WriteStartArray();
        foreach (var slot in (System.Collections.IEnumerable)value)
            form.Write(json, slot, writer);
        json.WriteEndArray();
    }
}

internal sealed class ListForm(Type type, ValueForm form) : ValueForm
{
    private readonly ArrayForm array = new(type.GenericTypeArguments[0], form);

    public override bool Read(JsonElement json, object? present, FieldReader reader, out object? value)
    {
        // The array goes to the list's constructor that takes a sequence. Since value is declared
        // as object, it is passed as one argument and not spread out into several.
        if (array.Read(json, null, reader, out value) && value != null)
            value = Activator.CreateInstance(type, value);
        // Null is a valid result only if the JSON says null; otherwise it means that the array
        // form has refused the input.
        return value != null || json.ValueKind == JsonValueKind.Null;
    }

    public override void Write(Utf8JsonWriter json, object? value, FieldWriter writer) => ArrayForm.WriteItems(json, value, form, writer);

    public override object? Copy(object? value, TreeCopier copier)
    {
        if (value == null)
            return null;
        var copy = (System.Collections.IList)Activator.CreateInstance(type)!;
        foreach (var slot in (System.Collections.IEnumerable)value)
            copy.Add(form.Copy(slot, copier));
        return copy;
    }
}
