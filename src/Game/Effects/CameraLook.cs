using Halden;
using TarvFramework;

/// <summary>The look of a camera's picture. Profiles are shared by all scenes, so a camera that changes its own gets a copy.</summary>
internal static class CameraLook
{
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
        };
    }

    private const string OwnName = "Own look";

    public static PostProcessing? Main => Camera.Main?.WorldObject.Get<PostProcessing>();
}

/// <summary>On a camera: darkens the picture's edge for a moment when the player is struck.</summary>
public class DamageEffect : Script
{
    /// <summary>An animation of the object moves it.</summary>
    public float vignetteSmoothness;

    private int updates;

    /// <summary>What the edge looked like, but for its smoothness.</summary>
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

/// <summary>Lets events take the colours out of the picture and bring them back. There is one; it outlives the scenes.</summary>
public class EffectManager : Script
{
    private static readonly PerWorld<EffectManager> single = new();
    private static readonly PerWorld<PostProcessing> camera = new();

    protected override void WhenCreated()
    {
        if (single.Value.IsAlive())
            HaldenWrapper.Destroy(WorldObject);
        else
            single.Value = this;
    }

    protected override void WhenStarted()
    {
        if (single.Value == this)
            Transform.Root.WorldObject.KeepAcrossLoads();
    }

    public static void CameraColorChange(bool isEnable)
    {
        if (!camera.Value.IsAlive())
            camera.Value = CameraLook.Main;
        CameraLook.Own(camera.Value)?.colorGrading.enabled = isEnable;
    }
}

/// <summary>In a cut scene: time runs slower, or faster, while the clip is played.</summary>
public class BulletTimePlayable : ClipBehaviour
{
    public float BulletTimeTimeScale;

    /// <summary>Else it changes in the course of the clip.</summary>
    public bool isSetTimeScaleImmediate;

    private float before = 1;

    // A hit stop that happens to run would stay for good.
    public override void WhenStarted(Component? bound) => before = TarvtoPrefabmessageHanler.ScaleWithoutHitStop;

    public override void EveryFrame(Component? bound, float time, float length)
    {
        if (time > 0)
            Clock.Scale = isSetTimeScaleImmediate ? BulletTimeTimeScale : Maths.Lerp(before, BulletTimeTimeScale, Maths.Clamp01(time / length));
    }

    public override void WhenStopped(Component? bound) => Clock.Scale = before;
}

/// <summary>In a cut scene: the main camera's picture has another look while the clip is played.</summary>
public class TimeLinePostEffectGray : ClipBehaviour
{
    public LookProfile? profile;

    private PostProcessing? camera;
    private LookProfile? before;

    public override void WhenStarted(Component? bound)
    {
        camera = CameraLook.Main;
        if (camera.IsAlive())
            (before, camera.profile) = (camera.profile, profile);
    }

    public override void WhenStopped(Component? bound) => camera.Alive()?.profile = before;
}
