using System;

namespace TarvFramework;

// How pieces wear out and are repaired.
public partial class EquipShortcut
{
    private const float Unused = -1;

    /// <summary>
    /// How much wear the equipment can still take; 0 if it is worn out, −1 if it never wears out or its durability hasn't been set yet.
    /// </summary>
    public float Durability
    {
        get;
        private set
        {
            field = value;
            wearer?.MarkHUDUpdate();
        }
    } = Unused;

    /// <summary>The maximum durability when it was last calculated; 0 if it never was.</summary>
    public float MaxDurability { get; private set; }

    /// <summary>Whether the equipment still has some durability left. Always true for equipment that never wears out.</summary>
    public bool IsDurable => Durability is Unused or > 0;

    public bool UseDurability => Durability >= 0;

    private FloatValue? DurabilityFormula => GetEquipmentLevel() is { useDurability: true, maxDurability: { } formula } ? formula : null;

    /// <summary>Gives a new piece of equipment its full durability, and limits the durability of a used piece to the maximum.</summary>
    public void InitDurability(Combatant? combatant)
    {
        if (DurabilityFormula == null)
            Durability = Unused;
        else if (GetMaxDurability(combatant) is var most && (Durability == Unused || Durability > most))
            Durability = most;
    }

    public void ResetDurability(Combatant? combatant)
    {
        var wasDurable = IsDurable;
        Durability = DurabilityFormula == null ? Unused : GetMaxDurability(combatant);
        if (!wasDurable)
            ServeAgain();
    }

    public float GetMaxDurability(Combatant? combatant)
    {
        if (DurabilityFormula is { } formula)
            MaxDurability = formula.GetValue(combatant, combatant, null, SelectedData);
        return MaxDurability;
    }

    /// <summary>
    /// Damages or repairs the equipment, and notifies the player. A piece of equipment that is worn out afterwards may come off or be lost.
    /// </summary>
    public void ChangeDurability(Combatant combatant, float value, SimpleOperator op)
    {
        if (DurabilityFormula == null)
            return;
        // If nobody has worn the piece of equipment yet, its durability may not have been set.
        if (Durability == Unused)
            InitDurability(combatant);
        var (before, changed, wasDurable) = (Durability, Durability, IsDurable);
        ValueHelper.UseSimpleOperator(ref changed, value, op);
        GetMaxDurability(combatant);
        Durability = Math.Max(0, changed);
        var change = Durability - before;
        if (change != 0)
            TellChange(combatant, change);
        if (Durability == 0)
            WearOut(combatant, change);
        else
            // Limits the durability to its maximum only now, so that the notification above shows the whole change.
            Durability = Math.Min(Durability, MaxDurability);
        if (!wasDurable)
            ServeAgain();
    }

    /// <summary>Gives the wearer the abilities and effects of the equipment again, after it was repaired.</summary>
    private void ServeAgain()
    {
        if (wearer == null || !IsDurable)
            return;
        CheckAbilities(wearer);
        SetStartEffects(wearer);
        wearer.MarkResetStatus();
    }

    private void TellChange(Combatant combatant, float change)
    {
        var equipment = Setting!;
        var notices = Tarv.InventorySettings.notifications;
        var console = Tarv.ConsoleSettings;
        var isWeapon = Type == EquipSet.Weapon;
        if (change < 0)
            Tell(combatant, change, OwnOrDefault.Of(equipment.ownConsoleDecrDurab, equipment.consoleDecreaseDurability,
                    isWeapon ? console.durabilityDecreaseWeapon : console.durabilityDecreaseArmor),
                OwnOrDefault.Of(equipment.ownNotifications, equipment.decrDurabNotification,
                    isWeapon ? notices.weaponDecreaseDurability : notices.armorDecreaseDurability));
        else
            Tell(combatant, change, OwnOrDefault.Of(equipment.ownConsoleIncrDurab, equipment.consoleIncreaseDurability,
                    isWeapon ? console.durabilityIncreaseWeapon : console.durabilityIncreaseArmor),
                OwnOrDefault.Of(equipment.ownNotifications, equipment.incrDurabNotification,
                    isWeapon ? notices.weaponIncreaseDurability : notices.armorIncreaseDurability));
    }

    private void Tell(Combatant combatant, float change, ConsoleTextDurability line, DurabilityNotification notification)
    {
        if (Tarv.ConsoleSettings.displayInventory)
            line.Print(combatant, this, change);
        notification.Show(combatant, this, change);
    }

    /// <summary>
    /// Called when the equipment is worn out, and again each time it suffers more wear. Notifies the player, and then takes away the
    /// equipment's bonuses or the equipment itself, depending on its settings.
    /// </summary>
    private void WearOut(Combatant combatant, float change)
    {
        var equipment = Setting!;
        var notices = Tarv.InventorySettings.notifications;
        var console = Tarv.ConsoleSettings;
        var isWeapon = Type == EquipSet.Weapon;
        Tell(combatant, change,
            OwnOrDefault.Of(equipment.ownConsoleOutworn, equipment.consoleOutworn, isWeapon ? console.durabilityOutwornWeapon : console.durabilityOutwornArmor),
            OwnOrDefault.Of(equipment.ownNotifications, equipment.outwornNotification,
                isWeapon ? notices.weaponOutwornDurability : notices.armorOutwornDurability));
        switch (GetEquipmentLevel()!.durabilityType)
        {
            case EquipmentDurabilityType.NoBonuses:
                combatant.Abilities.ResetEquipmentAbilities();
                RemoveStartEffects(combatant);
                combatant.MarkResetStatus();
                break;
            case EquipmentDurabilityType.Unequip:
                combatant.Equipment.Unequip(this, combatant.Inventory);
                break;
            case EquipmentDurabilityType.Destroy:
                combatant.Equipment.Unequip(this, null);
                break;
        }
    }
}
