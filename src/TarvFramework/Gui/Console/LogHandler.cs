using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>The player's log book: a journal, a codex.</summary>
public class LogHandler : ISaveData
{
    private readonly ChangeMark changes = new();

    /// <summary>Told once in the next frame.</summary>
    public event Notify? Changed { add => changes.Changed += value; remove => changes.Changed -= value; }

    /// <summary>With all its texts.</summary>
    public void Learn(int logID, bool showConsole) => throw new NotImplementedException();

    public void LearnText(int logTextID, bool showConsole) => throw new NotImplementedException();

    public void Forget(int logID, bool showConsole) => throw new NotImplementedException();

    public void ForgetText(int logTextID, bool showConsole) => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    /// <param name="complete">With all its texts.</param>
    public bool Knows(int logID, bool complete) => throw new NotImplementedException();

    public bool KnowsText(int logTextID) => throw new NotImplementedException();

    public bool IsEmpty => throw new NotImplementedException();

    // With checkParent, sub types count too.

    public bool HasType(bool checkParent, int typeID, bool checkNewContent) => throw new NotImplementedException();

    public bool HasNewTypes(bool checkParent, List<int> types) => throw new NotImplementedException();

    /// <summary>As <see cref="BaseTreeType.AddTypeToList"/> has them.</summary>
    public List<int> GetTypes(int parentType) => throw new NotImplementedException();

    public List<LogEntry> GetLogsByType(bool checkParent, int typeID) => throw new NotImplementedException();

    /// <summary>Called once in each frame.</summary>
    public void FireChanged() => changes.Fire();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

/// <summary>A log as the player knows it.</summary>
public class LogEntry : MarkedContent, ISaveData
{
    public LogEntry(int logID) => throw new NotImplementedException();

    protected override IContent Shown => throw new NotImplementedException();

    /// <returns>Whether there were any that the player didn't know.</returns>
    public bool LearnAllTexts() => throw new NotImplementedException();

    /// <summary>All its texts are known.</summary>
    public bool Complete => throw new NotImplementedException();

    /// <summary>The last title among its texts.</summary>
    public override string GetName() => throw new NotImplementedException();

    public string GetText() => throw new NotImplementedException();

    public IPortrait? GetPortrait(int portraitTypeID) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
