using Content;
using Halden;
using TarvFramework;

/// <summary>Lets the player take the next of his swords by a key.</summary>
public class SwordChange : Script
{
    protected override void EveryFrame()
    {
        if (Tarv.Initialized && Tarv.Game.Running && Tarv.Control.CanInteract && Tarv.InputKeys.Get((int)InputKeyID.ChangeSword).GetButton()
            && Tarv.Game.ActiveGroup.Leader is { } player)
            TakeNext(player);
    }

    private static void TakeNext(Combatant player)
    {
        var worn = player.Equipment[(int)EquipmentPartID.Sword].Equipment?.ID ?? -1;
        for (var step = 1; step < Tarv.Weapons.Count; step++)
            if (player.Inventory.Weapons.Get((worn + step) % Tarv.Weapons.Count) is EquipShortcut next)
            {
                player.Equipment.Equip((int)EquipmentPartID.Sword, next, player.Inventory, true, true);
                Tarv.GUI.CreateInfoBox(next.GetName(), "", (int)GUIBoxID.Notice, 1.2f).InitIn();
                return;
            }
    }
}

/// <summary>On a weapon that a figure brings along: gives way to the one that its bearer has put on.</summary>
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
