using System;
using System.Globalization;

/// <summary>The options that a player or a test has given on the command line.</summary>
/// <param name="Scene">The scene in which the game starts; null for the title screen.</param>
/// <param name="Frames">The number of frames after which the game closes; 0 for no limit.</param>
/// <param name="Shot">The file in which to save the last frame as an image; null to save none.</param>
public sealed record StartOptions(string? Scene, int Frames, string? Shot)
{
    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;

    /// <summary>Whether the command line sets the window's size.</summary>
    public bool HasSize { get; init; }

    public const string Help = """
        play                    starts the game
          --scene NAME          starts in that scene, without your saved journey
          --size WIDTHxHEIGHT   opens a window of that size, in pixels
          --frames N            closes the game after N frames
          --shot FILE.png       saves the last frame as an image
        """;

    /// <summary>Reads the options. If they are wrong, prints the possible ones and returns false.</summary>
    public static bool TryRead(string[] arguments, out StartOptions options)
    {
        options = new(null, 0, null);
        for (var i = 0; i < arguments.Length; i++)
        {
            var value = i + 1 < arguments.Length ? arguments[i + 1] : null;
            switch (arguments[i])
            {
                case "--scene" when value != null:
                    options = options with { Scene = value };
                    break;
                case "--size" when value?.Split('x') is [var across, var down] && TryReadCount(across, out var width) && TryReadCount(down, out var height):
                    options = options with { Width = width, Height = height, HasSize = true };
                    break;
                case "--frames" when TryReadCount(value, out var frames):
                    options = options with { Frames = frames };
                    break;
                case "--shot" when value != null:
                    options = options with { Shot = value };
                    break;
                default:
                    Console.Error.WriteLine(Help);
                    return false;
            }
            i++;
        }
        return true;
    }

    private static bool TryReadCount(string? text, out int count) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out count) && count > 0;
}
