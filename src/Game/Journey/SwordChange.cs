using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>Lets the player change to his next sword by pressing a key.</summary>
public class SwordChange : Script
{
    /// <summary>The box with the name of the sword that the player has taken last.</summary>
    private GUIBox? name;

    protected override void EveryFrame()
    {
        if (Tarv.Initialized && Tarv.Game.Running && Tarv.Control.CanInteract && Tarv.InputKeys.Get((int)InputKeyID.ChangeSword).GetButton()
            && Tarv.Game.ActiveGroup.Leader is { } player)
            TakeNext(player);
    }

    private void TakeNext(Combatant player)
    {
        var worn = player.Equipment[(int)EquipmentPartID.Sword].Equipment?.ID ?? -1;
        for (var step = 1; step < Tarv.Weapons.Count; step++)
            if (player.Inventory.Weapons.Get((worn + step) % Tarv.Weapons.Count) is EquipShortcut next)
            {
                player.Equipment.Equip((int)EquipmentPartID.Sword, next, player.Inventory);
                // A player who goes through all his swords would otherwise get a pile of names.
                if (GUIBox.IsActive(name))
                    name!.InitOut();
                name = Notice.Show(next.GetName());
                return;
            }
    }
}

/// <summary>Attached to the weapon that is part of a figure's model: hides it while the figure wears another weapon.</summary>
public class OwnBlade : Script
{
    private Renderer? own;

    protected override void WhenCreated() => own = WorldObject.InChildren<MeshRenderer>();

    protected override void LateInFrame()
    {
        var viewer = WorldObject.Get<EquipmentViewer>();
        own.Alive()?.Enabled = !viewer.IsAlive() || !viewer.IsShowing;
    }
}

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

/// <summary>Attached to the player's figure: shows the hat that he wears.</summary>
public class Headgear : Script
{
    protected override void WhenStarted()
    {
        if (WorldObject.AllInChildren<Transform>().Find(static bone => bone.Name == "mixamorig:Head") is not { } head)
            return;
        World.Current.Add("Headgear", head.WorldObject).Add<EquipmentViewer>().partID = (int)EquipmentPartID.Head;
    }
}
