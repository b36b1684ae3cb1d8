using System;
using System.IO;
using System.Text.Json;
using Halden;

namespace TarvFramework;

/// <summary>
/// The keys and initialisation vectors for encrypted texts, 32 bytes each. A game that encrypts its data or saved games needs the file
/// <see cref="FileName"/> in its content folder, with a Base64 text for each of the names below.
/// </summary>
public sealed class SecurityKeys
{
    public const string FileName = "keys.local.json";

    public const int Size = 32;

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
                : throw new InvalidDataException($"\"{path}\" has no valid {name}. Add one to encrypt data or saved games: {Size} random bytes in Base64.");
    }
}
