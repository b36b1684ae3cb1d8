using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>What a task of a quest is. What the player has made of it is a <see cref="QuestTask"/>.</summary>
public class QuestTaskSetting : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.Quest)] public int questID;
    public NavigationMarker[] navigationMarker = [];
    public bool useInactiveIcon;
    [TarvEditorArray(TarvDataType.Language)] public IconInfo[]? inactiveIcon;
    public bool useActiveIcon;
    [TarvEditorArray(TarvDataType.Language)] public IconInfo[]? activeIcon;
    public bool useFinishedIcon;
    [TarvEditorArray(TarvDataType.Language)] public IconInfo[]? finishedIcon;
    public bool useFailedIcon;
    [TarvEditorArray(TarvDataType.Language)] public IconInfo[]? failedIcon;

    /// <summary>Once the task is active, its text is added to that of the quest.</summary>
    public bool updateText;

    /// <summary>The task's text takes the place of the quest's text and of those of earlier tasks.</summary>
    public bool replaceTexts;

    [TarvEditorArray(TarvDataType.Language)] public string[]? text;
    public QuestReward reward = new();

    /// <summary>
    /// The task becomes active as soon as its requirements hold, or with the quest if it has none; otherwise only events make
    /// it active.
    /// </summary>
    public bool autoActivate;

    /// <summary>The event that runs when the task becomes active; the player is its starting object.</summary>
    public TarvGameEvent? activateGameEvent;
    public TarvGameEvent? inactivateGameEvent;
    [TarvEditorInfo(TarvDataType.LogText, noAutoAdd = true)] public int[] activateLogText = [];
    public QuestTaskRequirements activateRequirements = new();

    /// <summary>The task is finished as soon as its requirements hold; otherwise only events finish it.</summary>
    public bool autoFinish;

    /// <summary>The whole quest is finished with this task.</summary>
    public bool finishQuest;

    public TarvGameEvent? finishGameEvent;
    [TarvEditorInfo(TarvDataType.LogText, noAutoAdd = true)] public int[] finishLogText = [];
    public QuestTaskRequirements finishRequirements = new();

    /// <summary>The task fails as soon as the requirements for that hold; otherwise only events let it fail.</summary>
    public bool autoFail;

    /// <summary>The whole quest fails with this task.</summary>
    public bool failQuest;

    public TarvGameEvent? failGameEvent;
    [TarvEditorInfo(TarvDataType.LogText, noAutoAdd = true)] public int[] failLogText = [];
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

    /// <summary>A task's type is its quest.</summary>
    public int TypeID => questID;

    public IContentSimple? GetTypeContent() => Tarv.Quests.Get(questID);

    public string GetInfo(Combatant? combatant) => "";

    /// <summary>The one of a status, or the task's general one.</summary>
    public Texture? GetIcon(QuestStatusType status) => status.Choose(
        useInactiveIcon ? inactiveIcon : null, useActiveIcon ? activeIcon : null,
        useFinishedIcon ? finishedIcon : null, useFailedIcon ? failedIcon : null) is { } own ? own.Spoken()?.icon : GetIcon();
}

public class QuestTasksSettings(TarvProjectAsset project) : LanguageListSettings<QuestTaskSetting>(project)
{
    public QuestTaskSetting[] data = [new("Default Task")];

    public override string FILENAME => "questTasks";
    public override TarvDataType DataType => TarvDataType.QuestTask;
    protected override ref QuestTaskSetting[] Entries => ref data;
    protected override string Word => "QuestTask";

    protected override QuestTaskSetting NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex) => DefinitionList.GetTypedNames(
        this, data, addIndex, static entry => $"{Tarv.QuestTypes.GetName(Tarv.Quests.Get(entry.questID).questTypeID)}/{Tarv.Quests.GetName(entry.questID)}");

    /// <summary>The tasks of a quest, in order.</summary>
    public List<int> GetQuestTasks(int questID) => DefinitionList.Find(data, task => task.questID == questID);
}
