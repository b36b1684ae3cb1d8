using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>An icon for one language.</summary>
public class IconInfo : BaseData
{
    public Texture? icon;
}

/// <summary>What quests and their tasks have in common.</summary>
public abstract class BaseQuestSetting : BaseContentData
{
    public bool useInactiveIcon;
    [TarvEditorArray(TarvDataType.Language)] public IconInfo[]? inactiveIcon;
    public bool useActiveIcon;
    [TarvEditorArray(TarvDataType.Language)] public IconInfo[]? activeIcon;
    public bool useFinishedIcon;
    [TarvEditorArray(TarvDataType.Language)] public IconInfo[]? finishedIcon;
    public bool useFailedIcon;
    [TarvEditorArray(TarvDataType.Language)] public IconInfo[]? failedIcon;

    /// <summary>The log texts that the player learns when the quest or task is finished.</summary>
    [TarvEditorInfo(TarvDataType.LogText, noAutoAdd = true)] public int[] finishLogText = [];
    [TarvEditorInfo(TarvDataType.LogText, noAutoAdd = true)] public int[] failLogText = [];

    /// <summary>The reward for finishing the quest or task.</summary>
    public QuestReward reward = new();

    protected BaseQuestSetting() { }

    protected BaseQuestSetting(string name) : base(name) { }

    public string GetInfo(Combatant? combatant) => "";

    /// <summary>Returns the icon for a status, or the general icon if this status has no icon of its own.</summary>
    public Texture? GetIcon(QuestStatusType status) => status.Choose(
        useInactiveIcon ? inactiveIcon : null, useActiveIcon ? activeIcon : null,
        useFinishedIcon ? finishedIcon : null, useFailedIcon ? failedIcon : null) is { } own ? own.Spoken()?.icon : GetIcon();
}

/// <summary>The definition of a quest. Its state in a running game is a <see cref="Quest"/>.</summary>
public class QuestSetting : BaseQuestSetting, IContent
{
    [TarvEditorInfo(TarvDataType.QuestType)] public int questTypeID;

    /// <summary>The log texts that the player learns when the quest is added to the quest log.</summary>
    [TarvEditorInfo(TarvDataType.LogText, noAutoAdd = true)] public int[] addLogText = [];

    /// <summary>
    /// The text that menus and dialogues show about the quest, in each language, in addition to its
    /// description. The quest's tasks can extend or replace this text.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
    [OldName("usePortrait")] public TypeImagePortrait[] portrait = [];

    /// <summary>Whether the quest has its own layout, instead of the one in the quest settings.</summary>
    public bool ownLayout;
    public QuestLayout? layout;

    /// <summary>Whether the quest has its own notifications for itself and its tasks, instead of those in the quest settings.</summary>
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

    protected override string IconWord => "quest";

    public int TypeID => questTypeID;

    public IContentSimple? GetTypeContent() => Tarv.QuestTypes.Get(questTypeID);

    public ImagePortrait? GetPortrait(int typeID) => Array.Find(portrait, one => one.typeID == typeID);
}

public class QuestsSettings(TarvProjectAsset project) : LanguageListSettings<QuestSetting>(project, [new("Default Quest")])
{
    public override string FILENAME => "quests";
    public override TarvDataType DataType => TarvDataType.Quest;

    protected override string TypeOf(int index) => Tarv.QuestTypes.GetName(data[index].questTypeID);

    /// <summary>Returns the quest's text in the current language.</summary>
    public string GetText(int index) => DefinitionList.Has(data, index) ? data[index].text.Spoken() : GetName(index);

    /// <summary>Returns the IDs of the quests of exactly this type, without those of its subtypes.</summary>
    public List<int> GetQuests(int questTypeID) => DefinitionList.Find(data, quest => quest.questTypeID == questTypeID);
}
