using System.Numerics;
using Halden;

/// <summary>Attached to a camera's rig: shakes the camera. Events call its methods by name.</summary>
public class CameraShaker : Script
{
    public WorldObject? pivot;
    [NotStored] public StateAnimator? pivotAnimator;

    protected override void WhenStarted() => pivotAnimator = pivot.Alive()?.Get<StateAnimator>();

    /// <param name="dropOffTime">Seconds until the camera is at rest again.</param>
    public void ShakeCameraPivot(float dropOffTime, bool isIgnoreTimeScale)
    {
        EngineLog.Message("doShake!!");
        if (!pivot.IsAlive())
            return;
        pivotAnimator.Alive()?.Enabled = false;
        Tweens.Shake(pivot.Transform, new(0.1f), dropOffTime, vibrato: 10, randomness: 90, realTime: isIgnoreTimeScale);
        // Enables the animator again after the shaking. This tween belongs to the pivot, so it works even if this component is
        // destroyed meanwhile.
        Tweens.Value(pivot, 0, 1, dropOffTime, static _ => { }).Then(() => pivotAnimator.Alive()?.Enabled = true);
    }

    public void ShakeCameraMove(float dropOffTime, Vector3 ShakeVector) => Tweens.MoveLocal(Transform, ShakeVector, dropOffTime, Ease.Shake);
}
