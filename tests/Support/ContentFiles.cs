using System;
using System.IO;
using System.Text;
using Halden;

namespace Support;

/// <summary>A temporary content folder, which is deleted at the end of the test.</summary>
public sealed class ContentFiles : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("content").FullName;

    public ContentFiles With(string path, string text) => With(path, Encoding.UTF8.GetBytes(text));

    public ContentFiles With(string path, byte[] bytes)
    {
        var file = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
        return this;
    }

    public string Read(string path) => File.ReadAllText(Path.Combine(folder, path));

    /// <param name="dataFolder">The folder for the player's data; null for a temporary folder that is deleted with the world.</param>
    public World Open(bool editor = false, string? dataFolder = null) =>
        World.Create(new WorldSettings { ContentFolder = folder, Editor = editor, DataFolder = dataFolder });

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
