using Halden;

/// <summary>On a weapon: its collider is on only while the cut is dangerous.</summary>
public class AnimatorEventReciever : Script
{
    public void WeaponColliderOn() => Switch(true);

    public void WeaponColliderOff() => Switch(false);

    private void Switch(bool isOn)
    {
        if (WorldObject.Get<Collider>() is { } collider)
            collider.Enabled = isOn;
    }
}
