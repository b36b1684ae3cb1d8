using System.Collections.Generic;

namespace TarvFramework;

/// <summary>The definition of a quest's task. Its state in a running game is a <see cref="QuestTask"/>.</summary>
public class QuestTaskSetting : BaseQuestSetting, IContent
{
    [TarvEditorInfo(TarvDataType.Quest)] public int questID;
    public NavigationMarker[] navigationMarker = [];

    /// <summary>
    /// Whether the task's text is added to the quest's text when the task becomes active. If
    /// <see cref="replaceTexts"/> is true, it replaces the quest's text.
    /// </summary>
    public bool updateText;

    /// <summary>
    /// Whether the task's text replaces the texts of the quest and of earlier tasks. Otherwise it is added to
    /// them. Used only if <see cref="updateText"/> is true.
    /// </summary>
    public bool replaceTexts;

    [TarvEditorArray(TarvDataType.Language)] public string[]? text;

    /// <summary>
    /// Whether the task becomes active as soon as its <see cref="activateRequirements"/> are met. Otherwise only events can activate it.
    /// </summary>
    public bool autoActivate;

    /// <summary>
    /// The event that runs when the task becomes active. Its steps can refer to the player as the object that has started the event.
    /// </summary>
    public TarvGameEvent? activateGameEvent;
    public TarvGameEvent? inactivateGameEvent;
    [TarvEditorInfo(TarvDataType.LogText, noAutoAdd = true)] public int[] activateLogText = [];
    public QuestTaskRequirements activateRequirements = new();

    /// <summary>
    /// Whether the task is finished as soon as its <see cref="finishRequirements"/> are met. Otherwise only events can finish it.
    /// </summary>
    public bool autoFinish;

    /// <summary>Whether the whole quest is finished together with this task.</summary>
    public bool finishQuest;

    public TarvGameEvent? finishGameEvent;
    public QuestTaskRequirements finishRequirements = new();

    /// <summary>
    /// Whether the task fails as soon as its <see cref="failRequirements"/> are met. Otherwise only events can make it fail.
    /// </summary>
    public bool autoFail;

    /// <summary>Whether the whole quest fails together with this task.</summary>
    public bool failQuest;

    public TarvGameEvent? failGameEvent;
    public QuestTaskRequirements failRequirements = new();
    public bool ownConsoleInactivate;
    public ConsoleTextLearning? inactivateTask;
    public bool ownConsoleActivate;
    public ConsoleTextLearning? activateTask;
    public bool ownConsoleFinish;
    public ConsoleTextLearning? finishTask;
    public bool ownConsoleFail;
    public ConsoleTextLearning? failTask;

    public QuestTaskSetting() { }

    public QuestTaskSetting(string name) : base(name) { }

    protected override string IconWord => "questtask";

    /// <summary>The index of the task's quest. Menus treat the quest as the task's type, so that they can list tasks by quest.</summary>
    public int TypeID => questID;

    public IContentSimple? GetTypeContent() => Tarv.Quests.Get(questID);
}

public class QuestTasksSettings(TarvProjectAsset project) : LanguageListSettings<QuestTaskSetting>(project, [new("Default Task")])
{
    public override string FILENAME => "questTasks";
    public override TarvDataType DataType => TarvDataType.QuestTask;

    protected override string TypeOf(int index) => $"{Tarv.QuestTypes.GetName(Tarv.Quests.Get(data[index].questID).questTypeID)}/{Tarv.Quests.GetName(data[index].questID)}";

    /// <summary>Returns the tasks of a quest, in their order.</summary>
    public List<int> GetQuestTasks(int questID) => DefinitionList.Find(data, task => task.questID == questID);
}
