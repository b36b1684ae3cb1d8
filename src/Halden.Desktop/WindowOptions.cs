namespace Halden.Desktop;

/// <summary>How the window opens, and when it closes automatically.</summary>
public sealed record WindowOptions
{
    public string Title { get; init; } = "Halden";
    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;

    /// <summary>
    /// Whether <see cref="Width"/> and <see cref="Height"/> are the window's exact size in pixels. Otherwise the window is larger on
    /// high-resolution screens. Not needed if <see cref="Frames"/> is set, since the size is then always exact.
    /// </summary>
    public bool KeepsSize { get; init; }

    /// <summary>The PNG file with the window's icon; null for none.</summary>
    public string? Icon { get; init; }

    /// <summary>Whether the game looks printed on paper, with uneven ink and visible fibres. Otherwise its colours are drawn as they are.</summary>
    public bool HasPaper { get; init; } = true;

    /// <summary>
    /// The number of frames, each a sixtieth of a second long, after which the window closes; 0 to stay open and run in real time.
    /// </summary>
    public int Frames { get; init; }

    /// <summary>The file for a screenshot of the last frame before the window closes; null for none.</summary>
    public string? Shot { get; init; }

    /// <summary>Whether to assume a graphics card (true) or software rendering (false); null to detect it.</summary>
    internal bool? HasCard { get; init; }

    /// <summary>
    /// Whether to begin with four samples for each pixel even if <see cref="Frames"/> is set. Otherwise only a window in real time does so.
    /// </summary>
    internal bool IsFine { get; init; }
}
