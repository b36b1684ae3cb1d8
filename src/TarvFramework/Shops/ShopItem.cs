using System.Collections.Generic;

namespace TarvFramework.Shop;

/// <summary>
/// Something that a shop may sell. Each time the shop's stock is filled, chance and conditions decide whether it is included.
/// </summary>
public abstract class ShopBaseItem : BaseData
{
    /// <summary>The chance that the shop has these goods in stock, in percent.</summary>
    public float chance = 100;

    /// <summary>Whether only a limited <see cref="quantity"/> is in stock. Otherwise these goods never sell out.</summary>
    public bool limitQuantity;
    public int quantity = 1;

    /// <summary>
    /// Whether the player pays <see cref="price"/> for these goods in this shop, instead of the usual price. What the shop pays for them
    /// stays the same.
    /// </summary>
    public bool overridePrice;

    /// <summary>
    /// The price of a single piece in this shop, in the project's first currency; used only if <see cref="overridePrice"/> is true.
    /// </summary>
    public int price;
    public bool useVariableConditions;

    /// <summary>
    /// Conditions for game variables that must be met for the shop to sell these goods; used only if
    /// <see cref="useVariableConditions"/> is true.
    /// </summary>
    public VariableCondition? variableCondition;

    public bool CanSell() => Tarv.GameSettings.CheckRandom(chance) && (!useVariableConditions || variableCondition?.CheckVariables() != false);

    public void AddShortcut(List<ShopWrapperShortcut> list)
    {
        if (CanSell() && Create(limitQuantity ? quantity : -1) is { } shortcut)
            list.Add(new(shortcut, overridePrice ? price : -1));
    }

    /// <summary>Returns the goods for the shop's stock; null to leave them out.</summary>
    /// <param name="quantity">How many pieces the shop has; −1 if the number is unlimited.</param>
    protected internal abstract IShortcut? Create(int quantity);
}

public class ShopItem : ShopBaseItem
{
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;

    protected internal override IShortcut Create(int quantity) => new ItemShortcut(itemID, quantity);
}

public class ShopWeapon : ShopBaseItem
{
    [TarvEditorInfo(TarvDataType.Weapon)] public int equipID;

    /// <summary>The level of the weapon, counted from 1.</summary>
    public int level = 1;

    protected internal override IShortcut Create(int quantity) => new EquipShortcut(EquipSet.Weapon, equipID, level, quantity);
}

public class ShopArmor : ShopBaseItem
{
    [TarvEditorInfo(TarvDataType.Armor)] public int equipID;

    /// <summary>The level of the armour, counted from 1.</summary>
    public int level = 1;

    protected internal override IShortcut Create(int quantity) => new EquipShortcut(EquipSet.Armor, equipID, level, quantity);
}

/// <summary>An ability that a shop sells. Each combatant or group can buy it only once.</summary>
public class ShopAbility : ShopBaseItem
{
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>The level of the ability that the buyer learns, counted from 1.</summary>
    public int level = 1;

    /// <summary>Whether the buyer's whole group learns the ability.</summary>
    public bool isGroupAbility;

    protected internal override IShortcut Create(int quantity) => new ShopAbilityShortcut(abilityID, level, isGroupAbility);
}

/// <summary>A combatant for sale in a shop. After the purchase, the combatant joins the buyer's group.</summary>
public class ShopCombatant : ShopBaseItem
{
    /// <summary>The combatant who joins the buyer's group.</summary>
    public CombatantGroupMember combatant = new();

    protected internal override IShortcut? Create(int quantity) => combatant.Create(new()) is { } offered ? new CombatantShortcut(offered, quantity) : null;
}

public class ShopAIBehaviour : ShopBaseItem
{
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;

    protected internal override IShortcut Create(int quantity) => new AIBehaviourShortcut(aiBehaviourID, quantity);
}

public class ShopAIRuleset : ShopBaseItem
{
    [TarvEditorInfo(TarvDataType.AIRuleset)] public int aiRulesetID;

    protected internal override IShortcut Create(int quantity) => new AIRulesetShortcut(aiRulesetID, quantity);
}

public class ShopCraftingRecipe : ShopBaseItem
{
    [TarvEditorInfo(TarvDataType.CraftingRecipe)] public int recipeID;

    protected internal override IShortcut Create(int quantity) => new CraftingRecipeShortcut(recipeID, quantity);
}
