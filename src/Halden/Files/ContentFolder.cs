using System;
using System.Collections.Generic;
using System.IO;

namespace Halden;

/// <summary>The folder of all scenes and assets. Files are named by their path inside it, with "/" on every system.</summary>
public static class ContentFolder
{
    private static readonly EnumerationOptions exactly = new() { MatchCasing = MatchCasing.CaseSensitive };

    /// <summary>
    /// Returns the folder "content" beside the program or, during development, the nearest one further up. Pass it to the world:
    /// <c>World.Create(new WorldSettings { ContentFolder = ContentFolder.Find() })</c>.
    /// </summary>
    public static string Find()
    {
        // "dotnet run hunt.cs" builds the program in a distant folder, but says where the file is.
        var beginning = AppContext.GetData("EntryPointFileDirectoryPath") as string ?? AppContext.BaseDirectory;
        for (var folder = beginning; folder != null; folder = Path.GetDirectoryName(folder))
            // On Windows and macOS, Directory.Exists would also find the folder "Content" of the sources.
            if (Directory.GetDirectories(folder, "content", exactly) is [var found])
                return found;
        throw new DirectoryNotFoundException($"There is no folder \"content\" in {beginning} or further up. Copy it there, since it contains the game's scenes, models and sounds.");
    }

    /// <summary>
    /// Converts a path with either kind of slash into one with "/". Returns null if the path is invalid or leads out of the folder.
    /// </summary>
    internal static string? Clean(string path)
    {
        var parts = path.Replace('\\', '/').Split('/');
        return Array.Exists(parts, part => part is "" or "." or ".." || part.AsSpan().ContainsAny(":\0")) ? null : string.Join('/', parts);
    }
}

/// <summary>Reads the files of a world's content folder.</summary>
/// <param name="root">The folder; null for a world without files.</param>
internal sealed class ContentPlace(string? root)
{
    public bool Has(string path) => root != null && File.Exists(Path.Combine(root, path));

    public byte[] Read(string path) => File.ReadAllBytes(FullPath(path));

    public string ReadText(string path) => File.ReadAllText(FullPath(path));

    /// <summary>
    /// Returns the paths of all files with this ending in the folder <paramref name="below"/> and its subfolders, sorted. The paths are
    /// relative to the content folder.
    /// </summary>
    public List<string> List(string ending, string below = "")
    {
        var found = new List<string>();
        if (root == null || !Directory.Exists(Path.Combine(root, below)))
            return found;
        foreach (var file in Directory.EnumerateFiles(Path.Combine(root, below), "*" + ending, SearchOption.AllDirectories))
            found.Add(Path.GetRelativePath(root, file).Replace('\\', '/'));
        // Sorts the files, since each operating system lists them in its own order.
        found.Sort(StringComparer.Ordinal);
        return found;
    }

    public string FullPath(string path) =>
        Path.Combine(root ?? throw new InvalidOperationException("This world has no content folder. Name one in its settings."), path);
}
