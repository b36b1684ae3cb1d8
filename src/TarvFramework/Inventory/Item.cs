using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>What an item does with an ability: it uses the ability, teaches it, or does nothing with it.</summary>
public enum ItemAbilityType
{
    None = 0,

    /// <summary>The targets learn the ability.</summary>
    Learn = 1,

    /// <summary>The item's user uses the ability on the item's targets.</summary>
    Use = 2,
}

/// <summary>Something that inventories hold and combatants can use.</summary>
public class Item : BaseItem
{
    /// <summary>Whether the item has its own damage type, instead of that of its item type.</summary>
    public bool ownDamageType;
    [TarvEditorInfo(TarvDataType.DamageType)] public int damageTypeID;

    /// <summary>Whether menus leave the item out. It is still visible in scenes.</summary>
    public bool hidden;

    /// <summary>Where the item can be used: in battle, in the field or in both. "None" is for items that are only carried.</summary>
    public UseableIn useableIn = UseableIn.Both;

    /// <summary>
    /// Whether each use removes one of these items from the inventory. If a battle event shows the use, its step "Calculate" or
    /// "Consume Costs" does this.
    /// </summary>
    public bool consume = true;
    public bool consumeShowNotification = true;
    public bool consumeShowConsole = true;

    /// <summary>Whether the item also works on dead targets and revives them.</summary>
    public bool revive;

    /// <summary>Whether the item scans enemies for the player, which completes their entries in the bestiary.</summary>
    public bool scanTarget;

    /// <summary>
    /// Whether the scan also works on combatants who can't normally be scanned; used only if <see cref="scanTarget"/> is true.
    /// </summary>
    public bool scanIgnoreNotScanable;

    /// <summary>
    /// Whether the scan also works on combatants who normally have no entry in the bestiary; used only if <see cref="scanTarget"/> is true.
    /// </summary>
    public bool scanIgnoreNoEntry;

    /// <summary>
    /// Whether the item is used on the combatant for whom the menu is open, without asking for a target;
    /// used only if <see cref="BaseItem.ownSelection"/> is true.
    /// </summary>
    public bool useScreenCombatant;
    public ItemAbilityType itemAbility;
    [TarvEditorInfo(TarvDataType.Ability)] public int learnAbilityID;

    /// <summary>Whether the targets' groups learn the ability, instead of the targets themselves.</summary>
    public bool isGroupAbility;

    /// <summary>
    /// The ability that the item uses on its targets; used only if <see cref="itemAbility"/> is
    /// "Use". The user doesn't pay the ability's costs.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Ability)] public int useAbilityID;

    /// <summary>How the item uses the ability: as a normal ability, a base attack or a counter attack.</summary>
    public AbilityActionType actionType;

    /// <summary>The level at which the item uses the ability, counted from 1.</summary>
    public int abilityLevel = 1;
    public bool abilityShowNotification = true;
    public bool abilityShowConsole = true;

    /// <summary>The changes that each use makes to game variables.</summary>
    public VariableSetter variables = new();

    /// <summary>
    /// Whether each use gives the user all of <see cref="items"/>. If <see cref="addRandomItem"/> is true, the user gets only one of them.
    /// </summary>
    public bool addItems;

    /// <summary>Whether each use gives only one of <see cref="items"/>, chosen at random.</summary>
    public bool addRandomItem;
    public bool itemsShowNotification = true;
    public bool itemsShowConsole = true;
    [TarvEditorArray] public ItemGain[] items = [];
    public bool learnRecipe;
    [TarvEditorInfo(TarvDataType.CraftingRecipe)] public int recipeID;
    public int recipeQuantity = 1;
    public bool recipeShowNotification = true;
    public bool recipeShowConsole = true;

    /// <summary>
    /// Whether each use of the item teaches the player a log text. If <see cref="completeLog"/> is
    /// true, the player learns a whole log instead.
    /// </summary>
    public bool learnLog;

    /// <summary>Whether each use teaches a whole log, instead of a single text.</summary>
    public bool completeLog;
    [TarvEditorInfo(TarvDataType.LogText)] public int logTextID;
    [TarvEditorInfo(TarvDataType.Log)] public int logID;
    public bool logShowConsole = true;

    /// <summary>Whether using the item has its own action cost in turn-based battles, instead of the one in the battle system.</summary>
    public bool ownTurnActionCost;
    public ActionCost? turnActionCostSetting;

    /// <summary>Whether using the item has its own action cost in phase battles, instead of the one in the battle system.</summary>
    public bool ownPhaseActionCost;
    public ActionCost? phaseActionCostSetting;

    /// <summary>How the item is blocked after its use: for some turns, for some seconds, or not at all ("None").</summary>
    public EndAfter reuseType;

    /// <summary>Which items are blocked after the item's use, for example only this one, or all items of its type.</summary>
    public UseBlockScope reuseScope;

    /// <summary>How long the item is blocked after its use, in turns or seconds, depending on <see cref="reuseType"/>.</summary>
    public FloatValue? reuseAfter;

    /// <summary>
    /// Whether the item has its own delay after its use, instead of the delay in the inventory
    /// settings. The item's user can't act during the delay.
    /// </summary>
    public bool ownDelay;
    public bool useDelay;

    /// <summary>How long the item's user can't act after using the item, in seconds.</summary>
    public FloatValue? delayTime;

    /// <summary>Whether using the item starts a global event. Works only if <see cref="useableIn"/> is "Field".</summary>
    public bool callGlobalEvent;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int globalEventID;

    /// <summary>Whether the item changes its targets' class.</summary>
    public bool changeClass;
    public ClassChange classChange = new();
    public bool setRandomBattleFactor;

    /// <summary>How frequent random battles are for some time after the item's use, in percent: 100 is normal, 0 prevents them.</summary>
    public float randomBattleFactor;

    /// <summary>How long <see cref="randomBattleFactor"/> lasts, in seconds.</summary>
    public float randomBattleFactorTime = 60;

    /// <summary>Whether the item removes its targets from the turn order, so that they lose their turn.</summary>
    public bool removeTurnOrder;

    /// <summary>
    /// How many places the item's targets move back in the turn order; negative to move them forward. If the battle's mode is
    /// <see cref="TurnBasedMode.MultiTurns"/>, this number is subtracted from their turn values instead.
    /// </summary>
    public int orderChange;

    /// <summary>Whether the item changes its targets' time bars; used only in active-time battles.</summary>
    public bool changeTimebar;
    public FormulaOperator timebarChangeOperator;
    public FloatValue? timebarChange;
    public Rounding timebarChangeRounding;

    /// <summary>Whether the item changes how many actions its targets have in a turn; used only in turn-based and phase battles.</summary>
    public bool changeActionsPerTurn;

    /// <summary>
    /// Which number the item changes. If true, this is how many actions the target has chosen in this turn, but not finished yet. If false,
    /// it is how many actions the target has left, including the chosen ones. Used only if <see cref="changeActionsPerTurn"/> is true.
    /// </summary>
    public bool changeUsedActionsPerTurn;
    public FormulaOperator actionsPerTurnChangeOperator;
    public FloatValue? actionsPerTurnChange;
    public Rounding actionsPerTurnChangeRounding;

    /// <summary>
    /// Changes that the item makes to the equipment parts of its targets. It can add a part, block a part, make the
    /// equipment on a part invisible, or undo such a change.
    /// </summary>
    [TarvEditorArray(TarvDataType.EquipmentPart, nameof(EquipmentPartChange.partID))] public EquipmentPartChange[] equipmentPartChange = [];

    /// <summary>Whether using the item runs the battle events in <see cref="animation"/>, one after the other.</summary>
    public bool animate;
    public BattleAnimation[] animation = [new()];

    /// <summary>
    /// Tags of damage dealers, for example of a sword's blade. Damage dealers with one of these tags can deal the item's
    /// damage, even if their own settings don't list the item.
    /// </summary>
    public string[] activationTags = [];

    /// <summary>
    /// What happens when a damage dealer, such as an arrow, hits somebody while the item is used: sounds, objects and battle events.
    /// </summary>
    public DamageDealerActivation ddActivation = new();

    /// <summary>Whether only combatants who meet <see cref="requirement"/> can use the item.</summary>
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;

    /// <summary>The combatants that the item can be used on, and its range.</summary>
    public TargetSettings targetSettings = new();

    /// <summary>How using the item changes the status of the user.</summary>
    public StatusChange userChange = new();

    /// <summary>How using the item changes the status of the targets: damage, healing and status effects.</summary>
    public StatusChange targetChange = new();

    /// <summary>Whether the item's own variables are saved with the game.</summary>
    public bool variableSave = true;

    /// <summary>
    /// Whether <see cref="variableChanges"/> are made again when a saved game is loaded, even if the variables were saved.
    /// </summary>
    public bool variableUseWhenLoading = true;

    /// <summary>Sets the item's own variables when a new stack is created. To change game variables, use <see cref="variables"/>.</summary>
    public VariableSetter variableChanges = new();

    /// <summary>
    /// Whether the notifications about gaining and losing this item have their own texts, instead of those in the inventory settings.
    /// </summary>
    public bool ownNotifications;
    public InventoryNotification? addedNotification;
    public InventoryNotification? removedNotification;
    public bool ownConsoleAddAction;
    public ConsoleTextActionPreview? consoleAddAction;
    public bool ownConsoleAction;
    public ConsoleTextActionPreview? consoleAction;

    public Item() { }

    public Item(string name) : base(name) { }

    protected override string IconWord => "item";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        turnActionCostSetting = OlderCost(data, "turnActionCost", ownTurnActionCost) ?? turnActionCostSetting;
        phaseActionCostSetting = OlderCost(data, "phaseActionCost", ownPhaseActionCost) ?? phaseActionCostSetting;
    }

    private static ActionCost? OlderCost(DataObject data, string key, bool own)
    {
        if (!own || data.GetFile(key) is not { } value)
            return null;
        var read = new ActionCost();
        read.cost.SetData(value);
        return read;
    }

    public IPortrait? GetPortrait(int typeID) => TypePrefabViewPortrait.GetPortrait(typeID, portrait, prefab);

    public bool IsUseable(UseableIn useIn) => useableIn.Covers(useIn);

    public bool InRange(Combatant user, Combatant target) => useableIn != UseableIn.None && targetSettings.InRange(user, target);

    public bool InRange(Combatant user, BattleGridCellComponent target) => useableIn != UseableIn.None && targetSettings.InRange(user, target);

    /// <summary>Returns a new copy of the object that shows the item in a scene; null if there is no such object.</summary>
    public WorldObject? GetPrefabInstance() => prefab.IsAlive() ? HaldenWrapper.Instantiate(prefab) : null;

    /// <summary>Fills a list with the battle events that show how the item is used.</summary>
    public void GetAnimations(List<BattleEvent> list, Combatant user)
    {
        if (animate)
            foreach (var entry in animation)
                entry.GetEvent(list, user);
    }

    public void Use(
        ItemShortcut? item, Combatant user, List<Combatant> targets, bool animate, bool doConsume, VariableHandler? localVariables,
        SelectedDataHandler? selectedData) => Use(item, user, targets, animate, doConsume, null, 1, 1, localVariables, selectedData);

    /// <summary>Uses the item immediately. The caller has to check first whether the user can use it.</summary>
    /// <param name="item">The stack from which the used item is taken; null for any stack.</param>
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

    /// <summary>
    /// Called after the item has been used. Depending on the settings, blocks the item and keeps the user from acting for a while.
    /// </summary>
    public void SetReuseAfter(Combatant user, SelectedDataHandler? selectedData)
    {
        if (reuseType != EndAfter.None && reuseAfter != null)
            user.Battle.AddUseBlock(new(UseBlockType.Item, reuseScope, ID, reuseAfter.GetValue(user, user, null, selectedData), reuseType));
        var general = Tarv.InventorySettings;
        if ((ownDelay ? useDelay : general.useDelay) && (ownDelay ? delayTime : general.delayTime) is { } delay)
            user.Battle.DelayTime = delay.GetValue(user, user, null, selectedData);
    }
}

public class ItemsSettings(TarvProjectAsset project) : LanguageListSettings<Item>(project, [new("Default Item")])
{
    public override string FILENAME => "items";
    public override TarvDataType DataType => TarvDataType.Item;

    protected override string TypeOf(int index) => Tarv.ItemTypes.GetName(data[index].itemType);
}
