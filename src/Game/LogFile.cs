using System;
using System.IO;
using System.Text;

/// <summary>
/// The log of the game's latest start, in a file beside the saved games. On Windows, players have no console that shows what went wrong.
/// </summary>
public sealed class LogFile
{
    private readonly FileStream? file;

    /// <summary>Begins the file again. If that fails, the game goes on without it.</summary>
    public LogFile(string folder)
    {
        // A second window of the game must not open the file, or both would overwrite each other's lines. Linux and macOS refuse it only if the
        // file isn't shared at all, and let editors read the file all the same. Windows wouldn't let them.
        var share = OperatingSystem.IsWindows() ? FileShare.Read : FileShare.None;
        try
        {
            Directory.CreateDirectory(folder);
            // Without a buffer, each line is on the disk before the game can crash, and closing the file can't fail on a full disk.
            file = new FileStream(Path.Combine(folder, "log.txt"), FileMode.Create, FileAccess.Write, share, bufferSize: 0);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The folder can't be written, or another window has the file. The game warns the player itself if it can't save anything.
        }
    }

    /// <summary>Adds a line, or an exception. Does nothing if the disk is full.</summary>
    public void Write(object line)
    {
        try
        {
            file?.Write(Encoding.UTF8.GetBytes(line + Environment.NewLine));
        }
        catch (IOException)
        {
            // This can't be logged, and must not end the game.
        }
    }
}
