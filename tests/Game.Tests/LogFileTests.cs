/*
 * Checks how `LogFile` behaves when its file is taken, its disk full or its folder missing, using
 * a temporary folder that `Dispose` deletes.
 */
using System;
using System.IO;
using Xunit;

namespace Game.Tests;

public sealed class LogFileTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("log").FullName;

    private string LogPath => Path.Combine(folder, "log.txt");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void ASecondWindowLeavesTheLogToTheFirst()
    {
        var first = new LogFile(folder);
        first.Write("one");
        new LogFile(folder).Write("another");
        first.Write("two");
        // This length leaves no room for "another".
        Assert.Equal($"one{Environment.NewLine}two{Environment.NewLine}".Length, new FileInfo(LogPath).Length);
    }

    [Fact]
    public void TheGameGoesOnWithAFullDiskOrWithoutAFolder()
    {
        // Writing to this device fails as on a full disk. The next log gets a file as its folder.
        // No exception may escape.
        File.CreateSymbolicLink(LogPath, "/dev/full");
        new LogFile(folder).Write("lost");
        new LogFile(LogPath).Write("lost");
    }
}
