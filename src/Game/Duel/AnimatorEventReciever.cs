using Halden;
using TarvFramework;

/// <summary>On a weapon: its collider is on only while the cut is dangerous, and the player who cuts doesn't walk.</summary>
public class AnimatorEventReciever : Script
{
    private CNCameraRelativeSetup? mover;

    protected override void WhenStarted()
    {
        GameData.instance.attackCount = 0;
        if (WorldObject.InAncestors<CharacterMover>() is { } bearer && ComponentHelper.GetCombatant(bearer.WorldObject)?.IsPlayerControlled() == true)
            mover = bearer.WorldObject.Get<CNCameraRelativeSetup>();
    }

    public void WeaponColliderOn() => Switch(true);

    public void WeaponColliderOff() => Switch(false);

    private void Switch(bool isOn)
    {
        WorldObject.Get<Collider>()?.Enabled = isOn;
        mover.Alive()?.Enabled = !isOn;
    }
}
