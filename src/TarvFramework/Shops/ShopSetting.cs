using System.Collections.Generic;
using Halden;

namespace TarvFramework.Shop;

/// <summary>What a shop deals in, and on which terms.</summary>
public class ShopSetting : BaseContentData
{
    [TarvEditorInfo(TarvDataType.ShopLayout)] public int layoutID;
    public bool blockControl = true;

    /// <summary>Of all combatants.</summary>
    public bool blockMoveAI;

    /// <summary>Only that of whoever opened the shop.</summary>
    public bool blockOwnerMoveAI;

    /// <summary>Keys that start actions do nothing while the shop is open.</summary>
    public bool blockControlMaps;
    public bool pauseGame;

    // With the pause: the play time stands still, and all movement.

    public bool pauseTime;
    public bool freezePause;

    // Without a pause: slows the game, by its own time scale or the engine's.

    public bool setTimeScale;

    /// <summary>Slows the framework's time alone; else the engine's, and with it everything.</summary>
    public bool setTarvScale;

    /// <summary>1 is the normal speed, 0 stands still.</summary>
    public float timeScale = 1;

    /// <summary>The shop remembers its stock.</summary>
    public bool saveShop;

    /// <summary>What the player sells can be bought back.</summary>
    public bool saveSold;

    /// <summary>Overrules the layout.</summary>
    public bool ownBG;
    public BackgroundImage[] background = [];

    // What the player can sell: all, or only these types.

    public bool sellAllItemTypes = true;
    [TarvEditorInfo(TarvDataType.ItemType, noAutoAdd = true)] public int[] sellItemTypeID = [];
    public bool sellAllAITypes = true;
    [TarvEditorInfo(TarvDataType.AIType, noAutoAdd = true)] public int[] sellAITypeID = [];
    public bool sellAllCraftingTypes = true;
    [TarvEditorInfo(TarvDataType.CraftingType, noAutoAdd = true)] public int[] sellCraftingTypeID = [];
    [TarvEditorInfo(TarvDataType.Currency)] public int currencyID;

    /// <summary>Overrules the current rate.</summary>
    public bool setExchangeRate;
    public float exchangeRate = 1;

    /// <summary>After exchange and modifier.</summary>
    public Rounding buyPriceRounding;
    public Rounding sellPriceRounding;

    // Factors of all prices; they overrule the faction's.

    public bool useBuyPriceModifier;
    public FloatValue? buyPriceModifier;
    public bool useSellPriceModifier;
    public FloatValue? sellPriceModifier;

    /// <summary>What played before goes on afterwards, from where it is stored.</summary>
    public bool ownMusic;

    /// <summary>Under which the channel keeps the music that the shop interrupts, for <see cref="playStored"/>.</summary>
    public int musicStoreID = 1;
    public PlayMusic? playMusic;
    public PlayMusicStored? playStored;

    /// <summary>One of the loots fills the stock, not all.</summary>
    public bool lootRandom;
    [TarvEditorInfo(TarvDataType.Loot, noAutoAdd = true)] public int[] lootID = [];

    // What is always on offer.

    /// <summary>What is always in stock, by kind, if its chance and conditions allow it.</summary>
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
