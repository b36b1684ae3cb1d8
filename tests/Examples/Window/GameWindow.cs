using System;
using System.IO;
using System.Reflection;

namespace Halden.Desktop;

/// <summary>Replaces the window of the examples: lets a test play them instead of a player.</summary>
public static class GameWindow
{
    [ThreadStatic] private static Action<World>? player;

    /// <summary>
    /// The folder in which the examples seem to be. It refers to the real content, but has its own saved games, so that tests don't replace
    /// those of somebody who plays the examples.
    /// </summary>
    public static string Folder { get; } = Prepare();

    private static string Prepare()
    {
        var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "Played")).FullName;
        var link = Path.Combine(folder, "content");
        if (!Directory.Exists(link))
            Directory.CreateSymbolicLink(link, Path.GetRelativePath(folder, ContentFolder.Find()));
        AppContext.SetData("EntryPointFileDirectoryPath", folder);
        // On Linux, where the tests run, this is where programs keep their users' files.
        Environment.SetEnvironmentVariable("XDG_DATA_HOME", folder);
        return folder;
    }

    /// <summary>
    /// Starts an example from its beginning. When it opens its window, <paramref name="play"/> receives its world and plays the game. The
    /// program then ends, as it does when a player closes the window.
    /// </summary>
    /// <param name="example">The name of the example's test project, for example "Village".</param>
    public static void Start(string example, Action<World> play)
    {
        player = play;
        _ = Folder;
        Assembly.Load(example).EntryPoint!.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [Array.Empty<string>()], null);
    }

    /// <summary>Called by the example instead of the method that opens the real window.</summary>
    public static bool Run(World world, WindowOptions options)
    {
        player!(world);
        return true;
    }
}
