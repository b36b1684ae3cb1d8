using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using Halden;
using TarvFramework;

namespace Content;

/// <summary>
/// Writes the game's project data into the content folder, unless the data has errors. The build
/// runs this program, so don't edit its output.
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
        var begun = DateTime.UtcNow.AddSeconds(-1);
        using var world = World.Create(new WorldSettings { Editor = true, ContentFolder = Path.GetFullPath(folder) });
        // A missing asset is only a warning while the game runs. Here it is an error, because players would notice it.
        world.Log.Written += line => Tell(line.Level == LogLevel.Message ? null : "error", line.Text);
        if (Make() is not { } project || HasFaults(notes) || world.Log.Lines.Any(line => line.Level != LogLevel.Message))
            return 1;
        // Writes this file last, and only if there are no errors: the build takes it as the sign that everything is up to date.
        Assets.Store(project, "Project/TarvProject.asset");
        // Deletes the files of events that were renamed or removed: the game would still find them.
        foreach (var file in Directory.EnumerateFiles(Path.Combine(folder, "Project"), "*", SearchOption.AllDirectories))
            if (File.GetLastWriteTimeUtc(file) < begun)
                File.Delete(file);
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
            // Reports the line of this program that has caused the error. Lines in helper methods don't count.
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

    /// <summary>
    /// Writes a file with the texts that still need a translation, in the format of the language's own file.
    /// Returns a message if there are any such texts.
    /// </summary>
    private static IEnumerable<string> Untranslated(Translation language, string notes)
    {
        var list = Path.Combine(notes, $"words-{language.Code}.txt");
        File.WriteAllLines(list, language.Missing.Select(static english => $"{english.Replace("\n", "\\n")} ="));
        if (language.Missing.Count > 0)
            yield return $"{language.Missing.Count} texts of \"{language.Code}\" are still English: {list} lists them";
    }

    /// <param name="kind">"error" makes the text an error of the build; null just prints it.</param>
    private static void Tell(string? kind, string text) => Console.Error.WriteLine(kind == null ? text : $"Content : {kind} : {OnOneLine(text)}");

    /// <summary>Removes line breaks, which the game's texts can contain: the build expects each message on one line.</summary>
    private static string OnOneLine(string text) => text.ReplaceLineEndings(" ");
}
