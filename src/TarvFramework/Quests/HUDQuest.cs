using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>What a click on a quest does. "ToggleTasks" hides or shows the quest's tasks.</summary>
public enum HUDQuestClickType { None = 0, ToggleTasks = 1 }

/// <summary>What a click on a task does. "ToggleMarkers" hides or shows the task's navigation markers.</summary>
public enum HUDQuestTaskClickType { None = 0, ToggleMarkers = 1 }

/// <summary>A HUD element that lists quests with their tasks.</summary>
public class HUDQuest : HUDElement
{
    /// <summary>Whether to show quests of all types. Otherwise only the types in <see cref="availableTypeID"/> are shown.</summary>
    public bool allTypes = true;
    public TypeSorter typeSorter = new();
    [TarvEditorInfo(TarvDataType.QuestType, noAutoAdd = true)] public int[] availableTypeID = [];
    public bool addInactive;
    public bool addActive = true;
    public bool addFinished;
    public bool addFailed;

    /// <summary>The direction in which the quests are listed.</summary>
    public HUDBarFilling questFilling = HUDBarFilling.TopToBottom;
    public float questSpacing = 10;

    /// <summary>What happens when the player clicks on a quest's text.</summary>
    public HUDQuestClickType questClickType;

    /// <summary>
    /// The text for a quest, in each language. "%n", "%d" and "%i" are the quest's name, description and icon.
    /// "%tn", "%td" and "%ti" are those of its type. "%t" is the quest's longer text (<see cref="QuestSetting.text"/>).
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] questText = PerLanguage.Text("%n");
    public float lineSpacing = 10;
    public TextAlignment alignment;
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextFormat textFormat = new();
    public bool taskAddInactive;
    public bool taskAddActive = true;
    public bool taskAddFinished;
    public bool taskAddFailed;
    public HUDBarFilling taskFilling = HUDBarFilling.TopToBottom;
    public float taskSpacing = 10;
    public HUDQuestTaskClickType taskClickType;

    /// <summary>
    /// The text for a task, in each language. "%n", "%d" and "%i" are the task's name, description and icon.
    /// "%rfi" lists the requirements for finishing the task.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] taskText = PerLanguage.Text("%n");
    public bool taskUseInactive;
    [TarvEditorArray(TarvDataType.Language)] public string[]? taskInactiveText;
    public bool taskUseFinished;
    [TarvEditorArray(TarvDataType.Language)] public string[]? taskFinishedText;
    public bool taskUseFailed;
    [TarvEditorArray(TarvDataType.Language)] public string[]? taskFailedText;

    /// <summary>Whether each requirement of a task has its own line. Otherwise <see cref="taskReqSeparator"/> separates them.</summary>
    public bool taskReqSepLine = true;
    public string taskReqSeparator = ", ";

    /// <summary>
    /// The text for a requirement, in each language. "%n", "%d" and "%i" are the name, description and icon of the
    /// required item, enemy or counter. "%m" is the required number, "%" the number so far.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] taskReqText = PerLanguage.Text("%n %/%m");
    public float taskLineSpacing = 10;
    public TextAlignment taskAlignment;
    public VerticalTextAlignment taskVAlignment = VerticalTextAlignment.Bottom;
    public TextFormat taskTextFormat = new();

    internal override MultiHUDContent CreateContent() => new MultiQuestHUDContent(this);

    private QuestTaskTexts TaskTexts => new(taskText, taskUseInactive ? taskInactiveText ?? [] : null, taskUseFinished ? taskFinishedText ?? [] : null,
        taskUseFailed ? taskFailedText ?? [] : null, taskReqSepLine, taskReqSeparator, taskReqText);

    /// <summary>Returns the IDs of the quest types that the HUD lists, sorted by <see cref="typeSorter"/>.</summary>
    public List<int> GetQuestTypeList()
    {
        var log = Tarv.Game.Quests;
        var types = allTypes
            ? log.GetTypes(-2, addInactive, addActive, addFinished, addFailed)
            : new List<int>(availableTypeID).FindAll(type => log.HasType(false, type, addInactive, addActive, addFinished, addFailed));
        typeSorter.Sort(types, TarvDataType.QuestType);
        return types;
    }

    public override List<BaseLabel>? CreateLabels(GUIBox box, Combatant? combatant, Rect bounds)
    {
        List<BaseLabel> labels = [];
        foreach (var type in GetQuestTypeList())
            foreach (var quest in Tarv.Game.Quests.GetQuestsByType(false, type, addInactive, addActive, addFinished, addFailed))
                // A quest without any text would leave a gap in the list, or keep an empty HUD visible.
                if (CreateQuestLabel(box, quest, bounds) is { IsEmpty: false } label)
                    labels.Add(label);
        return labels;
    }

    /// <summary>Returns a label for the project's first quest, which editors show as an example.</summary>
    public override List<BaseLabel>? CreateLabelsEditor(GUIBox box, Combatant? combatant, Rect bounds) =>
        [CreateQuestLabel(box, new Quest(0, register: false, initialChecks: true), bounds)];

    public QuestLabel CreateQuestLabel(GUIBox box, Quest quest, Rect displayBounds)
    {
        var tasks = quest.GetTasks(taskAddInactive, taskAddActive, taskAddFinished, taskAddFailed).ConvertAll(task => new QuestTaskLabel(
            task, StatusTextHUD.Lay(GetTaskText(task), box, displayBounds, taskLineSpacing, taskAlignment, taskVAlignment, taskTextFormat)));
        if (taskFilling is HUDBarFilling.RightToLeft or HUDBarFilling.BottomToTop)
            tasks.Reverse();
        var header = StatusTextHUD.Lay(quest.Describe(questText.Spoken()), box, displayBounds, lineSpacing, alignment, vAlignment, textFormat);
        return new(this, new(quest, header), tasks);
    }

    public string GetTaskText(QuestTask task) => TaskTexts.Describe(task);

    public string GetRequirementListText(QuestTask task) => TaskTexts.ListRequirements(task);
}
