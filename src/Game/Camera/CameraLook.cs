using Halden;

/// <summary>Gives a camera its own copy of the look profile before a script changes it, since profiles are shared by all scenes.</summary>
internal static class CameraLook
{
    /// <summary>Returns the camera's own copy of its look profile, or null if the camera has no profile. The first call makes the copy.</summary>
    public static LookProfile? Own(PostProcessing? camera)
    {
        if (!camera.IsAlive() || !camera.profile.IsAlive())
            return null;
        if (camera.profile is { Name: OwnName })
            return camera.profile;
        var shared = camera.profile;
        return camera.profile = new()
        {
            Name = OwnName,
            vignette = new() { enabled = shared.vignette.enabled, settings = shared.vignette.settings },
            colorGrading = new() { enabled = shared.colorGrading.enabled, settings = shared.colorGrading.settings },
            twoBlocks = shared.twoBlocks,
        };
    }

    private const string OwnName = "Own look";

    public static PostProcessing? Main => Camera.Main?.WorldObject.Get<PostProcessing>();
}
