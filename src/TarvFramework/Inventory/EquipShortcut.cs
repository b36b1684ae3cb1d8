using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A stack of weapons or armour.</summary>
public class EquipShortcut : BaseShortcut, IInventoryShortcut, IStatusChanged
{
    private int id;

    public EquipShortcut() { }

    public EquipShortcut(EquipSet type, int id, int level, int quantity) => (Type, this.id, Level, Quantity) = (type, id, level, quantity);

    /// <summary>None only before an empty piece is loaded.</summary>
    public Equipment? Setting => Type switch
    {
        EquipSet.Weapon => Tarv.Weapons.Get(id),
        EquipSet.Armor => Tarv.Armors.Get(id),
        _ => null,
    };

    /// <summary>The level's entry in the definition.</summary>
    public EquipmentLevel? GetEquipmentLevel() => throw new NotImplementedException();

    public EquipSet Type { get; set; }

    /// <summary>Counted from 1.</summary>
    public int Level { get; set; }

    public bool IsType(EquipSet t) => t == Type;

    /// <summary>−1 for a piece that doesn't wear out; 0 is worn out.</summary>
    public float Durability { get; private set; } = -1;

    public float MaxDurability { get; private set; }

    public int LevelPoints { get; private set; }

    // Between which points the piece is on its way to the next level; both 0 when there is none.

    public int MinLevelPoints => throw new NotImplementedException();

    public int MaxLevelPoints => throw new NotImplementedException();

    /// <summary>None for a piece without attacks of its own.</summary>
    public AbilityShortcut? GetCurrentBaseAttack(int index) => throw new NotImplementedException();

    public bool CanLevelUp() => throw new NotImplementedException();

    public void UsesExperience(Combatant combatant, int points) => throw new NotImplementedException();

    public bool CanLevelUpSpend(Combatant combatant) => throw new NotImplementedException();

    public void SpendExperience(Combatant combatant) => throw new NotImplementedException();

    public void InitDurability(Combatant combatant) => throw new NotImplementedException();

    public void ResetDurability(Combatant combatant) => throw new NotImplementedException();

    public float GetMaxDurability(Combatant combatant) => throw new NotImplementedException();

    public void ChangeDurability(Combatant combatant, float value, SimpleOperator op) => throw new NotImplementedException();

    public bool CanEquip(Combatant combatant) => throw new NotImplementedException();

    public void Equipped(Combatant combatant) => throw new NotImplementedException();

    public void Unequipped(Combatant combatant) => throw new NotImplementedException();

    public void SetStartEffects(Combatant owner) => throw new NotImplementedException();

    public void RegisterStatusChanges(Combatant c) => throw new NotImplementedException();

    public void UnregisterStatusChanges(Combatant c) => throw new NotImplementedException();

    public int GetAbilityLearnPoints(int index) => throw new NotImplementedException();

    public bool CanApplyEffect(Combatant owner, int effectID) => throw new NotImplementedException();

    public bool CanRemoveEffect(Combatant owner, int effectID) => throw new NotImplementedException();

    public void ChangeStatusValueBonus(int statusValueID, int value, SimpleOperator op) => throw new NotImplementedException();

    public IInventoryShortcut Split(int newQuantity) => throw new NotImplementedException();

    public InventoryAddType InventoryAddType => throw new NotImplementedException();

    public float InventorySpace => Setting?.inventorySpace ?? 0;

    public bool Stealable => Setting?.stealable ?? false;

    public bool Sellable => throw new NotImplementedException();

    public bool MarkFirstAdd() => throw new NotImplementedException();

    public bool MarkEachAdd() => throw new NotImplementedException();

    public bool MarkEachChange() => throw new NotImplementedException();

    public bool UnmarkView(Combatant owner, int unmarkID) => throw new NotImplementedException();

    public bool UnmarkSelection(Combatant owner, int unmarkID) => throw new NotImplementedException();

    public bool HasVariables => throw new NotImplementedException();

    public VariableHandler? Variables => throw new NotImplementedException();

    void IStatusChanged.StatusChanged(Combatant combatant) => CheckStatus(combatant);

    public void CheckStatus(Combatant c) => throw new NotImplementedException();

    /// <summary>Adds what the piece does for its wearer.</summary>
    public void GetStatusChanges(StatusPreviewInformation info) => throw new NotImplementedException();

    /// <summary>Lends its wearer what it can use now, and takes back the rest.</summary>
    public void CheckAbilities(Combatant c) => throw new NotImplementedException();

    public void StatusValueChanged(Combatant combatant, int id, int change) => throw new NotImplementedException();

    protected override IContentSimple? Shown => Setting;

    public override int ID => id;

    public override int Quantity { get; set; }

    public override bool IsUseable(UseableIn useIn) => true;

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => user != null && CanEquip(user);

    public override bool CanTarget(Combatant? user, Combatant? target) => target != null && CanEquip(target);

    public override IShortcut GetCopy(int quantity) => throw new NotImplementedException();

    public override bool IsEqual(IShortcut? shortcut) => throw new NotImplementedException();

    public override int BuyPrice => throw new NotImplementedException();

    public override int SellPrice => throw new NotImplementedException();

    public override string GetLevelUpCostString(Combatant combatant) => throw new NotImplementedException();

    public override bool IsDropable() => Setting?.dropable ?? false;

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public override List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available) => throw new NotImplementedException();

    public override IPortrait? GetPortrait(int typeID) => Setting?.GetPortrait(typeID, Level);

    public override string GetInfo(Combatant? c) => throw new NotImplementedException();

    public override string GetName() => Setting?.GetName(Level) ?? "";

    public override string GetDescription() => throw new NotImplementedException();

    public override GuiContent GetContent() => Setting?.GetContent(Level) ?? "";

    public override DataObject SaveGame() => throw new NotImplementedException();

    public override void LoadGame(DataObject? data) => throw new NotImplementedException();

    public void UnmarkID(int id) { }

    public bool IsNewContent { get; set; }
}
