using Halden;
using TarvFramework;

/// <summary>Shares the recorded video, and sets the game variable "hasUploadedReplay" when other people can watch it.</summary>
public class UploadReplayVideo : Script
{
    private IVideoSharing? service;

    protected override void WhenCreated()
    {
        service = Services.Videos;
        service.Uploaded += NoteUpload;
    }

    protected override void WhenDestroyed()
    {
        if (service != null)
            service.Uploaded -= NoteUpload;
    }

    public void UploadVideo() => Services.Videos.Share();

    private static void NoteUpload(string video) => Tarv.Game.Variables.Set("hasUploadedReplay", true);
}
