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

    /// <summary>The damage type that its targets play is said here, not by its ability or item type.</summary>
    public bool ownDamageType;
    [TarvEditorInfo(TarvDataType.DamageType)] public int damageTypeID;

    /// <summary>Menus leave the item out; where it lies in a scene it is still seen.</summary>
    public bool hidden;

    /// <summary>The template that stands for the item where it lies in a scene, and in rendered portraits.</summary>
    public WorldObject? prefab;

    /// <summary>How far from its place in the scene the object appears.</summary>
    public Vector3 spawnOffset;

    /// <summary>Whether the player can throw it away.</summary>
    public bool dropable;

    /// <summary>Attacks that steal can take it.</summary>
    public bool stealable;

    /// <summary>How much stealing it changes the sympathy of its owner's faction for the thief's. Negative values lower it.</summary>
    public float sympathyChange;

    /// <summary>The space that a single one takes in an inventory; of use only where inventories are limited.</summary>
    public float inventorySpace = 1;

    /// <summary>How many an inventory can hold is said here, not by the inventory settings.</summary>
    public bool ownLimitQuantity;

    /// <summary>An inventory can hold only so many; without this any number. Only with <see cref="ownLimitQuantity"/>.</summary>
    public bool limitQuantity;
    public int quantityLimit = 99;

    /// <summary>How new ones join those that are held, as one stack or several, is said here, not by the inventory settings.</summary>
    public bool overrideInventoryAddType;
    public InventoryAddType inventoryAddType;
    public PriceSettings price = new();

    /// <summary>Whether it can be used in battle, in the field or in both. "None" is for things that are only carried.</summary>
    public UseableIn useableIn = UseableIn.Both;

    /// <summary>Each use takes one away.</summary>
    public bool consume = true;
    public bool consumeShowNotification = true;
    public bool consumeShowConsole = true;

    /// <summary>The item also works on the dead, and brings them back to life.</summary>
    public bool revive;

    /// <summary>Tells the player all about its target: the target's entry in the bestiary becomes complete.</summary>
    public bool scanTarget;

    /// <summary>Also completes the bestiary's entries of combatants who can't be scanned; only with <see cref="scanTarget"/>.</summary>
    public bool scanIgnoreNotScanable;

    /// <summary>Also completes the bestiary's entries of combatants who get none by themselves; only with <see cref="scanTarget"/>.</summary>
    public bool scanIgnoreNoEntry;

    /// <summary>How menus ask for the target is said here, not by the menu settings.</summary>
    public bool ownSelection;

    /// <summary>Menus use it on the combatant whom they show, without asking for a target.</summary>
    public bool useScreenCombatant;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    public ItemAbilityType itemAbility;
    [TarvEditorInfo(TarvDataType.Ability)] public int learnAbilityID;

    /// <summary>The targets' groups learn the ability, not the targets themselves.</summary>
    public bool isGroupAbility;

    /// <summary>The ability that is used on the item's targets; it costs nothing.</summary>
    [TarvEditorInfo(TarvDataType.Ability)] public int useAbilityID;

    /// <summary>Whether the ability counts as an ability, a base attack or a counter attack when the item uses it.</summary>
    public AbilityActionType actionType;

    /// <summary>The level of the ability, counted from 1.</summary>
    public int abilityLevel = 1;
    public bool abilityShowNotification = true;
    public bool abilityShowConsole = true;

    /// <summary>Game variables that each use changes.</summary>
    public VariableSetter variables = new();

    /// <summary>Each use gives the user <see cref="items"/>, or one of them.</summary>
    public bool addItems;

    /// <summary>Each use gives one of <see cref="items"/>, drawn by lot, not all of them.</summary>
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

    /// <summary>Each use teaches a whole log, not a single text of it.</summary>
    public bool completeLog;
    [TarvEditorInfo(TarvDataType.LogText)] public int logTextID;
    [TarvEditorInfo(TarvDataType.Log)] public int logID;
    public bool logShowConsole = true;

    /// <summary>How many of a turn's actions it costs in turn-based battles is said here, not by the battle system.</summary>
    public bool ownTurnActionCost;
    public ActionCost? turnActionCostSetting;

    /// <summary>How many of a turn's actions it costs in phase battles is said here, not by the battle system.</summary>
    public bool ownPhaseActionCost;
    public ActionCost? phaseActionCostSetting;

    /// <summary>Whether it can't be used again for some turns, for some time, or is free at once.</summary>
    public EndAfter reuseType;

    /// <summary>Whether the wait until the next use holds for it alone, or also for others of its type.</summary>
    public UseBlockScope reuseScope;

    /// <summary>How long it can't be used again: turns or seconds, as <see cref="reuseType"/> says.</summary>
    public FloatValue? reuseAfter;

    /// <summary>How long the user can't act afterwards is said here, not by the inventory settings.</summary>
    public bool ownDelay;
    public bool useDelay;

    /// <summary>Seconds after the use in which the user can't act.</summary>
    public FloatValue? delayTime;

    /// <summary>The use starts a global event; only for what can be used in the field alone.</summary>
    public bool callGlobalEvent;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int globalEventID;

    /// <summary>Targets change their class.</summary>
    public bool changeClass;
    public ClassChange classChange = new();
    public bool setRandomBattleFactor;

    /// <summary>How often random battles come afterwards, in percent: 100 is the usual, 0 means never.</summary>
    public float randomBattleFactor;

    /// <summary>Seconds for which <see cref="randomBattleFactor"/> counts.</summary>
    public float randomBattleFactorTime = 60;

    // The target loses its place in the turn order, or moves by so many; positive is later.

    /// <summary>Targets lose their turn.</summary>
    public bool removeTurnOrder;

    /// <summary>Places that targets move back in the turn order; negative moves them forward.</summary>
    public int orderChange;

    /// <summary>Changes how full its targets' time bars are, in active-time battles.</summary>
    public bool changeTimebar;
    public FormulaOperator timebarChangeOperator;
    public FloatValue? timebarChange;
    public Rounding timebarChangeRounding;

    /// <summary>Gives its targets more actions in the turn, or takes some; in turn-based and phase battles.</summary>
    public bool changeActionsPerTurn;

    /// <summary>Changes how many actions the targets have used in the turn, not how many they have.</summary>
    public bool changeUsedActionsPerTurn;
    public FormulaOperator actionsPerTurnChangeOperator;
    public FloatValue? actionsPerTurnChange;
    public Rounding actionsPerTurnChangeRounding;

    /// <summary>Gives targets equipment parts, or takes some.</summary>
    [TarvEditorArray(TarvDataType.EquipmentPart, nameof(EquipmentPartChange.partID))] public EquipmentPartChange[] equipmentPartChange = [];

    /// <summary>The battle events that follow show the use, one after the other.</summary>
    public bool animate;
    public BattleAnimation[] animation = [new()];

    /// <summary>Damage dealers that have one of these tags hurt during the use, even if they weren't made for it.</summary>
    public string[] activationTags = [];

    /// <summary>Sounds and objects where a damage dealer, as a blade or an arrow, hits somebody with it.</summary>
    public DamageDealerActivation ddActivation = new();

    /// <summary>Only who meets <see cref="requirement"/> may use it.</summary>
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;

    /// <summary>Whom it can be used on, and how far it reaches.</summary>
    public TargetSettings targetSettings = new();

    /// <summary>What the use does to its user.</summary>
    public StatusChange userChange = new();

    /// <summary>What the use does to its targets: damage, healing, status effects.</summary>
    public StatusChange targetChange = new();

    // What each new stack's own variables start with, and whether they are saved.

    /// <summary>The item's own variables are saved with the game.</summary>
    public bool variableSave = true;

    /// <summary>Whether the variable changes are made again when a saved game is loaded, after its variables have been read.</summary>
    public bool variableUseWhenLoading = true;

    /// <summary>The variables of its own with which a new stack starts; <see cref="variables"/> are those of the game.</summary>
    public VariableSetter variableChanges = new();

    /// <summary>Whether gains and losses have their own texts here, instead of those in the inventory settings.</summary>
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

    /// <summary>Returns a new copy of the object that shows it in a scene.</summary>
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
