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

/// <summary>Attached to a camera: shows a vignette at the edge of the screen for a moment when the player is struck.</summary>
public class DamageEffect : Script
{
    /// <summary>How soft the edge of the vignette is. An animation of the camera changes it.</summary>
    public float vignetteSmoothness;

    private int updates;

    /// <summary>The vignette's settings when the effect began. Each frame replaces their smoothness with <see cref="vignetteSmoothness"/>.</summary>
    private VignetteSettings look;

    public void VignetteEffect(bool isActive)
    {
        if (CameraLook.Own(WorldObject.Get<PostProcessing>()) is not { } profile)
            return;
        look = profile.vignette.settings;
        profile.vignette.enabled = isActive;
        if (!isActive)
            return;
        WorldObject.Get<StateAnimator>()?.Play("DamageAnimationClip");
        updates++;
        CallLater(nameof(EndUpdates), 0.9f);
        CallLater(nameof(SwitchOff), 1);
    }

    protected override void EveryFrame()
    {
        if (updates > 0 && CameraLook.Own(WorldObject.Get<PostProcessing>()) is { } profile)
            profile.vignette.settings = look with { smoothness = vignetteSmoothness };
    }

    private void EndUpdates() => updates--;

    private void SwitchOff()
    {
        if (CameraLook.Own(WorldObject.Get<PostProcessing>()) is { } profile)
            profile.vignette.enabled = false;
    }
}
