namespace Halden.Desktop;

/// <summary>How the window opens, and when it closes by itself.</summary>
public sealed record WindowOptions
{
    public string Title { get; init; } = "Halden";
    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;

    /// <summary>Whether the window has exactly this size in pixels. Otherwise it is enlarged on high-resolution screens.</summary>
    public bool KeepsSize { get; init; }

    /// <summary>The PNG file with the window's icon.</summary>
    public string? Icon { get; init; }

    /// <summary>The number of frames after which the window closes, each of a sixtieth of a second of game time; 0 to stay open.</summary>
    public int Frames { get; init; }

    /// <summary>The file for a screenshot of the last frame; null for none.</summary>
    public string? Shot { get; init; }

    /// <summary>
    /// Whether to draw as for a graphics card. False to draw as for software rendering, null to find out which is in use.
    /// </summary>
    internal bool? HasCard { get; init; }
}
