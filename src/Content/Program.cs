using System;
using System.IO;
using System.Linq;
using Halden;

namespace Content;

/// <summary>Writes the game's project data into the content folder. The build runs it; nothing it writes is edited by hand.</summary>
public static class Program
{
    public static int Main(string[] arguments)
    {
        if (arguments is not [var folder])
        {
            Console.Error.WriteLine("Usage: Content FOLDER");
            return 2;
        }
        KeyFile.DrawMissing(folder);
        var begun = DateTime.UtcNow.AddSeconds(-1);
        using var world = World.Create(new WorldSettings { Editor = true, ContentFolder = Path.GetFullPath(folder) });
        world.Log.Written += line => Console.Error.WriteLine(line);
        Project.Write();
        if (world.Log.Lines.Any(line => line.Level == LogLevel.Error))
            return 1;
        // Events that were renamed or taken out would still be found.
        foreach (var file in Directory.EnumerateFiles(Path.Combine(folder, "Project"), "*", SearchOption.AllDirectories))
            if (File.GetLastWriteTimeUtc(file) < begun)
                File.Delete(file);
        return 0;
    }
}
