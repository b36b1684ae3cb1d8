using System;
using System.Buffers;
using System.Collections.Generic;
using System.IO;
using System.Text;
using System.Text.RegularExpressions;
using System.Threading;

namespace Halden;

/// <summary>The folder for the player's own files: saved games and preferences. Files are named by their path inside it.</summary>
public static partial class DataFolder
{
    /// <summary>
    /// Returns where a game keeps the files of the current player. Doesn't create the folder, so that the game also starts where it can't
    /// write. Pass the result to the world: <c>World.Create(new WorldSettings { DataFolder = DataFolder.Find("My game") })</c>.
    /// </summary>
    /// <param name="name">The game's name. "_" replaces whatever a folder's name can't contain on Windows, Linux or macOS.</param>
    public static string Find(string name)
    {
        ArgumentException.ThrowIfNullOrEmpty(name);
        var folder = ForbiddenDevice.Replace(ForbiddenCharacters.Replace(name, "_"), "_");
        return Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), folder);
    }

    // A dot at the beginning would hide the folder. Windows ignores dots and spaces at the end.
    [GeneratedRegex(@"[\x00-\x1F""*/:<>?\\|]|^[ .]+|[ .]+$")] private static partial Regex ForbiddenCharacters { get; }

    // Windows has no folders with the names of its devices, even with an ending. Matches the empty text before such a name.
    [GeneratedRegex(@"^(?=(con(in\$|out\$)?|prn|aux|nul|(com|lpt)[0-9¹²³]) *(\.|$))", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex ForbiddenDevice { get; }

    public static string FullPath => World.Current.Data.Root;

    /// <summary>
    /// Whether the preferences or the ranking couldn't be read or written. The player should then be warned that progress may be lost.
    /// </summary>
    public static bool IsFailing => World.Current.Data.IsFailing;

    public static bool Exists(string file) => File.Exists(Inside(file));

    /// <summary>Returns the text of a file, or null if there is no such file.</summary>
    public static string? Read(string file) =>
        // This is much faster than File.ReadAllText, which also detects other encodings.
        Exists(file) ? Encoding.UTF8.GetString(File.ReadAllBytes(Inside(file))).TrimStart('\uFEFF') : null;

    /// <summary>Returns when a file was last written, in UTC.</summary>
    public static DateTime TimeOf(string file) => File.GetLastWriteTimeUtc(Inside(file));

    /// <summary>Writes a whole file or nothing: if the program is killed meanwhile, the old file stays. Creates missing folders.</summary>
    public static void Write(string file, string text)
    {
        // Saved games are long. Without the pool, each of them would cause a full garbage collection.
        var bytes = ArrayPool<byte>.Shared.Rent(Encoding.UTF8.GetByteCount(text));
        try
        {
            using var turn = World.Current.Data.TakeTurn();
            SafeFile.Write(Inside(file), bytes.AsSpan(0, Encoding.UTF8.GetBytes(text, bytes)));
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(bytes);
        }
    }

    /// <summary>Deletes a file. Does nothing if there is no such file.</summary>
    public static void Delete(string file)
    {
        if (Exists(file))
            File.Delete(Inside(file));
    }

    public static bool FolderExists(string folder) => Directory.Exists(Inside(folder));

    public static void CreateFolder(string folder) => Directory.CreateDirectory(Inside(folder));

    /// <summary>
    /// Returns the names of the files and folders in a folder; "" means the data folder itself. A missing folder gives an empty list.
    /// </summary>
    public static List<string> List(string folder = "")
    {
        var names = new List<string>();
        var path = folder == "" ? FullPath : Inside(folder);
        if (Directory.Exists(path))
            foreach (var entry in Directory.EnumerateFileSystemEntries(path))
                names.Add(Path.GetFileName(entry));
        names.Sort(StringComparer.Ordinal);
        return names;
    }

    private static string Inside(string path) => Path.Combine(FullPath, ContentFolder.Clean(path.TrimEnd('/', '\\')) ??
        throw new ArgumentException($"\"{path}\" is no path inside the data folder.", nameof(path)));
}

/// <summary>Where a world keeps its data: in the folder from its settings, or in a temporary one that is deleted with the world.</summary>
internal sealed class DataPlace(string? folder) : IDisposable
{
    private string? temporary;

    public string Root => folder ?? (temporary ??= Directory.CreateTempSubdirectory("halden-").FullName);

    /// <summary>
    /// Whether the data folder doesn't exist yet, so that there is nothing to read. A temporary
    /// folder is created only when it is first used.
    /// </summary>
    public bool IsFresh => folder == null && temporary == null;

    public bool IsFailing { get; set; }

    /// <summary>
    /// Locks the folder until the result is disposed. Throws if the folder can't be written, or if
    /// another game keeps the lock for several seconds.
    /// </summary>
    public IDisposable TakeTurn()
    {
        const int mostTries = 1000;
        Directory.CreateDirectory(Root);
        var file = Path.Combine(Root, ".lock");
        for (var tries = 1; ; tries++)
            try
            {
                return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException error) when (tries < mostTries && IsTaken(error))
            {
                Thread.Sleep(5);
            }
    }

    /// <summary>
    /// Returns whether a file couldn't be opened because another program holds it. The codes are those of Windows, Linux and macOS.
    /// </summary>
    private static bool IsTaken(IOException error) => error.HResult is unchecked((int)0x80070020) or 11 or 35;

    public void Dispose()
    {
        if (temporary != null)
            Directory.Delete(temporary, recursive: true);
        temporary = null;
    }
}
