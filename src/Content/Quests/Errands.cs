/*
 * Defines the errands in three sections, which are filled separately: the quests with their
 * rewards, the tasks that finish them, and the notices and page layout that show them. A task
 * belongs to its errand only through questID, so a new errand needs an entry in both of the first
 * two sections. It also needs a case in Pay, because Make reads the reward there while the data is
 * built, and a missing case ends the build with an error.
 */
using System;
using TarvFramework;

namespace Content;

/// <summary>The errands that the people of the post town ask the player to do.</summary>
internal sealed class Errands : SectionContent<QuestsSettings>
{
    protected override void Fill(QuestsSettings section) => section.data = ById<QuestID, QuestSetting>(new()
    {
        [QuestID.Mugwort] = Make(QuestID.Mugwort,
            ("よもぎ摘み", "宿の女将が草餅をつくりたいが、よもぎを摘みに出る暇がない。"),
            ("Mugwort for the inn", "The innkeeper would like to make mugwort cakes, but has no time to go picking."),
            ("采艾草", "客栈老板娘想做艾草糕，却没空去采艾草。")),
        [QuestID.Robbers] = Make(QuestID.Robbers,
            ("北の原の賊", "人足が北の原で米を二俵奪われた。賊を懲らしめてほしいという。"),
            ("Robbers in the north meadow", "The porter lost two bales of rice in the north meadow. Somebody should teach the robbers a lesson."),
            ("北原的强盗", "脚夫在北原被抢了两袋米，想请人教训那些强盗。")),
    });

    /// <summary>Returns what an errand pays, in mon.</summary>
    internal static int Pay(QuestID errand) => errand switch
    {
        QuestID.Mugwort => 40,
        QuestID.Robbers => 80,
        _ => throw new ArgumentOutOfRangeException(nameof(errand), errand, "This errand has no pay. Set it in Errands.Pay."),
    };

    /// <summary>
    /// Takes a name and a description per language, in the order Japanese, English, Chinese. The
    /// reward is a single currency entry whose quantity comes from Pay, so Mugwort gives 40 mon.
    /// </summary>
    private static QuestSetting Make(QuestID errand, params (string, string)[] words) => new()
    {
        languageInfo = Words.Named(words), reward = new() { item = [new() { type = ItemDropType.Currency, id = (int)CurrencyID.Mon, quantity = Pay(errand) }] },
    };
}

/// <summary>
/// The quantities 3 and 2 are also written out as words in each language's text, so change them
/// together.
/// </summary>
internal sealed class ErrandTasks : SectionContent<QuestTasksSettings>
{
    /// <summary>Defines the tasks of all errands. Each task ends only when the player returns to the person who asked for it.</summary>
    protected override void Fill(QuestTasksSettings section) => section.data = ById<QuestTaskID, QuestTaskSetting>(new()
    {
        [QuestTaskID.PickMugwort] = new()
        {
            questID = (int)QuestID.Mugwort, autoActivate = true,
            languageInfo = Words.Named(("道ばたで三株摘んで、女将に渡す。", ""), ("Pick three sprigs by the road and bring them to her.", ""), ("在路边采三株，交给老板娘。", "")),
            finishRequirements = new() { item = [new() { type = ItemDropType.Item, id = (int)ItemID.Mugwort, quantity = 3, allowRemove = true }] },
        },
        [QuestTaskID.BeatRobbers] = new()
        {
            questID = (int)QuestID.Robbers, autoActivate = true,
            languageInfo = Words.Named(("北の原で二人倒し、人足に知らせる。", ""), ("Beat two of them and tell the porter.", ""), ("在北原打倒两人，再告诉脚夫。", "")),
            finishRequirements = new() { enemyKill = [new() { useCombatantType = true, combatantTypeID = (int)CombatantTypeID.Robbers, quantity = 2, countEarlier = true }] },
        },
    });
}

internal sealed class ErrandNews : SectionContent<QuestSettings>
{
    protected override void Fill(QuestSettings section)
    {
        section.queueQuestNotifications = true;
        section.questNotifications.questAdded = Tell("頼まれごと：%n", "A new errand: %n", "新的委托：%n");
        section.questNotifications.questFinished = Tell("果たした：%n", "Done: %n", "已完成：%n");
        var page = section.questLayout;
        (page.useTitle, page.title) = (true, PerLanguage.Text("%n"));
        // The codes after the percent signs are the same in all three languages, so a code added
        // to one belongs in the others too.
        page.text = Words.Each("%d\n\n%tal\n\nお礼：%ral", "%d\n\n%tal\n\nThe reward: %ral", "%d\n\n%tal\n\n酬劳：%ral");
        // Names the unit here because the errands pay only in mon, and the reward's quantity is a
        // bare number.
        page.rewardText = Words.Each("%文", "% mon", "%文钱");
        page.taskText = PerLanguage.Text("%n\n%rfi");
        // With two of the three sprigs picked, the English line ends in "2 of 3".
        page.reqText = Words.Each("・%n　%／%m", "– %n   % of %m", "·%n　%／%m");
        (page.useFinished, page.finishedText) = (true, Words.Each("済んだ。", "Done.", "已经办妥。"));
    }

    /// <summary>
    /// Both notices use the same box and differ only in their text.
    /// </summary>
    private static QuestNotification Tell(string japanese, string english, string chinese) =>
        new() { show = true, guiBoxID = (int)GUIBoxID.News, text = Words.Each(japanese, english, chinese) };
}
