using System;

namespace Halden;

public sealed partial class World
{
    internal DataPlace Data { get; private set; } = null!;
    internal PreferenceStore Preferences { get; private set; } = null!;

    /// <summary>Frames per second that the window should aim at; 0 for the window's default. Set by <see cref="Display"/>.</summary>
    public int TargetFrameRate { get; internal set; }
    public int QualityLevel { get; internal set; } = 3;

    /// <summary>Whether the game has asked to end. The program that runs the frames then has to stop and close the world.</summary>
    public bool HasQuit { get; private set; }

    /// <summary>Real seconds that the latest frame spent loading scenes.</summary>
    public float LoadingTime => (float)Scenes.LoadingTime;

    /// <summary>Raised before the world closes, so that listeners can save what they need to keep.</summary>
    public event Action? Closing;

    /// <summary>Raised when the game wants to open a web page. The window then opens the page. Without a window, nothing happens.</summary>
    public event Action<Uri>? PageAsked;

    /// <summary>
    /// Raised when the game wants a picture of the next frame. The arguments are the image file to write, and a method that the
    /// window calls afterwards, with true if the picture was saved.
    /// </summary>
    public event Action<string, Action<bool>>? PictureAsked;

    /// <summary>Raises <see cref="Closing"/>. The program that runs the frames calls this before it closes the world.</summary>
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
