using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class QuestType : BaseTreeType
{
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.QuestType)] public int parentTypeID;

    public QuestType() { }

    public QuestType(string name) : base(name) { }

    public override int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    protected override BaseTreeType[] Tree => Tarv.QuestTypes.data;

    protected override string IconWord => "questtype";
}

public class IconInfo : BaseData
{
    public Texture? icon;
}

public class QuestSetting : BaseLanguageData, IContent, IContentSimple
{
    [TarvEditorInfo(TarvDataType.QuestType)] public int questTypeID;
    public int[] addLogText = [];
    public int[] finishLogText = [];
    public int[] failLogText = [];
    public bool useInactiveIcon;
    public IconInfo[] inactiveIcon = [];
    public bool useActiveIcon;
    public IconInfo[] activeIcon = [];
    public bool useFinishedIcon;
    public IconInfo[] finishedIcon = [];
    public bool useFailedIcon;
    public IconInfo[] failedIcon = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];
    public QuestReward reward = new();
    public TypeImagePortrait[] portrait = [];
    public bool ownLayout;
    public QuestLayout? layout;
    public bool ownNotifications;
    public QuestNotificationSettings? notifications;
    public bool ownConsoleAdd;
    public ConsoleTextLearning? addQuest;
    public bool ownConsoleRemove;
    public ConsoleTextLearning? removeQuest;
    public bool ownConsoleInactivate;
    public ConsoleTextLearning? inactivateQuest;
    public bool ownConsoleActivate;
    public ConsoleTextLearning? activateQuest;
    public bool ownConsoleFinish;
    public ConsoleTextLearning? finishQuest;
    public bool ownConsoleFail;
    public ConsoleTextLearning? failQuest;

    public QuestSetting() { }

    public QuestSetting(string name) : base(name) { }

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class QuestTaskSetting : BaseLanguageData, IContent, IContentSimple
{
    [TarvEditorInfo(TarvDataType.Quest)] public int questID;
    public NavigationMarker[] navigationMarker = [];
    public bool useInactiveIcon;
    public IconInfo[] inactiveIcon = [];
    public bool useActiveIcon;
    public IconInfo[] activeIcon = [];
    public bool useFinishedIcon;
    public IconInfo[] finishedIcon = [];
    public bool useFailedIcon;
    public IconInfo[] failedIcon = [];
    public bool updateText;
    public bool replaceTexts;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];
    public QuestReward reward = new();
    public bool autoActivate;
    public TarvGameEvent? activateGameEvent;
    public TarvGameEvent? inactivateGameEvent;
    public int[] activateLogText = [];
    public QuestTaskRequirements activateRequirements = new();
    public bool autoFinish;
    public bool finishQuest;
    public TarvGameEvent? finishGameEvent;
    public int[] finishLogText = [];
    public QuestTaskRequirements finishRequirements = new();
    public bool autoFail;
    public bool failQuest;
    public TarvGameEvent? failGameEvent;
    public int[] failLogText = [];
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

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public string GetName(int index) => throw new NotImplementedException();

    public string GetDescription(int index) => throw new NotImplementedException();

    public List<object> GetNames(bool addIndex) => throw new NotImplementedException();

    public void Add() => throw new NotImplementedException();

    public void Copy(int index) => throw new NotImplementedException();

    public void Remove(ScenePart part) => throw new NotImplementedException();

    public void Move(int index, bool down) => throw new NotImplementedException();
}

public class QuestNotificationSettings : BaseData
{
    public QuestNotification questAdded = new() { text = PerLanguage.Text("%n added") };
    public QuestNotification questInactive = new() { text = PerLanguage.Text("%n inactivated") };
    public QuestNotification questActive = new() { text = PerLanguage.Text("%n activated") };
    public QuestNotification questFinished = new() { text = PerLanguage.Text("%n finished") };
    public QuestNotification questFailed = new() { text = PerLanguage.Text("%n failed") };
    public QuestTaskNotification taskInactive = new() { text = PerLanguage.Text("%n inactivated") };
    public QuestTaskNotification taskActive = new() { text = PerLanguage.Text("%n activated") };
    public QuestTaskNotification taskFinished = new() { text = PerLanguage.Text("%n finished") };
    public QuestTaskNotification taskFailed = new() { text = PerLanguage.Text("%n failed") };
}

public class QuestSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "questSettings";

    public int activeQuests = 5;
    public bool displayInitialTasks;
    public bool queueQuestNotifications;
    public bool queueTaskNotifications;
    public QuestLayout questLayout = new();
    public QuestNotificationSettings questNotifications = new();
}

public class QuestsSettings(TarvProjectAsset project) : LanguageListSettings<QuestSetting>(project)
{
    public QuestSetting[] data = [new("Default Quest")];

    public override string FILENAME => "quests";
    public override TarvDataType DataType => TarvDataType.Quest;
    protected override ref QuestSetting[] Entries => ref data;
    protected override string Word => "Quest";

    protected override QuestSetting NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex) => throw new NotImplementedException();

    public string GetText(int index) => throw new NotImplementedException();
}

public class QuestTasksSettings(TarvProjectAsset project) : LanguageListSettings<QuestTaskSetting>(project)
{
    public QuestTaskSetting[] data = [new("Default Task")];

    public override string FILENAME => "questTasks";
    public override TarvDataType DataType => TarvDataType.QuestTask;
    protected override ref QuestTaskSetting[] Entries => ref data;
    protected override string Word => "QuestTask";

    protected override QuestTaskSetting NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex) => throw new NotImplementedException();
}

public class QuestTypesSettings(TarvProjectAsset project) : LanguageListSettings<QuestType>(project)
{
    public QuestType[] data = [new("Default Type")];

    public override string FILENAME => "questTypes";
    public override TarvDataType DataType => TarvDataType.QuestType;
    protected override ref QuestType[] Entries => ref data;

    protected override QuestType NewEntry() => new("New");
}
