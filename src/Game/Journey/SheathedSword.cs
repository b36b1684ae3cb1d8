using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>Attached to a traveller who may have to fight: his sword is in its sheath, except during a fight.</summary>
public class SheathedSword : Script
{
    /// <summary>The position of the sheathed sword, relative to the sheath's bone.</summary>
    public Vector3 position = new(0, -0.0826f, -0.0019f);
    public Quaternion rotation = new(0, -0.0077f, 0, 1);

    private Transform? sword, hand, sheath;
    private Vector3 heldAt;
    private Quaternion held;
    private bool isSheathed;

    protected override void WhenStarted()
    {
        sword = WorldObject.InChildren<DamageDealer>()?.Transform;
        sheath = WorldObject.AllInChildren<Transform>().Find(static bone => bone.Name == "mixamorig:Sheath");
        if (sword.IsAlive())
            (hand, heldAt, held) = (sword.Parent, sword.LocalPosition, sword.LocalRotation);
    }

    protected override void EveryFrame()
    {
        var rests = ComponentHelper.GetCombatant(WorldObject) is { Battle.InBattle: false };
        if (rests == isSheathed || !sword.IsAlive() || !sheath.IsAlive())
            return;
        isSheathed = rests;
        sword.SetParent(rests ? sheath : hand, keepPlace: false);
        (sword.LocalPosition, sword.LocalRotation) = rests ? (position, rotation) : (heldAt, held);
    }
}
