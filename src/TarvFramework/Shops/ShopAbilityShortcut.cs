using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class ShopWrapperShortcut : BaseShortcut
{
    public IShortcut? shortcut;
    public int price = -1;

    public IShortcut Shortcut { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool CanBuyAbility(Combatant combatant) => throw new NotImplementedException();

    public bool CanBuyAIBehaviour(Combatant combatant) => throw new NotImplementedException();

    public bool CanBuyAIRuleset(Combatant combatant) => throw new NotImplementedException();

    public bool CanBuyCraftingRecipe(Combatant combatant) => throw new NotImplementedException();

    protected override IContentSimple? Shown => Shortcut;

    public override IShortcut GetCopy(int quantity) => throw new NotImplementedException();

    public override bool IsEqual(IShortcut? shortcut) => throw new NotImplementedException();

    public override int Quantity { get => Shortcut.Quantity; set => Shortcut.Quantity = value; }

    public override int BuyPrice => price == -1 ? Shortcut.BuyPrice : price;

    public override int SellPrice => Shortcut.SellPrice;

    public override IPortrait? GetPortrait(int typeID) => Shortcut.GetPortrait(typeID);

    public override string GetInfo(Combatant? c) => BuyPrice.ToString();

    public override DataObject SaveGame() => throw new NotImplementedException();

    public override void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public class ShopAbilityShortcut : BaseShortcut
{
    [TarvEditorInfo(TarvDataType.Ability)] public int id;
    public int level = 1;
    public bool isGroupAbility;
    public Ability? ability;

    /// <summary>Percent.</summary>
    public float chance = 100;
    public bool limitQuantity;
    public int quantity = 1;
    public bool overridePrice;
    public int price;
    public bool useVariableConditions;
    public VariableCondition? variableCondition;

    protected override IContentSimple? Shown => throw new NotImplementedException();

    public override int ID => id;

    public override IShortcut GetCopy(int quantity) => throw new NotImplementedException();

    public override bool IsEqual(IShortcut? shortcut) => throw new NotImplementedException();

    public override int BuyPrice => throw new NotImplementedException();

    public override IPortrait? GetPortrait(int typeID) => throw new NotImplementedException();

    public override string GetInfo(Combatant? c) => throw new NotImplementedException();

    public override string GetName() => throw new NotImplementedException();

    public override string GetDescription() => throw new NotImplementedException();

    public override GuiContent GetContent() => throw new NotImplementedException();

    public override DataObject SaveGame() => throw new NotImplementedException();

    public override void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public class ShopBaseItem : BaseData;

public class ShopItem : BaseData
{
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;
}

public class ShopWeapon : BaseData
{
    public int equipID; // TODO which kind of data?
    public int level = 1;
}

public class ShopArmor : BaseData
{
    public int equipID; // TODO which kind of data?
    public int level = 1;
}

public class ShopAbility : BaseData
{
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int level = 1;
    public bool isGroupAbility;
}

public class ShopCombatant : BaseData;

public class ShopAIBehaviour : BaseData
{
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;
}

public class ShopAIRuleset : BaseData
{
    [TarvEditorInfo(TarvDataType.AIRuleset)] public int aiRulesetID;
}

public class ShopCraftingRecipe : BaseData
{
    [TarvEditorInfo(TarvDataType.CraftingRecipe)] public int recipeID;
}
