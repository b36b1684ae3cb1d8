using Halden;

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
