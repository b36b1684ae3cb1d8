using System;
using System.Collections.Generic;

namespace TarvFramework;

public enum SimpleChangeType { Add = 0, Remove = 1 }

/// <summary>The ways in which an item can change one of a combatant's equipment parts, such as the left hand.</summary>
public enum EquipPartChangeType
{
    /// <summary>The combatant has the equipment part, even if the combatant's class doesn't have it.</summary>
    AdditionalPart = 0,

    /// <summary>The combatant can't wear anything on the equipment part.</summary>
    BlockedPart = 1,

    /// <summary>What the combatant wears on the equipment part is invisible.</summary>
    BlockedViewer = 2,
}

/// <summary>A place where a combatant can wear one piece of equipment, for example the right hand.</summary>
public class EquipmentPart : BaseContentData
{
    /// <summary>Whether to hide the equipment part in menus.</summary>
    public bool hidden;

    /// <summary>
    /// Whether the player can take off what is worn on this equipment part. Otherwise the player can
    /// only replace it with another piece of equipment.
    /// </summary>
    public bool allowUnequip = true;

    public EquipmentPart() { }

    public EquipmentPart(string name) : base(name) { }

    protected override string IconWord => "equipmentpart";
}

public class EquipmentPartsSettings(TarvProjectAsset project) : LanguageListSettings<EquipmentPart>(project, [new("Default Part")])
{
    public override string FILENAME => "equipmentParts";
    public override TarvDataType DataType => TarvDataType.EquipmentPart;
}

/// <summary>
/// The equipment that a class or a combatant can wear. Each list contains true or false for each
/// equipment part, weapon or armour of the project.
/// </summary>
public class AvailableEquipment : BaseData
{
    /// <summary>
    /// The equipment parts that a combatant has from the start: true or false for each part. Equipment,
    /// abilities, status effects and events can add more.
    /// </summary>
    [TarvEditorArray(TarvDataType.EquipmentPart)] public bool[] equipPart = PerEntry.Of(TarvDataType.EquipmentPart, false);
    [TarvEditorArray(TarvDataType.Weapon)] public bool[] weapon = PerEntry.Of(TarvDataType.Weapon, false);
    [TarvEditorArray(TarvDataType.Armor)] public bool[] armor = PerEntry.Of(TarvDataType.Armor, false);

    public List<int> GetEquipmentParts()
    {
        List<int> parts = [];
        for (var i = 0; i < equipPart.Length; i++)
            if (equipPart[i])
                parts.Add(i);
        return parts;
    }

    public string[] GetEquipmentPartNames(bool showIDs) => GetEquipmentParts().ConvertAll(
        id => showIDs ? $"{id}: {Tarv.EquipmentParts.GetName(id)}" : Tarv.EquipmentParts.GetName(id)).ToArray();

    public bool IsWeaponEquipable(int id) => DefinitionList.Has(weapon, id) && weapon[id];

    public bool IsArmorEquipable(int id) => DefinitionList.Has(armor, id) && armor[id];
}

public class EquipRequirements : BaseData
{
    /// <summary>Whether a worn piece of equipment comes off as soon as its wearer no longer meets the requirements.</summary>
    public bool autoUnequip;
    public Needed needed;
    public StatusRequirement[] statusRequirement = [];

    public bool Check(Combatant? combatant) => StatusRequirement.Check(combatant, statusRequirement, needed);

    public void RegisterChanges(Combatant combatant, IStatusChanged notify)
    {
        foreach (var entry in statusRequirement)
            entry.RegisterStatusChanges(combatant, notify);
    }

    public void UnregisterChanges(Combatant combatant, IStatusChanged notify)
    {
        foreach (var entry in statusRequirement)
            entry.UnregisterStatusChanges(combatant, notify);
    }
}

/// <summary>A change that an item makes to one equipment part of each target.</summary>
public class EquipmentPartChange : BaseData
{
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public EquipPartChangeType change;

    /// <summary>Whether using the item makes this change ("Add"), or undoes an earlier change of the same kind ("Remove").</summary>
    public SimpleChangeType type;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("isBlocked", false))
            change = EquipPartChangeType.BlockedPart;
    }
    public void Use(Combatant? combatant)
    {
        if (combatant?.Equipment is not { } equipment)
            return;
        Action<int>? act = (change, type) switch
        {
            (EquipPartChangeType.AdditionalPart, SimpleChangeType.Add) => equipment.AddEquipmentPart,
            (EquipPartChangeType.AdditionalPart, SimpleChangeType.Remove) => equipment.RemoveEquipmentPart,
            (EquipPartChangeType.BlockedPart, SimpleChangeType.Add) => equipment.AddBlockedEquipmentPart,
            (EquipPartChangeType.BlockedPart, SimpleChangeType.Remove) => equipment.RemoveBlockedEquipmentPart,
            (EquipPartChangeType.BlockedViewer, SimpleChangeType.Add) => equipment.AddBlockedViewer,
            (EquipPartChangeType.BlockedViewer, SimpleChangeType.Remove) => equipment.RemoveBlockedViewer,
            _ => null,
        };
        act?.Invoke(partID);
    }
}
