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
        using var world = World.Create(new WorldSettings { Editor = true, ContentFolder = Path.GetFullPath(folder) });
        world.Log.Written += line => Console.Error.WriteLine(line);
        Project.Write();
        return world.Log.Lines.Any(line => line.Level == LogLevel.Error) ? 1 : 0;
    }
}
