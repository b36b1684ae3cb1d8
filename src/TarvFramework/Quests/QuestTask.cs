using System;
using Halden;

namespace TarvFramework;

public class QuestTask : ISaveData, IContent, IContentSimple
{
    public void InitRequirements() => throw new NotImplementedException();

    public bool InitialChecks(bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool AutoActivate(bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool AutoFinish(bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool AutoFail(bool showNotification, bool showConsole) => throw new NotImplementedException();

    public bool CheckActivate() => throw new NotImplementedException();

    public bool CheckFinish() => throw new NotImplementedException();

    public bool CheckFail() => throw new NotImplementedException();

    public void SetActive(Combatant combatant, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void SetInactive(Combatant combatant, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void SetFailed(Combatant combatant, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void SetFinished(Combatant combatant, bool showNotification, bool showConsole, bool getRewards, bool checkQuest) => throw new NotImplementedException();

    public bool IsStatus(QuestStatusType questStatusType) => throw new NotImplementedException();

    public void Register(Combatant combatant) => throw new NotImplementedException();

    public void Unregister(Combatant combatant) => throw new NotImplementedException();

    public string ChangeCount(string tag, int change, FormulaOperator op) => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public void TaskReq(QuestTaskRequirements setting, QuestAutoCheck autoCheck) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class TaskReq : ISaveData
{
    public bool Check() => throw new NotImplementedException();

    public void Register(Combatant combatant) => throw new NotImplementedException();

    public void Unregister(Combatant combatant) => throw new NotImplementedException();

    public string ChangeCount(string tag, int change, FormulaOperator op) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public delegate void QuestAutoCheck(bool showNotification, bool showConsole);
