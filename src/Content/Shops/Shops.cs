/*
 * Defines trading for the game: what the merchant stocks, how the shop screen is laid out, and the
 * dialogues that ask for an amount. Each class overrides Fill, which replaces the data of one
 * settings section with entries built on the spot. Shops and amounts pass through ById, keyed by
 * enum members, while the layout is assigned as a plain list. Small helpers build the repeated
 * entries. Texts come in the order Japanese, English, Chinese, and nothing but that order tells
 * the languages apart.
 */
using TarvFramework;
using TarvFramework.Shop;

namespace Content;

internal sealed class Shops : SectionContent<ShopsSettings>
{
    /// <summary>
    /// Goods stand in separate lists by kind, and fighting behaviours and rules are sold beside
    /// items and armour. No prices are set here.
    /// </summary>
    protected override void Fill(ShopsSettings section) => section.data = ById<ShopID, ShopSetting>(new()
    {
        [ShopID.Merchant] = new()
        {
            languageInfo = Words.Named(("商人の店", ""), ("The merchant's shop", ""), ("杂货店", "")),
            pauseGame = true, saveSold = true,
            item = [Good(ItemID.RiceBall), Good(ItemID.Medicine), Good(ItemID.Mugwort)],
            armor = [new() { equipID = (int)ArmorID.SedgeHat }, new() { equipID = (int)ArmorID.StrawSandals }],
            aiBehaviour = [new() { aiBehaviourID = (int)AIBehaviourID.Careful }, new() { aiBehaviourID = (int)AIBehaviourID.Firework }],
            aiRuleset = [new() { aiRulesetID = (int)AIRulesetID.Loyalty }],
        },
    });

    /// <summary>
    /// The entry stores the enum member's number, not its name, so renumbering ItemID changes what
    /// the merchant sells.
    /// </summary>
    private static ShopItem Good(ItemID item) => new() { itemID = (int)item };
}

/// <summary>
/// The layout of shops. They look like a page of the travel journal, with the goods on the left, the
/// description on the right, and the player's money above it.
/// </summary>
internal sealed class ShopLayouts : SectionContent<ShopLayoutsSettings>
{
    protected override void Fill(ShopLayoutsSettings section) => section.data =
    [
        new("Merchant")
        {
            // The menu, the description and the purse each have a show flag that stands beside
            // their part.
            showBuySell = true,
            buySellPart = new()
            {
                guiBoxID = (int)GUIBoxID.List, useTitle = true, title = PerLanguage.Text("%n"),
                button =
                [
                    Button(ShopMode.Buy, ("買う", "旅に要るものなら、たいていそろう。"), ("Buy", "Most of what you need on the road."), ("购买", "路上用得着的，这里大多都有。")),
                    Button(ShopMode.Sell, ("売る", "値の半分で引き取ってくれる。"), ("Sell", "He pays half the price."), ("出售", "他按半价收购。")),
                    Button(ShopMode.Exit, ("店を出る", ""), ("Leave", ""), ("离开", "")),
                ],
            },
            listPart = new()
            {
                guiBoxID = (int)GUIBoxID.Goods, useTitle = true, title = Words.Each("品物", "Goods", "货品"), showPortraits = true, backButton = new() { type = AddButtonType.Last },
                contentLayout = new(ContentLayoutType.Both, ContentLayoutInfoType.Custom) { infoText = Words.Each("%文", "% mon", "%文") },
                ownBackLayout = true, backLayout = new(ContentLayoutType.Both, ContentLayoutInfoType.None),
                contentSorter = new() { sorting = ContentSorting.None },
            },
            showDesc = true,
            descPart = new() { guiBoxID = (int)GUIBoxID.Detail, useTitle = true, title = PerLanguage.Text("%n") },
            showInfo = true,
            infoPart = new()
            {
                guiBoxID = (int)GUIBoxID.Purse,
                page =
                [
                    new()
                    {
                        informationElement =
                        [
                            new()
                            {
                                // The number comes from the placeholder between the # signs, which
                                // must stay identical in all three languages; only the words
                                // around it are translated.
                                text = Words.Each("所持金　#currency.inventory0#文", "Purse: #currency.inventory0# mon", "盘缠　#currency.inventory0#文"),
                                alignment = TextAlignment.Right, textFormat = GuiBoxes.Text(32),
                            },
                        ],
                    },
                ],
            },
        },
    ];

    /// <summary>
    /// Each pair is a button's name and its description, which may be empty, as for leaving. The
    /// initializer runs after the constructor, so the named button replaces the one made from "".
    /// </summary>
    private static ShopModeButton Button(ShopMode mode, params (string, string)[] languages) => new(mode) { button = new("") { button = Words.Named(languages) } };
}

/// <summary>The dialogues that ask how many items to buy, sell, drop or give away.</summary>
internal sealed class Amounts : SectionContent<QuantitySelectionsSettings>
{
    /// <summary>
    /// In the bottom line, %t is the total, %ms the money left after paying and %ma the money after
    /// receiving. With 100 mon, a total of 60 reads "60 mon. 40 will be left." when buying, and "60
    /// mon. You will have 160." when selling. The third dialogue leaves this line empty, since it
    /// names no sum.
    /// </summary>
    protected override void Fill(QuantitySelectionsSettings section) => section.data = ById<AmountID, QuantitySelection>(new()
    {
        [AmountID.Buy] = Ask("Buy", "いくつ買う？", "How many will you buy?", "买几个？",
            Words.Each("%t文払う（残り%ms文）", "%t mon. %ms will be left.", "付%t文（剩%ms文）")),
        [AmountID.Sell] = Ask("Sell", "いくつ売る？", "How many will you sell?", "卖几个？",
            Words.Each("%t文受け取る（あわせて%ma文）", "%t mon. You will have %ma.", "收%t文（共%ma文）")),
        [AmountID.Other] = Ask("Other", "いくつ？", "How many?", "几个？", PerLanguage.Text("")),
    });

    /// <summary>
    /// The question arrives as three strings and is combined here, but the sum must already hold
    /// one text per language. Vertical input changes the amount by 10 and has no visible buttons.
    /// </summary>
    private static QuantitySelection Ask(string name, string japanese, string english, string chinese, string[] sum) => new(name)
    {
        guiBoxID = (int)GUIBoxID.Amount, useTitle = true, title = PerLanguage.Text("%n"),
        topMessage = Words.Each(japanese, english, chinese), quantityMessage = Words.Each("%／%m", "% of %m", "%／%m"), bottomMessage = sum,
        type = QuantityInputType.BothButtons,
        horizontal = new() { loop = true, decrease = new("−") }, vertical = new() { change = 10, hideButtons = true },
    };
}
