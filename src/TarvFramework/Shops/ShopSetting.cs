using System.Collections.Generic;
using Halden;

namespace TarvFramework.Shop;

/// <summary>What a shop deals in, and on which terms.</summary>
public class ShopSetting : BaseContentData
{
    [TarvEditorInfo(TarvDataType.ShopLayout)] public int layoutID;
    public bool blockControl = true;

    /// <summary>While the shop is open, no move AI walks anybody about.</summary>
    public bool blockMoveAI;

    /// <summary>While the shop is open, only the move AI of its keeper stands still.</summary>
    public bool blockOwnerMoveAI;

    /// <summary>Keys that start actions do nothing while the shop is open.</summary>
    public bool blockControlMaps;
    public bool pauseGame;

    // With the pause: the play time stands still, and all movement.

    /// <summary>The play time stands still while the shop is open; only with <see cref="pauseGame"/>.</summary>
    public bool pauseTime;

    /// <summary>Animations and movements stand still while the shop is open; only with <see cref="pauseGame"/>.</summary>
    public bool freezePause;

    // Without a pause: slows the game, by its own time scale or the engine's.

    /// <summary>While the shop is open, time runs at another speed: <see cref="timeScale"/>. Only without <see cref="pauseGame"/>.</summary>
    public bool setTimeScale;

    /// <summary>Whether to change only the speed of battles and events, not of everything; only with <see cref="setTimeScale"/>.</summary>
    public bool setTarvScale;

    /// <summary>How fast time runs while the shop is open: 1 is the usual speed, 0 stands still. Only with <see cref="setTimeScale"/>.</summary>
    public float timeScale = 1;

    /// <summary>The game remembers what the shop still has; otherwise it is full again each time.</summary>
    public bool saveShop;

    /// <summary>What the player sells here he can buy back.</summary>
    public bool saveSold;

    /// <summary>Which pictures stand behind the shop is said here, not by its layout.</summary>
    public bool ownBG;
    public BackgroundImage[] background = [];

    // What the player can sell: all, or only these types.

    /// <summary>The player can sell items and equipment of all types; otherwise only those of <see cref="sellItemTypeID"/>.</summary>
    public bool sellAllItemTypes = true;
    [TarvEditorInfo(TarvDataType.ItemType, noAutoAdd = true)] public int[] sellItemTypeID = [];

    /// <summary>The player can sell AI behaviours and rulesets of all types; otherwise only those of <see cref="sellAITypeID"/>.</summary>
    public bool sellAllAITypes = true;
    [TarvEditorInfo(TarvDataType.AIType, noAutoAdd = true)] public int[] sellAITypeID = [];

    /// <summary>The player can sell crafting recipes of all types; otherwise only those of <see cref="sellCraftingTypeID"/>.</summary>
    public bool sellAllCraftingTypes = true;
    [TarvEditorInfo(TarvDataType.CraftingType, noAutoAdd = true)] public int[] sellCraftingTypeID = [];
    [TarvEditorInfo(TarvDataType.Currency)] public int currencyID;

    /// <summary>How much of its currency one of the first currency buys is said here, not by what holds in the game.</summary>
    public bool setExchangeRate;
    public float exchangeRate = 1;

    /// <summary>How prices are rounded to whole numbers, after the exchange rate and all changes.</summary>
    public Rounding buyPriceRounding;
    public Rounding sellPriceRounding;

    // Factors of all prices; they overrule the faction's.

    /// <summary>Prices at which the player buys are multiplied by <see cref="buyPriceModifier"/>, not by what a faction asks.</summary>
    public bool useBuyPriceModifier;
    public FloatValue? buyPriceModifier;

    /// <summary>Prices at which the player sells are multiplied by <see cref="sellPriceModifier"/>, not by what a faction pays.</summary>
    public bool useSellPriceModifier;
    public FloatValue? sellPriceModifier;

    /// <summary>The shop has music of its own. What played before goes on afterwards.</summary>
    public bool ownMusic;

    /// <summary>The number under which the music is kept that played before.</summary>
    public int musicStoreID = 1;
    public PlayMusic? playMusic;
    public PlayMusicStored? playStored;

    /// <summary>The shop gets one of the loots, drawn by lot, not all of them.</summary>
    public bool lootRandom;
    [TarvEditorInfo(TarvDataType.Loot, noAutoAdd = true)] public int[] lootID = [];

    // What is always on offer.

    /// <summary>What the shop sells, by kind, each with its chance and conditions.</summary>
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

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        sellAllItemTypes = data.Get("sellAllTypes", sellAllItemTypes);
    }

    /// <summary>Adds a new stock.</summary>
    public void GetItemList(List<ShopWrapperShortcut> list)
    {
        ShopStock.AddLoot(list, lootID, lootRandom);
        ShopStock.Add(list, item, weapon, armor, ability, combatant, aiBehaviour, aiRuleset, craftingRecipe);
    }

    /// <summary>Turns a price in the first currency into one in the shop's.</summary>
    public float ExchangeCurrency(float amount) => setExchangeRate
        ? amount / Tarv.Game.GetExchangeRate(0) * exchangeRate : Tarv.Game.ExchangeCurrency(0, amount, currencyID);
}

/// <summary>Fills the stocks of shops.</summary>
internal static class ShopStock
{
    /// <summary>Only things: money and knowledge that the loot holds are left out.</summary>
    /// <param name="onlyOne">One of the loots, drawn by chance; else all.</param>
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
