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

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact(Explicit = true)]
    public void TheLinuxFolderNeedsNothingFromThisMachineButAScreen()
    {
        Make("linux-" + RuntimeInformation.ProcessArchitecture.ToString().ToLowerInvariant());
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
        var root = Path.GetDirectoryName(ContentFolder.Find())!;
        // The folder already contains an older version of the game, with a scene that no longer exists.
        // The build must delete the file of that scene.
        var renamed = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "content/Scenes")).FullName, "Village.scene");
        var project = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "content/Project")).FullName, "TarvProject.asset");
        foreach (var file in new[] { renamed, project })
            File.WriteAllText(file, "");
        var publish = new ProcessStartInfo("dotnet", ["publish", Path.Combine(root, "src/Game"), "-r", system, "--self-contained", "-o", folder, "-v:quiet", "-nologo"]);
        // People who choose the folder of the packages themselves usually write it without a slash at its end.
        publish.Environment["NUGET_PACKAGES"] = (Environment.GetEnvironmentVariable("NUGET_PACKAGES")
            ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".nuget/packages")).TrimEnd('/');
        using var build = Process.Start(publish)!;
        build.WaitForExit();
        Assert.Equal(0, build.ExitCode);
        Assert.False(File.Exists(renamed));
        Assert.Empty(Directory.EnumerateFiles(folder, "*.pdb"));
        Assert.NotEmpty(Directory.EnumerateFiles(Path.Combine(folder, "licences/SkiaSharp")));
        Assert.Empty(Directory.EnumerateFiles(Path.Combine(folder, "content/Models"), "*.json"));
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
