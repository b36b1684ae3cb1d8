using System;
using Halden;

namespace TarvFramework;

public class ShopsSettings(TarvProjectAsset project) : LanguageListSettings<ShopSetting>(project)
{
    public ShopSetting[] data = [new("Default Shop")];

    public override string FILENAME => "shops";
    public override TarvDataType DataType => TarvDataType.Shop;
    protected override ref ShopSetting[] Entries => ref data;
    protected override string Word => "Shop";

    protected override ShopSetting NewEntry() => new("New");
}

public class ShopSetting : BaseLanguageData, IContentSimple
{
    [TarvEditorInfo(TarvDataType.ShopLayout)] public int layoutID;
    public bool blockControl = true;
    public bool blockMoveAI;
    public bool blockOwnerMoveAI;
    public bool blockControlMaps;
    public bool pauseGame;
    public bool pauseTime;
    public bool freezePause;
    public bool setTimeScale;
    public bool setTarvScale;
    public float timeScale = 1;
    public bool saveShop;
    public bool saveSold;
    public bool ownBG;
    public BackgroundImage[] background = [];
    public bool sellAllItemTypes = true;
    [TarvEditorInfo(TarvDataType.ItemType)] public int[] sellItemTypeID = [];
    public bool sellAllAITypes = true;
    [TarvEditorInfo(TarvDataType.AIType)] public int[] sellAITypeID = [];
    public bool sellAllCraftingTypes = true;
    [TarvEditorInfo(TarvDataType.CraftingType)] public int[] sellCraftingTypeID = [];
    [TarvEditorInfo(TarvDataType.Currency)] public int currencyID;
    public bool setExchangeRate;
    public float exchangeRate = 1;
    public Rounding buyPriceRounding;
    public Rounding sellPriceRounding;
    public bool useBuyPriceModifier;
    public FloatValue? buyPriceModifier;
    public bool useSellPriceModifier;
    public FloatValue? sellPriceModifier;
    public bool ownMusic;
    public int musicStoreID = 1;
    public PlayMusic? playMusic;
    public PlayMusicStored? playStored;
    public bool lootRandom;
    [TarvEditorInfo(TarvDataType.Loot)] public int[] lootID = [];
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

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: sellAllTypes, sellAllItemTypes
    }

    public float ExchangeCurrency(float currency) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}
