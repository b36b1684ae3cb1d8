using System;
using System.Collections.Generic;
using System.IO;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Halden;

/// <summary>
/// Writes JSON that people can read: values that fit on one line aren't split, and letters of all languages stay as they are.
/// </summary>
internal static class JsonText
{
    private const int Width = 120;

    /// <summary>
    /// Finds an entry of a JSON object by its name. Returns false if there is none, or if <paramref name="json"/> isn't an object.
    /// </summary>
    public static bool TryGet(this JsonElement json, string name, out JsonElement value)
    {
        value = default;
        return json.ValueKind == JsonValueKind.Object && json.TryGetProperty(name, out value);
    }

    /// <summary>Reads a whole number. Returns false for anything else.</summary>
    public static bool TryGetWhole(this JsonElement json, out int value)
    {
        value = 0;
        return json.ValueKind == JsonValueKind.Number && json.TryGetInt32(out value);
    }

    /// <summary>Finds a string in a JSON object by its name. Returns false if the entry is missing, empty or not a string.</summary>
    public static bool TryGetText(this JsonElement json, string name, out string text)
    {
        text = json.TryGet(name, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString()! : "";
        return text != "";
    }

    public static byte[] Write(Action<Utf8JsonWriter> write)
    {
        var text = new MemoryStream();
        using (var json = new Utf8JsonWriter(text, new JsonWriterOptions { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping }))
            write(json);
        using var document = JsonDocument.Parse(text.GetBuffer().AsMemory(0, (int)text.Length));
        var lines = new StringBuilder();
        Append(lines, document.RootElement, 0);
        return Encoding.UTF8.GetBytes(lines.Append('\n').ToString());
    }

    public static void WriteTexts(this Utf8JsonWriter json, string name, IEnumerable<string> texts)
    {
        json.WriteStartArray(name);
        foreach (var text in texts)
            json.WriteStringValue(text);
        json.WriteEndArray();
    }

    private static void Append(StringBuilder lines, JsonElement json, int indent)
    {
        var start = lines.Length;
        if (OnOneLine(lines, json, start + Width - indent))
            return;
        lines.Length = start;
        var isObject = json.ValueKind == JsonValueKind.Object;
        var open = isObject ? "{" : "[";
        indent += 2;
        foreach (var (name, value) in Parts(json))
        {
            lines.Append(open).Append('\n').Append(' ', indent).Append(name);
            Append(lines, value, indent);
            open = ",";
        }
        lines.Append('\n').Append(' ', indent - 2).Append(isObject ? '}' : ']');
    }

    /// <summary>Writes a value on the current line. Returns false as soon as the line gets too long, with the value half written.</summary>
    private static bool OnOneLine(StringBuilder line, JsonElement json, int end)
    {
        if (json.ValueKind is not (JsonValueKind.Object or JsonValueKind.Array))
        {
            line.Append(json.GetRawText());
            return true;
        }
        var isObject = json.ValueKind == JsonValueKind.Object;
        var open = isObject ? "{ " : "[";
        foreach (var (name, value) in Parts(json))
        {
            line.Append(open).Append(name);
            if (!OnOneLine(line, value, end) || line.Length > end)
                return false;
            open = ", ";
        }
        line.Append(open == ", " ? isObject ? " }" : "]" : isObject ? "{}" : "[]");
        return true;
    }

    private static IEnumerable<(string Name, JsonElement Value)> Parts(JsonElement json)
    {
        if (json.ValueKind == JsonValueKind.Array)
            foreach (var item in json.EnumerateArray())
                yield return ("", item);
        else
            foreach (var entry in json.EnumerateObject())
                yield return ($"\"{JavaScriptEncoder.UnsafeRelaxedJsonEscaping.Encode(entry.Name)}\": ", entry.Value);
    }
}
