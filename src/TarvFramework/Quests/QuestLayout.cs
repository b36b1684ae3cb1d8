using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>Makes one quest into a title and a text with its tasks, what these ask for, and the rewards.</summary>
public class QuestLayout : BaseData
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[]? title;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n\n%d\n\nTasks\n%tac\n\nRewards\n%ral");

    /// <summary>Each reward has a line of its own; otherwise <see cref="rewardSeparator"/> stands between them.</summary>
    public bool rewardSepLine = true;

    public string rewardSeparator = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] rewardText = PerLanguage.Text("%n (%)");
    public bool useItemReward;
    [TarvEditorArray(TarvDataType.Language)] public string[]? itemRewardText;
    public bool taskSepLine = true;
    public string taskSeparator = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] taskText = PerLanguage.Text("%n");
    public bool useInactive;
    [TarvEditorArray(TarvDataType.Language)] public string[]? inactiveText;
    public bool useFinished;
    [TarvEditorArray(TarvDataType.Language)] public string[]? finishedText;
    public bool useFailed;
    [TarvEditorArray(TarvDataType.Language)] public string[]? failedText;
    public bool reqSepLine = true;
    public string reqSeparator = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] reqText = PerLanguage.Text("%n %/%m");

    /// <param name="combatant">For whom rewards are calculated.</param>
    public void GetContent(Combatant? combatant, Quest? quest, ref string title, ref string text) => throw new NotImplementedException();

    public string GetTaskListText(List<QuestTask> tasks) => throw new NotImplementedException();

    public string GetRewardListText(Combatant? combatant, QuestReward reward, bool addExp, bool addItem) => throw new NotImplementedException();

    public string GetRequirementListText(QuestTask task) => throw new NotImplementedException();
}
