using Halden;
using TarvFramework;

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
