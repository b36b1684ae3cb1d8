/*
 * Defines the game's money, goods, gear and first shortcut for the framework. Each section class
 * overrides Fill, which hands its section a list of entries, mostly keyed by an ID enum; Items,
 * Weapons and Armors refer to item types and equipment parts by those IDs. Small factory methods
 * turn a few numbers and texts into complete entries, so that entries of one kind share their
 * other settings. Words supplies the texts with their icons, and the portraits are then taken from
 * the finished icons. Prices.Of and EquipmentParts.Only are shared by several of the classes.
 */
using System;
using Halden;
using TarvFramework;

namespace Content;

/// <summary>
/// Prices.Of names no currency, so the amounts built there rely on the default of PriceSettings.
/// Check that default before adding a second currency here.
/// </summary>
internal sealed class Currencies : SectionContent<CurrenciesSettings>
{
    /// <summary>
    /// Assigning the list drops whatever the section held before, unlike Colors.Fill, which keeps
    /// the default entries in front.
    /// </summary>
    protected override void Fill(CurrenciesSettings section) => section.data = ById<CurrencyID, Currency>(new()
    {
        [CurrencyID.Mon] = new()
        {
            languageInfo = Words.Pictured("thing-coins", ("銭（文）", "穴のあいた銅銭。"), ("Mon", "Copper coins with a hole, on a string."), ("铜钱（文）", "带孔的铜钱。")),
        },
    });
}

/// <summary>
/// Keepsake and Ware put their items under Things, and Meal puts its items under Provisions. They
/// store the ID as a number, so an ID used there needs an entry here.
/// </summary>
internal sealed class ItemTypes : SectionContent<ItemTypesSettings>
{
    protected override void Fill(ItemTypesSettings section) => section.data = ById<ItemTypeID, ItemType>(new()
    {
        [ItemTypeID.Things] = new() { languageInfo = Words.Named(("道具", ""), ("Things", ""), ("物品", "")) },
        [ItemTypeID.Provisions] = new() { languageInfo = Words.Named(("食べ物", ""), ("Provisions", ""), ("食物", "")) },
        [ItemTypeID.RestaurantMeals] = new() { languageInfo = Words.Named(("店の料理", ""), ("Meals", ""), ("店家饭菜", "")) },
    });
}

/// <summary>
/// Three factories cover the kinds of goods: Keepsake sets no price, Ware can be traded but not
/// used, and Meal can be traded and eaten.
/// </summary>
internal sealed class Items : SectionContent<ItemsSettings>
{
    /// <summary>
    /// The first number of a Meal is the life that it adds, in points, and the descriptions repeat
    /// it. Raising the rice ball from 30 to 40 therefore means changing the argument and the text
    /// in each language. Percent only matters in the condition for use: life has to be less than
    /// 100 percent, which fails at full health.
    /// </summary>
    protected override void Fill(ItemsSettings section) => section.data = ById<ItemID, Item>(new()
    {
        [ItemID.RiceBall] = Meal(30, price: 12, Words.Pictured("thing-rice-ball",
            ("おにぎり", "竹の皮に包まれている。体力が30戻る。\n一騎打ちでは使えない。"), ("Rice ball", "Wrapped in a bamboo leaf. Restores 30 life. Can't be used in duels."), ("饭团", "用竹叶包着。恢复30点体力。对决中不能用。"))),
        [ItemID.Amulet] = Keepsake("thing-amulet",
            ("お守り", "山の寺の札が入っている。"), ("Amulet", "It holds a slip from the mountain temple."), ("护身符", "里面有山寺的符纸。")),
        [ItemID.TravelPass] = Keepsake("thing-pass",
            ("通行手形", "藩の焼印がある。関所で見せる。"),
            ("Travel pass", "Bears the brand of your domain. Shown at the barrier."),
            ("通行木牌", "烙有藩印。过关卡时出示。")),
        [ItemID.Mugwort] = Ware(price: 4, Words.Pictured("thing-herb",
            ("よもぎ", "道ばたの草。\nおにぎりにつき込めば草餅になる。"), ("Mugwort", "A wayside herb. Pound it into a rice ball to make mugwort cakes."), ("艾草", "路边的草。揉进饭团里就成了艾草糕。"))),
        [ItemID.MugwortCake] = Meal(70, price: 30, Words.Pictured("thing-rice-cake",
            ("草餅", "宿の女将の味。体力が70戻る。\n一騎打ちでは使えない。"), ("Mugwort cakes", "The innkeeper's own. Restores 70 life. Can't be used in duels."), ("艾草糕", "客栈老板娘的味道。恢复70点体力。对决中不能用。"))),
        [ItemID.Medicine] = Meal(100, price: 60, Words.Pictured("thing-medicine",
            ("印籠の薬", "苦いが、よく効く。体力が100戻る。\n一騎打ちでは使えない。"), ("Medicine", "Bitter, but it works. Restores 100 life. Can't be used in duels."), ("随身良药", "苦口，却很灵。恢复100点体力。对决中不能用。"))),
    });

    /// <summary>Returns an item that can be neither used nor sold.</summary>
    private static Item Keepsake(string picture, params (string, string)[] languages) =>
        new() { languageInfo = Words.Pictured(picture, languages), itemType = (int)ItemTypeID.Things, useableIn = UseableIn.None };

    /// <summary>
    /// The words have to come from Words.Pictured, because Words.Portrait copies the icon of the
    /// first language. After Words.Named alone, no icon would have been loaded yet.
    /// </summary>
    private static Item Ware(int price, LanguageInfo[] words) => new() { languageInfo = words, portrait = Words.Portrait(words), itemType = (int)ItemTypeID.Things, useableIn = UseableIn.None, price = Prices.Of(price) };

    /// <summary>Returns something to eat. Only somebody who isn't in full health can use it.</summary>
    private static Item Meal(int life, int price, LanguageInfo[] words) => new()
    {
        languageInfo = words, portrait = Words.Portrait(words), itemType = (int)ItemTypeID.Provisions, price = Prices.Of(price),
        targetSettings = new() { targetType = TargetType.Self }, consumeShowNotification = false,
        animate = true, animation = [new() { evt = Events.Get<RecoverEvent, TarvBattleEvent>() }],
        useRequirements = true,
        requirement = new() { req = [new() { status = new() { selectionID = (int)StatusValueID.Health, comparison = ValueCheck.IsLess, value = 100, setter = ValueSetter.Percent } }] },
        targetChange = new()
        {
            consume = [new() { statusID = (int)StatusValueID.Health, simpleOperator = SimpleOperator.Add, valueOrigin = ValueOrigin.Value, value = life }],
        },
    };
}

/// <summary>Creates the prices of goods. Players get half of the price for goods that they sell.</summary>
internal static class Prices
{
    /// <summary>
    /// The sale price is a percentage of buyPrice. The percentage itself isn't set here and comes
    /// from the default of PriceSettings. At one half, a rice ball bought for 12 mon sells for 6.
    /// </summary>
    public static PriceSettings Of(int mon) => new() { buyPrice = mon, sellable = true, sellSetter = ValueSetter.Percent };
}

/// <summary>
/// Only builds its flags in the order of Enum.GetValues, which sorts by numeric value. A flag's
/// index therefore equals the number of its part only while the IDs run from 0 without gaps.
/// </summary>
internal sealed class EquipmentParts : SectionContent<EquipmentPartsSettings>
{
    protected override void Fill(EquipmentPartsSettings section) => section.data = ById<EquipmentPartID, EquipmentPart>(new()
    {
        [EquipmentPartID.Sword] = Part(("刀", "腰に差している。"), ("Sword", "At your side."), ("刀", "佩在腰间。"), allowUnequip: false),
        [EquipmentPartID.Head] = Part(("かぶり物", "何もかぶっていない。"), ("Head", "Your head is bare."), ("头部", "头上什么也没戴。")),
        [EquipmentPartID.Feet] = Part(("足もと", "履き古した足袋だけ。"), ("Feet", "Nothing but worn socks."), ("足部", "只有一双旧布袜。")),
    });

    /// <summary>
    /// Words.Named reads the three tuples by position, so their order matters. Only the sword
    /// passes false for allowUnequip: it can be exchanged but not taken off, while head and feet
    /// may be bare.
    /// </summary>
    private static EquipmentPart Part((string, string) japanese, (string, string) english, (string, string) chinese, bool allowUnequip = true) =>
        new() { languageInfo = Words.Named(japanese, english, chinese), allowUnequip = allowUnequip };

    /// <summary>Returns a flag for each equipment part. Only the flag of the given part is true.</summary>
    internal static bool[] Only(EquipmentPartID part) => Array.ConvertAll(Enum.GetValues<EquipmentPartID>(), one => one == part);
}

/// <summary>
/// Both swords cost 0, so Sword gives them a plain PriceSettings instead of calling Prices.Of.
/// Neither gets a bonus, which agrees with the description of NightRain; a bonus for one of them
/// would need new wording there.
/// </summary>
internal sealed class Weapons : SectionContent<WeaponsSettings>
{
    /// <summary>
    /// FathersKatana passes no blade, so its viewerPrefab is null, while NightRain loads
    /// "Templates/night-rain.template".
    /// </summary>
    protected override void Fill(WeaponsSettings section) => section.data = ById<WeaponID, Weapon>(new()
    {
        [WeaponID.FathersKatana] = Sword(price: 0, Words.Pictured("thing-sword",
            ("父の刀", "使い込まれた柄。"), ("Father's sword", "Its grip is worn smooth."), ("父亲的刀", "刀柄已磨得光滑。"))),
        [WeaponID.NightRain] = Sword(price: 0, Words.Pictured("thing-night-rain",
            ("夜雨", $"黒い柄の、名のある刀。\n切れ味は父の刀と同じ。\n旅の途中は{Words.Key(GameVariables.SwordKey)}で差し替える。"), ("Night Rain", $"A famous sword with a black grip.\nNo sharper than your father's.\nOn the road, {Words.Key(GameVariables.SwordKey)} switches swords."), ("夜雨", $"黑柄的名刀，与父亲的刀一样锋利。路上用{Words.Key(GameVariables.SwordKey)}换刀。")), "night-rain"),
    });

    /// <param name="price">The price in mon; 0 for a sword that the player can't sell.</param>
    /// <param name="blade">The name of the sword's template; empty for the sword that the player's figure already holds.</param>
    private static Weapon Sword(int price, LanguageInfo[] words, string blade = "") => new()
    {
        languageInfo = words, portrait = Words.Portrait(words), price = price > 0 ? Prices.Of(price) : new(),
        equipPart = EquipmentParts.Only(EquipmentPartID.Sword),
        viewerPrefab = blade == "" ? null : Assets.Load<WorldObject>($"Templates/{blade}.template"),
    };
}

/// <summary>
/// Worn gives each piece a single level, and the custom bonus of that level holds all of the
/// piece's effects.
/// </summary>
internal sealed class Armors : SectionContent<ArmorsSettings>
{
    /// <summary>
    /// The descriptions repeat the number given to Life, such as 15 for the hat, so change both
    /// together. The sandals' runBonus appears in the text only as a light step, without a number.
    /// </summary>
    protected override void Fill(ArmorsSettings section) => section.data = ById<ArmorID, Armor>(new()
    {
        [ArmorID.SedgeHat] = Worn(EquipmentPartID.Head, price: 45, new() { statusBonus = [Life(15)] }, Words.Pictured("thing-hat",
            ("菅笠", "日差しも雨もよける。\n体力の上限が15増える。"), ("Sedge hat", "Keeps off sun and rain. Maximum life +15."), ("菅笠", "遮阳又挡雨。体力上限增加15。")), "sedge-hat"),
        [ArmorID.StrawSandals] = Worn(EquipmentPartID.Feet, price: 20, new() { statusBonus = [Life(5)], runBonus = 0.6f }, Words.Pictured("thing-sandals",
            ("わらじ", "編みたてで、足が軽い。\n体力の上限が5増える。"), ("Straw sandals", "Freshly woven, light on the feet.\nMaximum life +5."), ("草鞋", "新编的，脚步轻快。体力上限增加5。"))),
    });

    /// <summary>
    /// Raises the maximum and not the current life. Since Meal compares life as a percentage, a
    /// player with 100 of 115 is below 100 percent and can eat.
    /// </summary>
    private static StatusValueBonus Life(int more) => new() { statusID = (int)StatusValueID.MaxHealth, bonus = more };

    /// <param name="shown">The name of the template that shows the armour on the player; empty to show nothing.</param>
    private static Armor Worn(EquipmentPartID part, int price, StatusBonusSetting bonus, LanguageInfo[] words, string shown = "") => new()
    {
        viewerPrefab = shown == "" ? null : Assets.Load<WorldObject>($"Templates/{shown}.template"),
        languageInfo = words, portrait = Words.Portrait(words), equipPart = EquipmentParts.Only(part), price = Prices.Of(price),
        level = [new() { bonus = new() { useCustomBonus = true, custom = bonus } }],
    };
}

/// <summary>
/// The list has one entry, so the slots after the first get no default from here. The entry names
/// its item by ID, so RiceBall has to stay in Items.
/// </summary>
internal sealed class Shortcuts : SectionContent<ShortcutSettings>
{
    /// <summary>Puts rice balls into the first shortcut slot as soon as the player has any.</summary>
    protected override void Fill(ShortcutSettings section) => section.defaultShortcut = [new() { type = ShortcutType.Item, itemID = (int)ItemID.RiceBall }];
}
