/*
 * Converts values of plain types to and from JSON for the fields of stored objects. For a given
 * type, PlainForms.For supplies a form: a new one for an enumeration, a shared one from a fixed
 * table for the other supported types, or null. A form hides the value's type behind the
 * object-based Read and Write of ValueForm, while typed helper methods do the actual conversion.
 * The helpers signal failure only by returning false. The form then has FieldReader log what was
 * expected, and passes the false on to the caller.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using System.Text.Json;

namespace Halden;

/// <summary>
/// Reads and writes plain values of one type, for example numbers or colours. Such values refer to no other
/// objects, so copies of an object can share them.
/// </summary>
internal abstract class PlainForm : ValueForm;

/// <summary>
/// Adapts a pair of typed methods to the untyped interface. The text in expected completes the
/// message "expected …, found …", so it has to be a phrase such as "a whole number".
/// </summary>
internal sealed class PlainForm<T>(string expected, PlainForm<T>.Reading read, Action<Utf8JsonWriter, T> write) : PlainForm
{
    /// <summary>
    /// A delegate of its own, because Func can't have an out parameter.
    /// </summary>
    public delegate bool Reading(JsonElement json, out T value);

    /// <summary>
    /// Sets value even if reading fails, to whatever the helper left there, so callers must check
    /// the result first.
    /// </summary>
    public override bool Read(JsonElement json, object? present, FieldReader reader, out object? value)
    {
        var understood = read(json, out var found);
        value = found;
        return understood || reader.Expected(expected, json);
    }

    public override void Write(Utf8JsonWriter json, object? value, FieldWriter writer)
    {
        // Null is handled before the cast, which would throw for value types. The write methods of
        // reference types, such as WriteKeys, can therefore count on a value.
        if (value == null)
            json.WriteNullValue();
        else
            write(json, (T)value);
    }
}

/// <summary>Enumeration values, which are written by name and read by name or number.</summary>
internal sealed class EnumForm(Type type) : PlainForm
{
    public override bool Read(JsonElement json, object? present, FieldReader reader, out object? value)
    {
        value = null;
        // Numbers needn't belong to a named member: if only 0 to 3 have names, 7 still becomes a
        // value of the type. A number that doesn't fit into a long falls through to the error,
        // since it isn't a text either.
        if (json.ValueKind == JsonValueKind.Number && json.TryGetInt64(out var number))
            value = Enum.ToObject(type, number);
        else if (json.ValueKind != JsonValueKind.String || !Enum.TryParse(type, json.GetString(), out value))
            return reader.Expected("one of " + string.Join(", ", Enum.GetNames(type)), json);
        return true;
    }

    /// <summary>
    /// A value without a name turns into its digits, for example "7", which TryParse accepts again
    /// when the file is read.
    /// </summary>
    public override void Write(Utf8JsonWriter json, object? value, FieldWriter writer) => json.WriteStringValue(value!.ToString());
}

/// <summary>
/// The table of forms and the helpers that they share. The helpers keep no state, so one form can
/// serve any number of readers and writers.
/// </summary>
internal static class PlainForms
{
    /// <summary>
    /// Each entry pairs a reader with a writer, and the two must agree on the order of the numbers.
    /// Floating-point numbers are written as raw JSON because WriteNumberValue throws for infinite
    /// numbers and NaN.
    /// </summary>
    private static readonly Dictionary<Type, PlainForm> forms = new()
    {
        [typeof(bool)] = new PlainForm<bool>("true or false", Bool, (json, value) => json.WriteBooleanValue(value)),
        [typeof(byte)] = Whole<byte>((json, value) => json.WriteNumberValue(value)),
        [typeof(sbyte)] = Whole<sbyte>((json, value) => json.WriteNumberValue(value)),
        [typeof(short)] = Whole<short>((json, value) => json.WriteNumberValue(value)),
        [typeof(ushort)] = Whole<ushort>((json, value) => json.WriteNumberValue(value)),
        [typeof(int)] = Whole<int>((json, value) => json.WriteNumberValue(value)),
        [typeof(uint)] = Whole<uint>((json, value) => json.WriteNumberValue(value)),
        [typeof(long)] = Whole<long>((json, value) => json.WriteNumberValue(value)),
        [typeof(ulong)] = Whole<ulong>((json, value) => json.WriteNumberValue(value)),
        [typeof(float)] = new PlainForm<float>("a number", Float, (json, value) => json.WriteRawValue(Text(value))),
        [typeof(double)] = new PlainForm<double>("a number", Double, (json, value) => json.WriteRawValue(Text(value))),
        [typeof(string)] = new PlainForm<string?>("a text", Text, (json, value) => json.WriteStringValue(value)),
        [typeof(char)] = new PlainForm<char>("a single character", Character, (json, value) => json.WriteStringValue(value.ToString())),
        [typeof(Vector2)] = Floats("[x, y]", 2, f => new Vector2(f[0], f[1]), v => [v.X, v.Y]),
        [typeof(Vector3)] = Floats("[x, y, z]", 3, f => new Vector3(f[0], f[1], f[2]), v => [v.X, v.Y, v.Z]),
        [typeof(Vector4)] = Floats("[x, y, z, w]", 4, f => new Vector4(f[0], f[1], f[2], f[3]), v => [v.X, v.Y, v.Z, v.W]),
        [typeof(Rect)] = Floats("[x, y, width, height]", 4, f => new Rect(f[0], f[1], f[2], f[3]), r => [r.X, r.Y, r.Width, r.Height]),
        [typeof(Quaternion)] = new PlainForm<Quaternion>("[x, y, z] in degrees", Rotation, WriteRotation),
        [typeof(Matrix4x4)] = Floats("the 16 numbers of a matrix, row by row", 16, Matrix,
            m => [m.M11, m.M12, m.M13, m.M14, m.M21, m.M22, m.M23, m.M24, m.M31, m.M32, m.M33, m.M34, m.M41, m.M42, m.M43, m.M44]),
        [typeof(Color)] = new PlainForm<Color>("[red, green, blue, alpha] or \"#rrggbb\"", Color,
            (json, c) => WriteFloats(json, c.R, c.G, c.B, c.A)),
        [typeof(Layers)] = new PlainForm<Layers>("a list of layers [0 to 31] or one number for all 32 bits", Mask,
            (json, layers) => json.WriteNumberValue(layers.Bits)),
        [typeof(Curve)] = new PlainForm<Curve?>("a list of keys [time, value, tangent before, tangent behind]", Keys, WriteKeys),
    };

    public static PlainForm? For(Type type) => type.IsEnum ? new EnumForm(type) : forms.GetValueOrDefault(type);

    /// <summary>
    /// Reads a list of numbers. Returns false if an item isn't a number, or if there are fewer than <paramref name="least"/> or more than
    /// <paramref name="most"/> items.
    /// </summary>
    public static bool Numbers(JsonElement json, int least, int most, out float[] numbers)
    {
        // After a failure, the list is empty or only partly filled. Callers use it only if the
        // result is true.
        numbers = [];
        if (json.ValueKind != JsonValueKind.Array || json.GetArrayLength() < least || json.GetArrayLength() > most)
            return false;
        numbers = new float[json.GetArrayLength()];
        for (var i = 0; i < numbers.Length; i++)
            if (!Float(json[i], out numbers[i]))
                return false;
        return true;
    }

    public static void WriteFloats(Utf8JsonWriter json, params ReadOnlySpan<float> numbers)
    {
        json.WriteStartArray();
        foreach (var number in numbers)
            json.WriteRawValue(Text(number));
        json.WriteEndArray();
    }

    /// <summary>Reads a rotation, from three angles in degrees or from the four numbers of a quaternion.</summary>
    public static bool Rotation(JsonElement json, out Quaternion rotation)
    {
        var understood = Numbers(json, 3, 4, out var n);
        rotation = !understood ? Quaternion.Identity
            : n.Length == 3 ? Maths.FromEuler(new(n[0], n[1], n[2])) : new Quaternion(n[0], n[1], n[2], n[3]);
        // The number of items decides the meaning: three are angles, four are a quaternion, whose
        // numbers are taken as they are.
        return understood;
    }

    /// <summary>Writes a rotation as angles if they are exact enough, otherwise as a quaternion.</summary>
    public static void WriteRotation(Utf8JsonWriter json, Quaternion rotation)
    {
        var angles = Maths.ToEuler(rotation);
        // Converts the angles back to see what they lose. The limit of 1e-10 applies to the
        // squared distance, so the quaternions may lie up to about 0.00001 apart.
        if (IsSameTurn(Maths.FromEuler(angles), rotation))
            WriteFloats(json, angles.X, angles.Y, angles.Z);
        else
            WriteFloats(json, rotation.X, rotation.Y, rotation.Z, rotation.W);
    }

    /// <summary>
    /// Returns whether two rotations are the same, apart from rounding errors. A quaternion and its negative are the same rotation.
    /// </summary>
    public static bool IsSameTurn(Quaternion a, Quaternion b) => MathF.Min((a - b).LengthSquared(), (a + b).LengthSquared()) < 1e-10f;

    private static PlainForm Whole<T>(Action<Utf8JsonWriter, T> write) where T : INumber<T> =>
        new PlainForm<T>("a whole number", (JsonElement json, out T value) =>
        {
            value = T.Zero;
            // Parses the raw text, so that the type itself checks the range: for a byte, 255 is
            // accepted, but 256 and -1 are not. Since only a leading sign is allowed, 1.0 and 1e3
            // are refused too.
            return json.ValueKind == JsonValueKind.Number &&
                T.TryParse(json.GetRawText(), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out value!);
        }, write);

    private static PlainForm Floats<T>(string expected, int count, Func<float[], T> make, Func<T, float[]> take) =>
        new PlainForm<T>(expected, (JsonElement json, out T value) =>
        {
            var understood = Numbers(json, count, count, out var numbers);
            // Calls make only after success, because it indexes the list without checking its
            // length.
            value = understood ? make(numbers) : default!;
            return understood;
        }, (json, value) => WriteFloats(json, take(value)));

    private static Matrix4x4 Matrix(float[] f) => new(
        f[0], f[1], f[2], f[3], f[4], f[5], f[6], f[7], f[8], f[9], f[10], f[11], f[12], f[13], f[14], f[15]);

    private static bool Bool(JsonElement json, out bool value)
    {
        // False is also the result for anything that isn't a boolean, so the next line has to tell
        // the two apart.
        value = json.ValueKind == JsonValueKind.True;
        return value || json.ValueKind == JsonValueKind.False;
    }

    private static bool Float(JsonElement json, out float value)
    {
        var understood = Double(json, out var number);
        // A number too large for a float, such as 1e39, becomes infinite here and still counts as
        // understood.
        value = (float)number;
        return understood;
    }

    // JSON has no infinite numbers, so they are stored as texts such as "Infinity". Curves use them where the value jumps.
    private static bool Double(JsonElement json, out double value)
    {
        value = 0;
        // Checks the kind first, because TryGetDouble throws for anything but a number. Of the
        // texts, just these three are accepted; "1.5" in quotes is refused.
        return json.ValueKind == JsonValueKind.Number ? json.TryGetDouble(out value)
            : json.ValueKind == JsonValueKind.String && json.GetString() is "Infinity" or "-Infinity" or "NaN" &&
                double.TryParse(json.GetString(), CultureInfo.InvariantCulture, out value);
    }

    /// <summary>
    /// The result goes into the file as raw JSON. This requires the invariant culture, as a decimal
    /// comma would break a list of numbers, and quotes around values that JSON has no number for.
    /// </summary>
    private static string Text(float value) =>
        float.IsFinite(value) ? value.ToString(CultureInfo.InvariantCulture) : $"\"{value.ToString(CultureInfo.InvariantCulture)}\"";

    private static string Text(double value) =>
        double.IsFinite(value) ? value.ToString(CultureInfo.InvariantCulture) : $"\"{value.ToString(CultureInfo.InvariantCulture)}\"";

    private static bool Text(JsonElement json, out string? value)
    {
        value = json.ValueKind == JsonValueKind.String ? json.GetString() : null;
        // Null counts as understood. Whether a field may hold it is decided later, by FieldReader.
        return json.ValueKind is JsonValueKind.String or JsonValueKind.Null;
    }

    private static bool Character(JsonElement json, out char value)
    {
        var text = json.ValueKind == JsonValueKind.String ? json.GetString()! : "";
        value = text.Length == 1 ? text[0] : default;
        // Counts UTF-16 units, so an emoji that takes two of them is refused, as is an empty text.
        return text.Length == 1;
    }

    private static bool Color(JsonElement json, out Color value)
    {
        value = default;
        if (json.ValueKind == JsonValueKind.String)
        {
            // The # is optional. Checking length and digits here means that FromHex only receives
            // 6 or 8 hexadecimal digits.
            var digits = json.GetString()!.TrimStart('#');
            if (digits.Length is not (6 or 8) || digits.AsSpan().ContainsAnyExcept("0123456789abcdefABCDEF"))
                return false;
            // Needs the namespace, because the method Color hides the type of the same name here.
            value = Halden.Color.FromHex(digits);
            return true;
        }
        if (!Numbers(json, 3, 4, out var n))
            return false;
        // Without a fourth number the colour is opaque: [1, 0, 0] gets an alpha of 1.
        value = new(n[0], n[1], n[2], n.Length == 4 ? n[3] : 1);
        return true;
    }

    private static bool Mask(JsonElement json, out Layers value)
    {
        value = default;
        // Tries the single number first, which is the form that files are written in. Lists are
        // only read.
        if (json.TryGetWhole(out var bits))
        {
            value = bits;
            return true;
        }
        // An empty list is valid and selects no layers.
        if (!Numbers(json, 0, 32, out var layers) || Array.Exists(layers, layer => layer is < 0 or > 31))
            return false;
        value = Layers.Of(Array.ConvertAll(layers, layer => (int)layer));
        return true;
    }

    private static bool Keys(JsonElement json, out Curve? value)
    {
        value = null;
        if (json.ValueKind == JsonValueKind.Null)
            return true;
        if (json.ValueKind != JsonValueKind.Array)
            return false;
        var keys = new List<CurveKey>();
        foreach (var key in json.EnumerateArray())
        {
            // A single key that can't be read rejects the whole curve.
            if (!Numbers(key, 2, 4, out var n))
                return false;
            // Missing tangents are filled in: [1, 5] gets 0 for both, [1, 5, 2] gets 2 for both,
            // and [1, 5, 2, 3] gets 2 before and 3 behind the key.
            keys.Add(new(n[0], n[1], n.Length > 2 ? n[2] : 0, n.Length > 3 ? n[3] : n.Length > 2 ? n[2] : 0));
        }
        value = new Curve([.. keys]);
        return true;
    }

    private static void WriteKeys(Utf8JsonWriter json, Curve? curve)
    {
        json.WriteStartArray();
        // Writes all four numbers even if both tangents are equal, so reading them back doesn't
        // depend on the defaults in Keys.
        foreach (var key in curve!.Keys)
            WriteFloats(json, key.Time, key.Value, key.InTangent, key.OutTangent);
        json.WriteEndArray();
    }
}
