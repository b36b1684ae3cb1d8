using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What using an item does with an ability.</summary>
public enum ItemAbilityType
{
    None = 0,

    /// <summary>Its targets learn it.</summary>
    Learn = 1,

    /// <summary>Its user uses it on the item's targets.</summary>
    Use = 2,
}

/// <summary>Something that inventories hold and combatants use.</summary>
public class Item : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemType;

    /// <summary>Overrules the item type's.</summary>
    public bool ownDamageType;
    [TarvEditorInfo(TarvDataType.DamageType)] public int damageTypeID;

    /// <summary>Menus leave it out; what lies in a scene is still shown.</summary>
    public bool hidden;

    /// <summary>Stands for the item in a scene and in rendered portraits.</summary>
    public WorldObject? prefab;

    /// <summary>From where its object is put.</summary>
    public Vector3 spawnOffset;

    /// <summary>The player may throw it away.</summary>
    public bool dropable;

    /// <summary>Attacks that steal can take it.</summary>
    public bool stealable;

    /// <summary>Added to what a faction thinks of somebody who takes the item from it.</summary>
    public float sympathyChange;

    /// <summary>What one of them occupies.</summary>
    public float inventorySpace = 1;

    /// <summary>Overrules the inventory settings' limit.</summary>
    public bool ownLimitQuantity;

    /// <summary>Only with <see cref="ownLimitQuantity"/>; false means any number.</summary>
    public bool limitQuantity;
    public int quantityLimit = 99;

    /// <summary>It is stacked in its own way, not as the inventory settings say.</summary>
    public bool overrideInventoryAddType;
    public InventoryAddType inventoryAddType;
    public PriceSettings price = new();

    /// <summary>None is for things that are only carried.</summary>
    public UseableIn useableIn = UseableIn.Both;

    /// <summary>Each use takes one away.</summary>
    public bool consume = true;
    public bool consumeShowNotification = true;
    public bool consumeShowConsole = true;

    /// <summary>Brings dead targets back to life, which get the changes too.</summary>
    public bool revive;

    /// <summary>Completes the bestiary's entry of an enemy.</summary>
    public bool scanTarget;

    /// <summary>Also of those who can't be scanned.</summary>
    public bool scanIgnoreNotScanable;

    /// <summary>Also of those who have no entry by themselves.</summary>
    public bool scanIgnoreNoEntry;

    /// <summary>Overrules how menus ask for the target.</summary>
    public bool ownSelection;

    /// <summary>Menus use it on the combatant they show, without asking.</summary>
    public bool useScreenCombatant;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    public ItemAbilityType itemAbility;
    [TarvEditorInfo(TarvDataType.Ability)] public int learnAbilityID;

    /// <summary>The targets' groups learn it, not they themselves.</summary>
    public bool isGroupAbility;

    /// <summary>Used on the item's targets, without costs.</summary>
    [TarvEditorInfo(TarvDataType.Ability)] public int useAbilityID;

    /// <summary>As what the ability counts when it is used.</summary>
    public AbilityActionType actionType;

    /// <summary>Counted from 1.</summary>
    public int abilityLevel = 1;
    public bool abilityShowNotification = true;
    public bool abilityShowConsole = true;

    /// <summary>Changes of the game's variables by each use.</summary>
    public VariableSetter variables = new();

    /// <summary>Each use gives the user <see cref="items"/>, or one of them.</summary>
    public bool addItems;

    /// <summary>Each use gives one of them alone.</summary>
    public bool addRandomItem;
    public bool itemsShowNotification = true;
    public bool itemsShowConsole = true;
    [TarvEditorArray] public ItemGain[] items = [];
    public bool learnRecipe;
    [TarvEditorInfo(TarvDataType.CraftingRecipe)] public int recipeID;
    public int recipeQuantity = 1;
    public bool recipeShowNotification = true;
    public bool recipeShowConsole = true;

    /// <summary>Each use teaches a text of a log, or a whole log.</summary>
    public bool learnLog;

    /// <summary>A whole log at once, not a single text of it.</summary>
    public bool completeLog;
    [TarvEditorInfo(TarvDataType.LogText)] public int logTextID;
    [TarvEditorInfo(TarvDataType.Log)] public int logID;
    public bool logShowConsole = true;

    /// <summary>In turn-based battles it costs what the next field says, not what the battle system does.</summary>
    public bool ownTurnActionCost;
    public ActionCost? turnActionCostSetting;

    /// <summary>The same for phase battles.</summary>
    public bool ownPhaseActionCost;
    public ActionCost? phaseActionCostSetting;

    /// <summary>How long the item can't be used again.</summary>
    public EndAfter reuseType;

    /// <summary>Whether that holds for it alone, or for others of its type.</summary>
    public UseBlockScope reuseScope;

    /// <summary>Turns or seconds.</summary>
    public FloatValue? reuseAfter;

    /// <summary>Overrules the inventory settings' delay after a use.</summary>
    public bool ownDelay;
    public bool useDelay;

    /// <summary>Seconds.</summary>
    public FloatValue? delayTime;

    /// <summary>Only for items of the field.</summary>
    public bool callGlobalEvent;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int globalEventID;

    /// <summary>Targets change their class.</summary>
    public bool changeClass;
    public ClassChange classChange = new();
    public bool setRandomBattleFactor;

    /// <summary>Percent of the usual chance of random battles.</summary>
    public float randomBattleFactor;

    /// <summary>Seconds.</summary>
    public float randomBattleFactorTime = 60;

    // The target loses its place in the turn order, or moves by so many; positive is later.

    /// <summary>Targets lose their turn.</summary>
    public bool removeTurnOrder;

    /// <summary>Places that targets move back in the turn order; negative moves them forward.</summary>
    public int orderChange;

    /// <summary>The time bar of targets changes, in active time battles.</summary>
    public bool changeTimebar;
    public FormulaOperator timebarChangeOperator;
    public FloatValue? timebarChange;
    public Rounding timebarChangeRounding;

    /// <summary>In turn-based and phase battles, targets get more actions or lose some.</summary>
    public bool changeActionsPerTurn;

    /// <summary>Changes the actions used, not those available.</summary>
    public bool changeUsedActionsPerTurn;
    public FormulaOperator actionsPerTurnChangeOperator;
    public FloatValue? actionsPerTurnChange;
    public Rounding actionsPerTurnChangeRounding;

    /// <summary>Gives targets equipment parts, or takes some.</summary>
    [TarvEditorArray(TarvDataType.EquipmentPart, nameof(EquipmentPartChange.partID))] public EquipmentPartChange[] equipmentPartChange = [];

    /// <summary>The use is shown by battle events, in their order.</summary>
    public bool animate;
    public BattleAnimation[] animation = [new()];

    /// <summary>The item's action switches damage dealers with these tags.</summary>
    public string[] activationTags = [];

    /// <summary>What weapons and missiles do when they hit for it.</summary>
    public DamageDealerActivation ddActivation = new();

    /// <summary>Who may use it.</summary>
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;
    public TargetSettings targetSettings = new();
    public StatusChange userChange = new();
    public StatusChange targetChange = new();

    // What each new stack's own variables start with, and whether they are saved.

    /// <summary>The item's own variables are saved with the game.</summary>
    public bool variableSave = true;

    /// <summary>The changes are made once more after a saved game's variables were read.</summary>
    public bool variableUseWhenLoading = true;

    /// <summary>The variables that new stacks start with; <see cref="variables"/> are the game's.</summary>
    public VariableSetter variableChanges = new();

    /// <summary>Overrules the inventory settings; the other flags of this kind overrule the console settings.</summary>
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

    protected override string IconWord => "item";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        OlderStacking.Read(data, ref overrideInventoryAddType, ref inventoryAddType);
        turnActionCostSetting = OlderCost(data, "turnActionCost", ownTurnActionCost) ?? turnActionCostSetting;
        phaseActionCostSetting = OlderCost(data, "phaseActionCost", ownPhaseActionCost) ?? phaseActionCostSetting;
        OlderPortraits.Read(data, ref portrait);
    }

    private static ActionCost? OlderCost(DataObject data, string key, bool own)
    {
        if (!own || data.GetFile(key) is not { } value)
            return null;
        var read = new ActionCost();
        read.cost.SetData(value);
        return read;
    }

    public int TypeID => itemType;

    public IContentSimple? GetTypeContent() => Tarv.ItemTypes.Get(itemType);

    public string GetInfo(Combatant? c) => "";

    public IPortrait? GetPortrait(int typeID) => TypePrefabViewPortrait.GetPortrait(typeID, portrait, prefab);

    public bool IsUseable(UseableIn useIn) => useableIn.Covers(useIn);

    /// <summary>How many an inventory may hold; −1 for any number.</summary>
    public int GetQuantityLimit() => Tarv.InventorySettings.GetQuantityLimit(ownLimitQuantity, limitQuantity, quantityLimit);

    public bool InRange(Combatant user, Combatant target) => useableIn != UseableIn.None && targetSettings.InRange(user, target);

    public bool InRange(Combatant user, BattleGridCellComponent target) => useableIn != UseableIn.None && targetSettings.InRange(user, target);

    /// <summary>A new copy of the object that stands for it in the scene.</summary>
    public WorldObject? GetPrefabInstance() => prefab.IsAlive() ? HaldenWrapper.Instantiate(prefab) : null;

    /// <summary>Adds the battle events of a use.</summary>
    public void GetAnimations(List<BattleEvent> list, Combatant user)
    {
        if (animate)
            foreach (var entry in animation)
                entry.GetEvent(list, user);
    }

    public void Use(
        ItemShortcut? item, Combatant user, List<Combatant> targets, bool animate, bool doConsume, VariableHandler? localVariables,
        SelectedDataHandler? selectedData) => Use(item, user, targets, animate, doConsume, null, 1, 1, localVariables, selectedData);

    /// <summary>Tests nothing: whoever calls it has decided that the use may happen.</summary>
    /// <param name="item">The stack that one is taken from; none takes it from any.</param>
    public void Use(
        ItemShortcut? item, Combatant user, List<Combatant> targets, bool animate, bool doConsume, BaseAction? action,
        float damageFactor, float damageMultiplier, VariableHandler? localVariables, SelectedDataHandler? selectedData)
    {
        var use = new ItemUse(this, user, animate, action, damageFactor, damageMultiplier, localVariables, selectedData);
        use.ChangeUser();
        foreach (var target in targets.ToArray())
            use.On(target);
        use.UseAbility(targets);
        variables.SetVariables();
        use.Teach(targets);
        if (setRandomBattleFactor)
            Tarv.Game.SetRandomBattleFactor(randomBattleFactor, randomBattleFactorTime);
        if (doConsume)
            Consume(user, item);
        use.Give();
        if (user.IsPlayerControlled())
            Tarv.Statistic.ItemUsed(ID);
        if (callGlobalEvent && useableIn == UseableIn.Field)
            Tarv.GlobalEvents.CallGlobalEvent(globalEventID, user);
    }

    public void Consume(Combatant user, ItemShortcut? item)
    {
        if (!consume)
            return;
        if (item == null)
            user.Inventory.Items.Remove(ID, 1, consumeShowNotification, consumeShowConsole);
        else
            user.Inventory.Items.Remove(item, 1, consumeShowNotification, consumeShowConsole);
    }

    /// <summary>Blocks the item for a while, and the user for the delay.</summary>
    public void SetReuseAfter(Combatant user, SelectedDataHandler? selectedData)
    {
        if (reuseType != EndAfter.None && reuseAfter != null)
            user.Battle.AddUseBlock(new(UseBlockType.Item, reuseScope, ID, reuseAfter.GetValue(user, user, null, selectedData), reuseType));
        var general = Tarv.InventorySettings;
        if ((ownDelay ? useDelay : general.useDelay) && (ownDelay ? delayTime : general.delayTime) is { } delay)
            user.Battle.DelayTime = delay.GetValue(user, user, null, selectedData);
    }
}

public class ItemsSettings(TarvProjectAsset project) : LanguageListSettings<Item>(project)
{
    public Item[] data = [new("Default Item")];

    public override string FILENAME => "items";
    public override TarvDataType DataType => TarvDataType.Item;
    protected override ref Item[] Entries => ref data;

    protected override Item NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex) =>
        DefinitionList.GetTypedNames(this, data, addIndex, static entry => Tarv.ItemTypes.GetName(entry.itemType));
}
