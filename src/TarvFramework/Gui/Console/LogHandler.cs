using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class LogHandler : ISaveData
{
    public void Learn(int logID, bool showConsole) => throw new NotImplementedException();

    public void LearnText(int logTextID, bool showConsole) => throw new NotImplementedException();

    public bool Forget(int logID, bool showConsole) => throw new NotImplementedException();

    public void ForgetText(int logTextID, bool showConsole) => throw new NotImplementedException();

    public void ForgetAllTexts() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public bool Knows(int logID, bool complete) => throw new NotImplementedException();

    public bool KnowsText(int logTextID) => throw new NotImplementedException();

    public bool HasLogs() => throw new NotImplementedException();

    public bool IsEmpty => throw new NotImplementedException();

    public bool HasType(bool checkParent, int typeID, bool checkNewContent) => throw new NotImplementedException();

    public bool HasNewTypes(bool checkParent, List<int> types) => throw new NotImplementedException();

    public List<int> GetTypes(int parentType) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public class LogEntry : ISaveData, IContent, IContentSimple, IMarkNewContent
{
    public void LearnAllTexts() => throw new NotImplementedException();

    public bool Complete => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public bool IsNewContent { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public void UnmarkID(int id) => throw new NotImplementedException();
}
