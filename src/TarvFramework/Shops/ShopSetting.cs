using System.Collections.Generic;
using Halden;

namespace TarvFramework.Shop;

/// <summary>What a shop sells and buys, at which prices, and how it affects the game while it is open.</summary>
public class ShopSetting : BaseContentData
{
    [TarvEditorInfo(TarvDataType.ShopLayout)] public int layoutID;
    public bool blockControl = true;

    /// <summary>Whether all move AIs stop while the shop is open.</summary>
    public bool blockMoveAI;

    /// <summary>Whether the shopkeeper's move AI stops while the shop is open, even if those of other combatants continue.</summary>
    public bool blockOwnerMoveAI;

    /// <summary>Whether keys that start actions are blocked while the shop is open.</summary>
    public bool blockControlMaps;
    public bool pauseGame;

    /// <summary>Whether the play time stops while the shop is open; used only if <see cref="pauseGame"/> is true.</summary>
    public bool pauseTime;

    /// <summary>Whether animations and movements stop while the shop is open; used only if <see cref="pauseGame"/> is true.</summary>
    public bool freezePause;

    /// <summary>
    /// Whether time runs at the speed <see cref="timeScale"/> while the shop is open; used only if <see cref="pauseGame"/> is false.
    /// </summary>
    public bool setTimeScale;

    /// <summary>
    /// Whether to change only the speed of battles and events, instead of the whole game's; used
    /// only if <see cref="setTimeScale"/> is true.
    /// </summary>
    public bool setTarvScale;

    /// <summary>
    /// How fast time runs while the shop is open: 1 is normal, 0 stops it. Used only if <see cref="setTimeScale"/> is true.
    /// </summary>
    public float timeScale = 1;

    /// <summary>Whether the game remembers the shop's stock. Otherwise the shop gets new stock each time it opens.</summary>
    public bool saveShop;

    /// <summary>Whether things that the player sells here are added to the shop's stock, so that the player can buy them back.</summary>
    public bool saveSold;

    /// <summary>Whether the shop has its own background pictures, instead of those of its layout or of the menu settings.</summary>
    public bool ownBG;
    public BackgroundImage[] background = [];

    /// <summary>
    /// Whether the player can sell items and equipment of all types here. Otherwise only those in <see cref="sellItemTypeID"/>.
    /// </summary>
    [OldName("sellAllTypes")] public bool sellAllItemTypes = true;
    [TarvEditorInfo(TarvDataType.ItemType, noAutoAdd = true)] public int[] sellItemTypeID = [];

    /// <summary>
    /// Whether the player can sell AI behaviours and rulesets of all types here. Otherwise only those in <see cref="sellAITypeID"/>.
    /// </summary>
    public bool sellAllAITypes = true;
    [TarvEditorInfo(TarvDataType.AIType, noAutoAdd = true)] public int[] sellAITypeID = [];

    /// <summary>
    /// Whether the player can sell crafting recipes of all types here. Otherwise only those in <see cref="sellCraftingTypeID"/>.
    /// </summary>
    public bool sellAllCraftingTypes = true;
    [TarvEditorInfo(TarvDataType.CraftingType, noAutoAdd = true)] public int[] sellCraftingTypeID = [];
    [TarvEditorInfo(TarvDataType.Currency)] public int currencyID;

    /// <summary>
    /// Whether the shop has its own exchange rate from the project's first currency to the shop's currency, instead of the general rate.
    /// </summary>
    public bool setExchangeRate;
    public float exchangeRate = 1;

    /// <summary>How the prices that the player pays are rounded to whole numbers, after all other changes.</summary>
    public Rounding buyPriceRounding;
    public Rounding sellPriceRounding;

    /// <summary>Whether <see cref="buyPriceModifier"/> replaces the faction's factor for the prices at which the player buys.</summary>
    public bool useBuyPriceModifier;
    public FloatValue? buyPriceModifier;

    /// <summary>Whether <see cref="sellPriceModifier"/> replaces the faction's factor for the prices at which the player sells.</summary>
    public bool useSellPriceModifier;
    public FloatValue? sellPriceModifier;

    /// <summary>
    /// Whether the shop plays <see cref="playMusic"/> while it is open. When it closes, <see cref="playStored"/> continues stored music.
    /// </summary>
    public bool ownMusic;

    /// <summary>
    /// The number under which the previous music is stored when the shop opens. To continue this music afterwards, use the same
    /// number in <see cref="playStored"/>.
    /// </summary>
    public int musicStoreID = 1;
    public PlayMusic? playMusic;
    public PlayMusicStored? playStored;

    /// <summary>Whether the shop uses only one of the loot tables in <see cref="lootID"/>, chosen at random, instead of all.</summary>
    public bool lootRandom;
    [TarvEditorInfo(TarvDataType.Loot, noAutoAdd = true)] public int[] lootID = [];

    /// <summary>
    /// The items that the shop can sell, each with its own chance and conditions. Other kinds of goods have their own lists.
    /// </summary>
    [TarvEditorArray(TarvDataType.Item, nameof(ShopItem.itemID))] public ShopItem[] item = [];
    [TarvEditorArray(TarvDataType.Weapon, nameof(ShopWeapon.equipID))] public ShopWeapon[] weapon = [];
    [TarvEditorArray(TarvDataType.Armor, nameof(ShopArmor.equipID))] public ShopArmor[] armor = [];
    [TarvEditorArray(TarvDataType.Ability, nameof(ShopAbility.abilityID))] public ShopAbility[] ability = [];
    public ShopCombatant[] combatant = [];
    [TarvEditorArray(TarvDataType.AIBehaviour, nameof(ShopAIBehaviour.aiBehaviourID))] public ShopAIBehaviour[] aiBehaviour = [];
    [TarvEditorArray(TarvDataType.AIRuleset, nameof(ShopAIRuleset.aiRulesetID))] public ShopAIRuleset[] aiRuleset = [];
    [TarvEditorArray(TarvDataType.CraftingRecipe, nameof(ShopCraftingRecipe.recipeID))] public ShopCraftingRecipe[] craftingRecipe = [];

    public ShopSetting() { }

    public ShopSetting(string name) : base(name) { }

    protected override string IconWord => "shop";

    /// <summary>Adds new stock for the shop to the list. Each thing's chance and conditions decide whether it is included.</summary>
    public void GetItemList(List<ShopWrapperShortcut> list)
    {
        ShopStock.AddLoot(list, lootID, lootRandom);
        ShopStock.Add(list, item, weapon, armor, ability, combatant, aiBehaviour, aiRuleset, craftingRecipe);
    }

    /// <summary>Converts a price from the project's first currency to the shop's currency.</summary>
    public float ExchangeCurrency(float amount) => setExchangeRate
        ? amount / Tarv.Game.GetExchangeRate(0) * exchangeRate : Tarv.Game.ExchangeCurrency(0, amount, currencyID);
}

/// <summary>Fills the stock of shops.</summary>
internal static class ShopStock
{
    /// <summary>Adds the items and equipment from loot tables to a shop's goods. Leaves out money, recipes and AIs.</summary>
    /// <param name="onlyOne">Whether to use only one of the loot tables, chosen at random.</param>
    public static void AddLoot(List<ShopWrapperShortcut> list, int[] lootID, bool onlyOne)
    {
        if (onlyOne && lootID.Length > 1)
            lootID = [lootID[Chance.Int(0, lootID.Length)]];
        List<IShortcut> found = [];
        foreach (var id in lootID)
            Tarv.Loot.Get(id).Get(ref found, Tarv.Game.ActiveGroup.Leader, useAddType: true);
        foreach (var thing in found)
            if (thing is ItemShortcut or EquipShortcut)
                list.Add(new(thing, -1));
    }

    public static void Add(List<ShopWrapperShortcut> list, params ShopBaseItem[][] goods)
    {
        foreach (var kind in goods)
            foreach (var good in kind)
                good.AddShortcut(list);
    }
}
