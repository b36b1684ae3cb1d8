using System;
using System.Collections.Generic;

namespace TarvFramework;

public class Weapon : Equipment
{
    // Each replaces the wearer's own: the first worn weapon that has one counts.

    /// <summary>
    /// The weapon's attacks, <see cref="baseAttack"/>, take the place of its wearer's own. Of several weapons the first that
    /// has some counts.
    /// </summary>
    public bool ownAttack;

    /// <summary>
    /// The attacks that the weapon gives its wearer, one after the other as a combo. Who waits too long begins again with the
    /// first.
    /// </summary>
    public AbilitySetting[] baseAttack = [];

    /// <summary>The weapon's counter attack takes the place of its wearer's own.</summary>
    public bool ownCounter;
    public AbilitySetting? counterAttack;

    // These are added to the wearer's own, the second while it is in battle.

    /// <summary>The weapon adds animations to its wearer's own.</summary>
    public bool ownAnims;
    [TarvEditorInfo(TarvDataType.Animation)] public int animationID;

    /// <summary>The weapon adds animations to its wearer's own while he is in a battle.</summary>
    public bool ownAnimsBattle;
    [TarvEditorInfo(TarvDataType.Animation)] public int animationBattleID;

    public Weapon() { }

    public Weapon(string name) : base(name) { }

    protected override string IconWord => "weapon";

    /// <summary>Answers whether the weapon has attacks of its own.</summary>
    public bool GetBaseAttacks(List<AbilityShortcut> list)
    {
        if (!ownAttack)
            return false;
        // A combo may hold the same attack twice.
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

public class WeaponsSettings(TarvProjectAsset project) : LanguageListSettings<Weapon>(project)
{
    public Weapon[] data = [new("Default Weapon")];

    public override string FILENAME => "weapons";
    public override TarvDataType DataType => TarvDataType.Weapon;
    protected override ref Weapon[] Entries => ref data;

    protected override Weapon NewEntry() => new("New");

    /// <summary>Returns the description with the bonuses that its text refers to.</summary>
    public override string GetDescription(int index) =>
        DefinitionList.Has(data, index) ? data[index].GetDescription() : base.GetDescription(index);

    public override string[] GetTypedNames(bool addIndex) =>
        DefinitionList.GetTypedNames(this, data, addIndex, static entry => Tarv.ItemTypes.GetName(entry.itemType));
}

public class ArmorsSettings(TarvProjectAsset project) : LanguageListSettings<Armor>(project)
{
    public Armor[] data = [new("Default Armor")];

    public override string FILENAME => "armors";
    public override TarvDataType DataType => TarvDataType.Armor;
    protected override ref Armor[] Entries => ref data;

    protected override Armor NewEntry() => new("New");

    /// <summary>Returns the description with the bonuses that its text refers to.</summary>
    public override string GetDescription(int index) =>
        DefinitionList.Has(data, index) ? data[index].GetDescription() : base.GetDescription(index);

    public override string[] GetTypedNames(bool addIndex) =>
        DefinitionList.GetTypedNames(this, data, addIndex, static entry => Tarv.ItemTypes.GetName(entry.itemType));
}
