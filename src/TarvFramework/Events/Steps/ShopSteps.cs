using TarvFramework.Shop;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add To Shop"), TarvNodeInfo("Game/Shop")]
public class AddToShopStep : BaseEventStep
{
    /// <summary>
    /// The key under which the running game stores the shop's stock. The step that opens the shop has to use the same key.
    /// </summary>
    [TarvEditorHelp("Scene ID")] public StringValue sceneID = new();

    /// <summary>Whether to add everything that the shop <see cref="shopID"/> sells.</summary>
    public bool addFromShop;
    [TarvEditorInfo(TarvDataType.Shop)] public int shopID;

    /// <summary>Whether to use only one of the loot tables in <see cref="lootID"/>, chosen at random, instead of all.</summary>
    [TarvEditorHelp("Get Random")] public bool lootRandom;
    [TarvEditorInfo(TarvDataType.Loot, noAutoAdd = true)] public int[] lootID = [];
    [TarvEditorArray(TarvDataType.Item, nameof(ShopItem.itemID))] public ShopItem[] item = [];
    [TarvEditorArray(TarvDataType.Weapon, nameof(ShopWeapon.equipID))] public ShopWeapon[] weapon = [];
    [TarvEditorArray(TarvDataType.Armor, nameof(ShopArmor.equipID))] public ShopArmor[] armor = [];
    [TarvEditorArray(TarvDataType.Ability, nameof(ShopAbility.abilityID))] public ShopAbility[] ability = [];
    public ShopCombatant[] combatant = [];
    [TarvEditorArray(TarvDataType.AIBehaviour, nameof(ShopAIBehaviour.aiBehaviourID))] public ShopAIBehaviour[] aiBehaviour = [];
    [TarvEditorArray(TarvDataType.AIRuleset, nameof(ShopAIRuleset.aiRulesetID))] public ShopAIRuleset[] aiRuleset = [];
    [TarvEditorArray(TarvDataType.CraftingRecipe, nameof(ShopCraftingRecipe.recipeID))] public ShopCraftingRecipe[] craftingRecipe = [];

    public override string GetNodeDetails() => $"{sceneID}{If(addFromShop, $": {Tarv.Shops.GetName(shopID)}")}";

    protected override void Run(BaseEvent baseEvent)
    {
        var id = sceneID.GetValue();
        if (!Tarv.Game.Scene.GetShop(id, out var stock))
            stock = [];
        if (addFromShop)
            Tarv.Shops.Get(shopID).GetItemList(stock);
        ShopStock.AddLoot(stock, lootID, lootRandom);
        ShopStock.Add(stock, item, weapon, armor, ability, combatant, aiBehaviour, aiRuleset, craftingRecipe);
        Tarv.Game.Scene.SetShop(id, stock);
    }
}

[TarvEditorHelp("Open Shop"), TarvNodeInfo("Game/Shop", "UI/Menu"), TarvEventStep(typeof(GameEvent))]
public class OpenShopStep : BaseEventCheckStep
{
    [TarvEditorInfo(TarvDataType.Shop)] public int shopID;

    /// <summary>
    /// The key under which the game remembers the shop's stock, if the shop's settings allow this. If empty, the shop is restocked each time it
    /// opens.
    /// </summary>
    public string sceneID = "";

    /// <summary>Whether prices depend on how much the faction <see cref="factionID"/> likes the player.</summary>
    public bool useFaction;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    public override string GetNodeDetails() => $"{Tarv.Shops.GetName(shopID)}{If(useFaction, $" ({Tarv.Factions.GetName(factionID)})")}";

    public override string GetNextName(int index) => index switch { 0 => "Bought Something", 1 => "Bought Nothing", _ => "" };

    public override void Execute(BaseEvent baseEvent)
    {
        if (baseEvent is GameEvent running)
            running.OpenShop(shopID, sceneID, useFaction ? factionID : -1, next, nextFail);
        else
            baseEvent.StepFinished(nextFail);
    }
}

[TarvEditorHelp("Close Shop"), TarvNodeInfo("Game/Shop", "UI/Menu"), TarvEventStep(typeof(GameEvent))]
public class CloseShopStep : BaseEventStep
{
    [TarvEditorHelp("Close All")] public bool all;
    [TarvEditorInfo(TarvDataType.Shop)] public int shopID;

    public override string GetNodeDetails() => all ? "All" : Tarv.Shops.GetName(shopID);

    protected override void Run(BaseEvent baseEvent)
    {
        if (all)
            Tarv.Menu.CloseAllShops();
        else
            Tarv.Menu.CloseShop(shopID);
    }
}

[TarvEditorHelp("Clear Shop Data"), TarvNodeInfo("Game/Shop")]
public class ClearShopDataStep : BaseEventStep
{
    /// <summary>
    /// Whether the shop has nothing to sell from now on. Otherwise, it gets its full stock again when it next opens. An open shop keeps its
    /// stock until it closes. Has no effect on a shop that the game doesn't remember yet.
    /// </summary>
    [TarvEditorHelp("Empty Shop")] public bool empty;

    /// <summary>The key under which the game remembers the shop's stock; empty for all shops.</summary>
    public StringValue sceneID = new();

    public override string GetNodeDetails() => $"{sceneID}: {(empty ? "Clear" : "Reset")}";

    protected override void Run(BaseEvent baseEvent) => Tarv.Game.Scene.ClearShop(sceneID.GetValue(), empty);
}

/// <summary>Checks how many different things of the chosen types a shop has left. A shop that the game doesn't remember counts as empty.</summary>
[TarvEditorHelp("Check Shop Stock"), TarvNodeInfo("Game/Shop", "Check/Game")]
public class CheckShopStockStep : BaseEventCheckStep
{
    public StringValue sceneID = new();
    public bool useItems = true;
    public bool useWeapons = true;
    public bool useArmors = true;
    public bool useAbilities = true;
    public bool useCombatants = true;
    public VariableValueCheck check;
    public EventFloat checkValue = new();
    public EventFloat? checkValue2;

    public override string GetNodeDetails() => $"{sceneID}: {Comparison(check, checkValue, checkValue2)}";

    protected override bool Check(BaseEvent baseEvent)
    {
        var count = Tarv.Game.Scene.GetShop(sceneID.GetValue(), out var stock) ? stock.FindAll(Counts).Count : 0;
        return ValueHelper.CheckVariableValue(count, checkValue.GetValue(baseEvent), checkValue2?.GetValue(baseEvent) ?? 0, check);
    }

    private bool Counts(ShopWrapperShortcut entry) => useItems && entry.IsItem || useWeapons && entry.IsWeapon || useArmors && entry.IsArmor
        || useAbilities && entry.IsAbility || useCombatants && entry.IsCombatant;
}
