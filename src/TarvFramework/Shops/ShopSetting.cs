using System;
using System.Collections.Generic;

namespace TarvFramework.Shop;

/// <summary>What a shop deals in, and on which terms.</summary>
public class ShopSetting : BaseContentData
{
    [TarvEditorInfo(TarvDataType.ShopLayout)] public int layoutID;
    public bool blockControl = true;
    public bool blockMoveAI;

    /// <summary>Only that of whoever opened the shop.</summary>
    public bool blockOwnerMoveAI;
    public bool blockControlMaps;
    public bool pauseGame;

    // With the pause: the play time stands still, and all movement.

    public bool pauseTime;
    public bool freezePause;

    // Without a pause: slows the game, by its own time scale or the engine's.

    public bool setTimeScale;
    public bool setTarvScale;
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
    public Rounding buyPriceRounding;
    public Rounding sellPriceRounding;

    // Factors of all prices; they overrule the faction's.

    public bool useBuyPriceModifier;
    public FloatValue? buyPriceModifier;
    public bool useSellPriceModifier;
    public FloatValue? sellPriceModifier;

    /// <summary>What played before goes on afterwards, from where it is stored.</summary>
    public bool ownMusic;
    public int musicStoreID = 1;
    public PlayMusic? playMusic;
    public PlayMusicStored? playStored;

    /// <summary>One of the loots fills the stock, not all.</summary>
    public bool lootRandom;
    [TarvEditorInfo(TarvDataType.Loot, noAutoAdd = true)] public int[] lootID = [];

    // What is always on offer.

    public ShopItem[] item = [];
    public ShopWeapon[] weapon = [];
    public ShopArmor[] armor = [];
    public ShopAbility[] ability = [];
    public ShopCombatant[] combatant = [];
    public ShopAIBehaviour[] aiBehaviour = [];
    public ShopAIRuleset[] aiRuleset = [];
    public ShopCraftingRecipe[] craftingRecipe = [];

    public ShopSetting() { }

    public ShopSetting(string name) : base(name) { }

    protected override string IconWord => "shop";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        sellAllItemTypes = data.Get("sellAllTypes", sellAllItemTypes);
    }

    /// <summary>Adds a new stock.</summary>
    public void GetItemList(List<ShopWrapperShortcut> list) => throw new NotImplementedException();

    /// <summary>Turns a price in the first currency into one in the shop's.</summary>
    public float ExchangeCurrency(float amount) => throw new NotImplementedException();
}
