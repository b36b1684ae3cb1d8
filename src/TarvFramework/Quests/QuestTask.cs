using System;
using Halden;

namespace TarvFramework;

/// <summary>A task of a quest in the player's log. Its trackers see when it can begin, is finished or has failed.</summary>
public class QuestTask : ISaveData, IContent
{
    /// <param name="register">The trackers follow what happens; not so for a quest that is only shown.</param>
    public QuestTask(int taskID, bool register) => throw new NotImplementedException();

    public QuestTaskSetting Setting { get; }

    public QuestStatusType Status { get; private set; }

    public bool IsInactive => Status == QuestStatusType.Inactive;

    public bool IsActive => Status == QuestStatusType.Active;

    public bool IsFinished => Status == QuestStatusType.Finished;

    public bool IsFailed => Status == QuestStatusType.Failed;

    public bool IsStatus(QuestStatusType status) => Status == status;

    /// <summary>Navigation markers are shown; not saved.</summary>
    public bool ShowMarker { get; set; } = true;

    public int ID => Setting.ID;

    public int TypeID => Setting.TypeID;

    public IContentSimple? GetTypeContent() => Setting.GetTypeContent();

    public string GetInfo(Combatant? c) => Setting.GetInfo(c);

    public string GetName() => Setting.GetName();

    public string GetDescription() => Setting.GetDescription();

    public string GetIconTextCode() => Setting.GetIconTextCode();

    /// <summary>The one of the present status.</summary>
    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    /// <summary>Begins, is finished or fails at once if it can.</summary>
    public void InitialChecks(bool showNotification, bool showConsole) => throw new NotImplementedException();

    /// <summary>Whether the requirements for beginning hold; changes nothing, as the two after it.</summary>
    public bool CheckActivate() => throw new NotImplementedException();

    public bool CheckFinish() => throw new NotImplementedException();

    public bool CheckFail() => throw new NotImplementedException();

    public void SetActive(Combatant? combatant, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void SetInactive(Combatant? combatant, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void SetFailed(Combatant? combatant, bool showNotification, bool showConsole) => throw new NotImplementedException();

    /// <param name="checkQuest">The quest is finished too when this was its last task.</param>
    public void SetFinished(Combatant? combatant, bool showNotification, bool showConsole, bool getRewards, bool checkQuest) =>
        throw new NotImplementedException();

    public void Register(Combatant combatant) => throw new NotImplementedException();

    public void Unregister(Combatant combatant) => throw new NotImplementedException();

    /// <summary>Changes the counters that have the tag.</summary>
    public void ChangeCount(string tag, int change, FormulaOperator op) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public delegate void QuestAutoCheck(bool showNotification, bool showConsole);

/// <summary>Follows one set of a task's requirements and counts what was done for them.</summary>
public class TaskReq : ISaveData
{
    /// <param name="autoCheck">Runs whenever something has changed.</param>
    public TaskReq(QuestTaskRequirements setting, QuestAutoCheck autoCheck) => throw new NotImplementedException();

    public bool Check() => throw new NotImplementedException();

    public void Register(Combatant combatant) => throw new NotImplementedException();

    public void Unregister(Combatant combatant) => throw new NotImplementedException();

    public void ChangeCount(string tag, int change, FormulaOperator op) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
