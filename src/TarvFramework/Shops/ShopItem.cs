using System;
using System.Collections.Generic;

namespace TarvFramework.Shop;

/// <summary>Something that a shop offers each time its stock is made, if chance and conditions allow.</summary>
public abstract class ShopBaseItem : BaseData
{
    /// <summary>Percent.</summary>
    public float chance = 100;

    /// <summary>It can sell out.</summary>
    public bool limitQuantity;
    public int quantity = 1;

    /// <summary>In the first currency.</summary>
    public bool overridePrice;
    public int price;
    public bool useVariableConditions;
    public VariableCondition? variableCondition;

    public bool CanSell() => throw new NotImplementedException();

    public abstract void AddShortcut(List<ShopWrapperShortcut> list);
}

public class ShopItem : ShopBaseItem
{
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;

    public override void AddShortcut(List<ShopWrapperShortcut> list) => throw new NotImplementedException();
}

public class ShopWeapon : ShopBaseItem
{
    [TarvEditorInfo(TarvDataType.Weapon)] public int equipID;

    /// <summary>Counted from 1.</summary>
    public int level = 1;

    public override void AddShortcut(List<ShopWrapperShortcut> list) => throw new NotImplementedException();
}

public class ShopArmor : ShopBaseItem
{
    [TarvEditorInfo(TarvDataType.Armor)] public int equipID;

    /// <summary>Counted from 1.</summary>
    public int level = 1;

    public override void AddShortcut(List<ShopWrapperShortcut> list) => throw new NotImplementedException();
}

/// <summary>Sold once to each combatant, or group, whatever the quantity.</summary>
public class ShopAbility : ShopBaseItem
{
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>Counted from 1.</summary>
    public int level = 1;

    /// <summary>The buyer's group learns it.</summary>
    public bool isGroupAbility;

    public override void AddShortcut(List<ShopWrapperShortcut> list) => throw new NotImplementedException();
}

/// <summary>Joins the buyer's group.</summary>
public class ShopCombatant : ShopBaseItem
{
    public CombatantGroupMember combatant = new();

    public override void AddShortcut(List<ShopWrapperShortcut> list) => throw new NotImplementedException();
}

public class ShopAIBehaviour : ShopBaseItem
{
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;

    public override void AddShortcut(List<ShopWrapperShortcut> list) => throw new NotImplementedException();
}

public class ShopAIRuleset : ShopBaseItem
{
    [TarvEditorInfo(TarvDataType.AIRuleset)] public int aiRulesetID;

    public override void AddShortcut(List<ShopWrapperShortcut> list) => throw new NotImplementedException();
}

public class ShopCraftingRecipe : ShopBaseItem
{
    [TarvEditorInfo(TarvDataType.CraftingRecipe)] public int recipeID;

    public override void AddShortcut(List<ShopWrapperShortcut> list) => throw new NotImplementedException();
}
