using TarvFramework;

namespace Content;

/// <summary>Ways to fight that somebody can learn, wear and sell.</summary>
internal sealed class AIBehaviours : SectionContent<AIBehavioursSettings>
{
    protected override void Fill(AIBehavioursSettings section) => section.data = ById<AIBehaviourID, AIBehaviour>(new()
    {
        [AIBehaviourID.Firework] = new()
        {
            languageInfo = Words.Named(("火術", "火の玉を投げる。"), ("Firework", "Throws fire pots."), ("火术", "投掷火罐。")),
            useQuantity = true, price = Scroll.Price,
            ownNotifications = true, addedNotification = Scroll.Learned, removedNotification = Scroll.Forgotten,
            battleAI = [new() { battleAI = (int)BattleAIID.FireThrower }],
        },
    });
}

/// <summary>What somebody has sworn to do or not to do.</summary>
internal sealed class AIRulesets : SectionContent<AIRulesetsSettings>
{
    protected override void Fill(AIRulesetsSettings section) => section.data = ById<AIRulesetID, AIRuleset>(new()
    {
        [AIRulesetID.NoBlade] = new()
        {
            languageInfo = Words.Named(("刃を抜かず", "刀では打たない。"), ("No blade", "Never strikes with a blade."), ("不拔刀", "绝不用刀攻击。")),
            useQuantity = true, price = Scroll.Price,
            ownNotifications = true, addedNotification = Scroll.Learned, removedNotification = Scroll.Forgotten,
            rule = [new() { type = AIRuleType.BlockAttack }, new() { type = AIRuleType.BlockCounterAttack }],
        },
    });
}

/// <summary>Both are written on scrolls that cost the same.</summary>
file static class Scroll
{
    public static PriceSettings Price => new() { buyPrice = 40, sellable = true, sellSetter = ValueSetter.Percent };

    public static AINotification Learned => Tell("%nを覚えた。", "You learned: %n.", "学会了%n。");

    public static AINotification Forgotten => Tell("%nを手放した。", "You gave away: %n.", "交出了%n。");

    private static AINotification Tell(string japanese, string english, string chinese) =>
        new() { show = true, guiBoxID = (int)GUIBoxID.Notice, visibleTime = 2.5f, text = Words.Each(japanese, english, chinese) };
}
