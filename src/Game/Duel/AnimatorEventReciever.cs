using Halden;

/// <summary>
/// Attached to a weapon: switches its collider on only while a cut is dangerous, and keeps the player from walking during that time.
/// </summary>
public class AnimatorEventReciever : Script
{
    /// <summary>
    /// Minimum number of frames for which the weapon's collider is on. On slow machines, a whole cut can
    /// fall between two frames, but it must still hit.
    /// </summary>
    private const int MinFrames = 2;

    /// <summary>The component that moves the player. Null before his first cut, and always null for an opponent's weapon.</summary>
    [NotStored] public CNCameraRelativeSetup? cameraRelativeSetup;

    private int frames;
    private bool isOn, isEnding;

    protected override void WhenStarted() => GameData.instance.attackCount = 0;

    public void WeaponColliderOn()
    {
        (frames, isEnding) = (0, false);
        Switch(true);
    }

    public void WeaponColliderOff()
    {
        isEnding = isOn;
        if (frames >= MinFrames)
            Switch(false);
    }

    protected override void LateInFrame()
    {
        if (isOn && frames++ >= MinFrames && isEnding)
            Switch(false);
    }

    protected override void WhenDisabled() => Switch(false);

    private void Switch(bool on)
    {
        isOn = on;
        WorldObject.Get<Collider>()?.Enabled = on;
        if (on && !cameraRelativeSetup.IsAlive())
            cameraRelativeSetup = WorldObject.InAncestors<CNCameraRelativeSetup>();
        cameraRelativeSetup.Alive()?.Enabled = !on;
    }
}
