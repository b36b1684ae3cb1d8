using Halden;
using TarvFramework;

/// <summary>
/// Lets events take the colours out of the image and bring them back. There is only one instance, and it stays when the scene changes.
/// </summary>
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

/// <summary>Attached to a clip of a cut scene: changes the speed of time while the clip is played.</summary>
public class BulletTimePlayable : ClipBehaviour
{
    public float BulletTimeTimeScale;

    /// <summary>Whether the speed of time changes immediately. Otherwise it changes gradually during the clip.</summary>
    public bool isSetTimeScaleImmediate;

    private float before = 1;

    // Remembers the game's speed, to restore it after the clip. The slow motion of a hit stop is left
    // out, or the game would stay slow after the clip.
    public override void WhenStarted(Component? bound) => before = TarvtoPrefabmessageHanler.ScaleWithoutHitStop;

    public override void EveryFrame(Component? bound, float time, float length)
    {
        if (time > 0)
            Clock.Scale = isSetTimeScaleImmediate ? BulletTimeTimeScale : Maths.Lerp(before, BulletTimeTimeScale, Maths.Clamp01(time / length));
    }

    public override void WhenStopped(Component? bound) => Clock.Scale = before;
}

/// <summary>Attached to a clip of a cut scene: replaces the main camera's look profile while the clip is played.</summary>
public class TimeLinePostEffectGray : ClipBehaviour
{
    public LookProfile? profile;

    private PostProcessing? camera;
    private LookProfile? before;

    public override void WhenStarted(Component? bound)
    {
        camera = CameraLook.Main;
        if (camera.IsAlive())
        {
            before = camera.profile;
            camera.profile = profile;
        }
    }

    public override void WhenStopped(Component? bound) => camera.Alive()?.profile = before;
}
