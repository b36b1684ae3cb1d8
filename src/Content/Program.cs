using System;
using System.IO;
using System.Linq;
using Halden;
using TarvFramework;

namespace Content;

/// <summary>
/// Writes the game's project data into the content folder, unless they have faults. The build runs it; nothing it writes is
/// edited by hand.
/// </summary>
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
        var project = Project.Make();
        if (HasFaults() || world.Log.Lines.Any(line => line.Level == LogLevel.Error))
            return 1;
        // Last, and only without faults: by this file the build knows that nothing is left to do.
        Assets.Store(project, "Project/TarvProject.asset");
        // Events that were renamed or taken out would still be found.
        foreach (var file in Directory.EnumerateFiles(Path.Combine(folder, "Project"), "*", SearchOption.AllDirectories))
            if (File.GetLastWriteTimeUtc(file) < begun)
                File.Delete(file);
        return 0;
    }

    /// <summary>Tells them in the form in which a build takes them for its own.</summary>
    private static bool HasFaults()
    {
        var faults = DataCheck.Run(Events.All.Select(DataPart.Of));
        foreach (var fault in faults)
            Console.Error.WriteLine($"Content : {(fault.IsDoubt ? "warning" : "error")} : {fault}");
        return faults.Exists(static fault => !fault.IsDoubt);
    }
}
