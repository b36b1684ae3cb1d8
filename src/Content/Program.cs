using System;
using System.Diagnostics;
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
        // A missing asset is a warning while one plays. Here it is a slip that players would see.
        world.Log.Written += line => Tell(line.Level == LogLevel.Message ? null : "error", line.Text);
        if (Make() is not { } project || HasFaults() || world.Log.Lines.Any(line => line.Level != LogLevel.Message))
            return 1;
        // Last, and only without faults: by this file the build knows that nothing is left to do.
        const string last = "Project/TarvProject.asset";
        Assets.Store(project, last);
        // Events that were renamed or taken out would still be found.
        foreach (var file in Directory.EnumerateFiles(Path.Combine(folder, "Project"), "*", SearchOption.AllDirectories))
            if (File.GetLastWriteTimeUtc(file) < begun)
                File.Delete(file);
        // Others that are put there later, however old, bear another time.
        var written = DateTime.UtcNow;
        foreach (var file in new[] { last, SecurityKeys.FileName })
            File.SetLastWriteTimeUtc(Path.Combine(folder, file), written);
        return 0;
    }

    private static TarvProjectAsset? Make()
    {
        try
        {
            return Project.Make();
        }
        catch (Exception slip)
        {
            // Sought from where it happened outwards: the first line that is the project's own.
            var line = new StackTrace(slip.GetBaseException(), fNeedFileInfo: true).GetFrames()
                .FirstOrDefault(frame => frame.GetMethod()?.Module.Assembly == typeof(Program).Assembly);
            Tell("error", $"{slip.Message} ({Path.GetFileName(line?.GetFileName())}, line {line?.GetFileLineNumber()})");
            return null;
        }
    }

    private static bool HasFaults()
    {
        var faults = DataCheck.Run(Events.All.Select(DataPart.Of));
        foreach (var fault in faults)
            Tell(fault.IsDoubt ? "warning" : "error", fault.ToString());
        return faults.Exists(static fault => !fault.IsDoubt);
    }

    /// <param name="kind">Makes it the build's own error or warning; none for what is only worth a line.</param>
    private static void Tell(string? kind, string text) => Console.Error.WriteLine(kind == null ? text : $"Content : {kind} : {text}");
}
