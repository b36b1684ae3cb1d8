using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class QuestReward : BaseData
{
    public ExperienceReward[] experience = [];
    public NormalStatusValueReward[] normalSV = [];
    public ItemGain[] item = [];
}

public class QuestNotification : BaseData
{
    public bool playSound;
    public SoundClip? audioClip;
    public float volume = 1.0f;
    public bool show;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Seconds.</summary>
    public float visibleTime = 3.0f;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n");

    public void Show(Quest quest) => throw new NotImplementedException();
}

public class QuestLayout : BaseData
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n\n%d\n\nTasks\n%tac\n\nRewards\n%ral");
    public bool rewardSepLine = true;
    public string rewardSeparator = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] rewardText = PerLanguage.Text("%n (%)");
    public bool useItemReward;
    [TarvEditorArray(TarvDataType.Language)] public string[] itemRewardText = [];
    public bool taskSepLine = true;
    public string taskSeparator = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] taskText = PerLanguage.Text("%n");
    public bool useInactive;
    [TarvEditorArray(TarvDataType.Language)] public string[] inactiveText = [];
    public bool useFinished;
    [TarvEditorArray(TarvDataType.Language)] public string[] finishedText = [];
    public bool useFailed;
    [TarvEditorArray(TarvDataType.Language)] public string[] failedText = [];
    public bool reqSepLine = true;
    public string reqSeparator = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] reqText = PerLanguage.Text("%n %/%m");

    public List<object> GetTaskListText(List<QuestTask> tasks) => throw new NotImplementedException();

    public List<object> GetRewardListText(Combatant combatant, QuestReward reward, bool addExp, bool addItem) => throw new NotImplementedException();

    public string GetRequirementListText(QuestTask task) => throw new NotImplementedException();
}

public class QuestTaskRequirements : BaseData
{
    public Needed finishedTasksNeeded;
    public int[] finishedTask = [];
    public Needed itemsNeeded;
    public QuestItemRequirement[] item = [];
    public Needed enemyKillsNeeded;
    public QuestEnemyKillRequirement[] enemyKill = [];
    public Needed countsNeeded;
    public QuestCountRequirement[] count = [];
    public VariableCondition variables = new();
}

public class QuestItemRequirement : BaseData
{
    public ItemDropType type;
    public int id; // TODO which kind of data?
    public int level = 1;
    public int quantity = 1;
    public bool collect;
    public bool allowRemove;
    public bool allowOvercount;
}

public class QuestEnemyKillRequirement : BaseData
{
    public bool useCombatantType;
    public bool allowSubTypes;
    [TarvEditorInfo(TarvDataType.CombatantType)] public int combatantTypeID;
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;
    public int quantity = 1;
    public bool allowOvercount;
}

public class QuestCountRequirement : BaseData
{
    public string tag = "";
    public int targetCount = 1;
    public bool allowOvercount;
    [TarvEditorInfo(TarvDataType.SceneObject)] public int sceneObjectID;
}

public class QuestTaskNotification : BaseData
{
    public bool playSound;
    public SoundClip? audioClip;
    public float volume = 1.0f;
    public bool show;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Seconds.</summary>
    public float visibleTime = 3.0f;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n");

    public void Show(QuestTask task, Quest quest) => throw new NotImplementedException();
}
