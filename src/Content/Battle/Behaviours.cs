/*
 * Fills two sections of the game's data, one with fighting styles and one with oaths, both of
 * which the player buys and sells as scrolls. Each section maps its IDs to entries, and its own
 * Write method turns the part that differs, a battle AI or a list of rules, plus the texts into a
 * full entry. Price and notices come from Scroll, so a change there affects styles and oaths
 * alike.
 */
using TarvFramework;

namespace Content;

/// <summary>The fighting styles that the player can give a companion, in the form of scrolls.</summary>
internal sealed class AIBehaviours : SectionContent<AIBehavioursSettings>
{
    /// <summary>
    /// The texts promise what the battle AI does, such as defending below half life, but nothing
    /// here ties the two together. Whoever changes an AI must change its text in all three
    /// languages too.
    /// </summary>
    protected override void Fill(AIBehavioursSettings section) => section.data = ById<AIBehaviourID, AIBehaviour>(new()
    {
        [AIBehaviourID.Firework] = Write(BattleAIID.FireThrower, Words.Pictured("thing-fire-pot",
            ("火術", "焙烙玉を投げる。連れに覚えさせる巻物。"), ("Fire craft", "A scroll for a companion: he throws fire pots."), ("火术", "给同伴的卷轴：投掷火油罐。"))),
        [AIBehaviourID.Finisher] = Write(BattleAIID.Finisher, Words.Pictured("eight-cuts",
            ("とどめ", "いちばん弱った敵から斬る。連れに覚えさせる巻物。"), ("One by one", "A scroll for a companion: he cuts at the weakest first."), ("逐个击破", "给同伴的卷轴：先攻击最虚弱的敌人。"))),
        [AIBehaviourID.Careful] = Write(BattleAIID.Careful, Words.Pictured("thing-guard",
            ("用心", "体力が半分を切ると守りに入る。連れに覚えさせる巻物。"), ("Caution", "A scroll for a companion: he defends himself once half his life is gone."), ("惜命", "给同伴的卷轴：体力不足一半时转为防守。"))),
    });

    /// <summary>
    /// The portrait is made from the same words as the texts, so the picture named in
    /// Words.Pictured needs no second mention.
    /// </summary>
    private static AIBehaviour Write(BattleAIID mind, LanguageInfo[] words) => new()
    {
        languageInfo = words, portrait = Words.Portrait(words), useQuantity = true, price = Scroll.Price,
        ownNotifications = true, addedNotification = Scroll.Learned, removedNotification = Scroll.Sold,
        battleAI = [new() { battleAI = (int)mind }],
    };
}

/// <summary>The oaths that a companion can take. Each names something that he will always or never do.</summary>
internal sealed class AIRulesets : SectionContent<AIRulesetsSettings>
{
    /// <summary>
    /// Giving up the blade takes two rules, since attacks and counterattacks are blocked
    /// separately. With only the first, the companion could still strike back with his blade.
    /// </summary>
    protected override void Fill(AIRulesetsSettings section) => section.data = ById<AIRulesetID, AIRuleset>(new()
    {
        [AIRulesetID.NoBlade] = Write([new() { type = AIRuleType.BlockAttack }, new() { type = AIRuleType.BlockCounterAttack }], Words.Pictured("leaf",
            ("刃を抜かず", "刀では打たない。連れに立てさせる誓い。"), ("No blade", "An oath for a companion: he never strikes with a blade."), ("不拔刀", "给同伴的誓言：绝不用刀攻击。"))),
        [AIRulesetID.Loyalty] = Write([new() { type = AIRuleType.Target, target = new() { targetType = AIRuleTargetType.TargetingMember } }], Words.Pictured("crest",
            ("義", "味方を狙う者から討つ。連れに立てさせる誓い。"), ("Loyalty", "An oath for a companion: he strikes whoever aims at his friends."), ("义", "给同伴的誓言：先对付攻击同伴的人。"))),
    });

    private static AIRuleset Write(AIRule[] rules, LanguageInfo[] words) => new()
    {
        languageInfo = words, portrait = Words.Portrait(words), useQuantity = true, price = Scroll.Price,
        ownNotifications = true, addedNotification = Scroll.Learned, removedNotification = Scroll.Sold,
        rule = rules,
    };
}

/// <summary>The price and the notices that fighting styles and oaths share.</summary>
file static class Scroll
{
    public static PriceSettings Price => Prices.Of(25);

    /// <summary>
    /// Builds a new notice at each access, so entries don't share one object.
    /// </summary>
    public static AINotification Learned => Tell("%nを手に入れた。", "You got: %n.", "得到了%n。");

    public static AINotification Sold => Tell("%nを売った。", "You sold: %n.", "卖掉了%n。");

    /// <summary>
    /// Each text must keep %n, which marks the place of the scroll's name.
    /// </summary>
    private static AINotification Tell(string japanese, string english, string chinese) =>
        new() { show = true, guiBoxID = (int)GUIBoxID.Notice, text = Words.Each(japanese, english, chinese) };
}
