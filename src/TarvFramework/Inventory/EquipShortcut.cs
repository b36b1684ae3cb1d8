using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A stack of weapons or armour.</summary>
public class EquipShortcut : IInventoryShortcut, IShortcut, IContent, IContentSimple, ISaveData, IMarkNewContent, IStatusChanged
{
    public EquipSet type;
    public int id; // TODO which kind of data?
    public int quantity;
    public int[] statusValue = [];
    public int[] abilityLearnPoints = [];
    public float durability = -1;
    public float maxDurability;

    public EquipShortcut(EquipSet type, int id, int level, int quantity) => (Type, ID, Level, Quantity) = (type, id, level, quantity);

    public EquipSet Type { get; set; }

    public int Level { get; set; }

    public bool IsType(EquipSet t) => throw new NotImplementedException();

    public float Durability => throw new NotImplementedException();

    public float MaxDurability => throw new NotImplementedException();

    public bool CanLevelUp() => throw new NotImplementedException();

    public void UsesExperience(Combatant combatant, int points) => throw new NotImplementedException();

    public bool CanLevelUpSpend(Combatant combatant) => throw new NotImplementedException();

    public void SpendExperience(Combatant combatant) => throw new NotImplementedException();

    public string GetLevelUpCostString(Combatant combatant) => throw new NotImplementedException();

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

    public object? Split => throw new NotImplementedException();

    public InventoryAddType InventoryAddType => throw new NotImplementedException();

    public object? InventorySpace => throw new NotImplementedException();

    public object? Stealable => throw new NotImplementedException();

    public object? Sellable => throw new NotImplementedException();

    public bool MarkFirstAdd => throw new NotImplementedException();

    public bool MarkEachAdd => throw new NotImplementedException();

    public bool MarkEachChange => throw new NotImplementedException();

    public bool UnmarkView => throw new NotImplementedException();

    public bool UnmarkSelection => throw new NotImplementedException();

    public bool HasVariables => throw new NotImplementedException();

    public VariableHandler? Variables => throw new NotImplementedException();

    public object? GetCopy(int quantity) => throw new NotImplementedException();

    public bool IsEqual(IShortcut shortcut) => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public IShortcut GetCopy() => throw new NotImplementedException();

    public bool IsEqual() => throw new NotImplementedException();

    public int Quantity { get; set; }

    public int BuyPrice => throw new NotImplementedException();

    public int SellPrice => throw new NotImplementedException();

    public DragInfo GetDrag() => throw new NotImplementedException();

    public string GetLevelUpCostString() => throw new NotImplementedException();

    public bool IsUseable() => throw new NotImplementedException();

    public bool CanUse => throw new NotImplementedException();

    public bool IsDropable => throw new NotImplementedException();

    public bool Use() => throw new NotImplementedException();

    public string GetReuseTimeText() => throw new NotImplementedException();

    public bool TargetEnemy => throw new NotImplementedException();

    public bool GroupTarget => throw new NotImplementedException();

    public List<Combatant> GetPossibleTargets() => throw new NotImplementedException();

    public bool CanTarget() => throw new NotImplementedException();

    public IPortrait? GetPortrait() => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo() => throw new NotImplementedException();

    public int ID { get; set; }

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public void LoadGame() => throw new NotImplementedException();

    public object? GetDrag(object? origin, Combatant user) => throw new NotImplementedException();

    public string GetReuseTimeText(Combatant user, int decimals) => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public bool IsUseable(UseableIn useIn) => throw new NotImplementedException();

    public bool Use(Combatant user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public List<Combatant> GetPossibleTargets(Combatant user, bool available) => throw new NotImplementedException();

    public bool CanTarget(Combatant user, Combatant target) => throw new NotImplementedException();

    public object? GetPortrait(int typeID) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void UnmarkID(int id) => throw new NotImplementedException();

    public bool IsNewContent => throw new NotImplementedException();

    public void AttackAttributeChanged(Combatant combatant, int id, int id2, int change) => throw new NotImplementedException();

    public void DefenceAttributeChanged(Combatant combatant, int id, int id2, int change) => throw new NotImplementedException();

    public void DefenceAttributeIDChanged(Combatant combatant, int id, int id2) => throw new NotImplementedException();

    public void StatusValueChanged(Combatant combatant, int id, int change) => throw new NotImplementedException();

    public void StatusEffectChanged(Combatant combatant, int id) => throw new NotImplementedException();

    public void LevelChanged(Combatant combatant, int level) => throw new NotImplementedException();

    public void ClassLevelChanged(Combatant combatant, int level) => throw new NotImplementedException();

    public void ClassChanged(Combatant combatant, int id) => throw new NotImplementedException();

    public void AbilitiesChanged(Combatant combatant) => throw new NotImplementedException();

    public void EquipmentChanged(Combatant combatant) => throw new NotImplementedException();

    public void CombatantGroupChanged(Combatant combatant) => throw new NotImplementedException();

    public void CombatantInventoryChanged(Combatant combatant) => throw new NotImplementedException();

    public void CombatantBattleStateChanged(Combatant combatant) => throw new NotImplementedException();

    public void CombatantActionStateChanged(Combatant combatant) => throw new NotImplementedException();

    public void CombatantCastingStateChanged(Combatant combatant) => throw new NotImplementedException();

    public void CombatantChoosingStateChanged(Combatant combatant) => throw new NotImplementedException();

    public void CombatantTurnStateChanged(Combatant combatant) => throw new NotImplementedException();

    public void CombatantGridMoveRangeChanged(Combatant combatant) => throw new NotImplementedException();

    public void CombatantResearchChanged(Combatant combatant) => throw new NotImplementedException();

    public void CombatantAIChanged(Combatant combatant) => throw new NotImplementedException();
}

public class RandomStatusValueBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public int bonus;
    public bool useChance;

    /// <summary>Percent.</summary>
    public float chance = 100;
}

public class RandomAttackAttributeBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int attributeID;
    public int subID;
    public float bonus;
    public bool useChance;

    /// <summary>Percent.</summary>
    public float chance = 100;
    public EquipSet type;
    public int[] statusValue = [];
    public int[] abilityLearnPoints = [];
    public float durability = -1;
    public float maxDurability;
    public int quantity;
}

public class RandomDefenceAttributeBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int attributeID;
    public int subID;
    public float bonus;
    public bool useChance;

    /// <summary>Percent.</summary>
    public float chance = 100;
    public EquipSet type;
    public int[] statusValue = [];
    public int[] abilityLearnPoints = [];
    public float durability = -1;
    public float maxDurability;
    public int quantity;
}
