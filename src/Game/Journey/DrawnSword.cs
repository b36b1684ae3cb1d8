using System.Numerics;
using Halden;

/// <summary>
/// Attached to a traveller who has drawn his sword although he doesn't fight: the sword is in his right hand until
/// this component is removed.
/// </summary>
public class DrawnSword : Script
{
    /// <summary>The position of the drawn sword, relative to the hand's bone.</summary>
    public Vector3 position = new(0.028f, 0.075f, 0);
    public Quaternion rotation = new(0, -0.88711f, -0.46156f, 0);

    private Transform? sword, sheath;
    private Vector3 sheathedAt;
    private Quaternion sheathed;

    protected override void WhenCreated()
    {
        var parts = WorldObject.AllInChildren<Transform>();
        if (parts.Find(static part => part.Name == "Sheathed Sword") is not { } found
            || parts.Find(static bone => bone.Name == "mixamorig:RightHand") is not { } hand)
            return;
        sword = found;
        (sheath, sheathedAt, sheathed) = (sword.Parent, sword.LocalPosition, sword.LocalRotation);
        sword.SetParent(hand, keepPlace: false);
        (sword.LocalPosition, sword.LocalRotation) = (position, rotation);
    }

    protected override void WhenDestroyed()
    {
        if (!sword.IsAlive() || !sheath.IsAlive())
            return;
        sword.SetParent(sheath, keepPlace: false);
        (sword.LocalPosition, sword.LocalRotation) = (sheathedAt, sheathed);
    }
}
