using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using Halden;
using Xunit;

namespace Window.Tests;

/// <summary>Builds the folder that players receive, and starts the game there, far away from the sources. This takes minutes.</summary>
public sealed class FolderTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("given-away").FullName;

    private static string Root => Path.GetDirectoryName(ContentFolder.Find())!;
    private static string System => "linux-" + RuntimeInformation.ProcessArchitecture.ToString().ToLowerInvariant();

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact(Explicit = true)]
    public void TheLinuxFolderNeedsNothingFromThisMachineButAScreen()
    {
        Make(System);
        Play(new(Path.Combine(folder, "One Stroke")));
    }

    [Fact(Explicit = true)]
    public void TheWindowsFolderCanBePlayed()
    {
        var path = Environment.GetEnvironmentVariable("PATH")!;
        Assert.SkipUnless(path.Split(':').Any(place => File.Exists(Path.Combine(place, "wine"))), "Wine isn't installed.");
        Make("win-x64");
        (string, string)[] wine = [("PATH", path), ("WINEPREFIX", Path.Combine(folder, "wine")), ("WINEDEBUG", "-all")];
        try
        {
            // Without these settings, Wine would ask to install .NET and a browser.
            Run("wineboot", "-i", [.. wine, ("WINEDLLOVERRIDES", "mscoree,mshtml=")]);
            // "wineboot" has started programs that have no access to the screen. While they are still running, the game wouldn't get
            // access either. So the test waits until they have ended.
            Run("wineserver", "-w", wine);
            // Wine can't handle memory that is switched between writable and executable, so .NET must not do that.
            Play(new("wine", [Path.Combine(folder, "One Stroke.exe")]), [.. wine, ("WINEDLLOVERRIDES", "winedbg.exe=d"), ("DOTNET_EnableWriteXorExecute", "0")]);
        }
        finally
        {
            Run("wineserver", "-k", wine);
        }
    }

    [Theory(Explicit = true)]
    [InlineData(false)]
    [InlineData(true)]
    public void AMakersGameFindsItsPeople(bool isSingleFile)
    {
        Publish("examples/village.cs", System, $"-p:PublishSingleFile={isSingleFile}");
        if (!isSingleFile)
            Assert.Equal(["libraries", "licences", "village"], Entries);
        // The first has the licences of packages that contain none, such as Raylib. The other package becomes part of a single file.
        Assert.All(["README.txt", "NVorbis/LICENSE"], licence => Assert.True(File.Exists(Path.Combine(folder, "licences", licence)), licence));
        Directory.CreateSymbolicLink(Path.Combine(folder, "content"), ContentFolder.Find());
        using var game = new PlayedGame(1280, 720, With(new(Path.Combine(folder, "village"))), "The village");
        game.WaitUntil(static screen => screen.IsBright(75, 150), "the title menu");
        game.Type("Return");
        game.WaitUntil(static screen => screen.IsBright(994, 78), "the friends' health");
        game.Close();
    }

    private void Run(string program, string option, params (string, string)[] environment)
    {
        using var process = Process.Start(With(new(program, [option]), environment))!;
        process.WaitForExit();
    }

    /// <summary>Replaces the program's environment with these variables and the few that every test needs.</summary>
    private ProcessStartInfo With(ProcessStartInfo start, params (string Name, string Value)[] environment)
    {
        start.Environment.Clear();
        foreach (var (name, value) in environment)
            start.Environment[name] = value;
        (start.Environment["HOME"], start.Environment["LP_NUM_THREADS"]) = (folder, "2");
        return start;
    }

    private void Make(string system)
    {
        // The folder already contains an older version of the game, with its libraries beside the program and a scene that no longer exists.
        // The build must delete these files.
        var renamed = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "content/Scenes")).FullName, "Village.scene");
        var project = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "content/Project")).FullName, "TarvProject.asset");
        foreach (var file in new[] { renamed, project, Path.Combine(folder, "Halden.dll") })
            File.WriteAllText(file, "");
        Publish("src/Game", system);
        Assert.Equal([system == "win-x64" ? "One Stroke.exe" : "One Stroke", "content", "libraries", "licences"], Entries);
        Assert.False(File.Exists(renamed));
        Assert.Empty(Directory.EnumerateFiles(Path.Combine(folder, "libraries"), "*.pdb"));
        Assert.NotEmpty(Directory.EnumerateFiles(Path.Combine(folder, "licences/SkiaSharp")));
        Assert.Empty(Directory.EnumerateFiles(Path.Combine(folder, "content/Models"), "*.json"));
    }

    /// <summary>The names of the files and folders that players see, sorted.</summary>
    private string[] Entries => [.. Directory.EnumerateFileSystemEntries(folder).Select(static path => Path.GetFileName(path)).Order(StringComparer.Ordinal)];

    private void Publish(string program, string system, params string[] options)
    {
        var publish = new ProcessStartInfo("dotnet",
            ["publish", Path.Combine(Root, program), "-r", system, "--self-contained", "-o", folder, "-v:quiet", "-nologo", .. options]);
        // People who choose the folder of the packages themselves usually write it without a slash at its end.
        publish.Environment["NUGET_PACKAGES"] = (Environment.GetEnvironmentVariable("NUGET_PACKAGES")
            ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".nuget/packages")).TrimEnd('/');
        using var build = Process.Start(publish)!;
        build.WaitForExit();
        Assert.Equal(0, build.ExitCode);
    }

    /// <summary>Starts the game and its first duel, with clicks so short that they can fall between two frames.</summary>
    private void Play(ProcessStartInfo start, params (string, string)[] environment)
    {
        using var game = new PlayedGame(1600, 900, With(start, environment));
        game.OpenDuels();
        game.ClickChosen();
        game.WaitForLog("Scene \"level1\" has begun");
        game.Close();
    }
}
