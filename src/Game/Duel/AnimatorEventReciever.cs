using Halden;

/// <summary>On a weapon: its collider is on only while the cut is dangerous, and the player who cuts doesn't walk.</summary>
public class AnimatorEventReciever : Script
{
    /// <summary>On slow machines a whole cut can fall between two frames; this many it is felt all the same.</summary>
    private const int LeastFrames = 2;

    /// <summary>Only the player's bearer has one.</summary>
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
        if (frames >= LeastFrames)
            Switch(false);
    }

    protected override void LateInFrame()
    {
        if (isOn && frames++ >= LeastFrames && isEnding)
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
