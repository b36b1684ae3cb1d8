using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using Halden;
using TarvFramework;

namespace Content;

/// <summary>
/// Writes the game's project data into the content folder, unless they have faults. The build runs it; nothing it writes is
/// edited by hand. Beside its own notes it leaves what may be a slip, which every build tells until it is mended, and what
/// nobody has translated yet.
/// </summary>
public static class Program
{
    public static int Main(string[] arguments)
    {
        if (arguments is not [var folder, var notes])
        {
            Console.Error.WriteLine("Usage: Content FOLDER NOTES");
            return 2;
        }
        KeyFile.DrawMissing(folder);
        var begun = DateTime.UtcNow.AddSeconds(-1);
        using var world = World.Create(new WorldSettings { Editor = true, ContentFolder = Path.GetFullPath(folder) });
        // A missing asset is a warning while one plays. Here it is a slip that players would see.
        world.Log.Written += line => Tell(line.Level == LogLevel.Message ? null : "error", line.Text);
        if (Make() is not { } project || HasFaults(notes) || world.Log.Lines.Any(line => line.Level != LogLevel.Message))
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
            // Sought from where it happened outwards: the first line that is the project's own, and no helper's.
            var line = new StackTrace(slip.GetBaseException(), fNeedFileInfo: true).GetFrames()
                .FirstOrDefault(frame => frame.GetMethod() is { } method && method.Module.Assembly == typeof(Program).Assembly && !method.IsDefined(typeof(StackTraceHiddenAttribute), false));
            Tell("error", $"{slip.Message} ({Path.GetFileName(line?.GetFileName())}, line {line?.GetFileLineNumber()})");
            return null;
        }
    }

    private static bool HasFaults(string notes)
    {
        var faults = DataCheck.Run(Events.All.Select(DataPart.Of));
        foreach (var fault in faults)
            if (!fault.IsDoubt)
                Tell("error", fault.ToString());
        File.WriteAllLines(Path.Combine(notes, "doubts"),
            [.. faults.Where(static fault => fault.IsDoubt).Select(static fault => OnOneLine(fault.ToString())), .. Languages.Others.SelectMany(other => Untranslated(other, notes))]);
        return faults.Exists(static fault => !fault.IsDoubt);
    }

    /// <summary>Lists them as lines of the language's file, which only wait for their words.</summary>
    private static IEnumerable<string> Untranslated(Translation language, string notes)
    {
        var list = Path.Combine(notes, $"words-{language.Code}.txt");
        File.WriteAllLines(list, language.Missing.Select(static english => $"{english.Replace("\n", "\\n")} ="));
        if (language.Missing.Count > 0)
            yield return $"{language.Missing.Count} texts of \"{language.Code}\" are still English: {list} lists them";
    }

    /// <param name="kind">Makes it the build's own error; none for what is only worth a line.</param>
    private static void Tell(string? kind, string text) => Console.Error.WriteLine(kind == null ? text : $"Content : {kind} : {OnOneLine(text)}");

    /// <summary>The build reads line by line, and what people say may have two.</summary>
    private static string OnOneLine(string text) => text.ReplaceLineEndings(" ");
}
