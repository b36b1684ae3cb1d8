using System;
using System.IO;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Halden;

/// <summary>
/// A file of the player's data folder that holds one object. Whatever the file has become, the game goes on: at worst
/// with a new object.
/// </summary>
/// <param name="what">Names the content in the log, as "The scores".</param>
internal sealed class KeptFile<T>(DataPlace data, string name, string what) where T : class, new()
{
    private static readonly JsonSerializerOptions options = new()
    {
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        // A program that is a single file has no default for it.
        TypeInfoResolver = new DefaultJsonTypeInfoResolver(),
    };

    private T? content;

    /// <summary>There is an old file that nobody can read now: what the player has must not be lost to what is new.</summary>
    private bool isSealed;

    /// <summary>When the file that was read last had been written.</summary>
    private DateTime edition;

    /// <summary>Somebody has written the file since it was read here.</summary>
    public bool IsRenewed => FilePath is { } path && File.GetLastWriteTimeUtc(path) != edition;

    /// <summary>None as long as nothing was written.</summary>
    private string? FilePath => data.IsFresh ? null : Path.Combine(data.Root, name);

    public T Content => content ??= Read() ?? new();

    /// <summary>
    /// Another game may have written since this one read: what is new here goes into what lies there, and the result is the
    /// content from now on.
    /// </summary>
    /// <param name="carryOver">Gets this content and the file's.</param>
    public void Refresh(Action<T, T> carryOver)
    {
        var own = Content;
        if (isSealed || Read() is not { } latest)
            return;
        carryOver(own, latest);
        content = latest;
    }

    /// <summary>Answers false, after a line in the log, when the content can't be kept. Refreshes it first.</summary>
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
            // Before it is read: what is written meanwhile is another edition.
            edition = path == null ? default : File.GetLastWriteTimeUtc(path);
            return File.Exists(path) ? JsonSerializer.Deserialize<T>(WithoutMark(File.ReadAllBytes(path)), options) : null;
        }
        catch (JsonException error)
        {
            // Saved games may lie in it: whoever can mend it by hand shall find it.
            if (Guard.Run(null, path!, static path => File.Move(path, path + ".broken", overwrite: true)))
                EngineLog.Error($"{what} can't be read and start anew; the old ones lie in {path}.broken. {error.Message}");
            else
            {
                isSealed = true;
                Fail($"{what} can't be read, and nothing new will be kept: {error.Message}");
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            isSealed = true;
            Fail($"{what} can't be read, and nothing new will be kept: {error.Message}");
        }
        return null;
    }

    /// <summary>Some editors begin a text with a byte order mark, which is no JSON.</summary>
    private static ReadOnlySpan<byte> WithoutMark(ReadOnlySpan<byte> bytes) => bytes.StartsWith("\uFEFF"u8) ? bytes[3..] : bytes;

    private void Fail(string problem)
    {
        data.IsFailing = true;
        EngineLog.Error(problem);
    }
}
