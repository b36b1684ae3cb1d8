using System;
using System.Buffers;
using System.Collections.Generic;
using System.IO;
using System.Text;
using System.Threading;

namespace Halden;

/// <summary>The folder for what a player keeps: saved games and preferences. Its files are named by their paths in it.</summary>
public static class DataFolder
{
    public static string FullPath => World.Current.Data.Root;

    /// <summary>Something couldn't be read or written: the player should know that the game keeps nothing.</summary>
    public static bool IsFailing => World.Current.Data.IsFailing;

    public static bool Exists(string file) => File.Exists(Inside(file));

    /// <summary>None when there is no such file.</summary>
    public static string? Read(string file) =>
        // Much faster than the runtime's reader of texts, which also looks for other encodings.
        Exists(file) ? Encoding.UTF8.GetString(File.ReadAllBytes(Inside(file))).TrimStart('\uFEFF') : null;

    /// <summary>When it was written last.</summary>
    public static DateTime TimeOf(string file) => File.GetLastWriteTimeUtc(Inside(file));

    /// <summary>Whole or not at all: whoever is killed meanwhile leaves the old file. Missing folders are made.</summary>
    public static void Write(string file, string text)
    {
        // A saved game is long: without the pool each one would cost a collection of all the memory.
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

    /// <summary>Nothing happens when there is no such file.</summary>
    public static void Delete(string file)
    {
        if (Exists(file))
            File.Delete(Inside(file));
    }

    public static bool FolderExists(string folder) => Directory.Exists(Inside(folder));

    public static void CreateFolder(string folder) => Directory.CreateDirectory(Inside(folder));

    /// <summary>The names of the files and folders in a folder, "" for the data folder itself; nothing when it is missing.</summary>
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

/// <summary>Where a world keeps its data: in the folder of its settings, or in a temporary one that goes with it.</summary>
internal sealed class DataPlace(string? folder) : IDisposable
{
    private string? temporary;

    public string Root => folder ?? (temporary ??= Directory.CreateTempSubdirectory("halden-").FullName);

    /// <summary>Nothing was written yet, so there is nothing to read.</summary>
    public bool IsFresh => folder == null && temporary == null;

    public bool IsFailing { get; set; }

    /// <summary>
    /// Two games may run at once: whoever holds this writes alone. The system takes it back from a program that ends, however
    /// it does. Throws where nothing can be written, or when the other one doesn't let go.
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
    /// Somebody else holds the file. Waiting helps against nothing else, as a disk that has become read-only. The codes are those
    /// of Windows, Linux and macOS.
    /// </summary>
    private static bool IsTaken(IOException error) => error.HResult is unchecked((int)0x80070020) or 11 or 35;

    public void Dispose()
    {
        if (temporary != null)
            Directory.Delete(temporary, recursive: true);
        temporary = null;
    }
}
