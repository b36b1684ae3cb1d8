using System;
using System.Collections.Generic;
using System.IO;
using System.Runtime.CompilerServices;

namespace Halden;

public enum LogLevel { Message, Warning, Error }

public readonly record struct LogLine(LogLevel Level, string Text)
{
    public override string ToString() => Level == LogLevel.Message ? Text : $"{Level}: {Text}";
}

/// <summary>
/// The log of the current world. Tests read <see cref="Lines"/>, and <see cref="WorldLog.Written"/> reports each new line. If nothing
/// listens to that event, errors go to the program's error output.
/// </summary>
public static class EngineLog
{
    public static IReadOnlyList<LogLine> Lines => World.Current.Log.Lines;

    public static void Message(string text) => Write(LogLevel.Message, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    /// <summary>Logs a warning, unless the same text has already been logged in this world. For something that happens again and again.</summary>
    public static void WarningOnce(string text)
    {
        if (!World.Exists || World.Current.Log.IsNewWarning(text))
            Warning(text);
    }

    /// <summary>
    /// Logs an error. If the same error comes back again and again, for example every frame, the repetitions aren't logged.
    /// </summary>
    public static void Error(string text)
    {
        if (!World.Exists || !World.Current.Log.IsGoingOn(text, World.Current.Frame))
            Write(LogLevel.Error, text);
    }

    /// <summary>Logs an exception that ended a callback, with the object where it happened.</summary>
    public static void Error(Exception error, EngineObject? where = null) =>
        Error(where is EngineObject thing ? $"{thing}: {error}" : error.ToString());

    private static void Write(LogLevel level, string text)
    {
        if (World.Exists)
            World.Current.Log.Write(new LogLine(level, text));
        else
            Console.Error.WriteLine(new LogLine(level, text));
    }
}

/// <summary>
/// The latest lines that a world has logged, a few thousand at most. Other threads, such as the window's,
/// write here too, so writing is synchronised.
/// </summary>
public sealed class WorldLog
{
    private const int MaxLines = 5000;
    private const int FramesOfRest = 60;
    private readonly List<LogLine> lines = [];
    private readonly Dictionary<string, (int Frame, bool GoesOn)> errors = [];
    private readonly HashSet<string> warnings = [];

    public IReadOnlyList<LogLine> Lines => lines;

    /// <summary>Raised when a line is logged, on the thread that logs it.</summary>
    public event Action<LogLine>? Written;

    /// <summary>Returns whether this is the first call with this text.</summary>
    [MethodImpl(MethodImplOptions.Synchronized)]
    internal bool IsNewWarning(string text) => warnings.Add(text);

    /// <summary>
    /// Returns whether the same error has already occurred in one of the <see cref="FramesOfRest"/> frames
    /// before this one. If so, it isn't logged again.
    /// </summary>
    [MethodImpl(MethodImplOptions.Synchronized)]
    internal bool IsGoingOn(string error, int frame)
    {
        if (errors.TryGetValue(error, out var last) && last.Frame == frame)
            return last.GoesOn;
        if (errors.Count == MaxLines)
            errors.Clear();
        var goesOn = last.Frame > 0 && frame - last.Frame <= FramesOfRest;
        errors[error] = (frame, goesOn);
        return goesOn;
    }

    [MethodImpl(MethodImplOptions.Synchronized)]
    internal void Write(LogLine line)
    {
        if (lines.Count == MaxLines)
            lines.RemoveRange(0, MaxLines / 2);
        lines.Add(line);
        try
        {
            if (Written != null)
                Written(line);
            else if (line.Level == LogLevel.Error)
                Console.Error.WriteLine(line);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The disk that holds the program's output may be full, or the output closed. That must not end the game, and can't be logged.
        }
    }
}
