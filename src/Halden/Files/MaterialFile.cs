/*
 * Turns a material's JSON into a Material and back. Reading starts from a new Material and hands
 * each top-level entry to the private overload of Read, which sets the matching part through one
 * shared FieldReader, so entries missing from the file keep the values of a new Material. Writing
 * uses the same entry names and returns the bytes without storing them. An entry added to Write
 * also needs a case in the private Read, or it is reported as unknown.
 */
using System.Text.Json;

namespace Halden;

/// <summary>
/// Reads and writes materials: { "shading": "Print", "texture": { "asset": … }, "mask": { "asset": … }, "colors": {
/// "_Color": "#ffffff" }, "floats": { … }, "keywords": [ … ] }
/// </summary>
internal static class MaterialFile
{
    public static EngineObject Read(AssetFile file)
    {
        var material = new Material { Name = file.Name };
        using var json = file.Json();
        // Without JSON the result is still a material with its name, not null as for a data asset.
        if (json == null)
            return material;
        var reader = new FieldReader(file.Assets, file.Path, new RestoreHooks());
        if (json.RootElement.ValueKind != JsonValueKind.Object)
            reader.Expected("{ … } with shading, texture, colors, floats and keywords", json.RootElement);
        else
            foreach (var entry in json.RootElement.EnumerateObject())
            {
                // Enter and Leave must stay paired: a "continue" between them would leave the
                // reader inside this entry.
                reader.Enter(entry.Name);
                Read(material, entry.Name, entry.Value, reader);
                reader.Leave();
            }
        return material;
    }

    public static byte[] Write(AssetSet assets, Material material, string path) => JsonText.Write(json =>
    {
        json.WriteStartObject();
        json.WriteString("shading", material.Shading);
        json.WritePropertyName("texture");
        new FieldWriter(assets, path).Reference(json, material.MainTexture);
        // Without a mask the entry is left out, whereas "texture" is written even when it is null.
        if (material.Mask != null)
        {
            json.WritePropertyName("mask");
            new FieldWriter(assets, path).Reference(json, material.Mask);
        }
        json.WriteStartObject("colors");
        foreach (var (name, color) in material.Colors)
        {
            json.WritePropertyName(name);
            PlainForms.WriteFloats(json, color.R, color.G, color.B, color.A);
        }
        json.WriteEndObject();
        json.WriteStartObject("floats");
        // The numbers must be finite, since Utf8JsonWriter throws on NaN and infinity.
        foreach (var (name, number) in material.Floats)
            json.WriteNumber(name, number);
        json.WriteEndObject();
        json.WriteTexts("keywords", material.Keywords);
        json.WriteEndObject();
    });

    /// <summary>
    /// Entries are applied in the order of the file, so of two "texture" entries the later one
    /// wins.
    /// </summary>
    private static void Read(Material material, string entry, JsonElement json, FieldReader reader)
    {
        switch (entry)
        {
            case "shading":
                // Null keeps the present shading, while a null texture or mask is assigned.
                if (reader.Value<string>(json) is { } shading)
                    material.Shading = shading;
                break;
            case "texture":
                material.MainTexture = reader.Value<Texture>(json);
                break;
            case "mask":
                material.Mask = reader.Value<Texture>(json);
                break;
            case "colors" when reader.IsObject(json):
                foreach (var color in json.EnumerateObject())
                    material.SetColor(color.Name, reader.Value<Color>(color.Value));
                break;
            case "floats" when reader.IsObject(json):
                foreach (var number in json.EnumerateObject())
                    material.SetFloat(number.Name, reader.Value<float>(number.Value));
                break;
            case "keywords":
                // Null counts as an empty list. Listed keywords are switched on, and none is
                // switched off here.
                foreach (var keyword in reader.Value<string[]>(json) ?? [])
                    material.Switch(keyword, true);
                break;
            // These entries get here only if they aren't objects. IsObject has already reported that.
            case "colors" or "floats":
                break;
            default:
                reader.Report("materials have no such entry. They have shading, texture, mask, colors, floats and keywords.");
                break;
        }
    }
}
