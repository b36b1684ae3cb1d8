using System;
using System.IO;
using Halden;
using Halden.Desktop;

/// <summary>Starts the game: reads the options, finds the game's folders and opens the window.</summary>
public static class Program
{
    private const string Title = "One Stroke";

    private static string Version => typeof(Program).Assembly.GetName().Version!.ToString(fieldCount: 3);

    public static int Main(string[] arguments)
    {
        if (arguments is ["--help"])
        {
            Console.WriteLine($"{Title} {Version}\n\n{StartOptions.Help}");
            return 0;
        }
        if (!StartOptions.TryRead(arguments, out var options))
            return 2;
        // A game that starts in a certain scene leaves the player's journey, settings and log alone. It forgets its own when it closes.
        var data = options.Frames > 0 || options.Scene != null ? null : DataFolder.Find("Halden");
        var log = data == null ? null : new LogFile(data);
        AppDomain.CurrentDomain.UnhandledException += (_, end) => log?.Write(end.ExceptionObject);
        string content;
        try
        {
            content = ContentFolder.Find();
        }
        catch (DirectoryNotFoundException error)
        {
            Console.Error.WriteLine(error.Message);
            log?.Write(error.Message);
            return 2;
        }
        using var world = World.Create(new WorldSettings
        {
            Width = options.Width,
            Height = options.Height,
            // Screenshots and measurements run for a fixed number of frames. They should be repeatable, so they always use the same seed.
            Seed = options.Frames > 0 ? 1 : Random.Shared.Next(),
            ContentFolder = content,
            DataFolder = data,
        });
        world.Log.Written += line => log?.Write(line);
        // In a terminal, players see only warnings and errors. A file or another program receives every line.
        world.Log.Written += line =>
        {
            if (line.Level != LogLevel.Message || Console.IsErrorRedirected)
                Console.Error.WriteLine(line);
        };
        EngineLog.Message($"{Title} {Version}");
        var scene = options.Scene ?? "0 Main Menu";
        if (!Scenes.Exists(scene))
        {
            EngineLog.Error($"There is no scene \"{scene}\" in the game's folder \"content\".");
            return 2;
        }
        Scenes.Load(scene);
        // The title screen begins to load the fighters' animations itself. Any other first scene needs
        // them immediately, so their loading begins here.
        if (options.Scene != null)
            Assets.Prepare("Models/motion.glb");
        var window = new WindowOptions
        {
            Title = Title, Icon = Path.Combine(content, "Pictures/emblem.png"),
            Width = options.Width, Height = options.Height, KeepsSize = options.HasSize, Frames = options.Frames, Shot = options.Shot,
        };
        return GameWindow.Run(world, window) ? 0 : 1;
    }
}
