using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Creates the title and text that describe a quest, with its tasks, their requirements and the rewards.</summary>
public class QuestLayout : BaseData
{
    public bool useTitle;

    /// <summary>
    /// The title, in each language. "%n", "%d" and "%i" are the quest's name, description and icon.
    /// "%tn", "%td" and "%ti" are those of its type.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[]? title;

    /// <summary>
    /// The text, in each language. "%n", "%d", "%i" and "%t" are the quest's name, description, icon and text.
    /// "%tn", "%td" and "%ti" are the name, description and icon of its type.
    /// Lists of tasks: "%tal" (all), "%tac" (active), "%tin" (inactive), "%tfi" (finished), "%tfa" (failed).
    /// Lists of rewards: "%ral" (all), "%rex" (experience), "%rit" (items). A text can use only one of these three.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n\n%d\n\nTasks\n%tac\n\nRewards\n%ral");

    /// <summary>Whether each reward has its own line. Otherwise <see cref="rewardSeparator"/> separates them.</summary>
    public bool rewardSepLine = true;

    public string rewardSeparator = ", ";

    /// <summary>
    /// The text for a reward, in each language. "%n", "%d" and "%i" are the reward's name, description and icon.
    /// "%" is its quantity.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] rewardText = PerLanguage.Text("%n (%)");
    public bool useItemReward;
    [TarvEditorArray(TarvDataType.Language)] public string[]? itemRewardText;
    public bool taskSepLine = true;
    public string taskSeparator = ", ";

    /// <summary>
    /// The text for a task, in each language. "%n", "%d" and "%i" are the task's name, description and icon.
    /// "%rfi" lists the requirements for finishing the task.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] taskText = PerLanguage.Text("%n");
    public bool useInactive;
    [TarvEditorArray(TarvDataType.Language)] public string[]? inactiveText;
    public bool useFinished;
    [TarvEditorArray(TarvDataType.Language)] public string[]? finishedText;
    public bool useFailed;
    [TarvEditorArray(TarvDataType.Language)] public string[]? failedText;
    public bool reqSepLine = true;
    public string reqSeparator = ", ";

    /// <summary>
    /// The text for a requirement, in each language. "%n", "%d" and "%i" are the name, description and icon of the
    /// required item, enemy or counter. "%m" is the required number, "%" the number so far.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] reqText = PerLanguage.Text("%n %/%m");

    /// <param name="combatant">The combatant for whom the rewards are calculated.</param>
    public void GetContent(Combatant? combatant, Quest? quest, ref string title, ref string text)
    {
        if (quest == null)
            return;
        var type = quest.GetTypeContent();
        if (useTitle)
            title = this.title.Spoken().FillContent(quest).FillContent(type, "t");
        text = this.text.Spoken().Fill(
            ("%n", quest.GetName()), ("%d", quest.GetDescription()), ("%tn", type?.GetName() ?? ""), ("%td", type?.GetDescription() ?? ""),
            ("%tal", GetTaskListText(quest.GetTasks())),
            ("%tac", GetTaskListText(quest.GetTasks(QuestStatusType.Active))),
            ("%tin", GetTaskListText(quest.GetTasks(QuestStatusType.Inactive))),
            ("%tfi", GetTaskListText(quest.GetTasks(QuestStatusType.Finished))),
            ("%tfa", GetTaskListText(quest.GetTasks(QuestStatusType.Failed))));
        text = FillRewards(text, combatant, quest.Setting.reward).Fill(
            ("%ti", type?.GetIconTextCode() ?? ""), ("%t", quest.GetText()), ("%i", quest.GetIconTextCode()));
    }

    /// <summary>
    /// Replaces the code for the rewards: "%ral" for all, "%rex" for the experience, "%rit" for the items. A text can use only one of them.
    /// </summary>
    private string FillRewards(string text, Combatant? combatant, QuestReward reward)
    {
        foreach (var (code, addExp, addItem) in new[] { ("%ral", true, true), ("%rex", true, false), ("%rit", false, true) })
            if (text.Contains(code, StringComparison.Ordinal))
                return text.Fill((code, GetRewardListText(combatant, reward, addExp, addItem)));
        return text;
    }

    private QuestTaskTexts TaskTexts => new(taskText, useInactive ? inactiveText ?? [] : null, useFinished ? finishedText ?? [] : null,
        useFailed ? failedText ?? [] : null, reqSepLine, reqSeparator, reqText);

    public string GetTaskListText(List<QuestTask> tasks) => QuestTaskTexts.Join(taskSepLine, taskSeparator, tasks.ConvertAll(TaskTexts.Describe));

    public string GetRewardListText(Combatant? combatant, QuestReward reward, bool addExp, bool addItem)
    {
        List<string> entries = [];
        foreach (var gain in addExp ? reward.experience : [])
            entries.Add(rewardText.Spoken().FillContent(Tarv.StatusValues.Get(gain.statusID))
                .Fill(("%", Culture.Text((int)gain.rewardValue.GetValue(combatant, combatant)))));
        foreach (var gain in addItem ? reward.item : [])
            entries.Add((useItemReward ? itemRewardText : rewardText).Spoken().FillContent(gain.CreateShortcut())
                .Fill(("%", Culture.Text(gain.quantity))));
        return QuestTaskTexts.Join(rewardSepLine, rewardSeparator, entries);
    }

    public string GetRequirementListText(QuestTask task) => TaskTexts.ListRequirements(task);
}

/// <summary>The texts that describe tasks and their requirements.</summary>
/// <param name="Inactive">The text for inactive tasks; null to use <paramref name="Text"/>. The same
/// applies to the texts for finished and failed tasks.</param>
/// <param name="IsLineEach">Whether each requirement has its own line. Otherwise they share a
/// line, with the separator between them.</param>
internal readonly record struct QuestTaskTexts(
    string[] Text, string[]? Inactive, string[]? Finished, string[]? Failed, bool IsLineEach, string Separator, string[] Requirement)
{
    public static string Join(bool isLineEach, string separator, List<string> entries) => string.Join(isLineEach ? "\n" : separator, entries);

    public string Describe(QuestTask task)
    {
        var text = (task.Status.Choose(Inactive, null, Finished, Failed) ?? Text).Spoken().FillContent(task);
        return text.Contains("%rfi", StringComparison.Ordinal) ? text.Fill(("%rfi", ListRequirements(task))) : text;
    }

    public string ListRequirements(QuestTask task)
    {
        List<string> entries = [];
        var template = Requirement.Spoken();
        var (needed, done) = (task.Setting.finishRequirements, task.FinishRequirements);
        for (var i = 0; i < needed.item.Length; i++)
            Add(needed.item[i].CreateShortcut(), needed.item[i].quantity, done.ItemCounts[i]);
        for (var i = 0; i < needed.enemyKill.Length; i++)
            Add(needed.enemyKill[i].GetTarget(), needed.enemyKill[i].quantity, done.KillCounts[i]);
        for (var i = 0; i < needed.count.Length; i++)
            Add(Tarv.SceneObjects.Get(needed.count[i].sceneObjectID), needed.count[i].targetCount, done.Counts[i]);
        return Join(IsLineEach, Separator, entries);

        void Add(IContentSimple? content, int wanted, int count)
        {
            if (content != null)
                entries.Add(template.FillContent(content).Fill(("%m", Culture.Text(wanted)), ("%", Culture.Text(count))));
        }
    }
}
