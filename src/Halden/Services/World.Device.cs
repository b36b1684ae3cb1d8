using System;

namespace Halden;

public sealed partial class World
{
    internal DataPlace Data { get; private set; } = null!;
    internal PreferenceStore Preferences { get; private set; } = null!;

    /// <summary>What <see cref="Display"/> asks of the window.</summary>
    public int TargetFrameRate { get; internal set; }
    public int QualityLevel { get; internal set; } = 3;

    /// <summary>The game wants to end: whoever runs the frames stops and closes the world.</summary>
    public bool HasQuit { get; private set; }

    /// <summary>Real seconds that the latest frame spent loading scenes.</summary>
    public float LoadingTime => (float)Scenes.LoadingTime;

    /// <summary>This frame was the last one: whoever has something to keep does it now.</summary>
    public event Action? Closing;

    /// <summary>A web page is to be shown; without a window nobody does.</summary>
    public event Action<Uri>? PageAsked;

    /// <summary>The next drawn picture is to be saved in a file; the window answers whether it is. Without a window nobody does.</summary>
    public event Action<string, Action<bool>>? PictureAsked;

    /// <summary>For whoever runs the frames, before he closes the world.</summary>
    public void TellClosing() => Closing.Tell();

    internal void Quit() => HasQuit = true;

    internal void OpenPage(Uri page) => PageAsked.Tell(page);

    internal void TakePicture(string file, Action<bool> answer)
    {
        if (PictureAsked == null)
            EngineLog.Warning("There is no window to take a picture of.");
        else
            PictureAsked(file, answer);
    }
}
