using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class Item : BaseLanguageData, IContent, IContentSimple
{
    public int itemType;
    public bool ownDamageType;
    [TarvEditorInfo(TarvDataType.DamageType)] public int damageTypeID;
    public bool hidden;
    public WorldObject? prefab;
    public Vector3 spawnOffset;
    public bool dropable;
    public bool stealable;
    public float sympathyChange;
    public float inventorySpace = 1;
    public bool ownLimitQuantity;
    public bool limitQuantity;
    public int quantityLimit = 99;
    public bool overrideInventoryAddType;
    public InventoryAddType inventoryAddType;
    public PriceSettings price = new();
    public UseableIn useableIn = UseableIn.Both;
    public bool consume = true;
    public bool consumeShowNotification = true;
    public bool consumeShowConsole = true;
    public bool revive;
    public bool scanTarget;
    public bool scanIgnoreNotScanable;
    public bool scanIgnoreNoEntry;
    public bool ownSelection;
    public bool useScreenCombatant;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    public ItemAbilityType itemAbility;
    [TarvEditorInfo(TarvDataType.Ability)] public int learnAbilityID;
    public bool isGroupAbility;
    [TarvEditorInfo(TarvDataType.Ability)] public int useAbilityID;
    public AbilityActionType actionType;
    public int abilityLevel = 1;
    public bool abilityShowNotification = true;
    public bool abilityShowConsole = true;
    public VariableSetter variables = new();
    public bool addItems;
    public bool addRandomItem;
    public bool itemsShowNotification = true;
    public bool itemsShowConsole = true;
    public ItemGain[] items = [];
    public bool learnRecipe;
    [TarvEditorInfo(TarvDataType.CraftingRecipe)] public int recipeID;
    public int recipeQuantity = 1;
    public bool recipeShowNotification = true;
    public bool recipeShowConsole = true;
    public bool learnLog;
    public bool completeLog;
    [TarvEditorInfo(TarvDataType.LogText)] public int logTextID;
    [TarvEditorInfo(TarvDataType.Log)] public int logID;
    public bool logShowConsole = true;
    public bool ownTurnActionCost;
    public ActionCost? turnActionCostSetting;
    public bool ownPhaseActionCost;
    public ActionCost? phaseActionCostSetting;
    public EndAfter reuseType;
    public UseBlockScope reuseScope;

    /// <summary>Seconds.</summary>
    public FloatValue? reuseAfter;
    public bool ownDelay;
    public bool useDelay;

    /// <summary>Seconds.</summary>
    public FloatValue? delayTime;
    public bool callGlobalEvent;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int globalEventID;
    public bool changeClass;
    public ClassChange classChange = new();
    public bool setRandomBattleFactor;
    public float randomBattleFactor;
    public float randomBattleFactorTime = 60;
    public bool removeTurnOrder;
    public int orderChange;
    public bool changeTimebar;
    public FormulaOperator timebarChangeOperator;
    public FloatValue? timebarChange;
    public Rounding timebarChangeRounding;
    public bool changeActionsPerTurn;
    public bool changeUsedActionsPerTurn;
    public FormulaOperator actionsPerTurnChangeOperator;
    public FloatValue? actionsPerTurnChange;
    public Rounding actionsPerTurnChangeRounding;
    public EquipmentPartChange[] equipmentPartChange = [];
    public bool animate;
    public BattleAnimation[] animation = [new()];
    public string[] activationTags = [];
    public DamageDealerActivation ddActivation = new();
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;
    public TargetSettings targetSettings = new();
    public StatusChange userChange = new();
    public StatusChange targetChange = new();
    public bool variableSave = true;
    public bool variableUseWhenLoading = true;
    public VariableSetter variableChanges = new();
    public bool ownNotifications;
    public InventoryNotification? addedNotification;
    public InventoryNotification? removedNotification;
    public bool ownConsoleAddAction;
    public ConsoleTextActionPreview? consoleAddAction;
    public bool ownConsoleAction;
    public ConsoleTextActionPreview? consoleAction;
    public bool ownConsoleAdd;
    public ConsoleTextInventory? consoleAdd;
    public bool ownConsoleRemove;
    public ConsoleTextInventory? consoleRemove;
    public TypePrefabViewPortrait[] portrait = [];

    public Item() { }

    public Item(string name) : base(name) { }

    public int ID => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public TypePrefabViewPortrait? GetPortrait(int portraitTypeID) => throw new NotImplementedException();

    public bool IsUseable(MountSettings place) => throw new NotImplementedException();

    public int GetQuantityLimit() => throw new NotImplementedException();

    public bool InRange(Combatant user, Combatant target) => throw new NotImplementedException();

    public void SetReuseAfter(Combatant user, SelectedDataHandler selectedData) => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class ItemType : BaseTreeType
{
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int parentTypeID;
    [TarvEditorInfo(TarvDataType.DamageType)] public int damageTypeID;

    public ItemType() { }

    public ItemType(string name) : base(name) { }

    public override int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    protected override BaseTreeType[] Tree => Tarv.ItemTypes.data;

    protected override string IconWord => "itemtype";
}

/// <summary>A choice of items, single ones and whole types.</summary>
public class LimitItem : BaseData
{
    /// <summary>With their sub types.</summary>
    [TarvEditorInfo(TarvDataType.ItemType)] public int[] itemType = [];

    [TarvEditorInfo(TarvDataType.Item)] public int[] item = [];

    public bool Contains(int itemID, int typeID) => Contains(itemID) || ContainsType(typeID);

    public bool Contains(int itemID) => Array.IndexOf(item, itemID) >= 0;

    public bool ContainsType(int typeID) => throw new NotImplementedException();

    /// <summary>Reads the two lists from the keys of older data.</summary>
    public void UpdateData(DataObject data, string typeName, string name)
    {
        if (data.TryRead(typeName, out int[]? types))
            itemType = types;
        if (data.TryRead(name, out int[]? items))
            item = items;
    }
}

public enum ItemAbilityType { None = 0, Learn = 1, Use = 2 }

public class ItemTypesSettings(TarvProjectAsset project) : LanguageListSettings<ItemType>(project)
{
    public ItemType[] data = [new("Default Type")];

    public override string FILENAME => "itemTypes";
    public override TarvDataType DataType => TarvDataType.ItemType;
    protected override ref ItemType[] Entries => ref data;

    protected override ItemType NewEntry() => new("New");
}

public class ItemsSettings(TarvProjectAsset project) : LanguageListSettings<Item>(project)
{
    public Item[] data = [new("Default Item")];

    public override string FILENAME => "items";
    public override TarvDataType DataType => TarvDataType.Item;
    protected override ref Item[] Entries => ref data;

    protected override Item NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex) => throw new NotImplementedException();
}
