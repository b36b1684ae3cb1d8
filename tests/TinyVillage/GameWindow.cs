using System;

namespace Halden.Desktop;

/// <summary>Replaces the game's window: lets a test play the game instead of a player.</summary>
public static class GameWindow
{
    /// <summary>Plays the game in the given world. The program then ends, as it does when a player closes the window.</summary>
    [ThreadStatic] public static Action<World>? Player;

    public static bool Run(World world, WindowOptions options)
    {
        Player!(world);
        return true;
    }

    /// <summary>Starts the program from its beginning.</summary>
    public static void Start(Action<World> player)
    {
        Player = player;
        typeof(GameWindow).Assembly.EntryPoint!.Invoke(null, [Array.Empty<string>()]);
    }
}

public sealed record WindowOptions
{
    public string Title { get; init; } = "";
}
