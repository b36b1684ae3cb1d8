using System;
using System.IO;
using System.Text.Json;
using Halden;

namespace TarvFramework;

/// <summary>
/// The keys and initialisation vectors for encrypted texts, 32 bytes each. The build creates them in a file that must never be shared.
/// </summary>
public sealed class SecurityKeys
{
    public const string FileName = "keys.local.json";

    public const int Size = 32;

    public static readonly string[] Names = [nameof(SAVE_KEY), nameof(SAVE_IV), nameof(PROJECT_KEY), nameof(PROJECT_IV)];

    public required byte[] SAVE_KEY { get; init; }
    public required byte[] SAVE_IV { get; init; }
    public required byte[] PROJECT_KEY { get; init; }
    public required byte[] PROJECT_IV { get; init; }

    /// <summary>
    /// Reads the keys from the current world's content folder. Throws an exception if a key is missing
    /// or invalid, since there are no default keys.
    /// </summary>
    public static SecurityKeys OfContent() => Read(Path.Combine(World.Current.Settings.ContentFolder
        ?? throw new InvalidOperationException("Encrypted texts need the keys in the content folder, but this world has no such folder. Set ContentFolder in its settings."), FileName));

    private static JsonDocument Parse(string path)
    {
        try
        {
            return JsonDocument.Parse(File.Exists(path) ? File.ReadAllText(path) : "{}");
        }
        catch (JsonException error)
        {
            throw new InvalidDataException($"\"{path}\" can't be read. {error.Message}", error);
        }
    }

    public static SecurityKeys Read(string path)
    {
        using var file = Parse(path);
        return new()
        {
            SAVE_KEY = Get(nameof(SAVE_KEY)),
            SAVE_IV = Get(nameof(SAVE_IV)),
            PROJECT_KEY = Get(nameof(PROJECT_KEY)),
            PROJECT_IV = Get(nameof(PROJECT_IV)),
        };

        byte[] Get(string name) =>
            file.RootElement.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.String
            && value.TryGetBytesFromBase64(out var bytes) && bytes.Length == Size
                ? bytes
                : throw new InvalidDataException($"\"{path}\" has no valid {name}, which must be {Size} bytes in Base64. If it is missing, build the game again to create it.");
    }
}
