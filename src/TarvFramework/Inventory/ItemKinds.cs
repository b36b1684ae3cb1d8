namespace TarvFramework;

// The numbers of these enumerations are stored data.

/// <summary>What gains, costs and drops can be.</summary>
public enum ItemDropType { Item = 0, Weapon = 1, Armor = 2, Currency = 3, AIBehaviour = 4, AIRuleset = 5, CraftingRecipe = 6 }

public enum ItemDropTypeSimple { Item = 0, Weapon = 1, Armor = 2, Currency = 3 }

/// <summary>Which list an index of equipment belongs to.</summary>
public enum EquipSet { None = 0, Weapon = 1, Armor = 2 }
