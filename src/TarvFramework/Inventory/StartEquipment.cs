namespace TarvFramework;

/// <summary>A piece of equipment that a combatant gets.</summary>
public class EquipGain : BaseData
{
    /// <summary>Whether the equipment is a weapon or armour; "None" for no piece.</summary>
    public EquipSet type;
    [TarvEditorInfo(TarvDataType.Weapon, itemFieldName = nameof(type))] public int equipID;

    /// <summary>The level of the weapon or armour, counted from 1.</summary>
    public int level = 1;

    public bool IsNone() => type == EquipSet.None;

    public bool IsWeapon() => type == EquipSet.Weapon;

    public bool IsArmor() => type == EquipSet.Armor;
}

/// <summary>What new combatants wear if their level is in a certain range.</summary>
public class StartEquipment : BaseData
{
    /// <summary>The lowest level at which a new combatant starts with this equipment.</summary>
    public int startLevel = 1;

    /// <summary>The highest level at which a new combatant starts with this equipment.</summary>
    public int maxLevel = 10;

    /// <summary>The pieces that the combatant starts with, one for each equipment part.</summary>
    [TarvEditorArray(TarvDataType.EquipmentPart)] public EquipGain[] equipment = PerEntry.New<EquipGain>(TarvDataType.EquipmentPart);

    /// <summary>
    /// Raises this entry's levels if they overlap the previous entry's levels, and removes pieces that the combatant can't wear.
    /// </summary>
    /// <param name="prevLvl">The highest level of the previous entry.</param>
    public void CheckEquipment(AvailableEquipment available, int prevLvl)
    {
        if (startLevel <= prevLvl)
            startLevel = prevLvl + 1;
        if (maxLevel <= startLevel)
            maxLevel = startLevel + 1;
        for (var i = 0; i < equipment.Length; i++)
        {
            if (!DefinitionList.Has(available.equipPart, i) || !available.equipPart[i])
                equipment[i] = new();
            else if (!CanWear(available, i))
                equipment[i].equipID = -1;
        }
    }

    internal bool CanWear(AvailableEquipment available, int part)
    {
        var gain = equipment[part];
        return DefinitionList.Has(available.equipPart, part) && available.equipPart[part]
            && !(gain.IsWeapon() && !(Tarv.Weapons.Get(gain.equipID).Fits(part) && available.IsWeaponEquipable(gain.equipID)))
            && !(gain.IsArmor() && !(Tarv.Armors.Get(gain.equipID).Fits(part) && available.IsArmorEquipable(gain.equipID)));
    }

    public bool InLevelRange(int lvl) => startLevel <= lvl && lvl <= maxLevel;

    /// <returns>False if this entry isn't for the combatant's level, so that nothing was put on.</returns>
    public bool EquipOn(Combatant combatant)
    {
        if (!InLevelRange(combatant.Level))
            return false;
        for (var i = 0; i < equipment.Length; i++)
            if (!equipment[i].IsNone())
                combatant.Equipment.Equip(i, new(equipment[i].type, equipment[i].equipID, equipment[i].level, 1), null, reset: false);
        combatant.MarkResetStatus();
        return true;
    }
}
