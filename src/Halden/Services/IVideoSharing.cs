using System;
using System.Globalization;

namespace Halden;

/// <summary>Records the game and shares the recording.</summary>
public interface IVideoSharing
{
    void Record();

    void Stop();

    /// <summary>Shows the latest recording.</summary>
    void View();

    void Share();

    /// <summary>Raised when other people can watch a recording. The argument is the recording's name.</summary>
    event Action<string>? Uploaded;
}

/// <summary>Records no videos. Sharing saves a screenshot in the data folder instead.</summary>
internal sealed class LocalPictures : IVideoSharing
{
    private string? latest;

    public event Action<string>? Uploaded;

    public void Record() { }

    public void Stop() => latest = null;

    public void View() => EngineLog.Message(latest == null ? "There is no picture yet." : $"The picture is in {DataFolder.FullPath}/{latest}.");

    public void Share()
    {
        var name = string.Create(CultureInfo.InvariantCulture, $"pictures/{Clock.Local:yyyy-MM-dd HH.mm.ss}.png");
        DataFolder.CreateFolder("pictures");
        World.Current.TakePicture(System.IO.Path.Combine(DataFolder.FullPath, name), isSaved =>
        {
            if (!isSaved)
                return;
            latest = name;
            Uploaded.Tell(name);
        });
    }
}
