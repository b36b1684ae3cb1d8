using System;
using System.IO;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Halden;

/// <summary>
/// A file of the player's data folder that holds one object. The game continues even if the file is damaged, at worst with a new object.
/// </summary>
/// <param name="what">Names the content in the log, for example "The scores".</param>
internal sealed class PlayerDataFile<T>(DataPlace data, string name, string what) where T : class, new()
{
    private static readonly JsonSerializerOptions options = new()
    {
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        // Without this line, a program that is published as a single file could neither read nor write JSON.
        TypeInfoResolver = new DefaultJsonTypeInfoResolver(),
    };

    private T? content;

    /// <summary>
    /// Whether there is an old file that can't be read now. In that case nothing is written, so that the player's old data isn't lost.
    /// </summary>
    private bool isSealed;

    /// <summary>
    /// The file's time stamp when it was last read here. If the stamp has changed, this or another running copy of the game has written
    /// the file since.
    /// </summary>
    private DateTime edition;

    /// <summary>Whether the file has been written since this object last read it, by this or another running copy of the game.</summary>
    public bool IsRenewed => FilePath is { } path && File.GetLastWriteTimeUtc(path) != edition;

    /// <summary>The path of the file; null if the data belongs in a temporary folder that doesn't exist yet.</summary>
    private string? FilePath => data.IsFresh ? null : Path.Combine(data.Root, name);

    public T Content => content ??= Read() ?? new();

    /// <summary>
    /// Reads the file again, since another running copy of the game may have changed it, and adds the changes that this copy has
    /// made. The result becomes the new <see cref="Content"/>.
    /// </summary>
    /// <param name="carryOver">Receives the content that this running game has in memory, then the content of the file.
    /// Has to copy this game's changes into the second.</param>
    public void Refresh(Action<T, T> carryOver)
    {
        var own = Content;
        if (isSealed || Read() is not { } latest)
            return;
        carryOver(own, latest);
        content = latest;
    }

    /// <summary>
    /// Writes the content to the file. First takes over what another running copy of the game has written there: see
    /// <see cref="Refresh"/>. Returns false if the file can't be written.
    /// </summary>
    public bool Write(Action<T, T> carryOver)
    {
        if (isSealed)
            return false;
        try
        {
            using var turn = data.TakeTurn();
            Refresh(carryOver);
            if (isSealed)
                return false;
            SafeFile.Write(Path.Combine(data.Root, name), JsonSerializer.SerializeToUtf8Bytes(Content, options));
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Fail($"{what} can't be written: {error.Message}");
            return false;
        }
    }

    private T? Read()
    {
        var path = FilePath;
        try
        {
            // Reads the file's time before its content. If another running copy of the game writes the file
            // in between, IsRenewed then notices the change.
            edition = path == null ? default : File.GetLastWriteTimeUtc(path);
            return File.Exists(path) ? JsonSerializer.Deserialize<T>(WithoutMark(File.ReadAllBytes(path)), options) : null;
        }
        catch (JsonException error)
        {
            // The file may hold the player's progress. It is renamed instead of deleted, so that somebody can repair it by hand.
            if (Safely.Run(null, path!, static path => File.Move(path, path + ".broken", overwrite: true)))
                EngineLog.Error($"{what} can't be read and have been reset. The old file was kept as {path}.broken. {error.Message}");
            else
            {
                isSealed = true;
                Fail($"{what} can't be read, and changes won't be saved: {error.Message}");
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            isSealed = true;
            Fail($"{what} can't be read, and changes won't be saved: {error.Message}");
        }
        return null;
    }

    /// <summary>Removes the byte order mark that some editors put at the beginning of a text, since JSON doesn't allow it.</summary>
    private static ReadOnlySpan<byte> WithoutMark(ReadOnlySpan<byte> bytes) => bytes.StartsWith("\uFEFF"u8) ? bytes[3..] : bytes;

    private void Fail(string problem)
    {
        data.IsFailing = true;
        EngineLog.Error(problem);
    }
}
