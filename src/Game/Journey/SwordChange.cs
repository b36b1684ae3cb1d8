using Content;
using Halden;
using TarvFramework;

/// <summary>Lets the player change to his next sword by pressing a key.</summary>
public class SwordChange : Script
{
    /// <summary>The box with the name of the sword that the player has taken last.</summary>
    private GUIBox? name;

    /// <summary>The sound of the sword that the player has taken last.</summary>
    private SoundSource? drawn;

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
                drawn.Alive()?.Stop();
                drawn = GameManager.getInstance().playSfx("Battousound1");
                return;
            }
    }
}
