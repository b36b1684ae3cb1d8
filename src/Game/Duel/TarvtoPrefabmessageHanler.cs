using Halden;

/// <summary>On every fighter: what his clips and the framework's events call by name.</summary>
public class TarvtoPrefabmessageHanler : Script
{
    private WorldObject? weapon;

    protected override void WhenStarted() => weapon = FindWeapon();

    public void AttackFlagOn() => Weapon.Alive()?.WeaponColliderOn();

    public void AttackFlagOff() => Weapon.Alive()?.WeaponColliderOff();

    private AnimatorEventReciever? Weapon => weapon.Alive()?.GetOrAdd<AnimatorEventReciever>();

    private WorldObject? FindWeapon()
    {
        WorldObject? found = null;
        foreach (var part in WorldObject.AllInChildren<Transform>())
            if (part.WorldObject.Tag == "weapon")
                found = part.WorldObject;
        return found;
    }
}
