using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class ShopWrapperShortcut : IShortcut, IContent, IContentSimple, ISaveData, CoreIShortcut
{
    public IShortcut? shortcut;
    public int price = -1;

    public object? GetCopy(int quantity) => throw new NotImplementedException();

    public bool IsEqual(IShortcut shortcut) => throw new NotImplementedException();

    public int Quantity => throw new NotImplementedException();

    public int BuyPrice => throw new NotImplementedException();

    public int SellPrice => throw new NotImplementedException();

    public object? GetDrag(object? origin, Combatant user) => throw new NotImplementedException();

    public string GetLevelUpCostString(Combatant combatant) => throw new NotImplementedException();

    public bool IsUseable(UseableIn useIn) => throw new NotImplementedException();

    public bool CanUse => throw new NotImplementedException();

    public bool IsDropable => throw new NotImplementedException();

    public bool Use(Combatant user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public bool TargetEnemy => throw new NotImplementedException();

    public bool GroupTarget => throw new NotImplementedException();

    public bool CanTarget(Combatant user, Combatant target) => throw new NotImplementedException();

    public string GetReuseTimeText(Combatant user, int decimals) => throw new NotImplementedException();

    public List<Combatant> GetPossibleTargets(Combatant user, bool available) => throw new NotImplementedException();

    public object? GetPortrait(int typeID) => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public IShortcut Shortcut { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool CanBuyAbility(Combatant combatant) => throw new NotImplementedException();

    public bool CanBuyAIBehaviour(Combatant combatant) => throw new NotImplementedException();

    public bool CanBuyAIRuleset(Combatant combatant) => throw new NotImplementedException();

    public bool CanBuyCraftingRecipe(Combatant combatant) => throw new NotImplementedException();

    public IShortcut GetCopy() => throw new NotImplementedException();

    public bool IsEqual() => throw new NotImplementedException();

    public DragInfo GetDrag() => throw new NotImplementedException();

    public string GetLevelUpCostString() => throw new NotImplementedException();

    public bool IsUseable() => throw new NotImplementedException();

    public bool Use() => throw new NotImplementedException();

    public string GetReuseTimeText() => throw new NotImplementedException();

    public List<Combatant> GetPossibleTargets() => throw new NotImplementedException();

    public bool CanTarget() => throw new NotImplementedException();

    public IPortrait? GetPortrait() => throw new NotImplementedException();

    public string GetInfo() => throw new NotImplementedException();

    public void LoadGame() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}

public class ShopAbilityShortcut : IShortcut, IContent, IContentSimple, ISaveData, CoreIShortcut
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

    public object? GetCopy(int quantity) => throw new NotImplementedException();

    public bool IsEqual(IShortcut shortcut) => throw new NotImplementedException();

    public int Quantity => throw new NotImplementedException();

    public int BuyPrice => throw new NotImplementedException();

    public int SellPrice => throw new NotImplementedException();

    public object? GetDrag(object? origin, Combatant user) => throw new NotImplementedException();

    public string GetLevelUpCostString(Combatant combatant) => throw new NotImplementedException();

    public string GetReuseTimeText(Combatant user, int decimals) => throw new NotImplementedException();

    public bool IsUseable(UseableIn useIn) => throw new NotImplementedException();

    public bool CanUse => throw new NotImplementedException();

    public bool IsDropable => throw new NotImplementedException();

    public bool Use(Combatant user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public bool TargetEnemy => throw new NotImplementedException();

    public bool GroupTarget => throw new NotImplementedException();

    public bool CanTarget(Combatant user, Combatant target) => throw new NotImplementedException();

    public List<Combatant> GetPossibleTargets(Combatant user, bool available) => throw new NotImplementedException();

    public object? GetPortrait(int typeID) => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public IShortcut GetCopy() => throw new NotImplementedException();

    public bool IsEqual() => throw new NotImplementedException();

    public DragInfo GetDrag() => throw new NotImplementedException();

    public string GetLevelUpCostString() => throw new NotImplementedException();

    public bool IsUseable() => throw new NotImplementedException();

    public bool Use() => throw new NotImplementedException();

    public string GetReuseTimeText() => throw new NotImplementedException();

    public List<Combatant> GetPossibleTargets() => throw new NotImplementedException();

    public bool CanTarget() => throw new NotImplementedException();

    public IPortrait? GetPortrait() => throw new NotImplementedException();

    public string GetInfo() => throw new NotImplementedException();

    public void LoadGame() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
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
