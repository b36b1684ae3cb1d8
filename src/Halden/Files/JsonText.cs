using System;
using System.IO;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Halden;

/// <summary>JSON for people: indented, and with letters of all languages as they are.</summary>
internal static class JsonText
{
    public static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static byte[] Write(Action<Utf8JsonWriter> write)
    {
        var text = new MemoryStream();
        using (var json = new Utf8JsonWriter(text, new JsonWriterOptions { Indented = true, Encoder = Plain.Encoder }))
            write(json);
        return text.ToArray();
    }

    public static void WriteRaw(this Utf8JsonWriter json, string name, string value)
    {
        json.WritePropertyName(name);
        json.WriteRawValue(value);
    }
}
