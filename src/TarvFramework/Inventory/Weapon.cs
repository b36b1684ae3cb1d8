using System.Collections.Generic;

namespace TarvFramework;

public class Weapon : Equipment
{
    /// <summary>
    /// Whether the attacks in <see cref="baseAttack"/> replace the wearer's own. If several weapons
    /// have attacks, the first weapon's are used.
    /// </summary>
    public bool ownAttack;

    /// <summary>The weapon's attacks, which follow each other as a combo. The combo begins again if the wearer waits too long.</summary>
    public AbilitySetting[] baseAttack = [];

    /// <summary>
    /// Whether the weapon's counter attack replaces the wearer's own. If several weapons have a counter attack, the first weapon's is used.
    /// </summary>
    public bool ownCounter;
    public AbilitySetting? counterAttack;

    /// <summary>
    /// Whether the wearer plays the animations in <see cref="animationID"/>. Missing ones are taken from the wearer's usual animations.
    /// </summary>
    public bool ownAnims;
    [TarvEditorInfo(TarvDataType.Animation)] public int animationID;

    /// <summary>
    /// Whether the wearer plays the animations in <see cref="animationBattleID"/> during battles. They
    /// have priority over <see cref="animationID"/>.
    /// </summary>
    public bool ownAnimsBattle;
    [TarvEditorInfo(TarvDataType.Animation)] public int animationBattleID;

    public Weapon() { }

    public Weapon(string name) : base(name) { }

    protected override string IconWord => "weapon";

    /// <summary>
    /// If <see cref="ownAttack"/> is set, adds the weapon's base attacks to a list and returns true. Otherwise returns false.
    /// </summary>
    public bool GetBaseAttacks(List<AbilityShortcut> list)
    {
        if (!ownAttack)
            return false;
        // Duplicates are added too, since a combo may contain the same attack twice.
        foreach (var setting in baseAttack)
            list.Add(setting.GetAbility(AbilityActionType.BaseAttack));
        return true;
    }

    public AbilityShortcut? GetCounterAttack() => ownCounter ? counterAttack?.GetAbility(AbilityActionType.CounterAttack) : null;

    protected override bool CanCombatantEquip(int id, Combatant combatant) => combatant.Equipment.Settings.IsWeaponEquipable(id);
}

public class Armor : Equipment
{
    public Armor() { }

    public Armor(string name) : base(name) { }

    protected override string IconWord => "armor";

    protected override bool CanCombatantEquip(int id, Combatant combatant) => combatant.Equipment.Settings.IsArmorEquipable(id);
}

public class WeaponsSettings(TarvProjectAsset project) : LanguageListSettings<Weapon>(project, [new("Default Weapon")])
{
    public override string FILENAME => "weapons";
    public override TarvDataType DataType => TarvDataType.Weapon;

    /// <summary>Returns the description, in which codes for bonuses are replaced with the bonuses of the weapon's first level.</summary>
    public override string GetDescription(int index) =>
        DefinitionList.Has(data, index) ? data[index].GetDescription() : base.GetDescription(index);

    protected override string TypeOf(int index) => Tarv.ItemTypes.GetName(data[index].itemType);
}

public class ArmorsSettings(TarvProjectAsset project) : LanguageListSettings<Armor>(project, [new("Default Armor")])
{
    public override string FILENAME => "armors";
    public override TarvDataType DataType => TarvDataType.Armor;

    /// <summary>Returns the description, in which codes for bonuses are replaced with the bonuses of the armour's first level.</summary>
    public override string GetDescription(int index) =>
        DefinitionList.Has(data, index) ? data[index].GetDescription() : base.GetDescription(index);

    protected override string TypeOf(int index) => Tarv.ItemTypes.GetName(data[index].itemType);
}
