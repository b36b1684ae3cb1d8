namespace Halden.Desktop;

/// <summary>How the window opens and when it closes by itself.</summary>
public sealed record WindowOptions
{
    public string Title { get; init; } = "Halden";
    public int Width { get; init; } = 1280;
    public int Height { get; init; } = 720;

    /// <summary>Exactly so many pixels; otherwise it opens larger where the screen is sharp.</summary>
    public bool KeepsSize { get; init; }

    /// <summary>A PNG file with the window's sign.</summary>
    public string? Icon { get; init; }

    /// <summary>Closes after so many frames of a sixtieth of a second each; 0 stays open.</summary>
    public int Frames { get; init; }

    /// <summary>Where the last picture is saved.</summary>
    public string? Shot { get; init; }

    /// <summary>Draws as for a graphics card, or as for a processor that stands in for one; by itself it looks which is there.</summary>
    internal bool? HasCard { get; init; }
}
